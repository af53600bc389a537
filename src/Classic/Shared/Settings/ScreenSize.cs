namespace Selvane;

/// <summary>The sizes that the picture can have: those of the display, and the present one.</summary>
public static class ScreenSize
{
    public static (int Width, int Height) Present => (Screen.Width, Screen.Height);

    /// <summary>A display names the same size once for each of its frame rates.</summary>
    public static List<(int Width, int Height)> Among(IEnumerable<(int Width, int Height)> ofTheDisplay) =>
        [.. ofTheDisplay.Append(Present).Distinct()];

    public static void Choose((int Width, int Height) size, bool isFullScreen)
    {
        Window.IsFullScreen = isFullScreen;
        Screen.Resize(size.Width, size.Height);
    }
}
