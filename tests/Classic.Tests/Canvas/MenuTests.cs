/*
 * Drives the game menu and the logout panel by key presses and clicks, then checks which of them
 * stand open. Each test gives its body to OnTheCanvas, which hands it a visit: visit.Game supplies
 * input and lets frames pass, visit.Hear delivers a named message with its values, and
 * visit.InRealm acts on the world behind the client. What a click sets off takes time, so the
 * tests wait for frames, for an answer or for a condition before they assert.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The way to the settings and out of the game.</summary>
public class MenuTests
{
    static CanvasBox Choice(string name) => Find<CanvasGameMenu>().Object.FindFirst(name)!.Box!;

    [Fact]
    public void Escape_lets_the_target_go_before_it_opens_the_menu_which_leads_to_the_settings() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var menu = Find<CanvasGameMenu>();
        ClientAPI.SetTarget((await visit.Summon("Mire", new(0, 0, 4))).Oid);
        // The first Escape is spent on the target and leaves the menu shut; the second opens it
        // and the third closes it.
        await game.Press(Key.Escape);
        Assert.True(QelSafeClient.Target is null && !menu.IsOpen);
        await game.Press(Key.Escape);
        Assert.True(menu.IsOpen);
        await game.Press(Key.Escape);
        Assert.False(menu.IsOpen);

        await game.Press(Key.Escape);
        await game.Click(Choice("Settings button"));
        Assert.True(!menu.IsOpen && Find<UISettings>().IsOpen);
        await game.Press(Key.Escape);
        Assert.False(menu.IsOpen || Find<UISettings>().IsOpen);
        // After this event the next Escape must be used up elsewhere instead of opening the menu.
        SelvaneEventSystem.DispatchEvent("CHANGE_KEY", "T");
        await game.Frames(2);
        await game.Press(Key.Escape);
        Assert.False(menu.IsOpen);
    });

    [Fact]
    public void Whoever_logs_out_sees_the_server_count_and_can_stay() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var box = Find<CanvasLogoutPanel>();
        // Matching by ending catches both the request and its cancellation, since
        // "CANCEL_LOGOUT_REQUEST" ends in the same words. The list goes on growing as the test
        // runs, so later counts include earlier requests.
        var asked = visit.Overhear(static request => request.EndsWith("LOGOUT_REQUEST", StringComparison.Ordinal));
        async Task LogOut()
        {
            await game.Press(Key.Escape);
            await game.Click(Choice("Logout button"));
            await visit.Answered();
        }

        await LogOut();
        await visit.Hear("logout_timer", new() { ["timer"] = 25 });
        // Half a second into 25 the label must still read 25s; one that cut 24.5 down to 24 would
        // fail.
        await game.Seconds(0.5);
        Assert.Equal((true, "25s"), (box.IsOpen, box.RichLogoutTimerText!.Text));
        await game.Press(Key.Escape);
        await visit.Answered();
        Assert.False(box.IsOpen || QelLogout.IsPending);
        Assert.Equal(["sv.LOGOUT_REQUEST", "sv.CANCEL_LOGOUT_REQUEST"], asked);

        // In a fight the server calls it off, and has nothing to be told.
        await LogOut();
        await visit.Hear("logout_timer", new() { ["timer"] = 0 });
        await game.Frames(2);
        Assert.False(box.IsOpen);
        // Two requests from the first round and one from the second make three; a cancellation
        // sent here would make four.
        Assert.Equal(3, asked.Count);

        await LogOut();
        await game.Until(() => Scenes.Active.Name == "CharacterSelection");
    });

    [Fact]
    public void A_journey_ends_no_logout_and_the_next_place_can_call_it_off() => OnTheCanvas(async visit =>
    {
        QelLogout.Request();
        await visit.Answered();
        await visit.Hear("logout_timer", new() { ["timer"] = 60 });
        await visit.Game.Until(static () => Find<CanvasLogoutPanel>().IsOpen);
        // The panel is already open before the journey, so a changed scene is what proves the
        // arrival.
        var scene = Scenes.Active;
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(world.Home.Map)));
        await visit.Game.Until(() => Scenes.Active != scene && GameWindow.IsWorldReady && Find<CanvasLogoutPanel>().IsOpen);
        Assert.True(QelLogout.IsPending);
        await visit.Game.Press(Key.Escape);
        Assert.False(QelLogout.IsPending || Find<CanvasLogoutPanel>().IsOpen);
    });
}
