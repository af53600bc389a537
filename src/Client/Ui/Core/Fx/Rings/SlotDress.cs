using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>A ring around a round slot, with lobes of light that go round it.</summary>
sealed class SlotDress(float thickness, float keyInset, int lobes, float period, int seg, float seed)
{
    public const float Reach = 16;
    const float Feather = 1.2f;

    /// <summary>The arrowhead, then the halo around it; by the corners of <see cref="PaintKey"/>.</summary>
    static readonly (int, int, int)[] keyTriangles = [(0, 2, 1), (0, 4, 3), (0, 1, 4), (1, 5, 4), (1, 2, 5), (2, 3, 5), (2, 0, 3)];

    /// <summary>A ring around a round slot with lobes of light that go round it, a fine circle within, and an arrowhead on each side.</summary>
    /// <param name="period">Seconds for one turn.</param>
    public static Element AttachSlotDress(
        Element host, Func<Colour>? tint, float thickness, float keyInset, int lobes, float period, int seg)
    {
        var layer = AddLayer(host, "slotdress", Reach);
        var dress = new SlotDress(thickness, keyInset, lobes, period, seg, Seed(host));
        AddPaint(layer, 2 * Reach + 4, (brush, area) => dress.Paint(brush, area, Ask(tint)));
        WhileShown(layer, 66, layer.Repaint);
        return layer;
    }

    public void Paint(Brush brush, Rect area, Colour colour)
    {
        if (colour.A <= Faint || seg < 1) return;
        var centre = area.Centre;
        var radius = FxMesh.Radius(area) - Reach;
        var mesh = brush.Mesh();
        SoftLine Line(float at, float width) => new(at - (width + Feather) / 2, at + (width + Feather) / 2, MathF.Max(Feather, brush.Pixel));

        PaintLitBand(mesh, centre, Line(radius, thickness), colour);
        Line(radius - keyInset, 1).Ring(mesh, centre, seg, Fade(colour, 0.22f));
        var key = Fade(Lighten(colour, 0.3f), 0.9f);
        PaintKey(mesh, centre, radius + thickness / 2, side: 1, key);
        PaintKey(mesh, centre, radius + thickness / 2, side: -1, key);
    }

    void PaintLitBand(BrushMesh mesh, Vector2 centre, SoftLine band, Colour colour)
    {
        var phase = Turn(Now / MathF.Max(period, ShortestPeriod) + seed) * MathF.Tau;
        Span<(float, Colour)> across = stackalloc (float, Colour)[4];
        var last = 0;
        for (var step = 0; step <= seg; step++)
        {
            var angle = MathF.Tau * step / seg;
            var light = LightAt(angle - phase);
            last = mesh.Spoke(centre, angle, band.Across(Fade(Lighten(colour, 0.35f * light), 0.42f * light + 0.18f), across));
        }
        mesh.Grid(last + 1 - (seg + 1) * across.Length, seg + 1, across.Length);
    }

    /// <summary>The light of the nearest lobe.</summary>
    float LightAt(float angle) => lobes < 1 ? 0 : MathF.Pow(MathF.Max(0, MathF.Cos(MathF.IEEERemainder(angle, MathF.Tau / lobes))), 5);

    static void PaintKey(BrushMesh mesh, Vector2 centre, float edge, int side, Colour colour)
    {
        int Add(float outwards, float aside, Colour tone) => mesh.Add(centre + new Vector2(edge + outwards, -aside) * side, tone);
        var first = Add(10, 0, colour);
        Add(-1, 6, colour);
        Add(-1, -6, colour);
        Add(12.24f, 0, colour.WithAlpha(0));
        Add(-2.4f, 7.4f, colour.WithAlpha(0));
        Add(-2.4f, -7.4f, colour.WithAlpha(0));
        foreach (var (a, b, c) in keyTriangles) mesh.Triangle(first + a, first + b, first + c);
    }
}
