using Selvane;
using static Qel.KitElements;

namespace Qel;

/// <summary>The store: the web shop's catalogue, the wares that cost Dovoz, the starter packs, and what the player has bought.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelBazaarWindow()
    : CommerceWindow<QelBazaarWindow>("store/Qel_Bazaar", order: 33680, suppressor: "bazaar", hold: "Qel.Bazaar"), IBazaarDoor
{
    /// <summary>Tabs. 1 to 5 are the older <see cref="Shelves"/>, and each Dovoz category has one from <see cref="SDovoz"/> on.</summary>
    public const int SFeat = 0, SMore = 5, SOrders = 6, SStarter = 50;
    public const int SDovozWeb = 60, SWardrobe = 61, SPower = 62, SEssentials = 63, SDovoz = 100;

    const string GroundPainting = "forge", HeroPainting = "sarvatoda";
    const int NoSelection = -1;
    /// <summary>In a narrower root the product sheet lies over the shelf instead of beside it.</summary>
    const float SheetOverBelow = 2400;

    int tab, sel = NoSelection;
    /// <summary>The player has gone somewhere since the opening, and no late reply may take them away from there.</summary>
    bool tabTouched;
    Element gridHost = null!;

    public int Tab => tab;

    protected override bool HasMockSource => MockSource is not null;

    protected override bool MayOpen => QelStoreGate.ExternalShopAllowed && (HasMockSource || Src.WorldReady);

    /// <summary>Opens the store on the product that is this item or, failing that, holds it. False when there is none.</summary>
    public static bool OpenProduct(int sku)
    {
        if (sku < 1 || Instance is not { } store) return false;
        Open();
        if (!IsOpen) return false;
        var ware = store.wares.Find(ware => ware.src.sku == sku)
            ?? store.wares.Find(ware => ware.src.contents?.Any(content => content?.sku == sku) is true);
        store.GoTo(ware is null ? SFeat : ShelfOf(ware));
        if (ware is null) return false;
        // The tab may still be narrowed from an earlier visit, to a group that hides this product.
        if (store.ChipOf(store.tab) != GroupOfWare(ware)) store.homeChip.Remove(store.tab);
        store.sel = ware.src.id;
        return true;
    }

    bool IBazaarDoor.OpenProduct(int sku) => OpenProduct(sku);

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CURRENCY_UPDATE, WhileOpen(PaintPurse));
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], WhileOpen(RefreshIconsSoon));
        wiring.Events([EVENTS.MAIL_UPDATE, EVENTS.NEW_MAIL, EVENTS.NO_NEW_MAIL], WhileOpen(OnMailChanged));
        ListenToDovozShop(wiring);
        ListenToStarterPacks(wiring);
    }

    static Action WhileOpen(Action action) => () =>
    {
        if (IsOpen) action();
    };

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        gridHost = Piece("bz_grid");
        // Above the picker and the look, which cover the card.
        Toast = Toast.AddTo(Piece("Screen"));
        wiring.Tap(Piece("bzh_topup"), () => GoTo(SDovozWeb));
        BuildRail();
        BuildHero(wiring);
        BuildSheet(wiring);
        BuildBuying(wiring);
        BuildLook(wiring);
        BuildPicker(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        LoadCatalog();
        BuildDovoz();
        GoTo(SFeat);
        tabTouched = false;
        StartHero(wiring);
        wiring.Every(Root, 1000, TickClocks, firstAfterMs: 1000);
        CloseWithTheWorld(wiring);
        Piece("bz_screen").Classes.Add("bz-screen--on");
        QelWindowGround.Paint(Piece("bzz_paint"), GroundPainting);
        QelWindowGround.Paint(Piece("bzz_hero_art"), HeroPainting, image: 1);

        QelDovozShop.Request();
        StarterOpen();
        Mailing.Instance?.RequestMailList();
    }

    void CloseWithTheWorld(Wiring wiring)
    {
        if (QelHudSystem.Instance is not { } hud) return;
        hud.DisplayChanged += CloseUnlessReady;
        wiring.AtEnd(() => hud.DisplayChanged -= CloseUnlessReady);

        void CloseUnlessReady()
        {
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
        PlaceSheet();
    }

    protected override void Closed()
    {
        base.Closed();
        sel = NoSelection;
        CloseAsk();
        Checkout.Close();
        CloseLook();
        Piece("bz_screen").Classes.Remove("bz-screen--on");
    }

    protected override bool CloseLayer()
    {
        if (Checkout.CloseLayer()) return true;
        if (LookOpen) CloseLook();
        else if (PickerOpen) ClosePicker();
        else if (AskOpen) CloseAsk();
        else if (sel != NoSelection) Deselect();
        else return false;
        return true;
    }

    /// <summary>Turns to the top of a tab, as the player's own choice.</summary>
    void GoTo(int page)
    {
        tab = page;
        sel = NoSelection;
        tabTouched = true;
        Piece<ScrollView>("bz_grid_scroll").Offset = Piece<ScrollView>("bz_orders_scroll").Offset = default;
        PaintSoon();
    }

    protected override void Paint() => PaintWhenFree(PaintAll);

    void PaintAll()
    {
        clocks.Clear();
        PaintPurse();
        PaintChips();
        Show("bz_orders_scroll", tab == SOrders);
        Show("bz_grid_scroll", tab != SOrders);
        Piece("bz_pages").Classes.Set("bz__pages--shelf", tab is not (SFeat or SOrders or SStarter) && !SkinPassOn);
        PaintPage();
        if (!SkinPassOn && !LookOpen) turntable.Release();
        PaintSheet();
        PaintPicker();
    }

    void PaintPage()
    {
        QelWindowGround.ReleaseUnder(gridHost);
        gridHost.Clear();
        cardOf.Clear();
        shown.Clear();
        SayEmpty(null);
        switch (tab)
        {
            case SOrders:
                PaintOrders();
                break;
            case SFeat:
                PaintHome();
                PaintHero();
                break;
            case SStarter:
                PaintStarter();
                break;
            case >= SDovoz:
                PaintDovozChips();
                PaintGrid();
                break;
            default:
                PaintHomeChips();
                if (SkinPassOn) PaintSkinPass();
                else PaintGrid();
                break;
        }
    }

    /// <summary>Says in the middle of the page why there is nothing on it; null takes the line away.</summary>
    void SayEmpty(string? why)
    {
        Piece("bz_empty").Classes.Set("bz__empty--on", why is not null);
        Set("bz_empty", why ?? "");
    }

    static Element CaptionRow(string caption, int? count = null) =>
        Group("bz__caprow k-caprow",
            Group("k-dia"), Words(caption, "bz__cap k-cap"), WordsIfAny($"{count}", "bz__capn"), Group("bz__capline k-line"));
}
