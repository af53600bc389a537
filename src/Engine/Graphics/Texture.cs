using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

public enum TextureWrap { Repeat, Clamp, Mirror }

public enum TextureFilter
{
    /// <summary>Hard squares.</summary>
    Point,
    /// <summary>Soft between the pixels.</summary>
    Linear,
    /// <summary>Soft, and with smaller copies for what is far away.</summary>
    Smooth,
}

/// <summary>A picture made of pixels. Row 0 is the bottom one.</summary>
public partial class Texture : Picture
{
    /// <summary>In pixels; graphics processors take no more.</summary>
    public const int LongestSide = 16384;

    static readonly ConditionalWeakTable<Texture, object?> all = [];

    SKImage? image;
    SKShader? shader;
    byte[]? bytes;
    Half[]? halves;

    /// <summary>Takes over a picture of Skia's.</summary>
    internal Texture(SKImage image) : this(image.Width, image.Height) => this.image = image;

    private protected Texture(int width, int height)
    {
        (Width, Height) = (width, height);
        all.Add(this, null);
    }

    /// <summary>Every one in memory, for whoever looks for waste.</summary>
    public static IEnumerable<Texture> Loaded => all.Select(static entry => entry.Key).Where(static texture => !texture.Destroyed);

    /// <summary>Its size on the graphics processor, in bytes, with the smaller copies for what is far away.</summary>
    public long MemorySize => (long)Width * Height * (IsHalfFloat ? 8 : 4) * (Filter == TextureFilter.Smooth && !IsHalfFloat ? 4 : 3) / 3;

    public int Width { get; private protected set; }
    public int Height { get; private protected set; }
    public override Vector2 Size => new(Width, Height);

    public TextureWrap Wrap { get; set; }
    public TextureFilter Filter { get; set; } = TextureFilter.Smooth;

    /// <summary>Keeps its full size whatever the quality level says.</summary>
    public bool KeepsFullSize { get; set; }

    /// <summary>Values beyond 0 to 1, at half precision: vertex positions, for instance.</summary>
    public bool IsHalfFloat => halves is not null;

    /// <summary>
    /// Reads a PNG, JPEG or WebP file's bytes; null when they are no picture, or one that is longer or wider than the limit. For any
    /// thread.
    /// </summary>
    public static Texture? Decode(ReadOnlySpan<byte> file, int limit = LongestSide)
    {
        using var data = SKData.CreateCopy(file);
        using var lazy = SKImage.FromEncodedData(data);
        if (lazy?.Width > limit || lazy?.Height > limit) return null;
        // Decoded here and now, so that the first frame that shows it does not wait.
        return lazy?.ToRasterImage(true) is { } image ? new(image) : null;
    }

    /// <summary>Draws a texture with Skia, Y down from the top.</summary>
    public static Texture Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, PaintSurface.Colours, SKAlphaType.Premul));
        draw(surface.Canvas);
        return new(surface.Snapshot().ToRasterImage(true));
    }

    /// <summary>A picture from four bytes a pixel, the bottom row first.</summary>
    public static Texture FromPixels(int width, int height, ReadOnlySpan<byte> pixels, bool premultiplied = false)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"A picture of {width} × {height} needs {width * height * 4} bytes, not {pixels.Length}.");
        if (!premultiplied) return new(width, height) { bytes = pixels.ToArray() };
        using var data = SKData.CreateCopy(Flip(pixels, width * 4));
        return new(Reordered(SKImage.FromPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), data, width * 4)));
    }

    public static Texture FromPixels(int width, int height, ReadOnlySpan<Colour> pixels)
    {
        var bytes = new uint[pixels.Length];
        for (var i = 0; i < bytes.Length; i++) bytes[i] = pixels[i].ToBytes();
        return FromPixels(width, height, MemoryMarshal.AsBytes<uint>(bytes));
    }

    /// <summary>A table of four half-precision numbers for each texel, read without smoothing.</summary>
    public static Texture FromHalves(int width, int height, Half[] values) =>
        new(width, height) { halves = values, Filter = TextureFilter.Point, Wrap = TextureWrap.Clamp };

    /// <summary>Red, green, blue and alpha of each pixel, not premultiplied, the bottom row first.</summary>
    public ReadOnlySpan<byte> Bytes => bytes ??= ReadBytes();

    public ReadOnlySpan<Half> Halves => halves;

    /// <summary>One pixel, or one row's four numbers of a half-precision table.</summary>
    public Vector4 Texel(int x, int y)
    {
        var at = (y * Width + x) * 4;
        return halves is null ? new Vector4(Bytes[at], Bytes[at + 1], Bytes[at + 2], Bytes[at + 3]) / 255
            : new((float)halves[at], (float)halves[at + 1], (float)halves[at + 2], (float)halves[at + 3]);
    }

    private protected virtual byte[] ReadBytes()
    {
        var pixels = new byte[Width * Height * 4];
        if (halves is not null)
        {
            for (var i = 0; i < pixels.Length; i++) pixels[i] = (byte)(Maths.Clamp01((float)halves[i]) * 255 + 0.5f);
            return pixels;
        }
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var handle = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        image!.ReadPixels(info, handle.AddrOfPinnedObject(), Width * 4, 0, 0);
        handle.Free();
        return Flip(pixels, Width * 4);
    }

    /// <summary>The picture as Skia draws it.</summary>
    internal virtual SKImage Image
    {
        get
        {
            if (image is not null) return image;
            using var data = SKData.CreateCopy(Flip(Bytes, Width * 4));
            return image = Reordered(SKImage.FromPixels(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), data, Width * 4));
        }
    }

    /// <summary>
    /// The image as it is painted fastest. In memory, each pixel would otherwise be put in order whenever it is painted, at five times the
    /// cost.
    /// </summary>
    static SKImage Reordered(SKImage plain)
    {
        if (!Gpu.IsSoftware) return plain;
        using (plain)
        {
            using var surface = PaintSurface.Make(plain.Width, plain.Height);
            surface.Canvas.DrawImage(plain, 0, 0, SKSamplingOptions.Default);
            return surface.Snapshot();
        }
    }

    /// <summary>Made quickly, the file is somewhat larger.</summary>
    public byte[] ToPng(bool quickly = false)
    {
        using var pixels = quickly ? Image.PeekPixels() : null;
        using var data = pixels?.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1))
            ?? Image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Fills shapes with the texture, one pixel to a unit, the top row at 0.</summary>
    internal SKShader Shader =>
        shader ??= Gpu.Hold(Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Gpu.IsSoftware ? Paints.Direct : Sampling));

    internal SKSamplingOptions Sampling => IsLive ? Paints.Direct : Paints.Smooth;

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint) =>
        Paints.Image(canvas, Image, new(0, 0, Width, Height), area, tint, Sampling);

    private protected static byte[] Flip(ReadOnlySpan<byte> rows, int rowLength)
    {
        var flipped = new byte[rows.Length];
        for (var from = 0; from < rows.Length; from += rowLength) rows.Slice(from, rowLength).CopyTo(flipped.AsSpan(rows.Length - rowLength - from));
        return flipped;
    }

    protected override void OnRelease()
    {
        uploaded?.Release();
        shader?.Dispose();
        image?.Dispose();
        shader = null;
        image = null;
        bytes = null;
        halves = null;
    }
}
