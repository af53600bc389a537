namespace Realm;

/// <summary>A way to one client for messages that arrive whole and in order.</summary>
public abstract class Link
{
    /// <summary>The longest message that goes through in one piece.</summary>
    public abstract int LongestMessage { get; }

    /// <summary>Called on the network's threads, one message at a time.</summary>
    public Action<byte[]>? Received { get; set; }
    public Action? Closed { get; set; }

    public abstract void Send(byte[] message);

    /// <summary>Closes the way when everything sent has arrived, or at once.</summary>
    public abstract void Close(bool atOnce = false);
}
