/*
 * Gives code a nullable property for each style property it may set on an element, and passes
 * reads and writes on to a descriptor in Properties. Reads go through Get or GetValue and answer
 * null unless code has set the property here, so a value that only a sheet gives is not seen.
 * Writes go through Set or SetValue, which store the value, note it in Given and mark the element.
 * Get and Set serve the classes, such as strings, pictures and arrays; GetValue and SetValue serve
 * structs and enumerations, whose null needs Nullable. The setters at the end have no store of
 * their own and write several of the others.
 */
namespace Diya;

/// <summary>
/// Style that code sets on one element. Every property is null until it is set, and null again gives it back to the style sheets.
/// Setting the value it has already costs nothing.
/// </summary>
public sealed partial class Style
{
    // Box
    public Placement? Position { get => GetValue(Properties.Position); set => SetValue(Properties.Position, value); }
    /// <summary>
    /// Null and Length.Auto are not the same here. Null takes the property out of Given, while Auto
    /// is a value like any other and stays set until code gives it back.
    /// </summary>
    public Length? Left { get => GetValue(Properties.Left); set => SetValue(Properties.Left, value); }
    public Length? Top { get => GetValue(Properties.Top); set => SetValue(Properties.Top, value); }
    public Length? Right { get => GetValue(Properties.Right); set => SetValue(Properties.Right, value); }
    public Length? Bottom { get => GetValue(Properties.Bottom); set => SetValue(Properties.Bottom, value); }
    public Length? Width { get => GetValue(Properties.Width); set => SetValue(Properties.Width, value); }
    public Length? Height { get => GetValue(Properties.Height); set => SetValue(Properties.Height, value); }
    public Length? MinWidth { get => GetValue(Properties.MinWidth); set => SetValue(Properties.MinWidth, value); }
    public Length? MinHeight { get => GetValue(Properties.MinHeight); set => SetValue(Properties.MinHeight, value); }
    public Length? MaxWidth { get => GetValue(Properties.MaxWidth); set => SetValue(Properties.MaxWidth, value); }
    public Length? MaxHeight { get => GetValue(Properties.MaxHeight); set => SetValue(Properties.MaxHeight, value); }
    public Length? MarginLeft { get => GetValue(Properties.MarginLeft); set => SetValue(Properties.MarginLeft, value); }
    public Length? MarginTop { get => GetValue(Properties.MarginTop); set => SetValue(Properties.MarginTop, value); }
    public Length? MarginRight { get => GetValue(Properties.MarginRight); set => SetValue(Properties.MarginRight, value); }
    public Length? MarginBottom { get => GetValue(Properties.MarginBottom); set => SetValue(Properties.MarginBottom, value); }
    public Length? PaddingLeft { get => GetValue(Properties.PaddingLeft); set => SetValue(Properties.PaddingLeft, value); }
    public Length? PaddingTop { get => GetValue(Properties.PaddingTop); set => SetValue(Properties.PaddingTop, value); }
    public Length? PaddingRight { get => GetValue(Properties.PaddingRight); set => SetValue(Properties.PaddingRight, value); }
    public Length? PaddingBottom { get => GetValue(Properties.PaddingBottom); set => SetValue(Properties.PaddingBottom, value); }
    public Display? Display { get => GetValue(Properties.Display); set => SetValue(Properties.Display, value); }
    public Visibility? Visibility { get => GetValue(Properties.Visibility); set => SetValue(Properties.Visibility, value); }
    public Overflow? Overflow { get => GetValue(Properties.Overflow); set => SetValue(Properties.Overflow, value); }
    /// <summary>
    /// Like the other floats, this ignores NaN: after Opacity = 0.5f, assigning 0f / 0f leaves 0.5
    /// in place. Only null unsets it.
    /// </summary>
    public float? Opacity { get => GetValue(Properties.Opacity); set => SetValue(Properties.Opacity, value); }
    /// <summary>
    /// Stored as one value, not merged part by part. Setting a filter that has only a blur also
    /// sets its darkness and greyness to what that filter holds.
    /// </summary>
    public Filter? Filter { get => GetValue(Properties.Filter); set => SetValue(Properties.Filter, value); }
    /// <summary>Softens the world behind the element, where the machine is fast enough.</summary>
    public float? BackdropBlur { get => GetValue(Properties.BackdropBlur); set => SetValue(Properties.BackdropBlur, value); }

    // Flex
    public FlexDirection? Direction { get => GetValue(Properties.Direction); set => SetValue(Properties.Direction, value); }
    public FlexWrap? Wrap { get => GetValue(Properties.Wrap); set => SetValue(Properties.Wrap, value); }
    /// <summary>
    /// A sheet's "flex: 1" expands to grow 1, shrink 1 and basis 0. Setting Grow to 1 here writes
    /// that one property, so Shrink and Basis must be set too for the same effect.
    /// </summary>
    public float? Grow { get => GetValue(Properties.Grow); set => SetValue(Properties.Grow, value); }
    public float? Shrink { get => GetValue(Properties.Shrink); set => SetValue(Properties.Shrink, value); }
    public Length? Basis { get => GetValue(Properties.Basis); set => SetValue(Properties.Basis, value); }
    /// <summary>
    /// A sheet's "gap" covers both gaps, but there is no such setter here, so code that wants them
    /// equal sets RowGap and ColumnGap.
    /// </summary>
    public Length? RowGap { get => GetValue(Properties.RowGap); set => SetValue(Properties.RowGap, value); }
    public Length? ColumnGap { get => GetValue(Properties.ColumnGap); set => SetValue(Properties.ColumnGap, value); }
    public Align? AlignItems { get => GetValue(Properties.AlignItems); set => SetValue(Properties.AlignItems, value); }
    public Align? AlignSelf { get => GetValue(Properties.AlignSelf); set => SetValue(Properties.AlignSelf, value); }
    public Justify? Justify { get => GetValue(Properties.Justify); set => SetValue(Properties.Justify, value); }

    // Background and border
    public Colour? BackgroundColour { get => GetValue(Properties.BackgroundColour); set => SetValue(Properties.BackgroundColour, value); }
    /// <summary><see cref="Picture.None"/> hides what a sheet shows.</summary>
    public Picture? BackgroundImage { get => Get(Properties.BackgroundImage); set => Set(Properties.BackgroundImage, value); }
    /// <summary>Multiplies the picture's colours.</summary>
    public Colour? Tint { get => GetValue(Properties.Tint); set => SetValue(Properties.Tint, value); }
    public BackgroundSize? BackgroundSize { get => GetValue(Properties.BackgroundSize); set => SetValue(Properties.BackgroundSize, value); }
    public LengthPair? BackgroundPosition { get => GetValue(Properties.BackgroundPosition); set => SetValue(Properties.BackgroundPosition, value); }
    public BackgroundRepeat? BackgroundRepeat { get => GetValue(Properties.BackgroundRepeat); set => SetValue(Properties.BackgroundRepeat, value); }
    /// <summary>
    /// Border widths are plain floats, so unlike margins and padding they cannot hold a percentage
    /// or Auto. The border colours start as default(Colour), which is what sheets call transparent,
    /// so a width needs a colour beside it to be seen.
    /// </summary>
    public float? BorderLeft { get => GetValue(Properties.BorderLeft); set => SetValue(Properties.BorderLeft, value); }
    public float? BorderTop { get => GetValue(Properties.BorderTop); set => SetValue(Properties.BorderTop, value); }
    public float? BorderRight { get => GetValue(Properties.BorderRight); set => SetValue(Properties.BorderRight, value); }
    public float? BorderBottom { get => GetValue(Properties.BorderBottom); set => SetValue(Properties.BorderBottom, value); }
    public Colour? BorderLeftColour { get => GetValue(Properties.BorderLeftColour); set => SetValue(Properties.BorderLeftColour, value); }
    public Colour? BorderTopColour { get => GetValue(Properties.BorderTopColour); set => SetValue(Properties.BorderTopColour, value); }
    public Colour? BorderRightColour { get => GetValue(Properties.BorderRightColour); set => SetValue(Properties.BorderRightColour, value); }
    public Colour? BorderBottomColour { get => GetValue(Properties.BorderBottomColour); set => SetValue(Properties.BorderBottomColour, value); }
    public Length? RadiusTopLeft { get => GetValue(Properties.RadiusTopLeft); set => SetValue(Properties.RadiusTopLeft, value); }
    public Length? RadiusTopRight { get => GetValue(Properties.RadiusTopRight); set => SetValue(Properties.RadiusTopRight, value); }
    public Length? RadiusBottomRight { get => GetValue(Properties.RadiusBottomRight); set => SetValue(Properties.RadiusBottomRight, value); }
    public Length? RadiusBottomLeft { get => GetValue(Properties.RadiusBottomLeft); set => SetValue(Properties.RadiusBottomLeft, value); }
    public BoxOutline? Outline { get => GetValue(Properties.Outline); set => SetValue(Properties.Outline, value); }
    /// <summary>
    /// Write keeps the reference to the array it is given. Changing an entry afterwards does not
    /// pass through the setter, so the element is not marked; assign a new array instead. An empty
    /// array is a set value that means no shadows, while null gives the property back to the
    /// sheets.
    /// </summary>
    public BoxShadow[]? Shadows { get => Get(Properties.Shadows); set => Set(Properties.Shadows, value); }

    // Transform
    /// <summary>Moves, turns and scales the finished picture; nothing is laid out anew.</summary>
    public LengthPair? Translate { get => GetValue(Properties.Translate); set => SetValue(Properties.Translate, value); }
    public float? Rotate { get => GetValue(Properties.Rotate); set => SetValue(Properties.Rotate, value); }
    /// <summary>
    /// NaN in either half makes SetValue drop the whole vector: assigning (2, NaN) to a scale of
    /// (1, 1) leaves (1, 1), not (2, 1).
    /// </summary>
    public Vector2? Scale { get => GetValue(Properties.Scale); set => SetValue(Properties.Scale, value); }
    public LengthPair? Origin { get => GetValue(Properties.Origin); set => SetValue(Properties.Origin, value); }

    // Text
    /// <summary>Of the text. It also ends a gradient that a sheet gave the letters.</summary>
    public Colour? Colour
    {
        // Reads the top colour only. Whether the letters run to another colour is seen from
        // FootColour.
        get => GetValue(Properties.Colour);
        // Order matters to callers. Each assignment to Colour overwrites FootColour, so code that
        // wants a gradient sets Colour first and FootColour after it.
        set
        {
            SetValue(Properties.Colour, value);
            FootColour = value is null ? null : default(Colour);
        }
    }
    /// <summary>When visible, letters run from <see cref="Colour"/> at the top to this at the foot.</summary>
    public Colour? FootColour { get => GetValue(Properties.FootColour); set => SetValue(Properties.FootColour, value); }
    /// <summary>
    /// A string is a class, so this uses Get and Set, and only null unsets it.
    /// </summary>
    public string? Font { get => Get(Properties.Font); set => Set(Properties.Font, value); }
    public float? FontSize { get => GetValue(Properties.FontSize); set => SetValue(Properties.FontSize, value); }
    public float? LetterSpacing { get => GetValue(Properties.LetterSpacing); set => SetValue(Properties.LetterSpacing, value); }
    public float? LineHeight { get => GetValue(Properties.LineHeight); set => SetValue(Properties.LineHeight, value); }
    /// <summary>
    /// The same numbers that sheets use, where StyleText.Weight reads "normal" as 400 and "bold" as
    /// 700.
    /// </summary>
    public int? FontWeight { get => GetValue(Properties.FontWeight); set => SetValue(Properties.FontWeight, value); }
    public FontSlant? FontSlant { get => GetValue(Properties.FontSlant); set => SetValue(Properties.FontSlant, value); }
    public TextAnchor? TextAnchor { get => GetValue(Properties.TextAnchor); set => SetValue(Properties.TextAnchor, value); }
    public TextOverflow? TextOverflow { get => GetValue(Properties.TextOverflow); set => SetValue(Properties.TextOverflow, value); }
    public WhiteSpace? WhiteSpace { get => GetValue(Properties.WhiteSpace); set => SetValue(Properties.WhiteSpace, value); }
    public TextCase? TextCase { get => GetValue(Properties.TextCase); set => SetValue(Properties.TextCase, value); }
    public Figures? Figures { get => GetValue(Properties.Figures); set => SetValue(Properties.Figures, value); }
    public TextOutline? TextOutline { get => GetValue(Properties.TextOutline); set => SetValue(Properties.TextOutline, value); }
    public TextShadow? TextShadow { get => GetValue(Properties.TextShadow); set => SetValue(Properties.TextShadow, value); }

    // Change over time
    public Transition[]? Transitions { get => Get(Properties.Transitions); set => Set(Properties.Transitions, value); }

    // All sides or corners at once
    public Length? Margin { set => MarginLeft = MarginTop = MarginRight = MarginBottom = value; }
    /// <summary>
    /// The chain runs from right to left and hands on the assigned value itself, not what a getter
    /// returns. Null therefore unsets all four sides, and each side marks the element only if it
    /// changes. Having no getter, this is read back one side at a time.
    /// </summary>
    public Length? Padding { set => PaddingLeft = PaddingTop = PaddingRight = PaddingBottom = value; }
    /// <summary>
    /// Sets the four offsets and leaves Position alone.
    /// </summary>
    public Length? Inset { set => Left = Top = Right = Bottom = value; }
    /// <summary>
    /// NaN travels along the whole chain and is dropped at each side, so all four widths keep what
    /// they had.
    /// </summary>
    public float? BorderWidth { set => BorderLeft = BorderTop = BorderRight = BorderBottom = value; }
    /// <summary>
    /// Touches colours only, whereas a sheet's "border" shorthand always gives both widths and
    /// colours, falling back to "0" and "transparent" for what it does not name.
    /// </summary>
    public Colour? BorderColour { set => BorderLeftColour = BorderTopColour = BorderRightColour = BorderBottomColour = value; }
    /// <summary>
    /// Writes the four corners, which stay separate properties: setting RadiusTopLeft afterwards
    /// changes that corner alone.
    /// </summary>
    public Length? Radius { set => RadiusTopLeft = RadiusTopRight = RadiusBottomRight = RadiusBottomLeft = value; }
}
