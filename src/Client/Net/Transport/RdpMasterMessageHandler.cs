using System.Net;

namespace Selvane;

/// <summary>Asks the master server where a world is, and keeps the worlds that it answers with.</summary>
public sealed class RdpMasterMessageHandler(IPEndPoint remote, SelvaneNetworkHelper networkHelper) : RdpMessageHandler(remote, ConnectTimeoutMillis)
{
    public const int ConnectTimeoutMillis = 1000;

    protected override void HandleMessage(byte[] message, IPEndPoint sender)
    {
        if (MasterMessageFactory.ReadMessage(new(message, sender)) is not ResolveResponseMessage response) return;
        var worlds = networkHelper.WorldServerMap;
        lock (worlds)
        {
            worlds.Clear();
            foreach (var entry in response.ServerEntries) worlds[entry.Name] = entry;
            if (response.Status) SelvaneClient.Instance?.SetResolved(response.WorldName);
            else networkHelper.IsWorldListShown = worlds.Count > 0;
            networkHelper.IsWorldAwaited = false;
        }
        if (networkHelper.IsWorldListShown) SelvaneEventSystem.DispatchEvent("SHOW_SERVER_LIST", "", "");
    }
}
