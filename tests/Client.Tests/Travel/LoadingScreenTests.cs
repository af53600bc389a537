/*
 * Checks the game's loading screen: closing over a scene change, replacing requests, waiting for
 * the player, failing, and the pictures, tips and download figures shown meanwhile. Most tests run
 * through AmongPlaces, whose list holds scene arrivals and LOADING_SCENE_END events together, so
 * that a scene which arrived but was not revealed can be told apart. It also switches off the wait
 * for a player and the atlas; tests about these set them again before they ask for a scene.
 * LoadProgress and SteadyFrames are tried without a game.
 */
using Qel;
using Selvane;
using Tests.Contents;
using Stage = Qel.QelSceneLoaderUI.Stage;

namespace Tests.Travel;

/// <summary>The game's loading screen, from the request for a scene until the cover has lifted.</summary>
public class LoadingScreenTests
{
    static QelSceneLoaderUI Loader => QelSceneLoaderUI.Live!;

    static string Text(string name) => Loader.Container!.Find<Label>(name)!.Text;
    static Task Lifted(Game game) => game.Until(() => !Loader.IsVisible);

    /// <summary>At the login, with three empty places to go to. The list takes what arrives, and what is revealed.</summary>
    static void AmongPlaces(Func<Game, List<string>, Task> body) => LoginVisit.ToTheForm(login =>
    {
        var story = new List<string>();
        foreach (var place in new[] { "A", "B", "C" }) Scenes.Register(place, _ => story.Add(place));
        SelvaneEventSystem.RegisterEvent(EVENTS.LOADING_SCENE_END, news => story.Add($"revealed {news.eventArgs[0]}"));
        // No player ever comes to these empty places, so the cover would otherwise wait for one
        // before it lifts.
        Loader.playerWaitSeconds = 0;
        Loader.atlas = null;
        return body(login.Game, story);
    });

    [Fact]
    public void A_scene_comes_in_behind_a_closed_cover_which_takes_its_time() => AmongPlaces(async (game, story) =>
    {
        var start = Clock.UnscaledTime;
        var shown = 0f;
        var opacity = (float?)null;
        // Taken at the very moment the scene arrives, when the cover has to be fully opaque.
        Scenes.SceneLoaded += (_, _) => opacity = Loader.Container!.Find("ld_root")!.Style.Opacity;
        Loader.LoadLevel("A");
        while (SceneCover.IsClosed)
        {
            // The progress that is shown may stand still but must not go back.
            Assert.True(Loader.ShownProgress >= shown);
            shown = Loader.ShownProgress;
            await game.Frames();
        }
        Assert.Equal((1, "100%", "Ready.", true), (opacity, Text("ld_pct"), Text("ld_status"), Loader.IsVisible));
        // Real time from the request until the cover begins to open, even though an empty scene is
        // there at once.
        Assert.InRange(Clock.UnscaledTime - start, 2.5, 3.5);
        await Lifted(game);
        Assert.Equal(["A", "revealed A"], story);
        Assert.Null(Loader.Container!.Panel);
    });

    [Fact]
    public void Of_several_requests_the_last_is_revealed_and_one_during_the_lifting_follows() => AmongPlaces(async (game, story) =>
    {
        // A is already on its way and still arrives, but is not revealed. B is replaced by C
        // before its turn and never loads.
        foreach (var place in new[] { "A", "B", "C" }) Loader.LoadLevel(place);
        // The world's UI is free again while the cover is still lifting. A request at this point
        // closes the cover once more, and C is loaded and revealed a second time.
        await game.Until(() => !Loader.IsWorldUiBlocked);
        Loader.LoadLevel("C");
        await game.Until(() => Loader.IsWorldUiBlocked);
        await Lifted(game);
        Assert.Equal(["A", "C", "revealed C", "C", "revealed C"], story);
    });

    [Fact]
    public void Another_scene_that_takes_over_lifts_the_cover_and_the_wanted_one_never_comes() => AmongPlaces(async (game, story) =>
    {
        Loader.LoadLevel("A");
        Loader.LoadLevel("C");
        await game.Frames(3);
        // B is loaded past the loader, while A is under way and C waits. Both are given up, and
        // the three further seconds show that neither comes late.
        Scenes.LoadNow("B");
        await Lifted(game);
        await game.Seconds(3);
        Assert.Equal(["B"], story);
        // The hold on scene activation is static, so it must be released along with the load that
        // was given up.
        Assert.False(QelSceneLoadOp.ActivationHeld);
    });

    [Fact]
    public void A_player_who_does_not_come_is_waited_for_in_words_but_not_for_ever() => AmongPlaces(async (game, _) =>
    {
        Loader.playerWaitSeconds = 25;
        Loader.LoadLevel("A");
        await game.Seconds(6.2);
        // The detail line counts the whole seconds since the cover closed, and the words change
        // once the wait grows long.
        Assert.Equal(("Entering the world…", "0:06"), (Text("ld_status"), Text("ld_detail")));
        await game.Seconds(6);
        Assert.Equal("The realm is slow to answer. Your place is safe.", Text("ld_status"));
        await Lifted(game);
        Assert.Contains(Log.Recent, line => line.Text.Contains("no player 25 s after 'A' arrived"));
    });

    /// <summary>
    /// The limit of 10000 is itself not covered, and neither is a distance that is no number. A
    /// covered teleport loads nothing: it starts at the Enter stage and reveals the scene that is
    /// already there.
    /// </summary>
    [Theory]
    [InlineData("10000", false)]
    [InlineData("10000.5", true)]
    [InlineData("far", false)]
    public void Only_a_long_teleport_is_covered(string distance, bool isCovered) => AmongPlaces(async (game, story) =>
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.PLAYER_TELEPORTED, distance);
        await game.Frames(3);
        Assert.Equal(isCovered, Loader is { IsWorldUiBlocked: true, CurrentStage: Stage.Enter });
        await Lifted(game);
        Assert.Equal(isCovered ? ["revealed Login"] : [], story);
    });

    /// <summary>
    /// With a dip of 0 the scene changes in plain sight; with more, the dip has to be up at the
    /// moment the scene arrives. Container stays null in both cases, so the full cover is not even
    /// built.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.5f)]
    public void The_hall_follows_the_login_without_a_cover(float dip) => LoginVisit.ToTheForm(async login =>
    {
        Loader.loginDipOutSeconds = dip;
        var wasDark = false;
        Scenes.SceneLoaded += (_, _) => wasDark = login.Shows("qel_sceneDip");
        await login.Game.Press(Key.Return);
        await login.InTheHall();
        await login.Game.Seconds(1);
        Assert.Equal((dip > 0, false, null), (wasDark, login.Shows("qel_sceneDip"), Loader.Container));
    });

    [Fact]
    public void A_scene_that_failed_is_tried_again_by_the_keyboard_and_only_then() => AmongPlaces(async (game, story) =>
    {
        game.Expect("Qel_OldMill");
        Loader.LoadLevel("Qel_OldMill");
        await game.Seconds(1);
        // The scene could be loaded from now on, yet five seconds later the failure still stands:
        // nothing is tried again until the player presses a key.
        Scenes.Register("Qel_OldMill", _ => { });
        await game.Seconds(5);
        Assert.Equal("Could not be loaded.", Text("ld_status"));
        Assert.Equal("Old Mill could not be loaded. Check your connection, then try again.", Text("ld_failMsg"));
        await game.Press(Key.Return);
        await Lifted(game);
        Assert.Equal(["revealed Qel_OldMill"], story);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void From_a_scene_that_cannot_be_loaded_there_is_a_way_back_to_the_login(bool byButton) => Visit.ToTheWorld(async visit =>
    {
        visit.Game.Expect("Nowhere");
        // Puts the visit in the middle of a scene change. The way back has to set this to true
        // again, whichever way is taken.
        visit.World.SceneLoaded = false;
        visit.Me.LoadLevel("Nowhere");
        await visit.Game.Seconds(1);
        if (byButton) await visit.Game.Click(Loader.Container!.Find("ld_leave")!);
        else visit.Me.Disconnected();
        await Lifted(visit.Game);

        var login = await LoginVisit.Begin(visit.Game);
        // Leaving by the button is the player's own wish and brings no message to the login,
        // whereas a lost connection does.
        Assert.Equal((GameState.Login, true, byButton), (visit.Me.SelvaneState, visit.World.SceneLoaded, login.Message is null));
    });

    [Fact]
    public void A_downloaded_scene_counts_its_bytes_and_waits_to_be_let_in()
    {
        // The noise keeps the download above 100,000 bytes, so that it can be caught unfinished.
        using var depot = new Depot(("isles/Scenes/Pier.json", "{}"), ("isles/Sand.txt", Depot.Noise(200_000)));
        depot.Play(async game =>
        {
            await Bundles.Start().Task;
            var load = QelSceneLoad.LoadAsync("Pier");
            // Has to be set before the scene is ready. The load then parks with all its bytes
            // counted, until activation is allowed.
            load.allowSceneActivation = false;
            Assert.True(load.TryGetDownload(out var done, out var total) && done < total && total > 100_000);
            await game.Until(() => load.IsParked);
            Assert.True(load.TryGetDownload(out done, out total) && done == total && QelSceneLoadOp.ActivationHeld);
            load.allowSceneActivation = true;
            await game.Until(() => Scenes.Active.Name == "Pier");
        });
    }

    [Fact]
    public void Pictures_and_tips_take_turns() => AmongPlaces(async (game, _) =>
    {
        Texture[] pictures = [.. Enumerable.Range(0, 2).Select(_ => Texture.FromPixels(1, 1, [Colour.White]))];
        Resources.Add(QelLoaderArt.Folder + "pair", new QelLoaderArt { images = pictures });
        // The art "lost" does not exist, so the fallback is used. Of the scene's own tips the
        // repeated 2 and the 9, which is out of range, drop out; z comes first and the general
        // tips follow.
        Loader.atlas = new() { entries = [new() { scenes = ["a"], art = "lost", tips = [2, 2, 9] }], tips = ["x", "y", "z"], fallbackArt = "pair" };
        // The stored turn is taken modulo the number of pictures: 3 of 2 gives picture 1, and the
        // next turn, 2, is stored.
        Preferences.Set("qel.loader.art.pair", 3);
        Loader.playerWaitSeconds = 25;
        Loader.LoadLevel("A");
        Assert.Same(pictures[1], Loader.Container!.Find("ld_wall")!.Style.BackgroundImage);
        Assert.Equal(("z", 2), (Text("ld_tip"), Preferences.GetInt("qel.loader.art.pair")));
        var read = "";
        for (var i = 0; i < 2; i++)
        {
            await game.Seconds(9.5);
            read += Text("ld_tip");
        }
        // Each of the other tips comes once before z could return, in either order.
        Assert.Contains(read, new[] { "xy", "yx" });
    });

    /// <summary>
    /// Units are steps of 1024, and both figures share one: 3,500,000 bytes are 3.3 MB, and 250,000
    /// are 244 KB.
    /// </summary>
    [Theory]
    [InlineData(1_048_576, 3_500_000, "1.0 / 3.3 MB")]
    [InlineData(250_000, 500_000, "244 / 488 KB")]
    public void A_download_is_told_in_a_unit_that_fits(long done, long total, string text)
    {
        var progress = new LoadProgress();
        progress.ShowDownload(done, total);
        Assert.Equal(text, progress.Detail(secondsShown: 0));
    }

    /// <summary>
    /// Steady means 12 frames in a row that also last 0.4 s together. A frame of 0.15 s after 0.1 s
    /// is no hitch, but 0.25 s is, and the count starts again: 8 + 12 = 20. In the last row the
    /// time decides: 48 frames of 1/128 s and one of 0.03 s make 0.405 s, so 49 are needed.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.15f, 12)]
    [InlineData(0.1f, 0.25f, 20)]
    [InlineData(1 / 128f, 0.03f, 49)]
    public void Frames_are_steady_when_none_has_hitched_for_a_while(float usual, float eighth, int needed)
    {
        var frames = new SteadyFrames(12, 0.4f);
        var count = 1;
        while (!frames.Note(count == 8 ? eighth : usual)) count++;
        Assert.Equal(needed, count);
    }
}
