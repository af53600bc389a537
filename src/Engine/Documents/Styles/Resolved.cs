/*
 * Lets callers read how an element looks now, from two sources: its place, which the layout sets,
 * and its current style. It stores only the element and asks it anew on each read, so a kept
 * Resolved follows later changes. Some lengths are turned into layout units on the way out, others
 * are handed over as written. The TryGet methods look up custom properties as text and parse them
 * on each call.
 */
using System.Globalization;

namespace Diya;

/// <summary>An element's look at this moment. Sizes are in layout units and not a number before the first layout.</summary>
public readonly struct Resolved
{
    readonly Element element;

    /// <summary>
    /// A default Resolved has no element, and reading from it throws.
    /// </summary>
    internal Resolved(Element element) => this.element = element;

    StyleData Now => element.Now;

    public float Left => element.Place.X;
    public float Top => element.Place.Y;
    public float Width => element.Place.Width;
    public float Height => element.Place.Height;

    // As the style has them, in units or per cent.
    public Length MinHeight => Now.MinHeight;
    /// <summary>
    /// Still a Length: ask IsAuto or IsPercent before using its Value as units.
    /// </summary>
    public Length MaxHeight => Now.MaxHeight;

    /// <summary>
    /// The parent's width, or 0 without a parent. It is the measure for margins and paddings on all
    /// four sides, so a per cent at the top does not depend on the height.
    /// </summary>
    float Across => element.Parent?.Place.Width ?? 0;
    public float MarginLeft => Axis.Margin(Now.MarginLeft, Across);
    public float MarginTop => Axis.Margin(Now.MarginTop, Across);
    public float MarginRight => Axis.Margin(Now.MarginRight, Across);
    public float MarginBottom => Axis.Margin(Now.MarginBottom, Across);
    public float PaddingLeft => Axis.Margin(Now.PaddingLeft, Across);
    public float PaddingTop => Axis.Margin(Now.PaddingTop, Across);
    public float PaddingRight => Axis.Margin(Now.PaddingRight, Across);
    public float PaddingBottom => Axis.Margin(Now.PaddingBottom, Across);

    public float BorderLeft => Now.BorderLeft;
    public float BorderTop => Now.BorderTop;
    public float BorderRight => Now.BorderRight;
    public float BorderBottom => Now.BorderBottom;
    /// <summary>
    /// A per cent counts on the shorter side: 50% of a 200 by 80 element is 40.
    /// </summary>
    public float RadiusTopLeft => Now.RadiusTopLeft.Of(MathF.Min(Width, Height));
    public Colour BorderLeftColour => Now.BorderLeftColour;
    public Colour BorderTopColour => Now.BorderTopColour;
    public Colour BorderRightColour => Now.BorderRightColour;
    public Colour BorderBottomColour => Now.BorderBottomColour;

    public Display Display => Now.Display;
    public Visibility Visibility => Now.Visibility;
    public Placement Position => Now.Position;
    public Overflow Overflow => Now.Overflow;
    public float Opacity => Now.Opacity;
    public FlexDirection Direction => Now.Direction;
    public float Grow => Now.Grow;
    public float Shrink => Now.Shrink;
    public Align AlignItems => Now.AlignItems;

    public Colour BackgroundColour => Now.BackgroundColour;
    /// <summary>Null when there is none.</summary>
    public Picture? BackgroundImage => Now.BackgroundImage == Picture.None ? null : Now.BackgroundImage;
    /// <summary>
    /// Its lengths are not worked out here; they may be auto or per cents.
    /// </summary>
    public BackgroundSize BackgroundSize => Now.BackgroundSize;
    public LengthPair BackgroundPosition => Now.BackgroundPosition;
    public BackgroundRepeat BackgroundRepeat => Now.BackgroundRepeat;
    public Colour Tint => Now.Tint;

    /// <summary>In layout units.</summary>
    public Vector2 Translate => Now.Translate.Of(element.Box.Size);
    public float Rotate => Now.Rotate;
    public Vector2 Scale => Now.Scale;

    public Colour Colour => Now.Colour;
    public string Font => Now.Font;
    public float FontSize => Now.FontSize;
    public int FontWeight => Now.FontWeight;
    public FontSlant FontSlant => Now.FontSlant;
    public float LetterSpacing => Now.LetterSpacing;
    public TextCase TextCase => Now.TextCase;
    public TextAnchor TextAnchor => Now.TextAnchor;
    public WhiteSpace WhiteSpace => Now.WhiteSpace;

    // Custom properties, by the name that sheets use, such as "--ring-texture". False when none holds here or it is of another kind.

    public bool TryGet(string name, out Colour colour)
    {
        // Stays as the result for "transparent", which returns true without parsing, so only the
        // return value tells that from a missing property.
        colour = default;
        return element.FindVariable(name) is { } text && (text == "transparent" || Colour.TryParse(text, out colour));
    }

    public bool TryGet(string name, out float number)
    {
        // "12px" and "12" both give 12. The invariant culture keeps the point as decimal sign
        // whatever the system's language.
        number = 0;
        return element.FindVariable(name) is { } text
            && float.TryParse(text.EndsWith("px") ? text[..^2] : text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
    }

    /// <summary>
    /// TryParse takes null for a missing property and returns false; it accepts true and false in
    /// any case, but not 1 or 0.
    /// </summary>
    public bool TryGet(string name, out bool on) => bool.TryParse(element.FindVariable(name), out on);

    public bool TryGet(string name, out Picture? picture)
    {
        // Only a url(...) value is loaded, with the quotes around its path removed.
        picture = element.FindVariable(name) is { } text && StyleText.Call(text) is ("url", var path)
            ? Resources.Load<Picture>(path.Trim('"', '\''))
            : null;
        // False also when the load gives null, so true promises a picture.
        return picture is not null;
    }
}
