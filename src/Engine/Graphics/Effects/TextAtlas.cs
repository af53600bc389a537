using SkiaSharp;

namespace Diya;

/// <summary>
/// One picture that holds all texts of the world, each painted as large as it is seen. They are painted in the machine's own memory and
/// then put into the picture.
/// </summary>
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
        internal bool HasRoom => Filling == TextAtlas.Filling && texture is { IsThere: true };

        /// <summary>The letters were painted for about this size: not much smaller, and not so large that they would flicker.</summary>
        public bool Fits(float scale) => IsPainted && (scale <= Scale * 1.05f || Scale >= Largest) && (scale >= Scale * 0.55f || Scale <= Smallest);

        public void Forget() => IsStale = true;
    }

    const int Width = 2048, LeastHeight = 512, MostHeight = 2048;
    const float Smallest = 0.2f, Largest = 2.5f;
    /// <summary>In seconds. Texts take new room whenever they are seen larger, so in time they fill any picture: too small is one that lasts less.</summary>
    const double LeastTime = 20;

    static SheetTexture? texture;
    /// <summary>Where a text is painted before it is put into the picture.</summary>
    static SKSurface? easel;
    static SKPixmap? paper;
    static int height = LeastHeight;
    static float x, y, row;
    static double begun;

    /// <summary>Counts how often the picture has begun anew.</summary>
    public static int Filling { get; private set; }

    public static Texture Texture => Sheet;

    static SheetTexture Sheet => texture.Live() ?? (texture = new(Width, height, "Texts of the world"));

    /// <summary>Paints a text of this size in layout units; the scale takes them to pixels. To be called while the context is ours.</summary>
    public static void Paint(Place place, TextBlock block, Vector2 size, float scale)
    {
        // A step larger than needed, so that coming nearer does not paint it anew in every frame.
        scale = Math.Clamp(scale * 1.35f, Smallest, Largest);
        var reach = block.Style.Reach;
        scale = MathF.Min(scale, MathF.Min((Width - 4) / (size.X + 2 * reach), (MostHeight - 4) / (size.Y + 2 * reach)));
        float wide = (size.X + 2 * reach) * scale, high = (size.Y + 2 * reach) * scale;
        if (!Sheet.IsThere) StartAnew();
        // A text that changes in every frame keeps its room, and so never drives the others out.
        if (!place.HasRoom || wide > place.Room.Width || high > place.Room.Height) place.Room = TakeRoom(wide, high);
        var room = place.Room;

        // With a clear line around it.
        var (across, down) = ((int)room.Width + 2, (int)room.Height + 2);
        var canvas = TakePaper(across, down);
        canvas.Save();
        canvas.ClipRect(SKRect.Create(across, down));
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(1, 1);
        canvas.Scale(scale);
        block.Area = new(reach, reach, size.X, size.Y);
        block.Paint(canvas);
        canvas.Restore();
        Sheet.Write((int)room.X - 1, (int)room.Y - 1, across, down, paper!);

        // It was painted from the top, and the picture's rows count from the bottom: so it stands on its head there.
        place.InTexture = new(room.X / Width, (room.Y + high) / height, wide / Width, -high / height);
        place.Scale = scale;
        place.Filling = Filling;
        place.IsStale = false;
    }

    static SKCanvas TakePaper(int width, int height)
    {
        if (paper is null || paper.Width < width || paper.Height < height)
        {
            (width, height) = (Math.Max(width, paper?.Width ?? 0), Math.Max(height, paper?.Height ?? 0));
            paper?.Dispose();
            easel?.Dispose();
            easel = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            paper = easel.PeekPixels();
        }
        return easel!.Canvas;
    }

    static Rect TakeRoom(float wide, float high)
    {
        (wide, high) = (MathF.Ceiling(wide), MathF.Ceiling(high));
        if (x + wide + 1 > Width)
        {
            x = 1;
            y = y + row + 2;
            row = 0;
        }
        while (y + high + 1 > height)
        {
            if (height < MostHeight && Clock.UnscaledTime - begun < LeastTime) Grow();
            StartAnew();
        }
        var room = new Rect(x, y, wide, high);
        x += wide + 2;
        row = MathF.Max(row, high);
        return room;
    }

    static void Grow()
    {
        height *= 2;
        texture?.Destroy();
    }

    /// <summary>Every text has to be painted again.</summary>
    static void StartAnew()
    {
        Filling++;
        begun = Clock.UnscaledTime;
        Sheet.Bind(0);
        x = 1;
        y = 1;
        row = 0;
    }
}
