using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The rules of the guild's weekly dungeon: who may start it, and when; and the words for that in all its windows.</summary>
public static class GuildExpedition
{
    const int Maharaja = 0;

    static SelvaneGuildMember? Me => SelvaneGuild.Instance?.GetGuildMemberByOid(OID.fromLong(QelSafeClient.PlayerOid));

    public static bool IsLeader => Me?.rank == Maharaja;

    /// <summary>The Maharaja, and whatever ranks he has named.</summary>
    public static bool CanLaunch => IsLeader || Me is { } me && QelGuildNet.Instance?.Dungeon.launchRanks.Contains(me.rank) == true;

    /// <summary>Members are within, or have just come through.</summary>
    public static bool IsUnderWay(QelDungeonState dungeon) => dungeon.state is "RUNNING" or "CLEARED";

    /// <summary>Whether this week's run is still to be had, by whomever.</summary>
    public static bool IsOpen(QelDungeonState dungeon) =>
        dungeon is { valid: true, weeklyUsed: false, state: not "LOCKED" } && !IsUnderWay(dungeon);

    /// <summary>"1d 4h", "4h 12m" or "12m".</summary>
    public static string TimeToReset(QelDungeonState dungeon)
    {
        var left = TimeSpan.FromSeconds(Math.Clamp(dungeon.resetInSec - SecondsSince(dungeon), 0, int.MaxValue));
        return left.Days > 0 ? Say($"{left.Days}d {left.Hours}h") : left.Hours > 0 ? Say($"{left.Hours}h {left.Minutes}m") : Say($"{left.Minutes}m");
    }

    public static string WeeklyText(QelDungeonState dungeon) =>
        (dungeon.weeklyUsed ? "Weekly attempts complete" : "Saturday expedition window") + $"  ·  resets in {TimeToReset(dungeon)}";

    /// <summary>How long the run has lasted. The clock stands once the dungeon is cleared.</summary>
    public static string RunText(QelDungeonState dungeon)
    {
        var seconds = dungeon.elapsedSec + (dungeon.state == "RUNNING" ? SecondsSince(dungeon) : 0);
        return $"{ClockText.Minutes(seconds)}  ·  {dungeon.difficulty}{(dungeon.hardUnlocked ? "  ·  Swift Victory eligible ≤25:00" : "")}";
    }

    /// <param name="bad">The names that came with the refusal.</param>
    public static string RejectText(string key, string bad) => key switch
    {
        "GuildDungeonWeeklyUsed" => "This week's guild attempts are already used.",
        "GuildDungeonTierLocked" => "The dungeon unlocks when the ashram passes Exam 4.",
        "GuildDungeonMemberOffline" => $"Some selected members went offline: {bad}",
        "GuildDungeonRunActive" => "An expedition is already in progress.",
        "GuildDungeonNotSaturday" => "Guild expeditions open on Saturday.",
        "GuildDungeonRosterInvalid" => "Review the expedition lineup and try again.",
        "GuildDungeonNotLeader" => "You do not have permission to start the Weekly Guild Dungeon.",
        "GuildDungeonMemberBusy" => $"Some selected members are already in a run: {bad}",
        _ => "The dungeon could not launch.",
    };

    static long SecondsSince(QelDungeonState dungeon) => (long)(Clock.UnscaledTime - dungeon.receivedAt);

    static string Say(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
