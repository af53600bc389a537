/*
 * Checks what two login components, the boot veil and the download offer, show while the content
 * is checked and fetched. Each test plays a game against a small depot, opens the real login
 * layout through Open with one component attached, and then follows labels, style classes and
 * display states. The components read shared static state from QelPatchGate, QelContentPreload and
 * QelLoginSpawnTracker, which the tests drive directly or through the depot's troubles.
 */
using Qel;
using Phase = Qel.QelContentPreload.Phase;

namespace Tests.Contents;

/// <summary>What the login shows of the content's state.</summary>
public class LoginScreenTests
{
    static Depot World(int size = 1000) => new(("4p0_00_patchstamp/Qel/PatchStamp.txt", "1"), ("arena/Sand.txt", Depot.Noise(size)));

    /// <summary>
    /// Adds the document first and the component second, because the set callback hands the
    /// finished document to the component. The layout's root is returned for looking up elements by
    /// name.
    /// </summary>
    static Element Open<T>(Action<T, Document> set) where T : Component, new()
    {
        var document = new SceneObject("Login")
            .Add<Document>(shown =>
            {
                shown.Panel = new("Login");
                shown.Layout = Layout.Need("login/login");
            });
        document.Add<T>(component => set(component, document));
        return document.Root!;
    }

    [Theory]
    [InlineData(Reachability.LocalNetwork, "CHECKING FOR UPDATES", "READY")]
    [InlineData(Reachability.None, "NO CONNECTION — USING THE CONTENT ALREADY INSTALLED", "NO CONNECTION — USING THE CONTENT ALREADY INSTALLED")]
    public void The_veil_tells_how_the_check_goes_and_lifts(Reachability connection, string first, string last)
    {
        using var depot = World();
        depot.Play(async game =>
        {
            Device.Reachability = connection;
            var start = Clock.UnscaledTime;
            var root = Open<QelLoginBootVeilUI>((veil, document) => veil.uiDocument = document);
            var status = root.Find<Label>("qel_bootStatus")!;
            // The texts are awaited in order, so the first must be on show for at least one frame
            // before the last. Without a connection both are the same text and the second wait
            // ends at once.
            await game.Until(() => status.Text == first);
            await game.Until(() => status.Text == last);
            var veil = root.Find("qel_bootVeil")!;
            await game.Until(() => veil.Classes.Has("qel-boot--lift"));
            // Measured from before the layout is opened. The veil lifts after about 1.2 seconds
            // with or without a connection, so a quick check does not make it flash past.
            Assert.InRange(Clock.UnscaledTime - start, 1.1, 1.3);
            await game.Until(() => veil.Style.Display == Display.None, 0.6);
        }, withArt: true);
    }

    [Fact]
    public void The_veil_waits_for_the_scenes_creatures_but_not_for_ever()
    {
        using var depot = World();
        depot.Play(async game =>
        {
            var root = Open<QelLoginBootVeilUI>((veil, document) => (veil.uiDocument, veil.timeoutSeconds) = (document, 5));
            var fill = root.Find("qel_bootFill")!;
            for (var i = 0; i < 4; i++) QelLoginSpawnTracker.Begin();
            await game.Until(() => root.Find<Label>("qel_bootStatus")!.Text == "PREPARING THE HALL…");
            // The bar stands at 35 percent with none of the four creatures ready and gains 15 for
            // each: 35, 50, 65. End runs after each check, so three finish and one stays pending,
            // which only the five-second time-out can resolve.
            foreach (var width in new[] { 35, 50, 65 })
            {
                await game.Frames(5);
                Assert.Equal(Length.Percent(width), fill.Style.Width);
                QelLoginSpawnTracker.End();
            }
            await game.Until(() => root.Find("qel_bootVeil")!.Classes.Has("qel-boot--lift"), 6);
            Assert.Contains(Log.Recent, line => line.Text.Contains("did not finish within 5s (1 spawn(s) still pending)"));
        }, withArt: true);
    }

    [Theory]
    [InlineData(Reachability.LocalNetwork, Phase.Complete)]
    [InlineData(Reachability.Carrier, Phase.Ready)]
    public void Where_it_costs_nothing_the_world_is_fetched_without_being_asked(Reachability connection, Phase state)
    {
        using var depot = World();
        depot.Play(async game =>
        {
            Device.Reachability = connection;
            var root = Open<QelPredownloadUI>((offer, document) => offer.uiDocument = document);
            // Only the offer is attached here and no veil component, so the test takes the
            // layout's veil away itself.
            root.Find("qel_bootVeil")!.Style.Display = Display.None;
            _ = QelPatchGate.EnsureChecked(12);
            var card = root.Find("qel_pdlCard")!;
            await game.Until(() => card.Classes.Has("qel-pdl--in"));
            Assert.Equal(("1 KB left. 0 KB is already on this device.", "DOWNLOAD"),
                (root.Find<Label>("qel_pdlLine")!.Text, root.Find<Button>("qel_pdlGo")!.Text));
            // Long enough for the offer to start by itself on a local network. Over a carrier the
            // state must still be Ready after it, with the card left for the player to decide.
            await game.Seconds(4);
            Assert.Equal((state, state == Phase.Complete ? Display.None : Display.Flex), (QelContentPreload.State, card.Style.Display));
        }, withArt: true);
    }

    [Fact]
    public void The_player_stops_the_download_hears_of_a_failure_and_tries_again()
    {
        using var depot = World(400_000);
        // 400,000 bytes at this rate take about two seconds, which leaves time to press STOP while
        // the download runs.
        depot.Troubles.BytesPerSecond = 200_000;
        depot.Play(async game =>
        {
            var root = Open<QelPredownloadUI>((offer, document) =>
            {
                offer.uiDocument = document;
                offer.autoStartSeconds = 0.1f;
            });
            root.Find("qel_bootVeil")!.Style.Display = Display.None;
            _ = QelPatchGate.EnsureChecked(12);
            Button go = root.Find<Button>("qel_pdlGo")!, skip = root.Find<Button>("qel_pdlSkip")!;
            await game.Until(() => go.Text == "STOP");
            Assert.Equal(Display.None, skip.Style.Display);
            // The same button reads DOWNLOAD, STOP or TRY AGAIN by turns. With clicks doubled, the
            // second click on STOP must not start the download again.
            game.ClickAllTwice();
            await game.Click(go);
            await game.Until(() => go.Text == "DOWNLOAD");
            Assert.Equal(Phase.Stopped, QelContentPreload.State);

            depot.Troubles.Refused.Add("arena");
            await game.Click(go);
            await game.Until(() => go.Text == "TRY AGAIN", 60);
            Assert.Equal("Some files could not be downloaded — the world will load them as you play.", root.Find<Label>("qel_pdlSub")!.Text);

            // Something else wants the player's eyes.
            root.Find("Screen")!.Classes.Add("qel-exit");
            await game.Until(() => root.Find("qel_pdlCard")!.Style.Display == Display.None);
            root.Find("Screen")!.Classes.Remove("qel-exit");

            // Zero lifts the limit on speed. Together with the cleared refusals it lets the
            // download reach Complete below.
            depot.Troubles.BytesPerSecond = 0;
            depot.Troubles.Refused.Clear();
            await game.Until(() => root.Find("qel_pdlCard")!.Style.Display == Display.Flex);
            await game.Click(skip);
            await game.Until(() => QelContentPreload.State == Phase.Complete);
        }, withArt: true);
    }
}
