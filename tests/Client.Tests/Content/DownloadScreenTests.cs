/*
 * Checks the two download screens against a content server that can be slowed or told to refuse
 * bundles. Groups builds a Depot with six bundles, Open puts a layout and its component into the
 * scene, and the tests read the named elements as a player would see them. DownloadableLoaderUI
 * fetches one label and can be cancelled, while DownloadManager fetches all six groups before it
 * opens the login.
 */
using Selvane;

namespace Tests.Contents;

public class DownloadScreenTests
{
    /// <summary>
    /// Each group becomes a bundle with one text of the given size, and labels.json ties the file's
    /// name without its ending to a label named like the group. A new group needs an entry in both
    /// places.
    /// </summary>
    static Depot Groups(int size = 1000) => new([
        .. new[] { "SceneObjects", "Scenes", "Weapons", "VFX", "Textures", "Materials" }.Select(group =>
            ($"{group}_pack/{group}Noise.txt", Depot.Noise(size))),
        ("labels.json", """{ "labels": { "SceneObjectsNoise": ["SceneObjects"], "ScenesNoise": ["Scenes"], "WeaponsNoise": ["Weapons"], "VFXNoise": ["VFX"], "TexturesNoise": ["Textures"], "MaterialsNoise": ["Materials"] } }"""),
    ]);

    static Element Open<T>(string layout, Action<T, Document> set) where T : Component, new()
    {
        var document = new SceneObject("Screen")
            .Add<Document>(shown =>
            {
                // Panel and layout are set while the document is being added, before the component
                // T, which looks for its elements in that document.
                shown.Panel = new("Screen");
                shown.Layout = Layout.Need(layout);
            });
        document.Add<T>(component => set(component, document));
        return document.Root!;
    }

    static Element OpenLoader(string label) =>
        Open<DownloadableLoaderUI>("content/download", (loader, document) =>
        {
            loader.uiDocument = document;
            loader.labelToDownload = label;
        });

    [Fact]
    public void A_cancelled_download_stops_at_once()
    {
        using var depot = Groups(200_000);
        // A bundle of 200,000 characters takes about a second at most at this speed, which leaves
        // time to cancel it midway.
        depot.Troubles.BytesPerSecond = 200_000;
        depot.Play(async game =>
        {
            var root = OpenLoader("Weapons");
            var status = root.Find<Label>("statusText")!;
            await game.Until(() => root.Find<ProgressBar>("progressSlider")!.Value > 0.3f);
            // Two digits before the point are certain only because the wait above lets the bar
            // pass 0.3 first.
            Assert.Matches(@"^Downloading: \d\d\.\d%$", status.Text);
            Assert.Equal("Downloading label: Weapons", root.Find<Label>("fileNameText")!.Text);
            await game.Click(root.Find("cancelButton")!);
            // Longer than the rest of the download would have taken, so bytes still missing
            // afterwards show that it really stopped.
            await game.Seconds(1.5);
            Assert.Equal(("Download cancelled by user.", Display.None), (status.Text, root.Find("downloaderPanel")!.Style.Display));
            Assert.True(Bundles.MissingNow("Weapons") > 0);
        }, withArt: true);
    }

    [Fact]
    public void A_download_is_tried_until_it_succeeds_and_what_is_unknown_is_not_here()
    {
        using var depot = Groups();
        depot.Troubles.Refused.Add("Weapons");
        depot.Play(async game =>
        {
            var root = OpenLoader("Weapons");
            var other = OpenLoader("Spoons");
            await game.Until(() => root.Find<Label>("statusText")!.Text == "Download failed. Retrying...");
            // A label that no bundle carries is treated like a refused download. It goes on
            // retrying, so its panel is still open after the other has closed.
            await game.Until(() => other.Find<Label>("statusText")!.Text == "Download failed. Retrying...");
            depot.Troubles.Refused.Clear();
            await game.Until(() => root.Find<Label>("statusText")!.Text == "Download complete!");
            await game.Until(() => root.Find("downloaderPanel")!.Style.Display == Display.None);
            Assert.Equal(Display.Flex, other.Find("downloaderPanel")!.Style.Display);
            // Cancelled during a pause, the panel stays away.
            await game.Click(other.Find("cancelButton")!);
            // Long enough for a pending retry to show the panel again if the cancel had not ended
            // it.
            await game.Seconds(3);
            Assert.Equal(Display.None, other.Find("downloaderPanel")!.Style.Display);
        }, withArt: true);
    }

    [Theory]
    [InlineData("", "Login")]
    [InlineData("Weapons", "Start")]
    public void The_login_opens_only_when_all_six_groups_are_here(string refused, string scene)
    {
        using var depot = Groups();
        if (refused.Length > 0) depot.Troubles.Refused.Add(refused);
        depot.Play(async game =>
        {
            // Empty scenes are enough, since only the name of the active one is checked.
            Scenes.Register("Start", _ => { });
            Scenes.Register("Login", _ => { });
            Scenes.LoadNow("Start");
            var root = Open<DownloadManager>("content/first-download", (manager, document) => manager.uiDocument = document);
            var texts = new List<string>();
            await game.Until(() =>
            {
                var text = root.Find<Label>("statusText")!.Text;
                // The condition is checked again and again, so a text is noted only when it
                // differs from the last one. Three retries and the final message make the four
                // that end the wait.
                if (text.StartsWith("Download failed") && text != texts.LastOrDefault()) texts.Add(text);
                return texts.Count == 4 || Scenes.Active.Name == "Login";
            }, seconds: 60);
            // Gives a late change of scene time to happen, so that staying at "Start" after the
            // failure means something.
            await game.Seconds(3);
            Assert.Equal(refused == "" ? [] : ["Download failed (Retry 1/3)", "Download failed (Retry 2/3)",
                "Download failed (Retry 3/3)", "Download failed after multiple retries."], texts);
            Assert.Equal(scene, Scenes.Active.Name);
        }, withArt: true);
    }
}
