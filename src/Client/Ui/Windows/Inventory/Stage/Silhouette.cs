namespace Qel;

/// <summary>The box around what is solid in a picture, in shares of the picture. Its centre counts from the middle, with Y upwards.</summary>
readonly record struct Silhouette(Vector2 Centre, Vector2 Size)
{
    const int SolidFrom = 80, FewestPixels = 24;

    /// <summary>Together with its mirror image on the other side of the picture's middle.</summary>
    public Silhouette Mirrored => new(Centre with { X = 0 }, Size with { X = Size.X + 2 * MathF.Abs(Centre.X) });

    /// <summary>Reads a copy of a quarter of the size. Null when there is next to nothing to be seen.</summary>
    public static Silhouette? Of(RenderTarget picture)
    {
        var small = RenderTarget.Borrow(Math.Max(32, picture.Width / 4), Math.Max(32, picture.Height / 4));
        small.Fill(picture);
        var still = small.Read();
        small.GiveBack();
        var outline = Of(still.Bytes, still.Width, still.Height);
        still.Destroy();
        return outline;
    }

    /// <param name="pixels">Four bytes each, the last being alpha, from the bottom row on.</param>
    public static Silhouette? Of(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var count = 0;
        var left = width;
        var right = -1;
        var bottom = height;
        var top = -1;
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                if (pixels[(y * width + x) * 4 + 3] < SolidFrom) continue;
                count++;
                left = Math.Min(left, x);
                right = Math.Max(right, x);
                bottom = Math.Min(bottom, y);
                top = y;
            }
        }
        if (count < FewestPixels) return null;
        return new(
            new((left + right + 1) / 2f / width - 0.5f, (bottom + top + 1) / 2f / height - 0.5f),
            new((right - left + 1f) / width, (top - bottom + 1f) / height));
    }
}
