using System.Globalization;

namespace Selvane;

// With the setting for it, the client fetches all icons at the start as well, and tells the player how far it has come.
public sealed partial class SelvanePrefabManager
{
    /// <summary>In seconds.</summary>
    const float CountEvery = 0.5f;
    /// <summary>Seconds after which nobody is kept waiting for what is still missing.</summary>
    const float LongestSync = 300;

    static readonly string[] pictured = ["Item", "CraftingRecipe", "Currency", "Skill", "Ability", "Effect", "BuildingObject", "ResourceNode"];
    static readonly string[] alwaysCounted = [.. pictured, "ItemSet", "Race", "GlobalEvents"];
    static readonly string[] sometimesCounted = ["Quests", "WeaponProfile", "ItemAudioProfile", "InteractiveObjects", "SlotsProfile", "Faction"];

    /// <summary>How many definitions of each kind the server has.</summary>
    readonly Dictionary<string, int> expected = [];

    int prefabCount => expected.Values.Sum();
    int iconsCount => pictured.Sum(kind => expected[kind]);

    (string Kind, int Count)[] Cached =>
    [
        ("Item", GetCountItems()), ("CraftingRecipe", GetCountRecipe()), ("Currency", GetCountCurrencies()),
        ("ItemSet", GetCountItemSets()), ("Skill", GetCountSkills()),
        ("Ability", GetCountAbilities()), ("Effect", GetCountEffects()), ("BuildingObject", GetCountBuildings()),
        ("ResourceNode", GetCountResourceNodes()),
        ("Race", GetCountRaces()), ("GlobalEvents", GetCountGlobalEvents()), ("Quests", GetCountQuestNodes()),
        ("WeaponProfile", GetCountWeaponProfiles()),
        ("ItemAudioProfile", GetCountItemAudioProfiles()), ("InteractiveObjects", GetCountInteractiveObjectProfiles()),
        ("SlotsProfile", GetCountSlotsProfiles()), ("Faction", GetCountFactions()),
    ];

    int CachedIcons => GetCountLoadedItemIcons() + GetCountLoadedRecipeIcons() + GetCountLoadedCurrencyIcons() + GetCountLoadedSkillIcons()
        + GetCountLoadedAbilityIcons() + GetCountLoadedEffectIcons() + GetCountLoadedBuildingIcons() + GetCountLoadedResourceNodeIcons();

    void HandleGetCountData(Dictionary<string, EncodedValue> properties)
    {
        var counts = new DefinitionRow(properties);
        foreach (var kind in alwaysCounted) expected[kind] = counts.Int(kind);
        foreach (var kind in sometimesCounted.Where(counts.Has)) expected[kind] = counts.Int(kind);
        StartRoutine(PrefabLoading());
    }

    IEnumerable<Wait?> PrefabLoading()
    {
        // In stepped frames the counts are the same in every run.
        var wait = Clock.SteppedBy is not null ? Wait.Seconds(CountEvery) : null;
        var stageStart = Clock.Time;
        var loadedprefab = 0;
        var loadedicons = 0;
        while (loadedprefab < prefabCount || loadedicons < iconsCount)
        {
            if (Clock.Time - stageStart > LongestSync)
            {
                Log.Warning($"SelvanePrefabManager: prefab sync incomplete after {LongestSync}s ({loadedprefab}/{prefabCount} prefabs, {loadedicons}/{iconsCount} icons) - releasing the loading screen");
                break;
            }
            var cached = Cached;
            loadedprefab = cached.Sum(static kind => kind.Count);
            loadedicons = CachedIcons;
            if (SelvaneLogger.isLogDebug())
                SelvaneLogger.LogDebugMessage($"SelvanePrefabManager: Loaded prefabs {loadedprefab} / {prefabCount} Loaded icons {loadedicons} / {iconsCount}{string.Concat(cached.Select(kind => $"\n{kind.Kind} {kind.Count}/{expected.GetValueOrDefault(kind.Kind)}"))}");
            SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_UPDATE, Number(loadedprefab + loadedicons), Number(prefabCount + iconsCount));
            if (wait is not null) yield return wait;
            else if (loadedprefab < prefabCount || loadedicons < iconsCount) yield return UntilMoreIsWorthCounting();
        }
        Log.Info($"SelvanePrefabManager Loaded all data {Clock.Time}");
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_HIDE, "");

        static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>For a while, but no longer than something is missing: whoever started the game waits for that alone.</summary>
    Wait UntilMoreIsWorthCounting()
    {
        var until = Clock.Time + CountEvery;
        return Wait.Until(() => Clock.Time >= until || Cached.Sum(static kind => kind.Count) >= prefabCount && CachedIcons >= iconsCount);
    }

    /// <summary>Each batch of icons that arrives brings on the next, until none is missing.</summary>
    [Notice]
    public void OnEvent(SelvaneEventData news)
    {
        SelvaneLogger.LogDebugMessage($"SelvanePrefabManager: {news.eventType}");
        if (!loadOnStartup) return;
        switch (news.eventType)
        {
            case EVENTS.ITEM_ICON_UPDATE: LoadItemIcons(10); break;
            case EVENTS.SKILL_ICON_UPDATE: LoadSkillIcons(10); break;
            case EVENTS.CURRENCY_ICON_UPDATE: LoadCurrencyIcons(10); break;
            case EVENTS.EFFECT_ICON_UPDATE: LoadEffectsIcons(5); break;
            // The server still answers one small batch after the other, out of the queue of requests, but no frame passes in between. A first
            // start is a quarter of a second shorter for it.
            case EVENTS.ITEM_RELOAD when Clock.SteppedBy is null:
                while (AskForMissing(prefabsdatadata.items, itemIconGet, "ItemIcon", 10)) { }
                while (AskForMissing(prefabsdatadata.skills, skillIconGet, "SkillIcon", 10)) { }
                while (AskForMissing(prefabsdatadata.currencies, currencyIconGet, "CurrencyIcon", 10)) { }
                while (AskForMissing(prefabsdatadata.effects, effectsIconGet, "EffectIcon", 10)) { }
                break;
            case EVENTS.ITEM_RELOAD:
                LoadItemIcons(5);
                LoadSkillIcons(5);
                LoadCurrencyIcons(5);
                LoadEffectsIcons(5);
                break;
        }
    }
}
