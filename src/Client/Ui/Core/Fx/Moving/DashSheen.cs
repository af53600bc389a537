using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>A band of light that passes over a pill again and again.</summary>
static class DashSheen
{
    /// <summary>Where the columns of the sheen that is being painted begin. Shared, so that painting allocates nothing.</summary>
    static readonly float[] SheenXs = new float[64];

    /// <summary>Further columns within a round end, as shares of its radius: one every 22.5 degrees.</summary>
    static readonly float[] SheenCornerSteps = [0.07612f, 0.29289f, 0.61732f, 1];

    /// <param name="isOn">Always, without a source.</param>
    /// <param name="period">Seconds from one pass to the next.</param>
    /// <param name="seg">How many columns it is made of.</param>
    public static Element AttachDashSheen(Element host, Func<Colour>? colour, Func<bool>? isOn, float period, int seg)
    {
        seg = Math.Min(seg, SheenXs.Length - 2 * SheenCornerSteps.Length - 1);
        var selfBound = SheenSelfBound;
        if (selfBound) host.Style.Overflow = Overflow.Visible;
        var layer = AddLayer(host, "dashsheen");
        bool IsOn() => !CalmMotion.IsOn && (isOn?.Invoke() ?? true);
        AddPaint(layer, 1, (brush, area) =>
        {
            if (area.Width <= 4 || seg < 1 || !IsOn()) return;
            var radius = selfBound ? MathF.Min(host.Resolved.RadiusTopLeft, FxMesh.Radius(area)) : 0;
            var band = 1.7f * Turn(Now / MathF.Max(period, ShortestPeriod)) - 0.35f;
            PaintSheen(brush.Mesh(), area, SheenColumns(area.Width, radius, seg), radius, band, Lighten(Ask(colour), 0.72f));
        });
        RepaintWhile(layer, 40, IsOn);
        return layer;
    }

    static ReadOnlySpan<float> SheenColumns(float width, float radius, int seg)
    {
        var count = 0;
        for (var column = 0; column <= seg; column++) SheenXs[count++] = width * column / seg;
        if (radius > 0.5f)
        {
            foreach (var share in SheenCornerSteps)
            {
                SheenXs[count++] = radius * share;
                SheenXs[count++] = width - radius * share;
            }
        }
        var columns = SheenXs.AsSpan(0, count);
        columns.Sort();
        return columns;
    }

    /// <param name="band">Where the band's middle is, as a share of the width.</param>
    static void PaintSheen(BrushMesh mesh, Rect area, ReadOnlySpan<float> columns, float radius, float band, Colour light)
    {
        float Weight(float x) => Bell((x / area.Width - band) / 0.26f);
        int Rung(float x)
        {
            var inset = CornerInset(x, area.Width, radius);
            return mesh.Rung(new(area.X + x, area.Y + inset), new(area.X + x, area.Bottom - inset), light.WithAlpha(0.85f * Weight(x)));
        }

        for (var i = 1; i < columns.Length; i++)
        {
            float left = columns[i - 1], right = columns[i];
            if (right - left < 0.01f || Weight(left) < Unseen && Weight(right) < Unseen) continue;
            var first = Rung(left) - 1;
            Rung(right);
            mesh.Grid(first, 2, 2);
        }
    }
}
