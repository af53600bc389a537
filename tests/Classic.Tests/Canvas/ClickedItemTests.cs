/*
 * Checks which window a clicked bag item goes to when several are open, and that the item's card
 * offers the matching button. Holding finds the slot by item name, and Buttons reads the card's
 * visible buttons as one string, so a single comparison covers both which there are and their
 * order. The other tests cover a trade that runs full, a card whose item changes or moves beneath
 * it, and windows that come forward on request but not on news.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Whose an item of the bags is that one clicks, while several windows are open.</summary>
public class ClickedItemTests
{
    /// <summary>
    /// Looked up afresh at each call, since items change places during the tests; it throws if the
    /// item is gone.
    /// </summary>
    static CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Places.First(slot => slot.CurrentItem?.name == item);

    /// <summary>
    /// Hidden buttons are left out; a card without any gives an empty string.
    /// </summary>
    static string Buttons => string.Join(' ', CanvasTooltip.Instance!.Get<ItemOption>()!.buttons!.Children
        .Where(static button => button.ActiveInTree).Select(static button => button.Name));

    [Fact]
    public void The_window_in_front_gets_it_and_the_card_says_so() => OnTheCanvas(async visit =>
    {
        var (letter, mailbox) = (Find<CanvasMailCompose>(), Find<CanvasMailBox>());
        await visit.Arrange("give Moth Dagger", "give Small Amrita 3", "give Reed Arrows 40");
        await visit.DealWith("Sisel", "Open my vault");
        var bank = Find<CanvasBank>();
        // Opening the compose page takes both calls, as it belongs to the mailbox.
        void Write()
        {
            mailbox.Show();
            mailbox.ShowCompose();
        }
        (Action Open, string Word)[] steps =
        [
            (static () => { }, "Move"), (Write, "Add"), (mailbox.ShowList, "Move"), (Write, "Add"), (Find<CanvasCharacterPanel>().Show, "Equip"),
            (Find<CanvasAuction>().Show, "Equip"), (Find<CanvasMerchantFrame>().Show, "Sell"), (() => SelvaneUIUtility.BringToFront(bank.Object), "Sell"),
            (Find<CanvasGearModification>().Show, "Upgrade"), (bank.Show, "Upgrade"), (Find<CanvasGearModification>().Hide, "Move"),
        ];
        // The steps build on one another, for what one opens stays open for the next. So bringing
        // the bank forward leaves the word at Sell, showing it later leaves Upgrade, and hiding
        // the gear window then gives Move. Reordering the list would change the words expected.
        foreach (var (open, word) in steps)
        {
            // Also while the card is open.
            open();
            // The bags are shown after the window and so lie in front themselves; they must not
            // count as the receiver.
            Find<CanvasInventory>().Show();
            await visit.Game.Frames(2);
            // A card still pinned from the round before has to change its word without a new
            // click. In the first round there is no such card, hence the condition.
            if (CanvasTooltip.Instance!.IsPinned) Assert.Equal(word, Buttons);
            // Calls the icon directly instead of using the pointer, so windows lying over the slot
            // do not matter.
            Holding("Moth Dagger").CanvasActivatable!.Clicked();
            await visit.Game.Frames(2);
            Assert.Equal(word, Buttons);
        }
        CanvasTooltip.Instance!.Hide();

        // Ammunition is loaded past the bank, which has a button of its own for it.
        Holding("Reed Arrows").CanvasActivatable!.Clicked();
        await visit.Game.Frames(2);
        Assert.Equal("Split Use Move", Buttons);
        await visit.Game.Click(Named("Use"));
        await visit.Answered();
        // Loading leaves the count at 40: the arrows are named as ammunition and are still
        // carried.
        Assert.Equal((40, "Reed Arrows"), (visit.CountOf("Reed Arrows"), visit.Inventory.equippedAmmo?.name));

        Write();
        Find<CanvasInventory>().Show();
        await visit.Painted();
        // The second double click is on an icon that has gone grey.
        for (var time = 0; time < 2; time++)
        {
            // Two clicks without a pause make a double click, which attaches the item at once. The
            // second round must not attach it again, so the letter below holds one Small Amrita
            // entry and an empty third place.
            await visit.Game.Click(Holding("Small Amrita"));
            await visit.Game.Click(Holding("Small Amrita"));
            await visit.Answered();
        }
        await visit.Game.Click(Holding("Moth Dagger"));
        // Gives the single click time to bring up its card instead of becoming half of a double
        // click.
        await visit.Game.Seconds(0.4);
        await visit.Game.Click(Named("Add"));
        await visit.Answered();
        Assert.Equal(["Small Amrita", "Moth Dagger", null], letter.attachmentSlots.Take(3).Select(static slot => slot.Item?.name));
        // Attached things stay in the bags as long as the letter is not sent.
        Assert.Equal((3, 1), (visit.CountOf("Small Amrita"), visit.CountOf("Moth Dagger")));
    });

    [Fact]
    public void A_trade_takes_clicked_things_while_there_is_room() => OnTheCanvas(async visit =>
    {
        await visit.Arrange([.. Enumerable.Repeat("give Moth Dagger", 7)]);
        await visit.TradeWithAna();
        var places = Find<CanvasTradeWindow>().myOfferEntries;
        // Listening starts before the clicks, so that the refusal is caught.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        // Seven daggers meet six places. Each round takes the first one whose icon is not yet
        // linked to an offer; the seventh finds no room and brings the single error.
        for (var i = 0; i < 7; i++)
            Find<CanvasInventory>().Places.First(static slot => slot is { CurrentItem.name: "Moth Dagger", CanvasActivatable.Link: null }).Activate();
        await visit.Game.Frames(2);
        Assert.Equal((6, 1), (places.Count(static place => place.Item is not null), visit.Told(EVENTS.ERROR_MESSAGE).Length));
    });

    [Fact]
    public void A_card_stays_while_its_item_does_and_acts_on_nothing_else() => OnTheCanvas(async visit =>
    {
        var (card, panel) = (CanvasTooltip.Instance!, CanvasTooltip.Instance!.Get<ItemOption>()!);
        await visit.Arrange("level 20", "give Moth Dagger", "give Small Amrita 3");
        Find<CanvasInventory>().Show();
        await visit.Painted();
        await visit.Game.Click(Holding("Small Amrita"));
        await visit.Game.Seconds(0.4);
        // The stack under the pinned card grows from 3 to 5, which must not close the card.
        await visit.Try("give Small Amrita 2");
        await visit.Game.Frames(2);
        // Whatever the pointer crosses on its way to the buttons can wait.
        Visit.Piece("Lampwort").ShowTooltip(Holding("Moth Dagger").Object);
        Assert.Equal((true, "Split Use"), (card.IsPinned, Buttons));

        // They change places.
        var place = Holding("Moth Dagger");
        // All 5 go to the dagger's place and the dagger comes back in exchange, so the card's old
        // place now holds another item.
        visit.Inventory.PlaceItemInBag(place.bagNum, place.slotNum, Holding("Small Amrita").CurrentItem!, 5, swap: true);
        await visit.Answered();
        // The button is pressed on the outdated card. It must close without using the potion or
        // putting on the dagger, hence 5 and 1 below.
        panel.Equip();
        await visit.Game.Frames(2);
        Assert.Equal((false, 5, 1), (card.IsVisible, visit.CountOf("Small Amrita"), visit.CountOf("Moth Dagger")));

        // The card of another thing has no buttons of the last, whatever opens behind it.
        await visit.Game.Click(Holding("Small Amrita"));
        await visit.Game.Seconds(0.4);
        card.Hide();
        Visit.Piece("Lampwort").ShowTooltip(Holding("Moth Dagger").Object);
        // A merchant normally adds Sell to a card, but this one merely shows a Lampwort and is not
        // pinned, so it has to stay without buttons.
        Find<CanvasMerchantFrame>().Show();
        await visit.Game.Frames(2);
        Assert.Equal((true, false, ""), (card.IsVisible, card.IsPinned, Buttons));
    });

    [Fact]
    public void A_window_comes_forward_when_it_is_asked_for_again_and_not_by_news() => OnTheCanvas(async visit =>
    {
        var (other, stall, loot) = (Find<CanvasGuildPanel>(), Find<CanvasShopWindow>(), Find<CanvasLootList>().Get<CanvasListWindow>()!);
        // A lower index among the windows means further back. The window must also be open, or a
        // closed one could pass as lying behind.
        bool LiesBehind(CanvasWindowBase window) => window.IsOpen && window.Object.Index < other.Object.Index;
        await visit.SearchCorpse(() => loot.IsOpen);
        SelvaneUIUtility.BringToFront(other.Object);
        // Plain news about the loot, with no request by the player: the window has to stay where
        // it is.
        SelvaneEventSystem.DispatchEvent(EVENTS.LOOT_UPDATE, "");
        await visit.Game.Frames(2);
        Assert.True(LiesBehind(loot));
        // Searching the same corpse again is a request, so the open window has to come forward
        // once the answer arrives.
        Inventory.Search(visit.Inventory.lootTarget!.data);
        await visit.Game.Until(() => loot.IsOpen && !LiesBehind(loot));
        loot.Hide();

        await visit.Arrange("give Verida 90000");
        await visit.LookAtAnasStall();
        SelvaneUIUtility.BringToFront(other.Object);
        var ware = new StallWare(SelvanePlayerShop.Instance!.PlayerShopSellItems[0]);
        // Buying one piece changes the stall's goods and so refreshes its window, which again must
        // not bring it forward. The money given above pays for it.
        ware.Trade(1);
        await visit.Painted();
        Assert.True(LiesBehind(stall));
        // Looking at the stall anew is the request that does.
        SelvanePlayerShop.Look(visit.AnasStall!.SceneObject!.Get<SelvaneNode>()!);
        await visit.Game.Until(() => stall.IsOpen && !LiesBehind(stall));
    });
}
