using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;

namespace Selvane;

/// <summary>Carries messages over one reliable datagram connection, from a local port of its own.</summary>
public abstract class RdpMessageHandler : IMessageHandler
{
    const int FirstLocalPort = 5000;
    const int LocalPorts = 1000;
    const int Tries = 20;
    const int ShortestMessage = 8;
    /// <summary>More than a minute of play. A line that has taken nothing for so long is dead.</summary>
    const int MostWaiting = 1024;

    readonly RdpClient rdp;
    /// <summary>Messages that the other side has no room for yet. A player whose line stands still for some seconds loses nothing.</summary>
    readonly Queue<SelvaneOutgoingMessage> waiting = new();
    volatile SelvaneRdpConnection? rdpConn;
    long messagesSent, messagesTaken;

    /// <summary>Connects, or fails with what the endpoint says.</summary>
    protected RdpMessageHandler(IPEndPoint remote, int connectTimeoutMillis)
    {
        rdp = Open();
        try
        {
            rdpConn = rdp.Connect(remote, connectTimeoutMillis);
            rdpConn.RoomMade += SendWaiting;
        }
        catch
        {
            rdp.Dispose();
            throw;
        }
    }

    public object? Connection => rdpConn;
    public int LocalPort => rdp.LocalPort;
    public long MessagesSent => Volatile.Read(ref messagesSent);
    public long MessagesTaken => Volatile.Read(ref messagesTaken);
    public long PacketsSentCounter => rdpConn?.PacketsSentCounter ?? 0;
    public long PacketsReceivedCounter => rdpConn?.PacketsReceivedCounter ?? 0;
    public long BytesSentCounter => rdpConn?.BytesSentCounter ?? 0;
    public long BytesReceivedCounter => rdpConn?.BytesReceivedCounter ?? 0;

    public void BeginListen() => new Thread(Listen) { IsBackground = true, Name = GetType().Name }.Start();

    /// <summary>Sends a message, after those that still wait.</summary>
    public void SendMessage(SelvaneOutgoingMessage message)
    {
        if (rdpConn is not { } connection) return;
        Interlocked.Increment(ref messagesSent);
        lock (waiting)
        {
            if (waiting.Count < MostWaiting) waiting.Enqueue(message);
            else GiveUp(connection);
        }
        SendWaiting();
    }

    public void Dispose()
    {
        var connection = rdpConn;
        rdpConn = null;
        try
        {
            if (connection is { IsClosed: false }) connection.Close();
        }
        catch (IOException)
        {
            Log.Info("rdpMaster: the other side closed at the same moment.");
        }
        catch (Exception exception)
        {
            Log.Error($"rdpMaster rdpConn Exception {exception}");
        }
        rdp.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Takes a message, on the thread that receives. A failure costs only this message.</summary>
    protected abstract void HandleMessage(byte[] message, IPEndPoint sender);

    void SendWaiting()
    {
        if (rdpConn is not { } connection) return;
        try
        {
            lock (waiting)
                while (connection.HasRoom && waiting.TryDequeue(out var next)) next.Send(connection);
        }
        catch (IOException exception)
        {
            SelvaneLogger.LogWarning($"A message was not sent: {exception.Message}");
            if (connection.IsClosed) ConnectionLoss.Report(connection);
        }
    }

    void GiveUp(SelvaneRdpConnection connection)
    {
        SelvaneLogger.LogWarning($"{connection.RemoteEndPoint} has left {MostWaiting} messages waiting; the connection counts as lost.");
        waiting.Clear();
        ConnectionLoss.Report(connection);
    }

    static RdpClient Open()
    {
        for (var left = Tries; left > 0; left--)
        {
            try
            {
                return new(FirstLocalPort + RandomNumberGenerator.GetInt32(LocalPorts));
            }
            catch (SocketException)
            {
                // Taken.
            }
        }
        throw new IOException("Unable to establish local port for RDP");
    }

    void Listen()
    {
        while (rdpConn is { } connection)
        {
            byte[]? message;
            IPEndPoint sender;
            try
            {
                message = connection.Receive(out sender);
            }
            catch (IOException)
            {
                ConnectionLoss.Report(connection);
                return;
            }
            if (rdpConn is null) return;
            if (message is null) continue;
            try
            {
                if (message.Length >= ShortestMessage) HandleMessage(message, sender);
            }
            catch (Exception exception)
            {
                SelvaneLogger.LogError($"{GetType().Name} could not read a message: {exception}");
            }
            Interlocked.Increment(ref messagesTaken);
        }
    }
}
