namespace Qel;

public static partial class QelHudFx
{
    /// <summary>Lobes of light that travel clockwise along the inside of the host's rounded frame.</summary>
    /// <param name="period">Seconds until a lobe is where the one before it was.</param>
    public static Element AttachFrameSweep(Element host, Func<Colour>? colour, float thickness = 3, float radius = 5, int lobes = 2,
        float period = 7, int edgeSeg = 8, int cornerSeg = 5)
    {
        var layer = AddLayer(host, "framesweep");
        var sweep = new FrameSweep(thickness, radius, lobes, MathF.Max(period, ShortestPeriod), edgeSeg, cornerSeg);
        AddPaint(layer, 2 * radius + 4, (brush, area) => sweep.Paint(brush, area, Ask(colour)));
        WhileShown(layer, 50, () => RepaintRim(layer, thickness + radius));
        return layer;
    }
}

/// <summary>Draws the band of <see cref="QelHudFx.AttachFrameSweep"/>, along a path that it keeps for as long as the frame keeps its size.</summary>
sealed class FrameSweep(float thickness, float radius, int lobes, float period, int edgeSeg, int cornerSeg)
{
    /// <summary>Once around, the first point again at the end; each with the way from the start to it.</summary>
    readonly List<(Vector2 Point, float Way)> path = [];
    Rect pathRect;

    public void Paint(Brush brush, Rect area, Colour colour)
    {
        if (area != pathRect) Trace(area);
        if (path is not [.., var (_, total)]) return;
        var turn = QelHudFx.Turn(QelHudFx.Now / period);
        var mesh = brush.Mesh();
        foreach (var (point, way) in path)
        {
            var lobe = MathF.Cos((way / total * lobes - turn) * MathF.Tau) * 0.5f + 0.5f;
            mesh.Rung(point, point + (area.Centre - point).Normalised * thickness, QelHudFx.Fade(colour, 0.7f * lobe * lobe + 0.3f));
        }
        mesh.Grid(0, path.Count, 2);
    }

    void Trace(Rect area)
    {
        pathRect = area;
        path.Clear();
        var points = QelHudFx.RoundRect(area, radius, edgeSeg, cornerSeg);
        foreach (var point in points.Concat(points.Take(1)))
            path.Add((point, path is [.., var before] ? before.Way + Vector2.Distance(before.Point, point) : 0));
    }
}
