/*
 * Starts the load of a scene and wraps it for the caller, together with the number of bytes known
 * at that moment to be missing.
 */
namespace Qel;

/// <summary>Loads scenes, whether they came with the game or are downloaded.</summary>
public static class QelSceneLoad
{
    public static bool IsInBuild(string sceneName) => Scenes.BuiltIn.Contains(sceneName, StringComparer.OrdinalIgnoreCase);

    public static QelSceneLoadOp LoadAsync(string sceneName)
    {
        var isInBuild = IsInBuild(sceneName);
        if (!isInBuild) Log.Info($"[QEL SceneLoad] '{sceneName}' is not among the built-in scenes — loading it as a downloadable scene.");
        // A built-in scene fetches nothing. An unknown size becomes 0 too, and TryGetDownload then
        // reports no download.
        var bytesToFetch = isInBuild ? 0 : Bundles.MissingNow(sceneName) ?? 0;
        return new(Scenes.Load(sceneName), isDownloadable: !isInBuild, bytesToFetch);
    }
}
