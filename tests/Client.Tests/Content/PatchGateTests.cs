/*
 * Checks QelPatchGate, which finds out at the start whether newer content exists, reads the live
 * stamp and falls back on installed content when the server cannot be reached. The tests call
 * EnsureChecked, RefreshAsync and PreloadAsync against a depot with chosen troubles, then compare
 * the gate's static results: Checked, Offline, Stamp, Status and Note. Status describes a check
 * under way and is empty afterwards, while Note keeps the offline message.
 */
using Qel;

namespace Tests.Contents;

public class PatchGateTests
{
    const string OfflineNote = "No connection — using the content already installed";

    /// <summary>
    /// The blanks and the line break around the stamp are deliberate: the gate must report it
    /// trimmed, as "2041-lotus".
    /// </summary>
    static Depot WithStamp() => new(("4p0_00_patchstamp/Qel/PatchStamp.txt", " 2041-lotus \n"), ("shared_assets/Rock.txt", "rock"));

    [Fact]
    public void Online_the_live_stamp_is_read_once_for_all_who_ask()
    {
        using var depot = WithStamp();
        depot.Play(async game =>
        {
            var check = QelPatchGate.EnsureChecked(12);
            // A later caller gets the task already running, and its own time-out of one second has
            // no effect.
            Assert.Same(check, QelPatchGate.EnsureChecked(1));
            Assert.Equal("Checking for updates", QelPatchGate.Status);
            await check;
            Assert.Equal((true, false, "2041-lotus", "", ""),
                (QelPatchGate.Checked, QelPatchGate.Offline, QelPatchGate.Stamp, QelPatchGate.Status, QelPatchGate.Note));
        });
        Assert.Equal(["4p0_00_patchstamp"], depot.Asked);
    }

    /// <summary>
    /// Nothing here calls EnsureChecked: starting at the Login scene must be enough to set the
    /// check going.
    /// </summary>
    [Fact]
    public void The_game_checks_its_content_by_itself_when_it_starts() => Play(async game =>
    {
        await game.Until(() => QelPatchGate.Checked);
        var offered = Path.Combine(Engine.Options.ContentFolder, "downloads", "4p0_00_patchstamp", "Qel", "PatchStamp.txt");
        Assert.Equal(File.ReadAllText(offered).Trim(), QelPatchGate.Stamp);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Login" });

    [Fact]
    public void A_catalogue_without_a_stamp_is_no_failure()
    {
        using var depot = new Depot(("shared_assets/Rock.txt", "rock"));
        depot.Play(async game =>
        {
            await QelPatchGate.EnsureChecked(12);
            // A missing stamp gives null and leaves Offline false, so it can be told apart from a
            // failed connection.
            Assert.Equal((true, false, null, ""), (QelPatchGate.Checked, QelPatchGate.Offline, QelPatchGate.Stamp, QelPatchGate.Note));
        });
    }

    [Theory]
    [InlineData("no network")]
    [InlineData("dead server at the first start")]
    [InlineData("dead server, and the stamp is not on the device")]
    [InlineData("silent server")]
    public void Without_a_connection_the_game_goes_on_with_what_it_has(string trouble)
    {
        using var depot = WithStamp();
        // This test must come before the one for "dead", since the case about the stamp also
        // starts with that word. Its first game starts the bundles without reading the stamp, so
        // only the stamp is lacking when its bundle is refused.
        if (trouble.Contains("stamp"))
        {
            depot.Play(async game => await Bundles.Start().Task);
            depot.Troubles.Refused.Add("4p0_00_patchstamp");
        }
        else if (trouble.StartsWith("dead"))
        {
            depot.Troubles.Stopped = true;
        }
        else if (trouble.StartsWith("silent"))
        {
            depot.Troubles.BytesPerSecond = 1;
        }
        depot.Play(async game =>
        {
            if (trouble == "no network") Device.Reachability = Reachability.None;
            // A shorter time-out counts as two seconds.
            var check = QelPatchGate.EnsureChecked(0.1f);
            var start = Clock.UnscaledTime;
            if (trouble == "no network") Assert.Equal(OfflineNote, QelPatchGate.Status);
            await check;
            // The upper bound is the two-second minimum time-out plus 0.2 seconds for frames to
            // pass.
            Assert.InRange(Clock.UnscaledTime - start, 0, 2.2);
            Assert.Equal((true, true, "", OfflineNote), (QelPatchGate.Checked, QelPatchGate.Offline, QelPatchGate.Status, QelPatchGate.Note));
        });
    }

    [Fact]
    public void A_newer_catalogue_is_taken_into_use_and_its_content_brought()
    {
        using var depot = WithStamp();
        depot.Play(async game =>
        {
            await QelPatchGate.EnsureChecked(12);
            Assert.False(await QelPatchGate.RefreshAsync(5));
            depot.Offer(("4p0_00_patchstamp/Qel/PatchStamp.txt", "2042-river"), ("shared_assets/Rock.txt", "another rock"));
            Assert.True(await QelPatchGate.RefreshAsync(5));
            Assert.Equal((true, "2042-river"), (QelPatchGate.Refreshed, QelPatchGate.Stamp));

            Assert.True(await QelPatchGate.PreloadAsync(["Rock"], 5));
            Assert.Equal("another rock", Bundles.LoadNow<string>("Rock"));
            Assert.True(QelPatchGate.Total > 0 && QelPatchGate.Downloaded == QelPatchGate.Total);
            Assert.True(await QelPatchGate.PreloadAsync(["Rock"], 5));
            // A second preload finds everything on the device: it succeeds with nothing to
            // download, so Total is 0. An unknown name, as below, gives false instead.
            Assert.Equal(0, QelPatchGate.Total);
            Assert.False(await QelPatchGate.PreloadAsync(["Spoon"], 5));
        });
    }
}
