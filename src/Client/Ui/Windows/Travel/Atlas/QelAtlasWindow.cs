/*
 * Runs the atlas window and its four tabs, which share three pages, as the favourites are drawn by
 * the maps page. Build creates the pages around the same places and favourites, and Opened fills
 * these and starts the pulse and the events. Input mostly changes the state and calls PaintSoon;
 * Paint then draws everything from the current tab. A journey goes from SetOut through Ask to
 * Travel, with at most one question remembered in asking.
 */
using Selvane;

namespace Qel;

/// <summary>The atlas: the regions of the world, the dungeons and the battlegrounds, what each asks of the player, and the way there.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelAtlasWindow() : GameWindow<QelAtlasWindow>("atlas/window", order: 33580, suppressor: "atlas"), IAtlasDoor, IAtlas
{
    public const int TabMaps = 0, TabDungeons = 1, TabPvp = 2, TabFavs = 3;
    const float PulseMs = 1000;
    const string BattlefieldNote = "From the battlefield the Wayfarer only returns you to Zurorud.";

    /// <summary>The layout's page for each tab, and the classes of its panes in the order in which they come in.</summary>
    static readonly (string Page, string[] Panes)[] Tabs =
    [
        ("at_maps", ["ak__regions", "ak__dests", "ak__detail"]),
        ("at_dg", ["dg__rail", "dg__main", "dg__side"]),
        ("at_pv", ["pvp", "pvd"]),
        ("at_maps", ["ak__regions", "ak__dests", "ak__detail"]),
    ];

    readonly AtlasPlaces places = new();
    readonly AtlasFavourites favourites = new();
    Element[] tabEls = [];
    MapsPage? maps;
    DungeonsPage? dungeons;
    BattlegroundsPage? battlegrounds;
    int tab;

    /// <summary>Hears the answer to the question that is on the overlay.</summary>
    Action<bool>? asking;

    public int Tab => tab;

    IAtlasPage[] Pages => [maps!, dungeons!, battlegrounds!];
    /// <summary>
    /// The favourites tab falls to the last case. The pages exist only once Build has run.
    /// </summary>
    IAtlasPage Page => tab switch { TabDungeons => dungeons!, TabPvp => battlegrounds!, _ => maps! };

    /// <summary>
    /// The pattern takes in both tabs before &amp;&amp; applies, so the dungeons too are locked
    /// only on a battlefield.
    /// </summary>
    public static bool BattlefieldLocksTab(int t) => t is TabDungeons or TabPvp && Battlefield;

    public static void OpenTab(int t)
    {
        // Set before opening, so that the first paint has the right tab. A number out of range
        // goes to the nearest: 7 becomes 3.
        Instance?.tab = Math.Clamp(t, TabMaps, TabFavs);
        Open();
    }

    protected override void Build(Wiring wiring)
    {
        Card = Need("at_win");
        // The layout must hold at_tab_0 to at_tab_3, one for each row of Tabs and in the same
        // order.
        tabEls = [.. Enumerable.Range(0, Tabs.Length).Select(index => Need($"at_tab_{index}"))];
        foreach (var (index, button) in tabEls.Index()) wiring.Click(button, () => PressTab(index));
        var search = Need<TextField>("at_search");
        maps = new(wiring, Need("at_maps"), search, places, favourites, this);
        dungeons = new(wiring, Need("at_dg"), Need("at_dg_lobwrap"), Need("at_inv"), places, this);
        battlegrounds = new(wiring, Need("at_pv"), places, favourites, this);
        wiring.On<ValueChange<string>>(search, _ => OnSearchChanged());
    }

    protected override void Opened(Wiring wiring)
    {
        places.Read();
        favourites.Load();
        maps!.ScrollToPick();
        dungeons!.Opened(wiring);
        wiring.Every(Root, PulseMs, PulseTick, PulseMs);
        // They decide where the player may go, and what it costs him.
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.INVENTORY_UPDATE], PaintSoon);
        HeroPage.FollowHeroStats(wiring, PaintSoon);
    }

    protected override void Closed()
    {
        WithdrawQuestion();
        dungeons?.Closed();
        QelTooltip.HideMini();
    }

    protected override bool CloseLayer()
    {
        // The lobby lies above the pages, so it is closed first, and true reports that a layer was
        // closed.
        if (!LobbyOpen) return false;
        dungeons!.CloseLobby();
        return true;
    }

    protected override void Dock() => ApplySafeArea();
    protected override void PlayEntrance() => PlayWindowIn();

    protected override void Paint()
    {
        // OpenTab does not check the lock, and a battlefield may begin while the window is open.
        // The tab is put right before anything below reads it.
        if (BattlefieldLocksTab(tab))
        {
            tab = TabMaps;
            maps!.Deselect();
        }
        PaintHero();
        foreach (var (index, button) in tabEls.Index())
        {
            button.Classes.Set("k-tab--on", index == tab);
            button.Classes.Set("k-tab--off", BattlefieldLocksTab(index));
        }
        // Pages are compared by name because two tabs share at_maps; by index, one could hide what
        // the other shows.
        foreach (var (page, _) in Tabs) Need(page).Displayed = page == Tabs[tab].Page;
        Need("at_searchwrap").Displayed = tab is TabMaps or TabFavs;
        Need("at_search_hint").Displayed = Need<TextField>("at_search").Value.Length == 0;
        // The same page serves the maps and the favourites, so it must be told which before it
        // paints.
        maps!.ShowsJourneys = tab == TabFavs;
        Page.Paint();
        AtlasKit.ApplyLargeArt(Need("at_bg"), Page.Backdrop, isBehind: true);
        Set("at_meta", Page.Tally);
    }

    void PulseTick()
    {
        foreach (var page in Pages) page.Go.PulseTick();
    }

    void PressTab(int index)
    {
        if (index == tab) return;
        if (BattlefieldLocksTab(index))
        {
            QelUIAudio.Error();
            Departure.Refuse(BattlefieldNote);
            return;
        }
        QelUIAudio.Tick();
        tab = index;
        maps!.Deselect();
        battlegrounds!.Select(-1);
        PaintSoon();
        PlayPanesIn();
    }

    void OnSearchChanged()
    {
        // Typing leads to the maps, except among the favourites, where the search stays.
        if (tab != TabFavs) tab = TabMaps;
        maps!.StartList();
    }

    void IAtlas.OpenRooms(string region)
    {
        // A region without a dungeon of its own does nothing. The dungeon is chosen before the tab
        // turns, so the page comes in with it.
        if (DungeonChoice.IndexOf(region) is not (>= 0 and var index)) return;
        dungeons!.Choose(QelDungeonCatalog.All[index]);
        PressTab(TabDungeons);
    }

    /// <summary>Asks before a journey; a player who cannot leave is told so first.</summary>
    void IAtlas.SetOut(Place place)
    {
        if (!Departure.MayLeave()) return;
        Ask(TravelQuestions.QuestionFor(place), yes: () =>
        {
            if (!Travel(place.entry)) return;
            favourites.RememberJourney(place.key);
            SetOpen(false);
        });
    }

    /// <summary>Closing the atlas takes its question along.</summary>
    public void Ask(QelOverlay.ConfirmSpec question, Action yes)
    {
        QelUIAudio.Tick();
        // The old question has to go before asking is overwritten, since that delegate is the
        // handle by which it is cancelled.
        WithdrawQuestion();
        QelOverlay.Confirm(question, asking = agreed =>
        {
            // Cleared before yes runs, because yes may close the atlas or ask again, and must not
            // find the answered question still pending.
            asking = null;
            if (agreed) yes();
        });
    }

    void WithdrawQuestion() => QelOverlay.Cancel(asking);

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
        // Both numbers grow by 40 with each pane: 24 and 560, then 64 and 600, then 104 and 640.
        foreach (var (n, pane) in StaggerPanes().Index()) pane.PlayIn("k-pane-in", 24 + 40 * n, 560 + 40 * n);
    }

    /// <summary>
    /// Panes that the layout lacks are dropped before they are numbered, so they leave no gap in
    /// the sequence.
    /// </summary>
    IEnumerable<Element> StaggerPanes() => Tabs[tab].Panes.Select(Need(Tabs[tab].Page).FindByClass).OfType<Element>();
}
