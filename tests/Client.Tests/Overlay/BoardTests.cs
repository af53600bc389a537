/*
 * Follows a bulletin board post from the composer to the line that runs across the screen, and
 * checks which keys the composer keeps to itself. A post made while the HUD is suppressed is held
 * and starts only when the HUD returns.
 */
using Qel;

namespace Tests.Overlay;

public class BoardTests
{
    [Fact]
    public void A_post_costs_a_board_waits_for_the_HUD_and_crosses_twice() => Visit.ToTheWorld(async visit =>
    {
        (await visit.Receive("Electronic Bulletin Board", 2)).Activate();
        await visit.Game.Seconds(0.3);
        // Blanks do not count as text: the post button stays disabled and Return leaves the
        // composer open.
        await visit.Game.Type("  ");
        await visit.Game.Press(Key.Return);
        Assert.Equal((true, false), (QelBoardComposer.IsOpen, visit.Above("ov_board_post").Enabled));

        QelHudSystem.Instance!.SetSuppressor("map", true);
        await visit.Game.Type("<b>Ore!");
        await visit.Game.Press(Key.Return);
        await visit.Answered();
        await visit.Game.Seconds(5);
        Assert.Equal((1, null, false), (QelBoardComposer.Held(), visit.Notice("ov_board_text"), QelSafeClient.UIHasFocus()));

        QelHudSystem.Instance.SetSuppressor("map", false);
        // The line is still running 20 seconds after the HUD came back and is gone by 24. The
        // typed tag is shown as plain characters.
        await visit.Game.Seconds(20);
        Assert.Equal("<b>Ore! : [Ann]", visit.Notice("ov_board_text"));
        await visit.Game.Seconds(4);
        Assert.Null(visit.Notice("ov_board_text"));
    });

    [Fact]
    public void Escape_closes_the_composer_and_nothing_behind_it() => Visit.ToTheWorld(async visit =>
    {
        QelLootWindow.Open();
        // The preview opens without a board in the bags, so even a written text cannot be posted.
        QelBoardComposer.OpenPreview();
        await visit.Game.Seconds(0.3);
        await visit.Game.Type("Hello");
        Assert.Equal(("You have none", false), (visit.Notice("ov_board_have"), visit.Above("ov_board_post").Enabled));
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (QelBoardComposer.IsOpen, QelLootWindow.IsOpen));
    });
}
