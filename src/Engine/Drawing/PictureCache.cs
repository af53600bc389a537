using SkiaSharp;

namespace Diya;

/// <summary>
/// Finished copies of drawn pictures, one for each size in pixels. The processor draws them: the first shape of a kind takes a graphics
/// driver a hundred times as long.
/// </summary>
static class PictureCache
{
    /// <summary>In pixels: 32 megabytes.</summary>
    const int Limit = 8 << 20;

    /// <summary>In seconds: windows that are opened now and then keep theirs, while sizes that do not come again leave nothing behind.</summary>
    const double KeepsUnused = 240;

    /// <summary>No larger picture is kept, nor made at once.</summary>
    const int LongestSide = 4096;

    readonly record struct Key(DrawnPicture Picture, Vector2 Size, Vector2 Scale);

    sealed class Copy(SKImage image, Vector2 margin)
    {
        public SKImage Image => image;
        public Vector2 Margin => margin;
        public double LastUse;
    }

    static readonly Dictionary<Key, Copy> copies = [];
    static int pixels;

    /// <summary>Paints a picture from its copy; false when it is too large to have one.</summary>
    public static bool Paint(DrawnPicture picture, SKCanvas canvas, Rect area, Colour tint)
    {
        var matrix = canvas.TotalMatrix;
        // Lengths of the two sides of a unit, whichever way it is turned.
        var scale = new Vector2(new Vector2(matrix.ScaleX, matrix.SkewY).Length, new Vector2(matrix.SkewX, matrix.ScaleY).Length);
        if (scale.X <= 0 || scale.Y <= 0) return true;
        var key = new Key(picture, area.Size, scale);
        if (!copies.TryGetValue(key, out var copy))
        {
            copy = Make(picture, area.Size, scale);
            if (copy is null) return false;
            copies[key] = copy;
            pixels += copy.Image.Width * copy.Image.Height;
            if (pixels > Limit) DropOldest(copy);
        }
        copy.LastUse = Clock.UnscaledTime;
        var place = new Rect(area.X - copy.Margin.X, area.Y - copy.Margin.Y, copy.Image.Width / scale.X, copy.Image.Height / scale.Y);
        if (Gpu.IsSoftware && matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 })
        {
            // Pixel by pixel, as the copy was made.
            var corner = matrix.MapPoint(place.X, place.Y);
            canvas.ResetMatrix();
            Paints.Image(canvas, copy.Image, new(0, 0, copy.Image.Width, copy.Image.Height),
                new(MathF.Round(corner.X), MathF.Round(corner.Y), copy.Image.Width, copy.Image.Height), tint, Paints.Exact);
            canvas.SetMatrix(matrix);
            return true;
        }
        var sampling = matrix is { SkewX: 0, SkewY: 0 } ? Paints.Exact : Paints.Smooth;
        Paints.Image(canvas, copy.Image, new(0, 0, copy.Image.Width, copy.Image.Height), place, tint, sampling);
        return true;
    }

    public static void Forget(DrawnPicture picture)
    {
        foreach (var key in copies.Keys.Where(key => key.Picture == picture).ToArray()) Drop(key);
    }

    public static void LetGoOfUnused()
    {
        foreach (var (key, copy) in copies)
            if (Clock.UnscaledTime - copy.LastUse > KeepsUnused) Drop(key);
    }

    static Copy? Make(DrawnPicture picture, Vector2 size, Vector2 scale)
    {
        // Whole pixels, so that the copy lies on the screen's own.
        int marginX = (int)MathF.Ceiling(picture.Overhang * scale.X), marginY = (int)MathF.Ceiling(picture.Overhang * scale.Y);
        int width = (int)MathF.Ceiling(size.X * scale.X - 0.01f) + 2 * marginX, height = (int)MathF.Ceiling(size.Y * scale.Y - 0.01f) + 2 * marginY;
        if (Math.Max(width, height) > LongestSide) return null;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, PaintSurface.Colours, SKAlphaType.Premul));
        surface.Canvas.Clear();
        surface.Canvas.Translate(marginX, marginY);
        surface.Canvas.Scale(scale.X, scale.Y);
        picture.Draw(surface.Canvas, size);
        return new(surface.Snapshot(), new(marginX / scale.X, marginY / scale.Y));
    }

    /// <summary>Halves what is kept, so that this happens rarely.</summary>
    static void DropOldest(Copy needed)
    {
        foreach (var (key, copy) in copies.OrderBy(entry => entry.Value.LastUse).ToArray())
        {
            if (pixels <= Limit / 2) break;
            if (copy != needed) Drop(key);
        }
    }

    static void Drop(Key key)
    {
        if (!copies.Remove(key, out var copy)) return;
        pixels -= copy.Image.Width * copy.Image.Height;
        copy.Image.Dispose();
    }
}
