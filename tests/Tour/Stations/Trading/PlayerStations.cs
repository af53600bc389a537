/*
 * Trades with Ana and buys at her stall, with Ana's side moved by commands to the realm such as
 * "as Ana lock". The stations wait for the text, button or window that a change brings before they
 * go on, and put the pointer where the picture needs it. The last one looks at the visitor's own
 * stall as a buyer would.
 */
using Qel;

/// <summary>Dealings between players.</summary>
static class PlayerStations
{
    [Station]
    static async Task Trading_with_Ana(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit market");
        var trade = await visit.TradingWithAna();
        await trade.Click(trade.Cell("vt_trbaggrid", visit.BagSlotOf("Ember Garnet")));
        await tour.Save("trade/chosen");

        await trade.Click("vt_offer_add");
        await trade.Click("vt_you_coin");
        await tour.Type("1200");
        // The seal is shut for a moment after a change to the offer; the picture wants this
        // countdown, so it waits for just this text.
        await trade.Says("vt_seal_s", "UNSEALS IN 2 SECONDS");
        await tour.Save("trade/moved");

        await visit.Arrange("fill");
        await tour.Until(() => trade["vt_seal"].Enabled);
        await tour.PointAt(trade.Cell("vt_them_grid", 0));
        await tour.Seconds(0.3);
        await tour.Save("trade/ready");

        await visit.Try("as Ana lock");
        await trade.Says("vt_seal_s", "ANA HAS LOCKED");
        await tour.PointAt(trade["vt_band_cap"]);
        await tour.Seconds(0.3);
        await tour.Save("trade/partner-locked");

        // After Ana's change the seal has to be enabled again before it can be clicked.
        await visit.Try("as Ana change");
        await trade.Says("vt_get_c", "1 ITEM");
        await tour.Until(() => trade["vt_seal"].Enabled);
        await tour.Click(trade["vt_seal"]);
        await tour.Seconds(0.3);
        await tour.Save("trade/locked");
    }

    [Station]
    static async Task Buying_at_the_stall_of_Ana(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Enough for the Small Amrita but not for the Ember Garnet after it, which gives the
        // picture of being short.
        await visit.Arrange("give Verida 1150");
        var stall = await visit.AtAnasStall();
        await tour.Save("stall/open");

        await stall.Click(stall.Row("st_shelf", "Small Amrita"));
        await stall.Click("st_qall");
        await tour.Seconds(0.5);
        await tour.Save("stall/picked");

        await stall.Click("st_buy");
        await tour.Seconds(0.6);
        await tour.Save("stall/confirm");
        // Slows the realm down to picture the purchase under way, and is set back once the window
        // has been painted again.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(300);
        await tour.Click(visit.Above("ov_cnf_yes"));
        await tour.Seconds(0.25);
        await tour.Save("stall/buying");
        await visit.Painted();
        GameServers.OwnRealm.Switches.Delay = TimeSpan.Zero;

        await stall.Click(stall.Row("st_shelf", "Ember Garnet"));
        await stall.Click("st_qup");
        await tour.Seconds(0.5);
        await tour.Save("stall/short");

        // Kept now, because the stall is gone from the world by the time the message below needs
        // its id.
        var oid = visit.AnasStall!.Oid;
        await visit.Try("as Ana stall");
        await tour.Until(() => visit.World.GetObjectNode(oid) is null);
        await tour.Seconds(1);
        await visit.Hear("PlyShopItems", new() { ["shop"] = oid, ["numItems"] = 0 });
        await tour.Seconds(0.8);
        await tour.Save("stall/sold-out");
    }

    [Station]
    static async Task A_stall_as_its_buyers_will_see_it(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit market");
        await visit.OpenStallPage();
        await visit.PutOnCounter("Heron's Bow", 1400);
        await visit.PutOnCounter("River Hide", 110);
        await visit.ClickInBags("iv_vd_peek");
        var stall = await visit.Opened<QelStallWindow>();
        await stall.Click(stall.Row("st_shelf", "River Hide"));
        await tour.PointAt(stall["st_sign"]);
        await tour.Seconds(0.5);
        await tour.Save("stall/preview");
    }
}
