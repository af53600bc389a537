/*
 * Checks how CombatImpactSync holds feedback back until a blow or arrow lands, or until its time
 * limit runs out. Hold starts a game without a screen and gives the test an empty list, to which
 * the deferred actions add their names, so the list records what ran and in which order.
 */
using Qel;

namespace Tests.Mobs;

public class ImpactSyncTests
{
    static void Hold(Func<Game, List<string>, Task> body) => Play(async game =>
    {
        await game.Frames();
        await body(game, []);
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    [Fact]
    public void A_landing_swing_releases_only_plain_feedback_in_order_whatever_fails() => Hold(async (game, shown) =>
    {
        CombatImpactSync.Defer(() => shown.Add("first"), 9);
        CombatImpactSync.DeferShot(() => shown.Add("shot"), 1, 7);
        CombatImpactSync.Defer(() => throw new InvalidOperationException("broken"), 9);
        // The condition means "keep waiting". It stays true until the shot, let go by its limit of
        // 1 s, becomes the third entry, and so "until" comes last.
        CombatImpactSync.DeferUntil(() => shown.Add("until"), () => shown.Count < 3, 9, 0);
        CombatImpactSync.Defer(() => shown.Add("second"), 9);
        game.Expect("[CombatImpactSync] feedback threw");
        CombatImpactSync.Release();
        Assert.Equal(["first", "second"], shown);
        // The shot tied to 7 is still pending after Release, so that death stays held.
        Assert.Equal((true, false), (CombatImpactSync.HoldsDeath(7), CombatImpactSync.HoldsDeath(0)));
        await game.Seconds(1.2);
        Assert.Equal(["first", "second", "shot", "until"], shown);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hit_waits_for_its_arrow_whichever_is_known_first(bool isArrowFirst) => Hold(async (game, shown) =>
    {
        var arrow = isArrowFirst ? CombatImpactSync.ShotFired() : null;
        CombatImpactSync.DeferShot(() => shown.Add("hit"), 0.5f, 7);
        // Fires only if no arrow was fired above, so there is one arrow in either order.
        arrow ??= CombatImpactSync.ShotFired();
        await game.Seconds(3);
        Assert.Empty(shown);
        CombatImpactSync.ShotLanded(arrow);
        await game.Frames(2);
        Assert.Single(shown);
    });

    [Theory]
    [InlineData(0.2, 1)]
    [InlineData(0.5, 0)]
    public void An_arrow_that_has_landed_can_be_claimed_only_for_a_moment(double since, int hits) => Hold(async (game, shown) =>
    {
        CombatImpactSync.ShotLanded(CombatImpactSync.ShotFired());
        await game.Seconds(since);
        // After 0.2 s the hit claims the landed arrow and shows at once. After 0.5 s it finds none
        // and goes on waiting, so two frames later nothing has run.
        CombatImpactSync.DeferShot(() => shown.Add("hit"), 1, 7);
        await game.Frames(2);
        Assert.Equal(hits, shown.Count);
    });
}
