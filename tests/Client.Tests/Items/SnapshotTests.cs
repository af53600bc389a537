/*
 * Checks how the client's inventory reads the messages in which the realm describes bags, bank and
 * currencies. ThreeItems captures a genuine bag message, and tests then feed altered copies of it
 * to HandleBagInventoryUpdate and look at the carried items. Other tests let the realm send its
 * own messages and watch what happens when definitions are late, a definition changes or the
 * player switches character.
 */
using Selvane;
using Message = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Tests.Items;

public sealed class SnapshotTests
{
    static string[] Names(Visit visit) => [.. visit.Inventory.CarriedItems.Select(item => item.name)];

    /// <summary>The realm's own snapshot of a hide, a sword and an ore.</summary>
    static async Task<Message> ThreeItems(Visit visit)
    {
        Message last = [];
        // Each message is copied and replaces the one before, so the last one holds all three
        // items. They are received one at a time, which makes the sword item_1, the entry that the
        // tests below alter.
        NetworkAPI.RegisterExtensionMessageHandler("BagInventoryUpdate", values => last = new(values));
        foreach (var name in new[] { "River Hide", "Reedcutter", "Moon Iron Ore" }) await visit.Receive(name);
        return last;
    }

    [Fact]
    public void A_broken_entry_costs_itself_and_one_line_and_the_next_snapshot_puts_it_right() => Visit.ToTheWorld(async visit =>
    {
        var sound = await ThreeItems(visit);
        var errors = 0;
        // Log.Written outlives this test, so the counter is taken off again once the faulty
        // messages are through.
        Log.Written += Count;
        visit.Game.Expect("HandleBagInventoryUpdate items");
        (string Key, EncodedValue Value)[] faults =
            [("item_1TemplateID", 424242), ("item_1SlotNum", 0), ("item_1BagNum", 9), ("item_1Delay", "slow"),
                ("item_1NumStats", 5), ("item_1Id", default)];
        // Each round spoils one value of the sword's entry in a fresh copy, so faults don't add
        // up. The neighbours on both sides must survive, and BagsAreKnown must turn false because
        // the picture is incomplete.
        foreach (var (key, value) in faults)
        {
            visit.Inventory.HandleBagInventoryUpdate(new(sound) { [key] = value });
            Assert.Equal(["River Hide", "Moon Iron Ore"], Names(visit));
            Assert.False(visit.Inventory.BagsAreKnown);
        }
        // A count far beyond the entries present must end at the first missing one: three items
        // are read and a single error is logged, not one for each number up to the limit.
        visit.Inventory.HandleBagInventoryUpdate(new(sound) { ["numItems"] = int.MaxValue });
        Log.Written -= Count;
        // Six spoiled entries and one false count make 7 errors.
        Assert.Equal((faults.Length + 1, 3), (errors, Names(visit).Length));
        visit.Inventory.HandleBagInventoryUpdate(sound);
        Assert.True(visit.Inventory.BagsAreKnown);

        void Count(LogLine line) => errors += line.Level == Diya.LogLevel.Error ? 1 : 0;
    });

    [Fact]
    public void Sockets_and_what_an_enchantment_grants_are_read() => Visit.ToTheWorld(async visit =>
    {
        // Effects are listed singly and counted by id, so 7, 7, 9 becomes two of 7 and one of 9.
        // Socket contents are filed under type and then socket id. The 4 and 12 checked last are
        // not set here and show that the sword's ordinary stats are still read beside the added
        // keys.
        visit.Inventory.HandleBagInventoryUpdate(new(await ThreeItems(visit))
        {
            ["item_1ELevel"] = 2, ["item_1NumEAbilities"] = 0,
            ["item_1NumEEffects"] = 3, ["item_1EEffect_0Value"] = 7, ["item_1EEffect_1Value"] = 7, ["item_1EEffect_2Value"] = 9,
            ["item_1NumSocket"] = 1, ["item_1socket_0Type"] = "Gem", ["item_1socket_0Id"] = 4, ["item_1socket_0Item"] = 7030,
            ["item_1socket_0ItemOid"] = 55L,
        });
        var sword = visit.Carried("Reedcutter");
        Assert.Equal(new Dictionary<int, int> { [7] = 2, [9] = 1 }, sword.enchantEffects);
        Assert.Equal((7030, 55, 4, 12),
            (sword.socketSlots["Gem"][4], sword.socketSlotsOid["Gem"][4], sword.stats["attack_rate"], sword.damageMaxValue));
    });

    [Fact]
    public void Snapshots_wait_for_the_definitions_and_never_come_back() => Visit.ToTheWorld(async visit =>
    {
        var inventory = visit.Inventory;
        // One of the two hides goes to the bank, so a hide is both carried and stored.
        inventory.PlaceItemInBank(0, 0, await visit.Receive("River Hide", 2), 1, swap: false);
        await visit.Answered();
        // With the storage emptied and both flags down, the bank, the Lampwort and the 700 can
        // only appear from messages that arrived while definitions were missing and were kept
        // until they came.
        inventory.storageItems.Clear();
        inventory.itemdataloaded = false;
        inventory.currencydataloaded = false;
        visit.InRealm(world =>
        {
            world.Ledger.ShowBank(visit.Guest, 0, opens: true);
            world.Ledger.Deal().Give(visit.Guest, "Lampwort").Give(visit.Guest, "Verida", 700).Close();
        });
        await visit.Game.Until(() => Names(visit).Length == 2 && inventory.GetCurrency(1)!.current == 700 && inventory.storageItems.Count == 1);
        Assert.Single(inventory.storageItems[0].items);

        inventory.DeleteItemStack(visit.Carried("Lampwort"));
        await visit.Answered();
        // Definitions are reported complete a second time, with none in the message. A bag message
        // still kept from before would be applied now and bring back the deleted Lampwort.
        inventory.HandleInvPrefabData(new() { ["num"] = 0, ["all"] = true });
        inventory.HandleInvCurrPrefabData(new() { ["num"] = 0, ["all"] = true });
        Assert.Equal(["River Hide"], Names(visit));
        Assert.Equal(700, inventory.GetCurrency(1)!.current);
    });

    /// <summary>
    /// A carried item takes its values from the template when a snapshot is read. The changed
    /// template therefore leaves the sword at quality 1 until the same message is handled again.
    /// </summary>
    [Fact]
    public void A_changed_definition_shows_with_the_next_snapshot() => Visit.ToTheWorld(async visit =>
    {
        var sound = await ThreeItems(visit);
        SelvanePrefabManager.Instance!.GetItemTemplateByID(visit.Carried("Reedcutter").templateId)!.quality = 17;
        Assert.Equal(1, visit.Carried("Reedcutter").quality);
        visit.Inventory.HandleBagInventoryUpdate(sound);
        Assert.Equal(17, visit.Carried("Reedcutter").quality);
    });

    [Fact]
    public void The_next_character_owns_nothing_of_the_last() => Visit.ToTheWorld(async visit =>
    {
        visit.Inventory.PlaceItemInBank(0, 0, await visit.Receive("River Hide", 2), 1, swap: false);
        await visit.Scatter(new(0, 0, 3), ("Lampwort", 1));
        await visit.Landed(1);
        // Bags and drops are checked inside the callback, during the change, before the next
        // character's own messages could fill them again.
        await visit.ChangeCharacter("Ben", _ => Assert.Equal((0, 0), (visit.Inventory.bags.Count, visit.Drops.Length)));
        Assert.Empty(visit.Inventory.storageItems);
    });
}
