namespace Realm;

/// <summary>A map's public copy, or a private one that ends when it is empty. Seeing, speech and effects stay within it.</summary>
public sealed class Instance
{
    readonly World world;
    readonly List<Player> players = [];
    readonly List<Thing> things = [];

    internal Instance(World world, Map map, bool isPrivate)
    {
        this.world = world;
        Map = map;
        IsPrivate = isPrivate;
    }

    public Map Map { get; }
    public bool IsPrivate { get; }
    public bool HasEnded { get; private set; }

    /// <summary>Keeps a private copy also while it is empty, for those who may come back.</summary>
    public bool IsKept { get; set; }

    /// <summary>Also those whose client is still loading the scene.</summary>
    public IReadOnlyList<Player> Players => players;

    /// <summary>All but the players.</summary>
    public IReadOnlyList<Thing> Things => things;

    public Place Gate => Map.Places[Map.Gate];

    internal World World => world;

    /// <summary>A thing or a player; null for any id that is not here.</summary>
    public Thing? Find(long id) => things.Find(thing => thing.Id == id) ?? players.Find(player => player.Id == id);

    public void Add(Thing thing)
    {
        if (thing is Player) throw new ArgumentException($"Players come by {nameof(World.TakeTo)}.");
        thing.Instance?.Remove(thing);
        thing.Instance = this;
        things.Add(thing);
        Introduce(thing);
    }

    public void Remove(Thing thing)
    {
        if (!things.Remove(thing)) return;
        thing.Instance = null;
        TellAll(thing.Farewell());
    }

    /// <summary>Tells everybody who sees this place.</summary>
    public void TellAll(Writer message, Player? except = null)
    {
        foreach (var player in players)
            if (player.IsPresent && player != except) player.Send(message);
    }

    /// <summary>A timer that ends with the instance.</summary>
    public Alarm After(double seconds, Action action) => world.Alarms.Set(seconds, repeats: false, action, () => !HasEnded);

    public Alarm Every(double seconds, Action action) => world.Alarms.Set(seconds, repeats: true, action, () => !HasEnded);

    /// <summary>The place itself, or one beside it while somebody else stands there.</summary>
    internal Place FreePlace(Player player, Place place)
    {
        const float Elbowroom = 0.9f, Step = 1.2f;
        // Most arrive looking north, and should see the world, not a back.
        const int Around = 6, Rings = 3, East = 90;
        return Enumerable.Range(0, Around * Rings)
            .Select(n => place + Turn.Facing(East + n * 360f / Around).Forward * (Step * (1 + n / Around)))
            .Prepend(place)
            .FirstOrDefault(IsFree, place);

        bool IsFree(Place spot) => !Map.Walls.LieBetween(place, spot)
            && !players.Exists(other => other != player && (other.Place - spot).Length < Elbowroom);
    }

    internal void Admit(Player player)
    {
        player.Instance = this;
        players.Add(player);
    }

    /// <summary>The player's client has the scene: both sides see each other from now on.</summary>
    internal void Reveal(Player player)
    {
        player.Send(player.Looks());
        player.Send(player.Facts());
        player.SendTogether(SeenBy(player).SelectMany(thing => thing.Introduction(world.Clock.Now)));
        Introduce(player);
        player.IsPresent = true;
    }

    /// <summary>A client keeps what it knows through a change of scene, so one who travels on is told to forget it all.</summary>
    internal void Dismiss(Player player, bool travelsOn)
    {
        players.Remove(player);
        if (!player.IsPresent) return;
        player.IsPresent = false;
        TellAll(player.Farewell());
        if (travelsOn) player.SendTogether(SeenBy(player).Select(static thing => thing.Farewell()));
    }

    internal void End()
    {
        HasEnded = true;
        foreach (var thing in things) thing.Instance = null;
        things.Clear();
    }

    IEnumerable<Thing> SeenBy(Player player) => players.Where(other => other.IsPresent && other != player).Concat(things);

    void Introduce(Thing thing)
    {
        foreach (var player in players)
            if (player.IsPresent) player.SendTogether(thing.Introduction(world.Clock.Now));
    }
}
