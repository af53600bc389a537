namespace Selvane;

/// <summary>
/// The player's belongings, as the world server last told them. Nothing here changes by a request: only the next snapshot does that, and it brings
/// new bags and items each time.
/// </summary>
[Service(ServiceStep.Items)]
public sealed partial class Inventory : ListeningComponent
{
    /// <summary>By their number, from 0 and without gaps.</summary>
    public readonly Dictionary<int, Bag> bags = [];

    /// <summary>The bags of the bank or storage that was opened last.</summary>
    public readonly Dictionary<int, Bag> storageItems = [];

    // What is worn, by the number of its slot.
    public readonly Dictionary<int, SelvaneInventoryItem> equippedItems = [], equippedPetItems = [];

    /// <summary>Its count is that of all its like in the bags.</summary>
    public SelvaneInventoryItem? equippedAmmo;

    /// <summary>The weapon set in use.</summary>
    public string setSelected = "";

    /// <summary>The items of the open loot list, by their place in it.</summary>
    public readonly Dictionary<int, SelvaneInventoryItem> loot = [];

    /// <summary>The money of the open loot list, by currency.</summary>
    public readonly Dictionary<int, int> lootCurr = [];

    /// <summary>The corpse with that loot.</summary>
    public OID? lootTarget;

    /// <summary>The share of an item's cost that merchants pay.</summary>
    public float sellFactor = 0.25f;

    public static Inventory? Instance { get; private set; }

    public Dictionary<int, Bag> Bags => bags;
    public Dictionary<int, Bag> StorageItems => storageItems;
    public Dictionary<int, SelvaneInventoryItem> EquippedItems => equippedItems;
    public Dictionary<int, Currency> Currencies => currencies;
    public Dictionary<int, SelvaneInventoryItem> Loot => loot;

    // Whether this character's have been read without a fault. Until then, an item that is not found may still be owned.
    public bool BagsAreKnown { get; private set; }
    public bool EquipmentIsKnown { get; private set; }

    protected override void OnCreated() => Instance ??= this;

    protected override void OnDestroyed()
    {
        if (Instance != this) return;
        Instance = null;
        foreach (var (type, handler) in DefinitionHandlers) SelvaneNetworkHelper.Instance?.RemovePrefabMessageHandler(type, handler);
    }

    protected override void Listen(Wiring wiring)
    {
        if (Instance != this) return;
        Hear("InvPrefabData", HandleInvPrefabData);
        Hear("InvItemIcon", HandleInvItemIcon);
        Hear("InvSetsPrefabData", HandleInvSetPrefabData);
        Hear("CraftRecPrefabData", HandleCraftRecipePrefabData);
        Hear("CraftingRecipeIcon", HandleCraftingRecipeIcon);
        Hear("InvCurrPrefabData", HandleInvCurrPrefabData);
        Hear("InvCurrIcon", HandleInvCurrIcon);
        Hear("BagInventoryUpdate", HandleBagInventoryUpdate);
        Hear("EquippedInventoryUpdate", HandleEquippedInventoryUpdate);
        Hear("EquippedPetInventoryUpdate", HandleEquippedPetInventoryUpdate);
        Hear("BankInventoryUpdate", HandleBankInventoryUpdate);
        Hear("StorageInventoryUpdate", HandleBankInventoryUpdate);
        Hear("StorageInventoryClose", HandleCloseBankInventory);
        Hear("currencies", HandleCurrencies);
        Hear("LootList", HandleLootList);
        Hear("inventory_event", HandleInventoryEvent);
        Hear("inventory_definition", HandleSlotsData);
        Hear("item_broken", HandleItemBroken);
        wiring.StayEnded(ForgetCharacter);

        void Hear(string subtype, ExtensionMessageHandler handle) => wiring.Reply(subtype, reply => handle(reply.Values));
    }

    void ForgetCharacter()
    {
        bags.Clear();
        storageItems.Clear();
        equippedItems.Clear();
        equippedPetItems.Clear();
        loot.Clear();
        lootCurr.Clear();
        equippedAmmo = null;
        lootTarget = null;
        setSelected = "";
        BagsAreKnown = false;
        EquipmentIsKnown = false;
        foreach (var currency in currencies.Values) currency.current = 0;
        StorageClosed();
        ForgetParked();
    }

    static void Announce(string what) => SelvaneEventSystem.DispatchEvent(what, "");
}
