/*
 * Tests how the effects of coordinated casts are found by path while the game runs. Resolve never
 * waits: it returns the template if it has it, and otherwise returns null and begins to fetch it
 * for a later call. Warming counts the effects being fetched, so tests wait for it to reach 0
 * before asking again. Missing counts names that the catalogue doesn't know. Effects added to the
 * game's own resources come before those of the bundles.
 */
using Qel;

namespace Tests.Contents;

public class CoordLibraryTests
{
    const string Ember = "Content/CoordinatedEffects/Ember", Frost = "Content/CoordinatedEffects/Frost";

    /// <summary>
    /// The two effects lie in separate bundles and share the label qel-coord. Through it the
    /// library can fetch the others once the first is asked for.
    /// </summary>
    static Depot Effects() => new(
        ($"4p0_00_coords/{Ember}.template", """{ "children": [{ "name": "Spark" }] }"""), ($"4p0_00_coords_b/{Frost}.template", "{}"),
        ("labels.json", $$"""{ "labels": { "{{Ember}}": ["qel-coord"], "{{Frost}}": ["qel-coord"] } }"""));

    [Fact]
    public void The_first_cast_fetches_an_effect_and_the_next_one_draws_it()
    {
        using var depot = Effects();
        depot.Play(async game =>
        {
            // Nobody knows yet what there is, so nothing counts as missing.
            Assert.Null(QelCoordLibrary.Resolve(Ember));
            Assert.Null(QelCoordLibrary.Resolve(Ember));
            // Asking twice for the same effect leaves one fetch under way, not two.
            Assert.Equal((0, 1, true), (QelCoordLibrary.Missing, QelCoordLibrary.Warming, QelCoordLibrary.PrefetchStarted));
            await game.Until(() => QelCoordLibrary.Warming == 0);
            var effect = QelCoordLibrary.Resolve(Ember)!;
            Assert.NotNull(effect.Make().Find("Spark"));
            Assert.Same(effect, QelCoordLibrary.Resolve(Ember));
            // The other effects have come with it.
            await game.Until(() => Bundles.MissingNow(Frost) == 0);
            Assert.NotNull(QelCoordLibrary.Resolve(Frost));
        });
        // Two bundles, two requests: neither the repeated calls nor the fetching ahead load a
        // bundle twice.
        Assert.Equal(2, depot.Asked.Length);
    }

    [Fact]
    public void An_effect_that_does_not_exist_is_named_once_and_one_out_of_reach_is_tried_again()
    {
        using var depot = Effects();
        // Both bundle names begin with this, so no effect can be had until the entry is cleared.
        depot.Troubles.Refused.Add("4p0");
        depot.Play(async game =>
        {
            // The catalogue has to be known first; before that, an unknown name would not count as
            // missing.
            await Bundles.Start().Task;
            for (var i = 0; i < 3; i++) Assert.Null(QelCoordLibrary.Resolve("Content/CoordinatedEffects/Spoon"));
            Assert.Single(Log.Recent, line => line.Text.Contains("no coord named 'Content/CoordinatedEffects/Spoon'"));
            Assert.Null(QelCoordLibrary.Resolve(Ember));
            await game.Until(() => QelCoordLibrary.Warming == 0);
            // This call returns null but also starts the next try. After the refusal is lifted one
            // more such call is needed, and only the one after it gets the effect.
            Assert.Null(QelCoordLibrary.Resolve(Ember));
            await game.Until(() => QelCoordLibrary.Warming == 0);
            depot.Troubles.Refused.Clear();
            Assert.Null(QelCoordLibrary.Resolve(Ember));
            await game.Until(() => QelCoordLibrary.Warming == 0);
            Assert.NotNull(QelCoordLibrary.Resolve(Ember));
            // Only the misspelt name counts; Ember was out of reach but exists.
            Assert.Equal(1, QelCoordLibrary.Missing);
        });
    }

    [Fact]
    public void Nothing_is_read_within_the_frame_while_a_scene_is_held_back()
    {
        using var depot = Effects();
        depot.Play(async game =>
        {
            // The bundle is already here, so the null further down comes from the held scene and
            // not from a missing file.
            await Bundles.Download(Ember).Task;
            Scenes.Register("Pier", _ => { });
            var load = QelSceneLoad.LoadAsync("Pier");
            load.allowSceneActivation = false;
            Assert.True(QelSceneLoadOp.ActivationHeld);
            Assert.Null(QelCoordLibrary.Resolve(Ember));
            // The effect is read in the background while the scene is still held, and progress
            // stays at 0.9 until activation is allowed.
            await game.Until(() => QelCoordLibrary.Cached == 1);
            Assert.NotNull(QelCoordLibrary.Resolve(Ember));
            Assert.Equal(0.9f, load.progress);
            load.allowSceneActivation = true;
            Assert.False(QelSceneLoadOp.ActivationHeld);
            await game.Until(() => load.isDone);
            // A held effect stays although it can now be read at once.
            Assert.Equal("Pier", Scenes.Active.Name);
        });
    }

    [Fact]
    public void What_came_with_the_game_is_taken_first()
    {
        using var depot = Effects();
        depot.Play(async game =>
        {
            var own = new Template("Ember", _ => { });
            // Sits under the same path as the bundled effect, so the result shows which of the two
            // is taken.
            Resources.Add(Ember, own);
            Assert.Same(own, QelCoordLibrary.Resolve(Ember));
            // An effect found in the game itself must not set off the download of the others.
            Assert.False(QelCoordLibrary.PrefetchStarted);
            await game.Frames();
        });
    }
}
