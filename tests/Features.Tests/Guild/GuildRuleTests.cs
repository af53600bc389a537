/*
 * Checks the guild rules that need no window: reading a typed count, adding up a price, wording
 * the expedition's times and keeping a lineup. The first two are plain calls, the time texts need
 * a running game for its clock, and the lineup needs a world with members who come and go.
 */
using Qel;
using Selvane;

namespace Tests.Guild;

public class GuildRuleTests
{
    /// <summary>
    /// Null means refused, while too much is cut to 999. That holds for 9999999999 as well, which
    /// no longer fits an int and must not be taken for unreadable.
    /// </summary>
    [Theory]
    [InlineData("5000", 999), InlineData(" 7 ", 7), InlineData("0", null), InlineData("-3", null), InlineData("", null),
        InlineData("9999999999", 999)]
    public void What_is_typed_is_held_within_what_can_be_bought(string typed, int? count) => Assert.Equal(count, GuildPurchase.CountIn(typed));

    /// <summary>
    /// 150 x 666 = 99,900 passes without a question and 150 x 999 = 149,850 does not. The last case
    /// would overflow, so the total stops at long.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(150, 666, 99_900, false), InlineData(150, 999, 149_850, true), InlineData(long.MaxValue / 2, 3, long.MaxValue, true)]
    public void A_large_total_has_to_be_confirmed_and_never_turns_over(long cost, int count, long total, bool isBig)
    {
        var purchase = new GuildPurchase(new(1, cost, 4), 1);
        Assert.Equal((total, isBig), (purchase.TotalOf(count), purchase.IsBig(count)));
    }

    /// <summary>
    /// Only the two largest units are shown, rounded down: 90,001 seconds are 1 day and 3,601
    /// seconds, hence 1d 1h. Less than nothing counts as 0m. The longest time is held to
    /// int.MaxValue seconds, which gives 24855d 3h.
    /// </summary>
    [Theory]
    [InlineData(90_001, false, "Saturday expedition window  ·  resets in 1d 1h"),
        InlineData(3660, true, "Weekly attempts complete  ·  resets in 1h 1m")]
    [InlineData(59, false, "Saturday expedition window  ·  resets in 0m"), InlineData(-9, false, "Saturday expedition window  ·  resets in 0m")]
    [InlineData(long.MaxValue, true, "Weekly attempts complete  ·  resets in 24855d 3h")]
    public void The_week_counts_down(long left, bool isUsed, string text) => Game.Play(_ =>
    {
        Assert.Equal(text, GuildExpedition.WeeklyText(new() { resetInSec = left, weeklyUsed = isUsed, receivedAt = Clock.UnscaledTime }));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("RUNNING", true, "01:15  ·  MEDIUM  ·  Swift Victory eligible ≤25:00"), InlineData("CLEARED", false, "01:05  ·  MEDIUM")]
    public void The_runs_clock_stands_when_the_dungeon_is_cleared(string state, bool isSwift, string text) => Game.Play(_ =>
    {
        // The state arrived 10.6 seconds ago. While running, 65 + 10.6 = 75.6 is shown as 01:15;
        // once cleared, the 65 stand as received.
        Assert.Equal(text, GuildExpedition.RunText(
            new() { state = state, elapsedSec = 65, hardUnlocked = isSwift, receivedAt = Clock.UnscaledTime - 10.6 }));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_lineup_holds_online_members_in_their_order_and_loses_whoever_goes() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("guild rank 1");
        await visit.Game.Until(() => GuildLineup.OnlineMembers.Count() > 3);
        long Id(string name) => SelvaneGuild.Instance!.Members.First(member => member.name == name).oid.ToLong();
        var lineup = new GuildLineup();
        // Fara is toggled twice and so is out again, and Kiran is not taken up at all. The rest
        // keep the order in which they were picked.
        foreach (var name in (string[])["Fara", "Kiran", "Ana", "Belan", "Fara"]) lineup.Toggle(Id(name));
        Assert.Equal([Id("Ana"), Id("Belan")], lineup.Picked);
        Assert.Equal(["Ana", "Belan", "Ann"], lineup.Sorted().Take(3).Select(static member => member.name));

        await visit.Arrange("as Ana offline");
        await visit.Game.Until(() => !GuildLineup.IsOnline(Id("Ana")));
        lineup.DropAbsent();
        Assert.Equal([Id("Belan")], lineup.Picked);
        // Toggling everyone adds those who were missing but takes Belan out. Without him the
        // lineup is one short and with him it is enough, so this relies on how many members the
        // world has online.
        foreach (var member in GuildLineup.OnlineMembers.ToArray()) lineup.Toggle(member.oid.ToLong());
        Assert.Equal((false, false), (lineup.Picked.Contains(Id("Belan")), lineup.IsEnough));
        lineup.Toggle(Id("Belan"));
        Assert.Equal((Id("Belan"), true), (lineup.Picked[^1], lineup.IsEnough));

        Assert.False(GuildExpedition.CanLaunch);
        // Launching stays impossible until the dungeon's status has been asked for and has come
        // in.
        QelGuildNet.Ensure().RequestDungeonStatus();
        await visit.Game.Until(() => GuildExpedition.CanLaunch);
        await visit.Arrange("guild rank 2");
        await visit.Game.Until(() => !GuildExpedition.CanLaunch);
        Assert.False(GuildExpedition.IsLeader);
    }, new() { Inhabited = true });
}
