namespace Qel;

/// <summary>
/// Mining and gathering on six pages: where to go, what grows where, what to claim, what to refine, what to brew, and which pickaxe.
/// The page and what is selected on it are kept while the window is closed.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelResourcesWindow()
    : GameWindow<QelResourcesWindow>("gathering/window", QelMainMenu.Order, suppressor: "resources", hold: "Qel.Resources"), IResourcesDoor
{
    public enum Pg { Veins, Herbs, Missions, Refinery, Alchemy, Picks }

    const string GroundKey = "ruzize";
    const float TickMs = 500, ToastMs = 4000;

    /// <summary>After so many seconds the veil no longer promises an answer.</summary>
    const double Patience = 4;

    Element[] pages = [], tabs = [];
    Label toast = null!;
    Pg page;
    double askedAt;
    bool worldAnswered;

    public Pg Page => page;

    /// <summary>Missions, the trial's step and brews that wait for the player.</summary>
    public static int Claimable => ClaimableAll() + ReadyBrews();

    int IResourcesDoor.Claimable => Claimable;

    void IResourcesDoor.OpenOn(string page) => Open(page);

    /// <summary>Without a name it opens where the player left it.</summary>
    public static void Open(string? page)
    {
        if (Instance is not { } window) return;
        if (!string.IsNullOrEmpty(page)) window.page = PageOf(page);
        window.alchChip = PageKey(page) switch { "mortar" => Station.Mortar, "cauldron" or "brew" => Station.Cauldron, _ => window.alchChip };
        Open();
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

    static string? PageKey(string? name) => name?.Trim().ToLowerInvariant();

    public void Say(string text, bool warn)
    {
        if (!IsOpen || text.Length == 0) return;
        toast.Classes.Set("rs__toast--warn", warn);
        Say(RichText.Escape(text));
    }

    protected override void Build(Wiring wiring)
    {
        Card = Need("rs_root");
        Toast = new(toast = Need<Label>("rs_toast"), "rs__toast--on", ToastMs);
        var names = Enum.GetNames<Pg>().Select(static name => name.ToLowerInvariant()).ToArray();
        pages = [.. names.Select(name => Need($"rs_pg_{name}"))];
        tabs = [.. names.Select(name => Need($"rs_tab_{name}"))];
        foreach (var (index, tab) in tabs.Index()) wiring.Tap(tab, () => Show((Pg)index));
        foreach (var list in Root.FindAll<ScrollView>()) QelDragScroll.Enable(list);
        QelRailFx.Attach(Need("rs_tabs"));

        BindVeins(wiring);
        BindHerbs(wiring);
        BindMissions(wiring);
        BindRefinery(wiring);
        BindAlchemy(wiring);
        BindPicks();
    }

    protected override void Opened(Wiring wiring)
    {
        QelWindowGround.Paint(Need("rs_paint"), GroundKey);
        Subscribe(wiring);
        wiring.Every(Root, TickMs, Tick, TickMs);
        Ask();
    }

    protected override void Closed()
    {
        refining.CallOff();
        grinding.CallOff();
        QelTooltip.Hide();
    }

    protected override void Dock() => PadToSafeArea(Need("rs_pad"));

    protected override void Paint()
    {
        CountBag();
        PaintPurse();
        PaintRail();
        PaintClocks();
        PaintWait();
        var isVeiled = WaitShown();
        foreach (var (index, body) in pages.Index())
        {
            body.Classes.Set("rs__page--on", !isVeiled && (Pg)index == page);
            tabs[index].Classes.Set("rw-ri--on", (Pg)index == page);
        }
        if (!isVeiled) PaintPage();
    }

    void PaintPage()
    {
        switch (page)
        {
            case Pg.Veins: PaintVeins(); break;
            case Pg.Herbs: PaintHerbs(); break;
            case Pg.Missions: PaintMissions(); break;
            case Pg.Refinery: PaintRefinery(); break;
            case Pg.Alchemy: PaintAlchemy(); break;
            case Pg.Picks: PaintPicks(); break;
        }
    }

    void Show(Pg next)
    {
        if (next != page && IsOpen) pages[(int)next].PlayIn("k-pane-in");
        page = next;
        PaintSoon();
    }

    /// <summary>What changes with time alone.</summary>
    void Tick()
    {
        PaintClocks();
        if (WaitShown()) PaintWait();
        else if (page == Pg.Veins) PaintTravel();
        else if (page == Pg.Alchemy && alchChip == Station.Cauldron && AlchemyLive) PaintSlots();
    }

    /// <summary>Herbs and alchemy have veils of their own.</summary>
    bool WaitShown() => page is not (Pg.Herbs or Pg.Alchemy) && QelMineNet.Families.Count == 0;

    void PaintWait()
    {
        var (title, line) =
            worldAnswered && !QelMineNet.On ? ("THE VEINS ARE RESTING", "Mining is switched off for a while. Come back soon.")
            : worldAnswered && Now - askedAt > Patience ? ("ASKING THE VEINS", "The veins have not answered. Enter Ruzize once and they will.")
            : ("ASKING THE VEINS", "The veins of Ruzize answer in a moment.");
        PaintVeil("rs_wait", WaitShown(), title, line);
    }

    void PaintVeil(string veil, bool isOn, string title, string line)
    {
        Need(veil).Classes.Set("rs__wait--on", isOn);
        SetText($"{veil}_t", title);
        SetText($"{veil}_s", line);
    }
}
