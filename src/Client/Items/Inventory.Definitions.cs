/*
 * Registers a handler for each kind of definition the server sends and brings the inventory's own
 * tables up to date from the replies. ClientReady must run first, as it connects the handlers to
 * the network helper. Each handler runs its work inside DefinitionReply.Read, with a text for
 * failures, and hands the reply to Definitions. Where a handler tests the result, false ends it
 * with tables and flags untouched. Otherwise it refreshes what depends on the definitions, and
 * most then announce an event so that listeners redraw.
 */
using Reply = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Selvane;

// What the definition server says of items and everything around them.
public sealed partial class Inventory
{
    /// <summary>All of a kind have been described. What the server says of bags and purse before that waits for it.</summary>
    public bool itemdataloaded, currencydataloaded;

    /// <summary>
    /// Looked up anew at each use, so the manager must exist by the time a reply is handled.
    /// </summary>
    static SelvanePrefabManager Definitions => SelvanePrefabManager.Instance!;

    (string Type, ExtensionMessageHandler Handler)[] DefinitionHandlers =>
    [
        ("Item", HandleInvPrefabData),
        ("ItemIcon", HandleInvItemIcon),
        ("ItemSet", HandleInvSetPrefabData),
        ("CraftingRecipe", HandleCraftRecipePrefabData),
        ("CraftingRecipeIcon", HandleCraftingRecipeIcon),
        ("Currency", HandleInvCurrPrefabData),
        ("CurrencyIcon", HandleInvCurrIcon),
        ("WeaponProfile", HandleWeaponProfilePrefabData),
        ("ItemAudioProfile", HandleItemAudioProfilePrefabData),
        ("SlotsProfile", HandleSlotsProfilePrefabData),
    ];

    [Notice]
    public void ClientReady()
    {
        // Another Inventory that is not the current instance registers nothing, so replies go to
        // the one in use.
        if (Instance != this) return;
        SelvaneLogger.LogDebugMessage("Inventory ClientReady");
        foreach (var (type, handler) in DefinitionHandlers) SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler(type, handler);
    }

    /// <summary>The server has read its definitions anew, or is about to: bags and purse wait until they have been described again.</summary>
    public void AwaitDefinitions() => itemdataloaded = currencydataloaded = false;

    public void HandleInvPrefabData(Reply reply) => DefinitionReply.Read(FailureAtRow("item"), () =>
    {
        if (!Definitions.ReceiveItems(reply)) return;
        // The flag is up before the parked items are read, and listeners are told last, when both
        // are done.
        itemdataloaded = true;
        ReadParkedItems();
        Announce(EVENTS.ITEM_RELOAD);
    });

    public void HandleInvSetPrefabData(Reply reply) => DefinitionReply.Read("Exception loading itemset  prefab data ", () =>
    {
        if (!Definitions.ReceiveItemSets(reply)) return;
        // Emptied first, so a set that is no longer defined does not linger; of two with one id
        // the later stays.
        itemSets.Clear();
        foreach (var set in Definitions.LoadAllItemSet()) itemSets[set.Setid] = set;
    });

    public void HandleCraftRecipePrefabData(Reply reply) => DefinitionReply.Read("Exception loading crafting recipe prefab data ", () =>
    {
        if (!Definitions.ReceiveRecipes(reply)) return;
        craftingRecipes.Clear();
        foreach (var recipe in Definitions.LoadAllCraftingRecipe()) craftingRecipes[recipe.recipeID] = recipe;
    });

    public void HandleInvCurrPrefabData(Reply reply) => DefinitionReply.Read("Exception loading currency prefab data ", () =>
    {
        if (!Definitions.ReceiveCurrencies(reply)) return;
        currencydataloaded = true;
        // The amounts are kept by id across the clearing: a currency that held 250 holds 250
        // again, and a new one starts at 0.
        var purse = currencies.Values.ToDictionary(static currency => currency.id, static currency => currency.current);
        currencies.Clear();
        // A currency at position 101 is left out here, and its amount goes with it.
        foreach (var currency in Definitions.LoadAllCurrency().Where(HasPlace))
        {
            currency.current = purse.GetValueOrDefault(currency.id);
            currencies[currency.id] = currency;
        }
        ReportRingOfCurrencies();
        ReadParkedCurrencies();
        Announce(EVENTS.CURRENCY_UPDATE);
    });

    public void HandleWeaponProfilePrefabData(Reply reply) => DefinitionReply.Read(FailureAtRow("weapon profile"), () =>
    {
        // The same event as for items, so the labels on the ground also write their names again.
        if (Definitions.ReceiveWeaponProfiles(reply)) Announce(EVENTS.ITEM_RELOAD);
    });

    public void HandleItemAudioProfilePrefabData(Reply reply) =>
        DefinitionReply.Read(FailureAtRow("item audio"), () => Definitions.ReceiveItemAudioProfiles(reply));

    public void HandleSlotsProfilePrefabData(Reply reply) =>
        DefinitionReply.Read(FailureAtRow("slots profile"), () => Definitions.ReceiveSlotsProfiles(reply));

    public void HandleInvItemIcon(Reply reply) => DefinitionReply.Read("Exception loading item icon prefab data ", () =>
    {
        Definitions.ReceiveItemIcons(reply);
        // Each bag holds its own reference to an icon, which is renewed here; without a template
        // it becomes null.
        foreach (var bag in bags.Values) bag.icon = bag.itemTemplate?.Icon;
        Announce(EVENTS.INVENTORY_UPDATE);
        Announce(EVENTS.ITEM_ICON_UPDATE);
        if (loot.Count > 0) Announce(EVENTS.LOOT_UPDATE);
    });

    public void HandleInvCurrIcon(Reply reply) => DefinitionReply.Read("Exception loading currency icon prefab data ", () =>
    {
        Definitions.ReceiveCurrencyIcons(reply);
        Announce(EVENTS.CURRENCY_ICON_UPDATE);
    });

    public void HandleCraftingRecipeIcon(Reply reply) => DefinitionReply.Read("Exception loading crafting recipe icon prefab data ", () =>
    {
        Definitions.ReceiveRecipeIcons(reply);
        Announce(EVENTS.CRAFTING_RECIPE_UPDATE);
    });

    /// <summary>
    /// Gives back a function, so the id is read when the text is built; built beforehand, it would
    /// name the last id from before this reply.
    /// </summary>
    static Func<string> FailureAtRow(string kind) => () => $"Exception loading {kind} prefab data item id={Definitions.LastIdRead} Exception:";
}
