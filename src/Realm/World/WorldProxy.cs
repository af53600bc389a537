using System.Net.Sockets;

namespace Realm;

/// <summary>The way into the world, over reliable datagrams and over TCP on ports of one number.</summary>
public sealed class WorldProxy : IDisposable
{
    readonly DatagramServer datagrams;
    readonly TcpLinks links;

    internal WorldProxy(RealmServices services, World world)
    {
        void Welcome(Link link) => _ = new Visitor(services, world, link);
        while (true)
        {
            datagrams = new(services, Welcome);
            try
            {
                links = new(services, datagrams.Port, Welcome);
                return;
            }
            catch (SocketException)
            {
                // Something else listens there over TCP.
                datagrams.Dispose();
            }
        }
    }

    public int Port => datagrams.Port;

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
}
