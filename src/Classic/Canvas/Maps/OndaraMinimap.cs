using Qel;

namespace Selvane;

/// <summary>
/// The canvas's map: a radar in the corner, which grows into the map of the whole place. There a click puts a pin down, and the player
/// can be led to it.
/// </summary>
[Needs(typeof(CanvasGroup))]
public sealed partial class OndaraMinimap : CanvasPart, IRouteDisplay, IClickable, IMeaningful
{
    /// <summary>Below the windows, which are closed first, and above the chat.</summary>
    const float EscapeOrder = 31900;
    const float Pace = 14, MarksEvery = 0.2f;
    const float PortalSize = 27, PlaceSize = 22, PersonSize = 17, MobSize = 13;

    /// <summary>The full map uncovers the ground when it closes.</summary>
    public object? Meaning => IsFullMap;

    public OndaraMapFace face = null!;
    public CanvasMask? circleMask;
    /// <summary>Keeps what stands below the radar clear of it, on a map.</summary>
    public SceneObject? ownRoom;
    public Vector2 compactSize = new(230, 230), fullSize = new(760, 760), compactInset = new(-40, -24);
    /// <summary>The width of what stands at the right of the full map, with the gap between them.</summary>
    public float fullMapPanelWidth;
    /// <summary>Metres from edge to edge of the radar.</summary>
    public float compactWorldSpan = 260;
    public bool rotateWithPlayer;
    public int maxMarkers = 64;

    readonly List<(OndaraMapMarker Marker, float Key)> live = [];
    MinimapView view;
    double marksAt;

    public bool IsFullMap { get; private set; }

    /// <summary>The destination that the player has chosen on the map or in its list.</summary>
    public Destination? Pinned { get; private set; }

    static OndaraMapCoords? Coords => MapChart.Current?.Coords;

    public void ToggleFullMap()
    {
        IsFullMap = !IsFullMap;
        if (IsFullMap) Router.OnEscape(EscapeOrder, CloseFullMap);
        else Router.OffEscape(CloseFullMap);
        if (IsFullMap) SelvaneUIUtility.BringToFront(Object);
        Dress();
    }

    public void SetPin(Destination goal)
    {
        Pinned = goal;
        marksAt = 0;
    }

    public void ClearPin() => Pinned = null;

    /// <summary>Leads the player to the pin.</summary>
    public void ConfirmDestination()
    {
        if (Pinned is null) return;
        // An open menu would hold him.
        if (Scenes.FindComponent<CanvasGameMenu>() is { IsOpen: true } menu) menu.Hide();
        Journeys.Follower?.minimap = this;
        Journeys.WalkTo(Pinned.World);
        if (IsFullMap) ToggleFullMap();
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (!IsFullMap) ToggleFullMap();
        else if (Coords is { } coords && Box.TryLocalPoint(pointer.Position, out var at))
        {
            var spot = view.WorldAt(new(at.X - Box.Rect.X, Box.Rect.Bottom - at.Y));
            if (coords.Contains(spot)) SetPin(Destinations.Spot(spot) with { Name = MapChart.Current!.PoiSet.NameNear(spot) ?? "Destination" });
        }
    }

    protected override void OnStarted()
    {
        Box.Size = compactSize;
        Box.AnchoredPosition = compactInset;
        Dress();
    }

    protected override void OnDestroyed() => Router.OffEscape(CloseFullMap);

    protected override void OnFrame()
    {
        if (SelvaneInputSystemManager.Instance.MapWasPressed && !ClientAPI.UIHasFocus() && Get<CanvasGroup>()!.Shown) ToggleFullMap();
    }

    protected override void OnLateFrame()
    {
        var player = QelSafeClient.Player;
        var coords = Coords;
        Get<CanvasGroup>()!.Shown = player is not null && coords is not null;
        ownRoom?.Active = coords is not null;
        if (player is null || coords is null) return;
        Grow();
        var here = player.Position;
        var heading = Maths.Repeat(player.Orientation.Angles.Y, 360);
        var before = view;
        view = ViewOf(coords, here, heading);
        var isDue = Clock.UnscaledTime >= marksAt;
        if (isDue) ChooseMarks(here);
        if (isDue || view != before) face.Show(coords, view, here, heading);
        if (isDue) WriteJourney(here);
    }

    /// <summary>Everything on the map goes by this one view, so that marks, way and pin turn with the picture.</summary>
    MinimapView ViewOf(OndaraMapCoords coords, Vector3 player, float heading)
    {
        var radius = Box.Width / 2;
        if (IsFullMap) return new(coords.MapToWorld(new(0.5f, 0.5f)) with { Y = player.Y }, coords.worldSize, 0, radius);
        var span = MathF.Min(compactWorldSpan, coords.worldSize);
        return new(MinimapView.ClampedWindowCentre(player, coords, span), span, rotateWithPlayer ? heading : 0, radius);
    }

    /// <summary>Towards the size and the place of its mode. The full map and what stands beside it are in the middle of the screen.</summary>
    void Grow()
    {
        var room = Box.Parent?.Size ?? fullSize;
        var goal = IsFullMap ? fullSize : compactSize;
        var place = IsFullMap ? new((fullSize.X - room.X - fullMapPanelWidth) / 2, (fullSize.Y - room.Y) / 2) : compactInset;
        Box.Size = Approach(Box.Size, goal);
        Box.AnchoredPosition = Approach(Box.AnchoredPosition, place);
    }

    static Vector2 Approach(Vector2 now, Vector2 goal)
    {
        const float Close = 0.5f;
        var next = Vector2.Lerp(now, goal, 1 - MathF.Exp(-Clock.UnscaledStep * Pace));
        return Vector2.Distance(next, goal) < Close ? goal : next;
    }

    void ChooseMarks(Vector3 here)
    {
        marksAt = Clock.UnscaledTime + MarksEvery;
        face.ClearMarks();
        foreach (var poi in MapChart.Current!.PoiSet.pois)
            if (IsFullMap || !poi.fullMapOnly) face.Mark(poi.world, poi.kind, poi.kind == OndaraMarkerKind.Portal ? PortalSize : PlaceSize);

        OndaraMapMarker.Rank(here, IsFullMap, live);
        for (var i = 0; i < Math.Min(live.Count, maxMarkers); i++)
        {
            var marker = live[i].Marker;
            face.Mark(marker.Object.Position, marker.kind, marker.kind == OndaraMarkerKind.Mob ? MobSize : PersonSize);
        }
        face.Pin = Pinned?.World;
        face.LayBeads();
    }

    bool CloseFullMap()
    {
        ToggleFullMap();
        return true;
    }
}
