namespace Diya;

/// <summary>One of the two directions of a layout, so that rows and columns are laid out by the same code.</summary>
readonly struct Axis(bool across)
{
    public bool IsAcross => across;
    public Axis Other => new(!across);

    public float Of(Vector2 size) => across ? size.X : size.Y;
    public Length Size(StyleData style) => across ? style.Width : style.Height;
    public Length Gap(StyleData style) => across ? style.ColumnGap : style.RowGap;
    public Length Start(StyleData style) => across ? style.Left : style.Top;
    public Length End(StyleData style) => across ? style.Right : style.Bottom;
    public Length MarginStart(StyleData style) => across ? style.MarginLeft : style.MarginTop;
    public Length MarginEnd(StyleData style) => across ? style.MarginRight : style.MarginBottom;

    public float Min(StyleData style, float whole) => (across ? style.MinWidth : style.MinHeight).Of(whole) is > 0 and var min ? min : 0;
    public float Max(StyleData style, float whole) =>
        (across ? style.MaxWidth : style.MaxHeight).Of(whole) is var max && float.IsNaN(max) ? float.PositiveInfinity : max;

    /// <summary>A size within the element's own limits, the lower of which wins.</summary>
    public float Clamp(StyleData style, float size, float whole) => MathF.Max(Min(style, whole), MathF.Min(size, Max(style, whole)));

    /// <summary>Both margins; those left to the layout count nothing. Their shares are of the parent's width in either direction.</summary>
    public float Margins(StyleData style, float parentWidth) => Margin(MarginStart(style), parentWidth) + Margin(MarginEnd(style), parentWidth);

    public static float Margin(Length margin, float parentWidth) => margin.Of(parentWidth) is var size && float.IsNaN(size) ? 0 : size;

    public static Vector2 Join(Axis main, float along, float across) => main.IsAcross ? new(along, across) : new(across, along);
}
