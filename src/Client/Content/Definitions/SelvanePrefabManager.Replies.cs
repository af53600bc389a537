using System.Runtime.CompilerServices;

namespace Selvane;

/// <summary>Files a received icon for the definition of an id.</summary>
delegate void SaveIconOf(int id, Sprite? icon, string iconData, string? iconPath);

// How the definition server's answers get into the cache. The service that a kind belongs to receives them and hands them on to here.
// Each answers whether the kind is complete now; if not, the rest has been asked for.
public sealed partial class SelvanePrefabManager
{
    /// <summary>Where the reading of the latest reply got to, for the log; 0 before its first definition.</summary>
    public int LastIdRead { get; private set; }

    public bool ReceiveStats(Dictionary<string, EncodedValue> reply) =>
        hasAllStats = Receive(reply, StatProfileData.Read, SaveStat, DeleteStat, LoadStatPrefabData, "s");
    public bool ReceiveItems(Dictionary<string, EncodedValue> reply) => Receive(reply, ItemPrefabData.Read, SaveItem, DeleteItem, LoadItemPrefabData);
    public bool ReceiveItemSets(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, ItemSetPrefabData.Read, SaveItemSet, DeleteItemSet, LoadItemSetPrefabData, kind: "item sets");
    public bool ReceiveRecipes(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, CraftingRecipePrefabData.Read, SaveCrafringRecipe, DeleteCrafringRecipe, LoadCraftingRecipePrefabData, kind: "crafting recipes");
    public bool ReceiveCurrencies(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, CurrencyPrefabData.Read, SaveCurrency, DeleteCurrency, LoadCurrencyPrefabData, kind: "currency");
    public bool ReceiveWeaponProfiles(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, WeaponProfileData.Read, SaveWeaponProfile, DeleteWeaponProfile, LoadWeaponProfilesPrefabData, kind: "weapon profiles");
    public bool ReceiveItemAudioProfiles(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, ItemAudioProfileData.Read, SaveItemAudioProfile, DeleteItemAudioProfile, LoadItemAudioProfilesPrefabData, kind: "item audio profiles");
    public bool ReceiveSlotsProfiles(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, SlotsProfileData.Read, SaveSlotsProfile, DeleteSlotsProfile, LoadSlotsProfilesData, kind: "slots profile");
    public bool ReceiveQuests(Dictionary<string, EncodedValue> reply) => Receive(reply, QuestData.Read, SaveQuest, DeleteQuest, LoadQuestPrefabData);
    public bool ReceiveSkills(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, SkillPrefabData.Read, SaveSkill, DeleteSkill, LoadSkillsPrefabData);
    public bool ReceiveAbilities(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, AbilityPrefabData.Read, SaveAbility, DeleteAbility, LoadAbilitiesPrefabData);
    public bool ReceiveEffects(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, EffectsPrefabData.Read, SaveEffects, DeleteEffect, LoadEffectsPrefabData);
    public bool ReceiveBuildObjects(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, BuildObjPrefabData.Read, SaveBuildObject, DeleteBuildObject, LoadBuldingObjectsPrefabData);
    public bool ReceiveFactions(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, FactionProfileData.Read, SaveFaction, DeleteFaction, LoadFactionsData);

    public bool ReceiveGlobalEvents(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, static row => (Event: GlobalEventData.Read(row), Icon: row.Picture("icon2")), read =>
    {
        SaveGlobalEvent(read.Event);
        SaveGlobalEventIcon(read.Event.id, null, read.Icon, read.Event.iconPath);
    }, DeleteGlobalEvent, LoadGlobalEventsData, kind: "global events");

    public bool ReceiveInteractiveObjectProfiles(Dictionary<string, EncodedValue> reply) =>
        Receive(reply, static row => (Profile: InteractiveObjectProfileData.Read(row), Icon: row.Picture("icon2")), read =>
    {
        SaveIcon(null, read.Icon, read.Profile.iconPath);
        SaveInteractiveObjectProfile(read.Profile);
    }, DeleteInteractiveObjectProfile, LoadInteractiveObjectProfilesData);

    /// <summary>Races come all at once, every time.</summary>
    public void ReceiveRaces(Dictionary<string, EncodedValue> reply)
    {
        SaveRaces(RaceData.ReadAll(new(reply)));
        reloaded++;
    }

    /// <summary>Gives the profile and the variety of each node that the reply is about. Of these, nothing more is ever asked for.</summary>
    public List<(int Profile, int Setting)> ReceiveResourceNodes(Dictionary<string, EncodedValue> reply)
    {
        List<(int, int)> nodes = [];
        // A row that cannot be read costs only its own icons.
        foreach (var row in new DefinitionRow(reply).Rows("num", "p", static row => row))
        {
            DefinitionReply.Read("Exception loading resource node data ", () =>
            {
                var id = row.Int("pid");
                var setting = RecourceNodeProfileSettingData.Read(row);
                SaveResourceNodeIcon(
                    id, setting.id, null, setting.selectedIconData, setting.selectedIconPath,
                    null, setting.cursorIconData, setting.cursorIconPath, row.Long("date"));
                nodes.Add((id, setting.id));
            });
        }
        reloaded++;
        return nodes;
    }

    public void ReceiveItemIcons(Dictionary<string, EncodedValue> reply) => ReceiveIcons(reply, SaveItemsIcon);
    public void ReceiveSkillIcons(Dictionary<string, EncodedValue> reply) => ReceiveIcons(reply, SaveSkillIcon);
    public void ReceiveAbilityIcons(Dictionary<string, EncodedValue> reply) => ReceiveIcons(reply, SaveAbilityIcon);
    public void ReceiveEffectIcons(Dictionary<string, EncodedValue> reply) => ReceiveIcons(reply, SaveEffectsIcon);
    public void ReceiveRecipeIcons(Dictionary<string, EncodedValue> reply) => ReceiveIcons(reply, SaveCrafringRecipeIcon);
    public void ReceiveBuildObjectIcons(Dictionary<string, EncodedValue> reply) => ReceiveIcons(reply, SaveBuildObjectIcon);

    /// <summary>Without the icon of one currency, those of the others are still shown.</summary>
    public void ReceiveCurrencyIcons(Dictionary<string, EncodedValue> reply)
    {
        foreach (var row in new DefinitionRow(reply).Rows("num", "i", static row => row))
        {
            var id = row.Int("id");
            DefinitionReply.Read($"Exception loading currency icon prefab for {id} ",
                () => SaveCurrencyIcon(id, null, row.Picture("icon2"), row.TextOrNone("icon")));
        }
    }

    static void ReceiveIcons(Dictionary<string, EncodedValue> reply, SaveIconOf save)
    {
        foreach (var row in new DefinitionRow(reply).Rows("num", "i", static row => row))
            save(row.Int("id"), null, row.Picture("icon2"), row.TextOrNone("icon"));
    }

    /// <summary>
    /// Stores row by row, so that what came before a broken one stays. For the log the kind is called like the method that receives it.
    /// </summary>
    bool Receive<T>(Dictionary<string, EncodedValue> reply, Func<DefinitionRow, T> read, Action<T> save,
        Action<int> delete, Action askForMore, string rowName = "i", [CallerMemberName] string kind = "")
    {
        var whole = new DefinitionRow(reply);
        LastIdRead = 0;
        for (int number = 0, count = whole.Count("num"); number < count; number++)
        {
            var row = whole.Row($"{rowName}{number}");
            if (row.Has("id")) LastIdRead = row.Int("id");
            save(read(row));
        }
        if (whole.Has("toRemove"))
            foreach (var id in whole.Ids("toRemove")) delete(id);
        kind = kind.Replace("Receive", "", StringComparison.Ordinal).ToLowerInvariant();
        if (whole.Flag("all"))
        {
            SelvaneLogger.LogDebugMessage($"All data received for {kind}.");
            reloaded++;
            return true;
        }
        SelvaneLogger.LogWarning($"Not all {kind} data was sent by Prefab server");
        askForMore();
        return false;
    }
}
