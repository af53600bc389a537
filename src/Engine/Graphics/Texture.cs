using SkiaSharp;

namespace Diya;

/// <summary>A picture made of pixels. Row 0 is the bottom one.</summary>
public class Texture : Picture
{
    readonly SKImage image;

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

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint)
    {
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(tint.A * 255)) };
        canvas.DrawImage(image, SKRect.Create(area.X, area.Y, area.Width, area.Height), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    protected override void OnRelease() => image.Dispose();
}
