/*
 * Gathers the definition tables in one object, which SelvanePrefabManager loads and saves as a
 * single record. The dictionaries start empty, so lookups and counts work before anything has been
 * read or received. Once a file has been read, the whole object is replaced, and a reference to
 * one of the former dictionaries no longer follows the manager's data.
 */
namespace Selvane;

/// <summary>All definitions that the client knows, each kind by id.</summary>
public sealed class SelvanePrefabData
{
    public Dictionary<int, ItemPrefabData> items { get; set; } = [];
    public Dictionary<int, ItemSetPrefabData> itemSets { get; set; } = [];
    public Dictionary<int, CraftingRecipePrefabData> craftRecipes { get; set; } = [];
    public Dictionary<int, CurrencyPrefabData> currencies { get; set; } = [];
    public Dictionary<int, BuildObjPrefabData> buildObjects { get; set; } = [];
    public Dictionary<int, SkillPrefabData> skills { get; set; } = [];
    public Dictionary<int, AbilityPrefabData> abilities { get; set; } = [];
    public Dictionary<int, EffectsPrefabData> effects { get; set; } = [];
    public Dictionary<int, RaceData> races { get; set; } = [];
    /// <summary>
    /// Varieties lie inside their profile, so DropIncomplete looks through settingList for missing
    /// icon paths and removes the profile as a whole.
    /// </summary>
    public Dictionary<int, RecourceNodeProfileData> recourceNode { get; set; } = [];
    public Dictionary<int, GlobalEventData> globalEvents { get; set; } = [];
    public Dictionary<int, QuestData> quests { get; set; } = [];
    public Dictionary<int, WeaponProfileData> weaponProfiles { get; set; } = [];
    public Dictionary<int, ItemAudioProfileData> itemAudioProfiles { get; set; } = [];
    public Dictionary<int, StatProfileData> statProfiles { get; set; } = [];
    public Dictionary<int, InteractiveObjectProfileData> interactiveObjectProfiles { get; set; } = [];
    public Dictionary<int, SlotsProfileData> slotsProfiles { get; set; } = [];
    public Dictionary<int, FactionProfileData> factionsProfiles { get; set; } = [];
}
