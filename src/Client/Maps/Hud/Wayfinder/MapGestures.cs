/*
 * Turns pointer and wheel events on the map into calls to MapZoom, and single taps into calls to
 * `tapped`. `pointers` holds the last place of each finger that is down, two at most. `tap` lives
 * from the first press until the pointer strays, a second finger lands or the press is dropped.
 * `lastTap` remembers the tap before, for telling a double one.
 */
namespace Qel;

/// <summary>On the wayfinder's map a drag moves it, a pinch or the wheel zooms, a double tap shows all of it again.</summary>
sealed class MapGestures
{
    const float DragSlop = 12, WheelStep = 1.15f, DoubleTapSeconds = 0.35f, DoubleTapSlop = 48;

    readonly record struct Tap(Vector2 At, Element? Target);

    readonly Element map;
    readonly MapZoom zoom;
    readonly Action<Vector2, Element?> tapped;
    readonly Dictionary<int, Vector2> pointers = [];
    /// <summary>The press that may still turn out to be one.</summary>
    Tap? tap;
    (double When, Vector2 At)? lastTap;

    /// <param name="tapped">Gets the point in the frame, and the element that was pressed.</param>
    public MapGestures(Wiring wiring, Element map, MapZoom zoom, Action<Vector2, Element?> tapped)
    {
        this.map = map;
        this.zoom = zoom;
        this.tapped = tapped;
        wiring.On<PointerDown>(map, Press);
        wiring.On<PointerMove>(map, Move);
        wiring.On<PointerUp>(map, Release);
        wiring.On<PointerCancel>(map, Drop);
        wiring.On<CaptureLost>(map, Drop);
        wiring.On<WheelTurn>(map, Turn);
    }

    /// <summary>
    /// The last tap goes too, or it could pair with the next one and reset the zoom.
    /// </summary>
    public void Forget()
    {
        pointers.Clear();
        tap = null;
        lastTap = null;
    }

    Vector2 Local(PointerEvent happened) => map.ToLocal(happened.Position);

    /// <summary>
    /// Looks from the pressed element up to the map, leaving the map itself out, so that buttons
    /// lying on it keep their own presses.
    /// </summary>
    bool OnControl(Element? target) => target?.SelfAndAncestors.TakeWhile(above => above != map)
        .Any(static above => above is Button or { Name: "Journey" or "ZoomCtl" }) is true;

    void Press(PointerDown down)
    {
        // TryAdd stands last because it already records the pointer; a press refused by an earlier
        // test must leave no trace.
        if (OnControl(down.Target) || down.Button != 0 || pointers.Count == 2 || !pointers.TryAdd(down.Pointer, Local(down))) return;
        tap = pointers.Count == 1 ? new(Local(down), down.Target) : null;
        map.Capture(down.Pointer);
    }

    void Move(PointerMove move)
    {
        if (!pointers.TryGetValue(move.Pointer, out var before)) return;
        // The place is stored even while the pointer is within the slop. When the drag begins, the
        // map therefore moves by the last step only and does not jump by the whole 12 units.
        var now = pointers[move.Pointer] = Local(move);
        if (tap is { At: var start } && Vector2.Distance(start, now) <= DragSlop) return;
        tap = null;
        if (pointers.Count == 1) zoom.Move(now - before);
        else Pinch(before, now, other: pointers.First(held => held.Key != move.Pointer).Value);
    }

    void Pinch(Vector2 before, Vector2 now, Vector2 other)
    {
        var span = Vector2.Distance(before, other);
        // Fingers going from 100 to 150 apart at zoom 2 ask for zoom 3, and the map follows their
        // midpoint. With a span of 1 or less the zoom stays, as the quotient would leap or divide
        // by zero.
        zoom.ZoomAbout((before + other) / 2, (now + other) / 2, zoom.Zoom * (span > 1 ? Vector2.Distance(now, other) / span : 1));
    }

    void Release(PointerUp up)
    {
        // The tap is read before Drop, which clears it.
        var ended = pointers.ContainsKey(up.Pointer) ? tap : null;
        Drop(up);
        if (ended is not { Target: var target }) return;
        var at = Local(up);
        var isSecond = lastTap is var (when, first)
            && Input.FollowsWithin(DoubleTapSeconds, when) && Vector2.Distance(first, at) < DoubleTapSlop;
        // A second tap resets the view and is forgotten, so a third starts a new count. The first
        // has already been reported by then, as it does not wait for a second.
        lastTap = isSecond ? null : (Clock.UnscaledTime, at);
        if (isSecond) zoom.Reset();
        else tapped(at, target);
    }

    void Drop(PointerEvent happened)
    {
        // The pointer is removed before its capture is released, so a CaptureLost that follows
        // finds nothing left to do.
        if (!pointers.Remove(happened.Pointer)) return;
        tap = null;
        if (map.HasCapture(happened.Pointer)) map.ReleaseCapture(happened.Pointer);
    }

    void Turn(WheelTurn wheel)
    {
        // One notch forward and one back multiply and divide by the same step and cancel out,
        // except at the limits of the zoom. Giving the same point twice keeps the place under the
        // pointer still.
        zoom.ZoomAbout(Local(wheel), Local(wheel), zoom.Zoom * (wheel.Turned.Y < 0 ? WheelStep : 1 / WheelStep));
        wheel.Stop();
    }
}
