/*
 * Puts the client to sleep from the menu or through auto-play, wakes it again, and checks that
 * drawing, input and the HUD are as they were before. A test reads Picture while awake, falls
 * asleep, wakes by a pull on the grip, a click on the release button, a change of scene or a
 * change of character, and then compares a second reading. The first reading has to come before
 * sleep, because sleep changes the mask and the draw interval that it holds.
 */
using Qel;
using Selvane;

namespace Tests.Menu;

public class SleepTests
{
    static QelAfkLock Afk => QelAfkLock.Instance!;

    /// <summary>
    /// The tuple is boxed, but tuples still compare by value, so Assert.Equal on two readings
    /// compares the six settings one by one.
    /// </summary>
    static object Picture =>
        (Camera.Main!.Mask, Camera.Main.Clear, Screen.DrawInterval, Quality.FrameCap, Quality.VerticalSync, Quality.ImagePasses);

    static async Task FallAsleep(Visit visit)
    {
        // With this preference set, the click on util_power leads to sleep without the explanation
        // coming first.
        Preferences.Set(QelAfkLock.PrefSeen, 1);
        await visit.OpenMenu();
        await visit.ClickInMenu("util_power");
        await visit.Game.Until(() => Afk.Asleep);
    }

    static async Task ExpectTheGameBack(Visit visit, object picture)
    {
        await visit.Game.Seconds(1);
        Assert.Equal(picture, Picture);
        Assert.True(QelHudSystem.Instance!.IsDisplayed);
        Assert.False(Afk.Asleep || visit.Lock.Need("lock_root").IsShown || QelSafeClient.UIHasFocus() || SelvaneUiSystem.IsOverUiWindow());
    }

    [Fact]
    public void Only_a_full_draw_of_the_sword_wakes_and_no_key_acts_before() => Visit.ToTheWorld(async visit =>
    {
        var picture = Picture;
        var place = visit.Player.Position;
        await FallAsleep(visit);
        Assert.Equal((0, 3), (Camera.Main!.Mask, Screen.DrawInterval));
        foreach (var key in (Key[])[Key.Escape, Key.O, Key.I, Key.W]) await visit.Game.Hold(key, 0.3);
        Assert.False(GameWindow.AnyOpen);
        Assert.InRange(Vector3.Distance(place, visit.Player.Position), 0, 0.05f);

        // A pull of 255 is too short and one of 275 is enough, so the limit lies between them.
        // While the grip is held the screen draws at interval 1, and letting go too early puts it
        // back to 3.
        await visit.Pull(visit.Lock.Need("lock_grip"), right: 0, up: 255);
        Assert.Equal(1, Screen.DrawInterval);
        await visit.LetGo();
        Assert.Equal((true, 3), (LockScreen.IsUp, Screen.DrawInterval));
        await visit.Pull(visit.Lock.Need("lock_grip"), right: 0, up: 275);
        await visit.LetGo();
        // ExpectTheGameBack demands that the pointer is over no UI window, so it is moved from the
        // grip to the middle of the screen.
        await visit.Game.Point(InputKind.PointerMove, new(Screen.Width / 2f, Screen.Height / 2f));
        await ExpectTheGameBack(visit, picture);
    });

    [Fact]
    public void Auto_play_falls_asleep_by_itself_and_kills_unseen() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 20");
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        var picture = Picture;
        Afk.SetAutoSleep(true);
        // 0.02 minutes are 1.2 seconds. The two seconds that follow would be long enough to fall
        // asleep, so staying awake shows that the time does not count without auto-play.
        Afk.autoAfterMinutes = 0.02f;
        await visit.Game.Seconds(2);
        Assert.False(Afk.Asleep);

        visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        await visit.Game.Until(() => LockScreen.IsUp);
        var foe = await visit.Summon("Mire", new(0, 0, 14));
        await visit.Game.Until(() => foe.CheckBooleanProperty("deadstate"), seconds: 60);
        Assert.StartsWith("Auto-play running", visit.Lock.Need<Label>("lock_afk").Text);

        await visit.Die();
        // 62 seconds take the time since death just past the full minute that the text reports.
        await visit.Game.Seconds(62);
        Assert.StartsWith("You died. That was a minute ago.", visit.Lock.Need<Label>("lock_afk").Text);
        await visit.Game.Click(visit.Lock.Need("lock_release"));
        await visit.Game.Seconds(0.2);
        Assert.Equal(picture, Picture);
    });

    [Fact]
    public void Another_scene_or_another_character_finds_the_client_awake() => Visit.ToTheWorld(async visit =>
    {
        var picture = Picture;
        await FallAsleep(visit);
        var scene = Scenes.Active;
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(world.Home.Map)));
        await visit.Game.Until(() => Scenes.Active != scene && GameWindow.IsWorldReady);
        await visit.Game.Point(InputKind.PointerMove, new(Screen.Width / 2f, Screen.Height / 2f));
        await ExpectTheGameBack(visit, picture);

        await FallAsleep(visit);
        await visit.ChangeCharacter("Bela");
        Assert.Equal((picture, false), (Picture, Router.KeysLocked));
    });

    [Fact]
    public void A_long_press_explains_again_and_swallows_no_later_tap() => Visit.ToTheWorld(async visit =>
    {
        Preferences.Set(QelAfkLock.PrefSeen, 1);
        await visit.OpenMenu();
        // A pull over no distance is a press that stays in place. Held for 0.7 seconds it opens
        // bat_scrim and does not lock.
        await visit.Pull(visit.Menu.Need("util_power"), right: 0, up: 0);
        await visit.Game.Seconds(0.7);
        await visit.LetGo();
        await visit.Game.Seconds(0.4);
        Assert.Equal((true, false), (visit.Menu.Need("bat_scrim").Displayed, LockScreen.IsUp));
        // The last click is an ordinary tap on the same button. It must lock at once, which would
        // fail if the long press left a mark that eats the next tap.
        await visit.ClickInMenu("bat_note_b", "bat_x", "util_power");
        Assert.Equal((true, 5, true), (Afk.autoSleep, Afk.autoAfterMinutes, LockScreen.IsUp));
    });
}
