/*
 * Holds the rules of the guilds' week: when the gates are open, who may launch, and how many
 * attempts are left. ObjectionOfTheGuild applies them before a start, DescribeWeek shows them to a
 * player, and SettleWeek writes the outcome of a run back. The weeks are saved by guild id, made
 * by WeekOf when first needed, and all cleared when a new week begins. CallTheRoll stands apart:
 * it tells the guild who is ready and has willing companions get ready too.
 */
using System.Globalization;

namespace Realm;

// The halls of the guilds: open on some days, with a few attempts at one clear a week.
public sealed partial class Dungeons
{
    const string GuildReadyNews = "qelDungeon.gready";
    const double SecondsToGetReady = 2;

    sealed record Week
    {
        public int Attempts { get; set; }
        public DateTime? ClearedAt { get; set; }
    }

    /// <summary>By the guilds' ids.</summary>
    [Saved("guild halls")]
    sealed record Weeks
    {
        public Dictionary<int, Week> Guilds { get; init; } = [];
    }

    Guilds Guilds => World.Get<Guilds>();
    Definition GuildRules => Data.Part("guilds");

    Week WeekOf(Guild guild)
    {
        var weeks = World.State<Weeks>().Guilds;
        // A new week is stored before it is returned, so that changes a caller makes to it are
        // kept. Merely reading a guild's week therefore adds an entry.
        return weeks.GetValueOrDefault(guild.Id) ?? (weeks[guild.Id] = new());
    }

    [On]
    void RenewWeeks(DayBegan day)
    {
        if (day.Week) World.State<Weeks>().Guilds.Clear();
    }

    /// <summary>
    /// The data must name days in English, as DayOfWeek writes them, with the same capitals.
    /// </summary>
    bool IsOpenOn(DateTime day) => GuildRules.Texts("open on").Contains(day.DayOfWeek.ToString());

    /// <summary>Monday is 1.</summary>
    static int NumberOfDay(string day) => ((int)Enum.Parse<DayOfWeek>(day) + 6) % 7 + 1;

    /// <summary>Whether gates are open and attempts left is another matter.</summary>
    bool MayLaunch(Player player) => Guilds.GuildOf(player) is { } guild && (guild.MayLaunch(player) || IsGameMaster(player));

    /// <summary>The next midnight at which the gates are so; 0 when they never are.</summary>
    long NextMidnight(bool open) => Enumerable.Range(1, 7).Select(days => Clock.Calendar.Date.AddDays(days))
        .Where(day => IsOpenOn(day) == open).Select(Stamp).FirstOrDefault();

    Properties DescribeWeek(Player player)
    {
        var isOpen = IsOpenOn(Clock.Calendar);
        // Only one of the two times is sent. With gates open on Saturdays alone, a Saturday gives
        // the midnight that begins Sunday, and any other day the one that begins Saturday. Days go
        // out as numbers, Sunday as 7. "launchRank" is the highest number among the ranks allowed,
        // or 0 without any or without a guild.
        var row = new Properties
        {
            ["open"] = isOpen, ["days"] = string.Join(',', GuildRules.Texts("open on").Select(NumberOfDay)),
            [isOpen ? "closesAt" : "nextOpenAt"] = NextMidnight(open: !isOpen),
            ["launchRank"] = Guilds.GuildOf(player)?.LaunchRanks.DefaultIfEmpty().Max() ?? 0, ["attemptsMax"] = GuildRules.Int("attempts"),
            ["weekKey"] = RealmClock.MondayOf(Clock.Today).DayNumber, ["canLaunch"] = MayLaunch(player),
        };
        // Players without a guild get the row without the entries below.
        if (Guilds.GuildOf(player) is not { } guild) return row;
        var week = WeekOf(guild);
        row["guildId"] = guild.Id;
        row["myRank"] = guild.Members[player.Id];
        row["attempts"] = week.Attempts;
        row["cleared"] = week.ClearedAt is not null;
        row["clearedAt"] = week.ClearedAt is { } moment ? Stamp(moment) : 0;
        return row;
    }

    /// <summary>The player always has the first seat.</summary>
    List<Character> ChosenBy(Player player, string ids) => [.. MembersNamed(ids).Prepend(player.Character).Distinct()];

    /// <summary>
    /// An id that cannot be read is looked up as 0, and OfType drops the lookups that found nobody.
    /// A bad id thus shortens the list and refuses nothing; a character named twice counts once.
    /// </summary>
    List<Character> MembersNamed(string ids) =>
    [
        .. ids.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(id => long.TryParse(id, CultureInfo.InvariantCulture, out var number) ? number : 0)
            .Select(World.Accounts.FindCharacter).OfType<Character>().Distinct(),
    ];

    bool IsSpent(Week week) => week.ClearedAt is not null || week.Attempts >= GuildRules.Int("attempts");

    /// <summary>
    /// The first reason found is given: the player's standing, then the day, the week, a run under
    /// way, and last the seats. Game masters pass the closed gates and the spent week, but a run
    /// under way stops them too.
    /// </summary>
    Objection? ObjectionOfTheGuild(Player player, IReadOnlyList<Character> seats)
    {
        if (Guilds.GuildOf(player) is not { } guild) return new("NoGuild");
        if (!MayLaunch(player)) return new("Rank");
        if (!IsOpenOn(Clock.Calendar) && !IsGameMaster(player)) return new("Closed");
        // A week that is both cleared and out of attempts is reported as cleared.
        if (IsSpent(WeekOf(guild)) && !IsGameMaster(player)) return new(WeekOf(guild).ClearedAt is null ? "NoAttempts" : "Cleared");
        if (runs.Find(run => run.Guild == guild && !run.IsOver) is { } underWay) return new("Busy", underWay.Leader.Name);
        return Against("NotGuild", seats, seat => !guild.Members.ContainsKey(seat.Id));
    }

    [Request(Ext, "verb", "gready")]
    void CallTheRoll(Player player)
    {
        // Tells who is ready at once; the companions who are willing follow two seconds later.
        TellGuildReady(player);
        if (Guilds.GuildOf(player) is not { } guild) return;
        foreach (var companion in Guilds.Online(guild).OfType<Companion>().Where(static one => one.Answers == Answers.Yes))
            companion.After(SecondsToGetReady, () => GetReady(companion));
    }

    void TellGuildReady(Player player)
    {
        if (Guilds.GuildOf(player) is not { } guild || Array.Find(halls, static hall => hall.IsForGuilds) is not { } hall) return;
        // The count and the numbered ids below use the same test and must agree. All members
        // online are told, ready or not.
        var news = new Properties { ["key"] = hall.Key, ["n"] = Guilds.Online(guild).Count(IsReady) };
        foreach (var (i, member) in Guilds.Online(guild).Where(IsReady).Index()) news[$"r{i}"] = member.Id;
        foreach (var member in Guilds.Online(guild)) member.Tell(GuildReadyNews, news);
    }

    /// <summary>An entry is spent at the start, and comes back when the party leaves.</summary>
    void SettleWeek(Run run)
    {
        // Runs without a guild and test runs leave the week alone.
        if (run is not { Guild: { } guild, IsTest: false }) return;
        var week = WeekOf(guild);
        // A clear closes the week and keeps its attempt spent. An abandoned run gives its attempt
        // back, so 2 becomes 1, but never goes below 0, as the week may have been renewed
        // meanwhile. Any other state changes nothing.
        if (run.State == Run.Stage.Cleared)
        {
            week.ClearedAt = Clock.Calendar;
            Celebrate(run, guild);
        }
        else if (run.State == Run.Stage.Abandoned) week.Attempts = Math.Max(0, week.Attempts - 1);
    }
}
