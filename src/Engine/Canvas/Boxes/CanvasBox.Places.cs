namespace Diya;

// Where a box is for others: in the world, on the screen, within another box.
public sealed partial class CanvasBox
{
    /// <summary>In the world, which for an overlay is the screen.</summary>
    public (Vector3 BottomLeft, Vector3 TopLeft, Vector3 TopRight, Vector3 BottomRight) Corners
    {
        get
        {
            var area = Rect;
            var place = Object.ToWorld;
            return (place.Point(new(area.X, area.Y)), place.Point(new(area.X, area.Bottom)),
                place.Point(new(area.Right, area.Bottom)), place.Point(new(area.Right, area.Y)));
        }
    }

    /// <summary>The upright rectangle around it, in pixels from the bottom left.</summary>
    public Rect OnScreen
    {
        get
        {
            var (a, b, c, d) = Corners;
            return Canvas?.Eye is { } eye
                ? Around(eye.WorldToScreen(a), eye.WorldToScreen(b), eye.WorldToScreen(c), eye.WorldToScreen(d))
                : Around(a, b, c, d);
        }
    }

    /// <summary>From its own units to its parent's.</summary>
    internal Affine InParent
    {
        get
        {
            var at = Object.LocalPosition;
            var scale = Object.LocalScale;
            var turn = Object.LocalRotation;
            if (turn.W >= 1) return new(scale.X, 0, 0, scale.Y, at.X, at.Y);
            Vector3 right = turn * Vector3.Right * scale.X, up = turn * Vector3.Up * scale.Y;
            return new(right.X, right.Y, up.X, up.Y, at.X, at.Y);
        }
    }

    /// <summary>
    /// The rectangle around it and all active boxes below it, in the units of another box. What a mask cuts off does not count.
    /// </summary>
    public Rect BoundsIn(CanvasBox other)
    {
        var (a, b, c, d) = Corners;
        var within = other.Object.ToWorld.Inverse;
        var bounds = Around(within.Point(a), within.Point(b), within.Point(c), within.Point(d));
        if (Get<CanvasMask>() is { Enabled: true }) return bounds;
        foreach (var child in Object.Children)
            if (child is { Active: true, Box: { } box }) bounds = Rect.Union(bounds, box.BoundsIn(other));
        return bounds;
    }

    /// <summary>A point of the screen in its own units. False when it is seen edge on, lies behind the eye or is scaled to nothing.</summary>
    public bool TryLocalPoint(Vector2 pixels, out Vector2 local)
    {
        Settle();
        local = default;
        Vector3 point = pixels;
        if (Canvas?.Eye is { } eye)
        {
            var ray = eye.ScreenRay(pixels);
            if (!new Plane(Object.Forward, Object.Position).Meets(ray, out var distance) || distance < 0) return false;
            point = ray.At(distance);
        }
        if (Object.Scale is { X: 0 } or { Y: 0 }) return false;
        local = Object.LocalPoint(point);
        return true;
    }

    /// <summary>Whether a point of the screen lies on it.</summary>
    public bool Covers(Vector2 pixels) => TryLocalPoint(pixels, out var local) && Area.Contains(local);

    static Rect Around(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }
}
