/*
 * Provides the vector arithmetic that the rotations, matrices and shapes build on. Length,
 * Normalised, the distances and == rest on SquaredLength, and ProjectOnPlane subtracts what
 * Project finds. Directions too short to be meaningful become Zero instead of dividing by almost
 * nothing, and callers such as Quaternion.Look test for that.
 */
using System.Globalization;

namespace Diya;

/// <summary>A point or direction in space, in metres: X right, Y up, Z forward. Equal when the squared distance is below 1e-10.</summary>
public struct Vector3(float x, float y, float z = 0) : IEquatable<Vector3>
{
    public float X = x, Y = y, Z = z;

    public static Vector3 Zero => default;
    public static Vector3 One => new(1, 1, 1);
    public static Vector3 Up => new(0, 1, 0);
    public static Vector3 Down => new(0, -1, 0);
    public static Vector3 Right => new(1, 0, 0);
    public static Vector3 Left => new(-1, 0, 0);
    public static Vector3 Forward => new(0, 0, 1);
    public static Vector3 Back => new(0, 0, -1);

    public readonly float Length => MathF.Sqrt(SquaredLength);
    public readonly float SquaredLength => X * X + Y * Y + Z * Z;
    /// <summary>The direction with length 1; zero when this is shorter than 1e-5.</summary>
    public readonly Vector3 Normalised => Length is > 1e-5f and var length ? this / length : Zero;
    /// <summary>Whether all three are numbers.</summary>
    public readonly bool IsFinite => float.IsFinite(X + Y + Z);
    /// <summary>The same place at height 0.</summary>
    public readonly Vector3 Flat => new(X, 0, Z);

    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
    /// <summary>
    /// At right angles to both, with the length of the parallelogram's area, so zero for parallel
    /// inputs. The order sets the sign: Up with Forward gives Right, and swapped it gives Left.
    /// </summary>
    public static Vector3 Cross(Vector3 a, Vector3 b) => new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);
    public static float Distance(Vector3 a, Vector3 b) => (a - b).Length;
    /// <summary>
    /// Saves the root; compare it with a squared limit.
    /// </summary>
    public static float SquaredDistance(Vector3 a, Vector3 b) => (a - b).SquaredLength;
    public static Vector3 Lerp(Vector3 a, Vector3 b, float share) => a + (b - a) * Maths.Clamp01(share);
    public static Vector3 Min(Vector3 a, Vector3 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Min(a.Z, b.Z));
    public static Vector3 Max(Vector3 a, Vector3 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Max(a.Z, b.Z));
    public static Vector3 Scale(Vector3 a, Vector3 b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    /// <summary>The angle between two directions, 0 to 180 degrees.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        // One root over the product serves both lengths. When it is almost zero there is no
        // direction to compare and the angle is 0. Below, the clamp is needed because rounding can
        // take the cosine just past 1, where Acos gives no number.
        var lengths = MathF.Sqrt(a.SquaredLength * b.SquaredLength);
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Dot(a, b) / lengths, -1, 1)) * Maths.Degrees;
    }

    /// <summary>The part of a vector that lies along another.</summary>
    public static Vector3 Project(Vector3 vector, Vector3 onto) =>
        onto.SquaredLength < 1e-15f ? Zero : onto * (Dot(vector, onto) / onto.SquaredLength);

    /// <summary>The part of a vector that lies in the plane with this normal.</summary>
    public static Vector3 ProjectOnPlane(Vector3 vector, Vector3 normal) => vector - Project(vector, normal);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = way.Length;
        // The first test keeps the step from passing the goal, the second avoids dividing by zero
        // when a negative step meets a way of no length. From 0 to 10 with step 3 the share is 0.3
        // and the result 3.
        return length <= step || length == 0 ? to : from + way * (step / length);
    }

    /// <summary>
    /// Compares squares, so the root is taken only when shortening: (3, 4, 0) limited to 2 becomes
    /// (1.2, 1.6, 0).
    /// </summary>
    public static Vector3 ClampLength(Vector3 vector, float longest) =>
        vector.SquaredLength > longest * longest ? vector.Normalised * longest : vector;

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Vector3 operator -(Vector3 a) => new(-a.X, -a.Y, -a.Z);
    public static Vector3 operator *(Vector3 a, float by) => new(a.X * by, a.Y * by, a.Z * by);
    public static Vector3 operator *(float by, Vector3 a) => new(a.X * by, a.Y * by, a.Z * by);
    public static Vector3 operator /(Vector3 a, float by) => new(a.X / by, a.Y / by, a.Z / by);
    /// <summary>
    /// Tolerant to less than 1e-5 of distance, so a tiny vector equals Zero; Equals below is exact
    /// and matches the hash.
    /// </summary>
    public static bool operator ==(Vector3 a, Vector3 b) => SquaredDistance(a, b) < 1e-10f;
    public static bool operator !=(Vector3 a, Vector3 b) => !(a == b);
    /// <summary>
    /// Drops Z without a cast, so a trip through Vector2 and back returns with Z at 0.
    /// </summary>
    public static implicit operator Vector2(Vector3 a) => new(a.X, a.Y);

    public readonly bool Equals(Vector3 other) => X.Equals(other.X) && Y.Equals(other.Y) && Z.Equals(other.Z);
    public override readonly bool Equals(object? other) => other is Vector3 vector && Equals(vector);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X:0.##}, {Y:0.##}, {Z:0.##})");
}
