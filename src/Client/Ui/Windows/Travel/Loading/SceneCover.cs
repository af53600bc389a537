using Selvane;

namespace Qel;

/// <summary>A loading screen. The one through which the client changes scenes counts.</summary>
public interface ILoadingScreen
{
    /// <summary>It covers the world, and the world's windows stay away.</summary>
    bool IsWorldUiBlocked { get; }
}

/// <summary>Whether a scene is still on its way, whichever loading screen the set-up has.</summary>
public static class SceneCover
{
    /// <summary>Until it has lifted altogether.</summary>
    public static bool IsShown => QelSceneLoaderUI.Live is { IsVisible: true } || IsOlderOneShown;

    /// <summary>Until it begins to lift.</summary>
    public static bool IsClosed => QelSceneLoaderUI.Live is { IsWorldUiBlocked: true } || IsOlderOneShown;

    static bool IsOlderOneShown => SelvaneClient.Instance?.LoadLevelAsync?.Target is ILoadingScreen { IsWorldUiBlocked: true };
}
