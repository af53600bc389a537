/*
 * Paints a box from the back forwards: shadows, then ground or picture, then the line. The look of
 * the control's present state goes before the graphic's own settings. Paint fits and snaps the
 * area first, and clipping, effects and picture placement all work from that result. Reach and
 * Solid tell beforehand which region is touched and which part surely hides what lies behind, so
 * they must be kept in step with Paint.
 */
using SkiaSharp;

namespace Diya;

/// <summary>A picture that knows its own edges keeps them when it is stretched.</summary>
public enum PictureFit { Stretch, KeepAspect, Tile }

/// <summary>From where a picture is filled. The round ones start at the top.</summary>
public enum PictureFill { None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, Anticlockwise }

public enum PictureEffect { None, Grey, Disc }

/// <summary>A picture in a colour, with a line and shadows around it. Without a picture it is a plain box of that colour.</summary>
public sealed class CanvasPicture : CanvasGraphic
{
    static readonly Rect whole = new(0, 0, 1, 1);
    static readonly SKPaint greyLayer = new() { ImageFilter = Filters.Make(new() { Greyness = 1 }) };

    public Picture? Picture { get; set => Change(ref field, value); }
    public PictureFit Scaling { get; set => Change(ref field, value); }
    public PictureEffect Effect { get; set => Change(ref field, value); }
    public PictureFill Fill { get; set => Change(ref field, value); }
    public float FillAmount { get; set => Change(ref field, Maths.Clamp01(value)); } = 1;

    /// <summary>The part of the picture that is shown, in shares from its bottom left.</summary>
    public Rect Window { get; set => Change(ref field, value); } = whole;

    public float Radius { get; set => Change(ref field, value); }
    public float LineWidth { get; set => Change(ref field, value); }
    public Colour LineColour { get; set => Change(ref field, value); }
    public BoxShadow[]? Shadows { get; set => Change(ref field, value); }

    Picture? Shown => (StateLook?.Picture ?? Picture).Live();
    Colour ShownLine => StateLook?.LineColour ?? LineColour;
    BoxShadow[]? ShownShadows => StateLook?.Shadows ?? Shadows;
    /// <summary>
    /// A fill at its full amount counts as none, so it is neither clipped nor kept from being
    /// solid.
    /// </summary>
    bool IsPartial => Fill != PictureFill.None && FillAmount < 1;

    /// <summary>
    /// Takes in the picture's own state, so that one which changes or finishes loading is noticed
    /// although no setting here was touched.
    /// </summary>
    internal override int Version => HashCode.Combine(base.Version, Shown?.Version, Shown?.IsPending);

    internal override Rect Reach(Rect area, float pictureScale)
    {
        var isBlank = ShownColour.A <= 0 && (LineWidth <= 0 || ShownLine.A <= 0) && ShownShadows is null;
        if (isBlank || area.IsEmpty || IsPartial && FillAmount <= 0) return default;
        return area.Grown(MathF.Max((Shown?.Overhang ?? 0) * pictureScale, BoxPainter.Reach(new() { Shadows = ShownShadows })));
    }

    internal override Rect Solid(Rect area)
    {
        // Whatever can leave a gap or let something through rules out the whole area, since
        // claiming too much would hide things that ought to show.
        if (ShownColour.A < 1 || IsPartial || Effect == PictureEffect.Disc || Scaling != PictureFit.Stretch || Window != whole) return default;
        var edge = Shown?.OpaqueFrom ?? 0;
        // A rounded corner cuts in by about 0.29 of its radius along the diagonal. With radius 10
        // and no picture the area shrinks by 3 + 2 = 5 on each side.
        return float.IsFinite(edge) ? area.Grown(-edge - Radius * 0.3f - 2) : default;
    }

    internal override void Paint(SKCanvas canvas, Rect area, float opacity, float pictureScale)
    {
        // Restoring to this count at the end undoes the clips and also closes the grey layer,
        // which only then reaches the canvas.
        var saved = canvas.Save();
        area = PixelGrid.Of(canvas).Snap(Fitted(area));
        if (IsPartial) FillShapes.Clip(canvas, area, Fill, FillAmount);
        if (Effect == PictureEffect.Disc) FillShapes.ClipToDisc(canvas, area);
        if (Effect == PictureEffect.Grey) canvas.SaveLayer(Reach(area, pictureScale).ToSkia(), greyLayer);

        var isSolid = opacity >= 1 && !Solid(area).IsEmpty;
        foreach (var shadow in ShownShadows ?? []) ShadowPainter.Paint(canvas, area, new(Radius), shadow, isSolid, opacity);
        var look = new BoxLook { Radius = new(Radius), BorderWidth = new(LineWidth), BorderColour = new(ShownLine) };
        // A picture with its own edges, or a sprite, is painted here if it is stretched whole, and
        // the look then adds only the line. Others go into the look as a tinted picture. While one
        // is pending, just shadows and line appear.
        if (Shown is not { } picture) look.Ground = ShownColour;
        else if (picture is { HasOwnEdges: true } or Sprite && IsStretchedWhole) PaintScaled(canvas, picture, area, opacity, pictureScale);
        else if (!picture.IsPending)
            look = look with { Picture = picture, Tint = ShownColour, PictureArea = PlaceOf(picture, area, pictureScale) };
        if (Scaling == PictureFit.Tile) look.PictureRepeats = (true, true);
        BoxPainter.Paint(canvas, area, look, opacity);
        canvas.RestoreToCount(saved);
    }

    /// <summary>
    /// KeepAspect counts as stretched too, because the area has already been cut to the picture's
    /// proportions.
    /// </summary>
    bool IsStretchedWhole => Scaling != PictureFit.Tile && Window == whole;

    void PaintScaled(SKCanvas canvas, Picture picture, Rect area, float opacity, float scale)
    {
        if (picture.IsPending) return;
        canvas.Save();
        canvas.Translate(area.X, area.Y);
        canvas.Scale(scale);
        // Dividing by the scale keeps the covered area the same while the picture's own edges grow
        // with it: 200 wide at scale 2 is painted as 100 units.
        picture.Paint(canvas, new(0, 0, area.Width / scale, area.Height / scale), ShownColour.WithAlpha(ShownColour.A * opacity));
        canvas.Restore();
    }

    Rect Fitted(Rect area)
    {
        if (Scaling != PictureFit.KeepAspect || Shown?.Size is not { X: > 0, Y: > 0 } own) return area;
        // The smaller ratio lets both sides fit: a 100 by 50 picture in a 200 by 200 area becomes
        // 200 by 100, placed 50 down.
        var size = own * MathF.Min(area.Width / own.X, area.Height / own.Y);
        return new((area.Width - size.X) / 2, (area.Height - size.Y) / 2, size.X, size.Y);
    }

    /// <summary>Where the whole picture, or its first tile, lies; null when it just fills the area.</summary>
    Rect? PlaceOf(Picture picture, Rect area, float scale)
    {
        if (Scaling == PictureFit.Tile) return new(0, 0, picture.Size.X * scale, picture.Size.Y * scale);
        if (Window == whole || Window.IsEmpty) return null;
        float width = area.Width / Window.Width, height = area.Height / Window.Height;
        // The whole picture is enlarged until its window fills the area, then shifted. Window
        // shares count upwards but the area downwards: for the lower half in an area 40 high, the
        // picture is 80 high and starts at -40.
        return new(-Window.X * width, (Window.Bottom - 1) * height, width, height);
    }
}
