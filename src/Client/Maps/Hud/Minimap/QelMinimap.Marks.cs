/*
 * Fills the minimap's layers for places, living marks and route beads, and writes the two texts at
 * its foot. RefreshMarks chooses what to show a few times a second; PlaceMarks puts the chosen
 * marks down again whenever the view moves. BuildMarks has to run before either, and both rely on
 * the view that Follow has just set.
 */
using static System.FormattableString;

namespace Qel;

// Places, people and foes; the route with its pin; and the line under the map.
public sealed partial class QelMinimap
{
    /// <summary>
    /// Places and the living share the first cap.
    /// </summary>
    const int MostMarkers = 64, MostBeads = 64;
    const float PortalSize = 27, PlaceSize = 21.6f, LiveSize = 28.125f, MobSize = 9;
    const float BeadSize = 7, LastBeadSize = 14.7f, BeadGap = 16;

    static readonly (OndaraMarkerKind Kind, string Class)[] markerLooks =
    [
        (OndaraMarkerKind.Npc, "mm-dot--npc"), (OndaraMarkerKind.Mob, "mm-dot--mob"), (OndaraMarkerKind.PartyMember, "mm-dot--party"),
        (OndaraMarkerKind.Portal, "mm-dot--portal"), (OndaraMarkerKind.Quest, "mm-dot--quest"), (OndaraMarkerKind.Pin, "mm-dot--pin"),
    ];

    /// <summary>
    /// Scratch lists, kept as fields so that a refresh need not allocate new ones.
    /// </summary>
    readonly List<(OndaraMapMarker Marker, float Key)> liveSort = [];
    readonly List<Vector3> trail = [];
    MinimapLayer markers = null!, beads = null!;
    Element pin = null!, foot = null!;
    Label zone = null!, coordinates = null!;

    void BuildMarks(Element tree)
    {
        markers = new(tree.Need("mm_marks"), "mm-dot", MostMarkers);
        beads = new(tree.Need("mm_route"), "mm-bead", MostBeads);
        pin = tree.Need("mm_pin");
        foot = tree.Need("mm_foot");
        zone = tree.Need<Label>("mm_zone");
        coordinates = tree.Need<Label>("mm_co");
    }

    void RefreshMarks(Vector3 player)
    {
        markers.Clear();
        // Places go first, so when markers run short it is the living that are left out.
        MarkPlaces();
        MarkTheLiving(player);
        LayBeads(player);
        WriteFoot(player);
    }

    void PlaceMarks()
    {
        veins!.Place(view);
        markers.Place(view);
        beads.Place(view);
        // The pin is clamped to the rim when its goal is out of view, so it still shows the
        // direction.
        pin.Displayed = OndaraMapSelvaneBridge.HasDestination;
        if (pin.Displayed) pin.Style.Translate = view.Clamp(view.DiscPoint(OndaraMapSelvaneBridge.LastDestination));
    }

    void MarkPlaces()
    {
        // Current is set here, since Follow runs only once Coords has been found through it.
        foreach (var poi in MapChart.Current!.PoiSet.pois)
            if (!poi.fullMapOnly && view.Shows(poi.world))
                Mark(poi.world, poi.kind, poi.kind == OndaraMarkerKind.Portal ? PortalSize : PlaceSize);
    }

    void MarkTheLiving(Vector3 player)
    {
        OndaraMapMarker.Rank(player, isFullMap: false, liveSort);
        foreach (var (marker, _) in liveSort)
        {
            // These kinds stay on the rim when out of view; other kinds are dropped.
            var pointsTheWay = marker.kind is OndaraMarkerKind.Portal or OndaraMarkerKind.Quest or OndaraMarkerKind.Pin;
            if (pointsTheWay || view.Shows(marker.Object.Position)) Mark(marker.Object.Position, marker.kind, LiveSize, pointsTheWay);
        }
    }

    void Mark(Vector3 world, OndaraMarkerKind kind, float size, bool keepsToTheRim = false)
    {
        if (markers.IsFull) return;
        // A mob gets its own small size, whatever the caller passed.
        var dot = markers.Add(world, Vector2.One * (kind == OndaraMarkerKind.Mob ? MobSize : size), keepsToTheRim);
        // Elements are reused, so each class is switched off as well as on.
        foreach (var look in markerLooks) dot.Classes.Set(look.Class, look.Kind == kind);
    }

    void LayBeads(Vector3 player)
    {
        beads.Clear();
        // The gap is fixed on the screen and converted to metres. A span of 260 over a radius of
        // 163 gives 0.8 m per unit, so beads lie about 12.8 m apart and spread out as the map
        // zooms out.
        Journeys.BeadsAhead(player, BeadGap * view.MetresPerUnit, trail);
        // The larger bead marks the end of the trail, and is missing while that end is out of
        // view.
        for (var i = 0; i < trail.Count; i++) Bead(trail[i], i < trail.Count - 1 ? BeadSize : LastBeadSize);
    }

    void Bead(Vector3 world, float size)
    {
        if (!beads.IsFull && view.Shows(world)) beads.Add(world, Vector2.One * size);
    }

    void WriteFoot(Vector3 player)
    {
        // Both the bridge and Journeys must know of a goal; otherwise the foot shows the map's
        // name and the player's coordinates.
        var destination = OndaraMapSelvaneBridge.HasDestination ? Journeys.Destination : null;
        foot.Classes.Set("mm__foot--journey", destination is not null);
        (zone.Text, coordinates.Text) = destination is { } goal
            ? (MapChart.Current!.PoiSet.NameNear(goal) ?? "DESTINATION", Invariant($"{MathF.Round((goal - player).Flat.Length)}m"))
            : (MapChart.DisplayName, MapWords.Coordinates(player));
    }
}
