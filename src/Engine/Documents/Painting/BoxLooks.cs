using SkiaSharp;

namespace Diya;

/// <summary>Turns an element's style into the look of its box.</summary>
static class BoxLooks
{
    public static void Paint(SKCanvas canvas, Rect box, StyleData style, float opacity)
    {
        if (HasLook(style)) BoxPainter.Paint(canvas, box, Of(box, style), opacity);
    }

    public static void Clip(SKCanvas canvas, Rect box, StyleData style) => BoxPainter.Clip(canvas, box, Of(box, style));

    public static Rect Reach(Rect box, StyleData style) => HasLook(style) ? box.Grown(BoxPainter.Reach(Of(box, style))) : box;

    /// <summary>How many things lie over one another. A shadow lies beside its box.</summary>
    public static int CountLayers(StyleData style) =>
        (style.BackgroundColour.A > 0 ? 1 : 0) + (style.BackgroundImage != Picture.None ? 1 : 0)
        + (HasBorder(style) ? 1 : 0) + Math.Max(0, style.Shadows.Length - 1);

    public static bool HasLook(StyleData style) =>
        style.BackgroundColour.A > 0 || style.BackgroundImage != Picture.None
        || style.Shadows.Length > 0 || style.Outline.Width > 0 || HasBorder(style);

    static bool HasBorder(StyleData style) =>
        style.BorderLeft > 0 && style.BorderLeftColour.A > 0 || style.BorderTop > 0 && style.BorderTopColour.A > 0
        || style.BorderRight > 0 && style.BorderRightColour.A > 0 || style.BorderBottom > 0 && style.BorderBottomColour.A > 0;

    static BoxLook Of(Rect box, StyleData style)
    {
        var smaller = MathF.Min(box.Width, box.Height);
        return new()
        {
            Outline = style.Outline,
            Shadows = style.Shadows.Length > 0 ? style.Shadows : null,
            Ground = style.BackgroundColour,
            Picture = style.BackgroundImage == Picture.None || style.BackgroundImage is { Destroyed: true } or { IsPending: true }
                ? null
                : style.BackgroundImage,
            Tint = style.Tint,
            PictureArea = PictureArea(box, style),
            PictureRepeats = (style.BackgroundRepeat is BackgroundRepeat.Repeat or BackgroundRepeat.RepeatX,
                style.BackgroundRepeat is BackgroundRepeat.Repeat or BackgroundRepeat.RepeatY),
            BorderWidth = new(style.BorderLeft, style.BorderTop, style.BorderRight, style.BorderBottom),
            BorderColour = new(style.BorderLeftColour, style.BorderTopColour, style.BorderRightColour, style.BorderBottomColour),
            Radius = new(style.RadiusTopLeft.Of(smaller), style.RadiusTopRight.Of(smaller), style.RadiusBottomRight.Of(smaller),
                style.RadiusBottomLeft.Of(smaller)),
        };
    }

    /// <summary>The part that hides everything behind the box; empty when there is none.</summary>
    public static Rect OpaqueArea(Rect box, StyleData style)
    {
        var picture = style is { BackgroundSize.Fit: BackgroundFit.Stretch, Tint.A: >= 1 }
            ? style.BackgroundImage.OpaqueFrom
            : float.PositiveInfinity;
        return Within(box, style, style.BackgroundColour.A >= 1 ? 0 : picture);
    }

    /// <summary>The part in which a box with hidden overflow certainly shows its children.</summary>
    public static Rect Inside(Rect box, StyleData style) =>
        Within(box, style, MathF.Max(MathF.Max(style.BorderLeft, style.BorderRight), MathF.Max(style.BorderTop, style.BorderBottom)));

    static Rect Within(Rect box, StyleData style, float margin)
    {
        var smaller = MathF.Min(box.Width, box.Height);
        var radius = MathF.Max(MathF.Max(style.RadiusTopLeft.Of(smaller), style.RadiusTopRight.Of(smaller)),
            MathF.Max(style.RadiusBottomLeft.Of(smaller), style.RadiusBottomRight.Of(smaller)));
        // A round corner cuts off less than a third of its radius on each side; one unit more is for edges that are moved onto pixels.
        var inside = box.Grown(-margin - radius * 0.3f - 2);
        return inside.IsEmpty ? default : inside;
    }

    /// <summary>Where the background picture lies; null when it fills the box.</summary>
    static Rect? PictureArea(Rect box, StyleData style)
    {
        if (style.BackgroundSize.Fit == BackgroundFit.Stretch) return null;
        var own = style.BackgroundImage.Size;
        if (own.X <= 0 || own.Y <= 0) own = box.Size;
        var size = style.BackgroundSize.Fit switch
        {
            BackgroundFit.Contain => own * MathF.Min(box.Width / own.X, box.Height / own.Y),
            BackgroundFit.Cover => own * MathF.Max(box.Width / own.X, box.Height / own.Y),
            _ => Given(style.BackgroundSize, own, box.Size),
        };
        return new(Start(style.BackgroundPosition.X, box.Width, size.X), Start(style.BackgroundPosition.Y, box.Height, size.Y), size.X, size.Y);
    }

    static Vector2 Given(BackgroundSize given, Vector2 own, Vector2 box)
    {
        float width = given.Width.Of(box.X), height = given.Height.Of(box.Y);
        if (float.IsNaN(width)) width = float.IsNaN(height) ? own.X : height * own.X / own.Y;
        if (float.IsNaN(height)) height = width * own.Y / own.X;
        return new(width, height);
    }

    /// <summary>A share is of the room that is left: 100 % puts the picture to the far edge.</summary>
    static float Start(Length position, float box, float size) => position.IsPercent ? position.Of(box - size) : position.IsAuto ? 0 : position.Value;
}
