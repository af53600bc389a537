/*
 * Builds the meshes of one cavern around its middle at the origin, with the floor at height 0,
 * from the wall, radius and light that CavernForm gives. Each public method appends one piece to
 * the Shape it gets; upright stones go through Dripstone and flat ground through Disc. Paint comes
 * before the facets it colours, and LightAt tints a piece once its corners are there; only the
 * paving and the lights go without it. The dice have fixed seeds, so a piece comes out alike each
 * time, but one more draw changes all that follow it.
 */
using static Diya.Art.CavernForm;

namespace Diya.Art;

/// <summary>The meshes of the cavern. Its light is painted into their corners, so that a floor which fills the screen needs no lamp.</summary>
static class CavernModels
{
    /// <summary>In metres; the floor goes on below the wall, for a camera behind whoever stands there.</summary>
    const float MetresOfRock = 9, PavedRadius = 5.2f, BeyondTheWall = 15;
    /// <summary>
    /// Caverns makes one model for each number below this. It also cuts the wall into equal slots,
    /// so another count moves all the stones.
    /// </summary>
    public const int StonesByTheWall = 40;

    /// <summary>Wall and roof, which also stop people and cameras.</summary>
    public static void Vault(Shape shape)
    {
        const int Around = 56, Rings = 9;
        var dice = new Random(3);
        // Each ring is turned half a corner against the one below, which makes the facets lean
        // both ways. The power crowds rings near the floor: ring 1 of 9 lies at 0.06 of the way up
        // instead of 0.11. Corners run past a full turn without wrapping, so the seam closes only
        // while OnWall repeats after 1.
        Vector3 At(int corner, int ring) => OnWall((corner + ring * 0.5f) / Around, MathF.Pow((float)ring / Rings, 1.3f));
        for (var ring = 0; ring < Rings; ring++)
            for (var corner = 0; corner < Around; corner++)
            {
                Face(At(corner, ring), At(corner + 1, ring), At(corner, ring + 1));
                Face(At(corner + 1, ring), At(corner + 1, ring + 1), At(corner, ring + 1));
            }
        shape.Tint(0, LightAt);

        // The point named as inside lies behind the rock, twice as far out as the corner, so the
        // facets look into the cavern.
        void Face(Vector3 a, Vector3 b, Vector3 c) => Shade(shape, dice).Facet(inside: a * 2, a, b, c, MetresOfRock);
    }

    public static void Floor(Shape shape)
    {
        shape.Paint(Colour.White);
        // The light lives in the corners alone, so the 22 rings decide how fine its patches can
        // be.
        Disc(shape, around: 48, rings: 22, static turn => Radius(turn) + BeyondTheWall, height: 0, MetresOfRock);
        shape.Tint(0, static place =>
            (LightAt(place) * (0.7f + 0.6f * Noise.At(place.X / 110 + 0.5f, place.Z / 110 + 0.5f, 12, 2, 8))).WithAlpha(1));
    }

    /// <summary>The slabs under the vein stone.</summary>
    public static void Paving(Shape shape)
    {
        shape.Paint(new Colour(0.72f, 0.69f, 0.62f));
        // Two centimetres above the floor, or the two surfaces would flicker through each other.
        Disc(shape, around: 32, rings: 1, static _ => PavedRadius, height: 0.02f, metresOfPicture: 5);
    }

    /// <summary>A column from floor to roof.</summary>
    public static void Column(Shape shape, Vector3 place, float radius)
    {
        // The seed comes from the radius, so columns of equal radius are equally rough. A radius
        // of 2 gives a foot 3 wide from the axis, a waist of 1.1 at 9 metres and a head of 4.8 at
        // 21, the height that Caverns.Standing repeats as Top.
        Dripstone(shape, new((int)(radius * 10)), place, (-0.2f, radius * 1.5f), (1.6f, radius), (5, radius * 0.66f),
            (9, radius * 0.55f), (13, radius * 0.9f), (21, radius * 2.4f));
        shape.Tint(0, LightAt);
    }

    /// <summary>A dripstone or a boulder by the wall. Whoever walks along that is behind it.</summary>
    public static void StoneByTheWall(Shape shape, int number)
    {
        var dice = new Random(100 + number);
        // Each number keeps to its own fortieth of the circle: number 10 lands between 0.25 and
        // 0.275 of a turn.
        var turn = (number + dice.NextSingle()) / StonesByTheWall;
        var tall = dice.Between(1.6f, 5);
        var foot = Greenery.Heading(turn) * (Radius(turn) - dice.Between(0, 0.8f));
        if (number % 2 == 0) Dripstone(shape, dice, foot, (-0.2f, tall * 0.3f), (tall * 0.5f, tall * 0.13f), (tall * 1.2f, 0));
        else OreRocks.Lump(shape, dice, foot, new Vector3(1, 0.8f, 1) * (tall * 0.42f), around: 6, rings: 4, Colour.White * 0.8f);
        shape.Tint(0, LightAt);
    }

    /// <summary>Dripstones above, and gravel.</summary>
    public static void Stones(Shape shape)
    {
        var dice = new Random(4);
        for (var i = 0; i < 46; i++)
        {
            var hanging = OnWall(dice.NextSingle(), dice.Between(0.3f, 0.8f));
            var length = dice.Between(3, 7.5f);
            // From the tip up. A length of 5 puts the tip 5 metres below the rock, and the open
            // root, 1.2 in radius, 1.5 metres up inside it.
            Dripstone(shape, dice, hanging, (-length, 0), (-length * 0.45f, length * 0.08f), (1.5f, length * 0.24f));
        }
        for (var i = 0; i < 90; i++)
        {
            var place = Greenery.Heading(dice.NextSingle()) * dice.Between(PavedRadius + 2, 33);
            OreRocks.Lump(shape, dice, place, new Vector3(1, 0.45f, 0.8f) * dice.Between(0.12f, 0.36f), around: 5, rings: 2, Colour.White * 0.7f);
        }
        shape.Tint(0, LightAt);
    }

    /// <summary>The lights of a cavern: crystals in the wall, glow-worms on the roof, and the gilt rings in the paving.</summary>
    public static void Lights(Shape shape)
    {
        var dice = new Random(5);
        foreach (var (place, colour) in Glimmers)
            for (var i = 0; i < 6; i++)
            {
                // Crystals lean from the wall towards the middle, more often up than down. Each
                // starts a metre behind its place, so that its root stays in the rock.
                var way = (-place.Flat.Normalised + new Vector3(dice.Between(-1, 1), dice.Between(-0.3f, 1.2f), dice.Between(-1, 1))).Normalised;
                var length = dice.Between(2.2f, 5);
                shape.Prism(place - way, place + way * length, length * 0.13f, light => shape.Paint((colour * (light * 0.8f)).WithAlpha(1)));
            }
        shape.Paint(Colour.Parse("#9FE8E0"));
        for (var i = 0; i < 260; i++)
        {
            // Drawn in by 7 percent, to hang in front of the rock and not within it.
            var worm = OnWall(dice.NextSingle(), dice.Between(0.22f, 0.85f)) * 0.93f;
            var size = dice.Between(0.06f, 0.13f);
            // Level and square to the way from the middle, so the little triangle faces whoever
            // stands there. It would vanish for a worm straight above the middle.
            var side = Vector3.Cross(worm, Vector3.Up).Normalised * size;
            shape.Facet(inside: worm * 2, worm - side, worm + side, worm + Vector3.Down * (2 * size));
        }
        shape.Paint(Colour.Parse("#A8823E"));
        // Flat bands a little above the paving, which lies at 0.02; the first runs from 5.2 in to
        // 5.06.
        foreach (var (radius, width) in ((float, float)[])[(PavedRadius, 0.14f), (PavedRadius - 0.4f, 0.05f), (1.7f, 0.07f)])
            shape.Lathe(Vector3.Zero, 40, (0.035f, radius), (0.04f, radius - width));
    }

    static Shape Shade(Shape shape, Random dice) => shape.Paint((Colour.White * dice.Between(0.75f, 1.1f)).WithAlpha(1));

    /// <summary>Rough and upright, by heights and widths from below.</summary>
    static void Dripstone(Shape shape, Random dice, Vector3 foot, params (float Height, float Radius)[] profile)
    {
        var around = profile.Length > 3 ? 8 : 5;
        // The arrays hold each random width fast, so that facets sharing a corner meet without
        // gaps.
        var rings = Array.ConvertAll(profile, ring => Enumerable.Range(0, around)
            .Select(corner =>
                foot + Vector3.Up * ring.Height + Greenery.Heading((float)corner / around) * (ring.Radius * dice.Between(0.8f, 1.15f)))
            .ToArray());
        // Each ring is joined to the next, so six heights give five bands. Nothing closes the
        // ends: a profile has to bury them in rock or floor, or narrow to 0.
        foreach (var (below, above) in rings.Zip(rings.Skip(1)))
            for (var corner = 0; corner < around; corner++)
            {
                var next = (corner + 1) % around;
                var axis = foot with { Y = (below[0].Y + above[0].Y) / 2 };
                Shade(shape, dice).Facet(axis, below[corner], below[next], above[corner], MetresOfRock);
                Shade(shape, dice).Facet(axis, below[next], above[next], above[corner], MetresOfRock);
            }
    }

    static void Disc(Shape shape, int around, int rings, Func<float, float> radius, float height, float metresOfPicture)
    {
        var first = shape.Corners.Count;
        for (var ring = 0; ring <= rings; ring++)
            for (var corner = 0; corner < around; corner++)
            {
                // Ring 0 puts all its corners in the middle, so the innermost squares shrink to
                // triangles.
                var place = Greenery.Heading((float)corner / around) * (radius((float)corner / around) * ring / rings);
                shape.Add(place with { Y = height }, Vector3.Up, new Vector2(place.X, place.Z) / metresOfPicture);
            }
        // Counts from the corners already in the shape, and leads the last corner of a ring back
        // to its first.
        int At(int ring, int corner) => first + ring * around + corner % around;
        for (var ring = 0; ring < rings; ring++)
            for (var corner = 0; corner < around; corner++)
                shape.Square(At(ring, corner), At(ring, corner + 1), At(ring + 1, corner + 1), At(ring + 1, corner));
    }
}
