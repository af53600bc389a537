namespace Diya.Art;

/// <summary>
/// The pavilion in the lake where the souls of players wait: a round floor, a lotus of stone to stand on at the object's place, two lamps, and an arch that opens to the water along +Z.
/// </summary>
static class Hall
{
    const float ArchAt = 4.8f, HalfOpening = 2.35f, Spring = 3.1f, HalfWall = 4.2f, Top = 7, Thick = 0.42f;
    /// <summary>How high above the hall's own place the stone lotus ends.</summary>
    public const float LotusHeight = 0.34f;

    static readonly Colour stone = new(0.50f, 0.41f, 0.42f), lotus = new(0.34f, 0.13f, 0.16f);

    public static void Build(SceneObject hall)
    {
        Works.Raise(hall.Child("Floor"), stone, (26, works =>
        {
            Ground(works);
            Lotus(works);
        }), (0, Ground));
        Works.Raise(hall.Child("Arch"), stone, (0, Arch));
        foreach (var side in (float[])[-1, 1])
        {
            var lamp = hall.Child(side < 0 ? "Left lamp" : "Right lamp");
            lamp.LocalPosition = new(side * 2.5f, 0, 0.9f);
            Lamps.Standing(lamp);
        }
        hall.Child("Pedestal").LocalPosition = new(0, LotusHeight, 0);
    }

    static void Ground(Works works)
    {
        works.Floor.Slab(28, _ => 5.4f, -2.5f, 0);
        works.Floor.Block(new(-5, -2.5f, ArchAt - 1), new(5, 0.001f, ArchAt + 1.1f));
    }

    static void Lotus(Works works)
    {
        works.Floor.Slab(28, _ => 2.5f, 0, 0.12f);
        works.Plain.Paint(lotus);
        static float Petals(float turn, float reach) => reach * (1 + 0.07f * MathF.Sqrt(MathF.Abs(MathF.Cos(turn * 12))));
        works.Plain.Slab(120, turn => Petals(turn, 1.75f), 0.12f, LotusHeight - 0.02f);
        works.Plain.Slab(96, turn => Petals(turn, 1.3f), LotusHeight - 0.02f, LotusHeight);
        // Lines of gilt follow the petals.
        Ring(turn => Petals(turn, 1.69f), 0.06f, LotusHeight - 0.016f, 120);
        Ring(turn => Petals(turn, 1.24f), 0.06f, LotusHeight + 0.004f, 96);
        Ring(_ => 0.90f, 0.05f, LotusHeight + 0.004f, 40);
        Ring(_ => 0.78f, 0.03f, LotusHeight + 0.004f, 40);

        void Ring(Func<float, float> reach, float wide, float height, int around)
        {
            for (var i = 0; i < around; i++)
            {
                Vector3 At(int i, float less)
                {
                    var turn = i * MathF.Tau / around;
                    return new(MathF.Cos(turn) * (reach(turn) - less), height, MathF.Sin(turn) * (reach(turn) - less));
                }
                works.Gilt.Face(At(i, 0), At(i + 1, 0), At(i + 1, wide), At(i, wide), Vector3.Up);
            }
        }
    }

    /// <summary>A flat stone of any round outline, from one height to another.</summary>
    static void Slab(this Shape shape, int around, Func<float, float> reach, float low, float high)
    {
        Vector3 At(int i, float height)
        {
            var turn = i * MathF.Tau / around;
            return new(MathF.Cos(turn) * reach(turn), height, MathF.Sin(turn) * reach(turn));
        }
        var middle = shape.Add(new(0, high, 0), Vector3.Up);
        for (var i = 0; i < around; i++)
        {
            Vector3 a = At(i, low), b = At(i + 1, low), c = At(i + 1, high), d = At(i, high);
            shape.Face(a, b, c, d, (a + b) with { Y = 0 });
            shape.Triangle(middle, shape.Add(d, Vector3.Up), shape.Add(c, Vector3.Up));
        }
    }

    /// <summary>The edge of the opening from the right foot over the top to the left one: foils that meet in cusps, and a point.</summary>
    static Vector2[] Opening()
    {
        const int Arcs = 18;
        var right = new List<Vector2> { new(HalfOpening, 0), new(HalfOpening, Spring - 0.02f) };
        for (var i = 0; i <= Arcs; i++)
        {
            var angle = i * MathF.PI / 2 / Arcs;
            var reach = HalfOpening + 0.30f * MathF.Abs(MathF.Cos(angle * 4.5f)) + 0.75f * MathF.Pow(Maths.Clamp01((angle - 1.05f) / 0.52f), 3);
            right.Add(new(MathF.Cos(angle) * reach, Spring + MathF.Sin(angle) * reach));
        }
        return [.. right, .. Enumerable.Reverse(right).Skip(1).Select(point => new Vector2(-point.X, point.Y))];
    }

    static void Arch(Works works)
    {
        var edge = Opening();
        // From a point of the edge straight out to the wall's own edge.
        static Vector2 Out(Vector2 point)
        {
            if (point.Y < Spring) return new(MathF.CopySign(HalfWall, point.X), point.Y);
            var way = point - new Vector2(0, Spring);
            var share = MathF.Min(HalfWall / MathF.Max(0.01f, MathF.Abs(way.X)), (Top - Spring) / MathF.Max(0.01f, way.Y));
            return new Vector2(0, Spring) + way * share;
        }
        foreach (var (front, normal) in new[] { (ArchAt - Thick, Vector3.Back), (ArchAt + Thick, Vector3.Forward) })
            for (var i = 0; i + 1 < edge.Length; i++)
            {
                Vector3 At(Vector2 point) => new(point.X, point.Y, front);
                Vector2 a = Out(edge[i]), b = Out(edge[i + 1]);
                works.Walls.Face(At(edge[i]), At(a), At(b), At(edge[i + 1]), normal);
                // Where the outline turns from the side to the top.
                if (a.Y < Top - 0.01f != b.Y < Top - 0.01f)
                    works.Walls.Triangle(works.Walls.Add(At(a), normal), works.Walls.Add(At(b), normal), works.Walls.Add(At(new(MathF.CopySign(HalfWall, a.X + b.X), Top)), normal));
            }
        for (var i = 0; i + 1 < edge.Length; i++)
        {
            Vector3 a = new(edge[i].X, edge[i].Y, ArchAt - Thick), b = new(edge[i + 1].X, edge[i + 1].Y, ArchAt - Thick), deep = new(0, 0, 2 * Thick);
            works.Walls.Face(a, b, b + deep, a + deep, new Vector3(0, Spring, ArchAt - Thick) - (a + b) / 2);
        }
        foreach (var side in (float[])[-1, 1])
        {
            works.Walls.Face(new(side * HalfWall, 0, ArchAt - Thick), new(side * HalfWall, Top, ArchAt - Thick), new(side * HalfWall, Top, ArchAt + Thick), new(side * HalfWall, 0, ArchAt + Thick), new(side, 0, 0));
            // Pillars before the wall, with rings of carving.
            works.Walls.Pillar(new(side * 3.5f, 0, ArchAt - Thick), 10, (0, 0.5f), (0.4f, 0.5f), (0.5f, 0.34f), (2.0f, 0.32f), (2.1f, 0.40f), (2.25f, 0.32f), (4.4f, 0.32f), (4.5f, 0.42f), (4.7f, 0.32f), (6.4f, 0.34f), (6.6f, 0.5f), (7, 0.52f));
        }
        works.Walls.Block(new(-4.6f, Top, ArchAt - 0.7f), new(4.6f, Top + 0.3f, ArchAt + 0.7f), bottom: true);
        works.Carved.Block(new(-4.2f, Top + 0.3f, ArchAt - 0.5f), new(4.2f, Top + 1.0f, ArchAt + 0.5f));
        works.Walls.Block(new(-4.5f, Top + 1.0f, ArchAt - 0.65f), new(4.5f, Top + 1.2f, ArchAt + 0.65f), bottom: true);
        foreach (var x in (float[])[-3, 0, 3]) works.Kiosk(new(x, Top + 1.2f, ArchAt), 0.62f, x == 0 ? 2.2f : 1.6f);
    }
}
