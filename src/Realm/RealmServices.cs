using System.Collections.Concurrent;

namespace Realm;

/// <summary>What all servers of the realm share.</summary>
public sealed class RealmServices
{
    internal RealmServices(RealmOptions options)
    {
        Options = options;
        Keys = Keys.Open(options.DataFolder);
        Accounts = new(options);
    }

    public RealmOptions Options { get; }
    public Switches Switches { get; } = new();
    public Keys Keys { get; }
    public Accounts Accounts { get; }
    public Tokens Tokens { get; } = new();

    /// <summary>What the client did against the protocol. A test wants it empty.</summary>
    public ConcurrentQueue<string> Refusals { get; } = new();

    internal void Refuse(string reason)
    {
        Refusals.Enqueue(reason);
        Options.Refused(reason);
    }

    /// <summary>Holds an answer back as long as the switches say; false when there is to be none.</summary>
    internal bool MayAnswer()
    {
        if (Switches.Delay > TimeSpan.Zero) Thread.Sleep(Switches.Delay);
        return !Switches.Silent;
    }
}
