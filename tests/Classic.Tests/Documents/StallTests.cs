/*
 * Works the stall windows from both sides: dealing at another player's stall, opening two shop
 * windows next to each other, and setting up, opening and closing a stall of one's own. The
 * commands written after a test's body are carried out before it by InTheDocuments, and the
 * expected counts and purses are reckoned from them. Tabs and deals change what is shown, so
 * elements are looked up again by name for each step instead of being kept.
 */
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>Stalls in the framework's documents, worked by the pointer and against the realm.</summary>
public class StallTests
{
    /// <summary>
    /// Answers false when nothing of that name is shown, where Shown throws. That makes it the one
    /// to use for checking that something is gone.
    /// </summary>
    static bool IsShown(string name) => DocumentUi.Panel.Root.Descendants.Any(element => element.Name == name && element.IsShown);

    static async Task Drag(Visit visit, Element from, Element onto)
    {
        await visit.Game.Drag(from, onto);
        await visit.Game.Frames(2);
    }

    [Fact]
    public void A_stall_sells_whole_stacks_and_buys_what_it_wants_by_the_count() => InTheDocuments(async visit =>
    {
        await visit.LookAtAnasStall();
        var stall = Find<UISelvaneShopWindow>();
        // Looks for the row afresh on each call, since a deal or a change of tab may replace what
        // the entries hold. It throws if no shown row has the ware.
        UISelvaneMerchantItemEntry Row(string ware) => stall.Entries.First(row => row.IsShown && row.Need<Label>("item-name").Plain == ware);
        var purse = visit.Purse();
        Assert.True(stall.IsVisible && Find<UISelvaneInventory>().IsVisible);

        await Click(visit, Row("Lampwort").Need("item-name"));
        await Click(visit, Shown("button-yes"));
        // A plain click with a yes sells a single piece: one of the five Lampwort goes, for 12.
        Assert.Equal((4, purse + 12), (visit.CountOf("Lampwort"), visit.Purse()));

        // Alt must be down at the moment the slot is activated, and the two frames let the key
        // arrive first. This way leads to the plus and purchase buttons instead of the yes
        // question. The key is let go before the clicks that follow, so that they are plain ones.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftAlt, Modifiers = Modifiers.Alt });
        await visit.Game.Frames(2);
        Row("Lampwort").itemSlot.Activate();
        Input.Feed(new(InputKind.KeyUp) { Key = Key.LeftAlt });
        await visit.Game.Frames(2);
        // Six presses ask for more than the four that are left, and the sale must stop at what the
        // player has: 4 x 12 = 48, with the 12 from before 60.
        for (var i = 0; i < 6; i++) await visit.Game.Click(Shown("plus-button"));
        await Click(visit, Shown("purchase-button"));
        Assert.Equal((0, purse + 60), (visit.CountOf("Lampwort"), visit.Purse()));

        await Click(visit, stall.uiDocument!.Root!.Need("Item 1"));
        await Click(visit, Row("Small Amrita").Need("item-name"));
        await Click(visit, Shown("button-yes"));
        // One click and one yes bring the whole stack, 12 pieces at 90 each, so 1080 leaves the
        // purse.
        Assert.Equal((12, purse + 60 - 12 * 90), (visit.CountOf("Small Amrita"), visit.Purse()));
    }, "give Verida 5000", "give Lampwort 5");

    [Fact]
    public void Merchant_and_stall_leave_each_other_room() => InTheDocuments(async visit =>
    {
        await visit.DealInDocuments("Barro", "Show me");
        var merchant = Find<UISelvaneMerchantPanel>();
        var stall = Find<UISelvaneShopWindow>();
        stall.Show();
        await visit.Painted();
        Rect Area(UISelvaneWindowBase window) => window.uiDocument!.Root!.Need("Window").PanelArea;
        Assert.False(Area(stall).Overlaps(Area(merchant)));

        // The one that stays leaves the usual place to the next.
        merchant.Hide();
        // The merchant comes back while the stall is still open, so room has to be found in this
        // order of opening too.
        merchant.Show();
        await visit.Painted();
        Assert.False(Area(stall).Overlaps(Area(merchant)));
        merchant.Hide();
        stall.Hide();
        stall.Show();
        await visit.Painted();
        // Opened alone, the stall must take the same X as the merchant did. The merchant is hidden
        // by now and serves only as the measure.
        Assert.Equal(Area(merchant).X, Area(stall).X);
    });

    [Fact]
    public void A_stall_is_set_up_kept_and_closed_and_lets_go_of_what_stays() => InTheDocuments(async visit =>
    {
        var game = visit.Game;
        var stall = Find<UISelvaneCreateShop>();
        visit.Carried("Stall Permit").Activate();
        await game.Until(() => stall.IsVisible);
        await visit.Painted();
        await Drag(visit, Holding("Moth Dagger"), Visit.Counter(1));
        Assert.NotNull(Holding("Moth Dagger").UIActivatable!.Link);
        // The price editor goes with its list, and what lay there is free again.
        await Click(visit, stall.uiDocument!.Root!.Need("Item 1"));
        Assert.Equal((null, false), (Holding("Moth Dagger").UIActivatable!.Link, IsShown("price-panel")));

        await Drag(visit, Holding("Lampwort"), Visit.WishList(0));
        await game.Click(Shown("currency-input-1"));
        await game.Type("10");
        ((UITextField)Shown("quantity-input")).Value = "20";
        // The button that opens the stall lies below.
        await game.ClickThrice(Visitor.PlaceOf(Shown("save-button")));
        // The first of the three clicks saves and closes the editor. Had a later one reached the
        // button below, the stall would have been opened and this window closed.
        Assert.Equal((true, false), (stall.IsVisible, IsShown("price-panel")));
        await Click(visit, stall.uiDocument!.Root!.Need("Item 2"));
        await Drag(visit, Holding("Moth Dagger"), Visit.Counter(0));
        await Click(visit, Shown("save-button"));
        // No price has been typed for the dagger yet, so saving is refused and the editor stays.
        Assert.True(IsShown("price-panel"));
        await game.Click(Shown("currency-input-1"));
        await game.Type("90");
        await Click(visit, Shown("save-button"));
        // Moving a ware to another place brings the price editor up again, so a price is typed and
        // saved once more before the stall is created.
        await Drag(visit, Visit.Counter(0), Visit.Counter(2));
        await game.Click(Shown("currency-input-1"));
        await game.Type("95");
        await Click(visit, Shown("save-button"));
        await Click(visit, Shown("create-button"));
        // The wish for 20 Lampwort at 10 takes 200 of the 500 Verida in advance. The player's own
        // six stay, because they only showed what is wanted, while the dagger leaves the bags and
        // one of the two permits is used up.
        Assert.Equal((0, 6, 1, 300), (visit.CountOf("Moth Dagger"), visit.CountOf("Lampwort"), visit.CountOf("Stall Permit"), visit.Purse()));
        Assert.False(stall.IsVisible);

        await Click(visit, Shown("toolbar-shoplist"));
        Assert.Single(SelvanePlayerShop.Instance!.ShopList);
        await Click(visit, Shown("ExitButton"));
        await Click(visit, Shown("button-yes"));
        // Closing the stall returns the unsold dagger and the 200 held for the wish.
        Assert.Equal((1, 500, false), (visit.CountOf("Moth Dagger"), visit.Purse(), IsShown("ExitButton")));
        Assert.True(IsShown("no-shops"));
    }, "give Stall Permit 2", "give Moth Dagger", "give Lampwort 6", "give Verida 500");
}
