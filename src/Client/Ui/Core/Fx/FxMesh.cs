namespace Qel;

/// <summary>The shapes that effects are made of. Their soft edges come from corners whose colour is clear.</summary>
public static class FxMesh
{
    /// <summary>The point at an angle and a distance from a centre.</summary>
    public static Vector2 Around(Vector2 centre, float radius, float angle) => centre + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;

    /// <summary>Fills the four corners that were added from <paramref name="first"/> on, going round.</summary>
    public static void Quad(this BrushMesh mesh, int first)
    {
        mesh.Triangle(first, first + 1, first + 2);
        mesh.Triangle(first + 2, first + 3, first);
    }

    /// <summary>Fills the space between a centre and the closed rim of corners that were added after it.</summary>
    public static void Fan(this BrushMesh mesh, int centre, int rim)
    {
        for (var i = 1; i <= rim; i++) mesh.Triangle(centre, centre + i, centre + i % rim + 1);
    }

    /// <summary>A whole circle whose colour runs from each radius to the next; two of them make a plain band.</summary>
    public static void Ring(this BrushMesh mesh, Vector2 centre, int steps, params ReadOnlySpan<(float Radius, Colour Colour)> bands)
    {
        var last = 0;
        for (var step = 0; step <= steps; step++)
        {
            var way = Around(Vector2.Zero, 1, MathF.Tau * step / steps);
            foreach (var (radius, colour) in bands) last = mesh.Add(centre + way * radius, colour);
        }
        mesh.Grid(last + 1 - (steps + 1) * bands.Length, steps + 1, bands.Length);
    }

    /// <summary>A ring that is full between its two middle radii and fades to nothing at the outer two.</summary>
    public static void FeatheredRing(this BrushMesh mesh, Vector2 centre, int steps, Colour colour, float r0, float r1, float r2, float r3) =>
        mesh.Ring(centre, steps, (r0, colour.WithAlpha(0)), (r1, colour), (r2, colour), (r3, colour.WithAlpha(0)));
}
