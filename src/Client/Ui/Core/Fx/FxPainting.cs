namespace Qel;

/// <summary>Numbers and curves that all painters of effects use.</summary>
static class FxPainting
{
    /// <summary>At these alphas a glow is not worth painting, and nothing at all is seen.</summary>
    public const float Faint = 0.01f, Unseen = 0.004f;

    /// <summary>In seconds; it stands in for a period of 0.</summary>
    public const float ShortestPeriod = 0.01f;

    /// <summary>The seconds that waves and sweeps follow. They stand still while motion is reduced.</summary>
    public static double Now => CalmMotion.IsOn ? 0 : Clock.UnscaledTime;

    public static float Wave(double angle) => (float)Math.Sin(angle);

    /// <summary>A number without its whole turns, from 0 to 1.</summary>
    public static float Turn(double turns) => (float)(turns - Math.Floor(turns));

    /// <summary>1 at 0, and soon nothing to both sides.</summary>
    public static float Bell(float x) => MathF.Exp(-x * x);

    /// <summary>The point at an angle on the rim of an oval.</summary>
    public static Vector2 OnOval(Vector2 centre, Vector2 radii, float angle) =>
        centre + Vector2.Scale(FxMesh.Around(Vector2.Zero, 1, angle), radii);

    /// <summary>So many steps make a circle of this radius look round.</summary>
    public static int StepsAround(float radius, int asked) => asked >= 1 ? asked : Math.Clamp((int)MathF.Ceiling(0.42f * radius), 20, 44);

    /// <summary>Does something every so many milliseconds, but nothing while the effect is hidden.</summary>
    public static void WhileShown(Element layer, float everyMs, Action step) => layer.Schedule.Every(everyMs, () =>
    {
        if (layer.IsShown && layer.Resolved.Visibility == Visibility.Visible) step();
    });

    /// <summary>Paints an effect again for as long as a condition holds, and once more when it has ended, which wipes it away.</summary>
    public static void RepaintWhile(Element layer, float everyMs, Func<bool> isLive)
    {
        var wasLive = false;
        WhileShown(layer, everyMs, () =>
        {
            var live = isLive();
            if (live || wasLive) layer.Repaint();
            wasLive = live;
        });
    }

    /// <summary>Paints only the rim of an effect again: the window that it frames would cost a hundred times as much.</summary>
    public static void RepaintRim(Element layer, float depth)
    {
        var outer = layer.Box.Grown(2);
        var inner = layer.Box.Grown(-depth - 2);
        // Four regions cost more than one small one.
        if (MathF.Min(inner.Width, inner.Height) < 120)
        {
            layer.Repaint();
            return;
        }
        layer.Repaint(
            Rect.FromEdges(outer.X, outer.Y, outer.Right, inner.Y), Rect.FromEdges(outer.X, inner.Bottom, outer.Right, outer.Bottom),
            Rect.FromEdges(outer.X, inner.Y, inner.X, inner.Bottom), Rect.FromEdges(inner.Right, inner.Y, outer.Right, inner.Bottom));
    }

    /// <summary>The colour of a source; white without one.</summary>
    public static Colour Ask(Func<Colour>? source) => source?.Invoke() ?? Colour.White;

    /// <summary>Whether a colour has changed enough to be worth a new painting.</summary>
    public static bool LooksDifferent(Colour a, Colour b) =>
        MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) + MathF.Abs(a.A - b.A) > 0.02f;
}
