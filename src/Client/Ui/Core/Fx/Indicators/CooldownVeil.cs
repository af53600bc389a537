/*
 * Builds one mesh per painting: first the dark sector, then a hand at its moving edge unless the
 * sweep is quiet, and last the bright rim over the rest of the circle. Angles grow clockwise, so
 * the sector's start and span settle where hand and rim go. Nothing is kept between paintings.
 */
namespace Qel;

/// <summary>The plain look of a cooldown: a dark sector for what remains, and a bright rim along what has passed.</summary>
sealed class CooldownVeil(Colour veil, Func<Colour>? accent, int seg)
{
    const float Top = 1.5f * MathF.PI, Foot = 0.5f * MathF.PI;

    /// <summary>Above this share nothing has passed yet.</summary>
    const float Whole = 0.999f;

    public static Colour Usual => Colour.Black.WithAlpha(0.6f);

    public void Paint(Brush brush, Rect area, float remaining)
    {
        // The rim goes too, so the last 0.2 seconds of a ten-second cooldown show nothing.
        if (remaining <= 0.02f) return;
        var centre = area.Centre;
        var radius = FxMesh.Radius(area);
        var steps = FxPainting.StepsAround(radius, seg);
        var light = accent?.Invoke() ?? new(1, 0.59f, 0.23f);
        var span = MathF.Tau * remaining;
        // At a quarter left, the quiet veil runs from nine to twelve o'clock, the other from six
        // to nine.
        var start = QelHudFx.QuietSweep ? Top - span : Foot;

        var mesh = brush.Mesh();
        mesh.Sector(centre, start, start + span, steps,
            (0.06f * radius, QelHudFx.Fade(veil, 0.62f)), (radius, veil), (radius + brush.Pixel, veil.WithAlpha(0)));
        if (!QelHudFx.QuietSweep) PaintHand(mesh, centre, radius, span, steps, light);
        if (remaining >= Whole) return;
        var (width, alpha) = QelHudFx.QuietSweep ? (4, 0.85f) : (3.5f, 0.8f);
        new SoftLine(radius - width, radius, brush.Pixel).Arc(mesh, centre, start + span, start + MathF.Tau, steps, light.WithAlpha(alpha));
    }

    /// <summary>A hand at the veil's edge, with a wedge of light that trails it.</summary>
    static void PaintHand(BrushMesh mesh, Vector2 centre, float radius, float span, int steps, Colour light)
    {
        const float HalfHand = 0.016f;
        var edge = Foot + span;
        // Kept shorter than the span, so that the wedge never reaches back past the veil's start.
        var trail = MathF.Min(0.9f * span, 0.46f);
        var bright = QelHudFx.Lighten(light, 0.35f);
        var last = 0;
        for (var step = 0; step <= steps; step++)
        {
            var share = (float)step / steps;
            var colour = Colour.Lerp(light.WithAlpha(0), bright.WithAlpha(0.34f), share);
            last = mesh.Spoke(centre, edge - trail * (1 - share), [(0.3f * radius, colour), (radius, colour)]);
        }
        // The veil's corners come first in this mesh: with 20 steps they are 0 to 62, and the
        // wedge starts at 104 + 1 - 42 = 63.
        mesh.Grid(last + 1 - 2 * (steps + 1), steps + 1, 2);
        mesh.Sector(centre, edge - HalfHand, edge + HalfHand, 1, (0.1f * radius, bright.WithAlpha(0.25f)), (radius, bright.WithAlpha(0.95f)));
    }
}
