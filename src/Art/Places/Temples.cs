namespace Diya.Art;

/// <summary>Temples of the lake people: curved towers with ribs and ledges, a ribbed stone and a gilt point on top.</summary>
static class Temples
{
    /// <summary>One quarter of a tower's outline: plateaus that step out towards the middle of each side.</summary>
    static readonly Vector2[] quarter = [new(1, -1), new(1, -0.62f), new(1.06f, -0.62f), new(1.06f, -0.3f), new(1.13f, -0.3f), new(1.13f, 0.3f), new(1.06f, 0.3f), new(1.06f, 0.62f), new(1, 0.62f)];
    static readonly Vector2[] plain = [new(1, -1), new(1, -0.4f), new(1.1f, -0.4f), new(1.1f, 0.4f), new(1, 0.4f)];

    /// <summary>Turns a quarter around the middle.</summary>
    static Vector2[] Outline(Vector2[] side) => [.. side, .. side.Select(p => new Vector2(-p.Y, p.X)), .. side.Select(p => new Vector2(-p.X, -p.Y)), .. side.Select(p => new Vector2(p.Y, -p.X))];

    static readonly Vector2[] full = Outline(quarter), far = Outline(plain);

    /// <summary>A tower from its foot. Many ledges near by, few where it stands far away.</summary>
    public static void Tower(this Shape shape, Vector3 at, float width, float height, int ledges, bool isFar = false)
    {
        float Size(float share) => width * (1 - 0.80f * MathF.Pow(share, 2.1f));
        var levels = new List<(float, float)>();
        for (var i = 0; i < ledges; i++)
        {
            float low = (float)i / ledges, edge = (i + 0.68f) / ledges, next = (i + 1f) / ledges;
            levels.Add((low * height, Size(low) * 0.97f));
            levels.Add((edge * height, Size(edge) * 0.97f));
            levels.Add((edge * height, Size(edge) * 1.035f));
            levels.Add((next * height, Size(next) * 1.035f));
        }
        shape.Walls(at, isFar ? far : full, levels);

        var top = at + new Vector3(0, height, 0);
        shape.Ribbed(top, width * 0.40f, width * 0.30f, isFar ? 10 : 18);
        shape.Lathe(top, isFar ? 6 : 10, (width * 0.26f, width * 0.12f), (width * 0.36f, width * 0.19f), (width * 0.50f, width * 0.10f), (width * 0.58f, width * 0.05f), (width * 1.0f, 0));
    }

    /// <summary>The cushion of stone that crowns a tower.</summary>
    static void Ribbed(this Shape shape, Vector3 at, float width, float height, int ribs)
    {
        shape.Sheet(ribs * 2, 6, (u, v) =>
        {
            var angle = u * MathF.Tau;
            var bulge = MathF.Sin(v * MathF.PI);
            var reach = width * (0.35f + 0.65f * MathF.Sqrt(MathF.Max(0, bulge))) * (1 + 0.06f * MathF.Cos(angle * ribs));
            return at + new Vector3(MathF.Cos(angle) * reach, v * height, MathF.Sin(angle) * reach);
        }, closed: true, inside: true);
    }

    /// <summary>The great temple: two terraces, a hall with a lit gate before the high tower, and smaller towers at the corners. Faces -Z; the foot is at the origin.</summary>
    /// <param name="porch">What stands before the gate and takes its light; the towers behind stay dark.</param>
    public static void Great(Shape stone, Shape porch, Shape lights, Shape gold, float size)
    {
        Vector3 P(float x, float y, float z) => new Vector3(x, y, z) * size;
        stone.Block(P(-11.5f, -1, -11.5f), P(11.5f, 1.2f, 11.5f));
        stone.Block(P(-11.9f, 0.9f, -11.9f), P(11.9f, 1.2f, 11.9f), bottom: true);
        stone.Block(P(-9.8f, 1.2f, -9.8f), P(9.8f, 1.99f, 9.8f));
        stone.Block(P(-10.1f, 1.75f, -10.1f), P(10.1f, 1.99f, 10.1f), bottom: true);
        porch.Block(P(-4.6f, 1.9f, -10.1f), P(4.6f, 2, -4));
        stone.Tower(P(0, 2, 1.6f), 3.9f * size, 15 * size, 17);
        foreach (var side in (float[])[-1, 1])
        {
            stone.Tower(P(side * 6.6f, 2, 3.6f), 2.1f * size, 8.2f * size, 11);
            stone.Tower(P(side * 7.0f, 2, -5.6f), 1.5f * size, 5.4f * size, 9);
            foreach (var column in (float[])[1.45f, 3.2f])
            {
                var foot = P(side * column, 2, -6.9f);
                porch.Lathe(foot, 10, (0, 0.34f * size), (0.2f * size, 0.34f * size), (0.28f * size, 0.22f * size), (1.3f * size, 0.27f * size), (1.4f * size, 0.21f * size), (2.5f * size, 0.24f * size), (2.66f * size, 0.36f * size), (2.9f * size, 0.36f * size));
            }
        }
        // The hall under its stepped roof.
        porch.Block(P(-2.9f, 2, -5.8f), P(2.9f, 4.9f, -1.4f));
        for (var i = 0; i < 5; i++)
            porch.Block(P(-3.9f + i * 0.72f, 4.86f + i * 0.62f, -7.5f + i * 0.55f), P(3.9f - i * 0.72f, 5.34f + i * 0.62f, -1.3f - i * 0.55f), bottom: true);

        // The gate: light from within, under a cusped arch.
        var gate = new List<Vector3> { P(-0.85f, 2, -5.84f) };
        for (var i = 0; i <= 12; i++)
        {
            var angle = MathF.PI * (1 - i / 12f);
            gate.Add(P(MathF.Cos(angle) * 0.85f, 3.45f + MathF.Pow(MathF.Abs(MathF.Sin(angle)), 0.8f) * 0.95f, -5.84f));
        }
        gate.Add(P(0.85f, 2, -5.84f));
        var middle = lights.Add(P(0, 3, -5.84f), Vector3.Back);
        var rim = gate.Select(place => lights.Add(place, Vector3.Back)).ToArray();
        for (var i = 0; i < rim.Length; i++) lights.Triangle(middle, rim[i], rim[(i + 1) % rim.Length]);

        // Lamps in niches along the terrace and up the high tower.
        for (var i = 0; i < 9; i++)
            foreach (var side in (float[])[-1, 1])
                if (i is not 4) lights.Niche(P(side * (1.5f + i * 0.98f), 1.35f, -9.82f), 0.17f * size, 0.42f * size);
        foreach (var side in (float[])[-1, 1])
            for (var i = 0; i < 3; i++) lights.Niche(P(side * (5.9f + i * 1.1f), 2.5f, -7.32f + (i == 1 ? -0.05f : 0)), 0.2f * size, 0.55f * size);
        for (var i = 1; i < 15; i++)
        {
            var share = i / 17f + 0.02f;
            var front = 1.6f - 3.9f * (1 - 0.80f * MathF.Pow(share, 2.1f)) * 1.13f;
            lights.Niche(P(0, 2 + share * 15, front - 0.06f), 0.07f * size, 0.20f * size);
        }
        // Gilt points catch the moon.
        gold.Lathe(P(0, 17 + 1.95f, 1.6f), 8, (0, 0.32f * size), (0.5f * size, 0.42f * size), (1.0f * size, 0.16f * size), (2.3f * size, 0));
    }

    /// <summary>A small lit opening that looks to -Z.</summary>
    static void Niche(this Shape shape, Vector3 foot, float halfWidth, float height)
    {
        var normal = Vector3.Back;
        var corners = new[] { new Vector3(-halfWidth, 0), new(-halfWidth, height * 0.72f), new(0, height), new(halfWidth, height * 0.72f), new(halfWidth, 0) }.Select(corner => shape.Add(foot + corner, normal)).ToArray();
        shape.Triangle(corners[0], corners[1], corners[4]);
        shape.Triangle(corners[1], corners[3], corners[4]);
        shape.Triangle(corners[1], corners[2], corners[3]);
    }

    /// <summary>A shrine on its own terrace in the water, for the far shore.</summary>
    public static void Shrine(Shape stone, Shape lights, Vector3 at, float width, float height)
    {
        stone.Block(at + new Vector3(-width * 1.7f, -1, -width * 1.7f), at + new Vector3(width * 1.7f, width * 0.45f, width * 1.7f));
        stone.Tower(at + new Vector3(0, width * 0.45f, 0), width, height, 9, isFar: true);
        for (var i = -3; i <= 3; i++) lights.Niche(at + new Vector3(i * width * 0.42f, width * 0.62f, -width * 1.16f), width * 0.055f, width * 0.22f);
    }
}
