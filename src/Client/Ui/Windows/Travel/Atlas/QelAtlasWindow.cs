namespace Qel;

/// <summary>The atlas: the regions of the world, the dungeons and the battlegrounds, what each asks of the player, and the way there.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelAtlasWindow() : GameWindow<QelAtlasWindow>("atlas/window", order: 33580, suppressor: "atlas"), IAtlasDoor
{
    public const int TabMaps = 0, TabDungeons = 1, TabPvp = 2, TabFavs = 3;
    const string BattlefieldNote = "From the battlefield the Wayfarer only returns you to Zurorud.";

    /// <summary>The layout's page for each tab, and the classes of its panes in the order in which they come in.</summary>
    static readonly (string Page, string[] Panes)[] Tabs =
    [
        ("at_maps", ["ak__regions", "ak__dests", "ak__detail"]),
        ("at_dg", ["dg__rail", "dg__main", "dg__side"]),
        ("at_pv", ["pvp", "pvd"]),
        ("at_maps", ["ak__regions", "ak__dests", "ak__detail"]),
    ];

    Element[] tabEls = [];
    TextField? search;
    int tab;

    public int Tab => tab;

    string SearchText => search?.Value.Trim() ?? "";

    public static bool BattlefieldLocksTab(int t) => t is TabDungeons or TabPvp && Battlefield;

    public static void OpenTab(int t)
    {
        Instance?.tab = Math.Clamp(t, TabMaps, TabFavs);
        Open();
    }

    protected override void Listen(Wiring wiring) => FollowDungeonClient(wiring);

    protected override void Build(Wiring wiring)
    {
        Card = Need("at_win");
        BuildTabs(wiring);
        search = Need<TextField>("at_search");
        wiring.On<ValueChange<string>>(search, _ => OnSearchChanged());
        BuildMapsPane(wiring);
        BuildDungeons(wiring);
        BuildPvp(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        BuildCatalog();
        LoadFavourites();
        scrollToPick = true;
        AskLane();
        wiring.Every(Root, PulseMs, PulseTick, PulseMs);
        wiring.Every(Root, 1000, QelDungeonClient.Tick);
    }

    protected override void Closed()
    {
        WithdrawQuestion();
        CloseInvite();
        SetLobby(false);
        rwWait?.Pause();
        HideTooltips();
    }

    protected override bool CloseLayer()
    {
        if (!LobbyOpen) return false;
        SetLobby(false);
        return true;
    }

    protected override void Dock() => ApplySafeArea();
    protected override void PlayEntrance() => PlayWindowIn();

    protected override void Paint()
    {
        if (BattlefieldLocksTab(tab)) (tab, destSel) = (TabMaps, -1);
        PaintHero();
        foreach (var (index, button) in tabEls.Index())
        {
            button.Classes.Set("k-tab--on", index == tab);
            button.Classes.Set("k-tab--off", BattlefieldLocksTab(index));
        }
        foreach (var (page, _) in Tabs) Need(page).Displayed = page == Tabs[tab].Page;
        Need("at_searchwrap").Displayed = tab is TabMaps or TabFavs;
        Need("at_search_hint").Displayed = search!.Value.Length == 0;
        if (tab == TabDungeons) RefreshDungeons();
        else if (tab == TabPvp) RefreshPvp();
        else PaintMapsPane();
        PaintMeta();
        SyncGlows();
    }

    void RefreshTab() => PaintSoon();

    void BuildTabs(Wiring wiring)
    {
        tabEls = [.. Enumerable.Range(0, Tabs.Length).Select(index => Need($"at_tab_{index}"))];
        foreach (var (index, button) in tabEls.Index()) wiring.Click(button, () => PressTab(index));
    }

    void PressTab(int index)
    {
        if (index == tab) return;
        if (BattlefieldLocksTab(index))
        {
            QelUIAudio.Error();
            Refuse(BattlefieldNote);
            return;
        }
        QelUIAudio.Tick();
        tab = index;
        destSel = -1;
        pvpSel = -1;
        RefreshTab();
        PlayPanesIn();
    }

    void OnSearchChanged()
    {
        if (tab != TabFavs) tab = TabMaps;
        StartList();
    }

    void ApplySafeArea()
    {
        var pad = Need("at_pad").Style;
        var insets = SafeInsets;
        pad.PaddingLeft = 44 + insets.Left;
        pad.PaddingRight = 44 + insets.Right;
        pad.PaddingTop = 26 + insets.Top;
        pad.PaddingBottom = 34 + insets.Bottom;
    }

    void PlayWindowIn()
    {
        QelUIAudio.Open();
        Card!.PlayIn("k-in", 24, 450);
        PlayPanesIn();
    }

    void PlayPanesIn()
    {
        foreach (var (n, pane) in StaggerPanes().Index()) pane.PlayIn("k-pane-in", 24 + 40 * n, 560 + 40 * n);
    }

    IEnumerable<Element> StaggerPanes() => Tabs[tab].Panes.Select(Need(Tabs[tab].Page).FindByClass).OfType<Element>();
}
