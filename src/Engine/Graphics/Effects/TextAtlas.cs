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
        /// <summary>In pixels. It stays the text's own until the picture begins anew.</summary>
        internal Rect Room;
        internal bool IsStale;

        public Rect InTexture { get; internal set; }
        public bool IsPainted => HasRoom && !IsStale;
        internal bool HasRoom => Filling == TextAtlas.Filling && Gpu.Generation == generation;

        /// <summary>The letters were painted for about this size: not much smaller, and not so large that they would flicker.</summary>
        public bool Fits(float scale) => IsPainted && (scale <= Scale * 1.05f || Scale >= Largest) && (scale >= Scale * 0.55f || Scale <= Smallest);

        public void Forget() => IsStale = true;
    }

    const int Size = 2048;
    const float Smallest = 0.2f, Largest = 2.5f;

    static RenderTarget? texture;
    static PaintSurface? surface;
    static int generation;
    static float x, y, row;

    /// <summary>Counts how often the picture has begun anew.</summary>
    public static int Filling { get; private set; }

    public static RenderTarget Texture => texture.Live() ?? (texture = new(Size, Size, "Texts of the world") { IsFlat = true });

    /// <summary>Paints a text of this size in layout units; the scale takes them to pixels.</summary>
    public static void Paint(Place place, TextBlock block, Vector2 size, float scale)
    {
        // A step larger than needed, so that coming nearer does not paint it anew in every frame.
        scale = Math.Clamp(scale * 1.35f, Smallest, Largest);
        var reach = block.Style.Reach;
        scale = MathF.Min(scale, (Size - 4) / MathF.Max(size.X + 2 * reach, size.Y + 2 * reach));
        float width = (size.X + 2 * reach) * scale, height = (size.Y + 2 * reach) * scale;
        if (generation != Gpu.Generation) StartAnew();
        // A text that changes in every frame keeps its room, and so never drives the others out.
        if (!place.HasRoom || width > place.Room.Width || height > place.Room.Height) place.Room = TakeRoom(width, height);
        var room = place.Room;

        var canvas = surface!.Canvas;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(room.X - 1, room.Y - 1, room.Width + 2, room.Height + 2));
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(room.X, room.Y);
        canvas.Scale(scale);
        block.Area = new(reach, reach, size.X, size.Y);
        block.Paint(canvas);
        canvas.Restore();
        surface.Finish(room.Grown(1));

        // The picture's rows count from the bottom.
        place.InTexture = new(room.X / Size, 1 - (room.Y + height) / Size, width / Size, height / Size);
        (place.Scale, place.Filling, place.IsStale) = (scale, Filling, false);
    }

    static Rect TakeRoom(float width, float height)
    {
        (width, height) = (MathF.Ceiling(width), MathF.Ceiling(height));
        if (x + width + 2 > Size) (x, y, row) = (0, y + row + 2, 0);
        if (y + height + 2 > Size) StartAnew();
        var room = new Rect(x, y, width, height);
        x += width + 2;
        row = MathF.Max(row, height);
        return room;
    }

    /// <summary>Every text has to be painted again.</summary>
    static void StartAnew()
    {
        Filling++;
        if (surface is null || generation != Gpu.Generation) surface = Texture.MakeSurface();
        generation = Gpu.Generation;
        (x, y, row) = (0, 0, 0);
    }
}
