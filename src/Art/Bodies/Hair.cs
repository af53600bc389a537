namespace Diya.Art;

/// <summary>Hair and beards: shells over the head that end in a hairline.</summary>
public static class Hair
{
    /// <summary>How far down from the crown of the head hair reaches, in degrees, over the way from the brow (0) round to the nape (1): level over the brow, falling at the temples, and again behind the ears.</summary>
    static float Line(float front, float side, float nape, float around) =>
        front + (side - front) * Figure.Step(0.24f, 0.47f, around) + (nape - side) * Figure.Step(0.56f, 0.80f, around);

    /// <summary>Strands: light and dark in turn, with a gleam that lies around the head like a ring.</summary>
    static void Strands(Shape shape, float u, float v, float shade = 1)
    {
        var gleam = Figure.Step(0.25f, 0, MathF.Abs(v - 0.52f));
        shade *= 0.86f + 0.16f * MathF.Cos(u * MathF.Tau * 9) + 0.10f * MathF.Sin(u * MathF.Tau * 5 + 1) + 0.55f * gleam;
        shape.Shade = new(shade, shade, shade);
    }

    static void Cap(Shape shape, Anatomy body, Detail detail, float front, float side, float nape, float thick)
    {
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Hair");
        var middle = new Vector3(0, 1.708f, -0.016f);
        Vector3 Surface(float u, float v)
        {
            var around = 1 - MathF.Abs(u - 0.5f) * 2;
            // Strands end where they like.
            var tilt = (Line(front, side, nape, around) + 1.6f * MathF.Cos(u * MathF.Tau * 9) + 1.1f * MathF.Sin(u * MathF.Tau * 14)) * v * Maths.Radians;
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var place = body.Head.Feel(middle, new(x * MathF.Sin(tilt), MathF.Cos(tilt), z * MathF.Sin(tilt)), 0.25f);
            return place + (place - middle).Normalised * (thick * MathF.Min(1, (1.02f - v) * 5) * (1 + 0.10f * MathF.Cos(u * MathF.Tau * 9)));
        }
        shape.Sheet(detail == Detail.Near ? 12 : 6, detail == Detail.Near ? 4 : 2, (u, v) => Surface(u, 1 - v), closed: true, paint: (u, v) => Strands(shape, u, v));
    }

    /// <summary>Cut close.</summary>
    public static void Short(Shape shape, Anatomy body, Detail detail) => Cap(shape, body, detail, 50, 92, 122, 0.013f);

    /// <summary>Drawn back into a knot, with a plait down the nape.</summary>
    public static void Knot(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 50, 98, 124, 0.012f);
        if (detail == Detail.Far) return;
        shape.Follow = Figure.Only(Bone.Head);
        shape.Ball(new(0, 1.770f, -0.108f), new(0.046f, 0.042f, 0.040f), detail == Detail.Near ? 8 : 5, detail == Detail.Near ? 4 : 2);
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Lathe(Matrix.From(new(0, 1.752f, -0.088f), Quaternion.About(Vector3.Right, -62), Vector3.One), 8, (0, 0.030f), (0.006f, 0.036f), (0.012f, 0.030f));
    }

    /// <summary>Long and loose over the shoulders.</summary>
    public static void Long(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 49, 96, 118, 0.015f);
        shape.Follow = body.Figure.Trunk;
        var slim = body.Figure.IsWoman ? 0.90f : 1;
        // From ear to ear behind the head: close to the skull above, on shoulders and breast below.
        Vector3 Fall(float u, float v, float off)
        {
            var a = u * 2 - 1;
            var (x, z) = MathF.SinCos((180 + a * 112) * Maths.Radians);
            var skull = Vector3.Distance(new(0, 1.70f, -0.012f), body.Head.Feel(new(0, 1.70f, -0.012f), new(x, 0, z), 0.2f)) + 0.014f;
            var wide = Maths.LerpUnclamped(0.148f * slim, skull, Figure.Step(0, 0.82f, v)) + 0.006f * MathF.Cos(a * 19 + v * 4) * (1 - v) + off;
            return new(x * wide, Maths.LerpUnclamped(1.355f + 0.05f * a * a + 0.010f * MathF.Cos(a * 19), 1.735f, v), z * wide - 0.012f);
        }
        int across = detail == Detail.Near ? 14 : 5, along = detail == Detail.Near ? 5 : 2;
        shape.Paint("_Color_Hair");
        shape.Sheet(across, along, (u, v) => Fall(u, v, 0), paint: (u, v) => Strands(shape, u, v, 0.96f));
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Hair", 0.45f);
        shape.Sheet(7, 2, (u, v) => Fall(u, v, -0.004f), inside: true);
    }

    /// <summary>A full beard in heavy locks, and a moustache over it.</summary>
    public static void Beard(Shape shape, Anatomy body, Detail detail)
    {
        const int Locks = 9;
        // u runs from ear to ear around the chin, v from the jaw down to the tips.
        Vector3 Hang(float u, float v, float off)
        {
            var a = u * 2 - 1;
            var (x, z) = MathF.SinCos(a * 104 * Maths.Radians);
            var jaw = body.Head.Feel(new(0, 1.621f + 0.052f * a * a * MathF.Abs(a), 0.008f), new(x, 0, z), 0.2f);
            var outwards = new Vector3(x, 0, z);
            var full = 1 - a * a;
            var tip = new Vector3(x * 0.046f, 1.600f - 0.125f * MathF.Pow(full, 0.8f) - 0.006f * MathF.Cos(a * Locks * MathF.PI), 0.030f + 0.066f * z);
            // It swells away from the face before it falls.
            var swell = Vector3.Lerp(jaw, tip, 0.42f) + outwards * (0.030f + 0.012f * full);
            var place = Vector3.Lerp(Vector3.Lerp(jaw, swell, v), Vector3.Lerp(swell, tip, v), v);
            var curl = MathF.Cos(a * Locks * MathF.PI + 0.8f * MathF.Sin(v * 7));
            return place + outwards * (0.003f + off + 0.0055f * curl * MathF.Min(1, v * 3));
        }
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair");
        int across = detail == Detail.Near ? 18 : 6, along = detail == Detail.Near ? 4 : 2;
        shape.Sheet(across, along, (u, v) => Hang(u, 1 - v, 0), paint: (u, v) =>
        {
            var shade = 0.84f + 0.22f * MathF.Cos((u * 2 - 1) * Locks * MathF.PI) + 0.08f * v;
            shape.Shade = new(shade, shade, shade);
        });
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Hair", 0.5f);
        shape.Sheet(6, 2, (u, v) => Hang(u, 1 - v, -0.006f), inside: true);
        shape.Paint("_Color_Hair", 1.05f);
        shape.Mirror(() => shape.Tube(5, 0.8f, (new(0.001f, 1.6505f, 0.107f), 0.006f), (new(0.018f, 1.6475f, 0.106f), 0.0095f), (new(0.036f, 1.634f, 0.094f), 0.0085f), (new(0.050f, 1.617f, 0.078f), 0.005f), (new(0.056f, 1.608f, 0.072f), 0)), Figure.Other);
    }
}
