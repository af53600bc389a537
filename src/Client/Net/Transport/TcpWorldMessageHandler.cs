using System.Net;
using System.Net.Sockets;

namespace Selvane;

/// <summary>Carries the messages of the world over TCP, each with its length before it.</summary>
public sealed class TcpWorldMessageHandler : IMessageHandler
{
    const int ReceiveBufferSize = 32768;
    const int ShortestMessage = 8;
    const int SendTimeout = 1000;

    readonly DefragmentingMessageDispatcher dispatcher;
    volatile TcpClient? tcpClient;
    long packetsSent, packetsReceived, bytesSent, bytesReceived, messagesTaken;

    /// <summary>Connects. When that fails, nothing goes through this object; the world does not answer then.</summary>
    public TcpWorldMessageHandler(IPEndPoint remote, DefragmentingMessageDispatcher dispatcher)
    {
        this.dispatcher = dispatcher;
        var client = SelvaneNetworkHelper.NewTcpClient();
        try
        {
            client.Connect(remote);
            client.NoDelay = true;
            // The frame sends; it must not stand still for a server that no longer reads.
            client.SendTimeout = SendTimeout;
            Connection = tcpClient = client;
            LocalPort = ((IPEndPoint)client.Client.LocalEndPoint!).Port;
        }
        catch (SocketException exception)
        {
            SelvaneLogger.LogError($"{exception.Message}; stack trace\n{exception.StackTrace}");
            client.Dispose();
        }
    }

    /// <summary>Still known when it has failed: the client asks then whether it was the one in use.</summary>
    public object? Connection { get; }
    public int LocalPort { get; }
    public long MessagesSent => Volatile.Read(ref packetsSent);
    public long MessagesTaken => Volatile.Read(ref messagesTaken);
    public long PacketsSentCounter => tcpClient is null ? 0 : packetsSent;
    public long PacketsReceivedCounter => tcpClient is null ? 0 : packetsReceived;
    public long BytesSentCounter => tcpClient is null ? 0 : bytesSent;
    public long BytesReceivedCounter => tcpClient is null ? 0 : bytesReceived;

    public void BeginListen()
    {
        if (tcpClient is { } client) new Thread(() => Listen(client)) { IsBackground = true, Name = nameof(TcpWorldMessageHandler) }.Start();
    }

    public void SendMessage(SelvaneOutgoingMessage message)
    {
        if (tcpClient is not { } client) return;
        packetsSent++;
        try
        {
            var frame = new SelvaneOutgoingMessage();
            frame.Write(message.GetBytes());
            frame.SendOrThrow(client);
            bytesSent += frame.Written.Length;
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogWarning($"In TcpWorldMessageHandler.SendMessage, exception: {exception.Message}; stack trace\n{exception.StackTrace}");
            Dispose();
            ConnectionLoss.Report(client);
        }
    }

    public void Dispose()
    {
        tcpClient?.Dispose();
        tcpClient = null;
    }

    void Listen(TcpClient client)
    {
        try
        {
            var incoming = new SelvaneIncomingMessage(new BufferedStream(client.GetStream(), ReceiveBufferSize));
            while (true)
            {
                var message = incoming.ReadFrame();
                bytesReceived += 4 + message.Length;
                if (message.Length >= ShortestMessage)
                {
                    packetsReceived++;
                    dispatcher.QueueMessage(message);
                }
                Interlocked.Increment(ref messagesTaken);
            }
        }
        catch (Exception exception)
        {
            // Closed on purpose it ends the same way.
            if (tcpClient is null) return;
            Dispose();
            ConnectionLoss.Report(client);
            SelvaneNetworkHelper.Instance?.RequestShutdown($"TCP Connection closed by the server.  Exception was {exception.Message}");
        }
    }
}
