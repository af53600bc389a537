namespace Diya.Art;

/// <summary>
/// The pieces of the houses that players build, on a grid of four metres. All of a kind share their meshes, for a house has many of each.
/// </summary>
public static class Homestead
{
    /// <summary>The side of a foundation, and the heights of its floor and of a wall.</summary>
    const float Side = 4, Floor = 0.3f, Wall = 2.8f;
    /// <summary>How far wood stands above the stone that it covers: of two faces in one plane one sees now this, now that.</summary>
    const float Proud = 0.01f;
    const float DoorHalf = 0.65f, DoorHeight = 2.15f;

    static readonly Colour stone = new(0.62f, 0.54f, 0.50f), wash = new(1.2f, 1.08f, 0.88f), wood = new(0.34f, 0.22f, 0.15f),
        lacquer = new(0.50f, 0.12f, 0.14f);
    static readonly Colour bamboo = new(0.72f, 0.58f, 0.30f), rope = new(0.42f, 0.30f, 0.18f);

    /// <summary>The parts of each model, with what they are made of.</summary>
    static readonly Dictionary<string, (string Part, Mesh Mesh, Material Material)[]> models = [];

    /// <summary>A foundation. Its skirt reaches into the ground, which is never quite level.</summary>
    [Template("Models/Foundation")]
    static void Foundation(SceneObject root) => Raise(root, "Foundation", static works =>
    {
        const float Half = Side / 2, Lip = 0.08f;
        works.Walls.Block(new(-Half + Lip, -1, -Half + Lip), new(Half - Lip, Floor - 0.1f, Half - Lip), top: false);
        works.Walls.Paint(stone * 1.15f).Block(new(-Half, Floor - 0.12f, -Half), new(Half, Floor, Half), top: false, bottom: true);
        works.Floor.Face(new(-Half, Floor, -Half), new(-Half, Floor, Half), new(Half, Floor, Half), new(Half, Floor, -Half), Vector3.Up);
    });

    [Template("Models/Wall")]
    static void WallWithWindow(SceneObject root) => Raise(root, "WallWithWindow", static works =>
    {
        Panel(works, -Side / 2, Side / 2, 0, Wall);
        Beams(works, -Side / 2, Side / 2);
        Posts(works);
        works.AllRound(2, () =>
        {
            foreach (var (low, high) in ((float, float)[])[(-0.62f, -0.5f), (0.5f, 0.62f)])
                works.Plain.Paint(wood).Block(new(low, 0.95f, -0.16f), new(high, 2.3f, 0), bottom: true);
            works.Plain.Block(new(-0.7f, 0.85f, -0.2f), new(0.7f, 0.97f, 0), bottom: true);
            works.Plain.Block(new(-0.7f, 2.24f, -0.18f), new(0.7f, 2.36f, 0), bottom: true);
            works.Niche(new(0, 0.98f, -0.12f), 0.5f, 1.28f);
        });
    });

    /// <summary>A wall with an open doorway: the leaf hangs by itself.</summary>
    [Template("Models/DoorWall")]
    static void DoorWall(SceneObject root) => Raise(root, "DoorWall", static works =>
    {
        Panel(works, -Side / 2, -DoorHalf, 0, Wall);
        Panel(works, DoorHalf, Side / 2, 0, Wall);
        Panel(works, -DoorHalf, DoorHalf, DoorHeight, Wall);
        Beams(works, -Side / 2, -DoorHalf);
        Beams(works, DoorHalf, Side / 2);
        Top(works, -DoorHalf, DoorHalf);
        Posts(works);
        foreach (var side in (float[])[-1, 1])
            works.Plain.Paint(lacquer).Board(new(side * (DoorHalf + 0.06f), DoorHeight / 2, 0), new(0.14f, DoorHeight, 0.3f));
        works.Plain.Board(new(0, DoorHeight + 0.07f, 0), new(2 * DoorHalf + 0.4f, 0.14f, 0.32f));
        works.Gilt.Ball(new(0, DoorHeight + 0.08f, 0), new(0.09f, 0.09f, 0.2f), 8, 5);
    });

    /// <summary>A door, which hangs at its left edge, where its origin is.</summary>
    [Template("Models/DoorLeaf")]
    static void DoorLeaf(SceneObject root) => Raise(root, "DoorLeaf", static works =>
    {
        const float Width = 2 * DoorHalf - 0.03f, Middle = Width / 2 + 0.01f;
        works.Plain.Paint(lacquer).Board(new(Middle, DoorHeight / 2, 0), new(Width, DoorHeight - 0.03f, 0.07f));
        works.Plain.Paint(new Colour(0.16f, 0.38f, 0.42f));
        foreach (var y in (float[])[0.58f, 1.5f]) works.Plain.Board(new(Middle, y, 0), new(Width - 0.36f, 0.7f, 0.1f));
        foreach (var y in (float[])[0.12f, 1.04f, DoorHeight - 0.12f]) works.Gilt.Board(new(Middle, y, 0), new(Width - 0.04f, 0.07f, 0.11f));
        works.Gilt.Ball(new(Width - 0.12f, 1.05f, 0), new(0.05f, 0.05f, 0.11f), 7, 4);
    });

    /// <summary>A terrace that lies on a wall and reaches over the room behind it. The next floor can stand on it.</summary>
    [Template("Models/Roof")]
    static void Roof(SceneObject root) => Raise(root, "Roof", static works =>
    {
        const float Half = Side / 2, Thick = 0.3f;
        works.Walls.Paint(wash).Block(new(-Half, 0, 0), new(Half, Thick - 0.1f, Side), top: false);
        works.Walls.Paint(new Colour(0.86f, 0.42f, 0.28f)).Block(new(-Half, Thick - 0.1f, 0), new(Half, Thick, Side), top: false, bottom: true);
        works.Floor.Face(new(-Half, Thick, 0), new(-Half, Thick, Side), new(Half, Thick, Side), new(Half, Thick, 0), Vector3.Up);
        works.Plain.Paint(wood * 1.7f).Face(new(-Half, 0, 0), new(-Half, 0, Side), new(Half, 0, Side), new(Half, 0, 0), Vector3.Down);
        for (var beam = 0; beam < 5; beam++) works.Plain.Paint(wood).Board(new(0, -0.04f, 0.4f + beam * 0.8f), new(Side, 0.08f, 0.14f));
    });

    /// <summary>A lamp with its back at the wall, and its flame looking to +Z.</summary>
    [Template("Models/WallLamp")]
    static void WallLamp(SceneObject root)
    {
        Raise(root, "WallLamp", static works =>
        {
            works.Gilt.Board(new(0, 0, 0.02f), new(0.16f, 0.34f, 0.04f));
            works.Gilt.Tube(6, 1, (new(0, -0.1f, 0.03f), 0.022f), (new(0, -0.2f, 0.16f), 0.022f), (new(0, -0.1f, 0.26f), 0.022f));
            works.Gilt.Lathe(new Vector3(0, -0.1f, 0.26f), 9, (0, 0.04f), (0.05f, 0.13f), (0.09f, 0.15f), (0.07f, 0));
        });
        Lamps.Fire(root.Child("Flame"), new(0, -0.02f, 0.26f), 0.24f, 0.55f);
    }

    /// <summary>A paper lantern under its hook.</summary>
    [Template("Models/HangingLamp")]
    static void HangingLamp(SceneObject root)
    {
        Raise(root, "HangingLamp", static works =>
        {
            works.Plain.Paint(rope).Tube(4, 1, (Vector3.Zero, 0.012f), (Vector3.Down * 0.4f, 0.012f));
            Belongings.Lantern(works, Vector3.Down * 0.44f);
        });
        Lamps.Shine(root.Child("Light"), Vector3.Down * 0.66f, halo: 1.5f, light: 0.8f);
    }

    /// <summary>A plain post with a lantern at its arm.</summary>
    [Template("Models/LampPost")]
    static void LampPost(SceneObject root)
    {
        Raise(root, "LampPost", static works =>
        {
            works.Walls.Pillar(Vector3.Zero, 7, (-0.2f, 0.26f), (0.16f, 0.24f), (0.16f, 0));
            works.Plain.Paint(wood).Pillar(Vector3.Zero, 6, (0, 0.075f), (2.3f, 0.06f), (2.32f, 0));
            works.Plain.Board(new(0, 2.1f, 0.2f), new(0.07f, 0.07f, 0.56f));
            works.Plain.Paint(rope).Tube(4, 1, (new(0, 2.08f, 0.4f), 0.012f), (new(0, 1.92f, 0.4f), 0.012f));
            works.Gilt.Lathe(new Vector3(0, 1.66f, 0.4f), 8, (0, 0.05f), (0.04f, 0.13f), (0.07f, 0.14f), (0.06f, 0));
            works.Gilt.Lathe(new Vector3(0, 1.88f, 0.4f), 8, (0, 0.14f), (0.05f, 0.03f), (0.05f, 0));
        });
        Lamps.Fire(root.Child("Flame"), new(0, 1.72f, 0.4f), 0.2f, 0.7f);
    }

    /// <summary>The lamp post's next form: a pillar of stone with a gilt bowl of fire.</summary>
    [Template("Models/GreatLampPost")]
    static void GreatLampPost(SceneObject root)
    {
        Raise(root, "GreatLampPost", static works =>
        {
            works.Walls.Pillar(Vector3.Zero, 8, (-0.2f, 0.34f), (0.2f, 0.32f), (0.2f, 0.2f), (0.3f, 0.16f), (1.5f, 0.13f), (1.6f, 0.2f), (1.66f, 0));
            works.Gilt.Lathe(Vector3.Up * 1.64f, 14, (0, 0.1f), (0.08f, 0.2f), (0.2f, 0.36f), (0.27f, 0.38f), (0.2f, 0.26f), (0.18f, 0));
            works.Gilt.Lathe(Vector3.Up * 0.86f, 10, (0, 0.145f), (0.05f, 0.18f), (0.1f, 0.14f));
        });
        Lamps.Fire(root.Child("Flame"), new(0, 1.86f, 0), 0.66f, 1.1f);
    }

    /// <summary>Bamboo and rope around something that is being built.</summary>
    public static void Scaffold(SceneObject root, string name, Vector3 min, Vector3 max) => Raise(root, name, works =>
    {
        const float Out = 0.12f, Thick = 0.035f;
        (min, max) = (min with { Y = MathF.Max(min.Y, 0) } - new Vector3(Out, 0, Out), max + new Vector3(Out, 0.25f, Out));
        Vector3[] corners = [min, new(max.X, min.Y, min.Z), new(max.X, min.Y, max.Z), new(min.X, min.Y, max.Z)];
        var height = Vector3.Up * (max.Y - min.Y);
        void Pole(Vector3 from, Vector3 to) => works.Plain.Paint(bamboo).Tube(5, 1, (from, Thick), (to, Thick * 0.85f));
        foreach (var (i, corner) in corners.Index())
        {
            var next = corners[(i + 1) % corners.Length];
            Pole(corner + Vector3.Down * 0.2f, corner + height);
            foreach (var share in (float[])[0.35f, 0.95f])
            {
                Pole(corner + height * share, next + height * share);
                works.Plain.Paint(rope).Ball(corner + height * share, Vector3.One * (Thick * 1.7f), 6, 4);
            }
            if (Vector3.Distance(corner, next) > 1) Pole(corner + height * 0.05f, next + height * 0.9f);
        }
        // What stands already, and what lies ready.
        var size = max - min;
        var middle = (min + max) / 2;
        works.Walls.Paint(stone).Block(new(min.X + Out, min.Y - 0.2f, min.Z + Out), new(max.X - Out, min.Y + 0.28f * size.Y, max.Z - Out));
        if (size.X > 1) works.Plain.Paint(wood).Board(new(middle.X, min.Y + 0.36f * size.Y, min.Z), new(size.X, 0.04f, 0.3f));
    });

    static void Panel(Works works, float left, float right, float low, float high) =>
        works.Walls.Paint(wash).Block(new(left, low, -0.1f), new(right, high, 0.1f), bottom: low > 0);

    static void Beams(Works works, float left, float right)
    {
        works.Walls.Paint(stone).Block(new(left, 0, -0.14f), new(right, 0.3f, 0.14f));
        Top(works, left, right);
    }

    static void Top(Works works, float left, float right) =>
        works.Plain.Paint(wood).Block(new(left, Wall - 0.2f, -0.15f), new(right, Wall + Proud, 0.15f), bottom: true);

    /// <summary>Walls meet at any angle, and each ends in the middle of the other: a post of one colour hides how.</summary>
    static void Posts(Works works)
    {
        const float Half = 0.16f;
        foreach (var x in (float[])[-Side / 2, Side / 2])
            works.Plain.Paint(wood).Block(new(x - Half, 0, -Half), new(x + Half, Wall + 2 * Proud, Half));
    }

    static void Raise(SceneObject root, string name, Action<Works> build)
    {
        // Only the eye needs these.
        if (Engine.Options.Screen == ScreenKind.None) return;
        if (!models.TryGetValue(name, out var parts))
        {
            var works = new Works(stone);
            build(works);
            models[name] = parts = [.. works.Parts()];
        }
        foreach (var (part, mesh, material) in parts)
            root.Child(part).Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => models.Clear();
}
