/*
 * Keeps one client's messages complete and in order over datagrams that may get lost. Outgoing
 * messages wait in a backlog, get a number once the window has room, and stay under way until the
 * client acknowledges them; incoming ones are held until the gap before them is filled. The
 * server's receiving thread calls Take and its other thread calls Resend, while senders come in
 * through Deliver, so the state they share is changed under the gate. Close, Abandon or a reset
 * ends the link, and the closed flag keeps that from happening twice.
 */
using System.Net;

namespace Realm;

/// <summary>One client of the reliable datagram protocol.</summary>
sealed class DatagramLink : Link
{
    const short Window = 256, LargestSegment = 4096;
    /// <summary>The protocol's count for the headers of a datagram, beside its own 12 bytes.</summary>
    const int Overhead = 28 + 12;
    const long ResendAfter = 500;
    const long Patience = 2000;

    readonly Lock gate = new();
    readonly DatagramServer server;
    readonly EndPoint client;
    readonly Segment opening;
    readonly SortedDictionary<int, (byte[] Data, long SentAt)> underWay = [];
    readonly Backlog waiting = new();
    readonly SortedDictionary<int, Segment> ahead = [];
    int nextNumber = 1;
    int lastTaken;
    long roundTrip;
    long? closingSince;
    /// <summary>
    /// When the first send since the client's last sign of life took place; null while nothing has
    /// been sent since.
    /// </summary>
    long? unansweredSince;
    bool closed;

    public DatagramLink(RealmServices services, DatagramServer server, EndPoint client, Segment opening) : base(services)
    {
        this.server = server;
        this.client = client;
        this.opening = opening;
        lastTaken = opening.Number;
    }

    public override int ClientPort => ((IPEndPoint)client).Port;
    public override int LongestMessage => opening.MaxSize - Overhead;
    public override long RoundTrip => Volatile.Read(ref roundTrip);

    public override bool IsSilent
    {
        get
        {
            // With nothing unanswered the difference is null, and the comparison is then false.
            lock (gate) return Environment.TickCount64 - unansweredSince > server.LongestPause.TotalMilliseconds;
        }
    }

    /// <summary>Whether this is the connection that the segment opens, sent once more.</summary>
    public bool Opened(Segment segment) => !closed && lastTaken == opening.Number && segment.Number == opening.Number && nextNumber == 1;

    protected override void Deliver(byte[] message)
    {
        if (message.Length > LongestMessage) throw new ArgumentException($"A message of {message.Length} bytes does not go through in one piece.");
        lock (gate)
        {
            if (closed) return;
            if (waiting.TryAdd(message))
            {
                SendWaiting();
                return;
            }
        }
        GiveUp(Backlog.Overflow);
    }

    public override void Close(bool atOnce = false)
    {
        lock (gate)
        {
            if (closed) return;
            if (!atOnce && (!waiting.IsEmpty || underWay.Count > 0))
            {
                // The link stays open for now; Resend closes it when all has been acknowledged, or
                // when the patience has run out.
                closingSince ??= Environment.TickCount64;
                return;
            }
            closed = true;
        }
        server.Send(new() { IsReset = true, Number = nextNumber }, client);
        // Outside the gate, because this takes the server's lock on its links, and a thread that
        // holds that lock may be waiting for the gate in Abandon.
        Leave();
    }

    /// <summary>Ends the link in silence: its port has opened a new connection, which must hear nothing of this one's end.</summary>
    public void Abandon()
    {
        lock (gate)
        {
            if (closed) return;
            closed = true;
        }
        Closed?.Invoke();
    }

    public void Take(Segment segment)
    {
        var taken = new List<byte[]>();
        lock (gate)
        {
            if (closed) return;
            // Any segment is a sign of life, even one that acknowledges nothing new. The next
            // send, or repeat, starts the clock again.
            unansweredSince = null;
            if (segment.IsReset) closed = true;
            else if (segment.IsSyn)
            {
                server.Send(new()
                {
                    IsSyn = true, IsAck = true, Acknowledged = lastTaken, MaxSegments = Window, MaxSize = LargestSegment,
                    Sequenced = segment.Sequenced,
                }, client);
                return;
            }
            else
            {
                if (segment.IsAck) Forget(segment);
                if (segment.HasContent) Accept(segment, taken);
                // What was just acknowledged may have made room in the window.
                SendWaiting();
            }
        }
        if (segment.IsReset) Leave();
        // Handlers run without the gate, so they may take their time while others send. The order
        // holds because one thread receives.
        foreach (var message in taken) Received?.Invoke(message);
    }

    /// <summary>Called some times a second.</summary>
    public void Resend()
    {
        var now = Environment.TickCount64;
        bool finished;
        lock (gate)
        {
            // A copy, since Send writes to the dictionary while this loop runs.
            foreach (var (number, (data, sentAt)) in underWay.ToArray())
                if (now - sentAt > ResendAfter) Send(number, data);
            finished = closingSince is { } since && (now - since > Patience || waiting.IsEmpty && underWay.Count == 0);

            // A client that was killed sends no reset, and its character would stay in the world for good.
            finished |= now - unansweredSince > server.LongestSilence.TotalMilliseconds;
        }
        if (finished) Close(atOnce: true);
    }

    void Forget(Segment segment)
    {
        if (underWay.TryGetValue(segment.Acknowledged, out var answered))
            Volatile.Write(ref roundTrip, Environment.TickCount64 - answered.SentAt);
        // With 5 to 8 under way, an acknowledgement of 6 that also names 8 leaves only 7 to be
        // sent again.
        foreach (var number in underWay.Keys.TakeWhile(number => number <= segment.Acknowledged).ToArray()) underWay.Remove(number);
        foreach (var number in segment.HaveAhead) underWay.Remove(number);
    }

    void Accept(Segment segment, List<byte[]> taken)
    {
        // With 10 taken last, 11 to 522 are kept; older ones are repeats. If 12 comes first it
        // waits here, and 11 then releases both.
        if (segment.Number > lastTaken && segment.Number <= lastTaken + 2 * Window) ahead.TryAdd(segment.Number, segment);
        while (ahead.Remove(lastTaken + 1, out var next))
        {
            lastTaken++;
            taken.Add(next.Data);
        }
        // Repeats are acknowledged too: the earlier answer may have been lost, and the client
        // would go on sending.
        server.Send(new() { IsAck = true, Number = nextNumber, Acknowledged = lastTaken, HaveAhead = [.. ahead.Keys] }, client);
    }

    void SendWaiting()
    {
        // The oldest unacknowledged number holds the window. If the client allows 4 and 7 is
        // missing, 10 is the last to go out, even when 8 to 10 have arrived.
        var first = underWay.Count == 0 ? nextNumber : underWay.Keys.First();
        while (nextNumber < first + opening.MaxSegments && waiting.TryTake(out var message)) Send(nextNumber++, message);
    }

    void Send(int number, byte[] data)
    {
        // A repeat keeps its number but gets a new time, so the round trip counts from the latest
        // sending. The time of silence keeps its start.
        underWay[number] = (data, Environment.TickCount64);
        unansweredSince ??= Environment.TickCount64;
        server.Send(new() { IsAck = true, Number = number, Acknowledged = lastTaken, Data = data }, client);
    }

    void Leave()
    {
        server.Forget(client);
        Closed?.Invoke();
    }
}
