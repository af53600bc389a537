/*
 * Checks which key presses turn into combat commands. Overhear collects the requests of one
 * command, the test plays the keys, and Answered lets the exchange finish before the requests are
 * counted. Dodging by double tap is a setting, so the dodge tests must switch it on first.
 */
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Fights;

public sealed class FightKeyTests
{
    /// <summary>
    /// W twice with 0.05 seconds between is a dodge; a pause of 0.4 is too long, and W followed by
    /// S is no double tap.
    /// </summary>
    [Theory]
    [InlineData(Key.W, 0.05, 1)]
    [InlineData(Key.W, 0.4, 0)]
    [InlineData(Key.S, 0.05, 0)]
    public void Two_quick_taps_of_one_direction_dodge(Key second, double pause, int dodges) => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "combat.DODGE");
        SelvaneSettings.Instance!.GetKeySettings().dodgeDoubleTap = true;
        await visit.Game.Press(Key.W);
        await visit.Game.Seconds(pause);
        await visit.Game.Press(second);
        await visit.Answered();
        Assert.Equal(dodges, asked.Count);
    });

    [Fact]
    public void A_dodge_does_not_wait_for_the_global_cooldown_but_for_its_own() => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "combat.DODGE");
        SelvaneSettings.Instance!.GetKeySettings().dodgeDoubleTap = true;
        await visit.Hear("cooldown", new() { ["CdType"] = "GLOBAL", ["CdLength"] = 9000L, ["CdStart"] = 9000L });
        // Four taps make two pairs. The first pair must dodge in spite of the running global
        // cooldown, and the second is stopped by the dodge's own, which leaves one request.
        for (var tap = 0; tap < 4; tap++)
        {
            await visit.Game.Press(Key.W);
            if (tap % 2 == 1) await visit.Answered();
        }
        Assert.Single(asked);
    });

    [Fact]
    public void The_release_of_the_pvp_key_counts_also_while_typing() => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "combat.pvpAttack");
        await visit.Change(visit.Player, ("pvpMode", 2));
        Push(Key.LeftControl);
        await visit.Game.Frames(2);
        // Focus on an interface element stands for typing. If the release were missed here, the
        // key would still count as held.
        ClientAPI.Instance!.UiElementFocused = true;
        Push(Key.LeftControl, down: false);
        await visit.Game.Frames(2);
        Push(Key.LeftControl);
        await visit.Game.Frames(2);
        await visit.Answered();
        // One request belongs to the press and one to the release; the last press must not be
        // mistaken for either.
        Assert.Equal(2, asked.Count);
    });
}
