/*
 * Tests the download that fetches the world's bundles ahead of play, against a Depot that acts as
 * the server. Scanning finds out what is missing; Begin then fetches it in waves and chunks and
 * ends as Complete or Stopped. Satisfied is the gate to the game, which also opens when fetching
 * fails or takes too long, so that nobody is locked out. The depot keeps its list of requests and
 * the files already fetched across several Play calls, which is how restarts are tested. The
 * theories at the end cover the pure helpers for chunks, waves and sizes.
 */
using static Qel.QelContentPreload;

namespace Tests.Contents;

public class ContentPreloadTests
{
    /// <summary>Each bundle's only file is its name's noise.</summary>
    static readonly (string Name, int Size)[] world =
    [
        ("mobs_shared_bodies", 60_000), ("4p0_00_music", 90_000), ("4p0_08_causeway", 150_000), ("99_items_weapons_a", 10_000),
        ("temple_halls", 50_000), ("arena_sand", 70_000),
    ];

    /// <summary>
    /// Puts one noise file into each bundle, so that its size and content can be checked exactly
    /// afterwards.
    /// </summary>
    static Depot World() => new([.. world.Select(bundle => ($"{bundle.Name}/{bundle.Name}.txt", Depot.Noise(bundle.Size)))]);

    /// <summary>Everything that counts as being here is whole.</summary>
    static void CheckWhatIsHere()
    {
        // Missing bytes of 0 must mean that the content loads and is equal; anything else must
        // load as null and never as a damaged piece.
        foreach (var (name, size) in world)
            if (Bundles.MissingNow(name) == 0) Assert.Equal(Depot.Noise(size), Bundles.LoadNow<string>(name));
            else Assert.Null(Bundles.LoadNow<string>(name));
    }

    [Fact]
    public void Three_waves_survive_a_slow_server_a_stop_a_restart_and_a_refused_file()
    {
        using var depot = World();
        // The first wave holds 310,000 bytes, so at this speed it lasts over a second and can be
        // stopped midway.
        depot.Troubles.BytesPerSecond = 200_000;
        depot.Play(async game =>
        {
            await ScanAsync();
            Assert.Equal((Phase.Ready, false, GrandTotal, 0f), (State, Satisfied, Remaining, Fraction));
            var download = Begin();
            // While a download runs, a further Begin or a scan joins the same task and starts no
            // second one.
            Assert.Same(download, Begin());
            Assert.Same(download, ScanAsync());
            // The three smaller bundles of this wave make 160,000 bytes together. Beyond 180,000 a
            // part of the causeway must therefore be here, though not the whole of it.
            await game.Until(() => WaveName == "THE OPEN WORLD" && Held > 180_000);
            // The download raises the limit of requests at one time to 16; once stopped, it must
            // be back at 6.
            Assert.Equal(16, Bundles.MostRequests);
            Assert.InRange(BytesPerSecond, 100_000, 300_000);
            RequestStop();
            await download;
            Assert.Equal((Phase.Stopped, "", "", 0f, 6), (State, WaveName, Note, BytesPerSecond, Bundles.MostRequests));
            // The causeway, the largest, was cut off.
            Assert.Equal([0, 0, 0],
                new[] { "mobs_shared_bodies", "4p0_00_music", "99_items_weapons_a" }.Select(name => Bundles.MissingNow(name)!.Value));
            Assert.True(Bundles.MissingNow("4p0_08_causeway") > 0);
            CheckWhatIsHere();
            // A stop has to be final: half a second later the server has been asked for nothing
            // more.
            var asked = depot.Asked.Length;
            await game.Seconds(0.5);
            Assert.Equal(asked, depot.Asked.Length);
        });
        Assert.Equal(["4p0_00_music", "4p0_08_causeway", "99_items_weapons_a", "mobs_shared_bodies"], depot.Asked.Order(StringComparer.Ordinal));

        depot.Troubles.BytesPerSecond = 0;
        // Only this bundle of the second wave fails. The arena must still arrive, and what remains
        // is exactly the missing part of temple_halls.
        depot.Troubles.Refused.Add("temple_halls");
        depot.Play(async game =>
        {
            var waves = new List<string>();
            var download = Begin();
            while (!download.IsCompleted)
            {
                // Looks at the wave's name on each frame and notes it when it changes, so the list
                // shows the waves in the order they ran.
                if (WaveName.Length > 0 && waves.LastOrDefault() != WaveName) waves.Add(WaveName);
                await game.Frames();
            }
            Assert.Equal(["THE OPEN WORLD", "DUNGEONS AND ARENAS"], waves);
            Assert.Equal((Phase.Stopped, true, "Some files could not be downloaded — the world will load them as you play"),
                (State, DownloadExhausted, Note));
            Assert.Equal(Remaining, Bundles.MissingNow("temple_halls"));
            // The gate opens although a file is missing, because the tries are used up.
            Assert.True(Satisfied);
            CheckWhatIsHere();
        });
        // What had come of the causeway was not fetched again, and the refused file was tried five times.
        Assert.Equal("4p0_08_causeway+", depot.Asked[4]);
        // The first run made four requests, at 0 to 3, so the one at 4 is the first after the
        // restart. Its plus sign marks the continued file.
        Assert.Equal(5, depot.Asked.Count(name => name == "temple_halls"));

        depot.Troubles.Refused.Clear();
        depot.Play(async game =>
        {
            await Begin();
            Assert.Equal((Phase.Complete, 0, 1f, ""), (State, Remaining, Fraction, Note));
        });
        // With everything here, a new start must find itself complete from the scan alone, without
        // a request for any bundle.
        var all = depot.Asked.Length;
        depot.Play(async game =>
        {
            await ScanAsync();
            Assert.Equal((Phase.Complete, true), (State, Satisfied));
            CheckWhatIsHere();
        });
        Assert.Equal(all, depot.Asked.Length);
    }

    [Fact]
    public void A_connection_that_drops_ends_the_download_and_counts_what_is_really_here()
    {
        // Thirteen chunks.
        using var depot = new Depot([.. Enumerable.Range(0, 13 * 24).Select(i => ($"b{i}/B{i}.txt", "b"))]);
        depot.Play(async game =>
        {
            await ScanAsync();
            // The entry fits the beginning of the bundle names, so no bundle can be fetched after
            // the scan.
            depot.Troubles.Refused.Add("b");
            await Begin();
            Assert.Equal((Phase.Stopped, true, 0, "Could not finish the download — the world will load as you play"),
                (State, DownloadExhausted, Held, Note));
        }, steppedBy: 1 / 200f);
        // Twelve chunks of 24 were tried, 288 bundles; the thirteenth is never asked for, because
        // the download gives up first.
        Assert.Equal(12 * 24, depot.Asked.Distinct().Count());
    }

    [Fact]
    public void A_catalogue_that_cannot_be_had_is_no_complete_download_but_opens_the_gate()
    {
        using var depot = World();
        depot.Troubles.Stopped = true;
        depot.Play(async game =>
        {
            // Before anything was tried the gate is shut. The failed scan opens it, with its own
            // reason in GateNote, while the state stays Stopped and not Complete.
            Assert.False(Satisfied);
            await Begin();
            Assert.Equal((Phase.Stopped, true, "Could not finish the download — the world will load as you play"), (State, ScanFailed, Note));
            Assert.True(Satisfied);
            Assert.Equal("the catalog could not be read", GateNote);
            // The server is back: no restart is needed.
            depot.Troubles.Stopped = false;
            await Begin();
            Assert.Equal((Phase.Complete, ""), (State, Note));
        });
    }

    [Fact]
    public void The_gate_waits_for_numbers_but_not_for_ever()
    {
        using var depot = World();
        depot.Play(async game =>
        {
            Assert.False(Satisfied);
            // No scan is started here, so only the clock can open the gate: still shut at 44.5
            // seconds, open at 45.5.
            await game.Seconds(44.5);
            Assert.False(Satisfied);
            await game.Seconds(1);
            Assert.True(Satisfied);
            Assert.Equal("no scan produced numbers within 45s", GateNote);
        });
    }

    /// <summary>
    /// A chunk takes at most 24 bundles, so 30 become 24 and 6. One of 20,000 KB fills a chunk
    /// alone, while three of 4,000 KB still fit together. Bundles with nothing missing are left
    /// out, and a list of only those gives no chunk.
    /// </summary>
    [Theory]
    [InlineData("30x100 KB", "24 6")]
    [InlineData("1x20000 KB, 2x1 KB", "1 2")]
    [InlineData("3x4000 KB", "3")]
    [InlineData("2x0 KB", "")]
    [InlineData("2x0 KB, 1x5 KB", "1")]
    public void Chunks_are_small_and_hold_only_what_is_missing(string bundles, string chunks)
    {
        // "30x100 KB" splits into 30, 100 and KB: the count, the missing kilobytes and an unused
        // unit.
        var items = bundles.Split(", ").Select(group => group.Split('x', ' '))
            .SelectMany(group => Enumerable.Repeat(new Item(null!, long.Parse(group[1]) * 1024, 1, 0), int.Parse(group[0])));
        Assert.Equal(chunks, string.Join(" ", Chunks(items).Select(chunk => chunk.Count)));
    }

    /// <summary>
    /// The file's name decides, in capitals or not. In the last case "shared" stands only in the
    /// folder part and must not count, so arena puts it in wave 2. The patch stamp goes before the
    /// rest although it starts like other bundles of wave 1.
    /// </summary>
    [Theory]
    [InlineData("https://a/4p0_00_patchstamp_1f.zip", 0)]
    [InlineData("https://a/99_Items_Weapons_1f.zip", 1)]
    [InlineData("4p0_17_peaks", 1)]
    [InlineData("https://shared_assets/arena_1f.zip", 2)]
    public void A_bundles_name_tells_its_wave(string address, int wave) => Assert.Equal(wave, WaveOf(address));

    /// <summary>
    /// Zero has a text of its own in MB. Halves round up, so 512 bytes are 1 KB and one and a half
    /// megabytes are 2 MB; gigabytes keep one decimal.
    /// </summary>
    [Theory]
    [InlineData(0, "0 MB")]
    [InlineData(100, "0 KB")]
    [InlineData(512, "1 KB")]
    [InlineData(1_048_576, "1 MB")]
    [InlineData(1_572_864, "2 MB")]
    [InlineData(1_073_741_824, "1.0 GB")]
    public void Bytes_are_told_as_players_read_them(long bytes, string text) => Assert.Equal(text, Bytes(bytes));
}
