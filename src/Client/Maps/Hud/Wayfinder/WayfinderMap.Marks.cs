/*
 * Puts down everything that lies on the map picture, in map pixels before zoom, while the layer
 * that holds it is scaled and moved as a whole. Show is the way in: it places the player, the
 * goal, the pooled pins and dots, then the route. ShowRoute only gathers points and asks for a
 * repaint; DrawRoute strokes them when the element is painted. Positions depend on the size of the
 * view, so Show has to run again after a resize.
 */
using Selvane;

namespace Qel;

// Pins, the dots of a creature's haunts, and the route. All keep their size on the screen while the map grows.
sealed partial class WayfinderMap
{
    const int MostPins = 64, MaxSpawnDots = 240;

    static readonly Colour casing = new(0, 0, 0, 0.6f), routeColour = new(0.933f, 0.808f, 0.471f, 0.95f);

    readonly Element route, playerPin, selectedPin;
    readonly List<Element> rowPins = [], spawnDots = [];
    readonly List<Vector3> routeWorld = [];
    readonly List<Vector2> routePts = [];

    public static string JourneyName(Vector3 destination) =>
        MapChart.Current?.PoiSet.NameNear(destination) ?? MapWords.Coordinates(destination);

    public void Show(IEnumerable<Destination> rows, Destination? selected)
    {
        layer.Displayed = Coords is not null;
        if (Coords is not { } coords) return;
        frame.Need("MapImage").Style.BackgroundImage = coords.mapImage;
        ShowPlayer(QelSafeClient.Player);
        ShowGoal(selected);
        // The cap counts before the filter, so rows off the map use up some of the 64. The
        // selected row is left out because selectedPin stands for it.
        var pinned = rows.Take(MostPins).Where(row => coords.Contains(row.World) && !row.IsSameAs(selected));
        ShowPooled(rowPins, "Pins", MakePin, [.. pinned], Bind);
        // Names are fitted by the measured places of pins, which are known only after layout.
        layer.Schedule.AfterLayout(PlaceNames);
        var haunts = selected is { Spawns.Count: > 1 } ? selected.Spawns.Take(MaxSpawnDots).Where(coords.Contains) : [];
        ShowPooled(spawnDots, "Dots", static () => new() { Classes = { "wf-dot" }, IgnoresPointer = true }, [.. haunts], (dot, haunt) =>
        {
            dot.Classes.Set("wf-dot--person", selected!.Kind == OndaraMarkerKind.Npc);
            Put(dot, haunt);
        });
        ShowRoute();
    }

    static Element MakePin() => Layout.Need("maps/pin").CreateOne();

    /// <summary>
    /// The pool only grows; marks beyond the items are hidden and used again later. A new mark
    /// needs KeepSize here, since ApplyZoom reaches only those already pooled.
    /// </summary>
    void ShowPooled<T>(List<Element> pool, string host, Func<Element> make, List<T> items, Action<Element, T> bind)
    {
        while (pool.Count < items.Count)
        {
            pool.Add(make());
            KeepSize(pool[^1]);
            // The nearest come first, and lie on top.
            layer.Need(host).Insert(0, pool[^1]);
        }
        foreach (var (i, mark) in pool.Index())
        {
            mark.Displayed = i < items.Count;
            if (i < items.Count) bind(mark, items[i]);
        }
    }

    void Put(Element mark, Vector3 world) => (mark.Style.Left, mark.Style.Top) = (WorldToMap(world).X, WorldToMap(world).Y);

    void Bind(Element pin, Destination row)
    {
        // HandleTap reads the destination back from here. A pin may have shown another row before,
        // so each class is set either way.
        pin.UserData = row;
        pin.Classes.Set("wf-pin--place", !row.IsAlive);
        pin.Classes.Set("wf-pin--person", row.Kind == OndaraMarkerKind.Npc);
        pin.Classes.Set("wf-pin--creature", row.Kind == OndaraMarkerKind.Mob);
        pin.Need<Label>("caption").Plain = QelLocalize.T(row.Name);
        portraits.Show(pin.Need("icon"), row, "wf-pin__icon--marker");
        Put(pin, row.World);
    }

    void ShowPlayer(SelvanePlayer? player)
    {
        playerPin.Displayed = player is not null;
        if (player is null) return;
        Put(playerPin, player.Position);
        var forward = player.SceneObject.Live()?.Forward ?? player.Orientation * Vector3.Forward;
        var way = WorldToMap(player.Position + forward * 10) - WorldToMap(player.Position);
        // Y grows downwards on the map, hence the minus: a way of (0, -1) gives 0 degrees, (1, 0)
        // gives 90. With hardly any way across the map, the last rotation stays.
        if (way.SquaredLength > 0.0001f) playerPin.Need("icon").Style.Rotate = MathF.Atan2(way.X, -way.Y) * Maths.Degrees;
    }

    void ShowGoal(Destination? selected)
    {
        var goal = selected?.World ?? Journeys.Destination;
        selectedPin.Displayed = goal is not null;
        if (goal is not { } world) return;
        selectedPin.Need<Label>("caption").Plain = QelLocalize.T(selected?.Name ?? JourneyName(world));
        Put(selectedPin, world);
    }

    void ShowRoute()
    {
        var wasDrawn = routePts.Count > 0;
        routePts.Clear();
        if (QelSafeClient.Player is { } player)
        {
            Journeys.WayAhead(player.Position, routeWorld);
            routePts.AddRange(routeWorld.Select(WorldToMap));
        }
        // A route that has just vanished needs one more repaint to wipe its old line.
        if (wasDrawn || routePts.Count > 0) route.Repaint();
    }

    void DrawRoute(Brush brush)
    {
        if (routePts.Count < 2) return;
        StrokeRoute(brush, 11, casing);
        StrokeRoute(brush, 6, routeColour);
    }

    void StrokeRoute(Brush brush, float width, Colour colour)
    {
        brush.BeginPath();
        brush.MoveTo(routePts[0]);
        foreach (var point in routePts.Skip(1)) brush.LineTo(point);
        // The layer's scale multiplies this again: at zoom 2 a width of 6 is stroked as 3 and
        // appears as 6.
        brush.Stroke(width / View.Zoom, colour, LineCap.Round, LineJoin.Round);
    }
}
