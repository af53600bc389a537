namespace Selvane;

// The right button pulls the large map about; it goes back by itself when that is closed.
public sealed partial class UISelvaneMiniMap
{
    const int RightButton = 1;
    /// <summary>In metres.</summary>
    const float FarthestDrag = 1000, Home = 0.2f;

    Vector2 last;
    bool returns;

    /// <summary>How far the middle of the map is from the player, in metres.</summary>
    public Vector3 DragOffset { get; private set; }

    /// <summary>Brings the player back to the middle.</summary>
    public void GoToTarget() => returns = true;

    void WireDragging(Wiring wiring)
    {
        wiring.On<PointerDown>(mapImage, press =>
        {
            if (press.Button != RightButton || !isFullScreen) return;
            last = mapImage.ToLocal(press.Position);
            returns = false;
            mapImage.Capture(press.Pointer);
        });
        wiring.On<PointerMove>(mapImage, move =>
        {
            if (!mapImage.HasCapture(move.Pointer)) return;
            var now = mapImage.ToLocal(move.Position);
            Pull(View.WorldAt(last) - View.WorldAt(now));
            last = now;
        });
        wiring.On<PointerUp>(mapImage, up => mapImage.ReleaseCapture(up.Pointer));
    }

    /// <summary>The ground stays under the pointer.</summary>
    void Pull(Vector3 way)
    {
        var to = DragOffset + way;
        DragOffset = new(Math.Clamp(to.X, -FarthestDrag, FarthestDrag), 0, Math.Clamp(to.Z, -FarthestDrag, FarthestDrag));
    }

    void EaseBack()
    {
        if (!returns) return;
        DragOffset *= 1 - Maths.Clamp01(Clock.Step * LerpTransition);
        if (DragOffset.Length > Home) return;
        DragOffset = default;
        returns = false;
    }
}
