using SDL;
using static SDL.SDL3;

namespace Diya;

/// <summary>How large the window opens, in the desktop's units.</summary>
readonly unsafe record struct WindowPlace(int Width, int Height, bool IsMaximised)
{
    const string Key = "Window";

    /// <summary>
    /// As the player left it. Before that two thirds of the display, so that texts are as easy to read on a large or dense one as on a
    /// small one.
    /// </summary>
    public static WindowPlace Find(EngineOptions options)
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room)) return new(options.Width, options.Height, false);
        var kept = Preferences.GetText(Key).Split(' ');
        var isKept = int.TryParse(kept[0], out var width) & int.TryParse(kept.ElementAtOrDefault(1), out var height);
        if (!isKept)
        {
            height = Math.Min(room.h, room.w * 9 / 16) * 2 / 3;
            width = height * 16 / 9;
        }
        // The display may be another one than last time.
        return new(Math.Clamp(width, options.Width, Math.Max(options.Width, room.w)),
            Math.Clamp(height, options.Height, Math.Max(options.Height, room.h)), kept is [_, _, "maximised"]);
    }

    public static void Keep(SDL_Window* window)
    {
        var flags = SDL_GetWindowFlags(window);
        if ((flags & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) != 0) return;
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        // Whoever makes a maximised window smaller wants it as it was before.
        if ((flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0)
            Preferences.Set(Key,
                string.Join(' ', [.. Preferences.GetText(Key, $"{width * 2 / 3} {height * 2 / 3}").Split(' ').Take(2), "maximised"]));
        else Preferences.Set(Key, $"{width} {height}");
    }
}
