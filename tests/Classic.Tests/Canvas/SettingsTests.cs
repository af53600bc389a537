/*
 * Drives the settings window on a live canvas and reads the outcome back from the stored settings,
 * the quality state or a caption. Tests that need a page reach it through OpenPage, change its
 * controls by value and wait some frames or seconds where the effect comes later. Keys and Video
 * look the settings up anew at each read, so they show the present state after a change or a
 * restart. The width test stands apart: it needs no page, only a bare canvas and a screen that
 * changes size.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class SettingsTests
{
    static SelvaneKeySettings Keys => SelvaneSettings.Instance!.GetKeySettings();
    static SelvaneVideoSettings Video => SelvaneSettings.Instance!.GetVideoSettings();

    /// <summary>
    /// Switches on the toggle that the caller picks and lets two frames pass before it searches the
    /// children, so that the page is looked up after the switch has taken effect.
    /// </summary>
    static async Task<T> OpenPage<T>(Visit visit, Func<UISettings, CanvasToggle?> tab) where T : Component
    {
        var settings = Scenes.FindComponent<UISettings>()!;
        settings.Show();
        tab(settings)!.IsOn = true;
        await visit.Game.Frames(2);
        return settings.GetInChildren<T>()!;
    }

    [Fact]
    public void A_key_is_taken_from_another_action_after_a_question_and_opens_nothing_meanwhile() => OnTheCanvas(async visit =>
    {
        var page = await OpenPage<CanvasControls>(visit, static settings => settings.buttonControll);
        var skills = Keys.skills.key;
        var windows = Scenes.FindComponents<CanvasSkillsWindow>();

        // F8 is taken without a question, and 0.3 seconds later the wait for a key no longer holds
        // the focus.
        page.ChangeKey("map");
        await visit.Game.Press(Key.F8);
        await visit.Game.Seconds(0.3);
        Assert.Equal((Key.F8, false), (Keys.map.key, ClientAPI.UIHasFocus()));

        page.ChangeKey("map");
        // This key is in use, so both bindings stay as they were until Agree answers. Only then
        // does it pass to the map, and skills is left with Key.None instead of sharing it.
        await visit.Game.Press(skills);
        Assert.Equal((Key.F8, skills), (Keys.map.key, Keys.skills.key));
        Assert.DoesNotContain(windows, static window => window.IsOpen);
        await visit.Agree();
        await visit.Game.Seconds(0.3);
        Assert.Equal((skills, Key.None), (Keys.map.key, Keys.skills.key));

        // Waiting for a key holds the focus. Hiding the window midway has to release it, or the
        // game would go on believing that the interface is being typed into.
        page.ChangeAltKey("map");
        Assert.True(ClientAPI.UIHasFocus());
        Scenes.FindComponent<UISettings>()!.Hide();
        await visit.Game.Frames(2);
        Assert.False(ClientAPI.UIHasFocus());
    });

    [Fact]
    public void Looking_at_the_graphics_changes_nothing_and_one_option_makes_the_quality_custom() => OnTheCanvas(async visit =>
    {
        // Read before the page opens, because filling its controls must not write anything back to
        // the quality.
        var level = Quality.Level;
        var distance = Quality.ShadowDistance;
        var page = await OpenPage<UIGraphicSettings>(visit, static settings => settings.buttonGraphics);
        Assert.Equal((level, distance, false), (Quality.Level, Quality.ShadowDistance, Video.customSettings));

        page.shadowDistanceDropdown!.Value = 4;
        Assert.Equal((500, true, "Custom"), (Quality.ShadowDistance, Video.customSettings, page.qualitySelect!.Caption!.Text));
        // Choosing a preset clears the custom mark and overwrites the single option, so the 500
        // set above is gone.
        page.qualitySelect.Value = 2;
        Assert.Equal((2, false), (Quality.Level, Video.customSettings));
        Assert.NotEqual(500, Quality.ShadowDistance);
    });

    /// <summary>
    /// The first half sets values and the second reads them after the restart, so whatever the
    /// second finds must have been stored.
    /// </summary>
    [Fact]
    public void What_was_set_is_there_after_a_restart() => Visit.AcrossARestart(async visit =>
    {
        var general = await OpenPage<UIGeneralSettings>(visit, static settings => settings.buttonGeneral);
        general.sensitivityMouse!.Value = 0.05f;
        general.sensitivityWheelMouse!.Value = 2;
        general.invertMouse!.IsOn = true;
        general.autoLootQualitySelect!.Value = 1;
        (await OpenPage<UIMusicSettings>(visit, static settings => settings.buttonSounds)).musicVol!.Value = 10;
        (await OpenPage<UIGraphicSettings>(visit, static settings => settings.buttonGraphics)).shadowDistanceDropdown!.Value = 3;
        (await OpenPage<CanvasControls>(visit, static settings => settings.buttonControll)).ChangeKey("jump");
        await visit.Game.Press(Key.F8);
        await visit.Game.Seconds(0.3);
        await visit.Game.Press(Key.Escape);
        // Set on one window as the mob sound and read after the restart as sfxVol on another: both
        // controls stand for the same volume.
        Scenes.FindComponent<CanvasSoundOptions>()!.mobSoundSlider.Value = 30;
    }, async visit =>
    {
        var general = await OpenPage<UIGeneralSettings>(visit, static settings => settings.buttonGeneral);
        Assert.Equal((0.05f, 2), (general.sensitivityMouse!.Value, general.sensitivityWheelMouse!.Value));
        Assert.Equal((true, 1), (general.invertMouse!.IsOn, general.autoLootQualitySelect!.Value));
        // Each window shows the volumes that another has set.
        var volumes = await OpenPage<UIMusicSettings>(visit, static settings => settings.buttonSounds);
        Assert.Equal((10, 30), (volumes.musicVol!.Value, volumes.sfxVol!.Value));
        var graphics = await OpenPage<UIGraphicSettings>(visit, static settings => settings.buttonGraphics);
        Assert.Equal((3, "Custom", 300), (graphics.shadowDistanceDropdown!.Value, graphics.qualitySelect!.Caption!.Text, Quality.ShadowDistance));
        Assert.Equal(Key.F8, Keys.jump.key);
        var near = Scenes.FindComponent<CanvasSoundOptions>()!;
        Assert.Equal(("30%", "10%"), (near.mobSoundLevelText!.Text, near.musicLevelText!.Text));
        // A third control changes the music volume while the others exist. The page and the
        // caption fetched earlier must follow from 10 to 55.
        Scenes.FindComponents<VolumeRow>().First(static row => row.channel == "music").slider.Value = 55;
        await visit.Game.Frames(2);
        await OpenPage<UIMusicSettings>(visit, static settings => settings.buttonSounds);
        Assert.Equal((55, "55%"), (volumes.musicVol.Value, near.musicLevelText.Text));
    }, ui: "canvas");

    [Fact]
    public void What_gets_narrower_on_a_small_screen_has_its_width_back_on_a_large_one() => OnABareCanvas(async game =>
    {
        var panel = Put(
            """<Box name="Panel" size="400 100"><CanvasUiPresets UIObjectsWidthResize="." UIObjects="." UiWidthDeltaSize="50"/></Box>""")
                .Box!;
        // The delta of 50 is added on a large screen (400 + 50) and taken off on a small one (400
        // - 50), with 1360 as the first large width. Going from 1359 to 1280 must leave 350, since
        // the delta counts from the first width and does not add up.
        foreach (var (width, expected, scale) in new[] { (1920, 450, 1f), (1359, 350, 0.6f), (1280, 350, 0.6f), (1360, 450, 1f) })
        {
            Screen.Resize(width, 800);
            await game.Frames(2);
            Assert.Equal((expected, scale), (panel.Width, panel.Object.LocalScale.X));
        }
    });
}
