namespace Selvane;

// What the definition server says of items and everything around them.
public sealed partial class Inventory
{
    /// <summary>All of a kind have been described. Whoever has the server read its definitions anew takes this back.</summary>
    public bool itemdataloaded, currencydataloaded;

    static SelvanePrefabManager Definitions => SelvanePrefabManager.Instance!;

    [Notice]
    public void ClientReady()
    {
        var network = SelvaneNetworkHelper.Instance!;
        network.RegisterPrefabMessageHandler("Item", HandleInvPrefabData);
        network.RegisterPrefabMessageHandler("ItemIcon", HandleInvItemIcon);
        network.RegisterPrefabMessageHandler("ItemSet", HandleInvSetPrefabData);
        network.RegisterPrefabMessageHandler("CraftingRecipe", HandleCraftRecipePrefabData);
        network.RegisterPrefabMessageHandler("CraftingRecipeIcon", HandleCraftingRecipeIcon);
        network.RegisterPrefabMessageHandler("Currency", HandleInvCurrPrefabData);
        network.RegisterPrefabMessageHandler("CurrencyIcon", HandleInvCurrIcon);
        network.RegisterPrefabMessageHandler("WeaponProfile", HandleWeaponProfilePrefabData);
        network.RegisterPrefabMessageHandler("ItemAudioProfile", HandleItemAudioProfilePrefabData);
        network.RegisterPrefabMessageHandler("SlotsProfile", HandleSlotsProfilePrefabData);
        NetworkAPI.RegisterExtensionMessageHandler("inventory_definition", HandleSlotsData);
    }

    public void HandleInvPrefabData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading item prefab data ", () =>
    {
        if (!Definitions.ReceiveItems(properties)) return;
        itemdataloaded = true;
        SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_RELOAD, "");
    });

    public void HandleInvSetPrefabData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading itemset  prefab data ", () =>
    {
        if (!Definitions.ReceiveItemSets(properties)) return;
        itemSets.Clear();
        foreach (var set in Definitions.LoadAllItemSet()) itemSets[set.Setid] = set;
    });

    public void HandleCraftRecipePrefabData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading crafting recipe prefab data ", () =>
    {
        if (!Definitions.ReceiveRecipes(properties)) return;
        craftingRecipes.Clear();
        foreach (var recipe in Definitions.LoadAllCraftingRecipe()) craftingRecipes[recipe.recipeID] = recipe;
    });

    public void HandleInvCurrPrefabData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading currency prefab data ", () =>
    {
        if (!Definitions.ReceiveCurrencies(properties)) return;
        currencydataloaded = true;
        currencies.Clear();
        foreach (var currency in Definitions.LoadAllCurrency()) currencies[currency.id] = currency;
        SelvaneEventSystem.DispatchEvent(EVENTS.CURRENCY_UPDATE, "");
    });

    public void HandleWeaponProfilePrefabData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading weapon profile prefab data ", () =>
    {
        if (Definitions.ReceiveWeaponProfiles(properties)) SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_RELOAD, "");
    });

    public void HandleItemAudioProfilePrefabData(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading item audio prefab data ", () => Definitions.ReceiveItemAudioProfiles(properties));

    public void HandleSlotsProfilePrefabData(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading slots profile prefab data ", () => Definitions.ReceiveSlotsProfiles(properties));

    public void HandleInvItemIcon(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading item icon prefab data ", () =>
    {
        Definitions.ReceiveItemIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE, "");
        SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_ICON_UPDATE, "");
    });

    public void HandleInvCurrIcon(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading currency icon prefab data ", () =>
    {
        Definitions.ReceiveCurrencyIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.CURRENCY_ICON_UPDATE, "");
    });

    public void HandleCraftingRecipeIcon(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading crafting recipe icon prefab data ", () =>
    {
        Definitions.ReceiveRecipeIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.CRAFTING_RECIPE_UPDATE, "");
    });
}
