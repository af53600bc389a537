/*
 * Exercises SelvaneSettings and the classes around it inside games started with ScreenKind.None.
 * Run prepares such a game with the general settings as a resource, a client and the settings
 * component, then hands the body the live instance. The bodies call the handlers and lookups
 * directly and compare what comes back, so no server takes part. The tests of the login scene and
 * of remembered accounts start Play themselves, because they need a different set of objects.
 */
using Selvane;

namespace Tests.World;

public class SettingsServiceTests
{
    sealed class Window : UISelvaneWindowBase;

    /// <summary>
    /// The general settings become a resource before the component is added, so that they can be
    /// found when it starts. A test that passes none gets a fresh GeneralSettings with its
    /// defaults. The wait for Instance is what makes the null-forgiving hand-over to the body
    /// valid.
    /// </summary>
    static void Run(Func<Game, SelvaneSettings, Task> body, GeneralSettings? general = null) => Play(async game =>
    {
        Resources.Add("Settings/GeneralSettings", general ?? new());
        new SceneObject("Client").Add<ClientAPI>(api => api.scriptObject = new("Services"));
        new SceneObject("Settings").Add<SelvaneSettings>();
        await game.Until(() => SelvaneSettings.Instance is not null);
        await body(game, SelvaneSettings.Instance!);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    /// <summary>It shows by itself.</summary>
    static Window Open(string name) => new SceneObject(name).Add<Document>().Add<Window>(window => window.hideOnEscKey = true);

    [Fact]
    public void Windows_lie_in_the_order_in_which_they_were_opened_and_Escape_closes_the_last() => Run(async (game, settings) =>
    {
        // All 32 windows are opened in one go, without a frame between them, so their order has to
        // come from the sequence of opening and not from time.
        var windows = Enumerable.Range(0, 32).Select(number => Open($"Window {number}")).ToArray();
        float[] Orders(params int[] numbers) => [.. numbers.Select(number => windows[number].uiDocument!.Order)];
        // Counting back from 50 for the newest, window n gets 19 + n, but not less than 20. Window
        // 2 gets 21 and window 1 gets 20. Window 0 would get 19 and is held at 20, so the two
        // oldest share an order.
        Assert.Equal([50, 49, 48, 47, 21, 20, 20], Orders(31, 30, 29, 28, 2, 1, 0));
        await game.Frames(2);

        await game.Press(Key.Escape);
        Assert.Equal((false, true), (windows[31].IsVisible, windows[30].IsVisible));
        // While an element of the interface has the focus, Escape must leave the windows alone, so
        // window 30 is still open after the key.
        ClientAPI.Instance!.UiElementFocused = true;
        await game.Press(Key.Escape);
        Assert.True(windows[30].IsVisible);
        ClientAPI.Instance.UiElementFocused = false;
        // Window 30 is destroyed without having been closed. The next Escape has to pass over it
        // and close 29. If the dead window were still counted as the last, the key would be spent
        // on it.
        windows[30].Object.DestroyNow();
        await game.Press(Key.Escape);
        Assert.Equal((false, true), (windows[29].IsVisible, windows[28].IsVisible));
    });

    [Fact]
    public void Designers_colours_portraits_and_scenes_are_found() => Run((_, settings) =>
    {
        // Qualities count from 1 and are held within the three colours given below: -1 and 1 give
        // the first, 2 the second, 3 and 9 the last. The pattern with var matches whatever comes
        // and serves to name the colour for the two comparisons.
        Assert.Equal(["Red", "Red", "Green", "Blue", "Blue"], new[] { -1, 1, 2, 3, 9 }.Select(quality =>
            settings.ItemQualityColor(quality) is var colour && colour.R > 0 ? "Red" : colour.G > 0 ? "Green" : "Blue"));
        Assert.Equal("#FFEB04", settings.MobNameNeutralColorHash);
        // Two entries carry the race name Human, and the woman is in the second. The search
        // therefore may not end at the first entry whose race fits. The next check shows that
        // capitals matter in the name.
        Assert.Equal("b", settings.Avatars("Human", "Woman", "Monk")?.Single()?.Name);
        Assert.Null(settings.Avatars("human", "Woman", "Monk"));
        Assert.Equal("a", settings.Avatar("a")?.Name);

        // The links are added when the settings are already running, so they must be looked up no
        // earlier than the click.
        Resources.Add("Settings/WebLinks", new WebLinks { createURL_EN = "https://vellumar.test/create" });
        settings.ClickCreateUrl();
        Assert.Equal("https://vellumar.test/create", Browser.LastOpened);
        // The links above name no shop, so the address is built from the game site's home instead.
        settings.ClickShopWebPageUrl();
        Assert.Equal($"{Qel.GameSite.Home}/shop", Browser.LastOpened);

        Resources.Add("Settings/Camera/CameraDefaultSettings", new CameraSettings { height = 3 });
        // Yard is listed twice, and the first entry has to win: it brings the rotateSpeed of 9. It
        // has no camera settings, so the height of 3 comes from the default resource above. Cave
        // is not listed and gets the default controller with its 5.
        var scenes = new CameraScenesSettings
        {
            defaultControllerSettings = new(),
            overwrite = [new() { SceneName = "Yard", ControllerSettings = new() { rotateSpeed = 9 } }, new() { SceneName = "Yard" }],
        };
        Assert.Equal((9, 3), (scenes.GetSceneInfo("Yard").ControllerSettings!.rotateSpeed, scenes.GetSceneInfo("Yard").CameraSettings!.height));
        Assert.Equal(5, scenes.GetSceneInfo("Cave").ControllerSettings!.rotateSpeed);
        return Task.CompletedTask;
    }, new()
    {
        itemQualityColor = [new(1, 0, 0), new(0, 1, 0), new(0, 0, 1)],
        races = [Race("Human", "Man", "Monk", "a"), Race("Human", "Woman", "Monk", "b")],
    });

    [Fact]
    public void The_definition_server_names_actions_qualities_and_scenes() => Run((_, settings) =>
    {
        var keys = settings.GetKeySettings();
        // These stand for what the player had before the server's list arrives: one action the
        // server knows too, and one it does not.
        keys.additionalActions = [new() { name = "wave", key = Key.V }, new() { name = "gone" }];
        // The server's list decides which actions exist and in what order, while a key already
        // bound to a known name is kept. So wave keeps V, bow starts without a key, and gone is
        // dropped.
        settings.HandleActionsPrefabData(new() { ["aNum"] = 2, ["a0"] = "bow", ["a1"] = "wave" });
        Assert.Equal([("bow", Key.None), ("wave", Key.V)], keys.additionalActions.Select(action => (action.name, action.key)));
        Assert.Equal(Key.V, keys["wave"]?.key);

        settings.HandleGamePrefabData(new() { ["num"] = 2, ["c0"] = "Plain", ["c1"] = "Fine" });
        // The message counts names from c0 but qualities are numbered from 1, so c1 is quality 2.
        Assert.Equal("Fine", settings.qualityNames[2]);

        // All three names land in GameInstances in the order sent. The number under t then sorts
        // them further: 4 puts Pit among the arenas and 2 puts Cave among the dungeons, while Yard
        // with 0 is in neither.
        settings.HandleInstancesData(
            new() { ["num"] = 3, ["i0t"] = 0, ["i0n"] = "Yard", ["i1t"] = 4, ["i1n"] = "Pit", ["i2t"] = 2, ["i2n"] = "Cave" });
        Assert.Equal(("Yard Pit Cave", "Pit", "Cave"), (string.Join(' ', settings.GameInstances), string.Join(' ', settings.ArenaInstances),
            string.Join(' ', settings.DungeonInstances)));
        return Task.CompletedTask;
    });

    [Fact]
    public void Without_a_client_the_login_is_loaded_once() => Play(async game =>
    {
        var loads = 0;
        Scenes.Register("Login", _ => loads++);
        new SceneObject("Settings").Add<SelvaneSettings>();
        // The object is kept across the change of scene, so the settings live on after the login
        // has loaded and would have the chance to load it again during the ten frames.
        Scenes.FindComponent<SelvaneSettings>()!.Object.Keep();
        await game.Frames(10);
        Assert.Equal(1, loads);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Diya.Art.ArtMakers).Assembly, typeof(Client).Assembly] });

    [Fact]
    public void A_remembered_account_comes_back_and_its_password_is_sealed() => Play(async game =>
    {
        // Makes a login screen with new, unfilled controls. Whatever the second screen shows can
        // therefore have come only through the preferences, not from the first screen.
        SaveAccountsAsPreferences Screen() =>
            new SceneObject("Login")
                .Add<SaveAccountsAsPreferences>(screen =>
                {
                    screen.remember = new();
                    screen.username = new();
                    screen.password = new();
                });
        var first = Screen();
        first.remember!.Value = true;
        first.username!.Value = "Ann";
        first.password!.Value = "open sesame";
        first.SaveAccount();
        Assert.DoesNotContain("sesame", Preferences.GetText("saved_password"));
        var second = Screen();
        await game.Frames();
        Assert.Equal((true, "Ann", "open sesame"), (second.remember!.Value, second.username!.Value, second.password!.Value));
        // Saving with the box unticked must also remove what an earlier save had stored.
        second.remember.Value = false;
        second.SaveAccount();
        Assert.False(Preferences.Has("saved_password"));
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    /// <summary>
    /// Builds a race with a single gender, class and portrait. The picture is one pixel of four
    /// bytes, as the tests look at nothing but its name.
    /// </summary>
    static RaceAvatar Race(string race, string gender, string className, string portrait) => new()
    {
        name = race,
        genders = [new()
        {
            name = gender,
            classes = [new() { name = className, avatars = [new Sprite(Texture.FromPixels(1, 1, new byte[4])) { Name = portrait }] }],
        }],
    };
}
