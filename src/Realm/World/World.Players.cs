namespace Realm;

public sealed partial class World
{
    [Saved("welcomes")]
    sealed record Welcomes
    {
        public HashSet<string> Features { get; init; } = [];
    }

    readonly List<Player> players = [];

    /// <summary>All who are logged in, wherever they are, and the companions.</summary>
    public IReadOnlyList<Player> Players => players;

    /// <summary>Whether a logout leads back to the characters, not out of the game.</summary>
    public bool LogoutToCharacters { get; set; } = true;

    /// <summary>How many messages have gone out to clients.</summary>
    public long MessagesSent { get; internal set; }

    public Player? FindPlayer(long id) => players.Find(player => player.Id == id);

    public Player? FindPlayer(string name) => players.Find(player => player.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>The companion of this name, who logs in if it is not there yet. Any name will do for a test.</summary>
    public Companion Companion(string name) => Do(_ => Get<Companions>().Call(name));

    /// <summary>Puts a player where the character was last, unseen until it has <see cref="Enter">entered</see>.</summary>
    internal void Admit(Player player, Instance? instance = null)
    {
        var last = player.Character.Whereabouts;
        var known = instance is null && last is not null ? PublicInstance(last.Scene) : null;
        (instance ?? known ?? Home).Admit(player);
        (player.Place, player.Turn) = known is null ? (player.Instance.Gate, player.Turn) : (last!.Place, last.Turn);
        player.Place = player.Instance.FreePlace(player, player.Place);
        players.Add(player);
        Raise(new Arriving(player));
    }

    /// <summary>The player's client has loaded the scene.</summary>
    internal void Enter(Player player)
    {
        if (player.IsPresent) return;
        var hasJustLoggedIn = !player.HasEntered;
        player.HasEntered = true;
        player.Properties["world"] = player.Instance.Map.Id;
        player.Instance.Reveal(player);
        Ledger.ShowAll(player);
        Welcome(player);
        TurnDays();
        Raise(new Entered(player));
        if (!hasJustLoggedIn) return;
        Raise(new LoggedIn(player));
        if (isInTrouble) TellOfTrouble(player);
    }

    internal void Leave(Player player)
    {
        if (!players.Remove(player)) return;
        Raise(new Left(player));
        player.NoteWhereabouts();
        player.HasLeft = true;
        player.Instance.Dismiss(player, travelsOn: false);
        EndIfEmpty(player.Instance);
        SaveSoon();
    }

    void Welcome(Player player)
    {
        var welcomed = player.State<Welcomes>().Features;
        var strangers = Notices.ListenersOf(typeof(Welcomed))
            .Select(static listener => listener.Feature)
            .Where(feature => welcomed.Add(feature.GetType().Name))
            .ToList();
        Notices.Raise(new Welcomed(player), only: strangers.Contains);
    }
}
