namespace Diya.Art;

/// <summary>
/// The features of one head: the build of its bones, from -1 to 1 each, and the paint on it. Eyes and mouth stay where they are on every head.
/// </summary>
public sealed record Visage(float Jaw = 0, float Chin = 0, float Cheeks = 0, float Nose = 0, Action<Shape, Anatomy>? Marks = null)
{
    public static readonly Visage Calm = new();
    public static readonly Visage Blessed = new(Jaw: -0.5f, Chin: 0.3f, Nose: -0.3f, Marks: Faces.Flame);
    public static readonly Visage Scarred = new(Jaw: 1, Cheeks: -0.3f, Nose: 0.5f, Marks: Faces.Scar);
    public static readonly Visage Painted = new(Jaw: 0.3f, Chin: -0.5f, Cheeks: 1, Nose: -0.6f, Marks: Faces.WarPaint);
    public static readonly Visage Ascetic = new(Jaw: -0.6f, Chin: 1, Cheeks: -1, Nose: 1, Marks: Faces.Ashes);
    public static readonly Visage Jewelled = new(Jaw: -0.2f, Chin: 0.5f, Cheeks: 0.5f, Marks: Faces.Jewels);

    /// <summary>How far a point of the common head moves.</summary>
    internal Vector3 Push(Vector3 place)
    {
        var outwards = Math.Clamp(place.X / 0.02f, -1, 1);
        float jaw = Jaw * Faces.Near(place, 0.056f, 1.622f, 0.030f, 0.042f), cheek = Cheeks * Faces.Near(place, 0.054f, 1.655f, 0.055f, 0.028f);
        float chin = Chin * Faces.Near(place, 0, 1.596f, 0.080f, 0.030f), nose = Nose * Faces.Near(place, 0, 1.672f, 0.114f, 0.022f);
        return new(outwards * (0.007f * jaw + 0.005f * cheek), -0.003f * jaw - 0.005f * chin - 0.001f * nose, 0.004f * (chin + nose));
    }
}

// Paint, scars and jewels on a face. Places are in millimetres from the point between the eyes.
public static partial class Faces
{
    const float PaintAbove = 0.0012f;

    static Vector2 AtFace(float x, float y) => new(x * 0.001f, EyeY + y * 0.001f);

    /// <summary>A small flame over the brows.</summary>
    internal static void Flame(Shape shape, Anatomy body)
    {
        shape.Paint("_Color_BodyArt", 1, Matter.Flesh);
        Vector2 Edge(float t, float side) => AtFace(side * 4.2f * Arch(MathF.Sqrt(t)), 24 + 21 * t);
        Stroke(shape, body, PaintAbove, 3, t => Edge(t, -1), t => Edge(t, 1));
        Dot(shape, body, 0, 18.5f, 2.2f);
    }

    /// <summary>An old cut through a brow and down the cheek, and on a man the shadow of a beard.</summary>
    internal static void Scar(Shape shape, Anatomy body)
    {
        shape.Paint("_Color_Scar", 1, Matter.Flesh);
        Brush(shape, body, new(27, 38), new(33, 10), 1.5f);
        Brush(shape, body, new(36, -7), new(46, -42), 1.8f);
        if (body.Figure.IsWoman) return;
        shape.Paint("_Color_Stubble", 1, Matter.Flesh);
        Brush(shape, body, new(-24, -55), new(24, -55), 2.4f, bend: 4.5f);
        Brush(shape, body, new(-22, -78), new(22, -78), 5, bend: -8);
    }

    /// <summary>Two strokes on each cheek, and one down the chin.</summary>
    internal static void WarPaint(Shape shape, Anatomy body)
    {
        shape.Paint("_Color_BodyArt", 1, Matter.Flesh);
        shape.Mirror(() =>
        {
            Brush(shape, body, new(19, -17), new(59, -8), 2.4f, bend: -2);
            Brush(shape, body, new(25, -26), new(56, -19), 1.9f, bend: -2);
        }, Figure.Other);
        Brush(shape, body, new(0, -70), new(0, -92), 2.2f);
    }

    /// <summary>Three lines of ash across the brow, with a dot in their middle.</summary>
    internal static void Ashes(Shape shape, Anatomy body)
    {
        shape.Paint(new Colour(0.88f, 0.84f, 0.76f), Matter.Flesh);
        for (var line = 0; line < 3; line++) Brush(shape, body, new(-32, 30 + 7 * line), new(32, 30 + 7 * line), 1.6f, bend: -1.5f);
        shape.Paint("_Color_BodyArt", 1, Matter.Flesh);
        Dot(shape, body, 0, 35.5f, 4.2f);
    }

    /// <summary>A stone set in gold between the brows, and beads of gold above them.</summary>
    internal static void Jewels(Shape shape, Anatomy body)
    {
        Vector3 On(float x, float y) => body.Head.Feel(new(AtFace(x, y).X, AtFace(x, y).Y, 0), Vector3.Forward, 0.3f);
        shape.Paint("_Color_Metal_Primary", 1.1f, Matter.Metal);
        shape.Disc(On(0, 27), 0.0062f, 0.002f, 5);
        if (!shape.IsClose) return;
        shape.Mirror(() =>
        {
            for (var bead = 0; bead < 5; bead++)
                shape.Ball(On(12 + 8.5f * bead, 27 + 4 * Arch(0.1f + bead / 5f)), Vector3.One * (0.0021f - 0.0002f * bead), 3, 1);
        }, Figure.Other);
        shape.Paint("_Color_BodyArt", 1.2f, Matter.Flesh);
        shape.Disc(On(0, 27) + new Vector3(0, 0, 0.002f), 0.0036f, 0.002f, 5);
    }

    /// <summary>A stroke that thins towards both ends.</summary>
    static void Brush(Shape shape, Anatomy body, Vector2 from, Vector2 to, float wide, float bend = 0)
    {
        var way = (to - from).Normalised;
        Vector2 Edge(float t, float side)
        {
            var point = Vector2.Lerp(from, to, t) + new Vector2(-way.Y, way.X) * (bend * Arch(t) + side * wide * Arch(t, 0.6f));
            return AtFace(point.X, point.Y);
        }
        Stroke(shape, body, PaintAbove, 3, t => Edge(t, -1), t => Edge(t, 1));
    }

    static void Dot(Shape shape, Anatomy body, float x, float y, float wide)
    {
        var sides = shape.IsClose ? 12 : 5;
        var rim = Enumerable.Range(0, sides).Select(i => MathF.SinCos(i * MathF.Tau / sides));
        shape.Inlay(body.Head, PaintAbove * 1.5f, [AtFace(x, y), .. rim.Select(way => AtFace(x + way.Cos * wide, y + way.Sin * wide))]);
    }
}
