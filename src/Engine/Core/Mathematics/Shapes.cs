namespace Diya;

/// <summary>An upright rectangle. Which way Y grows is up to who uses it: documents count down, the screen up.</summary>
public struct Rect(float x, float y, float width, float height) : IEquatable<Rect>
{
    public float X = x, Y = y, Width = width, Height = height;

    public readonly float Right => X + Width;
    public readonly float Bottom => Y + Height;
    public readonly Vector2 Position => new(X, Y);
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Centre => new(X + Width / 2, Y + Height / 2);
    public readonly bool IsEmpty => !(Width > 0 && Height > 0);

    public static Rect FromEdges(float left, float top, float right, float bottom) => new(left, top, right - left, bottom - top);

    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Bottom;
    public readonly bool Holds(Rect other) => other.X >= X && other.Right <= Right && other.Y >= Y && other.Bottom <= Bottom;
    public readonly bool Overlaps(Rect other) => other.X < Right && X < other.Right && other.Y < Bottom && Y < other.Bottom;
    public readonly Rect Grown(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);
    public readonly Rect Moved(Vector2 by) => new(X + by.X, Y + by.Y, Width, Height);

    /// <summary>The common part; empty when there is none.</summary>
    public static Rect Intersect(Rect a, Rect b)
    {
        float left = MathF.Max(a.X, b.X), top = MathF.Max(a.Y, b.Y);
        return new(left, top, MathF.Max(0, MathF.Min(a.Right, b.Right) - left), MathF.Max(0, MathF.Min(a.Bottom, b.Bottom) - top));
    }

    /// <summary>The smallest rectangle around both; an empty one does not count.</summary>
    public static Rect Union(Rect a, Rect b) => a.IsEmpty ? b : b.IsEmpty ? a
        : FromEdges(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.Right, b.Right), MathF.Max(a.Bottom, b.Bottom));

    public static bool operator ==(Rect a, Rect b) => a.Equals(b);
    public static bool operator !=(Rect a, Rect b) => !a.Equals(b);
    public readonly bool Equals(Rect other) => X.Equals(other.X) && Y.Equals(other.Y) && Width.Equals(other.Width) && Height.Equals(other.Height);
    public override readonly bool Equals(object? other) => other is Rect rect && Equals(rect);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Width, Height);
    public override readonly string ToString() => FormattableString.Invariant($"({X:0.##}, {Y:0.##}, {Width:0.##} × {Height:0.##})");
}

/// <summary>An upright box in space, given by its centre and half its size.</summary>
public struct Bounds(Vector3 centre, Vector3 size)
{
    public Vector3 Centre = centre, Extents = size / 2;

    public readonly Vector3 Size => Extents * 2;
    public readonly Vector3 Min => Centre - Extents;
    public readonly Vector3 Max => Centre + Extents;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public readonly Bounds Including(Vector3 point) => FromCorners(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public readonly Bounds Including(Bounds other) => FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Contains(Vector3 point)
    {
        var away = point - Centre;
        return MathF.Abs(away.X) <= Extents.X && MathF.Abs(away.Y) <= Extents.Y && MathF.Abs(away.Z) <= Extents.Z;
    }

    public readonly bool Overlaps(Bounds other)
    {
        Vector3 away = other.Centre - Centre, reach = other.Extents + Extents;
        return MathF.Abs(away.X) <= reach.X && MathF.Abs(away.Y) <= reach.Y && MathF.Abs(away.Z) <= reach.Z;
    }

    public readonly Vector3 ClosestPoint(Vector3 point) => Vector3.Min(Vector3.Max(point, Min), Max);

    /// <summary>0 for a point inside.</summary>
    public readonly float SquaredDistance(Vector3 point) => Vector3.SquaredDistance(ClosestPoint(point), point);

    /// <summary>The upright box around this one after a transformation.</summary>
    public readonly Bounds Transformed(in Matrix by)
    {
        Vector3 x = by.X, y = by.Y, z = by.Z;
        static Vector3 Abs(Vector3 v) => new(MathF.Abs(v.X), MathF.Abs(v.Y), MathF.Abs(v.Z));
        var extents = Abs(x) * Extents.X + Abs(y) * Extents.Y + Abs(z) * Extents.Z;
        return new(by.Point(Centre), extents * 2);
    }

    public override readonly string ToString() => $"{Min} to {Max}";
}

/// <summary>A half line with a direction of length 1.</summary>
public readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public readonly Vector3 Origin = origin, Direction = direction.Normalised;

    public Vector3 At(float distance) => Origin + Direction * distance;
}

/// <summary>A plane: the points whose dot product with the normal is the distance.</summary>
public readonly struct Plane(Vector3 normal, Vector3 point)
{
    public readonly Vector3 Normal = normal.Normalised;
    public readonly float Distance = Vector3.Dot(normal.Normalised, point);

    /// <summary>How far a point lies above the plane, on the side the normal shows to.</summary>
    public float HeightOf(Vector3 point) => Vector3.Dot(Normal, point) - Distance;

    public bool Meets(Ray ray, out float distance)
    {
        var speed = Vector3.Dot(Normal, ray.Direction);
        distance = MathF.Abs(speed) < 1e-8f ? 0 : -HeightOf(ray.Origin) / speed;
        return distance > 0;
    }
}
