/*
 * Checks the dailies without a realm: the rules of the offline source, the short forms of amounts
 * and the adding up of rewards.
 */
using Qel;

namespace Tests.Dailies;

public class OfflineDailiesTests
{
    [Fact]
    public void The_offline_source_keeps_the_rules()
    {
        // The handlers are attached before the first request because the source answers within the
        // call itself. Each fresh snapshot replaces the last, so the final checks see the newest
        // state.
        var source = new QelDailiesMockSource();
        List<string> answers = [];
        DailiesSnapshot? snapshot = null;
        source.OnSnapshot += fresh => snapshot = fresh;
        source.OnResult += result => answers.Add($"{result.reason} {result.slot}");
        source.OnSpinResult += result => answers.Add(result.reason);
        source.RequestSnapshot();
        Assert.Equal(6, snapshot!.badgeCount);

        foreach (var slot in (int[])[0, 0, 1, 7]) source.ClaimMission(slot);
        foreach (var slot in (int[])[10, 1, 3]) source.Reroll(slot);
        source.ClaimChest(20);
        source.ClaimCalendar();
        source.ClaimCalendar();
        // Checked before the spins, so that no prize can change the sum: 1,282,500.
        Assert.Equal(1_284_500 + 8000 - 10_000, source.Wallet(1));
        // The free spin works once, and paid spins succeed three times before the items run out.
        foreach (var paid in (bool[])[false, false, true, true, true, true]) source.Spin(paid);
        Assert.Equal(
        [
            "Ok 0", "AlreadyClaimed 0", "NotComplete 1", "BadSlot 7", "BadSlot 10", "Ok 1", "AlreadyRerolled 3", "NotComplete 20",
            "Ok 12", "NotToday 13", "Ok", "AlreadyClaimed", "Ok", "Ok", "Ok", "NoSpinItem",
        ], answers);
        Assert.Equal((13, "Ore and Ember", 3), (snapshot.weekPoints, snapshot.daily[1].name, snapshot.badgeCount));
    }

    /// <summary>
    /// The ledger rounds 9,999 to 10K where the dailies write it out, and stays with millions where
    /// they go on to billions.
    /// </summary>
    [Theory]
    [InlineData(9999, "9,999", "10K")]
    [InlineData(12_345, "12.3K", "12.3K")]
    [InlineData(2_000_000_000, "2B", "2000M")]
    public void Dailies_and_ledger_shorten_amounts_each_in_its_own_way(long amount, string inDailies, string inLedger) =>
        Assert.Equal((inDailies, inLedger), (DailiesWording.Short(amount), QelLedgerWindow.Short(amount)));

    /// <summary>
    /// Currencies come first, then experience (10 + 20), then items (2 + 3). The sum for currency 1
    /// stops at the largest long, and item 8 with a count of 0 drops out.
    /// </summary>
    [Fact]
    public void Rewards_add_up_in_their_order_and_do_not_overflow() => Assert.Equal(
        [new(1, long.MaxValue), new(13, 2), new(4, 7), new(Exp: 30), new(Item: 9, Count: 5)],
        DailyReward.Sum([new(4, 7, 10, 9, 2), new(13, 2, 20, 9, 3), new(1, long.MaxValue), new(1, 5, 0, 8, 0)]));
}
