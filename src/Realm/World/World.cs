using System.Collections.Concurrent;
using System.Globalization;

namespace Realm;

/// <summary>The place where all players stand. Everything in it happens on one thread; others ask with <see cref="Do"/>.</summary>
public sealed class World : IDisposable
{
    const int Tick = 100;

    readonly BlockingCollection<Action> work = [];
    readonly RealmServices services;
    readonly long started = Environment.TickCount64;
    readonly Thread thread;

    internal World(RealmServices services)
    {
        this.services = services;
        Climate = new(this);
        Requests = new()
        {
            ["sv.heartbeat"] = (player, values) => player.Tell("sv.heartbeat", values),
            ["sv.GET_WEATHER"] = (player, _) => Climate.Tell(player),
            ["weather.GET_WEATHER_PROFILE"] = (player, _) => player.Tell("sv.weather_Profiles", Climate.Profiles),
            ["sv.FALLING_EVENT"] = static (_, _) => { },
            ["sv.SET_BLOCK"] = static (_, _) => { },
        };
        Commands = new()
        {
            ["/jump"] = static (_, _) => { },
            ["/setWeatherProfile"] = (_, id) => Climate.Change(int.Parse(id, CultureInfo.InvariantCulture)),
            ["/setWorldTime"] = (_, time) => Climate.SetTime(DateTime.ParseExact(time, "yyyy M d H m", CultureInfo.InvariantCulture)),
        };
        thread = new(Live) { IsBackground = true, Name = nameof(World) };
        thread.Start();
    }

    public List<Player> Players { get; } = [];
    public List<Thing> Things { get; } = [];

    /// <summary>What features ask by extension messages, by their subtype.</summary>
    public Dictionary<string, Action<Player, Properties>> Requests { get; }

    /// <summary>Slash commands by their first word, with the rest of the line.</summary>
    public Dictionary<string, Action<Player, string>> Commands { get; }

    /// <summary>The time and the weather.</summary>
    public Climate Climate { get; }

    /// <summary>Told when a player has the scene and sees the world.</summary>
    public Action<Player>? Entered { get; set; }

    /// <summary>Where players appear.</summary>
    public Place Gate { get; set; } = new(0, 0, 0);

    /// <summary>Whether a logout leads back to the characters, not out of the game.</summary>
    public bool LogoutToCharacters { get; set; } = true;

    /// <summary>Milliseconds since the world began.</summary>
    public long Now => Environment.TickCount64 - started;

    /// <summary>Does something in the world and waits for it.</summary>
    public void Do(Action<World> action)
    {
        if (Thread.CurrentThread == thread)
        {
            action(this);
            return;
        }
        var done = new TaskCompletionSource();
        work.Add(() =>
        {
            try
            {
                action(this);
                done.SetResult();
            }
            catch (Exception exception)
            {
                done.SetException(exception);
            }
        });
        done.Task.GetAwaiter().GetResult();
    }

    /// <summary>Takes a player to another place, more than 5 metres away: clients know better where exactly their player stands.</summary>
    public void SetDown(Player player, Place place)
    {
        player.Place = place;
        player.Send(player.Say(MessageType.Movement).Long(Now).Place(default).Place(place).Turn(player.Turn).Flag(true));
    }

    /// <summary>Takes a player into another scene. When the client has loaded it, all is shown anew.</summary>
    public void TakeTo(Player player, string scene, Place place)
    {
        player.IsPresent = false;
        player.Send(player.Say(MessageType.Scene).Text(scene).Flag(false));
        SetDown(player, place);
    }

    /// <summary>Tells everybody who sees the world.</summary>
    public void TellAll(Writer message, Player? except = null)
    {
        foreach (var player in Players)
            if (player.IsPresent && player != except) player.Send(message);
    }

    /// <summary>What goes on in the whole world now, such as a festival. The number is that of its definition.</summary>
    public (int Number, string Name, string Description)[] Events
    {
        get;
        set
        {
            field = value;
            foreach (var player in Players)
                if (player.IsPresent) TellEvents(player);
        }
    } = [];

    void TellEvents(Player player)
    {
        var list = new Properties { ["num"] = Events.Length };
        for (var i = 0; i < Events.Length; i++) (list[$"id{i}"], list[$"name{i}"], list[$"desc{i}"]) = Events[i];
        player.Tell("GlobalEventList", list);
    }

    /// <summary>Lets everybody see an effect on somebody. Another one with the same number takes its place.</summary>
    public void Show(string effect, Thing on, long number, Properties? more = null) =>
        TellAll(on.Say(MessageType.Effect).Text(effect).Values(new Properties(more ?? []) { ["ceId"] = number, ["sourceOID"] = new Oid(on.Id), ["targetOID"] = new Oid(on.Id) }));

    public void Add(Thing thing)
    {
        Things.Add(thing);
        foreach (var player in Players)
            if (player.IsPresent) Show(player, [thing]);
    }

    public void Remove(Thing thing)
    {
        Things.Remove(thing);
        TellAll(thing.Say(MessageType.FreeObject).Long(thing.Id));
    }

    public void Dispose()
    {
        work.CompleteAdding();
        thread.Join();
    }

    internal void Post(Action action)
    {
        try
        {
            work.Add(action);
        }
        catch (InvalidOperationException)
        {
            // The world has ended.
        }
    }

    /// <summary>The player's client has the scene: both sides see each other from now on.</summary>
    internal void Enter(Player player)
    {
        if (player.IsPresent) return;
        player.Send(player.Looks());
        player.Send(player.Facts());
        Show(player, [.. Players.Where(other => other.IsPresent), .. Things]);
        foreach (var other in Players)
            if (other.IsPresent) Show(other, [player]);
        player.IsPresent = true;
        if (Events.Length > 0) TellEvents(player);
        Entered?.Invoke(player);
    }

    internal void Leave(Player player)
    {
        if (Players.Remove(player)) TellAll(player.Say(MessageType.FreeObject).Long(player.Id));
    }

    void Show(Player to, IEnumerable<Thing> things) => to.SendTogether(things.SelectMany(thing => thing.Introduction(Now)));

    void Live()
    {
        var nextTick = Now;
        while (!work.IsCompleted)
        {
            try
            {
                if (work.TryTake(out var action, (int)Math.Max(0, nextTick - Now))) action();
                if (Now < nextTick) continue;
                nextTick = Now + Tick;
                Climate.Live(Now);
                foreach (var creature in Things.OfType<Creature>())
                    if (creature.Live(Now) is { } walk) TellAll(walk);
            }
            catch (Exception exception)
            {
                services.Refuse($"The world stumbled: {exception}");
            }
        }
    }
}
