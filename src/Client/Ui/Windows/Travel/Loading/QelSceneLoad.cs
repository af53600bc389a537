namespace Qel;

/// <summary>Loads scenes, whether they came with the game or are downloaded.</summary>
public static class QelSceneLoad
{
    public static SceneLoad LoadAsync(string sceneName)
    {
        if (!Scenes.BuiltIn.Contains(sceneName, StringComparer.OrdinalIgnoreCase))
            Log.Info($"[QEL SceneLoad] '{sceneName}' is not in Build Settings — loading it as a downloadable scene.");
        return Scenes.Load(sceneName);
    }
}
