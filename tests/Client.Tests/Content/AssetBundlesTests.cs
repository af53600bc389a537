using Selvane;

namespace Tests.Contents;

public class AssetBundlesTests
{
    [Fact]
    public void Models_come_from_the_first_bundle_that_has_them()
    {
        var content = Directory.CreateTempSubdirectory("qel-test-").FullName;
        var source = Directory.CreateTempSubdirectory("qel-test-").FullName;
        foreach (var (path, child) in new[] { ("first/Boat.template", "Oar"), ("second/Boat.template", "Sail"), ("second/Cart.template", "Wheel") })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(source, path))!);
            File.WriteAllText(Path.Combine(source, path), $$"""{ "children": [{ "name": "{{child}}" }] }""");
        }
        BundleMaker.Make(source, Path.Combine(content, "bundles"));
        var files = Directory.GetFiles(Path.Combine(content, "bundles"), "*.zip").Select(Path.GetFileName).Order().ToArray();
        Directory.CreateDirectory(Path.Combine(content, "Settings"));
        File.WriteAllText(Path.Combine(content, "Settings", "AssetBundlesSettings.json"), $$"""{ "listBundlesNames": ["{{files[0]}}", "", "lost.zip", "{{files[1]}}"] }""");
        Play(async game =>
        {
            game.Expect("Asset Bundle File lost.zip not exist");
            var store = new SceneObject("Store").Add<SelvaneAssetBundlesManager>();
            Assert.Null(store.GetModel("Boat"));
            await game.Until(() => store.GetModel("Cart") is not null);
            Assert.NotNull(store.GetModel("Boat")!.Make().Find("Oar"));
            Assert.Same(store.GetModel("Boat"), store.GetModel("Boat"));
            Assert.Null(store.GetModel("Spoon"));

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
