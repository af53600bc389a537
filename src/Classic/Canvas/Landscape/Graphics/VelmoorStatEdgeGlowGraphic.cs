namespace Qel;

/// <summary>A soft light with a bright core, for the living end of a bar.</summary>
public sealed class VelmoorStatEdgeGlowGraphic : CanvasShape
{
    // From one edge to the other: where the corners lie, in halves of the side, and how much light each has.
    static readonly (float At, float Light)[] columns = [(-1, 0), (-0.34f, 0.28f), (0, 1), (0.34f, 0.28f), (1, 0)];
    static readonly (float At, float Light)[] rows = [(-1, 0), (-0.58f, 0.46f), (0, 1), (0.58f, 0.46f), (1, 0)];

    protected override void Draw(Brush brush)
    {
        var centre = brush.Area.Centre;
        var half = brush.Area.Size / 2;
        var mesh = brush.Mesh();
        foreach (var (down, lightDown) in rows)
            foreach (var (across, light) in columns)
                mesh.Add(centre + new Vector2(across * half.X, down * half.Y), Colour.WithAlpha(light * lightDown));
        mesh.Grid(0, rows.Length, columns.Length);

        var core = new Vector2(MathF.Min(0.2f * half.X, 1.15f), 0.6f * half.Y);
        var bright = Colour.Lerp(Colour, Colour.White, 0.72f).WithAlpha(1);
        var first = mesh.Add(centre - core, bright);
        mesh.Add(centre + core with { Y = -core.Y }, bright);
        mesh.Add(centre - core with { Y = -core.Y }, bright);
        mesh.Add(centre + core, bright);
        mesh.Grid(first, 2, 2);
    }
}
