using Qel;

namespace Selvane;

/// <summary>Finds the framework's loading screens and their settings.</summary>
public static class VySceneLoaderUtils
{
    /// <summary>The one of the canvas, if a scene has it.</summary>
    public static VySceneLoader? GetLoader
    {
        get
        {
            var loader = Scenes.FindComponent<VySceneLoader>();
            if (loader is null) Log.Warning("Don't have any scene loader in this scene.");
            return loader;
        }
    }

    public static VySceneLoaderManager? GetSceneLoaderManager()
    {
        var manager = Resources.Load<VySceneLoaderManager>("SceneLoaderManager");
        if (manager is null) Log.Warning("Not found any scene loader manager in resources folder!");
        return manager;
    }

    public static QelSceneLoadOp LoadLevelAsync(string sceneName) => QelSceneLoad.LoadAsync(sceneName);
}
