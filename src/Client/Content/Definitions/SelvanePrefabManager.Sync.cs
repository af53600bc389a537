/*
 * Connects the definition manager to the server: it registers handlers for messages and icon
 * events, and sends the requests for definitions. OnStarted calls Listen before AskAtStart, so the
 * handlers stand before the first request leaves, and OnDestroyed undoes them through
 * StopListening. Requests go out in a full round at the start and in shorter ones when the Login
 * scene loads and when the server reports a reload; the rounds share the three AskFor groups. The
 * remaining handlers compare versions and take over the combat settings.
 */
using Qel;

namespace Selvane;

// When the client asks the definition server for news.
public sealed partial class SelvanePrefabManager
{
    /// <summary>
    /// Listen and StopListening both walk this one list, so what is registered and what is removed
    /// cannot drift apart.
    /// </summary>
    static readonly string[] iconEvents = [EVENTS.ITEM_RELOAD, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE,
        EVENTS.SKILL_ICON_UPDATE, EVENTS.EFFECT_ICON_UPDATE];

    void Listen()
    {
        Network?.RegisterPrefabMessageHandler("GetCountData", HandleGetCountData);
        Network?.RegisterPrefabMessageHandler("ServerVersion", HandleServerVersion);
        foreach (var name in iconEvents) SelvaneEventSystem.RegisterEvent(name, this);
        NetworkAPI.RegisterExtensionMessageHandler("sv.reloaded", HandleReloaded);
        NetworkAPI.RegisterExtensionMessageHandler("combatSettings", HandleCombatSettings);
        Scenes.SceneLoaded += sceneLoaded;
    }

    /// <summary>
    /// Mirrors Listen line by line. A handler added there needs its removal here, or the destroyed
    /// component could still be called.
    /// </summary>
    void StopListening()
    {
        Network?.RemovePrefabMessageHandler("GetCountData", HandleGetCountData);
        Network?.RemovePrefabMessageHandler("ServerVersion", HandleServerVersion);
        foreach (var name in iconEvents) SelvaneEventSystem.UnregisterEvent(name, this);
        NetworkAPI.RemoveExtensionMessageHandler("sv.reloaded", HandleReloaded);
        NetworkAPI.RemoveExtensionMessageHandler("combatSettings", HandleCombatSettings);
        Scenes.SceneLoaded -= sceneLoaded;
    }

    // Three occasions, which differ a little in their order and in what they leave out.

    void AskAtStart()
    {
        Network?.GetPrefabs([], "GetVersion");
        // The setting decides only about the count and the loading display; the definitions below
        // are requested either way.
        if (loadOnStartup)
        {
            Network?.GetPrefabs([], "GetCountData");
            SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_SHOW, "");
        }
        AskForPeopleAndItems();
        LoadWeaponProfilesPrefabData();
        LoadItemAudioProfilesPrefabData();
        LoadQuestPrefabData();
        AskForDeedsAndWorks();
        AskForObjectsAndSlots();
        LoadFactionsData();
    }

    void sceneLoaded(Scene scene, SceneMode mode)
    {
        // Compared with the start, this round leaves out the version, the count, quests and
        // factions.
        if (scene.Name != "Login") return;
        AskForPeopleAndItems();
        LoadWeaponProfilesPrefabData();
        LoadItemAudioProfilesPrefabData();
        AskForDeedsAndWorks();
        AskForObjectsAndSlots();
    }

    /// <summary>The server has read its definitions anew.</summary>
    void HandleReloaded(Dictionary<string, EncodedValue> properties)
    {
        SelvaneLogger.LogDebugMessage("HandleReloaded");
        // Each reload overwrites the flag, so a good one clears an earlier failure. The requests
        // below go out in both cases; factions are not among them.
        ReloadFailed = new ReplyReader(properties).Flag("failed");
        Inventory.Instance?.AwaitDefinitions();
        AskForPeopleAndItems();
        LoadItemAudioProfilesPrefabData();
        AskForDeedsAndWorks();
        LoadQuestPrefabData();
        LoadWeaponProfilesPrefabData();
        AskForObjectsAndSlots();
        SelvaneLogger.LogDebugMessage("HandleReloaded End");
    }

    void AskForPeopleAndItems()
    {
        LoadStatPrefabData();
        LoadRaceData();
        LoadItemPrefabData();
        LoadItemSetPrefabData();
    }

    void AskForDeedsAndWorks()
    {
        LoadCurrencyPrefabData();
        LoadSkillsPrefabData();
        LoadAbilitiesPrefabData();
        LoadEffectsPrefabData();
        LoadResourceNodePrefabData();
        LoadBuldingObjectsPrefabData();
        LoadCraftingRecipePrefabData();
        LoadGlobalEventsData();
    }

    void AskForObjectsAndSlots()
    {
        LoadInteractiveObjectProfilesData();
        LoadSlotsProfilesData();
    }

    void HandleServerVersion(Dictionary<string, EncodedValue> properties)
    {
        var reply = new DefinitionRow(properties);
        var version = reply.Text("v");
        Log.Info($"Selvane Server version <color=green>{version}</color> {reply.Text("d")}");
        // Plain text comparison: any difference counts, whichever side is newer. The player is
        // told, but nothing here ends the connection.
        if (version == SelvaneClient.Version) return;
        var message = Translations.Say("Server version mismatch");
        Log.Warning(message);
        UISelvaneDialogPopupManager.Instance?.ShowDialogPopup(message);
        Door<INoticeDoor>.Window?.Tell(message);
    }

    void HandleCombatSettings(Dictionary<string, EncodedValue> properties)
    {
        SelvaneLogger.LogDebugMessage("HandleCombatSettings");
        var settings = new DefinitionRow(properties);
        // Set before the event goes out, so that listeners to SETTINGS find the new value.
        PrefabReloading = settings.Flag("DevMode");
        SelvaneEventSystem.DispatchEvent(EVENTS.SETTINGS, "");
        // Without a dodge entry the present ability stays.
        if (settings.Has("dodge") && Abilities.Instance is { } abilities) abilities.dodgeAbility = settings.Int("dodge");
        SelvaneLogger.LogDebugMessage($"HandleCombatSettings En prefabReloading={PrefabReloading}");
    }
}
