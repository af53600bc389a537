/*
 * Fills a mesh with positions, texture coordinates and triangles for the chosen shape. The two
 * quads list their corners themselves, while the radial, cylinder and sphere hand Weave a function
 * that places each knot of a grid. Triangles index the positions by their order, so positions and
 * coordinates must be listed in the same order. Normals are left to GenerateMesh, which derives
 * them afterwards.
 */
namespace Qel;

// The five shapes.
public sealed partial class ProceduralMeshGenerator
{
    /// <summary>Where the picture of a nine-slice quad is cut, whatever its border.</summary>
    static readonly float[] sliceStops = [0, 0.25f, 0.75f, 1];

    void GenerateQuad(Mesh into)
    {
        Vector2[] corners = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];
        into.Positions = [.. corners.Select(corner => new Vector3((corner.X - 0.5f) * quadSize.X, (corner.Y - 0.5f) * quadSize.Y, 0))];
        // Turned first and tiled after, the reverse of Tiled: with tiling 2 and 90 degrees, corner
        // (1, 1) gets (0, 2) here but (-1, 2) there.
        into.Uv = [.. corners.Select(corner => Vector2.Scale(RotateUV(corner.X, corner.Y, uvRotation), tiling))];
        into.Triangles = [0, 2, 1, 2, 3, 1];
    }

    void GenerateRadial(Mesh into)
    {
        // Swapped radii are put in order, as the winding of the triangles would flip otherwise.
        var (inner, outer) = (MathF.Min(innerRadius, outerRadius), MathF.Max(innerRadius, outerRadius));
        var sweep = Math.Clamp(angle, 0.1f, 360) * Maths.Radians;
        Weave(into, Math.Max(segments, 1), Math.Max(rings, 1), (u, v) => Around(sweep * u, Maths.Lerp(inner, outer, v), 0));
    }

    /// <summary>
    /// An open tube without caps. The profile is read only at the rings, so with one cell along the
    /// height just its two ends count.
    /// </summary>
    void GenerateCylinder(Mesh into) =>
        Weave(into, Math.Max(cylinderSegments, 3), Math.Max(cylinderRings, 1), (u, v) =>
            Around(MathF.Tau * u, cylinderRadius * cylinderProfile.At(v), (v - 0.5f) * cylinderHeight));

    void GenerateSphere(Mesh into) => Weave(into, Math.Max(sphereSegments, 3), Math.Max(sphereRings, 2), (u, v) =>
    {
        // Sine gives the height and cosine the width, from pole to pole. Two rings are the least,
        // since one would have knots only at the poles.
        var (height, width) = MathF.SinCos((v - 0.5f) * MathF.PI);
        return Around(MathF.Tau * u, sphereRadius * width, sphereRadius * height);
    });

    void GenerateNineSliceQuad(Mesh into)
    {
        var (columns, rows) = (Cuts(quadSize.X, border.X), Cuts(quadSize.Y, border.Y));
        into.Positions = [.. from y in rows from x in columns select new Vector3(x, y, 0)];
        into.Uv = [.. from v in sliceStops from u in sliceStops select Tiled(u, v)];
        into.Triangles = [.. Cells(3, 3).SelectMany(static at => (int[])[at, at + 4, at + 1, at + 1, at + 4, at + 5])];

        static float[] Cuts(float size, float edge)
        {
            // The floor keeps the middle from turning inside out when the borders exceed the size;
            // the quad then outgrows its size. Size 1 with edge 0.1 gives -0.5, -0.4, 0.4, 0.5.
            var inner = MathF.Max(size - 2 * edge, 0.0001f) / 2;
            return [-inner - edge, -inner, inner, inner + edge];
        }
    }

    /// <summary>A net of cells, ring by ring, whose knots are placed by their shares of both directions.</summary>
    void Weave(Mesh into, int across, int along, Func<float, float, Vector3> place)
    {
        (float U, float V)[] knots =
        [
            .. from ring in Enumerable.Range(0, along + 1)
            from knot in Enumerable.Range(0, across + 1)
            select ((float)knot / across, (float)ring / along),
        ];
        // A row has one knot more than cells, so a full turn repeats its first place with U at the
        // far end of the picture.
        var above = across + 1;
        into.Positions = [.. knots.Select(knot => place(knot.U, knot.V))];
        into.Uv = [.. knots.Select(knot => Tiled(knot.U, knot.V))];
        into.Triangles = [.. Cells(across, along).SelectMany(at => (int[])[at, at + 1, at + above, at + 1, at + above + 1, at + above])];
    }

    /// <summary>The first corner of each cell of a net.</summary>
    static IEnumerable<int> Cells(int across, int along) =>
        from row in Enumerable.Range(0, along) from column in Enumerable.Range(0, across) select row * (across + 1) + column;

    static Vector3 Around(float radians, float radius, float z) => new(radius * MathF.Cos(radians), radius * MathF.Sin(radians), z);

    Vector2 Tiled(float u, float v) => RotateUV(u * tiling.X, v * tiling.Y, uvRotation);
}
