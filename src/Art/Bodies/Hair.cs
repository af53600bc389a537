namespace Diya.Art;

/// <summary>Hair and beards: shells over the head that end in a hairline.</summary>
public static class Hair
{
    /// <summary>How far down from the crown of the head hair reaches, in degrees, over the way from the brow round to the nape.</summary>
    static float Line(float front, float side, float nape, float around) => around < 0.5f
        ? Maths.SmoothStep(front, side, around * 2) : Maths.SmoothStep(side, nape, around * 2 - 1);

    static void Cap(Shape shape, Anatomy body, Detail detail, float front, float side, float nape, float thick)
    {
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Hair");
        var middle = new Vector3(0, 1.708f, -0.016f);
        Vector3 Surface(float u, float v)
        {
            var around = MathF.Abs(u - 0.5f) * 2;
            var tilt = Line(front, side, nape, 1 - around) * v * Maths.Radians;
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var place = body.Head.Feel(middle, new(x * MathF.Sin(tilt), MathF.Cos(tilt), z * MathF.Sin(tilt)), 0.25f);
            return place + (place - middle).Normalised * (thick * MathF.Min(1, (1.02f - v) * 5));
        }
        shape.Sheet(detail == Detail.Near ? 12 : 6, detail == Detail.Near ? 4 : 2, (u, v) => Surface(u, 1 - v), closed: true);
    }

    /// <summary>Cut close.</summary>
    public static void Short(Shape shape, Anatomy body, Detail detail) => Cap(shape, body, detail, 47, 92, 122, 0.013f);

    /// <summary>Drawn back into a knot, with a plait down the nape.</summary>
    public static void Knot(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 47, 98, 124, 0.012f);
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
        Cap(shape, body, detail, 45, 96, 118, 0.015f);
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Hair", 0.92f);
        shape.Sheet(detail == Detail.Near ? 8 : 3, detail == Detail.Near ? 6 : 2, (u, v) =>
        {
            var x = (0.5f - u) * 2;
            var height = Maths.LerpUnclamped(1.33f, 1.74f, v);
            var wide = Maths.LerpUnclamped(0.072f, 0.086f, v);
            var back = Maths.LerpUnclamped(0.150f, 0.104f, Figure.Step(0.35f, 1, v));
            return new(x * wide, height - 0.03f * x * x * (1 - v), -back + 0.085f * x * x * x * x + 0.006f * MathF.Cos(x * 14) * (1 - v));
        });
    }

    /// <summary>A full beard that comes to a point.</summary>
    public static void Beard(Shape shape, Anatomy body, Detail detail)
    {
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair");
        var clay = new Clay()
            .Ball(0, 1.600f, 0.060f, 0.054f, 0.046f, 0.044f)
            .Limb(new(0, 1.590f, 0.070f), new(0, 1.500f, 0.088f), 0.044f, 0.012f, 0.03f)
            .Both().Limb(new(0.070f, 1.668f, 0.012f), new(0.052f, 1.606f, 0.040f), 0.013f, 0.026f, 0.02f)
            .Limb(new(0.004f, 1.650f, 0.106f), new(0.040f, 1.632f, 0.082f), 0.009f, 0.008f, 0.01f).Both(false);
        shape.Wrap(clay, Forms.Around(detail == Detail.Near ? 12 : 6), 0.15f, Vector3.Forward,
            [.. (detail == Detail.Near ? (float[])[1.490f, 1.510f, 1.540f, 1.570f, 1.595f, 1.614f, 1.625f] : [1.49f, 1.56f, 1.62f]).Select(y => new Vector3(0, y, 0.056f))], 0.008f);
        if (detail == Detail.Near)
            shape.Mirror(() => shape.Tube(5, 0.7f, (new(0.002f, 1.650f, 0.106f), 0.007f), (new(0.022f, 1.645f, 0.099f), 0.0085f), (new(0.044f, 1.626f, 0.076f), 0)), Figure.Other);
    }
}
