/*
 * Takes a trade with another player from the first item laid down to its end, once by agreement
 * and once by Escape. Items are dragged from the bags into the window's slots, and the tests
 * compare three views of the same offer: the slots, the offers kept by SelvaneTrade, and the bag
 * slots that are linked to a window. Each drag waits for the answer before anything is checked,
 * since a refusal or a late update could still change the result.
 */
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>A trade with another player in the framework's documents.</summary>
public class TradeTests
{
    /// <summary>
    /// Serves both as the currency asked of the purse and, written as text, as the key into the
    /// currency offers.
    /// </summary>
    const int Verida = 1;

    /// <summary>
    /// Waits well over a second and then for the answers, because the checks that follow read the
    /// offers and not just what the window shows.
    /// </summary>
    static async Task Drag(Visit visit, Element item, Element onto)
    {
        await visit.Game.Drag(item, onto);
        await visit.Game.Seconds(1.2);
        await visit.Answered();
    }

    [Fact]
    public void Items_and_coin_change_hands_as_they_were_shown() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 1000", "give Lampwort 5", "give Moth Dagger", "give Silfrijan (soulbound)");
        await visit.TradeWithAnaInDocuments();
        var window = Find<UISelvaneTradeWindow>();
        var trade = SelvaneTrade.Instance!;
        var mine = window.Slots;
        var root = window.uiDocument!.Root!;
        await Drag(visit, Holding("Lampwort"), mine[0]);
        // Late news do not know of it yet. It is seen again with the next ones.
        foreach (var told in (SelvaneInventoryItem?[])[null, mine[0].item])
        {
            // The array of the loop is built before its first pass, so the item is remembered
            // although this call empties the slot. With null the slot and the grey icon must both
            // go, and with the item both must return.
            trade.ItemPlacedInTradeSlot(told, 0, send: false);
            SelvaneEventSystem.DispatchEvent(EVENTS.TRADE_OFFER_UPDATE, "");
            await visit.Game.Frames(2);
            Assert.Equal((told?.name, told is null ? 0 : 1), (mine[0].item?.name, GreyIcons));
        }
        await Drag(visit, Holding("Moth Dagger"), mine[1]);
        await Drag(visit, Holding("Silfrijan (soulbound)"), mine[2]);
        // The soulbound item is refused: its slot stays empty and the bags still count only the
        // Lampwort and the dagger.
        Assert.Equal((2, null), (GreyIcons, mine[2].item));
        await Drag(visit, mine[0].Need("slot-container"), mine[4]);
        // Moving within the window must clear the old place as well as fill the new one, or the
        // Lampwort would be offered twice.
        Assert.Equal([null, "Moth Dagger", null, null, "Lampwort", null], trade.MyOffers.Select(item => item?.name));
        // The card of what has just been laid down closes when the pointer leaves it.
        await visit.Game.Point(InputKind.PointerMove, new Vector2(640, 150));
        await visit.Game.Seconds(0.5);
        // Let go over the world, it is the player's again.
        await visit.Game.Drag(Visitor.PlaceOf(mine[1].Need("slot-container")), new Vector2(640, 150));
        await visit.Game.Seconds(1.2);
        await visit.Answered();
        Assert.Equal((1, 1), (GreyIcons, trade.MyOffers.Count(item => item is not null)));

        var coin = root.Need("currency-input").FindAll<UITextField>().First(static field => field.IsShown);
        await visit.Game.Click(coin);
        foreach (var (typed, offered) in ((string, int)[])[("99999", 1000), ("300", 300)])
        {
            // Selecting everything first makes the typed digits replace the old amount instead of
            // being added to it. 99999 is cut down to the 1000 the player owns, and 300 stays as
            // typed, both in the field and in the offer.
            await visit.Game.Press(Key.A, Modifiers.Control);
            await visit.Game.Type(typed);
            await visit.Game.Seconds(1.2);
            await visit.Answered();
            Assert.Equal(($"{offered}", offered), (coin.Value, trade.MyCurrencyOffers[$"{Verida}"]));
        }

        await visit.Game.Click(root.Need("trade-button"));
        await visit.Game.Until(() => !window.IsVisible);
        await visit.Painted();
        // 1000 less the 300 offered, plus 250 from the partner, leaves 950. The dagger was dragged
        // out again and so is still here, and no bag slot may stay linked once the window has
        // closed.
        Assert.Equal((0, 1, 1000 - 300 + 250, 0), (visit.CountOf("Lampwort"), visit.CountOf("Moth Dagger"), visit.Purse(Verida), GreyIcons));
        // These two were not among the things given at the start, so they can only be the
        // partner's side of the trade.
        Assert.Equal((1, 5), (visit.CountOf("Reedcutter"), visit.CountOf("Small Amrita")));
    }, new() { Ui = "documents" });

    [Fact]
    public void Escape_ends_the_trade_and_gives_everything_back() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Lampwort 5");
        await visit.TradeWithAnaInDocuments();
        var window = Find<UISelvaneTradeWindow>();
        await Drag(visit, Holding("Lampwort"), window.Slots[0]);
        Assert.Equal(1, GreyIcons);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Press(Key.Escape);
        await visit.Painted();
        // Besides the closed window, the partner must be forgotten and the bag slot freed, with
        // all five Lampwort still in the bags.
        Assert.Equal((false, null, 0, 5), (window.IsVisible, SelvaneTrade.Instance!.TradePartnerOid, GreyIcons, visit.CountOf("Lampwort")));
    }, new() { Ui = "documents" });
}
