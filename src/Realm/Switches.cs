using System.Collections.Concurrent;

namespace Realm;

public enum DefinitionFault
{
    None,
    /// <summary>The connection ends in the middle of the answer.</summary>
    CutOff,
    /// <summary>A value is of a kind that nobody knows.</summary>
    UnknownLetter,
}

/// <summary>The faults that a test, or a hand, can switch on at any time.</summary>
public sealed class Switches
{
    /// <summary>How long every answer is held back.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>The share of datagrams that get lost, 0 to 1, on both ways.</summary>
    public double Loss { get; set; }

    /// <summary>A client that takes nothing of what it is sent for so long, in real time, counts as gone.</summary>
    public TimeSpan LongestSilence { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>One that has left something unanswered for so long gives up its place to whoever logs in anew, or trades with it.</summary>
    public TimeSpan LongestPause { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>New connections are closed at once.</summary>
    public bool RefuseConnections { get; set; }

    /// <summary>Whether messages may take their time or get lost.</summary>
    public bool IsLineBad => RefuseConnections || Loss > 0 || Delay > TimeSpan.Zero;

    /// <summary>Requests are read and never answered.</summary>
    public bool Silent { get; set; }

    /// <summary>No deal comes off, whatever it is, as though all bags were full.</summary>
    public bool RefuseDeals { get; set; }

    /// <summary>
    /// The place in the queue that the next player gets, at the login and at the world's gate; each time somebody asks it is one less.
    /// </summary>
    public int Queue { get; set; }

    /// <summary>How many definitions go into one answer; for the rest the client asks again.</summary>
    public int DefinitionsAtOnce { get; set; } = 200;

    /// <summary>The version that the definition server gives itself; that of all servers when not set.</summary>
    public string? DefinitionVersion { get; set; }

    /// <summary>Game settings in place of those of the files, such as "QEL_TUNE_AUTOPLAY_ON". A client has them when it next asks.</summary>
    public ConcurrentDictionary<string, string> GameSettings { get; } = new();

    /// <summary>The faults of the definition server's next answers, one after the other.</summary>
    public ConcurrentQueue<DefinitionFault> DefinitionFaults { get; } = new();

    internal DefinitionFault TakeDefinitionFault() => DefinitionFaults.TryDequeue(out var fault) ? fault : DefinitionFault.None;

    internal int TakeQueuePlace() => Queue > 0 ? Queue-- : 0;
}
