using Qel;

namespace Selvane;

/// <summary>All that the full map can lead to, on one tab each for places, people and prey. A search looks through all of them.</summary>
public sealed class OndaraMapListPanel : VyList<OndaraMapRow>
{
    const float RefreshEvery = 0.75f;

    public OndaraMinimap minimap = null!;
    /// <summary>Says above the list what it is for.</summary>
    public bool showSectionHeaders = true;

    readonly WayfinderPortraits portraits = new();
    /// <summary>Either a place or the heading of those that follow.</summary>
    readonly List<(Destination? Goal, string Heading)> rows = [];
    QelWayfinderWindow.Tab filter = QelWayfinderWindow.Tab.People;
    string query = "";
    double refreshAt;

    /// <summary>The faces come one after another, each from its body in the world.</summary>
    public event Action? PortraitAdded;

    static Vector3 Here => QelSafeClient.Player?.Position ?? default;

    public Picture? PortraitOf(Destination destination) => portraits.Find(destination) ?? destination.Icon;

    public void SetFilter(QelWayfinderWindow.Tab filter)
    {
        this.filter = filter;
        Search();
    }

    public void SetQuery(string text)
    {
        query = text.Trim();
        Search();
    }

    public override int NumberOfCells() => rows.Count;

    public override void UpdateCell(int index, OndaraMapRow cell)
    {
        if (rows[index] is ({ } goal, _)) cell.Show(goal, PortraitOf(goal), Here, minimap);
        else cell.ShowHeading(rows[index].Heading);
    }

    /// <summary>At each opening of the full map, and now and then while it is open, since the player and the others move.</summary>
    protected override void OnFrame()
    {
        if (Clock.UnscaledTime >= refreshAt) Search();
    }

    protected override void OnEnabled()
    {
        if (Engine.Options.Screen == ScreenKind.None) return;
        StartRoutine(portraits.Collect(Everything().Where(static one => one.IsAlive).Select(static one => one.Name), AddPortrait));
    }

    void AddPortrait()
    {
        Refresh();
        PortraitAdded?.Invoke();
    }

    static IEnumerable<Destination> Everything() =>
        Enum.GetValues<QelWayfinderWindow.Tab>().SelectMany(static tab => Destinations.Of(tab, Here));

    void Search()
    {
        refreshAt = Clock.UnscaledTime + RefreshEvery;
        rows.Clear();
        if (showSectionHeaders && MapChart.Current?.PoiSet.pois.Count > 0) rows.Add((null, "SELECT LOCATION, NPCs, or MONSTERS"));
        List(query.Length == 0 ? Destinations.Of(filter, Here) : Everything().Where(one => OndaraDirectory.Matches(one.Name, query)));
        Refresh();
    }

    void List(IEnumerable<Destination> found)
    {
        OndaraMarkerKind? last = null;
        foreach (var goal in found)
        {
            if (goal.IsAlive && goal.Kind != last) rows.Add((null, goal.Kind == OndaraMarkerKind.Npc ? "NPCS" : "MOBS"));
            rows.Add((goal, ""));
            last = goal.Kind;
        }
    }
}
