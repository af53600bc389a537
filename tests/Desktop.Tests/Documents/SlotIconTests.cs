/*
 * Tries item slots with real pointer and key input: clicking, splitting, linking, dragging, and
 * changing what a slot holds. OnTheBoard opens a board in a living world with one slot, "bag",
 * that holds five Small Amrita. The board notes what its slots report, and Told returns what has
 * come since it was last read, so the order of the readings matters. Slots show only what Hold
 * gives them, which is why the tests hand items over again after a change in the inventory.
 */
using Selvane;

namespace Tests.Documents;

public class SlotIconTests
{
    static UISelvaneTooltip Card => UISelvaneTooltip.Instance!;

    static void OnTheBoard(Func<Visit, SlotBoard, SlotBoard.Slot, Task> body) => Visit.ToTheWorld(async visit =>
    {
        var board = await SlotBoard.Open(visit);
        var bag = board.Add("bag", await visit.Receive("Small Amrita", 5));
        await visit.Game.Frames(2);
        await body(visit, board, bag);
    }, new() { Ui = "documents" });

    [Fact]
    public void A_click_opens_the_card_whose_buttons_use_split_and_link() => OnTheBoard(async (visit, board, bag) =>
    {
        var bar = board.Add("bar", bag.Icon.item, SlotBoard.Bar);
        await visit.Game.Click(bag);
        await visit.Game.Seconds(0.3);
        Assert.True(Card.IsVisible && bag.Need("activatable-item-selected").Displayed);
        // A click on the bag selects it and opens the card, but uses nothing.
        Assert.Empty(board.Told());

        Card.ChangeValue("2");
        // Three quick clicks may split only once: 2 taken from 5 leave two stacks, 3 and 2.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Card.uiDocument!.Root!.Need("divide-button")));
        await visit.Game.Until(() => visit.Inventory.CarriedItems.Count(item => item.name == "Small Amrita") == 2);
        bag.Hold(visit.Carried("Small Amrita"));
        bar.Hold(bag.Icon.item);
        // The bag counts its own stack of 3, while the bar counts all that is carried, 3 + 2.
        Assert.Equal(("3", "5"), (bag.Text("label"), bar.Text("label")));

        board.uiChatTextField!.Value = " anybody?";
        // Not awaited yet: the click has to fall while the key is down, and awaiting here would
        // first let it go.
        var shift = visit.Game.Hold(Key.LeftShift, seconds: 0.3, Modifiers.Shift);
        await visit.Game.Frames(3);
        bag.Icon.OnClick();
        await shift;
        // The link goes before what was already typed. The item's number and colour may vary, so
        // only their form is checked.
        Assert.Matches(@"^<link=item#\d+><#[0-9A-F]{6}>Small Amrita</color></link> anybody\?$", board.uiChatTextField.Value);

        await visit.Game.Click(Card.uiDocument.Root.Need("use-button"));
        await visit.Game.Seconds(0.4);
        // Unlike the bag, a slot of the bar acts at the first click and opens no card.
        await visit.Game.Click(bar);
        Assert.Equal(["bag activated", "bar activated"], board.Told());
        Assert.False(Card.IsVisible || bag.Need("activatable-item-selected").Displayed);
    });

    [Fact]
    public void A_drag_ends_once_in_a_slot_or_nowhere() => OnTheBoard(async (visit, board, bag) =>
    {
        var other = board.Add("other", null);
        var bar = board.Add("bar", null, SlotBoard.Bar);
        bar.SlotBehaviour = DraggableBehaviour.Reference;
        await visit.Game.Frames(2);

        await visit.Game.Drag(bag, other);
        // The receiver takes the item before the giver is cleared. The board only takes note of
        // it, so the bag still has its icon for the next drag.
        Assert.Equal(["other took", "bag cleared"], board.Told());
        await visit.Game.Drag(bag, bar);
        // The bar takes a reference, so the bag is not told to clear anything.
        Assert.Equal(["bar took"], board.Told());

        // What the bag is told meanwhile shows when the hand is empty again.
        await visit.Game.PointAt(bag);
        // Played step by step instead of with Drag, so that the bag can be emptied while the icon
        // is in the hand.
        await visit.Game.PointAt(bag, InputKind.PointerDown);
        await visit.Game.Point(InputKind.PointerMove, new(900, 200));
        bag.Hold(null);
        Assert.Equal("5", bag.Text("label"));
        await visit.Game.Point(InputKind.PointerUp, new(900, 200));
        await visit.Game.Frames(2);
        Assert.Equal(["bag discarded"], board.Told());
        Assert.Equal(("", null, false), (bag.Text("label"), DragDropManager.CurrentlyDraggedObject, Card.IsVisible));
        bag.Hold(visit.Carried("Small Amrita"));

        // Only what is seen under the pointer counts, and over anything but a slot or the world the icon goes home.
        var cover = new Element { Style = { Position = Placement.Absolute, Left = 0, Top = 0, Width = 2960, Height = 1440 } };
        // Added last, it lies above the slots. The same drag that was taken before now has to end
        // without a word to the board.
        other.Parent!.Parent!.Add(cover);
        await visit.Game.Drag(bag, other);
        cover.RemoveFromParent();
        Assert.Empty(board.Told());

        // So does one whose window closes, or whose slot is taken away.
        await visit.Game.PointAt(bag, InputKind.PointerDown);
        await visit.Game.PointAt(other);
        bag.Parent!.Displayed = false;
        await visit.Game.Frames(3);
        Assert.Null(DragDropManager.CurrentlyDraggedObject);
        // Released where the bag's item was discarded earlier, but the drag has already ended with
        // the closed window, so nothing may be reported.
        await visit.Game.Point(InputKind.PointerUp, new(900, 200));
        bag.Parent.Displayed = true;
        await visit.Game.Frames(2);
        Assert.Empty(board.Told());

        // Letting go over the icon it is linked to counts as no move at all.
        bag.Icon.SetLink(other.Icon);
        await visit.Game.Drag(bag, other);
        Assert.Empty(board.Told());
    });

    [Fact]
    public void Nothing_is_left_of_what_a_slot_showed_before() => OnTheBoard(async (visit, _, bag) =>
    {
        var (veil, sweep) = (bag.Need("activatable-item-overlay"), bag.Need("activatable-item-cooldown-image"));
        var potions = bag.Icon.item!;
        // Above the player's level, which puts the veil over the icon until "level 3" at the end.
        potions.reqLevel = 3;
        bag.Hold(potions);
        Assert.True(veil.Enabled);

        var cooling = new CoolingThing();
        cooling.Cool(left: 3, of: 10);
        bag.Hold(cooling);
        // The count, the veil and the quality frame of the potions must all be gone, and only the
        // new cooldown is left.
        Assert.Equal(("", false, false, "3s"), (bag.Text("label"), veil.Enabled, bag.Icon.Quality.Displayed, bag.Text("cooldown-label")));
        await visit.Game.Until(() => !sweep.Displayed);
        Assert.Equal("", bag.Text("cooldown-label"));

        cooling.Cool(left: 90, of: 90);
        SelvaneEventSystem.DispatchEvent(EVENTS.COOLDOWN_UPDATE);
        await visit.Game.Frames(2);
        // Just under 90 seconds are left, shown as whole minutes rounded down.
        Assert.Equal("1m", bag.Text("cooldown-label"));
        bag.Hold(potions);
        // The cooldown is far from over, but it belongs to the other thing and must go with it.
        Assert.Equal(("", false), (bag.Text("cooldown-label"), sweep.Displayed));
        await visit.Try("level 3");
        // The veil lifts on reaching the level, without the slot being given its item again.
        Assert.False(veil.Enabled);
    });
}
