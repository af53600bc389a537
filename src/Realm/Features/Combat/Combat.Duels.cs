/*
 * A duel passes from challenge through acceptance and a countdown to the fight, and stays in the
 * duels list through all these phases. Challenge adds it, Accept starts CountDown, which ends in
 * Begin, and KeepGround checks distances at each tick. LoseDuel ends it with a winner and EndDuel
 * without one, both through CloseDuel, which takes it off the list. Timers are not called off:
 * when they fire, the list tells them whether their duel still stands, so a new way to end one
 * must go through CloseDuel, too.
 */
namespace Realm;

// Two players who have agreed to fight, until one is down to the last point of health.
public sealed partial class Combat
{
    const double ChallengeStandsFor = 30, RestsFor = 12;
    const int SecondsToGetReady = 3, DuelSeconds = 180;
    /// <summary>In metres around the middle between the two. The town is no part of it.</summary>
    const float DuelGround = 40;
    /// <summary>In milliseconds. Who stays off the ground for longer has lost.</summary>
    const long LongestFlight = 10_000;

    /// <summary>
    /// Neither flag set is an open challenge, IsAccepted alone is the countdown, and both mean that
    /// the fight is on. Ground is empty until Begin sets it.
    /// </summary>
    sealed class Duel(Player challenger, Player challenged)
    {
        public Player[] Fighters { get; } = [challenger, challenged];
        public Player Challenged => challenged;
        public bool IsAccepted { get; set; }
        public bool HasBegun { get; set; }
        public (Instance? Instance, Place Middle) Ground { get; set; }
        /// <summary>When somebody has left the ground.</summary>
        public Dictionary<Player, long> AwaySince { get; } = [];

        /// <summary>
        /// Gives the challenger for anybody who is not the challenger, so it must be asked only
        /// about one of the two.
        /// </summary>
        public Player Other(Player one) => one == challenger ? challenged : challenger;
    }

    readonly List<Duel> duels = [];
    /// <summary>Those that companions have asked for.</summary>
    readonly HashSet<(long Companion, long Player)> rematches = [];

    public bool AreRivals(Player one, Player other) => RivalOf(one) == other;

    /// <summary>The town shelters rivals, too.</summary>
    bool MayDuel(Player one, Player other) => AreRivals(one, other) && !IsInTown(one) && !IsInTown(other);

    bool IsInTown(Player player) => World.Get<Karma>().IsInTown(player);

    /// <summary>
    /// Also finds duels that are only proposed or counting down. Challenge refuses whoever is in
    /// one, so there is at most one to find.
    /// </summary>
    Duel? DuelOf(Player player) => duels.Find(duel => duel.Fighters.Contains(player));

    Player? RivalOf(Player player) => DuelOf(player) is { HasBegun: true } duel ? duel.Other(player) : null;

    [Command("/duel")]
    void Challenge(Player player, Target target)
    {
        if (player.Instance.Find(target.Id) is not Player other || other == player) throw new Denial("Choose another player to challenge.");
        if (!player.IsNear(other, DuelGround)) throw new Denial($"{other.Name} is too far away.");
        if (IsDead(player) || IsDead(other)) throw new Denial("The fallen fight no duels.");
        if (IsInTown(player) || IsInTown(other)) throw new Denial("Nobody fights a duel in the town.");
        if (DuelOf(player) is not null || DuelOf(other) is not null) throw new Denial("One duel at a time.");
        var duel = new Duel(player, other);
        duels.Add(duel);
        player.Inform($"You have challenged {other.Name} to a duel.");
        other.Tell("Duel_Challenge", new() { ["challenger"] = player.Name });
        other.After(ChallengeStandsFor, () =>
        {
            if (!duel.IsAccepted) EndDuel(duel, $"{other.Name} has not answered the challenge.");
        });
    }

    [Command("/duelAccept")]
    void Accept(Player player)
    {
        // Only the challenged can accept, whereas Decline also lets the challenger take the
        // challenge back.
        if (DuelOf(player) is not { IsAccepted: false } duel || duel.Challenged != player) throw new Denial("Nobody has challenged you.");
        duel.IsAccepted = true;
        player.Tell("Duel_Challenge_End", []);
        CountDown(duel, SecondsToGetReady);
    }

    [Command("/duelDecline")]
    void Decline(Player player)
    {
        if (DuelOf(player) is { IsAccepted: false } duel) EndDuel(duel, $"{player.Name} has declined the duel.");
    }

    [Manner("Duel_Challenge")]
    void Answer(Companion companion)
    {
        if (DuelOf(companion) is { IsAccepted: false }) companion.Command(companion.Answers == Answers.Yes ? "/duelAccept" : "/duelDecline");
    }

    void CountDown(Duel duel, int seconds)
    {
        // A duel that ended during the countdown stops it here. From 3, both are told 3, 2 and 1,
        // a second apart, and Begin follows a second after the last.
        if (!duels.Contains(duel)) return;
        if (seconds == 0)
        {
            Begin(duel);
            return;
        }
        TellBoth(duel, "DuelCountdown", seconds);
        duel.Challenged.After(1, () => CountDown(duel, seconds - 1));
    }

    void Begin(Duel duel)
    {
        duel.HasBegun = true;
        // The middle stays where it was at the start: fighters 30 metres apart each begin 15 from
        // it, and can back off another 25.
        duel.Ground = (duel.Challenged.Instance, (duel.Fighters[0].Place + duel.Fighters[1].Place) * 0.5f);
        // Must follow the setting of HasBegun, without which RivalOf finds no rival.
        ShowRivals(duel);
        TellBoth(duel, "DuelStart", DuelSeconds);
        duel.Challenged.After(DuelSeconds, () => EndDuel(duel, "The time is up, and the duel is drawn."));
    }

    [On]
    void KeepGround(Tick tick)
    {
        // Goes over a copy, because losing or ending a duel removes it from the list.
        foreach (var duel in duels.ToArray())
        {
            if (duel.HasBegun) Array.ForEach(duel.Fighters, fighter => KeepGround(duel, fighter));
            else if (!duel.Challenged.IsNear(duel.Other(duel.Challenged), DuelGround)) EndDuel(duel, "You are too far apart for a duel.");
        }
    }

    void KeepGround(Duel duel, Player fighter)
    {
        // Another instance and the town count as off the ground, too. The first tick away notes
        // the time and warns; somebody away since 50,000 has lost at the first tick past 60,000.
        // Coming back clears the entry, so the next absence gets the full time again.
        if (fighter.Instance == duel.Ground.Instance && (fighter.Place - duel.Ground.Middle).Length <= DuelGround && !IsInTown(fighter))
        {
            if (duel.AwaySince.Remove(fighter)) fighter.Report("general_event", "DuelNotOutOfBounds");
        }
        else if (duel.AwaySince.TryAdd(fighter, Clock.Now)) fighter.Report("general_event", "DuelOutOfBounds");
        else if (Clock.Now - duel.AwaySince[fighter] > LongestFlight) LoseDuel(fighter);
    }

    [On]
    void Forfeit(Left left)
    {
        // Does nothing unless the fight has begun, so the next line finds only a duel that had
        // not.
        LoseDuel(left.Player);
        if (DuelOf(left.Player) is { } duel) EndDuel(duel, $"{left.Player.Name} has left, and there will be no duel.");
    }

    void LoseDuel(Player loser)
    {
        if (DuelOf(loser) is not { HasBegun: true } duel) return;
        CloseDuel(duel);
        TellBoth(duel, "DuelVictory", about: $"{duel.Other(loser).Name},{loser.Name}");
        loser.Report("general_event", "DuelDefeat", text: loser.Name);
        if (IsInhabited && loser is Companion companion) AskForARematch(companion, duel.Other(loser));
    }

    /// <summary>A companion of the world that has lost to a player rests, unless it fights on, and then challenges them, but only once.</summary>
    void AskForARematch(Companion loser, Player winner) => loser.After(RestsFor, () =>
    {
        if (!World.Get<Companions>().IsOfTheWorld(loser) || IsDead(loser) || IsFighting(loser) || DuelOf(loser) is not null) return;
        loser.Set(FullPools(loser));
        // The pair is added last, so that its one chance is used up only when all else allows the
        // challenge.
        if (DuelOf(winner) is null && !IsInTown(winner) && World.Get<Companions>().MayAsk(loser, winner) && rematches.Add((loser.Id, winner.Id)))
            loser.Command("/duel", winner);
    });

    /// <summary>Ends a duel without a winner.</summary>
    void EndDuel(Duel duel, string why)
    {
        // The first ending counts: a later one, such as the time limit after a defeat, stops here
        // without a word.
        if (!CloseDuel(duel)) return;
        foreach (var fighter in duel.Fighters) fighter.Inform(why);
        if (!duel.IsAccepted) duel.Challenged.Tell("Duel_Challenge_End", []);
        // A defeat that names nobody only stops the clocks.
        if (duel.HasBegun) TellBoth(duel, "DuelDefeat");
    }

    bool CloseDuel(Duel duel)
    {
        // Removal comes before ShowRivals, which asks RivalOf and so would still find the two to
        // be foes.
        if (!duels.Remove(duel)) return false;
        if (duel.HasBegun) ShowRivals(duel);
        return true;
    }

    static void TellBoth(Duel duel, string news, int number = 0, string about = "")
    {
        foreach (var fighter in duel.Fighters) fighter.Report("general_event", news, number, about);
    }

    /// <summary>Shows each the other as a foe for as long as they are that.</summary>
    void ShowRivals(Duel duel)
    {
        foreach (var player in duel.Fighters)
        {
            var other = duel.Other(player);
            var isFoe = RivalOf(player) == other;
            if (player.Instance == other.Instance) other.ShowTo(player, new() { ["attackable"] = isFoe, ["reaction"] = isFoe ? -1 : 1 });
        }
    }
}
