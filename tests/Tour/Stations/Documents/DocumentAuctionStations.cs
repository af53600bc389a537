/*
 * Takes a visitor through the auction house and saves it along the way. One station browses, buys,
 * sells and looks at the visitor's own dealings; the other comes in through the auctioneer, closes
 * the house by key and opens it again. House and Board give the roots of the main window and of
 * the trade window, and ClickRow and Write do the work of picking goods and filling fields. Steps
 * that change a list are followed by a wait for painting, because the next click needs the new
 * rows.
 */
using Qel;
using Selvane;

static class DocumentAuctionStations
{
    /// <summary>
    /// House and Board are looked up at each use, so no root is kept from an earlier state. If the
    /// window is not in the scene, the look-up ends in a null reference.
    /// </summary>
    static Element House => Scenes.FindComponent<UISelvaneAuction>()!.uiDocument!.Root!;
    static Element Board => Scenes.FindComponent<UISelvaneAuctionTrade>()!.uiDocument!.Root!;

    [Station(33, Ui = "documents")]
    static async Task The_auction_house_in_documents(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 48", "kit money", "give Moon Iron Ore 30", "give Small Amrita 18", "give Nightwarden 1 +9", "give Ember Garnet 6");
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-auctionhouse"));
        await visit.Painted();
        await tour.Click(Category("Materials"));
        await visit.Painted();
        await tour.Save("document-auction/browse");
        await tour.Click(Category("All goods"));
        // The category is set back to all goods first. The fragment, in lower case and cut off
        // inside a word, is expected to keep Moon Iron Ore among the rows.
        await Write(tour, House.Need<TextField>("auction-search-textfield"), "iron o");
        await visit.Painted();
        await ClickRow(tour, "auction-buy-grid", "Moon Iron Ore");
        await visit.Painted();
        await tour.Save("document-auction/buy");
        await Write(tour, Board.Need<TextField>("quantity-text-field"), "10");
        await tour.Save("document-auction/three-prices");
        await tour.Click(Board.Need<Button>("confirm-button"));
        await visit.Painted();

        // The top menu is addressed by position: 1 leads to selling and 2 to the visitor's own
        // dealings. Changing the order of the menu breaks these steps.
        await tour.Click(House.Need<UIButtonToggleGroup>("auction-top-menu").listofItems[1]);
        await visit.Painted();
        await ClickRow(tour, "inventory-item-list", "Small Amrita");
        await visit.Painted();
        await tour.Save("document-auction/sell");
        // The currency input holds text fields that may be hidden, so the first one on show is
        // taken.
        await Write(tour, Board.Need("sell-currency-input").FindAll<TextField>().First(static field => field.IsShown), "24");
        await tour.Save("document-auction/list");
        await tour.Click(Board.Need<Button>("confirm-button"));
        await visit.Painted();
        await tour.Click(House.Need<UIButtonToggleGroup>("auction-top-menu").listofItems[2]);
        await visit.Painted();
        await tour.Click(House.Need<UIButtonToggleGroup>("auction-transaction-menu-button").listofItems[1]);
        await visit.Painted();
        await tour.Save("document-auction/own");
    }

    [Station(33)]
    static async Task The_auctioneer_opens_the_house_over_the_bars(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 48", "kit money");
        await visit.Address("Padu");
        await visit.Reply("Auction");
        await visit.Painted();
        await ClickRow(tour, "auction-buy-grid", "Lake Sapphire");
        await visit.Painted();
        await tour.Save("auction");
        // Two presses, as picking a row has brought up the trade window too. At the end of the
        // station no row was picked and one press is enough.
        await tour.Press(Key.Escape);
        await tour.Press(Key.Escape);
        await tour.Until(static () => !Scenes.FindComponent<UISelvaneAuction>()!.IsVisible);
        await tour.Save("auction-closed");
        await tour.Press(Key.F);
        await visit.Reply("Auction");
        await visit.Painted();
        await tour.Click(House.Need<UIButtonToggleGroup>("auction-top-menu").listofItems[1]);
        await visit.Painted();
        await tour.Save("auction-goods");
        await tour.Press(Key.Escape);
        await tour.Until(static () => QelHudSystem.Instance!.IsDisplayed);
    }

    static Label Category(string name) => House.Need("auction-buy-left-menu-grid").FindAll<Label>().First(label => Visit.Says(label.Text, name));

    static async Task ClickRow(Tour tour, string list, string item)
    {
        // Searched again at each poll and once more for the click, so a row rebuilt in between
        // does no harm. Only the beginning has to match, which leaves room for text after the
        // name.
        Element? Name() => House.Need<ListView>(list).FindAll<Label>().FirstOrDefault(name => Visit.Begins(name.Text, item));
        await tour.Until(() => Name() is not null);
        await tour.Click(Name()!);
    }

    static async Task Write(Tour tour, TextField field, string text)
    {
        await tour.Click(field);
        // Selects what the field holds, so that typing replaces it. Without this, 10 typed after a
        // 1 would read 110.
        await tour.Press(Key.A, Modifiers.Control);
        await tour.Type(text);
        await tour.Press(Key.Return);
    }
}
