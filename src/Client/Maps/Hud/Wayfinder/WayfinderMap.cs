namespace Qel;

/// <summary>The map half of the wayfinder: its picture, its buttons, and the way between the world and the frame.</summary>
sealed partial class WayfinderMap
{
    const float ZoomStep = 1.5f, OwnZoom = 2;
    /// <summary>From this zoom on there is room for the names of places.</summary>
    const float NamesFrom = 2;
    /// <summary>A selection nearer to the frame than this is brought into the middle.</summary>
    const float RevealMargin = 80;

    readonly Element frame, layer;
    readonly MapGestures gestures;
    readonly WayfinderPortraits portraits;
    readonly Action<Destination> chosen;
    (Vector3 World, float Zoom)? pendingFocus;

    /// <param name="resized">The marks have to be put down anew.</param>
    public WayfinderMap(Wiring wiring, Element frame, WayfinderPortraits portraits, Action<Destination> chosen, Action resized)
    {
        this.frame = frame;
        layer = frame.Need("MapZoom");
        this.portraits = portraits;
        this.chosen = chosen;
        route = frame.Need("Route");
        playerPin = frame.Need("PlayerPin");
        selectedPin = frame.Need("SelectedPin");
        playerPin.IgnoresPointer = selectedPin.IgnoresPointer = true;
        gestures = new(wiring, frame, View, HandleTap);
        View.Changed += ApplyZoom;
        wiring.PaintStep(route, DrawRoute);
        wiring.Tap(frame.Need("Btn_ZoomIn"), () => View.ZoomCentre(View.Zoom * ZoomStep));
        wiring.Tap(frame.Need("Btn_ZoomOut"), () => View.ZoomCentre(View.Zoom / ZoomStep));
        wiring.Tap(frame.Need("Btn_Me"), FocusOnPlayer);
        wiring.On<GeometryChange>(frame, _ =>
        {
            View.Size = frame.Place.Size;
            if (pendingFocus is var (world, zoom)) FocusOn(world, zoom);
            resized();
        });
    }

    public MapZoom View { get; } = new();

    static OndaraMapCoords? Coords => MapChart.Current?.Coords;

    /// <summary>The whole of the present map, as at each opening.</summary>
    public void Reset()
    {
        pendingFocus = null;
        gestures.Forget();
        View.Reset();
    }

    /// <summary>Turns the map to a place. Before the first layout, this waits for it.</summary>
    public void FocusOn(Vector3 world, float zoom)
    {
        if (Coords is null) return;
        pendingFocus = View.Size.X > 0 ? null : (world, zoom);
        if (pendingFocus is null) View.FocusOn(WorldToMap(world), zoom);
    }

    public void Reveal(Vector3 world)
    {
        if (View.Zoom <= 1.01f || Coords is null) return;
        var plainSight = new Rect(0, 0, View.Size.X, View.Size.Y).Grown(-RevealMargin);
        if (!plainSight.Contains(View.MapToFrame(WorldToMap(world)))) FocusOn(world, View.Zoom);
    }

    Vector2 WorldToMap(Vector3 world)
    {
        var share = Coords!.WorldToMap(world);
        return new(share.X * View.Size.X, (1 - share.Y) * View.Size.Y);
    }

    void FocusOnPlayer()
    {
        if (QelSafeClient.Player is { } player) FocusOn(player.Position, MathF.Max(View.Zoom, OwnZoom));
        else View.Reset();
    }

    void ApplyZoom()
    {
        layer.Style.Scale = Vector2.One * View.Zoom;
        layer.Style.Translate = View.Pan;
        frame.Classes.Set("wf__map--close", View.Zoom >= NamesFrom);
        foreach (var mark in rowPins.Concat(spawnDots).Append(playerPin).Append(selectedPin)) KeepSize(mark);
        PlaceNames();
        route.Repaint();
    }

    void KeepSize(Element mark) => mark.Style.Scale = Vector2.One / View.Zoom;

    void HandleTap(Vector2 inFrame, Element? target)
    {
        if (Coords is not { } coords) return;
        QelUIAudio.Tick();
        var onMap = View.FrameToMap(inFrame);
        var spot = coords.MapToWorld(new(Maths.Clamp01(onMap.X / View.Size.X), 1 - Maths.Clamp01(onMap.Y / View.Size.Y)));
        chosen(rowPins.Find(pin => pin.Holds(target))?.UserData as Destination ?? Destinations.Spot(spot));
    }
}
