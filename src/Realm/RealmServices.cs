using System.Collections.Concurrent;
using System.Diagnostics;

namespace Realm;

/// <summary>The parts that all servers of the realm share.</summary>
public sealed class RealmServices
{
    const int MostRefusals = 1000;

    internal RealmServices(RealmOptions options, DefinitionBook book)
    {
        Options = options;
        Keys = Keys.Open(options);
        World = new(this, book);
        LastPorts = new(World);
    }

    public RealmOptions Options { get; }
    public Switches Switches { get; } = new();
    public Keys Keys { get; }
    public World World { get; }
    public Accounts Accounts => World.Accounts;
    public Tokens Tokens { get; } = new();
    internal LastPorts LastPorts { get; }

    /// <summary>Offences of the client against the protocol. A test wants none.</summary>
    public ConcurrentQueue<string> Refusals { get; } = new();

    internal void Refuse(string reason)
    {
        Refusals.Enqueue(reason);
        if (Refusals.Count > MostRefusals) Refusals.TryDequeue(out _);
        Options.Refused(reason);
    }

    /// <summary>Holds an answer back as long as the switches say; false when there is to be none.</summary>
    internal bool MayAnswer()
    {
        // Whoever waits for it goes on as soon as the switch is turned back.
        for (var held = Stopwatch.StartNew(); held.Elapsed < Switches.Delay;) Thread.Sleep(5);
        return !Switches.Silent;
    }
}
