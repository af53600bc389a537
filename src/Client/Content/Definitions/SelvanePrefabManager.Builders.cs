namespace Selvane;

// The game's own things, made from their definitions. They share the definitions' lists, which nobody may change.
public sealed partial class SelvanePrefabManager
{
    public SelvaneInventoryItem? LoadItem(int templateId) => Make(prefabsdatadata.items, templateId, "item", static item => item.Make());
    public SelvaneInventoryItemSet? LoadItemSet(int id) => Make(prefabsdatadata.itemSets, id, "item set", static set => set.Make());
    public SelvaneCraftingRecipe? LoadCraftingRecipe(int id) =>
        Make(prefabsdatadata.craftRecipes, id, "CraftingRecipe", static recipe => recipe.Make());
    public Currency? LoadCurrency(int id) => Make(prefabsdatadata.currencies, id, "Currency", static currency => currency.Make());
    public SelvaneBuildObjectTemplate? LoadBuildObject(int id) =>
        Make(prefabsdatadata.buildObjects, id, "BuildObject", static building => building.Make());
    public SelvaneEffect? LoadEffect(int id) => Make(prefabsdatadata.effects, id, "effect", static effect => effect.Make());
    public SelvaneAbility? LoadAbility(int id) => Make(prefabsdatadata.abilities, id, "ability", static ability => ability.Make());
    public Skill? LoadSkill(int id) => Make(prefabsdatadata.skills, id, "skill", static skill => skill.Make());

    // All of a kind. Icons that are missing are asked for at once.
    public List<SelvaneInventoryItemSet> LoadAllItemSet() => [.. prefabsdatadata.itemSets.Values.Select(static set => set.Make())];
    public List<SelvaneCraftingRecipe> LoadAllCraftingRecipe() =>
        MakeAll(prefabsdatadata.craftRecipes, "CraftingRecipeIcon", static recipe => recipe.Make());
    public List<Currency> LoadAllCurrency() => MakeAll(prefabsdatadata.currencies, "CurrencyIcon", static currency => currency.Make());
    public List<SelvaneBuildObjectTemplate> LoadAllBuildObject() =>
        MakeAll(prefabsdatadata.buildObjects, "BuildingObjectIcon", static building => building.Make());
    public List<SelvaneAbility> LoadAllAbilities() => MakeAll(prefabsdatadata.abilities, "AbilityIcon", static ability => ability.Make());
    public List<Skill> LoadAllSkill() => MakeAll(prefabsdatadata.skills, "SkillIcon", static skill => skill.Make());

    /// <summary>An item by the exact name of its definition.</summary>
    public SelvaneInventoryItem? LoadItem(string name) => FindItem(name)?.Make();

    /// <summary>Makes an item one of that name; null, and no change, when there is no such definition.</summary>
    public SelvaneInventoryItem? LoadItem(string name, SelvaneInventoryItem item) => FindItem(name)?.Make(item);

    /// <summary>Brings an item up to date with its definition. It stays as worn as it is.</summary>
    public SelvaneInventoryItem? LoadItem(SelvaneInventoryItem? item)
    {
        SelvaneLogger.LogDebugMessage($"LoadItem  {item}");
        if (item is null || !prefabsdatadata.items.TryGetValue(item.templateId, out var definition)) return null;
        definition.CopyTo(item);
        return item;
    }

    /// <summary>Brings an ability up to date with its definition.</summary>
    public SelvaneAbility? LoadAbility(SelvaneAbility? ability) =>
        ability is not null && prefabsdatadata.abilities.TryGetValue(ability.id, out var definition) ? definition.Make(ability) : null;

    ItemPrefabData? FindItem(string name)
    {
        foreach (var item in prefabsdatadata.items.Values)
        {
            SelvaneLogger.LogDebugMessage($"LoadItem by name {name} prefName={item.name}");
            if (item.name == name) return item;
        }
        return null;
    }

    static TThing? Make<TDefinition, TThing>(Dictionary<int, TDefinition> definitions, int id, string kind,
        Func<TDefinition, TThing> make) where TThing : class
    {
        if (definitions.TryGetValue(id, out var definition)) return make(definition);
        // No error: things may be named before their definitions have come.
        if (id > 0) SelvaneLogger.LogWarning($"Storage doesn't contain {kind} definition id={id}");
        return null;
    }

    List<TThing> MakeAll<TDefinition, TThing>(Dictionary<int, TDefinition> definitions, string iconRequest,
        Func<TDefinition, TThing> make) where TDefinition : IIcon
    {
        var things = new List<TThing>(definitions.Count);
        var missing = new List<int>();
        foreach (var (id, definition) in definitions)
        {
            things.Add(make(definition));
            if (IsIconMissing(definition)) missing.Add(id);
        }
        AskForIcons(iconRequest, missing);
        return things;
    }
}
