namespace Diya.Art;

/// <summary>
/// The great temple: two terraces with stairs, a porch with a lit gate before the high tower, and smaller towers at the corners.
/// It looks to -Z; the middle of its foot is the object's place. Plans are drawn for a temple of size 1.
/// </summary>
static class GreatTemple
{
    /// <summary>How much larger it is built than its plan, and half the widths of its terraces.</summary>
    public const float Size = 1.25f, Wide = 11.5f * Size, Upper = 9.8f * Size;
    public const float FirstFloor = 1.2f * Size, SecondFloor = 2 * Size;

    const float StepDepth = 0.36f;
    const int FirstSteps = 8, SecondSteps = 5;
    /// <summary>Where the way ends and the stairs begin, seen from the temple's middle.</summary>
    public const float StairsAt = -Wide - FirstSteps * StepDepth;

    /// <summary>The distance from which on the towers' carving is a matter of its texture alone.</summary>
    const float CarvedWithin = 34;

    static readonly Colour stone = new(0.60f, 0.51f, 0.50f), dark = new(0.52f, 0.44f, 0.45f);

    /// <summary>The heights and widths of the porch's columns.</summary>
    static readonly (float, float)[] column =
        [.. new[] { (0, 0.36f), (0.2f, 0.36f), (0.28f, 0.22f), (1.3f, 0.26f), (1.36f, 0.30f), (1.42f, 0.21f),
            (2.45f, 0.23f), (2.62f, 0.36f), (2.9f, 0.38f) }.Select(ring => (ring.Item1 * Size, ring.Item2 * Size))];

    static Vector3 P(float x, float y, float z) => new Vector3(x, y, z) * Size;

    public static void Build(SceneObject temple)
    {
        Works.Raise(temple.Child("Terraces"), dark, (0, Terraces));
        // From afar they are one. Up here people walk around them, and each gives way alone.
        Works.Raise(temple.Child("Towers"), dark, (CarvedWithin, static _ => { }), (0, static works =>
        {
            HighTower(works, isFar: true);
            foreach (var side in (float[])[-1, 1])
            {
                BackTower(works, side, isFar: true);
                FrontTower(works, side, isFar: true);
            }
        }));
        Tower(temple, "High tower", static works => HighTower(works, isFar: false), P(-4.4f, 2, -2.8f), P(4.4f, 16, 6));
        foreach (var side in (float[])[-1, 1])
        {
            Tower(temple, $"Back tower {side}", works => BackTower(works, side, isFar: false), P(side * 6.6f - 2.4f, 2, 1.2f), P(side * 6.6f + 2.4f, 9, 6));
            Tower(temple, $"Front tower {side}", works => FrontTower(works, side, isFar: false), P(side * 7 - 1.7f, 2, -7.3f), P(side * 7 + 1.7f, 7, -3.9f));
        }
        Works.Raise(temple.Child("Porch"), stone, (CarvedWithin, works => Porch(works, 12)), (0, works => Porch(works, 6)));
        // Whoever looks out from the gate has the camera in the hall behind it.
        GivesWay.Past(temple, temple.Child("Porch"), (P(-2.9f, 2, -5.8f), P(2.9f, 7, -1.4f)), (P(-3.9f, 4.9f, -7.5f), P(3.9f, 7, -1.3f)));
        Works.Raise(temple.Child("Stairs"), stone, (0, works => works.Floor.Add(Stairs())));
        temple.Child("Stairs").Add<MeshCollider>(solid => solid.Set(Stairs().ToMesh("Stairs")));
        Solids(temple.Child("Solids"));

        var gate = temple.Child("Gate light");
        gate.LocalPosition = P(0, 3.5f, -7.5f);
        gate.Add<Light>(lamp =>
        {
            lamp.Colour = new(1, 0.6f, 0.28f);
            lamp.Intensity = 2.4f;
            lamp.Range = 20;
        });
        gate.Add<Glow>(glow =>
        {
            glow.Radius = 7;
            glow.Intensity = 0.45f;
            glow.Flicker = 0.03f;
        });
        // What burns within shows through mist from the far end of the lake.
        var altar = temple.Child("Altar");
        altar.LocalPosition = P(0, 2.9f, -5.9f);
        altar.Add<Glow>(glow =>
        {
            glow.Colour = new(1, 0.78f, 0.45f);
            glow.Radius = 2.4f;
            glow.Intensity = 0.9f;
            glow.Flicker = 0.05f;
        });
    }

    static void Terraces(Works works)
    {
        works.Terrace(P(-11.5f, -2, -11.5f), P(11.5f, 1.2f, 11.5f), lip: 0.3f);
        works.Terrace(P(-9.8f, 1.2f, -9.8f), P(9.8f, 2, 9.8f), lip: 0.25f);
        foreach (var side in (float[])[-1, 1])
        {
            // The lips of the front end where the stairs begin.
            void Lip(float wide, float from, float top, float front) =>
                works.Walls.Block(new(MathF.Min(side * from, side * wide), top - 0.3f, front - 0.28f),
                    new(MathF.Max(side * from, side * wide), top, front), bottom: true);
            Lip(Wide + 0.3f, 3.6f, FirstFloor, -Wide);
            Lip(Upper + 0.25f, 3.1f, SecondFloor, -Upper);
            works.Kiosk(P(side * 10.65f, 1.2f, -10.65f), 0.9f, 2.6f);
            works.Kiosk(P(side * 10.65f, 1.2f, 10.65f), 0.9f, 2.6f);
            for (var i = 0; i < 7; i++) works.Niche(P(side * (3.2f + i * 0.98f), 1.35f, -9.82f), 0.17f * Size, 0.42f * Size);
        }
    }

    /// <summary>As it is seen from close by.</summary>
    static void Tower(SceneObject temple, string name, Action<Works> build, Vector3 min, Vector3 max)
    {
        var tower = temple.Child(name);
        Works.Raise(tower, dark, (CarvedWithin, build), (0, static _ => { }));
        GivesWay.Past(temple, tower, (min, max));
    }

    static void BackTower(Works works, float side, bool isFar) => works.Tower(P(side * 6.6f, 2, 3.6f), 2.1f * Size, 8.2f * Size, 11, isFar);

    static void FrontTower(Works works, float side, bool isFar)
    {
        works.Tower(P(side * 7.0f, 2, -5.6f), 1.5f * Size, 5.4f * Size, 9, isFar);
        for (var i = -1; i <= 1; i++) works.Niche(P(side * 7 + i * 0.85f, 2.5f, -7.32f), 0.17f * Size, 0.5f * Size);
    }

    static void HighTower(Works works, bool isFar)
    {
        works.Tower(P(0, 2, 1.6f), 3.9f * Size, 15 * Size, 17, isFar);
        // Small lamps up the front of the high tower.
        for (var i = 1; i < 15; i++)
        {
            var share = i / 17f + 0.02f;
            var front = 1.6f - 3.9f * (1 - 0.80f * MathF.Pow(share, 2.1f)) * 1.13f;
            works.Niche(P(0, 2 + share * 15, front - 0.09f), 0.07f * Size, 0.20f * Size);
        }
        // Its gilt point catches the moon.
        works.Gilt.Lathe(P(0, 18.95f, 1.6f), 8, (0, 0.32f * Size), (0.5f * Size, 0.42f * Size), (1.0f * Size, 0.16f * Size), (2.3f * Size, 0));
    }

    /// <summary>The hall under its stepped roof, with columns before it and the gate in the middle.</summary>
    static void Porch(Works works, int around)
    {
        works.Walls.Block(P(-2.9f, 2, -5.8f), P(2.9f, 4.9f, -1.4f));
        foreach (var x in (float[])[-3.2f, -1.45f, 1.45f, 3.2f]) works.Walls.Pillar(P(x, 2, -6.9f), around, column);
        for (var i = 0; i < 5; i++)
        {
            works.Walls.Block(P(-3.9f + i * 0.72f, 4.86f + i * 0.62f, -7.5f + i * 0.55f),
                P(3.9f - i * 0.72f, 5.12f + i * 0.62f, -1.3f - i * 0.55f), bottom: true);
            works.Carved.Block(P(-3.6f + i * 0.72f, 5.12f + i * 0.62f, -7.2f + i * 0.55f),
                P(3.6f - i * 0.72f, 5.48f + i * 0.62f, -1.6f - i * 0.55f), top: i == 4);
        }
        works.Walls.Paint(new Colour(0.80f, 0.68f, 0.60f));
        Gate(works, -5.8f);
    }

    /// <summary>Light from within, under an arch that stands out from the wall.</summary>
    static void Gate(Works works, float wall)
    {
        const int Arcs = 12;
        static Vector3 Rim(int i, float reach, float z) =>
            i == 0 ? P(-reach, 2, z) : i == Arcs + 2 ? P(reach, 2, z) : Arc(MathF.PI * (1 - (i - 1f) / Arcs), reach, z);
        static Vector3 Arc(float angle, float reach, float z) =>
            P(MathF.Cos(angle) * reach, 3.45f + MathF.Pow(MathF.Abs(MathF.Sin(angle)), 0.8f) * (reach + 0.1f), z);
        static Vector2 Uv(Vector3 at) => new(at.X / Size / 1.8f + 0.5f, (at.Y / Size - 2) / 2.5f + 0.001f);
        var middle = works.Lights.Add(P(0, 2.6f, wall - 0.02f), Vector3.Back, Uv(P(0, 2.6f, 0)));
        for (var i = 0; i <= Arcs + 2; i++)
        {
            Vector3 a = Rim(i, 0.85f, wall - 0.02f), b = Rim((i + 1) % (Arcs + 3), 0.85f, wall - 0.02f);
            works.Lights.Triangle(middle, works.Lights.Add(a, Vector3.Back, Uv(a)), works.Lights.Add(b, Vector3.Back, Uv(b)));
            if (i == Arcs + 2) break;
            // The arch: its front, and the side that the light falls on.
            const float Front = 0.22f;
            Vector3 c = Rim(i, 0.85f, wall - Front), d = Rim(i + 1, 0.85f, wall - Front), e = Rim(i, 1.12f, wall - Front),
                f = Rim(i + 1, 1.12f, wall - Front);
            works.Walls.Face(c, e, f, d, Vector3.Back);
            works.Walls.Face(a, c, d, b, P(0, 3, wall) - (a + b) / 2);
            works.Walls.Face(e, Rim(i, 1.12f, wall), Rim(i + 1, 1.12f, wall), f, (a + b) / 2 - P(0, 3, wall));
        }
    }

    static Shape Stairs()
    {
        var stairs = new Shape();
        stairs.Paint(new Colour(0.46f, 0.43f, 0.45f));
        stairs.Steps(new(0, 0, StairsAt), 6, FirstFloor / FirstSteps, StepDepth, FirstSteps);
        stairs.Steps(new(0, FirstFloor, -Upper - SecondSteps * StepDepth), 5, (SecondFloor - FirstFloor) / SecondSteps, StepDepth, SecondSteps);
        foreach (var side in (float[])[-1, 1])
        {
            stairs.Block(new(side * 3.3f - 0.3f, 0, StairsAt - 0.1f), new(side * 3.3f + 0.3f, FirstFloor + 0.35f, -Wide + 0.3f));
            stairs.Block(new(side * 2.8f - 0.3f, FirstFloor, -Upper - SecondSteps * StepDepth - 0.1f),
                new(side * 2.8f + 0.3f, SecondFloor + 0.35f, -Upper + 0.3f));
        }
        return stairs;
    }

    static void Solids(SceneObject solids)
    {
        void Solid(float x0, float y0, float z0, float x1, float y1, float z1) => solids.Solid(P(x0, y0, z0), P(x1, y1, z1));
        Solid(-11.5f, -3, -11.5f, 11.5f, 1.2f, 11.5f);
        Solid(-9.8f, 1.2f, -9.8f, 9.8f, 2, 9.8f);
        Solid(-2.9f, 2, -5.8f, 2.9f, 8, -1.4f);
        Solid(-4.4f, 2, -2.8f, 4.4f, 16, 6);
        foreach (var side in (float[])[-1, 1])
        {
            Solid(side * 6.6f - 2.4f, 2, 1.2f, side * 6.6f + 2.4f, 9, 6);
            Solid(side * 7 - 1.7f, 2, -7.3f, side * 7 + 1.7f, 7, -3.9f);
            foreach (var column in (float[])[1.45f, 3.2f]) Solid(side * column - 0.3f, 2, -7.2f, side * column + 0.3f, 5, -6.6f);
            foreach (var corner in (float[])[-10.65f, 10.65f])
                Solid(side * 10.65f - 0.75f, 1.2f, corner - 0.75f, side * 10.65f + 0.75f, 3.3f, corner + 0.75f);
        }
        // Nobody falls off the terrace into deep water.
        const float High = Barriers.High;
        solids.Bar(new(-Wide - 0.5f, -3, Wide), new(Wide + 0.5f, High, Wide + 0.5f));
        foreach (var side in (float[])[-1, 1])
        {
            solids.Bar(new(side * (Wide + 0.25f) - 0.25f, -3, -Wide), new(side * (Wide + 0.25f) + 0.25f, High, Wide));
            solids.Bar(new(MathF.Min(side * 3.6f, side * Wide), -3, -Wide - 0.5f), new(MathF.Max(side * 3.6f, side * Wide), High, -Wide));
        }
    }
}
