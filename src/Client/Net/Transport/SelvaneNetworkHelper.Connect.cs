using System.Net.Sockets;

namespace Selvane;

public sealed partial class SelvaneNetworkHelper
{
    const int ConnectTimeout = 1000;

    /// <summary>Connects to a server and waits for it, at most a second; null when it cannot be reached.</summary>
    public TcpClient? Connect(string? hostname, int port, bool prefab) =>
        Task.Run(() => ConnectAsync(hostname, port, prefab)).GetAwaiter().GetResult();

    /// <summary>Connects to the definition server, or to the master or a world-login server.</summary>
    public async Task<TcpClient?> ConnectAsync(string? hostname, int port, bool prefab)
    {
        var kind = prefab ? "prefab" : "master";
        if (string.IsNullOrEmpty(hostname))
        {
            Log.Error($"Cant connect to {kind} server");
            Log.Error($"{(prefab ? "Prefab" : "Master")} server is not set");
            return null;
        }
        var client = NewTcpClient();
        try
        {
            await ConnectInTime(client, hostname, port).ConfigureAwait(false);
            client.ReceiveTimeout = prefab ? 180_000 : 30_000;
            SelvaneLogger.LogInfoMessage($"Connected to {kind} server");
            // A world may say that it is on the host of the login server; a definition server that reconnects meanwhile must not take its place.
            if (!prefab) LoginPluginHost = hostname;
            return client;
        }
        catch (OperationCanceledException)
        {
            Log.Error($"Cant connect to {kind} server");
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogWarning($"Failed to connect to {kind} server at {hostname}:{port} - {exception}");
        }
        client.Dispose();
        return null;
    }

    /// <summary>The time is counted in short waits, so that a moment in which this machine stood still is not held against the server.</summary>
    static async Task ConnectInTime(TcpClient client, string hostname, int port)
    {
        const int wait = 50;
        using var timeout = new CancellationTokenSource();
        var connecting = client.ConnectAsync(hostname, port, timeout.Token).AsTask();
        for (var waited = 0; waited < ConnectTimeout && !connecting.IsCompleted; waited += wait)
            await Task.WhenAny(connecting, Task.Delay(wait)).ConfigureAwait(false);
        if (!connecting.IsCompleted) timeout.Cancel();
        await connecting.ConfigureAwait(false);
    }

    /// <summary>A client for both address families, or for the older one where the system has no other.</summary>
    internal static TcpClient NewTcpClient()
    {
        if (!Socket.OSSupportsIPv6) return new(AddressFamily.InterNetwork);
        var client = new TcpClient(AddressFamily.InterNetworkV6);
        client.Client.DualMode = true;
        return client;
    }
}
