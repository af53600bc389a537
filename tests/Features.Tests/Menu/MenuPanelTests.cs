/*
 * Checks what the menu shows around its doors and what its small buttons do: the player's board
 * and purse, the event banner, the MORE list, the unstuck cast and the screenshot mode. The tests
 * click elements by name in a running world and compare texts, open windows and the state of
 * UnstuckCast. The cast and the screenshot mode both outlive the click that starts them and leave
 * the menu, so several tests open the menu again to look at it. The last test sets up its own
 * game, because it needs a picture that is really drawn.
 */
using Qel;

namespace Tests.Menu;

public class MenuPanelTests
{
    [Fact]
    public void The_board_shows_who_the_player_is_and_follows_the_purse() => Visit.ToTheWorld(async visit =>
    {
        // The race comes in capitals with a space at its end and has to be trimmed before it is
        // shown or matched. 50 of 200 points of experience make 25.0%.
        await visit.SetOwn(("level", 105), ("raceName", "KINNARA "), ("faction", 10), ("experience", 50), ("experience-max", 200));
        await visit.OpenMenu();
        Assert.Equal(("Ridez 6  ·  Kinnara  ·  Vishnu", "25.0%"), (visit.MenuText("mnz_line"), visit.MenuText("mnz_expv")));
        // The style class spells the race kimnara while the server says KINNARA, so the name
        // cannot simply be put into the class.
        Assert.True(visit.Menu.Need("mnz_face").Classes.Has("mnz__facehead--kimnara"));

        await visit.Try("give Verida 1234567");
        await visit.Game.Until(() => visit.MenuText("cur_v_verida") == "1,234,567");
        Assert.Equal("FREEBIE COIN", visit.MenuText("cur_tip_n"));
        await visit.ClickInMenu("cur_c_dovoz");
        Assert.Equal("DOVOZ", visit.MenuText("cur_tip_n"));
        // A click on the row of the currency whose tip is up takes the tip away.
        await visit.ClickInMenu("cur_row_dovoz");
        Assert.False(visit.Menu.Need("cur_tip").Displayed);
    });

    [Fact]
    public void A_swipe_turns_the_events_and_only_a_tap_opens_one() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => QelEventFeed.ServerLists("Night of a Thousand Lamps"));
        await visit.OpenMenu();
        await visit.Game.Until(() => visit.MenuText("evt_s").StartsWith("ENDS IN"));
        var first = visit.MenuText("evt_t");
        // The pull begins and ends on the banner, which would also make a click. Since it moved
        // 200 to the right it must turn the page and leave the menu open.
        await visit.Pull(visit.Menu.Need("evt_banner"), right: 200, up: 0);
        await visit.LetGo();
        await visit.Game.Seconds(0.6);
        Assert.Equal((true, false), (QelMainMenu.IsOpen, visit.MenuText("evt_t") == first));

        await visit.ClickInMenu("evt_dot_1");
        await visit.Game.Seconds(0.6);
        // The banner may write the name in other letters than the feed, so case is ignored. Single
        // also demands that exactly one event bears the name, which the almanac is then compared
        // with.
        var shown = QelEventFeed.Events.Single(one => one.name.Equals(visit.MenuText("evt_t"), StringComparison.OrdinalIgnoreCase));
        await visit.ClickInMenu("evt_banner");
        Assert.Equal((false, true), (QelMainMenu.IsOpen, QelAlmanacWindow.IsOpen));
        Assert.Equal(shown.name, QelAlmanacWindow.Instance!.Need<Label>("ev_name").Text);
    }, new() { Prepare = world => world.Inhabit<Realm.Events>() });

    [Fact]
    public void Each_Escape_takes_one_layer() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tab_more", "more_contact");
        Assert.EndsWith("/support", Browser.LastOpened);

        await visit.ClickInMenu("mnu_tab_more", "more_redeem");
        await Escape();
        Assert.Equal((true, false), (QelMainMenu.IsOpen, visit.Menu.Need("rdm_scrim").Displayed));
        await visit.ClickInMenu("mnu_tab_more");
        await Escape();
        Assert.Equal((true, false), (QelMainMenu.IsOpen, visit.Menu.Need("mnu_more").IsShown));
        // Escape from the picture goes straight back to the world: the menu it was started from
        // does not return, and the HUD does.
        await visit.ClickInMenu("util_shot");
        await Escape();
        Assert.True(!GameWindow.AnyOpen && QelHudSystem.Instance!.IsDisplayed);

        async Task Escape()
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Frames(3);
        }
    }, new() { Prepare = static _ => Resources.Add("Settings/WebLinks", new Selvane.WebLinks { supportURL = "https://vellumar.test/support" }) });

    [Fact]
    public void A_double_click_on_MORE_opens_its_list_and_another_closes_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        var place = Visitor.PlaceOf(visit.Menu.Need("mnu_tab_more"));
        // Each round is a double click that must count as one. If both clicks were obeyed, the
        // second would undo the first and the list would never change. The pause of 0.4 seconds
        // keeps the two rounds apart.
        foreach (var isOpen in (bool[])[true, false])
        {
            await visit.ClickAt(place);
            await visit.ClickAt(place);
            await visit.Game.Seconds(0.4);
            Assert.Equal(isOpen, visit.Menu.Need("mnu_more").IsShown);
        }
    });

    [Fact]
    public void Unstuck_is_broken_off_by_a_step_and_else_leads_to_the_gate_once_a_minute() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        var cast = UnstuckCast.Instance!;
        // The player's place on arrival serves as the gate. The step back with S leads away from
        // it, so the return at the end can be measured.
        var gate = visit.Player.Position;
        await visit.ClickInMenu("util_unstuck");
        // Walking during the cast sends it back to Ready and not to Cooling, so the player may try
        // again at once, as the next lines do.
        await visit.Game.Hold(Key.S, 1.5);
        Assert.Equal(Unstuck.Ready, cast.State);
        Assert.Contains(visit.ChatLines, line => line.Contains("Movement detected!"));

        await visit.OpenMenu();
        await visit.ClickInMenu("util_unstuck");
        // The effect hangs on the player's own object for as long as the cast lasts; it must be
        // gone when the cast has ended, or it would stay with the player.
        Assert.NotNull(visit.Player.SceneObject!.GetInChildren<OndaraFxEffect>());
        await visit.Game.Until(static () => SelvaneClipMixerDriver.LocalPlayer!.OneShot?.Name == "Bow");
        await visit.Game.Until(() => cast.State == Unstuck.Cooling);
        await visit.Game.Until(() => Vector3.Distance(gate, visit.Player.Position) < 0.5f);
        await visit.OpenMenu();
        Assert.Null(visit.Player.SceneObject!.GetInChildren<OndaraFxEffect>());
        Assert.False(visit.Menu.Need("util_unstuck").Enabled);
        // The minute starts a little after the cooling did, so the full sixty seconds are certain
        // to cover it.
        await visit.Game.Seconds(60);
        Assert.True(visit.Menu.Need("util_unstuck").Enabled);
    });

    [Fact]
    public void Nobody_leads_the_player_away_from_the_unstuck_cast() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        var from = visit.Player.Position;
        Journeys.WalkTo(from + new Vector3(0, 0, 30));
        // The walk must really be under way before the cast begins. If it went on, its steps would
        // break the cast off like those of the player, so the cast has to end the journey first.
        await visit.Game.Until(() => Vector3.Distance(from, visit.Player.Position) > 1);
        await visit.ClickInMenu("util_unstuck");
        await visit.Game.Seconds(2);
        Assert.Equal(Unstuck.Casting, UnstuckCast.Instance!.State);
    });

    [Fact]
    public void The_unstuck_strip_stands_in_for_the_cast_rail_behind_the_menu_and_keeps_out_of_pictures() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu("util_unstuck");
        var strip = UnstuckCast.Instance!.Get<Document>()!.Root!.Need("unstuck_cast");
        // The cast is shown in one place at a time: on the rail while the HUD is in view, on the
        // strip while the menu covers it, and on neither in a picture, though the cast itself goes
        // on.
        Assert.Equal((true, false), (QelCastRail.IsCasting, strip.IsShown));
        await visit.OpenMenu();
        Assert.True(strip.IsShown);
        await visit.ClickInMenu("util_shot");
        Assert.Equal((Unstuck.Casting, false), (UnstuckCast.Instance.State, strip.IsShown));
    });

    [Fact]
    public void Two_pictures_of_one_second_are_both_kept_and_a_failure_is_told() => Play(async game =>
    {
        var visit = await Visit.Begin(game);
        await visit.OpenMenu();
        await visit.ClickInMenu("util_shot");
        var album = Path.Combine(Gallery.Folder, "Vellumar");
        var moment = new DateTime(2031, 5, 14, 12, 0, 0);
        // Names in the world are forced off for the picture, and a message that arrives meanwhile
        // must not put a label into it either.
        Assert.All(Scenes.FindComponents<WorldText>(), static name => Assert.True(name.ForcedOff));
        QelOverlay.ReceivedAmount("Verida", 5, null);
        await game.Frames(2);
        Assert.DoesNotContain(QelOverlay.Instance!.Root.Descendants, static part => part is Label { IsShown: true });
        await Shoot();
        await Shoot();
        // Skipping 17 characters leaves the seconds and what follows. The first picture ends in
        // 00.png, and the second gets _2 instead of overwriting it. The files are sorted because
        // the folder promises no order, and by ordinal the dot comes before the underscore.
        var endings = Directory.GetFiles(album).Select(path => Path.GetFileName(path)[17..]);
        Assert.Equal(["00.png", "00_2.png"], endings.Order(StringComparer.Ordinal));

        Directory.Delete(album, recursive: true);
        // A plain file now bears the name of the album, so the folder cannot be made and saving
        // must fail. The failure is announced to the game beforehand, and the player has to read
        // of it in the chat.
        File.WriteAllText(album, "in the way");
        game.Expect("could not be saved");
        await Shoot();
        Assert.Contains(visit.ChatLines, line => line.Contains("could not be saved"));
        await visit.End();

        async Task Shoot()
        {
            // The calendar runs on between pictures, so it is set back before each one; only then
            // do two fall into the same second.
            Clock.SetCalendar(moment);
            await game.Click(ScreenshotMode.Instance!.Need("shot_go"));
            await game.Frames(5);
        }
    }, Visit.AtTheLogin() with { Screen = ScreenKind.OffScreen, Width = 320, Height = 180 });
}
