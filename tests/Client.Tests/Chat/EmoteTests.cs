/*
 * Plays the sitting pose, the emote ring and the gesture clips in a running game and checks when
 * they hold the player in place and when they let him go. Each test runs inside Visit.ToTheWorld,
 * acts by key, click or event, waits for the answer, and then reads the sit state, the distance
 * that half a second of walking covers, or both. The gesture tests also ask the local clip driver
 * whether a one-shot clip is still running.
 */
using Qel;
using Selvane;

namespace Tests.Talk;

public class EmoteTests
{
    static int SitState(Visit visit) => QelSafeClient.Stat(visit.Player, "sitState");

    /// <summary>
    /// Half a second of W gives two outcomes that are far apart: less than 0.05 means the feet are
    /// held, more than 1 that they are free.
    /// </summary>
    static async Task<float> Walk(Visit visit)
    {
        var start = visit.Player.Position;
        await visit.Game.Hold(Key.W, 0.5);
        return (visit.Player.Position - start).Flat.Length;
    }

    [Fact]
    public void Who_sits_stays_until_the_key_or_a_cast_raises_them() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Game.Press(Key.X);
        await visit.Answered();
        Assert.Equal(1, SitState(visit));
        Assert.True(await Walk(visit) < 0.05f);

        // The cast is only announced, by a local event with the player's own id, so rising must
        // not depend on a real ability.
        SelvaneEventSystem.DispatchEvent("CASTING_STARTED", "0.5", $"{new OID(visit.Player.Oid)}", "1");
        await visit.Answered();
        await visit.Game.Seconds(1.1);
        Assert.Equal(0, SitState(visit));
        Assert.True(await Walk(visit) > 1);
    });

    [Fact]
    public void Nobody_is_left_seated_by_a_change_of_scene() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Game.Press(Key.X);
        await visit.GoTo("Qel_Vedid");
        await visit.Game.Seconds(1.1);
        await visit.Answered();
        Assert.Equal(0, SitState(visit));
        Assert.True(await Walk(visit) > 1);
    });

    [Fact]
    public void Who_was_slain_while_sitting_walks_after_rising() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Game.Press(Key.X);
        // Death comes between sitting down and rising, and the pose from before must not hold the
        // feet once the realm has raised the guest.
        await visit.Try("die");
        visit.InRealm(world => world.Get<Realm.Combat>().Raise(visit.Guest));
        await visit.Answered();
        await visit.Game.Seconds(1.1);
        Assert.True(await Walk(visit) > 1);
    });

    /// <summary>
    /// Offsets count from the centre at (1000, 800). Straight up, 90 is too short and 200 is
    /// enough; (90, -200) is about 24 degrees off and still hits the wedge, while (150, -150), at
    /// 45 degrees, misses it.
    /// </summary>
    [Theory]
    [InlineData(0, -90, false)]
    [InlineData(0, -200, true)]
    [InlineData(90, -200, true)]
    [InlineData(150, -150, false)]
    public void The_ring_plays_the_wedge_on_which_it_is_let_go(float right, float down, bool sits) => Visit.ToTheWorld(async visit =>
    {
        QelEmoteWindow.OpenRing(new(1000, 800));
        QelEmoteWindow.FeedRingPointer(new(1000 + right, 800 + down));
        QelEmoteWindow.CloseRing(commit: true);
        await visit.Answered();
        Assert.Equal(sits ? 1 : 0, SitState(visit));
    });

    [Fact]
    public void A_gesture_refuses_the_next_until_its_clip_is_over() => Visit.ToTheWorld(async visit =>
    {
        var driver = SelvaneClipMixerDriver.LocalPlayer!;
        await visit.Game.Press(Key.C);
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Emotes.Need("em_r_3"));
        var status = visit.Emotes.Need<Label>("em_s_2");
        Assert.Equal("Wait for the emote to finish", status.Text);
        // The clip must first be seen running; the return of the status line to its usual text
        // then marks its end.
        await visit.Game.Until(() => driver.OneShot?.Name == "Dance");
        await visit.Game.Until(() => status.Text == "A courtesy, and a challenge.");
        Assert.Equal((false, true), (driver.InOneShot, visit.Player.CanBeRotated));
    });

    [Fact]
    public void A_hit_cuts_a_gesture_short_and_sets_the_feet_free() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOwn(("health-max", 100), ("health", 90));
        await visit.Game.Press(Key.C);
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Emotes.Need("em_r_3"));
        await visit.Answered();
        Assert.True(await Walk(visit) < 0.05f);
        // Health falls from 90 to 60 by a mere change of the stat, and that drop alone has to
        // count as the hit.
        await visit.SetOwn(("health", 60));
        await visit.Game.Seconds(0.2);
        Assert.False(SelvaneClipMixerDriver.LocalPlayer!.InOneShot);
        Assert.True(await Walk(visit) > 1);
    });
}
