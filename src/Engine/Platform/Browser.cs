using static SDL.SDL3;

namespace Diya;

/// <summary>The player's web browser.</summary>
public static class Browser
{
    /// <summary>The last address that was handed over.</summary>
    public static string? LastOpened { get; private set; }

    /// <summary>
    /// Opens a web page. Anything that is no http or https address is refused, for the system would run programs and open files too.
    /// </summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address.Trim(), UriKind.Absolute, out var page) || page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps)
        {
            Log.Warning($"\"{address}\" is no web address and was not opened.");
            return false;
        }
        LastOpened = page.AbsoluteUri;
        if (Engine.Options.Screen != ScreenKind.Window || SDL_OpenURL(page.AbsoluteUri)) return true;
        Log.Warning($"The browser did not open: {SDL_GetError()}");
        return false;
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => LastOpened = null;
}
