/*
 * Goes through buying, selling and mending with Barro, and pictures the windows and their
 * questions on the way. The shop stations work on the counter from AtTheMerchant, moving rows from
 * the shelf to the basket or tray before paying; the smith's station wears gear down and then has
 * it repaired. Save is for pictures of the shop at rest, while passing states are caught by short
 * waits of their own.
 */
using Qel;

/// <summary>Barro's shelf and his anvil.</summary>
static class MerchantStations
{
    [Station]
    static async Task Buying_at_the_merchant(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 45", "kit market");
        var shop = await visit.AtTheMerchant();
        foreach (var ware in (string[])["Small Amrita", "Small Amrita", "Silfrijan", "Dru"]) await shop.Click(shop.Row("ct_shelf", ware));
        await Save(tour, shop, "merchant/basket");

        await shop.Click(shop.Row("ct_shelf", "Temple Feast"));
        await shop.Click(shop.Row("ct_shelf", "Nightwarden"));
        await shop.Click(shop.Row("ct_shelf", "Mail of the Last Watch"));
        await Save(tour, shop, "merchant/short");

        // Takes one Nightwarden out again, since the basket was more than the purse could pay.
        await shop.Click(shop.Row("ct_basket", "Nightwarden").Need("less"));
        await shop.Click("ct_pay");
        await tour.Seconds(0.6);
        await tour.Save("merchant/confirm");

        // Holds the realm's answer back, so that the counter can be pictured while it is still
        // waiting. The switch belongs to the realm, not to this visit, so it is set back to zero
        // below.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(300);
        await tour.Click(visit.Above("ov_cnf_yes"));
        await tour.Seconds(0.4);
        await tour.Save("merchant/paying");
        GameServers.OwnRealm.Switches.Delay = TimeSpan.Zero;
        await shop.Says("ct_say", "Pleasure");
        await tour.Save("merchant/paid");
    }

    [Station]
    static async Task Selling_to_the_merchant(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit market");
        var shop = await visit.AtTheMerchant();
        await shop.Click("ct_tab_sell");
        await Save(tour, shop, "merchant/sell");

        foreach (var stack in (string[])["Moth Dagger", "River Hide", "Cracked Shell"]) await shop.Click(shop.Row("ct_shelf", stack));
        await Save(tour, shop, "merchant/tray");

        await shop.Click("ct_pay");
        await tour.Seconds(0.6);
        await tour.Click(visit.Above("ov_cnf_yes"));
        // Short, because the sold lines are pictured on their way out; the 0.6 seconds used
        // elsewhere could miss them.
        await tour.Seconds(0.15);
        await tour.Save("merchant/lines-leaving");

        // Set before the repair tab is clicked: the tab hands over to this, and the wait below is
        // for the window it opens.
        QelMerchantWindow.RepairHandoff = QelRepairWindow.Open;
        await shop.Click("ct_tab_buy");
        await Save(tour, shop, "merchant/repair-tab");
        await shop.Click("ct_tab_repair");
        await visit.Opened<QelRepairWindow>();
    }

    [Station]
    static async Task Gear_is_mended_by_the_smith(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var smith = await visit.AtTheSmith();
        await tour.Save("smith/nothing");

        await visit.Arrange("level 45", "give Moth Dagger", "give Obsidian Knife");
        // Each piece is received, put on and only then worn down, so that the wear meets it on the
        // body.
        foreach (var (piece, wear) in new[] { ("Helm of the Lamplit Watch", 25), ("Nightwarden", 35), ("Boots of the Long Road", 41) })
        {
            await visit.Receive(piece);
            await visit.PutOn(piece);
            await visit.Arrange($"wear {wear}");
        }
        await smith.Click("vt_repair_all");
        await tour.Seconds(0.6);
        await tour.Save("smith/too-dear");

        await smith.Click("vt_ask_no");
        await visit.Arrange("give Verida 48000");
        await smith.Click(smith.Row("vt_worn", "Nightwarden"));
        await tour.Seconds(0.4);
        await tour.Save("smith/bill");

        await smith.Click("vt_repair_one");
        await tour.Seconds(0.6);
        await tour.Save("smith/confirm");

        // The first yes pays for the single piece asked about above; the other two clicks mend all
        // that is left.
        foreach (var button in (string[])["vt_ask_yes", "vt_repair_all", "vt_ask_yes"]) await smith.Click(button);
        await tour.Seconds(0.6);
        await tour.Save("smith/whole");
    }

    /// <summary>With the pointer off the shelf, where it would bring up a card.</summary>
    static async Task Save(Tour tour, Counter shop, string picture)
    {
        await tour.PointAt(shop["ct_hint"]);
        await tour.Seconds(0.6);
        await tour.Save(picture);
    }
}
