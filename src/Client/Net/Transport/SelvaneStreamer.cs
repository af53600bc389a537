namespace Selvane;

/// <summary>Loads a landscape piece by piece and says how far it is. A scene that has one derives its own.</summary>
public abstract class SelvaneStreamer : Component
{
    /// <summary>Pieces to load in all.</summary>
    public abstract int GetTilesToLoad();
    public abstract int GetTilesLoaded();
    /// <summary>0 to 1.</summary>
    public abstract float GetLoadingProgress();
}
