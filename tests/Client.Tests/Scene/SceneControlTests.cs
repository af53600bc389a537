/*
 * Drives the small scripts behind buttons, switches and labels as a player would, and reads the
 * result from the engine's global state or from the disk. Each test builds just the objects its
 * script needs and fills in the script's fields as it is added. Two of the tests share one set of
 * options with a small off-screen picture, and the download test plays against a depot of its own.
 */
using Selvane;
using Tests.Contents;

namespace Tests.Scene;

/// <summary>Scripts behind the controls of a scene's canvas.</summary>
public class SceneControlTests
{
    /// <summary>
    /// The folder is made once, when the class is first used, so the tests that take these options
    /// share it.
    /// </summary>
    static readonly EngineOptions offScreen = new()
    {
        Screen = ScreenKind.OffScreen, Width = 64, Height = 48, DataFolder = Directory.CreateTempSubdirectory("qel-test-").FullName,
    };

    [Fact]
    public void Pictures_of_one_second_get_names_of_their_own_and_the_interface_always_returns() => Play(async game =>
    {
        var group = new SceneObject("Interface").Add<CanvasGroup>();
        var button = new SceneObject("Shutter").Add<MobileScreenshotButton>(button => (button.uiCanvas, button.filePrefix) = (group, "Lake"));
        // The second call comes while the first picture is pending and must not add one. The
        // interface is hidden at once and back within four frames; the result counts all pictures
        // so far.
        async Task<int> Shoot()
        {
            button.TakeScreenshot();
            button.TakeScreenshot();
            Assert.False(group.Shown);
            await game.Frames(4);
            Assert.True(group.Shown);
            return Directory.GetFiles(Gallery.Folder, "Lake_*.png", SearchOption.AllDirectories).Length;
        }

        // Steps of a millisecond keep both shots within one second of game time. Were their names
        // the same, the second would replace the first and the count would stay at 1.
        Clock.SteppedBy = 0.001f;
        Assert.Equal(1, await Shoot());
        Assert.Equal(2, await Shoot());
        game.Expect("could not be saved");
        Directory.Delete(Gallery.Folder, recursive: true);
        // A file now blocks the folder, so saving fails, and still the interface has to come back.
        File.WriteAllText(Gallery.Folder, "a file where the folder should be");
        button.TakeScreenshot();
        await game.Frames(4);
        Assert.True(group.Shown);
    }, offScreen);

    [Fact]
    public void The_display_stays_on_until_the_last_who_needs_it_is_gone() => Play(async game =>
    {
        SceneObject[] watchers = [new SceneObject("Arena").Add<NoSleep>().Object, new SceneObject("Duel").Add<NoSleep>().Object];
        // On the second turn one watcher is already gone and the display must still be kept on. It
        // is let go only after the loop, when none is left.
        foreach (var watcher in watchers)
        {
            Assert.True(Window.KeepsDisplayOn);
            watcher.Destroy();
            await game.Frames(2);
        }
        Assert.False(Window.KeepsDisplayOn);
    }, offScreen);

    [Fact]
    public void A_modest_picture_puts_aside_only_what_was_on_and_wakes_only_that() => Play(_ =>
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        // One light is on and one is off beforehand. After switching there and back the second
        // must still be off, so the script has to remember which lights it put out.
        Light lamp = eye.Add<Light>(), dark = eye.Add<Light>(static light => light.Enabled = false);
        var setting = new SceneObject("Setting").Add<GraphicsSettingsToggle>();
        setting.SelectTargetCamera(eye, [lamp, dark]);
        setting.OnToggleValueChanged(true);
        Assert.Equal((0.6f, 2, false), (Quality.DetailBias, Quality.TextureLimit, lamp.Enabled));
        setting.OnToggleValueChanged(false);
        Assert.Equal((2, true, false), (Quality.Level, lamp.Enabled, dark.Enabled));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_rate_is_chosen_by_the_switch_that_goes_on() => Play(async game =>
    {
        // The rate is stored before the manager and the panel exist, so that they start from it
        // and the switch for 60 is the one that is on.
        Preferences.Set("TargetFrameRate", 60);
        new SceneObject("Rate").Add<FrameRateManager>();
        CanvasToggle Switch() => new SceneObject("Switch").Add<CanvasToggle>();
        var panel = new SceneObject("Panel")
            .Add<CustomFPSSettings>(panel =>
            {
                panel.fps30Toggle = Switch();
                panel.fps60Toggle = Switch();
                panel.fps120Toggle = Switch();
            });
        await game.Frames(2);
        Assert.Equal((false, true, false), (panel.fps30Toggle!.IsOn, panel.fps60Toggle!.IsOn, panel.fps120Toggle!.IsOn));
        panel.fps120Toggle.IsOn = true;
        // Switching 60 off comes last and must change nothing; a script that answered every change
        // would go back to 60 here.
        panel.fps60Toggle.IsOn = false;
        Assert.Equal(120, Quality.FrameCap);
    });

    [Theory]
    [InlineData("Lake", true)]
    [InlineData("Nowhere", false)]
    public void A_label_is_fetched_and_its_end_is_told_either_way(string label, bool succeeds)
    {
        using var depot = new Depot(("Lake/Reed.txt", Depot.Noise(20_000)));
        depot.Play(async game =>
        {
            List<bool> told = [];
            var status = new SceneObject("Status").Add<CanvasLabel>();
            await Bundles.Start().Task;
            new SceneObject("Loader").Add<PreDownloadComponent>(loader =>
            {
                // The first row asks for "Reed", which the depot's only file provides; "Nowhere"
                // is passed on as it is and finds nothing.
                loader.preloadLabel = label == "Lake" ? "Reed" : label;
                loader.downloadStatusRichText = status;
                // The listener is attached while the component is being added, so an early end
                // cannot be missed.
                loader.CompletionEvent += told.Add;
            });
            await game.Until(() => told.Count > 0);
            Assert.Equal([succeeds], told);
            // The status text goes away by itself after success and failure alike.
            await game.Seconds(2.2);
            Assert.False(status.Object.Active);
        });
    }
}
