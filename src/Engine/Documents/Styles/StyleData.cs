/*
 * Plain storage for style values, where the field initialisers are the starting values. Style
 * keeps an instance for what code sets and consults its own Given before reading, so there a
 * starting value does not pass for one that code chose. Fields without an initialiser start at
 * their type's default.
 */
namespace Diya;

/// <summary>A value for every style property, at first the one that holds when nobody says otherwise.</summary>
sealed class StyleData
{
    /// <summary>
    /// Shared, with writable fields: a write here would change the starting values for every
    /// reader.
    /// </summary>
    public static readonly StyleData Initial = new();

    // Box
    public Placement Position;
    public Length Left, Top, Right, Bottom, Width, Height, MinWidth, MinHeight, MaxWidth, MaxHeight;
    public Length MarginLeft = 0, MarginTop = 0, MarginRight = 0, MarginBottom = 0;
    public Length PaddingLeft = 0, PaddingTop = 0, PaddingRight = 0, PaddingBottom = 0;
    public Display Display;
    public Visibility Visibility;
    public Overflow Overflow;
    public float Opacity = 1;
    public Filter Filter;
    public float BackdropBlur;

    // Flex
    public FlexDirection Direction;
    public FlexWrap Wrap;
    public float Grow, Shrink = 1;
    public Length Basis, RowGap = 0, ColumnGap = 0;
    public Align AlignItems = Align.Stretch, AlignSelf;
    public Justify Justify;

    // Background and border
    public Colour BackgroundColour, Tint = Colour.White;
    /// <summary>
    /// None rather than null, and likewise an empty array for Shadows and Transitions, so readers
    /// of a fresh instance meet no null.
    /// </summary>
    public Picture BackgroundImage = Picture.None;
    public BackgroundSize BackgroundSize;
    public LengthPair BackgroundPosition = LengthPair.Centre;
    public BackgroundRepeat BackgroundRepeat;
    public float BorderLeft, BorderTop, BorderRight, BorderBottom;
    /// <summary>
    /// default(Colour), the value StyleText reads from "transparent".
    /// </summary>
    public Colour BorderLeftColour, BorderTopColour, BorderRightColour, BorderBottomColour;
    public Length RadiusTopLeft = 0, RadiusTopRight = 0, RadiusBottomRight = 0, RadiusBottomLeft = 0;
    public BoxShadow[] Shadows = [];
    public BoxOutline Outline;

    // Transform
    public LengthPair Translate = new(0, 0), Origin = LengthPair.Centre;
    public float Rotate;
    /// <summary>
    /// One, not the default zero, which would shrink everything to nothing.
    /// </summary>
    public Vector2 Scale = Vector2.One;

    // Text
    public Colour Colour = Colour.White, FootColour;
    public string Font = Fonts.Body;
    public float FontSize = 30, LetterSpacing, LineHeight;
    public int FontWeight = 400;
    public FontSlant FontSlant;
    public TextAnchor TextAnchor;
    public WhiteSpace WhiteSpace;
    public TextOverflow TextOverflow;
    public TextCase TextCase;
    public Figures Figures;
    public TextOutline TextOutline;
    public TextShadow TextShadow;

    public Transition[] Transitions = [];
}
