using System.Collections.Concurrent;

namespace Realm;

/// <summary>
/// Everything that happens in the realm, one thing at a time. Features are always inside; any other thread comes in with <see cref="Do"/>.
/// </summary>
public sealed partial class World : IDisposable
{
    readonly RealmServices services;
    readonly Lock gate = new();
    readonly ConcurrentQueue<Action> posted = [];
    readonly AutoResetEvent wake = new(false);
    readonly Thread thread;
    volatile bool hasEnded;

    internal World(RealmServices services, DefinitionBook book)
    {
        this.services = services;
        Book = book;
        file = new(Options.DataFolder, waitsForDisk: !Options.DataIsThrownAway, NoteTrouble);
        saved = file.Read(Options.KeepsDamagedState ? null : NoteLostState);
        Clock = new(this, Options.Time ?? new SystemTime());
        Dice = new(Options.Seed);
        Alarms = new(this);
        Notices = new(this);
        Ways = new(this);
        Accounts = new(this, saved.Accounts);
        Ledger = new(this);
        OpenMaps();
        AddFeatures();
        BeginTicking();
        thread = new(Live) { IsBackground = true, Name = nameof(World) };
    }

    public RealmOptions Options => services.Options;
    public Switches Switches => services.Switches;
    public Accounts Accounts { get; }
    public Ledger Ledger { get; }
    public RealmClock Clock { get; }
    public Dice Dice { get; }

    /// <summary>The definitions, as they were last read.</summary>
    public DefinitionBook Book { get; internal set; }

    /// <summary>See <see cref="PracticeRealm.ReloadDefinitions"/>: the server of the definitions stands outside the world.</summary>
    internal Action ReloadDefinitions { get; set; } = static () => { };

    internal Alarms Alarms { get; }
    internal Notices Notices { get; }
    internal Ways Ways { get; }

    /// <summary>
    /// Lets time pass. People may still be on their way in when the first player comes, but the servers open before them: each enters the world
    /// for a moment.
    /// </summary>
    internal void Begin()
    {
        if (Options.Inhabited) Post(Inhabit);
        thread.Start();
    }

    /// <summary>Does something in the world, after all that has come in so far.</summary>
    public void Do(Action<World> action) => Do(world =>
    {
        action(world);
        return true;
    });

    public T Do<T>(Func<World, T> question)
    {
        if (gate.IsHeldByCurrentThread) return question(this);
        lock (gate)
        {
            while (posted.TryDequeue(out var action)) Guard(action);
            return question(this);
        }
    }

    /// <summary>Everybody leaves, and the state is saved.</summary>
    public void Dispose()
    {
        if (hasEnded) return;
        hasEnded = true;
        wake.Set();
        thread.Join();
        Do(_ =>
        {
            foreach (var player in players.ToArray()) Leave(player);
            Guard(SaveAtEnd);
        });
        file.Finish();
    }

    /// <summary>For the network's threads, which must not wait.</summary>
    internal void Post(Action action)
    {
        posted.Enqueue(action);
        wake.Set();
    }

    /// <summary>Notes what a client did against the protocol, or what went wrong inside.</summary>
    internal void Refuse(string reason) => services.Refuse(reason);

    internal void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Refuse($"The world stumbled: {exception}");
        }
    }

    void Live()
    {
        while (!hasEnded)
        {
            var rest = Do(static world =>
            {
                world.Alarms.RingDue();
                world.SaveWhenDue();
                var alarm = world.Options.Time is SteppedTime ? SaveEvery : world.Alarms.NextDue - world.Clock.Now;
                return Math.Min(alarm, world.NextSave - Environment.TickCount64);
            });
            wake.WaitOne((int)Math.Clamp(rest, 0, SaveEvery));
        }
    }
}
