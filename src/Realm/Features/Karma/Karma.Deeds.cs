namespace Realm;

// What brings karma, and what takes it away again.
public sealed partial class Karma
{
    const int ForAMurder = 100;
    const int ShedInTheField = 25, MinutesToShed = 30;
    const int ShedByAnEqual = 5, ShedByALesser = 1, LesserByLevels = 10, ShedByMonstersInADay = 65;
    const int ShedByAHunt = 100, WorthAHunt = 500;
    const int KarmaOrb = 508618, ShedByTheOrb = 6;
    const int WeakFrom = 600, WeakerEvery = 100, WeakerBy = 20;

    /// <summary>Attack success and absorption.</summary>
    static readonly string[] weakened = ["attack_rate", "absorb_damage", "absorb_elemental"];

    /// <summary>Takes from a player's stats what much karma costs; in the end all of some.</summary>
    public static void Weaken(Player player, Properties stats)
    {
        var steps = Math.Max(0, (player.State<Standing>().Points - WeakFrom + WeakerEvery) / WeakerEvery);
        foreach (var stat in weakened) stats[stat] = stats.Find<int>(stat) * Math.Max(0, 100 - steps * WeakerBy) / 100;
    }

    /// <summary>The minutes until the karma is gone, by time in the field alone; -1 without any.</summary>
    static int MinutesToClear(Standing standing) =>
        standing.Points == 0 ? -1 : (int)Math.Ceiling((double)standing.Points / ShedInTheField) * MinutesToShed - standing.MinutesInTheField;

    /// <summary>Duels and PvP grounds are there to be fought in, and leave no mark.</summary>
    bool Counts(Player by, Player target) =>
        by != target && !World.Get<Combat>().AreRivals(by, target) && SharedGround(by, target) is null && HasRules(by);

    [On]
    void MarkAttacker(Wounded wound)
    {
        if (wound is { By: Player by, Thing: Player target } && !IsMarked(target) && Counts(by, target)) MarkPurple(by, PurpleSeconds);
    }

    [On]
    void Judge(Fell fell)
    {
        if (fell.By is not Player by) return;
        if (fell.Thing is not Player slain) Atone(by, fell.Thing.Properties.Find<int>("level"));
        else if (by != slain && SharedGround(by, slain) is { Pays: not null } ground) PayFor(slain, by, ground);
        else if (!Counts(by, slain)) return;
        else if (IsRed(slain)) RewardHunt(by, slain);
        else if (!IsMarked(slain)) AddPoints(by, ForAMurder * Math.Clamp(1 + (by.Level - slain.Level) / Data.Int("levels far below"), 1, 3));
    }

    /// <summary>Or two friends would fall for each other all day.</summary>
    void PayFor(Player slain, Player by, Ground ground)
    {
        var pair = (by.Id, slain.Id);
        if (!justPaid.Add(pair)) return;
        World.After(60 * ground.Again, () => justPaid.Remove(pair));
        Ledger.Deal().Give(by, ground.Pays!).CloseOrTell(by);
    }

    void RewardHunt(Player hunter, Player red)
    {
        var mine = hunter.State<Standing>();
        mine.HuntsThisWeek++;
        if (mine.Points > 0 && red.State<Standing>().Points >= WorthAHunt && mine.HuntedToday.Add(red.Id)) AddPoints(hunter, -ShedByAHunt);
    }

    void Atone(Player player, int monstersLevel)
    {
        var mine = player.State<Standing>();
        var worth = (player.Level - monstersLevel) switch { <= 0 => ShedByAnEqual, <= LesserByLevels => ShedByALesser, _ => 0 };
        var shed = Math.Min(Math.Min(worth, mine.Points), ShedByMonstersInADay - mine.ShedByMonstersToday);
        if (shed == 0) return;
        mine.ShedByMonstersToday += shed;
        AddPoints(player, -shed);
    }

    void PassAMinute(Player player)
    {
        var mine = player.State<Standing>();
        if (mine.Points == 0 || IsOutlaw(player)) return;
        var shed = Orbs.IsOn(player, KarmaOrb) ? ShedByTheOrb : 0;
        if (!IsSheltered(player) && !IsOnPvpGround(player) && ++mine.MinutesInTheField == MinutesToShed)
            (mine.MinutesInTheField, shed) = (0, shed + ShedInTheField);
        AddPoints(player, -shed);
    }

    [On]
    static void Renew(DayTurned day)
    {
        var mine = day.Player.State<Standing>();
        mine.ShedByMonstersToday = 0;
        mine.HuntedToday.Clear();
    }

    /// <summary>Renews the hunts, also for those who are away: the board lists them.</summary>
    [On]
    void RenewHunts(DayBegan day)
    {
        if (!day.Week) return;
        foreach (var character in World.Accounts.Characters) character.State<Standing>().HuntsThisWeek = 0;
    }
}
