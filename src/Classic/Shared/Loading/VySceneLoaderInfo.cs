namespace Selvane;

public enum LoadingType
{
    /// <summary>The bar follows the load.</summary>
    Async,
    /// <summary>The bar runs for a fixed time.</summary>
    Fake,
}

/// <summary>How a loading screen ends.</summary>
public enum SceneSkipType
{
    /// <summary>As the loader itself is set.</summary>
    None,
    Button,
    Instant,
    /// <summary>At once, and the scene is never held back.</summary>
    InstantComplete,
    AnyKey,
}

/// <summary>One scene on the framework's loading screens: its name, its words and its pictures.</summary>
public sealed class VySceneLoaderInfo
{
    public string SceneName = "Scene Name", DisplayName = "Display Name", Description = "";
    public SceneSkipType SkipType = SceneSkipType.InstantComplete;
    public LoadingType LoadingType;

    /// <summary>In seconds.</summary>
    public float FakeLoadingTime = 2;

    /// <summary>Several take turns.</summary>
    public Texture[]? Backgrounds;

    public SceneSkipType SkipTypeWith(SceneSkipType ofTheLoader) =>
        SkipType != SceneSkipType.None ? SkipType : ofTheLoader != SceneSkipType.None ? ofTheLoader : SceneSkipType.AnyKey;
}
