/*
 * Commands for trying the mine by hand: they move a player to Ruzize, grow or wake nodes, fix the
 * next find, turn the day and switch the mine on or off. Each acts on the same nodes, works and
 * switches as ordinary play. Commands that alter what whole groups of players see go through
 * ShowAnew, which ends their work before the change and sends them the world after it.
 */
namespace Realm;

public sealed partial class Mining
{
    /// <summary>How far before the player a node is made to grow, in metres.</summary>
    const float Ahead = 2.2f;

    /// <summary>The fate of a player's next result.</summary>
    enum Omen { None, Rare, Mailed, Break }

    /// <summary>
    /// Set by Foretell and used up by Finish; a missing entry reads as None. Work that is broken
    /// off leaves the omen for the next one.
    /// </summary>
    readonly Dictionary<Player, Omen> omens = [];

    [Practice("mine go", Usage = "[CHAMBER]")]
    void GoToRuzize(Player player, int chamber = 0)
    {
        if (ruzize is null) throw new Refusal("This realm has no Ruzize.");
        World.TakeTo(player, ruzize.Instance, Array.Find(ruzize.Chambers, known => known.Id == chamber)?.Landing);
    }

    [Practice("mine attune")]
    void AttuneByHand(Player player, int chamber) => Attune(player, chamber);

    [Practice("mine grow", Usage = "vein|rich|confluence|PLANT [sacred]")]
    void Grow(Player player, string what, string how = "")
    {
        var plant = Plants.FirstOrDefault(plant => plant.Key == what);
        // A plant is judged by its kind, other words by themselves. "sacred" matters to herbs
        // only: after a fruit's key or "vein" it is ignored.
        var variety = (plant?.Kind ?? what, how) switch
        {
            ("herb", "sacred") => Variety.Sacred,
            ("rich", _) => Variety.Rich,
            ("confluence", _) => Variety.Confluence,
            ("vein" or "herb" or "fruit", _) => Variety.Normal,
            _ => throw new Refusal($"What can grow: vein, rich, confluence, {string.Join(", ", Plants.Select(static plant => plant.Key))}."),
        };
        Wake(Sow(player.Instance, plant, player.Place + player.Turn.Forward * Ahead), variety);
        ShowAnew(player.Instance.Players);
    }

    /// <summary>Every node of the player's map.</summary>
    [Practice("mine wake")]
    void WakeAll(Player player)
    {
        if (GroundOf(player) is not { } ground) throw new Refusal("Nothing grows here.");
        // Copied before the loop, because Wake changes the status that the filter tests, and Show
        // needs the same nodes afterwards.
        Node[] dark = [.. ground.Nodes.Where(static node => node is { Status: NodeStatus.Dark, Kind: not "shard" })];
        foreach (var node in dark) Wake(node);
        ground.Show(dark);
    }

    [Practice("mine next", Usage = "rare|mailed|break")]
    void Foretell(Player player, string what) => omens[player] = Enum.TryParse<Omen>(what, ignoreCase: true, out var omen)
        ? omen
        : throw new Refusal("The next find can be rare, be mailed, or break the pickaxe.");

    [Practice("mine shift")]
    void ShiftEarly()
    {
        Set.Shifts++;
        Shift(new(Week: false, Month: false));
    }

    [Practice("mine shards", Usage = "[on|off]")]
    void AskForShards(string state = "on")
    {
        Set.WantsShards = state == "on";
        ShowAnew(Everybody, ScatterShards);
    }

    [Practice("mine on")] void Open() => ShowAnew(Everybody, () => Set.IsOff = false);
    [Practice("mine off")] void Close() => ShowAnew(Everybody, () => Set.IsOff = true);

    /// <summary>A client forgets its work and its journey with the map, so they end here too.</summary>
    void ShowAnew(IEnumerable<Player> players, Action? change = null)
    {
        // Copied because the players are walked twice, with the change in between; both loops must
        // reach the same ones.
        Player[] told = [.. players];
        foreach (var player in told)
        {
            Cancel(player);
            CancelJourney(player);
        }
        change?.Invoke();
        foreach (var player in told) ShowWorld(player);
    }
}
