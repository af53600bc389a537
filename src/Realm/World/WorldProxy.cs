/*
 * Lets clients into the world over datagrams and TCP, and gives each new link a Visitor. Both
 * listeners call the same welcome, which also keeps the link under its client port for FindLink
 * until it closes. The two are opened as a pair, because TCP needs the port number that the
 * datagrams got.
 */
using System.Collections.Concurrent;
using System.Net.Sockets;

namespace Realm;

/// <summary>The way into the world, over reliable datagrams and over TCP on ports of one number.</summary>
public sealed class WorldProxy : IDisposable
{
    readonly DatagramServer datagrams;
    readonly TcpLinks links;
    readonly ConcurrentDictionary<int, Link> byPort = [];

    internal WorldProxy(RealmServices services, World world)
    {
        void Welcome(Link link)
        {
            _ = new Visitor(services, world, link);
            byPort[link.ClientPort] = link;
            // Removes the entry only while it still holds this link, so a late close cannot drop a
            // newer link from the same port.
            link.Closed += () => byPort.TryRemove(new(link.ClientPort, link));
        }
        (datagrams, links) = services.LastPorts.Open(nameof(WorldProxy), port => Listen(services, Welcome, port), static both => both.Datagrams.Port);
    }

    public int Port => datagrams.Port;

    public Link? FindLink(int clientPort) => byPort.GetValueOrDefault(clientPort);

    public void Disconnect()
    {
        datagrams.Disconnect();
        links.Disconnect();
    }

    public void Dispose()
    {
        datagrams.Dispose();
        links.Dispose();
    }

    static (DatagramServer Datagrams, TcpLinks Links) Listen(RealmServices services, Action<Link> welcome, int port)
    {
        // With port 0 a number that TCP cannot get is given up and another is tried; a fixed port
        // throws at once.
        while (true)
        {
            var datagrams = new DatagramServer(services, welcome, port);
            try
            {
                return (datagrams, new(services, datagrams.Port, welcome));
            }
            catch (SocketException)
            {
                // Something else listens there over TCP.
                datagrams.Dispose();
                if (port != 0) throw;
            }
        }
    }
}
