using System.Net;
using System.Net.Sockets;

namespace Realm;

/// <summary>Listens on the loopback address, and serves every client on a thread of its own.</summary>
public abstract class TcpServer : IDisposable
{
    readonly TcpListener listener;
    readonly List<TcpClient> clients = [];
    /// <summary>Under the lock of the clients, or somebody who is just coming in would be forgotten.</summary>
    bool hasEnded;

    /// <param name="port">Null for one that the realm can choose.</param>
    protected TcpServer(RealmServices services, int? port = null)
    {
        Services = services;
        listener = port is { } given ? Listen(given) : services.LastPorts.Open(GetType().Name, Listen, PortOf);
        new Thread(Accept) { IsBackground = true, Name = GetType().Name }.Start();
    }

    protected RealmServices Services { get; }

    public int Port => PortOf(listener);

    /// <summary>Speaks with one client until it leaves.</summary>
    protected abstract void Serve(Connection connection);

    /// <summary>Throws everybody out.</summary>
    public void Disconnect()
    {
        lock (clients)
        {
            foreach (var client in clients) client.Close();
            clients.Clear();
        }
    }

    public virtual void Dispose()
    {
        lock (clients) hasEnded = true;
        listener.Stop();
        Disconnect();
    }

    static TcpListener Listen(int port)
    {
        var listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        return listener;
    }

    static int PortOf(TcpListener listener) => ((IPEndPoint)listener.LocalEndpoint).Port;

    void Accept()
    {
        try
        {
            while (true)
            {
                var client = listener.AcceptTcpClient();
                client.NoDelay = true;
                client.SendTimeout = (int)Services.Switches.LongestSilence.TotalMilliseconds;
                if (IsWelcome(client)) new Thread(() => Talk(client)) { IsBackground = true, Name = GetType().Name }.Start();
                else client.Close();
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException or InvalidOperationException) { }
    }

    bool IsWelcome(TcpClient client)
    {
        if (Services.Switches.RefuseConnections) return false;
        lock (clients)
        {
            if (!hasEnded) clients.Add(client);
            return !hasEnded;
        }
    }

    void Talk(TcpClient client)
    {
        try
        {
            Serve(new(client));
        }
        catch (ProtocolFault fault)
        {
            Services.Refuse($"{GetType().Name}: {fault.Message}");
        }
        catch (Exception exception) when (exception is IOException or SocketException or ObjectDisposedException || !client.Connected)
        {
            // The client has left.
        }
        catch (Exception exception)
        {
            Services.Refuse($"{GetType().Name} stumbled: {exception}");
        }
        finally
        {
            // Last: a client that sees the end may ask at once why.
            client.Close();
            lock (clients) clients.Remove(client);
        }
    }
}
