/*
 * Decides what stands in the window for the current Tab and keeps it up to date while replies
 * arrive. GoTo changes the tab and asks for a paint; PaintAll then empties the page, lets
 * PaintPage fill it, and paints the product sheet and picker after it. The event handlers choose
 * between a full repaint and a small one, so that a page the player is reading is not rebuilt
 * without need. They share tabTouched, which tells whether a late reply may still move the player.
 */
using static Qel.KitElements;

namespace Qel;

// The tabs: the rail that leads to them, which page stands on each, and what arrives for them while the store is open.
public sealed partial class QelBazaarWindow
{
    /// <summary>
    /// How often TickHero is called, four times a second. Whether the hero then changes is decided
    /// in the hero itself.
    /// </summary>
    const int HeroCheckMs = 250;
    /// <summary>Icons arrive in bursts, which are taken in at once.</summary>
    const float IconBurstMs = 120;

    /// <summary>
    /// The order here is the order in the rail.
    /// </summary>
    static readonly (string Title, int Tab)[] homeTabs =
        [("DOVOZ", SDovozWeb), ("WARDROBE", SWardrobe), ("POWER", SPower), ("ESSENTIALS", SEssentials)];

    BazaarRail rail = null!;
    /// <summary>The element into which most pages are painted.</summary>
    Element gridHost = null!;
    /// <summary>The player has gone somewhere since the opening, and no late reply may take them away from there.</summary>
    bool tabTouched;
    /// <summary>The Dovoz category that the rail leads back to.</summary>
    int dovozShelf;
    /// <summary>
    /// The pending refresh, kept so that further icon events can see that one is already on its
    /// way.
    /// </summary>
    ScheduledJob? iconRefresh;

    /// <summary>
    /// One of the S constants, or SDovoz plus the index of a Dovoz category.
    /// </summary>
    public int Tab { get; private set; }

    /// <summary>
    /// The skin pass has no tab of its own: it is the wardrobe narrowed to one chip, and there just
    /// while a skin pack exists. Painting, events and the turntable all ask this before they treat
    /// the tab as a shelf.
    /// </summary>
    bool SkinPassOn => Tab == SWardrobe && shelves.ChipOf(Tab) == ShelfPage.SkinChip && StarterOffers.SkinPack is not null;

    /// <summary>
    /// The selection is an id that is looked up on the current tab, so it has a meaning just
    /// together with Tab.
    /// </summary>
    public Ware? Selected() => cards.Selection == WareCards.NoSelection ? null : shelves.Find(Tab, cards.Selection);

    /// <summary>Turns to the top of a tab, as the player's own choice.</summary>
    void GoTo(int page)
    {
        Tab = page;
        // With five categories, page 102 is remembered as shelf 2, and page 110 is held at the
        // last one, 4. Other tabs leave the number alone, so DOVOZ SHOP leads back to the category
        // seen last.
        if (page >= SDovoz) dovozShelf = Math.Min(page - SDovoz, QelDovozShop.Categories.Length - 1);
        cards.Selection = WareCards.NoSelection;
        // Opened sets this back to false after its own call, since the opening is not the player's
        // choice.
        tabTouched = true;
        Piece<ScrollView>("bz_grid_scroll").Offset = Piece<ScrollView>("bz_orders_scroll").Offset = default;
        PaintSoon();
    }

    void OpenStarterPacks()
    {
        GoTo(SStarter);
        QelStarterPacks.Request();
    }

    void OpenOrders()
    {
        GoTo(SOrders);
        RefreshWebOrders();
    }

    /// <summary>
    /// The reply may come after the player has left the purchases, and then there is nothing to
    /// repaint.
    /// </summary>
    void RefreshWebOrders() => Checkout.RefreshOrders(() =>
    {
        if (Tab == SOrders) PaintSoon();
    });

    void OpenMail() => LeaveFor(static () => Door<IMailDoor>.Window?.Open());

    /// <summary>Comes back to the purchases: only they lead elsewhere.</summary>
    protected override void ComeBack()
    {
        Open();
        // Opening can be refused, so the purchases are asked for just when the window really
        // stands open.
        if (IsOpen) OpenOrders();
    }

    protected override void Paint() => PaintWhenFree(PaintAll);

    void PaintAll()
    {
        PaintPurse();
        PaintChips();
        Show("bz_orders_scroll", Tab == SOrders);
        Show("bz_grid_scroll", Tab != SOrders);
        Piece("bz_pages").Classes.Set("bz__pages--shelf", Tab is not (SFeat or SOrders or SStarter) && !SkinPassOn);

        // The painted grounds under the host are released while their elements can still be found
        // there; after Clear they would be out of reach.
        QelWindowGround.ReleaseUnder(gridHost);
        gridHost.Clear();
        cards.Clear();
        // The page is filled before the sheet and the picker are painted. A null answer means that
        // the page has content, and anything else is shown in its place.
        var why = PaintPage();
        Piece("bz_empty").Classes.Set("bz__empty--on", why is not null);
        Set("bz_empty", why ?? "");

        // The turntable is shared by the skin pass page and the look layer, and is given up when
        // neither of them is in use.
        if (!SkinPassOn && !LookOpen) turntable!.Release();
        PaintSheet();
        picker.PaintPicker();
    }

    /// <summary>Returns what to say in the middle of the page when there is nothing on it.</summary>
    string? PaintPage()
    {
        switch (Tab)
        {
            case SOrders:
                return purchases.PaintOrders(Deliveries());
            case SFeat:
                featured.Paint(gridHost);
                hero.Paint();
                return null;
            case SStarter:
                return starter.PaintStarter(gridHost);
            case >= SDovoz:
                shelf.PaintDovozChips(gridHost, Tab);
                return shelf.PaintGrid(gridHost, Tab);
            // The home tabs and the older shelves 1 to 5 end up here. SkinPassOn has already
            // tested that SkinPack is not null, which the call below relies on.
            default:
                shelf.PaintHomeChips(gridHost, Tab);
                if (!SkinPassOn) return shelf.PaintGrid(gridHost, Tab);
                skinPass.PaintSkinPass(gridHost, StarterOffers.SkinPack!);
                return null;
        }
    }

    void PaintPurse()
    {
        Set("bz_purse_v", N(Src.Currency(DovozId)));
        WareWells.SetBg(Piece("bz_purse_ico"), static () => WareWells.CoinOf(DovozId));
    }

    void PaintChips()
    {
        var dovozTabs = Enumerable.Range(SDovoz, QelDovozShop.Categories.Length);
        // The wares of all categories are added up: shelves of 4, 0 and 7 give 11. Until the Dovoz
        // shop has answered, dots stand in for the number.
        var dovozCount = QelDovozShop.Heard ? N(dovozTabs.Sum(page => OnShelf(page).Count)) : "...";
        // Counts mails that still hold items, not the items themselves.
        var waiting = Deliveries().Count(static mail => PurchasesPage.ItemsLeft(mail) > 0);
        BazaarRail.Entry?[] entries =
        [
            new("FEATURED", null, Tab == SFeat, () => GoTo(SFeat)),
            StarterShown
                ? new("STARTER PACKS", StarterWaiting > 0 ? $"{StarterWaiting} READY" : $"{StarterOffers.StarterPacks.Count()} PACKS",
                    Tab == SStarter, OpenStarterPacks, StarterWaiting)
                : null,
            .. homeTabs.Select(home => new BazaarRail.Entry(
                home.Title, N(shelves.OnHomeShelf(home.Tab).Count), Tab == home.Tab, () => GoTo(home.Tab))),
            !QelDovozShop.Heard || QelDovozShop.Enabled
                ? new("DOVOZ SHOP", dovozCount, Tab >= SDovoz, () => GoTo(SDovoz + dovozShelf))
                : null,
            new("MY PURCHASES", null, Tab == SOrders, OpenOrders, waiting, IsDoor: true),
        ];
        // Entries that do not apply are null in the array and are dropped here. The Dovoz shop is
        // listed until it has answered that it is disabled, while the starter packs wait for their
        // answer first.
        rail.Show(entries.OfType<BazaarRail.Entry>());
    }

    /// <summary>
    /// The second argument is the reason why a ware cannot be bought on the web. Wares with a Dovoz
    /// price are not asked about, so they have none.
    /// </summary>
    void PaintSheet() => sheet.PaintSheet(Selected(), Selected() is { dovoz: < 1 } ware && !CanWeb(ware, out var why) ? why : null);

    void OnPicked()
    {
        // Picking a product counts as a choice, or the next Dovoz reply would drop the selection
        // and turn back to the featured page.
        tabTouched = true;
        PaintSheet();
    }

    /// <summary>The page of the skin pass hangs a seat of its own again.</summary>
    void OnLookClosed()
    {
        if (SkinPassOn) PaintSoon();
    }

    void TickHero()
    {
        // The hero rests while a purchase question is open or another page is in view.
        if (Tab == SFeat && !AskOpen) hero.TickHero();
    }

    void TickClocks()
    {
        hero.TickClock();
        shelf.TickClocks();
        sheet.TickClock();
    }

    void RefreshIconsSoon()
    {
        // The first event starts the wait and those after it join in: events at 0, 40 and 100 ms
        // lead to one refresh at about 120 ms.
        if (iconRefresh is not { IsRunning: true }) iconRefresh = Root.Schedule.Once(() => WareWells.RefreshIcons(Root), IconBurstMs);
    }

    /// <summary>
    /// Away from the purchases, mail changes just the number in the rail.
    /// </summary>
    void OnMailChanged()
    {
        if (Tab != SOrders)
        {
            PaintChips();
            return;
        }
        // The shop has moved on with the order that was delivered.
        if (Deliveries().Count > purchases.ListedDeliveries) RefreshWebOrders();
        PaintSoon();
    }

    void OnDovozShelf()
    {
        if (!IsOpen) return;
        // The shelves are rebuilt before the repaint, which reads its counts and wares from them.
        shelves.BuildDovoz();
        if (!tabTouched)
        {
            Tab = SFeat;
            cards.Selection = WareCards.NoSelection;
        }
        PaintSoon();
    }

    void OnStarterChanged()
    {
        if (!IsOpen) return;
        if (!tabTouched || Tab == SStarter || SkinPassOn)
        {
            PaintSoon();
            return;
        }
        PaintChips();
        PaintWhenFree(picker.PaintPicker);
    }

    void OnStarterPicks(int pack)
    {
        if (!IsOpen) return;
        if (SkinPassOn) PaintSoon();
        else if (pack == picker.PackId) PaintWhenFree(picker.PaintPicker);
    }

    void OnStarterAnswered(string verb, bool ok, string reason, string detail)
    {
        // A refusal is told even when the window has not been built. The picker exists just after
        // Build, so success is passed on under that condition.
        if (!ok) Say(QelStarterPacks.Why(reason));
        else if (IsBuilt) picker.Agreed(verb, detail);
    }

    void OnStarterPaid(List<(int item, int qty, int enchant)> items, List<(int currency, long amount)> amounts, bool mailed)
    {
        if (mailed) Say("Some rewards did not fit in your bags. They are in your mail.");
    }
}
