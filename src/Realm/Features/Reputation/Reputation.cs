namespace Realm;

/// <summary>How each character stands with the factions.</summary>
[Feature]
public sealed class Reputation(World world) : Feature(world)
{
    [Saved("reputation")]
    sealed record Standing
    {
        /// <summary>By the faction's id.</summary>
        public Dictionary<int, int> Points { get; init; } = [];
    }

    public int Of(Player player, string faction) => player.State<Standing>().Points.GetValueOrDefault(IdOf(faction));

    public void Change(Player player, string faction, int by)
    {
        Set(player, faction, Of(player, faction) + by);
        if (by < 0) player.Inform($"Your standing with {faction} has fallen by {-by}.");
        else player.Tell("general_event", new() { ["event"] = "ReputationChanged", ["val"] = by, ["data"] = $"{by}", ["name"] = faction });
    }

    /// <summary>Makes the player a follower of a god, and of no other.</summary>
    public void Follow(Player player, Definition god)
    {
        player.Character.God = god.Id;
        player.Set("faction", god.Id);
        player.Inform($"You follow {god.Name}.");
    }

    /// <summary>Changes the player's standing with factions for a kill: it does some a favour, and others none.</summary>
    [On]
    void Judge(Killed deed)
    {
        if (World.Book.Find("creatures", deed.Subject)?.Has("reputation") is not true) return;
        foreach (var (faction, points) in World.Book.Find("creatures", deed.Subject)!.Numbers("reputation"))
            Set(deed.Player, faction, Of(deed.Player, faction) + points);
    }

    [On]
    void Tell(Entered entry)
    {
        foreach (var faction in World.Book["factions"])
            if (!faction.Flag("god")) Tell(entry.Player, faction);
    }

    [Practice("reputation")]
    void Set(Player player, string faction, int points)
    {
        player.State<Standing>().Points[IdOf(faction)] = points;
        Tell(player, World.Book.Find("factions", faction)!);
    }

    /// <summary>The last word is the standing; the one before the name tells factions apart.</summary>
    void Tell(Player player, Definition faction) => player.Set($"Reputation_{faction.Id}", $"{faction.Id} {faction.Name} {Of(player, faction.Name)}");

    int IdOf(string faction) => World.Book.Find("factions", faction)?.Id ?? throw new ArgumentException($"There is no faction \"{faction}\".");
}
