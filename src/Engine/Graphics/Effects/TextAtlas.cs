using SkiaSharp;

namespace Diya;

/// <summary>One picture that holds all texts of the world, each painted as large as it is seen.</summary>
static class TextAtlas
{
    /// <summary>A text's place in the picture.</summary>
    public sealed class Place
    {
        internal int Filling = -1;
        internal float Scale;

        public Rect InTexture { get; internal set; }
        public bool IsPainted => Filling == filling && Gpu.Generation == generation;

        /// <summary>The letters were painted for about this size: not much smaller, and not so large that they would flicker.</summary>
        public bool Fits(float scale) => IsPainted && (scale <= Scale * 1.05f || Scale >= Largest) && (scale >= Scale * 0.55f || Scale <= Smallest);

        public void Forget() => Filling = -1;
    }

    const int Size = 2048;
    const float Smallest = 0.2f, Largest = 2.5f;

    static RenderTarget? texture;
    static SKSurface? surface;
    static int filling, generation;
    static float x, y, row;

    public static RenderTarget Texture => texture.Live() ?? (texture = new(Size, Size, "Texts of the world"));

    /// <summary>Paints a text of this size in layout units; the scale takes them to pixels.</summary>
    public static void Paint(Place place, TextBlock block, Vector2 size, float scale)
    {
        // A step larger than needed, so that coming nearer does not paint it anew in every frame.
        scale = Math.Clamp(scale * 1.35f, Smallest, Largest);
        var reach = block.Style.Reach;
        scale = MathF.Min(scale, (Size - 4) / MathF.Max(size.X + 2 * reach, size.Y + 2 * reach));
        float width = (size.X + 2 * reach) * scale, height = (size.Y + 2 * reach) * scale;
        if (generation != Gpu.Generation) StartAnew();
        if (x + width + 2 > Size) (x, y, row) = (0, y + row + 2, 0);
        if (y + height + 2 > Size) StartAnew();

        var canvas = surface!.Canvas;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(x, y, width + 1, height + 1));
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(x, y);
        canvas.Scale(scale);
        block.Area = new(reach, reach, size.X, size.Y);
        block.Paint(canvas);
        canvas.Restore();

        // The picture's rows count from the bottom.
        place.InTexture = new(x / Size, 1 - (y + height) / Size, width / Size, height / Size);
        (place.Scale, place.Filling) = (scale, filling);
        x += width + 2;
        row = MathF.Max(row, height);
    }

    /// <summary>Every text has to be painted again.</summary>
    static void StartAnew()
    {
        filling++;
        if (surface is null || generation != Gpu.Generation) surface = Texture.MakeSurface();
        generation = Gpu.Generation;
        (x, y, row) = (0, 0, 0);
    }
}
