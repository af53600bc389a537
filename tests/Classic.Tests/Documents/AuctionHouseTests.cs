/*
 * Uses the auction house inside the running game: opening, searching, buying and closing it, and
 * how it shares the screen with the HUD. House is the main window and Board the one for a single
 * trade, which opens above it. Click and Write work on their elements and then wait for the
 * picture, so that the next lookup sees the new state.
 */
using Qel;
using Selvane;

namespace Tests.Documents;

/// <summary>The framework's auction house where the game itself shows it.</summary>
public class AuctionHouseTests
{
    /// <summary>
    /// Hidden windows are searched as well, so null means that the house was never built and not
    /// that it is closed.
    /// </summary>
    static UISelvaneAuction? House => Scenes.FindComponent<UISelvaneAuction>(inactive: true);
    static UISelvaneAuctionTrade Board => Find<UISelvaneAuctionTrade>();

    static Element Part(UISelvaneWindowBase window, string name) => window.uiDocument!.Root!.Need(name);

    static async Task Click(Visit visit, Element element)
    {
        await visit.Game.Click(element);
        await visit.Painted();
    }

    /// <summary>
    /// Return after the typing hands the text to the field, and without it the search or quantity
    /// might not be taken over.
    /// </summary>
    static async Task Write(Visit visit, Element field, string text)
    {
        await visit.Game.Click(field);
        await visit.Game.Type(text);
        await visit.Game.Press(Key.Return);
        await visit.Painted();
    }

    /// <summary>An error that is logged on the way out fails it.</summary>
    [Fact]
    public void The_game_can_be_left_from_it() => Visit.ToTheWorld(static async visit =>
    {
        // The house is left open on purpose: the visit ends while it is still on the screen.
        SelvaneEventSystem.DispatchEvent(EVENTS.AUCTION_OPEN);
        await visit.Game.Until(static () => House is { IsVisible: true });
    });

    [Fact]
    public void A_picture_without_the_HUD_shows_neither_its_ground_nor_the_house() => Visit.ToTheWorld(static async visit =>
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.AUCTION_OPEN);
        await visit.Game.Until(static () => House is { IsVisible: true });
        await visit.Painted();
        // The first F8 hides the picture's ground and the house, the second brings both back.
        foreach (var isShown in (bool[])[false, true])
        {
            await visit.Game.Press(Key.F8);
            await visit.Game.Frames(2);
            Assert.Equal((isShown, isShown), (QelAuctionWindow.Instance!.IsShown, Part(House!, "auction-buy-grid").IsShown));
        }
    }, new() { Touch = true });

    [Fact]
    public void The_first_visit_builds_it_and_Escape_closes_one_layer_after_the_other() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 5000");
        Assert.Null(House);
        await visit.Address("Padu");
        await visit.Reply("Auction");
        await visit.Game.Until(static () => House is { IsVisible: true });
        await visit.Painted();
        Assert.False(QelHudSystem.Instance!.IsDisplayed);

        // A category unfolds, and folds again.
        Label[] Categories() => [.. Part(House!, "auction-buy-left-menu-grid").FindAll<Label>().Where(static label => label.IsShown)];
        // Counted while everything is folded, as the measure for the clicks that follow. Their
        // number is even, so the list ends folded again.
        var folded = Categories().Length;
        foreach (var isOpen in (bool[])[true, false, true, false])
        {
            await Click(visit, Categories()[1]);
            Assert.Equal(isOpen, Categories().Length > folded);
        }
        await Click(visit, Categories()[0]);

        await Write(visit, Part(House!, "auction-search-textfield"), "iron o");
        await Click(visit, Part(House!, "auction-buy-grid").FindAll<Label>().First(static label => label.Text == "Moon Iron Ore"));
        await Write(visit, Part(Board, "quantity-text-field"), "4");
        var purse = visit.Purse();
        var shown = SelvaneAuction.Instance!.Auctions.Count;
        // Whoever is impatient buys once, and nothing that lies below.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Part(Board, "confirm-button")));
        await visit.Painted();
        // Four pieces cost 3 × 40 + 45 = 165, so the purchase runs on into a dearer offer although
        // a single entry is listed. Had the other two clicks bought as well, the purse would be
        // lower.
        Assert.Equal((1, purse - 3 * 40 - 45, false), (shown, visit.Purse(), Board.IsVisible));

        await Click(visit, Part(House!, "auction-buy-grid").FindAll<Label>().First(static label => label.Text == "Moon Iron Ore"));
        Assert.True(Board.IsVisible);
        await visit.Game.Press(Key.Escape);
        // The first Escape takes the board and leaves the house, and the second closes the house
        // and gives the HUD back.
        Assert.Equal((false, true), (Board.IsVisible, House!.IsVisible));
        await visit.Game.Press(Key.Escape);
        await visit.Game.Until(static () => QelHudSystem.Instance!.IsDisplayed);
        Assert.False(House.IsVisible);

        await visit.Game.Press(Key.F);
        await visit.Reply("Auction");
        await visit.Game.Until(static () => House is { IsVisible: true });
        await Click(visit, Part(House!, "Window-close-button"));
        // The close button must bring the HUD back just as Escape does, this time on a house that
        // was built before.
        Assert.True(QelHudSystem.Instance!.IsDisplayed);
    }, new() { Prepare = static realm => realm.Inhabit<Realm.Auctions>() });
}
