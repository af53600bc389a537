/*
 * Feeds raw key events to the input manager at the login screen and reads back the movement vector
 * and the pressed flags, which follow the bindings in the settings.
 */
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class KeyBindingTests
{
    static SelvaneInputSystemManager Controls => SelvaneInputSystemManager.Instance;

    [Fact]
    public void Backward_and_right_win_and_a_changed_key_works_at_once() => Play(async game =>
    {
        foreach (var key in (Key[])[Key.W, Key.S, Key.A, Key.D]) Push(key);
        await game.Frames();
        // S outdoes W, and D outdoes A, instead of cancelling out.
        Assert.Equal(new(1, -1), Controls.MoveVector);

        var map = SelvaneSettings.Instance!.GetKeySettings().map;
        map.key = Key.None;
        map.altKey = Key.K;
        Push(Key.K);
        await game.Frames();
        Assert.True(Controls.MapWasPressed);
        Assert.False(Controls.MapIncreaseHeightWasPressed);
        Assert.False(Controls.AdditionalActionWasPressed("unheard of"));
        // A press counts for one frame, though K is still held.
        await game.Frames();
        Assert.False(Controls.MapWasPressed);
    }, Visit.AtTheLogin(touch: true) with { Screen = ScreenKind.None });
}
