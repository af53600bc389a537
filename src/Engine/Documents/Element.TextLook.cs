namespace Diya;

public partial class Element
{
    /// <summary>The text properties of the element's style.</summary>
    private protected TextStyle TextLook => new()
    {
        Family = Now.Font,
        Size = Now.FontSize,
        Weight = Now.FontWeight,
        Italic = Now.FontSlant == FontSlant.Italic,
        Colour = Now.Colour,
        FootColour = Now.FootColour.A > 0 ? Now.FootColour : null,
        Outline = Now.TextOutline,
        Shadow = Now.TextShadow,
        LetterSpacing = Now.LetterSpacing,
        LineHeight = Now.LineHeight,
        Anchor = Now.TextAnchor,
        Wrap = Now.WhiteSpace == WhiteSpace.Normal,
        Ellipsis = Now.TextOverflow == TextOverflow.Ellipsis,
        Case = Now.TextCase,
        EqualFigures = Now.Figures == Figures.TabularNums,
    };
}
