/*
 * Takes the store window through its pages, from browsing and trying on to starter packs, the skin
 * pass and orders paid on the web. The stations enter the world, arrange the level and goods that
 * a page depends on, and work the store through the counter that OpenStore returns. Web purchases
 * go through a Till, which signs in and pays in the browser. Pictures are taken by Save, which
 * lets the window settle first.
 */
using Qel;

/// <summary>The store's pages.</summary>
static class BazaarStations
{
    [Station]
    static async Task The_shelves_of_the_store(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 45", "give Dovoz 3210");
        // 53.5 hours are 2 days and 5.5 hours; set before the store opens, so that its first page
        // is painted with it.
        Visit.EndTheFestivalSaleIn(TimeSpan.FromHours(53.5));
        var store = await visit.OpenStore();
        await Save(tour, "home");
        await store.Click("Festival Regalia");
        await Save(tour, "home-sheet");

        await store.Click("WARDROBE", "Festival Regalia");
        await Save(tour, "wardrobe");
        await store.Click("WEAPON SKINS", "Ember Blade");
        await Save(tour, "narrowed");
        await store.Click("POWER", "Arms of the Lamplit Watch");
        await Save(tour, "pack-contents");
        await store.Click("ESSENTIALS");
        await Save(tour, "essentials");
        await store.Click("bzh_topup", "Hoard of Dovoz");
        await Save(tour, "top-up");
        await store.Click("DOVOZ SHOP", "CONSUMABLES", "Great Amrita");
        await Save(tour, "dovoz-shelf");
        await store.Click("bz_sheet_go");
        await Save(tour, "dovoz-checkout");
        await tour.Press(Key.Escape);

        store.Window.DebugShelf("Packages");
        await Save(tour, "older-shelf");
        store.Window.DebugShelf("More");
        await Save(tour, "empty-shelf");
        // Down from 45, so that the level falls short of what the Lotus Lamp asks.
        await visit.Arrange("level 20");
        await store.Click("POWER", "Lotus Lamp", "bz_sheet_go");
        await Save(tour, "not-yet");
    }

    [Station]
    static async Task Looks_on_the_stage_of_the_store(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.TakeATribesBody();
        var store = await visit.OpenStore();
        await store.Click("WARDROBE");
        (string Ware, string Picture)[] looks =
        [
            ("Ember Blade", "weapon"), ("Wings of the Sunbird", "wings"), ("Festival Regalia", "costume"), ("Moonlit Plait", "face"),
            ("Merchant's Turban", "head"), ("Kala Ratri", "pet"), ("Temple Lion's Bell", "mount"), ("Temple Sweeper's Broom", "broom"),
        ];
        foreach (var (ware, picture) in looks)
        {
            await store.Press("3D", within: ware);
            // The model may come later than the stage, so the picture waits for it.
            await store.ShowsModel();
            await Save(tour, $"look-{picture}");
            // Closes the stage, so that the next 3D button can be pressed.
            await tour.Press(Key.Escape);
        }

        await store.Press("3D", within: "Moon Sabre");
        // The stage is opened with a real ware and then given a path without a model. ShowsModel
        // is not awaited here, since no model would ever come.
        store.Window.Get<QelItemStage>()!.Show("Displays/NotThere");
        await Save(tour, "look-without-model");
    }

    [Station]
    static async Task Starter_packs_and_their_picker(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 45", "give Starter Pass I", "give Starter Pass III");
        var store = await visit.OpenStore();
        await store.Click("STARTER PACKS");
        await Save(tour, "packs");

        await store.Press("CLAIM");
        await store.Press("ACTIVATE", within: "Starter Pack III");
        await Save(tour, "packs-question");
        // Turns the question down, so that the same pack can still be activated in the next line.
        await visit.Decline();
        await store.Activate("Starter Pack III");
        await store.Click("bzs__opt", 1);
        await Save(tour, "picker");

        await store.Click("GEAR (6)", "bzs_cancel");
        await store.Activate("Starter Pack I");
        await store.Click("bzs__opt", 0);
        await store.Click("bzs_confirm");
        await Save(tour, "packs-active");
        await visit.Arrange("level 60");
        await tour.Seconds(3);
        await store.Click("STARTER PACKS");
        await Save(tour, "packs-ready");
    }

    [Station]
    static async Task The_skin_pass(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var store = await visit.OpenStore();
        await store.Click("WARDROBE", "SKIN PASS");
        await store.ShowsModel();
        await Save(tour, "skin-pass");

        await visit.Arrange("give Starlight Skin Pass");
        // The pass is given while the store is open; closing and opening it again brings a page
        // that knows of it. The counter from the first opening stays in use.
        QelBazaarWindow.Close();
        await tour.Seconds(3);
        await visit.OpenStore();
        await store.Click("WARDROBE");
        await store.Click("bzk__tile", 5);
        await Save(tour, "skin-pass-held");

        await store.Activate();
        // Cancels the choice that activation brings up, to picture the pass active with no skin
        // chosen; the picker is then opened again by its button.
        await store.Click("bzs_cancel");
        await Save(tour, "skin-pass-active");
        await store.Press("CHOOSE YOUR SKIN");
        await store.Click("bzs__opt", 0);
        await Save(tour, "skin-picker");
        await store.Click("bzs_confirm");
        await Save(tour, "skin-pass-chosen");
    }

    [Station]
    static async Task My_purchases(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var store = await visit.OpenStore();
        await store.Click("MY PURCHASES");
        await Save(tour, "purchases-empty");

        visit.InRealm(world => world.Ledger.Deal().Send(visit.Guest, Realm.WebShop.Parcel).Close());
        await store.Settle();
        var till = new Till(visit, store);
        await till.SellFromTheWeb(23005, 349);
        await till.SignIn();
        await till.PayInTheBrowser();
        await store.Click("MY PURCHASES");
        // One order in each state: two have had their time, and the last is still being sent.
        var (moonSabre, emberBlade, kalaRatri, regalia, vipPass) = (16001, 16002, 16020, 23011, 505388);
        // The 7 seconds after this order age it beyond the others, which are placed one right
        // after another.
        await (await WebOrder.Place(vipPass, bySlip: true)).Prove("0000");
        await tour.Seconds(7);
        await (await WebOrder.Place(regalia, bySlip: true)).Prove("12345");
        await WebOrder.Place(kalaRatri, bySlip: true);
        await WebOrder.Place(moonSabre);
        await (await WebOrder.Place(emberBlade)).Pay();
        // The orders were placed past the window, so it has to fetch them before the picture;
        // PaintSoon is handed on to repaint it.
        store.Window.Checkout.RefreshOrders(store.Window.PaintSoon);
        await Save(tour, "purchases");
    }

    [Station]
    static async Task A_purchase_from_the_shelf_to_the_mail(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 45");
        var store = await visit.OpenStore();
        var till = new Till(visit, store);
        await store.Click("WARDROBE", "Festival Regalia", "bz_sheet_go");
        await till.SignIn();
        await till.Shows("PAY WITH");
        await Save(tour, "web-checkout");
        await till.PayInTheBrowser();
        await store.Click("MY PURCHASES");
        // The delivery comes after the payment in its own time, and counts as shown once there are
        // exactly two pips.
        await visit.Game.Until(() => store.Texts("bz__pip").Length == 2);
        await Save(tour, "web-delivered");
    }

    [Station]
    static async Task The_store_without_starter_packs(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenStore();
        // Heard while the store is already open, so the open page itself has to give up the packs.
        await visit.Hear("qelStarter.state", new() { ["enabled"] = 0 });
        await Save(tour, "home-without-packs");
    }

    [Station]
    static async Task What_the_store_sells_can_be_worn_and_ridden(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.TakeATribesBody();
        await visit.Arrange("give Festival Regalia", "give Wings of the Sunbird", "give Merchant's Turban", "give Temple Sweeper's Broom");
        await visit.PutOn("Festival Regalia", "Wings of the Sunbird", "Merchant's Turban");
        // The broom is ridden and not worn, so it is activated from the bags instead of put on.
        visit.Carried("Temple Sweeper's Broom").Activate();
        await visit.Answered();
        await visit.TurnView(new(350, 0));
        await tour.Seconds(2);
        await Save(tour, "worn");
    }

    static async Task Save(Tour tour, string picture)
    {
        await tour.Seconds(0.6);
        await tour.Save($"store/{picture}");
    }
}
