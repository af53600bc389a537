namespace Realm;

// How companions behave in a player's party.
public sealed partial class Party
{
    /// <summary>They follow. In the inhabited realm one stays where she is and one drops out for a while, as in any party.</summary>
    void Accompany(Companion companion, Player player)
    {
        if (!IsInhabited || companion.Name != Data.Text("stays behind")) companion.Follows = player;
        if (!IsInhabited || companion.Name != Data.Text("drops out")) return;
        companion.After(Data.Float("seconds until then"), () =>
        {
            if (AreTogether(companion, player)) World.Get<Companions>().GoOffline(companion);
        });
    }

    /// <summary>Sends companions home who followed one of these, and are no longer in a party with them.</summary>
    void Disperse(IEnumerable<Character> formerMates)
    {
        var players = formerMates.Select(mate => World.FindPlayer(mate.Id)).ToList();
        foreach (var companion in players.OfType<Companion>())
            if (companion.Follows is { } followed && players.Contains(followed) && !AreTogether(companion, followed))
                World.Get<Companions>().SendHome(companion);
    }

    /// <summary>They join without being asked.</summary>
    [Practice("party")]
    void Gather(Player player, string companions = "Chiro Devi Eshan")
    {
        var names = companions == "full" ? Data.Texts("full") : companions.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (var name in names)
        {
            var mate = World.FindPlayer(name) as Companion ?? throw new Refusal($"No companion {name} is about.");
            if (!AreTogether(mate, player)) Admit(player, mate);
            if (player is Companion) mate.Follows = player;
        }
    }

    [Practice("as remove")]
    static void RemoveAs(Player player, Companion companion) =>
        companion.Ask("sv.GROUP_REMOVE_MEMBER", new() { ["target"] = new Oid(player.Id) });
}
