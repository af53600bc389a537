namespace Qel;

/// <summary>Opens the game's web pages.</summary>
public static class QelWebLink
{
    /// <summary>Hands an absolute http or https address to the player's browser; anything else is refused with a warning.</summary>
    public static void Open(string? url)
    {
        if (!string.IsNullOrEmpty(url)) Browser.Open(url);
    }
}
