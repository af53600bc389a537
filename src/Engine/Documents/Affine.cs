/*
 * Maps points of a plane by six numbers: a step along x becomes (XX, XY), a step along y becomes
 * (YX, YY), and (X, Y) is added last. Move and Turn make such maps, * joins them, Apply and Around
 * use them, and Inverse leads back. A value is immutable, so each operation gives a new one.
 */
namespace Diya;

/// <summary>Moves, turns, scales and slants points of a plane.</summary>
readonly record struct Affine(float XX, float XY, float YX, float YY, float X, float Y)
{
    public static Affine Identity => new(1, 0, 0, 1, 0, 0);

    public static Affine Move(float x, float y) => new(1, 0, 0, 1, x, y);

    /// <summary>Turns clockwise, Y down, after scaling.</summary>
    public static Affine Turn(float degrees, Vector2 scale)
    {
        var (sin, cos) = degrees == 0 ? (0, 1) : MathF.SinCos(degrees * Maths.Radians);
        return new(cos * scale.X, sin * scale.X, -sin * scale.Y, cos * scale.Y, 0, 0);
    }

    /// <summary>
    /// Compared exactly, so the tiny sine that rounding can leave after a half turn sends Around
    /// through all four corners.
    /// </summary>
    public bool IsUpright => XY == 0 && YX == 0;

    public Vector2 Apply(Vector2 point) => new(XX * point.X + YX * point.Y + X, XY * point.X + YY * point.Y + Y);

    /// <summary>The upright rectangle around a transformed one.</summary>
    public Rect Around(Rect area)
    {
        if (IsUpright)
        {
            // A negative scale swaps edges: with XX = -1 and X = 0, edges 10 and 30 become -10 and
            // -30, hence Min and Max below.
            float left = XX * area.X + X, right = XX * area.Right + X, top = YY * area.Y + Y, bottom = YY * area.Bottom + Y;
            return Rect.FromEdges(MathF.Min(left, right), MathF.Min(top, bottom), MathF.Max(left, right), MathF.Max(top, bottom));
        }
        Vector2 a = Apply(area.Position), b = Apply(new(area.Right, area.Y)), c = Apply(new(area.X, area.Bottom)),
            d = Apply(new(area.Right, area.Bottom));
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>The right one is applied first.</summary>
    public static Affine operator *(in Affine a, in Affine b) => new(
        a.XX * b.XX + a.YX * b.XY, a.XY * b.XX + a.YY * b.XY,
        a.XX * b.YX + a.YX * b.YY, a.XY * b.YX + a.YY * b.YY,
        a.XX * b.X + a.YX * b.Y + a.X, a.XY * b.X + a.YY * b.Y + a.Y);

    /// <summary>The way back; null when this one flattens everything.</summary>
    public Affine? Inverse
    {
        get
        {
            // The determinant: scale 2 with X = 10 gives 4, and the way back is scale 0.5 with X =
            // -5.
            var size = XX * YY - XY * YX;
            if (MathF.Abs(size) < 1e-12f) return null;
            return new(YY / size, -XY / size, -YX / size, XX / size, (YX * Y - YY * X) / size, (XY * X - XX * Y) / size);
        }
    }
}
