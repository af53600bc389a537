/*
 * Shows buying, selling, mending, trading, friends and patronage in the canvas windows. The
 * stations about goods begin with Shopper, which enters the world and hands out the same money and
 * items; the two about friends and patronage enter an inhabited world instead. Each then opens its
 * window, works it and saves pictures.
 */
using Selvane;

static class CanvasTradeStations
{
    [Station(40, Ui = "canvas")]
    static async Task The_canvas_merchant(Tour tour)
    {
        var visit = await Shopper(tour);
        await visit.DealWith("Barro", "Show me");
        await tour.Save("canvas-merchant");
        var window = Find<CanvasMerchantFrame>();
        // The wares lie below the question how many.
        tour.Meant(Flaw.Overlap, "Quillmere MerchantPanel");
        // The fourth ware is clicked to raise the question how many, and "more" then raises the
        // count.
        await tour.Click(window.entries[3]);
        await tour.Click(Scenes.Find("Quillmere MerchantPanel")!.FindFirst("more")!.Box!);
        await tour.Save("canvas-merchant-count");
    }

    [Station(41, Ui = "canvas")]
    static async Task A_stall_on_the_canvas(Tour tour)
    {
        var visit = await Shopper(tour);
        await visit.LookAtAnasStall();
        await tour.Save("canvas-stall");
        await tour.Click(Find<CanvasShopWindow>().entries[0]);
        await tour.Seconds(0.5);
        await tour.Save("canvas-stall-question");
    }

    [Station(41, Ui = "canvas")]
    static async Task Ones_own_stall_on_the_canvas(Tour tour)
    {
        var visit = await Shopper(tour);
        await visit.KeepStall("Fair prices for whoever comes by before the lamps go out", "Lampwort", price: 15);
        // Pointing at the row without a click brings up what the window shows on hover.
        await tour.PointAt(Find<CanvasPlayerShopList>().Rows.First());
        await tour.Seconds(0.5);
        await tour.Save("canvas-own-stall");
    }

    [Station(42, Ui = "canvas")]
    static async Task The_canvas_smith(Tour tour)
    {
        var visit = await Shopper(tour);
        await visit.Arrange("give Reedcutter", "give Helm of the Lamplit Watch", "level 60");
        // Nightwarden comes from Shopper and the helm from the line above. Both are put on here,
        // so that the wear that follows has something to act on.
        foreach (var item in (string[])["Nightwarden", "Helm of the Lamplit Watch"])
        {
            visit.Carried(item).Activate();
            await visit.Painted();
        }
        await visit.Try("wear 40");
        // Activating an item takes it off and so changes the collection being walked, hence the
        // copy by ToArray. The items must lie in the bags again, because the smith is given them
        // from the bag slots.
        foreach (var item in Inventory.Instance!.equippedItems.Values.ToArray())
        {
            item.Activate();
            await visit.Painted();
        }
        await visit.DealWith("Barro", "Mend");
        // Only slots that hold a worn item are handed over, and empty ones are skipped by the
        // pattern. The list is copied before any slot is activated, as that can change the slots.
        foreach (var slot in Find<CanvasInventory>().Slots.Where(slot => slot.CurrentItem is { } item && Mending.IsWorn(item)).ToArray())
            slot.Activate();
        await visit.Painted();
        await tour.Save("canvas-repair");
        Find<CanvasRepairWindow>().Repair();
        await tour.Seconds(0.5);
        await tour.Save("canvas-repair-question");
    }

    [Station(43, Ui = "canvas")]
    static async Task A_trade_on_the_canvas(Tour tour)
    {
        var visit = await Shopper(tour);
        await visit.TradeWithAna();
        var window = Find<CanvasTradeWindow>();
        // Slots are picked by position, so a change to what Shopper hands out can put other items
        // on offer.
        await tour.Drag(Find<CanvasInventory>().Slots[0], window.myOfferEntries[0]);
        await tour.Drag(Find<CanvasInventory>().Slots[3], window.myOfferEntries[1]);
        await tour.Click(window.RichMyCurrencyInput[0]);
        await tour.Type("750");
        // The offer and the sum need time to reach the other side before it is accepted.
        await tour.Seconds(1.5);
        window.AcceptTrade();
        await tour.Seconds(0.3);
        await visit.Painted();
        await tour.Save("canvas-trade");
    }

    [Station(44, Ui = "canvas")]
    static async Task Friends_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        visit.InRealm(world =>
        {
            // Friendships are made directly in the realm, without invitations. FindCharacter must
            // know each name.
            foreach (var name in (string[])["Ana", "Belan", "Chiro", "Jaya", "Kiran"])
                world.Get<Realm.Friends>().Join(visit.Guest, world.Accounts.FindCharacter(name)!);
        });
        // The client has to hear of the new friends before the panel opens.
        await visit.Answered();
        await tour.Press(Key.O);
        await visit.Painted();
        // The friend's menu lies over the list on purpose, and this has to be said before it
        // opens.
        tour.Meant(Flaw.Overlap, "menu");
        await tour.Click(Find<CanvasSocialPanel>().Friends.ElementAt(1));
        await tour.Save("canvas-social");
        // Closes the friend's menu, which would otherwise lie over the tabs.
        await tour.Press(Key.Escape);
        await tour.Click(Scenes.Find("SocialPanel")!.FindFirst("blocked tab")!.Box!);
        await tour.Click(Scenes.Find("SocialPanel")!.FindFirst("add blocked")!.Box!);
        await tour.Type("Mavi");
        await tour.Save("canvas-social-block");
    }

    [Station(45, Ui = "canvas")]
    static async Task Patronage_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Try("patron 2");
        await tour.Click(Find<CanvasVip>());
        await visit.Painted();
        await tour.Save("canvas-patron");
    }

    /// <summary>
    /// Gives a known stock to start from. Nightwarden and Small Amrita are used by name or place in
    /// the stations above, so changes here reach several pictures.
    /// </summary>
    static async Task<Visit> Shopper(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit money", "give Small Amrita 18", "give Lampwort 37", "give Nightwarden 1 +9", "give Moth Dagger");
        return visit;
    }
}
