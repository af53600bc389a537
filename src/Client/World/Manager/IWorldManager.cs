namespace Selvane;

/// <summary>The world, as the network sees it.</summary>
public interface IWorldManager
{
    SelvaneNetworkHelper? NetworkHelper { get; set; }
    bool PlayerInitialized { get; }
    /// <summary>The player's object; setting it marks the player as initialised.</summary>
    long PlayerId { get; set; }
    /// <summary>The framework's clock, in milliseconds.</summary>
    long CurrentTimeValue { get; }
    /// <summary>False while a scene of the world loads.</summary>
    bool SceneLoaded { get; }
    long AdjustTimestamp(long serverTimestamp);
    void RequestShutdown(string message);
}
