/*
 * Builds small bundles in temporary folders and checks how models are found in them by name.
 * BundleMaker packs a source folder into zip files, and Play runs a game without a screen whose
 * content folder is the one just filled. The first test follows a loader that waits for its model,
 * the second the bundle manager itself with a list read from settings. Opening bundles takes some
 * frames, so the tests wait for a model rather than expect it at once.
 */
using Selvane;

namespace Tests.Contents;

public class AssetBundlesTests
{
    [Fact]
    public void A_model_that_is_asked_for_by_name_comes_once_when_its_bundle_is_open_and_hands_over_its_sockets()
    {
        var content = Directory.CreateTempSubdirectory("qel-test-").FullName;
        var source = Directory.CreateTempSubdirectory("qel-test-").CreateSubdirectory("statues");
        // The bundled model only refers to Holder, which is not packed with it. The game must add
        // Holder to its resources before the model is made.
        File.WriteAllText(Path.Combine(source.FullName, "Idol.template"), """{ "template": "Holder" }""");
        BundleMaker.Make(source.Parent!.FullName, Path.Combine(content, "bundles"));
        var file = Path.GetFileName(Directory.GetFiles(Path.Combine(content, "bundles"), "*.zip").Single());
        Play(async game =>
        {
            Resources.Add("Holder", new Template("Holder", root => root.Add<SelvaneMobSockets>().SetSocketTransform("Head", root.Child("Brow"))));
            var look = new SceneObject("Shrine").Add<SelvaneMobAppearance>();
            var loader = look.Add<SelvaneGetModel>(loader =>
            {
                loader.modelName = "Idol";
                loader.ScaleForModel = Vector3.One * 2;
            });
            // No manager exists yet, so the loader finds nothing but must go on trying: it has to
            // succeed once the store appears later.
            await game.Seconds(1.2);
            Assert.Null(loader.m_model);
            new SceneObject("Store").Add<SelvaneAssetBundlesManager>(store => store.listBundlesNames = [file]);
            await game.Until(() => loader.m_model is not null);
            // Leaves time for a further try of the loader, so that the single child proves the
            // model was not made twice.
            await game.Seconds(1.2);
            Assert.Equal(Vector3.One * 2, Assert.Single(look.Object.Children).LocalScale);
            // The sockets sit on the loaded model, yet the appearance on the parent must answer
            // for them.
            Assert.Equal("Brow", look.GetSocketTransform("Head").Name);
        }, new() { Screen = ScreenKind.None, ContentFolder = content });
    }

    [Fact]
    public void Models_come_from_the_first_bundle_that_has_them()
    {
        var content = Directory.CreateTempSubdirectory("qel-test-").FullName;
        var source = Directory.CreateTempSubdirectory("qel-test-").FullName;
        // Boat is in both bundles with different children, so the child tells which bundle it came
        // from: Oar for the first, Sail for the second. Cart exists only in the second and shows
        // when that one is open.
        foreach (var (path, child) in new[] { ("first/Boat.template", "Oar"), ("second/Boat.template", "Sail"), ("second/Cart.template", "Wheel") })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(source, path))!);
            File.WriteAllText(Path.Combine(source, path), $$"""{ "children": [{ "name": "{{child}}" }] }""");
        }
        BundleMaker.Make(source, Path.Combine(content, "bundles"));
        // Sorted, so that files[0] is the bundle made from "first" and the order in the settings
        // is known.
        var files = Directory.GetFiles(Path.Combine(content, "bundles"), "*.zip").Select(Path.GetFileName).Order().ToArray();
        Directory.CreateDirectory(Path.Combine(content, "Settings"));
        File.WriteAllText(Path.Combine(content, "Settings", "AssetBundlesSettings.json"),
            $$"""{ "listBundlesNames": ["{{files[0]}}", "", "lost.zip", "{{files[1]}}"] }""");
        Play(async game =>
        {
            // The list also holds an empty name and a file that doesn't exist. The missing file is
            // reported, and neither may keep the second bundle from opening.
            game.Expect("Asset Bundle File lost.zip not exist");
            var store = new SceneObject("Store").Add<SelvaneAssetBundlesManager>();
            Assert.Null(store.GetModel("Boat"));
            await game.Until(() => store.GetModel("Cart") is not null);
            Assert.NotNull(store.GetModel("Boat")!.Make().Find("Oar"));
            // Asking again must give the same template and not a newly read one.
            Assert.Same(store.GetModel("Boat"), store.GetModel("Boat"));
            Assert.Null(store.GetModel("Spoon"));

            // A second manager does not replace the first and serves no models. Instance goes back
            // to null when the first is destroyed.
            var second = new SceneObject("Second").Add<SelvaneAssetBundlesManager>();
            await game.Frames(5);
            Assert.Same(store, SelvaneAssetBundlesManager.Instance);
            Assert.Null(second.GetModel("Boat"));
            store.Destroy();
            await game.Frames(2);
            Assert.Null(SelvaneAssetBundlesManager.Instance);
        }, new() { Screen = ScreenKind.None, ContentFolder = content });
    }
}
