/*
 * Checks the settings window that opens over the login form, along with the seeded defaults and
 * the decibel conversion behind it. The window tests run inside LoginVisit.ToTheForm and call Open
 * first. They then compare what the controls show with the shared Quality, AudioChannel,
 * DisplayPreferences and Mixer state that the controls write to. The sound tab is tested on a
 * panel built by hand, and the conversion theory needs no game at all.
 */
using Qel;
using Selvane;

namespace Tests.Settings;

public class CompactSettingsTests
{
    static async Task Open(LoginVisit login)
    {
        await login.Click("qel_settingsButton");
        await login.Game.Seconds(0.6);
    }

    [Fact]
    public void A_new_device_is_seeded_once() => LoginVisit.ToTheForm(login =>
    {
        Assert.Equal([100, 75, 90, 85, 70, 70], AudioChannel.All.Select(channel => MathF.Round(channel.Percent)));
        Assert.Equal((60, "Default"), (Quality.FrameCap, QualityPresetApplier.Instance.CurrentName));
        // Moves one channel away from its seed, so that a second seeding would betray itself by
        // overwriting the 10.
        AudioChannel.Music.Percent = 10;
        SeededDefaults.SeedIfFirstLaunch();
        Assert.Equal(10, AudioChannel.Music.Percent, 0.01f);
        return Task.CompletedTask;
    });

    [Fact]
    public void It_shows_what_is_stored_and_its_reset_keeps_the_spoken_language() => LoginVisit.ToTheForm(async login =>
    {
        DisplayPreferences.FrameRate = 45;
        DisplayPreferences.ScaleIndex = 9;
        AudioChannel.Ui.Percent = 40;
        await Open(login);
        // The stored frame rate of 45 lights no chip, which leaves the language chip as the only
        // one lit.
        Assert.Equal(["ENGLISH"], QelGameSettingsUI.Instance!.Root.FindAll<Button>("qel-seg--on").Select(chip => chip.Text));
        Assert.Equal(("Low", "40"), (login.Find<DropDown>("qel_set_renderScale").Choice, login.Text("qel_set_uiVal")));

        await login.Click("qel_set_fps120");
        await login.Click("qel_set_showFps");
        await login.Game.Click(login.Find<Element>("qel_set_langChips").Children[1]);
        login.Find<DropDown>("qel_set_quality").Value = 4;
        login.Find<IntegerSlider>("qel_set_master").Value = 0;
        Assert.Equal((120, true, "Ultra"), (Quality.FrameCap, DisplayPreferences.ShowFps, Preferences.GetText("QualityPresetName")));
        // Zero percent has no finite decibel value, so it must arrive at the mixer as Silence.
        Assert.Equal(Mixer.Silence, Mixer.Main.GetVolume("masterVol"));

        await login.Click("qel_set_reset");
        await login.Game.Frames(2);
        Assert.Equal((60, 1f, "Default"), (Quality.FrameCap, Quality.RenderScale, login.Find<DropDown>("qel_set_quality").Choice));
        Assert.Equal(("100", "85"), (login.Text("qel_set_masterVal"), login.Text("qel_set_uiVal")));
        // The second language chip chose Spanish, and the reset must leave it in both places that
        // hold the language.
        Assert.Equal(("Spanish", "Spanish"), (QelLocalize.CurrentLanguage, SelvaneSettings.Instance!.GetGeneralSettings().language));
    });

    [Fact]
    public void No_key_reaches_the_form_behind_it_and_Escape_closes_it() => LoginVisit.ToTheForm(async login =>
    {
        await Open(login);
        await login.Game.Press(Key.Return);
        await login.Game.Seconds(1);
        // A Return that reached the form would have started a login, seen in a disabled button or
        // a message.
        Assert.True(login.Find<Button>("loginButton").Enabled);
        Assert.Null(login.Message);
        Assert.True(QelGameSettingsUI.IsOpen);
        await login.Game.Press(Key.Escape);
        Assert.False(QelGameSettingsUI.IsOpen || SelvaneSettings.Instance!.isWindowOpened());
    });

    [Fact]
    public void The_sound_tab_sets_decibels_once_it_has_settled() => LoginVisit.ToTheForm(async login =>
    {
        var slider = new Slider { Name = "SFXVolume" };
        var panel = new Panel("Sounds");
        panel.Root.Add(slider);
        using var wiring = new Wiring();
        new UISelvaneMusicSettings().Setup(wiring, panel.Root);
        var before = AudioChannel.Sfx.Level;
        Assert.Equal(before, slider.Value);
        // The panel has only just been set up, so this change must not reach the channel yet;
        // after 0.4 seconds the next one does.
        slider.Value = -20;
        Assert.Equal(before, AudioChannel.Sfx.Level);
        await login.Game.Seconds(0.4);
        slider.Value = -10;
        Assert.Equal(-10, Mixer.Main.GetVolume("sfxVol"));
    });

    /// <summary>
    /// Decibels are 20 * log10(percent / 100), so 50 gives -6.02. The result stops at -80, which
    /// reads back as 0, and that is why 0.01 is lost while 0.02 survives. Input above 100 counts as
    /// 100, and NaN counts as silence.
    /// </summary>
    [Theory]
    [InlineData(0.01f, -80, 0)]
    [InlineData(0.02f, -73.98f, 0.02f)]
    [InlineData(50, -6.02f, 50)]
    [InlineData(140, 0, 100)]
    [InlineData(float.NaN, -80, 0)]
    public void Percent_goes_to_decibels_and_back(float percent, float decibels, float back)
    {
        Assert.Equal(decibels, AudioChannel.PercentToDb(percent), 0.01f);
        Assert.Equal(back, AudioChannel.DbToPercent(AudioChannel.PercentToDb(percent)), 0.001f);
    }
}
