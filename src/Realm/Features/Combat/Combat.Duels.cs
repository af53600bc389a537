namespace Realm;

// Two players who have agreed to fight, until one is down to the last point of health.
public sealed partial class Combat
{
    const double ChallengeStandsFor = 30;
    const int DuelSeconds = 180;
    /// <summary>In metres: who goes further from the rival has given up.</summary>
    const float DuelGround = 40;

    sealed class Duel(Player challenger, Player challenged)
    {
        public Player Challenger => challenger;
        public Player Challenged => challenged;
        public bool HasBegun { get; set; }

        public Player Other(Player one) => one == challenger ? challenged : challenger;
    }

    readonly List<Duel> duels = [];

    public bool AreRivals(Player one, Player other) => RivalOf(one) == other;

    Duel? DuelOf(Player player) => duels.Find(duel => duel.Challenger == player || duel.Challenged == player);

    Player? RivalOf(Player player) => DuelOf(player) is { HasBegun: true } duel ? duel.Other(player) : null;

    [Command("/duel")]
    void Challenge(Player player, Target target)
    {
        if (player.Instance.Find(target.Id) is not Player other || other == player) throw new Refusal("Choose another player to challenge.");
        if (!player.IsNear(other, DuelGround)) throw new Refusal($"{other.Name} is too far away.");
        if (IsDead(player) || IsDead(other)) throw new Refusal("The fallen fight no duels.");
        if (DuelOf(player) is not null || DuelOf(other) is not null) throw new Refusal("One duel at a time.");
        var duel = new Duel(player, other);
        duels.Add(duel);
        player.Inform($"You have challenged {other.Name} to a duel.");
        other.Tell("Duel_Challenge", new() { ["challenger"] = player.Name });
        other.After(ChallengeStandsFor, () =>
        {
            if (DuelOf(other) == duel && !duel.HasBegun) EndDuel(other, $"{other.Name} has not answered the challenge.");
        });
    }

    [Command("/duelAccept")]
    void Accept(Player player)
    {
        if (DuelOf(player) is not { HasBegun: false } duel || duel.Challenged != player) throw new Refusal("Nobody has challenged you.");
        duel.HasBegun = true;
        player.Tell("Duel_Challenge_End", []);
        Announce(duel, "The duel begins.");
        foreach (var fighter in new[] { duel.Challenger, duel.Challenged }) fighter.Report("general_event", "DuelStart", DuelSeconds);
        player.After(DuelSeconds, () =>
        {
            if (DuelOf(player) == duel) EndDuel(player, "The time is up, and the duel is drawn.");
        });
    }

    [Command("/duelDecline")]
    void Decline(Player player)
    {
        if (DuelOf(player) is { HasBegun: false }) EndDuel(player, $"{player.Name} has declined the duel.");
    }

    [Manner("Duel_Challenge")]
    void Answer(Companion companion)
    {
        if (DuelOf(companion) is { HasBegun: false }) companion.Command(companion.Answers == Answers.Yes ? "/duelAccept" : "/duelDecline");
    }

    [On]
    void Forfeit(Left left) => EndDuel(left.Player, $"{left.Player.Name} has left, and the duel is over.");

    [On]
    void KeepGround(Tick tick)
    {
        for (var i = duels.Count - 1; i >= 0; i--)
            if (!duels[i].Challenger.IsNear(duels[i].Challenged, DuelGround)) EndDuel(duels[i].Challenger, "You are too far apart for a duel.");
    }

    void EndDuel(Player player, string why)
    {
        if (DuelOf(player) is not { } duel) return;
        duels.Remove(duel);
        if (!duel.HasBegun) duel.Challenged.Tell("Duel_Challenge_End", []);
        Announce(duel, why);
        if (!duel.HasBegun) return;
        // A defeat that names nobody only stops the clocks.
        foreach (var fighter in new[] { duel.Challenger, duel.Challenged }) fighter.Report("general_event", "DuelDefeat");
    }

    /// <summary>Tells both, and shows each the other as a foe for as long as they are that.</summary>
    void Announce(Duel duel, string line)
    {
        foreach (var player in new[] { duel.Challenger, duel.Challenged })
        {
            var other = duel.Other(player);
            var isFoe = RivalOf(player) == other;
            if (duel.HasBegun && player.Instance == other.Instance)
                other.ShowTo(player, new() { ["attackable"] = isFoe, ["reaction"] = isFoe ? -1 : 1 });
            player.Inform(line);
        }
    }
}
