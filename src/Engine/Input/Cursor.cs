using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Diya;

/// <summary>The system's mouse pointer over the window: its picture, whether it shows, and whether it may leave.</summary>
public static unsafe class Cursor
{
    const int KeptPictures = 64;
    static readonly Dictionary<(Picture, Vector2), IntPtr> made = [];
    static bool visible = true, confined, still;

    /// <summary>Where it was held still, as the system counts.</summary>
    static (float X, float Y) heldAt;

    /// <summary>The picture it has now; null for the system's arrow.</summary>
    public static Picture? Picture { get; private set; }

    public static bool Visible
    {
        get => visible;
        set
        {
            if (visible == value) return;
            visible = value;
            if (!Window.IsOpen) return;
            if (value) SDL_ShowCursor();
            else SDL_HideCursor();
        }
    }

    /// <summary>Keeps the pointer inside the window.</summary>
    public static bool Confined
    {
        get => confined;
        set
        {
            if (confined == value) return;
            confined = value;
            if (Window.IsOpen) SDL_SetWindowMouseGrab(Window.Handle, value);
        }
    }

    /// <summary>Hides the pointer and holds it where it is, while its movement goes on to count: for turning the view, which has no edge.</summary>
    public static bool IsStill
    {
        get => still;
        set
        {
            if (still == value) return;
            still = value;
            if (Window.IsOpen) Hold(value);
        }
    }

    // The system lets a hidden pointer wander on, and would show it again wherever it has got to.
    static void Hold(bool holds)
    {
        if (holds) heldAt = SystemPlace();
        else if (Input.HasFocus) SDL_WarpMouseInWindow(Window.Handle, heldAt.X, heldAt.Y);
        SDL_SetWindowRelativeMouseMode(Window.Handle, holds);
    }

    static (float X, float Y) SystemPlace()
    {
        float x, y;
        SDL_GetMouseState(&x, &y);
        return (x, y);
    }

    /// <summary>Gives the pointer a picture; null brings the arrow back. The hot spot is in the picture's pixels from its top left.</summary>
    public static void Show(Picture? picture, Vector2 hotSpot = default)
    {
        picture = picture.Live();
        Picture = picture;
        if (!Window.IsOpen) return;
        if (picture is null)
        {
            SDL_SetCursor(SDL_GetDefaultCursor());
            return;
        }
        if (!made.TryGetValue((picture, hotSpot), out var cursor))
        {
            if (made.Count >= KeptPictures) FreeAll();
            made[(picture, hotSpot)] = cursor = (IntPtr)Make(picture, hotSpot);
        }
        if (cursor != 0) SDL_SetCursor((SDL_Cursor*)cursor);
    }

    static SDL_Cursor* Make(Picture picture, Vector2 hotSpot)
    {
        int width = Math.Max(1, (int)picture.Size.X), height = Math.Max(1, (int)picture.Size.Y);
        using var drawn = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(drawn))
        {
            canvas.Clear();
            picture.Paint(canvas, new(0, 0, width, height), Colour.White);
        }
        using var plain = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        drawn.PeekPixels().ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
        var surface = SDL_CreateSurfaceFrom(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, plain.GetPixels(), plain.RowBytes);
        var cursor = SDL_CreateColorCursor(surface, Math.Clamp((int)hotSpot.X, 0, width - 1), Math.Clamp((int)hotSpot.Y, 0, height - 1));
        SDL_DestroySurface(surface);
        if (cursor == null) Log.Warning($"The system takes no pointer picture of {width} × {height}: {SDL_GetError()}");
        return cursor;
    }

    static void FreeAll()
    {
        SDL_SetCursor(SDL_GetDefaultCursor());
        foreach (var cursor in made.Values)
            if (cursor != 0) SDL_DestroyCursor((SDL_Cursor*)cursor);
        made.Clear();
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Picture = null;
        visible = true;
        confined = false;
        still = false;
        // The window may serve another run.
        Engine.AtStop(static () =>
        {
            Visible = true;
            Confined = IsStill = false;
            if (made.Count > 0) FreeAll();
        });
    }
}
