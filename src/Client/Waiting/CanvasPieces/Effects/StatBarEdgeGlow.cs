namespace Selvane;

/// <summary>Lets the end of a bar glow. It lies over the bar and is as wide.</summary>
public sealed class StatBarEdgeGlow : CanvasShape
{
    /// <summary>How far the light reaches back from the end, in shares of the bar.</summary>
    const float GlowWidth = 0.08f;

    static readonly Picture light = GradientPicture.Linear(90, new(0, Colour.White.WithAlpha(0)), new(1, Colour.White));

    /// <summary>The nearest picture around it, when not set.</summary>
    public CanvasPicture? bar;

    float drawn;

    protected override void OnCreated()
    {
        TakesPointer = false;
        bar ??= Object.Parent?.GetInParents<CanvasPicture>();
    }

    protected override void OnLateFrame()
    {
        if (bar.Live() is not { } full || full.FillAmount == drawn) return;
        drawn = full.FillAmount;
        Repaint();
    }

    protected override void Draw(Brush brush)
    {
        var end = brush.Area.Width * drawn;
        var start = MathF.Max(0, end - brush.Area.Width * GlowWidth);
        if (end > start) brush.Draw(light, new(start, 0, end - start, brush.Area.Height), Colour);
    }
}
