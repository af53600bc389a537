namespace Diya.Art;

/// <summary>
/// The temple town on the night lake. A causeway of stone, 8 metres wide, runs along +Z from a landing at the origin to the stairs of the great temple;
/// steps lead from its side down into the water. The way lies at height 0, the lake at <see cref="LakeLevel"/>.
/// </summary>
public static class TempleTown
{
    public const float LakeLevel = -0.55f;
    const float HalfWidth = 4, Start = -14, End = 44, TempleAt = 60, TempleSize = 1.25f;

    static readonly Colour paving = new(0.46f, 0.43f, 0.45f);

    [Template("Places/TempleTown")]
    static void Build(SceneObject town)
    {
        var lake = town.Child("Lake").Add<Water>(lake => (lake.Size, lake.Material) = (new(900, 900), new("Water")));
        lake.Object.LocalPosition = new(0, LakeLevel, 0);
        var light = town.Child("Sun and moon").Add<Light>(light => light.Shape = LightShape.Sun);
        var air = town.Child("Air").Add<TownAir>(air => (air.Light, air.Lake) = (light, lake));
        var rain = town.Child("Rain").Add<Rain>(rain => rain.Floor = Rect.FromEdges(-HalfWidth, Start, HalfWidth, End));
        rain.Object.Add<TownRain>(town => (town.Air, town.Rain, town.Lake) = (air, rain, lake));
        GreatTemple(town.Child("Great temple"));
        FarShrines(town.Child("Shrines"));
        Causeway(town.Child("Causeway"));
        for (var i = 0; i < 5; i++)
            foreach (var side in (float[])[-1, 1])
            {
                var lamp = town.Child($"Lamp {i} {(side < 0 ? "left" : "right")}");
                lamp.LocalPosition = new(side * (HalfWidth - 0.34f), 0.26f, Start + 3 + i * 12.5f);
                Lamps.Standing(lamp);
            }
        Vector2[] floating = [new(9, 4), new(13, 16), new(7.5f, 26), new(-9, 9), new(-12, 24), new(17, 30), new(11, 38), new(-8, 37)];
        for (var i = 0; i < floating.Length; i++)
        {
            var lamp = town.Child($"Floating lamp {i}");
            lamp.LocalPosition = new(floating[i].X, LakeLevel + 0.02f, floating[i].Y);
            Lamps.Floating(lamp);
        }
    }

    static void GreatTemple(SceneObject temple)
    {
        temple.LocalPosition = new(0, 0, TempleAt);
        Shape stone = new(), porch = new(), lights = new(), gold = new();
        stone.Paint(new Colour(0.50f, 0.42f, 0.42f));
        porch.Paint(new Colour(0.54f, 0.47f, 0.46f));
        lights.Paint(new Colour(1, 0.86f, 0.6f));
        gold.Paint(Colour.Parse("#D89C48"));
        Temples.Great(stone, porch, lights, gold, TempleSize);
        Add(temple, "Stone", stone, Stone.Walls);
        Add(temple, "Porch", porch, Stone.Walls);
        Add(temple, "Lights", lights, Stone.Lights);
        Add(temple, "Gilt", gold, Stone.Gold);

        var gate = temple.Child("Gate light");
        gate.LocalPosition = new(0, 4.4f, -9.4f);
        gate.Add<Light>(lamp => (lamp.Colour, lamp.Intensity, lamp.Range) = (new(1, 0.6f, 0.28f), 2.4f, 20));
        gate.Add<Glow>(glow => (glow.Radius, glow.Intensity, glow.Flicker) = (7, 0.30f, 0.03f));

        void Solid(float x0, float y0, float z0, float x1, float y1, float z1) => temple.Child("Solid").Add<BoxCollider>(box =>
        {
            Vector3 min = new Vector3(x0, y0, z0) * TempleSize, max = new Vector3(x1, y1, z1) * TempleSize;
            (box.Centre, box.Size) = ((min + max) / 2, max - min);
        });
        Solid(-11.5f, -3, -11.5f, 11.5f, 1.2f, 11.5f);
        Solid(-9.8f, 1.2f, -9.8f, 9.8f, 2, 9.8f);
        Solid(-2.9f, 2, -5.8f, 2.9f, 8, -1.4f);
        Solid(-4.4f, 2, -2.8f, 4.4f, 16, 6);
        foreach (var side in (float[])[-1, 1])
        {
            Solid(side * 6.6f - 2.4f, 2, 1.2f, side * 6.6f + 2.4f, 9, 6);
            Solid(side * 7 - 1.7f, 2, -7.3f, side * 7 + 1.7f, 7, -3.9f);
            foreach (var column in (float[])[1.45f, 3.2f]) Solid(side * column - 0.3f, 2, -7.2f, side * column + 0.3f, 5, -6.6f);
        }
    }

    static void FarShrines(SceneObject shrines)
    {
        Shape stone = new(), lights = new();
        stone.Paint(new Colour(0.40f, 0.35f, 0.38f));
        lights.Paint(new Colour(1, 0.82f, 0.55f));
        (float X, float Z, float Width, float Height)[] all =
            [(-30, 70, 2.8f, 13), (-40, 84, 3.4f, 17), (-23, 88, 2.2f, 10), (30, 72, 2.6f, 12), (41, 88, 3.6f, 18), (54, 78, 2.4f, 11), (-56, 96, 2.6f, 12), (22, 104, 2.4f, 12)];
        foreach (var (x, z, width, height) in all) Temples.Shrine(stone, lights, new(x, 0, z), width, height);
        Add(shrines, "Stone", stone, Stone.Walls);
        Add(shrines, "Lights", lights, Stone.Lights);
    }

    static void Causeway(SceneObject causeway)
    {
        // In stretches, so that each gets the light of its own lamps.
        const float Stretch = 6.25f;
        for (var start = Start; start < End - 0.01f; start += Stretch)
        {
            var end = MathF.Min(End, start + Stretch);
            var shape = new Shape();
            shape.Paint(paving);
            shape.Face(new(-HalfWidth, 0, start), new(-HalfWidth, 0, end), new(HalfWidth, 0, end), new(HalfWidth, 0, start), Vector3.Up);
            foreach (var side in (float[])[-1, 1])
            {
                // The kerb is open where the steps go down.
                var open = side > 0 && start < GhatEnd && end > GhatStart;
                var kerbs = open ? [(start, MathF.Max(start, GhatStart)), (MathF.Min(end, GhatEnd), end)] : new[] { (start, end) };
                foreach (var (from, to) in kerbs)
                {
                    if (to - from < 0.05f) continue;
                    shape.Block(new(MathF.Min(side * HalfWidth, side * (HalfWidth - 0.7f)), 0, from), new(MathF.Max(side * HalfWidth, side * (HalfWidth - 0.7f)), 0.26f, to));
                }
                shape.Face(new(side * HalfWidth, -2.5f, start), new(side * HalfWidth, 0, start), new(side * HalfWidth, 0, end), new(side * HalfWidth, -2.5f, end), new(side, 0, 0));
            }
            if (start == Start) shape.Face(new(-HalfWidth, -2.5f, start), new(-HalfWidth, 0, start), new(HalfWidth, 0, start), new(HalfWidth, -2.5f, start), Vector3.Back);
            Add(causeway, $"Stretch {start:0}", shape, Stone.Floor, 4);
        }

        // Stairs up to the temple's terraces.
        var stairs = new Shape();
        stairs.Paint(paving);
        const float Terrace1 = 1.2f * TempleSize, Terrace2 = 2 * TempleSize;
        const float Front1 = TempleAt - 11.5f * TempleSize, Front2 = TempleAt - 9.8f * TempleSize;
        const int Steps1 = 8, Steps2 = 5;
        const float Depth = 0.36f;
        stairs.Face(new(-HalfWidth, 0, End), new(-HalfWidth, 0, Front1), new(HalfWidth, 0, Front1), new(HalfWidth, 0, End), Vector3.Up);
        stairs.Steps(new(0, 0, Front1 - Steps1 * Depth), 6, Terrace1 / Steps1, Depth, Steps1);
        stairs.Steps(new(0, Terrace1, Front2 - Steps2 * Depth), 5, (Terrace2 - Terrace1) / Steps2, Depth, Steps2);
        foreach (var side in (float[])[-1, 1])
        {
            stairs.Block(new(side * 3.3f - 0.3f, 0, Front1 - Steps1 * Depth), new(side * 3.3f + 0.3f, Terrace1 + 0.35f, Front1));
            stairs.Block(new(side * 2.8f - 0.3f, Terrace1, Front2 - Steps2 * Depth), new(side * 2.8f + 0.3f, Terrace2 + 0.35f, Front2));
        }
        // Steps down into the lake.
        var ghat = new Shape();
        ghat.Paint(paving);
        ghat.Within(Matrix.From(new(HalfWidth + GhatSteps * GhatDepth, -GhatSteps * GhatRise, (GhatStart + GhatEnd) / 2), Quaternion.FromAngles(0, -90, 0), Vector3.One),
            () => ghat.Steps(Vector3.Zero, GhatEnd - GhatStart, GhatRise, GhatDepth, GhatSteps));
        Add(causeway, "Stairs", stairs, Stone.Floor, 4).Add<MeshCollider>(solid => solid.Set(stairs.ToMesh("Stairs")));
        Add(causeway, "Ghat", ghat, Stone.Floor, 4).Add<MeshCollider>(solid => solid.Set(ghat.ToMesh("Ghat")));

        void Solid(Vector3 min, Vector3 max) => causeway.Child("Solid").Add<BoxCollider>(box => (box.Centre, box.Size) = ((min + max) / 2, max - min));
        Solid(new(-HalfWidth, -3, Start), new(HalfWidth, 0, TempleAt - 11));
        foreach (var side in (float[])[-1, 1])
            foreach (var (from, to) in side > 0 ? [(Start, GhatStart), (GhatEnd, End)] : new[] { (Start, End) })
                Solid(new(MathF.Min(side * HalfWidth, side * (HalfWidth - 0.7f)), 0, from), new(MathF.Max(side * HalfWidth, side * (HalfWidth - 0.7f)), 0.26f, to));
        // Nobody falls into deep water: the lake holds walkers back where it would reach their hips. Rays and cameras pass.
        void Bar(Vector3 min, Vector3 max)
        {
            var bar = causeway.Child("Bar");
            bar.Layer = Layers.IgnoreRays;
            bar.Add<BoxCollider>(box => (box.Centre, box.Size) = ((min + max) / 2, max - min));
        }
        var edge = HalfWidth + GhatSteps * GhatDepth;
        Bar(new(edge - 0.2f, -3, GhatStart - 1), new(edge + 0.4f, 3, GhatEnd + 1));
        foreach (var z in (float[])[GhatStart, GhatEnd]) Bar(new(HalfWidth, -3, z - 0.2f), new(edge, 3, z + 0.2f));
        Bar(new(-HalfWidth - 0.5f, -3, Start), new(-HalfWidth, 3, End + 1));
        Bar(new(HalfWidth, -3, Start), new(HalfWidth + 0.5f, 3, GhatStart));
        Bar(new(HalfWidth, -3, GhatEnd), new(HalfWidth + 0.5f, 3, End + 1));
        Bar(new(-HalfWidth, -3, Start - 0.5f), new(HalfWidth, 3, Start));
        const float Wide = 11.5f * TempleSize, High = 6;
        Bar(new(-Wide - 0.5f, -3, TempleAt + Wide), new(Wide + 0.5f, High, TempleAt + Wide + 0.5f));
        foreach (var side in (float[])[-1, 1])
        {
            Bar(new(side * (Wide + 0.25f) - 0.25f, -3, TempleAt - Wide), new(side * (Wide + 0.25f) + 0.25f, High, TempleAt + Wide));
            Bar(new(MathF.Min(side * HalfWidth, side * Wide), -3, TempleAt - Wide - 0.5f), new(MathF.Max(side * HalfWidth, side * Wide), High, TempleAt - Wide));
        }
    }

    const float GhatStart = 8, GhatEnd = 14, GhatRise = 0.16f, GhatDepth = 0.4f;
    const int GhatSteps = 9;

    static SceneObject Add(SceneObject parent, string name, Shape shape, Material material, float texture = 5)
    {
        var thing = parent.Child(name);
        thing.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (shape.ToMesh(name).Textured(texture), material));
        return thing;
    }
}
