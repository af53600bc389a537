using SkiaSharp;

namespace Diya;

/// <summary>What the player looks at: a window, or a picture in memory of the same size.</summary>
public static class Screen
{
    /// <summary>In pixels.</summary>
    public static int Width { get; private set; }
    public static int Height { get; private set; }

    /// <summary>The part that no notch or bar covers, in pixels from the bottom left.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Changes the size, as a player does who pulls at the window's edge.</summary>
    public static void Resize(int width, int height)
    {
        Width = width;
        Height = height;
    }

    /// <summary>The GL context as Skia sees it; null when nothing is drawn.</summary>
    internal static GRContext? Skia { get; private set; }

    /// <summary>The surface of this frame, for everything flat above the 3D picture; null when nothing is drawn.</summary>
    internal static SKSurface? Surface { get; private set; }

    [OnLoad(LoadPhase.Reset, -950)]
    static void Reset() => Resize(Engine.Options.Width, Engine.Options.Height);
}
