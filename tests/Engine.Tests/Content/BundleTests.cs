/*
 * Runs the content system against a small web server on this machine: finding, downloading,
 * checking, keeping and releasing bundles, and reading records, scenes and templates from them. A
 * test offers files, which BundleMaker packs into the server's folder, points Bundles.Address at
 * the server and loads by key or label. The server notes what it was asked for, which shows
 * whether something was fetched again or taken from the data folder. Tests with two runs pass the
 * same data folder to both, so that the second finds what the first left. The last ones also open
 * bundles beside the game and check on which thread templates are made.
 */
using System.Net;
using System.Text;

namespace Tests.Contents;

public class BundleTests
{
    /// <summary>A web server that offers a folder and can be told to misbehave.</summary>
    sealed class Server : IDisposable
    {
        readonly HttpListener listener = new();
        public readonly string Folder = Directory.CreateTempSubdirectory("qel-test-").FullName;
        /// <summary>
        /// Holds the first four letters of the file asked for, with the offset if the request goes
        /// on from one: "cata" or "larg from 500".
        /// </summary>
        public readonly List<string> Asked = [];
        public string Address { get; }
        /// <summary>Ends each answer after so many bytes.</summary>
        public int? CutAfter;
        /// <summary>
        /// IsDead answers every request with 500. SendsRubbish changes one bit at the end of a zip
        /// and leaves its length as it was.
        /// </summary>
        public bool IsDead, SendsRubbish;

        public Server()
        {
            // Port 0 makes the system choose a free port. The listener needs the number in its
            // prefix, so it is read from this probe, which is closed before the listener starts.
            using (var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
            {
                probe.Start();
                Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
            }
            listener.Prefixes.Add(Address + "/");
            listener.Start();
            // Requests are answered one after another off the test's thread. Closing the listener
            // ends the pending wait, and what that throws stays in the discarded task.
            _ = Task.Run(async () =>
            {
                while (listener.IsListening) Answer(await listener.GetContextAsync());
            });
        }

        void Answer(HttpListenerContext context)
        {
            var name = Path.GetFileName(context.Request.Url!.AbsolutePath);
            // Understands the open form alone: "bytes=500-" loses its first six characters and the
            // dash and gives 500. A range with an end would not parse.
            var from = context.Request.Headers["Range"] is { } range ? int.Parse(range["bytes=".Length..^1]) : 0;
            lock (Asked) Asked.Add(from > 0 ? $"{name[..4]} from {from}" : name[..4]);
            if (IsDead || !File.Exists(Path.Combine(Folder, name)))
            {
                context.Response.StatusCode = IsDead ? 500 : 404;
                context.Response.Close();
                return;
            }
            var file = File.ReadAllBytes(Path.Combine(Folder, name));
            // The bytes were just read from disk, so the file itself stays whole and a later
            // request can get it right.
            if (SendsRubbish && name.EndsWith(".zip")) file[^1] ^= 1;
            if (from > 0)
            {
                // Going on from 10 in a file of 50 bytes gives "bytes 10-49/50".
                context.Response.StatusCode = 206;
                context.Response.Headers["Content-Range"] = $"bytes {from}-{file.Length - 1}/{file.Length}";
            }
            // The full remaining length is announced even if the answer will be cut, so the client
            // can tell that bytes are missing.
            context.Response.ContentLength64 = file.Length - from;
            var length = Math.Min(file.Length - from, CutAfter ?? int.MaxValue);
            try
            {
                context.Response.OutputStream.Write(file, from, length);
                // Aborting drops the connection, where closing would end the answer properly.
                if (length < file.Length - from) context.Response.Abort();
                else context.Response.Close();
            }
            catch (HttpListenerException) { }
        }

        /// <summary>
        /// The first folder of a path gives the bundle its name, as in "items/Items/Sword.json".
        /// Calling this again packs a new set of files into the same folder, which is how a test
        /// publishes an update.
        /// </summary>
        public void Offer(params (string Path, byte[] Content)[] files)
        {
            var source = Directory.CreateTempSubdirectory("qel-test-").FullName;
            foreach (var (path, content) in files)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(source, path))!);
                File.WriteAllBytes(Path.Combine(source, path), content);
            }
            BundleMaker.Make(source, Folder);
        }

        public void Dispose() => listener.Close();
    }

    static byte[] Text(string text) => Encoding.UTF8.GetBytes(text);

    /// <summary>Bytes that no packing makes smaller.</summary>
    static byte[] Noise(int length)
    {
        var noise = new byte[length];
        // The seed is fixed, so a second call gives the same bytes and can serve as the expected
        // value.
        new Random(1).NextBytes(noise);
        return noise;
    }

    sealed class Item
    {
        public string name = "";
        /// <summary>
        /// The record for the sword has no price, so this default must survive reading.
        /// </summary>
        public int price = 1;
    }

    /// <summary>
    /// Whoever passes the same folder again starts with the content kept there.
    /// </summary>
    static EngineOptions In(string folder) => new() { Screen = ScreenKind.None, DataFolder = folder };
    static string NewFolder() => Directory.CreateTempSubdirectory("qel-test-").FullName;

    [Fact]
    public void Assets_are_fetched_once_by_key_and_label_and_given_back()
    {
        using var server = new Server();
        var picture = Texture.FromPixels(2, 1, [255, 0, 0, 255, 0, 255, 0, 255]).ToPng();
        // The record and the picture share the key Items/Sword, and the type asked for decides
        // between them. Through "needs", items brings base along.
        server.Offer(("base/Qel/PatchStamp.txt", Text(" 7 \n")), ("items/Items/Sword.json", Text("""{ "name": "Sword" }""")),
            ("items/Items/Sword.png", picture),
            ("labels.json", Text("""{ "labels": { "Items/Sword": ["weapon"] }, "needs": { "items": ["base"] } }""")));
        var folder = NewFolder();
        Play(async game =>
        {
            Bundles.Address = server.Address;
            var size = Bundles.AskSize("weapon");
            await size.Task;
            // The label is on an asset in items, yet the size includes base, because items needs
            // it.
            Assert.Equal(Bundles.Catalogues[0].Bundles.Sum(bundle => bundle.Size), size.Result);
            var sword = Bundles.Load<Item>("Items/Sword");
            Assert.False(sword.IsDone);
            await sword.Task;
            Assert.Equal(("Sword", 1), (sword.Result!.name, sword.Result.price));
            var all = Bundles.LoadAll<Texture>("weapon");
            var same = Bundles.Load<Texture>("Items/Sword");
            await Task.WhenAll(all.Task, same.Task);
            Assert.Same(all.Result![0], same.Result);
            Assert.Equal(new(1, 0, 0, 1), same.Result!.Texel(0, 0));
            // Both loads hold the same texture, so it outlives the release of one. Releasing the
            // other twice must do no harm.
            all.Release();
            Assert.True(same.Result.Exists());
            same.Release();
            same.Release();
            Assert.False(same.Result.Exists());
            // This can be had without waiting because base came along with items.
            Assert.Equal("7", Bundles.LoadNow<string>("Qel/PatchStamp")!.Trim());

            // A missing key does not throw when awaited; the load itself carries the error.
            var nothing = Bundles.Load<Item>("Items/Spoon");
            await nothing.Task;
            Assert.False(nothing.Succeeded);
            Assert.Contains("Items/Spoon", nothing.Error!.Message);
            // One request per file for all the loads above. The list is sorted, so it does not
            // matter which came first.
            Assert.Equal(["base", "cata", "item"], server.Asked.Order());
        }, In(folder));

        // Without the server all that was there still is.
        server.IsDead = true;
        Play(async game =>
        {
            Bundles.Address = server.Address;
            var sword = Bundles.Load<Item>("Items/Sword");
            await sword.Task;
            Assert.Equal("Sword", sword.Result!.name);
        }, In(folder));
    }

    [Fact]
    public void A_cut_download_goes_on_where_it_ended_and_is_never_taken_for_whole()
    {
        using var server = new Server();
        // Noise cannot be packed below the cut of 100,000 bytes, so the first download is sure to
        // stay incomplete.
        server.Offer(("large/Noise.bytes", Noise(300_000)));
        server.CutAfter = 100_000;
        var folder = NewFolder();
        Play(async game =>
        {
            Bundles.Address = server.Address;
            var load = Bundles.Download("Noise");
            await load.Task;
            Assert.False(load.Succeeded);
            // At least one byte must have arrived, or the next run would have nothing to go on
            // from.
            Assert.InRange(load.DownloadedBytes, 1, 100_000);
            Assert.False(Bundles.Catalogues[0].Bundles[0].IsHere);
            Assert.Null(Bundles.LoadNow<byte[]>("Noise"));
        }, In(folder));
        server.CutAfter = null;
        Play(async game =>
        {
            Bundles.Address = server.Address;
            var load = Bundles.Load<byte[]>("Noise");
            await load.Task;
            Assert.Null(load.Error);
            Assert.Equal(Noise(300_000), load.Result!);
            // The server notes an offset only if it is above zero, so this shows that the rest was
            // asked for, not the whole again.
            Assert.Matches("^larg from [1-9]", server.Asked[^1]);
        }, In(folder));
    }

    [Fact]
    public void What_is_not_what_the_catalogue_says_is_thrown_away() => Play(async game =>
    {
        using var server = new Server { SendsRubbish = true };
        server.Offer(("one/Text.txt", Text("fine")));
        Bundles.Address = server.Address;
        var load = Bundles.Load<string>("Text");
        await load.Task;
        // The length is right, so only a check of the content can have found the changed bit.
        Assert.Contains("thrown away", load.Error!.Message);
        server.SendsRubbish = false;
        // The failed load must not be remembered: asking again downloads again.
        load = Bundles.Load<string>("Text");
        await load.Task;
        Assert.Equal("fine", load.Result);
    });

    [Fact]
    public void A_newer_catalogue_is_found_and_taken_when_told() => Play(async game =>
    {
        using var server = new Server();
        server.Offer(("one/Text.txt", Text("old")));
        Bundles.Address = server.Address;
        // The catalogue has to be there before a check has anything to compare with.
        await Bundles.Start().Task;
        var check = Bundles.CheckCatalogues();
        await check.Task;
        Assert.Empty(check.Result!);
        server.Offer(("one/Text.txt", Text("new")));
        check = Bundles.CheckCatalogues();
        await check.Task;
        Assert.Single(check.Result!);
        // Finding a newer catalogue does not put it to use; that happens with this call.
        await Bundles.UpdateCatalogues(check.Result).Task;
        var text = Bundles.Load<string>("Text");
        await text.Task;
        Assert.Equal("new", text.Result);
    });

    [Fact]
    public void A_catalogue_that_cannot_be_kept_is_used_all_the_same()
    {
        using var server = new Server();
        server.Offer(("one/Text.txt", Text("fine")));
        var folder = NewFolder();
        // A folder where the catalogue's file should go makes writing it fail, while reading from
        // the server still works.
        Directory.CreateDirectory(Path.Combine(folder, "content", "catalog.json"));
        Play(async game =>
        {
            game.Expect("cannot be kept");
            Bundles.Address = server.Address;
            var text = Bundles.Load<string>("Text");
            await text.Task;
            Assert.Equal("fine", text.Result);
        }, In(folder));
    }

    [Fact]
    public void What_an_update_has_replaced_makes_room_at_the_next_start()
    {
        using var server = new Server();
        var folder = NewFolder();
        // The first round leaves "old" and the song in the data folder, the second starts with a
        // changed text and an unchanged song.
        foreach (var text in new[] { "old", "new" })
        {
            server.Offer(("one/Text.txt", Text(text)), ("two/Song.txt", Text("la")));
            Play(async game =>
            {
                Bundles.Address = server.Address;
                await Bundles.Start().Task;
                // Looked at after the start and before the download: the replaced text is already
                // gone, the song is kept.
                Assert.Equal(text == "old" ? [] : ["two"],
                    Directory.GetFiles(Path.Combine(folder, "content"), "*.zip").Select(file => Path.GetFileName(file)[..3]));
                await Bundles.Download("Text", "Song").Task;
            }, In(folder));
        }
        // Three bundles in two rounds: the old text, the song and the new text. A fourth would
        // mean the song was fetched twice.
        Assert.Equal(3, server.Asked.Count(name => name != "cata"));
    }

    [Theory]
    [InlineData("../../evil", "Text.txt", "no name")]
    [InlineData("fine", "../Text.txt", "lies at")]
    [InlineData("fine", "/etc/passwd", "lies at")]
    [InlineData("fine", "C:\\Text.txt", "lies at")]
    public void A_catalogue_that_leads_elsewhere_is_refused(string bundle, string path, string why)
    {
        // The hash has the length of a SHA-256 in hex and the size is plausible, so the name or
        // the path is what gets refused. A path with a drive letter has to fail on any system.
        var text = Json.Write(new { bundles = new[] { new { name = bundle, hash = new string('a', 64), size = 1 } },
            assets = new[] { new { key = "Text", bundle, path } } });
        Assert.Contains(why, Assert.Throws<InvalidDataException>(() => Catalogue.Read(text, "https://example.org")).Message);
    }

    [Fact]
    public void A_downloaded_scene_is_built_from_its_placements() => Play(async game =>
    {
        using var server = new Server();
        server.Offer(("maps/Maps/Pier.template", Text("""{ "children": [{ "name": "Post", "position": [0, 1, 0] }] }""")), ("maps/Scenes/Isle.json", Text("""{ "children": [{ "name": "Rock", "template": "Props/Rock", "position": [1, 2, 3], "children": [{ "name": "Moss" }] }] }""")));
        // Rock is registered with the game and not downloaded, so a downloaded scene can place
        // what the game already has.
        Resources.Add("Props/Rock", new Template("Rock", _ => { }));
        Bundles.Address = server.Address;
        await Bundles.Start().Task;
        var load = Scenes.Load("Isle");
        await game.Until(() => load.IsDone);
        Assert.False(load.Failed);
        Assert.Equal(new(1, 2, 3), Scenes.Find("Rock")!.Position);
        // The template is made as a child of its placement, beside the children the placement
        // lists itself.
        Assert.NotNull(Scenes.Find("Rock/Rock(Clone)"));
        Assert.NotNull(Scenes.Find("Rock/Moss"));
        var pier = Bundles.LoadNow<Template>("Maps/Pier")!.Make();
        Assert.Equal(("Pier(Clone)", new Vector3(0, 1, 0)), (pier.Name, pier.Find("Post")!.Position));
    });

    [Fact]
    public void A_bundle_beside_the_game_is_opened_by_name_and_nothing_else_is()
    {
        var source = Directory.CreateTempSubdirectory("qel-test-").FullName;
        var content = Directory.CreateTempSubdirectory("qel-test-").FullName;
        Directory.CreateDirectory(Path.Combine(source, "models/props"));
        File.WriteAllText(Path.Combine(source, "models/props/Note.txt"), "hello");
        BundleMaker.Make(source, Path.Combine(content, "bundles"));
        // This file does exist, one folder above the bundles, so getting nothing for it below is
        // due to the name and not to its absence.
        File.WriteAllText(Path.Combine(content, "secret.zip"), "");
        // BundleMaker chooses the file name, so it is looked up.
        var file = Path.GetFileName(Directory.GetFiles(Path.Combine(content, "bundles"), "*.zip").Single());
        Play(game =>
        {
            Assert.Equal("hello", BundleFile.Open(file).Result!.Load<string>("Note"));
            // Asking for the wrong type gives null, not an exception.
            Assert.Null(BundleFile.Open(file).Result!.Load<Texture>("Note"));
            Assert.Null(BundleFile.Open("../secret.zip").Result);
            Assert.Null(BundleFile.Open("catalog.json").Result);
            return Task.CompletedTask;
        }, new() { Screen = ScreenKind.None, ContentFolder = content });
    }

    sealed class Library
    {
        /// <summary>
        /// The record lists names; reading it has to turn each into a template.
        /// </summary>
        public Template[] effects = [];
    }

    [Fact]
    public void What_a_downloaded_record_names_is_made_in_the_frame_and_a_templates_top_entry_is_its_root() => Play(async game =>
    {
        using var server = new Server();
        server.Offer(
            ("fx/Library.json", Text("""{ "effects": ["Fx/Lamp"] }""")),
            ("fx/Beacon.template", Text("""{ "template": "Fx/Lamp", "children": [{ "name": "Foot" }] }""")));
        // The body runs on the frame's thread, which is remembered to compare with the threads the
        // maker is called on.
        var frame = Thread.CurrentThread;
        var makers = new List<Thread>();
        Resources.AddMaker<Template>("Fx/", _ =>
        {
            makers.Add(Thread.CurrentThread);
            return new("Lamp", root => root.Add<Light>());
        });
        Bundles.Address = server.Address;
        await Bundles.Start().Task;
        var load = Bundles.Load<Library>("Library");
        await game.Until(() => load.IsDone);
        Assert.Equal("Lamp", Assert.Single(load.Result!.effects).Name);
        // Compares the number of calls too: one name in the record, one call of the maker.
        Assert.Equal([frame], makers);

        var beacon = Bundles.LoadNow<Template>("Beacon")!.Make();
        // The light sits on the root itself, and Foot is its one child. A template named at the
        // top is therefore not put in as a child, unlike one named by a placement in a scene.
        Assert.NotNull(beacon.Get<Light>());
        Assert.Equal("Foot", Assert.Single(beacon.Children).Name);
    });
}
