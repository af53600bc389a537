namespace Diya;

/// <summary>A value for every style property, at first the one that holds when nobody says otherwise.</summary>
sealed class StyleData
{
    // Box
    public Placement Position;
    public Length Left, Top, Right, Bottom, Width, Height, MinWidth, MinHeight, MaxWidth, MaxHeight;
    public Length MarginLeft = 0, MarginTop = 0, MarginRight = 0, MarginBottom = 0;
    public Length PaddingLeft = 0, PaddingTop = 0, PaddingRight = 0, PaddingBottom = 0;
    public Display Display;
    public Visibility Visibility;
    public Overflow Overflow;
    public float Opacity = 1;

    // Flex
    public FlexDirection Direction;
    public FlexWrap Wrap;
    public float Grow, Shrink = 1;
    public Length Basis, RowGap = 0, ColumnGap = 0;
    public Align AlignItems = Align.Stretch, AlignSelf;
    public Justify Justify;

    // Background and border
    public Colour BackgroundColour, Tint = Colour.White;
    public Picture BackgroundImage = Picture.None;
    public BackgroundSize BackgroundSize;
    public Length BackgroundX = Length.Percent(50), BackgroundY = Length.Percent(50);
    public BackgroundRepeat BackgroundRepeat;
    public float BorderLeft, BorderTop, BorderRight, BorderBottom;
    public Colour BorderLeftColour, BorderTopColour, BorderRightColour, BorderBottomColour;
    public Length RadiusTopLeft = 0, RadiusTopRight = 0, RadiusBottomRight = 0, RadiusBottomLeft = 0;

    // Transform
    public Length TranslateX = 0, TranslateY = 0;
    public float Rotate;
    public Vector2 Scale = Vector2.One;
    public Length OriginX = Length.Percent(50), OriginY = Length.Percent(50);

    // Text
    public Colour Colour = Colour.White;
    public string Font = "";
    public float FontSize = 30, LetterSpacing, LineHeight;
    public int FontWeight = 400;
    public FontSlant FontSlant;
    public TextAnchor TextAnchor;
    public WhiteSpace WhiteSpace;
}
