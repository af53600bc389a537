namespace Realm;

// The four talents, which raise a player's stats.
public sealed partial class Skills
{
    /// <summary>Players who have asked to have their increases refused, to see what a client makes of that.</summary>
    readonly HashSet<long> withShutChakras = [];

    static bool IsTalent(Definition skill) => skill.Text("type") == "talent";

    [On]
    void AddTalents(Weighing weighing)
    {
        foreach (var talent in World.Book["skills"].Where(IsTalent))
            weighing.Bonuses.AddRange(talent.NumbersTimes("gives", RankOf(weighing.Player, talent)));
    }

    [On] void Reopen(Left left) => withShutChakras.Remove(left.Player.Id);

    [Practice("chakras")]
    void ShutChakras(Player player, string state)
    {
        if (state == "shut") withShutChakras.Add(player.Id);
        else if (state == "open") withShutChakras.Remove(player.Id);
        else throw new Refusal("Chakras are either shut or open.");
        player.Inform($"Your chakras are {state}.");
    }
}
