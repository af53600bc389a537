/*
 * Checks the mail window against a running server: taking gifts and coins, paying on delivery,
 * writing, sending, and what becomes of a draft. A visit usually fills bags or mailbox with
 * Arrange, opens the window, clicks elements by name and compares texts with what the player then
 * carries. Some tests feed a MailList or MailSendResult through Hear instead, to get contents or
 * timing that the realm would not readily produce. Lost answers are staged with the drop command
 * or the realm's Silent switch, and changes of character show whose draft is kept.
 */
using Qel;
using Selvane;

namespace Tests.Social;

public class MailWindowTests
{
    /// <summary>
    /// Ana has to exist before the player arrives where letters are sent to her and accepted, or
    /// where she answers them.
    /// </summary>
    static readonly Arrival withAna = new() { Prepare = static world => world.Companion("Ana") };

    /// <summary>
    /// Reads the purse as the client knows it, so it follows a change on the server only once the
    /// client has heard of it. Currency 1 must be present, or the read throws.
    /// </summary>
    static long Verida(Visit visit) => visit.Inventory.GetCurrency(1)!.current;

    /// <summary>
    /// Adds up the stacks of that name, so 4 Lampwort split into 3 and 1 still count as 4, and a
    /// name that is not carried gives 0.
    /// </summary>
    static int CountOf(Visit visit, string name) => visit.Inventory.CarriedItems.Where(item => item.name == name).Sum(item => item.count);

    /// <summary>A list with one letter, as a server might send it.</summary>
    static Realm.Properties OneLetter(int id, int template, long amount = 0, bool cod = false, int currency = 1) => new()
    {
        ["numMail"] = 1, ["mail_0ID"] = id, ["mail_0SenderName"] = "Ana", ["mail_0Subject"] = "", ["mail_0Message"] = "<b>Hello",
        ["mail_0NumItems"] = 1, ["mail_0ItemTemplate0"] = template, ["mail_0ItemCount0"] = 1, ["mail_0CoD"] = cod, ["mail_0Read"] = true,
        ["mail_0CurrencyType"] = currency, ["mail_0CurrencyAmount"] = amount,
    };

    [Fact]
    public void Everything_in_the_letters_reaches_bags_and_purse_and_only_empty_ones_are_cleared() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("letters");
        // The purse is read after the letters are arranged and before anything is taken, so the
        // later sums are measured from here.
        var before = Verida(visit);
        await visit.OpenMail();
        Assert.Equal(("Greetings", "7 unread  ·  7 letters"), (visit.MailText("ml_rsubj"), visit.MailText("ml_folds_0")));
        await visit.ReadLetter("Greetings");
        Assert.Equal("6 unread  ·  7 letters", visit.MailText("ml_folds_0"));

        await visit.ReadLetter("From the guild's chest");
        // A double click takes a single attachment, which leaves 4 of 5 and keeps the delete
        // button off until the rest is out.
        await visit.DoubleClick(visit.Mail.FindAllByClass("att")[0]);
        Assert.Equal((12, "ATTACHED   ·   4 OF 5 LEFT"), (CountOf(visit, "Moon Iron Ore"), visit.MailText("ml_attcap")));
        Assert.False(visit.Mail.Need("ml_del").Enabled);
        Assert.True(visit.Above("ov_card").IsShown);
        await visit.ClickInMail("ml_takeall");
        Assert.Equal(("all taken", 5), (visit.MailText("ml_atthint"), visit.Mail.FindAllByClass("att--taken").Count));

        await visit.ClickInMail("ml_claimall");
        Assert.Equal(("Claiming 3 gifts...", before + 1200), (visit.MailText("ml_toast_t"), Verida(visit)));
        // This letter is opened so that it counts as read while its goods are still unpaid.
        // Clearing the read letters must then spare it: 7 letters become 5, and this one is among
        // them.
        await visit.ReadLetter("The sapphire you asked for");
        await visit.ClickInMail("ml_delread");
        Assert.Equal(("Cleared 2 read letters.", 5), (visit.MailText("ml_toast_t"), visit.Letters.Count));

        // The coins go the other way here. Claiming brought 1200 and the purse ends at 700 above
        // the start, so the sapphire cost 500.
        await visit.ClickInMail("ml_takecoin");
        await visit.Agree();
        await visit.Painted();
        Assert.Equal((1, before + 700), (CountOf(visit, "Lake Sapphire"), Verida(visit)));
        // Once paid for and emptied, the letter can be deleted, and 5 letters become 4.
        await visit.ClickInMail("ml_del");
        await visit.Agree();
        Assert.Equal(4, visit.Letters.Count);
    }, withAna);

    /// <summary>
    /// The place of the button is worked out once, before the three clicks, so the later clicks
    /// fall on the same spot even if another letter has moved up under it. Of the 3 letters with
    /// gifts 2 must remain, which means that one press was carried out.
    /// </summary>
    [Fact]
    public void Quick_presses_empty_one_letter_of_those_with_gifts() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("letters 1", "letters 1", "letters 1");
        await visit.OpenMail();
        await visit.ClickInMail("ml_fold_2");
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.Mail.Need("ml_takeall")));
        await visit.Painted();
        Assert.Equal("2", visit.MailText("ml_lhn"));
    });

    /// <summary>
    /// The letter is still flagged as cash on delivery, but its amount is 0, so nothing is owed. It
    /// must be shown as holding gifts and be counted by the button that claims them together, which
    /// passes over letters with a price.
    /// </summary>
    [Fact]
    public void What_is_left_in_a_letter_that_has_been_paid_for_is_taken_like_any_gift() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMail();
        await visit.Hear("MailList", OneLetter(5, 1301, amount: 0, cod: true));
        await visit.Painted();
        Assert.Equal(("GIFTS INSIDE", true), (visit.MailText("ml_rread"), visit.Mail.Need("ml_takeall").Displayed));
        await visit.Game.Click(visit.Mail.Need("ml_claimall"));
        Assert.Equal("Claiming 1 gift...", visit.MailText("ml_toast_t"));
    });

    /// <summary>
    /// The second list carries the same letter ID with another amount. Were the question to stay
    /// open, the player would agree to 10 and be charged the new price. The largest long also shows
    /// that an extreme amount does not upset the window.
    /// </summary>
    [Fact]
    public void A_price_that_changes_under_its_question_takes_the_question_away() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMail();
        await visit.Hear("MailList", OneLetter(5, 1301, amount: 10, cod: true));
        await visit.Painted();
        await visit.ClickInMail("ml_takecoin");
        Assert.True(QelOverlay.IsAsking);
        await visit.Hear("MailList", OneLetter(5, 1301, amount: long.MaxValue, cod: true));
        await visit.Game.Until(() => !QelOverlay.IsAsking);
    });

    /// <summary>
    /// The lists hold an item template the client does not know, a currency it does not know, and a
    /// currency with a name of its own. OneLetter marks its letter as read, so it is the contents
    /// alone that must keep the letter from being deleted or cleared.
    /// </summary>
    [Fact]
    public void What_is_not_defined_still_counts_and_another_coin_has_its_own_name() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMail();
        foreach (var list in (Realm.Properties[])[OneLetter(5, 987654), OneLetter(6, 0, 40, currency: 77), OneLetter(7, 0, 40, currency: 4)])
        {
            await visit.Hear("MailList", list);
            await visit.Painted();
            Assert.False(visit.Mail.Need("ml_delread").IsShown || visit.Mail.Need("ml_del").Enabled);
        }
        // The last list is still showing, so these texts belong to letter 7 with its currency 4.
        // The tag in the message comes out with look-alike brackets, as plain text and not as
        // markup, and an empty subject gets a substitute.
        Assert.StartsWith("Dovoz sent", visit.MailText("ml_coinnote"));
        Assert.Equal(("‹b›Hello", "(no subject)"), (visit.MailText("ml_body"), visit.MailText("ml_rsubj")));
    });

    [Fact]
    public void A_refused_take_can_be_tried_again_and_closing_takes_the_card_along() => Visit.ToTheWorld(async visit =>
    {
        // The order matters: the dagger takes its place before the bags are filled up, so that
        // removing it later frees room for the gift.
        await visit.Arrange("give Moth Dagger", "letters 1", "fill");
        await visit.OpenMail();
        await visit.ClickInMail("ml_takeall");
        Assert.Equal(0, CountOf(visit, "Small Amrita"));
        // The dagger is taken away on the server, behind the window's back. The second press must
        // then work, which it could not if the refused one had left the letter marked as busy or
        // taken.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Moth Dagger").Close());
        await visit.ClickInMail("ml_takeall");
        Assert.Equal(5, CountOf(visit, "Small Amrita"));

        // A fresh letter is needed because the first one is empty by now and has no attachment to
        // open a card on. The card is drawn outside the mail window, so Close has to hide it as
        // well.
        await visit.Arrange("letters 1");
        await visit.ClickInMail("ml_fold_2");
        await visit.OpenCard(visit.Mail.FindByClass("att")!);
        Assert.Equal(["TAKE"], Visit.Verbs);
        QelMailWindow.Close();
        Assert.False(QelTooltip.Visible);
    });

    [Fact]
    public void A_letter_carries_what_was_shown_also_after_a_refusal_and_a_split() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 1000", "give Lampwort 4", "give Moth Dagger", "as Ana wait");
        // This leaves stacks of 3 and 1. The stack of 1 looks just like the piece that is split
        // off later, so the window could mistake one for the other.
        visit.Inventory.CreateSplitStack(visit.Carried("Lampwort"), 1);
        await visit.Painted();
        var before = Verida(visit);
        var older = visit.Inventory.CarriedItems.Single(item => item is { name: "Lampwort", count: 1 });
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        await visit.DoubleClick(visit.MailBagWell(visit.Carried("Moth Dagger")));
        await visit.Choose(visit.MailBagWell(visit.Inventory.CarriedItems.Single(item => item.count == 3)), "PUT SOME IN...");
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Above("less"));
        await visit.Game.Click(visit.Above("less"));
        await visit.Agree();
        await visit.Painted();
        Assert.Equal("Split 1 of Lampwort into the letter.", visit.MailText("ml_toast_t"));
        // The dagger and the new piece are the two wells marked as in the letter. The older stack
        // of 1 must stay unmarked, or the letter would carry something other than what was shown.
        Assert.Equal((false, 2), (visit.MailBagWell(older).Classes.Has("bag--in"), visit.Mail.FindAllByClass("bag--in").Count));

        await visit.FillIn(visit.Mail.Need("ml_to"), "Nobody");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "9x00");
        await visit.ClickInMail("ml_send");
        Assert.Equal("Not sent: There is nobody of that name. Your letter is safe here.", visit.MailText("ml_sendnote"));
        await visit.FillIn(visit.Mail.Need("ml_to"), "ana");
        // Each of these characters takes three bytes in UTF-8, so 1500 of them make 4500 bytes.
        // The refusal must leave the draft as it was, since the attachments are not put in again
        // before the next try.
        await visit.FillIn(visit.Mail.Need("ml_msg"), new string('話', 1500));
        await visit.ClickInMail("ml_send");
        Assert.Equal("Not sent: The letter is too long. Your letter is safe here.", visit.MailText("ml_sendnote"));
        await visit.FillIn(visit.Mail.Need("ml_msg"), "For you");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "25");
        Assert.Equal("Ready to send to ana, with 2 attachments and 25 Verida.", visit.MailText("ml_sendnote"));
        // The double click must send one letter. A second one would show in the purse, which may
        // lose 25 just once, and in Ana's mailbox, which must hold a single letter with 25 coins
        // and 2 places.
        await visit.DoubleClick(visit.Mail.Need("ml_send"));
        Assert.Equal("Your letter is on its way to ana, with 2 attachments.", visit.MailText("ml_toast_t"));
        Assert.Equal((before - 25, 3, 0), (Verida(visit), CountOf(visit, "Lampwort"), CountOf(visit, "Moth Dagger")));
        visit.InRealm(world => Assert.Equal([(25L, 2)], world.Companion("Ana").Belongings.Mail.Select(letter => (letter.Amount, letter.Places))));

        await visit.ClickInMail("ml_tab_compose");
        // The suggestion keeps the name as it was typed, in small letters, under the initial "A".
        // The refused "Nobody" does not take this first place.
        Assert.Equal(["A", "ana", "RECENT"], visit.Mail.Need("ml_sug_0").FindAll<Label>().Select(label => label.Text));
    }, withAna);

    [Fact]
    public void A_companion_pays_on_delivery_and_the_answer_can_be_answered() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Moth Dagger", "give River Hide");
        await visit.OpenMail();
        await visit.ClickInMail("ml_rempty_go", "ml_cod");
        await visit.FillIn(visit.Mail.Need("ml_to"), "Ana");
        await visit.FillIn(visit.Mail.Need("ml_subj"), "A dagger");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "300");
        // A price on delivery needs something to deliver, so a recipient, a subject and 300 coins
        // are not enough to send.
        Assert.False(visit.Mail.Need("ml_send").Enabled);
        await visit.DoubleClick(visit.MailBagWell(visit.Carried("Moth Dagger")));
        await visit.DoubleClick(visit.MailBagWell(visit.Carried("River Hide")));
        // The hide vanishes on the server while it lies in the draft. The draft has to let go of
        // it, and 2 attachments become 1.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "River Hide").Close());
        await visit.Painted();
        Assert.Equal("Ready to send to Ana, with 1 attachment for 300 Verida.", visit.MailText("ml_sendnote"));
        await visit.ClickInMail("ml_send");
        // Ana's side yields two letters, one with the payment of 300 and one with a written
        // answer.
        await visit.Game.Until(() => visit.Letters.Count == 2);
        await visit.Painted();
        await visit.ReadLetter("Paid: A dagger");
        Assert.Equal("+300", visit.MailText("ml_coinv"));
        await visit.ReadLetter("RE: A dagger");
        // The answer's subject already starts with "RE: ", and replying must not put a second one
        // in front of it.
        await visit.ClickInMail("ml_reply");
        Assert.Equal(("Ana", "RE: A dagger"), (visit.Mail.Need<TextField>("ml_to").Value, visit.Mail.Need<TextField>("ml_subj").Value));

        // The next send gets no answer. The button stays off while the window waits, so that a
        // second press cannot send the letter twice, and comes back when the waiting is given up.
        await visit.Try("drop");
        await visit.ClickInMail("ml_send");
        Assert.Equal(("Sending to Ana...", false), (visit.MailText("ml_sendnote"), visit.Mail.Need("ml_send").Enabled));
        await visit.Game.Until(() => visit.MailText("ml_sendnote").StartsWith("No answer from the server yet.", StringComparison.Ordinal));
        Assert.True(visit.Mail.Need("ml_send").Enabled);

        // The answer comes after all, and is not about the letter that is written by then.
        await visit.ClickInMail("ml_discard", "ml_tab_compose");
        // This subject belongs to a new draft. If the late success were taken for it, the draft
        // would be emptied and the subject lost.
        await visit.FillIn(visit.Mail.Need("ml_subj"), "Lanterns");
        await visit.Hear("MailSendResult", new() { ["result"] = "Success" });
        await visit.Painted();
        Assert.Equal("Lanterns", visit.Mail.Need<TextField>("ml_subj").Value);
    }, withAna);

    [Fact]
    public void A_letter_being_written_waits_for_its_writer_to_come_back() => Visit.ToTheWorld(async visit =>
    {
        var writer = visit.Player.Name;
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        await visit.FillIn(visit.Mail.Need("ml_subj"), "Lanterns");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "25");
        await visit.ClickInMail("ml_cod");
        // The same character leaves and returns, which has to bring back the subject, the coins
        // and the choice of payment on delivery. The last is seen in the text beside the coins.
        await visit.ChangeCharacter(writer, returns: true);
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        Assert.Equal(("Lanterns", "25", "they pay you this"),
            (visit.Mail.Need<TextField>("ml_subj").Value, visit.Mail.Need<TextField>("ml_cf_coin_in").Value, visit.MailText("ml_cf_purse")));
    });

    /// <summary>
    /// Without an answer nobody can tell whether the coins have left the purse. The letter is
    /// therefore restored with its words but an empty coin field, so that sending it again does not
    /// pay a second time unnoticed.
    /// </summary>
    [Fact]
    public void Coins_that_were_sent_without_an_answer_do_not_come_back_with_the_letter() => Visit.ToTheWorld(async visit =>
    {
        var writer = visit.Player.Name;
        await visit.Arrange("give Verida 100");
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        await visit.FillIn(visit.Mail.Need("ml_to"), "Ana");
        await visit.FillIn(visit.Mail.Need("ml_subj"), "Lanterns");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "25");
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.Game.Click(visit.Mail.Need("ml_send"));
        // The silence lasts 11 seconds, a little longer than the 10 that the check below looks
        // back.
        await visit.Game.Seconds(11);
        GameServers.OwnRealm.Switches.Silent = false;
        await visit.Answered();
        // Clock.Time is read again on each try, so the span moves along and the wait ends once no
        // call from before it may still be under way.
        await visit.Game.Until(static () => !NetworkAPI.MayBeUnderWay(Clock.Time - 10));
        await visit.ChangeCharacter(writer, returns: true);
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        Assert.Equal(("Lanterns", ""), (visit.Mail.Need<TextField>("ml_subj").Value, visit.Mail.Need<TextField>("ml_cf_coin_in").Value));
    });

    /// <summary>
    /// This is the counterpart of the test before it. The unanswered letter is discarded, and the
    /// 25 coins belong to a draft begun afterwards. The caution about unanswered coins must stay
    /// with the letter that was sent and not fall on the new one.
    /// </summary>
    [Fact]
    public void The_coins_of_another_letter_than_the_one_that_was_sent_come_back_with_it() => Visit.ToTheWorld(async visit =>
    {
        var writer = visit.Player.Name;
        await visit.Arrange("give Verida 100");
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        await visit.FillIn(visit.Mail.Need("ml_to"), "Ana");
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.Game.Click(visit.Mail.Need("ml_send"));
        await visit.Game.Seconds(11);
        await visit.Game.Click(visit.Mail.Need("ml_discard"));
        GameServers.OwnRealm.Switches.Silent = false;
        await visit.Answered();
        await visit.ClickInMail("ml_tab_compose");
        await visit.FillIn(visit.Mail.Need("ml_subj"), "Lanterns");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "25");
        await visit.ChangeCharacter(writer, returns: true);
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        Assert.Equal(("Lanterns", "25"), (visit.Mail.Need<TextField>("ml_subj").Value, visit.Mail.Need<TextField>("ml_cf_coin_in").Value));
    });

    [Fact]
    public void Another_character_gets_the_letter_and_neither_the_draft_nor_the_recipients() => Visit.ToTheWorld(async visit =>
    {
        await visit.ChangeCharacter("Bea");
        // The gifts go to Bea, so whatever Ann holds at the end has come by letter. That is why
        // exact amounts can be compared there, without reading her purse first.
        await visit.Arrange("give Verida 100", "give River Hide 3", "give Moth Dagger");
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        await visit.FillIn(visit.Mail.Need("ml_to"), "Ann");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "60");
        await visit.DoubleClick(visit.MailBagWell(visit.Carried("River Hide")));
        await visit.ClickInMail("ml_send", "ml_tab_compose");
        // Bea leaves a second, unsent letter with a dagger in it. Ann must find 0 attachments and
        // no suggested recipients, as both are kept for each character apart.
        await visit.DoubleClick(visit.MailBagWell(visit.Carried("Moth Dagger")));

        await visit.ChangeCharacter("Ann", returns: true);
        await visit.OpenMail();
        await visit.ClickInMail("ml_takeall", "ml_tab_compose");
        Assert.Equal((60, 3), (Verida(visit), CountOf(visit, "River Hide")));
        Assert.Equal(("ATTACHMENTS   ·   0 / 5", false), (visit.MailText("ml_cf_attcap"), visit.Mail.Need("ml_sugg").IsShown));
    });

    [Fact]
    public void Letters_and_bags_are_searched_and_a_discarded_draft_gives_everything_back() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("letters", "give Moth Dagger", "give River Hide", "give Small Amrita 3", "give Ring of Still Water");
        await visit.OpenMail();
        await visit.FillIn(visit.Mail.Need("ml_search"), " SAPPH");
        Assert.Equal(("1", "The sapphire you asked for"), (visit.MailText("ml_lhn"), visit.MailText("ml_rsubj")));
        // The key goes on into the search field and makes the word "sapphj", which no letter
        // contains. It must not also work as a shortcut that opens the fellow window.
        await visit.Game.Type("j");
        await visit.Painted();
        Assert.Equal(("No letters here. Try another word.", false), (visit.MailText("ml_empty_t"), QelFellowWindow.IsOpen));

        await visit.ClickInMail("ml_tab_compose");
        // Each of the four things must pass one filter by itself. The comparison is with the whole
        // content of the grid, so an extra item under a filter fails as well.
        foreach (var (chip, name) in new[] { (1, "Moth Dagger"), (2, "Ring of Still Water"), (3, "Small Amrita"), (4, "River Hide") })
        {
            await visit.ClickInMail($"ml_flt_{chip}");
            Assert.Equal([visit.MailBagWell(visit.Carried(name))], visit.Mail.Need("ml_baggrid").Children);
        }
        await visit.ClickInMail("ml_flt_0");
        await visit.FillIn(visit.Mail.Need("ml_bagsearch"), "moth");
        // Assert.Single makes sure that the search has narrowed the bag to one well before that
        // well is used.
        await visit.DoubleClick(Assert.Single(visit.Mail.Need("ml_baggrid").Children));
        await visit.FillIn(visit.Mail.Need("ml_to"), "Ana");
        Assert.Equal("ATTACHMENTS   ·   1 / 5", visit.MailText("ml_cf_attcap"));

        // Discarding has to clear three places: the count of attachments, the recipient, and the
        // marks on the bag wells. A mark left behind would show an item as taken by a letter that
        // no longer exists.
        await visit.ClickInMail("ml_discard", "ml_tab_compose");
        Assert.Equal(("ATTACHMENTS   ·   0 / 5", ""), (visit.MailText("ml_cf_attcap"), visit.Mail.Need<TextField>("ml_to").Value));
        Assert.Empty(visit.Mail.FindAllByClass("bag--in"));
    }, withAna);

    [Fact]
    public void A_patron_sends_more_than_five_things() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Moth Dagger 6", "as Ana wait");
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        // The wells are kept in an array because the sixth is used again after the rank has
        // changed. The test thus also relies on the grid keeping its elements while it is redrawn.
        Element[] daggers = [.. visit.Mail.Need("ml_baggrid").Children];
        foreach (var dagger in daggers[..5]) await visit.DoubleClick(dagger);
        await visit.OpenCard(daggers[5]);
        Assert.Equal(["ALL WELLS FULL - VIP OPENS MORE"], Visit.Verbs);
        await visit.Game.Press(Key.Escape);

        // The rank arrives while the draft is open. Its limit must rise from 5 to 8 with the five
        // attachments still in place, so that the sixth can follow without starting over.
        await visit.Arrange("patron 1");
        await visit.Game.Seconds(0.5);
        Assert.Equal("ATTACHMENTS   ·   5 / 8", visit.MailText("ml_cf_attcap"));
        await visit.DoubleClick(daggers[5]);
        await visit.FillIn(visit.Mail.Need("ml_to"), "Ana");
        await visit.ClickInMail("ml_send");
        Assert.Equal(("Your letter is on its way to Ana, with 6 attachments.", 0), (visit.MailText("ml_toast_t"), CountOf(visit, "Moth Dagger")));
    }, withAna);

    [Fact]
    public void A_split_that_never_arrives_frees_the_letter_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Lampwort 4");
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        await visit.FillIn(visit.Mail.Need("ml_to"), "Ana");
        await visit.Choose(visit.MailBagWell(visit.Carried("Lampwort")), "PUT SOME IN...");
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Above("less"));
        // The command comes after the amount has been chosen and just before it is confirmed, so
        // that the request for the split is the one that gets lost.
        await visit.Try("drop");
        await visit.Agree();
        await visit.Painted();
        Assert.Equal(("SPLITTING...", false), (visit.MailText("ml_draft"), visit.Mail.Need("ml_send").Enabled));

        // Nothing is pressed here. The window must give up waiting for the new stack by itself, or
        // the letter could not be sent any more.
        await visit.Game.Until(() => visit.Mail.Need("ml_send").Enabled);
        Assert.StartsWith("The split stack did not arrive.", visit.MailText("ml_toast_t"));
    });

    /// <summary>
    /// This is the way in through a conversation in the world, where the other tests open the
    /// window by themselves.
    /// </summary>
    [Fact]
    public void The_keeper_of_the_post_opens_the_mail() => Visit.ToTheWorld(async visit =>
    {
        await visit.Address("Sisel");
        await visit.Reply("Mail");
        Assert.True(QelMailWindow.IsOpen);
    });

    /// <summary>
    /// Times are rounded up to the next unit: 5.2 hours read as 6 H, and 25 hours, a little over
    /// one day, as 2 DAYS. At 169 hours, one more than seven days, nothing is shown. A letter past
    /// its time still gets a text, and the urgent mark is gone by 25 hours.
    /// </summary>
    [Theory]
    [InlineData(-1, "EXPIRING", true), InlineData(0.5, "EXPIRES WITHIN THE HOUR", true), InlineData(5.2, "EXPIRES IN 6 H", true)]
    [InlineData(25, "EXPIRES IN 2 DAYS", false), InlineData(169, "", false)]
    public void A_letter_tells_when_it_expires(double hours, string text, bool urgent) => Game.Play(_ =>
    {
        // The hours are turned into milliseconds before the cast, so 0.5 becomes 1,800,000 and not
        // 0. The cases keep clear of the borders between units because a moment passes before the
        // text is made.
        var letter = new MailEntry { expiresAtMs = QelServerClock.NowOrDeviceMs + (long)(hours * 3_600_000) };
        Assert.Equal((text, urgent), (QelMailWindow.ExpiryText(letter, out var isUrgent), isUrgent));
        return Task.CompletedTask;
    });
}
