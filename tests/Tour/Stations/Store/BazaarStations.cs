using Qel;

/// <summary>The store's pages.</summary>
static class BazaarStations
{
    const long FestivalEnd = 1924992000, TwoDaysAndFiveHours = (53 * 60 + 30) * 60;

    [Station]
    static async Task The_shelves_of_the_store(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 45", "give Dovoz 3210");
        QelBazaarWindow.Instance!.catalogJson = Resources.Load<string>(QelBazaarWindow.CatalogResource)!
            .Replace($"{FestivalEnd}", $"{QelBazaarWindow.NowSec() + TwoDaysAndFiveHours}");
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

        store.Window.GoTo(QelBazaarWindow.SMore);
        await Save(tour, "empty-shelf");
        await visit.Arrange("level 20");
        await store.Click("POWER", "Lotus Lamp", "bz_sheet_go");
        await Save(tour, "not-yet");
    }

    [Station]
    static async Task Looks_on_the_stage_of_the_store(Tour tour)
    {
        var visit = await tour.EnterWorld();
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
            await store.ShowsModel();
            await Save(tour, $"look-{picture}");
            await tour.Press(Key.Escape);
        }

        await store.Press("3D", within: "Moon Sabre");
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
        QelBazaarWindow.Close();
        await tour.Seconds(3);
        await visit.OpenStore();
        await store.Click("WARDROBE");
        await store.Click("bzk__tile", 5);
        await Save(tour, "skin-pass-held");

        await store.Activate();
        await store.Click("bzs_cancel");
        await Save(tour, "skin-pass-active");
        await store.Press("CHOOSE YOUR SKIN");
        await store.Click("bzs__opt", 0);
        await Save(tour, "skin-picker");
        await store.Click("bzs_confirm");
        await Save(tour, "skin-pass-chosen");
    }

    static async Task Save(Tour tour, string picture)
    {
        await tour.Seconds(0.6);
        await tour.Save($"store/{picture}");
    }
}
