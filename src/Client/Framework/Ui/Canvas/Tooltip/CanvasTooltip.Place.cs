namespace Selvane;

// Right of the target, or else left of it; scrolled, shrunk and moved until all of it is on the screen.
public sealed partial class CanvasTooltip
{
    const float SafeInset = 16, TallestShare = 0.72f, LeastViewport = 96;

    /// <summary>In pixels, from the target's upper corner.</summary>
    static readonly Vector2 beside = new(18, -12);

    Routine? placementRoutine;
    CanvasBox? fittedViewport;
    float fittedViewportHeight;
    BoxFit fittedViewportFit;

    /// <summary>At once, so that it never shows in its last place, and again with what its caller has added meanwhile.</summary>
    public IEnumerator<Wait?> PlaceAfterLayout(SceneObject? source)
    {
        Place(source);
        yield return null;
        Place(source);
        placementRoutine = null;
    }

    public void RestoreFittedViewport()
    {
        if (fittedViewport.Live() is { } viewport && fittedViewportHeight > 0)
            (viewport.Height, viewport.Fit) = (fittedViewportHeight, fittedViewportFit);
        fittedViewport = null;
        fittedViewportHeight = 0;
    }

    public static void PositionAtScreen(CanvasBox card, CanvasBox parent, Vector2 screen, Vector2 pivot)
    {
        if (!parent.TryLocalPoint(screen, out var local)) return;
        card.Pivot = pivot;
        card.Object.LocalPosition = local;
    }

    /// <summary>The part of a canvas that a card may stand on, in its units.</summary>
    public static Rect SafeRectInCanvas(CanvasBox canvasRect)
    {
        var safe = Screen.SafeArea;
        return !safe.IsEmpty && canvasRect.TryLocalPoint(safe.Position, out var from)
            && canvasRect.TryLocalPoint(safe.Position + safe.Size, out var to)
            ? Rect.FromEdges(from.X, from.Y, to.X, to.Y).Grown(-SafeInset)
            : canvasRect.Rect;
    }

    void Place(SceneObject? source)
    {
        if (Object.Box is not { Parent: { } parent, Canvas.Root.Box: { } root } card || source.Live()?.Box?.OnScreen is not { } described) return;
        RestoreFittedViewport();
        Object.LocalScale = Vector3.One;
        var safe = SafeRectInCanvas(root);

        PositionAtScreen(card, parent, new(described.Right + beside.X, described.Bottom + beside.Y), pivot: new(0, 1));
        var isFlipped = card.BoundsIn(root).Right > safe.Right;
        if (isFlipped) PositionAtScreen(card, parent, new(described.X - beside.X, described.Bottom + beside.Y), pivot: new(1, 1));

        // The main card is the one next to what it describes.
        main.Object.Index = isFlipped ? int.MaxValue : 0;
        Shrink(card, root, safe);
        var bounds = card.BoundsIn(root);
        var shift = new Vector2(Into(bounds.X, bounds.Right, safe.X, safe.Right), Into(bounds.Y, bounds.Bottom, safe.Y, safe.Bottom));
        if (MathF.Abs(shift.X) > 0.01f || MathF.Abs(shift.Y) > 0.01f) Object.Position += root.Object.ToWorld.Direction(shift);
    }

    void Shrink(CanvasBox card, CanvasBox root, Rect safe)
    {
        var tallest = safe.Height * TallestShare;
        if (tallest <= 0) return;
        if (main.GetInChildren<CanvasScrollView>(inactive: true) is { Viewport: { } viewport } view)
        {
            view.Offset = 0;
            if (main.Box.Height > tallest) Shorten(viewport, by: main.Box.Height - tallest);
        }
        var bounds = card.BoundsIn(root);
        var scale = MathF.Min(tallest / MathF.Max(1, bounds.Height), safe.Width / MathF.Max(1, bounds.Width));
        if (scale < 0.999f) Object.LocalScale = new(scale, scale, 1);
    }

    void Shorten(CanvasBox viewport, float by)
    {
        fittedViewport = viewport;
        fittedViewportHeight = viewport.Height;
        fittedViewportFit = viewport.Fit;
        viewport.Fit &= ~BoxFit.Height;
        viewport.Height = MathF.Max(LeastViewport, fittedViewportHeight - by);
    }

    static float Into(float start, float end, float least, float most) => start < least ? least - start : end > most ? most - end : 0;
}
