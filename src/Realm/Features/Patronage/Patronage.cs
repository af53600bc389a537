using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>The players' patronage, of which tier and until when. The tier is what the client calls the VIP level.</summary>
[Feature]
public sealed partial class Patronage : Feature
{
    public const int HighestTier = 2;

    const string Subtype = "sv.QEL_PATRON", Mark = "qelPatron";
    const int LookEverySeconds = 10, LongestGrant = 3650;

    [Saved("patronage")]
    sealed record Standing
    {
        /// <summary>It stays when the month is over.</summary>
        public int Tier { get; set; }
        public DateTime Since { get; set; }
        public DateTime Until { get; set; }
        /// <summary>None is to come when this is not before <see cref="Until"/>.</summary>
        public DateTime NextChest { get; set; } = DateTime.MaxValue;
        public int ChestsPaid { get; set; }
        public int Months { get; set; }
        public bool WasWelcomed { get; set; }
    }

    /// <summary>Clients are sent nothing before they have asked for the state once. From then on the calendar is watched for them.</summary>
    readonly ConditionalWeakTable<Player, Alarm> listening = [];

    public Patronage(World world) : base(world)
    {
        levels = [.. Data.Parts("levels").Select(Read)];
        chests = [.. Data.Parts("chests").Select(static chest => new Chest(chest.Text("kind"), chest.Int("tier"), chest.Goods("holds")))];
    }

    int DaysOfAPass => Data.Int("days of a pass");
    int DaysOfGrace => Data.Int("days of grace");

    /// <summary>0 for none, and when the month and its days of grace are over.</summary>
    public int TierOf(Character character) =>
        character.State<Standing>() is var mine && Clock.Calendar < mine.Until.AddDays(DaysOfGrace) ? mine.Tier : 0;

    protected override void Inhabit()
    {
        var patron = World.Get<Companions>().CharacterOf(Data.Text("a companion who is VVIP"));
        var hers = patron.State<Standing>();
        hers.Tier = HighestTier;
        hers.Until = Clock.Calendar.AddDays(LongestGrant);
        if (World.FindPlayer(patron.Id) is { } present) WearMark(present);
    }

    [On]
    void Arrive(Arriving arriving) => arriving.Player.Properties[Mark] = TierOf(arriving.Player);

    void WearMark(Player player)
    {
        if (player.Properties.Find<int>(Mark) != TierOf(player)) player.Set(Mark, TierOf(player));
    }

    [Request(Subtype, "verb", "status")]
    void Report(Player player)
    {
        listening.GetValue(player, _ => player.Every(LookEverySeconds, () => FollowCalendar(player)));
        TellState(player);
        PayDueChests(player);
    }

    [On]
    void TurnDay(DayTurned day)
    {
        // The calendar may have been moved, and a client's clock goes by the last state.
        if (IsListening(day.Player) && day.Player.State<Standing>().Tier > 0) TellState(day.Player);
        FollowCalendar(day.Player);
    }

    void FollowCalendar(Player player)
    {
        if (IsListening(player)) PayDueChests(player);
        if (player.Properties.Find<int>(Mark) != TierOf(player)) TellOfChange(player);
    }

    [On]
    void CountPasses(Dealt deal)
    {
        if (World.FindPlayer(deal.Character.Id) is not { } player || !IsListening(player)) return;
        if (PassesIn(deal.Before) != PassesIn(player.Belongings)) TellState(player);
    }

    bool IsListening(Player player) => listening.TryGetValue(player, out _);

    void TellState(Player player)
    {
        var mine = player.State<Standing>();
        var passes = PassesIn(player.Belongings);
        player.Tell("qelPatron.state", new(Data.Values("allowances"))
        {
            ["tier"] = mine.Tier, ["enabled"] = 1, ["welcomeTaken"] = Flag(mine.WasWelcomed),
            ["chestsPaid"] = mine.ChestsPaid, ["monthsTotal"] = mine.Months,
            ["days"] = DaysOfAPass, ["chestDays"] = DaysBetweenChests, ["graceDays"] = DaysOfGrace,
            ["passVip"] = PassOf(1).Id, ["passVvip"] = PassOf(HighestTier).Id, ["heldVip"] = passes.Vip, ["heldVvip"] = passes.Vvip,
            ["nowMs"] = Ms(Clock.Calendar), ["startedMs"] = Ms(mine.Since), ["expireMs"] = Ms(mine.Until),
            ["graceMs"] = Ms(mine.Until.AddDays(DaysOfGrace)), ["nextChestMs"] = mine.NextChest < mine.Until ? Ms(mine.NextChest) : 0,
        });
    }

    static long Ms(DateTime moment) => Math.Max(0, (long)(moment - DateTime.UnixEpoch).TotalMilliseconds);

    /// <summary>Makes the player a patron, without a pass and without the chests that come with one.</summary>
    [Practice("patron")]
    void Grant(Player player, int tier, int days = 30)
    {
        var mine = player.State<Standing>();
        var now = Clock.Calendar;
        mine.Tier = Math.Clamp(tier, 0, HighestTier);
        mine.Since = now;
        mine.Until = now.AddDays(Math.Clamp(days, 0, LongestGrant));
        mine.NextChest = mine.Tier > 0 ? now.AddDays(DaysBetweenChests) : DateTime.MaxValue;
        TellOfChange(player);
    }

    void TellOfChange(Player player)
    {
        WearMark(player);
        TellStanding(player);
        TellState(player);
        World.Get<Stalls>().TellTerms(player);
    }
}
