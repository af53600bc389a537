/*
 * Models weapons, a shield and wings by adding painted surfaces to a Shape. What is held has its
 * grip at the origin and its length along Y; Hilt or Shaft lays the handle, then the public method
 * adds guard or head, and Blade or a curved sheet makes what cuts. Paint stays in force until the
 * next is set, so the order of calls decides the material: Hilt and Shaft both end in gold, which
 * the guard or collar after them uses, and Steel has to come before a blade.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>How each piece of gear is made.</summary>
static partial class Weapons
{
    static void Steel(Shape shape, float shade = 1) => shape.Paint("_Color_Metal_Secondary", shade * 0.72f, Matter.Metal);
    static void Gold(Shape shape, float shade = 1) => shape.Paint("_Color_Metal_Primary", shade, Matter.Metal);
    static void Wood(Shape shape, float shade = 1) => shape.Paint("_Color_Leather_Tertiary", shade);
    static void Leather(Shape shape, float shade = 1) => shape.Paint("_Color_Leather_Primary", shade);

    /// <summary>Shades the next surface: a ground edge shines, and the metal behind it is darker.</summary>
    static void Ground(Shape shape, float sharp)
    {
        // Runs from 0.50 for sharp 0 to 1.12 for sharp 1. It replaces the Shade that was set
        // before and holds for the corners added after it.
        var shade = 0.50f + 0.62f * sharp;
        shape.Shade = new(shade, shade, shade);
    }

    /// <summary>A blade from its outline: height, half width and shift to the side. Two slopes meet in a ridge, and the edges are sharp.</summary>
    static void Blade(Shape shape, float thick, params (float Y, float Width, float Shift)[] outline)
    {
        // Four strips, one for each side of each face. They share no corners, so each keeps its
        // own normals and the ridge stays crisp.
        foreach (var face in new[] { 1, -1 })
            foreach (var side in new[] { 1, -1 })
            {
                // -1 means that there is no row below yet, so the first row only adds corners and
                // the second makes the first square.
                int edge = -1, ridge = -1;
                for (var i = 0; i < outline.Length; i++)
                {
                    var (y, width, shift) = outline[i];
                    // The true slope would be (thick, width); 2.2 leans the normal further aside,
                    // so the two slopes catch the light differently. For a thickness of 0.0065 and
                    // a width of 0.027 it leans 28 degrees instead of 14. The floor of 0.01 keeps
                    // a part of it facing forwards at the tip, where the width is 0.
                    var normal = new Vector3(side * thick * 2.2f, 0, face * MathF.Max(width, 0.01f)).Normalised;
                    var tip = i == outline.Length - 1;
                    Ground(shape, 1);
                    var nextEdge = shape.Add(new(shift + side * width, y, 0), normal);
                    Ground(shape, tip ? 1 : 0.15f * i / outline.Length);
                    // The last row is taken for the tip: its ridge drops to the plane of the
                    // edges. An outline therefore runs from the foot upwards and ends with width
                    // 0, where edge and ridge meet in one point.
                    var nextRidge = shape.Add(new(shift, y, tip ? 0 : face * thick), normal);
                    if (edge >= 0) shape.Square(edge, nextEdge, nextRidge, ridge);
                    edge = nextEdge;
                    ridge = nextRidge;
                }
            }
    }

    /// <summary>
    /// The handle reaches from -length to half of length above the origin, and the pommel hangs
    /// twice its own size below that: 0.129 down for the sword. The top is left open, so the guard
    /// has to cover it; the sword's cord ends at 0.0425 and its guard is centred on 0.046.
    /// </summary>
    static void Hilt(Shape shape, float length, float thick, float pommel)
    {
        Leather(shape);
        // Wound with cord, which the hand feels as rings.
        shape.Lathe(Vector3.Zero, 8, (-length, thick), (-length * 0.72f, thick * 1.14f), (-length * 0.45f, thick * 0.98f),
            (-length * 0.18f, thick * 1.12f), (length * 0.2f, thick * 0.96f), (length * 0.5f, thick * 1.05f));
        Gold(shape);
        shape.Lathe(new(0, -length, 0), 8, (-pommel * 2, 0), (-pommel * 1.6f, pommel * 0.5f), (-pommel * 0.9f, pommel),
            (-pommel * 0.2f, pommel * 0.72f), (0.004f, thick * 1.1f));
    }

    public static void Sword(Shape shape)
    {
        Hilt(shape, 0.085f, 0.014f, 0.022f);
        // A guard like an open lotus.
        shape.Tube(6, 0.8f, (new(-0.094f, 0.078f, 0), 0), (new(-0.078f, 0.066f, 0), 0.012f), (new(-0.030f, 0.048f, 0), 0.014f),
            (new(0, 0.046f, 0), 0.020f), (new(0.030f, 0.048f, 0), 0.014f), (new(0.078f, 0.066f, 0), 0.012f), (new(0.094f, 0.078f, 0), 0));
        Steel(shape);
        // The foot at 0.050 lies within the guard, which hides its open end.
        Blade(shape, 0.0065f, (0.050f, 0.024f, 0), (0.14f, 0.026f, 0), (0.50f, 0.027f, 0), (0.68f, 0.034f, 0), (0.78f, 0.027f, 0), (0.86f, 0, 0));
    }

    public static void GreatSword(Shape shape)
    {
        Hilt(shape, 0.17f, 0.017f, 0.028f);
        shape.Tube(6, 0.8f, (new(-0.155f, 0.135f, 0), 0), (new(-0.130f, 0.112f, 0), 0.015f), (new(-0.045f, 0.090f, 0), 0.018f),
            (new(0, 0.088f, 0), 0.026f), (new(0.045f, 0.090f, 0), 0.018f), (new(0.130f, 0.112f, 0), 0.015f), (new(0.155f, 0.135f, 0), 0));
        Steel(shape);
        Blade(shape, 0.0085f, (0.095f, 0.036f, 0), (0.22f, 0.036f, 0), (0.26f, 0.050f, 0), (0.32f, 0.040f, 0),
            (0.90f, 0.042f, 0), (1.14f, 0.050f, 0), (1.26f, 0.036f, 0), (1.38f, 0, 0));
    }

    public static void Dagger(Shape shape)
    {
        Hilt(shape, 0.060f, 0.012f, 0.016f);
        shape.Tube(6, 0.8f, (new(-0.046f, 0.036f, 0), 0), (new(-0.030f, 0.034f, 0), 0.010f), (new(0, 0.034f, 0), 0.015f),
            (new(0.030f, 0.034f, 0), 0.010f), (new(0.046f, 0.036f, 0), 0));
        Steel(shape);
        // Bent like a flame.
        Blade(shape, 0.005f, (0.038f, 0.019f, 0), (0.11f, 0.020f, 0.008f), (0.19f, 0.018f, -0.004f), (0.27f, 0.014f, 0.004f), (0.35f, 0, 0.010f));
    }

    /// <summary>
    /// Below has to be more than 0.10, or the rows of wood would run backwards past the leather
    /// grip. The wood has no closing row at the top, so a head goes over it: the axe's runs from
    /// 0.565 to 0.735 around a shaft that ends at 0.66.
    /// </summary>
    static void Shaft(Shape shape, float below, float above, float thick)
    {
        Wood(shape);
        shape.Lathe(Vector3.Zero, 7, (-below, thick * 0.9f), (-0.10f, thick), (above, thick));
        Leather(shape);
        shape.Lathe(Vector3.Zero, 7, (-0.10f, thick), (-0.085f, thick * 1.25f), (0.085f, thick * 1.25f), (0.10f, thick));
        Gold(shape);
        shape.Lathe(new(0, -below, 0), 7, (-0.055f, 0), (-0.040f, thick * 1.3f), (-0.012f, thick * 1.5f), (0.012f, thick));
    }

    public static void Axe(Shape shape)
    {
        Shaft(shape, 0.30f, 0.66f, 0.015f);
        shape.Lathe(new(0, 0.62f, 0), 8, (-0.055f, 0.016f), (-0.045f, 0.026f), (0.045f, 0.026f), (0.060f, 0.018f), (0.115f, 0));
        Steel(shape);
        // One broad crescent, and a smaller one that weighs against it.
        foreach (var (side, size) in new[] { (1f, 1f), (-1f, 0.62f) })
            foreach (var face in new[] { 1, -1 })
                shape.Sheet(8, 2, (u, v) =>
                {
                    // Sweeps about 60 degrees up and down from the middle of the blade.
                    var (sin, cos) = SinCos((u - 0.5f) * 2.1f);
                    var outwards = Maths.LerpUnclamped(0.016f, 0.155f + 0.030f * Abs(sin) * Abs(sin), v) * size;
                    // Squaring v keeps the blade narrow near the shaft and lets it widen late. At
                    // the edge of the large crescent the horns reach 0.130 above and below the
                    // middle.
                    var high = Maths.LerpUnclamped(0.034f, 0.150f, v * v) * size;
                    // The thickness falls to 0 at v = 1, where both faces meet in the edge.
                    // Swapping either side or face mirrors the sheet and swapping both restores
                    // it, hence the product that chooses inside.
                    return new(side * outwards * (0.55f + 0.45f * cos), 0.62f + sin * high, face * 0.0105f * (1 - v));
                }, inside: side * face < 0, paint: (u, v) => Ground(shape, v * v));
    }

    public static void Spear(Shape shape)
    {
        Shaft(shape, 1.07f, 0.98f, 0.0155f);
        shape.Lathe(new(0, 0.98f, 0), 8, (-0.05f, 0.017f), (-0.02f, 0.034f), (0.02f, 0.040f), (0.05f, 0.024f), (0.07f, 0.018f));
        Steel(shape);
        // A long leaf over a lying moon.
        Blade(shape, 0.010f, (1.04f, 0.018f, 0), (1.12f, 0.046f, 0), (1.26f, 0.054f, 0), (1.42f, 0.040f, 0), (1.56f, 0, 0));
        foreach (var face in new[] { 1, -1 })
            shape.Sheet(12, 1, (u, v) =>
            {
                var angle = (u - 0.5f) * 2.9f;
                var (sin, cos) = SinCos(angle);
                // The moon is broad in the middle, from 1.100 down to 1.002, and thins to almost
                // nothing at the horns, near 1.135. Max guards Pow against a negative cosine,
                // should the sweep ever pass a quarter turn to a side; now it stops at 1.45
                // radians.
                var inner = 0.118f - 0.068f * Pow(Max(0, cos), 0.7f) * (1 - v);
                return new(sin * Maths.LerpUnclamped(0.150f, 0.176f, v), 1.150f - cos * (inner + 0.030f * v), face * 0.008f * (1 - v) * cos);
            }, inside: face < 0, paint: (u, v) => Ground(shape, v));
    }

    public static void Staff(Shape shape)
    {
        Shaft(shape, 0.80f, 0.88f, 0.0165f);
        // Five petals hold a light.
        for (var petal = 0; petal < 5; petal++)
        {
            var turn = Quaternion.About(Vector3.Up, petal * 72);
            shape.Tube(4, 0.5f, (turn * new Vector3(0, 0.86f, 0.012f), 0.012f), (turn * new Vector3(0, 0.94f, 0.066f), 0.016f),
                (turn * new Vector3(0, 1.02f, 0.070f), 0.012f), (turn * new Vector3(0, 1.09f, 0.036f), 0));
        }
        shape.Lathe(new(0, 0.86f, 0), 8, (-0.05f, 0.018f), (-0.03f, 0.030f), (0, 0.026f), (0.02f, 0.034f), (0.04f, 0.018f));
        shape.Paint(new Colour(1, 0.72f, 0.36f), Matter.Glowing);
        // The light fills 0.939 to 1.031, where the petals bow out to 0.070 and leave room for its
        // 0.040.
        shape.Ball(new(0, 0.985f, 0), new(0.040f, 0.046f, 0.040f), 9, 5);
    }

    public static void Mace(Shape shape)
    {
        Shaft(shape, 0.26f, 0.50f, 0.015f);
        shape.Lathe(new(0, 0.56f, 0), 10, (-0.10f, 0.016f), (-0.075f, 0.045f), (-0.03f, 0.074f), (0.02f, 0.078f),
            (0.065f, 0.052f), (0.085f, 0.020f), (0.135f, 0));
        Steel(shape);
        for (var rib = 0; rib < 6; rib++)
        {
            var turn = Quaternion.About(Vector3.Up, rib * 60);
            // In the middle the ribs stand at 0.088, proud of the head, which is 0.078 at its
            // widest.
            shape.Tube(3, 0.5f, (turn * new Vector3(0, 0.475f, 0.050f), 0.006f), (turn * new Vector3(0, 0.555f, 0.088f), 0.014f),
                (turn * new Vector3(0, 0.630f, 0.052f), 0.004f));
        }
    }

    public static void Pickaxe(Shape shape)
    {
        Shaft(shape, 0.28f, 0.60f, 0.016f);
        Steel(shape);
        // The arm towards -X ends in a point; the other stops with a thickness of 0.010 and stays
        // blunt.
        shape.Tube(6, 0.8f, (new(-0.30f, 0.500f, 0), 0), (new(-0.20f, 0.565f, 0), 0.016f), (new(-0.06f, 0.600f, 0), 0.026f),
            (new(0.06f, 0.600f, 0), 0.026f), (new(0.20f, 0.565f, 0), 0.018f), (new(0.28f, 0.515f, 0), 0.010f));
    }

    public static void Bow(Shape shape)
    {
        // Held in the middle, belly towards the archer; the string runs along Y behind the hand.
        Vector3 Limb(float at)
        {
            var reach = Abs(at);
            // The limbs bend back with the square of the reach, until the sixth power turns the
            // ends forwards again from about 0.87. Rainbow writes out the same curve for its
            // bands, so a change here has to be made there too.
            return new(0.09f - 0.26f * reach * reach + 0.15f * Pow(reach, 6), at * 0.66f, 0);
        }
        Wood(shape, 1.5f);
        // Limb has its middle at X 0.09; taking that off puts the grip at the origin and the tips
        // at X -0.11.
        shape.Tube(6, 0.7f, [.. Enumerable.Range(0, 17)
            .Select(i => (i - 8) / 8f).Select(at => (Limb(at) - new Vector3(0.09f, 0, 0), 0.006f + 0.012f * (1 - Abs(at))))]);
        Leather(shape);
        shape.Lathe(Vector3.Zero, 7, (-0.065f, 0.018f), (-0.05f, 0.022f), (0.05f, 0.022f), (0.065f, 0.018f));
        Gold(shape);
        // The last point already counts the 0.09 in its -0.055, so the nock points 0.035 forwards
        // from the tip.
        foreach (var end in new[] { -1, 1 })
            shape.Tube(5, 1, (Limb(end * 0.93f) - new Vector3(0.09f, 0, 0), 0.009f), (Limb(end) - new Vector3(0.09f, 0, 0), 0.012f),
                (Limb(end) + new Vector3(-0.055f, end * 0.030f, 0), 0));
        shape.Paint(new Colour(0.86f, 0.82f, 0.72f));
        // Limb uses the distance from the middle, so both ends have the same X, about -0.12, and
        // the string runs straight along Y.
        shape.Tube(3, 1, (Limb(-0.97f) - new Vector3(0.09f, 0, 0), 0.0022f), (Limb(0.97f) - new Vector3(0.09f, 0, 0), 0.0022f));
    }

    public static void Shield(Shape shape)
    {
        // Carried on the fist, its face looking along -Z, away from the arm.
        Vector3 Face(float u, float v)
        {
            var (x, y) = SinCos(u * Tau);
            var radius = 0.30f * v;
            // A dome: the middle stands 0.075 ahead of the rim, which lies at Z 0, and leaves a
            // hollow for the fist.
            return new(x * radius, y * radius * 1.08f, -0.075f + 0.075f * v * v);
        }
        // It goes on below the boss, which is left out at a distance.
        shape.Paint("_Color_Primary", 0.9f);
        // Starting at 0.02 leaves a hole of 0.006 in the middle, under the boss, instead of a ring
        // of corners on one point.
        shape.Sheet(20, 3, (u, v) => Face(u, 0.02f + v * 0.86f), closed: true, inside: true);
        Gold(shape);
        // The rim starts where the painted face ends, at 0.88, and stands 0.010 proud there,
        // sinking to nothing at the outer edge.
        shape.Sheet(20, 1, (u, v) => Face(u, 0.88f + v * 0.12f) - new Vector3(0, 0, 0.010f * (1 - v)), closed: true, inside: true);
        // A sun of petals around the boss.
        for (var petal = 0; petal < 8; petal++)
        {
            var (x, y) = SinCos(petal * Tau / 8);
            shape.Tube(4, 0.4f, (new(x * 0.06f, y * 0.06f, -0.078f), 0.012f), (new(x * 0.13f, y * 0.13f, -0.070f), 0.020f),
                (new(x * 0.205f, y * 0.205f, -0.046f), 0));
        }
        shape.Ball(new(0, 0, -0.076f), new(0.072f, 0.072f, 0.034f), 12, 4);
        Leather(shape, 0.8f);
        // The lining lies 0.006 behind the face so that the two don't fall into one plane, and
        // without inside it is seen from the arm.
        shape.Sheet(14, 2, (u, v) => Face(u, v) + new Vector3(0, 0, 0.006f), closed: true);
        // The straight part of the handle passes through the origin, where the fist closes.
        shape.Tube(5, 1, (new(0, -0.10f, -0.04f), 0.010f), (new(0, -0.05f, 0), 0.012f), (new(0, 0.05f, 0), 0.012f), (new(0, 0.10f, -0.04f), 0.010f));
    }

    /// <summary>Two wings of three rows of feathers, half spread.</summary>
    public static void Wings(Shape shape)
    {
        shape.Mirror(() =>
        {
            Gold(shape);
            // The arm rises to about 0.57 near three fifths of its length and sinks to 0.43 at the
            // tip, while it draws back behind the wearer.
            Vector3 Arm(float at) => new(0.05f + 0.62f * at, 0.10f + 0.62f * Sin(at * 2.2f) * (1 - 0.35f * at), -0.05f - 0.16f * at);
            shape.Tube(6, 0.8f, [.. Enumerable.Range(0, 7).Select(i => (Arm(i / 6f), 0.034f - 0.025f * i / 6f))]);
            // Here rows is the number of feathers in a row. Shorter rows are lighter and lie
            // further along +Z, over the longer ones.
            foreach (var (rows, length, shade, off) in new[] { (11, 0.86f, 0.78f, 0f), (9, 0.50f, 0.92f, 0.012f), (8, 0.27f, 1.06f, 0.022f) })
            {
                shape.Paint("_Color_Metal_Secondary", shade);
                for (var i = 0; i < rows; i++)
                {
                    var at = (i + 0.6f) / rows;
                    // Feathers fan out from the back towards the tip.
                    var way = Quaternion.About(Vector3.Forward, -34 + 92 * at * at) * Vector3.Down;
                    // The lean backwards makes the vector longer, so it is normalised again;
                    // otherwise the feathers would outgrow their length.
                    way = (way + new Vector3(0, 0, -0.16f)).Normalised;
                    // In the longest row this gives about 0.44 next to the back, 0.95 at two
                    // thirds of the arm and 0.89 at the tip.
                    var feather = length * (0.55f + 0.6f * Sin(at * 2.4f)) * (0.8f + 0.25f * at);
                    var from = Arm(at) + new Vector3(0, 0, off);
                    shape.Tube(4, 0.10f, (from, 0.030f), (from + way * feather * 0.40f, 0.068f), (from + way * feather * 0.80f, 0.058f),
                        (from + way * feather, 0));
                }
            }
        }, static bone => bone);
    }
}
