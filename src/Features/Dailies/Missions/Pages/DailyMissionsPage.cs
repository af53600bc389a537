/*
 * Paints the missions page from a snapshot: daily and weekly rows, the summed rewards that are
 * ready, and the button that claims them together. Claims go through the MissionClaims that the
 * page shares with both row lists, so its queue and its awaited requests decide what can be
 * pressed.
 */
namespace Qel;

/// <summary>The missions of the day and of the week, and what is ready to be claimed of them.</summary>
sealed class DailyMissionsPage : DailiesPage
{
    readonly MissionClaims claims;
    readonly MissionRows dailyRows, weeklyRows;
    readonly RewardSlots readySlots;

    public DailyMissionsPage(Wiring wiring, Element root, DailiesDesk desk, MissionClaims claims, Action<Element, DailyReward> describe)
        : base(root, "missions", desk)
    {
        this.claims = claims;
        dailyRows = new(Parts["dl_daily_rows"], desk, claims, describe, daily: true);
        weeklyRows = new(Parts["dl_weekly_rows"], desk, claims, describe, daily: false);
        readySlots = new(Parts["dl_ready_slots"], Source, large: false, describe);
        wiring.Tap(Parts["dl_claim_all"], claims.ClaimAll);
        QelDragScroll.Enable(Parts.Get<ScrollView>("dl_missions_scroll"));
        QelScrollFade.Attach(Parts.Get<ScrollView>("dl_missions_scroll"));
    }

    public override string Subtitle => "TODAY'S MISSIONS";
    public override string Ground => "zurorud";

    public override bool IsOn(DailiesSnapshot snapshot) => snapshot.missionsOn;

    /// <summary>
    /// Claimable missions take precedence in the line. Only when none is left does it count the
    /// daily ones that are claimed or complete, such as "3 of 5 done today".
    /// </summary>
    public override (int Waiting, string Line) Standing(DailiesSnapshot snapshot) => MissionClaims.Ready(snapshot).Count() switch
    {
        0 => (0, $"{snapshot.daily.Count(static mission => mission.claimed || mission.Complete)} of {snapshot.daily.Count} done today"),
        1 => (1, "1 reward to claim"),
        var ready => (ready, $"{ready} rewards to claim"),
    };

    protected override void Paint(DailiesSnapshot snapshot)
    {
        Parts.Show("dl_missions_hint", snapshot.daily.Count == 0);
        Parts.Show("dl_daily_head", snapshot.daily.Count > 0);
        Parts.Show("dl_weekly_head", snapshot.weekly.Count > 0);
        dailyRows.Show(snapshot.daily);
        weeklyRows.Show(snapshot.weekly);

        // Ready is a lazy query, so it is run once here for the count, the sum and the button.
        var ready = MissionClaims.Ready(snapshot).ToArray();
        Parts.Set("dl_missions_ready", ready.Length switch { 0 => "No rewards ready", 1 => "1 reward ready", var n => $"{n} rewards ready" });
        readySlots.Show(DailyReward.Sum(ready.Select(DailyReward.Of)));
        // The caption counts all that is ready, while the button also needs an empty queue and at
        // least one mission that may be claimed now. Three ready on a locked desk read "CLAIM ALL
        // · 3" but cannot be pressed.
        Offer("dl_claim_all", ready.Length == 0 ? "CLAIM ALL" : $"CLAIM ALL · {ready.Length}", !claims.IsClaimingAll && ready.Any(claims.MayClaim));
    }
}
