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
        ("Ability", GetCountAbilities()), ("Effect", GetCountEffects()), ("BuildingObject", GetCountBuildings()), ("ResourceNode", GetCountResourceNodes()),
        ("Race", GetCountRaces()), ("GlobalEvents", GetCountGlobalEvents()), ("Quests", GetCountQuestNodes()), ("WeaponProfile", GetCountWeaponProfiles()),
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
        var wait = Wait.Seconds(CountEvery);
        var (stageStart, loadedprefab, loadedicons) = (Clock.Time, 0, 0);
        while (loadedprefab < prefabCount || loadedicons < iconsCount)
        {
            if (Clock.Time - stageStart > LongestSync)
            {
                Log.Warning($"SelvanePrefabManager: prefab sync incomplete after {LongestSync}s ({loadedprefab}/{prefabCount} prefabs, {loadedicons}/{iconsCount} icons) - releasing the loading screen");
                break;
            }
            var cached = Cached;
            (loadedprefab, loadedicons) = (cached.Sum(static kind => kind.Count), CachedIcons);
            if (SelvaneLogger.isLogDebug())
                SelvaneLogger.LogDebugMessage($"SelvanePrefabManager: Loaded prefabs {loadedprefab} / {prefabCount} Loaded icons {loadedicons} / {iconsCount}{string.Concat(cached.Select(kind => $"\n{kind.Kind} {kind.Count}/{expected.GetValueOrDefault(kind.Kind)}"))}");
            SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_UPDATE, Number(loadedprefab + loadedicons), Number(prefabCount + iconsCount));
            yield return wait;
        }
        Log.Info($"SelvanePrefabManager Loaded all data {Clock.Time}");
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_HIDE, "");

        static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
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
            case EVENTS.ITEM_RELOAD:
                LoadItemIcons(5);
                LoadSkillIcons(5);
                LoadCurrencyIcons(5);
                LoadEffectsIcons(5);
                break;
        }
    }
}
