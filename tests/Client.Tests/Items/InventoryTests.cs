/*
 * Sends inventory requests from the client and checks the bags, bank, gear and loot once the realm
 * has replied. The client's counts change only with that reply, so visit.Answered stands between a
 * request and the check of its result. Slay provides a corpse with loot for the tests that need
 * one, while the socket test works on a bare item without a world.
 */
using Selvane;

namespace Tests.Items;

public sealed class InventoryTests
{
    /// <summary>
    /// Sorted by slot, so [7, 3] also says that the stack of seven lies before the stack of three.
    /// </summary>
    static int[] Counts(Bag bag) => [.. bag.items.OrderBy(slot => slot.Key).Select(slot => slot.Value.count)];

    /// <summary>
    /// Seven of the ten go to another slot, into the bank and back, while three stay in the bag.
    /// That is why the count is 3 while the rest is banked.
    /// </summary>
    [Fact]
    public void A_stack_is_split_moved_banked_and_taken_back_each_time_with_the_answer() => Visit.ToTheWorld(async visit =>
    {
        var ore = await visit.Receive("Moon Iron Ore", 10);
        var inventory = visit.Inventory;
        Assert.True(inventory.CreateSplitStack(ore, 3));
        // The split has been accepted but not answered yet, so the bag still holds the whole
        // stack.
        Assert.Equal([10], Counts(inventory.bags[0]));
        await visit.Answered();
        Assert.Equal([7, 3], Counts(inventory.bags[0]));

        inventory.PlaceItemInBag(0, 20, ore, 7);
        // No bag is worn in place 3, so this move must come to nothing and leave the stack in slot
        // 20.
        inventory.PlaceItemInBag(3, 0, ore, 7);
        inventory.RequestBankInfo();
        await visit.Answered();
        Assert.Equal(ore.itemId, inventory.bags[0].items[20].itemId);

        inventory.PlaceItemInBank(ore, 7);
        await visit.Answered();
        Assert.Equal((true, false, 3), (inventory.IsItemInStorage(ore), inventory.IsItemInInventory(ore), inventory.GetCountOfItem(ore.templateId)));
        inventory.RetrieveItemFromBank(inventory.storageItems[0].items[0]);
        await visit.Answered();
        Assert.Equal([7, 3], Counts(inventory.bags[0]));
        Assert.Empty(inventory.storageItems[0].items);

        // With no slots the bank counts as full, and the refusal must be told exactly once.
        inventory.storageItems[0].numSlots = 0;
        visit.Listen(EVENTS.ERROR_MESSAGE);
        inventory.PlaceItemInBank(ore, 7);
        await visit.Answered();
        Assert.Equal("There is no free place left.", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);
    });

    /// <summary>
    /// The move from place 1 to 3 is asked for before the first request is answered, so the two
    /// must take effect in order. Taken off, the pouch is the same item as before, now in slot 7 of
    /// the first bag.
    /// </summary>
    [Fact]
    public void A_bag_is_put_on_moved_and_taken_off() => Visit.ToTheWorld(async visit =>
    {
        var pouch = await visit.Receive("Reed Pouch");
        var inventory = visit.Inventory;
        inventory.PlaceItemAsBag(pouch, 1);
        inventory.MoveBag(1, 3);
        await visit.Answered();
        Assert.Equal([true, false, false, true, false], inventory.bags.Values.Select(bag => bag.isActive));
        Assert.Equal(pouch.templateId, inventory.bags[3].itemTemplate?.templateId);
        inventory.PlaceBagAsItem(3, 0, 7);
        await visit.Answered();
        Assert.Equal((pouch.itemId, false), (inventory.bags[0].items[7].itemId, inventory.bags[3].isActive));
    });

    /// <summary>
    /// A worn sword no longer counts as carried, hence 0 against 1 when equipment is included. Its
    /// model may appear later than the answer, so the test waits for it.
    /// </summary>
    [Fact]
    public void Gear_is_put_on_by_using_it_and_shows_on_the_body() => Visit.ToTheWorld(async visit =>
    {
        var sword = await visit.Receive("Reedcutter");
        var inventory = visit.Inventory;
        sword.Activate();
        await visit.Answered();
        Assert.Equal((sword.itemId, "Main Hand"), inventory.equippedItems.Values.Select(item => (item.itemId, item.slot)).Single());
        Assert.Equal((0, 1), (inventory.GetCountOfItem(sword.templateId), inventory.GetCountOfItemAdnEquip(sword.templateId)));
        await visit.Game.Until(() => visit.Player.SceneObject!.Get<SelvaneMobAppearance>()!.GetWeaponObject() is not null);
    });

    /// <summary>
    /// Loading takes no arrows out of the bags: deleting one by name lowers the loaded count from
    /// 250 to 249.
    /// </summary>
    [Fact]
    public void Loaded_arrows_are_counted_over_the_bags() => Visit.ToTheWorld(async visit =>
    {
        var arrows = await visit.Receive("Reed Arrows", 250);
        var inventory = visit.Inventory;
        arrows.Activate();
        await visit.Answered();
        Assert.Equal(250, inventory.equippedAmmo?.count);
        inventory.DeleteItemWithName("Reed Arrows");
        await visit.Answered();
        Assert.Equal(249, inventory.equippedAmmo?.count);
        inventory.UnequipAmmo(inventory.equippedAmmo);
        await visit.Answered();
        Assert.Null(inventory.equippedAmmo);
    });

    [Fact]
    public void Corpse_and_bank_close_when_the_player_walks_away() => Visit.ToTheWorld(async visit =>
    {
        var reins = await visit.TakeReins();
        var start = visit.Player.Position;
        var mire = await Slay(visit);
        // Listening has to start before the requests, or the bank's update could go by unrecorded.
        visit.Listen(EVENTS.CLOSE_LOOT_WINDOW, EVENTS.CLOSE_STORAGE_WINDOW, EVENTS.BANK_UPDATE);
        NetworkAPI.SendTargetedCommand(mire, "/getLootList");
        visit.Inventory.RequestBankInfo();
        await visit.Answered();
        Assert.Equal((mire, 1, "True"),
            (visit.Inventory.lootTarget?.data, visit.Inventory.lootCurr.Count, visit.Told(EVENTS.BANK_UPDATE).Single()[0]));
        reins.Way = Vector3.Forward;
        await visit.Game.Until(() => visit.Player.Position.Z > start.Z + 4.5f);
        // At 4.5 metres both windows are still open; by 7 metres each must have closed, and only
        // once.
        Assert.Empty(visit.Told(EVENTS.CLOSE_LOOT_WINDOW).Concat(visit.Told(EVENTS.CLOSE_STORAGE_WINDOW)));
        await visit.Game.Until(() => visit.Player.Position.Z > start.Z + 7);
        Assert.Equal((1, 1), (visit.Told(EVENTS.CLOSE_LOOT_WINDOW).Length, visit.Told(EVENTS.CLOSE_STORAGE_WINDOW).Length));
    });

    [Fact]
    public void The_loot_key_empties_the_corpses_around() => Visit.ToTheWorld(async visit =>
    {
        await Slay(visit);
        await visit.Game.Press(Key.F);
        await visit.Answered();
        // The corpse leaves a varying sum, so a range is checked instead of one amount.
        Assert.InRange(visit.Inventory.GetMainCurrency(1)!.current, 4, 12);
    }, new() { Touch = true });

    /// <summary>
    /// The sword is worn in the first set. The key leads to the empty second set and then back
    /// round to the sword.
    /// </summary>
    [Fact]
    public void The_switch_key_goes_round_the_weapon_sets() => Visit.ToTheWorld(async visit =>
    {
        (await visit.Receive("Reedcutter")).Activate();
        foreach (var (set, worn) in new[] { ("Set 2", 0), ("Set 1", 1) })
        {
            await visit.Game.Press(Key.V);
            await visit.Answered();
            Assert.Equal((set, worn), (visit.Inventory.setSelected, visit.Inventory.equippedItems.Count));
        }
    }, new() { Touch = true });

    /// <summary>
    /// No fight takes place: the realm spawns the Mire beside the guest and drops its loot for that
    /// guest. The id is returned only when the client has built the object, since callers address
    /// it at once.
    /// </summary>
    static async Task<long> Slay(Visit visit)
    {
        var id = 0L;
        visit.InRealm(world =>
        {
            var mire = world.Spawn("Mire", place: visit.Guest.Place + new Realm.Place(1.2f, 0, 0));
            world.Get<Realm.Items>().DropLoot(mire, visit.Guest);
            id = mire.Id;
        });
        await visit.Game.Until(() => ClientAPI.GetObjectNode(id) is { CreatedGo: true });
        return id;
    }

    /// <summary>
    /// An entry reads type, socket and gem. Empty or short entries and those with no number for a
    /// gem are skipped, and extra fields are ignored. If a socket comes twice the later gem stays,
    /// so 6000 replaces 5012.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("Gem|1|5012;;Gem|2|x;Rune|1|7|more;Gem|3", "Gem 1 5012, Rune 1 7")]
    [InlineData("Gem|1|5012;Gem|1|6000", "Gem 1 6000")]
    public void The_sockets_of_a_trade_offer_replace_the_last(string offer, string expected)
    {
        // The old socket must vanish in every case, even for an empty offer.
        var item = new SelvaneInventoryItem { socketSlots = { ["Old"] = new() { [1] = 1 } } };
        item.SetSocketsFromTradeString(offer);
        Assert.Equal(expected, string.Join(", ", item.socketSlots.SelectMany(type => type.Value.Select(gem => $"{type.Key} {gem.Key} {gem.Value}"))));
    }
}
