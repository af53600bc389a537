/*
 * Plays a player who deals with a merchant and a smith through the document windows, and checks
 * the purse, the bags and the requests that were sent. Each test passes its body to
 * InTheDocuments, in most cases with commands for the level, money and things it starts from.
 * DealInDocuments reaches the window by a talk, then clicks, drags and keys work it as a hand
 * would. The steps within a test build on each other: counts, grey icons and open windows left by
 * one step are the starting point of the next, so their order matters.
 */
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>Merchant and smith of the framework's documents, reached by a talk and worked by the pointer.</summary>
public class BargainTests
{
    [Fact]
    public void Wares_are_bought_by_click_by_count_and_by_drag_and_things_are_sold() => InTheDocuments(async visit =>
    {
        // The list of purchase requests is kept from before the first click, so its length later
        // tells how often the server was asked, even where the bags and the purse show no change.
        await visit.DealInDocuments("Barro", "Show me");
        var merchant = Find<UISelvaneMerchantPanel>();
        var asked = visit.Overhear(request => request == "/purchaseItem");
        var ware = NpcInteraction.Instance!.MerchantItems[0];
        var before = visit.Purse();
        var name = new MerchantWare(ware).Name;
        Assert.True(merchant.IsVisible && Find<UISelvaneInventory>().IsVisible);

        await Click(visit, merchant.Entries[0].Need("item-name"));
        await Click(visit, Shown("button-yes"));
        // One click on the name and one yes buy a single piece: the count goes from 0 to 1 and the
        // purse loses the cost once.
        Assert.Equal((1, before - ware.cost), (visit.CountOf(name), visit.Purse()));

        // Alt is held while the slot is activated, which opens the count panel instead of the
        // plain question. The key is fed as down and up by hand because it must stay held across
        // several steps.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftAlt, Modifiers = Modifiers.Alt });
        await visit.Game.Frames(2);
        merchant.Entries[0].itemSlot.Activate();
        Assert.True(merchant.uiDocument!.Root!.Need("count-panel").Displayed);
        // Escape closes the innermost thing first: the count panel goes and the merchant stays.
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (merchant.uiDocument!.Root!.Need("count-panel").Displayed, merchant.IsVisible));
        merchant.Entries[0].itemSlot.Activate();
        Input.Feed(new(InputKind.KeyUp) { Key = Key.LeftAlt });
        await visit.Game.Frames(2);
        // Nothing, a negative number, a fraction and thirty nines, too many for an integer type,
        // must each be refused without a request.
        foreach (var typed in (string[])["", "-3", "1.5", new('9', 30)])
        {
            ((UITextField)Shown("item-count")).Value = typed;
            await Click(visit, Shown("purchase-button"));
        }
        // The one request is still that of the first purchase, so none of the four bad counts got
        // through.
        Assert.Single(asked);
        ((UITextField)Shown("item-count")).Value = "6";
        // Plus raises the typed 6 to 7, and seven together with the one already bought make the 8
        // expected below, paid at eight times the cost.
        await Click(visit, Shown("plus-button"));
        // Whoever is impatient is not asked about the ware behind.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Shown("purchase-button")));
        await visit.Painted();
        Assert.Equal((8, before - 8 * ware.cost, false), (visit.CountOf(name), visit.Purse(), DocumentUi.Panel.Root.Need("button-yes").IsShown));

        // Any place of the bags takes a ware, and nothing else does.
        await visit.Game.Drag(merchant.Entries[1].itemSlot, Find<UISelvaneInventory>().BagSlots[2]);
        await visit.Game.Drag(merchant.Entries[1].itemSlot, Find<UISelvaneActionBar>().Slots[7]);
        await visit.Painted();
        // Two requests are the single purchase and the one for seven pieces. Neither drag has
        // added a request by now, and the action bar slot has stayed empty.
        Assert.Equal((2, null), (asked.Count, Find<UISelvaneActionBar>().Slots[7].action?.actionObject));
        // Dropping on a bag place that already holds something buys as well; after the yes the
        // third request is there.
        await visit.Game.Drag(merchant.Entries[1].itemSlot, Holding(name));
        await visit.Game.Frames(3);
        await Click(visit, Shown("button-yes"));
        Assert.Equal(3, asked.Count);

        // The purse is read anew because the purchases have emptied it in part. The sale is
        // checked for a gain, not for an exact price.
        var purse = visit.Purse();
        await Click(visit, Holding("Moth Dagger"));
        await Click(visit, Shown("sell-button"));
        await Click(visit, Shown("button-yes"));
        Assert.True(visit.CountOf("Moth Dagger") == 0 && visit.Purse() > purse);
    }, "give Verida 100000", "give Moth Dagger");

    [Fact]
    public void A_merchant_marks_the_scrolls_whose_lesson_was_learnt() => InTheDocuments(async visit =>
    {
        await visit.Game.Press(Key.I);
        await visit.Painted();
        await Click(visit, Holding("TeachAbility Ember"));
        await Click(visit, Shown("use-button"));
        // Using the scroll consumes it and teaches the ability. If it was not learnt, the lookup
        // gives null and the comparison fails instead of throwing.
        Assert.Equal((0, "Ember"), (visit.CountOf("TeachAbility Ember"), Abilities.Instance!.GetPlayerAbility(220552)?.name));
        await visit.Game.Press(Key.I);

        await visit.DealInDocuments("Barro", "Show me");
        await Click(visit, Shown("next-button"));
        await Click(visit, Shown("next-button"));
        // Two steps forward lead to the third page of wares, where exactly one entry may bear the
        // mark. Comparing the whole list also catches a mark on a scroll that was not learnt.
        var marked = Find<UISelvaneMerchantPanel>().Entries.Where(static entry => entry.Need("thught").IsShown);
        Assert.Equal(["Scroll of Ember"], marked.Select(static entry => entry.Need<Label>("item-name").Text));
    }, "give TeachAbility Ember");

    [Fact]
    public void The_bags_stay_as_long_as_a_window_needs_them() => InTheDocuments(async visit =>
    {
        var bags = Find<UISelvaneInventory>();
        var bench = Find<UISelvaneGearModification>();
        await visit.DealInDocuments("Barro", "Show me");
        await Click(visit, Shown("toolbar-gearmodification"));
        // Only the end of the talk closes the merchant.
        var merchant = Find<UISelvaneMerchantPanel>();
        Assert.Equal((true, true, true), (merchant.IsVisible, bench.IsVisible, bags.IsVisible));
        // The bags are shared by both windows. Hiding the bench leaves the merchant in need of
        // them, and hiding the merchant as well lets them go.
        bench.Hide();
        Assert.True(bags.IsVisible);
        merchant.Hide();
        Assert.False(bags.IsVisible);
    });

    [Fact]
    public void A_smith_mends_what_is_laid_down_and_then_the_rest_and_no_item_stays_grey() => InTheDocuments(async visit =>
    {
        string[] gear = ["Helm of the Lamplit Watch", "Reedcutter", "Moth Dagger"];
        foreach (var name in gear) await visit.WearDown(name, 40);
        // Counts afresh at every call, so each assertion sees the state after the latest repair.
        int Damaged() => visit.Inventory.CarriedItems.Count(Mending.IsWorn);
        Assert.Equal(3, Damaged());

        await visit.DealInDocuments("Barro", "Mend");
        var smith = Find<UISelvaneRepairWindow>();
        var bags = Find<UISelvaneInventory>();
        await visit.Painted();
        // Lampwort does not wear down, so the slot must refuse it and stay null, while the helm
        // goes into the slot it is dropped on.
        await visit.Game.Drag(Holding("Lampwort"), smith.Slots[2]);
        await visit.Game.Drag(Holding(gear[0]), smith.Slots[1]);
        // Laid down by the card instead of a drag, the second piece takes the first free slot, 0.
        // Two pieces in the window make two grey icons.
        await Click(visit, Holding(gear[1]));
        await Click(visit, Shown("repair-section").Need("repair-button"));
        Assert.Equal((2, gear[1], gear[0], null), (GreyIcons, smith.Slots[0].item?.name, smith.Slots[1].item?.name, smith.Slots[2].item));

        // What lies in the window stays grey wherever it is moved to, and goes from slot to slot.
        Inventory.Instance!.PlaceItemInBag(0, 14, visit.Carried(gear[0]), 1);
        await visit.Painted();
        Assert.NotNull(bags.Slots[14].UIActivatable!.Link);
        await visit.Game.Drag(smith.Slots[1], smith.Slots[4]);
        Assert.Equal((null, gear[0], 2), (smith.Slots[1].item, smith.Slots[4].item?.name, GreyIcons));

        // Two of three pieces lie in the window, so one damaged piece remains. Their icons lose
        // the grey and the window stays open for more.
        smith.Repair();
        await visit.Game.Seconds(0.3);
        await Click(visit, Shown("button-yes"));
        Assert.Equal((1, 0, true), (Damaged(), GreyIcons, smith.IsVisible));

        // The last piece is laid down before everything is repaired at once, so that its grey icon
        // has to be cleared by that way too.
        await Click(visit, Holding(gear[2]));
        await Click(visit, Shown("repair-section").Need("repair-button"));
        Assert.Equal(1, GreyIcons);
        await Click(visit, smith.uiDocument!.Root!.Need("repair-all-button"));
        await Click(visit, Shown("button-yes"));
        Assert.Equal(0, Damaged());
        // He asks no price for nothing.
        await Click(visit, smith.uiDocument.Root.Need("repair-all-button"));
        Assert.DoesNotContain(DocumentUi.Panel.Root.Descendants, static element => element is { Name: "button-yes", IsShown: true });
        await visit.Game.Click(smith.uiDocument!.Root!.Need("Window-close-button"));
        // The bags had come with it, and go with it.
        Assert.Equal((false, false, 0), (smith.IsVisible, bags.IsVisible, GreyIcons));
        // With the smith gone, the card of the same dagger must offer to equip it again.
        await visit.Game.Press(Key.I);
        await visit.Painted();
        await visit.Game.Click(Holding(gear[2]));
        await visit.Game.Seconds(0.4);
        Assert.True(Shown("equip-button").IsShown);
    }, "level 60", "give Verida 100000", "give Reedcutter", "give Moth Dagger", "give Helm of the Lamplit Watch", "give Lampwort 2");
}
