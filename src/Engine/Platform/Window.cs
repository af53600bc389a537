using SDL;
using static SDL.SDL3;

namespace Diya;

/// <summary>The window on the desktop with its OpenGL context, or one without a desktop that draws just the same.</summary>
public static unsafe class Window
{
    static SDL_Window* window;
    static SDL_GLContextState* context;
    static ScreenKind kind = ScreenKind.None;
    /// <summary>When the player has let go of the window's edge for a moment.</summary>
    static double keepPlaceAt;

    /// <summary>Every event of the system as it came, at the start of the frame.</summary>
    internal static event Action<SDL_Event>? Happened;

    public static bool IsOpen => window is not null;

    /// <summary>Counts the OpenGL contexts that were made so far.</summary>
    internal static int Contexts { get; private set; }

    /// <summary>Nobody can see the window, so nothing is drawn.</summary>
    public static bool IsMinimised { get; private set; }

    public static bool IsFullScreen
    {
        get => IsOpen && (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set
        {
            if (IsOpen && kind == ScreenKind.Window) SDL_SetWindowFullscreen(window, value);
        }
    }

    /// <summary>The sizes that the display can show on the whole screen, the largest first, each once; none without a desktop.</summary>
    public static IReadOnlyList<(int Width, int Height)> FullScreenSizes
    {
        get
        {
            if (!IsOpen || kind != ScreenKind.Window) return [];
            using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(window));
            var sizes = new List<(int, int)>();
            for (var i = 0; i < (modes?.Count ?? 0); i++) sizes.Add((modes![i].w, modes[i].h));
            return [.. sizes.Distinct()];
        }
    }

    /// <summary>The display stays on while nobody touches anything.</summary>
    public static bool KeepsDisplayOn
    {
        get => IsOpen && !SDL_ScreenSaverEnabled();
        set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }

    /// <summary>For calls that need the window itself, such as text input and the cursor.</summary>
    internal static SDL_Window* Handle => window;

    /// <summary>Pixels of the screen for one unit of the desktop: 2 on a dense one.</summary>
    internal static float Scale => IsOpen && SDL_GetWindowDisplayScale(window) is > 0 and var scale ? scale : 1;

    /// <summary>Pictures a second of the display that the window is on; 0 when it does not say.</summary>
    internal static float RefreshRate =>
        IsOpen && SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window)) is var mode && mode is not null ? mode->refresh_rate : 0;

    internal static (int Width, int Height) Size
    {
        get
        {
            int width = 0, height = 0;
            if (IsOpen) SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
        set
        {
            if (!IsOpen) return;
            var density = SDL_GetWindowPixelDensity(window) is > 0 and var found ? found : 1;
            SDL_SetWindowSize(window, (int)(value.Width / density), (int)(value.Height / density));
            SDL_SyncWindow(window);
        }
    }

    /// <summary>The part that no notch or bar covers, in pixels from the top left.</summary>
    internal static Rect SafeArea
    {
        get
        {
            SDL_Rect area;
            var density = SDL_GetWindowPixelDensity(window);
            return SDL_GetWindowSafeArea(window, &area) ? new(area.x * density, area.y * density, area.w * density, area.h * density) : default;
        }
    }

    /// <summary>
    /// Opens the window and makes its context the current one. A window that an earlier run in this process left behind is taken over, with
    /// all that the graphics processor knows.
    /// </summary>
    internal static bool Open(EngineOptions options)
    {
        if (IsOpen && kind != options.Screen) Close();
        if (options.Screen == ScreenKind.None) return false;
        IsMinimised = false;
        if (IsOpen)
        {
            // Keys and clicks that were meant for the last run.
            SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST);
            SDL_SetWindowTitle(window, options.Title);
            Size = (options.Width, options.Height);
            SDL_ShowWindow(window);
            return true;
        }
        SystemLibraries.NeedFonts();
        kind = options.Screen;
        if (kind == ScreenKind.OffScreen) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        else SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        // Text fields show what is being composed; otherwise the input method would, in a window over them.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO) || IsUnseenByMistake) throw Fail(SystemLibraries.NoDisplay);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        // The picture is made elsewhere and only copied to the window.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 0);
        var place = options.FitsDisplay && kind == ScreenKind.Window ? WindowPlace.Find(options) : new(options.Width, options.Height, false);
        window = SDL_CreateWindow(options.Title, place.Width, place.Height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | (place.IsMaximised ? SDL_WindowFlags.SDL_WINDOW_MAXIMIZED : 0));
        if (window is null) throw Fail($"{SystemLibraries.NoOpenGl} ({SDL_GetError()})");
        // In a smaller one nobody could read the smallest texts.
        if (options.FitsDisplay && kind == ScreenKind.Window) SDL_SetWindowMinimumSize(window, options.Width, options.Height);
        context = SDL_GL_CreateContext(window);
        if (context is null) throw Fail($"{SystemLibraries.NoOpenGl} ({SDL_GetError()})");
        Contexts++;
        KeepsDisplayOn = false;
        return true;
    }

    /// <summary>Where it finds no desktop, SDL quietly opens a window that nobody can see.</summary>
    static bool IsUnseenByMistake =>
        kind == ScreenKind.Window && SDL_GetCurrentVideoDriver() is "offscreen" or "dummy" && SDL_GetHint(SDL_HINT_VIDEO_DRIVER) is null;

    static StartFailure Fail(string why)
    {
        Close();
        return new(why);
    }

    static void Close()
    {
        if (context is not null)
        {
            Gpu.Leave();
            SDL_GL_DestroyContext(context);
        }
        if (window is not null) SDL_DestroyWindow(window);
        if (kind != ScreenKind.None) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        context = null;
        window = null;
        kind = ScreenKind.None;
    }

    internal static nint Procedure(string name) => SDL_GL_GetProcAddress(name);

    internal static void SetVerticalSync(bool on) => SDL_GL_SetSwapInterval(on ? 1 : 0);

    internal static void Show() => SDL_GL_SwapWindow(window);

    static void ReadEvents()
    {
        if (!IsOpen) return;
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    Engine.Quit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN or SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                    IsMinimised = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
                    IsMinimised = false;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    // Other windows no longer lie over it.
                    if (happened.Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED)
                        IsMinimised = (SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0;
                    Screen.Refit();
                    keepPlaceAt = Clock.RealTime + 1;
                    break;
            }
            Happened?.Invoke(happened);
        }
        if (Clock.RealTime >= keepPlaceAt) KeepPlace();
    }

    static void KeepPlace()
    {
        keepPlaceAt = double.PositiveInfinity;
        if (Engine.Options.FitsDisplay && kind == ScreenKind.Window) WindowPlace.Keep(window);
    }

    [OnLoad(StartStep.Preferences)]
    static void Reset()
    {
        Happened = null;
        keepPlaceAt = double.PositiveInfinity;
        Engine.Each(FrameStep.SystemEvents, ReadEvents);
        Engine.AtStop(static () =>
        {
            if (!IsOpen) return;
            KeepPlace();
            SDL_HideWindow(window);
        });
    }
}
