/*
 * Drives the settings window of the running world through its named controls and checks what the
 * game then does, not just what the window shows. Visit.Set presses controls in the order given,
 * and a name with a slash picks the chip of that text. Changes and ExpectChanged belong together:
 * the first lists the presses, the second states their joint result, once in the session that made
 * them and once after a restart. The other tests begin in a fresh world, open the window and
 * follow one rule, such as nearest values, scrolling, Escape or sign-out.
 */
using Qel;
using Selvane;

namespace Tests.Settings;

public class SettingsWindowTests
{
    /// <summary>
    /// Looked up at each use and not kept, because the restart test reads it in two sessions.
    /// </summary>
    static SelvaneGeneralSettings General => SelvaneSettings.Instance!.GetGeneralSettings();

    /// <summary>
    /// An ending of _m steps a slider down and _p steps it up: sl_hp_p goes from 50% to 55%,
    /// sl_mp_m from 30% to 25%. A new entry needs a matching line in ExpectChanged, and its default
    /// in the reset half of the restart test.
    /// </summary>
    static readonly string[] Changes =
    [
        "ch_quality/LOW", "ch_scale/MEDIUM", "ch_glow/MY OWN", "ch_fps/120", "sw_showfps", "sl_music_m", "sw_invert", "sl_sens_p", "sw_freecam",
        "sw_dodge", "sw_title", "sw_pvptitle", "sw_motion", "sw_wsets", "sl_deskop_p", "sw_desklock", "sw_minimap", "ch_mode/SUPPORT ONLY",
        "sw_stuck", "sl_stucktime_p", "sl_hp_p", "sl_mp_m", "ch_lootq/RARE", "ch_lang/FILIPINO",
    ];

    /// <summary>
    /// Reads the live objects and not the window, so a value passes only if it was applied. The
    /// second call, after the restart, also proves that it was stored and applied again.
    /// </summary>
    static void ExpectChanged(Visit visit)
    {
        Assert.Equal((1, 0.7f, 120), (Quality.TextureLimit, Quality.RenderScale, Quality.FrameCap));
        Assert.Equal(QelWeaponGlow.Mode.Mine, QelWeaponGlow.Current);
        // The mixer holds decibels, so the level is turned back into a gain: one step down from
        // 80% is 0.7.
        Assert.Equal(0.7f, Mixer.ToGain(Mixer.Main.GetVolume("musicVol")), 0.001f);
        Assert.Equal(0.045f, visit.Controller.MouseVelocity, 0.0001f);
        Assert.True(General is { invertMouse: true, freeCamera: true, showTitle: false, showPvpTitle: false, autoLootGroundMinQuality: 4 });
        Assert.Equal(DodgeDirectionEnum.CameraForward, General.dodgeDirection);
        Assert.Equal((true, true), (CalmMotion.IsOn, QelDesktopMode.BarLocked));
        Assert.Equal((true, true), (QelMinimap.Instance!.userOn, visit.Hud.Need("hud_fps").IsShown));
        Assert.Equal((false, 0.3f), (QelHudW7Skillbar.WeaponSetsShown, QelDesktopMode.BarOpacity));
        Assert.Equal(AutoPlayMode.SupportOnly, Scenes.FindComponent<AutoPlayHandler>()!.mode);
        Assert.True(Scenes.FindComponent<AutoChaseHandler>() is { enableStuckDetection: false, stuckTimeout: 3 });
        Assert.Equal(0.55f, Scenes.FindComponent<AutoConsumableHandler>()!.useHPPotionAt, 0.001f);
        Assert.Equal(0.25f, Scenes.FindComponent<AutoConsumableHandler>()!.useManaPotionAt, 0.001f);
        Assert.Equal("Filipino", QelLocalize.CurrentLanguage);
    }

    [Fact]
    public void Every_change_acts_at_once_outlives_a_restart_and_is_taken_back_by_the_reset() => Visit.AcrossARestart(async visit =>
    {
        await visit.OpenSettings();
        await visit.Set([.. Changes, "cx_x"]);
        ExpectChanged(visit);
    }, async visit =>
    {
        // The frame counter is not shown at once after a restart, and ExpectChanged would fail if
        // it looked too early.
        await visit.Game.Until(() => visit.Hud.Need("hud_fps").IsShown);
        ExpectChanged(visit);

        await visit.OpenSettings();
        await visit.Set("act_reset", "cx_yes");
        Assert.Equal((1f, 60, 0.035f), (Quality.RenderScale, Quality.FrameCap, visit.Controller.MouseVelocity));
        // This reset also returns the language to ENGLISH, whereas the reset of the window over
        // the login form keeps the chosen one.
        Assert.Equal(["LOW", "FULL", "ALL", "60", "SUPPORT ONLY", "EPIC", "ENGLISH"],
            new[] { "quality", "scale", "glow", "fps", "mode", "lootq", "lang" }.Select(key => visit.LitChip($"ch_{key}")));
        Assert.Equal(["80%", "100%", "4", "30%", "2.5s", "50%", "30%"],
            new[] { "music", "sfx", "sens", "deskop", "stucktime", "hp", "mp" }.Select(key => visit.SettingsText($"sl_{key}_v")));
        // The list is complete: a switch that is on and not named here fails the test, which
        // covers sw_showfps, sw_invert and the others that must be off again.
        Assert.Equal(["sw_title", "sw_pvptitle", "sw_desklock", "sw_minimap", "sw_stuck"],
            visit.Settings.Root.FindAllByClass("sw--on").Select(button => button.Name));
    });

    [Fact]
    public void Stored_values_that_no_control_offers_show_as_the_nearest_or_as_none() => Visit.ToTheWorld(async visit =>
    {
        // The values are stored before the window opens, since it is the opening that has to cope
        // with them. Scale 7 shows as LOW and the unknown glow mode as ALL, but 90 frames lights
        // no chip.
        Preferences.Set("RenderScalePreset", 7);
        Preferences.Set("TargetFrameRate", 90);
        Preferences.Set("qel.glow.mode", "many");
        General.sensitivityMouse = 0.5f;
        // Three decibels above full level must still read as 100%.
        AudioChannel.Master.Level = 3;
        await visit.OpenSettings();
        Assert.Equal(("LOW", null, "ALL"), (visit.LitChip("ch_scale"), visit.LitChip("ch_fps"), visit.LitChip("ch_glow")));
        Assert.Equal(("20", "100%"), (visit.SettingsText("sl_sens_v"), visit.SettingsText("sl_master_v")));
    });

    [Fact]
    public void Titles_leave_the_name_plates_at_once() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOwn(("title", "Lionheart"));
        // The title has to be seen over the player first, or its absence at the end would prove
        // nothing.
        await visit.Game.Until(() => Visit.WordsOver(visit.Player).Contains("Lionheart"));
        await visit.OpenSettings();
        await visit.Set("sw_title");
        Assert.DoesNotContain("Lionheart", Visit.WordsOver(visit.Player));
    });

    [Fact]
    public void A_double_click_turns_a_switch_once() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSettings();
        foreach (var word in (string[])["ON", "OFF"])
        {
            // The place is taken once for both clicks, so the second lands on the same spot even
            // if the first changes the row.
            var place = Visitor.PlaceOf(visit.Settings.Need("sw_showfps"));
            await visit.ClickAt(place);
            await visit.ClickAt(place);
            // The pause separates the pairs, so that the next pass counts as a new press. If both
            // clicks of a pair worked, the first pass would end at OFF.
            await visit.Game.Seconds(0.4);
            Assert.Equal(word, visit.SettingsText("sw_showfps_t"));
        }
    });

    [Fact]
    public void The_spine_leads_to_a_section_and_follows_the_list() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSettings();
        var scroll = visit.Settings.Need<ScrollView>("cx_scroll");
        string Lit() => visit.Settings.Root.FindByClass("sp--on")!.Name;
        await visit.Set("cx_sp_controls");
        Assert.Equal("cx_sp_controls", Lit());
        // The heading's place is measured within the scrolled content, so subtracting the offset
        // gives its distance from the top of the view: about 6.
        Assert.Equal(6, visit.Settings.Need("cx_h_controls").Place.Y - scroll.Offset.Y, 1f);

        scroll.Offset -= new Vector2(0, 200);
        Assert.Equal("cx_sp_audio", Lit());
        // The last section can be too short to reach the top of the view, so the end of the list
        // has to light it.
        scroll.Offset = scroll.LargestOffset;
        Assert.Equal("cx_sp_account", Lit());
    });

    [Fact]
    public void Escape_closes_the_question_and_then_the_window_without_opening_the_menu() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSettings();
        await visit.Set("act_quit");
        await visit.Game.Press(Key.Escape);
        // The first Escape is used up by the question, and the window behind it stays open.
        Assert.Equal((true, false), (QelSettingsWindow.IsOpen, visit.Settings.Need("cx_modal").IsShown));
        await visit.Game.Press(Key.Escape);
        // Leaves time for a menu that the same key press might open, which AnyOpen would then
        // report.
        await visit.Game.Seconds(0.5);
        Assert.False(GameWindow.AnyOpen);
    });

    [Fact]
    public void A_sign_out_is_cancelled_without_a_question_and_else_leads_to_the_hall() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSettings();
        await visit.Set("act_signout", "cx_yes");
        // The label turns into a countdown, so only its beginning is compared.
        await visit.Game.Until(() => visit.SettingsText("act_signout_t").StartsWith("CANCEL  (", StringComparison.Ordinal));
        // No cx_yes follows here: while a sign-out is pending, the same row cancels it directly.
        await visit.Set("act_signout");
        Assert.False(QelLogout.IsPending);
        Assert.Equal(("SIGN OUT", "Sign out cancelled"), (visit.SettingsText("act_signout_t"), visit.SettingsText("cx_toast_t")));

        await visit.Set("act_signout", "cx_yes");
        await visit.Game.Until(() => Scenes.Active.Name == "CharacterSelection");
        // Neither the window nor its hold on the pointer may be carried into the next scene.
        Assert.False(QelSettingsWindow.IsOpen || SelvaneUiSystem.IsOverUiWindow());
    });

    [Fact]
    public void A_slider_follows_the_pointer_past_its_end() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSettings();
        await visit.Set("sl_music_m");
        await visit.Pull(visit.Settings.Need("sl_music"), right: -900, up: 0);
        await visit.LetGo();
        Assert.Equal(("0%", Mixer.Silence), (visit.SettingsText("sl_music_v"), AudioChannel.Music.Level));
    });

    [Fact]
    public void Clearing_reaches_the_last_slot_of_the_bar_and_all_four_seats() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(1);
        await visit.Lay(visit.Bar.First(action => action.actionObject is SelvaneAbility).actionObject!.name, 23);
        QelConsumableSlots.Set(QelConsumableSlots.Kind.Dru, 7);
        await visit.OpenSettings();
        await visit.Set("act_clearbar", "cx_keep");
        // Waits for the realm's answer, so that a clearing sent in spite of cx_keep would have
        // shown by now.
        await visit.Answered();
        Assert.NotNull(visit.Bar[23].actionObject);

        await visit.Set("act_clearbar", "cx_yes", "act_clear_all", "cx_yes");
        await visit.Game.Until(() => visit.Bar.TrueForAll(action => action.actionObject is null));
        // A seat that holds nothing reads as -1.
        Assert.Equal(-1, QelConsumableSlots.Get(QelConsumableSlots.Kind.Dru));
    });

    [Fact]
    public void Picking_a_delay_switches_the_battery_lock_on() => Visit.ToTheWorld(async visit =>
    {
        var battery = QelAfkLock.Instance!;
        // Four minutes is not among the delays on offer, so no chip may be lit until one is
        // picked.
        battery.autoAfterMinutes = 4;
        await visit.OpenSettings();
        Assert.Null(visit.LitChip("ch_batdelay"));
        await visit.Set("ch_batdelay/10");
        Assert.Equal((10f, "ON"), (battery.autoAfterMinutes, visit.SettingsText("sw_batauto_t")));
        await visit.Set("act_batnow");
        Assert.Equal((false, true), (QelSettingsWindow.IsOpen, QelMainMenu.IsOpen));
    });

    [Fact]
    public void Auto_play_is_started_and_stopped_from_its_row() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSettings();
        foreach (var isPlaying in new[] { true, false })
        {
            await visit.Set("sw_autoplay");
            // Read straight after the press, without a wait: the row has to act at once, and the
            // same control stops what it started.
            Assert.Equal(isPlaying, AutoPlayHandler.AnyActive);
        }
    });
}
