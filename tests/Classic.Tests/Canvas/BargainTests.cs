/*
 * Tests two windows that borrow items from the canvas bags, the trade with another player and the
 * smith's repair window. An item laid into either stays in its bag slot with a greyed icon until
 * the deal is done or called off, so GreyIcons is compared with the contents of the window
 * throughout. Drag adds the waiting that a drop needs before its outcome can be read. Final checks
 * go to counts, purse and damage, to show that what was agreed really happened.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>What is borrowed from the bags: a trade with another player, and what a smith mends.</summary>
public class BargainTests
{
    /// <summary>
    /// The currency id under which the purse is read; the trade keeps its coin offer under the same
    /// id, written as the text "1".
    /// </summary>
    const int Verida = 1;

    static CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == item);

    /// <summary>
    /// An icon counts as borrowed if it is linked or drawn with less than full opacity, so either
    /// sign is enough and an icon with both counts once.
    /// </summary>
    static int GreyIcons =>
        Find<CanvasInventory>().Slots.Count(slot => slot.CanvasActivatable is { } icon
            && (icon.Link is not null || icon.Get<CanvasGroup>()!.Opacity < 1));

    static async Task Drag(Visit visit, Component from, Component onto)
    {
        await visit.Game.Drag(from, onto);
        await visit.Game.Seconds(1.2);
        await visit.Painted();
    }

    [Fact]
    public void Items_and_coin_change_hands_as_they_were_shown() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 1000", "give Lampwort 5", "give Moth Dagger", "give Silfrijan (soulbound)");
        await visit.TradeWithAna();
        var window = Find<CanvasTradeWindow>();
        var trade = SelvaneTrade.Instance!;
        var mine = window.myOfferEntries;
        await Drag(visit, Holding("Lampwort"), mine[0]);
        await Drag(visit, Holding("Moth Dagger"), mine[1]);
        // The soulbound item must be refused: its entry stays empty and two icons are grey, not
        // three.
        await Drag(visit, Holding("Silfrijan (soulbound)"), mine[2]);
        Assert.Equal((2, null), (GreyIcons, mine[2].Item));

        // Within the window a drag moves the offer, so entry 0 is emptied and the Lampwort stands
        // in entry 4.
        await Drag(visit, mine[0], mine[4]);
        Assert.Equal([null, "Moth Dagger", null, null, "Lampwort", null], trade.MyOffers.Select(item => item?.name));
        // Let go over the world, it is the player's again.
        await visit.Game.Drag(Visitor.PlaceOf(mine[1]), new Vector2(640, 660));
        await visit.Game.Seconds(1.2);
        await visit.Painted();
        // The dagger is withdrawn, which leaves the Lampwort as the one offer and the one grey
        // icon.
        Assert.Equal((1, 1), (GreyIcons, trade.MyOffers.Count(item => item is not null)));

        await visit.Game.Click(window.RichMyCurrencyInput[0]);
        // More is typed than the purse holds, and both the field and the offer are cut to its
        // 1000.
        await visit.Game.Type("99999");
        await visit.Game.Seconds(1.2);
        await visit.Answered();
        Assert.Equal(("1000", 1000), (window.RichMyCurrencyInput[0].Text, trade.MyCurrencyOffers["1"]));
        window.RichMyCurrencyInput[0].Text = "300";
        await visit.Game.Seconds(1.2);
        await visit.Answered();

        window.AcceptTrade();
        // The window closes by itself once the trade is complete, so its closing is the signal to
        // count.
        await visit.Game.Until(() => !window.IsOpen);
        await visit.Painted();
        // The Lampworts are gone, the withdrawn dagger is still there, and the purse holds 1000 -
        // 300 + 250 = 950. No icon may stay grey.
        Assert.Equal((0, 1, 1000 - 300 + 250, 0), (visit.CountOf("Lampwort"), visit.CountOf("Moth Dagger"), visit.Purse(Verida), GreyIcons));
        Assert.Equal((1, 5), (visit.CountOf("Reedcutter"), visit.CountOf("Small Amrita")));
    });

    [Fact]
    public void A_trade_begins_at_the_partners_frame_and_is_over_when_it_is_closed() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Lampwort 5");
        var ana = await visit.BringArmed("Ana", new(2, 0, 1), "Reedcutter", enchanted: 0);
        var window = Find<CanvasTradeWindow>();
        var frame = Find<CanvasTargetPortrait>();
        ClientAPI.SetTarget(ana.Oid);
        await visit.Painted();
        // The trade button is reached through "more", so the order of the two clicks matters.
        foreach (var button in (string[])["more", "trade"])
        {
            await visit.Game.Click(frame.Object.FindFirst(button)!.Box!);
            await visit.Painted();
        }
        await visit.Game.Until(() => window.IsOpen);
        await visit.Painted();
        await Drag(visit, Holding("Lampwort"), window.myOfferEntries[0]);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Press(Key.Escape);
        await visit.Painted();
        // Closing the window must end the trade itself: no partner is left and the Lampwort's icon
        // is released.
        Assert.Equal((false, null, 0), (window.IsOpen, SelvaneTrade.Instance!.TradePartnerOid, GreyIcons));
        Assert.Equal(5, visit.CountOf("Lampwort"));

        // When the end of a trade is lost, the next one begins in its window.
        foreach (var partner in (long[])[ana.Oid, 1]) visit.InRealm(_ => visit.Guest.Tell("sv.TRADE_START", [], about: partner));
        await visit.Answered();
        // Two trades were begun with no end between them, and the window has to be open for the
        // second.
        Assert.True(window.IsOpen);
        window.CancelTrade();
        Assert.Null(SelvaneTrade.Instance.TradePartnerOid);
    });

    [Fact]
    public void A_smith_mends_what_is_laid_down_and_then_the_rest() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("level 60", "give Verida 100000", "give Lampwort 2");
        await visit.Arrange("give Reedcutter", "give Moth Dagger", "give Helm of the Lamplit Watch");
        string[] gear = ["Helm of the Lamplit Watch", "Reedcutter", "Moth Dagger"];
        // Each piece is put on before the wear is applied, so that all three end up damaged.
        foreach (var name in gear)
        {
            visit.Carried(name).Activate();
            await visit.Painted();
            await visit.Try("wear 40");
        }
        // Activating a worn piece takes it off and changes equippedItems, so the pieces are copied
        // to an array first. They have to come off because Damaged counts carried items.
        foreach (var worn in visit.Inventory.equippedItems.Values.Where(item => gear.Contains(item.name)).ToArray()) worn.Activate();
        await visit.Painted();
        int Damaged() => visit.Inventory.CarriedItems.Count(Mending.IsWorn);
        Assert.Equal(3, Damaged());

        await visit.DealWith("Barro", "Mend");
        var window = Find<CanvasRepairWindow>();
        var asked = visit.Overhear(request => request == "sv.REPAIR_ITEMS");
        // With nothing laid down, Repair must send no request; the record is checked further
        // below.
        window.Repair();
        // The Lampwort cannot be mended and is refused both when activated and when dragged. The
        // helm then lands in slot 0 by activation and the sword in slot 3, where it was dropped.
        Holding("Lampwort").Activate();
        await Drag(visit, Holding("Lampwort"), window.repairSlots[2]);
        Holding(gear[0]).Activate();
        await Drag(visit, Holding(gear[1]), window.repairSlots[3]);
        Assert.Equal((2, gear[0], gear[1]), (GreyIcons, window.repairSlots[0].Item?.name, window.repairSlots[3].Item?.name));
        Assert.Empty(asked);

        window.Repair();
        await visit.Agree();
        await visit.Painted();
        // The dagger was not laid down and is the one piece still damaged. The window stays open,
        // so RepairAll can follow.
        Assert.Equal((1, 0, true), (Damaged(), GreyIcons, window.IsOpen));
        window.RepairAll();
        await visit.Agree();
        await visit.Painted();
        Assert.Equal(0, Damaged());
    });
}
