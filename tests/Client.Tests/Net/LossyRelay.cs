/*
 * Stands between a client and a server on the loopback address and forwards UDP datagrams both
 * ways, losing some and mixing the order of the rest. The near socket faces the client and the far
 * one the server; each has its own thread, dice and list of held datagrams. The client has to
 * speak first, because its address is learned from what it sends. Dispose closes the sockets,
 * which ends the threads.
 */
using System.Net;
using System.Net.Sockets;

namespace Tests.Net;

/// <summary>A bad line for datagrams: passes on what one side sends to the other, less what it loses, in whatever order it likes.</summary>
sealed class LossyRelay : IDisposable
{
    readonly Socket near = Bound();
    readonly Socket far = Bound();
    readonly IPEndPoint server;
    readonly double loss;
    readonly int passFirst;
    /// <summary>
    /// Set by the near thread before it passes a datagram on, so it is known by the time the server
    /// can answer.
    /// </summary>
    EndPoint? client;
    int lost;

    /// <summary>The first datagrams of either side pass untouched: the opening of a connection is not repeated.</summary>
    public LossyRelay(IPEndPoint server, double loss, int passFirst = 2)
    {
        this.server = server;
        this.loss = loss;
        this.passFirst = passFirst;
        // Fixed seeds give each direction the same series of throws in every run.
        Start(near, 1, datagram => far.SendTo(datagram, this.server), from => client = from);
        Start(far, 2, datagram => near.SendTo(datagram, client!), _ => { });
    }

    public IPEndPoint Address => (IPEndPoint)near.LocalEndPoint!;
    public int Lost => lost;

    public void Dispose()
    {
        near.Dispose();
        far.Dispose();
    }

    void Start(Socket from, int seed, Action<byte[]> pass, Action<EndPoint> sentBy) => new Thread(() =>
    {
        var dice = new Random(seed);
        var buffer = new byte[65536];
        var held = new List<byte[]>();
        try
        {
            for (var count = 1; ; count++)
            {
                EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
                // The range copies the bytes, so a held datagram survives the next receive into
                // the buffer.
                var datagram = buffer[..from.ReceiveFrom(buffer, ref sender)];
                sentBy(sender);
                if (count > passFirst)
                {
                    if (dice.NextDouble() < loss)
                    {
                        Interlocked.Increment(ref lost);
                        continue;
                    }
                    held.Add(datagram);
                    // With passFirst 2 and no loss, datagrams 3 to 5 are held, and the sixth sends
                    // out one of the four. Three stay behind until more arrive.
                    if (held.Count < 4) continue;
                    var next = dice.Next(held.Count);
                    datagram = held[next];
                    held.RemoveAt(next);
                }
                pass(datagram);
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException) { }
    }) { IsBackground = true }.Start();

    static Socket Bound()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveBufferSize = 4 << 20 };
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }
}
