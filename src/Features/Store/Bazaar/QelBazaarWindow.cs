/*
 * Holds the store window together: it creates the pages and layers, wires them to each other and
 * to the game's events, and runs the opening and closing. Build makes the parts once for each
 * built window, and Opened then fills the shelves, turns to the featured page and asks the
 * services for news. Their replies come back through the handlers set up in Listen. OpenProduct is
 * the way in for callers that want a certain item, and CloseLayer takes the layers off one at a
 * time.
 */
using Selvane;

namespace Qel;

/// <summary>The store: the web shop's catalogue, the wares that cost Dovoz, the starter packs, and what the player has bought.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelBazaarWindow()
    : CommerceWindow<QelBazaarWindow>("store/Qel_Bazaar", order: 33680, suppressor: "bazaar", hold: "Qel.Bazaar"), IBazaarDoor
{
    /// <summary>
    /// Tabs. 1 to 5 are the older <see cref="WareGroups.Shelves"/>, and each Dovoz category has one from <see cref="SDovoz"/> on.
    /// </summary>
    public const int SFeat = 0, SMore = 5, SOrders = 6, SStarter = 50;
    /// <summary>
    /// SDovoz must stay the highest of the tabs, because any number from it upwards is read as a
    /// Dovoz category.
    /// </summary>
    public const int SDovozWeb = 60, SWardrobe = 61, SPower = 62, SEssentials = 63, SDovoz = 100;

    internal const string HeroPainting = "sarvatoda";
    const string GroundPainting = "forge";
    /// <summary>In a narrower root the product sheet lies over the shelf instead of beside it.</summary>
    const float SheetOverBelow = 2400;

    readonly WareShelves shelves = new();

    /// <summary>
    /// Nullable and not made anew in Build, because it outlives a rebuild of the window.
    /// </summary>
    LookTurntable? turntable;
    WareCards cards = null!;
    FeaturedPage featured = null!;
    FeaturedHero hero = null!;
    ShelfPage shelf = null!;
    StarterPage starter = null!;
    SkinPassPage skinPass = null!;
    PurchasesPage purchases = null!;
    ProductSheet sheet = null!;
    BuyQuestion ask = null!;
    PackPicker picker = null!;
    LookLayer look = null!;

    public bool AskOpen => ask.IsOpen;
    public bool LookOpen => look.IsOpen;
    /// <summary>
    /// The picker is null until the window is built, so that is tested first for callers that ask
    /// early.
    /// </summary>
    public bool PickerOpen => IsBuilt && picker.IsOpen;

    protected override bool HasMockSource => MockSource is not null;
    /// <summary>It is open everywhere, and nothing on a way would close it.</summary>
    protected override bool EndsOnTheWay => false;

    /// <summary>
    /// The gate on the external shop holds for a mock source too; a mock just replaces the test for
    /// a ready world. CloseWithTheWorld asks this again while the store is open.
    /// </summary>
    protected override bool MayOpen => QelStoreGate.ExternalShopAllowed && (HasMockSource || Src.WorldReady);

    protected override Element? MainButton => ask.MainButton;

    /// <summary>Opens the store on the product that is this item or, failing that, holds it. False when there is none.</summary>
    public static bool OpenProduct(int sku)
    {
        if (sku < 1 || Instance is not { } store) return false;
        // Opening comes first, because Opened fills the shelves searched below and turns to the
        // featured page. A GoTo made earlier would be undone by it.
        Open();
        if (!IsOpen) return false;
        // The product that is the item itself goes before a pack that merely contains it.
        var ware = store.shelves.Selling(sku) ?? store.shelves.Holding(sku);
        // When nothing is found the store stays open on the featured page, although the answer is
        // false.
        store.GoTo(ware is null ? SFeat : WareGroups.ShelfOf(ware));
        if (ware is null) return false;
        // The tab may still be narrowed from an earlier visit, to a group that hides this product.
        if (store.shelves.ChipOf(store.Tab) != WareGroups.GroupOfWare(ware)) store.shelves.Narrow(store.Tab, "");
        // Set after GoTo, which clears the selection.
        store.cards.Selection = ware.src.id;
        return true;
    }

    bool IBazaarDoor.OpenProduct(int sku) => OpenProduct(sku);

    protected override void Listen(Wiring wiring)
    {
        // The game's events go through WhileOpen, while the services' handlers are added directly
        // and decide for themselves what to do when the store is closed. Those are removed one by
        // one in AtEnd, as the services outlive the window.
        wiring.Event(EVENTS.CURRENCY_UPDATE, WhileOpen(PaintPurse));
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], WhileOpen(RefreshIconsSoon));
        wiring.Events([EVENTS.MAIL_UPDATE, EVENTS.NEW_MAIL, EVENTS.NO_NEW_MAIL], WhileOpen(OnMailChanged));
        QelDovozShop.ShelfChanged += OnDovozShelf;
        QelStarterPacks.Changed += OnStarterChanged;
        QelStarterPacks.PicksArrived += OnStarterPicks;
        QelStarterPacks.Answered += OnStarterAnswered;
        QelStarterPacks.Paid += OnStarterPaid;
        wiring.AtEnd(() =>
        {
            QelDovozShop.ShelfChanged -= OnDovozShelf;
            QelStarterPacks.Changed -= OnStarterChanged;
            QelStarterPacks.PicksArrived -= OnStarterPicks;
            QelStarterPacks.Answered -= OnStarterAnswered;
            QelStarterPacks.Paid -= OnStarterPaid;
        });
    }

    static Action WhileOpen(Action action) => () =>
    {
        // Tested when the event comes, not when it is wired.
        if (IsOpen) action();
    };

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        // Above the picker and the look, which cover the card.
        Toast = Toast.AddTo(Piece("Screen"));
        // A window that is built anew keeps its stage.
        turntable ??= new(Object);
        // The order from here on matters, since parts are handed to each other as they are made:
        // Checkout before purchases, look before picker and sheet, cards before sheet, hero and
        // shelf, picker before starter and skinPass. A part moved above one it needs would get
        // null, or one from the former build.
        Checkout = new(this, Piece("bz_screen"));
        ask = new(wiring, Piece("bz_ask"));
        look = new(wiring, Piece("bzv_layer"), turntable, AskBuy, closed: OnLookClosed);
        picker = new(wiring, Piece("bzs_dim"), Confirm, look.OpenSkin);

        cards = new(picked: OnPicked);
        sheet = new(wiring, Piece("bz_sheet"), cards.Deselect, look.OpenLook, AskBuy);
        hero = new(wiring, Piece("bz_hero"), shelves, cards.Select, AskBuy);
        featured = new(shelves, cards, AskBuy, () => GoTo(SStarter));
        shelf = new(shelves, cards, GoTo, AskBuy, look.OpenLook);
        starter = new(new PackCard(shelves, picker, BuyPass));
        skinPass = new(shelves, picker, look, turntable, BuyPass, PaintSoon);
        purchases = new(Piece("bz_orders"), OpenMail, Checkout.Resume);
        rail = new(Piece("bz_chips"));
        gridHost = Piece("bz_grid");
        wiring.Tap(Piece("bzh_topup"), () => GoTo(SDovozWeb));
    }

    protected override void Opened(Wiring wiring)
    {
        // Both kinds of shelf are filled before GoTo asks for a paint, so the first paint has
        // wares and counts to show.
        shelves.LoadCatalog(catalogJson);
        shelves.BuildDovoz();
        GoTo(SFeat);
        // GoTo has just marked the tab as chosen by the player. Taking that back lets the first
        // replies repaint freely and keep the featured page in front.
        tabTouched = false;
        hero.Start();
        wiring.Every(Root, HeroCheckMs, TickHero);
        wiring.Every(Root, 1000, TickClocks, firstAfterMs: 1000);
        CloseWithTheWorld(wiring);
        Piece("bz_screen").Classes.Add("bz-screen--on");
        QelWindowGround.PaintBehind(Piece("bzz_paint"), GroundPainting);

        skinPass.Start();
        // The requests come last, when the window is already set up to take in their replies. The
        // store shows what it has until then.
        QelDovozShop.Request();
        if (!HasMockSource) QelStarterPacks.Request();
        Mailing.Instance?.RequestMailList();
    }

    void CloseWithTheWorld(Wiring wiring)
    {
        // Without a HUD there is nothing to listen to, and the store does not close by itself when
        // the world goes.
        if (QelHudSystem.Instance is not { } hud) return;
        hud.DisplayChanged += CloseUnlessReady;
        wiring.AtEnd(() => hud.DisplayChanged -= CloseUnlessReady);

        void CloseUnlessReady()
        {
            // Each display change asks MayOpen anew, so a closed gate ends the visit as well as a
            // world that is no longer ready.
            if (!MayOpen) Close();
        }
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        Arrive(50, Piece("bz_chips"), Piece("bz_pages"));
    }

    protected override void Dock()
    {
        base.Dock();
        // A width of 0, as before the first layout, does not count as narrow. At 2399 the sheet
        // lies over the shelf, at 2400 beside it.
        var isNarrow = Root.Box.Width is > 0 and < SheetOverBelow;
        Piece("bz_sheet").Classes.Set("bz__sheet--over", isNarrow);
        Card!.Classes.Set("rw--narrow", isNarrow);
    }

    protected override void Closed()
    {
        base.Closed();
        // The selection and open layers are cleared here, so that the next opening does not start
        // with a question or look from this visit.
        cards.Selection = WareCards.NoSelection;
        ask.CloseAsk();
        Checkout.PutAway();
        look.CloseLook();
        Piece("bz_screen").Classes.Remove("bz-screen--on");
    }

    /// <summary>
    /// Takes off one layer a call, beginning with the checkout and ending with the product
    /// selection. False means that nothing was left to take off, so the caller can go on to the
    /// window itself.
    /// </summary>
    protected override bool CloseLayer()
    {
        if (Checkout.CloseLayer()) return true;
        if (LookOpen) look.CloseLook();
        else if (PickerOpen) picker.ClosePicker();
        else if (AskOpen) ask.CloseAsk();
        else if (cards.Selection != WareCards.NoSelection) cards.Deselect();
        else return false;
        return true;
    }
}
