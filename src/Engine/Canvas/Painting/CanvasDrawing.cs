using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

/// <summary>The graphics that can be seen of one canvas, from the farthest to the nearest.</summary>
sealed partial class CanvasDrawing
{
    /// <summary>Fainter graphics are on their way out, or a mere tint.</summary>
    const float FaintestShown = 0.25f;

    List<CanvasStroke> strokes = [];
    float pictureScale = 1;

    /// <summary>Paints what reaches into a part of the picture, to which the canvas is cut already.</summary>
    public void Paint(SKCanvas canvas, Rect part)
    {
        var all = CollectionsMarshal.AsSpan(strokes);
        var first = all.Length - 1;
        while (first > 0 && !all[first].Solid.Holds(part)) first--;
        foreach (ref var stroke in all[Math.Max(0, first)..])
            if (stroke.Reach.Overlaps(part)) Paint(canvas, stroke);
    }

    /// <summary>Adds the regions in which anything is shown.</summary>
    public void Cover(Damage covered)
    {
        foreach (ref var stroke in CollectionsMarshal.AsSpan(strokes)) covered.Add(stroke.Reach);
    }

    public void FindShown(List<(CanvasGraphic Graphic, Rect Area)> into)
    {
        foreach (ref var stroke in CollectionsMarshal.AsSpan(strokes))
            if (!stroke.Reach.IsEmpty && stroke.Opacity * stroke.Graphic.Clarity >= FaintestShown) into.Add((stroke.Graphic, stroke.Reach));
    }

    /// <summary>Adds the regions of at least so many pixels that hide everything behind them.</summary>
    public void Hide(List<Rect> hidden, float fewestPixels)
    {
        Rect last = default;
        foreach (ref var stroke in CollectionsMarshal.AsSpan(strokes))
        {
            var area = WorldCover.LeftOut(stroke.Solid);
            if (!area.IsEmpty && area.Width * area.Height >= fewestPixels && !last.Holds(area)) hidden.Add(last = area);
        }
    }

    /// <summary>Takes everything off the picture.</summary>
    public void Clear(UiPicture? picture)
    {
        foreach (var stroke in strokes) picture?.Spoil(stroke.Reach);
        strokes.Clear();
        survey = 0;
    }

    void Paint(SKCanvas canvas, in CanvasStroke stroke)
    {
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(stroke.Reach.ToSkia());
        if (!stroke.Disc.IsEmpty) FillShapes.ClipToDisc(canvas, stroke.Disc);
        var place = stroke.Place;
        canvas.SetMatrix(new SKMatrix(place.XX, place.YX, place.X, place.XY, place.YY, place.Y, 0, 0, 1));
        stroke.Graphic.Paint(canvas, new(0, 0, stroke.Size.X, stroke.Size.Y), stroke.Opacity, pictureScale);
        canvas.Restore();
    }
}
