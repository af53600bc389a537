/*
 * Checks which window receives an item clicked in the bags when several could take it, and that
 * the card's buttons agree. The window in front decides, and when it closes or stops taking
 * things, the one behind it comes into its right. Buttons and AddButton read what the card shows,
 * and the tests compare that with the windows, slots and counts. The steps are cumulative, as
 * windows opened earlier stay open and form the order that later steps depend on.
 */
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>Whose an item of the bags is that one clicks, while several windows are open.</summary>
public class ClickedItemTests
{
    /// <summary>
    /// Lists the shown sections of the card by name without the ending, parted by spaces: a shown
    /// "move-section" gives "move". Hidden sections are left out, so a single word means a single
    /// offer.
    /// </summary>
    static string Buttons => string.Join(' ', DocumentUi.Panel.Root.Find("MainTooltip")!.Descendants
        .Where(static part => part.Name.EndsWith("-section", StringComparison.Ordinal) && part.IsShown).Select(static part => part.Name[..^"-section".Length]));

    [Fact]
    public void The_window_in_front_gets_it_and_the_card_says_so() => InTheDocuments(async visit =>
    {
        var mailbox = Find<UISelvaneMailBox>();
        await visit.DealInDocuments("Sisel", "Open my vault");
        var bank = Find<UISelvaneBank>();
        // Showing the mailbox is not enough, for its list takes no items; the letter has to be
        // open for "add" to be offered.
        void Write()
        {
            mailbox.Show();
            mailbox.ShowCompose();
        }
        (Action Open, string Word)[] steps =
        [
            (static () => { }, "move"), (Write, "add"), (mailbox.ShowList, "move"), (Write, "add"),
            (Find<UISelvaneCharacterProfileManager>().Show, "equip"), (Find<UISelvaneAuction>().Show, "equip"),
            // The letter is still being written.
            (Find<UISelvaneMerchantPanel>().Show, "sell"), (mailbox.Show, "add"), (mailbox.ShowList, "sell"),
            (Find<UISelvaneGearModification>().Show, "upgrade"), (bank.Show, "upgrade"), (Find<UISelvaneGearModification>().Hide, "move"),
        ];
        // Each step works on the windows left by those before. Back on its list, the mailbox
        // yields to the merchant behind it, "sell". Showing the bank again leaves "upgrade" in
        // force, but when the gear window hides, the bank and not the merchant is next: "move".
        foreach (var (open, word) in steps)
        {
            // Also while the card is open.
            open();
            await visit.Game.Frames(2);
            // A card left open from the previous round must have changed its word by itself; the
            // first round has none yet.
            if (UISelvaneTooltip.Instance!.IsVisible) Assert.Equal(word, Buttons);
            // The card is then opened anew, since a fresh card and one already open could come to
            // different answers.
            var dagger = Holding("Moth Dagger").UIActivatable!;
            dagger.ShowTooltip(null);
            UISelvaneTooltip.Instance.uISelvaneActivatable = dagger;
            UISelvaneTooltip.Instance.ActivatePanel(dagger.state, dagger.item);
            await visit.Game.Seconds(0.3);
            Assert.Equal(word, Buttons);
        }
    }, "give Moth Dagger");

    /// <summary>
    /// Reads the whole caption, so that a wrong number and a number that ought to be missing both
    /// show.
    /// </summary>
    static string AddButton => DocumentUi.Panel.Root.Find("add-button")!.Find<Label>("text")!.Text;

    [Fact]
    public void The_button_says_how_many_a_letter_gets() => InTheDocuments(async visit =>
    {
        var mailbox = Find<UISelvaneMailBox>();
        mailbox.Show();
        mailbox.ShowCompose();
        // A stack of five names its number; a single thing has the bare word, without "× 1".
        foreach (var (item, word) in ((string, string)[])[("Small Panaka", "Add × 5"), ("Moth Dagger", "Add")])
        {
            await Click(visit, Holding(item));
            Assert.Equal(word, AddButton);
        }
    }, "give Moth Dagger", "give Small Panaka 5");

    [Fact]
    public void The_button_goes_on_telling_the_truth_while_the_stack_changes_and_names_no_number_for_a_wish() => InTheDocuments(async visit =>
    {
        var stall = Find<UISelvaneCreateShop>();
        // The permit is what opens the stall, and the realm has to answer before the window can be
        // waited for.
        visit.Carried("Stall Permit").Activate();
        await visit.Game.Until(() => stall.IsVisible);
        await visit.Painted();
        await Click(visit, Holding("Lampwort"));
        Assert.Equal("Add × 5", AddButton);
        // Dividing takes one off, 5 to 4, and the three given afterwards join the stack, 4 + 3 =
        // 7. The card stays open throughout and has to follow each change.
        await Click(visit, Shown("divide-button"));
        await visit.Answered();
        Assert.Equal("Add × 4", AddButton);
        await visit.Try("give Lampwort 3");
        await visit.Game.Frames(2);
        Assert.Equal("Add × 7", AddButton);
        // An empty place of the stall stands for something wished for, so there is no stack whose
        // size the button could name.
        await Click(visit, stall.uiDocument!.Root!.Need("Item 1"));
        Assert.Equal((true, "Add"), (UISelvaneTooltip.Instance!.IsVisible, AddButton));
    }, "give Stall Permit", "give Lampwort 5");

    [Fact]
    public void A_double_click_uses_an_item_or_lays_it_into_the_letter() => InTheDocuments(async visit =>
    {
        await visit.Game.Press(Key.I);
        await visit.Painted();
        // Also while its card is open.
        await Click(visit, Holding("Moth Dagger"));
        await DoubleClick("Moth Dagger");
        // With no window open that takes items, the double click puts the dagger on.
        Assert.Contains(visit.Inventory.equippedItems.Values, static worn => worn.name == "Moth Dagger");

        var mailbox = Find<UISelvaneMailBox>();
        mailbox.Show();
        mailbox.ShowCompose();
        await visit.Painted();
        // The second one is on an icon that has gone grey.
        await DoubleClick("Small Amrita");
        await DoubleClick("Small Amrita");
        // Three pieces are still counted, so none was used up, and the second double click has not
        // filled a second slot of the letter.
        Assert.Equal((3, "Small Amrita", null), (visit.CountOf("Small Amrita"), mailbox.mailCompose.Slots[0].item?.name, mailbox.mailCompose.Slots[1].item));

        // The item is looked up again for the second click, as the first may have changed what
        // lies there. The wait afterwards keeps one double click from running into the next.
        async Task DoubleClick(string item)
        {
            await visit.Game.Click(Holding(item));
            await visit.Game.Click(Holding(item));
            await visit.Game.Seconds(0.4);
            await visit.Answered();
        }
    }, "level 20", "give Moth Dagger", "give Small Amrita 3");

    [Fact]
    public void The_window_that_was_pressed_takes_it_and_closes_first() => InTheDocuments(async visit =>
    {
        await visit.DealInDocuments("Sisel", "Open my vault");
        var (bank, mailbox) = (Find<UISelvaneBank>(), Find<UISelvaneMailBox>());
        mailbox.Show();
        mailbox.ShowCompose();
        await visit.Painted();
        mailbox.SetPosition(300, 500);
        await visit.Painted();
        // The mailbox was opened last and would get the item; pressing the bank's title puts the
        // bank in front.
        await Click(visit, bank.uiDocument!.Root!.Need("Window-title"));
        // Two clicks without a pause make the double click. The dagger must land in the bank, and
        // the letter must stay empty.
        await visit.Game.Click(Holding("Moth Dagger"));
        await visit.Game.Click(Holding("Moth Dagger"));
        await visit.Answered();
        Assert.Contains(bank.Slots, static slot => slot.item?.name == "Moth Dagger");
        Assert.Null(mailbox.mailCompose.Slots[0].item);

        await Click(visit, bank.uiDocument!.Root!.Need("Window-title"));
        // Escape closes the window in front, the bank, and leaves the mailbox open.
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (bank.IsVisible, mailbox.IsVisible));
    }, "give Moth Dagger");

    [Fact]
    public void A_card_stays_while_its_item_does_and_acts_on_nothing_else() => InTheDocuments(async visit =>
    {
        var card = UISelvaneTooltip.Instance!;
        await visit.Game.Press(Key.I);
        await visit.Painted();
        await Click(visit, Holding("Small Amrita"));
        // The stack grows from 3 to 5 under the open card, which must stay open with the same
        // offers.
        await visit.Try("give Small Amrita 2");
        await visit.Game.Frames(2);
        // The words are sorted in descending order, so the check does not hang on the order of the
        // sections in the card.
        Assert.Equal((true, "use divide"), (card.IsVisible, string.Join(' ', Buttons.Split(' ').Order().Reverse())));

        // They change places.
        var place = Holding("Moth Dagger");
        visit.Inventory.PlaceItemInBag(place.bagNum, place.slotNum, Holding("Small Amrita").item!, 5, swap: true);
        await visit.Answered();
        // The card belonged to the Amrita, whose former place now holds the dagger. Acting on it
        // must neither use up an Amrita nor touch the dagger, so the counts stay 5 and 1 and the
        // card closes.
        card.Equip();
        await visit.Game.Frames(2);
        await visit.Answered();
        Assert.Equal((false, 5, 1), (card.IsVisible, visit.CountOf("Small Amrita"), visit.CountOf("Moth Dagger")));
    }, "level 20", "give Moth Dagger", "give Small Amrita 3");

    [Fact]
    public void A_window_comes_forward_when_it_is_asked_for_again_and_not_by_news() => InTheDocuments(async visit =>
    {
        var (other, bank, loot) = (Find<UISelvaneSkillsWindow>(), Find<UISelvaneBank>(), Find<UISelvaneLootList>());
        // Asks for the topmost window at each call, so it can also serve as the condition of a
        // wait.
        UISelvaneWindowBase? Front() => SelvaneSettings.Instance!.WindowOnTop;
        await visit.SearchCorpse(() => loot.IsVisible);
        other.Show();
        // News about the loot redraws the window but must not bring it forward.
        SelvaneEventSystem.DispatchEvent(EVENTS.LOOT_UPDATE, "");
        await visit.Game.Frames(2);
        Assert.Equal((other, true), (Front(), loot.IsVisible));
        // Searching the same corpse again is the player's own wish, and this time the loot window
        // does come to the front.
        Inventory.Search(visit.Inventory.lootTarget!.data);
        await visit.Game.Until(() => Front() == loot);
        loot.Hide();
        other.Hide();

        var keeper = await visit.MeetInDocuments("Sisel");
        await visit.AnswerInDocuments("Open my vault");
        other.Show();
        // Storing an item changes the bank's contents while another window lies in front; this too
        // counts as news and must not raise the bank.
        visit.Inventory.PlaceItemInBank(Holding("Moth Dagger").item!, 1);
        await visit.Painted();
        Assert.Equal(other, Front());
        // The talk is begun again with the same keeper while the bank is still open. Asking for
        // the vault must bring the bank forward and end the talk.
        NpcInteraction.Instance!.GetInteractionOptionsForNpc(keeper.Oid);
        await visit.Game.Until(static () => Visit.DocumentTalk.IsVisible);
        await visit.Painted();
        await visit.AnswerInDocuments("Open my vault");
        Assert.Equal((bank, true, false), (Front(), bank.IsVisible, Visit.DocumentTalk.IsVisible));
    }, "give Moth Dagger");
}
