namespace Selvane;

/// <summary>The one object through which the client talks to its servers.</summary>
public sealed partial class SelvaneNetworkHelper
{
    static SelvaneNetworkHelper? instance;

    readonly IWorldManager worldManager;
    long timeOffset;

    public SelvaneNetworkHelper(IWorldManager worldManager)
    {
        if (instance is null) instance = this;
        else SelvaneLogger.LogError("A Network helper already exists");
        this.worldManager = worldManager;
        worldManager.NetworkHelper = this;
        SelvaneIncomingMessage.AdjustTimestamp = AdjustTimestamp;
    }

    public static SelvaneNetworkHelper? Instance => instance;

    /// <summary>Reach the world proxy over TCP instead of reliable datagrams.</summary>
    public bool UseTCP { get; set; }

    /// <summary>Milliseconds from the servers' clock to the local one.</summary>
    public long TimeOffset
    {
        get => Volatile.Read(ref timeOffset);
        set => Volatile.Write(ref timeOffset, value);
    }

    public long AdjustTimestamp(long serverTimestamp) => AdjustTimestamp(serverTimestamp, worldManager.CurrentTimeValue);

    /// <summary>Places a server's time on the local clock. A time that would lie in the future or more than 30 s ago means that the clocks have drifted apart: then it counts as now.</summary>
    public long AdjustTimestamp(long serverTimestamp, long now)
    {
        var local = serverTimestamp + TimeOffset;
        if (local <= now && now - local <= 30_000) return local;
        TimeOffset = now - serverTimestamp;
        return now;
    }
}
