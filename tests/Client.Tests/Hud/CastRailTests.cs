/*
 * Exercises the cast rail and the duel banner in a visited world. Casts reach the rail in two
 * ways: as events from the realm or the event system, and directly through QelCastRail.StartCast,
 * which returns a token. QelCastRail keeps its state in statics, so the tests read IsCasting there
 * and the wording from the labels of visit.Rail. Most waits bracket a delay, such as how long a
 * broken cast stays visible.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class CastRailTests
{
    const int FireBolt = 8004;

    static string Text(Visit visit, string name) => visit.Rail.Need<Label>(name).Text;

    [Fact]
    public void Only_the_players_own_long_casts_are_shown() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        // A cast of 1400 is too short for the rail, though it is the player's own. The event after
        // it does not carry the player's id and must be ignored as well.
        await visit.Strike("CastingStarted", visit.Player, 1400, FireBolt);
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, "5", "abc", $"{FireBolt}");
        await visit.Game.Frames(2);
        Assert.False(QelCastRail.IsCasting);

        await visit.Strike("CastingStarted", visit.Player, 60_000, FireBolt);
        Assert.Equal(("CASTING", "Fire Bolt"), (Text(visit, "cast_verb"), Text(visit, "cast_name")));
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_CANCELLED);
        await visit.Game.Frames(2);
        // A broken cast stays up for a moment so that its verb can be read: IsCasting is still
        // true here although nothing is being channelled, and it turns false within 0.7 s.
        Assert.Equal(("INTERRUPTED", true, false), (Text(visit, "cast_verb"), QelCastRail.IsCasting, QelCastRail.IsChanneling));
        await visit.Game.Seconds(0.7);
        Assert.False(QelCastRail.IsCasting);
    });

    [Fact]
    public void A_recall_outlasts_other_casts_and_says_why_it_was_broken() => Visit.ToTheWorld(async visit =>
    {
        // Listening has to begin before the recall is broken, or the message would go by
        // unrecorded. The reason must arrive twice, in the note on the rail and as an error
        // message.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Until(() => visit.Hud.IsShown);
        await visit.Try("recall");
        await visit.Strike("CastingStarted", visit.Player, 2000, FireBolt);
        Assert.Equal(("RETURNING", "to Zurorud"), (Text(visit, "cast_verb"), Text(visit, "cast_name")));
        await visit.Try("hit");
        await visit.Game.Until(() => Text(visit, "cast_verb") == "INTERRUPTED");
        Assert.Equal("Recall interrupted — you were hit.", Text(visit, "cast_note"));
        Assert.Contains(visit.Told(EVENTS.ERROR_MESSAGE), told => told[0] == "Recall interrupted — you were hit.");
    });

    [Fact]
    public void A_cast_that_was_handed_in_belongs_to_its_token() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        var struck = -1;
        var cancelled = false;
        var stale = QelCastRail.StartCast(new() { seconds = 5 });
        // This cast brings its own progress, so running past its 0.1 s does not finish it. Its
        // secondsLeft throws on purpose: a failing callback must not take the rail down. The
        // second StartCast also makes the first token stale, and ending that one must leave this
        // cast alone.
        var token = QelCastRail.StartCast(new()
        {
            seconds = 0.1f, progress = () => 1, secondsLeft = () => throw new InvalidOperationException("gone"),
            glints = [new(0.2f, 0.1f), new(0.7f, 0.1f)], liveGlint = () => 1, strike = glint => struck = glint, cancel = () => cancelled = true,
        });
        QelCastRail.EndCast(stale, completed: false);
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Rail.Need("cast_strike"));
        await visit.Game.Click(visit.Rail.Need("cast_x"));
        // The strike receives the index from liveGlint, here 1. The cross merely calls cancel; the
        // cast stays with its token until its owner ends it.
        Assert.Equal((true, 1, true), (QelCastRail.Owns(token), struck, cancelled));

        // Without a progress callback the rail goes by seconds alone: done after 0.1 s, and gone
        // shortly afterwards.
        QelCastRail.StartCast(new() { seconds = 0.1f });
        await visit.Game.Seconds(0.2);
        Assert.True(visit.Rail.Need("cast_bar").Classes.Has("cast--done"));
        await visit.Game.Seconds(0.3);
        Assert.False(QelCastRail.IsCasting);
    });

    /// <summary>
    /// A challenger is remembered for a while after the challenge ends: 1 s later the name is still
    /// used, 11 s later it is not. A duel that has been fought uses it up, so the next one has no
    /// name.
    /// </summary>
    [Theory]
    [InlineData(1, false, "Bo")]
    [InlineData(11, false, "")]
    [InlineData(1, true, "")]
    public void A_challenger_is_named_only_in_the_duel_that_follows(double wait, bool hasFought, string opponent) => Visit.ToTheWorld(async visit =>
    {
        await visit.BeTold("Duel_Challenge", new() { ["challenger"] = "Bo" });
        await visit.BeTold("Duel_Challenge_End", []);
        await visit.Game.Seconds(wait);
        if (hasFought)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.TimerStart, "30");
            SelvaneEventSystem.DispatchEvent(EVENTS.TimerStop);
        }
        SelvaneEventSystem.DispatchEvent(EVENTS.TimerStart, "65");
        await visit.Game.Frames(2);
        Assert.Equal(("DUEL", opponent, "1:05"), (Text(visit, "duel_tag"), Text(visit, "duel_who"), Text(visit, "duel_clock")));
    });
}
