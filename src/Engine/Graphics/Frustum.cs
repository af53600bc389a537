/*
 * Tells whether a box may be in view, by testing it against six planes taken once from the
 * view-projection matrix.
 */
using System.Runtime.CompilerServices;

namespace Diya;

/// <summary>The six planes around what a camera sees.</summary>
public struct Frustum
{
    [InlineArray(6)]
    struct Six
    {
        Vector4 first;
    }

    Six planes;

    public Frustum(in Matrix viewProjection)
    {
        // Transposing makes the matrix columns readable as vectors. A point is inside while -w <=
        // x <= w, and likewise for y and z, so each sum or difference is a plane whose positive
        // side is inside.
        var rows = viewProjection.Transposed;
        planes[0] = rows.W + rows.X;
        planes[1] = rows.W - rows.X;
        planes[2] = rows.W + rows.Y;
        planes[3] = rows.W - rows.Y;
        planes[4] = rows.W + rows.Z;
        planes[5] = rows.W - rows.Z;
    }

    /// <summary>False when the box lies wholly behind one of the planes.</summary>
    public readonly bool Meets(in Bounds box)
    {
        for (var i = 0; i < 6; i++)
        {
            var plane = planes[i];
            // The box's half-size along the normal. Planes needn't be normalised, since both sides
            // scale alike. For plane (1, 0, 0, 5) and extent 1, centre x -7 gives -2 < -1 and is
            // out; -5.5 gives -0.5 and stays.
            var reach = MathF.Abs(plane.X) * box.Extents.X + MathF.Abs(plane.Y) * box.Extents.Y + MathF.Abs(plane.Z) * box.Extents.Z;
            if (plane.X * box.Centre.X + plane.Y * box.Centre.Y + plane.Z * box.Centre.Z + plane.W < -reach) return false;
        }
        // A box outside near a corner can still pass, as no single plane excludes it.
        return true;
    }
}
