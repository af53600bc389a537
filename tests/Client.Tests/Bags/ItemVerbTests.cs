/*
 * Checks what the cards of the bags offer and what follows when a verb is chosen, from the note
 * and labels in the window to the counts in the inventory and on the realm. The tests run through
 * With, which sets the level, gives the items and opens the bags before the body starts. Choose
 * picks a verb from a card, DoubleClick takes the item's default action, and Agree or Decline
 * answers the question some verbs ask first. Painted or Answered stands between an action and a
 * check that needs the realm's reply or a redrawn grid.
 */
using Qel;

namespace Tests.Bags;

public class ItemVerbTests
{
    /// <summary>
    /// Level 20 is put in front of the test's own short cuts, so the items arrive for a character
    /// who already has that level.
    /// </summary>
    static void With(string[] shortCuts, Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange(["level 20", .. shortCuts]);
        await visit.OpenBags();
        await body(visit);
    });

    /// <summary>
    /// Adds up all stacks of the name, so a split leaves the count as it was.
    /// </summary>
    static int Count(Visit visit, string name) => visit.Inventory.CarriedItems.Where(item => item.name == name).Sum(item => item.count);

    /// <summary>
    /// Barro is summoned before trading begins, and Painted then waits until the grid shows the
    /// verbs and prices of a trade.
    /// </summary>
    static async Task Trade(Visit visit)
    {
        await visit.Summon("Barro", new(2, 0, 2));
        Visit.TradeFromTheBags();
        await visit.Painted();
    }

    [Fact]
    public void Each_kind_of_item_offers_its_own_verbs_and_selling_comes_first_at_a_merchant() =>
        With(["give Small Amrita 3", "give Reed Arrows", "give Reed Pouch", "give Karma Orb", "give VIP Pass", "give Lampwort"], async visit =>
        {
            async Task Expect(string item, string verbs)
            {
                // Compares one joined string, so the order of the verbs is checked as well as the
                // choice of them.
                await visit.OpenCard(visit.Cell(item));
                Assert.Equal(verbs, string.Join(',', Visit.Verbs));
            }
            await Expect("Small Amrita", "USE,HP SLOT,SPLIT,LINK,DROP");
            await Expect("Reed Arrows", "LOAD,LINK,DROP");
            await Expect("Reed Pouch", "EQUIP BAG,LINK,DROP");
            await Expect("Karma Orb", "SWITCH ON,ORB SLOT,LINK,DROP");
            await Expect("VIP Pass", "USE PASS,LINK,DROP");
            await Expect("Lampwort", "LINK,DROP");
            // Once Small Amrita sits in the HP slot, the same place on its card must offer to
            // clear it.
            await visit.Choose(visit.Cell("Small Amrita"), "HP SLOT");
            await Expect("Small Amrita", "USE,CLEAR HP SLOT,SPLIT,LINK,DROP");
            // Closes the card, so that the next one is built afresh under trade.
            await visit.Game.Press(Key.Escape);

            await Trade(visit);
            // At a merchant the sell entry leads and the HP slot verb drops out. An item without a
            // price still gets a first entry, which says so.
            await Expect("Small Amrita", "SELL 1,USE,SPLIT,LINK,DROP");
            await Expect("VIP Pass", "NOT FOR SALE,USE PASS,LINK,DROP");
        });

    [Fact]
    public void Gear_is_put_on_and_off_and_the_numbers_follow() => With(["give Nightwarden", "give Reedcutter"], async visit =>
    {
        // Attack with empty hands is read rather than written down, because the last check wants
        // exactly this value back.
        var bare = visit.BagsText("iv_hst_atk");
        // Reedcutter is worn first, so that Nightwarden's card has worn gear to be shown beside.
        await visit.DoubleClick(visit.Cell("Reedcutter"));
        await visit.OpenCard(visit.Cell("Nightwarden"));
        var frame = visit.Bags.Need("iv_frame");
        float Left(Element card) => card.Panel!.ToScreen(card.PanelArea.Position).X;
        var edge = frame.Panel!.ToScreen(new(frame.PanelArea.Right, 0)).X;
        // Cards and window are compared in screen coordinates. A card that isn't displayed passes;
        // one that is must begin to the right of the window's frame.
        Assert.All([Visit.Card, Visit.WornCard], card => Assert.True(!card.Displayed || Left(card) > edge));

        await visit.Choose(visit.Cell("Nightwarden"), "EQUIP");
        // Nightwarden has taken the place of Reedcutter, so these are its numbers alone and not a
        // sum of both.
        Assert.Equal(("88", "402"), (visit.BagsText("iv_hst_atk"), visit.BagsText("iv_hst_gs")));
        await visit.Choose(visit.Socket("Main Hand"), "UNEQUIP");
        // With nothing worn, attack returns to the bare value and the gear score shows a dash
        // instead of 0.
        Assert.Equal((bare, "–"), (visit.BagsText("iv_hst_atk"), visit.BagsText("iv_hst_gs")));
    });

    /// <summary>No window here would show it on the beast.</summary>
    [Fact]
    public void What_a_beast_wears_stays_in_the_bags_also_while_one_is_out() => With(["give Bell Collar", "summon"], async visit =>
    {
        await visit.OpenCard(visit.Cell("Bell Collar"));
        Assert.Equal("LINK,DROP", string.Join(',', Visit.Verbs));
        await visit.Game.Press(Key.Escape);
        // The card offers no EQUIP, but a double click is a second way in. It must leave the
        // collar in the bags and say why.
        await visit.DoubleClick(visit.Cell("Bell Collar"));
        await visit.Painted();
        Assert.Equal((1, "A called beast wears this, not you."), (Count(visit, "Bell Collar"), visit.BagsText("iv_note")));
    });

    [Fact]
    public void A_bag_is_seated_and_taken_out_again() => With(["give Reed Pouch"], async visit =>
    {
        await visit.Choose(visit.Cell("Reed Pouch"), "EQUIP BAG");
        // Seating the pouch takes it out of the grid, so 0 are carried, and its 8 cells raise the
        // room from 30 to 38. Taking it out reverses both.
        Assert.Equal("0 / 38", visit.BagsText("iv_count"));
        await visit.Choose(visit.Bags.Need("iv_bag_1"), "UNEQUIP BAG");
        Assert.Equal("1 / 30", visit.BagsText("iv_count"));
    });

    [Fact]
    public void Arrows_are_loaded_once_and_unloaded_from_their_socket() => With(["give Heron's Bow", "give Reed Arrows 50"], async visit =>
    {
        // The bow goes on first, because arrows are refused while nothing in hand fires them.
        await visit.DoubleClick(visit.Cell("Heron's Bow"));
        await visit.DoubleClick(visit.Cell("Reed Arrows"));
        Assert.Equal("Reed Arrows loaded. Your bow draws from these.", visit.BagsText("iv_note"));
        // A second double click must not toggle the arrows off. It points to the Ammo socket,
        // where unloading is done.
        await visit.DoubleClick(visit.Cell("Reed Arrows"));
        Assert.Equal("Already loaded. Tap the Ammo socket to unload.", visit.BagsText("iv_note"));
        await visit.Choose(visit.Socket("Ammo"), "UNLOAD");
        Assert.Null(visit.Inventory.equippedAmmo);
    });

    [Fact]
    public void A_stack_is_split_and_is_thrown_away_only_as_it_was_asked_about() => With(["give Lampwort 7"], async visit =>
    {
        await visit.Choose(visit.Cell("Lampwort"), "DROP");
        // The question was asked about a stack of 7, and 2 more arrive before the answer. The
        // realm refuses, so all 9 stay rather than a number the player never agreed to.
        await visit.Arrange("give Lampwort 2");
        await visit.Agree();
        Assert.Equal((9, "DROP refused (InvalidSource)."), (Count(visit, "Lampwort"), visit.BagsText("iv_note")));

        await visit.Choose(visit.Cell("Lampwort"), "SPLIT");
        // Agrees to the amount the dialog suggests, which parts 9 into 5 and 4.
        await visit.Agree();
        await visit.Painted();
        Assert.Equal([5, 4], visit.Inventory.CarriedItems.Select(item => item.count));

        await visit.Choose(visit.Cell("Lampwort"), "DROP");
        await visit.Decline();
        // With items on the ground switched off, the card says DELETE where it said DROP.
        visit.Inventory.itemsOnGround = false;
        await visit.Choose(visit.Cell("Lampwort"), "DELETE");
        await visit.Agree();
        await visit.Painted();
        // One stack of 5 is gone and the 4 remain. A delete that went by name would have left 0.
        Assert.Equal(4, Count(visit, "Lampwort"));
    });

    [Fact]
    public void A_pass_is_spent_after_a_question() => With(["give VIP Pass"], async visit =>
    {
        await visit.DoubleClick(visit.Cell("VIP Pass"));
        // The double click has merely raised the question, so the pass must still be there.
        Assert.Equal(1, Count(visit, "VIP Pass"));
        await visit.Agree();
        await visit.Painted();
        // Asks the realm itself, since a pass that vanishes from the bags proves nothing about the
        // rank it gave.
        visit.InRealm(world => Assert.Equal(1, world.Get<Realm.Patronage>().TierOf(visit.Guest)));
        Assert.DoesNotContain(visit.NamesInTheGrid, name => name.Contains("VIP Pass"));
    });

    [Fact]
    public void A_licence_is_redeemed_after_a_question() => With(["give Old Stall Licence 2"], async visit =>
    {
        await visit.Choose(visit.Cell("Old Stall Licence"), "REDEEM");
        await visit.Agree();
        await visit.Painted();
        Assert.Equal("The stall office paid 5,000 Verida for the licence.", visit.BagsText("iv_note"));
        // Of two licences one is redeemed, and the 5,000 paid is the whole of the coin shown.
        Assert.Equal((1, "5,000"), (Count(visit, "Old Stall Licence"), visit.BagsText("iv_coin")));
    });

    [Fact]
    public void An_item_is_linked_into_the_chat() => With(["give Nightwarden"], async visit =>
    {
        await visit.Choose(visit.Cell("Nightwarden"), "LINK");
        // The words are added to the link that already stands in the chat box, so a single line
        // must come back with the item's name and this ending.
        await visit.Say(" for sale");
        await visit.Game.Until(() => visit.ChatLines.Any(line => line.Contains("Nightwarden") && line.EndsWith(" for sale")));
    });

    [Fact]
    public void What_is_not_loaded_is_told_with_its_reason() => With(["give Heron's Bow", "give Reed Arrows", "give Iron Bolts"], async visit =>
    {
        // With no weapon in hand the first reason applies. Once the bow is worn, the bolts get the
        // second one, so the bow must not be put on earlier.
        await visit.DoubleClick(visit.Cell("Reed Arrows"));
        Assert.Equal("Nothing you wield fires these. Equip a bow first, then load.", visit.BagsText("iv_note"));
        await visit.DoubleClick(visit.Cell("Heron's Bow"));
        await visit.DoubleClick(visit.Cell("Iron Bolts"));
        Assert.Equal("Your weapon takes a different ammunition.", visit.BagsText("iv_note"));

        // The realm takes them for loaded, so the request unloads them.
        var arrows = visit.Carried("Reed Arrows").templateId;
        var guest = visit.Guest;
        // Changes the loadout on the realm alone, so that client and realm disagree about what is
        // loaded.
        visit.InRealm(_ => guest.State<Realm.Loadout>().Ammo = arrows);
        await visit.DoubleClick(visit.Cell("Reed Arrows"));
        await visit.Game.Until(() => visit.BagsText("iv_note") == "Not loaded. The weapon in your hand must take this ammunition.");
    });

    [Fact]
    public void The_sell_bar_follows_the_marked_item_and_lets_go_when_another_takes_its_cell() => With(["give Ember Garnet 3"], async visit =>
    {
        await Trade(visit);
        await visit.OpenCard(visit.Cell("Ember Garnet"));
        await visit.ClickInBags("iv_sell");
        // One garnet of three is sold for 225, and the bar stays on the two that are left.
        Assert.Equal(("Ember Garnet  ×2", "225"), (visit.BagsText("iv_sellwhat"), visit.BagsText("iv_coin")));

        await visit.OpenCard(visit.Cell("Ember Garnet"));
        // One deal takes the last two garnets and gives Nightwarden, which lands in the freed
        // cell. The bar must let go instead of offering the newcomer, and the garnet's open card
        // must close.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Ember Garnet", 2).Give(visit.Guest, "Nightwarden").Close());
        await visit.Painted();
        Assert.Equal("Tap an item to sell it.", visit.BagsText("iv_sellwhat"));
        Assert.False(visit.Bags.Need("iv_sell").Enabled || QelTooltip.Visible);
    });

    /// <summary>A second one would only begin the thirty days anew.</summary>
    [Fact]
    public void However_often_a_boon_is_clicked_one_is_used() => With(["give Tikoy Power Pack 6"], async visit =>
    {
        // The place is worked out once and kept, so the clicks land on the same spot however the
        // grid is redrawn.
        var place = Visitor.PlaceOf(visit.Cell("Tikoy Power Pack"));
        await visit.Game.Point(InputKind.PointerMove, place);
        await visit.Game.Seconds(0.5);
        for (var click = 0; click < 6; click++)
        {
            await visit.Game.Point(InputKind.PointerDown, place);
            await visit.Game.Point(InputKind.PointerUp, place);
            // The clicks come 0.1 seconds apart without waiting for an answer, so several can fall
            // before the realm has replied to the first.
            await visit.Game.Seconds(0.1);
        }
        await visit.Answered();
        Assert.Equal(5, visit.CountOf("Tikoy Power Pack"));
    });
}
