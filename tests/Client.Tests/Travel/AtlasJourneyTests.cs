/*
 * Checks journeys from the atlas: what it lists, what a way costs, where the player arrives and
 * what is said when a journey fails. A test usually opens the atlas, picks a destination and
 * confirms the journey, naming the scene in which the player should then be. Naming the scene
 * already stood in means that the player is expected to stay. The realm takes the payment, while
 * the client keeps favourites and recent journeys and can refuse some journeys itself.
 */
using Qel;
using Selvane;

namespace Tests;

public class AtlasJourneyTests
{
    /// <summary>
    /// It has to be a constant, because the expected words in an attribute below are built from it.
    /// </summary>
    const string Pass = "Wayfarer's Pass (Soulbound)";

    [Fact]
    public void Every_way_that_the_atlas_lists_is_a_gate_of_the_realm_with_the_same_terms() => Visit.ToTheWorld(visit =>
    {
        var entries = Resources.Load<PortalConfig>(QelAtlasWindow.PortalAssetPath)!.categories!.SelectMany(category => category!.entries!);
        visit.InRealm(world =>
        {
            // This is a copy from which each gate is taken when its entry is found. A gate that
            // two entries claim fails at the second, and one that the atlas does not list is left
            // over for the last assertion.
            var gates = world.Get<Realm.Travel>().Gates.ToDictionary();
            foreach (var entry in entries.OfType<PortalEntry>())
                foreach (var (id, items) in WaysOf(entry))
                {
                    Assert.True(gates.Remove(id, out var gate), $"{entry.displayName} has no gate {id}.");
                    Assert.Equal((entry.displayName, entry.instanceId, entry.requiredCurrencyAmount), (gate.Name, gate.Map.Id, gate.Fee));
                    // A gate without an upper limit has int.MaxValue, which the remainder turns
                    // into the 0 that the atlas uses. A limit of 50 stays 50.
                    Assert.Equal((entry.minLevel, entry.maxLevel), (gate.LeastLevel, gate.MostLevel % int.MaxValue));
                    // The realm may mark a gate for no god with a negative number, where the atlas
                    // has 0.
                    Assert.Equal(entry.requiredFactionId, Math.Max(0, gate.God));
                    Assert.Equal(QelAtlasWindow.ScheduleText(entry), world.Book.Find("global-events", gate.During)?.Name ?? "day and night");
                    // Consumed items must be those that the gate uses up, and the others those
                    // that it only wants to see, in the same order.
                    Assert.Equal(items.Where(item => item.consumed).Select(item => item.itemName), gate.Uses);
                    Assert.Equal(items.Where(item => !item.consumed).Select(item => item.itemName), gate.Shows);
                    Assert.All(items, item => Assert.Equal(item.itemName, world.Book.Find("items", item.itemId)?.Name));
                }
            Assert.Empty(gates);
        });
        return Task.CompletedTask;

        // A way without fares has the entry's own id and no items. If all fares are required
        // together, there is one gate, under the first one's crossId. Otherwise each fare opens
        // two gates of its own, crossId and sameId, so three fares make six.
        static IEnumerable<(int Id, PortalTravelOption[] Items)> WaysOf(PortalEntry entry) =>
            !entry.Fares.Any() ? [(entry.interactiveObjectID, [])]
            : entry.allRequired ? [(entry.Fares.First().crossId, [.. entry.Fares])]
            : entry.Fares.SelectMany(option => new (int, PortalTravelOption[])[] { (option.crossId, [option]), (option.sameId, [option]) });
    });

    [Fact]
    public void A_fee_and_a_pass_are_taken_and_the_player_stands_where_the_atlas_said() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("give Verida 250");
        await visit.Receive(Pass);
        await visit.OpenAtlas();
        await visit.PickDestination("Shambala", "Shambala");
        await visit.JourneyTo("Qel_Shambala");
        // Of the 250 given, the fee takes 200.
        Assert.Equal(50, visit.Purse());

        await visit.OpenAtlas();
        await visit.PickDestination("The White Stupa");
        // The White Stupa lies in the same scene, so the scene's name cannot prove this journey.
        // The closed atlas, the spent pass and the distance to the altar do.
        await visit.JourneyTo("Qel_Shambala");
        Assert.False(QelAtlasWindow.IsOpen);
        Assert.Equal(0, visit.CountOf(Pass));
        await visit.Game.Seconds(1);
        var altar = visit.Guest.Instance.Map.Places["Altar"];
        Assert.InRange(Vector3.Distance(visit.Player.Position, new(altar.X, altar.Y, altar.Z)), 0, 1.5f);

        await visit.OpenAtlas();
        await visit.PickDestination("Zurorud", "Zurorud Village");
        await visit.JourneyTo("Qel_MainWorld");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_3", "ak_recent");
        // The newest journey comes first.
        Assert.Equal(["Zurorud Village", "The White Stupa", "Shambala"], visit.Destinations);
    });

    [Fact]
    public void Ruzize_has_ground_at_its_gate_and_sends_its_guest_home_after_the_hour() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("give Verida 600");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_2", "at_pvc_5");
        await visit.JourneyTo("Qel_Ruzize", "at_pvd_go");
        // The second gives a player without ground beneath time to fall. Still being within 0.3 of
        // the gate shows that there is something to stand on.
        await visit.Game.Seconds(1);
        Assert.InRange(Vector3.Distance(visit.Player.Position, MapDescription.Of("Qel_Ruzize")!.Places["Gate"]), 0, 0.3f);
        // The journey costs 500 of the 600, and the player must be able to move again after
        // arriving.
        Assert.Equal((100, true), (visit.Purse(), visit.Player.SceneObject!.Get<Mover>()!.Enabled));
        Assert.Equal("RUZIZE   ·   THE HOUR", visit.OnRunPlate("title"));

        await visit.GoTo("Qel_Ruzize", "Moth Hollow");
        await visit.Game.Until(() => visit.OnRunPlate("obj") == "MOTH HOLLOW");
        // Cutting the hour short makes the realm end the stay. The plate is waited for separately,
        // as it may clear later than the scene changes.
        await visit.Try("run hour 1");
        await visit.Game.Until(() => Scenes.Active.Name == "Yard" && GameWindow.IsWorldReady);
        await visit.Game.Until(() => visit.OnRunPlate("title") == "");
    });

    /// <summary>
    /// The rows cover a missing fee, a missing single item and an incomplete set. The player stays
    /// in the Yard, and the reason arrives as a chat line.
    /// </summary>
    [Theory]
    [InlineData("Shambala", "Shambala", "Not enough Verida for this portal.")]
    [InlineData("Shambala", "The White Stupa", $"You need a {Pass} for this journey.")]
    [InlineData("Forge", "The Keeper's Door", "You need a set of all three Forge Seals for this journey.")]
    public void Whoever_cannot_pay_is_told_what_was_lacking(string region, string place, string words) => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenAtlas();
        await visit.PickDestination(region, place);
        await visit.JourneyTo("Yard");
        await visit.Game.Until(() => visit.ChatLines.Contains(words));
    });

    [Fact]
    public void A_journey_that_the_client_refuses_leaves_the_atlas_open_and_is_not_remembered() => Visit.ToTheWorld(async visit =>
    {
        // Listening starts before the first attempt, so that both refusals are caught in order.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.OpenAtlas();
        await visit.PickDestination("Zurorud Village");
        await visit.SetOwn(("casting", true));
        await visit.JourneyTo("Yard");
        // Casting is ended first, so that the second refusal can only come from the run that the
        // next message reports.
        await visit.SetOwn(("casting", false));
        await visit.Hear("qelDungeon.run", new() { ["runId"] = 1, ["state"] = "RUNNING", ["left"] = 600 });
        await visit.Game.Seconds(0.5);
        await visit.JourneyTo("Yard");
        Assert.Equal(
            ["You cannot perform that action while casting.", "The halls hold you until they are cleared or sealed."],
            visit.Told(EVENTS.ERROR_MESSAGE).Select(words => words[0]));
        await visit.ClickInAtlas("at_tab_3");
        // Neither refused attempt may count as a recent journey.
        Assert.Equal("0 SAVED  ·  0 RECENT", visit.AtlasText("at_meta"));
    });

    [Fact]
    public void On_a_battlefield_the_atlas_knows_only_the_recall() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 30");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_2");
        await visit.JourneyTo("Qel_AnakaVedid", "at_pvd_go");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_1");
        // The click on the halls' tab has no effect here: the atlas stays on the maps, where the
        // recall is the one destination.
        Assert.Equal(QelAtlasWindow.TabMaps, QelAtlasWindow.Instance!.Tab);
        Assert.Equal(["Zurorud Village"], visit.Destinations);
        await visit.PickDestination("Zurorud Village");
        // The recall does not happen at once, so the player is still on the battlefield. Passing
        // RecallSeconds in the realm spares the test the real wait.
        await visit.JourneyTo("Qel_AnakaVedid");
        visit.InRealm(world => world.Pass(TimeSpan.FromSeconds(QelGodWar.RecallSeconds)));
        await visit.Game.Until(() => Scenes.Active.Name == "Yard");
    });

    [Fact]
    public void Favourites_belong_to_one_character_and_letting_one_go_selects_no_other() => Visit.ToTheWorld(async visit =>
    {
        var first = CharacterKey.Of("qel.atlas.fav.", QelSafeClient.PlayerOid);
        // The stored list is split at the separator. It holds a place that does not exist and an
        // empty entry, and both must be dropped without losing the two real ones after them.
        Preferences.Set(first, "Nowhere::Gone\u001F\u001FZurorud::The Fields\u001FZurorud::The Meadow");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_3");
        Assert.Equal(["The Fields", "The Meadow"], visit.Destinations);
        await visit.PickDestination("The Fields");
        await visit.ClickInAtlas("ak_fav");
        // The Meadow is still in the list, but it must not move up into the selection, or the next
        // press could start a journey nobody chose.
        Assert.Equal("SELECT A DESTINATION", visit.AtlasText("ak_go_t"));
        var kept = Preferences.GetText(first);

        await visit.ChangeCharacter("Second");
        await visit.OpenAtlas();
        await visit.PickDestination("Mire Shore");
        await visit.ClickInAtlas("ak_fav", "at_tab_3");
        Assert.Equal(["Mire Shore"], visit.Destinations);
        // The second character's favourite goes under a key of its own, so the first one's text
        // has to be unchanged.
        Assert.Equal(kept, Preferences.GetText(first));
    });

    [Fact]
    public void Closing_the_atlas_takes_its_question_along() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenAtlas();
        await visit.PickDestination("Zurorud Village");
        await visit.ClickInAtlas("ak_go");
        Assert.True(QelOverlay.IsAsking);
        QelAtlasWindow.Close();
        // A question left standing could still be answered after the atlas it belongs to is gone.
        await visit.Game.Until(() => !QelOverlay.IsAsking);
    });

    [Fact]
    public void Other_windows_turn_it_to_a_place_whatever_was_sought_before() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenAtlas();
        // The search text would hide the Forge if it were still applied when the region is
        // selected from outside.
        visit.Atlas.Need<TextField>("at_search").Value = "cairn";
        // There is no tab 7, and the favourites are opened in its place.
        QelAtlasWindow.OpenTab(7);
        Assert.Equal(QelAtlasWindow.TabFavs, QelAtlasWindow.Instance!.Tab);
        QelAtlasWindow.Instance.SelectRegion("Forge", 0);
        await visit.Game.Frames(2);
        Assert.Equal("Huge Forge", visit.AtlasText("ak_name"));
    });

    [Fact]
    public void Without_categories_every_tab_still_opens() => Visit.ToTheWorld(async visit =>
    {
        // The list itself is null, not just empty. It has to be in place before the atlas opens,
        // and each tab must then cope with having nothing to list.
        Resources.Add(QelAtlasWindow.PortalAssetPath, new PortalConfig { categories = null });
        await visit.OpenAtlas();
        Assert.True(visit.Atlas.Need("ak_noregions").IsShown);
        await visit.ClickInAtlas("at_tab_1", "at_tab_3", "at_tab_2");
        Assert.True(visit.Atlas.Need("at_pvd_empty").IsShown);
    });
}
