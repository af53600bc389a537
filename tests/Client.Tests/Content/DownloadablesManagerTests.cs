/*
 * Plays short games against a small content depot to check how DownloadablesManager loads the
 * prefabs named by reference or label, places them, and clears them again. The manager reports
 * through static events and static state (AllPrefabsLoaded, TryGetDownload), so the tests watch
 * what carries over when one scene gives way to another. Each test builds its depot with Map,
 * starts a manager inside depot.Play, and waits on conditions rather than on a fixed number of
 * frames.
 */
using Selvane;

namespace Tests.Contents;

public class DownloadablesManagerTests
{
    /// <summary>
    /// The noise makes "houses" 200,000 bytes larger, so that a throttled download lasts long
    /// enough to be interrupted. The label file ties Mill and Inn to "houses"; Ground has no label
    /// and can be reached only by reference.
    /// </summary>
    static Depot Map() => new(
        ("ground/Maps/Ground.template", """{ "children": [{ "name": "Rock" }] }"""), ("houses/Maps/Mill.template", "{}"),
        ("houses/Maps/Inn.template", "{}"), ("houses/Noise.txt", Depot.Noise(200_000)),
        ("labels.json", """{ "labels": { "Maps/Mill": ["houses"], "Maps/Inn": ["houses"] } }"""));

    [Fact]
    public void A_scenes_content_is_placed_and_goes_with_it()
    {
        using var depot = Map();
        depot.Play(async game =>
        {
            var told = new List<string>();
            DownloadablesManager.OnLoadProgress += (made, all) => told.Add($"{made}/{all}");
            DownloadablesManager.OnAllPrefabsLoaded += () => told.Add("all");
            var manager = new SceneObject("Content").Add<DownloadablesManager>(manager =>
            {
                // The blank reference and the blank label below are not counted. Ground and Bridge
                // by reference plus Mill and Inn by label make the total of 4 in the progress
                // told.
                manager.prefabRefs = [new("Maps/Ground"), new("Maps/Bridge"), new(" ")];
                manager.labelsToLoad = ["houses", ""];
                manager.parentContainer = new("Map");
            });
            var pauses = Clock.UnscaledTime;
            await game.Until(() => DownloadablesManager.AllPrefabsLoaded);
            // The bridge does not exist: three attempts, at least a second apart.
            Assert.True(Clock.UnscaledTime - pauses >= 2);
            Assert.Equal(3, Log.Recent.Count(line => line.Text.Contains("failed for: Maps/Bridge")));
            // Progress counts successes only: Bridge fails, so "4/4" is never told, yet the pass
            // still ends with "all".
            Assert.Equal(["1/4", "2/4", "3/4", "all"], told);
            var map = Scenes.Find("Map")!;
            Assert.Equal(["Ground", "Inn", "Mill"], map.Children.Select(place => place.Name));
            Assert.True(map.Find("Ground/Rock")!.IsStatic);

            manager.Object.Destroy();
            await game.Frames(2);
            Assert.Empty(map.Children);
            Assert.False(DownloadablesManager.AllPrefabsLoaded);
        });
    }

    [Fact]
    public void A_pass_ends_with_its_scene()
    {
        using var depot = Map();
        // At this rate the noise alone takes about two thirds of a second. The 1.5 seconds waited
        // after the change of scene would therefore be enough to finish, had the download gone on.
        depot.Troubles.BytesPerSecond = 300_000;
        depot.Play(async game =>
        {
            var told = 0;
            DownloadablesManager.OnAllPrefabsLoaded += () => told++;
            Scenes.Register("Old", scene =>
                scene.Add("Content", content => content.Add<DownloadablesManager>(manager => manager.labelsToLoad = ["houses"])));
            Scenes.Register("New", _ => { });
            Scenes.LoadNow("Old");
            await game.Until(() => DownloadablesManager.TryGetDownload(out var downloaded, out var total) && downloaded > 0 && downloaded < total);
            Scenes.LoadNow("New");
            await game.Seconds(1.5);
            Assert.Empty(Scenes.Active.Objects);
            Assert.Equal((0, false), (told, DownloadablesManager.AllPrefabsLoaded));
            Assert.False(DownloadablesManager.TryGetDownload(out _, out _));
            Assert.True(Bundles.MissingNow("houses") > 0);

            // Back again, it goes on.
            Scenes.LoadNow("Old");
            await game.Until(() => DownloadablesManager.AllPrefabsLoaded);
            // The Content object, Inn and Mill: without a parentContainer the prefabs count among
            // the scene's own objects.
            Assert.Equal(3, Scenes.Active.Objects.Count);
        });
        Assert.Equal(["houses", "houses+"], depot.Asked);
    }

    [Fact]
    public void What_the_last_scene_still_tries_to_load_leaves_the_next_one_ready()
    {
        using var depot = Map();
        depot.Play(async game =>
        {
            Scenes.Register("Old", scene =>
                scene.Add("Content", content => content.Add<DownloadablesManager>(manager => manager.prefabRefs = [new("Maps/Bridge")])));
            Scenes.Register("New", scene => scene.Add("Content", content => content.Add<DownloadablesManager>()));
            Scenes.LoadNow("Old");
            // Leaves the scene with two of Bridge's three attempts still to come. The three
            // seconds waited later give them time to run out, and their end must not reset the new
            // scene's readiness.
            await game.Until(() => Log.Recent.Any(line => line.Text.Contains("1/3 failed for: Maps/Bridge")));
            Scenes.LoadNow("New");
            await game.Until(() => DownloadablesManager.AllPrefabsLoaded);
            await game.Seconds(3);
            Assert.True(DownloadablesManager.AllPrefabsLoaded);
        });
    }

    [Fact]
    public void A_scene_without_content_is_ready_at_once()
    {
        using var depot = Map();
        depot.Play(async game =>
        {
            new SceneObject("Content").Add<DownloadablesManager>();
            await game.Frames(2);
            Assert.True(DownloadablesManager.AllPrefabsLoaded);
        });
    }
}
