namespace Diya;

/// <summary>
/// A share of a circle, from the top clockwise, in the colour of the element's text: a ring, or without a thickness a slice.
/// The custom property <c>--hand-color</c> draws a line at a slice's moving edge.
/// </summary>
public class Dial : Element
{
    /// <summary>The hand does not move by less: nobody would see it.</summary>
    const float SmallestStep = 0.0005f;

    public Dial()
    {
        IgnoresPointer = true;
        AddPaintStep(Paint);
    }

    /// <summary>0 to 1.</summary>
    public float Share
    {
        get;
        set
        {
            value = Maths.Clamp01(value);
            if (MathF.Abs(field - value) < SmallestStep && value is not (0 or 1) || field == value) return;
            field = value;
            Repaint();
        }
    }

    /// <summary>The ring's breadth, as a share of the radius.</summary>
    public float Thickness
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Repaint();
        }
    }

    /// <summary>The remaining part ends at the top instead of beginning there, as for a time that runs out.</summary>
    public bool Remaining
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Repaint();
        }
    }

    void Paint(Brush brush)
    {
        if (Share <= 0) return;
        Vector2 centre = brush.Area.Centre;
        float radius = MathF.Min(brush.Area.Width, brush.Area.Height) / 2, turn = 360 * Share;
        var start = Remaining ? -90 - turn : -90;
        if (Thickness > 0)
        {
            brush.Arc(centre, radius * (1 - Thickness / 2), start, start + turn);
            brush.Stroke(radius * Thickness, Resolved.Colour, LineCap.Round);
            return;
        }
        if (Share < 1) brush.MoveTo(centre);
        brush.Arc(centre, radius, start, start + turn);
        brush.ClosePath();
        brush.Fill(Resolved.Colour);
        if (Share >= 1 || !Resolved.TryGet("--hand-color", out Colour hand)) return;
        var angle = (Remaining ? start : start + turn) * MathF.PI / 180;
        brush.BeginPath();
        brush.MoveTo(centre);
        brush.LineTo(centre + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius);
        brush.Stroke(3, hand);
    }
}
