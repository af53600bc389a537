/*
 * Runs the patronage window: it listens to QelPatronState, builds the objects that draw the pages,
 * and paints the page in view. Listen ties the state's events to handlers, most of which end in
 * PaintSoon. Build creates the page objects that Opened, Paint and ShowPage rely on. While the
 * window is open, FollowClock runs each second and StepSheen every 33 ms. The field page decides
 * which page object Paint calls and whether the chest ticks.
 */
namespace Qel;

/// <summary>The player's patronage: what the tiers give, what their chests hold, and the passes that begin a month.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelPatronWindow()
    : GameWindow<QelPatronWindow>("patron/Qel_Patron", order: 33700, suppressor: "patron", hold: "Qel.Patron"), IPatronDoor
{
    const string Me = "me", Chests = "chest", More = "more";
    const float SheenStepMs = 33, SheenEvery = 3.6f, SheenSeconds = 1.1f;

    static readonly string[] pageKeys = [Me, Chests, More];

    /// <summary>
    /// Null until Build fills them, so nothing may paint or switch pages on an open window before
    /// that.
    /// </summary>
    PatronHero hero = null!;
    TierCards tiers = null!;
    ChestPage chests = null!;
    BenefitsPage benefits = null!;
    PassButtons passes = null!;
    /// <summary>
    /// Kept in the order of pageKeys, because StepSheen pairs the two by index.
    /// </summary>
    Element[] sheens = [];
    /// <summary>It opens again on the page on which it was closed.</summary>
    string page = Me;
    float sheenT;

    public static bool HoldsPatronage => QelPatronState.Holds;
    public static int HeldTier => QelPatronState.HeldTier;

    protected override string Tag => "[Qel Patron]";
    protected override string DuplicateWarning => $"{Tag} duplicate patronage window retired; the first remains authoritative.";

    public static void OpenChests()
    {
        // Opening comes first, since ShowPage on a closed window only remembers the page. Without
        // an instance nothing more happens.
        Open();
        Instance?.ShowPage(Chests);
    }

    protected override void Listen(Wiring wiring)
    {
        QelMailWindow.IsVip = static () => HoldsPatronage;
        QelPatronState.OnChanged += PaintSoon;
        QelPatronState.OnManifest += PaintSoon;
        QelPatronState.OnResult += OnResult;
        QelPatronState.OnChest += OnChest;
        QelPatronState.OnUpgradeDeclined += ClearReceipt;
        // Each event tied above needs its counterpart here, or QelPatronState would go on calling
        // a window that has ended.
        wiring.AtEnd(() =>
        {
            QelPatronState.OnChanged -= PaintSoon;
            QelPatronState.OnManifest -= PaintSoon;
            QelPatronState.OnResult -= OnResult;
            QelPatronState.OnChest -= OnChest;
            QelPatronState.OnUpgradeDeclined -= ClearReceipt;
        });
    }

    protected override void Build(Wiring wiring)
    {
        foreach (var key in pageKeys) wiring.Tap(Need($"pt_nav_{key}"), () => ShowPage(key));
        sheens = [.. pageKeys.Select(key => Need($"pt_nav_{key}_sheen"))];
        foreach (var scroller in Root.FindAll<ScrollView>()) QelDragScroll.Enable(scroller);
        // Has to exist before tiers and passes, which are both handed this same receipt.
        receipt = new(Need("pt_rct"), "pt__rct");
        QuestionCard = new(wiring, Need("pt_ask"));
        hero = new(wiring, Need("pt_page_me"));
        tiers = new(Need("pt_tiers"), new(receipt), LookInto);
        chests = new(wiring, Need("pt_page_chest"), RepaintChest);
        benefits = new(Need("pt_page_more"));
        passes = new(wiring, Root, receipt, question => question.Put(this));
    }

    protected override void Opened(Wiring wiring)
    {
        QelPatronState.Request();
        QelPatronState.RequestManifest();
        // Clears the outcome of an earlier visit, so it does not look like news.
        ClearReceipt();
        Need("pt_hero").PlayIn("pt__in", 24);
        wiring.Every(Root, 1000, FollowClock, firstAfterMs: 1000);
        wiring.Every(Root, SheenStepMs, StepSheen);
        chests.ChestTicks(page == Chests);
    }

    protected override void Closed() => chests.ChestTicks(false);

    protected override bool CloseLayer()
    {
        // A visible tooltip counts as a layer of its own: it is hidden and true reports that
        // something was closed. False means there was none.
        if (!QelTooltip.Visible) return false;
        QelTooltip.HideForOtherStack();
        return true;
    }

    protected override void Dock()
    {
        var insets = SafeInsets;
        var safe = Need("pt_safe").Style;
        // Both sides take the larger inset, which keeps the content centred. Insets of 44 and 0
        // give 68 on each side; anything up to 24 gives the minimum of 48.
        safe.PaddingLeft = safe.PaddingRight = MathF.Max(48, MathF.Max(insets.Left, insets.Right) + 24);
        safe.PaddingTop = insets.Top + 6;
        safe.PaddingBottom = insets.Bottom;
    }

    protected override void Paint()
    {
        foreach (var key in pageKeys)
        {
            Need($"pt_page_{key}").Classes.Set("pt__page--on", key == page);
            Need($"pt_nav_{key}").Classes.Set("pt__nb--on", key == page);
        }
        PaintHead();
        PaintChestCount();
        hero.PaintHero();
        // Only the page in view is painted. The others may be out of date, which is harmless
        // because ShowPage paints again on every switch.
        if (page == Me) tiers.PaintTiers();
        else if (page == Chests) chests.PaintChest();
        else benefits.PaintLedger();
        PaintFoot();
        passes.Paint();
    }

    /// <summary>The page also has the line at the window's foot.</summary>
    void RepaintChest()
    {
        chests.PaintChest();
        PaintFoot();
    }

    void PaintChestCount()
    {
        var count = QelPatronState.Chest(ChestPage.Weekly, Math.Max(QelPatronState.Vip, HeldTier)).Count;
        Need<Label>("pt_nav_chest_n").InState("pt__nn--on", count > 0).Text = $"{count}";
    }

    void LookInto(int tier)
    {
        // The tier is chosen before the page is shown, so that the paint in ShowPage already draws
        // that tier's chest.
        chests.Choose(tier);
        ShowPage(Chests);
    }

    void ShowPage(string key)
    {
        // An unknown key falls back to the first page. The choice is stored even while the window
        // is closed, and the next paint uses it.
        page = pageKeys.Contains(key) ? key : Me;
        if (!IsOpen) return;
        if (page == Chests) chests.DealIn();
        chests.ChestTicks(page == Chests);
        Paint();
        Need($"pt_page_{page}").Children[0].PlayIn("pt__in", 24);
    }

    /// <summary>A band of light crosses the button of the present page every few seconds.</summary>
    void StepSheen()
    {
        // Time moves on by the fixed step on each call and wraps after 3.6 seconds, of which the
        // first 1.1 are the crossing.
        sheenT = (sheenT + SheenStepMs / 1000) % SheenEvery;
        var share = sheenT / SheenSeconds;
        foreach (var (place, sheen) in sheens.Index())
        {
            var crosses = share <= 1 && pageKeys[place] == page && !CalmMotion.IsOn;
            // Halfway, at 0.55 seconds, share is 0.5: opacity peaks at 1 and the band stands at 30
            // percent. It travels from -50 to 110 percent and is unlit at both ends, so its jump
            // back is not seen.
            sheen.Style.Opacity = crosses ? MathF.Sin(share * MathF.PI) : 0;
            if (crosses) sheen.Style.Left = Length.Percent(share * 160 - 50);
        }
    }
}
