using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

/// <summary>Plain memory that Skia paints in. A large painting is noted down first, and then all processors paint it, each some tiles at a time.</summary>
sealed unsafe class PaintMemory : IDisposable
{
    /// <summary>In pixels: from here on the notes pay.</summary>
    const float FewestToSpread = 100_000;

    /// <summary>In pixels. Small enough that nobody waits long for the last one.</summary>
    const int TileSize = 24_000;

    readonly SKImageInfo kind;
    readonly SKSurface surface;
    readonly SKCanvas canvas;
    readonly SKPictureRecorder recorder = new();
    readonly List<Rect> parts = [];
    readonly List<SKRectI> tiles = [];
    /// <summary>Over the same memory: each of the threads that paint takes one and puts it back.</summary>
    readonly Stack<(SKSurface Surface, SKCanvas Canvas)> others = [];
    SharedWork? painting;
    SKPicture? notes;
    void* pixels;
    bool isNoted;

    public PaintMemory(int width, int height)
    {
        kind = new(width, height, PaintSurface.Colours, SKAlphaType.Premul);
        pixels = NativeMemory.AllocZeroed((nuint)kind.BytesSize64);
        surface = NewSurface();
        canvas = surface.Canvas;
    }

    ~PaintMemory() => NativeMemory.Free(pixels);

    public byte* Pixels => (byte*)pixels;

    /// <summary>The areas that the painting covers, in whole pixels from the top left.</summary>
    public List<Rect> Parts => parts;

    /// <summary>The canvas for a painting that covers these parts, which <see cref="Finish"/> ends.</summary>
    public SKCanvas Begin(params ReadOnlySpan<Rect> onto)
    {
        parts.Clear();
        parts.AddRange(onto);
        var size = 0f;
        foreach (var part in parts) size += part.Width * part.Height;
        isNoted = size >= FewestToSpread;
        return isNoted ? recorder.BeginRecording(SKRect.Create(kind.Width, kind.Height), true) : canvas;
    }

    public void Finish()
    {
        if (!isNoted) return;
        isNoted = false;
        notes = recorder.EndRecording();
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

    /// <summary>The finished painting as an image, which takes the memory along. Nothing more can be painted.</summary>
    public SKImage ToImage()
    {
        using var view = new SKPixmap(kind, (nint)pixels);
        pixels = null;
        Dispose();
        return SKImage.FromPixels(view, static (address, _) => NativeMemory.Free((void*)address));
    }

    void PaintTile(int number)
    {
        (SKSurface Surface, SKCanvas Canvas) own;
        lock (others) others.TryPop(out own);
        if (own.Surface is null) own.Canvas = (own.Surface = NewSurface()).Canvas;
        own.Canvas.Save();
        own.Canvas.ClipRect(tiles[number]);
        own.Canvas.DrawPicture(notes);
        own.Canvas.Restore();
        lock (others) others.Push(own);
    }

    SKSurface NewSurface() => SKSurface.Create(kind, (nint)pixels, kind.RowBytes);

    public void Dispose()
    {
        surface.Dispose();
        foreach (var (other, _) in others) other.Dispose();
        recorder.Dispose();
        NativeMemory.Free(pixels);
        pixels = null;
        GC.SuppressFinalize(this);
    }
}
