using static Qel.QelHudFx;

namespace Qel;

/// <summary>The ring of a radial menu.</summary>
static class RadialWedges
{
    /// <summary>Wedges around the host's middle, one of them lit and longer. Whoever lights another has it painted again.</summary>
    /// <param name="inner">As <paramref name="outer"/> and <paramref name="grow"/>, a share of the host's radius.</param>
    /// <param name="startDeg">Where the middle of the first wedge lies.</param>
    public static Element AttachRadialWedges(
        Element host, Func<int>? hot, int count, Func<Colour>? colour, float inner, float outer, float grow, float gapDeg, int segPer,
        float startDeg)
    {
        var layer = AddLayer(host, "radialwedges");
        AddPaint(layer, 8, (brush, area) =>
        {
            var radius = FxMesh.Radius(area);
            if (radius * (outer - inner) < 2) return;
            var tone = colour?.Invoke() ?? Colour.White.WithAlpha(0.2f);
            var lit = hot?.Invoke() ?? -1;
            var half = (360f / count - gapDeg) / 2 * Maths.Radians;
            var mesh = brush.Mesh();
            for (var wedge = 0; wedge < count; wedge++)
            {
                var middle = (360f / count * wedge + startDeg) * Maths.Radians;
                var (within, without) = WedgeColours(tone, wedge == lit);
                var end = radius * (wedge == lit ? outer + grow : outer);
                var span = (middle - half, middle + half);
                PaintWedge(mesh, area.Centre, span, Math.Max(segPer, 3), (radius * inner, within), (end, without), brush.Pixel);
            }
        });
        return layer;
    }

    static (Colour Within, Colour Without) WedgeColours(Colour tone, bool lit) => lit
        ? (tone.WithAlpha(MathF.Min(3.4f * tone.A, 1)),
            new(MathF.Min(1.4f * tone.R, 1), MathF.Min(1.3f * tone.G, 1), MathF.Min(1.1f * tone.B, 1)))
        : (tone * 0.5f, Fade(tone, 0.85f));

    /// <summary>A sector with a fringe of one pixel all round, for its edges are long and slant.</summary>
    static void PaintWedge(BrushMesh mesh, Vector2 centre, (float From, float To) span, int steps,
        (float Radius, Colour Colour) inner, (float Radius, Colour Colour) outer, float pixel)
    {
        ReadOnlySpan<(float Radius, Colour Colour)> bands =
            [(inner.Radius - pixel, inner.Colour.WithAlpha(0)), inner, outer, (outer.Radius + pixel, outer.Colour.WithAlpha(0))];
        var last = 0;
        for (var step = -1; step <= steps + 1; step++)
        {
            var beyond = step - Math.Clamp(step, 0, steps);
            var angle = Maths.Lerp(span.From, span.To, (float)step / steps);
            var aside = FxMesh.Around(Vector2.Zero, beyond * pixel, angle + MathF.PI / 2);
            foreach (var (radius, colour) in bands)
                last = mesh.Add(FxMesh.Around(centre, radius, angle) + aside, beyond == 0 ? colour : colour.WithAlpha(0));
        }
        mesh.Grid(last + 1 - (steps + 3) * bands.Length, steps + 3, bands.Length);
    }
}
