/*
 * Pictures the screens that cover checking and fetching content, from the boot veil to a festival
 * that really downloads. Show loads the login scene, lays a layout over it, hands its root to a
 * callback and clears up afterwards. In the stations that use it, progress and sizes are set by
 * hand and nothing is fetched. The festival station instead builds a bundle, slows its delivery
 * and follows the loading screen until the scene is shown.
 */
using Diya.Art;
using Qel;
using Selvane;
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
        // A quarter of a second catches the veil while it is still lifting.
        await tour.Seconds(0.25);
        await tour.Save("boot-veil-lifting");
    });

    [Station(203)]
    static Task The_offer_to_fetch_the_world(Tour tour) => Show(tour, "login/login", async root =>
    {
        const long Megabyte = 1 << 20;
        // The login layout brings its own boot veil, which would otherwise cover the card.
        root.Find("qel_bootVeil")!.Style.Display = Display.None;
        var card = PredownloadCard.Of(root)!;
        card.Show();
        // The second size is what is left to fetch: the offer has 1840 of 1840 MB before anything
        // has run. The running case thus has 628 MB done, about 34 percent, and at 4.3 MB a second
        // some 282 seconds to go.
        foreach (var (name, now) in new (string, PredownloadNumbers)[]
        {
            ("offer", new(Phase.Ready, 1840 * Megabyte, 1840 * Megabyte)),
            ("running", new(Phase.Running, 1840 * Megabyte, 1212 * Megabyte, "THE OPEN WORLD", 4.3f * Megabyte)),
            ("again", new(Phase.Stopped, 1840 * Megabyte, 96 * Megabyte,
                Note: "Some files could not be downloaded — the world will load them as you play")),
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
            // The figures are chosen to agree, as they would in a real download: 52.4 of 120.0 MB
            // is 43.7 percent.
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

    [Station(205)]
    static async Task A_festival_that_comes_by_download(Tour tour)
    {
        await GoToLogin(tour);
        // The bundle has to exist before the catalogues are updated, and the catalogues must know
        // it before the scene asks for the label "festival".
        OfferFestival();
        await Bundles.UpdateCatalogues().Task;
        Scenes.Register("Lantern Festival", scene =>
        {
            scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")!.Make(town));
            scene.Add("Camera", camera =>
            {
                camera.SetPlace(new(6, 4.5f, -13), Quaternion.FromAngles(9, -4, 0));
                camera.Add<Camera>();
            });
            scene.Add("Content", content => content.Add<DownloadablesManager>(manager => manager.labelsToLoad = ["festival"]));
        });
        // The lamps are let go at full moon.
        Weather.Set(WeatherValue.MoonPhase, 0.5f);
        // No server sends a player there.
        QelSceneLoaderUI.Live!.playerWaitSeconds = 0;
        QelSceneLoaderUI.Live.LoadLevel("Lantern Festival");
        // TryGetDownload gives false while there is nothing to report. Past a quarter, the bar is
        // visibly under way but far from done.
        await tour.Until(() => DownloadablesManager.TryGetDownload(out var done, out var total) && done > total / 4);
        await tour.Save("loading");
        await tour.Until(() => !QelSceneLoaderUI.Live.IsVisible);
        await tour.Save("festival");
    }

    /// <summary>Floating lamps and shrines on the lake, and enough music that one sees it come.</summary>
    static void OfferFestival()
    {
        // The fixed seed gives the same lake on every run, so pictures can be compared.
        var chance = new Random(7);
        float Between(float low, float high) => low + (high - low) * chance.NextSingle();
        // Select runs late: positions are drawn only when the list is spread into the JSON below,
        // after the music has taken its bytes from the same generator. Changing the music's length
        // therefore moves the lamps, and a second pass over lamps would place them anew. Even
        // numbers go to x between 6 and 22 and odd ones to the mirrored side, which keeps the
        // middle open.
        var lamps = Enumerable.Range(0, 46).Select(i => new PlacedThing
        {
            name = $"Lamp {i}", template = "Places/FloatingLamp",
            position = new((i % 2 == 0 ? 1 : -1) * Between(6, 22), TempleTown.LakeLevel, Between(-6, 40)),
        });
        var shrines = new[] { -13f, 15 }.Select(x =>
            new PlacedThing { name = "Shrine", template = "Places/Shrine", position = new(x, 0, 22), scale = Vector3.One * 0.8f });
        var music = new byte[6 << 20];
        // Random bytes hardly compress, so the download keeps its full size.
        chance.NextBytes(music);

        var source = Directory.CreateTempSubdirectory("qel-tour-").FullName;
        // WriteAllBytes creates no folders, so this one must exist before the first Write.
        Directory.CreateDirectory(Path.Combine(source, "4p0_08_festival", "Festival"));
        void Write(string name, byte[] content) => File.WriteAllBytes(Path.Combine(source, name), content);
        Write("4p0_08_festival/Festival/Lake.template",
            System.Text.Encoding.UTF8.GetBytes(Json.Write(new PlacedThing { children = [.. lamps, .. shrines] })));
        Write("4p0_08_festival/Festival/Music.bytes", music);
        // The label must match the one in labelsToLoad, or the scene would not ask for the lake.
        Write("labels.json", """{ "labels": { "Festival/Lake": ["festival"] } }"""u8.ToArray());
        BundleMaker.Make(source, GameServers.OwnRealm!.Options.ContentFolder!);
        Directory.Delete(source, true);
        // The music's 6,291,456 bytes take about 5.2 seconds at this rate, long enough to picture
        // the loading screen.
        GameServers.OwnRealm.Content.Troubles.BytesPerSecond = 1_200_000;
    }

    static async Task GoToLogin(Tour tour)
    {
        var load = Scenes.Load("Login");
        await tour.Until(() => load.IsDone);
        // Its own veil lifts first.
        await tour.Seconds(3);
    }

    /// <summary>
    /// Order 100 puts the panel above the login screen. Two frames pass before the root is handed
    /// over, so that the layout has been worked out, and two more after the removal, so that a
    /// following Show starts without remains. The callback is awaited, because the elements must
    /// live until its last picture.
    /// </summary>
    static async Task Show(Tour tour, string layout, Func<Element, Task> visit)
    {
        await GoToLogin(tour);
        var panel = new Panel("Content") { Order = 100 };
        var shown = new SceneObject("Content");
        var document = shown.Add<Document>(made => (made.Layout, made.Panel) = (Layout.Need(layout), panel));
        await tour.Frames(2);
        await visit(document.Root!);
        shown.Destroy();
        panel.Destroy();
        await tour.Frames(2);
    }
}
