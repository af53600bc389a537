using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>The glowing end of a bar's filling.</summary>
static class BarEdge
{
    /// <summary>For so many seconds of game time after it last moved, an edge pulses; then it rests.</summary>
    const float EdgeStaysHot = 1;

    /// <summary>Paints the host itself: a core in its middle, with a halo behind it and one ahead. Returns the host.</summary>
    /// <param name="core">As the two halos, a share of half the host's width.</param>
    /// <param name="hot">How far the core goes towards white.</param>
    public static Element AttachBarEdge(
        Element host, Func<Colour>? colour, float core, float haloBack, float haloFwd, float haloAmt, float hot, float intensity,
        float pulse, float pulseSpeed, int seg)
    {
        var told = false;
        host.AddPaintStep(brush =>
        {
            var area = host.ContentArea;
            var light = Ask(colour);
            if (!told) TellOfEdge(host, light.A, peak: Maths.Clamp01(intensity * light.A * Maths.Clamp01(haloAmt + 1)));
            told = true;
            if (area.Width <= 2 || area.Height <= 1 || light.A <= Unseen || seg < 1) return;

            var strength = intensity * light.A * (CalmMotion.IsOn ? 1 : pulse * Wave(Clock.Time * pulseSpeed) + 1);
            var mesh = brush.Mesh();
            for (var step = 0; step <= seg; step++)
            {
                var aside = 2f * step / seg - 1;
                float inCore = EdgeWeight(aside, core), inHalo = EdgeWeight(aside, aside < 0 ? haloBack : haloFwd);
                var alpha = Maths.Clamp01(strength * Maths.Clamp01(inCore + haloAmt * inHalo));
                var x = area.X + area.Width * step / seg;
                mesh.Rung(new(x, area.Y), new(x, area.Bottom), Lighten(light, hot * inCore).WithAlpha(alpha));
            }
            mesh.Grid(0, seg + 1, 2);
        });
        RepaintAfterMoves(host);
        return host;
    }

    static float EdgeWeight(float aside, float width) => MathF.Pow(Bell(aside / MathF.Max(width, 0.001f)), 2.2f);

    static void RepaintAfterMoves(Element edge)
    {
        var lastLeft = float.NaN;
        var hotUntil = 0.0;
        WhileShown(edge, 50, () =>
        {
            if (!Maths.AboutEqual(edge.Resolved.Left, lastLeft)) (lastLeft, hotUntil) = (edge.Resolved.Left, Clock.Time + EdgeStaysHot);
            if (Clock.Time <= hotUntil) edge.Repaint();
        });
    }

    static void TellOfEdge(Element edge, float alpha, float peak) => Log.Debug(FormattableString.Invariant(
        $"[edge] {edge.Name} {edge.ContentArea.Width:0.00} x {edge.ContentArea.Height:0.00}, alpha {alpha:0.00}, peak {peak:0.00}"));
}
