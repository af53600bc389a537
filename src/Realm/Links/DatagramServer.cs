/*
 * Runs the reliable datagram protocol for many clients over one socket. One thread receives, finds
 * or creates the link for the sender's endpoint and hands it the segment; a second one wakes every
 * link ten times a second or less to repeat what is unanswered. Links send through this class and
 * have themselves removed by Forget, so the table of links is used only under its own lock.
 * Switches can lose or delay datagrams on purpose.
 */
using System.Net;
using System.Net.Sockets;

namespace Realm;

/// <summary>Takes in clients of the reliable datagram protocol on one port of the loopback address.</summary>
public sealed class DatagramServer : IDisposable
{
    const int Tick = 100;

    readonly RealmServices services;
    readonly Action<Link> welcome;
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
    /// <summary>
    /// Endpoints compare by address and port, so the new one that each datagram brings still finds
    /// its link.
    /// </summary>
    readonly Dictionary<EndPoint, DatagramLink> links = [];
    readonly Random dice;
    volatile bool hasEnded;

    /// <param name="services">What the realm's servers share.</param>
    /// <param name="welcome">Called for every new client, before its first message.</param>
    /// <param name="port">0 for any that is free.</param>
    public DatagramServer(RealmServices services, Action<Link> welcome, int port)
    {
        this.services = services;
        this.welcome = welcome;
        dice = new(services.Options.Seed);
        // A port in use throws a SocketException here, before any thread starts; LastPorts.Open
        // relies on that to try again with 0.
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        new Thread(Receive) { IsBackground = true, Name = nameof(DatagramServer) }.Start();
        // No timer: the thread pool spins after each round, which alone took 2 % of a core.
        new Thread(Resend) { IsBackground = true, Name = nameof(Resend) }.Start();
    }

    public int Port => ((IPEndPoint)socket.LocalEndPoint!).Port;

    internal TimeSpan LongestSilence => services.Switches.LongestSilence;
    internal TimeSpan LongestPause => services.Switches.LongestPause;

    public void Disconnect()
    {
        foreach (var link in Links()) link.Close(atOnce: true);
    }

    public void Dispose()
    {
        // Links close while the socket can still carry their resets. Disposing of it then ends the
        // blocked receive, and with it that thread.
        Disconnect();
        hasEnded = true;
        socket.Dispose();
    }

    internal void Send(Segment segment, EndPoint to)
    {
        if (IsLost()) return;
        // Waits without holding up the sender, who may have a link's gate locked.
        if (services.Switches.Delay > TimeSpan.Zero)
            _ = Task.Delay(services.Switches.Delay).ContinueWith(_ => SendNow(segment, to), TaskScheduler.Default);
        else SendNow(segment, to);
    }

    internal void Forget(EndPoint client)
    {
        lock (links) links.Remove(client);
    }

    void SendNow(Segment segment, EndPoint to)
    {
        try
        {
            // A failed send counts as a lost datagram; the protocol's repeats make up for it.
            socket.SendTo(segment.ToArray(), to);
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException) { }
    }

    bool IsLost()
    {
        // Both directions pass here. A loss of 0.25 drops about one in four, 0 drops none. The
        // lock is there because Random is not made for several threads.
        lock (dice) return dice.NextDouble() < services.Switches.Loss;
    }

    DatagramLink[] Links()
    {
        // A copy, since closing a link removes it from the table while the caller is still going
        // through them.
        lock (links) return [.. links.Values];
    }

    void Resend()
    {
        while (!hasEnded)
        {
            foreach (var link in Links()) link.Resend();
            Thread.Sleep(Tick);
        }
    }

    void Receive()
    {
        // Large enough for any datagram. It can be used again at once, as Segment.Read copies the
        // data out.
        var buffer = new byte[ushort.MaxValue];
        while (true)
        {
            try
            {
                EndPoint from = new IPEndPoint(IPAddress.Any, 0);
                var length = socket.ReceiveFrom(buffer, ref from);
                if (services.Switches.RefuseConnections || IsLost()) continue;
                if (Segment.Read(buffer.AsSpan(0, length)) is { } segment) Take(segment, from);
                else services.Refuse("A datagram is malformed.");
            }
            catch (SocketException exception) when (exception.SocketErrorCode == SocketError.ConnectionReset)
            {
                // A client is gone; the others stay.
            }
            catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
            {
                return;
            }
        }
    }

    void Take(Segment segment, EndPoint from)
    {
        DatagramLink? link;
        lock (links)
        {
            links.TryGetValue(from, out link);
            // A repeated opening keeps its link, which answers it again. Any other opening
            // replaces the link of that endpoint, and welcome sets its handlers before the first
            // segment reaches it.
            if (segment is { IsSyn: true, IsAck: false } && link?.Opened(segment) is not true)
            {
                // The client's port may have served an earlier connection.
                link?.Abandon();
                links[from] = link = new(services, this, from, segment);
                welcome(link);
            }
        }
        // Outside the lock, since this runs the handlers of messages. A segment without a link is
        // told so by a reset numbered as the client expects next; a reset gets no answer, or two
        // ends could go on resetting each other.
        if (link is not null) link.Take(segment);
        else if (!segment.IsReset) Send(new() { IsReset = true, Number = segment.Acknowledged + 1 }, from);
    }
}
