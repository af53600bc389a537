namespace Diya.Art;

/// <summary>The masons' work: faces, blocks, steps, openings. All edges are sharp.</summary>
static class Masonry
{
    /// <summary>A flat face with four corners, looking to where its normal points.</summary>
    public static void Face(this Shape shape, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outward)
    {
        var normal = Normal(a, b, c, d, outward);
        shape.Square(shape.Add(a, normal), shape.Add(b, normal), shape.Add(c, normal), shape.Add(d, normal));
    }

    /// <summary>A face whose corners have their places on a texture.</summary>
    public static void Panel(this Shape shape, (Vector3 Place, Vector2 Uv) a, (Vector3 Place, Vector2 Uv) b,
        (Vector3 Place, Vector2 Uv) c, (Vector3 Place, Vector2 Uv) d, Vector3 outward)
    {
        var normal = Normal(a.Place, b.Place, c.Place, d.Place, outward);
        int Corner((Vector3 Place, Vector2 Uv) at) => shape.Add(at.Place, normal, at.Uv);
        shape.Square(Corner(a), Corner(b), Corner(c), Corner(d));
    }

    static Vector3 Normal(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outward)
    {
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.SquaredLength < 1e-12f) normal = Vector3.Cross(c - a, d - a);
        normal = (normal * 1000).Normalised;
        return Vector3.Dot(normal, outward) < 0 ? -normal : normal;
    }

    /// <summary>A block with all its faces, by its middle and its size.</summary>
    public static void Board(this Shape shape, Vector3 middle, Vector3 size) => shape.Block(middle - size / 2, middle + size / 2, bottom: true);

    /// <summary>An upright block between two corners; faces that nobody sees can be left out.</summary>
    public static void Block(this Shape shape, Vector3 min, Vector3 max, bool top = true, bool bottom = false)
    {
        Vector3 At(int x, int y, int z) => new(x == 0 ? min.X : max.X, y == 0 ? min.Y : max.Y, z == 0 ? min.Z : max.Z);
        shape.Face(At(0, 0, 0), At(0, 1, 0), At(1, 1, 0), At(1, 0, 0), Vector3.Back);
        shape.Face(At(0, 0, 1), At(0, 1, 1), At(1, 1, 1), At(1, 0, 1), Vector3.Forward);
        shape.Face(At(0, 0, 0), At(0, 1, 0), At(0, 1, 1), At(0, 0, 1), Vector3.Left);
        shape.Face(At(1, 0, 0), At(1, 1, 0), At(1, 1, 1), At(1, 0, 1), Vector3.Right);
        if (top) shape.Face(At(0, 1, 0), At(0, 1, 1), At(1, 1, 1), At(1, 1, 0), Vector3.Up);
        if (bottom) shape.Face(At(0, 0, 0), At(0, 0, 1), At(1, 0, 1), At(1, 0, 0), Vector3.Down);
    }

    /// <summary>A terrace: walls of stone and a paved floor, with a lip that stands out below its edge on the sides that are asked for.</summary>
    public static void Terrace(this Works works, Vector3 min, Vector3 max, float lip = 0)
    {
        works.Walls.Block(min, max, top: false);
        works.Floor.Face(new(min.X, max.Y, min.Z), new(min.X, max.Y, max.Z), new(max.X, max.Y, max.Z), new(max.X, max.Y, min.Z), Vector3.Up);
        if (lip <= 0) return;
        foreach (var side in (float[])[-1, 1])
        {
            var x = side < 0 ? min.X : max.X;
            works.Walls.Block(new(MathF.Min(x, x + side * lip), max.Y - lip, min.Z), new(MathF.Max(x, x + side * lip), max.Y, max.Z), bottom: true);
        }
        works.Walls.Block(new(min.X - lip, max.Y - lip, max.Z), new(max.X + lip, max.Y, max.Z + lip), bottom: true);
    }

    /// <summary>A round pillar from heights and widths; the stone's texture goes around it once, for every five metres of height.</summary>
    public static void Pillar(this Shape shape, Vector3 at, int around, params (float Height, float Width)[] profile)
    {
        var rings = new int[profile.Length, around + 1];
        for (var ring = 0; ring < profile.Length; ring++)
        {
            var below = profile[Math.Max(0, ring - 1)];
            var above = profile[Math.Min(ring + 1, profile.Length - 1)];
            for (var i = 0; i <= around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var normal = new Vector3(cos * (above.Height - below.Height), below.Width - above.Width, sin * (above.Height - below.Height)) * 1000;
                rings[ring, i] = shape.Add(at + new Vector3(cos * profile[ring].Width, profile[ring].Height, sin * profile[ring].Width),
                    normal.Normalised, new(0.4f * i / around + 0.01f, profile[ring].Height / 5));
            }
        }
        for (var ring = 0; ring + 1 < profile.Length; ring++)
            for (var i = 0; i < around; i++) shape.Square(rings[ring, i], rings[ring, i + 1], rings[ring + 1, i + 1], rings[ring + 1, i]);
    }

    /// <summary>Steps that rise along +Z from one height to another; the first riser stands at the start.</summary>
    public static void Steps(this Shape shape, Vector3 start, float width, float rise, float depth, int count)
    {
        for (var i = 0; i < count; i++)
        {
            float low = start.Y + i * rise, front = start.Z + i * depth, left = start.X - width / 2, right = start.X + width / 2;
            shape.Face(new(left, low, front), new(left, low + rise, front), new(right, low + rise, front), new(right, low, front), Vector3.Back);
            shape.Face(new(left, low + rise, front), new(left, low + rise, front + depth), new(right, low + rise, front + depth),
                new(right, low + rise, front), Vector3.Up);
        }
    }

    /// <summary>A small lit opening with a pointed top that looks to -Z.</summary>
    public static void Niche(this Works works, Vector3 foot, float halfWidth, float height)
    {
        int Corner(float x, float y) => works.Lights.Add(foot + new Vector3(x * halfWidth, y * height), Vector3.Back, new(x / 2 + 0.5f, y + 0.001f));
        int left = Corner(-1, 0), right = Corner(1, 0), leftShoulder = Corner(-1, 0.72f), rightShoulder = Corner(1, 0.72f);
        works.Lights.Triangle(left, leftShoulder, right);
        works.Lights.Triangle(leftShoulder, rightShoulder, right);
        works.Lights.Triangle(leftShoulder, Corner(0, 1), rightShoulder);
    }

    /// <summary>
    /// Lays a texture over all corners that have no place on one yet, so that it covers so many metres, from the side that each face looks
    /// to.
    /// </summary>
    public static Mesh Textured(this Mesh mesh, float metres)
    {
        var own = mesh.Uv;
        mesh.Uv = [.. mesh.Positions.Select((place, i) =>
        {
            if (i < own.Length && own[i] != default) return own[i];
            var normal = mesh.Normals[i];
            var (x, y, z) = (MathF.Abs(normal.X), MathF.Abs(normal.Y), MathF.Abs(normal.Z));
            return y > x && y > z ? new Vector2(place.X + 0.9f, place.Z) / metres
                : x > z ? new Vector2(place.Z, place.Y) / metres
                : new Vector2(place.X, place.Y) / metres;
        })];
        return mesh;
    }
}
