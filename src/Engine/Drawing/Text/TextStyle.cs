namespace Diya;

/// <summary>Where a text stands in its area.</summary>
public enum TextAnchor { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre, LowerRight }

/// <summary>A line around every letter. Half of the width lies outside the letter.</summary>
/// <param name="Other">For letters of one colour, beside which the usual line would not be seen.</param>
public readonly record struct TextOutline(float Width, Colour Colour, (Colour Letters, Colour Line) Other = default);

/// <summary>A copy behind the text, moved and softened. <c>Blur</c> is the distance over which it fades, as in style sheets.</summary>
public readonly record struct TextShadow(float X, float Y, float Blur, Colour Colour);

/// <summary>How a text looks. A plain value: comparing two is cheap, and changing one allocates nothing.</summary>
public record struct TextStyle()
{
    /// <summary>A family's name, or <see cref="Fonts.Body"/> or <see cref="Fonts.Display"/>.</summary>
    public string Family { get; set; } = Fonts.Body;
    public float Size { get; set; } = 30;
    /// <summary>100 to 900; 400 is regular, 700 bold.</summary>
    public int Weight { get; set; } = 400;
    public bool Italic { get; set; }
    public Colour Colour { get; set; } = Colour.White;
    /// <summary>When set, the letters run from <see cref="Colour"/> at the top to this at the foot.</summary>
    public Colour? FootColour { get; set; }
    public TextOutline Outline { get; set; }
    public TextShadow Shadow { get; set; }
    /// <summary>Extra room between letters, in layout units.</summary>
    public float LetterSpacing { get; set; }
    /// <summary>From one line to the next; 0 for the typeface's own.</summary>
    public float LineHeight { get; set; }
    public TextAnchor Anchor { get; set; }
    public bool Wrap { get; set; }
    /// <summary>Cuts a line that is too long and ends it with three dots. For text that does not wrap.</summary>
    public bool Ellipsis { get; set; }
    /// <summary>Reads tags such as <c>&lt;b&gt;</c>; when off they show as text.</summary>
    public bool RichText { get; set; }
    public TextCase Case { get; set; }
    /// <summary>All digits equally wide, so that a running number does not shake.</summary>
    public bool EqualFigures { get; set; }

    /// <summary>How far letters, their outline and their shadow may stick out of the text's area.</summary>
    public readonly float Reach =>
        MathF.Max(Size / 4, MathF.Max(Outline.Width / 2, MathF.Max(MathF.Abs(Shadow.X), MathF.Abs(Shadow.Y)) + Shadow.Blur * 1.75f));
}
