/*
 * Declares the style properties, and by constructing each one registers it: the base constructor
 * gives it the next index, adds it to Property.All and, if asked, to Property.Inherited. Each
 * entry joins the name used in sheets, the work a change calls for, the reader of its text and an
 * accessor to its field in StyleData. The accessor returns a reference, so comparing, copying,
 * setting and gliding all go through it. The order of the fields sets the indices, which
 * PropertySet uses as bit numbers, and the name table has to come after them all.
 */
namespace Diya;

/// <summary>Every style property there is.</summary>
static class Properties
{
    // Box
    public static readonly Property<Placement> Position = new("position", Affects.Layout, StyleText.Word<Placement>, static (StyleData data) => ref data.Position);
    /// <summary>
    /// The reader and the accessor must agree with the type argument, but nothing ties the accessor
    /// to the name: a copied line that still points at another field compiles and writes there.
    /// </summary>
    public static readonly Property<Length> Left = new("left", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.Left);
    public static readonly Property<Length> Top = new("top", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.Top);
    public static readonly Property<Length> Right = new("right", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.Right);
    public static readonly Property<Length> Bottom = new("bottom", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.Bottom);
    /// <summary>
    /// Lengths glide through Length.Lerp: 100px to 200px is 150px half way, while auto to 200px is
    /// 200px from the first write, as auto has no number to start from.
    /// </summary>
    public static readonly Property<Length> Width = new("width", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.Width);
    public static readonly Property<Length> Height = new("height", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.Height);
    public static readonly Property<Length> MinWidth = new("min-width", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MinWidth);
    public static readonly Property<Length> MinHeight = new("min-height", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MinHeight);
    public static readonly Property<Length> MaxWidth = new("max-width", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MaxWidth);
    public static readonly Property<Length> MaxHeight = new("max-height", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MaxHeight);
    /// <summary>
    /// A zero takes the unit of the other end, so 0px to 50% is 25% half way; 10px to 50% cannot be
    /// mixed and jumps.
    /// </summary>
    public static readonly Property<Length> MarginLeft = new("margin-left", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MarginLeft);
    public static readonly Property<Length> MarginTop = new("margin-top", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MarginTop);
    public static readonly Property<Length> MarginRight = new("margin-right", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MarginRight);
    public static readonly Property<Length> MarginBottom = new("margin-bottom", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.MarginBottom);
    /// <summary>
    /// Paddings are lengths as margins are, and Resolved measures both against the parent's width,
    /// the top and bottom ones too.
    /// </summary>
    public static readonly Property<Length> PaddingLeft = new("padding-left", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.PaddingLeft);
    public static readonly Property<Length> PaddingTop = new("padding-top", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.PaddingTop);
    public static readonly Property<Length> PaddingRight = new("padding-right", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.PaddingRight);
    public static readonly Property<Length> PaddingBottom = new("padding-bottom", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.PaddingBottom);
    /// <summary>
    /// Enums have no entry in Blends, so Glide returns null and the value changes at once. The two
    /// flags ask for both kinds of work after one change.
    /// </summary>
    public static readonly Property<Display> Display = new("display", Affects.Layout | Affects.Showing, StyleText.Word<Display>, static (StyleData data) => ref data.Display);
    /// <summary>
    /// Children take this over unless they say otherwise, unlike the other box properties. It calls
    /// for new painting but not for a new layout.
    /// </summary>
    public static readonly Property<Visibility> Visibility = new("visibility", Affects.Paint, StyleText.Word<Visibility>, static (StyleData data) => ref data.Visibility, inherited: true);
    public static readonly Property<Overflow> Overflow = new("overflow", Affects.Layout | Affects.Showing, StyleText.Word<Overflow>, static (StyleData data) => ref data.Overflow);
    /// <summary>
    /// Showing alone means that the finished picture can stay as it is, and only how strongly it is
    /// shown changes.
    /// </summary>
    public static readonly Property<float> Opacity = new("opacity", Affects.Showing, StyleText.Share, static (StyleData data) => ref data.Opacity);
    /// <summary>
    /// Glides part by part, and its default leaves the picture unchanged, since 0 means "as it is"
    /// for darkness and greyness and no blur for the third.
    /// </summary>
    public static readonly Property<Filter> Filter = new("filter", Affects.Showing, StyleText.Filter, static (StyleData data) => ref data.Filter);
    /// <summary>
    /// Sheets write a filter here, but what is kept is a single number, so it glides as a float.
    /// Unlike filter it belongs to the element's own painting.
    /// </summary>
    public static readonly Property<float> BackdropBlur = new("backdrop-filter", Affects.Paint, StyleText.Backdrop, static (StyleData data) => ref data.BackdropBlur);

    // Flex
    public static readonly Property<FlexDirection> Direction = new("flex-direction", Affects.Layout, StyleText.Word<FlexDirection>, static (StyleData data) => ref data.Direction);
    public static readonly Property<FlexWrap> Wrap = new("flex-wrap", Affects.Layout, StyleText.Word<FlexWrap>, static (StyleData data) => ref data.Wrap);
    /// <summary>
    /// A bare number and not a length, so it glides smoothly as a float.
    /// </summary>
    public static readonly Property<float> Grow = new("flex-grow", Affects.Layout, StyleText.Number, static (StyleData data) => ref data.Grow);
    public static readonly Property<float> Shrink = new("flex-shrink", Affects.Layout, StyleText.Number, static (StyleData data) => ref data.Shrink);
    /// <summary>
    /// Being a Length, this can be auto, which leaves the size to the layout; Length.Of then gives
    /// no number.
    /// </summary>
    public static readonly Property<Length> Basis = new("flex-basis", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.Basis);
    public static readonly Property<Length> RowGap = new("row-gap", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.RowGap);
    public static readonly Property<Length> ColumnGap = new("column-gap", Affects.Layout, StyleText.Length, static (StyleData data) => ref data.ColumnGap);
    /// <summary>
    /// Shares its type and reader with align-self, so a word added to Align is accepted by both.
    /// </summary>
    public static readonly Property<Align> AlignItems = new("align-items", Affects.Layout, StyleText.Word<Align>, static (StyleData data) => ref data.AlignItems);
    public static readonly Property<Align> AlignSelf = new("align-self", Affects.Layout, StyleText.Word<Align>, static (StyleData data) => ref data.AlignSelf);
    public static readonly Property<Justify> Justify = new("justify-content", Affects.Layout, StyleText.Word<Justify>, static (StyleData data) => ref data.Justify);

    // Background and border
    public static readonly Property<Colour> BackgroundColour = new("background-color", Affects.Paint, StyleText.Colour, static (StyleData data) => ref data.BackgroundColour);
    /// <summary>
    /// Pictures have no blend, so a gradient or image is swapped without steps in between. An empty
    /// value is Picture.None, which Resolved hands out as null.
    /// </summary>
    public static readonly Property<Picture> BackgroundImage = new("background-image", Affects.Paint, StyleText.Picture, static (StyleData data) => ref data.BackgroundImage);
    public static readonly Property<Colour> Tint = new("background-tint", Affects.Paint, StyleText.Colour, static (StyleData data) => ref data.Tint);
    /// <summary>
    /// Compared by value as a record, but without a blend: even a change from one given size to
    /// another happens at once.
    /// </summary>
    public static readonly Property<BackgroundSize> BackgroundSize = new("background-size", Affects.Paint, StyleText.BackgroundSize, static (StyleData data) => ref data.BackgroundSize);
    /// <summary>
    /// The two axes blend separately, so one can glide while the other jumps. The same reader
    /// serves transform-origin and the centre of radial gradients; a change to it reaches all
    /// three.
    /// </summary>
    public static readonly Property<LengthPair> BackgroundPosition = new("background-position", Affects.Paint, StyleText.Position, static (StyleData data) => ref data.BackgroundPosition);
    public static readonly Property<BackgroundRepeat> BackgroundRepeat = new("background-repeat", Affects.Paint, StyleText.Word<BackgroundRepeat>, static (StyleData data) => ref data.BackgroundRepeat);
    /// <summary>
    /// A plain number of units, so it can be neither auto nor a per cent. A change moves the
    /// content and alters the picture, hence both flags.
    /// </summary>
    public static readonly Property<float> BorderLeft = new("border-left-width", Affects.Layout | Affects.Paint, StyleText.Units, static (StyleData data) => ref data.BorderLeft);
    public static readonly Property<float> BorderTop = new("border-top-width", Affects.Layout | Affects.Paint, StyleText.Units, static (StyleData data) => ref data.BorderTop);
    public static readonly Property<float> BorderRight = new("border-right-width", Affects.Layout | Affects.Paint, StyleText.Units, static (StyleData data) => ref data.BorderRight);
    public static readonly Property<float> BorderBottom = new("border-bottom-width", Affects.Layout | Affects.Paint, StyleText.Units, static (StyleData data) => ref data.BorderBottom);
    /// <summary>
    /// Colour alone takes no room, so unlike the width it asks only for painting.
    /// </summary>
    public static readonly Property<Colour> BorderLeftColour = new("border-left-color", Affects.Paint, StyleText.Colour, static (StyleData data) => ref data.BorderLeftColour);
    public static readonly Property<Colour> BorderTopColour = new("border-top-color", Affects.Paint, StyleText.Colour, static (StyleData data) => ref data.BorderTopColour);
    public static readonly Property<Colour> BorderRightColour = new("border-right-color", Affects.Paint, StyleText.Colour, static (StyleData data) => ref data.BorderRightColour);
    public static readonly Property<Colour> BorderBottomColour = new("border-bottom-color", Affects.Paint, StyleText.Colour, static (StyleData data) => ref data.BorderBottomColour);
    /// <summary>
    /// Corners take per cents as well; Resolved measures the top left one against the shorter side
    /// of the element.
    /// </summary>
    public static readonly Property<Length> RadiusTopLeft = new("border-top-left-radius", Affects.Paint, StyleText.Length, static (StyleData data) => ref data.RadiusTopLeft);
    public static readonly Property<Length> RadiusTopRight = new("border-top-right-radius", Affects.Paint, StyleText.Length, static (StyleData data) => ref data.RadiusTopRight);
    public static readonly Property<Length> RadiusBottomRight = new("border-bottom-right-radius", Affects.Paint, StyleText.Length, static (StyleData data) => ref data.RadiusBottomRight);
    public static readonly Property<Length> RadiusBottomLeft = new("border-bottom-left-radius", Affects.Paint, StyleText.Length, static (StyleData data) => ref data.RadiusBottomLeft);
    /// <summary>
    /// Painted without any effect on layout, and with no blend it changes at once.
    /// </summary>
    public static readonly Property<BoxOutline> Outline = new("outline", Affects.Paint, StyleText.BoxOutline, static (StyleData data) => ref data.Outline);
    /// <summary>
    /// Copying a style copies the reference to this array, as does applying a setter, so never
    /// change one in place: put a new array there. Equality compares the contents, so an equal list
    /// counts as no change.
    /// </summary>
    public static readonly Property<BoxShadow[]> Shadows = new("box-shadow", Affects.Paint, StyleText.Shadows, static (StyleData data) => ref data.Shadows);

    // Transform
    public static readonly Property<LengthPair> Translate = new("translate", Affects.Showing, StyleText.Pair, static (StyleData data) => ref data.Translate);
    /// <summary>
    /// Angles blend as plain numbers and do not seek the shorter way: 350 to 10 passes 180 half
    /// way.
    /// </summary>
    public static readonly Property<float> Rotate = new("rotate", Affects.Showing, StyleText.Degrees, static (StyleData data) => ref data.Rotate);
    /// <summary>
    /// Not clamped while gliding, so a curve that reaches share 1.1 takes (1, 1) to (2, 2) as far
    /// as (2.1, 2.1).
    /// </summary>
    public static readonly Property<Vector2> Scale = new("scale", Affects.Showing, StyleText.Scale, static (StyleData data) => ref data.Scale);
    public static readonly Property<LengthPair> Origin = new("transform-origin", Affects.Showing, StyleText.Position, static (StyleData data) => ref data.Origin);

    // Text
    public static readonly Property<Colour> Colour = new("color", Affects.Ink, StyleText.Colour, static (StyleData data) => ref data.Colour, inherited: true);
    /// <summary>
    /// Ink work only: letters are coloured anew, but the text keeps its size.
    /// </summary>
    public static readonly Property<Colour> FootColour = new("text-foot-color", Affects.Ink, StyleText.Colour, static (StyleData data) => ref data.FootColour, inherited: true);
    /// <summary>
    /// Text work covers the setting of the text and so its size. Strings have no blend, so a font
    /// changes at once.
    /// </summary>
    public static readonly Property<string> Font = new("font-family", Affects.Text, StyleText.Font, static (StyleData data) => ref data.Font, inherited: true);
    public static readonly Property<float> FontSize = new("font-size", Affects.Text, StyleText.Units, static (StyleData data) => ref data.FontSize, inherited: true);
    public static readonly Property<float> LetterSpacing = new("letter-spacing", Affects.Text, StyleText.Units, static (StyleData data) => ref data.LetterSpacing, inherited: true);
    /// <summary>
    /// Index 64, the first in the upper half of PropertySet. C# takes a shift of a ulong modulo 64,
    /// so its bit there is number 0. The set has 128 bits, so an index of 128 or more would collide
    /// with an earlier one.
    /// </summary>
    public static readonly Property<float> LineHeight = new("line-height", Affects.Text, StyleText.Units, static (StyleData data) => ref data.LineHeight, inherited: true);
    /// <summary>
    /// Blends knows float but not int, so 400 to 700 has no steps in between.
    /// </summary>
    public static readonly Property<int> FontWeight = new("font-weight", Affects.Text, StyleText.Weight, static (StyleData data) => ref data.FontWeight, inherited: true);
    public static readonly Property<FontSlant> FontSlant = new("font-style", Affects.Text, StyleText.Word<FontSlant>, static (StyleData data) => ref data.FontSlant, inherited: true);
    /// <summary>
    /// Moves the letters without changing the size of the text, hence Ink and not Text.
    /// </summary>
    public static readonly Property<TextAnchor> TextAnchor = new("text-align", Affects.Ink, StyleText.Anchor, static (StyleData data) => ref data.TextAnchor, inherited: true);
    /// <summary>
    /// Not inherited, unlike the other text properties: each element has to set it for itself.
    /// </summary>
    public static readonly Property<TextOverflow> TextOverflow = new("text-overflow", Affects.Text, StyleText.Word<TextOverflow>, static (StyleData data) => ref data.TextOverflow);
    public static readonly Property<WhiteSpace> WhiteSpace = new("white-space", Affects.Text, StyleText.Word<WhiteSpace>, static (StyleData data) => ref data.WhiteSpace, inherited: true);
    public static readonly Property<TextCase> TextCase = new("text-transform", Affects.Text, StyleText.Word<TextCase>, static (StyleData data) => ref data.TextCase, inherited: true);
    public static readonly Property<Figures> Figures = new("font-variant-numeric", Affects.Text, StyleText.Word<Figures>, static (StyleData data) => ref data.Figures, inherited: true);
    /// <summary>
    /// Has no blend and changes at once, whereas the text shadow below glides in offset, blur and
    /// colour.
    /// </summary>
    public static readonly Property<TextOutline> TextOutline = new("text-outline", Affects.Ink, StyleText.Outline, static (StyleData data) => ref data.TextOutline, inherited: true);
    public static readonly Property<TextShadow> TextShadow = new("text-shadow", Affects.Ink, StyleText.TextShadow, static (StyleData data) => ref data.TextShadow, inherited: true);

    // Change over time
    public static readonly Property<Transition[]> Transitions = new("transition", Affects.Nothing, StyleText.Transitions, static (StyleData data) => ref data.Transitions);

    /// <summary>
    /// Static fields are set in the order they are written, so a property declared below this line
    /// would be missing from the table. Two properties of one name make ToDictionary throw, and the
    /// class then fails to initialise.
    /// </summary>
    static readonly Dictionary<string, Property> named = Property.All.ToDictionary(property => property.Name);

    /// <summary>
    /// Gives null for an unknown name. The match is exact, upper and lower case included.
    /// </summary>
    public static Property? Named(string name) => named.GetValueOrDefault(name);
}
