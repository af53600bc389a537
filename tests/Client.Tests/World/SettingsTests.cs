/*
 * Checks how the player's settings are stored, read back and brought up to date. Run starts a new
 * game on the same data folder, so two calls within one test act as two starts by the same player.
 * Tests either change the live settings in one run and look at them in the next, or write the
 * stored file by hand before a run. What lies in the folder is the link between runs.
 */
using Selvane;

namespace Tests.World;

public class SettingsTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so cases do not see one
    /// another's files, while the runs within one case share the folder.
    /// </summary>
    readonly string data = Directory.CreateTempSubdirectory("qel-test-").FullName;
    string Stored => Path.Combine(data, "user.settings");

    /// <summary>Starts the settings in a game of their own, as a player's next start would.</summary>
    void Run(Action<SelvaneSettings> check, Action? before = null) => Run((_, settings) =>
    {
        check(settings);
        return Task.CompletedTask;
    }, before);

    void Run(Func<Game, SelvaneSettings, Task> check, Action? before = null, bool keepsData = false) => Play(async game =>
    {
        // The message is announced for runs with a sound file too, since this method does not know
        // what the test has put in the folder.
        game.Expect("The settings could not be read");
        // This runs inside the new game but before the settings component exists, so a change to
        // the resources takes effect before anything is loaded.
        before?.Invoke();
        var loaded = 0;
        // The handler is registered before the component is added, otherwise the event could pass
        // unheard and the wait below would not end. That wait asks for exactly one event, so a
        // second one before the check would make it fail as well.
        SelvaneEventSystem.RegisterEvent(EVENTS.SETTINGS_LOADED, _ => loaded++);
        new SceneObject("Client").Add<ClientAPI>(api => api.scriptObject = new("Services"));
        new SceneObject("Settings").Add<SelvaneSettings>();
        await game.Until(() => loaded == 1);
        await check(game, SelvaneSettings.Instance!);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null, DataFolder = data }, keepsData);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_a_player_has_set_is_there_after_a_restart(bool inFile)
    {
        // With inFile true this chooses the file, whatever the name says. Both runs need it, so
        // that the second looks where the first has stored.
        void StoreElsewhere() => Resources.Load<GeneralSettings>("Settings/GeneralSettings")!.saveInFile = inFile;
        Run(settings =>
        {
            // The defaults are checked first, so that the different values in the second run can
            // only come from storage.
            Assert.Equal((0.035f, Key.W, true), (settings.GetGeneralSettings().sensitivityMouse, settings.GetKeySettings().moveForward.key,
                settings.GetGeneralSettings().showHelmet));
            // The values are changed on the live objects and no save is called, so storing them is
            // left to the settings themselves.
            settings.GetAudioSettings().sfxLevel = -12.5f;
            settings.GetGeneralSettings().showHelmet = false;
            settings.GetKeySettings().jump.key = Key.J;
            // The extremes of long show that the numbers are not passed through a double, which
            // would turn 9223372036854775807 into 9223372036854775808. The list without entries
            // next to it must come back as a list and not vanish.
            settings.GetQuestListSelected()[long.MaxValue] = [3, long.MinValue];
            settings.GetQuestListSelected()[7] = [];
            settings.GetCredentials().l = "Zoë";
            settings.GetCredentials().p = "open sesame";
        }, StoreElsewhere);
        Assert.All(Directory.GetFiles(data), file => Assert.DoesNotContain("sesame", File.ReadAllText(file)));
        Run(settings =>
        {
            // Reading the level back is not enough: it must also have been applied to the mixer.
            Assert.Equal(-12.5f, Mixer.Main.GetVolume("sfxVol"));
            Assert.Equal((Key.J, false), (settings.GetKeySettings().jump.key, settings.GetGeneralSettings().showHelmet));
            Assert.Equal([3, long.MinValue], settings.GetQuestListSelected()[long.MaxValue]);
            Assert.Empty(settings.GetQuestListSelected()[7]);
            Assert.Equal(("Zoë", "open sesame"), (settings.GetCredentials().l, settings.GetCredentials().p));
        }, StoreElsewhere);
    }

    [Fact]
    public void A_change_is_on_the_disk_before_a_crash_can_take_it() => Run(async (game, settings) =>
    {
        settings.GetAudioSettings().sfxLevel = -12.5f;
        // The game is still running here, so the write cannot be left to its end. ReadAllText
        // throws if there is no file, so one must exist by the first look.
        await game.Until(() => File.ReadAllText(Stored).Contains("-12.5"));
    }, keepsData: true);

    /// <summary>
    /// The text that is cut off fails as JSON. The last three are well-formed but have the wrong
    /// shape: a number for a section, a list for the whole, and a null among the actions. Parsing
    /// alone would not turn them away.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{ \"videoSettings\": { \"quality\": 2 }, ")]
    [InlineData("{ \"videoSettings\": 3 }")]
    [InlineData("[]")]
    [InlineData("{ \"keySettings\": { \"switchWeapon\": {}, \"additionalActions\": [null] } }")]
    public void A_damaged_file_is_set_aside_and_the_game_starts_with_its_own_settings(string damaged)
    {
        File.WriteAllText(Stored, damaged);
        // The default quality is 3, while the text that is cut off says 2. A file taken over
        // halfway would show up here.
        Run(settings => Assert.Equal(3, settings.GetVideoSettings().quality));
        Assert.Equal(damaged, File.ReadAllText(Stored + ".broken-1"));
        // A second start must work as well with what the first one left in the folder.
        Run(settings => Assert.Equal(Key.W, settings.GetKeySettings().moveForward.key));
    }

    [Fact]
    public void Files_of_older_versions_are_brought_up_to_date()
    {
        File.WriteAllText(Stored, """{ "audioSettings": { "masterLevel": -3, "musicLevel": -15, "sfxLevel": -15 }, "keySettings": { "jump": { "key": 106 } }, "credential": { "_l": "QW5u", "_p": "in the clear" } }""");
        Run(settings =>
        {
            // No switch of weapons: the keys are from before there was one.
            Assert.Equal(Key.Space, settings.GetKeySettings().jump.key);
            // The same stored -15 becomes -1.9382 for the music and stays -15 for the effects,
            // while the master goes from -3 to 0. The conversion thus differs by channel.
            Assert.Equal((0, -1.9382f, -15),
                (settings.GetAudioSettings().masterLevel, settings.GetAudioSettings().musicLevel, settings.GetAudioSettings().sfxLevel));
            Assert.Equal(("Ann", "in the clear"), (settings.GetCredentials().l, settings.GetCredentials().p));
            // This is the very number that was converted to 0 above. The next start must leave it
            // at -3, which shows that a file already brought up to date is not converted again.
            settings.GetAudioSettings().masterLevel = -3;
        });
        Assert.DoesNotContain("in the clear", File.ReadAllText(Stored));
        Run(settings => Assert.Equal(-3, settings.GetAudioSettings().masterLevel));

        // This file does have a switch of weapons, so its keys are taken over: 120 is read as X.
        // The two flags are turned on regardless of what is stored, and additional actions written
        // as an object instead of a list give an empty list.
        File.WriteAllText(Stored, """{ "keySettings": { "switchWeapon": { "key": 120, "canChange": false, "show": false }, "additionalActions": { "wave": {} } } }""");
        Run(settings =>
        {
            var keys = settings.GetKeySettings();
            Assert.Equal((Key.X, true, true), (keys.switchWeapon.key, keys.switchWeapon.canChange, keys.switchWeapon.show));
            Assert.Equal(Key.Space, keys.jump.key);
            Assert.Empty(keys.additionalActions);
        });
    }
}
