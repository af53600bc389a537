/*
 * Works the bags, the bank, loot windows, group rolls and the loot rules with the pointer, and
 * reads the result back from the slots and from the realm. WithBags hands out the gifts, opens the
 * bags and then runs the body, so the tests begin with the gifts in the first places, in the order
 * given. At and Named read the slots at the moment of asking. Drag and UseByCard wait for the
 * repaint, so an assertion right after them sees the new state. Within a test, each step relies on
 * where the last one left things.
 */
using Selvane;

namespace Tests.Documents;

/// <summary>Bags and bank of the framework's documents, worked by the pointer against the realm.</summary>
public class BelongingsTests
{
    /// <summary>
    /// A point on the screen that no window covers in these tests, so a drop here counts as a drop
    /// over the world. A window laid over it would change what the throwing test proves.
    /// </summary>
    static readonly Vector2 world = new(640, 560);

    /// <summary>
    /// Looks the slot up at every call, because putting on or taking off a bag changes the list.
    /// The index runs on through the places of further bags.
    /// </summary>
    static UISelvaneInventorySlot At(int place) => Find<UISelvaneInventory>().Slots[place];
    /// <summary>
    /// Gives count and name in one string, such as "5 Lampwort", or null for an empty slot, so one
    /// comparison covers thing, number and emptiness.
    /// </summary>
    static string? Named(UISelvaneStoringSlot slot) => slot.item is { } item ? $"{item.count} {item.name}" : null;

    static void WithBags(Func<Visit, Task> body, params string[] gifts) => Visit.ToTheWorld(async visit =>
    {
        // The gifts are given before the bags open, so the first view already has them: the first
        // in place 0, the second in place 1.
        await visit.Arrange([.. gifts.Select(gift => "give " + gift)]);
        await visit.Game.Press(Key.I);
        await visit.Painted();
        await body(visit);
    }, new() { Ui = "documents" });

    static async Task Drag(Visit visit, Element from, Element onto)
    {
        await visit.Game.Drag(from, onto);
        await visit.Painted();
    }

    [Fact]
    public void Dragging_moves_merges_and_swaps_and_news_does_not_break_it() => WithBags(async visit =>
    {
        await Drag(visit, At(0), At(7));
        Assert.Equal((null, "5 Lampwort"), (Named(At(0)), Named(At(7))));

        // Splitting 2 off the 5 leaves 3 in place 7 and puts the 2 in the first free place, 0.
        // Dropped on the dagger, the unlike things swap; dropped on place 7, like things merge,
        // and 2 + 3 make 5 again.
        Inventory.Instance!.CreateSplitStack(At(7).item!, 2);
        await visit.Painted();
        await Drag(visit, At(0), At(1));
        Assert.Equal(("1 Moth Dagger", "2 Lampwort"), (Named(At(0)), Named(At(1))));
        await Drag(visit, At(1), At(7));
        Assert.Equal((null, "5 Lampwort"), (Named(At(1)), Named(At(7))));

        // The slot and its icon are remembered to show that an item arriving in mid-drag does not
        // replace them, for the drag under way hangs on them.
        var slot = At(0);
        var icon = At(0).UIActivatable;
        // The drag is done in single steps because the new item has to arrive between press and
        // release. It still has to end in place 9.
        await visit.Game.PointAt(At(0), InputKind.PointerDown);
        await visit.Game.Point(InputKind.PointerMove, world);
        await visit.Receive("Small Amrita");
        await visit.Game.PointAt(At(9), InputKind.PointerMove);
        await visit.Game.PointAt(At(9), InputKind.PointerUp);
        await visit.Painted();
        Assert.Equal(("1 Moth Dagger", slot, icon), (Named(At(9)), At(0), At(0).UIActivatable));
    }, "Lampwort 5", "Moth Dagger");

    [Fact]
    public void Only_what_is_let_go_over_the_world_is_thrown_away_and_with_Shift_after_a_question() => WithBags(async visit =>
    {
        var bags = Find<UISelvaneInventory>();
        // The first bag takes nothing, and the foot of the window is no slot.
        await Drag(visit, At(0), bags.BagSlots[0]);
        await Drag(visit, At(0), bags.uiDocument!.Root!.Need("currency"));
        Assert.Equal("5 Lampwort", Named(At(0)));
        Assert.Empty(visit.Drops);

        await visit.Game.Drag(Visitor.PlaceOf(At(0)), world);
        await visit.Landed(1);
        Assert.Null(Named(At(0)));

        // Shift has to be down while the item is let go, and is released before the question is
        // answered.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftShift, Modifiers = Modifiers.Shift });
        await visit.Game.Drag(Visitor.PlaceOf(At(1)), world);
        Input.Feed(new(InputKind.KeyUp) { Key = Key.LeftShift });
        await visit.Game.Frames(2);
        // Several elements may bear this name, so the one that is shown is taken. After the
        // refusal the dagger is still in its place, and the one drop is the Lampwort from before.
        await visit.Game.Click(DocumentUi.Panel.Root.Descendants.First(element => element is { Name: "button-cancel", IsShown: true }));
        await visit.Answered();
        Assert.Equal("1 Moth Dagger", Named(At(1)));
        Assert.Single(visit.Drops);
    }, "Lampwort 5", "Moth Dagger");

    [Fact]
    public void The_card_is_that_of_the_last_click_and_closes_before_the_bags() => WithBags(async visit =>
    {
        // Place 1 is clicked first and place 0 last, so the mark must have moved on to 0 and left
        // 1.
        foreach (var place in new[] { 1, 0 }) await visit.Game.Click(At(place));
        Assert.Equal([true, false], new[] { 0, 1 }.Select(place => At(place).Need("activatable-item-selected").Displayed));

        // The first Escape closes the card and leaves the bags open; the second closes the bags.
        foreach (var areBagsOpen in new[] { true, false })
        {
            await visit.Game.Press(Key.Escape);
            Assert.Equal((false, areBagsOpen), (UISelvaneTooltip.Instance!.IsVisible, Find<UISelvaneInventory>().IsVisible));
        }
    }, "Lampwort 5", "Moth Dagger");

    [Fact]
    public void A_bag_is_put_on_moved_and_taken_off() => WithBags(async visit =>
    {
        var bags = Find<UISelvaneInventory>();
        // The number of places without the pouch. It serves as the measure for taking it off, and
        // as an index it is the first place beyond the old ones, which lies in the pouch itself.
        var before = bags.Slots.Count;
        await Drag(visit, At(0), bags.BagSlots[1]);
        Assert.True(bags.Slots.Count > before && bags.BagSlots[1].bag!.itemTemplate is not null);
        await Drag(visit, bags.BagSlots[1], bags.BagSlots[3]);
        Assert.NotNull(bags.BagSlots[3].bag!.itemTemplate);

        // Not into itself.
        await Drag(visit, bags.BagSlots[3], bags.Slots[before]);
        // The pouch is still worn: had it gone into its own place, the added places would have
        // vanished along with it.
        Assert.True(bags.Slots.Count > before);
        await Drag(visit, bags.BagSlots[3], At(3));
        Assert.Equal((before, "1 Reed Pouch"), (bags.Slots.Count, Named(At(3))));
    }, "Reed Pouch");

    [Fact]
    public void The_bank_stores_and_gives_back_by_drag_and_by_the_card() => WithBags(async visit =>
    {
        // Asking for the bank's contents is enough to open its window here; no talk with a keeper
        // is needed.
        Inventory.Instance!.RequestBankInfo();
        await visit.Painted();
        var bank = Find<UISelvaneBank>();
        await Drag(visit, At(0), bank.Slots[4]);
        // The card names no target, so the dagger goes to the first free bank slot, 0, while the
        // dragged Lampwort lies in slot 4 where it was dropped. On the way back it likewise gets
        // place 0 of the bags.
        await UseByCard(visit, At(1), "move");
        Assert.Equal(("1 Moth Dagger", "5 Lampwort"), (Named(bank.Slots[0]), Named(bank.Slots[4])));

        await Drag(visit, bank.Slots[4], At(6));
        await UseByCard(visit, bank.Slots[0], "move");
        Assert.Equal(("1 Moth Dagger", "5 Lampwort"), (Named(At(0)), Named(At(6))));

        // Closed, it takes nothing any more.
        bank.Hide();
        await visit.Try("level 40");
        await UseByCard(visit, At(0), "equip");
        // With the bank hidden, the same card offers to equip the dagger instead of moving it, and
        // it is then worn.
        Assert.Contains(Inventory.Instance.equippedItems.Values, item => item.name == "Moth Dagger");
    }, "Lampwort 5", "Moth Dagger");

    [Fact]
    public void A_corpse_is_emptied_row_by_row_or_all_at_once_and_then_closes() => WithBags(async visit =>
    {
        var loot = Find<UISelvaneLootList>();
        // The rows are collected anew at each call, since taking one changes the list and an old
        // row would no longer be there to click.
        UISelvaneLootListEntry[] Rows() => [.. loot.uiDocument!.Root!.FindAll<UISelvaneLootListEntry>()];
        await visit.SearchCorpse(() => loot.IsVisible);
        await visit.Game.Frames(2);
        // At most five rounds, so a window that fails to close ends in a failed assertion and not
        // in an endless loop. Row 0 is clicked each time because the rest move up.
        for (var row = 0; row < 5 && loot.IsVisible; row++)
        {
            await visit.Game.Click(Rows()[0]);
            await visit.Painted();
        }
        Assert.False(loot.IsVisible);
        // The corpse may yield things or money, so either is accepted; the Lampwort given at the
        // start is the one item that does not count.
        Assert.True(visit.Inventory.CarriedItems.Count() > 1 || visit.Inventory.currencies.Values.Any(money => money.current > 0));

        // Icons that arrive later leave a closed window alone, and the open card as well.
        await visit.SearchCorpse(() => loot.IsVisible);
        loot.Hide();
        At(0).item!.ShowUITooltip(null);
        // The event is sent by hand after the window was closed and a card opened, since a handler
        // that redraws on it could bring the window back or close the card.
        SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_ICON_UPDATE, "");
        await visit.Game.Frames(2);
        Assert.Equal((false, true, 0), (loot.IsVisible, UISelvaneTooltip.Instance!.IsVisible, visit.Inventory.loot.Count));
    }, "Lampwort 5");

    [Fact]
    public void What_a_vein_yields_is_taken_by_a_click() => WithBags(async visit =>
    {
        const int Vein = 7;
        var list = Find<UISelvaneResourceLootList>();
        Crafting.Instance!.HarvestResource(Vein);
        // The yield comes from the realm some time after the request, so the list is awaited
        // before its rows are clicked.
        await visit.Game.Until(() => list.IsVisible);
        await visit.Game.Frames(2);
        for (var row = 0; row < 5 && list.IsVisible; row++)
        {
            await visit.Game.Click(list.uiDocument!.Root!.FindAll<UISelvaneLootListEntry>()[0]);
            await visit.Painted();
        }
        Assert.False(list.IsVisible);
        Assert.NotEmpty(visit.Inventory.CarriedItems);
    });

    [Fact]
    public void Each_offered_roll_is_answered_once_and_for_what_is_shown() => WithBags(async visit =>
    {
        var dice = Find<UISelvaneGroupDice>();
        // Collects the answers sent to rolls, whether a button or the running out of time caused
        // them.
        var answers = visit.Overhear(request => request.Contains("LOOT_ROLL"));
        var root = dice.Get<Document>()!.Root!;
        await visit.Try("slow dice Moth Dagger");
        Assert.Equal((true, "Remaining Time 1m"), (dice.IsVisible, root.Need<Label>("time-label").Text));

        // What is offered meanwhile does not take its place: the realm begins the next only when this one is settled.
        visit.InRealm(_ => visit.Guest.Tell("sv.GROUP_DICE", new() { ["itemId"] = 1, ["time"] = 1, ["mob"] = new Realm.Oid(77) }));
        await visit.Answered();
        // Pass answers the roll shown, not the one offered in between, and gives the first and so
        // far single answer.
        await visit.Game.Click(root.Need("Pass"));
        await visit.Try("dice Lampwort");
        // The next roll has no time to show, so the label must be empty and must not keep the text
        // of the roll before.
        Assert.Equal((true, "", 1), (dice.IsVisible, root.Need<Label>("time-label").Text, answers.Count));

        // Nobody clicks now. When the time has run out the window closes by itself and sends the
        // second answer.
        await visit.Game.Seconds(16);
        await visit.Answered();
        Assert.Equal((false, 2), (dice.IsVisible, answers.Count));
    });

    [Fact]
    public void The_leader_alone_sets_how_loot_is_shared() => WithBags(async visit =>
    {
        var rules = Find<UISelvaneGroupLootSettings>();
        Element Part(string name) => rules.uiDocument!.Root!.Need(name);
        await visit.GatherParty("Ana");
        await visit.Game.Frames(2);
        await visit.Game.Click(DocumentUi.Panel.Root.Descendants.First(element => element is { Name: "Group-settings-button", IsShown: true }));
        await visit.Game.Frames(3);
        // Index 1 is the second choice in each group of radio buttons.
        await visit.Game.Click(Part("Distribution").FindAllByClass("radio")[1]);
        await visit.Game.Click(Part("Grade").FindAllByClass("radio")[1]);
        ((UIDropdown)Part("Rarity")).Index = 3;
        // News of a member undo nothing.
        visit.InRealm(world => world.Companion("Ana").Set("mana", 1));
        // The news of the member has to arrive before OK is pressed, or it could not show that
        // unsaved choices survive it.
        await visit.Answered();
        await visit.Game.Click(Part("OK"));
        await visit.Answered();
        var group = SelvaneGroup.Instance!;
        // The 3 set in the part named Rarity comes back from GetGrade; the two radio choices come
        // back as 1 from GetRoll and GetDice.
        Assert.Equal((false, 1, 1, 3), (rules.IsVisible, group.GetRoll, group.GetDice, group.GetGrade));

        // After the lead is given away, the window still shows the rules in force and can be
        // cancelled, but OK is disabled.
        group.PromoteToLeader(group.Members[0].oid);
        await visit.Answered();
        rules.Show();
        Assert.Equal((false, 1, true), (Part("OK").Enabled, ((RadioGroup)Part("Distribution")).Value, Part("Cancel").Enabled));
    });

    /// <summary>
    /// The verb names the button of the card: "move" presses "move-button". The wait between the
    /// clicks gives the card time to come up, and a verb the card does not offer makes the test
    /// fail here.
    /// </summary>
    static async Task UseByCard(Visit visit, Element slot, string verb)
    {
        await visit.Game.Click(slot);
        await visit.Game.Seconds(0.4);
        await visit.Game.Click(UISelvaneTooltip.Instance!.uiDocument!.Root!.Need(verb + "-button"));
        await visit.Painted();
    }
}
