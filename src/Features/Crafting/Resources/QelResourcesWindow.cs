/*
 * Runs the gathering window: it builds six pages once, shows one at a time, and steers between
 * them. Opening subscribes to the services, starts a half-second tick and asks for data; answers
 * schedule Paint, which counts the bags, then draws the head, the rail and the current page. Until
 * mining data is there, a veil covers the pages that need it. Pages reach each other through the
 * IResources methods, which select something first and then call Show.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>
/// Mining and gathering on six pages: where to go, what grows where, what to claim, what to refine, what to brew, and which pickaxe.
/// The page and what is selected on it are kept while the window is closed.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelResourcesWindow()
    : GameWindow<QelResourcesWindow>("gathering/window", QelMainMenu.Order, suppressor: "resources", hold: "Qel.Resources"),
        IResourcesDoor, IResources
{
    /// <summary>
    /// The order is binding: the value is the index into both tabs and pages, and the lower-case
    /// name completes the name of the tab's element. A new page needs its place in Build at the
    /// same position.
    /// </summary>
    public enum Pg { Veins, Herbs, Missions, Refinery, Alchemy, Picks }

    const string GroundKey = "ruzize";
    const float TickMs = 500, ToastMs = 4000;

    /// <summary>The seconds after which the veil no longer promises an answer.</summary>
    const double Patience = 4;

    /// <summary>The content of the bags at the last paint, by item.</summary>
    readonly Dictionary<int, int> bag = [];

    /// <summary>
    /// These are filled by Build and must not be used before it has run.
    /// </summary>
    ResourcesPage[] pages = [];
    Element[] tabs = [];
    VeinsPage veins = null!;
    HerbsPage herbs = null!;
    MissionsPage missions = null!;
    RefineryPage refinery = null!;
    AlchemyPage alchemy = null!;
    Label toast = null!;
    Pg page;
    double askedAt;
    bool worldAnswered;

    public Pg Page => page;

    /// <summary>Missions, the trial's step and brews that wait for the player.</summary>
    public static int Claimable => MissionsPage.ClaimableAll() + ReadyBrews();

    int IResourcesDoor.Claimable => Claimable;

    void IResourcesDoor.OpenOn(string page) => Open(page);

    /// <summary>Opens the window at a page; without a name, where the player left it.</summary>
    public static void Open(string? page)
    {
        if (Instance is not { } window) return;
        // Set before opening, so the window comes up on the right page. An unknown name leads to
        // the veins, an empty one changes nothing.
        if (!string.IsNullOrEmpty(page)) window.page = PageOf(page);
        Open();
        // Opening can fail, and then no station is turned to. Three names share the alchemy page
        // with "alchemy" itself, so only here do they pick the mortar or the cauldron.
        if (!IsOpen) return;
        if (PageKey(page) is "mortar") ((IResources)window).ShowMortar(herb: null);
        else if (PageKey(page) is "cauldron" or "brew") ((IResources)window).ShowCauldron(recipe: null);
    }

    public static Pg PageOf(string? name) => PageKey(name) switch
    {
        "herbs" or "gathering" or "plants" or "herbarium" => Pg.Herbs,
        "missions" or "trial" => Pg.Missions,
        "refine" or "refinery" => Pg.Refinery,
        "alchemy" or "mortar" or "cauldron" or "brew" => Pg.Alchemy,
        "picks" or "pickaxes" or "mend" => Pg.Picks,
        _ => Pg.Veins,
    };

    static double Now => Diya.Clock.UnscaledTime;

    /// <summary>"99,999", "1235K", "12.3M".</summary>
    public static string Short(long amount) => amount switch
    {
        < 100_000 => QelNum.N(amount),
        < 10_000_000 => (amount / 1000m).ToString("0", CultureInfo.InvariantCulture) + "K",
        _ => (amount / 1_000_000m).ToString(amount < 100_000_000 ? "0.0" : "0", CultureInfo.InvariantCulture) + "M",
    };

    /// <summary>"01:02:05", and from a day on "1d 01:01:01".</summary>
    public static string Clock(double seconds)
    {
        // Negative, infinite and NaN values count as 0. For example, 90,061 seconds split into 1
        // day and 3,661 seconds, which gives "1d 01:01:01".
        var (days, rest) = Math.DivRem(double.IsFinite(seconds) && seconds > 0 ? (long)seconds : 0, 86_400);
        var time = $"{rest / 3600:00}:{rest % 3600 / 60:00}:{rest % 60:00}";
        return days > 0 ? $"{days}d {time}" : time;
    }

    /// <summary>
    /// Makes names forgiving: " Mortar " and "mortar" are the same, and null stays null.
    /// </summary>
    static string? PageKey(string? name) => name?.Trim().ToLowerInvariant();

    /// <summary>
    /// Answers from the count of the last paint, not from the live bags. Ids below 1 stand for no
    /// item and give 0.
    /// </summary>
    public int Have(int tid) => tid < 1 ? 0 : bag.GetValueOrDefault(tid);

    void CountBag()
    {
        // Have reads the dictionary while it is being filled, so several stacks of one item add
        // up. A stack counts as at least 1: stacks of 3 and 0 give 4. The sum is made in long and
        // capped, so it can't overflow.
        bag.Clear();
        foreach (var item in Inventory.Instance?.CarriedItems ?? [])
            bag[item.templateId] = (int)Math.Min((long)Have(item.templateId) + Math.Max(1, item.count), int.MaxValue);
    }

    public void Say(string text, bool warn)
    {
        // Nothing is said while the window is closed. The class is set either way, so a warning's
        // look doesn't stick to the next sentence.
        if (!IsOpen || text.Length == 0) return;
        toast.Classes.Set("k-toast--bad", warn);
        // Escaped because the text may come from a service and must not be read as markup.
        Say(RichText.Escape(text));
    }

    protected override void Build(Wiring wiring)
    {
        Card = Need("rs_root");
        Toast = Toast.Float(toast = Need<Label>("rs_toast"), ToastMs);
        var names = Enum.GetNames<Pg>().Select(static name => name.ToLowerInvariant()).ToArray();
        tabs = [.. names.Select(name => Need($"rs_tab_{name}"))];
        // Each tab keeps its own index, which is also its Pg value.
        foreach (var (index, tab) in tabs.Index()) wiring.Tap(tab, () => Show((Pg)index));
        foreach (var list in Root.FindAll<ScrollView>()) QelDragScroll.Enable(list);
        QelRailFx.Attach(Need("rs_tabs"));

        veins = new(wiring, Need("rs_pg_veins"), this);
        herbs = new(wiring, Need("rs_pg_herbs"), this);
        missions = new(wiring, Need("rs_pg_missions"), this);
        refinery = new(wiring, Need("rs_pg_refinery"), this);
        alchemy = new(wiring, Need("rs_pg_alchemy"), this);
        // Listed in the order of Pg, because Paint, Tick and Show pick a page by that number.
        pages = [veins, herbs, missions, refinery, alchemy, new PicksPage(Need("rs_pg_picks"), this)];
        // A button that leads to another page must not press one there as well.
        foreach (var body in pages) body.Root.Meaning = body;
    }

    protected override void Opened(Wiring wiring)
    {
        QelWindowGround.Paint(Need("rs_paint"), GroundKey);
        // Subscribed before Ask, so that an answer given at once is not missed.
        Subscribe(wiring);
        wiring.Every(Root, TickMs, Tick, TickMs);
        Ask();
    }

    protected override void Dismiss()
    {
        // The pages hear of it before the base class dismisses the window.
        foreach (var page in pages) page.Dismissed();
        base.Dismiss();
    }

    protected override void Closed() => QelTooltip.Hide();

    protected override void Dock() => PadToSafeArea(Need("rs_pad"));

    protected override void Paint()
    {
        // Must come first, since whatever is drawn afterwards reads its item counts through Have.
        CountBag();
        PaintHead();
        PaintRail();
        PaintWait();
        var isVeiled = WaitShown();
        foreach (var (index, body) in pages.Index())
        {
            // Under the veil no page is shown or painted, but the rail still marks the chosen tab.
            body.Root.Classes.Set("rs__page--on", !isVeiled && (Pg)index == page);
            tabs[index].Classes.Set("rw-ri--on", (Pg)index == page);
        }
        if (!isVeiled) pages[(int)page].Paint();
    }

    void PaintHead()
    {
        ResourcesPart.SetPlain(Root, "rs_verida", Short(ResourcesPart.Purse(ResourcesPart.Verida)));
        ResourcesPart.SetPlain(Root, "rs_dovoz", Short(ResourcesPart.Purse(ResourcesPart.Dovoz)));
        PaintShift();
    }

    void PaintShift() => ResourcesPart.SetPlain(Root, "rs_shift", Clock(QelMineNet.NextShiftAt - Now));

    void PaintRail()
    {
        foreach (var (index, tab) in tabs.Index())
        {
            // The children of a tab are found by its own name: rs_tab_veins holds rs_tab_veins_s
            // for the line and rs_tab_veins_n for the badge.
            var body = pages[index];
            var badge = tab.Need<Label>($"{tab.Name}_n");
            ResourcesPart.SetPlain(tab, $"{tab.Name}_s", body.TabLine);
            badge.Text = body.Waiting > 0 ? $"{body.Waiting}" : "";
            badge.Classes.Set("rs__ri-n--on", body.Waiting > 0);
            tab.Classes.Set("rs__ri--soon", HasOwnVeil((Pg)index) && LiveAlchemy is null);
        }
    }

    /// <summary>
    /// Changes the page without opening the window. The animation is decided before page is
    /// overwritten, since it plays only on a real change.
    /// </summary>
    public void Show(Pg next)
    {
        if (next != page && IsOpen) pages[(int)next].Root.PlayIn("k-pane-in");
        page = next;
        PaintSoon();
    }

    void IResources.After(float seconds, Action act) => After(seconds, act);

    void IResources.ShowChamber(int chamber)
    {
        // An unknown chamber leaves the selection alone, but the veins page still opens.
        if (QelMineNet.RuzizeChambers.ContainsKey(chamber)) veins.Select(chamber);
        Show(Pg.Veins);
    }

    void IResources.ShowTrial()
    {
        missions.ShowTrial();
        Show(Pg.Missions);
    }

    void IResources.ShowCrystal(string family)
    {
        refinery.ChooseFamily(family);
        Show(Pg.Refinery);
    }

    void IResources.ShowPlant(string plant)
    {
        herbs.Select(plant);
        Show(Pg.Herbs);
    }

    void IResources.ShowMortar(string? herb)
    {
        // The station is turned before the page is shown, so the coming paint already draws the
        // right one.
        alchemy.TurnToMortar(herb);
        Show(Pg.Alchemy);
    }

    void IResources.ShowCauldron(string? recipe)
    {
        alchemy.TurnToCauldron(recipe);
        Show(Pg.Alchemy);
    }

    /// <summary>Repaints the parts that change with time alone.</summary>
    void Tick()
    {
        // The shift clock runs on under the veil. The veil is repainted because its words depend
        // on the time too; a covered page gets no tick.
        PaintShift();
        if (WaitShown()) PaintWait();
        else pages[(int)page].Tick();
    }

    /// <summary>
    /// These two live on the alchemy source, so missing mining data must not cover them.
    /// </summary>
    static bool HasOwnVeil(Pg page) => page is Pg.Herbs or Pg.Alchemy;

    /// <summary>
    /// Empty Families are the sign that mining data has not come.
    /// </summary>
    bool WaitShown() => !HasOwnVeil(page) && QelMineNet.Families.Count == 0;

    void PaintWait()
    {
        var (title, line) =
            worldAnswered && !QelMineNet.On ? ("THE VEINS ARE RESTING", "Mining is switched off for a while. Come back soon.")
            : worldAnswered && Now - askedAt > Patience ? ("ASKING THE VEINS", "The veins have not answered. Enter Ruzize once and they will.")
            : ("ASKING THE VEINS", "The veins of Ruzize answer in a moment.");
        // Called on each paint, also when no veil is due, so that the same call takes it away
        // again.
        ResourcesPart.PaintVeil(Root, "rs_wait", WaitShown(), title, line);
    }
}
