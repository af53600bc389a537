using SkiaSharp;

namespace Diya;

/// <summary>Paints a tree of elements, as far as it reaches into a region.</summary>
readonly struct ElementPainter(SKCanvas canvas, Rect region)
{
    /// <param name="element">With all that is in it.</param>
    /// <param name="parent">From the parent's units to pixels.</param>
    /// <param name="opacity">Of what is above it and could not fade by itself.</param>
    public void Paint(Element element, in Affine parent, float opacity = 1)
    {
        var look = element.Now;
        if (look is { Display: Display.None } or { Opacity: <= 0 } || !element.HasPlace) return;
        var here = parent * element.InParent;
        if (!here.Around(element.Reach).Overlaps(region)) return;
        opacity *= look.Opacity;

        var saved = -1;
        var shown = element.InnerChildren;
        if (look.Filter != default || opacity < 1 && !(shown.Count == 0 && element.FadesByItself))
        {
            Enter(here);
            saved = canvas.Save();
            using var filter = Filters.Make(look.Filter, here);
            var paint = Paints.FillWith(Colour.White, opacity);
            paint.ImageFilter = filter;
            canvas.SaveLayer(element.Reach.ToSkia(), paint);
            paint.ImageFilter = null;
            opacity = 1;
        }
        if (here.Around(element.OwnReach).Overlaps(region))
        {
            Enter(here);
            element.PaintOwn(canvas, opacity);
        }
        if (shown.Count > 0)
        {
            if (look.Overflow == Overflow.Hidden)
            {
                Enter(here);
                if (saved < 0) saved = canvas.Save();
                else canvas.Save();
                BoxLooks.Clip(canvas, element.Box, look);
            }
            for (var i = 0; i < shown.Count; i++) Paint(shown[i], here, opacity);
        }
        if (saved >= 0) canvas.RestoreToCount(saved);
    }

    void Enter(in Affine place) => canvas.SetMatrix(new SKMatrix(place.XX, place.YX, place.X, place.XY, place.YY, place.Y, 0, 0, 1));
}
