/*
 * Builds the village's houses, market stalls, forge and tent. Each place sets up three things by
 * hand: solid boxes that stop walkers, the look that Works.Raise draws, and the boxes by which
 * GivesWay hides that look when it covers the player. They share numbers but do not follow each
 * other, so a change of size has to reach all three. What must vanish by itself, such as a porch
 * or the forge's roof, is a child of its own, while the solids stay on the root.
 */
namespace Diya.Art;

/// <summary>Where villagers live and trade. Each looks to +Z.</summary>
static class Houses
{
    static readonly Colour stone = new(0.62f, 0.54f, 0.50f), tiles = new(0.86f, 0.42f, 0.28f), wood = new(0.30f, 0.20f, 0.14f);

    /// <summary>
    /// Width and depth are halves: this one is 6.4 by 5 metres, and 3 high to the eaves.
    /// </summary>
    [Template("Places/Cottage")]
    static void Cottage(SceneObject house) => House(house, new(3.2f, 3, 2.5f), new(1.2f, 1.08f, 0.88f));

    [Template("Places/BlueHouse")]
    static void BlueHouse(SceneObject house) => House(house, new(2.8f, 5.6f, 2.6f), new(0.62f, 0.80f, 1.12f));

    [Template("Places/OchreHouse")]
    static void OchreHouse(SceneObject house) => House(house, new(3.8f, 5.4f, 2.8f), new(1.2f, 0.88f, 0.52f));

    /// <param name="size">Half its width, its height to the eaves, and half its depth.</param>
    static void House(SceneObject house, Vector3 size, Colour wash)
    {
        const float Storey = 2.7f, Porch = 1.6f;
        // Only the body is solid. The plinth, 0.12 wider, and the poles of the porch stop nobody.
        house.Solid(new(-size.X, -1, -size.Z), size);
        Works.Raise(house, stone, (0, works =>
        {
            // It reaches a metre down, so that no gap opens under the house on uneven ground.
            works.Walls.Block(new(-size.X - 0.12f, -1, -size.Z - 0.12f), new(size.X + 0.12f, 0.5f, size.Z + 0.12f));
            works.Walls.Paint(wash).Block(new(-size.X, 0.5f, -size.Z), size, top: false);
            works.Walls.Paint(tiles);
            Roof(works.Walls, Vector3.Up * size.Y, size.X + 0.7f, size.Z + 0.7f, 1.9f);
            // The door stands 0.16 out, as at less than the plinth's 0.12 its foot would be
            // buried.
            works.Plain.Paint(wood).Block(new(-0.6f, 0, size.Z), new(0.6f, 2.15f, size.Z + 0.16f));
            // One row of windows for each storey, while a metre is left below the eaves. At height
            // 3 only 1.15 fits; at 5.6 both 1.15 and 3.85 do, and 6.55 does not.
            for (var y = 1.15f; y < size.Y - 1; y += Storey)
                works.AllRound(2, () =>
                {
                    foreach (var x in (float[])[-0.58f, 0.58f]) Window(works, new(x * size.X, y, -size.Z));
                    // After a quarter turn the side wall lies towards -Z, so its distance is
                    // size.X. With AllRound's half turn each row has four windows front and back
                    // and two at the sides.
                    works.Turned(90, () => Window(works, new(0, y, -size.X)));
                });
        }));
        var porch = house.Child("Porch");
        Works.Raise(porch, stone, (0, works =>
        {
            Awning(works.Walls.Paint(tiles), new(-size.X, Storey + 0.2f, size.Z), new(size.X, Storey - 0.35f, size.Z + Porch));
            // The awning is about 2.42 high over the middle of a pole, so one of 2.4 ends right
            // beneath it.
            foreach (var side in (float[])[-1, 1]) Pole(works, new(side * (size.X - 0.2f), 0, size.Z + Porch - 0.2f), Storey - 0.3f);
        }));
        var look = house.Child("Form 0");
        (Vector3 Min, Vector3 Max) walls = (new(-size.X, -1, -size.Z), size + Vector3.Up);
        (Vector3 Min, Vector3 Max) awning = (new(-size.X, Storey - 0.35f, size.Z), new(size.X, Storey + 0.2f, size.Z + Porch));
        GivesWay.Past(house, look, walls);
        // Whoever stands before the door is behind the awning alone.
        GivesWay.Past(house, porch, walls, awning);
        // The eaves hide nobody. Without the house its porch would hang in the air.
        foreach (var part in new[] { look, porch })
            TooClose.Watch(part, new(Vector3.Up * (size.Y + 0.1f), new(2 * size.X + 1.4f, 0.5f, 2 * size.Z + 1.4f)));
    }

    /// <summary>
    /// The sill is the middle of the window's lower edge, on a wall that looks to -Z. Callers turn
    /// the frame for the other sides.
    /// </summary>
    static void Window(Works works, Vector3 sill)
    {
        works.Plain.Block(sill + new Vector3(-0.42f, -0.1f, -0.14f), sill + new Vector3(0.42f, 0, 0), bottom: true);
        works.Niche(sill + Vector3.Back * 0.02f, 0.3f, 1.05f);
    }

    /// <summary>Four slopes up to a ridge along X.</summary>
    static void Roof(Shape shape, Vector3 at, float halfWidth, float halfDepth, float rise)
    {
        // With the ridge shorter by the half depth, all four slopes are equally steep: 3.9 - 3.2 =
        // 0.7 for the cottage. A roof as deep as it is wide, or deeper, keeps a tiny ridge of
        // 0.05.
        var ridge = MathF.Max(0.05f, halfWidth - halfDepth);
        Vector3 Eave(float x, float z) => at + new Vector3(x * halfWidth, 0, z * halfDepth);
        Vector3 Ridge(float x) => at + new Vector3(x * ridge, rise, 0);
        foreach (var side in (float[])[-1, 1])
        {
            shape.Face(Eave(-1, side), Ridge(-1), Ridge(1), Eave(1, side), Vector3.Up);
            // The ends are triangles: Face takes four corners, so the ridge's end is given twice.
            shape.Face(Eave(side, -1), Ridge(side), Ridge(side), Eave(side, 1), Vector3.Up);
        }
        // The slab under the eaves is seen from below, and the slopes cover its top.
        shape.Block(Eave(-1, -1) + Vector3.Down * 0.14f, Eave(1, 1), top: false, bottom: true);
    }

    /// <summary>A sheet that slopes down towards +Z and shows from both sides.</summary>
    static void Awning(Shape shape, Vector3 high, Vector3 low)
    {
        foreach (var side in (Vector3[])[Vector3.Up, Vector3.Down]) shape.Face(high, high with { X = low.X }, low, low with { X = high.X }, side);
    }

    /// <summary>
    /// The foot goes 0.3 into the ground and the top is left open, so something has to cover it.
    /// </summary>
    static void Pole(Works works, Vector3 foot, float height, float half = 0.07f) =>
        works.Plain.Paint(wood).Block(foot - new Vector3(half, 0.3f, half), foot + new Vector3(half, height, half), top: false);

    [Template("Places/RedStall")]
    static void RedStall(SceneObject stall) => Stall(stall, new(0.58f, 0.14f, 0.16f));

    [Template("Places/GreenStall")]
    static void GreenStall(SceneObject stall) => Stall(stall, new(0.13f, 0.42f, 0.40f));

    /// <summary>A counter with heaps of spice under a striped cloth.</summary>
    static void Stall(SceneObject stall, Colour dye)
    {
        const float Half = 1.6f;
        // Only the counter is solid, not the poles or the cloth.
        stall.Solid(new(-Half, 0, -0.9f), new(Half, 0.85f, 0.6f));
        var look = stall.Child("Look");
        Works.Raise(look, stone, (0, works =>
        {
            works.Plain.Paint(wood * 1.4f).Block(new(-Half, 0, -0.9f), new(Half, 0.85f, 0.6f));
            // The heights follow the cloth's slope, which is about 2.85 high at the back poles and
            // 2.51 at the front ones.
            foreach (var x in (float[])[-Half, Half])
                foreach (var (z, height) in new[] { (-0.9f, 2.85f), (0.6f, 2.5f) }) Pole(works, new(x, 0, z), height, 0.04f);
            Colour[] spices = [new(0.90f, 0.62f, 0.12f), new(0.70f, 0.18f, 0.10f), new(0.42f, 0.52f, 0.20f), new(0.82f, 0.40f, 0.14f)];
            // The heaps stand at -1.15 to 0.83, which leaves the right end of the counter to the
            // lantern.
            for (var i = 0; i < spices.Length; i++)
                works.Plain.Paint(spices[i]).Lathe(new Vector3(-1.15f + i * 0.66f, 0.85f, 0.2f), 7, (0, 0.28f), (0.2f, 0.12f), (0.3f, 0));
            Stripes(works, dye, Half + 0.2f);
        }));
        // The lantern hangs on the look, and not on the stall, to vanish with it.
        Lamps.Lantern(look.Child("Lantern"), new(1.4f, 0.96f, 0.4f));
        // All of it goes at once: without their cloth the poles would end in the air.
        GivesWay.Past(stall, look, (new(-Half - 0.2f, 0, -1.1f), new(Half + 0.2f, 2.9f, 1.3f)));
    }

    static void Stripes(Works works, Colour dye, float half)
    {
        const int Count = 7;
        for (var i = 0; i < Count; i++)
        {
            // Without the cast, i / Count would be a whole number, 0 for every stripe. A stripe is
            // 3.6 / 7 = 0.51 wide here; as Count is odd, both outer ones have the dye.
            float left = Maths.Lerp(-half, half, (float)i / Count), right = left + 2 * half / Count;
            works.Plain.Paint(i % 2 == 0 ? dye : new Colour(0.86f, 0.76f, 0.58f));
            Awning(works.Plain, new(left, 2.9f, -1.1f), new(right, 2.35f, 1.3f));
            // The hem hangs almost straight down. The 0.02 in depth keeps it off the upright,
            // where Up and Down could not tell its two sides apart.
            Awning(works.Plain, new(left, 2.35f, 1.3f), new(right, 2.12f, 1.32f));
        }
    }

    /// <summary>An open shed over a hearth that never goes out.</summary>
    [Template("Places/Forge")]
    static void Forge(SceneObject forge)
    {
        const float Eaves = 3.1f;
        Vector3 min = new(-1.3f, 0, -2.2f), max = new(1.3f, 1.9f, -0.6f);
        (Vector3 Min, Vector3 Max) chimney = (new(-0.55f, max.Y, -2), new(0.55f, 6, -0.9f));
        forge.Solid(min, max);
        var hearth = forge.Child("Hearth");
        GivesWay.Past(forge, hearth, (min, max), chimney);
        Works.Raise(hearth, stone, (0, works =>
        {
            works.Walls.Block(min, max);
            works.Walls.Block(chimney.Min, chimney.Max);
            // The niche is made for a wall towards -Z. The half turn brings it from 0.58 to -0.58,
            // just before the hearth's front at -0.6.
            works.Turned(180, () => works.Niche(new(0, 0.45f, -max.Z - 0.02f), 0.6f, 1.05f));
        }));
        // The posts go with the roof: whoever stands beneath it is behind one of them as easily.
        var roof = forge.Child("Roof");
        Works.Raise(roof, stone, (0, static works =>
        {
            Roof(works.Walls.Paint(tiles), Vector3.Up * Eaves, 3.9f, 2.9f, 1.6f);
            foreach (var x in (float[])[-3.2f, 3.2f])
                foreach (var z in (float[])[-2.2f, 2.2f]) Pole(works, new(x, 0, z), Eaves, 0.12f);
        }));
        // The box holds the roof without its posts. It is 1.75 high, less than a wall's 2 metres,
        // so however long it is, it also gives way when right before the player.
        GivesWay.Past(forge, roof, (new(-3.9f, Eaves - 0.15f, -2.9f), new(3.9f, Eaves + 1.6f, 2.9f)));
        // The fire belongs to the forge and not to the hearth, so its light stays when the hearth
        // is hidden.
        var fire = forge.Child("Fire");
        fire.LocalPosition = new(0, 0.9f, 0);
        fire.Add<Light>(light =>
        {
            light.Colour = new(1, 0.45f, 0.15f);
            light.Intensity = 1.6f;
            light.Range = 9;
            light.Flicker = 0.12f;
        });
        fire.Add<Glow>(glow => (glow.Radius, glow.Intensity) = (2.2f, 0.5f));
    }

    [Template("Places/Tent")]
    static void Tent(SceneObject tent)
    {
        // The tent's radius. The three solid boxes below make a rough circle of it, with corners
        // 2.55 to 2.6 from the middle.
        const float Wide = 2.4f;
        (Vector3 Min, Vector3 Max) room = (new(-2, -1, -2), new(2, 2.5f, 2));
        // It is round.
        foreach (var (x, z) in new[] { (Wide, 1), (1.8f, 1.8f), (1, Wide) }) tent.Solid(new(-x, -1, -z), new(x, 2.5f, z));
        Works.Raise(tent, stone, (0, static works =>
        {
            works.Plain.Paint(new Colour(0.80f, 0.70f, 0.54f)).Lathe(Vector3.Zero, 12, (-0.5f, Wide + 0.1f), (1.9f, Wide));
            // The roof's rim starts at 1.7, below the top of the cloth at 1.9 and 0.2 farther out,
            // so the joint is hidden.
            works.Plain.Paint(new Colour(0.50f, 0.12f, 0.14f))
                .Lathe(Vector3.Zero, 12, (1.7f, Wide + 0.2f), (1.95f, Wide + 0.2f), (2.7f, 1.1f), (3.9f, 0));
            works.Gilt.Lathe(Vector3.Zero, 5, (3.7f, 0.05f), (4, 0.12f), (4.5f, 0));
            works.Turned(180, () => works.Niche(new(0, 0, -Wide - 0.12f), 0.45f, 1.7f));
        }));
        // The box is narrower than the cloth at its sides, 2 against 2.4, as its corners already
        // reach 2.83.
        GivesWay.Past(tent, tent.Child("Form 0"), room);
    }
}
