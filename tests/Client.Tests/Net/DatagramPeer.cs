/*
 * Plays the server's side of a connection over a plain UDP socket, so that a test decides on each
 * segment sent and sees each one received. Open must come first: it carries out the handshake, and
 * its first receive tells the peer where the client is.
 */
using System.Net;
using System.Net.Sockets;
using Selvane;

namespace Tests.Net;

/// <summary>The other side of a reliable datagram connection, segment by segment.</summary>
sealed class DatagramPeer : IDisposable
{
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = Wire.Patience };
    EndPoint client = new IPEndPoint(IPAddress.Any, 0);

    public DatagramPeer() => socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));

    public IPEndPoint Address => (IPEndPoint)socket.LocalEndPoint!;

    public SelvaneRdpConnection Open(RdpClient endpoint, int maxSegments = 256, Action? lose = null) =>
        Open(() => endpoint.Connect(Address, Wire.Patience), maxSegments, lose);

    public T Open<T>(Func<T> connect, int maxSegments, Action? lose = null)
    {
        // Connecting blocks until the handshake is over, so it runs on another thread while this
        // one answers. With lose given, the first opening stays unanswered and a second is
        // awaited.
        var connecting = Task.Run(connect);
        Assert.True(Next().Syn);
        if (lose is not null)
        {
            lose();
            Assert.True(Next().Syn);
        }
        Send(new SelvaneRdpPacket(0, SelvaneRdpPacket.OpenLength)
        {
            Syn = true, Ack = true, MaxSegments = maxSegments, MaxSegmentSize = 4096, Sequenced = true,
        });
        Assert.True(Next().Ack);
        return connecting.GetAwaiter().GetResult();
    }

    public void Send(SelvaneRdpPacket packet) => Send(packet.PacketData);
    public void Send(byte[] datagram) => socket.SendTo(datagram, client);

    /// <summary>
    /// ReceiveFrom also stores the sender's address, which Send then uses. Silence beyond
    /// Wire.Patience throws.
    /// </summary>
    public SelvaneRdpPacket Next()
    {
        var buffer = new byte[65536];
        return new(buffer[..socket.ReceiveFrom(buffer, ref client)]);
    }

    public void Dispose() => socket.Dispose();
}
