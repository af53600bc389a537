using System.Net.Sockets;

namespace Realm;

/// <summary>
/// Where the realm's servers listened last time. After a restart they are there again, so that clients that know of them need no new
/// settings.
/// </summary>
sealed class LastPorts(World world)
{
    [Saved("ports")]
    sealed record Ports
    {
        public Dictionary<string, int> ByServer { get; init; } = [];
    }

    /// <summary>Opens a server on its last port, or on any other that is free.</summary>
    public T Open<T>(string server, Func<int, T> open, Func<T, int> portOf)
    {
        var known = world.Do(static world => world.State<Ports>()).ByServer;
        T opened;
        try
        {
            opened = open(known.GetValueOrDefault(server));
        }
        catch (SocketException)
        {
            opened = open(0);
        }
        world.Do(_ => known[server] = portOf(opened));
        return opened;
    }
}
