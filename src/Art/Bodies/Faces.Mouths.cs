/*
 * Adds lips, tusks and ears to a head's shape as separate pieces, each following the head bone.
 * Every public method sets the shape's bone and paint before it adds corners, so none relies on
 * what an earlier one left there. Lips are strokes laid on the skin, while tusks and ears start
 * from a point felt on the head and are mirrored to the other side. All are left out unless the
 * detail is Near; finer cuts come from the shape's own IsClose, not from Detail.Close.
 */
namespace Diya.Art;

/// <summary>How lips are cut: how wide and full against the usual ones, and how many millimetres their corners are lifted.</summary>
public sealed record LipCut(float Wide, float Full, float Smile)
{
    public static readonly LipCut Calm = new(1, 1, 1.4f), Smiling = new(1.06f, 1, 3), Proud = new(0.92f, 1.2f, -0.4f);
}

// Lips, tusks and ears.
public static partial class Faces
{
    /// <summary>
    /// In metres; lips and the roots of tusks both hang on it, so they move together.
    /// </summary>
    const float MouthY = 1.6345f;

    public static void Lips(this Shape shape, Anatomy body, Detail detail, LipCut cut)
    {
        if (detail != Detail.Near) return;
        // Half the width in millimetres, then a factor for the height of both lips.
        var (wide, full) = body.Figure.IsWoman ? (19.5f * cut.Wide, 1.42f * cut.Full) : (22.5f * cut.Wide, 1.05f * cut.Full);
        // From corner to corner, so many millimetres above the line where the lips meet.
        Vector2 At(float t, float above)
        {
            // Runs from -1 to 1, so its square lifts both corners by the whole Smile and leaves
            // the middle alone.
            var x = t * 2 - 1;
            return new(x * wide * 0.001f, MouthY + (cut.Smile * x * x - 0.5f * Bow(t) + above) * 0.001f);
        }
        // 1 in the middle and 0 from 0.14 away; it notches the upper lip, whose calm height on a
        // man is 1.05 * (5.2 - 1.1), or about 4.3 mm.
        static float Bow(float t) => Figure.Step(0.14f, 0, MathF.Abs(t - 0.5f));
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Mouth", 0.86f, Matter.Flesh);
        Stroke(shape, body, 0.0016f, 4, t => At(t, 0), t => At(t, full * (5.2f * Arch(t, 1.2f) - 1.1f * Bow(t))));
        shape.Paint("_Color_Mouth", 1.1f, Matter.Flesh);
        Stroke(shape, body, 0.0018f, 4, t => At(t, -5.8f * full * Arch(t, 0.8f)), t => At(t, 0));
        shape.Paint("_Color_Mouth", 0.36f, Matter.Flesh);
        // The dark parting lies higher than both lips, so that it covers their seam, and runs from
        // -0.03 to 1.03, a little past the corners.
        Stroke(shape, body, 0.0024f, 2, t => At(t * 1.06f - 0.03f, -0.45f), t => At(t * 1.06f - 0.03f, 0.45f));
    }

    /// <summary>Two teeth that rise from the lower lip, so many metres long.</summary>
    public static void Tusks(this Shape shape, Anatomy body, Detail detail, float length)
    {
        if (detail != Detail.Near) return;
        var root = body.Head.Feel(new(body.Figure.IsWoman ? 0.013f : 0.016f, MouthY - 0.001f, 0), Vector3.Forward, 0.3f);
        // The middle lies further forward than the tip, which bends the tusk upwards.
        Vector3 middle = root + new Vector3(0.12f, 0.45f, 0.34f) * length, tip = root + new Vector3(0.30f, 1, 0.30f) * length;
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint(new Colour(0.93f, 0.88f, 0.76f));
        shape.Mirror(() => shape.Tube(4, 1, (root, 0.002f + length * 0.1f), (middle, 0.0015f + length * 0.09f), (tip, 0)), Figure.Other);
    }

    /// <param name="point">How many metres the tip is drawn out.</param>
    public static void Ears(this Shape shape, Anatomy body, Detail detail, float point = 0, bool rings = false)
    {
        if (detail != Detail.Near) return;
        var root = body.Head.Feel(new(0, 1.680f, 0.002f), Vector3.Right, 0.2f);
        // A shell that stands off towards the back: u runs round it from the top, v from its rim into its hollow.
        Vector3 Shell(float u, float v, float thick)
        {
            var (back, up) = MathF.SinCos(u * MathF.Tau);
            // Greatest at u = 0.125, between top and back, and down to a sixteenth an eighth of a
            // turn away. Without Max, the even power would raise a second tip on the opposite
            // side.
            var tip = point * MathF.Pow(MathF.Max(0, MathF.Cos((u - 0.125f) * MathF.Tau)), 8) * (1 - v) * (1 - v);
            var deep = back * (0.0135f + 0.003f * up) * (1 - v) + 0.004f * up * (1 - v) + tip * 0.7f;
            // At the rim the thickness counts for nothing, so the front and back sheets meet there
            // without a gap.
            var off = 0.005f + deep * 0.55f + thick * (0.0035f * Arch(MathF.Min(1, v * 2)) - 0.002f * v);
            return root + new Vector3(off, up * 0.026f * (1 - v) + tip, -deep);
        }
        shape.Follow = Figure.Only(Bone.Head);
        shape.Mirror(() =>
        {
            shape.Paint("_Color_Skin", 1, Matter.Flesh);
            // Eighths put a corner right on the tip at u = 0.125; fifths would miss it and blunt a
            // pointed ear.
            var sides = shape.IsClose || point > 0 ? 8 : 5;
            shape.Sheet(sides, shape.IsClose ? 2 : 1, (u, v) => Shell(u, v, 1), closed: true, paint: (_, v) => shape.Shade = Hollow(v));
            shape.Paint("_Color_Skin", 0.8f, Matter.Flesh);
            shape.Sheet(sides, 1, (u, v) => Shell(u, v, -1), closed: true, inside: true);
            // Almost at the bottom of the ear, just inside the rim.
            if (rings) Earring(shape, Shell(0.48f, 0.15f, 1));
        }, Figure.Other);

        static Colour Hollow(float v) => Colour.Lerp(new(1.02f, 0.94f, 0.92f), new(0.58f, 0.48f, 0.46f), Figure.Step(0.3f, 0.9f, v));
    }

    static void Earring(Shape shape, Vector3 lobe)
    {
        shape.Paint("_Color_Metal_Primary", 1.1f, Matter.Metal);
        // Pairs of height from here and radius; a radius of 0 closes the bell at either end.
        var top = lobe + new Vector3(0.003f, 0, 0);
        (float, float)[] bell = shape.IsClose
            ? [(-0.034f, 0), (-0.029f, 0.003f), (-0.024f, 0.011f), (-0.013f, 0.006f), (-0.008f, 0.0015f), (0, 0.0045f), (0.004f, 0)]
            : [(-0.032f, 0), (-0.023f, 0.011f), (0.004f, 0)];
        shape.Lathe(top, shape.IsClose ? 4 : 3, bell);
    }
}
