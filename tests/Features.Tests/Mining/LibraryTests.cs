/*
 * Checks the model libraries for mining and gathering: how a failed load is repeated, whether the
 * loaded assets have gaps, how lookups cope with lists of unequal length, and whether the meshes
 * have the expected heights. The check for gaps needs a full visit, because it also compares the
 * library's races with those in the realm's book. The lookup test fills its libraries by hand and
 * runs without a game.
 */
using Qel;

namespace Tests.Mining;

public class LibraryTests
{
    [Fact]
    public void A_library_that_does_not_load_is_tried_again_at_longer_and_longer_gaps() => FedReplies.Play(async game =>
    {
        List<string> warnings = [];
        void Note(LogLine line)
        {
            // The text is cut at "retry", so the comparison below does not depend on what the
            // loader writes before it.
            if (line.ToString().Contains("[Test] library"))
                warnings.Add(line.ToString()[line.ToString().IndexOf("retry", StringComparison.Ordinal)..]);
        }
        Log.Written += Note;
        var loader = new LibraryLoader<QelMineLibrary>("Nowhere/Library", "[Test]");
        var began = Clock.UnscaledTime;
        await game.Until(() =>
        {
            // Request runs on every pass of the wait, so the loader itself has to hold back calls
            // that come before the gap is over.
            loader.Request();
            return warnings.Count == 3;
        });
        Log.Written -= Note;
        Assert.Equal(["retry 1 in 5 s", "retry 2 in 10 s", "retry 3 in 20 s"], warnings);
        // The third warning is due after the first two gaps, 5 + 10 = 15 seconds. The gap of 20
        // seconds that it announces is not waited for.
        Assert.True(loader.Failed && Clock.UnscaledTime - began >= 15);
    });

    /// <summary>What a library lacks is left out without a word, so a misspelt name would only be missed by an attentive player.</summary>
    [Fact]
    public void Our_libraries_name_nothing_that_is_missing_and_fit_every_tribe() => Visit.ToTheWorld(async visit =>
    {
        QelMineLibrary.Request();
        QelGatherLibrary.Request();
        await visit.Game.Until(() => QelMineLibrary.Loaded is not null && QelGatherLibrary.Loaded is not null);
        // A gap is a field that is null or an array with a null in it. Arrays of numbers or
        // structs do not match object?[], and they cannot hold null anyway.
        var gaps = from library in (object[])[QelMineLibrary.Loaded!, QelGatherLibrary.Loaded!]
                   from entry in library.GetType().GetFields()
                   where entry.GetValue(library) is var value && (value is null || value is object?[] list && list.Contains(null))
                   select entry.Name;
        Assert.Empty(gaps);
        Assert.Equal(GameServers.OwnRealm!.World.Book["races"].Select(static tribe => tribe.Id).Order(), QelMineLibrary.Loaded!.fitRaces!);
    });

    [Fact]
    public void Short_lists_give_nothing_and_unknown_keys_the_first_entry()
    {
        Template first = new("first", static _ => { }), second = new("second", static _ => { });
        var library = new QelMineLibrary
        {
            picks = [first, second], pickTids = [7, 8, 9], fitRaces = [1, 2, 3],
            fitPos = new Vector3[5], fitEuler = new Vector3[5], fitScale = [1, 0, 1, 4, 1, 1],
        };
        // 8 is at index 1 and gives second. 9 is at index 2, where picks has no entry, and 5 is
        // unknown, so both fall back to first. 0 gives null.
        Assert.Equal([second, first, first, null], ((int[])[8, 9, 5, 0]).Select(library.Pick));
        // The fit lists hold one block of three races for each pickaxe. Pickaxe 8 has index 1 and
        // the unknown race 99 counts as index 0, so the entry is 1 * 3 + 0 = 3, with scale 4.
        Assert.Equal((true, 4), (library.PickFit(8, race: 99, out _, out _, out var scale), scale));
        // Entry 0 * 3 + 1 = 1 has scale 0, which counts as no fit.
        Assert.False(library.PickFit(7, race: 2, out _, out _, out _));
        // Entry 1 * 3 + 2 = 5 exists in fitScale but lies past the end of the five positions and
        // angles, so there is no fit.
        Assert.False(library.PickFit(8, race: 3, out _, out _, out _));
        Assert.Equal((null, null, null), (library.Mat(6, 6), library.Gem(1), new QelGatherLibrary { herbKeys = ["a"], herbs = [] }.Herb("a")));
    }

    /// <summary>The world sinks each rock, and stretches each stone, by these measures.</summary>
    [Theory]
    [InlineData("Rock/1", -0.672f, 0.686f)]
    [InlineData("Rock/2", -0.575f, 1.057f)]
    [InlineData("Rock/3", -0.558f, 0.855f)]
    [InlineData("Rock/4", -0.313f, 0.683f)]
    [InlineData("Rock/5", -0.502f, 0.453f)]
    [InlineData("Rock/6", -0.422f, 0.387f)]
    [InlineData("Gem/2", -0.21f, 0.21f)]
    public void A_model_has_the_height_that_the_world_counts_on(string model, float lowest, float highest) => FedReplies.Play(() =>
    {
        var mesh = Resources.Load<Template>($"Mining/{model}")!.Sample.Get<MeshRenderer>()!.Mesh!;
        Assert.Equal(lowest, mesh.Positions.Min(static corner => corner.Y), 0.01f);
        Assert.Equal(highest, mesh.Positions.Max(static corner => corner.Y), 0.01f);
        // Triangles holds three indices per triangle, hence the division. The upper bound keeps a
        // model to 300 triangles.
        Assert.InRange(mesh.Triangles.Length / 3, 1, 300);
    });
}
