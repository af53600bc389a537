/*
 * Turns the server's messages on bags, worn things, bank, currencies and loot into the inventory's
 * fields, and then announces an event for those who show them. The handlers for items and
 * currencies offer the message for parking first, and touch nothing when it is parked; a loot list
 * is read at once. Within a snapshot, bags are read before the items that lie in them. The loaded
 * ammunition is counted in the bags, so a new bag snapshot counts it again.
 */
using System.Globalization;
using Qel;
using Message = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Selvane;

// The world server's snapshots. Each replaces all that the last of its kind said.
public sealed partial class Inventory
{
    public void HandleBagInventoryUpdate(Message props)
    {
        if (ParkForItems(itemMsgQueue, props)) return;
        Snapshot.LogKeys(props);
        // Must be taken before the bags are cleared, to compare the old state with the new. It is
        // also true while there are no bags at all.
        var wereFull = !FindFreeInventorySlot(out _, out _);
        bags.Clear();
        using var snapshot = new Snapshot(props, "HandleBagInventoryUpdate Bag Exception:");
        snapshot.Step(whole => sellFactor = whole.Float("SellFactor"));
        // Has to come before the items: BagOf throws for a bag that is not in the row yet.
        snapshot.Each("numBags", "bag_", (number, entry) => bags[number] = ItemEntries.Bag(number, entry));
        snapshot.Each("numItems", "item_", (_, entry) =>
        {
            var bag = BagOf(entry, bags);
            var slot = entry.Int("SlotNum");
            // The first item keeps the slot; a second one for it throws.
            if (!bag.items.TryAdd(slot, ItemEntries.Carried(entry))) throw new InvalidDataException($"Slot {slot} of bag {bag.slotNum} comes twice.");
        }, n => $"HandleBagInventoryUpdate items {W.I(props, $"item_{n}TemplateID", -1)} Exception:");
        BagsAreKnown = snapshot.IsSound;
        // Only the change from full to not full counts. Corpses that kept their loot for want of
        // room are then no longer passed over by LootAround.
        if (wereFull && FindFreeInventorySlot(out _, out _)) KeptLoot.Forget();
        // Arrows that were shot change the bags, and not what is worn.
        equippedAmmo?.count = GetCountOfItem(equippedAmmo.templateId);
        AskForMissingIcons(CarriedItems.Concat(bags.Values.Select(static bag => bag.itemTemplate).OfType<SelvaneInventoryItem>()));
        Announce(EVENTS.INVENTORY_UPDATE);
    }

    public void HandleEquippedInventoryUpdate(Message props)
    {
        if (ParkForItems(itemEqMsgQueue, props)) return;
        using var snapshot = new Snapshot(props, "HandleEquippedInventoryUpdate Bag Exception:");
        ReadWorn(snapshot, equippedItems);
        snapshot.Step(whole => LoadAmmo(whole.Int("equippedAmmo")));
        EquipmentIsKnown = snapshot.IsSound;
        Announce(EVENTS.EQUIPPED_UPDATE);
    }

    public void HandleEquippedPetInventoryUpdate(Message props)
    {
        if (ParkForItems(petMsgQueue, props)) return;
        using var snapshot = new Snapshot(props, "HandleEquippedPetInventoryUpdate Bag Exception:");
        ReadWorn(snapshot, equippedPetItems);
        Announce(EVENTS.PET_INVENTORY_UPDATE);
    }

    public void HandleBankInventoryUpdate(Message props)
    {
        if (ParkForItems(bankMsgQueue, props)) return;
        Snapshot.LogKeys(props);
        storageItems.Clear();
        var opens = false;
        using var snapshot = new Snapshot(props, "HandleBankInventoryUpdate  Exception:");
        snapshot.Step(whole => opens = whole.Flag("open"));
        snapshot.Each("numBags", "bag_", (number, entry) => storageItems[number] = ItemEntries.Bag(number, entry));
        // Unlike in the bags, a second item for the same slot replaces the first.
        snapshot.Each("numItems", "item_", (_, entry) => BagOf(entry, storageItems).items[entry.Int("SlotNum")] = ItemEntries.Banked(entry));
        AskForMissingIcons(ItemsOf(storageItems));
        SelvaneEventSystem.DispatchEvent(EVENTS.BANK_UPDATE, opens.ToString());
        // WatchStorage measures from this place. It is set whatever the open flag says; without a
        // player object the former place stays.
        if (ClientAPI.GetPlayerObject() is { } player) storageOpenLoc = player.Position;
    }

    /// <summary>
    /// Only announces: storageItems stays filled, and storageOpenLoc is reset by StorageClosed.
    /// </summary>
    public void HandleCloseBankInventory(Message props) => Announce(EVENTS.CLOSE_STORAGE_WINDOW);

    /// <summary>Currencies that it does not name keep their amounts.</summary>
    public void HandleCurrencies(Message props)
    {
        if (ParkForCurrencies(props)) return;
        using var snapshot = new Snapshot(props, "HandleCurrencies  Exception:");
        snapshot.Step(whole => sellFactor = whole.Float("SellFactor"));
        // An ID that is not among the currencies is passed over, and no entry is made for it.
        snapshot.Each("numCurrencies", "currency", (_, entry) => currencies.GetValueOrDefault(entry.Int("ID"))?.current = entry.Long("Current"));
        Announce(EVENTS.CURRENCY_UPDATE);
    }

    public void HandleLootList(Message props)
    {
        var isEmpty = new[] { "numItems", "numCurr" }.All(number => props.GetValueOrDefault(number).ToInt() == 0);
        var isKnown = props.GetValueOrDefault("lootTarget").Is(out OID? corpse);
        // Skills do nothing as long as an emptied body is the target, also while the list of another one is open.
        if (isEmpty && corpse?.data == ClientAPI.GetTargetOid()) ClientAPI.ClearTarget();
        // Stands before the clearing, so that a list which is turned down leaves loot, lootCurr
        // and lootTarget as they were.
        if (isKnown && !searches.Take(corpse!, isEmpty)) return;
        loot.Clear();
        lootCurr.Clear();
        using var snapshot = new Snapshot(props, "HandleLootList  Exception:");
        snapshot.Step(whole => lootTarget = whole.Need<OID>("lootTarget"));
        snapshot.Each("numItems", "item_", (place, entry) =>
        {
            // The place stays the key, so a nameless entry leaves a gap: if entry 1 has no name,
            // loot has no key 1.
            if (entry.Text("Name").Length > 0) loot[place] = ItemEntries.Loot(entry);
        });
        if (props.ContainsKey("numCurr")) snapshot.Each("numCurr", "curr_", (_, entry) => AddLootMoney(entry.Int("Id"), entry.Int("Count")));
        AskForMissingIcons(loot.Values);
        Announce(EVENTS.LOOT_UPDATE);
    }

    public void HandleInventoryEvent(Message props)
    {
        using var snapshot = new Snapshot(props, "HandleInventoryEvent  Exception:");
        snapshot.Step(static whole => SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_EVENT,
            whole.Text("event"), Digits(whole.Int("itemID")), Digits(whole.Int("count")), whole.Text("data")));

        static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    public void HandleItemBroken(Message props) =>
        SelvaneInventoryAudioManager.PlayAtPlayer(new DefinitionRow(props).Int("item"), static sounds => sounds.broke);

    void ReadWorn(Snapshot snapshot, Dictionary<int, SelvaneInventoryItem> worn)
    {
        worn.Clear();
        // When no set is named, the last known one stays; AskForNextWeaponSet steps on from it.
        if (snapshot.Whole.Has("setSelected")) snapshot.Step(whole => setSelected = whole.Text("setSelected"));
        snapshot.Each("numSlots", "item_", (slot, entry) =>
        {
            if (entry.Has("Name") && entry.Text("Name").Length > 0) worn[slot] = ItemEntries.Worn(entry);
        });
        AskForMissingIcons(worn.Values);
    }

    /// <summary>
    /// Zero or less means that none is loaded. The count is summed over the bags, so stacks of 200
    /// and 50 give 250. For an undefined template equippedAmmo is already null when this throws, so
    /// the former ammunition does not linger.
    /// </summary>
    void LoadAmmo(int templateId)
    {
        equippedAmmo = templateId > 0 ? ItemEntries.Make(templateId) : null;
        equippedAmmo?.count = GetCountOfItem(templateId);
        if (templateId > 0 && equippedAmmo is null) throw new InvalidDataException($"The ammunition {templateId} is not defined.");
    }

    void AddLootMoney(int currency, int amount)
    {
        if (!lootCurr.TryAdd(currency, amount)) throw new InvalidDataException($"The currency {currency} comes twice.");
    }

    static Bag BagOf(DefinitionRow entry, Dictionary<int, Bag> row) =>
        row.GetValueOrDefault(entry.Int("BagNum")) ?? throw new InvalidDataException($"There is no bag {entry.Int("BagNum")}.");

    /// <summary>
    /// Sends one request for all, naming each template once: items of the templates 12, 12 and 30
    /// without icons give "12;30;". When no icon is missing, nothing is sent.
    /// </summary>
    static void AskForMissingIcons(IEnumerable<SelvaneInventoryItem> items)
    {
        var missing = items.DistinctBy(static item => item.templateId).Where(static item => item.Icon is null);
        var ids = string.Concat(missing.Select(static item => $"{item.templateId};"));
        if (ids.Length > 0) SelvaneNetworkHelper.Instance?.GetIconPrefabs(new() { ["objs"] = ids }, "ItemIcon");
    }
}
