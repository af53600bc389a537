namespace Qel;

/// <summary>The line of a ring that counts something down.</summary>
public static class Dials
{
    /// <summary>In degrees. An arc of a whole turn would end where it begins, and be nothing.</summary>
    const float Whole = 359.9f, Least = 0.5f, Top = -90;

    /// <summary>Strokes a share of a circle, clockwise from its top.</summary>
    public static void Dial(
        this Brush brush, Vector2 centre, float radius, float share, float width, Colour colour, LineCap cap = LineCap.Butt)
    {
        var sweep = MathF.Min(share * 360, Whole);
        if (sweep <= Least) return;
        brush.BeginPath();
        brush.Arc(centre, radius, Top, Top + sweep);
        brush.Stroke(width, colour, cap);
    }
}
