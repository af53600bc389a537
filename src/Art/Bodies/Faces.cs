namespace Diya.Art;

/// <summary>How finely a body is modelled.</summary>
public enum Detail
{
    /// <summary>For people near by.</summary>
    Near,
    /// <summary>For one of many.</summary>
    Crowd,
    /// <summary>Beyond 20 metres.</summary>
    Far,
    /// <summary>On a stage, where a body fills a window: as near by, with smaller triangles.</summary>
    Close,
}

/// <summary>Heads: skin, eyes, brows, lips and ears.</summary>
public static class Faces
{
    // Corners lie where a face has its edges: sides of the nose, middles and ends of the eyes, cheek, ear, nape.
    static readonly float[] near = Forms.Sides(0, 8, 18, 31, 47, 68, 98, 138, 180), crowd = Forms.Around(8), far = Forms.Around(5);
    static readonly float[] nearHeights = [1.50f, 1.555f, 1.590f, 1.602f, 1.616f, 1.635f, 1.650f, 1.663f, 1.682f, 1.697f, 1.715f, 1.750f];

    /// <summary>What light and blood do to a face wherever it turns: hollows are darker, cheeks, nose and ears redder, and the chin shades the neck.</summary>
    static Colour Complexion(Vector3 place)
    {
        float Near(float x, float y, float z, float reach) => Figure.Step(reach, 0, (new Vector3(MathF.Abs(place.X), place.Y, place.Z) - new Vector3(x, y, z)).Length);
        var hollow = 0.30f * Near(0.020f, 1.702f, 0.088f, 0.026f) + 0.12f * Near(0.026f, 1.652f, 0.088f, 0.016f) + 0.22f * Near(0, 1.618f, 0.090f, 0.014f);
        var neck = 0.34f * Figure.Step(1.618f, 1.585f, place.Y) * Figure.Step(1.50f, 1.57f, place.Y) * Figure.Step(-0.05f, 0.03f, place.Z);
        var blood = 0.5f * Near(0.044f, 1.668f, 0.070f, 0.034f) + 0.5f * Near(0, 1.664f, 0.106f, 0.018f);
        var light = 1 - hollow - neck;
        return new(light * (1 + 0.10f * blood), light * (1 - 0.12f * blood), light * (1 - 0.10f * blood));
    }

    public static void Head(this Shape shape, Anatomy body, Detail detail)
    {
        var first = shape.Corners.Count;
        var (clay, soft) = (body.Head, detail == Detail.Near ? 0.010f : 0.03f);
        var around = detail switch { Detail.Near => near, Detail.Crowd => crowd, _ => far };
        float[] heights = detail switch { Detail.Near => nearHeights, Detail.Crowd => [1.50f, 1.59f, 1.625f, 1.67f, 1.75f], _ => [1.50f, 1.60f, 1.74f] };
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Skin", 1, Matter.Flesh);
        shape.Wrap(clay, around, 0.2f, Vector3.Forward, [.. heights.Select(y => new Vector3(0, y, -0.008f))], soft);
        shape.Dome(clay, new(0, heights[^1], -0.008f), Vector3.Up, Vector3.Forward, around, 0.2f, 90, detail == Detail.Near ? 2 : 1);
        if (detail == Detail.Far) return;
        shape.Tint(first, Complexion);
        shape.Mirror(() => Eye(shape, clay, body.Figure.IsWoman, detail), Figure.Other);
        if (detail == Detail.Crowd) return;
        Lips(shape, clay, body.Figure.IsWoman);
        shape.Mirror(() => Ear(shape, body.Figure.IsWoman), Figure.Other);
    }

    /// <summary>The middle of a right eye, seen from the front.</summary>
    const float EyeX = 0.0325f, EyeY = 1.6955f;

    static void Eye(Shape shape, Clay clay, bool woman, Detail detail)
    {
        // In millimetres from the middle of the eye; outwards is above 0.
        static Vector2 At(float x, float y) => new(EyeX + x * 0.001f, EyeY + y * 0.001f);
        if (detail == Detail.Crowd)
        {
            shape.Paint("_Color_Eyes", 0.6f);
            shape.Inlay(clay, 0.003f, At(0, 0), At(-13, 1), At(0, 5), At(14, 2), At(0, -4));
            return;
        }
        var open = woman ? 1.2f : 1f;
        // A disc in the middle of the eye, as far as the lids leave it free.
        Vector2[] Round(float wide)
        {
            var sides = shape.IsClose ? 14 : 5;
            return [At(0.5f, 0.6f), .. Enumerable.Range(0, sides).Select(i => MathF.SinCos(i * MathF.Tau / sides)).Select(way => At(0.5f + way.Cos * wide, Math.Clamp(0.6f + way.Sin * wide, -3.9f, 5 * open)))];
        }
        shape.Paint(new Colour(0.86f, 0.81f, 0.75f));
        shape.Inlay(clay, 0.0016f, At(0, 0), At(-15, -1.5f), At(-7, 4.6f * open), At(3, 5.4f * open), At(11, 3.2f * open), At(17, 1.8f), At(9, -3.4f), At(-2, -4.6f));
        shape.Feature = Feature.Iris;
        shape.Paint("_Color_Eyes", 1.05f);
        shape.Inlay(clay, 0.0026f, Round(5.3f));
        shape.Paint("_Color_Eyes", 0.16f);
        shape.Inlay(clay, 0.0030f, Round(2.5f));
        // A lamp mirrors itself in every eye that lives.
        shape.Paint(Colour.White);
        shape.Inlay(clay, 0.0034f, At(-1.4f, 2.6f), At(-2.6f, 2.5f), At(-1.4f, 3.9f), At(-0.1f, 2.6f), At(-1.4f, 1.5f));
        // The lid hangs from its crease, and its dark edge draws the eye more than the eye itself does.
        shape.Paint("_Color_Skin", 0.80f, Matter.Flesh);
        shape.Feature = Feature.None;
        var lid = shape.InlayRibbon(clay, 0.0038f, At(-16, -1), At(-17, 2), At(-7, 5.4f * open), At(-8, 9.4f * open), At(3, 6.2f * open), At(4, 10.4f * open), At(12, 4 * open), At(14, 7.6f * open), At(19, 2.2f), At(21, 4.6f));
        foreach (var (i, corner) in lid.Index())
            if (i % 2 == 0) shape.Mark(corner, Feature.Lid);
        shape.Paint("_Color_Hair", 0.45f);
        shape.Feature = Feature.Lid;
        shape.InlayRibbon(clay, 0.0044f, At(-16, -2), At(-15, 0.5f), At(-7, 4.4f * open), At(-7, 6.6f * open), At(3, 5 * open), At(3, 7.6f * open), At(12, 2.8f * open), At(12.5f, 5.6f * open), At(19, 1.6f), At(20, 4));
        shape.Feature = Feature.None;
        shape.Paint("_Color_Hair", 0.9f);
        var (thick, high) = woman ? (2.4f, 20f) : (4.2f, 17.5f);
        shape.InlayRibbon(clay, 0.0022f, At(-19, high - 5), At(-19, high - 5 + thick), At(-6, high - 1), At(-7, high - 1 + thick * 1.3f), At(8, high), At(8, high + thick), At(21, high - 5), At(20, high - 4));
    }

    static void Lips(Shape shape, Clay clay, bool woman)
    {
        const float Y = 1.6345f;
        var (wide, full) = woman ? (20f, 1.25f) : (23f, 0.95f);
        Vector2 At(float x, float y) => new(x * 0.001f, Y + y * 0.001f);
        shape.Paint("_Color_Mouth");
        shape.Inlay(clay, 0.0016f, At(0, 2.4f), At(-wide, 0), At(-6, 5.4f * full), At(0, 4.2f * full), At(6, 5.4f * full), At(wide, 0), At(0, -0.6f));
        shape.Paint("_Color_Mouth", 1.12f);
        shape.Inlay(clay, 0.0018f, At(0, -3), At(-wide, 0), At(0, -0.6f), At(wide, 0), At(9, -5.8f * full), At(-9, -5.8f * full));
        shape.Paint("_Color_Mouth", 0.42f);
        shape.InlayRibbon(clay, 0.0026f, At(-wide - 1, -0.4f), At(-wide, 0.6f), At(-6, -0.9f), At(-6, 0.7f), At(6, -0.9f), At(6, 0.7f), At(wide + 1, -0.4f), At(wide, 0.6f));
    }

    static void Ear(Shape shape, bool woman)
    {
        var x = woman ? 0.074f : 0.078f;
        shape.Paint("_Color_Skin", 0.94f, Matter.Flesh);
        // A bent leaf: the rim stands off, the lobe lies on the jaw.
        shape.Tube(4, 2.6f, (new(x - 0.010f, 1.650f, 0.008f), 0.003f), (new(x - 0.001f, 1.664f, 0.003f), 0.0052f), (new(x + 0.002f, 1.700f, -0.007f), 0.0072f), (new(x - 0.006f, 1.720f, -0.008f), 0));
    }
}
