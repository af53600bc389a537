/*
 * Drives the older HUD with simulated keys, clicks and touches, and checks both what it shows and
 * what it sets off: windows, targets, walking and the move stick. Every test body runs inside
 * InTheOlderHud, which enters the world with touch on and presses F7 once, so a body starts with
 * the older HUD already in place. At and TextOf then find elements by their ViewKey path,
 * searching visit.Hud anew on each call. Changes that need time are awaited with Until or a few
 * frames before they are asserted.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class OlderHudTests
{
    const string Player = "OfficialWindow/QuillmerePlayerPortrait", Target = "OfficialWindow/Quillmere Enemy Portrait",
        Menu = "MainMenu/RightSideMenu";

    /// <summary>
    /// F7 works as a toggle. The helper has pressed it once, so the first press here brings the
    /// usual HUD back and the second returns to the older one, which must then survive the change
    /// of scene.
    /// </summary>
    [Fact]
    public void A_key_puts_the_older_HUD_in_the_place_of_the_usual_one_also_in_the_next_scene() => InTheOlderHud(async visit =>
    {
        var usual = QelHudSystem.Instance!.Get<Document>()!.Root!.Need("Screen");
        var older = visit.Hud;
        Assert.Equal((false, true), (usual.Displayed, older.IsShown));
        await visit.Game.Press(Key.F7);
        Assert.Equal((true, false), (usual.Displayed, older.Displayed));

        await visit.Game.Press(Key.F7);
        await visit.GoTo("Qel_Vedid");
        // Reads visit.Hud at each check instead of the local `older`, so the HUD of the new scene
        // is the one judged. The name must match as well, which shows that the frame is filled and
        // not just visible.
        await visit.Game.Until(() => visit.Hud.IsShown && TextOf(visit, $"{Player}/PlayerName_Ridez/Unit Name Text") == visit.Player.Name);
    });

    [Fact]
    public void Frames_and_bars_make_room_for_the_menu_whose_buttons_open_windows() => InTheOlderHud(async visit =>
    {
        await visit.Game.Click(At(visit, $"{Menu}/RightSideMenu (1)/TopIconRow/MoreButton"));
        await visit.Game.Frames(2);
        // The currencies appear where the menu is open and the player's frame gives way; the last
        // assertion of this test checks the reverse.
        Assert.Equal((true, false), (At(visit, "MainMenu/LeftSideMenu/currencies").IsShown, At(visit, Player).IsShown));
        Assert.False(At(visit, $"{Menu}/BottomGrid/Game master").IsShown);

        await visit.Game.Click(At(visit, $"{Menu}/BottomGrid/Main menu"));
        Assert.True(QelMainMenu.IsOpen);
        // The whole older HUD steps aside while the main menu window is open and is expected back
        // two frames after it closes.
        Assert.False(visit.Hud.Displayed);
        QelMainMenu.Close();
        await visit.Game.Frames(2);
        Assert.Equal((false, true), (At(visit, $"{Menu}/MainGrid").IsShown, At(visit, Player).IsShown));
    });

    [Fact]
    public void Quick_taps_beside_the_menu_close_it_and_lead_nowhere() => InTheOlderHud(async visit =>
    {
        await visit.Game.Click(At(visit, $"{Menu}/RightSideMenu (1)/TopIconRow/MoreButton"));
        await visit.Game.Frames(2);
        // A point five units in front of the player, projected to the screen, so the clicks land
        // on ground and not on a button.
        var ground = Visit.OnScreen(visit.Player.Position + visit.Player.SceneObject!.Forward * 5);
        await visit.Game.ClickThrice(ground);
        // The first of the three clicks is enough to close the menu. The other two must not fall
        // through to the ground and start a walk.
        Assert.Equal((false, false), (At(visit, $"{Menu}/MainGrid").IsShown, Feet.AreLedBy(Leader.Click)));

        // The counter-check: after half a second a click on the very same spot does lead the feet.
        // Without it, the assertion above would also pass on ground that can't be walked to.
        await visit.Game.Seconds(0.5);
        await visit.ClickAt(ground);
        await visit.Game.Until(() => Feet.AreLedBy(Leader.Click));
    });

    /// <summary>
    /// Each button is hit twice in quick succession. If both taps counted, the second would undo
    /// the first and the menu or window would be closed when asserted.
    /// </summary>
    [Fact]
    public void A_double_tap_opens_a_menu_and_does_not_close_it_again() => InTheOlderHud(async visit =>
    {
        var ana = await visit.Bring("Ana", new(2, 0, 2));
        ClientAPI.SetTarget(ana.Oid);
        await visit.Game.Until(() => At(visit, $"{Target}/PopUp").IsShown);
        await TapTwice($"{Target}/PopUp");
        Assert.True(At(visit, $"{Target}/PopupMenu").Displayed);
        await TapTwice($"{Menu}/RightSideMenu (1)/TopIconRow/MoreButton");
        Assert.True(At(visit, $"{Menu}/MainGrid").Displayed);
        await TapTwice($"{Menu}/RightSideMenu (1)/TopIconRow/MoreButton");
        await TapTwice("OfficialWindow/Lower/hud_emote");
        Assert.True(QelEmoteWindow.IsOpen);
        await visit.Game.Press(Key.Escape);
        await TapTwice("OfficialWindow/Quillmere Toolbar/NewToolbar/Button_Inventory");
        Assert.True(QelInventoryWindow.IsOpen);

        // Sends one full click and then a bare down and up on the same path. The element is looked
        // up anew for each step, and the two frames at the end let the result show before the
        // caller asserts.
        async Task TapTwice(string button)
        {
            await visit.Game.Click(At(visit, button));
            await visit.Game.PointAt(At(visit, button), InputKind.PointerDown);
            await visit.Game.PointAt(At(visit, button), InputKind.PointerUp);
            await visit.Game.Frames(2);
        }
    });

    [Fact]
    public void The_player_is_shown_in_figures_and_can_choose_himself() => InTheOlderHud(async visit =>
    {
        // Mixes odd input with good: a negative mana-max, and an effect of two fields before one
        // of eleven. The figures below must still appear. Experience 1 of 3 gives the 33.3%
        // awaited next.
        await visit.SetOwn(("level", 120), ("health-max", 58_110), ("health", 48_210), ("mana-max", -5), ("experience-max", 3), ("experience", 1),
            ("effects", new object[] { "x,y", "229131,3,True,0,90000,True,120000,0,0,0,1" }));
        await visit.Game.Until(() => TextOf(visit, "OfficialWindow/EXP Bar/Text") == "33.3%");
        // Compares only the end of the text, so the current health in front of the slash is left
        // unchecked.
        Assert.EndsWith("/58,110", TextOf(visit, $"{Player}/Bar (Health)/HPText"));
        Assert.Equal("Ridez 21", At(visit, $"{Player}/QelLevelSeal").Tooltip);
        await visit.Game.Until(() => TextOf(visit, "OfficialWindow/CanvasPlyBars/PlayerEffectsPanel/PlayerEffect (01)/TimeText") == "1m");

        await visit.Game.Click(At(visit, $"{Player}/SelfTargetZone"));
        Assert.Equal(visit.Player.Oid, ClientAPI.GetTargetOid());
        // Leaves time for a target frame to appear wrongly. The player is his own target now, yet
        // that frame must stay hidden.
        await visit.Game.Seconds(0.3);
        Assert.False(At(visit, Target).Displayed);
    });

    [Fact]
    public void A_boss_has_its_bars_by_its_kind_and_a_player_has_a_menu() => InTheOlderHud(async visit =>
    {
        // 1,200,000 of 2,500,000 is 48 percent. Over the five pips that makes 2.4, and the
        // expected count is the next whole number: x3, with pips 0 to 2 shown and 3 and 4 not.
        await visit.Change(await visit.TargetBoss(), ("faction", 8), ("health-max", 2_500_000), ("health", 1_200_000));
        await visit.Game.Until(() => TextOf(visit, $"{Target}/QelTargetBar/BarCount") == "x3");
        Assert.Equal([true, true, true, false, false],
            Enumerable.Range(0, 5).Select(pip => At(visit, $"{Target}/QelTargetBar/Pips/Pip{pip}").IsShown));
        // A boss offers no menu, so a click on its bar must open nothing. The player Ana below is
        // the opposite case.
        await visit.Game.Click(At(visit, $"{Target}/QelTargetBar"));
        Assert.False(At(visit, $"{Target}/PopupMenu").Displayed);

        var ana = await visit.Bring("Ana", new(2, 0, 2));
        ClientAPI.SetTarget(ana.Oid);
        await visit.Game.Seconds(0.3);
        await visit.Game.Click(At(visit, $"{Target}/PopUp"));
        await visit.Game.Frames(2);
        Assert.Equal((true, false), (At(visit, $"{Target}/PopupMenu/Trade").IsShown, At(visit, $"{Target}/PopupMenu/Guild").IsShown));
        // Choosing an entry has two results: the group frame gains a member, and the menu closes
        // by itself.
        await visit.Game.Click(At(visit, $"{Target}/PopupMenu/Party"));
        await visit.Game.Until(() => At(visit, "OfficialWindow/Quillmere GroupMembers/GroupMembers Panel/QM GroupMember").IsShown);
        Assert.False(At(visit, $"{Target}/PopupMenu").Displayed);
    });

    [Fact]
    public void Slots_are_used_by_click_and_by_key_and_are_shaded_while_they_cool() => InTheOlderHud(async visit =>
    {
        // Goes back to the usual HUD while the skill is learnt and laid, then returns to the older
        // one, which has to pick up the changed bar.
        await visit.Game.Press(Key.F7);
        await visit.TakeUp(path: 1);
        await visit.Lay("Side Step", 2);
        await visit.Game.Press(Key.F7);
        await visit.Game.Frames(3);
        // Counting starts at zero: action 2 is Slot2, and its key is Alpha3.
        var slot = At(visit, "OfficialWindow/Quillmere Action Bar/Slot (1)/Slot2");
        foreach (var byKey in new[] { false, true })
        {
            if (byKey) await visit.Game.Press(Key.Alpha3);
            else await visit.Game.Click(slot);
            await visit.Game.Until(() => Shade() > 0);
            // The shade must be gone before the next round, or the key press would meet a slot
            // that is still cooling from the click.
            await visit.Game.Until(() => Shade() == 0);
        }

        float Shade() => slot.Need("Shade").Box.Height;
    });

    [Fact]
    public void The_stick_comes_to_the_first_finger_in_its_zone() => InTheOlderHud(async visit =>
    {
        // Finger takes coordinates local to this zone and converts them through the panel to the
        // screen, so the test doesn't depend on where the zone lies.
        var zone = visit.Hud.Need("native-joystick-zone");
        await visit.Touch(InputKind.PointerDown, Finger(1, 300, 200));
        // The stick centres itself where the finger lands, so touching alone gives no movement.
        Assert.Equal(Vector2.Zero, MoveStick.Axes);
        // 35.5 units upwards give half deflection, so about 71 would give the full one. Smaller y
        // means up, and up is positive on the axis.
        await visit.Touch(InputKind.PointerMove, Finger(1, 300, 164.5f));
        Assert.Equal(0.5f, MoveStick.Axes.Y, tolerance: 0.02f);
        // A second finger comes and goes in the zone without taking over or releasing the stick.
        // The first then moves 200 units to the right, and the result is held at length 1.
        await visit.Touch(InputKind.PointerDown, Finger(2, 600, 200));
        await visit.Touch(InputKind.PointerUp, Finger(2, 600, 200));
        await visit.Touch(InputKind.PointerMove, Finger(1, 500, 200));
        Assert.True(Vector2.Distance(MoveStick.Axes, new(1, 0)) < 0.02f, $"The stick says {MoveStick.Axes}.");
        await visit.Touch(InputKind.PointerUp, Finger(1, 500, 200));
        Assert.Equal(Vector2.Zero, MoveStick.Axes);

        (int Finger, float X, float Y) Finger(int finger, float x, float y) =>
            zone.Panel!.ToScreen(zone.ToPanel(new(x, y))) is var point ? (finger, point.X, point.Y) : default;
    });

    /// <summary>
    /// Waits until the HUD is shown before F7, so that the key meets a HUD it can exchange, and
    /// gives the older one three frames before the body looks for its elements.
    /// </summary>
    static void InTheOlderHud(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        await visit.Game.Press(Key.F7);
        await visit.Game.Frames(3);
        await body(visit);
    }, new() { Touch = true });

    /// <summary>
    /// First throws when no element has this path, so a wrong path ends the test at once instead of
    /// yielding null.
    /// </summary>
    static Element At(Visit visit, string path) => visit.Hud.Descendants.First(element => element.ViewKey == path);
    static string TextOf(Visit visit, string path) => ((Label)At(visit, path)).Text;
}
