namespace Selvane;

/// <summary>A picture of the world alone, among the player's own.</summary>
static class ScenePicture
{
    const string Album = "Screenshots";

    /// <param name="showInterface">Is told to hide what must not be in the picture, and in any case to show it again.</param>
    /// <param name="name">The file's, asked for when the picture is taken.</param>
    public static IEnumerable<Wait?> Take(Action<bool> showInterface, Func<string> name)
    {
        showInterface(false);
        try
        {
            yield return Wait.NextFrame;
            yield return Wait.EndOfFrame;
            var picture = Screen.Capture();
            if (Gallery.Save(Album, name(), picture.ToPng(quickly: true)) is { } path) Log.Info($"Screenshot saved to gallery at: {path}");
            else Log.Warning("Failed to save to gallery!");
            picture.Destroy();
        }
        finally
        {
            showInterface(true);
        }
    }

    /// <summary>With the moment in it. Further pictures of the same second are numbered.</summary>
    public static string NameNow(string prefix) => Gallery.FreeName(Album, prefix + "_");
}
