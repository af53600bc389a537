namespace Selvane;

/// <summary>
/// Where transports report that a connection failed under them, on any thread. The client listens and acts only when it is a connection
/// that it still plays on: one that was closed on purpose or replaced may fail as it likes.
/// </summary>
public static class ConnectionLoss
{
    /// <summary>Gets the connection that failed: a <see cref="System.Net.Sockets.TcpClient"/> or a datagram connection.</summary>
    public static Action<object>? Reported { get; set; }

    public static void Report(object connection) => Reported?.Invoke(connection);
}
