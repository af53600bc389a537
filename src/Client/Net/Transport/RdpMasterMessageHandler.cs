using System.Net;

namespace Selvane;

/// <summary>Asks the master server where a world is, and keeps the worlds that it answers with.</summary>
public sealed class RdpMasterMessageHandler(IPEndPoint remote, SelvaneNetworkHelper networkHelper) : RdpMessageHandler(remote, ConnectTimeoutMillis)
{
    /// <summary>Longer where a whole crowd of games shares one machine.</summary>
    public static int ConnectTimeoutMillis { get; set; } = 1000;

    protected override void HandleMessage(byte[] message, IPEndPoint sender)
    {
        if (MasterMessageFactory.ReadMessage(new(message, sender)) is not ResolveResponseMessage response) return;
        lock (networkHelper.WorldServerMap)
        {
            networkHelper.ReplaceWorlds(response.ServerEntries);
            networkHelper.IsWorldListShown = !response.Status && response.ServerEntries.Count > 0;
            if (response.Status) SelvaneClient.Instance?.SetResolved(response.WorldName);
            networkHelper.IsWorldAwaited = false;
        }
        if (networkHelper.IsWorldListShown) SelvaneEventSystem.DispatchEvent("SHOW_SERVER_LIST", "", "");
    }
}
