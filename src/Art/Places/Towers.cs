namespace Diya.Art;

/// <summary>The towers of the lake people: a curve of carved ledges, a ribbed stone and a point on top.</summary>
static class Towers
{
    // Plateaus step out towards the middle of each side; from afar one sees only that they do.
    static readonly Vector2[] rich = Around(new(1, -1), new(1, -0.62f), new(1.06f, -0.62f), new(1.06f, -0.3f),
        new(1.13f, -0.3f), new(1.13f, 0.3f), new(1.06f, 0.3f), new(1.06f, 0.62f), new(1, 0.62f));
    static readonly Vector2[] plain = Around(new(1, -1), new(1.13f, -0.42f), new(1.13f, 0.42f));

    /// <summary>An outline of four sides, from one of them. It runs against the clock, seen from above.</summary>
    static Vector2[] Around(params Vector2[] side) =>
        [.. side, .. side.Select(p => new Vector2(-p.Y, p.X)), .. side.Select(p => new Vector2(-p.X, -p.Y)),
            .. side.Select(p => new Vector2(p.Y, -p.X))];

    /// <param name="width">Half of what it measures at the foot.</param>
    public static void Tower(this Works works, Vector3 at, float width, float height, int ledges, bool isFar = false)
    {
        float Size(float share) => width * (1 - 0.80f * MathF.Pow(share, 2.1f));
        var outline = isFar ? plain : rich;
        for (var i = 0; i < ledges; i++)
        {
            float low = (float)i / ledges, high = (i + 1f) / ledges, rim = Size(high) * 1.035f;
            works.Carved.Ring(at, outline, (low * height, Size(low) * 0.97f, i / 2f), (high * height, rim, (i + 1) / 2f));
            if (i + 1 < ledges) works.Carved.Ring(at, outline, (high * height, rim, 0.42f), (high * height, Size(high) * 0.97f, 0.46f));
        }
        works.Crown(at + new Vector3(0, height, 0), width, isFar);
    }

    /// <summary>The faces between two heights of a tower: for each its height, its size and how far up the texture it lies.</summary>
    static void Ring(this Shape shape, Vector3 at, Vector2[] outline, (float Height, float Size, float V) from,
        (float Height, float Size, float V) to)
    {
        const float Texture = 2.4f;
        static Vector3 Place(Vector2 corner, (float Height, float Size, float V) level) =>
            new(corner.X * level.Size, level.Height, corner.Y * level.Size);
        var u = 0f;
        for (var i = 0; i < outline.Length; i++)
        {
            Vector2 start = outline[i], end = outline[(i + 1) % outline.Length], edge = end - start;
            var next = u + edge.Length * from.Size / Texture;
            var outward = from.Height == to.Height ? Vector3.Up : new Vector3(edge.Y, 0, -edge.X);
            shape.Panel((at + Place(start, from), new(u, from.V)), (at + Place(end, from), new(next, from.V)),
                (at + Place(end, to), new(next, to.V)), (at + Place(start, to), new(u, to.V)), outward);
            u = next;
        }
    }

    /// <summary>The cushion of ribbed stone that closes a tower, and the point on it.</summary>
    static void Crown(this Works works, Vector3 top, float width, bool isFar)
    {
        var ribs = isFar ? 0 : 14;
        works.Carved.Sheet(isFar ? 9 : ribs * 2, isFar ? 3 : 5, (u, v) =>
        {
            var angle = u * MathF.Tau;
            var reach = width * 0.40f * (0.35f + 0.65f * MathF.Sqrt(MathF.Max(0, MathF.Sin(v * MathF.PI)))) * (1 + 0.06f * MathF.Cos(angle * ribs));
            return top + new Vector3(MathF.Cos(angle) * reach, v * width * 0.30f, MathF.Sin(angle) * reach);
        }, closed: true, inside: true);
        works.Walls.Lathe(top, isFar ? 5 : 9, (width * 0.26f, width * 0.12f), (width * 0.36f, width * 0.19f),
            (width * 0.50f, width * 0.10f), (width * 0.58f, width * 0.05f), (width * 1.0f, 0));
    }

    /// <summary>A tower on a terrace of its own, with lamps along its foot.</summary>
    public static void Shrine(this Works works, Vector3 at, float width, float height, int ledges, bool isFar)
    {
        works.Terrace(at + new Vector3(-width * 1.7f, -2, -width * 1.7f), at + new Vector3(width * 1.7f, width * 0.45f, width * 1.7f));
        works.Tower(at + new Vector3(0, width * 0.45f, 0), width, height, ledges, isFar);
        for (var i = -3; i <= 3; i++) works.Niche(at + new Vector3(i * width * 0.42f, width * 0.62f, -width * 1.16f), width * 0.055f, width * 0.22f);
    }

    /// <summary>A small roof on four posts.</summary>
    public static void Kiosk(this Works works, Vector3 at, float width, float height)
    {
        foreach (var x in (float[])[-1, 1])
            foreach (var z in (float[])[-1, 1])
            {
                var post = at + new Vector3(x * width * 0.8f, 0, z * width * 0.8f);
                works.Walls.Block(post - new Vector3(width * 0.1f, 0, width * 0.1f),
                    post + new Vector3(width * 0.1f, height * 0.62f, width * 0.1f), top: false);
            }
        works.Walls.Block(at + new Vector3(-width * 1.15f, height * 0.62f, -width * 1.15f),
            at + new Vector3(width * 1.15f, height * 0.68f, width * 1.15f), bottom: true);
        works.Walls.Lathe(at, 8, (height * 0.68f, width * 0.95f), (height * 0.76f, width * 0.98f), (height * 0.88f, width * 0.70f),
            (height * 0.94f, width * 0.24f), (height, 0));
    }
}
