namespace Selvane;

public enum FillDirection
{
    Clockwise,
    AntiClockwise,
}

/// <summary>
/// Covers a share of itself, 0 to 1, like the hand of a clock that starts at the top. Its corners are cut as the style sheet rounds them.
/// </summary>
public class UIFillerElement : Control<float>
{
    readonly Element radial = new() { Name = "filler", Classes = { "UIFillerElement__radial" }, IgnoresPointer = true };

    public UIFillerElement() : base(1)
    {
        radial.AddPaintStep(Paint);
        Add(radial);
    }

    /// <summary>Unless the sheet tints the part "UIFillerElement__radial".</summary>
    public Colour fillColor { get; set; } = Colour.White;
    /// <summary>Where the hand starts, in degrees from the top.</summary>
    public float angleOffset { get; set; }
    public FillDirection fillDirection { get; set; }

    protected override float Limit(float value) => float.IsNaN(value) ? 0 : Maths.Clamp01(value);
    protected override void ShowValue() => radial.Repaint();

    void Paint(Brush brush)
    {
        if (Value <= 0) return;
        var middle = brush.Area.Centre;
        var turn = Value * 360;
        brush.MoveTo(middle);
        brush.LineTo(EdgeAt(0));
        // The hand passes all corners on its way, wherever they are.
        foreach (var corner in CornerAngles(middle).Where(angle => angle < turn)) brush.LineTo(EdgeAt(corner));
        brush.LineTo(EdgeAt(turn));
        brush.ClosePath();
        brush.Fill(radial.Resolved.Tint == Colour.White ? fillColor : radial.Resolved.Tint);

        Vector2 EdgeAt(float angle)
        {
            var way = WayOf(angle);
            var reach = MathF.Min(middle.X / MathF.Max(MathF.Abs(way.X), 1e-6f), middle.Y / MathF.Max(MathF.Abs(way.Y), 1e-6f));
            return middle + way * reach;
        }
    }

    Vector2 WayOf(float angle)
    {
        var turned = (angleOffset + (fillDirection == FillDirection.Clockwise ? angle : -angle)) * Maths.Radians;
        return new(MathF.Sin(turned), -MathF.Cos(turned));
    }

    /// <summary>In the order in which the hand comes to them, in degrees from where it starts.</summary>
    IEnumerable<float> CornerAngles(Vector2 middle)
    {
        var first = MathF.Atan2(middle.X, middle.Y) / Maths.Radians;
        float[] fromTheTop = [first, 180 - first, 180 + first, 360 - first];
        return fromTheTop.Select(angle => FromTheStart(angle - angleOffset)).Order();

        float FromTheStart(float angle) => Maths.Repeat(fillDirection == FillDirection.Clockwise ? angle : -angle, 360);
    }
}
