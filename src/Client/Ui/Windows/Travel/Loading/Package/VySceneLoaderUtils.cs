/*
 * Looks up the scene loader manager among the resources, with a logged warning and null when there
 * is none, and hands level loads to QelSceneLoad.
 */
using Qel;

namespace Selvane;

/// <summary>What the framework's loading screens have in common.</summary>
public static class VySceneLoaderUtils
{
    public static VySceneLoaderManager? GetSceneLoaderManager()
    {
        var manager = Resources.Load<VySceneLoaderManager>("SceneLoaderManager");
        if (manager is null) Log.Warning("Not found any scene loader manager in resources folder!");
        return manager;
    }

    public static QelSceneLoadOp LoadLevelAsync(string sceneName) => QelSceneLoad.LoadAsync(sceneName);
}
