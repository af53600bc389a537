using System.Net;
using System.Net.Sockets;

namespace Selvane;

/// <summary>
/// The local end of the reliable datagram protocol: one UDP socket, the connections over it by remote address, and a tick
/// a second that sends again what got lost. The time is handed in, so that a test can let minutes pass at once.
/// </summary>
public class SelvaneRdpConnectionManager : IDisposable
{
    public const int DefaultRcvMax = 256;
    public const int DefaultRbufMax = 4096;
    public const bool DefaultSequenced = true;

    const int LargestDatagram = 65536;
    /// <summary>Room for all that a peer may send in one go; what finds none costs a second until it comes again.</summary>
    const int ReceiveBufferSize = 4 << 20;
    static readonly TimeSpan Tick = TimeSpan.FromMilliseconds(1000);

    readonly TimeProvider time;
    readonly DateTime started;
    readonly long startStamp;
    readonly ITimer networkTimer;
    readonly Lock tickLock = new();

    readonly Dictionary<SocketAddress, SelvaneRdpConnection> connections = [];
    readonly SelvaneReadWriteLock connectionsLock = new();
    readonly List<SelvaneRdpConnection> closeWaitConnections = [];

    readonly int rcvMax;
    readonly int rbufMax;
    readonly bool sequenced;
    readonly Socket udpConn;
    DateTime lastTick;

    /// <summary>Binds the local port, 0 for any free one; fails when it is in use.</summary>
    public SelvaneRdpConnectionManager(int localPort, int rcvMax = DefaultRcvMax, int rbufMax = DefaultRbufMax,
        bool sequenced = DefaultSequenced, TimeProvider? time = null)
    {
        this.rcvMax = rcvMax;
        this.rbufMax = rbufMax;
        this.sequenced = sequenced;
        this.time = time ?? TimeProvider.System;
        started = this.time.GetUtcNow().UtcDateTime;
        startStamp = this.time.GetTimestamp();
        udpConn = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveBufferSize = ReceiveBufferSize };
        try
        {
            udpConn.Bind(new IPEndPoint(IPAddress.Any, localPort));
        }
        catch
        {
            udpConn.Dispose();
            throw;
        }
        networkTimer = this.time.CreateTimer(_ => OnTick(), null, Tick, Timeout.InfiniteTimeSpan);
        // A thread of its own, woken by the datagram itself: an awaited socket takes three times as long.
        new Thread(WaitForData) { IsBackground = true, Name = GetType().Name }.Start();
    }

    public int LocalPort => ((IPEndPoint)udpConn.LocalEndPoint!).Port;

    /// <summary>Date and time, but deaf to changes of the device's calendar: resends must not wait for them.</summary>
    internal DateTime Now => started + time.GetElapsedTime(startStamp);

    public SelvaneRdpConnection? GetConnection(IPEndPoint remote) => Find(remote.Serialize());

    /// <summary>Opens a connection in place of any earlier one to the same address.</summary>
    protected SelvaneRdpConnection GetConnection(IPEndPoint remote, bool passive)
    {
        connectionsLock.BeginWrite();
        try
        {
            return connections[remote.Serialize()] = new(this, passive, udpConn, remote, rcvMax, rbufMax, sequenced);
        }
        finally
        {
            connectionsLock.EndWrite();
        }
    }

    /// <summary>Keeps a closing connection until its time is up, so that late segments still get an answer.</summary>
    public void ReleaseConnection(SelvaneRdpConnection connection)
    {
        lock (closeWaitConnections) closeWaitConnections.Add(connection);
    }

    public void CloseConnection(SelvaneRdpConnection connection)
    {
        connectionsLock.BeginWrite();
        try
        {
            var address = connection.RemoteEndPoint.Serialize();
            if (connections.GetValueOrDefault(address) == connection) connections.Remove(address);
        }
        finally
        {
            connectionsLock.EndWrite();
        }
    }

    public bool IsExpired(SelvaneRdpConnection connection) => lastTick >= connection.CloseWaitTime;

    /// <summary>Makes the connection for a datagram of an unknown sender; null drops it.</summary>
    protected virtual SelvaneRdpConnection? HandleNewConnection(IPEndPoint remote) => null;

    public void Dispose()
    {
        networkTimer.Dispose();
        udpConn.Dispose();
        GC.SuppressFinalize(this);
    }

    SelvaneRdpConnection? Find(SocketAddress address)
    {
        connectionsLock.BeginRead();
        try
        {
            return connections.GetValueOrDefault(address);
        }
        finally
        {
            connectionsLock.EndRead();
        }
    }

    void WaitForData()
    {
        var buffer = new byte[LargestDatagram];
        var sender = new SocketAddress(AddressFamily.InterNetwork);
        while (true)
        {
            try
            {
                var length = udpConn.ReceiveFrom(buffer, SocketFlags.None, sender);
                OnDataReceived(buffer.AsSpan(0, length).ToArray(), sender);
            }
            catch (Exception exception) when (exception is ObjectDisposedException
                or SocketException { SocketErrorCode: SocketError.Interrupted or SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException exception)
            {
                SelvaneLogger.LogWarning($"Receiving a datagram failed: {exception.Message}");
            }
            catch (Exception exception)
            {
                Log.Warning("What a datagram brought could not be dealt with", exception);
            }
        }
    }

    void OnDataReceived(byte[] datagram, SocketAddress sender)
    {
        var connection = Find(sender) ?? HandleNewConnection((IPEndPoint)new IPEndPoint(0, 0).Create(sender));
        connection?.OnSegmentArrival(new(datagram));
    }

    void OnTick()
    {
        lock (tickLock)
        {
            try
            {
                lastTick = Now;
                foreach (var connection in Closing().Where(IsExpired)) connection.OnCloseWaitTimeout();
                lock (closeWaitConnections) closeWaitConnections.RemoveAll(IsExpired);
                foreach (var connection in Connected()) connection.OnRetransmissionTick(lastTick);
            }
            catch (Exception exception)
            {
                SelvaneLogger.LogError($"The datagram tick failed: {exception}");
            }
            finally
            {
                // Only now, so that ticks never overlap.
                networkTimer.Change(Tick, Timeout.InfiniteTimeSpan);
            }
        }
    }

    SelvaneRdpConnection[] Closing()
    {
        lock (closeWaitConnections) return [.. closeWaitConnections];
    }

    SelvaneRdpConnection[] Connected()
    {
        connectionsLock.BeginRead();
        try
        {
            return [.. connections.Values];
        }
        finally
        {
            connectionsLock.EndRead();
        }
    }
}
