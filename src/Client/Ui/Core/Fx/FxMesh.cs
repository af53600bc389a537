namespace Qel;

/// <summary>The shapes that effects are made of. Their soft edges come from corners whose colour is clear.</summary>
public static class FxMesh
{
    /// <summary>The point at an angle and a distance from a centre.</summary>
    public static Vector2 Around(Vector2 centre, float radius, float angle) => centre + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;

    /// <summary>The radius of the largest circle within an area.</summary>
    public static float Radius(Rect area) => MathF.Min(area.Width, area.Height) / 2;

    /// <summary>Fills the four corners that were added from <paramref name="first"/> on, going round.</summary>
    public static void Quad(this BrushMesh mesh, int first)
    {
        mesh.Triangle(first, first + 1, first + 2);
        mesh.Triangle(first + 2, first + 3, first);
    }

    /// <summary>A box whose colour runs from left to right, through as many stops as are given.</summary>
    public static void Across(this BrushMesh mesh, float top, float bottom, params ReadOnlySpan<(float X, Colour Colour)> stops)
    {
        var last = 0;
        foreach (var (x, colour) in stops) last = mesh.Rung(new(x, top), new(x, bottom), colour);
        mesh.Grid(last + 1 - 2 * stops.Length, stops.Length, 2);
    }

    /// <summary>A box whose colour runs from the top to the bottom, through as many stops as are given.</summary>
    public static void Down(this BrushMesh mesh, float left, float right, params ReadOnlySpan<(float Y, Colour Colour)> stops)
    {
        var last = 0;
        foreach (var (y, colour) in stops) last = mesh.Rung(new(left, y), new(right, y), colour);
        mesh.Grid(last + 1 - 2 * stops.Length, stops.Length, 2);
    }

    /// <summary>The band between two boxes, whose colour runs from the one to the other.</summary>
    public static void Frame(this BrushMesh mesh, Rect outer, Colour outside, Rect inner, Colour inside)
    {
        var last = 0;
        for (var corner = 0; corner <= 4; corner++)
        {
            mesh.Add(Corner(outer, corner), outside);
            last = mesh.Add(Corner(inner, corner), inside);
        }
        mesh.Grid(last - 9, 5, 2);
    }

    /// <summary>A corner of a box, clockwise from the upper left and round again.</summary>
    public static Vector2 Corner(Rect box, int corner) => new(corner % 4 is 1 or 2 ? box.Right : box.X, corner % 4 >= 2 ? box.Bottom : box.Y);

    /// <summary>Two corners of one colour: a step of a ribbon. Returns the number of the second.</summary>
    public static int Rung(this BrushMesh mesh, Vector2 from, Vector2 to, Colour colour)
    {
        mesh.Add(from, colour);
        return mesh.Add(to, colour);
    }

    /// <summary>Fills the space between a centre and the closed rim of corners that were added after it.</summary>
    public static void Fan(this BrushMesh mesh, int centre, int rim)
    {
        for (var i = 1; i <= rim; i++) mesh.Triangle(centre, centre + i, centre + i % rim + 1);
    }

    /// <summary>A whole circle whose colour runs from each radius to the next; two of them make a plain band.</summary>
    public static void Ring(this BrushMesh mesh, Vector2 centre, int steps, params ReadOnlySpan<(float Radius, Colour Colour)> bands) =>
        mesh.Sector(centre, 0, MathF.Tau, steps, bands);

    /// <summary>A <see cref="Ring"/> that may be flattened; its bands lie at shares of the two radii.</summary>
    public static void Oval(this BrushMesh mesh, Vector2 centre, Vector2 radii, int steps, params ReadOnlySpan<(float Share, Colour Colour)> bands)
    {
        var last = 0;
        for (var step = 0; step <= steps; step++)
        {
            var rim = Vector2.Scale(Around(Vector2.Zero, 1, MathF.Tau * step / steps), radii);
            foreach (var (share, colour) in bands) last = mesh.Add(centre + rim * share, colour);
        }
        mesh.Grid(last + 1 - (steps + 1) * bands.Length, steps + 1, bands.Length);
    }

    /// <summary>The part of a <see cref="Ring"/> between two angles.</summary>
    public static void Sector(this BrushMesh mesh, Vector2 centre, float from, float to, int steps,
        params ReadOnlySpan<(float Radius, Colour Colour)> bands)
    {
        if (steps < 1) return;
        var last = 0;
        for (var step = 0; step <= steps; step++) last = mesh.Spoke(centre, from + (to - from) * step / steps, bands);
        mesh.Grid(last + 1 - (steps + 1) * bands.Length, steps + 1, bands.Length);
    }

    /// <summary>The corners of a ring at one angle. Returns the number of the last.</summary>
    public static int Spoke(this BrushMesh mesh, Vector2 centre, float angle, ReadOnlySpan<(float Radius, Colour Colour)> bands)
    {
        var way = Around(Vector2.Zero, 1, angle);
        var last = 0;
        foreach (var (radius, colour) in bands) last = mesh.Add(centre + way * radius, colour);
        return last;
    }
}
