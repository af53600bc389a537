/*
 * Keeps the sum as the ten different entries of a symmetric 4 by 4 matrix, so its size and the
 * cost of At stay the same however many planes go in.
 */
namespace Diya.Art;

/// <summary>How far a point lies from a set of planes, squared and summed up.</summary>
struct PlaneSum
{
    double xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;

    public void Add(Vector3 normal, Vector3 point, double weight)
    {
        // For a normal of length 1, w makes the plane's equation give the distance: normal (0, 1,
        // 0) through height 2 has w = -2, and At height 5 gives 25 - 20 + 4 = 9.
        double x = normal.X, y = normal.Y, z = normal.Z, w = -Vector3.Dot(normal, point);
        (xx, xy, xz, xw) = (xx + weight * x * x, xy + weight * x * y, xz + weight * x * z, xw + weight * x * w);
        (yy, yz, yw) = (yy + weight * y * y, yz + weight * y * z, yw + weight * y * w);
        (zz, zw, ww) = (zz + weight * z * z, zw + weight * z * w, ww + weight * w * w);
    }

    public void Add(in PlaneSum other)
    {
        (xx, xy, xz, xw) = (xx + other.xx, xy + other.xy, xz + other.xz, xw + other.xw);
        (yy, yz, yw) = (yy + other.yy, yz + other.yz, yw + other.yw);
        (zz, zw, ww) = (zz + other.zz, zw + other.zw, ww + other.ww);
    }

    public readonly double At(Vector3 p) =>
        xx * p.X * p.X + 2 * xy * p.X * p.Y + 2 * xz * p.X * p.Z + 2 * xw * p.X
        + yy * p.Y * p.Y + 2 * yz * p.Y * p.Z + 2 * yw * p.Y
        + zz * p.Z * p.Z + 2 * zw * p.Z + ww;
}
