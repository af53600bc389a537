namespace Realm;

/// <summary>A way to one client for messages that arrive whole and in order.</summary>
public abstract class Link(RealmServices services)
{
    long told, heard;

    /// <summary>The one at the other end, for the realm's notes.</summary>
    public string Client { get; set; } = "A stranger";

    /// <summary>The client's own port.</summary>
    public abstract int ClientPort { get; }

    /// <summary>How many messages the client was told, and how many of its own the realm has dealt with, answers included.</summary>
    public long Told => Volatile.Read(ref told);
    public long Heard => Volatile.Read(ref heard);

    /// <summary>Milliseconds that the last message took there and its answer back; 0 where nobody measures them.</summary>
    public virtual long RoundTrip => 0;

    /// <summary>Whether the client has left something unanswered for longer than any that plays does, also while it loads a map.</summary>
    public virtual bool IsSilent => false;

    /// <summary>The longest message that goes through in one piece.</summary>
    public abstract int LongestMessage { get; }

    /// <summary>Called on the network's threads, one message at a time.</summary>
    public Action<byte[]>? Received { get; set; }
    public Action? Closed { get; set; }

    /// <summary>Sends a message, without ever waiting for the client.</summary>
    public void Send(byte[] message)
    {
        Interlocked.Increment(ref told);
        Deliver(message);
    }

    protected abstract void Deliver(byte[] message);

    internal void CountHeard() => Interlocked.Increment(ref heard);

    /// <summary>Closes the way when everything sent has arrived, or at once.</summary>
    public abstract void Close(bool atOnce = false);

    /// <summary>For a client that leaves too much lying, in one direction or the other.</summary>
    internal void GiveUp(string why)
    {
        services.Refuse($"{Client} {why}, and is disconnected.");
        Close(atOnce: true);
    }
}
