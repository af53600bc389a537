using SDL;
using static SDL.SDL3;

namespace Diya;

/// <summary>
/// Tells why the game cannot start to whoever has clicked on its icon, and sees no terminal. It needs neither the game's window nor OpenGL
/// nor a font: any of them may be what is missing.
/// </summary>
static unsafe class FailureNotice
{
    const int Columns = 64, Letter = 8, Line = 14, Margin = 24, Enlarged = 2;
    /// <summary>Nobody may be there to close it.</summary>
    const ulong LongestMs = 20_000;

    /// <summary>Stays until a key, a click or the window's cross.</summary>
    public static void Show(string title, string text)
    {
        if (!Console.IsErrorRedirected || !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) return;
        var lines = Wrap(text);
        SDL_Window* window;
        SDL_Renderer* renderer;
        if (SDL_CreateWindowAndRenderer(title, (Columns * Letter + 2 * Margin) * Enlarged, (lines.Count * Line + 2 * Margin) * Enlarged, 0,
            &window, &renderer))
        {
            SDL_SetRenderScale(renderer, Enlarged, Enlarged);
            for (var end = SDL_GetTicks() + LongestMs; SDL_GetTicks() < end && !IsDismissed();) Draw(renderer, lines);
            SDL_DestroyRenderer(renderer);
            SDL_DestroyWindow(window);
        }
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    static void Draw(SDL_Renderer* renderer, List<string> lines)
    {
        SDL_SetRenderDrawColor(renderer, 18, 14, 12, 255);
        SDL_RenderClear(renderer);
        SDL_SetRenderDrawColor(renderer, 235, 215, 180, 255);
        foreach (var (number, line) in lines.Index()) SDL_RenderDebugText(renderer, Margin, Margin + number * Line, line);
        SDL_RenderPresent(renderer);
    }

    static bool IsDismissed()
    {
        SDL_Event happened;
        return SDL_WaitEventTimeout(&happened, 100) && happened.Type is SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_KEY_DOWN
            or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED;
    }

    /// <summary>A word that is too long, such as a path, is broken.</summary>
    static List<string> Wrap(string text)
    {
        var lines = new List<string> { "" };
        foreach (var part in text.Split(' ', '\n').SelectMany(static word => word.Chunk(Columns)))
        {
            if (lines[^1].Length + 1 + part.Length > Columns) lines.Add("");
            lines[^1] += lines[^1].Length > 0 ? $" {new string(part)}" : new string(part);
        }
        return lines;
    }
}
