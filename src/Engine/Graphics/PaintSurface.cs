using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

/// <summary>
/// What Skia paints a picture on. Without a graphics processor that is plain memory: the driver would translate a shader for each kind of shape,
/// clip and filling, which takes it some 30 ms at the first use of each, and then do with it what Skia does by itself.
/// </summary>
sealed unsafe class PaintSurface : IDisposable
{
    /// <summary>In pixels: from here on it pays to note down what is to be painted, and to let all processors paint it.</summary>
    const float FewestToSpread = 100_000;

    /// <summary>In pixels. Small enough that nobody waits long for the last one.</summary>
    const int TileSize = 24_000;

    readonly FrameBuffer picture;
    readonly SKSurface surface;
    readonly SKCanvas canvas;
    readonly SKPictureRecorder? recorder;
    readonly List<Rect> parts = [];
    readonly List<SKRectI> tiles = [];
    /// <summary>Over the same memory: each of the threads that paint takes one and puts it back.</summary>
    readonly Stack<(SKSurface Surface, SKCanvas Canvas)> others = [];
    SharedWork? painting;
    SKPicture? notes;
    void* memory;
    bool isNoted;

    public PaintSurface(FrameBuffer picture)
    {
        this.picture = picture;
        if (!Gpu.IsSoftware)
        {
            surface = picture.ToSurface();
            canvas = surface.Canvas;
            return;
        }
        memory = NativeMemory.AllocZeroed((nuint)(picture.Width * picture.Height * 4));
        surface = Over(memory);
        canvas = surface.Canvas;
        recorder = new();
    }

    ~PaintSurface() => NativeMemory.Free(memory);

    /// <summary>As Skia paints fastest.</summary>
    public static SKColorType Colours => Gpu.IsSoftware ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888;

    /// <summary>A surface for a picture that only other paintings show.</summary>
    public static SKSurface Make(int width, int height)
    {
        var size = new SKImageInfo(width, height, Colours, SKAlphaType.Premul);
        return Gpu.IsSoftware ? SKSurface.Create(size) : SKSurface.Create(Gpu.Skia, true, size);
    }

    /// <summary>The canvas for a painting that covers these parts, which <see cref="Finish"/> ends; in whole pixels from the top left.</summary>
    public SKCanvas Begin(params ReadOnlySpan<Rect> onto)
    {
        parts.Clear();
        parts.AddRange(onto);
        var size = 0f;
        foreach (var part in parts) size += part.Width * part.Height;
        isNoted = recorder is not null && size >= FewestToSpread;
        return isNoted ? recorder!.BeginRecording(SKRect.Create(picture.Width, picture.Height), true) : canvas;
    }

    /// <summary>Whoever shows the picture next finds it as it was painted.</summary>
    public void Finish()
    {
        if (recorder is null)
        {
            surface.Flush();
            return;
        }
        if (isNoted) Spread();
        foreach (var part in parts) picture.Write((byte*)memory, part);
    }

    void Spread()
    {
        isNoted = false;
        notes = recorder!.EndRecording();
        tiles.Clear();
        foreach (var part in parts)
        {
            int left = (int)part.X, top = (int)part.Y, right = (int)part.Right, bottom = (int)part.Bottom;
            var height = Math.Max(8, TileSize / Math.Max(1, right - left));
            for (; top < bottom; top += height) tiles.Add(new(left, top, right, Math.Min(top + height, bottom)));
        }
        (painting ??= new(PaintTile)).Do(tiles.Count);
        notes.Dispose();
        notes = null;
    }

    void PaintTile(int number)
    {
        (SKSurface Surface, SKCanvas Canvas) own;
        lock (others) others.TryPop(out own);
        if (own.Surface is null) own.Canvas = (own.Surface = Over(memory)).Canvas;
        own.Canvas.Save();
        own.Canvas.ClipRect(tiles[number]);
        own.Canvas.DrawPicture(notes);
        own.Canvas.Restore();
        lock (others) others.Push(own);
    }

    SKSurface Over(void* pixels) =>
        SKSurface.Create(new SKImageInfo(picture.Width, picture.Height, Colours, SKAlphaType.Premul), (nint)pixels, picture.Width * 4);

    public void Dispose()
    {
        surface.Dispose();
        foreach (var (other, _) in others) other.Dispose();
        recorder?.Dispose();
        NativeMemory.Free(memory);
        memory = null;
        GC.SuppressFinalize(this);
    }
}
