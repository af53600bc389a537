namespace Diya;

/// <summary>
/// A body's movement as a table: a row for each frame, a texel for each vertex. The shader "Qel/VertexAnimated" reads it as "_VAT".
/// </summary>
public static class VertexFrames
{
    /// <summary>Makes the table from the places and normals of all vertices, frame after frame.</summary>
    public static Texture Bake(IReadOnlyList<(Vector3[] Positions, Vector3[] Normals)> frames)
    {
        var vertices = frames[0].Positions.Length;
        var table = new Half[frames.Count * vertices * 4];
        var at = 0;
        foreach (var (positions, normals) in frames)
            for (var i = 0; i < vertices; i++)
            {
                table[at++] = (Half)positions[i].X;
                table[at++] = (Half)positions[i].Y;
                table[at++] = (Half)positions[i].Z;
                table[at++] = (Half)Pack(normals[i]);
            }
        return Texture.FromHalves(vertices, frames.Count, table);
    }

    /// <summary>
    /// A direction as a whole number from -2047 to 2048, which half precision keeps: an octahedron folded flat, 64 steps each way.
    /// </summary>
    internal static float Pack(Vector3 normal)
    {
        var reach = MathF.Abs(normal.X) + MathF.Abs(normal.Y) + MathF.Abs(normal.Z);
        if (reach <= 0) return Pack(Vector3.Up);
        float x = normal.X / reach, y = normal.Y / reach;
        if (normal.Z < 0) (x, y) = ((1 - MathF.Abs(y)) * (x >= 0 ? 1 : -1), (1 - MathF.Abs(x)) * (y >= 0 ? 1 : -1));
        static float Step(float value) => MathF.Round((value + 1) * 31.5f);
        return Step(x) * 64 + Step(y) - 2047;
    }
}
