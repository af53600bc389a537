/*
 * Plays the forge window from the player's side: upgrades, gem sockets, transfers and the rules
 * for opening it. Most tests run against the realm, which settles the rite and moves items and
 * money. The others put DeafAltar behind the window, which records requests instead of sending
 * them, so the test speaks the altar's replies itself through Say and Quote and controls their
 * order or absence. In both kinds the usual path is to pick items, open the confirmation card with
 * Ask, commit, and read the verdict.
 */
using Qel;
using Selvane;

namespace Tests.Workshop;

public class ForgeTests
{
    const string Sabre = "Lampwarden's Sabre", Blade = "Pilgrim's Blade";
    const int Dovoz = 4;

    /// <summary>The real bags, whose requests reach nobody.</summary>
    sealed class DeafAltar : QelForgeWindow.SelvaneSource
    {
        /// <summary>
        /// Keeps the names of the request's fields, joined in the order they were added, and not
        /// their values.
        /// </summary>
        public List<(string Subtype, string Keys)> Sent { get; } = [];

        /// <summary>
        /// Counts the requests that would start a rite, so a test can show that one press sent one
        /// request, or none.
        /// </summary>
        public int Commits => Sent.Count(request => request.Subtype == "inventory.ENCHANT");

        /// <summary>
        /// Replaces the sending step alone. The rest of the source works as in play, so bags and
        /// window state stay real while the realm hears nothing.
        /// </summary>
        protected override void Send(string subtype, Dictionary<string, EncodedValue> request) => Sent.Add((subtype, string.Join(' ', request.Keys)));
    }

    static long IdOf(Visit visit, string name) => AltarItems.Oid(visit.Carried(name));

    /// <summary>
    /// The phase is appended to "Enchanting" to form the message type, so an empty phase gives a
    /// type that names no stage of a rite.
    /// </summary>
    static Task Say(Visit visit, string phase, params (string Key, object? Value)[] values) =>
        visit.Hear("EnchantingMsg", new(values.ToDictionary()) { ["PluginMessageType"] = $"Enchanting{phase}" });

    static async Task Quote(Visit visit, int chance, string mode = "refine")
    {
        // The stat count is the largest int while no stat fields come with it, so every test that
        // quotes this way also shows that the window copes with a count its data does not back.
        await Say(visit, "Update", ("qelMode", mode), ("qelOk", true), ("qelChance", chance), ("qelFee", 10L), ("statNumber", int.MaxValue));
        await visit.Painted();
    }

    /// <summary>The sabre and a stone lie on an altar that answers only what the test says.</summary>
    static void AtADeafAltar(Func<Visit, Smith, DeafAltar, Task> body) => Visit.ToTheWorld(async visit =>
    {
        // The window has to exist before ProbeSet can reach its Instance, and the deaf altar has
        // to be in place before the items are laid down, because laying them down already asks for
        // a quote that must land in Sent.
        var forge = await visit.AtTheForge();
        var altar = new DeafAltar();
        QelForgeWindow.MockSource = altar;
        QelForgeWindow.Instance!.ProbeSet(QelForgeWindow.TabUpgrade, IdOf(visit, Sabre), IdOf(visit, "Hearth Stone"), IdOf(visit, "Twin Flame"));
        await body(visit, forge, altar);
    });

    /// <summary>
    /// The card needs a quote before it can be asked for, and gets another once it is open. The
    /// callers can then press fg_ask_go at once.
    /// </summary>
    static async Task OpenCard(Visit visit, Smith forge)
    {
        await Quote(visit, 50);
        await forge.Ask();
        await Quote(visit, 50);
    }

    /// <summary>
    /// Removes the item on the realm's side and waits for the news, so the bag changes under an
    /// open window as it would through some other action.
    /// </summary>
    static async Task Take(Visit visit, string name)
    {
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, name).Close());
        await visit.Answered();
    }

    [Fact]
    public void A_rite_that_the_line_holds_back_does_not_run() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge();
        await forge.Pick("fg_stage", Sabre);
        await forge.Pick("fg_stone", "Hearth Stone");
        await forge.Ask();
        // Without a completed heartbeat the line has no answer to measure by, so the silence set
        // up next would not be what holds the rite back.
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        GameServers.OwnRealm!.Switches.Silent = true;
        // This request still goes out and stays unanswered because the realm is silent. The click
        // that follows then meets a line with something outstanding, and the window must not
        // become busy over a rite that was never sent.
        Assert.True(NetworkAPI.SendRequest("inventory.ENCHANT"));
        await visit.Game.Click(forge["fg_ask_go"]);
        await visit.Game.Frames(5);
        Assert.False(QelForgeWindow.Instance!.Busy);
    });

    /// <summary>
    /// A win adds one level, or two with Twin Flame, so +3 ends at +4 or +5. A null in the last
    /// column means the item is gone, not that it is at level zero.
    /// </summary>
    [Theory]
    [InlineData(3, null, true, "SUCCESS  ·  +4", 4)]
    [InlineData(3, "Twin Flame", true, "SUCCESS  ·  +5", 5)]
    [InlineData(3, null, false, "FAILED  ·  STAYS +3", 3)]
    [InlineData(5, null, false, "FAILED  ·  RESET TO +0", 0)]
    [InlineData(7, "Warding Jade", false, "FAILED  ·  NOW +6", 6)]
    [InlineData(7, null, false, "DESTROYED", null)]
    public void A_worn_item_meets_the_fate_and_the_fee_that_the_card_named(int level, string? aid, bool wins, string verdict, int? reached) =>
        Visit.ToTheWorld(async visit =>
        {
            await visit.Wield("Reedcutter", level);
            var forge = await visit.AtTheForge();
            await forge.Open(forge["fg_stage"]);
            await forge.Turn("EQUIPPED", "fg_pick_chips");
            await forge.Pick("Reedcutter");
            await forge.Pick("fg_stone", "Hearth Stone");
            if (aid is not null) await forge.Pick("fg_aid", aid);
            await forge.Ask();
            // Purse and button text are read before the commit, since both change afterwards. The
            // fee is then proved by the difference in the purse and not by a fixed number.
            var purse = visit.Purse();
            var button = forge.Text("fg_ask_go_t");

            Assert.Equal(verdict, await forge.Commit(wins));
            // With an aid in play the result line names the aid and not the stone, though the
            // stone is used up as well.
            Assert.EndsWith($"{aid ?? "Hearth Stone"} was spent.", forge.Text("fg_result_s"));
            await visit.Answered();
            Assert.Equal($"{(reached is null ? "RISK IT" : "UPGRADE")}  ·  {QelNum.N(purse - visit.Purse())}", button);
            Assert.Equal(reached, visit.Inventory.EquippedItems.Values.FirstOrDefault(item => item.name == "Reedcutter")?.enchantLeval);
            // The count is the same in every row, so a stone is spent on success, failure and
            // destruction alike.
            Assert.Equal(39, visit.CountOf("Hearth Stone"));
        });

    [Fact]
    public void A_rite_that_ends_behind_a_closed_window_is_told_at_the_next_opening() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge();
        await forge.Pick("fg_go", Sabre);
        await forge.Pick("fg_go", "Temple Stone");
        await forge.Ask();
        await forge.Click("fg_ask_go");
        await visit.Game.Press(Key.Escape);
        Assert.False(QelForgeWindow.IsOpen);
        await visit.Answered();
        // The level is confirmed on the carried item while the window is still closed, so the
        // verdict read after reopening can only be one that was kept.
        await visit.Game.Until(() => visit.Carried(Sabre).enchantLeval == 1);

        QelForgeWindow.Open();
        Assert.Equal("SUCCESS  ·  +1", await forge.Verdict());
    });

    [Fact]
    public void Gems_are_set_lost_reclaimed_collected_and_destroyed() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge();
        await forge.Turn("SOCKET");
        await forge.Pick("fg_stage", Sabre);
        // The failed try costs a ruby and leaves the socket empty, so three rubies are used up to
        // fill sockets 0 and 1.
        foreach (var (wins, verdict) in ((bool, string)[])[(false, "FAILED  ·  GEM LOST"), (true, "GEM SET"), (true, "GEM SET")])
        {
            await forge.PickGem("(II) Ruby");
            await forge.Ask();
            Assert.Equal(verdict, await forge.Commit(wins));
            await forge.GoOn();
        }
        await forge.Turn("RESET");
        await forge.Turn("DOVOZ", "fg_rst_cur");
        await forge.Answered();
        await forge.Ask(forge.Socket(0, "reclaim"));
        Assert.Equal("RECLAIMING", await forge.Commit());
        await forge.GoOn();
        // The reclaim is paid for at once but the gem is not back yet: the bag holds no ruby until
        // the wait is over and it is collected.
        Assert.Equal((392, 0), (visit.Purse(Dovoz), visit.CountOf("(II) Ruby")));

        var button = forge.Socket(1, "destroy");
        var clock = (Label)forge.Socket(0, "price");
        var shown = clock.Text;
        // Waits for the countdown to be repainted. The destroy button was fetched before that, so
        // pressing it afterwards shows that a tick of the clock does not leave a dead element
        // behind.
        await visit.Game.Until(() => clock.Text != shown);
        await forge.Ask(button);
        Assert.Equal("DESTROYED", await forge.Commit());
        // Moves the realm's calendar and not the frame clock, which ends the reclaim's wait
        // without 90 seconds of play.
        visit.InRealm(world => world.Clock.Calendar += TimeSpan.FromSeconds(90));
        await forge.GoOn();
        await forge.Open(forge.Socket(0, "collect"));
        await visit.Answered();
        Assert.Equal("COLLECTED", await forge.Verdict());
        // One ruby came back from socket 0 and the one in socket 1 was destroyed, so the bag holds
        // one and the sabre none.
        Assert.Equal((1, 0), (visit.CountOf("(II) Ruby"), GemSockets.Filled(visit.Carried(Sabre))));
    });

    [Fact]
    public void Two_donors_dissolve_for_dovoz_and_choosing_one_again_moves_neither() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge($"give {Blade} 2 +15");
        await forge.Turn("TRANSFER");
        await forge.Pick("fg_go", "Dawnbreaker");
        await forge.Pick("fg_go", Blade);
        // Dawnbreaker needs two donors, and the button counts what is still missing.
        Assert.Equal("CHOOSE 1 MORE", forge.Text("fg_go_t"));
        await forge.Pick("fg_go", Blade);
        await forge.Open(forge["fg_tr_donors"].Children[0]);
        // The two blades share one entry. Choosing that entry for the slot that already holds a
        // blade must leave the other slot alone.
        Assert.Equal(["No donor", Blade], forge.Offered);
        await forge.Pick(Blade);
        await forge.Turn("DOVOZ", "fg_tr_cur");
        await forge.Answered();
        await forge.Ask();

        Assert.Equal("TRANSFERRED  ·  +15", await forge.Commit());
        await visit.Answered();
        // Both blades are gone and the price came out of the Dovoz, which is why the two purses
        // are checked separately.
        Assert.Equal((0, 280, 250_000), (visit.CountOf(Blade), visit.Purse(Dovoz), visit.Purse()));
    });

    [Fact]
    public void A_donor_too_many_can_be_taken_back() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge($"give {Blade} 2 +15");
        await forge.Turn("TRANSFER");
        await forge.Pick("fg_go", "Dawnbreaker");
        await forge.Pick("fg_go", Blade);
        await forge.Pick("fg_go", Blade);
        // Changing the receiver keeps the donors already laid down. The sabre takes one where
        // Dawnbreaker took two, so the transfer is refused until a slot is emptied.
        await forge.Pick("fg_stage", Sabre);
        Assert.Equal("REFUSED", forge.Text("fg_go_t"));

        await forge.Open(forge["fg_tr_donors"].Children[1]);
        await forge.Pick("No donor");
        await forge.Ask();
        Assert.Equal("TRANSFERRED  ·  +15", await forge.Commit());
        // The blade that was taken back must survive the transfer; only the one left in its slot
        // is consumed.
        Assert.Equal(1, visit.CountOf(Blade));
    });

    [Fact]
    public void A_gem_that_was_just_set_can_be_reclaimed_at_once() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge();
        // Visiting the reset page first makes it show the sabre with empty sockets. Coming back
        // after the gem is set then proves that the page does not keep that earlier view.
        await forge.Turn("RESET");
        await forge.Pick("fg_stage", Sabre);
        await forge.Turn("SOCKET");
        await forge.PickGem("(II) Ruby");
        await forge.Ask();
        await forge.Commit();
        await forge.GoOn();
        await forge.Turn("RESET");
        await forge.Answered();
        Assert.Equal(("(II) Ruby", true), (((Label)forge.Socket(0, "name")).Text, forge.Socket(0, "reclaim").IsShown));
    });

    [Fact]
    public void An_info_button_shows_the_card_and_opens_no_picker() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge();
        await forge.Pick("fg_go", Sabre);
        await forge.Pick("fg_go", "Temple Stone");
        foreach (var info in (string[])["fg_stage_i", "fg_stone_i"])
        {
            await forge.Open(forge[info]);
            Assert.Equal((true, false), (QelTooltip.Visible, forge["fg_pick"].IsShown));
            // One Escape closes the card only. If it also reached the window, the second turn of
            // the loop would have no button to open.
            await visit.Game.Press(Key.Escape);
            Assert.Equal((false, true), (QelTooltip.Visible, QelForgeWindow.IsOpen));
        }
    });

    [Fact]
    public void A_connection_lost_in_a_rite_leaves_nothing_of_the_window() => AtADeafAltar(async (visit, forge, altar) =>
    {
        await OpenCard(visit, forge);
        await forge.Click("fg_ask_go");
        await Say(visit, "Started", ("creationTime", 2));
        visit.Me.Disconnected();
        await visit.Game.Until(() => Scenes.Active.Name == "Login");
        // Leaves time for any timer of the interrupted rite to run out after the scene has
        // changed, so that a late callback that brought the window back or sent again would be
        // seen.
        await visit.Game.Seconds(11);
        Assert.Equal((null, 1, false), (QelForgeWindow.Instance, altar.Commits, SelvaneUiSystem.IsOverUiWindow()));
    });

    [Fact]
    public void The_altar_is_used_from_within_its_reach_only() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        var altar = new SceneObject("Altar").Add<QelAltarStation>();
        // The two heights bracket the reach: 10.6 above the player is refused with a message and
        // 10 still opens the window.
        altar.Object.Position = visit.Player.Position + Vector3.Up * 10.6f;
        altar.Use();
        await visit.Game.Frames(2);
        Assert.Equal((false, "Stand next to The Altar."), (QelForgeWindow.IsOpen, Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]));

        altar.Object.Position = visit.Player.Position + Vector3.Up * 10;
        altar.Use();
        Assert.True(QelForgeWindow.IsOpen);
    });

    [Fact]
    public void Four_donors_are_named_and_refused() => Visit.ToTheWorld(async visit =>
    {
        var forge = await visit.AtTheForge($"give {Blade} 1 +15", "give Edge of the Last Age");
        await forge.Turn("TRANSFER");
        await forge.Pick("fg_go", "Edge of the Last Age");
        await forge.Pick("fg_go", Blade);
        // The caption states the full need of four although three slots are drawn. The need cannot
        // be met, so the button refuses instead of asking for more.
        Assert.Equal("4 × +15 FROM THE DONOR TIER", forge.Text("fg_tr_dcap"));
        Assert.Equal((3, "REFUSED"), (forge["fg_tr_donors"].Children.Count, forge.Text("fg_go_t")));
    });

    [Fact]
    public void The_quote_for_an_earlier_stone_or_for_the_urn_is_passed_over() => AtADeafAltar(async (visit, forge, altar) =>
    {
        // Laying down the items has sent exactly one request for a quote, which is still open when
        // the stone is changed.
        Assert.Equal(("inventory.ENCHANTING_DETAIL", "itemOid stoneOid aidOid"), Assert.Single(altar.Sent));
        await forge.Pick("fg_stone", "Temple Stone");
        // A quote does not say which stone it is for, so this one must be taken as the answer to
        // the request made before the change. The next is dropped for its mode, and 33 is the
        // first that counts.
        await Quote(visit, 11);
        await Quote(visit, 22, mode: "urn");
        Assert.Equal(("…", "ASKING THE ALTAR"), (forge.Text("fg_chance_v"), forge.Text("fg_go_t")));
        await Quote(visit, 33);
        Assert.Equal("33%", forge.Text("fg_chance_v"));
    });

    [Fact]
    public void Every_figure_that_an_upgrade_changes_is_shown() => AtADeafAltar(async (visit, forge, _) =>
    {
        // Builds numbered name and value pairs, stat0name with stat0value 900 up to 903. The names
        // are made up, so the window has to show what it is sent and not a list it knows.
        var stats = ((string[])["muscle", "mind", "hide", "luck"]).Index()
            .SelectMany(stat => ((string, object?)[])[($"stat{stat.Index}name", stat.Item), ($"stat{stat.Index}value", 900 + stat.Index)]);
        await Say(visit, "Update", [("qelMode", "refine"), ("qelOk", true), ("qelChance", 50), ("qelFee", 10L), ("statNumber", 4), .. stats]);
        await visit.Painted();
        // Cuts the last three characters from each line, which is where the new figure stands.
        Assert.Equal(["900", "901", "902", "903"], forge["fg_delta"].FindAll<Label>("stg__delta").Select(static line => line.Text[^3..]));
    });

    [Fact]
    public void A_lost_quote_does_not_swallow_the_next() => AtADeafAltar(async (visit, forge, _) =>
    {
        // No quote arrives at all here. The window has to stop waiting by itself, and the click
        // must count as a fresh request whose answer is accepted and not passed over as belonging
        // to the lost one.
        await forge.Says("fg_go_t", "ASK AGAIN");
        await forge.Click("fg_go");
        await Quote(visit, 33);
        Assert.Equal("UPGRADE  ·  10", forge.Text("fg_go_t"));
    });

    [Fact]
    public void A_card_whose_aid_has_left_the_bag_sends_nothing() => AtADeafAltar(async (visit, forge, altar) =>
    {
        await OpenCard(visit, forge);
        // The aid leaves after the card was opened. The press must check the bag again, close the
        // card and send nothing, because the rite would no longer be the one the card described.
        await Take(visit, "Twin Flame");
        await forge.Click("fg_ask_go");
        Assert.Equal((0, false), (altar.Commits, forge["fg_ask"].IsShown));
    });

    [Fact]
    public void A_success_is_not_read_as_a_failure_when_the_stone_is_told_first() => AtADeafAltar(async (visit, forge, altar) =>
    {
        await OpenCard(visit, forge);
        await forge.Click("fg_ask_go");
        // The order is the point: the success is announced, then the stone leaves the bag, and the
        // sabre's new level comes last. A verdict drawn when the stone goes would find the sabre
        // at its old level and read it as a failure.
        await Say(visit, "Completed", ("qelResult", "success"), ("qelLevel", 1));
        await Take(visit, "Hearth Stone");
        var sabre = IdOf(visit, Sabre);
        visit.InRealm(world => world.Ledger.Deal().Change(visit.Guest, sabre, item => item with { Level = 1 }).Close());
        Assert.Equal(("SUCCESS  ·  +1", 1), (await forge.Verdict(), altar.Commits));
    });

    [Fact]
    public void A_rite_on_a_stalled_line_shows_its_outcome_when_that_comes() => AtADeafAltar(async (visit, forge, altar) =>
    {
        await OpenCard(visit, forge);
        await forge.Click("fg_ask_go");
        GameServers.OwnRealm!.Switches.Silent = true;
        // Long enough for the window to remark on the delay. It must still hold the rite as
        // running, since the request may have been carried out.
        await visit.Game.Seconds(12);
        Assert.Equal(("No word from the altar yet. What comes of the rite shows here.", "THE RITE RUNS"), (forge.Text("fg_foot_err"), forge.Text("fg_go_t")));
        GameServers.OwnRealm.Switches.Silent = false;
        await Say(visit, "Started");
        await Say(visit, "Failed", ("ErrorMsg", "The stone is cracked."));
        await forge.Says("fg_result_s", "The stone is cracked.");
        // Neither the silence nor the late failure may lead to a second request, which could spend
        // another stone.
        Assert.Equal(1, altar.Commits);
    });

    /// <summary>
    /// How far the rite got decides the wording. With no recognised stage the footer says it never
    /// opened; after a start it counts as interrupted; after a completion without a result it is
    /// reported as unread. In each case the close button works again.
    /// </summary>
    [Theory]
    [InlineData("", "fg_foot_err", "The rite never opened.")]
    [InlineData("Started", "fg_result_t", "INTERRUPTED")]
    [InlineData("Completed", "fg_result_t", "COMPLETED  ·  UNREAD")]
    public void A_rite_that_falls_silent_lets_the_player_go(string lastWord, string label, string text) => AtADeafAltar(async (visit, forge, altar) =>
    {
        await OpenCard(visit, forge);
        await forge.Click("fg_ask_go");
        await Say(visit, lastWord);
        await forge.Says(label, text);
        Assert.Equal((true, 1), (forge["fg_x"].Enabled, altar.Commits));
    });
}
