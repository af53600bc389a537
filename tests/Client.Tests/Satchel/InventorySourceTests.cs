/*
 * Tests SelvaneInventorySource, which shows the client's inventory as cells and sends the player's
 * wishes, on a visit to a practice realm. A request returns an InvResult at once. Sent only means
 * that it is on its way, so the tests call visit.Arrange before they look at the outcome. Cells
 * and items are then fetched anew, as the ones in hand show the earlier state. The last tests need
 * no request and check how items are projected, how a slot is chosen and how cells compare.
 */
using Qel;
using Selvane;

namespace Tests.Satchel;

public class InventorySourceTests
{
    const string Ore = "Moon Iron Ore";

    static void With(string[] shortCuts, Func<Visit, SelvaneInventorySource, Task> body) => Visit.ToTheWorld(async visit =>
    {
        // Attached before the short cuts run, so that the source is already listening when their
        // items arrive.
        var source = new SelvaneInventorySource();
        source.Attach();
        await visit.Arrange(shortCuts);
        await body(visit, source);
    });

    /// <summary>
    /// Finds the first cell with that name and throws if there is none. The false must leave out
    /// empty cells, since the item is read without a check.
    /// </summary>
    static InvSlotRef Cell(IInventorySource source, string name) => source.EnumerateBagSlots(false).First(cell => cell.item!.name == name);

    static int[] Stacks(IInventorySource source, string name) =>
        [.. source.EnumerateBagSlots(false).Where(cell => cell.item!.name == name).Select(cell => cell.item!.count)];

    [Fact]
    public void Stacks_are_split_moved_merged_and_discarded_whole() => With([$"give {Ore} 10", "give Reedcutter"], async (visit, source) =>
    {
        var ore = Cell(source, Ore);
        // A split has to leave something behind, so taking all 10 of 10 is refused. Discarding
        // works the other way round: 9 of 10 is refused, as only a whole stack may go.
        Assert.Equal(InvResult.InvalidSource, source.Split(ore, 10));
        Assert.Equal(InvResult.InvalidTarget, source.Move(ore, Cell(source, "Reedcutter")));
        Assert.Equal(InvResult.NotStackable, source.Merge(ore, Cell(source, "Reedcutter")));
        Assert.Equal(InvResult.Forbidden, source.Discard(ore, 9));
        Assert.Equal(InvResult.Forbidden, source.Sell(ore, 1));

        Assert.Equal(InvResult.Sent, source.Split(ore, 4));
        await visit.Arrange();
        Assert.Equal([6, 4], Stacks(source, Ore));

        // The 4 split off lie in the last cell, behind the 6 and the Reedcutter.
        var half = source.EnumerateBagSlots(false).Last();
        source.Merge(half, ore);
        await visit.Arrange();
        Assert.Equal([10], Stacks(source, Ore));

        // What now lies in the cell of a stack that is gone is never taken for it.
        source.Move(Cell(source, "Reedcutter"), InvSlotRef.Bag(half.bag, half.slot, null));
        await visit.Arrange();
        Assert.Equal("Reedcutter", source.ItemAt(half.bag, half.slot)?.name);
        // The old reference still names the stack of ore, while its cell now holds the Reedcutter.
        // A discard that went by place alone would destroy the wrong item.
        Assert.Equal(InvResult.InvalidSource, source.Discard(half, 99));
    });

    [Fact]
    public void Arrows_need_their_bow_and_show_all_that_is_left() => With(["level 20", "kit weapons"], async (visit, source) =>
    {
        var arrows = Cell(source, "Reed Arrows").item!;
        Assert.Equal("Nothing you wield fires these. Equip a bow first, then load.", source.AmmoRefusal(arrows));

        source.Equip(Cell(source, "Heron's Bow"), null);
        // Spreads the arrows over two stacks, so that the count of 200 further down has to be the
        // total and not that of a single stack.
        source.Split(Cell(source, "Reed Arrows"), 50);
        await visit.Arrange();
        Assert.Null(source.AmmoRefusal(arrows));
        // The type has blanks around it and a small letter, yet the refusal is about the kind of
        // ammunition, so it was still recognised as such.
        Assert.Equal("Your weapon takes a different ammunition.", source.AmmoRefusal(new() { itemType = " ammo ", equipSlot = "99" }));

        Assert.Equal(InvResult.Sent, source.SetAmmoLoaded(arrows.templateId, load: true));
        await visit.Arrange();
        Assert.Equal(200, source.EquippedIn("Ammo")?.count);
        // Loading what is loaded already is refused and not sent again.
        Assert.Equal(InvResult.InvalidTarget, source.SetAmmoLoaded(arrows.templateId, load: true));

        source.Unequip("Ammo");
        await visit.Arrange();
        Assert.Equal(-1, source.LoadedAmmoTemplate);
    });

    [Fact]
    public void A_bag_comes_out_only_when_it_is_empty_and_there_is_room() => With(["give Reed Pouch", $"give {Ore}"], async (visit, source) =>
    {
        var before = source.Capacity;
        // Ore is no bag, so it is the source that is wrong and not the place.
        Assert.Equal(InvResult.InvalidSource, source.EquipBag(Cell(source, Ore)));
        source.EquipBag(Cell(source, "Reed Pouch"));
        await visit.Arrange();
        Assert.Equal("Reed Pouch", source.Bags[1].bagItem?.name);
        Assert.True(source.Capacity > before);

        source.Move(Cell(source, Ore), InvSlotRef.Bag(1, 0, null));
        await visit.Arrange();
        // Bag 1 still holds the ore, which forbids taking it out. Place 2 holds no bag at all,
        // hence the other answer.
        Assert.Equal(InvResult.Forbidden, source.UnequipBag(1));
        Assert.Equal(InvResult.InvalidSource, source.UnequipBag(2));

        // Only one piece of ore was given, so discarding 1 discards the whole stack and is
        // allowed.
        source.Discard(Cell(source, Ore), 1);
        await visit.Arrange();
        Assert.Equal(InvResult.Sent, source.UnequipBag(1));
        await visit.Arrange();
        Assert.Equal(before, source.Capacity);
    });

    [Fact]
    public void Icons_are_put_into_the_records_and_snapshots_replace_them() => With([$"give {Ore}"], async (visit, source) =>
    {
        // The real icon has to have arrived first. Otherwise it could come later and fill the gap
        // that the test makes below.
        await visit.Game.Until(() => visit.Carried(Ore).Icon != SelvaneSettings.Instance!.defaultItemIcon);
        await visit.Arrange();
        var ore = Cell(source, Ore).item!;
        ore.icon = null;

        SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_ICON_UPDATE);
        await visit.Game.Frames(2);
        // The event puts the icon into the record already handed out, so whoever holds that record
        // sees it without fetching the cell again.
        Assert.Same(ore, Cell(source, Ore).item);
        Assert.NotNull(ore.icon);

        await visit.Arrange($"give {Ore}");
        // A change of the stack makes a new record instead. The old one keeps its count of 1,
        // while the cell now shows 2.
        Assert.Equal((1, 2), (ore.count, Cell(source, Ore).item!.count));
    });

    [Fact]
    public void Prices_round_half_to_even_and_levels_fall_back() => With([], (visit, _) =>
    {
        InvItem Shown(SelvaneInventoryItem item) => new ItemProjection(visit.Inventory).Of(item);

        // The values fit a quarter of the cost: 10 gives 2.5 and goes down to 2, 14 gives 3.5 and
        // goes up to 4, both to the even neighbour. A cost of 1 would round to 0 but still shows
        // 1.
        Assert.Equal([1, 2, 4], ((long[])[1, 10, 14]).Select(cost => Shown(new() { cost = cost, currencyType = 1 }).sellValue));
        Assert.Equal("—", Shown(new() { cost = 10, sellable = false }).costText);
        // The value is taken from the same position as the level requirement, whose case does not
        // matter, and it goes before the gear score. Below, the requirement has no value, so the
        // gear score of 40 steps in.
        Assert.Equal(12, Shown(new() { itemReqTypes = ["Race", "level"], itemReqValues = ["3", "12"], gear_score = 40 }).level);
        Assert.Equal(40, Shown(new() { itemReqTypes = ["Level"], gear_score = 40 }).level);
        Assert.Equal(1, Shown(new() { itemType = " bag", stackLimit = 9, count = 0 }).maxStack);
        return Task.CompletedTask;
    });

    /// <summary>
    /// A trailing number or a different case does not take a ring out of its family, and the
    /// preferred slot comes back as it was written. A slot of another family gives way to the
    /// item's own, even if its name merely begins the same. An item without a slot takes what is
    /// preferred.
    /// </summary>
    [Theory]
    [InlineData("Ring", "Off Ring", "Off Ring")]
    [InlineData("Ring2", "main ring", "main ring")]
    [InlineData("Ring", "Helmet", "Ring")]
    [InlineData("Weapon Skin", "Weapon Skin III", "Weapon Skin")]
    [InlineData("", "Helmet", "Helmet")]
    public void An_item_takes_the_preferred_slot_only_within_its_family(string own, string preferred, string chosen) =>
        Assert.Equal(chosen, SelvaneInventorySource.ChooseSlot(own, preferred));

    [Fact]
    public void Cells_are_equal_whatever_lies_in_them()
    {
        // The set keeps one entry because a cell is compared by bag and place, not by content.
        // Names of equipment slots are compared with their case.
        Assert.Single(new HashSet<InvSlotRef> { InvSlotRef.Bag(1, 2, new()), InvSlotRef.Bag(1, 2, null) });
        Assert.NotEqual(InvSlotRef.Equip("Main Hand", null), InvSlotRef.Equip("main hand", null));
    }
}
