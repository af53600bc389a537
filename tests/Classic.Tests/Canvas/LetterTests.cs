/*
 * Tests writing, sending, reading and emptying letters through the canvas mailbox, and compares
 * what the windows show with what the realm has booked. A test first arranges recipients,
 * belongings or a waiting letter in the realm, then works the windows that Find returns. Answers
 * come some time after a letter is sent, so the tests wait for an event or a changed state before
 * they check. The letter being written lives in Mailing.Instance, apart from the window, which is
 * why a window can be closed and opened again while an earlier letter is still on its way.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The canvas mailbox against the realm.</summary>
public class LetterTests
{
    /// <summary>
    /// Gives the first bag slot with an item of that name. First throws when there is none, so a
    /// missing item ends the test here.
    /// </summary>
    static CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == item);

    [Fact]
    public void A_refused_letter_stays_and_one_that_is_sent_takes_item_and_coin_along() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var writing = Find<CanvasMailCompose>();
        visit.InRealm(world => world.Companion("Ana"));
        await visit.Arrange("give Lampwort 5", "give Moth Dagger", "give Verida 300");
        await game.Press(Key.I);
        await game.Press(Key.N);
        Find<CanvasMailBox>().ShowCompose();
        await visit.Painted();
        await game.Drag(Holding("Lampwort"), writing.attachmentSlots[0]);
        // The second copy is refused: its icon at home is taken already.
        await game.Drag(Holding("Lampwort"), writing.attachmentSlots[1]);
        await game.Drag(Holding("Moth Dagger"), writing.attachmentSlots[1]);
        // A drag between two attachment slots moves the item: slot 1 is empty afterwards and slot
        // 3 holds the dagger.
        await game.Drag(writing.attachmentSlots[1], writing.attachmentSlots[3]);
        await visit.Painted();
        Assert.Equal(["Lampwort", null, null, "Moth Dagger", null], writing.attachmentSlots.Select(slot => slot.Item?.name));

        writing.RichToText.SetSilently("Nobody");
        await game.Click(writing.RichCurrencyFields[0]);
        await game.Type("120");
        visit.Listen(EVENTS.ERROR_MESSAGE);
        writing.Send();
        // Pressed again before any answer is in. The refusal must still leave name, coins and item
        // in place, so that the name alone has to be corrected.
        writing.Send();
        await game.Until(() => visit.Told(EVENTS.ERROR_MESSAGE).Length > 0);
        Assert.Equal(("Nobody", "120", "Lampwort"),
            (writing.RichToText.Text, writing.RichCurrencyFields[0].Text, writing.attachmentSlots[0].Item?.name));

        writing.RichToText.SetSilently("Ana");
        // A new attempt is accepted about a second after the last one, so the test waits a little
        // longer than that.
        await game.Seconds(1.1);
        writing.Send();
        await game.Until(() => !writing.IsActive);
        await visit.Answered();
        // 300 - 120 leaves 180, so sending itself costs nothing here, and the whole stack of five
        // Lampwort has gone along.
        Assert.Equal((180, 0, 0), (visit.Purse(), visit.CountOf("Lampwort"), visit.CountOf("Moth Dagger")));
        // Single also shows that the refused attempts left no letter with Ana.
        visit.InRealm(world => Assert.Equal(120, Assert.Single(world.Companion("Ana").Belongings.Mail).Amount));
    });

    [Fact]
    public void The_answer_to_one_letter_does_not_close_the_next() => OnTheCanvas(async visit =>
    {
        visit.InRealm(world => world.Companion("Ana"));
        await visit.Game.Press(Key.N);
        var box = Find<CanvasMailBox>();
        var writing = Find<CanvasMailCompose>();
        box.ShowCompose();
        writing.RichToText.SetSilently("Ana");
        writing.Send();
        // Closes the window while the letter to Ana is unanswered, so that its answer arrives when
        // the one to Belan is already open.
        writing.Cancel();
        box.ShowCompose();
        writing.RichToText.SetSilently("Belan");
        visit.Listen(EVENTS.MAIL_SENT);
        await visit.Game.Until(() => visit.Told(EVENTS.MAIL_SENT).Length > 0);
        // Gives the window time to react to the event. Without these frames a window that closes
        // wrongly could still look open.
        await visit.Game.Frames(2);
        Assert.Equal((true, "Belan"), (writing.IsActive, writing.RichToText.Text));
    });

    [Fact]
    public void Of_two_letters_on_their_way_each_has_its_own_answer() => OnTheCanvas(async visit =>
    {
        visit.InRealm(world => world.Companion("Ana"));
        await visit.Game.Press(Key.N);
        var box = Find<CanvasMailBox>();
        var writing = Find<CanvasMailCompose>();
        box.ShowCompose();
        writing.RichToText.SetSilently("Ana");
        visit.Listen(EVENTS.MAIL_SENT, EVENTS.ANNOUNCEMENT, EVENTS.ERROR_MESSAGE);
        writing.Send();
        writing.Cancel();
        box.ShowCompose();
        writing.RichToText.SetSilently("Nobody");
        // At once, without the second that a player has to wait.
        Mailing.Instance!.MailBeingComposed!.senderName = "Nobody";
        Mailing.Instance.SendMail();
        await visit.Game.Until(() => visit.Told(EVENTS.ERROR_MESSAGE).Length > 0);
        await visit.Game.Frames(2);
        // The success and its announcement belong to Ana's letter, the error to the second one,
        // which must therefore stay open with its name.
        Assert.Equal((1, 1), (visit.Told(EVENTS.MAIL_SENT).Length, visit.Told(EVENTS.ANNOUNCEMENT).Length));
        Assert.Equal((true, "Nobody"), (writing.IsActive, writing.RichToText.Text));

        writing.RichToText.SetSilently("Ana");
        await visit.Game.Seconds(1.1);
        writing.Send();
        await visit.Game.Until(() => !writing.IsActive);
        await visit.Game.Frames(2);
        Assert.Single(visit.Told(EVENTS.ANNOUNCEMENT));
    });

    [Fact]
    public void Taking_a_letter_on_delivery_asks_for_its_price_first() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 300");
        visit.InRealm(world =>
        {
            var ana = world.Companion("Ana");
            world.Try(ana, "give Ember Garnet 2");
            var gem = ana.Belongings.Items.Last(item => world.Ledger.DefinitionOf(item).Name == "Ember Garnet");
            // Puts the letter straight into the ledger, with a price of 250 to be paid by whoever
            // takes the gems.
            world.Ledger.Deal()
                .Send(ana, visit.Guest, new("Ana", "<b>Gems</b>") { Currency = 1, Amount = 250, IsOnDelivery = true }, [gem.Id]).Close();
        });
        await visit.DealWith("Sisel", "Mail");
        await visit.Game.Until(() => Find<CanvasMailList>().Entries.Count > 0);
        await visit.Painted();
        await visit.Game.Click(Find<CanvasMailList>().Entries[0]);
        await visit.Painted();
        var letter = Find<CanvasMailRead>();
        Assert.Equal(("<b>Gems</b>", true), (letter.RichSubjectText.Text, letter.onDelivery.Active));

        await visit.Game.Click(letter.itemSlots[0]);
        // Clicking the item asks first, and a refusal moves neither coins nor gems.
        await visit.Decline();
        await visit.Answered();
        Assert.Equal((300, 0), (visit.Purse(), visit.CountOf("Ember Garnet")));
        // The button for the coins leads to the same question. Agreeing pays 250 of the 300, which
        // leaves 50, and brings both gems.
        await visit.Game.Click(letter.takeCurrencyButton);
        await visit.Agree();
        await visit.Game.Until(() => visit.CountOf("Ember Garnet") == 2);
        await visit.Painted();
        Assert.Equal((50, false), (visit.Purse(), letter.onDelivery.Active));
        Assert.DoesNotContain(letter.currencyDisplays, static coins => coins.Object.Active);

        await visit.Game.Press(Key.N);
        await visit.Game.Frames(2);
        Assert.False(letter.IsOpen);
    });

    [Fact]
    public void Quick_clicks_on_what_gives_way_to_something_else_in_the_mailbox_do_nothing_there() => OnTheCanvas(async visit =>
    {
        visit.InRealm(world => world.Ledger.Deal().Send(visit.Guest, new("Ana", "Lamps"), world.Ledger.Make("Lampwort", 2)).Close());
        await visit.Game.Press(Key.N);
        await visit.Game.Until(() => Find<CanvasMailList>().Entries.Count > 0);
        await visit.Painted();
        await visit.Game.Click(Find<CanvasMailList>().Entries[0]);
        await visit.Painted();
        var writing = Find<CanvasMailCompose>();
        // The place is worked out once, before the first click, so the later clicks land there
        // even if the button has gone. They must neither close the letter nor start a new one.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Find<CanvasMailRead>().takeCurrencyButton));
        await visit.Painted();
        Assert.Equal((2, true, false), (visit.CountOf("Lampwort"), Find<CanvasMailRead>().IsOpen, writing.IsActive));

        var button = Find<CanvasMailBox>().Object.GetAllInChildren<CanvasLabel>().Single(static label => label.Text == "New letter");
        await visit.Game.ClickThrice(Visitor.PlaceOf(button));
        Assert.Equal((true, false), (writing.IsActive, writing.codToggle.IsOn));
    });

    [Fact]
    public void A_letter_that_was_put_away_holds_up_no_other() => OnTheCanvas(async visit =>
    {
        // These hear of no answer.
        var letters = new Letters();
        Mailing.Instance!.StartComposingMail();
        Assert.True(letters.Send("Ana", "", "The ferry is late."));
        await visit.Game.Seconds(1.1);
        // The wait of a second is over, so it is the unanswered letter that blocks this one.
        // StartComposingMail begins a fresh letter, and that one may go.
        Assert.False(letters.Send("Ana", "", "The ferry is late."));
        Mailing.Instance.StartComposingMail();
        Assert.True(letters.Send("Belan", "", "The ferry is here."));
    });
}
