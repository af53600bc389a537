/*
 * Raises a wall along a line of corners, and a gate to go with it. Raise puts down one Stretch for
 * each pair of neighbouring corners and a Bastion where two stretches meet; the two ends of the
 * line stay bare. Stretch builds along its own +Z, and Raise turns it into place. Gate is a
 * template of its own, 2 * HalfGate = 10 wide, and Raise does not place it.
 */
namespace Diya.Art;

/// <summary>Walls with battlements, a bastion at each corner, and the gate that stands between two of their ends.</summary>
static class Ramparts
{
    /// <summary>The gate fills a gap of twice this.</summary>
    const float HalfGate = 5;
    const float HalfThick = 0.6f, Footing = -2;

    static readonly Colour stone = new(0.66f, 0.53f, 0.47f);

    public static void Raise(SceneObject wall, Vector3[] corners, float height)
    {
        for (var i = 1; i < corners.Length; i++)
        {
            // Only the level part of the way counts: a stretch keeps the height of its first
            // corner. A leg of (10, 0, 0) gives a turn of 90 degrees, which points +Z along +X.
            // Fewer than two corners build nothing.
            var leg = (corners[i] - corners[i - 1]).Flat;
            TempleTown.Put(wall, $"Stretch {i}", corners[i - 1], MathF.Atan2(leg.X, leg.Z) * Maths.Degrees, place =>
                Stretch(place, leg.Length, height));
            // Four corners give three stretches but two bastions, since the last corner gets none.
            if (i + 1 < corners.Length) TempleTown.Put(wall, $"Bastion {i}", corners[i], 0, place => Bastion(place, height + 1.2f));
        }
    }

    static void Stretch(SceneObject stretch, float length, float height)
    {
        const float Merlon = 1.5f;
        Vector3 min = new(-HalfThick, Footing, 0), max = new(HalfThick, height, length);
        stretch.Solid(min, max);
        Works.Raise(stretch, stone, (0, works =>
        {
            // The wall stops 0.6 short and goes without a top, because the carved band covers it
            // up to the full height.
            works.Walls.Block(min, max - Vector3.Up * 0.6f, top: false);
            works.Carved.Block(new(-HalfThick - 0.12f, height - 0.6f, 0), new(HalfThick + 0.12f, height, length), bottom: true);
            // A step of 2.25 leaves gaps of 0.75, and a merlon is set only if it ends before the
            // wall does. A length of 10 gets four, at 0.4, 2.65, 4.9 and 7.15; one at 9.4 would
            // stick out.
            for (var z = 0.4f; z + Merlon < length; z += Merlon * 1.5f)
                works.Walls.Block(new(-0.3f, height, z), new(0.3f, height + 0.6f, z + Merlon));
        }));
        GivesWay.Past(stretch, stretch.Child("Form 0"), (min, max));
    }

    static void Bastion(SceneObject bastion, float height)
    {
        // Wider than the wall's 0.6, so that it covers the joint where two stretches meet at an
        // angle.
        const float Half = 1.7f;
        bastion.Solid(new(-Half, Footing, -Half), new(Half, height, Half));
        Works.Raise(bastion, stone, (0, works =>
        {
            works.Walls.Block(new(-Half, Footing, -Half), new(Half, height, Half), top: false);
            works.Carved.Block(new(-Half - 0.2f, height, -Half - 0.2f), new(Half + 0.2f, height + 0.5f, Half + 0.2f), bottom: true);
            works.Kiosk(Vector3.Up * (height + 0.5f), 1.35f, 3.4f);
            works.AllRound(4, () => works.Niche(new(0, height - 1.6f, -Half - 0.02f), 0.25f, 0.9f));
        }));
        GivesWay.Past(bastion, bastion.Child("Form 0"), (new(-Half, Footing, -Half), new(Half, height, Half)));
    }

    /// <summary>The way through it runs along Z.</summary>
    [Template("Places/Gate")]
    static void Gate(SceneObject gate)
    {
        const float Opening = 2.5f, Top = 7.4f, Deep = 0.9f;
        var arch = new CuspedArch(Opening, Spring: 3.2f, HalfWall: HalfGate, Top, Deep);
        Works.Raise(gate.Child("Arch"), stone, (0, works =>
        {
            arch.Build(works.Walls, 0);
            works.Walls.Block(new(-HalfGate - 0.4f, Top, -Deep - 0.4f), new(HalfGate + 0.4f, Top + 0.3f, Deep + 0.4f), bottom: true);
            works.Carved.Block(new(-HalfGate, Top + 0.3f, -Deep), new(HalfGate, Top + 1.2f, Deep));
            foreach (var x in (float[])[-3.9f, 0, 3.9f]) works.Kiosk(new(x, Top + 1.2f, 0), x == 0 ? 1 : 0.8f, x == 0 ? 3.2f : 2.3f);
            works.AllRound(2, () =>
            {
                arch.Line(works.Gilt, 0, 0.14f);
                foreach (var x in (float[])[-3.9f, 3.9f])
                    foreach (var y in (float[])[2.2f, 5]) works.Niche(new(x, y, -Deep - 0.02f), 0.28f, 1.1f);
            });
        }));
        (Vector3 Min, Vector3 Max) left = (new(-HalfGate, Footing, -Deep), new(-Opening, Top, Deep)),
            right = (new(Opening, Footing, -Deep), new(HalfGate, Top, Deep));
        // The first box spans the whole gate, opening included; the other two are the piers, which
        // are also all that is solid.
        GivesWay.PastArch(gate, gate.Child("Arch"), (left.Min, right.Max), left, right);
        gate.Solid(left.Min, left.Max);
        gate.Solid(right.Min, right.Max);
        // Side sets both X and Z, so one lamp stands before each face, at opposite corners of the
        // way.
        foreach (var side in (float[])[-1, 1])
            TempleTown.Put(gate, $"Lamp {side}", new(side * 3.3f, 0, side * 2.4f), 0, static lamp => Lamps.Standing(lamp));
    }
}
