/*
 * Serves the guild's page: it tells how the guild's run fares, launches one, and lets the master
 * say which ranks may launch. DescribeExpedition builds the news both for one asker and for all
 * members online. Launch and SetLaunchRank answer through the tracked requests, and go on to open
 * a run or spread the news only when that returns true. Week, opening days and the check for a run
 * under way come from the same methods that the halls' gate uses, so both ways in share one set of
 * attempts.
 */
using System.Globalization;

namespace Realm;

// The same halls and the same week for the guild's own page: its master sends members down, and all watch how they fare.
public sealed partial class Dungeons
{
    const string ExpeditionNews = "guildDungeonV1";

    readonly TrackedRequests expeditions;

    /// <summary>
    /// The first hall for guilds is meant, and callers count on there being one.
    /// </summary>
    Hall GuildHall => Array.Find(halls, static hall => hall.IsForGuilds)!;

    /// <summary>Whether a guild has passed enough exams. Without them it gets in by the halls' own gate only.</summary>
    bool IsPrepared(Guild guild) => guild.Exams >= GuildRules.Int("exams for an expedition");

    [Request(Guilds.Command, Guilds.Verb, "dungeonStatus")]
    void TellExpedition(Player player)
    {
        if (Guilds.GuildOf(player) is { } guild) player.Tell(ExpeditionNews, DescribeExpedition(guild));
    }

    void ShowExpedition(Guild guild)
    {
        var news = DescribeExpedition(guild);
        foreach (var member in Guilds.Online(guild)) member.Tell(ExpeditionNews, news);
    }

    Properties DescribeExpedition(Guild guild)
    {
        var week = WeekOf(guild);
        var run = runs.FindLast(run => run.Guild == guild);
        // A cleared run still counts as on for as long as it is listed, so the page can show
        // "CLEARED". One that ended otherwise reads as idle or locked again.
        var isOn = run is { IsOver: false } or { State: Run.Stage.Cleared };
        // "weeklyUsed" is set by a clear and also by the last attempt being spent. "resetInSec"
        // runs to the midnight that begins next Monday.
        var news = new Properties
        {
            ["state"] = !isOn ? IsPrepared(guild) ? "IDLE" : "LOCKED" : run!.IsOver ? "CLEARED" : "RUNNING",
            ["weeklyUsed"] = Flag(IsSpent(week)), ["difficulty"] = GuildRules.Text("difficulty"), ["hardUnlocked"] = Flag(guild.HasSwiftVictory),
            ["resetInSec"] = (long)(RealmClock.MondayOf(Clock.Today).AddDays(7).ToDateTime(default) - Clock.Calendar).TotalSeconds,
            ["elapsedSec"] = isOn ? run!.SecondsTaken(Clock.Now) : 0L, ["numIn"] = 0, ["numLaunchRanks"] = guild.LaunchRanks.Count,
        };
        foreach (var (place, rank) in guild.LaunchRanks.Order().Index()) news[$"launchRank{place}"] = rank;
        if (!isOn) return news;

        var within = run!.Seats.FindAll(run.Holds);
        news["numIn"] = within.Count;
        foreach (var (place, seat) in within.Index()) news[$"in{place}Oid"] = seat.Character.Id;
        // The total comes from the hall's plan and the rest from the run's living forces: 12
        // planned and 5 left make 7 killed.
        var total = run.Hall.Forces.Length;
        var left = run.Forces.Count;
        news["trashTotal"] = total;
        news["trashKilled"] = total - left;
        news["trashRemaining"] = left;
        // Until the last of the forces has fallen there is no boss at all, which the page sees as
        // locked.
        news["bossState"] = run.Boss is null ? "LOCKED" : run.IsBossDead ? "DEFEATED" : "ACTIVE";
        news["runState"] = $"{run.State}".ToUpperInvariant();
        news["timeRemaining"] = Math.Max(0, (run.EndsAt - Clock.Now) / 1000);
        return news;
    }

    /// <summary>"uuid|member,member". They stand where they are named, and whoever sends them need not go along.</summary>
    [Request(Guilds.Command, Guilds.Verb, "dungeonLaunch")]
    void Launch(Player player, Properties request)
    {
        // Filled while the request is being answered, and needed afterwards to open the run.
        List<Character> seats = [];
        var starts = expeditions.Answer(player, request, fields =>
        {
            seats = MembersNamed(fields.ElementAtOrDefault(0) ?? "");
            // The pattern with two parts matches only an objection that is there; null goes on to
            // "LAUNCHED".
            return ObjectionToLaunch(player, seats) is var (key, names)
                ? new(TrackedRequests.Reject(key)) { ["badNames"] = names }
                : new() { ["outcome"] = "LAUNCHED", ["rejectKey"] = "", ["badNames"] = "" };
        });
        if (!starts) return;
        foreach (var member in Guilds.Online(Guilds.GuildOf(player)!)) member.Report("general_event", "GuildDungeonLaunched");
        Open(GuildHall, GuildHall.Tiers[0], player, seats);
    }

    (string Key, string Names)? ObjectionToLaunch(Player player, List<Character> seats)
    {
        // Members whose rank may not launch pass over this, and are told about their rank by the
        // next check instead.
        if (Guilds.GuildOf(player) is { } guild && guild.MayLaunch(player) && !IsPrepared(guild)) return ("GuildDungeonTierLocked", "");
        // Turns the gate's reasons into the page's keys. Those not named here, such as "NotGuild",
        // count as a bad roster.
        if (ObjectionOfTheGuild(player, seats) is { } ofTheGuild)
            return (ofTheGuild.Reason switch
            {
                "NoGuild" or "Rank" => "GuildDungeonNotLeader",
                "Closed" => "GuildDungeonNotSaturday",
                "Cleared" or "NoAttempts" => "GuildDungeonWeeklyUsed",
                "Busy" => "GuildDungeonRunActive",
                _ => "GuildDungeonRosterInvalid",
            }, "");
        if (seats.Count < GuildRules.Int("least members") || seats.Count > GuildHall.Seats) return ("GuildDungeonRosterInvalid", "");
        // Offline members must be looked for first, because the check for busy ones passes over
        // whoever is not in the world.
        if (Against("", seats, seat => World.FindPlayer(seat.Id) is null) is { } offline) return ("GuildDungeonMemberOffline", offline.Names);
        return Against("", seats, seat => World.FindPlayer(seat.Id) is { } member && (IsInRun(member) || IsAtWar(member))) is { } busy
            ? ("GuildDungeonMemberBusy", busy.Names)
            : null;
    }

    /// <summary>"uuid|rank|1" lets a rank launch, "…|0" no longer.</summary>
    [Request(Guilds.Command, Guilds.Verb, "dungeonSetLaunchRank")]
    void SetLaunchRank(Player player, Properties request)
    {
        var isSet = expeditions.Answer(player, request, fields =>
        {
            // Only the member of rank 0 may do this. As ranks below 1 are refused next, rank 0
            // itself can be neither added nor removed.
            if (Guilds.GuildOf(player) is not { } guild || guild.Members[player.Id] != 0) return TrackedRequests.Reject("GuildDungeonNotLeader");
            if (fields is not [var text, var grants]
                || !int.TryParse(text, CultureInfo.InvariantCulture, out var rank) || rank < 1 || rank > guild.LowestRank)
                return TrackedRequests.Reject("GuildDungeonFailed");
            // Anything but "1" takes the right away. The discard is there because a conditional
            // expression cannot stand as a statement.
            _ = grants == "1" ? guild.LaunchRanks.Add(rank) : guild.LaunchRanks.Remove(rank);
            return new() { ["outcome"] = "RANK_SET", ["rejectKey"] = "", ["badNames"] = "" };
        });
        if (isSet) ShowExpedition(Guilds.GuildOf(player)!);
    }

    /// <summary>A fast clear is remembered for good.</summary>
    void Celebrate(Run run, Guild guild)
    {
        var seconds = run.SecondsTaken(Clock.Now);
        // Must be read before the flag is set below, or no clear would count as the first. With a
        // limit of 20 minutes, 1200 seconds still count and 1201 do not.
        var isFirst = seconds <= 60 * GuildRules.Int("minutes of a swift victory") && !guild.HasSwiftVictory;
        guild.HasSwiftVictory |= isFirst;
        // Minutes run on past the hour: 754 seconds read 12:34, and 4500 read 75:00.
        var time = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00}:{seconds % 60:00}");
        foreach (var member in Guilds.Online(guild)) member.Report("general_event", "GuildDungeonCleared", isFirst ? 1 : 0, time);
    }

    [Practice("guild week")]
    void RenewWeek(Player player)
    {
        var guild = Guilds.GuildOf(player) ?? throw new Refusal("You are in no ashram.");
        // Attempts and clear go together; WeekOf makes an empty week as soon as the news below
        // asks for it.
        World.State<Weeks>().Guilds.Remove(guild.Id);
        ShowExpedition(guild);
    }
}
