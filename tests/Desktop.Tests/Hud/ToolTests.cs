/*
 * Checks the wording of the karma countdown, then PK mode in a live world: switched on through the
 * button and its question, switched off by one click, and refused for karma or for level. Refusals
 * are read from the error messages, so Listen has to come before the action that provokes them.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class ToolTests
{
    /// <summary>
    /// Below zero there is no text, and 0 still reads as one minute. Long times go to the nearest
    /// hour: 149 minutes are 2.48 hours and read 2 H, 150 are 2.5 and read 3 H.
    /// </summary>
    [Theory]
    [InlineData(-1, "")]
    [InlineData(0, "1 M")]
    [InlineData(60, "1 H")]
    [InlineData(75, "1 H 15 M")]
    [InlineData(149, "2 H")]
    [InlineData(150, "3 H")]
    public void The_time_until_karma_clears_is_told_shortly(int minutes, string text) => Assert.Equal(text, QelPk.ClearText(minutes));

    [Fact]
    public void PK_mode_needs_a_held_yes_ends_at_once_and_is_refused_to_the_locked() => Visit.ToTheWorld(async visit =>
    {
        var button = visit.Hud.Need("hud_pk");
        await visit.Game.Until(() => visit.Hud.IsShown);
        Assert.False(button.Displayed);
        await visit.Try("level 20");
        await visit.Try("karma 0");
        await visit.Game.Until(() => button.IsShown);
        await visit.Game.Click(button);
        await visit.Game.Seconds(0.5);
        // The yes counts only when held, so the tap outlasts HoldSeconds by 0.2.
        await visit.Tap(visit.Above("ov_cnf_yes"), seconds: QelPk.HoldSeconds + 0.2);
        await visit.Game.Until(() => QelPk.On && button.Classes.Has("hud__btn--pkon"));
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(button);
        await visit.Game.Until(() => !QelPk.On);

        await visit.Try("karma 1800");
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Click(button);
        await visit.Game.Until(() => visit.HudText("hud_karma_text").EndsWith("1,800</color>  ·  LOCKED  ·  CLEARS IN 3 H", StringComparison.Ordinal));
        await visit.Answered();
        Assert.Equal([["Your Karma is too high to fight"]], visit.Told(EVENTS.ERROR_MESSAGE));
    });

    [Fact]
    public void A_refusal_of_PK_mode_is_told_and_ends_the_waiting() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("karma 0");
        visit.Listen(EVENTS.ERROR_MESSAGE);
        // Set without button or question: the wait begins at once, and the answer has to end it
        // with the mode still off.
        QelPk.SetMode(true);
        Assert.True(QelPk.Pending(out _));
        await visit.Answered();
        Assert.False(QelPk.Pending(out _) || QelPk.On);
        Assert.Equal([["Players under level 20 can't fight other players"]], visit.Told(EVENTS.ERROR_MESSAGE));
    });
}
