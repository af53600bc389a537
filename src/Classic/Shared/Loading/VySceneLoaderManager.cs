namespace Selvane;

public sealed class TheSceneList : ReorderableArray<VySceneLoaderInfo>;

public sealed class TheTipList : ReorderableArray<string>;

/// <summary>The scenes and tips of the framework's loading screens. The game's own screen has an atlas instead.</summary>
public sealed class VySceneLoaderManager
{
    public TheSceneList List = [];
    public TheTipList TipList = [];

    public bool HasTips => TipList is { Count: > 0 };

    /// <summary>A scene without an entry gets a plain one.</summary>
    public VySceneLoaderInfo GetSceneInfo(string sceneName)
    {
        if (List.FirstOrDefault(info => info.SceneName == sceneName) is { } known) return known;
        Log.Info($"Not found any scene with this name: {sceneName}");
        return new() { SceneName = sceneName };
    }
}
