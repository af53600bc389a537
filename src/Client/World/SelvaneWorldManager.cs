namespace Selvane;

/// <summary>The client's model of the shared world.</summary>
public sealed partial class SelvaneWorldManager : IWorldManager
{
    long playerId;

    public SelvaneNetworkHelper? NetworkHelper { get; set; }

    public bool PlayerInitialized { get; private set; }

    public long PlayerId
    {
        get => playerId;
        set
        {
            playerId = value;
            PlayerInitialized = true;
        }
    }

    public bool SceneLoaded { get; set; } = true;

    /// <summary>True from the request for a scene until it is there.</summary>
    public bool SceneInLoading { get; set; }

    public static long CurrentTime => SelvaneTimeTool.CurrentTime;
    public long CurrentTimeValue => CurrentTime;

    public long AdjustTimestamp(long serverTimestamp) => NetworkHelper?.AdjustTimestamp(serverTimestamp) ?? serverTimestamp;

    public void RequestShutdown(string message) { }
}
