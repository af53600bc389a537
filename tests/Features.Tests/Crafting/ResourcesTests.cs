/*
 * Plays the resources window and the gathering around it: missions, veins, herbs, pickaxes,
 * refinery, mortar and cauldron. A test usually arranges bags and realm state with short commands,
 * opens a page, presses what it finds there, and compares the labels with the real bags and purse.
 * Presses that walk somewhere close the window, so it is opened again before the next look. A few
 * tests alter the client's own copy of the data to reach states the realm would not send, and the
 * last ones check number and clock wording alone.
 */
using Qel;
using static Qel.QelResourcesWindow;

namespace Tests.Workshop;

public class ResourcesTests
{
    /// <summary>
    /// The commands run before the page opens, so its first painting already shows their effect.
    /// </summary>
    static async Task With(Visit visit, string page, params string[] shortCuts)
    {
        await visit.Arrange(shortCuts);
        await visit.OpenResources(page);
    }

    /// <summary>
    /// Looks the row up afresh at each call, so a repaint between two presses does not leave the
    /// test with an old element.
    /// </summary>
    static Element Errand(Visit visit, string title, string button) => visit.ResourcesRow("rs__task", title).Need(button);

    static Element Pickaxe(Visit visit, string name) => visit.ResourcesRow("rs__pk", name).Need("act");

    static async Task MineAVein(Visit visit)
    {
        await visit.Grow("vein");
        await visit.StartWork();
        await visit.FinishWork();
    }

    [Fact]
    public void The_trial_leads_from_the_gift_to_a_vein_and_pays_for_three() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoToRuzize();
        await With(visit, "missions", "mine go 1", "mine wake");
        // The tab and the static count must agree; both are read before the claim changes them.
        Assert.Equal(("1 TO CLAIM", 1), (visit.ResourcesText("rs_tab_missions_s"), Claimable));
        await visit.InResources(Errand(visit, "The Warden's gift", "claim"));
        Assert.Equal((1, "WARDEN'S"), (visit.CountOf("Warden's Pickaxe"), visit.ResourcesText("rs_tab_picks_s")));

        // Kept because a journey does not begin in the very frame of the press. Without comparing
        // positions, the wait below could end before the first step, when nobody is travelling
        // yet.
        var start = visit.Player.Position;
        await visit.InResources(Errand(visit, "Mine three veins", "go"));
        Assert.False(QelResourcesWindow.IsOpen);
        await visit.Game.Until(() => QelMineWorld.NearestNode > 0 && visit.Player.Position != start && !Journeys.Follower!.IsTravelling);
        Assert.True(visit.Hud.IsShown);

        // The vein walked to is the first of the three, so only two more have to be grown.
        await visit.StartWork();
        await visit.FinishWork();
        await MineAVein(visit);
        await MineAVein(visit);
        await visit.OpenResources("missions");
        await visit.InResources(Errand(visit, "Mine three veins", "claim"));
        Assert.Equal("5,000", visit.ResourcesText("rs_verida"));
        Assert.True(Errand(visit, "Mine three veins", "done").IsShown);

        await visit.GoTo("Qel_MainWorld");
        // The change of world must not bring the window back, although it was open when the
        // journey began.
        Assert.False(QelResourcesWindow.IsOpen);
    });

    [Fact]
    public void The_minimaps_empty_chip_and_a_vein_stone_open_the_veins() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoToRuzize();
        await With(visit, "picks", "mine go 1");
        await visit.Game.Press(Key.Escape);
        await visit.Game.Until(() => visit.Hud.IsShown);
        await visit.Game.Click(visit.Hud.Need("hud_map"));
        await visit.Game.Until(() => QelMinimap.Shown);
        await OpensTheVeins(visit.Minimap.Need("mm_vein"));

        // Goes back to another page and closes, so that finding the veins page next is the work of
        // the second door and not a page remembered from the first.
        await visit.InResources("rs_tab_picks");
        await visit.InResources("rs_x");
        await visit.StandAt(QelMineNet.RuzizeChambers[2].stone + Vector3.Back * 2.5f);
        // Standing near the stone is not enough at once; the prompt has to have turned to attuning
        // before it counts as the door.
        await visit.Game.Until(() => visit.MinePrompt.FindAll<Label>().Any(static label => label.Text == "ATTUNE"));
        await OpensTheVeins(visit.MinePrompt);

        async Task OpensTheVeins(Element door)
        {
            await visit.Game.Until(() => door.IsShown);
            await visit.Game.Seconds(0.5);
            await visit.Game.Click(door);
            await visit.Answered();
            await visit.Game.Seconds(0.6);
            // Page and HUD are checked along with the window, since an open window on the wrong
            // page would also pass for open.
            Assert.Equal((true, Pg.Veins, false), (QelResourcesWindow.IsOpen, visit.ResourcesWindow.Page, visit.Hud.IsShown));
        }
    });

    [Fact]
    public void A_warden_who_wants_shards_gives_the_pickaxe_for_five() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("mine shards");
        await visit.GoToRuzize();
        await visit.OpenResources("missions");
        // In this mode nothing can be claimed at the start: the gift's place is taken by an errand
        // that has to be walked first.
        Assert.Equal((0, true), (Claimable, Errand(visit, "Gather Glimmering Shards", "go").IsShown));
        QelResourcesWindow.Close();

        // The shards are copied to an array up front, because mining changes the nodes while the
        // loop is still running.
        foreach (var shard in QelMineNet.Nodes.Values.Where(static node => node.IsShard).Take(QelMineNet.ShardNeed).ToArray())
        {
            await visit.StandAt(QelMineNet.RuzizeChambers[1].stone + Vector3.Back * 2.5f);
            await visit.StandAt(shard.pos + Vector3.Back);
            // Waits for this very shard to be the nearest, or the work might begin on a neighbour.
            await visit.Game.Until(() => QelMineWorld.NearestNode == shard.id && visit.MinePrompt.IsShown);
            await visit.StartWork();
            await visit.FinishWork();
        }
        await visit.OpenResources("missions");
        await visit.InResources(Errand(visit, "Gather Glimmering Shards", "claim"));
        Assert.Equal(1, visit.CountOf("Warden's Pickaxe"));
    });

    [Fact]
    public void Picked_herbs_are_counted_in_the_herbarium_and_ground_at_the_mortar() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoToRuzize();
        await visit.Arrange("give Fresh Tulsi 4", "give Verida 1000");
        await visit.Grow("tulsi");
        await visit.StartWork();
        await visit.FinishWork();

        await visit.OpenResources("herbs");
        // Compared with the real count, as the number of herbs a picking yields is not fixed here.
        Assert.Equal($"{visit.CountOf("Fresh Tulsi")}", visit.ResourcesText("rs_pkv1"));
        // The way to the mortar presses nothing there.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.ResourcesWindow.Need("rs_plant_mortar")));
        await visit.Answered();
        // The extra clicks fell where the grind button has now appeared. No essence may have been
        // made by them.
        Assert.Equal((true, 0), (visit.ResourcesWindow.Need("rs_grind").IsShown, visit.CountOf("Tulsi Essence")));
        await visit.InResources("rs_grind");
        Assert.Equal(("1", 1), (visit.ResourcesText("rs_mess_n"), visit.CountOf("Tulsi Essence")));
    });

    [Fact]
    public void Go_walks_to_a_tree_and_three_shaken_pay_a_daily_mission() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoToRuzize();
        await visit.Grow("cherry");
        await With(visit, "missions");
        await visit.InResources("rs_ch_daily");
        await visit.InResources(Errand(visit, "The Morning Round", "go"));
        // Only a cherry tree was grown, so the herb round has nowhere to walk. The window stays
        // open and explains itself.
        Assert.Equal("No herb is ready nearby. Try another part of the map.", visit.ResourcesText("rs_toast"));
        await visit.InResources("rs_tab_missions");
        await visit.InResources(Errand(visit, "Windfall", "go"));
        Assert.False(QelResourcesWindow.IsOpen);

        await visit.Game.Until(() => !Journeys.Follower!.IsTravelling);
        for (var shaken = 0; shaken < 3; shaken++)
        {
            // Makes the shaken tree workable again, so that one tree can serve for all three.
            await visit.Try("mine wake");
            await visit.Game.Until(() => visit.MinePrompt.IsShown);
            await visit.Game.Seconds(0.5);
            await visit.StartWork();
            await visit.FinishWork();
        }
        await visit.OpenResources("missions");
        Assert.Equal("1", visit.ResourcesText("rs_ch_daily_n"));
        await visit.InResources(Errand(visit, "Windfall", "claim"));
        // After the claim the chip's number is blank and not 0.
        Assert.Equal(("1,000", ""), (visit.ResourcesText("rs_verida"), visit.ResourcesText("rs_ch_daily_n")));

        await visit.InResources("rs_tab_veins");
        await visit.InResources("rs_map");
        Assert.Equal((false, true), (QelResourcesWindow.IsOpen, QelWayfinderWindow.IsOpen));
    });

    [Fact]
    public void A_refused_claim_can_be_pressed_again_and_an_unanswered_one_is_sent_once() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "missions");
        // Changes the client's copy only. The button becomes pressable while the realm knows of no
        // such progress, which is how the refusal is brought about.
        QelMineNet.Missions.Find(mission => mission.name == "The Glint")!.progress = 3;
        await visit.InResources("rs_ch_trial");
        await visit.InResources(Errand(visit, "The Glint", "claim"));
        Assert.True(visit.ResourcesWindow.Need("rs_toast").Classes.Has("k-toast--bad"));
        // A refusal must release the other claims as well, not just the one that was pressed.
        Assert.True(Errand(visit, "The Warden's gift", "claim").Enabled);

        // The next claim goes unanswered. The second press must not be sent while it is open,
        // which the unchanged trial step shows, and the button returns once the waiting ends.
        await visit.Try("drop");
        await visit.InResources(Errand(visit, "The Glint", "claim"));
        await visit.InResources(Errand(visit, "The Warden's gift", "claim"));
        Assert.Equal(0, QelMineNet.Trial);
        await visit.Game.Until(() => Errand(visit, "The Warden's gift", "claim").Enabled);
    });

    [Fact]
    public void Every_go_that_cannot_walk_turns_to_its_page() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "missions");
        (string Kind, Pg Page, string Label, string Text)[] ways =
        [
            ("lode", Pg.Veins, "rs_kv2", "This hollow"),
            ("strike", Pg.Veins, "rs_toast", "Take a pickaxe from the Warden's Trial first."),
            ("refine", Pg.Refinery, "rs_ref_n", "Jade"),
            ("grind", Pg.Alchemy, "rs_mort_n", "Tulsi"),
            ("brew", Pg.Alchemy, "rs_recipe_n", "Small Amrita  ×5"),
            ("FRUIT", Pg.Herbs, "rs_plant_n", "Kalpa Apple"),
            ("maps", Pg.Herbs, "rs_plant_n", "Tulsi"),
        ];
        // One mission is given each kind in turn. Starting from the missions tab every time, the
        // page reached is due to that kind. The upper-case FRUIT shows that case does not matter,
        // and the kind without a page of its own ends at the herbs.
        foreach (var (kind, page, label, text) in ways)
        {
            QelMineNet.Missions.Find(mission => mission.name == "The Glint")!.kind = kind;
            await visit.InResources("rs_tab_missions");
            await visit.InResources(Errand(visit, "The Glint", "go"));
            Assert.Equal((page, text), (visit.ResourcesWindow.Page, visit.ResourcesText(label)));
            Assert.True(visit.ResourcesWindow.Need(label).IsShown);
        }
    });

    [Fact]
    public void Refining_moves_the_counts_of_ladder_asks_and_rail() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "refinery", "kit crystals");
        Assert.Equal(("8 TO REFINE", "REFINE 4"), (visit.ResourcesText("rs_tab_refinery_s"), visit.ResourcesText("rs_refine_t")));
        // One press lowers the amount from 4 to 3, so the receipt shows that the chosen number was
        // used and not the most possible.
        await visit.InResources("rs_minus");
        // The answer lets the button offer the rest, and a double click does not mean that.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.ResourcesWindow.Need("rs_refine")));
        await visit.Answered();
        await visit.Game.Frames(3);
        // Five stones of one grade make one of the next: three cut jades take 15 rough, so 23
        // become 8 and 6 cut become 9.
        Assert.Equal(("Made 3 Cut Jade.", "8", "9"), (visit.ResourcesText("rs_toast"), Held(0), Held(1)));
        Assert.StartsWith("8 / ", visit.ResourcesRow("rs__ask", "Weapon").Need<Label>("v").Text);

        await visit.InResources("rs_refall");
        await visit.Game.Until(() => visit.CountOf("Divine Amethyst") == 1);
        await visit.Painted();
        // Each grade is refined from what it held before the press. Eight rough give one and leave
        // 3; nine cut give one and leave 4, plus the new one makes 5. Had the new stone been
        // counted in, ten cut would have given two and left none.
        Assert.Equal(("3", "5", "1", 2), (Held(0), Held(1), Held(2), visit.CountOf("Cut Amber")));

        await visit.InResources("rs_sanctum");
        Assert.Equal((false, true), (QelResourcesWindow.IsOpen, QelChakraWindow.IsOpen));
        await visit.Game.Until(() => QelChakraWindow.Instance!.Root.Find("FoundationSockets") is { IsShown: true });

        string Held(int grade) => visit.ResourcesText($"rs_step_{grade}_n");
    });

    [Fact]
    public void Grinding_all_stays_within_the_purse_runs_once_and_ends_with_the_closing() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "alchemy", "give Fresh Tulsi 15", "give Fresh Babuna 10", "give Fresh Shata 10", "give Verida 1200");
        await visit.InResources("rs_ch_mortar");
        await visit.Game.Click(visit.ResourcesWindow.Need("rs_grindall"));
        // Pressed again at the same spot while the run is under way; a second run beside the first
        // must not start.
        await visit.ClickAt(Visitor.PlaceOf(visit.ResourcesWindow.Need("rs_grindall")));
        // Toggle closes the window and Open brings it back at once. The run has to end with the
        // closing, even though the window is there again before the next herb's turn.
        QelResourcesWindow.Toggle();
        QelResourcesWindow.Open();
        await visit.Game.Seconds(1);
        await visit.Answered();
        // Fifteen tulsi at five each make three essences. That the babuna count is still 0 shows
        // the run stopped after its first herb.
        Assert.Equal((3, 0), (visit.CountOf("Tulsi Essence"), visit.CountOf("Babuna Essence")));

        await visit.InResources("rs_grindall");
        await visit.Game.Until(() => visit.Purse() == 0);
        await visit.Answered();
        // Six essences at 200 use up the 1200. The herbs would allow seven, so the purse ends the
        // run after two babuna and one shata.
        Assert.Equal((2, 1), (visit.CountOf("Babuna Essence"), visit.CountOf("Shata Essence")));
    });

    [Fact]
    public void A_brew_is_waited_for_and_collected_and_raises_the_rank() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "alchemy", "kit alchemy");
        await visit.InResources(visit.ResourcesRow("rs__rec", "Tonic"));
        await visit.InResources(visit.ResourcesRow("rs__choice", "MIND"));
        await visit.InResources("rs_brew");
        Assert.Equal("RANK 1 · 1 BREWING", visit.ResourcesText("rs_tab_alchemy_s"));
        // At rank 1 a single brew fills the open slots, so the recipe must give that as the reason
        // and not a lack of ingredients.
        Assert.Equal("Every open slot is brewing. Collect a brew or wait for one.", visit.ResourcesText("rs_recipe_why"));

        await visit.Try("brew done");
        // Gives the page time to notice the finished brew by itself; no press asks for it.
        await visit.Game.Seconds(1.5);
        Assert.Equal("1", visit.ResourcesText("rs_ch_cauldron_n"));
        await visit.InResources(visit.ResourcesRow("rs__bslot", "READY").Need("go"));
        // Collecting, not the end of the brewing, puts the tonic in the bag and raises the rank.
        Assert.Equal(("1", "RANK 2"), (visit.ResourcesText("rs_recipe_hold"), visit.ResourcesText("rs_tab_alchemy_s")));
        Assert.Equal(1, visit.CountOf("Tonic of Mind"));
    });

    [Fact]
    public void An_ingredient_leads_to_where_it_comes_from() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "alchemy");
        await visit.InResources(visit.ResourcesRow("rs__rec", "H.Q."));
        Assert.Equal("Opens at alchemy rank 12.", visit.ResourcesText("rs_recipe_why"));
        (string Cell, string Label, string Text)[] ways =
        [
            ("Golden Kalpa Apple", "rs_plant_n", "Kalpa Apple"), ("Sacred Tulsi", "rs_plant_n", "Tulsi"),
            ("Jivanti Essence", "rs_mort_n", "Jivanti"), ("Cut Moonstone", "rs_ref_n", "Moonstone"),
        ];
        // Grade words such as Golden, Sacred and Cut are stripped to find the source: apples and
        // leaves lead to the herbs, essences to the mortar, cut stones to the refinery.
        foreach (var (cell, label, text) in ways)
        {
            await visit.InResources(visit.ResourcesRow("rs__ing", cell));
            Assert.Equal((text, true), (visit.ResourcesText(label), visit.ResourcesWindow.Need(label).IsShown));
            // Blanks and capitals in the name are deliberate: a station is found in spite of them.
            Open(" Cauldron ");
            await visit.Game.Seconds(0.5);
        }
        Assert.True(visit.ResourcesWindow.Need("rs_recipes").FindAllByClass("rs__rec-ico").All(icon => icon.Style.BackgroundImage is not null));
    });

    [Fact]
    public void A_pickaxe_is_worn_broken_and_mended_and_the_wardens_is_bought_again() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "picks", "kit mining", "give Verida 40000");
        await visit.InResources(Pickaxe(visit, "LUCKY"));
        Assert.Equal("Lucky Pickaxe is worn", visit.ResourcesText("rs_worn_t"));
        QelResourcesWindow.Close();
        await visit.Try("mine next break");
        await MineAVein(visit);

        await visit.OpenResources("missions");
        // The broken pickaxe stays the worn one and is shown at 0, so it can be mended instead of
        // being lost.
        Assert.Equal("LUCKY · 0 / 120", visit.ResourcesText("rs_tab_picks_s"));
        await visit.InResources(Errand(visit, "The Warden's gift", "claim"));
        await visit.InResources("rs_tab_picks");
        // The same button that put the pickaxe on now mends it, because the pickaxe is owned and
        // used up.
        await visit.InResources(Pickaxe(visit, "LUCKY"));
        Assert.Equal(("LUCKY · 120 / 120", 34_000), (visit.ResourcesText("rs_tab_picks_s"), visit.Purse()));

        QelResourcesWindow.Close();
        // Counts first and takes them all, since buying is offered only to someone who holds none.
        var held = visit.CountOf("Warden's Pickaxe");
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Warden's Pickaxe", held).Close());
        await visit.OpenResources("picks");
        await visit.InResources(Pickaxe(visit, "WARDEN'S"));
        // The purse falls from 34,000 to 4,000, so the replacement costs 30,000.
        Assert.Equal((1, 4_000), (visit.CountOf("Warden's Pickaxe"), visit.Purse()));
    });

    [Fact]
    public void Quick_presses_wear_a_pickaxe_without_mending_it_and_refine_all_by_one_grade() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "picks", "kit mining", "give Verida 40000");
        await visit.InResources(Pickaxe(visit, "LUCKY"));
        QelResourcesWindow.Close();
        await MineAVein(visit);
        await visit.OpenResources("picks");
        await visit.InResources(Pickaxe(visit, "SWIFT"));
        var purse = visit.Purse();
        // The first click puts the pickaxe on, and its button then turns into the paid mending.
        // The two that follow must not buy that, so the purse has to be untouched.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Pickaxe(visit, "LUCKY")));
        await visit.Answered();
        Assert.Equal(("Lucky Pickaxe is worn", purse), (visit.ResourcesText("rs_worn_t"), visit.Purse()));

        await visit.Arrange("give Rough Jade 25");
        await visit.InResources("rs_tab_refinery");
        var (cut, radiant) = (visit.CountOf("Cut Jade"), visit.CountOf("Radiant Jade"));
        // Twenty-five rough jades give five cut, which is just enough for a radiant one. The later
        // clicks of the burst would make it if they counted, so the radiant count must not move.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.ResourcesWindow.Need("rs_refall")));
        await visit.Answered();
        Assert.Equal((cut + 5, radiant), (visit.CountOf("Cut Jade"), visit.CountOf("Radiant Jade")));
    });

    [Fact]
    public void A_premium_pickaxe_leads_to_its_page_in_the_store() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "picks");
        // The player does not own this pickaxe, so the press leads to the store instead of putting
        // it on.
        await visit.InResources(Pickaxe(visit, "SWIFT"));
        Assert.Equal((false, true), (QelResourcesWindow.IsOpen, QelBazaarWindow.IsOpen));
        Assert.Contains(QelBazaarWindow.Instance!.Root.FindAll<Label>(), static label => label is { IsShown: true, Text: "Swift Pickaxe" });
    });

    [Fact]
    public void Odd_data_is_painted_as_far_as_it_goes() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "veins");
        var chambers = QelMineNet.RuzizeChambers;
        // Rows of 0 and 100,000, a name of 200 angle brackets and a tint that is no colour must
        // neither stop the painting nor be read as markup.
        chambers[1].row = 0;
        chambers[2].row = 100_000;
        chambers[3].name = new('<', 200);
        foreach (var family in QelMineNet.Families.Values) family.tint = "#no";
        await visit.InResources("rs_tab_veins");
        var tiles = visit.ResourcesWindow.Need("rs_rooms").FindAllByClass("rs__tile");
        Assert.Equal((16, 2), (tiles.Count, tiles.Count(tile => !tile.Enabled)));

        // The recipe is unknown, so the slot falls back to the name "A brew". A finished one must
        // still be collectable.
        Alchemy!.Brews[0] = new() { recipe = "lost", state = "done" };
        await visit.InResources("rs_tab_alchemy");
        Assert.True(visit.ResourcesRow("rs__bslot", "A brew").Need("go").IsShown);

        // Empty lists are tried on every page before the alchemy is removed altogether, as the two
        // take different paths: bare pages in the first case, a notice in the second.
        chambers.Clear();
        QelMineNet.Picks.Clear();
        Alchemy.Plants.Clear();
        Alchemy.Recipes.Clear();
        foreach (var tab in (string[])["tab_veins", "tab_herbs", "tab_picks", "tab_alchemy", "ch_mortar"]) await visit.InResources($"rs_{tab}");
        Alchemy = null;
        await visit.Painted();
        Assert.Equal("ALCHEMY OPENS SOON", visit.ResourcesText("rs_alch_soon_t"));
    });

    [Theory]
    [InlineData("mortar")]
    [InlineData("cauldron")]
    public void Whoever_is_sent_to_a_station_sees_it_at_once(string station) => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "alchemy");
        // Chooses the other station first and leaves the page, so a remembered choice would show
        // the wrong one. Only one frame is allowed for the named station to appear.
        await visit.InResources($"rs_ch_{(station == "mortar" ? "cauldron" : "mortar")}");
        await visit.InResources("rs_tab_veins");
        QelResourcesWindow.Close();
        QelResourcesWindow.Open(station);
        await visit.Game.Frames(1);
        Assert.True(visit.ResourcesWindow.Need($"rs_{station}").IsShown);
    });

    [Fact]
    public void The_veil_gives_up_its_promise_after_four_seconds() => Visit.ToTheWorld(async visit =>
    {
        await With(visit, "veins");
        // With no families the window treats its data as not yet arrived and hides the page behind
        // the veil. Nothing will answer, so the text has to change by itself.
        QelMineNet.Families.Clear();
        await visit.InResources("rs_tab_missions");
        Assert.False(visit.ResourcesWindow.Need("rs_pg_missions").IsShown);
        await visit.Game.Until(() => visit.ResourcesText("rs_wait_s").StartsWith("The veins have not answered.", StringComparison.Ordinal));
    });

    /// <summary>
    /// The unit is chosen before rounding, so 9,999,999 becomes 10000K and not 10.0M. Sums stay
    /// whole up to 99,999, and the decimal of the millions is gone by 100M.
    /// </summary>
    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(99_999, "99,999")]
    [InlineData(1_234_500, "1235K")]
    [InlineData(9_999_999, "10000K")]
    [InlineData(10_000_000, "10.0M")]
    [InlineData(100_000_000, "100M")]
    public void Large_sums_are_shortened(long amount, string text) => Assert.Equal(text, Short(amount));

    /// <summary>
    /// Fractions are cut off, so 59.9 shows 59. 90,061 seconds are a day, an hour, a minute and a
    /// second. Negative and infinite values show zero.
    /// </summary>
    [Theory]
    [InlineData(59.9, "00:00:59")]
    [InlineData(86_399, "23:59:59")]
    [InlineData(90_061, "1d 01:01:01")]
    [InlineData(-4, "00:00:00")]
    [InlineData(double.PositiveInfinity, "00:00:00")]
    public void Clocks_round_down(double seconds, string text) => Assert.Equal(text, QelResourcesWindow.Clock(seconds));

    /// <summary>
    /// The shared lead word and a following "of" are taken away without regard to case. If nothing
    /// is left, a general word stands in, so the button is not blank.
    /// </summary>
    [Theory]
    [InlineData("Draught of Calm", "CALM")]
    [InlineData("draught Calm", "CALM")]
    [InlineData("Draught", "CHOICE")]
    public void A_choice_is_named_by_what_sets_it_apart(string name, string word) => Assert.Equal(word, Cauldron.ChoiceWord(name, "Draught"));

    /// <summary>
    /// A comes first as a main map and is not repeated from the general list, and the blank is
    /// skipped. That leaves A, B, C and D: two are named and two counted.
    /// </summary>
    [Fact]
    public void A_plants_main_maps_are_named_first() =>
        Assert.Equal("A, B and 2 more", Garden.MapList(new() { mainIn = ["A"], maps = ["B", "A", "", "C", "D"] }));
}
