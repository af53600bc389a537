/*
 * Ties the wayfinder together: it builds the map and the list, lays them out, and turns the
 * selection into a walk. Opened clears search and selection and starts a repaint every second;
 * Paint then fills list, details, map and journey line in that order. Btn_Go leads to Travel,
 * which closes the window and hands the goal to Journeys, and Btn_Clear stops the journey. Other
 * windows can hold this one closed through the modal owners, and MayOpen refuses while any of them
 * remains.
 */
namespace Qel;

/// <summary>The map of the whole land with its places, people and creatures, and the button that walks the player to any of them.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelWayfinderWindow()
    : GameWindow<QelWayfinderWindow>("maps/wayfinder", order: 33800, suppressor: "wayfinder", key: mapKey)
{
    public enum Tab { Places, People, Creatures }

    const float FocusZoom = 2.5f, RefreshMs = 1000;
    // In layout units: between map and rail, the rail with its two panes side by side and one above the other, and around the map.
    const float Gap = 20, TwoPaneRail = 1300, StackRail = 820, MapRim = 24, SmallestMap = 320;

    /// <summary>
    /// Names in a set, not a count: an owner that suspends twice lets go with a single release.
    /// </summary>
    readonly HashSet<string> modalOwners = [];
    readonly WayfinderPortraits portraits = new();
    WayfinderMap map = null!;
    bool modalSuspended;

    public OndaraDirectory? directoryAsset => MapChart.Current?.Directory;

    protected override bool MayOpen => !modalSuspended && base.MayOpen;
    protected override string DuplicateWarning => "[QEL Wayfinder] duplicate host retired; first instance remains authoritative.";

    /// <summary>The keyboard form steps through the maps with this key, and takes it itself.</summary>
    static Key mapKey => QelDesktopMode.On ? Key.None : Key.M;
    static Vector3? Me => QelSafeClient.Player?.Position;

    /// <summary>An open window begins afresh.</summary>
    public static new void Open()
    {
        // Closing first sends an open window through Opened again, which clears the search and the
        // selection.
        Close();
        Instance?.SetOpen(true);
    }

    /// <summary>Closes it and keeps it closed, until every owner has let go.</summary>
    public static void SuspendForModal(string? owner, bool on) => Instance?.SetModalOwner(string.IsNullOrEmpty(owner) ? "legacy" : owner, on);

    /// <summary>
    /// Callers without a name share the one owner "legacy", so the first of them to let go does so
    /// for all of them.
    /// </summary>
    public static void SuspendForModal(bool on) => SuspendForModal(null, on);

    public void SetModalOwner(string owner, bool on)
    {
        // Add and Remove return false when nothing changed, and then nothing happens. With owners
        // A and B, the release of A leaves one and the window stays held; that of B leaves none
        // and frees it.
        if (on ? modalOwners.Add(owner) : modalOwners.Remove(owner)) SetModalSuspended(modalOwners.Count > 0);
    }

    /// <summary>
    /// Lifting the hold only allows opening again and does not bring the window back. The owners
    /// are not consulted here, so a direct call stands until the set of them next changes.
    /// </summary>
    public void SetModalSuspended(bool on)
    {
        modalSuspended = on;
        if (on) Close();
    }

    /// <summary>The side of the map in a body of this size, and whether the list then stands above the details.</summary>
    public static (float Side, bool IsStacked) Arrange(Vector2 body, bool isPortrait)
    {
        // The two panes need 1300 units beside a square map as high as the body. A body of 2400 ×
        // 1000 leaves 1380 and gets them side by side; one of 1800 × 900 leaves 880 and is
        // stacked.
        var isStacked = isPortrait || body.X - body.Y - Gap < TwoPaneRail;
        // When stacked, the map also has to leave 820 for the rail: 1800 × 900 gives min(900, 960)
        // = 900. In portrait the map takes at most 55% of the height, so 900 × 1600 gives min(900,
        // 880) = 880.
        var side = isPortrait ? MathF.Min(body.X, 0.55f * body.Y) : isStacked ? MathF.Min(body.Y, body.X - Gap - StackRail) : body.Y;
        return (MathF.Max(side, SmallestMap), isStacked);
    }

    protected override void Build(Wiring wiring)
    {
        map = new(wiring, Need("Map"), portraits, Select, PaintSoon);
        BuildDirectory(wiring);
        wiring.Tap(Need("Btn_Go"), Travel);
        // The selection cannot be null here, as PaintDetail disables the button without one. The
        // zoom is only ever raised: 1 becomes 2.5, while 3 stays 3.
        wiring.Tap(Need("Btn_Focus"), () => map.FocusOn(selected!.World, MathF.Max(map.View.Zoom, FocusZoom)));
        wiring.TapOnce(Need("Btn_Clear"), ClearPath);
        wiring.On<GeometryChange>(Need("Body"), _ => LayoutBody());
    }

    protected override void Opened(Wiring wiring)
    {
        if (MapChart.Current is null) Log.Warning("[QEL Wayfinder] coords asset not assigned — map plate stays empty (run the installer).");
        Need("QEL_Wayfinder").Classes.Add("qel-way--open");
        Need<Label>("Title").Text = MapChart.DisplayName.ToUpperInvariant();
        Need<Label>("Kind").Text = string.Join("   ·   ", "WORLD MAP",
            Counted(Tab.Places, "PLACE", "PLACES"), Counted(Tab.People, "PERSON", "PEOPLE"), Counted(Tab.Creatures, "CREATURE", "CREATURES"));
        map.Reset();
        // What was looked for last time would leave the other lists empty.
        search.SetSilently("");
        // The silent reset of the search skips its handler, so the fresh order has to be asked for
        // here.
        sortsAnew = true;
        Select(null);
        CollectPortraits();
        // Distances and the nearest spots change as the player walks, hence the steady repaint.
        wiring.Every(Root, RefreshMs, PaintSoon, firstAfterMs: RefreshMs);
        wiring.Every(Root, RefreshMs, Pulse);

        // Only the count is used, so any position will do.
        static string Counted(Tab tab, string one, string many) => MapWords.Plural(Destinations.Of(tab, default).Count, one, many);
    }

    protected override void Closed()
    {
        // Ends the collection of portraits, which would otherwise go on for a window that no one
        // sees.
        StopRoutines();
        // The document may already be gone when the window closes, so its root is looked up with
        // care.
        if (Object.Get<Document>()?.Root is { } root) root.Need("QEL_Wayfinder").Classes.Remove("qel-way--open");
    }

    protected override void PlayEntrance()
    {
        QelUIAudio.Open();
        Card?.PlayIn("k-in", 24, 450);
        Need("MapShell").PlayIn("k-pane-in", 24, 560);
        Need("Directory").PlayIn("k-pane-in", 64, 600);
        Need("Detail").PlayIn("k-pane-in", 104, 640);
    }

    protected override void Dock()
    {
        var pad = Need("Pad").Style;
        var insets = SafeInsets;
        pad.PaddingLeft = insets.Left + 44;
        pad.PaddingRight = insets.Right + 44;
        pad.PaddingTop = insets.Top + 26;
        pad.PaddingBottom = insets.Bottom + 34;
        Need("QEL_Wayfinder").Classes.Set("wf--portrait", Screen.Width < Screen.Height);
    }

    protected override void Paint()
    {
        // The rows come first because the map shows `rows.Items`: what the search hides in the
        // list is missing from the map as well.
        PaintRows();
        PaintDetail();
        map.Show(rows.Items, selected);
        Need<Label>("Coords").Text = Me is { } me ? MapWords.Coordinates(me) : "-";
        Need("Journey").Displayed = Journeys.Destination is not null;
        if (Journeys.Destination is not { } goal) return;
        var distance = Me is { } from ? $"   ·   {MapWords.DistanceText(Vector3.Distance(from, goal))}" : "";
        Need<Label>("Dest").Text = WayfinderMap.JourneyName(goal) + distance;
    }

    void LayoutBody()
    {
        // Before the first layout the body has no usable size, and the next change of geometry
        // brings another call.
        if (Need("Body").ContentArea.Size is not { X: >= 10, Y: >= 10 } body) return;
        var (side, isStacked) = Arrange(body, Screen.Width < Screen.Height);
        Need("QEL_Wayfinder").Classes.Set("wf--stack", isStacked);
        Need("MapShell").Style.Width = Need("MapShell").Style.Height = side;
        // The map is smaller than its shell by the rim: a side of 900 leaves 876.
        Need("Map").Style.Width = Need("Map").Style.Height = side - MapRim;
    }

    void Travel()
    {
        if (selected is not { World: var goal }) return;
        Close();
        // The view is cleared only when the walk was taken on and QelTuning.PathOn is set.
        if (!Journeys.WalkTo(goal)) Log.Warning("[QEL Wayfinder] no pathing stack found — destination not sent.");
        else if (QelTuning.PathOn) ClearTheView();
    }

    void ClearPath()
    {
        if (Journeys.Follower is null) Log.Warning("[QEL Wayfinder] no pathing stack found — nothing to clear.");
        Journeys.Stop();
        // The repaint hides the journey line at once, without waiting for the next refresh.
        PaintSoon();
    }
}
