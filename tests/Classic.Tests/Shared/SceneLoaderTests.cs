/*
 * Drives the loading screens with small registered scenes and checks what arrives, in which order,
 * and when the screen lets go. WithTheLoader builds a loader from a template and hands over a list
 * that collects the names of scenes as they are built and "end" for each closing event. The waits
 * in seconds are part of what is tested, as they fall before or after a moment at which the screen
 * changes. The tests on a full visit cover failed journeys and the requests sent on arrival.
 */
using Qel;
using Selvane;

namespace Tests.Shared;

/// <summary>The older loading screens, which go by the same rules.</summary>
public class SceneLoaderTests
{
    const string OfTheDocuments = "UI/DocumentSceneLoader", OfTheCanvas = "canvas/loading/scene-loader";

    /// <summary>"Held" waits for the player, all others come in by themselves. The list takes what arrives, and each end.</summary>
    static void WithTheLoader(string template, Func<LoginVisit, SceneLoader, List<string>, Task> body) => LoginVisit.ToTheForm(async login =>
    {
        var story = new List<string>();
        foreach (var place in new[] { "Held", "B", "C" }) Scenes.Register(place, _ => story.Add(place));
        SelvaneEventSystem.RegisterEvent(EVENTS.LOADING_SCENE_END, _ => story.Add("end"));
        Resources.Add("SceneLoaderManager", new VySceneLoaderManager { List = [new() { SceneName = "Held", SkipType = SceneSkipType.None }] });
        var loader = Resources.Load<Template>(template)!.Make().Get<SceneLoader>()!;
        loader.Object.Keep();
        await login.Game.Frames(2);
        await body(login, loader, story);
    });

    [Theory]
    [InlineData(OfTheDocuments)]
    [InlineData(OfTheCanvas)]
    public void A_key_continues_one_load_and_no_later_one(string template) => WithTheLoader(template, async (login, loader, story) =>
    {
        // Two rounds with the same loader show that nothing is carried over. The key pressed after
        // 0.8 seconds comes too early and must not count, so the story is still empty five seconds
        // later. Of the three presses that follow, one continues the load and the spare ones must
        // not let the second round through.
        loader.SkipType = SceneSkipType.None;
        for (var round = 0; round < 2; round++)
        {
            story.Clear();
            loader.LoadLevel("Held");
            await login.Game.Seconds(0.8);
            await login.Game.Press(Key.Space);
            await login.Game.Seconds(5);
            Assert.Empty(story);
            for (var i = 0; i < 3; i++) await login.Game.Press(Key.Space);
            await login.Game.Until(() => !loader.IsWorldUiBlocked);
            Assert.Equal(["Held", "end"], story);
        }
    });

    [Theory]
    [InlineData(OfTheDocuments)]
    [InlineData(OfTheCanvas)]
    public void Of_the_requests_that_wait_the_last_counts(string template) => WithTheLoader(template, async (login, loader, story) =>
    {
        loader.LoadLevel("Held");
        await login.Game.Seconds(5);
        loader.LoadLevel("B");
        loader.LoadLevel("C");
        await login.Game.Frames(2);
        loader.LoadNextScene();
        await login.Game.Until(() => !loader.IsWorldUiBlocked);
        // B is replaced by C while Held still waits for the player. Held arrives all the same, and
        // there is one end for the whole chain, not one per scene.
        Assert.Equal(["Held", "C", "end"], story);
    });

    [Fact]
    public void A_load_that_fails_is_logged_once_and_the_screen_closes() => WithTheLoader(OfTheDocuments, async (login, loader, story) =>
    {
        // No scene of this name is registered, and the error is announced beforehand as expected.
        // The story must stay empty, so a failed load does not report an end either.
        login.Game.Expect("Nowhere");
        loader.LoadLevel("Nowhere");
        await login.Game.Seconds(6);
        Assert.Single(Log.Recent, line => line.Text.Contains("failed to load"));
        Assert.Equal((false, 0), (loader.IsWorldUiBlocked, story.Count));
    });

    [Theory]
    [InlineData("documents")]
    [InlineData("canvas")]
    public void Whoever_cannot_come_to_a_place_is_led_back_to_the_login(string ui) => Visit.ToTheWorld(async visit =>
    {
        visit.Game.Expect("hambala");
        // The file has to be gone before the realm sends the player there. Single makes the test
        // fail at once if the pattern fits no file or several.
        File.Delete(Directory.GetFiles(Files.DataPath("realm", "downloads", ""), "*shambala*").Single());
        visit.InRealm(world => world.Try(visit.Guest, "go Qel_Shambala"));
        await visit.Game.Until(() => Scenes.Active.Name == "Login" && !SceneCover.IsShown);
    }, new() { Ui = ui });

    [Theory]
    [InlineData("documents")]
    [InlineData("canvas")]
    public void In_a_new_place_each_window_asks_once(string ui) => Visit.ToTheWorld(async visit =>
    {
        // Written in sorted order, because what is heard is sorted before the comparison. The
        // order of arrival does not matter, but a request that is missing or sent twice fails.
        string[] asked = ["sv.GET_ALL_VIP", "sv.GET_RANKING_LIST", "sv.GET_VIP"];
        var heard = visit.Overhear(asked.Contains);
        await visit.GoTo("Qel_MainWorld");
        await visit.Game.Seconds(3);
        await visit.Answered();
        Assert.Equal(asked, heard.Order());
    }, new() { Ui = ui });

    [Theory]
    [InlineData("15", 0)]
    [InlineData("15.5", 1)]
    public void A_long_teleport_is_covered_for_a_while(string distance, int ends) => WithTheLoader(OfTheDocuments, async (login, loader, story) =>
    {
        // The distances lie on either side of the limit: 15 is not covered, 15.5 is. For the
        // longer one the picture shows at 0.5 seconds and is gone at 2, while the loader still
        // blocks. At 4 seconds the loader is free as well and has reported one end. For the
        // shorter one nothing shows and no end is told.
        var picture = new SceneObject("Cover").Add<LoadingScreen>();
        picture.loadingScreenExtraDuration = 1;
        await login.Game.Frames(2);
        SelvaneEventSystem.DispatchEvent(EVENTS.PLAYER_TELEPORTED, distance);
        await login.Game.Seconds(0.5);
        Assert.Equal(ends > 0, LoadingScreen.IsShown);
        await login.Game.Seconds(1.5);
        Assert.Equal((ends > 0, false), (loader.IsWorldUiBlocked, LoadingScreen.IsShown));
        await login.Game.Seconds(2);
        Assert.Equal((false, ends), (loader.IsWorldUiBlocked, story.Count));
    });

    [Fact]
    public void Whoever_walks_into_a_trigger_goes_to_its_scene() => WithTheLoader(OfTheCanvas, async (login, loader, story) =>
    {
        var door = Scenes.Active.Add("Door", place =>
        {
            place.Add<SphereCollider>(region => region.IsTrigger = true);
            place.Add<VyTriggerLoad>(trigger => trigger.SceneName = "B");
        });
        var walker = Scenes.Active.Add("Walker", walker => walker.Add<Mover>());
        // The walker starts five units to the side and gets a moment there, so that being set on
        // the door counts as entering it.
        walker.Position = door.Position + Vector3.Right * 5;
        await login.Game.Seconds(0.2);
        walker.Position = door.Position;
        await login.Game.Until(() => story.Contains("B"));
    });

    [Fact]
    public void Who_waits_too_long_for_the_definitions_may_go_on_and_in_the_end_must() => LoginVisit.ToTheForm(async login =>
    {
        var cover = Resources.Load<Template>("canvas/loading/definitions")!.Make().Get<CanvasLoadingPrefabData>()!;
        await login.Game.Frames(2);
        Assert.False(cover.background!.ActiveInTree);
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_SHOW);
        // The times add up from the event: at 29 seconds there is only the cover, at 31 the skip
        // button has appeared, and at 122 the cover has closed without anyone pressing it.
        await login.Game.Seconds(29);
        Assert.Equal((true, false), (cover.background.ActiveInTree, cover.skipButton!.Object.ActiveInTree));
        await login.Game.Seconds(2);
        Assert.True(cover.skipButton.Object.ActiveInTree);
        await login.Game.Seconds(91);
        Assert.False(cover.background.ActiveInTree);
    });
}
