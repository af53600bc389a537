/*
 * Builds and sends the requests that bring the cached definitions up to date. Each Load method
 * pairs a kind with its dictionary and goes through Ask, which has Known and Mention turn the
 * dictionary into numbered ids and dates; global events use the icon request instead. Except for
 * races and resource nodes, Receive is handed these methods and calls them once the rows of a
 * partial reply are stored, so the next request already names those rows.
 */
namespace Selvane;

// What the client asks the definition server for. It names what it has of a kind, with the stamps of the last change, and gets what is new,
// changed or gone.
public sealed partial class SelvanePrefabManager
{
    public void LoadStatPrefabData() => Ask("Stats", prefabsdatadata.statProfiles, static stat => $"StatProfileData {stat.id} {stat.name}");
    public void LoadRaceData() => Ask("Race", prefabsdatadata.races, static race => $"LodRaceData {race.id} {race.name}");
    public void LoadItemPrefabData() => Ask("Item", prefabsdatadata.items, static item => $"LoadItemPrefabData {item.templateId} {item.name}");
    public void LoadItemSetPrefabData() => Ask("ItemSet", prefabsdatadata.itemSets);
    public void LoadWeaponProfilesPrefabData() =>
        Ask("WeaponProfile", prefabsdatadata.weaponProfiles, static profile => $"LoadWeaponProfilesPrefabData {profile.id} {profile.name}");
    public void LoadItemAudioProfilesPrefabData() =>
        Ask("ItemAudioProfile", prefabsdatadata.itemAudioProfiles, static profile => $"LoadItemAudioProfilesPrefabData {profile.id} {profile.name}");
    public void LoadQuestPrefabData() => Ask("Quest", prefabsdatadata.quests);
    public void LoadCurrencyPrefabData() => Ask("Currency", prefabsdatadata.currencies);
    public void LoadSkillsPrefabData() => Ask("Skill", prefabsdatadata.skills);
    public void LoadAbilitiesPrefabData() => Ask("Ability", prefabsdatadata.abilities);
    public void LoadEffectsPrefabData() => Ask("Effect", prefabsdatadata.effects);
    /// <summary>
    /// The date sent for a profile is the one SaveResourceNodeIcon wrote last, whichever setting
    /// that row was about.
    /// </summary>
    public void LoadResourceNodePrefabData() => Ask("ResourceNode", prefabsdatadata.recourceNode);
    public void LoadBuldingObjectsPrefabData() => Ask("BuildingObject", prefabsdatadata.buildObjects);
    public void LoadCraftingRecipePrefabData() => Ask("CraftingRecipe", prefabsdatadata.craftRecipes);
    public void LoadInteractiveObjectProfilesData() => Ask("InteractiveObjects", prefabsdatadata.interactiveObjectProfiles);
    public void LoadSlotsProfilesData() => Ask("SlotsProfile", prefabsdatadata.slotsProfiles);
    public void LoadFactionsData() => Ask("Faction", prefabsdatadata.factionsProfiles);

    /// <summary>Global events come with their icons, and so by the icons' way.</summary>
    public void LoadGlobalEventsData() => Network?.GetIconPrefabs(Known(prefabsdatadata.globalEvents), "GlobalEvents");

    /// <summary>Without a client there is nobody to ask.</summary>
    static SelvaneNetworkHelper? Network => SelvaneNetworkHelper.Instance;

    static void Ask<T>(string kind, Dictionary<int, T> definitions, Func<T, string>? describe = null) where T : IDefinition
    {
        // Checked before the loop, so that no text is built for each definition when debug logging
        // is off.
        if (describe is not null && SelvaneLogger.isLogDebug())
            foreach (var definition in definitions.Values) SelvaneLogger.LogDebugMessage(describe(definition));
        // Without a Network the whole call is skipped, and Known does not run either.
        Network?.GetPrefabs(Known(definitions), kind);
    }

    static Dictionary<string, EncodedValue> Known<T>(Dictionary<int, T> definitions) where T : IDefinition
    {
        var known = new Dictionary<string, EncodedValue>();
        foreach (var (id, definition) in definitions) Mention(known, id, definition.date);
        // An empty cache sends c = 0 and nothing else.
        known["c"] = definitions.Count;
        return known;
    }

    static void Mention(Dictionary<string, EncodedValue> known, int id, long date)
    {
        // Each definition adds two keys, so half the count is the next free number: an empty
        // dictionary gives iId0 and iDate0, two keys give iId1 and iDate1. Another pair of keys
        // put in first would shift the numbering.
        var number = known.Count / 2;
        known[$"iId{number}"] = id;
        known[$"iDate{number}"] = date;
    }

    /// <summary>Asks for one definition as if an old copy of it were known.</summary>
    static Dictionary<string, EncodedValue> Only(int id)
    {
        var known = new Dictionary<string, EncodedValue>();
        // Gives iId0 = id and iDate0 = 0, the shape that Known makes for a cache of one.
        Mention(known, id, 0);
        known["c"] = 1;
        return known;
    }
}
