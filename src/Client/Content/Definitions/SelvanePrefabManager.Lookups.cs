/*
 * Answers questions about the loaded definitions straight from prefabsdatadata and prefabIconData.
 * An id that is not known is met in one of three ways: a null, an exception from GetAbilityPrefab,
 * or a null along with a request to the server through FindOrAsk. Requests are held back by
 * MayAsk, which notes their times in definitionGet. The collections handed out are the live tables
 * and not copies, so callers see later changes and must not alter them carelessly.
 */
namespace Selvane;

public sealed partial class SelvanePrefabManager
{
    // One definition; null when it is not known.
    public ItemPrefabData? GetItemTemplateByID(int id) => prefabsdatadata.items.GetValueOrDefault(id);
    public WeaponProfileData? GetWeaponProfileByID(int id) => prefabsdatadata.weaponProfiles.GetValueOrDefault(id);
    public ItemAudioProfileData? GetItemAudioProfileByID(int id) => prefabsdatadata.itemAudioProfiles.GetValueOrDefault(id);
    public QuestData? GetQuestByID(int id) => prefabsdatadata.quests.GetValueOrDefault(id);

    // One definition that must be known.
    public AbilityPrefabData? FindAbilityPrefab(int id) => prefabsdatadata.abilities.GetValueOrDefault(id);
    /// <summary>
    /// Throws KeyNotFoundException for an unknown id; where the definition may not have come yet,
    /// FindAbilityPrefab gives null instead.
    /// </summary>
    public AbilityPrefabData GetAbilityPrefab(int id) => prefabsdatadata.abilities[id];

    // One definition; when it is not known it is asked for, and null until it has come.
    public InteractiveObjectProfileData? LoadInteractiveObjectProfilesData(int id) =>
        FindOrAsk(prefabsdatadata.interactiveObjectProfiles, id, "InteractiveObjects");
    public SlotsProfileData? LoadSlotsProfilesData(int id) => FindOrAsk(prefabsdatadata.slotsProfiles, id, "SlotsProfile");
    public FactionProfileData? LoadFactionData(int id) => FindOrAsk(prefabsdatadata.factionsProfiles, id, "Faction");
    public GlobalEventData? LoadGlobalEventsData(int id) => FindOrAsk(prefabsdatadata.globalEvents, id, "GlobalEvents");

    // All definitions of a kind, as they are at any time.
    public Dictionary<int, ItemPrefabData>.ValueCollection GetItemPrefabData() => prefabsdatadata.items.Values;
    /// <summary>
    /// Being a live view, it must not be walked while definitions are added, or the loop throws.
    /// Fetch it anew rather than keep it, since ReadFiles puts another table in its place.
    /// </summary>
    public Dictionary<int, CraftingRecipePrefabData>.ValueCollection GetCraftingRecipesPrefabData() => prefabsdatadata.craftRecipes.Values;
    public Dictionary<int, CurrencyPrefabData>.ValueCollection GetCurrencyPrefabData() => prefabsdatadata.currencies.Values;
    public Dictionary<int, SkillPrefabData>.ValueCollection GetSkillPrefabData() => prefabsdatadata.skills.Values;
    public Dictionary<int, AbilityPrefabData>.ValueCollection GetAbilityPrefabData() => prefabsdatadata.abilities.Values;
    public Dictionary<int, RecourceNodeProfileData>.ValueCollection GetResourceNodePrefabData() => prefabsdatadata.recourceNode.Values;
    public Dictionary<int, GlobalEventData>.ValueCollection GetGlobalEventPrefabData() => prefabsdatadata.globalEvents.Values;
    public Dictionary<int, RaceData>.ValueCollection GetRacesPrefabData() => prefabsdatadata.races.Values;
    public Dictionary<int, ItemAudioProfileData>.ValueCollection GetItemAudioProfilePrefabData() => prefabsdatadata.itemAudioProfiles.Values;

    /// <summary>The races by id.</summary>
    public Dictionary<int, RaceData> GetRaceData() => prefabsdatadata.races;
    /// <summary>The icons by path.</summary>
    public Dictionary<string, SelvaneIconData> GetIconsPrefabData() => prefabIconData;

    public int GetCountItems() => prefabsdatadata.items.Count;
    public int GetCountItemSets() => prefabsdatadata.itemSets.Count;
    public int GetCountRecipe() => prefabsdatadata.craftRecipes.Count;
    public int GetCountCurrencies() => prefabsdatadata.currencies.Count;
    public int GetCountBuildings() => prefabsdatadata.buildObjects.Count;
    public int GetCountSkills() => prefabsdatadata.skills.Count;
    public int GetCountAbilities() => prefabsdatadata.abilities.Count;
    public int GetCountEffects() => prefabsdatadata.effects.Count;
    /// <summary>
    /// Counts profiles and not their varieties: two profiles with three varieties each give 2.
    /// </summary>
    public int GetCountResourceNodes() => prefabsdatadata.recourceNode.Count;
    public int GetCountGlobalEvents() => prefabsdatadata.globalEvents.Count;
    public int GetCountQuestNodes() => prefabsdatadata.quests.Count;
    public int GetCountWeaponProfiles() => prefabsdatadata.weaponProfiles.Count;
    public int GetCountItemAudioProfiles() => prefabsdatadata.itemAudioProfiles.Count;
    public int GetCountInteractiveObjectProfiles() => prefabsdatadata.interactiveObjectProfiles.Count;
    public int GetCountSlotsProfiles() => prefabsdatadata.slotsProfiles.Count;
    public int GetCountFactions() => prefabsdatadata.factionsProfiles.Count;
    /// <summary>Counts each class of each race, as the server does.</summary>
    public int GetCountRaces() => prefabsdatadata.races.Values.Sum(race => race.classList.Count);

    /// <summary>
    /// The kind is both the name of the request and part of the key for its waiting time, so
    /// faction 3 and slots profile 3 wait separately. Asked at 10.0 seconds, an unknown id sends a
    /// request; at 11.5 it gives null and sends nothing; at 12.5 it sends again, provided the
    /// prefab queue is empty.
    /// </summary>
    T? FindOrAsk<T>(Dictionary<int, T> definitions, int id, string kind) where T : class
    {
        if (definitions.TryGetValue(id, out var definition)) return definition;
        // MayAsk notes the time as it says yes, so call it just when a request is to follow. The
        // time is noted even if Network is null and nothing goes out.
        if (!MayAsk(definitionGet, (kind, id))) return null;
        // Global events are requested through GetIconPrefabs, the same call and name that
        // GetGlobalEventIconByID uses for their icons.
        if (kind == "GlobalEvents") Network?.GetIconPrefabs(Only(id), kind);
        else Network?.GetPrefabs(Only(id), kind);
        // The request gives nothing back here, so the caller has to call again later to get the
        // definition.
        return null;
    }
}
