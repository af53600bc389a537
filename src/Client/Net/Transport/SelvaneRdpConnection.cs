using System.Net;
using System.Net.Sockets;

namespace Selvane;

public enum ConnectionState
{
    Closed = 0,
    Listen = 1,
    SynSent = 2,
    SynRcvd = 3,
    Open = 4,
    CloseWait = 5,
}

/// <summary>
/// One end of a reliable datagram connection: messages go out as one segment each, are sent again until the other side has them,
/// and come in once and in order. Its manager owns the socket, brings the segments that arrive and calls once a second.
/// </summary>
public sealed partial class SelvaneRdpConnection
{
    static readonly TimeSpan CloseWaitTimeout = TimeSpan.FromMilliseconds(30000);
    static readonly TimeSpan RetransmissionTimeout = TimeSpan.FromMilliseconds(1000);

    /// <summary>
    /// In ticks, which are seconds that this machine was awake. Whoever leaves a message unanswered for so long is gone: one that is killed
    /// says no goodbye.
    /// </summary>
    const int LongestSilence = 20;

    static long totalBytesSent;
    static long totalBytesReceived;

    /// <summary>Header and data bytes of all connections together, for the traffic display.</summary>
    public static long TotalBytesSentCounter => Interlocked.Read(ref totalBytesSent);
    public static long TotalBytesReceivedCounter => Interlocked.Read(ref totalBytesReceived);
    public static long TotalBytesPropertyReceivedCounter { get; set; }

    readonly record struct Unacknowledged(SelvaneRdpPacket Packet, DateTime Due);

    // Order of locks: this one, then stateLock, then those of the manager.
    readonly object gate = new();
    readonly object stateLock = new();

    readonly SelvaneRdpConnectionManager connManager;
    readonly Socket udpConn;
    readonly SocketAddress remoteAddress;
    readonly bool passiveOpen;
    readonly bool outOfOrderAllowed;
    readonly int rcvMax;
    readonly int rbufMax;

    ConnectionState state;
    DateTime closeWaitTime = DateTime.MinValue;

    const int sndIss = 0;
    int sndNxt = sndIss + 1;
    int sndUna;
    int sndMax;
    int sbufMax;
    int rcvCur;
    int rcvIrs;

    readonly Dictionary<int, Unacknowledged> unacknowledgedPackets = [];
    int silentTicks;
    /// <summary>Arrived ahead of a gap.</summary>
    readonly SortedList<int, SelvaneRdpPacket> outOfOrderPackets = [];
    readonly Queue<SelvaneRdpPacket> availablePackets = [];
    /// <summary>Of those ahead of a gap, the ones an unsequenced connection may hand out already.</summary>
    readonly SortedList<int, SelvaneRdpPacket> availableOutOfOrderPackets = [];

    internal SelvaneRdpConnection(SelvaneRdpConnectionManager manager, bool passive, Socket socket, IPEndPoint remote,
        int maxSegments, int maxSegmentSize, bool sequenced)
    {
        connManager = manager;
        passiveOpen = passive;
        udpConn = socket;
        RemoteEndPoint = remote;
        remoteAddress = remote.Serialize();
        rcvMax = maxSegments;
        rbufMax = maxSegmentSize;
        outOfOrderAllowed = !sequenced;
        lock (gate) Open();
    }

    public IPEndPoint RemoteEndPoint { get; }
    public int MaxSegments => rcvMax;
    public DateTime CloseWaitTime => closeWaitTime;
    public long PacketsSentCounter { get; private set; }
    public long PacketsReceivedCounter { get; private set; }
    public long BytesSentCounter { get; private set; }
    public long BytesReceivedCounter { get; private set; }

    public int UnackedCount { get { lock (gate) return unacknowledgedPackets.Count; } }
    public int AvailableCount { get { lock (gate) return availablePackets.Count + availableOutOfOrderPackets.Count; } }

    /// <summary>
    /// Whether the other side takes another message before it has acknowledged earlier ones. For the one who sends; acknowledgements only
    /// add room.
    /// </summary>
    public bool HasRoom => sndNxt < Volatile.Read(ref sndUna) + sndMax && unacknowledgedPackets.Count <= rcvMax;

    public bool IsClosed => State is ConnectionState.Closed or ConnectionState.CloseWait;

    public ConnectionState State
    {
        get { lock (stateLock) return state; }
        private set
        {
            lock (stateLock)
            {
                if (value == state) return;
                if (value == ConnectionState.CloseWait)
                {
                    closeWaitTime = connManager.Now + CloseWaitTimeout;
                    connManager.ReleaseConnection(this);
                }
                if (value == ConnectionState.Closed) connManager.CloseConnection(this);
                if (value is ConnectionState.Closed or ConnectionState.CloseWait) unacknowledgedPackets.Clear();
                state = value;
                Monitor.PulseAll(stateLock);
            }
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>Waits for a state; false when it does not come within so many milliseconds, of which a negative number means without end.</summary>
    public bool WaitForState(ConnectionState wanted, int timeout = -1)
    {
        var start = Environment.TickCount64;
        lock (stateLock)
        {
            while (state != wanted)
            {
                if (state is ConnectionState.Closed or ConnectionState.CloseWait) throw new IOException("Connection closed");
                var left = timeout < 0 ? Timeout.Infinite : Math.Max(0, start + timeout - Environment.TickCount64);
                if (left == 0) return false;
                Monitor.Wait(stateLock, (int)left);
            }
            return true;
        }
    }

    /// <summary>Sends one message; the other side receives exactly these bytes.</summary>
    public void Send(ReadOnlySpan<byte> message)
    {
        // The length field is a signed 16-bit number: what it cannot hold, no peer takes.
        if (message.Length > short.MaxValue) throw new RdpFragmentationException(message.Length, sbufMax);
        var packet = new SelvaneRdpPacket(message.Length);
        message.CopyTo(packet.PacketData.AsSpan(packet.DataOffset));
        Send(packet);
    }

    public void Send(SelvaneRdpPacket packet)
    {
        lock (gate)
        {
            if (state != ConnectionState.Open) throw new IOException("Error - connection not open");
            if (sndNxt >= sndUna + sndMax) throw new IOException("Error - insufficient resources to send data");
            packet.AckNumber = rcvCur;
            packet.SeqNumber = sndNxt;
            packet.Ack = true;
            Transmit(packet);
            sndNxt++;
        }
    }

    /// <summary>
    /// Waits for the next message; null at once while the connection is still opening.
    /// What had arrived before the connection closed is handed out first: it may say why.
    /// </summary>
    public byte[]? Receive(out IPEndPoint sender)
    {
        sender = RemoteEndPoint;
        // Messages come in crowds: looking around for a moment is cheaper than falling asleep between two.
        for (var spin = new SpinWait(); availablePackets.Count == 0 && !spin.NextSpinWillYield;) spin.SpinOnce(-1);
        lock (gate)
        {
            while (true)
            {
                if (availablePackets.TryDequeue(out var next)) return next.Data;
                if (availableOutOfOrderPackets.Count > 0)
                {
                    next = availableOutOfOrderPackets.GetValueAtIndex(0);
                    availableOutOfOrderPackets.RemoveAt(0);
                    return next.Data;
                }
                switch (state)
                {
                    case ConnectionState.Closed or ConnectionState.CloseWait: throw new IOException("Error - connection not open");
                    case not ConnectionState.Open: return null;
                }
                Monitor.Wait(gate);
            }
        }
    }

    public void Close()
    {
        lock (gate)
        {
            switch (state)
            {
                case ConnectionState.Closed: throw new IOException("Error - Connection not open");
                case ConnectionState.CloseWait: throw new IOException("Error - Connection closing");
                case ConnectionState.Listen:
                    State = ConnectionState.Closed;
                    break;
                default:
                    var opened = state == ConnectionState.Open;
                    Transmit(new(0) { Rst = true, SeqNumber = sndNxt });
                    SelvaneLogger.LogInfoMessage("InternalClose() called with stackTrace: " + Log.CallStack());
                    State = opened ? ConnectionState.CloseWait : ConnectionState.Closed;
                    break;
            }
        }
    }

    /// <summary>Sends again what has waited too long for its acknowledgement.</summary>
    internal void OnRetransmissionTick(DateTime now)
    {
        lock (gate)
        {
            // Whoever has heard the first one ignores the next; a player must not wait half a minute for one lost datagram.
            if (state == ConnectionState.SynSent) Knock();
            silentTicks = unacknowledgedPackets.Count > 0 ? silentTicks + 1 : 0;
            if (silentTicks > LongestSilence)
            {
                SelvaneLogger.LogWarning($"{RemoteEndPoint} has not answered for {LongestSilence} s; the connection counts as lost.");
                State = ConnectionState.CloseWait;
                return;
            }
            foreach (var number in unacknowledgedPackets.Where(entry => entry.Value.Due < now).Select(entry => entry.Key).Order().ToArray())
            {
                unacknowledgedPackets.Remove(number, out var late);
                late.Packet.AckNumber = rcvCur;
                Transmit(late.Packet);
            }
        }
    }

    internal void OnCloseWaitTimeout()
    {
        lock (gate) State = ConnectionState.Closed;
    }

    void Open()
    {
        State = ConnectionState.Listen;
        if (passiveOpen) return;
        Knock();
        State = ConnectionState.SynSent;
    }

    void Knock() =>
        Transmit(new(0, SelvaneRdpPacket.OpenLength)
        {
            Syn = true, SeqNumber = sndIss, MaxSegments = rcvMax, MaxSegmentSize = rbufMax, Sequenced = !outOfOrderAllowed,
        });

    void Transmit(SelvaneRdpPacket packet)
    {
        PacketsSentCounter++;
        BytesSentCounter += packet.PacketLength;
        Interlocked.Add(ref totalBytesSent, packet.PacketLength);
        if (packet.HasData)
        {
            const int lowerHeaders = 28; // IP and UDP
            if (packet.PacketLength + lowerHeaders > sbufMax) throw new RdpFragmentationException(packet.DataLength, sbufMax);
            if (unacknowledgedPackets.Count > rcvMax) throw new IOException("maximum unacknowledged packets exceeds limit");
            unacknowledgedPackets[packet.SeqNumber] = new(packet, connManager.Now + RetransmissionTimeout);
        }
        try
        {
            udpConn.SendTo(packet.PacketData, SocketFlags.None, remoteAddress);
        }
        catch (ObjectDisposedException) when (packet.Rst)
        {
            // A last datagram arrived while the socket was being closed; there is nothing left to reset.
        }
        catch (SocketException exception) when (packet.HasData)
        {
            // As good as lost on the way: the segment is on record and goes out again.
            SelvaneLogger.LogWarning($"A datagram to {RemoteEndPoint} could not be sent: {exception.Message}");
        }
    }
}
