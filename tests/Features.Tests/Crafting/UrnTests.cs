/*
 * Checks the urn, where gear and Verida are offered for a server-wide upgrade bonus, from two
 * sides. The theories compute on a bare QelUrnWindow.Pot without a world. The facts enter one
 * through Visit.ToTheWorld, work the window by element names and compare its texts with purse and
 * inventory. An offer takes two steps, urn_go to raise the question and urn_ask_go to send it, and
 * several tests change the server's state between them.
 */
using Qel;

namespace Tests.Workshop;

public class UrnTests
{
    static Element Verb(Counter urn, string gear) => urn.Row("urn_bag", gear).Need("verb");

    /// <summary>
    /// Sends the guest an enchanting message built by the test, phase "Completed" giving the type
    /// EnchantingCompleted, and returns once the window has had its chance to show it.
    /// </summary>
    static Task Tell(Visit visit, string phase, Realm.Properties values)
    {
        visit.InRealm(_ => visit.Guest.Tell("EnchantingMsg", new(values) { ["PluginMessageType"] = $"Enchanting{phase}" }));
        return Heard(visit);
    }

    /// <summary>
    /// The order matters: a frame painted before the answer is in would still show the old state.
    /// </summary>
    static async Task Heard(Visit visit)
    {
        await visit.Answered();
        await visit.Painted();
    }

    /// <summary>
    /// With 1,000,000 Verida an empty pot reaches 4444. From 9000 the first 1000 of those fill it
    /// to 10,000 and the other 3444 count a tenth, giving 10,344. A single point above half is
    /// rounded away, and a huge sum stops at 20,200.
    /// </summary>
    [Theory]
    [InlineData(9990, 0, 10_012, 4500, 4500)]
    [InlineData(0, 0, 1, 100)]
    [InlineData(10_000, 0, 10_000, 100)]
    [InlineData(0, 1_000_000, 4444)]
    [InlineData(9000, 1_000_000, 10_344)]
    [InlineData(20_000, 999_999_999_999_999, 20_200)]
    public void Above_half_the_pot_rises_ten_times_slower(long fill, long verida, long after, params int[] prices) =>
        Assert.Equal(after, new QelUrnWindow.Pot { scale = fill }.After(prices.Select(price => (long)price), verida));

    /// <summary>
    /// One percent takes 2000 of fill, so 9000 stands at 4 and 10,344 at 5. A landing at 1999 gains
    /// no percent but is still told as a rise, unlike one that moves nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "Too little to raise the urn")]
    [InlineData(0, 1999, "The urn rises")]
    [InlineData(9000, 10_344, "Upgrade chance +4%  ›  +5%")]
    [InlineData(20_200, 20_200, "The urn is full")]
    public void The_preview_calls_the_urn_full_only_at_its_cap(long fill, long after, string words) =>
        Assert.Equal(words, new QelUrnWindow.Pot { scale = fill, points = fill / 2000 }.Landing(after));

    [Fact]
    public void An_offer_takes_what_it_named_and_the_forge_quotes_the_bonus() => Visit.ToTheWorld(async visit =>
    {
        var urn = await visit.AtTheUrn("kit forge", "give Nightwarden");
        Assert.DoesNotContain(urn["urn_bag"].Children, row => row.Need<Label>("name").Text == "Hearth Stone");
        await urn.Click("urn_verida");
        // The field drops the x and keeps the first 15 digits.
        await visit.Game.Type("12x345678901234567890");
        await visit.Painted();
        Assert.Equal(("123456789012345", "more Verida than your purse holds"), (((TextField)urn["urn_verida"]).Value, urn.Text("urn_preview_s")));

        // A second click on the same row takes the piece back, so only Nightwarden stays offered.
        // The sum typed above has by then come down to the 250,000 in the purse.
        foreach (var gear in (string[])["Dawnbreaker", "Nightwarden", "Dawnbreaker"]) await urn.Click(Verb(urn, gear));
        await visit.Painted();
        Assert.Equal("250,000 Verida  ·  1 piece of gear", urn.Text("urn_preview_s"));
        // Read before the offer, because the item leaves the inventory with it and the expected
        // fill below needs its price.
        var price = visit.Inventory.CarriedItems.First(item => item.name == "Nightwarden").cost;
        await visit.InTheUrn("urn_go");
        // The pot moves while the question is open, so the result must build on 9000 and not on
        // the fill the window opened with.
        await visit.Try("urn 9000");
        await visit.InTheUrn("urn_ask_go");

        Assert.Equal("Every upgrade on the server now has +5% chance.", urn.Text("urn_result_s"));
        Assert.Equal((0, 0, 1), (visit.Purse(), visit.CountOf("Nightwarden"), visit.CountOf("Dawnbreaker")));
        var previewed = new QelUrnWindow.Pot { scale = 9000 }.After([price], 250_000);
        // The upper bar covers the stretch from 10,000 to the cap of 20,200, hence the division by
        // 10,200.
        Assert.Equal(Length.Percent((previewed - 10_000f) / 10_200 * 100), urn["urn_hi_fill"].Style.Height);

        QelUrnWindow.Close();
        // 11,000 is 5 whole steps of 2000, which the forge must quote as +5 although the urn
        // window was closed when the fill changed.
        await visit.Try("urn 11000");
        var forge = await visit.AtTheForge();
        await forge.Pick("fg_stage", "Dawnbreaker");
        await forge.Pick("fg_stone", "Temple Stone");
        Assert.Contains(forge["fg_win"].FindAll<Label>(), label => label.Text == "+5" && label.IsShown);
    });

    [Fact]
    public void Quick_presses_offer_one_piece_of_gear() => Visit.ToTheWorld(async visit =>
    {
        var urn = await visit.AtTheUrn("kit forge", "give Nightwarden");
        // The place is worked out once, so all three presses land on the same spot even if the row
        // is redrawn between them.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Verb(urn, "Nightwarden")));
        await visit.Painted();
        Assert.Equal(("1", "REMOVE"), (urn.Text("urn_offered_n"), Verb(urn, "Nightwarden").Need<Label>("verb_t").Text));
    });

    [Fact]
    public void Nothing_is_lost_to_a_changed_purse_a_refusal_or_silence() => Visit.ToTheWorld(async visit =>
    {
        var urn = await visit.AtTheUrn("give Verida 10100");
        await urn.Click("urn_verida");
        await visit.Game.Type("5");
        // The chip replaces the typed 5 instead of adding to it, as the next check shows.
        await visit.InTheUrn("urn_chip_0", "urn_go");
        Assert.Equal("10,000", ((TextField)urn["urn_verida"]).Value);
        // Takes the money on the server while the question is open. Heard then lets the client
        // learn of the smaller purse, so the confirmation is stopped with a toast.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Verida", 10_000).Close());
        await Heard(visit);
        await visit.InTheUrn("urn_ask_go");
        Assert.Equal(("more Verida than your purse holds", false), (urn.Text("urn_toast"), urn["urn_ask"].IsShown));

        // Only 100 Verida are left, which the server itself refuses, so this covers the refusal
        // that comes back as a reply.
        await visit.InTheUrn("urn_chip_all", "urn_go", "urn_ask_go");
        Assert.Equal("The urn said: \"That is too little to warm me\". Nothing was taken.", urn.Text("urn_result_s"));
        await visit.Game.Press(Key.Escape);
        await visit.Painted();

        await visit.InTheUrn("urn_go");
        // Makes the offer go unanswered. Until the wait runs out the close button must not shut
        // the window, and afterwards the offer and the purse are as before.
        await visit.Try("drop");
        await visit.InTheUrn("urn_ask_go", "urn_x");
        Assert.Equal((true, "OFFERING"), (QelUrnWindow.IsOpen, urn.Text("urn_go_t")));
        await urn.Says("urn_toast", "The urn did not answer.");
        await visit.Painted();
        Assert.Equal(("100 Verida", 100), (urn.Text("urn_preview_s"), visit.Purse()));
    });

    [Fact]
    public void An_offer_that_the_line_holds_back_is_not_waited_for() => Visit.ToTheWorld(async visit =>
    {
        var urn = await visit.AtTheUrn("give Verida 10000");
        await visit.InTheUrn("urn_chip_0", "urn_go");
        // The line has to be known to work first; only then does the silence below leave a request
        // under way.
        await visit.Game.Until(static () => Selvane.NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        GameServers.OwnRealm!.Switches.Silent = true;
        // This request gets no answer and occupies the line, so the offer clicked next cannot be
        // sent and the window must not show that it is waiting.
        Assert.True(Selvane.NetworkAPI.SendRequest("inventory.ENCHANT", new() { ["mode"] = "urn" }));
        await visit.Game.Click(urn["urn_ask_go"]);
        await visit.Game.Frames(5);
        Assert.NotEqual("OFFERING", urn.Text("urn_go_t"));
    });

    [Fact]
    public void Return_gives_coins_but_no_gear_and_a_verdict_waits_behind_the_closed_urn() => Visit.ToTheWorld(async visit =>
    {
        var urn = await visit.AtTheUrn("give Nightwarden", "give Verida 10000");
        await urn.Click(Verb(urn, "Nightwarden"));
        await visit.InTheUrn("urn_go");
        // With gear in the offer Return leaves the question standing. Escape then withdraws it,
        // and the second click on the row takes the gear out, leaving coins alone for the next
        // round.
        await visit.Game.Press(Key.Return);
        await visit.Painted();
        Assert.Equal("CONFIRMING", urn.Text("urn_go_t"));
        await visit.Game.Press(Key.Escape);
        await urn.Click(Verb(urn, "Nightwarden"));

        await visit.InTheUrn("urn_chip_0", "urn_go");
        await visit.Try("drop");
        await visit.Game.Press(Key.Return);
        await visit.Game.Press(Key.Escape);
        Assert.False(QelUrnWindow.IsOpen);
        // The real answer was dropped, so this verdict is the only one. It arrives while the
        // window is closed and has to be kept until the urn is used again.
        await Tell(visit, "Completed", new() { ["qelMode"] = "urn", ["qelUrnPoints"] = 7L });
        await visit.UseTheUrn();
        Assert.Equal("Every upgrade on the server now has +7% chance.", urn.Text("urn_result_s"));
    });

    [Fact]
    public void Escape_takes_an_items_card_before_the_urn_and_calm_rings_stand_still() => Visit.ToTheWorld(async visit =>
    {
        var urn = await visit.AtTheUrn("give Nightwarden", "urn 9000");
        await urn.Click(urn.Row("urn_bag", "Nightwarden").Need("well"));
        Assert.True(QelTooltip.Visible);
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (QelTooltip.Visible, QelUrnWindow.IsOpen));

        // The rings must be seen turning first, or the check after it would also pass for rings
        // that never move.
        Assert.True(await RingsTurn());
        CalmMotion.IsOn = true;
        Assert.False(await RingsTurn());

        async Task<bool> RingsTurn()
        {
            var before = urn["urn_fx_runes"].Style.Rotate;
            await visit.Game.Seconds(0.2);
            return urn["urn_fx_runes"].Style.Rotate != before;
        }
    });

    [Fact]
    public void Replies_for_the_forge_and_limits_of_nothing_change_nothing() => Visit.ToTheWorld(async visit =>
    {
        var urn = await visit.AtTheUrn("urn 9000", "give Verida 1000000");
        await visit.InTheUrn("urn_chip_2");
        // A divisor of zero or a negative cap must not be taken over; the preview keeps counting
        // with the earlier values.
        await Tell(visit, "Update", new() { ["qelMode"] = "urn", ["qelUrnDivisor"] = 0L, ["qelUrnCap"] = -1L });
        await Tell(visit, "Completed", new() { ["qelMode"] = "refine", ["qelUrnPoints"] = 9L });
        // Carries no qelMode at all, so like the refine reply it must not open the urn's result.
        await Tell(visit, "Failed", []);
        Assert.Equal(("Upgrade chance +4%  ›  +5%", false), (urn.Text("urn_preview"), urn["urn_result"].IsShown));
    });
}
