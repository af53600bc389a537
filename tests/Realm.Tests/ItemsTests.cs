/*
 * Puts the players' belongings through wearing, moving, storing, dropping and looting, mostly by
 * the requests and slash commands that a client sends. Get hands Ann an item, helpers such as
 * Equip, Move and Store send the request, and the outcome is read either from her belongings or
 * from the last message of a type. An Item held in a variable shows the state in which it was
 * fetched: its Spot and Count do not follow later moves. The tests use this to name an item's
 * former place, and call SpotOf for the present one.
 */
namespace Tests;

public sealed class ItemsTests : RealmTest
{
    Items Items => World.Get<Items>();

    /// <summary>
    /// Finds the new item by comparing ids before and after the deal. The goods must therefore open
    /// a stack of their own: if they all joined one that Ann already holds, there would be no new
    /// id and First would throw.
    /// </summary>
    Item Get(string name, int count = 1)
    {
        var before = Ann.Belongings.Items.Select(item => item.Id).ToArray();
        Assert.Equal(Hindrance.None, Deal(deal => deal.Give(Ann, name, count)));
        return Ann.Belongings.Items.First(item => !before.Contains(item.Id));
    }

    /// <summary>
    /// Looks the item up afresh by its id; null means that Ann no longer has it.
    /// </summary>
    Spot? SpotOf(Item item) => Ann.Belongings.Find(item.Id)?.Spot;
    string? Error => Ann.Last("error_event")?.Find<string>("event");

    void Equip(Item item, string slot) => Ann.Ask("sv.EQUIP_ITEM_IN_SLOT", new() { ["itemOid"] = new Oid(item.Id), ["slotName"] = slot });

    /// <summary>
    /// Without a count the whole stack is moved, as large as it was when the item was fetched.
    /// After a split, pass the count.
    /// </summary>
    void Move(Item item, int bag, int slot, int? count = null) => Ann.Ask("inventory.MOVE_ITEM",
        new() { ["itemOid"] = new Oid(item.Id), ["bagNum"] = bag, ["slotNum"] = slot, ["count"] = count ?? item.Count });

    void Store(Item item, int slot, int count, bool swap = false) =>
        Ann.Ask("sv.STORE_ITEM_IN_BANK", new() { ["itemOid"] = new Oid(item.Id), ["bankSlot"] = slot, ["count"] = count, ["swap"] = swap });

    /// <summary>
    /// Reads the latest list of drops, whose ids are numbered from zero: with num 2 they are i0id
    /// and i1id. One who was never sent a list gets an empty array.
    /// </summary>
    static long[] Drops(Companion who) => who.Last("LootGroundUpdate") is { } list
        ? [.. Enumerable.Range(0, list.Need<int>("num")).Select(n => list.Need<Oid>($"i{n}id").Value)]
        : [];

    static void PickUp(Companion who, long drop) => who.Ask("inventory.LOOT_GROUND", new() { ["o0"] = drop, ["num"] = 1 });

    void Scatter(string name, Place place) => World.Do(world => Items.Scatter(world.Home, place, [Ledger.Make(name)]));

    [Fact]
    public void Whoever_searches_what_has_just_vanished_is_told_and_sees_an_empty_list()
    {
        // Made by hand and never spawned, so the realm does not know it, as when a client still
        // shows a creature that has just gone.
        var gone = new Creature(404, "Mire", "Mire");
        Ann.Command("/lootAll", gone);
        Assert.Equal(["That is gone, with all that it held."], Lines(Ann));
        Ann.Command("/lootAll", gone);
        Assert.Equal(0, Ann.Last("LootList")!["numItems"]);
    }

    [Fact]
    public void A_weapon_for_both_hands_and_a_shield_drive_each_other_into_the_bags()
    {
        World.Try(Ann, "level 10");
        var sword = Get("Reedcutter");
        var shield = Get("Gatewatch Shield");
        var bow = Get("Heron's Bow");
        Ann.Use(sword);
        Ann.Use(shield);
        Ann.Use(bow);
        Assert.Equal([bow.Id], Ann.Belongings.In(Area.Worn).Select(item => item.Id));
        // bow.Spot is still the place in the bags from which the bow was put on, and the sword now
        // lies there.
        Assert.Equal(bow.Spot, SpotOf(sword));
        Ann.Use(shield);
        Assert.Equal([shield.Id], Ann.Belongings.In(Area.Worn).Select(item => item.Id));
        Assert.Equal(1, Ann.Last("EquippedInventoryUpdate")!["item_0NumOfSet"]);
    }

    [Fact]
    public void A_family_fills_its_free_slots_and_an_exchange_puts_nothing_where_it_does_not_belong()
    {
        var (sword, dagger) = (Get("Reedcutter"), Get("Moth Dagger"));
        Ann.Use(sword);
        // "Hand" names a family of slots. The sword has the main hand, so the dagger goes to the
        // free one. Asked for the main hand by name, it drives the sword into the bags, not across
        // into the off hand.
        Equip(dagger, "Hand");
        Assert.Equal(Spot.Worn("Off Hand"), SpotOf(dagger));
        Equip(dagger, "Main Hand");
        Assert.Equal(Area.Bags, SpotOf(sword)?.Area);
        var ore = Get("Moon Iron Ore");
        // An exchange would put the ore into the hand that the dagger leaves. Nothing may be worn
        // afterwards.
        Move(dagger, 0, ore.Spot.Slot);
        Assert.Empty(Ann.Belongings.In(Area.Worn));
    }

    [Fact]
    public void A_part_of_a_stack_finds_another_free_place_when_loot_has_taken_the_one_it_was_meant_for()
    {
        var (herbs, ore) = (Get("Lampwort", 12), Get("Moon Iron Ore"));
        Move(herbs, 0, ore.Spot.Slot, count: 2);
        // The id stays with the ten herbs left behind. Deleting that stack leaves just the two
        // that were split off, which proves that they found a place although the ore held the one
        // asked for.
        Ann.Command($"/deleteItemStack {herbs.Id:x16}");
        Assert.Equal((2L, ore.Spot), (Ledger.Count(Ann, "Lampwort"), SpotOf(ore)));
    }

    [Theory]
    [InlineData("Reedcutter", "Helmet", "ErrorWrongEquipSlot")]
    [InlineData("Moon Iron Ore", "", "ErrorWrongEquipSlot")]
    [InlineData("Ring of Still Water", "Off Ring", "EquipFailItemUnique")]
    [InlineData("Nightwarden", "Main Hand", null)]
    public void What_may_not_be_worn_stays_and_the_client_is_shown_so(string name, string slot, string? error)
    {
        World.Try(Ann, "level 12");
        Ann.Use(Get("Ring of Still Water"));
        var item = Get(name);
        // Forgets what putting on the first ring brought, so that the error and the bag update
        // below can only be answers to this request.
        Ann.ForgetHeard();
        Equip(item, slot);
        // The Nightwarden is refused without an error event. There only the unchanged place and
        // the bag update, sent even after a refusal, tell the client.
        Assert.Equal((item.Spot, error), (SpotOf(item), Error));
        Assert.NotNull(Ann.Last("BagInventoryUpdate"));
    }

    [Fact]
    public void A_collar_stays_in_the_bags_until_a_beast_is_out_to_wear_it()
    {
        var collar = Get("Bell Collar");
        Ann.Use(collar);
        Ann.Ask("sv.EQUIP_ITEM_IN_PET_SLOT", new() { ["itemOid"] = new Oid(collar.Id), ["slotName"] = "Collar" });
        Assert.Equal(["Call a beast first.", "Call a beast first."], Lines(Ann));
        Assert.Equal(Area.Bags, SpotOf(collar)!.Value.Area);

        World.Try(Ann, "summon");
        Ann.Use(collar);
        Assert.Equal(Area.Pet, SpotOf(collar)!.Value.Area);
        Ann.Command("/petCommand despawn");
        // It can be taken off also after the beast has gone.
        Ann.Use(collar);
        Assert.Equal(Area.Bags, SpotOf(collar)!.Value.Area);
    }

    [Fact]
    public void Each_weapon_set_keeps_its_own_weapons()
    {
        var (sword, dagger) = (Get("Reedcutter"), Get("Moth Dagger"));
        Ann.Use(sword);
        Ann.Ask("inventory.SWITCH_WEAPON", new() { ["set"] = "Set 2" });
        Ann.Use(dagger);
        Ann.Ask("inventory.SWITCH_WEAPON", new() { ["set"] = "Set 1" });
        // Choosing the set that is already in hand must not switch back: the sword stays in hand
        // and the dagger in the other set.
        Ann.Ask("inventory.SWITCH_WEAPON", new() { ["set"] = "Set 1" });
        var worn = Ann.Last("EquippedInventoryUpdate")!;
        Assert.Equal<object?>(["Set 1", 1, "Reedcutter"], [worn["setSelected"], worn["numSlots"], worn["item_0Name"]]);
        Assert.Equal(Spot.InOtherSet("Main Hand"), SpotOf(dagger));
    }

    [Fact]
    public void Only_a_bag_goes_on_and_only_an_empty_one_comes_off()
    {
        var (pouch, ore) = (Get("Reed Pouch"), Get("Moon Iron Ore"));
        Ann.Command($"/placeBag {ore.Id:x16} 1");
        Assert.Equal("InvalidItem", Error);
        Ann.Command($"/placeBag {pouch.Id:x16} 2");
        Move(ore, 2, 7);
        Ann.Command("/removeBag 2 0 5");
        Assert.Equal(("StorageNotEmpty", Spot.AsBag(2)), (Error, SpotOf(pouch)));
        // Empties the pouch and at the same time takes the very place that /removeBag asks for
        // below. The pouch therefore ends in slot 0, which it had left free when it was put on.
        Move(ore, 0, 5);
        Ann.Command("/moveBag 2 4");
        Ann.Command("/removeBag 4 0 5");
        Assert.Equal((Spot.InBag(0, 0), Spot.InBag(0, 5)), (SpotOf(pouch), SpotOf(ore)));
    }

    [Fact]
    public void The_veteran_is_welcomed_with_four_large_bags()
    {
        World.Inhabit<Items>();
        // Must be set before Welcomed is raised, since the bags are given in answer to that event.
        Ann.Character.IsVeteran = true;
        World.Do(world => world.Raise(new Welcomed(Ann)));
        Assert.Equal(150, Ledger.FreeSpots(Ann.Belongings.Items).Count());
    }

    [Fact]
    public void The_bank_merges_what_is_alike_and_takes_a_free_place_for_the_rest()
    {
        var ore = Get("Moon Iron Ore", 10);
        var hide = Get("River Hide");
        Store(ore, 4, 3);
        Store(ore, 4, 2);
        // Slot 4 holds the 3 and 2 ore, merged to 5. The hide is not like them, so it goes to the
        // first free slot, 0.
        Store(hide, 4, 1);
        Assert.Equal((5, Spot.InBank(0, 0)), (Ann.Belongings.At(Spot.InBank(0, 4))?.Count, SpotOf(hide)));

        var home = SpotOf(ore);
        var sword = Get("Reedcutter");
        Store(ore, 0, 5, swap: true);
        Assert.Equal((Spot.InBank(0, 0), home), (SpotOf(ore), SpotOf(hide)));
        Ann.Use(sword);
        // Slot 0 holds ore, which could not take the sword's place in the hand. Despite the swap,
        // the sword goes to the free slot 1.
        Store(sword, 0, 1, swap: true);
        Assert.Equal(Spot.InBank(0, 1), SpotOf(sword));
        Store(hide, 1, 1, swap: true);
        Assert.Equal(false, Ann.Last("BankInventoryUpdate")!["open"]);
        Ann.Command($"/deleteItemStack {hide.Id:x16}");
        // What remains are the two stacks of five ore in slots 0 and 4; they were never merged.
        Assert.Equal(2, Ann.Last("BankInventoryUpdate")!["numItems"]);
    }

    [Fact]
    public void A_drop_goes_to_the_first_who_asks_and_the_other_sees_it_vanish()
    {
        // Read only so that Ben is in the realm before the drop falls.
        _ = Ben;
        Scatter("River Hide", Ann.Place);
        var drop = Drops(Ann).Single();
        PickUp(Ben, drop);
        PickUp(Ann, drop);
        PickUp(Ben, drop);
        Assert.Equal((0, 1), (Ledger.Count(Ann, "River Hide"), Ledger.Count(Ben, "River Hide")));
        Assert.Empty(Drops(Ann));
    }

    [Fact]
    public void A_drop_stays_for_one_who_is_far_or_has_no_room_until_its_time_is_over()
    {
        Scatter("River Hide", Ann.Place + new Place(0, 0, 20));
        PickUp(Ann, Drops(Ann).Single());
        Assert.Equal("TooFarAway", Error);
        // The drop lies 20 away, so this leaves a distance of 1, and the next refusal can come
        // only from the full bags.
        Ann.StepTo(Ann.Place + new Place(0, 0, 19));
        World.Try(Ann, "fill");
        PickUp(Ann, Drops(Ann).Single());
        Assert.Equal("InventoryFull", Error);
        Pass(181);
        Assert.Empty(Drops(Ann));
    }

    [Fact]
    public void What_is_thrown_away_comes_back_as_it_was()
    {
        World.Try(Ann, "give Reedcutter +3");
        Ann.Ask("inventory.DROP_ITEM_GROUND", new() { ["item"] = Ann.Belongings.Items.Single().Id });
        Assert.Empty(Ann.Belongings.Items);
        PickUp(Ann, Drops(Ann).Single());
        Assert.Equal(3, Ann.Belongings.Items.Single().Level);
    }

    [Fact]
    public void A_body_stays_while_somebody_looks_at_what_it_holds()
    {
        var (left, read) = (World.Spawn("Mire", place: Ann.Place), World.Spawn("Mire", place: Ann.Place));
        foreach (var mire in (Creature[])[left, read]) World.Do(world => world.Get<Combat>().Hurt(Ann, mire, 100_000));
        Ann.Command("/getLootList", read);
        Pass(40);
        // Both bodies have lain for 40 seconds, but only the one whose list was opened is still
        // there. Once emptied, it goes within two seconds.
        Assert.Equal((null, read.Instance), (left.Instance, World.Home));
        Ann.Command("/lootAll", read);
        Pass(2);
        Assert.Null(read.Instance);
    }

    [Fact]
    public void A_corpse_is_emptied_once()
    {
        var mire = World.Spawn("Mire", place: Ann.Place);
        World.Do(_ => Items.DropLoot(mire, Ann));
        Assert.NotEmpty(Drops(Ann));
        Ann.Command("/getLootList", mire);
        var coins = Ann.Last("LootList")!.Need<int>("curr_0Count");
        Ann.Command("/lootItem 1", mire);
        // Names the same corpse twice in one request, after its first entry was already taken. The
        // coins must still arrive only once, in the amount first listed.
        Ann.Ask("inventory.LOOT_ALL_F", new() { ["num"] = 2, ["o0"] = mire.Id, ["o1"] = mire.Id });
        Assert.Equal(coins, Ledger.Count(Ann, "Verida"));
        Assert.Equal<object?>([false, 0], [mire.Properties["lootable"], Ann.Last("LootList")!["numItems"]]);
    }

    [Fact]
    public void A_detector_fetches_from_afar_what_its_bearer_has_slain_and_nothing_else()
    {
        // Both corpses lie 20 away, out of reach without the detector, and differ only in whose
        // loot they hold.
        var own = World.Spawn("Mire", place: Ann.Place + new Place(20, 0, 0));
        var bens = World.Spawn("Mire", place: Ann.Place + new Place(0, 0, 20));
        World.Do(_ => Items.DropLoot(own, Ann));
        World.Do(_ => Items.DropLoot(bens, Ben));
        Ann.Command("/lootAll", own);
        Assert.Equal("TooFarAway", Error);
        Assert.Equal(0, Ledger.Count(Ann, "Verida"));

        World.Try(Ann, "effect Auto Loot Detector");
        Ann.ForgetHeard();
        Ann.Command("/lootAll", bens);
        // For another's corpse the detector does nothing at all: Ann gets no error and no list.
        Assert.Empty(Ann.Heard);
        Ann.Command("/lootAll", own);
        Assert.NotEqual(0, Ledger.Count(Ann, "Verida"));
        Assert.Equal<object?>([false, true], [own.Properties["lootable"], bens.Properties["lootable"]]);
    }

    [Fact]
    public void Gear_that_is_worn_out_breaks_once()
    {
        Ann.Use(Get("Reedcutter"));
        foreach (var _ in Enumerable.Range(0, 3)) World.Try(Ann, "wear");
        Assert.Single(Ann.Heard, heard => heard.Subtype == "item_broken");
    }
}
