/*
 * Follows items from the bag into the windows that hold them for a while, and out again. A held
 * item stays in the bag as a grey icon, so the tests count grey icons, full holding slots and
 * carried items together to see that nothing is lost or doubled. The first test runs one routine
 * over a table of windows; the other two send pointer input at a pace where frames and clicks
 * could get mixed up. Goods and level come from the commands passed at the end of each test.
 */
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>What becomes of an item by click, double click, button and drag, from slot to slot.</summary>
public class HeldItemTests
{
    /// <summary>
    /// Names of the action sections visible in the tooltip; an empty array means that the card
    /// offers nothing to do. The tooltip element itself must exist, even when it is hidden.
    /// </summary>
    static string[] Buttons => [.. DocumentUi.Panel.Root.Find("MainTooltip")!.Descendants
        .Where(static part => part.Name.EndsWith("-section", StringComparison.Ordinal) && part.IsShown).Select(static part => part.Name)];

    static async Task DoubleClick(Visit visit, Element element)
    {
        await visit.Game.Click(element);
        await Click(visit, element);
    }

    [Fact]
    public void Each_window_holds_what_was_clicked_until_it_is_given_back() => InTheDocuments(async visit =>
    {
        await visit.WearDown("Reedcutter", 40);
        await visit.TradeWithAnaInDocuments();
        var (trade, letter, smith) = (Find<UISelvaneTradeWindow>(), Find<UISelvaneMailBox>(), Find<UISelvaneRepairWindow>());
        var (bench, grid, stall) = (Find<UISelvaneGearModification>(), Find<UISelvaneCraftingPanel>(), Find<UISelvaneCreateShop>());
        (UISelvaneWindowBase Window, string Item, Func<Task> Open)[] rows =
        [
            (trade, "Moth Dagger", static () => Task.CompletedTask),
            (letter, "Moth Dagger", () =>
            {
                letter.Show();
                letter.ShowCompose();
                return Task.CompletedTask;
            }),
            (smith, "Reedcutter", Shown(smith)),
            (bench, visit.Inventory.CarriedItems.First(static item => GearBench.Takes(GearBench.Place.SocketedGear, item)).name, Shown(bench)),
            (grid, "Moth Dagger", Shown(grid)),
            (stall, "Moth Dagger", () => visit.Hear("start_player_shop", new() { ["slots"] = 3 })),
        ];
        foreach (var (window, name, open) in rows)
        {
            await open();
            await visit.Painted();
            // Searches again at each call, because the slots' contents change between the checks.
            UISelvaneHoldingSlot[] Full() =>
                [.. window.uiDocument!.Root!.Descendants.OfType<UISelvaneHoldingSlot>().Where(slot => slot.item?.name == name)];
            await ToTheFront(Find<UISelvaneInventory>());
            await DoubleClick(visit, Holding(name));
            Assert.True(Full().Length == 1, $"{window.Name} holds no {name}.");

            // Nothing can be done with the grey one, whatever lies in front.
            Find<UISelvaneCharacterProfileManager>().Show();
            await ToTheFront(Find<UISelvaneInventory>());
            await Click(visit, Holding(name));
            Assert.Equal((true, 0), (UISelvaneTooltip.Instance!.IsVisible, Buttons.Length));
            UISelvaneTooltip.Instance.Hide();
            await DoubleClick(visit, Holding(name));
            // A second double click on the grey icon must change nothing: one full slot, one grey
            // icon, one item carried, even with the character sheet open to receive it.
            Assert.Equal((1, 1, 1), (Full().Length, GreyIcons, visit.CountOf(name)));

            Find<UISelvaneCharacterProfileManager>().Hide();
            await ToTheFront(window);
            // A single click on the full slot gives the item back at the smith, bench, grid and
            // stall, leaving 0 grey icons. Trade and letter keep it, leaving 1.
            await Click(visit, Full()[0]);
            // A slip of the hand takes nothing out of a trade or a letter.
            Assert.True(GreyIcons == (window == trade || window == letter ? 1 : 0), $"{window.Name} keeps the {name}.");
            // Closing must release the item in every row. The Moth Dagger comes up in several of
            // them, and one still held would spoil the next.
            window.Hide();
            await visit.Painted();
            Assert.Equal(0, GreyIcons);
        }

        // Returns a delegate, so the window opens when its row's turn comes and not while the
        // table is built.
        static Func<Task> Shown(UISelvaneWindowBase window) => () =>
        {
            window.Show();
            return Task.CompletedTask;
        };

        async Task ToTheFront(UISelvaneWindowBase window)
        {
            if (!window.IsVisible) window.Show();
            window.StayInFront();
            await visit.Painted();
        }
    }, "level 60", "kit forge", "give Moth Dagger", "give Reedcutter");

    [Fact]
    public void A_quick_drag_ends_where_it_was_let_go() => InTheDocuments(async visit =>
    {
        await visit.Game.Press(Key.I);
        await visit.Painted();
        var (from, onto) = (Visitor.PlaceOf(Holding("Moth Dagger")), Visitor.PlaceOf(Find<UISelvaneInventory>().Slots[9]));
        await visit.Game.Point(InputKind.PointerMove, from);
        // Press, move, release and the move away are fed with no wait between them. The drop must
        // therefore go by the position in the release event, not by where the pointer is when the
        // frame is handled.
        Feed(InputKind.PointerDown, from);
        Feed(InputKind.PointerMove, onto);
        Feed(InputKind.PointerUp, onto);
        // By now the hand is on its way elsewhere.
        Feed(InputKind.PointerMove, new(Screen.Width / 3f, Screen.Height / 2f));
        await visit.Painted();
        // The dagger lies in slot 9 and nothing was dropped into the world, as would happen if the
        // later position counted.
        Assert.Equal(("Moth Dagger", 0), (Find<UISelvaneInventory>().Slots[9].item?.name, visit.Drops.Count()));

        static void Feed(InputKind what, Vector2 at) =>
            Input.Feed(new(what) { Position = at, Button = what == InputKind.PointerMove ? -1 : 0, Clicks = 1 });
    }, "give Moth Dagger");

    [Fact]
    public void The_second_half_of_a_double_click_passes_the_card_that_the_first_has_opened() => InTheDocuments(async visit =>
    {
        await visit.Game.Press(Key.I);
        await visit.Painted();
        // The last slot is used and the second press lands 10 to the left of the first, where the
        // card may already lie over the slot.
        var right = Find<UISelvaneInventory>().Slots[^1];
        visit.Inventory.PlaceItemInBag(right.bagNum, right.slotNum, Holding("Moth Dagger").item!, 1);
        await visit.Painted();
        var at = Visitor.PlaceOf(right);
        // A hand moves a little.
        foreach (var place in new[] { at, at - new Vector2(10, 0) })
            foreach (var what in new[] { InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp }) await visit.Game.Point(what, place);
        await visit.Painted();
        // Nothing is left in the bag, so the two presses counted as one double click on the item.
        Assert.Equal(0, visit.CountOf("Moth Dagger"));
    }, "level 20", "give Moth Dagger");
}
