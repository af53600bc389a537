/*
 * Plays through the stall page of the bags window as a player would, with clicks, keys and typed
 * text, against a practice realm. Wares are laid on the counter as a draft, the stall is named and
 * opened, and the realm's answer then replaces the draft with a running stall. That state is
 * static and comes from QelVendState, whose members are used here without its name. Requests take
 * time, so tests wait for Busy to end or for a text on the page before they compare.
 */
using Qel;
using Selvane;
using static Qel.QelVendState;

namespace Tests.Satchel;

public class StallPageTests
{
    const string Ore = "Moon Iron Ore";

    /// <summary>
    /// Every test begins on the open page with 20 ore and one Reedcutter +3 in the bags. Its own
    /// short cuts run before the page opens. Chiro is made ready in the realm beforehand, to be a
    /// buyer.
    /// </summary>
    static void OnThePage(string[] shortCuts, Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange([$"give {Ore} 20", "give Reedcutter 1 +3", .. shortCuts]);
        await visit.OpenStallPage();
        await body(visit);
    }, new() { Prepare = static realm => realm.Companion("Chiro") });

    /// <summary>
    /// Reads what the client knows of the purse, so a change shows only once the realm's message
    /// has come in. Currency 4 is the Dovoz that stalls are paid with, and sales are paid out in
    /// currency 1.
    /// </summary>
    static long Purse(Visit visit, int currency) => visit.Inventory.GetCurrency(currency)!.current;

    [Fact]
    public void A_stall_is_paid_for_sells_a_ware_and_gives_the_rest_back() => OnThePage(["give Dovoz 1000"], async visit =>
    {
        await visit.PutOnCounter("Reedcutter", 900);
        await visit.PutOnCounter(Ore, 30);
        await visit.ClickInBags("iv_vd_open");
        Assert.Equal("Give your stall a name first.", visit.StallNote);

        // Nothing is clicked in between, so after the refusal the typing has to land in the name
        // field by itself. The tags must be gone from the sign.
        await visit.Game.Type("<b>Ore</b>");
        for (var hour = 0; hour < 4; hour++) await visit.ClickInBags("iv_vd_more");
        await visit.ClickAndAgree("iv_vd_open");
        await visit.Game.Until(() => visit.BagsText("iv_vd_state") == "OPEN");
        // Of the 1000 Dovoz 200 are left, so opening with the added hours took 800.
        Assert.Equal(("“Ore”", "2 left", 200), (visit.BagsText("sign"), visit.BagsText("iv_vd_used"), Purse(visit, 4)));
        Assert.Equal("Reedcutter  +3", visit.Bags.Need("iv_vd_slot_0").Tooltip);
        Assert.False(visit.Bags.Need("iv_vd_hours").IsShown);
        // Both wares lie on the counter now, so the grid of the bags must not show them a second
        // time.
        Assert.Empty(visit.NamesInTheGrid);

        await visit.Arrange("as Chiro buy");
        await visit.Game.Until(() => visit.BagsText("iv_vd_used") == "1 left");
        // On a running stall the same button closes it. The unsold ore then comes back to the
        // bags, and the 900 for the Reedcutter is in the purse.
        await visit.ClickAndAgree("iv_vd_open");
        Assert.Equal(900, Purse(visit, 1));
        Assert.Equal([Ore], visit.NamesInTheGrid);
        Assert.Equal("NOT OPEN", visit.BagsText("iv_vd_state"));
    });

    [Fact]
    public void A_permit_from_the_bags_does_not_open_the_stall_that_had_no_answer() => OnThePage(["give Dovoz 1000", "give Stall Permit"], async visit =>
    {
        await visit.PutOnCounter(Ore, 30);
        await visit.NameStall("Ore");
        // The realm now leaves the request without an answer, so Busy can end only because the
        // client gives up waiting.
        GameServers.OwnRealm!.Switches.Silent = true;
        Assert.True(RequestOpen(out _));
        await visit.Game.Until(static () => !Busy);
        GameServers.OwnRealm.Switches.Silent = false;
        visit.Carried("Stall Permit").Activate();
        // Waits for either outcome, so that an opening wrongly taken up again shows as Busy in the
        // comparison instead of as a wait that runs out.
        await visit.Game.Until(static () => PermitInHand || Busy);
        Assert.Equal((true, false), (PermitInHand, Busy));
    });

    [Fact]
    public void Who_may_keep_two_stalls_lays_out_the_second_while_the_first_stands() => OnThePage(["patron 2"], async visit =>
    {
        await visit.NameStall("Ore");
        // In the second round the first stall is already standing, and yet the page has to offer
        // an empty counter that is not open.
        foreach (var (ware, standing) in ((string, int)[])[("Reedcutter", 1), (Ore, 2)])
        {
            await visit.PutOnCounter(ware, 30);
            Assert.Equal("NOT OPEN", visit.BagsText("iv_vd_state"));
            await visit.ClickAndAgree("iv_vd_open");
            await visit.Game.Until(() => MyStalls.Count == standing && !Busy);
        }
        // Leaves time for late messages, which could still put the older stall back on the page.
        await visit.Game.Seconds(1);
        // The newest is the one on the page.
        Assert.Equal((Ore, MyStalls[^1].Oid), (Assert.Single(OnCounter).name, RunningStallOid));
        // Both permitted stalls are standing, so a further ware is refused with a note.
        await visit.Arrange("give Reedcutter");
        await visit.Game.Click(visit.Cell("Reedcutter"));
        Assert.Equal("Close your running stall before setting up another.", visit.StallNote);
    });

    [Fact]
    public void A_permit_offers_neither_box_nor_hours_and_whoever_backs_out_keeps_it() => OnThePage(["give Stall Permit"], async visit =>
    {
        visit.Carried("Stall Permit").Activate();
        await visit.Game.Until(static () => PermitInHand);
        // The state changes before the page is drawn, so what is shown can be checked only after
        // the next painting.
        await visit.Painted();
        Assert.False(visit.Bags.Need("iv_vd_hours").IsShown || visit.Bags.Need("iv_vd_skinb").IsShown);
        await visit.ClickInBags("iv_vd_back");
        await visit.ClickInBags("iv_vend");
        // The hours are offered again, which shows that the permit was laid down, and it is still
        // in the bags because going back does not use it up.
        Assert.True(visit.Bags.Need("iv_vd_hours").IsShown && visit.Carried("Stall Permit").count == 1);

        visit.Carried("Stall Permit").Activate();
        await visit.Game.Until(static () => PermitInHand);
        // Putting the bags away is no way back.
        await visit.Game.Press(Key.I);
        Assert.False(QelInventoryWindow.IsOpen);
        await visit.Game.Press(Key.I);
        // Closing and reopening the bags with the key keeps both the permit in hand and the stall
        // page, unlike the button that goes back.
        Assert.True(PermitInHand && QelInventoryWindow.InVendMode);
        await visit.Painted();
        await visit.NameStall("Ore");
        await visit.PutOnCounter(Ore, 30);
        await visit.ClickAndAgree("iv_vd_open");
        await visit.Game.Until(() => visit.BagsText("iv_vd_state") == "OPEN");
        Assert.False(visit.Bags.Need("iv_vd_skinb").IsShown);

        // The narrow face has no room for the stall.
        await visit.ClickInBags("iv_expand");
        Assert.False(QelInventoryWindow.InVendMode);
    });

    [Fact]
    public void Bags_that_were_put_away_neither_come_back_with_the_stall_nor_open_on_its_page() => OnThePage([], async visit =>
    {
        await visit.NameStall("Ore");
        await visit.PutOnCounter(Ore, 30);
        await visit.ClickInBags("iv_vd_open");
        // The question is agreed to by a bare click, so that the bags can be put away on the next
        // line while the realm's answer is still to come.
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        QelInventoryWindow.Toggle();
        await visit.Game.Until(() => MyStalls.Count == 1 && !Busy);
        await visit.Answered();
        // A window that wrongly came back would do so with the answer or shortly after it, hence
        // the wait before looking.
        await visit.Game.Frames(2);
        Assert.False(QelInventoryWindow.IsOpen);
        Assert.Contains(visit.ChatLines, static line => line.StartsWith("Your stall is open.", StringComparison.Ordinal));

        // Whoever uses the new box at once wants to see its page.
        SelvanePlayerShop.Look(RunningStallOid, OID.fromLong(RunningStallOid));
        await visit.Game.Until(static () => QelInventoryWindow.InVendMode);
        // The trade takes the bags over from the stall page. They are put away during it, and when
        // they are opened after its end they must show the plain bags and not the page from
        // before.
        Visit.TradeFromTheBags();
        await visit.Game.Frames(2);
        await visit.Game.Press(Key.I);
        QelInventoryWindow.CommerceEnded();
        await visit.Game.Press(Key.I);
        Assert.Equal((true, false), (QelInventoryWindow.IsOpen, QelInventoryWindow.InVendMode));
    });

    [Fact]
    public void Only_a_confirmed_zero_takes_a_ware_off() => OnThePage([], async visit =>
    {
        await visit.PutOnCounter(Ore, 30);
        // Clicking a ware on the counter asks for its price again. Declining keeps the old 30, and
        // only a 0 that is agreed to removes the ware.
        await visit.ClickInBags("iv_vd_slot_0");
        await visit.Decline();
        Assert.Equal(30, Assert.Single(Draft).price);

        await visit.PutOnCounter(Ore, 0);
        Assert.Empty(Draft);
    });

    [Fact]
    public void The_counter_follows_the_bags() => OnThePage([], async visit =>
    {
        await visit.PutOnCounter(Ore, 30);
        await visit.PutOnCounter("Reedcutter", 900);
        // Taking 5 from the stack leaves 15, and the counter has to show that number. Wearing the
        // Reedcutter takes it out of the bags and so off the counter as well.
        visit.Inventory.CreateSplitStack(visit.Carried(Ore), 5);
        await visit.PutOn("Reedcutter");
        Assert.Equal((Ore, 15), (Assert.Single(Draft).name, Draft[0].count));
    });

    [Fact]
    public void Questions_that_waited_list_no_item_twice_and_none_that_is_gone() => OnThePage([], async visit =>
    {
        // Three taps without a wait line up three questions, two of them about the same ore. The
        // second answer replaces the first, so one entry at 40 remains.
        foreach (var name in (string[])[Ore, Ore, "Reedcutter"]) QelInventoryWindow.Instance!.ProbeTap(visit.Cell(name));
        await visit.NamePrice(30);
        await visit.NamePrice(40);
        // The Reedcutter goes while its question is still waiting, so the price given for it must
        // lead to a note and not to a ware.
        visit.Inventory.DeleteItemStack(visit.Carried("Reedcutter"));
        await visit.Arrange();
        await visit.NamePrice(900);

        Assert.Equal(40, Assert.Single(Draft).price);
        Assert.Equal("Reedcutter is no longer in your bag.", visit.StallNote);
    });

    [Fact]
    public void No_price_can_take_the_purse_over_its_ceiling() => OnThePage([], async visit =>
    {
        // The practice realm's own purses end far below it.
        visit.Inventory.GetCurrency(1)!.current = 1_999_999_990;
        // The amount was changed by hand, so the event has to tell the page to read it again.
        SelvaneEventSystem.DispatchEvent(EVENTS.CURRENCY_UPDATE);
        await visit.Game.Frames(2);

        // There is room for 10 more. The 20 pieces of ore would bring 20 even at a price of 1
        // each, so no price is asked for at all.
        await visit.Game.Click(visit.Cell(Ore));
        Assert.False(QelOverlay.IsAsking);
        Assert.StartsWith("No room under the 2,000,000,000 ceiling", visit.StallNote);

        await visit.PutOnCounter("Reedcutter", 900);
        // A single Reedcutter does fit, but its 900 is lowered to the 10 that the purse can still
        // take.
        Assert.Equal(10, Assert.Single(Draft).price);
    });

    [Fact]
    public void Room_and_skins_are_bought_after_a_question() => OnThePage(["give Dovoz 150", "give Vend Skin Ticket 2"], async visit =>
    {
        await visit.ClickAndAgree("iv_vd_pack");
        // The one extension used up all 150 Dovoz, so the next one is refused and the room stays
        // as it is.
        Assert.Equal(("8 OF 20 OPEN", 0), (visit.BagsText("iv_vd_roomv"), Purse(visit, 4)));
        await visit.ClickAndAgree("iv_vd_pack");
        Assert.Equal("You do not have enough Dovoz.", visit.StallNote);

        await visit.ClickInBags("iv_vd_skinb");
        await visit.Game.Seconds(0.4);
        await visit.ClickInBags("iv_vd_skin_tiger");
        // The two tickets do not reach for this skin, so its button is dead. The crane costs
        // exactly two.
        Assert.False(visit.Bags.Need("iv_vd_pop_go").Enabled);
        await visit.ClickInBags("iv_vd_skin_crane");
        await visit.ClickAndAgree("iv_vd_pop_go");
        // Buying a skin takes the tickets but does not put it on. The same button does that at the
        // second click.
        Assert.Equal((0, "classic"), (TicketsHeld(), DraftSkin));
        await visit.ClickInBags("iv_vd_pop_go");
        Assert.Equal("crane", DraftSkin);
    });

    [Fact]
    public void Each_escape_goes_one_step_back() => OnThePage([], async visit =>
    {
        await visit.ClickInBags("iv_vd_skinb");
        // The letter is also the key that opens and closes the bags, so here it must go into the
        // name and leave the window alone.
        await visit.NameStall("i");
        var steps = new List<(bool, bool, bool, bool)>();
        for (var press = 0; press < 4; press++)
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Frames(2);
            var showsSkins = visit.Bags.Need("iv_vd_pop").Classes.Has("vdp--on");
            steps.Add((Router.IsTyping, showsSkins, QelInventoryWindow.InVendMode, QelInventoryWindow.IsOpen));
        }
        // The four values are typing, the skins, the stall page and the bags. Each press turns off
        // just one of them, from the innermost outwards: first the name field is left, then the
        // skins close, then the page, and last the bags.
        Assert.Equal([(false, true, true, true), (false, false, true, true), (false, false, false, true), (false, false, false, false)], steps);
    });
}
