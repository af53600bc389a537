/*
 * Plays dungeon runs from the client's side: entering, slaying, the dais, the end card, the way
 * home, and journeys to a scene that must be downloaded first. Most tests enter a world through
 * Visit.ToTheWorld, act by keys, clicks or realm commands, and read the result off the run plate
 * and the end card. Two others feed qelDungeon messages straight to the client with visit.Hear, so
 * they can bring about states such as a missing clock or an absurd row count. The plate's wording
 * is tested apart from that, by building a Run and asking RunView for its texts. CurrentRun,
 * LastClear and LastVerb are static members of QelDungeonClient, so they show what the client last
 * took in.
 */
using Qel;
using Selvane;
using static Qel.QelDungeonClient;

namespace Tests.Dungeons;

public class RunTests
{
    /// <summary>
    /// The run has 12 forces and then one boss: 8 fall before the dais, 4 behind it, and the 13th
    /// kill ends the run. The counts passed to Slay must add up to the plate's total, or the plate
    /// would not turn to the boss when the test looks.
    /// </summary>
    [Fact]
    public void A_newcomer_clears_the_halls_by_way_of_a_dais_and_is_carried_home_with_the_chest() => Visit.ToTheWorld(async visit =>
    {
        await visit.Descend();
        Assert.Equal(("VUDED DUNGEON  ·  EASY  ·  1 IN THE HALLS", "0 / 12"), (visit.OnRunPlate("title"), visit.OnRunPlate("count")));
        await visit.Slay(8);
        // The goal at x = 96 cannot be reached on foot alone, so the walk has to stop at the dais
        // and open its window. WalkTo is called just once; arriving beyond x = 90 after Return
        // shows that the journey was resumed and not dropped at the dais.
        await visit.StandAt(10.5f, 0, 20);
        // Into a hall that only the dais behind the arch leads to.
        Qel.Journeys.WalkTo(new(96, 0, 16));
        await visit.Game.Until(() => QelPortalWindow.IsOpen, what: "the way leads through the arch to the dais");
        var dais = QelPortal.All[0];
        Assert.Equal(("Upper Dais", 6f), (dais.portalName, dais.Get<InteractiveObject>()!.interactDistance));
        await visit.Game.Seconds(0.5);
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => visit.Player.Position is { X: > 90, Z: > 14 }, what: "the way goes on behind the dais");

        // Kills 9 to 12 complete the forces, and that is what changes the count from a fraction to
        // BOSS.
        await visit.Slay(4);
        Assert.Equal(("Slay Vuded Colossus", "BOSS"), (visit.OnRunPlate("obj"), visit.OnRunPlate("count")));
        await visit.Slay(1);
        Assert.Equal("is slain", QelOverlay.Instance!.Root.Need<Label>("dgb_sub").Text);
        await visit.Game.Until(() => visit.EndCard is not null);
        // The card can be up before the realm's answers are all in, so the bag is compared with
        // the chest only after this wait.
        await visit.Answered();
        Assert.Equal(LastClear!.items.Count, visit.EndCard!.Need("dge_chest").Children.Count);
        Assert.All(LastClear.items, find => Assert.Equal(find.count, Inventory.Instance!.GetCountOfItem(find.itemId)));
        Assert.Equal(("Your chest is opened", true), (visit.OnRunPlate("obj"), DefOf("vuded")!.RewardedToday));
        // With the run cleared, the daises are gone as well, although the player still stands in
        // the halls.
        Assert.Empty(QelPortal.All);

        // Nothing is clicked here: the return to the Yard has to come by itself. Afterwards
        // neither card, plate title nor hour tab may be left over from the run.
        await visit.Game.Seconds(15);
        await visit.Game.Until(() => Scenes.Active.Name == "Yard" && GameWindow.IsWorldReady);
        Assert.Equal((null, "", false), (visit.EndCard, visit.OnRunPlate("title"), QelCastRail.HourTabUp));
    });

    /// <summary>
    /// Three kills before the logout must read "3 / 12" after it, so the progress comes from the
    /// realm and not from what the client remembered. The detour to the other dungeon shows that
    /// daises belong to the halls of the run, and that dgr_back leads to those halls again.
    /// </summary>
    [Fact]
    public void A_run_is_found_again_after_a_logout_and_has_no_daises_in_another_dungeon() => Visit.ToTheWorld(async visit =>
    {
        await visit.Descend();
        await visit.Slay(3);
        await visit.ChangeCharacter("Ann", returns: true);
        await visit.Game.Until(() => visit.OnRunPlate("count") == "3 / 12");
        await visit.GoTo("Qel_ZivuDungeon");
        await visit.Game.Seconds(4);
        Assert.Empty(QelPortal.All);
        await visit.Game.Click(visit.Hud.Need("dgr_back"));
        await visit.InTheHalls();
        Assert.Equal("Qel_VudedDungeon", Scenes.Active.Name);
    });

    /// <summary>
    /// The same run id is reported as timed out three times. The first report shows a card; the
    /// second, 8.1 seconds later, must not bring it back; the third comes after a clear and must
    /// not replace the opened chest.
    /// </summary>
    [Fact]
    public void A_defeat_is_shown_once_with_names_as_they_are_and_does_not_outlive_the_character() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        await TimeOut(1);
        // One party name starts with "<b>", so the label has to be plain or the name would be read
        // as markup.
        Assert.True(visit.EndCard!.Need<Label>("dge_party").IsPlain);
        await visit.Game.Seconds(8.1);
        await TimeOut(1);
        Assert.Null(visit.EndCard);

        // The message claims int.MaxValue rows but carries only r0, so the reader must not trust n
        // as a length to loop over or allocate. An item without a known name falls back to its id,
        // and 1200 gets a thousands separator. The 900 in closeIn keeps the card from closing by
        // itself before the change of character is tested.
        await visit.Hear("qelDungeon.clear",
            new() { ["eligible"] = 1, ["closeIn"] = 900, ["n"] = int.MaxValue, ["r0_item"] = 77, ["r0_count"] = 1200 });
        Assert.Equal(("Item 77", "×1,200"), (visit.EndCard!.Need<Label>("name").Text, visit.EndCard.Need<Label>("count").Text));
        await TimeOut(1);
        Assert.Equal("Your chest is opened", visit.OnRunPlate("obj"));
        await visit.ChangeCharacter("Bea");
        Assert.Null(visit.EndCard);

        Task TimeOut(int run) => visit.Hear("qelDungeon.run", new()
        {
            ["runId"] = run, ["state"] = "TIMEOUT", ["n"] = 2, ["p0_name"] = "<b>Ana", ["p1_name"] = "Ann",
        });
    });

    /// <summary>
    /// The message has no time left in it, so the client counts the run as out of time and, more
    /// than 4 seconds later, sends the verb "run" to ask how it stands.
    /// </summary>
    [Fact]
    public void A_run_whose_clock_stands_at_nothing_is_asked_after() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        await visit.Hear("qelDungeon.run", new() { ["runId"] = 1, ["key"] = "nowhere", ["state"] = "RUNNING", ["captured"] = true });
        // Taken before the wait, because an answer from the realm could put another run with a
        // later time in CurrentRun.
        var heardAt = CurrentRun!.receivedAt;
        await visit.Game.Until(() => LastVerb == "run");
        Assert.True(Diya.Clock.UnscaledTime - heardAt > 4);
        Assert.Equal("The halls are sealing…", visit.OnRunPlate("obj"));
    });

    /// <summary>
    /// The rows sit on the borders of the clock: 180 seconds have no tone, 60 warn, and 59 are late
    /// and change the objective too. While the forces are not yet captured, the count is total of
    /// expected, "12 / 20", but the bar still shows killed of total, 3 / 12 = 25 percent. In the
    /// boss phase both count and bar are empty.
    /// </summary>
    [Theory]
    [InlineData("RUNNING", true, "FORCES", 180, "Slay the halls' forces", "3 / 12", null, 25)]
    [InlineData("RUNNING", true, "FORCES", 60, "Slay the halls' forces", "3 / 12", "warn", 25)]
    [InlineData("RUNNING", true, "FORCES", 59, "HURRY - the halls seal!", "3 / 12", "late", 25)]
    [InlineData("ARMED", true, "FORCES", 900, "The halls are sealing…", "3 / 12", "late", 25)]
    [InlineData("RUNNING", false, "FORCES", 900, "The halls are filling…", "12 / 20", null, 25)]
    [InlineData("RUNNING", true, "BOSS", 900, "Something stirs in Hall D…", "", null, 0)]
    public void The_plate_says_what_is_next(string state, bool captured, string phase, int left, string objective,
        string count, string? tone, int fill) =>
        Game.Play(_ =>
        {
            // Received at this very moment, so that no time has run off secondsLeft when the view
            // is made; one second less would turn the row with 60 from "warn" to "late".
            var run = new Run
            {
                state = state, captured = captured, phase = phase, secondsLeft = left, killed = 3, total = 12, expected = 20,
                receivedAt = Diya.Clock.UnscaledTime,
            };
            var view = RunView.Of(run);
            Assert.Equal((objective, count, tone, fill), (view.Objective.Text, view.Count.Text, view.Time.Tone, (int)view.Fill.Percent));
            // A quiet hall changes only the ordinary objective. Hurry, sealing, filling and the
            // boss matter more than the hint about the dais and keep their words.
            var isOnTheWay = objective == "Slay the halls' forces";
            Assert.Equal(isOnTheWay ? "All quiet here. The dais leads on." : objective, RunView.Of(run, isQuiet: true).Objective.Text);
            return Task.CompletedTask;
        });

    [Fact]
    public void A_journey_whose_download_fails_goes_on_when_it_is_tried_again() => Visit.ToTheWorld(async visit =>
    {
        // Without its first letter the fragment fits both "Shambala", as in the scene's name, and
        // "shambala", as in the bundle's.
        visit.Game.Expect("hambala");
        // Single also guards the set-up: with no matching bundle, or with two, the test stops here
        // instead of passing without a failed download.
        var bundle = Directory.GetFiles(Files.DataPath("realm", "downloads", ""), "*shambala*").Single();
        File.Move(bundle, bundle + ".away");
        visit.InRealm(world => world.Try(visit.Guest, "go Qel_Shambala"));
        await visit.Game.Until(() => QelSceneLoaderUI.Live!.FailureShown);
        // The bundle has to be back before Return is pressed, since that key starts the second
        // attempt.
        File.Move(bundle + ".away", bundle);
        await visit.Game.Seconds(1);
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_Shambala" && GameWindow.IsWorldReady);
    });

    [Fact]
    public void Shambala_is_fetched_and_has_what_its_orders_ask_for() => Visit.ToTheWorld(async visit =>
    {
        // If the scene were part of the build, the journey would need no download and the test
        // would prove nothing about fetching.
        Assert.False(QelSceneLoad.IsInBuild("Qel_Shambala"));
        await visit.GoTo("Qel_Shambala", "Tarn");
        var map = MapDescription.Of("Qel_Shambala")!;
        // Each spawn, person and named place must lie within 0.1 of the terrain's height, or
        // creatures and arrivals would float or sink.
        foreach (var spot in map.Spawns.Concat(map.People).Select(one => one.Position).Concat(map.Places.Values))
            Assert.InRange(Scenes.FindComponent<Diya.Art.Landscape>()!.Terrain.HeightAt(spot.X, spot.Z) - spot.Y, -0.1f, 0.1f);
        await visit.Game.Seconds(1);
        Assert.InRange(Vector3.Distance(visit.Player.Position, map.Places["Tarn"]), 0, 0.3f);
    });
}
