using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>Light that travels along the inside of a rounded frame, on a path that is kept while the frame keeps its size.</summary>
sealed class FrameSweep(float thickness, float radius, int lobes, float period, int edgeSeg, int cornerSeg)
{
    /// <summary>Once around, the first point again at the end; each with the way from the start to it, and the way into the frame.</summary>
    readonly List<(Vector2 Point, float Way, Vector2 Inwards)> path = [];
    Rect pathRect;

    /// <summary>Lobes of light that travel clockwise along the inside of the host's rounded frame.</summary>
    /// <param name="period">Seconds until a lobe is where the one before it was.</param>
    public static Element AttachFrameSweep(
        Element host, Func<Colour>? colour, float thickness, float radius, int lobes, float period, int edgeSeg, int cornerSeg)
    {
        var layer = AddLayer(host, "framesweep");
        var sweep = new FrameSweep(thickness, radius, lobes, MathF.Max(period, ShortestPeriod), edgeSeg, cornerSeg);
        AddPaint(layer, 2 * radius + 4, (brush, area) => sweep.Paint(brush, area, Ask(colour)));
        WhileShown(layer, 50, () => RepaintRim(layer, thickness + radius));
        return layer;
    }

    public void Paint(Brush brush, Rect area, Colour colour)
    {
        if (area != pathRect) Trace(area);
        if (path is not [.., var (_, total, _)]) return;
        var turn = Turn(Now / period);
        var mesh = brush.Mesh();
        foreach (var (point, way, inwards) in path)
        {
            var lobe = MathF.Cos((way / total * lobes - turn) * MathF.Tau) * 0.5f + 0.5f;
            // Its thickness points at the frame's middle, so it is thin near the corners: below a pixel it grows fainter instead.
            var depth = thickness * Vector2.Dot((area.Centre - point).Normalised, inwards);
            var drawn = MathF.Max(depth, brush.Pixel);
            var light = Fade(colour, (0.7f * lobe * lobe + 0.3f) * depth / drawn);
            mesh.Rung(point, point + inwards * (drawn - brush.Pixel / 2), light);
            mesh.Add(point + inwards * (drawn + brush.Pixel / 2), light.WithAlpha(0));
        }
        mesh.Grid(0, path.Count, 3);
    }

    void Trace(Rect area)
    {
        pathRect = area;
        path.Clear();
        var points = RoundRect(area, radius, edgeSeg, cornerSeg);
        // Every point of the outline lies straight outside the nearest one of this box.
        var core = area.Grown(-MathF.Max(radius, 1));
        foreach (var point in points.Concat(points.Take(1)))
        {
            var way = path is [.., var before] ? before.Way + Vector2.Distance(before.Point, point) : 0;
            var nearest = Vector2.Min(Vector2.Max(point, core.Position), core.Position + core.Size);
            path.Add((point, way, (nearest - point).Normalised));
        }
    }
}
