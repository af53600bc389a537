/*
 * Plays the dailies window against a running world: missions, weekly chest, month calendar and
 * prize wheel. Most tests go through WithDailies, which prepares the character, opens the window
 * on one page and then hands both to the test body. From there Try and InRealm change the server's
 * side, BeTold feeds the client a reply of the test's own making, and the checks read element
 * texts, classes and the purse. Since replies and animations take time, tests wait on a condition
 * or a short pause before they compare.
 */
using Qel;
using Selvane;

namespace Tests.Dailies;

public class DailiesWindowTests
{
    /// <summary>
    /// The short cuts run after "level 50" and before the window opens, so its first picture
    /// already contains them. The half second lets the page change settle before the body clicks
    /// anything.
    /// </summary>
    static void WithDailies(string page, Func<Visit, Counter, Task> body, params string[] shortCuts) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange(["level 50", .. shortCuts]);
        var dailies = await visit.OpenDailies();
        await dailies.Click($"dl_nav_{page}");
        await visit.Game.Seconds(0.5);
        await body(visit, dailies);
    }, Visit.OnAWednesday);

    /// <summary>
    /// Waits for the class that shows the reward card. It cannot be used where no card is due,
    /// because the condition would not come true.
    /// </summary>
    static Task Card(Visit visit, Counter dailies) => visit.Game.Until(() => dailies["dl_obtained"].Classes.Has("ob--on"));

    [Fact]
    public void The_badge_lights_by_itself_and_goes_with_the_character() => Visit.ToTheWorld(async visit =>
    {
        // The window is not opened in this first part, so the badge has to follow from what the
        // server sends alone.
        await visit.Game.Until(() => QelServerClock.Known);
        Assert.Equal(0, QelDailiesWindow.Badge);
        await visit.Try("level 5");
        visit.InRealm(world => world.Raise(new Realm.Killed(visit.Guest, "Mire", 10)));
        await visit.Game.Until(() => QelDailiesWindow.Badge == 4 && visit.Hud.Need("hud_menu_badge").Classes.Has("hud__tool-badge--on"));

        await visit.ChangeCharacter("Other");
        // Mission progress belongs to the character and starts again at 0 / 10, whereas the server
        // clock stays known across the change.
        Assert.Equal((0, true), (QelDailiesWindow.Badge, QelServerClock.Known));
        var dailies = await visit.OpenDailies();
        Assert.Equal("0 / 10", dailies["dl_row_1"].Need<Label>("progress").Text);
    }, Visit.OnAWednesday);

    [Fact]
    public void Claiming_all_pays_what_one_card_says() => WithDailies("missions", async (visit, dailies) =>
    {
        Assert.Equal("CLAIM ALL · 3", dailies.Text("dl_claim_all_t"));
        await dailies.Click("dl_claim_all");
        await Card(visit, dailies);
        // Only the start of the text is compared, since the card goes on listing rewards after it.
        // The purse and experience below are the totals of all three claims.
        Assert.StartsWith("x5 Small Amrita   ·   800 Verida   ·   100 Experience   ·   ", dailies.Text("dl_ob_t"));
        await dailies.Says("dl_missions_ready", "No rewards ready");
        Assert.Equal((4100, 5, 1), (visit.Purse(), visit.CountOf("Small Amrita"), visit.CountOf("Fortune Token")));
        Assert.Equal((800, "5 of 50 points"), (visit.Stat("experience"), dailies.Text("dl_nav_chest_s")));
    }, "mission 1", "mission 2");

    [Fact]
    public void A_day_that_is_refused_behind_the_almanac_is_told_above_and_not_once_more_below() => WithDailies("month", async (visit, dailies) =>
    {
        await visit.OpenAlmanac();
        // Listening starts before the reply is sent, so the one expected message is counted. With
        // the almanac open the refusal goes there, and the window's own note stays empty.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.BeTold("qelDaily.result", new() { ["verb"] = "claimCalendar", ["reason"] = "Disabled" });
        Assert.Equal(("", 1), (dailies.Text("dl_note"), visit.Told(EVENTS.ERROR_MESSAGE).Length));
    });

    [Fact]
    public void With_full_bags_the_reward_is_mailed_and_no_card_shows() => WithDailies("month", async (visit, dailies) =>
    {
        await dailies.Click("dl_mo_1");
        // A fixed pause, as there is no card to wait for when the bags are full.
        await visit.Game.Seconds(1);
        Assert.Equal("Your bag was full — the reward went to your mail.", dailies.Text("dl_note"));
        // The day counts as claimed even though the reward went by mail.
        Assert.Equal("CLAIMED TODAY", dailies.Text("dl_month_claim_t"));
        Assert.False(dailies["dl_obtained"].Classes.Has("ob--on"));

        await dailies.Click("dl_x");
        await visit.OpenMail();
        Assert.Single(visit.Letters);
        Assert.Contains(visit.Mail.FindAllByClass("att"), attachment => attachment.IsShown);
    }, "fill");

    [Fact]
    public void A_button_is_off_until_its_refusal_or_a_long_silence() => WithDailies("missions", async (visit, dailies) =>
    {
        // The purse is empty, so the server refuses and the button is usable again at once.
        await dailies.Click("dl_reroll_1");
        Assert.Equal(("You cannot afford that.", true), (dailies.Text("dl_note"), dailies["dl_reroll_1"].Enabled));

        await visit.Arrange("give Verida 500", "drop");
        await dailies.Click("dl_reroll_1");
        // Brings in fresh mission data while the reroll is still unanswered. That must not switch
        // the button on; only the end of the long wait does.
        await visit.Try("mission points 1");
        await visit.Painted();
        Assert.False(dailies["dl_reroll_1"].Enabled);
        await visit.Game.Until(() => dailies["dl_reroll_1"].Enabled);
    });

    [Fact]
    public void A_snapshot_between_press_and_release_costs_no_click() => WithDailies("missions", async (visit, dailies) =>
    {
        await visit.Game.PointAt(dailies["dl_claim_0"], InputKind.PointerDown);
        // The redraw falls between press and release. If it replaced the button, the two halves
        // would hit different elements and make no click, so the 800 Verida would not arrive.
        await visit.Try("mission 1");
        await visit.Painted();
        await visit.Game.PointAt(dailies["dl_claim_0"], InputKind.PointerUp);
        await visit.Game.Until(() => visit.Purse() == 800);
    });

    [Fact]
    public void A_snapshot_leaves_the_list_scrolled_and_the_pointer_on_its_reward() => WithDailies("missions", async (visit, dailies) =>
    {
        var list = (ScrollView)dailies["dl_missions_scroll"];
        var reward = dailies["dl_row_12"].FindByClass("rs")!;
        list.ScrollTo(reward);
        await visit.Game.Seconds(0.5);
        await visit.Game.PointAt(reward);
        var offset = list.Offset;

        await visit.Try("mission 12");
        await visit.Painted();
        // Both halves guard the next check: an offset of 0 would be equal without any scrolling,
        // and the enabled button proves that the new snapshot has been drawn.
        Assert.True(offset.Y > 0 && dailies["dl_claim_12"].Enabled);
        Assert.Equal((offset, true), (list.Offset, reward.States.HasFlag(ElementStates.Hover)));
    });

    [Fact]
    public void A_reroll_is_paid_once_and_a_new_week_closes_the_chest_again() => WithDailies("missions", async (visit, dailies) =>
    {
        await dailies.Click("dl_reroll_1");
        // One reroll costs the whole 500, and using it hides the offer on the other missions too.
        Assert.Equal((0, "Ore and Ember"), (visit.Purse(), dailies["dl_row_1"].Need<Label>("name").Text));
        Assert.False(dailies["dl_reroll_2"].IsShown);

        await dailies.Click("dl_nav_chest");
        await visit.Game.Seconds(0.5);
        await dailies.Click("dl_chest_claim");
        await Card(visit, dailies);
        // The purse was at 0 before the claim, so what it holds now is exactly the chest's Verida
        // and must stand on the card.
        Assert.Contains($"{visit.Purse():N0} Verida", dailies.Text("dl_ob_t"));

        // Seven days on, the 10 points have lapsed and the chest asks for all of them again.
        await visit.Try("days 7");
        await dailies.Says("dl_chest_left", "10 points to unlock");
    }, "give Verida 500", "mission points 10");

    [Fact]
    public void A_skipped_turn_lands_at_once_and_another_table_forgets_its_mark() => WithDailies("spin", async (visit, dailies) =>
    {
        await dailies.Click("dl_skip");
        await dailies.Click("dl_spin_free");
        // Read straight after the click, without waiting for a card, because a skipped turn must
        // already have landed.
        Assert.Equal((false, "FREE SPIN USED"), (((QelDailiesWheel)dailies["dl_wheel"]).Spinning, dailies.Text("dl_spin_free_t")));
        Assert.Equal(1, Preferences.GetInt("qel.dailies.skipturn.v2"));
        Assert.Single(dailies["dl_pool_strip"].FindAllByClass("pool__c--won"));

        // A new prize table makes the old mark meaningless, as the same place may now hold another
        // prize.
        await visit.BeTold("qelDaily.spinPrizes", new() { ["numPrizes"] = 8 });
        Assert.Empty(dailies["dl_pool_strip"].FindAllByClass("pool__c--won"));
    });

    [Fact]
    public void An_open_window_turns_over_and_a_closed_one_learns_the_new_month() => WithDailies("month", async (visit, dailies) =>
    {
        await dailies.Click("dl_month_claim");
        await visit.Try("days 1");
        await dailies.Says("dl_month_claim_t", "CLAIM DAY 2");

        QelDailiesWindow.Close();
        // Taken before the date moves, since the wait below sees the new month by its different
        // number of days.
        var days = QelAttendance.Month!.Slots;
        await visit.Try("days 31");
        await visit.Game.Until(() => QelAttendance.Month.Slots != days);
        Assert.Equal((1, 0), (QelAttendance.Month.NextSlot, QelAttendance.Month.Mask));
    });

    [Fact]
    public void The_wheel_stops_on_the_prize_and_tells_nothing_before() => WithDailies("spin", async (visit, dailies) =>
    {
        var wheel = (QelDailiesWheel)dailies["dl_wheel"];
        await dailies.Click("dl_spin_paid");
        // While the wheel turns, the count stays at 9 / 10. A change to 0 / 10 would give away the
        // guaranteed prize before the wheel stops.
        Assert.Equal((true, "9 / 10"), (wheel.Spinning, dailies.Text("dl_pity_count")));
        await Card(visit, dailies);
        Assert.Equal(("LEGENDARY FIND", "Guaranteed · Divine Jade"), (dailies.Text("dl_ob_k"), dailies.Text("dl_spin_result_t")));
        // The only token is spent, so the paid button is off.
        Assert.Equal(("0 / 10", 1, false), (dailies.Text("dl_pity_count"), visit.CountOf("Divine Jade"), dailies["dl_spin_paid"].Enabled));

        var slot = wheel.Need("wheel_slot_4").PanelArea.Centre;
        var pointer = wheel.FindByClass("wheel__pointer")!.PanelArea.Centre;
        Assert.Equal(pointer.X, slot.X, tolerance: 1);
        // Y grows downwards, so this puts the slot in the upper half. The X check alone would also
        // pass for a slot at the very bottom.
        Assert.True(slot.Y < wheel.PanelArea.Centre.Y);
    }, "give Fortune Token 1", "wheel 9");

    [Theory]
    [InlineData("dl_nav_month")]
    [InlineData("dl_x")]
    public void Leaving_a_turning_wheel_lands_it_at_once(string way) => WithDailies("spin", async (visit, dailies) =>
    {
        await dailies.Click("dl_spin_free");
        await visit.Try("mission days 5");
        // The server has already marked five days, but the client holds that back while the wheel
        // turns. Leaving by either way ends the turn and lets it through, so the next day becomes
        // 6.
        Assert.Equal(1, QelAttendance.Month!.NextSlot);
        await dailies.Click(way);
        Assert.Equal((false, 6), (((QelDailiesWheel)dailies["dl_wheel"]).Spinning, QelAttendance.Month.NextSlot));
    });

    /// <summary>
    /// The first case pairs a place on the wheel with an id that does not belong there, the second
    /// gives a place and an id that the table lacks.
    /// </summary>
    [Theory]
    [InlineData(0, 77)]
    [InlineData(8, -1)]
    public void A_prize_that_the_wheel_lacks_asks_for_the_table(int index, int id) => WithDailies("spin", async (visit, dailies) =>
    {
        // Set up before the reply, so that the request it causes is caught. Exactly one is
        // expected, and the prize is told by the name in the reply without a card.
        var asked = visit.Overhear(subtype => subtype == QelDailiesSelvaneSource.Subtype);
        await visit.BeTold("qelDaily.spinResult", new() { ["ok"] = 1, ["prizeIndex"] = index, ["prizeId"] = id, ["prizeName"] = "Moonbeam" });
        await visit.Answered();
        await visit.Game.Seconds(0.5);
        Assert.Equal(("Moonbeam", false, 1), (dailies.Text("dl_spin_result_t"), dailies["dl_obtained"].Classes.Has("ob--on"), asked.Count));
    });

    [Fact]
    public void A_wheel_without_an_answer_gives_its_buttons_back() => WithDailies("spin", async (visit, dailies) =>
    {
        await visit.Try("drop");
        await dailies.Click("dl_spin_free");
        // The kit leaves the paid spin affordable, as the last check shows, so the button is off
        // here only because the free spin is waiting.
        Assert.False(dailies["dl_spin_paid"].Enabled);
        await dailies.Says("dl_note", "The wheel gave no answer.");
        await visit.Painted();
        Assert.True(dailies["dl_spin_paid"].Enabled);
    }, "kit dailies");

    [Fact]
    public void A_turn_that_the_line_holds_back_leaves_the_wheel_free() => WithDailies("spin", async (visit, dailies) =>
    {
        // Occupies the line with a request first. The click that follows is then turned away with
        // the HeldUp message, and the button must not stay locked for an answer that will never
        // come.
        await visit.HoldUp(static () => Assert.True(NetworkAPI.SendRequest(QelDailiesSelvaneSource.Subtype, "spin", "free")));
        var told = "";
        using var wiring = new Wiring();
        wiring.Event(EVENTS.ERROR_MESSAGE, news => told = news.eventArgs[0]);
        await visit.Game.Click(dailies["dl_spin_free"]);
        await visit.Game.Frames(5);
        Assert.Equal((InFlight.HeldUp, true), (told, dailies["dl_spin_free"].Enabled));
    });

    [Fact]
    public void Senseless_numbers_draw_a_bounded_page() => WithDailies("month", async (visit, dailies) =>
    {
        await visit.BeTold("qelDaily.snapshot", new()
        {
            ["missionsEnabled"] = 1, ["calendarEnabled"] = 1, ["spinEnabled"] = 1, ["utc"] = long.MaxValue,
            ["calDays"] = 2_000_000_000, ["calNextSlot"] = -3, ["numMissions"] = -1, ["weekPoints"] = int.MinValue,
        });
        // Two billion days are cut to 62 cells, and a clock at the largest long yields a dash
        // instead of a time.
        Assert.Equal((62, "DAILY RESET  ·  —"), (dailies["dl_month_grid"].Children.Count, dailies.Text("dl_reset_k")));
        Assert.Equal(("NO CHEST THIS WEEK", "Token spins closed"), (dailies.Text("dl_chest_name"), dailies.Text("dl_token_name")));
    });
}
