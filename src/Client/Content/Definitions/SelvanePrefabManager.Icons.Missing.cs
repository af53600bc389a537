using Qel;

namespace Selvane;

// Which icons are at hand, and batches of those that are not. An icon is at hand when its file is: nothing is decoded for the sake of counting.
public sealed partial class SelvanePrefabManager
{
    public void LoadItemIcons(int limit) => AskForMissing(prefabsdatadata.items, itemIconGet, "ItemIcon", limit);
    public void LoadSkillIcons(int limit) => AskForMissing(prefabsdatadata.skills, skillIconGet, "SkillIcon", limit);
    public void LoadCurrencyIcons(int limit) => AskForMissing(prefabsdatadata.currencies, currencyIconGet, "CurrencyIcon", limit);
    public void LoadEffectsIcons(int limit) => AskForMissing(prefabsdatadata.effects, effectsIconGet, "EffectIcon", limit);

    public int GetCountLoadedItemIcons() => CountIcons(prefabsdatadata.items);
    public int GetCountLoadedSkillIcons() => CountIcons(prefabsdatadata.skills);
    public int GetCountLoadedCurrencyIcons() => CountIcons(prefabsdatadata.currencies);
    public int GetCountLoadedRecipeIcons() => CountIcons(prefabsdatadata.craftRecipes);
    public int GetCountLoadedAbilityIcons() => CountIcons(prefabsdatadata.abilities);
    public int GetCountLoadedBuildingIcons() => CountIcons(prefabsdatadata.buildObjects);
    public int GetCountLoadedResourceNodeIcons() => prefabsdatadata.recourceNode.Count;

    /// <summary>Counts the icons of effects, and asks for those that are missing.</summary>
    public int GetCountLoadedEffectIcons()
    {
        var missing = new List<int>();
        foreach (var (id, effect) in prefabsdatadata.effects)
            if (!IsIconThere(effect)) missing.Add(id);
        var count = prefabsdatadata.effects.Count - missing.Count;
        if (missing.Count > 0 && Network?.GetPrefabQueueSize() == 0)
            AskForIcons("EffectIcon", missing.FindAll(id => MayAsk(effectsIconGet, id, CountAsksAgainAfter)));
        return count;
    }

    int CountIcons<T>(Dictionary<int, T> definitions) where T : IIcon
    {
        var count = 0;
        foreach (var definition in definitions.Values)
            if (IsIconThere(definition)) count++;
        return count;
    }

    /// <summary>An icon that the server has sent is there even if it was none, and so is the one of a definition that needs none.</summary>
    bool IsIconThere(IIcon definition) => definition.iconloaded || !IsIconMissing(definition);

    bool IsIconMissing(IIcon definition)
    {
        if (definition.iconPath is not { Length: > 0 } path) return false;
        if (useOldStoreIconsInDefinitions) return definition.iconData.Length == 0;
        return !prefabIconData.TryGetValue(path, out var entry) || entry.icon is null && !QelIconStore.Has(entry);
    }

    /// <summary>False when there is nothing to ask for.</summary>
    bool AskForMissing<T>(Dictionary<int, T> definitions, Dictionary<int, float> asked, string request, int limit) where T : IIcon
    {
        var wanted = new List<int>();
        foreach (var (id, definition) in definitions)
        {
            if (!IsIconThere(definition) && MayAsk(asked, id)) wanted.Add(id);
            if (wanted.Count >= limit) break;
        }
        AskForIcons(request, wanted);
        return wanted.Count > 0;
    }
}
