using SkiaSharp;

namespace Diya;

/// <summary>Pictures as files, where no texture is wanted. It may be used on any thread.</summary>
public static class PictureFiles
{
    /// <summary>More than any camera takes; a small file can claim a size that no memory holds.</summary>
    const long MostPixels = 120_000_000;

    /// <summary>The picture as a JPEG on white, made smaller if a side is longer than that. Null when the file is no picture.</summary>
    public static byte[]? ToJpeg(ReadOnlySpan<byte> file, int longestSide, int quality)
    {
        using var data = SKData.CreateCopy(file);
        using var lazy = SKImage.FromEncodedData(data);
        if (lazy is null || (long)lazy.Width * lazy.Height > MostPixels) return null;
        using var whole = lazy.ToRasterImage(true);
        if (whole is null) return null;

        var factor = Math.Min(1, (double)longestSide / Math.Max(whole.Width, whole.Height));
        int Scaled(int side) => Math.Max(1, (int)Math.Round(side * factor));
        var size = new SKImageInfo(Scaled(whole.Width), Scaled(whole.Height));
        using var surface = SKSurface.Create(size);
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawImage(whole, size.Rect, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var small = surface.Snapshot();
        using var jpeg = small.Encode(SKEncodedImageFormat.Jpeg, quality);
        return jpeg.ToArray();
    }
}
