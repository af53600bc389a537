/*
 * Checks how the framework's loading screen is ended by keys, by a queue of requests, by a failure
 * and after a long teleport. WithTheLoader starts at the login form, makes the loader from its
 * template and hands it over with a list, in which scene arrivals and LOADING_SCENE_END events
 * stand in the order they happen. A test then asks for scenes, lets game time pass and compares
 * that list.
 */
using Selvane;

namespace Tests.Travel;

/// <summary>The framework's loading screen.</summary>
public class DocumentLoaderTests
{
    /// <summary>"Held" waits for the player, all others come in by themselves. The list takes what arrives, and each end.</summary>
    static void WithTheLoader(Func<LoginVisit, UISelvaneSceneLoader, List<string>, Task> body) => LoginVisit.ToTheForm(async login =>
    {
        var story = new List<string>();
        foreach (var place in new[] { "Held", "B", "C" }) Scenes.Register(place, _ => story.Add(place));
        SelvaneEventSystem.RegisterEvent(EVENTS.LOADING_SCENE_END, _ => story.Add("end"));
        Resources.Add("SceneLoaderManager", new VySceneLoaderManager { List = [new() { SceneName = "Held", SkipType = SceneSkipType.None }] });
        var loader = Resources.Load<Template>("UI/DocumentSceneLoader")!.Make().Get<UISelvaneSceneLoader>()!;
        await login.Game.Frames(2);
        await body(login, loader, story);
    });

    [Fact]
    public void A_key_continues_one_load_and_no_later_one() => WithTheLoader(async (login, loader, story) =>
    {
        loader.SkipType = SceneSkipType.None;
        for (var round = 0; round < 2; round++)
        {
            story.Clear();
            loader.LoadLevel("Held");
            await login.Game.Seconds(0.8);
            // This press comes before the load is ready to be continued, so it must not be saved
            // up: five seconds later the scene is still held.
            await login.Game.Press(Key.Space);
            await login.Game.Seconds(5);
            Assert.Empty(story);
            // One press is enough, and the others are surplus. If they were remembered, the second
            // round would not find its list empty.
            for (var i = 0; i < 3; i++) await login.Game.Press(Key.Space);
            await login.Game.Until(() => !login.Shows("LoaderRoot"));
            Assert.Equal(["Held", "end"], story);
        }
    });

    [Fact]
    public void Of_the_requests_that_wait_the_last_counts() => WithTheLoader(async (login, loader, story) =>
    {
        loader.LoadLevel("Held");
        await login.Game.Until(() => login.Shows("ContinueButton"));
        // C replaces B while Held still waits, so B never arrives. The screen stays up between
        // Held and C, which is why there is a single end.
        loader.LoadLevel("B");
        loader.LoadLevel("C");
        await login.Game.Frames(2);
        await login.Click("ContinueButton");
        await login.Game.Until(() => !login.Shows("LoaderRoot"));
        Assert.Equal(["Held", "C", "end"], story);
    });

    [Fact]
    public void A_load_that_fails_is_logged_once_and_the_screen_closes() => WithTheLoader(async (login, loader, story) =>
    {
        login.Game.Expect("Nowhere");
        loader.LoadLevel("Nowhere");
        await login.Game.Seconds(6);
        Assert.Single(Log.Recent, line => line.Text.Contains("failed to load"));
        // A failed load closes the screen without LOADING_SCENE_END, so the list stays empty.
        Assert.Equal((false, 0), (login.Shows("LoaderRoot"), story.Count));
    });

    /// <summary>
    /// The distance comes as text, and 15 itself is not yet long. At 15.5 the cover still stands
    /// after two seconds and is gone after four, with one end told.
    /// </summary>
    [Theory]
    [InlineData("15", 0)]
    [InlineData("15.5", 1)]
    public void A_long_teleport_is_covered_for_a_while(string distance, int ends) => WithTheLoader(async (login, _, story) =>
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.PLAYER_TELEPORTED, distance);
        await login.Game.Seconds(2);
        Assert.Equal(ends > 0, login.Shows("LoaderRoot"));
        await login.Game.Seconds(2);
        Assert.Equal((false, ends), (login.Shows("LoaderRoot"), story.Count));
    });
}
