using Qel;
using Phase = Qel.QelContentPreload.Phase;

/// <summary>What a player sees while the game's content is checked and fetched.</summary>
static class ContentStations
{
    [Station(202)]
    static Task The_boot_veil(Tour tour) => Show(tour, "login/login", async root =>
    {
        var veil = BootVeil.Of(root)!;
        veil.Cover();
        veil.SetProgress(0.28f, "CHECKING FOR UPDATES");
        await tour.Seconds(1);
        await tour.Save("boot-veil");
        veil.SetProgress(1, "NO CONNECTION — USING THE CONTENT ALREADY INSTALLED");
        await tour.Seconds(0.5);
        await tour.Save("boot-veil-offline");
        veil.Lift();
        await tour.Seconds(0.25);
        await tour.Save("boot-veil-lifting");
    });

    [Station(203)]
    static Task The_offer_to_fetch_the_world(Tour tour) => Show(tour, "login/login", async root =>
    {
        const long Megabyte = 1 << 20;
        root.Find("qel_bootVeil")!.Style.Display = Display.None;
        var card = PredownloadCard.Of(root)!;
        card.Show();
        foreach (var (name, now) in new (string, PredownloadNumbers)[]
        {
            ("offer", new(Phase.Ready, 1840 * Megabyte, 1840 * Megabyte)),
            ("running", new(Phase.Running, 1840 * Megabyte, 1212 * Megabyte, "THE OPEN WORLD", 4.3f * Megabyte)),
            ("again", new(Phase.Stopped, 1840 * Megabyte, 96 * Megabyte, Note: "Some files could not be downloaded — the world will load them as you play")),
            ("offline", new(Phase.Ready, 1840 * Megabyte, 1212 * Megabyte, Connection: Reachability.None)),
        })
        {
            await tour.Seconds(0.4);
            card.Paint(now);
            await tour.Seconds(0.4);
            await tour.Save("predownload-" + name);
        }
    });

    [Station(204)]
    static async Task Downloads_that_the_player_waits_for(Tour tour)
    {
        await Show(tour, "content/download", async root =>
        {
            root.Find<ProgressBar>("progressSlider")!.Value = 0.437f;
            root.Find<Label>("statusText")!.Text = "Downloading: 43.7%";
            root.Find<Label>("fileNameText")!.Text = "Downloading label: lamp-isle";
            root.Find<Label>("sizeAndSpeedText")!.Text = "52.4 MB / 120.0 MB @ 4.1 MB/s";
            await tour.Seconds(0.5);
            await tour.Save("download");
        });
        await Show(tour, "content/first-download", async root =>
        {
            root.Find<ProgressBar>("downloadProgress")!.Value = 0.62f;
            root.Find<Label>("statusText")!.Text = "Download failed (Retry 1/3)";
            await tour.Seconds(0.5);
            await tour.Save("download-first");
        });
    }

    static async Task Show(Tour tour, string layout, Func<Element, Task> visit)
    {
        var load = Scenes.Load("Login");
        await tour.Until(() => load.IsDone);
        var panel = new Panel("Content") { Order = 100 };
        var shown = new SceneObject("Content");
        var document = shown.Add<Document>(made => (made.Layout, made.Panel) = (Resources.Load<Layout>(layout), panel));
        await tour.Frames(2);
        await visit(document.Root!);
        shown.Destroy();
        panel.Destroy();
        await tour.Frames(2);
    }
}
