/*
 * Plays through the bazaar window in a running game: browsing, buying, starter packs, the 3D look,
 * and the purchases page that leads on to the mail. A test body runs inside Visit.ToTheWorld,
 * prepares the player with Arrange, and drives the window through a Bazaar wrapper that clicks by
 * label or element name and reads texts by name or class. The realm answers on its own time, so
 * results that depend on it are awaited with Until before they are asserted. Several tests also
 * set static state such as the catalogue text, the mock source or the Dovoz list, and do so before
 * the step that reads it.
 */
using Qel;
using Selvane;

namespace Tests.Store;

public class BazaarTests
{
    /// <summary>
    /// Skus, not product ids. Tests with a made-up catalogue reuse Boots so that their product
    /// stands on an item the game knows.
    /// </summary>
    const int Boots = 1106, Regalia = 23011;

    /// <summary>
    /// Counts item entries over all letters, not letters: one letter holding two entries of that
    /// name gives 2. Entries without an item are passed over.
    /// </summary>
    static int Mailed(Visit visit, string name) => visit.Letters.SelectMany(letter => letter.items).Count(one => one.item?.name == name);

    /// <summary>
    /// Level 20 lies under the web shop's level 30, so an ordinary ware ends in a question, while a
    /// pass still reaches the checkout and a Dovoz ware can be paid for from the purse.
    /// </summary>
    [Fact]
    public void Below_the_level_of_the_web_shop_only_passes_and_Dovoz_wares_are_sold() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 20", "give Dovoz 100");
        var store = await visit.OpenStore();
        await store.Click("POWER", "Lotus Lamp", "bz_sheet_go");
        Assert.Equal(("NOT YET", "The Bazaar opens at level 30."), (store.Text("bz_ask_t"), store.Text("bz_sheet_note")));
        Assert.False(store["bz_ask_go"].IsShown || store.Window.Checkout.IsOpen);

        // The question has to be dismissed with bz_ask_no before the next shelf is clicked.
        await store.Click("bz_ask_no", "ESSENTIALS", "Crafting Pass II", "bz_sheet_go");
        Assert.Equal(("Crafting Pass II", true), (store.Text("bz_sheet_name"), store.Window.Checkout.IsOpen));

        await store.Click("qelsc_x", "DOVOZ SHOP", "CONSUMABLES", "Great Amrita");
        Assert.Equal(("", false), (store.Text("bz_sheet_note"), store["bz_sheet_go"].Classes.Has("bz__b--off")));
        Assert.DoesNotContain("In your in-game mail", store.Texts("bz__factv"));
        await store.Click("bz_sheet_go");
        await visit.Game.Seconds(0.6);
        await store.Click("qelsc_primary");
        // The purse started at 100 Dovoz, so 88 left means the one Great Amrita cost 12.
        Assert.Equal((1, "88"), (visit.CountOf("Great Amrita"), store.Text("bz_purse_v")));

        await visit.Arrange("level 45");
        await store.Click("qelsc_x", "POWER");
        // BUY on the card itself goes straight to the checkout, without selecting the ware; hence
        // the check that nothing is selected.
        await store.Press("BUY", within: "Lotus Lamp");
        Assert.True(store.Window.Checkout.IsOpen && store.Window.Selected() is null);
        // Guards the whole setup: the site the client talks to must be on this machine, so that no
        // test purchase leaves it.
        Assert.True(new Uri(GameSite.Home).IsLoopback);
    });

    /// <summary>
    /// Buys a costume and a starter pass through the browser, then follows both into the mail. Only
    /// the first purchase signs in; the second relies on the sign-in still holding.
    /// </summary>
    [Fact]
    public void What_is_bought_on_the_web_costs_what_the_store_said_and_is_followed_into_the_mail() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45");
        var store = await visit.OpenStore();
        var till = new Till(visit, store);
        await store.Click("WARDROBE", "Festival Regalia", "bz_sheet_go");
        await till.SignIn();
        await till.PayInTheBrowser();
        await store.Click("STARTER PACKS");
        await store.Press("BUY PASS", within: "Starter Pack I");
        await till.PayInTheBrowser();
        // Both deliveries are awaited here, since paying returns before the letters are known to
        // have arrived.
        await visit.Game.Until(() => Mailed(visit, "Festival Regalia") == 1 && Mailed(visit, "Starter Pass I") == 1);

        await store.Click("MY PURCHASES");
        await visit.Game.Until(() => store.Texts("bz__pip") is ["DELIVERED BY MAIL", "DELIVERED BY MAIL", "DELIVERED", "DELIVERED"]);
        // Newest first: the pack was bought last and its price leads, followed by the 1500 of the
        // regalia.
        Assert.Equal([QelStarterPacks.Find(1)!.price, 1500f], QelShopCheckout.LastOrders!.Select(order => order.total));
        await store.Press("OPEN MAIL");
        Assert.True(QelMailWindow.IsOpen && !QelBazaarWindow.IsOpen);
        // Opening the mail puts the bazaar away, and Escape has to bring it back with the
        // purchases page still on it, or the second OPEN MAIL below would have no button to press.
        await visit.Game.Press(Key.Escape);
        Assert.True(!QelMailWindow.IsOpen && QelBazaarWindow.IsOpen);
        await store.Press("OPEN MAIL");
    });

    /// <summary>
    /// When the shop site answers Forbidden, the checkout closes and the product's own url is the
    /// fallback. It is handed to the browser for the https address; for the file address nothing
    /// may be opened, so LastOpened stays null.
    /// </summary>
    [Theory]
    [InlineData("https://shop.example/crate", true), InlineData("file:///bin/sh", false)]
    public void A_shop_that_refuses_gives_way_to_the_page_of_the_product_if_that_is_on_the_web(string url, bool opens) =>
        Visit.ToTheWorld(async visit =>
        {
            // Two dollar signs make double braces the placeholders, so the single braces remain
            // plain JSON.
            QelBazaarWindow.Instance!.catalogJson = $$"""{ "products": [ { "id": 1, "sku": {{Boots}}, "name": "Crate", "url": "{{url}}" } ] }""";
            await visit.Arrange("level 45");
            var store = await visit.OpenStore();
            // With a token already set the test meets the refusal without going through a sign-in
            // first.
            QelShopCheckout.SetToken("any");
            GameServers.OwnRealm!.Site.Troubles.FailsWith = System.Net.HttpStatusCode.Forbidden;
            await store.Click("ESSENTIALS", "Crate", "bz_sheet_go");
            await visit.Game.Until(() => !store.Window.Checkout.IsOpen);
            Assert.Equal(opens ? url : null, Browser.LastOpened);
        });

    /// <summary>
    /// The SKIN PASS chip narrows the wardrobe and is left on when the window closes. OpenProduct
    /// must still show the regalia, which that filter would otherwise keep out of the list.
    /// </summary>
    [Fact]
    public void A_product_that_was_asked_for_is_not_hidden_by_the_chip_of_an_earlier_visit() => Visit.ToTheWorld(async visit =>
    {
        var store = await visit.OpenStore();
        await store.Click("WARDROBE", "SKIN PASS", "bz_x");
        Assert.True(QelBazaarWindow.OpenProduct(Regalia));
        await store.Settle();
        Assert.Contains("Festival Regalia", store.Texts("bz__name"));
    });

    /// <summary>
    /// Long lists must not push the buy button out of reach: the clicks on bz_sheet_go are the real
    /// test, once under a sheet with 50 contents and once beside a shelf of 400 wares.
    /// </summary>
    [Fact]
    public void Fifty_contents_and_four_hundred_Dovoz_wares_leave_BUY_within_reach() => Visit.ToTheWorld(async visit =>
    {
        var crate = new QelBazaarWindow.CatalogProduct
        {
            id = 1, sku = Boots, name = "Crate", php = 10,
            contents = [.. Enumerable.Range(1, 50).Select(place => new QelBazaarWindow.CatalogContent { name = $"Thing {place}", sku = place })],
        };
        QelBazaarWindow.Instance!.catalogJson = Json.Write(new QelBazaarWindow.CatalogDoc { products = [crate] });
        var store = await visit.OpenStore();
        await store.Click("ESSENTIALS", "Crate", "bz_sheet_go");
        Assert.Equal((50, true), (store.Texts("bz__inn").Length, store.Window.AskOpen));

        // The ids run from 900001 to 900400 and have no item name to show, so the first is found
        // by its number, as #900001.
        QelDovozShop.Mock(Enumerable.Range(900_001, 400).Select(item => new QelDovozShop.Line(item, 5, "equipment")));
        await store.Click("bz_ask_no", "DOVOZ SHOP", "#900001", "bz_sheet_go");
        Assert.Equal((400, true), (store.Texts("bz__name").Length, store.Window.Checkout.IsOpen));
    });

    /// <summary>
    /// OpenProduct is called before the realm has sent its Dovoz list or starter book. Both answers
    /// refresh the store afterwards, and neither may drop the tab or the selected product.
    /// </summary>
    [Fact]
    public void A_product_that_was_asked_for_stays_when_the_realm_answers_late() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        Assert.True(QelBazaarWindow.OpenProduct(Boots));
        // Proves the order this test depends on; had the list been heard already, nothing would
        // arrive late.
        Assert.False(QelDovozShop.Heard);
        var store = new Bazaar(visit);
        // BookRev is below zero until the starter book has come, so this waits for both answers
        // and not just the first.
        await visit.Game.Until(() => QelDovozShop.Heard && QelStarterPacks.BookRev >= 0);
        await store.Settle();
        Assert.Equal((QelBazaarWindow.SPower, "Arms of the Lamplit Watch"), (store.Window.Tab, store.Text("bz_sheet_name")));
        Assert.Contains("Boots of the Long Road", store.Texts("bz__inn"));

        await store.Click("MY PURCHASES");
        // A fresh Dovoz list must not pull the player off the purchases page either.
        QelDovozShop.Mock([]);
        Assert.Equal(QelBazaarWindow.SOrders, store.Window.Tab);
        // An unknown sku is reported with false and leaves the store on the featured tab, not on
        // the page that was open.
        Assert.False(QelBazaarWindow.OpenProduct(999_999));
        Assert.Equal(QelBazaarWindow.SFeat, store.Window.Tab);
    });

    /// <summary>
    /// The line under the sheet belongs to whichever ware is selected. After the switch to the
    /// Ember Blade the text is compared whole, so a leftover countdown of the regalia would make
    /// the wait fail.
    /// </summary>
    [Fact]
    public void The_sheet_counts_down_for_the_selected_ware_alone() => Visit.ToTheWorld(async visit =>
    {
        Visit.EndTheFestivalSaleIn(TimeSpan.FromHours(1));
        var store = await visit.OpenStore();
        await store.Click("Festival Regalia");
        // Only the start is compared, because the time that follows keeps changing.
        await visit.Game.Until(() => store.Text("bz_sheet_ends").StartsWith("Festival price.\nEnds in "));
        await store.Click("WARDROBE", "Festival Regalia", "Ember Blade");
        await visit.Game.Until(() => store.Text("bz_sheet_ends") == "The smith made forty.\nOnly 7 left");
    });

    /// <summary>
    /// A click needs its press and its release on the same card. The list is replaced between the
    /// two, with two frames for the window to take it in, and the regalia must still end up
    /// selected and in the same place.
    /// </summary>
    [Fact]
    public void A_reply_between_press_and_release_does_not_take_the_click() => Visit.ToTheWorld(async visit =>
    {
        var store = await visit.OpenStore();
        await store.Click("WARDROBE");
        var place = store["Festival Regalia"].Place;
        await visit.Game.PointAt(store["Festival Regalia"], InputKind.PointerDown);
        QelDovozShop.Mock([]);
        await visit.Game.Frames(2);
        await visit.LetGo();
        await visit.Game.Seconds(0.2);
        Assert.Equal((Regalia, place), (store.Window.Selected()?.src.sku, store["Festival Regalia"].Place));
        // The 0 on the rail shows that the empty list did arrive; without it the test could pass
        // with no update at all.
        Assert.Contains("0", store["DOVOZ SHOP"].FindAll<Label>().Select(label => label.Text));
    });

    /// <summary>
    /// Tab moves the focus from DOVOZ to the next rail entry. A parcel then arrives and changes a
    /// number on the rail, and Return must still act on the entry that had the focus, the wardrobe.
    /// </summary>
    [Fact]
    public void The_rail_is_walked_with_the_keys_whatever_arrives_meanwhile() => Visit.ToTheWorld(async visit =>
    {
        var store = await visit.OpenStore();
        await store.Click("DOVOZ");
        await visit.Game.Press(Key.Tab);
        visit.InRealm(world => world.Ledger.Deal().Send(visit.Guest, Realm.WebShop.Parcel, world.Ledger.Make("Lotus Lamp")).Close());
        // Waits until the rail shows the parcel, so that Return is pressed after the update and
        // not before it.
        await visit.Game.Until(() => store.Texts("bz__chipn") is ["1"]);
        await visit.Game.Press(Key.Return);
        Assert.Equal(QelBazaarWindow.SWardrobe, store.Window.Tab);
    });

    /// <summary>
    /// Covers both kinds of starter reward: gifts that go straight into the bag on CLAIM, and a
    /// weapon that is chosen in the picker and comes by mail.
    /// </summary>
    [Fact]
    public void Gifts_are_claimed_and_the_weapon_of_a_pack_is_followed_into_the_mail() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 25", "give Starter Pass I");
        var store = await visit.OpenStore();
        Assert.Contains("3 READY", store.Texts("bzz__ris"));
        await store.Click("STARTER PACKS");
        var before = visit.CountOf("Small Amrita");
        await store.Press("CLAIM");
        Assert.Equal(before + 20, visit.CountOf("Small Amrita"));

        await store.Activate("Starter Pack I");
        // Nothing is picked yet, so there is nothing to confirm. The click on the first option is
        // what enables the button.
        Assert.False(store["bzs_confirm"].Enabled);
        await store.Click("bzs__opt", 0);
        await store.Click("bzs_confirm");
        Assert.False(store.Window.PickerOpen);
        Assert.Contains("Active · next reward at Lv 30", store.Texts("bzs__reqs"));

        await store.Click("MY PURCHASES");
        // The claimed gifts are not listed as purchases; the chosen weapon is the single row.
        Assert.Equal(["Forbidden Sword"], store.Texts("bz__ordn"));
        await store.Press("OPEN MAIL");
        Assert.True(QelMailWindow.IsOpen && !QelBazaarWindow.IsOpen);
        Assert.Equal(1, Mailed(visit, "Forbidden Sword"));
    });

    /// <summary>
    /// Follows one price label through the life of a pass: Active once the pass is used, then the
    /// name of the skin picked.
    /// </summary>
    [Fact]
    public void The_page_of_the_skin_pass_knows_what_fits_and_follows_the_pass_to_the_pick() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Starlight Skin Pass");
        var store = await visit.OpenStore();
        await store.Click("WARDROBE", "SKIN PASS");
        // Tiles are marked as fitting some time after the page opens, so the mark is awaited
        // before the pass is used.
        await visit.Game.Until(() => store.Window.Root.FindByClass("bzk__tile--fit") is not null);
        await store.Activate();
        Assert.Equal(["Active"], store.Texts("bzk__price"));
        await store.Click("bzs__opt", 0);
        await store.Click("bzs_confirm");
        // The mailed item carries a [SKIN] prefix that the page leaves out of its label.
        await visit.Game.Until(() => Mailed(visit, "[SKIN] Starlight Sword") == 1);
        Assert.Equal(["Yours: Starlight Sword"], store.Texts("bzk__price"));
    });

    /// <summary>
    /// With the pack's own price at 0 the page has to take the amount from elsewhere and still show
    /// PHP 1,499. Single fails the test if more than one pack has an enchant of 0.
    /// </summary>
    [Fact]
    public void A_skin_pass_without_a_price_shows_what_it_is_sold_for() => Visit.ToTheWorld(async visit =>
    {
        var store = await visit.OpenStore();
        QelStarterPacks.Packs.Single(pack => pack.enchant == 0).price = 0;
        await store.Click("WARDROBE", "SKIN PASS");
        Assert.Equal(["PHP 1,499"], store.Texts("bzk__price"));
    });

    /// <summary>
    /// Stacks layers on the store and takes them off with Escape. Each pair of states holds the
    /// layer that should close and the one beneath it, so (false, true) means exactly one step
    /// back.
    /// </summary>
    [Fact]
    public void Escape_closes_one_layer_at_a_time_and_nothing_stays_behind() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45", "give Starlight Skin Pass");
        // Noted before the store opens and compared at the very end, to catch a window ground that
        // is left shown.
        var grounds = QelWindowGround.Shown;
        var store = await visit.OpenStore();
        var window = store.Window;
        await store.Click("WARDROBE", "SKIN PASS");
        await store.Activate();
        await store.Click("bzs__opt", 0);
        await store.Click("bzs_view");
        await Escape(() => (window.LookOpen, window.PickerOpen), (false, true));
        await Escape(() => (window.PickerOpen, QelBazaarWindow.IsOpen), (false, true));
        // With the look and the picker gone, the pass page must have its own model on the stage
        // again.
        await store.ShowsModel();

        await store.Click("ALL", "Festival Regalia", "bzv_sheetgo");
        await store.ShowsModel();
        await store.Press("BUY", within: "bzv_layer");
        // Buying from the look replaces it with the checkout instead of stacking one on the other.
        Assert.True(window.Checkout.IsOpen && !window.LookOpen);
        await visit.Game.Until(() => window.Root.Find("qelsc_password") is not null);
        // Takes the keyboard away from the password field, so that Escape is tried on the checkout
        // and not on a field being typed in.
        KeyboardFocus.Element?.Blur();
        await Escape(() => (window.Checkout.IsOpen, window.Selected() is not null), (false, true));
        // Makes the same buy button end in a question, so the question layer can be tested over
        // the same sheet.
        window.webshopUrl = "";
        await store.Click("bz_sheet_go");
        Assert.Equal("No shop address is set on this client.", store.Text("bz_ask_s"));
        await Escape(() => (window.AskOpen, window.Selected() is not null), (false, true));
        await Escape(() => (window.Selected() is not null, QelBazaarWindow.IsOpen), (false, true));

        await store.Click("SKIN PASS");
        // Here both values are false: the last Escape closes the store, and the item stage must be
        // switched off along with it.
        await Escape(() => (QelBazaarWindow.IsOpen, window.Get<QelItemStage>()!.Enabled), (false, false));
        await visit.Game.Until(() => QelWindowGround.Shown == grounds);

        // Settles after the key press before reading the state; expected is passed as a value but
        // state as a function, as it must be read after the press.
        async Task Escape(Func<(bool, bool)> state, (bool, bool) expected)
        {
            await visit.Game.Press(Key.Escape);
            await store.Settle();
            Assert.Equal(expected, state());
        }
    });

    [Fact]
    public void A_drag_turns_the_model_and_only_a_click_beside_the_card_closes_the_look() => Visit.ToTheWorld(async visit =>
    {
        var store = await visit.OpenStore();
        await store.Click("WARDROBE");
        await store.Press("3D", within: "Temple Lion's Bell");
        await store.ShowsModel();
        var stage = store.Window.Get<QelItemStage>()!;
        // The stage's layer tells the model on show from other animated objects in the world.
        var lion = Scenes.FindComponents<VATPlayer>().First(player => player.Object.Layer == stage.stageLayer).Object;
        // Stops the idle turning, so that any change of heading comes from the drag.
        stage.spinSpeed = 0;
        var heading = lion.Rotation * Vector3.Forward;
        await visit.Game.Drag(new Vector2(Screen.Width * 0.3f, Screen.Height / 2f), new(Screen.Width * 0.4f, Screen.Height / 2f));
        // The distance between two unit vectors: 0.5 is a turn of about 29 degrees.
        Assert.True((lion.Rotation * Vector3.Forward - heading).Length > 0.5f);

        // A click on the name lands on the card and must leave the look open; the corner at 5, 5
        // lies beside the card and closes it.
        await store.Click("bzv__name", 0);
        Assert.True(store.Window.LookOpen);
        await visit.ClickAt(new(5, 5));
        Assert.False(store.Window.LookOpen || stage.Enabled);
    });

    /// <summary>
    /// The store has to let go of what it shows when its ground is taken away, first the pack under
    /// an open picker, then the world under the window.
    /// </summary>
    [Fact]
    public void A_pack_that_vanishes_closes_its_picker_and_the_store_goes_with_the_world() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Starter Pass I");
        var store = await visit.OpenStore();
        await store.Click("STARTER PACKS");
        await store.Activate("Starter Pack I");
        // Sends a book with no packs under the revision the client already holds, so the packs
        // must go even though the number has not moved.
        await visit.Hear("qelStarter.book", new() { ["bookRev"] = QelStarterPacks.BookRev, ["packN"] = 0 });
        await store.Settle();
        Assert.Equal((false, "Starter packs open soon."), (store.Window.PickerOpen, store.Text("bz_empty")));

        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_SCENE_START);
        await visit.Game.Until(() => !QelBazaarWindow.IsOpen);
    });

    /// <summary>
    /// Stands in for a client that does not know everything yet: the level is -1, which the store
    /// reports as not known, and icons are withheld until HasIcons is set.
    /// </summary>
    sealed class SlowSource : QelBazaarWindow.SelvaneSource
    {
        public bool HasIcons { get; set; }
        public override int Level => -1;
        public override Picture? ItemIcon(SelvaneInventoryItem? item) => HasIcons ? base.ItemIcon(item) : null;
    }

    /// <summary>
    /// The source is set before the window opens, so the first build of the cards already goes
    /// without icons and level.
    /// </summary>
    static void WithSlowSource(Func<Visit, Bazaar, SlowSource, Task> body) => Visit.ToTheWorld(async visit =>
    {
        var source = new SlowSource();
        QelBazaarWindow.MockSource = source;
        QelBazaarWindow.Open();
        await body(visit, new(visit), source);
    });

    /// <summary>
    /// The icon element is taken from the card before the icons arrive. Since that same element
    /// must lose its empty mark, a store that rebuilt its cards would fail here.
    /// </summary>
    [Fact]
    public void Late_icons_are_put_into_the_cards_that_stand() => WithSlowSource(async (visit, store, source) =>
    {
        await store.Click("POWER");
        var icon = store["Lotus Lamp"].FindByClass("bz__ico--none")!;
        var lamp = store.Window.OnShelf(store.Window.Tab).Single(ware => ware.src.name == "Lotus Lamp").item!;
        // Waits until the real icon is usable, so that from here on only the slow source is
        // holding it back.
        await visit.Game.Until(() => LateIcon.Usable(lamp.Icon) is not null);
        source.HasIcons = true;
        SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_ICON_UPDATE);
        await visit.Game.Until(() => !icon.Classes.Has("bz__ico--none"));
        Assert.True(icon.IsShown);
    });

    /// <summary>
    /// The unknown level turns the purchase into a question. While it is open the featured ware
    /// must stay put, so the hero is compared again after six seconds.
    /// </summary>
    [Fact]
    public void The_featured_wares_take_turns_except_behind_a_question() => WithSlowSource(async (visit, store, _) =>
    {
        await visit.Game.Until(() => store.Text("bz_hero_name") == "Festival Regalia");
        store.Window.DebugBuy(0);
        Assert.Equal("Your level is not known yet.", store.Text("bz_ask_s"));
        await visit.Game.Seconds(6);
        Assert.Equal("Festival Regalia", store.Text("bz_hero_name"));
    });

    [Fact]
    public void A_pack_names_the_pieces_of_a_set_once_and_offers_its_gear_on_a_second_tab() => WithSlowSource(async (_, store, _) =>
    {
        await store.Settle();
        // Supplies the level the slow source does not give; the tag BEST FOR LV 45 depends on it.
        store.Window.DebugStarter(level: 45, picker: true);
        Assert.Equal(
            "+13 Forbidden weapon you choose  ·  Forbidden Sun Set (Sun Helm, Sun Cuirass, Sun Trousers, Sun Gloves, Sun Boots, Sun Belt)  ·  "
            + "Forbidden Sun Accessory Set (Sun Ring, Sun Necklace, Sun Earring, Sun Bracelet)  ·  GM Pet (EXP +50%)  ·  5,000,000 Verida",
            PackCard.PackSummary(QelStarterPacks.Find(2)!));
        await store.Click("bzs__opt", 0);
        // The 6 matches the pieces of the armour set in the summary, from helm to belt; the weapon
        // and the four accessories are not counted.
        await store.Click("GEAR (6)");
        Assert.Equal(("FORBIDDEN SUN HELM", false), (store.Texts("bzs__optn")[0], store["bzs_confirm"].Enabled));
        Assert.Equal(["ACTIVE", "BEST FOR LV 45", "PASS IN YOUR BAG"], store.Texts("bzs__tag"));
    });

    /// <summary>
    /// Compares the skins drawn on the stage's layer: the robe must be among them, and the torso,
    /// legs and feet of the player's own outfit must not, or they would show through the costume.
    /// </summary>
    [Fact]
    public void A_costume_is_tried_on_in_place_of_the_own_clothes() => WithSlowSource(async (visit, store, _) =>
    {
        await visit.TakeATribesBody();
        store.Window.DebugLook(Regalia);
        await store.ShowsModel();
        var layer = store.Window.Get<QelItemStage>()!.stageLayer;
        var worn = Scenes.FindComponents<SkinRenderer>().Where(skin => skin.Object.Layer == layer).Select(skin => skin.Object.Name).ToArray();
        Assert.Contains("Apparel_FestivalRobe_Hips_Robe", worn);
        Assert.Empty(worn.Intersect(["Torso_Wayfarer", "Hips_Breeches", "Feet_Boots"]));
    });

    /// <summary>
    /// Feeds in an empty document, a null, a text cut off in the middle, and a product with markup
    /// in its name, a null category and hollow contents. None may keep a page from opening.
    /// </summary>
    [Theory]
    [InlineData("{}"), InlineData("null"), InlineData("""{ "products": [ { "id": 1, "na""")]
    [InlineData("""{ "products": [ { "id": 1, "sku": 987654, "name": "<b>Odd", "featured": true, "cats": [null], "contents": [null, {}] } ] }""")]
    public void Every_page_stands_whatever_the_catalogue_holds(string catalogue) => Visit.ToTheWorld(async visit =>
    {
        visit.Game.Expect("the catalogue did not parse");
        QelBazaarWindow.Instance!.catalogJson = catalogue;
        var store = await visit.OpenStore();
        // The result is ignored on purpose of the cases: only the last catalogue holds this sku,
        // and the others must merely survive being asked.
        QelBazaarWindow.OpenProduct(987654);
        await store.Click("STARTER PACKS", "DOVOZ", "WARDROBE", "POWER");
        Assert.Equal("Nothing on this shelf yet.", store.Text("bz_empty"));
        await store.Click("ESSENTIALS");
        // The passes head this shelf without the catalogue's help; only the first two names are
        // compared, so further wares may follow.
        Assert.Equal(["Crafting Pass II", "Crafting Pass I"], store.Texts("bz__name")[..2]);
    });

    /// <summary>
    /// Two letters come from a player, and only the one whose subject reads like a purchase gets a
    /// row. It is marked TAKEN, and its size tag must appear as plain characters instead of
    /// enlarging the text.
    /// </summary>
    [Fact]
    public void A_letter_that_poses_as_a_delivery_is_shown_as_it_was_written() => Visit.ToTheWorld(async visit =>
    {
        const string Subject = "item shop purchase <size=400>!";
        var store = await visit.OpenStore();
        await store.Click("MY PURCHASES");
        visit.InRealm(world => world.Ledger.Deal().Send(visit.Guest, new("Ana", Subject)).Send(visit.Guest, new("Ana", "Lamps")).Close());
        await visit.Game.Until(() => store.Texts("bz__pip") is ["TAKEN"]);
        Assert.Equal(Subject, store.Window.Root.FindByClass<Label>("bz__ordn")!.ShownText);
    });
}
