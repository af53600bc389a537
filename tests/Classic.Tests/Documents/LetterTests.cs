/*
 * Sends, reads, answers and deletes letters through the mailbox and the reading window, and checks
 * the result on both sides: purse, bag and grey icons at the client, mail in the realm. The two
 * windows take turns, so opening a letter hides the list and deleting it brings the list back.
 * Items put into a letter remain in the bag as grey icons until the letter is sent or closed.
 * Where the realm has to answer, a test waits for a condition before it compares anything.
 */
using Qel;
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>The mailbox of the framework's documents against the realm, worked by pointer and keys.</summary>
public class LetterTests
{
    static Element Part(UISelvaneWindowBase window, string name) => window.uiDocument!.Root!.Need(name);

    /// <summary>
    /// The search is bound to the compose part, so a field of the same name elsewhere in the window
    /// cannot be taken by mistake.
    /// </summary>
    static UITextField Field(UISelvaneMailBox box, string name) => Part(box, "compose").Need<UITextField>(name);

    /// <summary>
    /// Selects the old text before typing, so the new text replaces it: 250 followed by 120 reads
    /// 120, not 250120.
    /// </summary>
    static async Task Write(Visit visit, UITextField field, string text)
    {
        await visit.Game.Click(field);
        await visit.Game.Press(Key.A, Modifiers.Control);
        await visit.Game.Type(text);
    }

    [Fact]
    public void A_refused_letter_can_be_mended_and_takes_item_and_coin_along() => InTheDocuments(async visit =>
    {
        visit.InRealm(world => world.Companion("Ana"));
        await visit.Arrange("give Lampwort 5", "give Moth Dagger", "give Verida 300");
        await visit.Game.Press(Key.N);
        await visit.Painted();
        var box = Find<UISelvaneMailBox>();
        await Click(visit, Part(box, "new-message-button"));
        var slots = box.mailCompose.Slots;
        await visit.Game.Drag(Holding("Lampwort"), slots[0]);
        await visit.Game.Drag(Holding("Moth Dagger"), slots[1]);
        // Moving the dagger within the letter has to empty place 1, and the count of grey icons
        // stays at 2 because no further item is held.
        await visit.Game.Drag(slots[1], slots[3]);
        Assert.Equal(["Lampwort", null, null, "Moth Dagger", null], slots.Select(slot => slot.item?.name));
        Assert.Equal(2, GreyIcons);

        await Write(visit, Field(box, "recipient"), "Nobody");
        // The entry can contain hidden coin fields, which could not be clicked; the first one
        // shown is taken.
        var coin = Part(box, "input-currency").FindAll<UITextField>().First(static field => field.IsShown);
        await Write(visit, coin, "250");
        await Write(visit, coin, "120");
        // Listening starts before the click, so the refusal cannot slip by unheard.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await Click(visit, Part(box, "send-button"));
        await visit.Game.Until(() => visit.Told(EVENTS.ERROR_MESSAGE).Length > 0);
        // A refusal costs nothing: the Lampwort is still in its place and the purse still holds
        // 300.
        Assert.Equal(("Lampwort", 300), (slots[0].item?.name, visit.Purse()));

        await Write(visit, Field(box, "recipient"), "Ana");
        await visit.Game.Seconds(1.1);
        // The second and third click begin no other letter.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Part(box, "send-button")));
        await visit.Game.Until(() => Part(box, "inbox").IsShown);
        await visit.Answered();
        // 300 less the 120 sent along makes 180. The items have left the bag for good, so no grey
        // icons remain.
        Assert.Equal((180, 0, 0, 0), (visit.Purse(), visit.CountOf("Lampwort"), visit.CountOf("Moth Dagger"), GreyIcons));
        // Exactly one letter at Ana's shows that the triple click sent no second one.
        visit.InRealm(world => Assert.Equal(120, Assert.Single(world.Companion("Ana").Belongings.Mail).Amount));
    });

    [Fact]
    public void Taking_a_letter_on_delivery_asks_for_its_price_first_and_a_reply_starts_empty() => InTheDocuments(async visit =>
    {
        await visit.Arrange("give Verida 300", "give Lampwort 2");
        visit.InRealm(world =>
        {
            var ana = world.Companion("Ana");
            world.Try(ana, "give Ember Garnet 2");
            var gem = ana.Belongings.Items.Last(item => world.Ledger.DefinitionOf(item).Name == "Ember Garnet");
            // The letter is put straight into the ledger, as Ana has no client here. On delivery,
            // the 250 is a price the guest pays rather than a gift. The tags in the subject must
            // come through as plain text.
            world.Ledger.Deal()
                .Send(ana, visit.Guest, new("Ana", "<b>Gems</b>") { Currency = 1, Amount = 250, IsOnDelivery = true }, [gem.Id]).Close();
        });
        await visit.DealInDocuments("Sisel", "Mail");
        var box = Find<UISelvaneMailBox>();
        var letter = Find<UISelvaneMailRead>();
        // Null until the list has arrived, which the wait below relies on.
        Element? Row() => box.uiDocument!.Root!.FindAll<Label>().FirstOrDefault(static label => label.Text == "<b>Gems</b>");
        await visit.Game.Until(() => box.IsVisible && Row() is not null);
        await Click(visit, Row()!);
        Assert.Equal((true, false, true), (letter.IsVisible, box.IsVisible, Part(letter, "on-delivery").IsShown));

        await Click(visit, Part(letter, "item-1"));
        await Click(visit, Shown("button-cancel"));
        await visit.Answered();
        // Clicking the item raises the question about the price; after cancel, the purse is
        // untouched at 300 and no gem has come.
        Assert.Equal((300, 0), (visit.Purse(), visit.CountOf("Ember Garnet")));
        await Click(visit, Part(letter, "take-button"));
        await Click(visit, Shown("button-yes"));
        await visit.Game.Until(() => visit.CountOf("Ember Garnet") == 2);
        await visit.Painted();
        // 300 less the price of 250 leaves 50. With nothing more to take, the button goes.
        Assert.Equal((50, false), (visit.Purse(), Part(letter, "take-button").IsShown));

        await Click(visit, Part(letter, "replay-button"));
        Assert.Equal(("Ana", "Re: <b>Gems</b>"), (Field(box, "recipient").Value, Field(box, "subject").Value));
        await visit.Game.Drag(Holding("Lampwort"), box.mailCompose.Slots[0]);
        Assert.Equal(1, GreyIcons);
        await visit.Game.Click(Part(box, "Window-close-button"));
        // Closing an unsent reply lets go of the Lampwort that was attached to it.
        Assert.Equal((false, 0), (box.IsVisible, GreyIcons));

        // Both windows are closed by now, so the letter is chosen in the model instead of by a
        // click, and the window has to follow.
        Mailing.Instance!.SelectedMail = Mailing.Instance.MailList[0];
        await visit.Game.Until(() => letter.IsVisible);
        await Click(visit, Part(letter, "delete-button"));
        await Click(visit, Shown("button-yes"));
        await visit.Game.Until(() => box.IsVisible && Mailing.Instance.MailList.Count == 0);
        Assert.False(letter.IsVisible);
    });

    [Fact]
    public void A_mailbox_in_the_world_opens_the_list_and_walking_away_closes_it() => InTheDocuments(async visit =>
    {
        visit.InRealm(world => world.Ledger.Deal().Send(visit.Guest, new("Ana", "Lanterns")).Close());
        await visit.Painted();
        var box = Find<UISelvaneMailBox>();
        var letter = Find<UISelvaneMailRead>();
        Mailing.Instance!.SelectedMail = Mailing.Instance.MailList[0];
        await visit.Game.Until(() => letter.IsVisible);
        // A place one step beside the player is within reach when the list is asked for. Four
        // seconds of walking then take him out of reach.
        var beside = QelSafeClient.Player!.Position + Vector3.Right;
        Mailing.Instance.RequestMailList(beside.X, beside.Y, beside.Z);
        await visit.Game.Until(() => box.IsVisible && !letter.IsVisible);
        await visit.Game.Hold(Key.W, seconds: 4);
        await visit.Game.Until(() => !box.IsVisible);
    });
}
