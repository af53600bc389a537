/*
 * Checks the sorting of the bags in two layers. The theory feeds SortPlan a bag written as text
 * and compares the moves it plans. The other tests scatter items with Scatter, start
 * VelmoorInventoryAutoSort by the button or by BeginSort, and watch what reaches the realm. That
 * component sends its moves in batches, and the tests change the batch size and interval to act
 * while a sort is still under way.
 */
using Qel;
using Selvane;

namespace Tests.Bags;

public class SortTests
{
    /// <summary>A bag as "Ore 15,,Weapon 1": the type and count of each cell. Stacks hold 20.</summary>
    [Theory]
    [InlineData("Weapon 1,Potion 20,Ore 15", 600, "")]
    [InlineData("Ore 15,Ore 10,Ore 8", 600, "Ore×8>1")]
    [InlineData("Ore 11,Ore 10,Ore 10,Ore 5", 600, "Ore×10>1 Ore×5>0")]
    [InlineData("Ore 3,Ore 20", 600, "")]
    [InlineData("Bag 1,Bag 1", 600, "")]
    [InlineData("Bag 1,Ore 1,Food 1,Potion 1,Currency 1", 600, "Potion×1>0 Food×1>1 Currency×1>2 Ore×1>3")]
    [InlineData(",Ore 2,,Ore 5,Weapon 1", 600, "Ore×2>3 Weapon×1>0 Ore×7>1")]
    [InlineData(",Ore 2,,Ore 5,Weapon 1", 1, "Ore×2>3")]
    public void The_plan_merges_whole_stacks_and_then_puts_all_in_order(string cells, int maxMoves, string moves)
    {
        // Merging comes first and is done when it frees a cell. Ore 15, 10 and 8 make 33, which
        // fits two cells, so the 8 goes to slot 1. Ore 3 and 20 need two cells either way, so
        // nothing moves.
        var bag = new Bag { numSlots = 8 };
        var types = new List<string>();
        foreach (var (slot, cell) in cells.Split(',').Index())
        {
            // An empty cell splits into one part and fails the pattern. It is skipped but still
            // uses up its slot number, which is how gaps are written.
            if (cell.Split(' ') is not [var type, var count]) continue;
            types.Add(type);
            // IndexOf finds the first entry of a type, so two cells of Ore share one template id
            // and can merge.
            bag.items[slot] = new() { itemType = type, templateId = types.IndexOf(type), count = int.Parse(count), stackLimit = 20 };
        }
        // The limit cuts the plan short. With room for 600 moves the sparse bag takes three, and
        // with 1 just the merge is left.
        var plan = new SortPlan(new Dictionary<int, Bag> { [0] = bag }, SortOrders.CompareForDisplay, maxMoves).BuildPlan();
        Assert.Equal(moves, string.Join(' ', plan.Select(move => $"{move.Item.itemType}×{move.Count}>{move.SlotNum}")));
    }

    [Fact]
    public void One_press_tidies_the_bags_on_the_server_and_a_second_sends_nothing() => Visit.ToTheWorld(async visit =>
    {
        await Scatter(visit);
        var moves = 0;
        // Counts requests as the realm receives them, so the test sees what was sent and not what
        // was planned.
        visit.Guest.Asks += asked => moves += asked == "inventory.MOVE_ITEM" ? 1 : 0;
        await visit.ClickInBags("iv_sort");
        // The button is disabled during a sort, so its return marks the end.
        await visit.Game.Until(() => visit.Bags.Need("iv_sort").Enabled);
        await visit.Painted();
        Assert.Equal(
            "Heron's Bow 1,Moth Dagger 1,Moth Dagger 1,Reedcutter 1,Gatewatch Shield 1,Ford Spear 1,Small Amrita 5,Moon Iron Ore 30,Reed Arrows 200",
            string.Join(',', visit.Inventory.bags[0].items.OrderBy(cell => cell.Key).Select(cell => $"{cell.Value.name} {cell.Value.count}")));
        // Nine stacks with 8 as the highest slot means that no gap is left. The three ores of 10
        // have become one stack of 30.
        Assert.Equal(8, visit.Inventory.bags[0].items.Keys.Max());

        moves = 0;
        await visit.ClickInBags("iv_sort");
        Assert.Equal(0, moves);
    });

    [Fact]
    public void A_sort_that_is_switched_off_half_way_is_over() => Visit.ToTheWorld(async visit =>
    {
        await Scatter(visit);
        var sort = QelInventoryWindow.Instance!.Get<VelmoorInventoryAutoSort>()!;
        var moves = 0;
        visit.Guest.Asks += asked => moves += asked == "inventory.MOVE_ITEM" ? 1 : 0;
        sort.messagesPerBatch = 2;
        sort.BeginSort();
        // Switched off in the same frame in which the sort began, so just the first batch of 2 may
        // go out.
        sort.Enabled = false;
        await visit.Game.Seconds(1);
        await visit.Painted();
        Assert.Equal((false, 2), (sort.Sorting, moves));
        // The button must come back even though the sort never reached its end.
        Assert.True(visit.Bags.Need("iv_sort").Enabled);
    });

    [Fact]
    public void What_is_put_on_during_a_sort_stays_on() => Visit.ToTheWorld(async visit =>
    {
        await Scatter(visit);
        var sort = QelInventoryWindow.Instance!.Get<VelmoorInventoryAutoSort>()!;
        sort.messagesPerBatch = 1;
        sort.batchInterval = 0.5f;
        await visit.ClickInBags("iv_sort");
        // One move every half second leaves time to put the weapon on in the middle. The moves
        // still to come must not bring it back into the bags.
        visit.Carried("Reedcutter").Activate();
        await visit.Game.Until(() => !sort.Sorting);
        await visit.Painted();
        Assert.Contains(visit.Inventory.EquippedItems.Values, worn => worn.name == "Reedcutter");
    });

    [Fact]
    public void A_sort_does_not_outlive_its_character() => Visit.ToTheWorld(async visit =>
    {
        await Scatter(visit);
        var sort = QelInventoryWindow.Instance!.Get<VelmoorInventoryAutoSort>()!;
        sort.messagesPerBatch = 1;
        // With an hour between batches the sort can't end by itself, so only the change of
        // character can have stopped it.
        sort.batchInterval = 3600;
        await visit.ClickInBags("iv_sort");
        Assert.True(sort.Sorting);
        await visit.ChangeCharacter("Bea");
        Assert.False(sort.Sorting);
    });

    static async Task Scatter(Visit visit)
    {
        // Puts three ores of 10 into slots 0, 14 and 25, so a sort has both stacks to merge and
        // gaps to close.
        foreach (var slot in (int[])[0, 14, 25])
            visit.InRealm(world => world.Ledger.Deal().Give(visit.Guest, world.Ledger.Make("Moon Iron Ore", 10), Realm.Spot.InBag(0, slot)).Close());
        await visit.Arrange("give Small Amrita 5", "kit weapons");
        await visit.OpenBags();
    }
}
