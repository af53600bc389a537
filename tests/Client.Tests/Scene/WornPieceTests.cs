/*
 * Checks components that show, hide or load parts of a body, and above all that they restore just
 * what they changed themselves. Loading tests serve small JSON files from a Depot and wait until
 * the loader reports that it is done. The others build objects by hand, switch them on or off and
 * read the active or enabled flags after a few frames. QelWearOnDemand keeps its counters in
 * static members, so the totals cover all pieces of a test together.
 */
using Brightfen.Selvane;
using Qel;
using Selvane;
using Tests.Contents;

namespace Tests.Scene;

/// <summary>Pieces that come late, make room for each other, or cover others.</summary>
public class WornPieceTests
{
    [Fact]
    public void A_piece_fetches_its_mesh_once_and_counts_what_failed()
    {
        using var depot = new Depot(
            ("wear/Tunic.json", """{ "template": "Bodies/Man/Guard", "piece": "Torso_Guard" }"""),
                ("wear/Nothing.json", """{ "template": "", "piece": "" }"""));
        depot.Play(async game =>
        {
            var own = new Material("Lit");
            // The renderer is added before the loader, so the loader can find it and see whether
            // it already has a mesh. The pieces share one material, which lets a later check tell
            // that loading replaced it.
            QelWearOnDemand Piece(string address, Mesh? mesh = null) => SceneObject.Build(address, root =>
            {
                root.Add<SkinRenderer>(skin => (skin.Mesh, skin.Material) = (mesh, own));
                root.Add<QelWearOnDemand>(piece => piece.address = address);
            }).Get<QelWearOnDemand>()!;
            var tunic = Piece("Tunic");
            var others = new[] { Piece("Nothing"), Piece("Lost"), Piece(""), Piece("Tunic", new("Own")) };
            var dropped = Piece("Tunic");
            // Four requests run: the first Tunic, Nothing, Lost and the dropped Tunic. The empty
            // address and the piece that already has a mesh ask for nothing.
            Assert.Equal(4, QelWearOnDemand.Loading);
            dropped.DestroyNow();
            await game.Until(() => QelWearOnDemand.Loading == 0);
            // The first Tunic loaded, while Nothing names no piece and Lost has no file, so two
            // failed. The piece destroyed while loading counts as neither.
            Assert.Equal((1, 2), (QelWearOnDemand.Loaded, QelWearOnDemand.Failed));
            Assert.True(tunic.Ready);
            Assert.NotSame(own, tunic.smr!.Material);
            Assert.Equal([false, false, false, true], others.Select(static piece => piece.Ready));
            // Switching a failed piece off and on must not start its request again.
            others[1].Object.Active = false;
            others[1].Object.Active = true;
            Assert.Equal(0, QelWearOnDemand.Loading);
        }, withArt: true);
    }

    [Theory]
    [InlineData("Hair", "Hair")]
    [InlineData("Head", "Head1 Head2")]
    [InlineData("Face", "Head1 Head2")]
    [InlineData("Beard", "")]
    [InlineData("", "")]
    public void A_piece_displaces_its_like_and_the_last_one_gives_way_to_the_own(string category, string broughtBack) => Play(async game =>
    {
        var body = SceneObject.Build("Body", root =>
        {
            // The own parts start inactive, so finding one active at the end proves that it was
            // brought back.
            foreach (var own in (string[])["Hair", "Head1", "Head2"]) root.Child(own).Active = false;
            root.Add<ModularCustomizationManager>(looks =>
            {
                looks.ActiveHair = root.Child("Hair");
                looks.ActiveHead = [root.Child("Head1"), root.Child("Head2")];
            });
            foreach (var name in (string[])["A", "B"])
                new SceneObject(name, root) { Active = name == "A" }.Add<ModularAutoDisabler>(piece => piece.category = category);
        });
        // Sets one piece, gives the components four frames to react, and returns the names of the
        // active direct children in child order, parted by blanks.
        async Task<string> After(string piece, bool state)
        {
            body.Child(piece).Active = state;
            await game.Frames(4);
            return string.Join(' ', body.Children.Where(static child => child.Active).Select(static child => child.Name));
        }

        var isKnown = category.Length > 0;
        // With a category, showing B switches A off. An empty category displaces nothing, so both
        // stay and the rest does not apply.
        Assert.Equal(isKnown ? "B" : "A B", await After("B", true));
        if (!isKnown) return;
        // Hiding the whole body is not the same as taking B off: after it returns, B is still worn
        // and no own part has appeared.
        body.Active = false;
        await game.Frames(4);
        body.Active = true;
        Assert.Equal("B", await After("B", true));
        // With B gone nothing of the category is worn, so the own part returns: Hair for Hair,
        // both heads for Head or Face, and nothing for Beard.
        Assert.Equal(broughtBack, await After("B", false));
    });

    [Fact]
    public void A_costume_covers_armour_whoever_shows_it_and_takes_off_only_what_it_covered() => Play(async game =>
    {
        var armour = new SceneObject("Armour");
        var plate = armour.Child("Plate").Add<SkinRenderer>();
        var broken = armour.Child("Broken").Add<MeshRenderer>();
        broken.Enabled = false;
        var costume = new SceneObject("Costume");
        // The null entry must be skipped without stopping the armour after it from being covered.
        costume.Add<FashionOverlayController>(overlay => overlay.modularArmors = [null, armour]);
        Assert.False(plate.Enabled);
        // Something else shows the plate again while the costume is worn; within two frames it
        // must be covered once more.
        plate.Enabled = true;
        await game.Frames(2);
        Assert.False(plate.Enabled);
        costume.Active = false;
        // The plate returns at once. The broken part was off before the costume came, so it must
        // stay off.
        Assert.Equal((true, false), (plate.Enabled, broken.Enabled));
    });

    [Fact]
    public void Linked_meshes_come_and_go_with_their_bone() => Play(async game =>
    {
        SceneObject quiver = new("Quiver"), back = new("Back");
        quiver.Active = false;
        back.Add<BoneFollower>(bone => bone.linkedMeshes = [quiver, null]);
        await game.Frames(2);
        Assert.True(quiver.Active);
        back.Active = false;
        await game.Frames(2);
        Assert.False(quiver.Active);
    });

    [Fact]
    public void Models_are_drawn_by_weight_and_only_the_last_one_asked_for_stays()
    {
        using var depot = new Depot(("mobs/Boar.template", """{ "children": [{ "name": "Tusk" }] }"""),
            ("mobs/Crow.template", """{ "children": [{ "name": "Beak" }] }"""));
        depot.Play(async game =>
        {
            var mob = new SceneObject("Mob").Add<GetRandomDownloadableModel>(model =>
            {
                // Weights are 1, 0, 3 and 9, but Ghost has no model to load and is left out of the
                // draw. That leaves a sum of 4.
                model.modelOptions = [new(new("Boar"), 1, "Boar"), new(new("Crow"), 0, "Crow"), new(new("Boar"), 3, "Sow"), new(default, 9, "Ghost")];
                model.randomizeOnStart = false;
            });
            Assert.Equal("None", mob.GetCurrentVariantName());
            var drawn = Enumerable.Range(0, 400).Select(_ =>
            {
                mob.Randomize();
                return mob.GetCurrentVariantName();
            }).ToLookup(static name => name);
            Assert.Equal(["Boar", "Sow"], drawn.Select(static variant => variant.Key).Order());
            // Boar has 1 of 4 shares, so about 100 of 400 draws. The range is wide enough that
            // chance rarely breaks it.
            Assert.InRange(drawn["Boar"].Count(), 70, 130);
            // Weight 0 keeps Crow out of the draw but not from being asked for by name. The 400
            // earlier draws must leave no model behind, hence the single child.
            mob.SpawnSpecificVariant("Crow");
            await game.Until(mob.IsModelLoaded);
            await game.Frames(2);
            Assert.Equal("Beak", Assert.Single(mob.Object.Children).Children[0].Name);

            // The messages are announced before the calls that log them. Four options allow
            // indexes 0 to 3, so 4 is just past the end.
            game.Expect("Invalid variant index: 4");
            game.Expect("Variant not found: Heron");
            game.Expect("No valid options with weight > 0!");
            mob.SpawnSpecificVariant(4);
            mob.SpawnSpecificVariant("Heron");
            mob.modelOptions.Clear();
            mob.SpawnRandomModel();
            Assert.False(mob.IsModelLoaded());
        });
    }
}
