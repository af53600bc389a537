namespace Diya.Art;

/// <summary>How an eye is cut, in millimetres: how far it opens upwards and downwards, and how far its outer corner is lifted.</summary>
public sealed record EyeCut(float Above, float Below, float Slant)
{
    public static readonly EyeCut Almond = new(5.6f, 4.3f, 1.6f), Wide = new(6.6f, 5.2f, 0.6f), Keen = new(4.6f, 3.3f, 2.6f);
}

/// <summary>How a brow runs, in millimetres: how thick it is, how high it arches, and how far its inner end is drawn down.</summary>
public sealed record BrowCut(float Thick, float Arch, float Frown)
{
    public static readonly BrowCut Soft = new(5.2f, 3.4f, -2.4f), Stern = new(6.4f, 2.6f, 2.2f), Arched = new(4.6f, 5, -3);
}

// Eyes and brows.
public static partial class Faces
{
    /// <summary>The middle of a right eye, seen from the front, and half its width.</summary>
    internal const float EyeX = 0.0325f, EyeY = 1.6955f, EyeReach = 0.0155f;

    static readonly Colour eyeWhite = new(0.90f, 0.86f, 0.81f), kohl = new(0.07f, 0.045f, 0.045f);

    /// <summary>In millimetres from the middle of the eye; outwards is above 0.</summary>
    static Vector2 AtEye(float x, float y) => new(EyeX + x * 0.001f, EyeY + y * 0.001f);

    public static void Eyes(this Shape shape, Anatomy body, Detail detail, EyeCut cut)
    {
        if (detail == Detail.Far) return;
        shape.Follow = Figure.Only(Bone.Head);
        if (detail == Detail.Near)
        {
            shape.Mirror(() => Eye(shape, body, body.Figure.IsWoman ? cut with { Above = cut.Above * 1.14f } : cut), Figure.Other);
            return;
        }
        shape.Paint("_Color_Eyes", 0.5f);
        shape.Mirror(() => shape.Inlay(body.Head, 0.003f, AtEye(0, 0), AtEye(-13, 1), AtEye(0, 5), AtEye(14, 2), AtEye(0, -4)), Figure.Other);
    }

    static void Eye(Shape shape, Anatomy body, EyeCut cut)
    {
        // From the inner corner to the outer one. The upper lid is highest near the nose, the lower one lowest near the temple.
        float X(float t) => (t * 2 - 1) * EyeReach * 1000;
        float Middle(float t) => cut.Slant * (t * 2 - 1);
        float Upper(float t) => Middle(t) + cut.Above * Arch(MathF.Pow(t, 0.88f), 0.8f);
        float Lower(float t) => Middle(t) - cut.Below * Arch(MathF.Pow(t, 1.15f), 0.9f);
        Func<float, Vector2> Edge(Func<float, float> lid, float off = 0) => t => AtEye(X(t), lid(t) + off * Arch(t, 0.4f));

        var white = shape.Corners.Count;
        shape.Paint(eyeWhite);
        Stroke(shape, body, 0.0016f, 3, Edge(Lower), Edge(Upper));
        shape.Tint(white, place => Colour.White * (0.62f + 0.38f * Figure.Step(EyeReach, 0.005f, MathF.Abs(place.X - EyeX))));

        // A disc in the middle of the eye, as far as the lids leave it free.
        void Disc(float above, float wide, float x = 0, float y = 0.9f)
        {
            var sides = shape.IsClose ? 16 : 5;
            var rim = Enumerable.Range(0, sides).Select(i => MathF.SinCos(i * MathF.Tau / sides)).Select(way =>
            {
                var t = 0.5f + (x + way.Cos * wide) / (EyeReach * 2000);
                return AtEye(X(t), Math.Clamp(y + way.Sin * wide, Lower(t), Upper(t)));
            });
            shape.Inlay(body.Head, above, [AtEye(x, y), .. rim]);
        }
        shape.Feature = Feature.Iris;
        shape.Paint("_Color_Eyes", shape.IsClose ? 0.45f : 1);
        Disc(0.0022f, 6.8f);
        if (shape.IsClose)
        {
            var iris = shape.Corners.Count;
            shape.Paint("_Color_Eyes");
            Disc(0.0025f, 5.9f);
            // Light gathers at its foot, away from the lid.
            shape.Tint(iris, place => Colour.White * (0.65f + 0.85f * Figure.Step(EyeY + 0.005f, EyeY - 0.004f, place.Y)));
        }
        shape.Paint(kohl);
        Disc(0.0028f, 3);
        // A lamp mirrors itself in every eye that lives.
        shape.Paint(Colour.White * 1.6f);
        Disc(0.0031f, 1.15f, -1.7f, 2.7f);
        shape.Feature = Feature.None;

        // The lid hangs from its crease, and its dark edge draws the eye more than the eye itself does.
        var lid = shape.Corners.Count;
        shape.Paint("_Color_Skin", 0.84f, Matter.Flesh);
        foreach (var corner in Stroke(shape, body, 0.0034f, 3, Edge(Upper), Edge(Upper, 3.8f)).Where((_, i) => i % 2 == 0))
            shape.Mark(corner, Feature.Lid);
        shape.Tint(lid, Complexion);
        var (lashes, wing) = body.Figure.IsWoman ? (1.5f, 3.4f) : (1.1f, 0.8f);
        shape.Paint(kohl);
        shape.Feature = Feature.Lid;
        Stroke(shape, body, 0.0039f, 3, Edge(Upper, -0.3f), t => AtEye(X(t) + wing * t * t * t, Upper(t) + lashes * (0.4f + 1.1f * t)));
        shape.Feature = Feature.None;
        if (!shape.IsClose) return;
        shape.Paint("_Color_Skin", body.Figure.IsWoman ? 0.30f : 0.50f, Matter.Flesh);
        Stroke(shape, body, 0.0032f, 3, Edge(Lower, -0.7f), Edge(Lower, 0.1f));
    }

    public static void Brows(this Shape shape, Anatomy body, Detail detail, BrowCut cut)
    {
        if (detail != Detail.Near) return;
        var (thick, high) = body.Figure.IsWoman ? (cut.Thick * 0.7f, 14f) : (cut.Thick, 12.5f);
        Vector2 Edge(float t, float side) => AtEye(
            -19 + 42 * t,
            high + cut.Arch * Arch(MathF.Pow(t, 1.2f)) - cut.Frown * (1 - t) * (1 - t) + side * thick * Arch(0.14f + 0.86f * t * t, 0.5f));
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair", 0.8f);
        shape.Mirror(() => Stroke(shape, body, 0.0022f, 3, t => Edge(t, -0.4f), t => Edge(t, 0.6f)), Figure.Other);
    }
}
