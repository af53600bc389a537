namespace Diya;

public enum PanelScaling
{
    /// <summary>The root is never smaller than the reference: what has room to spare grows.</summary>
    Expand,
    /// <summary>The root is never larger than the reference.</summary>
    Shrink,
    Width,
    Height,
    /// <summary>Between width and height, by <see cref="Panel.Match"/>.</summary>
    Match,
    /// <summary>Always <see cref="Panel.Scale"/> pixels to a unit.</summary>
    Constant,
}

public sealed partial class Panel
{
    public PanelScaling Scaling { get; set; }

    /// <summary>The size for which documents are made, in layout units.</summary>
    public Vector2 Reference { get; set; } = new(2960, 1440);

    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match { get; set; }

    /// <summary>A factor on top of the scaling.</summary>
    public float Scale { get; set; } = 1;

    Vector2 Pixels => Target is { } target ? new(target.Width, target.Height) : new(Screen.Width, Screen.Height);

    /// <summary>Pixels to one layout unit.</summary>
    public float PixelsPerUnit
    {
        get
        {
            var pixels = Pixels;
            float width = pixels.X / Reference.X, height = pixels.Y / Reference.Y;
            return Scale * Scaling switch
            {
                PanelScaling.Expand => MathF.Min(width, height),
                PanelScaling.Shrink => MathF.Max(width, height),
                PanelScaling.Width => width,
                PanelScaling.Height => height,
                // Halfway between twice and half as large lies the same size, so it goes by powers.
                PanelScaling.Match => MathF.Pow(width, 1 - Match) * MathF.Pow(height, Match),
                _ => 1,
            };
        }
    }

    internal Affine ToPixels => Affine.Turn(0, Vector2.One * PixelsPerUnit);

    /// <summary>A point of the screen, in pixels from the bottom left, in this panel's units from the top left.</summary>
    public Vector2 FromScreen(Vector2 pixels) => new Vector2(pixels.X, Pixels.Y - pixels.Y) / PixelsPerUnit;

    public Vector2 ToScreen(Vector2 point)
    {
        var pixels = point * PixelsPerUnit;
        return new(pixels.X, Pixels.Y - pixels.Y);
    }

    /// <summary>How far notches, bars and an open keyboard reach in from each edge, in layout units.</summary>
    public Sides<float> SafeInsets => InsetsOf(Screen.SafeArea);

    /// <summary>How far an area of the screen, in pixels from the bottom left, lies inside each edge, in layout units.</summary>
    public Sides<float> InsetsOf(Rect area)
    {
        var scale = PixelsPerUnit;
        return new(area.X / scale, (Screen.Height - area.Bottom) / scale, (Screen.Width - area.Right) / scale, area.Y / scale);
    }
}
