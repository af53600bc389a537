namespace Qel;

// Taps, long presses and the wheel; and the walks that other windows ask of it.
public sealed partial class QelMinimap
{
    /// <summary>A press that strays further is no long one; in layout units.</summary>
    const float PressSlop = 8;

    public float travelHoldSeconds = 0.45f;

    MinimapVeins? veins;
    (double At, Vector2 Position)? press;
    bool longPressed;

    /// <param name="kind">"herb", "tree", "gather" for either, or "vein".</param>
    /// <returns>Whether a walk has begun.</returns>
    public static bool WalkToNearest(string kind)
    {
        if (Instance is not { } minimap) return false;
        if (minimap.root is null) minimap.Build();
        return minimap.veins!.WalkToNearest(kind);
    }

    public static bool WalkToNearestVein() => WalkToNearest("vein");

    /// <summary>Walks to what is shown at a point of the panel.</summary>
    public void TravelAt(float x, float y)
    {
        if (!Shown || Coords is not { } coords) return;
        var point = viewport.ToLocal(new(x, y));
        if (veins!.WalkToDotAt(point, view)) return;
        var target = view.WorldAt(point);
        if (coords.Contains(target) && !Journeys.WalkTo(target))
            Log.Info("[QEL Minimap] no OndaraPathFollower in this scene — long-press travel has nothing to drive.");
    }

    void WirePointer(Button frame)
    {
        built.On<PointerDown>(frame, down =>
        {
            press = (Clock.UnscaledTime, down.Position);
            longPressed = false;
        }, Way.Down);
        built.On<PointerMove>(frame, Stray, Way.Down);
        built.On<PointerUp>(frame, Release, Way.Down);
        built.On<PointerLeave>(frame, _ => press = null);
        built.On<WheelTurn>(frame, wheel => Zoom(wheel.Turned.Y > 0 ? 1 : -1));
        built.Click(frame, () =>
        {
            if (!longPressed) QelWayfinderWindow.Open();
            longPressed = false;
        });
    }

    void Stray(PointerMove move)
    {
        if (press is var (_, start) && Vector2.Distance(start, move.Position) > PressSlop) press = null;
    }

    void Release(PointerUp up)
    {
        longPressed = Clock.UnscaledTime - press?.At >= travelHoldSeconds;
        press = null;
        if (longPressed) TravelAt(up.Position.X, up.Position.Y);
    }
}
