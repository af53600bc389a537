namespace Diya.Art;

/// <summary>Heads and what is in a face. Each feature is a piece of its own, and fits every head.</summary>
public static partial class Faces
{
    // Corners lie where a face has its edges: sides of the nose, middles and ends of the eyes, cheek, ear, nape.
    static readonly float[] near = Forms.Sides(0, 8, 18, 31, 47, 68, 98, 138, 180), crowd = Forms.Around(8), far = Forms.Around(5);
    static readonly float[] close = Forms.Sides(0, 4.5f, 9, 14, 21, 31, 45, 66, 96, 138, 180);
    static readonly float[] nearHeights = [1.50f, 1.555f, 1.590f, 1.602f, 1.616f, 1.635f, 1.650f, 1.663f, 1.682f, 1.697f, 1.715f, 1.750f];

    static readonly float[] closeHeights =
        [1.50f, 1.545f, 1.578f, 1.590f, 1.598f, 1.609f, 1.622f, 1.636f, 1.647f, 1.654f, 1.662f, 1.674f, 1.688f, 1.702f, 1.720f, 1.750f];

    /// <summary>A whole head in one piece, for people whose looks never change.</summary>
    public static void Head(this Shape shape, Anatomy body, Detail detail)
    {
        shape.Head(body, detail, Visage.Calm);
        shape.Eyes(body, detail, EyeCut.Almond);
        shape.Brows(body, detail, BrowCut.Soft);
        shape.Lips(body, detail, LipCut.Calm);
        shape.Ears(body, detail);
    }

    /// <summary>The skin of head and neck, with whatever is painted on it.</summary>
    public static void Head(this Shape shape, Anatomy body, Detail detail, Visage visage)
    {
        var first = shape.Corners.Count;
        var soft = shape.IsClose ? 0.005f : detail == Detail.Near ? 0.010f : 0.03f;
        var (around, heights) = detail switch
        {
            Detail.Near => shape.IsClose ? (close, closeHeights) : (near, nearHeights),
            Detail.Crowd => (crowd, [1.50f, 1.59f, 1.625f, 1.67f, 1.75f]),
            _ => (far, [1.50f, 1.60f, 1.74f]),
        };
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Skin", 1, Matter.Flesh);
        shape.Wrap(body.Head, around, 0.2f, Vector3.Forward, [.. heights.Select(y => new Vector3(0, y, -0.008f))], soft);
        shape.Dome(body.Head, new(0, heights[^1], -0.008f), Vector3.Up, Vector3.Forward, around, 0.2f, 90, detail == Detail.Near ? 2 : 1);
        if (detail == Detail.Far) return;
        shape.Tint(first, Complexion);
        if (detail != Detail.Near) return;
        visage.Marks?.Invoke(shape, body);
        shape.Bend(first, visage.Push);
    }

    /// <summary>1 at a point of either half of the face, and 0 from some distance on.</summary>
    internal static float Near(Vector3 place, float x, float y, float z, float reach) =>
        Figure.Step(reach, 0, (place with { X = MathF.Abs(place.X) } - new Vector3(x, y, z)).Length);

    /// <summary>The shades that light and blood give a face: hollows are darker, cheeks and nose redder, and the chin shades the neck.</summary>
    static Colour Complexion(Vector3 place)
    {
        var hollow = 0.26f * Near(place, 0.021f, 1.701f, 0.088f, 0.024f) + 0.10f * Near(place, 0.026f, 1.652f, 0.088f, 0.016f)
            + 0.16f * Near(place, 0, 1.619f, 0.092f, 0.014f) + 0.42f * Near(place, 0.008f, 1.654f, 0.103f, 0.008f);
        var neck = 0.30f * Figure.Step(1.612f, 1.585f, place.Y) * Figure.Step(1.50f, 1.57f, place.Y) * Figure.Step(-0.05f, 0.03f, place.Z);
        var blood = 0.6f * Near(place, 0.044f, 1.666f, 0.072f, 0.036f) + 0.4f * Near(place, 0, 1.664f, 0.112f, 0.018f);
        var light = 1 - hollow - neck;
        return new(light * (1 + 0.10f * blood), light * (1 - 0.12f * blood), light * (1 - 0.10f * blood));
    }

    /// <summary>
    /// A stroke laid onto a face between two edges, which are given from 0 to 1 along it. Seen closely it has more corners, and bends.
    /// Its corners are returned, those of the first and the second edge in turn.
    /// </summary>
    static int[] Stroke(Shape shape, Anatomy body, float above, int steps, Func<float, Vector2> first, Func<float, Vector2> second)
    {
        if (shape.IsClose) steps *= 4;
        var points = Enumerable.Range(0, steps + 1).SelectMany(i => new[] { first(i / (float)steps), second(i / (float)steps) });
        return shape.InlayRibbon(body.Head, above, [.. points]);
    }

    /// <summary>Rises from 0 to 1 and falls again, as a share goes from 0 to 1. The lower the power, the sooner it is up.</summary>
    static float Arch(float share, float power = 1) => MathF.Pow(MathF.Max(0, MathF.Sin(share * MathF.PI)), power);
}
