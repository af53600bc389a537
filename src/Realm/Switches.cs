namespace Realm;

/// <summary>What can be made to go wrong, at any time, by a test or by hand.</summary>
public sealed class Switches
{
    /// <summary>How long every answer is held back.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>The share of datagrams that get lost, 0 to 1, on both ways.</summary>
    public double Loss { get; set; }

    /// <summary>New connections are closed at once.</summary>
    public bool RefuseConnections { get; set; }

    /// <summary>Requests are read and never answered.</summary>
    public bool Silent { get; set; }

    /// <summary>The place in the queue that the next player gets, at the login and at the world's gate; each time somebody asks it is one less.</summary>
    public int Queue { get; set; }

    internal int TakeQueuePlace() => Queue > 0 ? Queue-- : 0;
}
