/*
 * Starts the game at the login and checks which source decides each quality value: the level, the
 * preset, the player's own choices or the guards for weak devices. AtTheLogin waits for the
 * settings to exist before a test touches them. Many tests then change a value and let game time
 * pass, because the scripts behind it react later and not in the call. The others apply and read
 * within one step.
 */
using Qel;
using Selvane;

namespace Tests.Settings;

/// <summary>Without a screen nothing is known to be drawn in software, so these see what a graphics processor gets.</summary>
public class QualityTests
{
    static QualityPresetApplier Applier => QualityPresetApplier.Instance;

    static void AtTheLogin(Func<Game, Task> body) => Play(async game =>
    {
        await game.Until(() => SelvaneSettings.Instance is not null);
        await game.Frames(2);
        await body(game);
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    /// <summary>
    /// The last row is a name that no preset has: it falls back to a set of its own, between Medium
    /// and Ultra in samples and anisotropy.
    /// </summary>
    [Theory]
    [InlineData("Low", 1, 1, 1, 1)]
    [InlineData("Medium", 2, 4, 0, 1.5f)]
    [InlineData("Ultra", 8, 16, 0, 2)]
    [InlineData("Unheard of", 4, 8, 0, 2)]
    public void A_preset_has_the_last_word_over_the_level(string name, int samples, float anisotropy, int textureLimit, float bias) => AtTheLogin(_ =>
    {
        Applier.ApplyByName(name, persist: false);
        // The lowest level is applied after the preset and must not undo it. Without persist
        // nothing may be stored either.
        SelvaneSettings.Instance!.GetVideoSettings().quality = 0;
        SelvaneSettings.Instance.applySettings();
        Assert.Equal((samples, anisotropy, textureLimit, bias), (Quality.Samples, Quality.Anisotropy, Quality.TextureLimit, Quality.DetailBias));
        Assert.True(Quality.VerticalSync);
        Assert.False(Preferences.Has("QualityPresetName"));
        return Task.CompletedTask;
    });

    [Fact]
    public void What_the_player_set_value_by_value_holds_over_the_preset() => AtTheLogin(async game =>
    {
        var video = SelvaneSettings.Instance!.GetVideoSettings();
        // The stored numbers are not always those in force: texture limit 1 comes out as 2, a bias
        // of 0 as 0.3 and antialiasing 0 as one sample. All of them differ from what Ultra would
        // give.
        video.customSettings = true;
        video.masterTextureLimit = 1;
        video.lodBias = 0;
        video.antialiasing = 0;
        video.verticalSync = 0;
        Applier.ApplyByName("Ultra", persist: true);
        await game.Seconds(1.5);
        Assert.Equal((2, 0.3f, 1, false), (Quality.TextureLimit, Quality.DetailBias, Quality.Samples, Quality.VerticalSync));
    });

    /// <summary>
    /// A rate outside the range moves to the nearer end, 30 or 240, and the corrected rate is also
    /// the one remembered.
    /// </summary>
    [Theory]
    [InlineData(20, 30)]
    [InlineData(500, 240)]
    public void A_frame_rate_is_kept_within_bounds(int asked, int kept) => AtTheLogin(_ =>
    {
        FrameRateManager.Instance!.ChangeFrameRate(asked);
        Assert.Equal((kept, kept), (Quality.FrameCap, DisplayPreferences.FrameRate));
        return Task.CompletedTask;
    });

    [Fact]
    public void Low_memory_mode_lowers_the_budgets_and_caps_the_rate_until_the_player_picks_one() => AtTheLogin(async game =>
    {
        // These are the values before the mode is on; without them the later checks would not
        // prove a change.
        Assert.Equal((false, 0, 60), (QelPerfGuards.LowRamMode, QelCharacterLOD.MaxFullyRendered, Quality.FrameCap));
        QelPerfGuards.ForceLowRam = true;
        await game.Seconds(1.1);
        Assert.Equal((1, 8, 6), (Quality.TextureLimit, QelCharacterLOD.MaxFullyRendered, QelWeaponGlow.BudgetMobile));
        Assert.Equal((2, 1f, 1f, 1), (Quality.SkinWeights, Quality.Anisotropy, Quality.DetailBias, Quality.LightLimit));
        // The shown rate is the lower of the wish and the cap: 60 becomes 45, while 30 stays.
        Assert.Equal((45, 45, 30), (Quality.FrameCap, QelPerfGuards.ShownFps(60), QelPerfGuards.ShownFps(30)));

        // A rate picked by the player lifts the cap: 60 is back although low memory is still
        // forced, and int.MaxValue stands for no cap.
        QelPerfGuards.MarkFpsPicked(true);
        await game.Seconds(1.1);
        Assert.Equal((60, int.MaxValue), (Quality.FrameCap, QelPerfGuards.FpsCap));
    });

    [Fact]
    public void A_memory_warning_is_heeded_once_and_not_again_so_soon() => AtTheLogin(_ =>
    {
        foreach (var isHeeded in new[] { true, false })
        {
            // The flag drops first so that each round raises it anew; the second refusal is then
            // due to the short time between, not to a missing warning.
            Device.IsMemoryLow = false;
            Device.IsMemoryLow = true;
            Assert.Equal(isHeeded, QelPerfGuards.TakeMemoryWarning());
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void Cameras_take_volumes_only_while_one_is_loaded() => AtTheLogin(async game =>
    {
        Assert.True(Camera.Main!.TakesVolumes);
        Scenes.FindComponent<PostVolume>()!.Enabled = false;
        // The camera is not told at once that the volume is gone, so the test lets more than
        // eleven seconds pass.
        await game.Seconds(11.5);
        Assert.False(Camera.Main.TakesVolumes);
    });

    [Fact]
    public void An_effect_comes_and_goes_as_soon_as_the_player_says() => AtTheLogin(async game =>
    {
        var video = SelvaneSettings.Instance!.GetVideoSettings();
        Assert.Equal((1f, 0f), (PostVolume.StrengthOf("Bloom"), PostVolume.StrengthOf("MotionBlur")));
        // The volume itself stays enabled here. With all its effects off, the camera must stop
        // using it just the same.
        foreach (var effect in Scenes.FindComponent<PostVolume>()!.Effects) effect.Enabled = false;
        await game.Seconds(11.5);
        Assert.False(Camera.Main!.TakesVolumes);

        video.bloom = false;
        video.motionBlur = true;
        SelvaneSettings.Instance.ApplyCamEffect();
        // Two frames must do once the player's choice is applied, where the check above had to
        // wait for seconds.
        await game.Frames(2);
        Assert.Equal((0f, 1f, true), (PostVolume.StrengthOf("Bloom"), PostVolume.StrengthOf("MotionBlur"), Camera.Main.TakesVolumes));
    });

    /// <summary>The first preset leaves them to the level, where a later one may have changed them.</summary>
    [Theory]
    [InlineData(0, "Default", ShadowQuality.Off, false)]
    [InlineData(5, "Default", ShadowQuality.Soft, true)]
    [InlineData(5, "Low", ShadowQuality.Off, false)]
    [InlineData(0, "Medium", ShadowQuality.Hard, true)]
    public void Shadows_and_effects_follow_the_preset_and_then_the_level(int level, string preset, ShadowQuality shadows, bool effects) =>
        AtTheLogin(_ =>
    {
        SelvaneSettings.Instance!.GetVideoSettings().quality = level;
        // Ultra goes first so that the second preset has something to undo. "Default" then follows
        // the level, off at 0 and soft at 5, whereas "Low" and "Medium" overrule it.
        foreach (var name in new[] { "Ultra", preset }) Applier.ApplyByName(name, persist: false);
        Assert.Equal((shadows, effects), (Quality.Shadows, Quality.ImagePasses));
        return Task.CompletedTask;
    });

    [Fact]
    public void The_sweep_switches_off_only_the_outline_passes_that_show_nothing() => AtTheLogin(async game =>
    {
        QelPerfGuards.OutlineFamily = "Internal/";
        // Three cases: in the family without the keyword, in the family with it, and outside the
        // family. Only the first may lose its pass.
        Material plain = new("Internal/Copy"), showing = new("Internal/Copy"), other = new("Lit");
        showing.SetKeyword("OUTLINE", true);
        new SceneObject("Statue").Add<MeshRenderer>().Materials = [plain, showing, other];
        // One second more than the sweep's period, so that at least one sweep falls within the
        // wait.
        await game.Seconds(QelPerfGuards.OutlineSweepSeconds + 1);
        Assert.Equal([false, true, true], new[] { plain, showing, other }.Select(material => material.HasPass("DefaultUnlit")));
    });
}
