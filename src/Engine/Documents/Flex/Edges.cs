/*
 * Adds up border and padding for each side, so that the layout can turn outer sizes into inner
 * ones and back; padding without a number counts 0.
 */
namespace Diya;

/// <summary>Border and padding of an element, in layout units.</summary>
readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public float Across => Left + Right;
    public float Down => Top + Bottom;

    public static Edges Of(StyleData style, float parentWidth) => new(
        style.BorderLeft + Axis.Margin(style.PaddingLeft, parentWidth), style.BorderTop + Axis.Margin(style.PaddingTop, parentWidth),
        style.BorderRight + Axis.Margin(style.PaddingRight, parentWidth), style.BorderBottom + Axis.Margin(style.PaddingBottom, parentWidth));
}
