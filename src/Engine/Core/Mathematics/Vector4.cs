/*
 * Provides the four-part arithmetic that Matrix uses for its columns. The products of Matrix are
 * sums of scaled columns, and its comparisons use the ones here column by column.
 */
using System.Globalization;

namespace Diya;

/// <summary>Four numbers: a shader value, a column of a matrix, a plane.</summary>
public struct Vector4(float x, float y, float z, float w) : IEquatable<Vector4>
{
    public float X = x, Y = y, Z = z, W = w;

    public static Vector4 Zero => default;
    public static Vector4 One => new(1, 1, 1, 1);

    public static float Dot(Vector4 a, Vector4 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;

    public static Vector4 operator +(Vector4 a, Vector4 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W);
    public static Vector4 operator -(Vector4 a, Vector4 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z, a.W - b.W);
    public static Vector4 operator *(Vector4 a, float by) => new(a.X * by, a.Y * by, a.Z * by, a.W * by);
    public static Vector4 operator /(Vector4 a, float by) => new(a.X / by, a.Y / by, a.Z / by, a.W / by);
    /// <summary>
    /// The dot product of the difference with itself is the squared distance, so less than 1e-5
    /// apart counts as equal. Equals is exact.
    /// </summary>
    public static bool operator ==(Vector4 a, Vector4 b) => Dot(a - b, a - b) < 1e-10f;
    public static bool operator !=(Vector4 a, Vector4 b) => !(a == b);
    /// <summary>
    /// With W at 0 a matrix product turns and scales the vector but does not move it. Use
    /// Matrix.Point for places.
    /// </summary>
    public static implicit operator Vector4(Vector3 a) => new(a.X, a.Y, a.Z, 0);
    /// <summary>
    /// Drops W without dividing by it.
    /// </summary>
    public static implicit operator Vector3(Vector4 a) => new(a.X, a.Y, a.Z);

    public readonly bool Equals(Vector4 other) => X.Equals(other.X) && Y.Equals(other.Y) && Z.Equals(other.Z) && W.Equals(other.W);
    public override readonly bool Equals(object? other) => other is Vector4 vector && Equals(vector);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z, W);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X:0.##}, {Y:0.##}, {Z:0.##}, {W:0.##})");
}
