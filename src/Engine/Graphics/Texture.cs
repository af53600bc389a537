using SkiaSharp;

namespace Diya;

/// <summary>A picture made of pixels. Row 0 is the bottom one.</summary>
public class Texture : Picture
{
    readonly SKImage image;
    SKShader? shader;

    internal Texture(SKImage image) => this.image = image;

    public int Width => image.Width;
    public int Height => image.Height;
    public override Vector2 Size => new(Width, Height);

    /// <summary>Reads a PNG or JPEG file's bytes; null when they are no picture.</summary>
    public static Texture? Decode(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        return SKImage.FromEncodedData(data) is { } image ? new(image) : null;
    }

    /// <summary>A picture from four bytes a pixel, the bottom row first.</summary>
    public static Texture FromPixels(int width, int height, ReadOnlySpan<byte> pixels, bool premultiplied = false)
    {
        var row = width * 4;
        var flipped = new byte[row * height];
        for (var y = 0; y < height; y++) pixels.Slice(y * row, row).CopyTo(flipped.AsSpan((height - 1 - y) * row));
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, premultiplied ? SKAlphaType.Premul : SKAlphaType.Unpremul);
        using var data = SKData.CreateCopy(flipped);
        return new(SKImage.FromPixels(info, data, row));
    }

    public byte[] ToPng()
    {
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    internal SKImage Image => image;

    /// <summary>Fills shapes with the texture, one pixel to a unit, the top row at 0.</summary>
    internal SKShader Shader => shader ??= image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Paints.Smooth);

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint) => Paints.Image(canvas, image, new(0, 0, Width, Height), area, tint);

    protected override void OnRelease()
    {
        shader?.Dispose();
        image.Dispose();
    }
}
