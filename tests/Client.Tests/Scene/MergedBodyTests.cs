/*
 * Checks two components that replace the skinned pieces of a body with one renderer:
 * RuntimeSkinnedMeshCombiner in most tests and QelWardrobeMerge in the last. Doll builds a body of
 * simple triangles that a test can spoil before anything merges. Whole finds the merged renderer
 * and Drawn lists what is still visible, so a test can tell merged pieces, which are disabled,
 * from those left alone. WithCombining switches the combiner on for the scene first; the wardrobe
 * test sets its own switch instead.
 */
using Diya.Art;
using Qel;
using Selvane;

namespace Tests.Scene;

/// <summary>Bodies whose pieces are drawn as one.</summary>
public class MergedBodyTests
{
    static void WithCombining(Func<Game, Task> body) => Play(async game =>
    {
        new SceneObject("Toggle").Add<RuntimeSkinnedMeshCombinerToggle>(toggle => toggle.enableCombining = true);
        await body(game);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(ArtMakers).Assembly] });

    /// <summary>
    /// Gives null while nothing is merged. A child that is inactive or already destroyed does not
    /// count, so a whole that has been replaced is not mistaken for the present one.
    /// </summary>
    static SkinRenderer? Whole(SceneObject body) =>
        body.Children.FirstOrDefault(static child =>
            child is { Active: true, Destroyed: false, Name: RuntimeSkinnedMeshCombiner.CombinedChildName })?.Get<SkinRenderer>();

    static string[] Drawn(SceneObject body) =>
        [.. body.GetAllInChildren<SkinRenderer>().Where(static skin => skin is { Enabled: true, ForcedOff: false }).Select(static skin => skin.Name)];

    /// <summary>Two bones and a few pieces, each a triangle of its own.</summary>
    static (SceneObject Body, SkinRenderer[] Pieces) Doll(int pieces, Action<SkinRenderer[]>? set = null)
    {
        var body = SceneObject.Build("Doll", root =>
        {
            SceneObject[] bones = [root.Child("Hip"), root.Child("Hip").Child("Chest")];
            var cloth = new Material("Lit");
            for (var i = 0; i < pieces; i++)
            {
                var skin = root.Child("Piece" + i).Add<SkinRenderer>();
                // Piece i spans x from i to i + 1, so the first corner of a merged mesh tells
                // which piece came first. One corner hangs on the first bone and two on the
                // second.
                skin.Mesh = new("Piece" + i)
                {
                    Positions = [new(i, 0), new(i, 1), new(i + 1, 0)],
                    Triangles = [0, 1, 2],
                    Weights = [new(0, 1), new(1, 1), new(1, 1)],
                    BindPoses = [Matrix.Identity, Matrix.Identity],
                };
                skin.Bones = bones;
                skin.Material = cloth;
            }
            // The change is made while the body is still being built, before any combiner can see
            // the pieces.
            set?.Invoke([.. root.GetAllInChildren<SkinRenderer>(inactive: true)]);
        });
        // The bones are children too but carry no renderer; OfType drops the nulls they give.
        return (body, [.. body.Children.Select(static child => child.Get<SkinRenderer>()).OfType<SkinRenderer>()]);
    }

    [Fact]
    public void A_merged_body_has_every_corner_colour_and_pose_of_its_pieces_and_follows_a_change_of_clothes() => WithCombining(async game =>
    {
        var body = Resources.Load<Template>("Bodies/Man/Guard")!.Make();
        body.Get<BodyDetail>()!.Fixed = Detail.Near;
        // The shape is set before the merge, so the merged mesh has to show it as the pieces do.
        body.GetAllInChildren<SkinRenderer>()[0].SetMorph("Morph_BellyPlus", 80);
        body.Add<RuntimeSkinnedMeshCombiner>();
        await game.Until(() => Whole(body) is not null);
        // The pose comes after the merge: the whole has to follow the bones and not just keep the
        // corners it was made from.
        Resources.Load<Clip>("Clips/Attack1")!.PoseAt(0.4f, body);

        var whole = Whole(body)!;
        var hidden = body.GetAllInChildren<SkinRenderer>().FindAll(static piece => !piece.Enabled);
        Assert.True(hidden.Count > 3);
        Mesh all = new(), one = new();
        whole.Bake(all);
        var first = 0;
        foreach (var piece in hidden)
        {
            piece.Bake(one);
            // The left end is read before the sum is stored, so pieces of 100 and 50 corners give
            // 0..100 and 100..150. This relies on the merge keeping the pieces in the order in
            // which they are found.
            var own = first..(first += one.Positions.Length);
            Assert.All(one.Positions.Zip(all.Positions[own]), static pair => Assert.True((pair.First - pair.Second).Length < 1e-4f));
            Assert.Equal(one.Colours, all.Colours[own]);
            Assert.Equal(one.Slots, all.Slots[own]);
        }
        // The pieces must fill the whole exactly, with no corner left over.
        Assert.Equal(all.Positions.Length, first);
        Assert.Equal(hidden.Sum(static piece => piece.Mesh!.Triangles.Length), whole.Mesh!.Triangles.Length);

        hidden[0].Object.Active = false;
        var combiner = body.Get<RuntimeSkinnedMeshCombiner>()!;
        combiner.RequestCombine();
        // Waiting for just any whole would be met by the old one; it must be a different renderer.
        await game.Until(() => Whole(body) is { } next && next != whole);
        Assert.Equal(first - hidden[0].Mesh!.Positions.Length, Whole(body)!.Mesh!.Positions.Length);
        // Disabling the combiner takes effect at once, without a frame. The pieces get their
        // renderers back, even the one whose object is inactive.
        combiner.Enabled = false;
        Assert.Null(Whole(body));
        Assert.All(hidden, static piece => Assert.True(piece.Enabled));
    });

    /// <summary>
    /// The checks fall at 0.1, 0.2 and 0.3 seconds, each before the next request. By the last of
    /// them the first request is 0.2 seconds old and still nothing is merged; 0.3 seconds after the
    /// final request the whole is there.
    /// </summary>
    [Fact]
    public void Three_requests_in_a_row_merge_once_after_the_last() => WithCombining(async game =>
    {
        var (body, _) = Doll(2);
        var combiner = body.Add<RuntimeSkinnedMeshCombiner>();
        for (var i = 0; i < 3; i++)
        {
            await game.Seconds(0.1);
            Assert.Null(Whole(body));
            combiner.RequestCombine();
        }
        await game.Seconds(0.3);
        Assert.NotNull(Whole(body));
    });

    /// <summary>
    /// Each row spoils the first of three pieces and tells how many still merge. With 2 the spoilt
    /// piece stays by itself; with 3 the flaw is tolerated and it merges with the others.
    /// </summary>
    public static TheoryData<string, Action<SkinRenderer[]>, int> Oddities => new()
    {
        { "a piece that distance switched off", static all => all[0].ForcedOff = true, 2 },
        { "a colour of its own", static all => all[0].Overrides.Set("_Color", new Colour(1, 0, 0)), 2 },
        { "a face that blinks", static all => all[0].Mesh!.Morphs = [new("Blink", [0], [Vector3.Up]) { GoesBothWays = true }], 2 },
        { "a mesh that nobody may read", static all => all[0].Mesh!.IsReadable = false, 2 },
        { "another skeleton", static all => all[0].Bones = [new("Tail", all[0].Object)], 2 },
        { "no mesh", static all => all[0].Mesh = null, 2 },
        { "no weights, colours or materials", static all => (all[0].Mesh!.Weights, all[0].Materials) = ([], []), 3 },
        { "bones that it does not have", static all => all[0].Mesh!.Weights = [new(7, 1), new(-1, 1), new(0, 1)], 3 },
        { "a bone that is gone", static all => all[0].Bones = [null, all[0].Bones[1]], 3 },
    };

    /// <summary>
    /// The rows hold delegates, which the test runner cannot serialise, so they are read when the
    /// test runs and not when tests are discovered.
    /// </summary>
    [Theory, MemberData(nameof(Oddities), DisableDiscoveryEnumeration = true)]
    public void What_cannot_be_merged_stays_by_itself(string what, Action<SkinRenderer[]> set, int merged) => WithCombining(async game =>
    {
        var (body, pieces) = Doll(3, set);
        body.Add<RuntimeSkinnedMeshCombiner>().CombineNow();
        await game.Frames(1);
        // The description stands on both sides only so that a failure names its row.
        Assert.Equal((what, merged), (what, pieces.Count(static piece => !piece.Enabled)));
        // Every piece has three corners, so two merged pieces make 6 and three make 9.
        Assert.Equal(3 * merged, Whole(body)!.Mesh!.Positions.Length);
    });

    [Fact]
    public void A_body_that_distance_switched_off_is_not_merged() => WithCombining(game =>
    {
        // Every piece is forced off here. In the table above only one was, and the other two still
        // merged.
        var (body, _) = Doll(2, static all => Array.ForEach(all, static piece => piece.ForcedOff = true));
        body.Add<RuntimeSkinnedMeshCombiner>().CombineNow();
        Assert.Null(Whole(body));
        return Task.CompletedTask;
    });

    /// <summary>
    /// The second piece binds the chest 0.001 away from the first and needs an entry of its own.
    /// The third is only 0.00005 away and shares the first one's, so three pieces with two bones
    /// each end up with three bones.
    /// </summary>
    [Fact]
    public void A_bone_that_was_modelled_in_two_poses_stands_twice() => WithCombining(game =>
    {
        var (body, _) = Doll(3, static all =>
        {
            all[1].Mesh!.BindPoses = [Matrix.Identity, Matrix.Translation(new(0, 0.001f, 0))];
            all[2].Mesh!.BindPoses = [Matrix.Identity, Matrix.Translation(new(0, 0.00005f, 0))];
        });
        body.Add<RuntimeSkinnedMeshCombiner>().CombineNow();
        Assert.Equal(["Hip", "Chest", "Chest"], Whole(body)!.Bones.Select(static bone => bone!.Name));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_copy_of_a_merged_body_shows_its_pieces_and_scenes_can_forbid_merging() => WithCombining(async game =>
    {
        var (body, _) = Doll(2);
        body.Add<RuntimeSkinnedMeshCombiner>().CombineNow();
        Assert.Equal([RuntimeSkinnedMeshCombiner.CombinedChildName], Drawn(body));
        // From here the scene may not merge. The copy was taken from a body whose pieces were
        // hidden, yet must show them, and the original has to come apart within the same half
        // second.
        RuntimeSkinnedMeshCombiner.DisabledScenes = [body.Scene.Name];
        var copy = body.Copy();
        await game.Seconds(0.5);
        Assert.Equal(["Piece0", "Piece1"], Drawn(copy));
        Assert.Equal(["Piece0", "Piece1"], Drawn(body));
    });

    [Fact]
    public void Wardrobe_pieces_merge_by_name_and_one_that_does_not_fit_is_named_once() => Play(async game =>
    {
        var (body, pieces) = Doll(3);
        var wardrobe = body.Add<QelWardrobeMerge>(static merge =>
        {
            merge.mergeEnabled = true;
            merge.wardrobeShaderName = "Lit";
        });
        pieces[0].Name = "Cloak";
        pieces[1].Name = "Boots";
        pieces[2].Name = "Sash";
        // An inactive piece is left out, so at first only Cloak and Boots merge.
        pieces[2].Object.Active = false;
        await game.Seconds(0.3);
        Assert.Equal([QelWardrobeMerge.MERGED_NAME], Drawn(body));
        // The first corner lies at 1, which belongs to Boots, though Cloak was built first: the
        // order goes by name.
        Assert.Equal(1, body.Find(QelWardrobeMerge.MERGED_NAME)!.Get<SkinRenderer>()!.Mesh!.Positions[0].X);

        var warnings = 0;
        Log.Written += line => warnings += line.Text.Contains("Sash bone 0 is null, merge skipped") ? 1 : 0;
        // The piece comes back with a missing bone. The merge is then given up for all three, not
        // for this one alone, and in a whole second the warning may be written only once.
        pieces[2].Bones = [null, pieces[2].Bones[1]];
        pieces[2].Object.Active = true;
        await game.Seconds(1);
        Assert.Equal((1, "Cloak Boots Sash"), (warnings, string.Join(' ', Drawn(body))));
        wardrobe.mergeEnabled = false;
        // The faulty piece is gone again, but with merging switched off the other two must stay
        // separate.
        pieces[2].Object.Active = false;
        await game.Seconds(0.3);
        Assert.Equal(["Cloak", "Boots"], Drawn(body));
    });
}
