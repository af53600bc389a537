/*
 * Builds armour by adding surfaces to a Shape: plates over the hips, gauntlets and a helm. Plates
 * and Gauntlets take their measure from the wearer's Anatomy and the Detail asked for, while Helm
 * is drawn around its own origin and needs neither. The Shape carries its paint and its Follow
 * from one step to the next, so both are set before the surfaces they are meant for.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>Armour that no body is born with.</summary>
static class Harness
{
    /// <summary>Two rows of lappets over the hips, wide enough for any skirt below them.</summary>
    public static void Plates(Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        shape.Follow = body.Figure.Skirt;
        Vector3 Around(float u, float height, float off)
        {
            var (x, z) = SinCos(u * Tau);
            // Max keeps the base of Pow from going negative above 1.03, where a fractional power
            // would give NaN. Below that the plates flare: the lowest tips, at 0.779, stand about
            // 0.10 further out than the waist and its 0.030 of room.
            var wide = body.Waist(x, z) + 0.030f + 0.105f * Pow(Max(0, 1.03f - height) / 0.26f, 0.7f) + off;
            return new(x * wide, height, z * wide - 0.008f);
        }
        if (detail == Detail.Crowd)
        {
            shape.Paint("_Color_Metal_Dark", 1.1f, Matter.Metal);
            shape.Sheet(7, 1, (u, v) => Around(u, 0.80f + 0.22f * v, 0), closed: true);
            return;
        }
        const int Lappets = 10;
        for (var lappet = 0; lappet < Lappets; lappet++)
        {
            Lappet(lappet, top: 0.93f, length: 0.135f, off: -0.004f);
            // Half a step aside and 0.008 further out, this row covers the seams of the lower one.
            // Its tips end at 0.891, below the lower row's tops at 0.93.
            Lappet(lappet + 0.5f, top: 1.02f, length: 0.115f, off: 0.004f);
        }

        // A steel petal with a gilt tip.
        void Lappet(float middle, float top, float length, float off)
        {
            // Each call adds a new corner, so steel and gilt share none along their common line
            // and the paint changes sharply there.
            int Corner(float aside, float down)
            {
                var place = Around((middle + aside) / Lappets, top - length * down, off);
                return shape.Add(place, (place.Flat.Normalised + Vector3.Up * 0.4f).Normalised);
            }
            shape.Paint("_Color_Metal_Dark", 1.15f, Matter.Metal);
            shape.Square(Corner(-0.5f, 0), Corner(0.5f, 0), Corner(0.46f, 0.8f), Corner(-0.46f, 0.8f));
            shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
            shape.Triangle(Corner(-0.46f, 0.8f), Corner(0.46f, 0.8f), Corner(0, 1.12f));
        }
    }

    /// <summary>Leather to the elbow, under bracers.</summary>
    public static void Gauntlets(Shape shape, Anatomy body, Detail detail) =>
        shape.LowerArms(body, detail, bracers: true, "_Color_Leather_Primary", thick: 0.008f);

    /// <summary>A steel cap with a guard for the neck and a lamp for a crest. The origin is the top of the skull.</summary>
    public static void Helm(Shape shape)
    {
        var skull = Matrix.From(new(0, -0.050f, 0.004f), Quaternion.About(Vector3.Right, -8), new(0.92f, 1, 1.06f));
        shape.Paint("_Color_Metal_Secondary", 0.55f, Matter.Metal);
        shape.Lathe(skull, 12, (0.020f, 0.106f), (0.055f, 0.098f), (0.088f, 0.074f), (0.112f, 0.038f), (0.126f, 0.012f));
        shape.Sheet(8, 2, NeckGuard);
        shape.Paint("_Color_Metal_Dark", 0.6f);
        shape.Sheet(8, 1, NeckGuard, inside: true);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Lathe(skull, 12, (-0.004f, 0.104f), (0, 0.112f), (0.022f, 0.112f), (0.026f, 0.104f));
        shape.Lathe(skull, 8, (0.118f, 0.020f), (0.140f, 0.008f), (0.154f, 0.026f), (0.168f, 0.034f), (0.166f, 0.004f));
        // A petal over the brow.
        shape.Tube(4, 0.4f, (new(0, -0.052f, 0.124f), 0), (new(0, -0.020f, 0.124f), 0.020f), (new(0, 0.050f, 0.092f), 0));
        shape.Paint(new Colour(1.6f, 1.1f, 0.5f), Matter.Glowing);
        shape.Lathe(skull, 6, (0.166f, 0.006f), (0.182f, 0.015f), (0.204f, 0.009f), (0.232f, 0));

        static Vector3 NeckGuard(float u, float v)
        {
            // Centred on the back at 180 degrees, the guard spans 112 to either side, from 68 to
            // 292, and leaves the face open. The factors 0.92 and 1.06 below repeat the scale of
            // the skull and have to change with it.
            var (x, z) = SinCos((180 + (u * 2 - 1) * 112) * Maths.Radians);
            var wide = Maths.LerpUnclamped(0.122f, 0.106f, Sqrt(v));
            return new(x * wide * 0.92f, Maths.LerpUnclamped(-0.170f, -0.046f, v) + 0.015f * z, z * wide * 1.06f + 0.004f);
        }
    }
}
