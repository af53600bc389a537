/*
 * Starts something from the menu, then takes the world away by a change of scene or by a lost
 * connection, and checks what the player is left with. Each case gives its buttons in the order of
 * the clicks, so a second name answers the question that the first one raised. Both tests end in
 * the same check that no window is left to hold the pointer.
 */
using Qel;
using Selvane;

namespace Tests.Menu;

/// <summary>Whatever the menu has begun when the world goes away, the picture, the HUD and the pointer come back.</summary>
public class InterruptionTests
{
    [Theory]
    [InlineData("util_unstuck"), InlineData("util_shot"), InlineData("mnu_switch", "mnu_confirm_yes"), InlineData("mnu_tab_settings")]
    public void Another_scene_finds_nothing_in_the_way(params string[] buttons) => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu(buttons);
        var scene = Scenes.Active;
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(world.Home.Map)));
        // Waits until the change has begun, so the logout is cancelled in the middle of it. The
        // next wait needs the new scene, a ready world and a cast that is over, as each may come
        // at another time.
        await visit.Game.Until(() => !GameWindow.IsWorldReady || Scenes.Active != scene);
        QelLogout.Cancel();
        await visit.Game.Until(() => Scenes.Active != scene && GameWindow.IsWorldReady && UnstuckCast.Instance!.State != Unstuck.Casting);
        await ExpectAFreePointer(visit);
        Assert.True(QelHudSystem.Instance!.IsDisplayed);
    });

    [Theory]
    [InlineData("util_unstuck"), InlineData("util_shot"), InlineData("mnu_switch", "mnu_confirm_yes"), InlineData("util_power", "bat_go")]
    public void A_lost_connection_leaves_a_login_that_can_be_used(params string[] buttons) => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu(buttons);
        await visit.Game.Seconds(0.5);
        visit.InRealm(_ => visit.Guest.Leave());
        await visit.Game.Until(() => Scenes.Active.Name == "Login");
        await ExpectAFreePointer(visit);
        Assert.Equal((1, false, false), (Screen.DrawInterval, Router.KeysLocked, QelLogout.IsPending));
    });

    static async Task ExpectAFreePointer(Visit visit)
    {
        // The pointer is moved to the middle and given a second there, so that the check for a
        // window below it works on a fresh position.
        await visit.Game.Point(InputKind.PointerMove, new(Screen.Width / 2f, Screen.Height / 2f));
        await visit.Game.Seconds(1);
        Assert.False(GameWindow.AnyOpen);
        Assert.False(SelvaneUiSystem.IsOverUiWindow());
    }
}
