using System.Net.Sockets;
using System.Text;

namespace Selvane;

/// <summary>The one object through which the client talks to its servers.</summary>
public sealed partial class SelvaneNetworkHelper
{
    static SelvaneNetworkHelper? instance;

    readonly IWorldManager worldManager;
    long timeOffset;
    volatile IMessageHandler? messageHandlerWorld;
    volatile TcpClient? tcpWorldConnection;

    public SelvaneNetworkHelper(IWorldManager worldManager)
    {
        if (instance is null) instance = this;
        else SelvaneLogger.LogError("A Network helper already exists");
        this.worldManager = worldManager;
        worldManager.NetworkHelper = this;
        SelvaneIncomingMessage.AdjustTimestamp = AdjustTimestamp;
        ConnectionLoss.Reported = OnConnectionLost;
    }

    public static SelvaneNetworkHelper? Instance => instance;

    // What the servers told at the login.
    public byte[] AuthToken { get; set; } = [];
    public string WorldFilesUrl { get; private set; } = "";
    public long Account { get; private set; }
    public List<CharacterEntry> CharacterEntries { get; private set; } = [];
    public int NumCharacterSlots { get; private set; }
    /// <summary>The worlds by name. Also the lock for itself: the master's answer comes on another thread.</summary>
    public Dictionary<string, WorldServerEntry> WorldServerMap { get; } = [];
    public string? LoginPluginHost { get; private set; }
    public string? ProxyPluginHost { get; private set; }
    public int ProxyPluginPort { get; private set; }

    /// <summary>The step that the login is at, for the player.</summary>
    public string Status { get; private set; } = "";

    /// <summary>Reach the world proxy over TCP instead of reliable datagrams.</summary>
    public bool UseTCP { get; set; }

    public long PacketsSentCounter => messageHandlerWorld?.PacketsSentCounter ?? 0;
    public long PacketsReceivedCounter => messageHandlerWorld?.PacketsReceivedCounter ?? 0;
    public long BytesSentCounter => messageHandlerWorld?.BytesSentCounter ?? 0;
    public long BytesReceivedCounter => messageHandlerWorld?.BytesReceivedCounter ?? 0;

    public void RequestShutdown(string message) => worldManager.RequestShutdown(message);

    /// <summary>Milliseconds from the servers' clock to the local one.</summary>
    public long TimeOffset
    {
        get => Volatile.Read(ref timeOffset);
        set => Volatile.Write(ref timeOffset, value);
    }

    public long AdjustTimestamp(long serverTimestamp) => AdjustTimestamp(serverTimestamp, worldManager.CurrentTimeValue);

    /// <summary>
    /// Places a server's time on the local clock. A time that would lie in the future or more than 30 s ago means that the clocks have
    /// drifted apart: then it counts as now.
    /// </summary>
    public long AdjustTimestamp(long serverTimestamp, long now)
    {
        var local = serverTimestamp + TimeOffset;
        if (local <= now && now - local <= 30_000) return local;
        TimeOffset = now - serverTimestamp;
        return now;
    }

    /// <summary>Bytes as digits and as characters, for someone who looks into a message.</summary>
    public static string ByteArrayToHexString(byte[] bytes, int start, int length)
    {
        var part = bytes.AsSpan(start, length);
        var characters = new StringBuilder(length);
        foreach (var value in part) characters.Append(value is >= 32 and <= 126 ? (char)value : '*');
        return $"{Convert.ToHexString(part)} == {characters}";
    }
}
