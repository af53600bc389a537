/*
 * Provides the arithmetic for points and directions in a plane. Lengths, distances and the
 * tolerant comparison all come down to the sum of squares. The conversion to Vector3 lets a value
 * be passed wherever a Vector3 is expected.
 */
using System.Globalization;

namespace Diya;

/// <summary>A point or direction in a plane. Equal when the squared distance is below 1e-10.</summary>
public struct Vector2(float x, float y) : IEquatable<Vector2>
{
    public float X = x, Y = y;

    public static Vector2 Zero => default;
    public static Vector2 One => new(1, 1);
    public static Vector2 Up => new(0, 1);
    public static Vector2 Right => new(1, 0);

    public readonly float Length => MathF.Sqrt(X * X + Y * Y);
    public readonly float SquaredLength => X * X + Y * Y;
    /// <summary>
    /// A length of 1e-5 or less, or one that is not a number, gives Zero instead of a division by
    /// almost nothing.
    /// </summary>
    public readonly Vector2 Normalised => Length is > 1e-5f and var length ? new(X / length, Y / length) : Zero;

    public static float Dot(Vector2 a, Vector2 b) => a.X * b.X + a.Y * b.Y;
    public static float Distance(Vector2 a, Vector2 b) => (a - b).Length;
    public static float SquaredDistance(Vector2 a, Vector2 b) => (a - b).SquaredLength;
    /// <summary>
    /// The share is limited to 0 to 1, so the result never runs past either end.
    /// </summary>
    public static Vector2 Lerp(Vector2 a, Vector2 b, float share) => a + (b - a) * Maths.Clamp01(share);
    public static Vector2 Min(Vector2 a, Vector2 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y));
    public static Vector2 Max(Vector2 a, Vector2 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
    /// <summary>
    /// Multiplies part by part; for one factor on both parts there is the operator.
    /// </summary>
    public static Vector2 Scale(Vector2 a, Vector2 b) => new(a.X * b.X, a.Y * b.Y);

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.X + b.X, a.Y + b.Y);
    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.X - b.X, a.Y - b.Y);
    public static Vector2 operator -(Vector2 a) => new(-a.X, -a.Y);
    public static Vector2 operator *(Vector2 a, float by) => new(a.X * by, a.Y * by);
    public static Vector2 operator *(float by, Vector2 a) => new(a.X * by, a.Y * by);
    public static Vector2 operator /(Vector2 a, float by) => new(a.X / by, a.Y / by);
    /// <summary>
    /// Points less than 1e-5 apart are equal. This does not chain: a can equal b and b equal c
    /// while a differs from c.
    /// </summary>
    public static bool operator ==(Vector2 a, Vector2 b) => SquaredDistance(a, b) < 1e-10f;
    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);
    public static implicit operator Vector3(Vector2 a) => new(a.X, a.Y, 0);

    /// <summary>
    /// Exact, unlike the operator, so that equal values share a hash. Dictionaries and sets
    /// therefore tell apart points that == takes as one.
    /// </summary>
    public readonly bool Equals(Vector2 other) => X.Equals(other.X) && Y.Equals(other.Y);
    public override readonly bool Equals(object? other) => other is Vector2 vector && Equals(vector);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X:0.##}, {Y:0.##})");
}
