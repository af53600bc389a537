namespace Diya.Art;

/// <summary>
/// Where the people of the temple live: quays that rise from the lake, flat-roofed houses with lit windows, shrines among them, and trees.
/// </summary>
static class Shore
{
    static readonly Colour stone = new(0.46f, 0.39f, 0.41f);

    /// <summary>
    /// A quarter of the town on its quays, the lowest in front. The water's edge lies at the object's place, the town behind it along +Z.
    /// </summary>
    public static void Quarter(SceneObject quarter, float wide, int seed, params (float X, float Z, float Width, float Height)[] towers)
    {
        Works.Raise(quarter, stone, (0, works =>
        {
            var dice = new Random(seed);
            float Next(float from, float to) => from + (to - from) * dice.NextSingle();
            (float Front, float Height, float Less)[] quays = [(0, 0.9f, 0), (13, 2.6f, 4), (25, 4.6f, 9)];
            foreach (var (front, height, less) in quays)
            {
                works.Terrace(new(-wide + less, -2, front), new(wide - less, height, 40));
                for (var x = -wide + less + 1.5f; x < wide - less - 3; x += Next(4.5f, 8.5f))
                {
                    float width = Next(1.8f, 3.2f), z = front + Next(4, 7), tall = Next(2.8f, 5.6f);
                    if (towers.Any(tower => MathF.Abs(tower.X - x - width) < tower.Width * 1.8f + width
                        && MathF.Abs(tower.Z - z - 2) < tower.Width * 1.8f + 2.4f))
                        continue;
                    if (dice.NextSingle() < 0.22f)
                    {
                        if (dice.NextSingle() < 0.5f) works.Tree(dice, new(x + width, height, z), Next(5.5f, 8));
                        else works.Palm(dice, new(x + width, height, z), Next(6, 9));
                        continue;
                    }
                    House(works, dice, new(x, height, z), new(width * 2, tall, Next(3.5f, 5)));
                }
            }
            foreach (var (x, z, width, height) in towers)
                works.Shrine(new(x, quays.Last(quay => quay.Front < z - width).Height, z), width, height, 8, isFar: true);
        }));
    }

    /// <summary>One or two storeys, a roof with a low wall around it, and light behind some of the windows.</summary>
    static void House(Works works, Random dice, Vector3 at, Vector3 size)
    {
        works.Walls.Block(at, at + size, top: false);
        works.Walls.Block(at + new Vector3(-0.15f, size.Y, -0.15f), at + size + new Vector3(0.15f, 0.35f, 0.15f), bottom: true);
        for (var floor = 0; floor * 2.6f + 2.2f < size.Y; floor++)
            for (var x = 0.8f; x < size.X - 0.5f; x += 1.3f)
                if (dice.NextSingle() < 0.42f) works.Niche(at + new Vector3(x, floor * 2.6f + 0.8f, -0.03f), 0.22f, 0.85f);
        if (dice.NextSingle() < 0.25f) works.Kiosk(at + new Vector3(size.X * 0.5f, size.Y + 0.35f, size.Z * 0.5f), 0.9f, 2.2f);
    }
}
