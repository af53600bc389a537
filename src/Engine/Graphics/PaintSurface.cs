using SkiaSharp;

namespace Diya;

/// <summary>
/// The surface on which Skia paints a picture. Without a graphics processor that is plain memory: the driver would translate a shader for each kind
/// of shape, clip and filling, which takes it some 30 ms at the first use of each, and then do with it what Skia does by itself.
/// </summary>
sealed unsafe class PaintSurface(FrameBuffer picture) : IDisposable
{
    readonly PaintMemory? memory = Gpu.IsSoftware ? new(picture.Width, picture.Height) : null;
    readonly SKSurface? surface = Gpu.IsSoftware ? null : picture.ToSurface();

    /// <summary>The order of colours with which Skia paints fastest.</summary>
    public static SKColorType Colours => Gpu.IsSoftware ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888;

    /// <summary>A surface for a picture that only other paintings show.</summary>
    public static SKSurface Make(int width, int height)
    {
        var size = new SKImageInfo(width, height, Colours, SKAlphaType.Premul);
        return Gpu.IsSoftware ? SKSurface.Create(size) : SKSurface.Create(Gpu.Skia, true, size);
    }

    /// <summary>A picture that only other paintings show, for large ones; null when there is no place for it.</summary>
    public static SKImage? Paint(int width, int height, Action<SKCanvas> paint)
    {
        if (Gpu.IsSoftware)
        {
            using var memory = new PaintMemory(width, height);
            paint(memory.Begin(new Rect(0, 0, width, height)));
            memory.Finish();
            return memory.ToImage();
        }
        using var surface = Make(width, height);
        if (surface is null) return null;
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>The canvas for a painting that covers these parts, which <see cref="Finish"/> ends; in whole pixels from the top left.</summary>
    public SKCanvas Begin(params ReadOnlySpan<Rect> onto) => memory?.Begin(onto) ?? surface!.Canvas;

    /// <summary>Ends the painting, so that the picture can be shown as it was painted.</summary>
    public void Finish()
    {
        surface?.Flush();
        if (memory is null) return;
        memory.Finish();
        foreach (var part in memory.Parts) picture.Write(memory.Pixels, part);
    }

    public void Dispose()
    {
        memory?.Dispose();
        surface?.Dispose();
    }
}
