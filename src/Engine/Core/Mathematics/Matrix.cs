/*
 * Builds, combines, applies and inverts the transformations that place things in space. Every
 * matrix made from position, rotation and scale comes out of From; Translation and Rotation only
 * fill in neutral values. Point and Direction apply the result to three numbers, while the product
 * operators use all four and chain transformations.
 */
using System.Runtime.InteropServices;

namespace Diya;

/// <summary>A 4 × 4 matrix of columns, applied to column vectors: in a product the right one is applied first.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Matrix(Vector4 x, Vector4 y, Vector4 z, Vector4 w) : IEquatable<Matrix>
{
    /// <summary>
    /// X, Y and Z hold where the three axes end up, W the position. A default matrix is all zeros,
    /// not Identity.
    /// </summary>
    public Vector4 X = x, Y = y, Z = z, W = w;

    public static Matrix Identity => new(new(1, 0, 0, 0), new(0, 1, 0, 0), new(0, 0, 1, 0), new(0, 0, 0, 1));

    public readonly Vector3 Position => W;

    /// <summary>Scales, then rotates, then moves.</summary>
    public static Matrix From(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        float x = rotation.X, y = rotation.Y, z = rotation.Z, w = rotation.W;
        // Each column is a turned axis times its scale. The formula expects a rotation of length
        // 1.
        return new(
            new Vector4(1 - 2 * (y * y + z * z), 2 * (x * y + w * z), 2 * (x * z - w * y), 0) * scale.X,
            new Vector4(2 * (x * y - w * z), 1 - 2 * (x * x + z * z), 2 * (y * z + w * x), 0) * scale.Y,
            new Vector4(2 * (x * z + w * y), 2 * (y * z - w * x), 1 - 2 * (x * x + y * y), 0) * scale.Z,
            new(position.X, position.Y, position.Z, 1));
    }

    public static Matrix Translation(Vector3 by) => From(by, Quaternion.Identity, Vector3.One);
    public static Matrix Rotation(Quaternion by) => From(Vector3.Zero, by, Vector3.One);

    /// <summary>
    /// Counts the fourth number as 1, so W moves the point; the bottom row is not used.
    /// </summary>
    public readonly Vector3 Point(Vector3 p) => new(
        X.X * p.X + Y.X * p.Y + Z.X * p.Z + W.X,
        X.Y * p.X + Y.Y * p.Y + Z.Y * p.Z + W.Y,
        X.Z * p.X + Y.Z * p.Y + Z.Z * p.Z + W.Z);

    /// <summary>
    /// Leaves W out, so a move has no effect, but scale still changes the length.
    /// </summary>
    public readonly Vector3 Direction(Vector3 d) => new(
        X.X * d.X + Y.X * d.Y + Z.X * d.Z,
        X.Y * d.X + Y.Y * d.Y + Z.Y * d.Z,
        X.Z * d.X + Y.Z * d.Y + Z.Z * d.Z);

    public static Vector4 operator *(in Matrix m, Vector4 v) => m.X * v.X + m.Y * v.Y + m.Z * v.Z + m.W * v.W;

    /// <summary>
    /// Applies a to each column of b. If a moves by 1 along X and b doubles, 1 becomes 3; swapped,
    /// it becomes 4.
    /// </summary>
    public static Matrix operator *(in Matrix a, in Matrix b) => new(a * b.X, a * b.Y, a * b.Z, a * b.W);

    public static bool operator ==(in Matrix a, in Matrix b) => a.X == b.X && a.Y == b.Y && a.Z == b.Z && a.W == b.W;
    public static bool operator !=(in Matrix a, in Matrix b) => !(a == b);

    public readonly bool Equals(Matrix other) => X.Equals(other.X) && Y.Equals(other.Y) && Z.Equals(other.Z) && W.Equals(other.W);
    public override readonly bool Equals(object? other) => other is Matrix matrix && Equals(matrix);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z, W);

    public readonly Matrix Transposed => new(
        new(X.X, Y.X, Z.X, W.X), new(X.Y, Y.Y, Z.Y, W.Y), new(X.Z, Y.Z, Z.Z, W.Z), new(X.W, Y.W, Z.W, W.W));

    /// <summary>The matrix that undoes this one; the identity when nothing can.</summary>
    public readonly Matrix Inverse
    {
        get
        {
            // The columns go in as rows, so this is the transposed matrix. Its inverse is the
            // transposed inverse, and reading the rows back as columns undoes the swap.
            var rows = new System.Numerics.Matrix4x4(X.X, X.Y, X.Z, X.W, Y.X, Y.Y, Y.Z, Y.W, Z.X, Z.Y, Z.Z, Z.W, W.X, W.Y, W.Z, W.W);
            if (!System.Numerics.Matrix4x4.Invert(rows, out var r)) return Identity;
            return new(new(r.M11, r.M12, r.M13, r.M14), new(r.M21, r.M22, r.M23, r.M24), new(r.M31, r.M32, r.M33, r.M34),
                new(r.M41, r.M42, r.M43, r.M44));
        }
    }
}
