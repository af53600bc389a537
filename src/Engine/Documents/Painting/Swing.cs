using SkiaSharp;

namespace Diya;

/// <summary>
/// An element that is being scaled, turned or faded. While nothing in it changes, its finished picture is shown over and over,
/// because painting it anew would set every letter and picture in a new size each frame.
/// </summary>
sealed class Swing(Element element)
{
    /// <summary>After so many frames without a change it is painted sharp again.</summary>
    const int RestsAfter = 3;
    const float FewestPixels = 150 * 150, MostScreens = 2;

    int last, times;
    bool isSpoilt;

    /// <summary>The element and all in it, before they are scaled, turned and faded; null when it must be painted itself.</summary>
    public SKImage? Picture { get; private set; }

    /// <summary>Where the picture lies, in the element's local units.</summary>
    public Rect Area { get; private set; }

    public void Move()
    {
        if (last == Clock.Frame) return;
        times = Clock.Frame - last <= RestsAfter ? times + 1 : 1;
        last = Clock.Frame;
    }

    /// <summary>Something in the element changed.</summary>
    public void Spoil() => isSpoilt = true;

    /// <summary>Makes the picture when it pays. False when the element has come to rest.</summary>
    public bool Prepare(bool glides)
    {
        if (isSpoilt)
        {
            // Whatever lives inside would cost a new picture each time: that must first have been still for a while.
            Forget();
            isSpoilt = false;
            times = -RestsAfter;
        }
        if (Clock.Frame - last > RestsAfter || element.Panel is null)
        {
            if (Picture is not null) element.DisturbAll();
            Forget();
            return false;
        }
        // Painted smaller or larger than it will rest, every letter and drawn picture in it would be made twice, the first time for one frame.
        if (Picture is null && (!element.IsMovedOnly || times > 1 || glides && times >= 0)) Make();
        return true;
    }

    void Make()
    {
        // One that is magnified may hold small things drawn for that, such as the marks on a map: they are to be seen as large as they are now.
        var toPixels = element.Panel!.ToPixels;
        var scale = MathF.Max(ScaleOf(element.Parent is { } parent ? toPixels * parent.InPanel : toPixels), ScaleOf(toPixels * element.InPanel));
        var reach = element.Reach;
        int width = (int)MathF.Ceiling(reach.Width * scale), height = (int)MathF.Ceiling(reach.Height * scale);
        if (element.Inner.Count == 0 || width * (float)height < FewestPixels || width * (float)height > MostScreens * Screen.Width * Screen.Height) return;
        Area = new(reach.X, reach.Y, width / scale, height / scale);
        var place = Affine.Turn(0, new(scale, scale)) * Affine.Move(-reach.X, -reach.Y);
        var picture = PaintSurface.Paint(width, height, canvas => new ElementPainter().PaintAlone(canvas, element, place, new(0, 0, width, height)));
        Picture = picture is null ? null : Gpu.Hold(picture);
    }

    static float ScaleOf(Affine place) => MathF.Sqrt(place.XX * place.XX + place.XY * place.XY);

    void Forget()
    {
        Picture?.Dispose();
        Picture = null;
    }
}
