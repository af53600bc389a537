/*
 * Plays through talks with townsfolk on the canvas: quests from offer to reward, priced replies,
 * services and the popup. Most tests accost someone, answer by the text of a reply and then read
 * Page, Replies or Buttons, which look at the live talk panel at every call. Several of them click
 * faster than the pages change, to prove that a click meant for one page does nothing on the next.
 * The last two leave the world out and test title wording and the popup alone.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Talks on the canvas, and the quests that come of them.</summary>
public class TalkTests
{
    const string Ford = "A Light for the Ford";

    /// <summary>
    /// Inactive rows are skipped, since the panel's list can hold rows that the present page does
    /// not use.
    /// </summary>
    static string[] Replies => [.. Visit.Talk.interactionOptions.Where(row => row.IsActive).Select(row => row.RichOptionText!.Text)];
    static string[] Buttons => [.. Visit.Talk.bottomBarButtons.Where(button => button.IsActive).Select(button => button.RichButtonText!.Text)];

    /// <summary>
    /// Single throws when no page or more than one is active, so reading this also checks that
    /// exactly one page is up.
    /// </summary>
    static string Page => ((string[])["Talk", "Offer", "Progress", "Conclude"]).Single(page => Visit.Talk.Object.FindFirst(page)!.Active);

    [Fact]
    public void A_quest_is_accepted_looked_after_and_handed_in_for_the_reward_that_was_chosen() => OnTheCanvas(async visit =>
    {
        var errors = new List<string?>();
        using var wiring = new Wiring();
        // Collects the first argument of every error event, so that the count shows how often a
        // refusal was sent.
        wiring.Event(EVENTS.ERROR_MESSAGE, update => errors.Add(update.eventArgs?[0]));

        var maive = await visit.Accost("Maive");
        Assert.Equal(("Talk", "Close"), (Page, Assert.Single(Buttons)));
        await visit.Answer(Ford);
        Assert.Equal(("Offer", "Back Decline Accept"), (Page, string.Join(' ', Buttons)));
        await visit.ClickBelowTheTalk("Back");
        Assert.Equal("Talk", Page);
        await visit.Answer(Ford);
        await visit.ClickBelowTheTalk("Accept");
        Assert.False(Visit.Talk.IsOpen);
        Assert.Equal(Ford, Assert.Single(Quests.Instance!.questLogEntries).Title);

        await visit.Accost(maive);
        await visit.Answer(Ford);
        Assert.Equal("Progress", Page);
        // The quest is not done yet, so Continue must stay on the Progress page.
        await visit.ClickBelowTheTalk("Continue");
        Assert.Equal("Progress", Page);
        await visit.ClickBelowTheTalk("Cancel");

        await visit.Try("quest done");
        await visit.Accost(maive);
        Assert.Contains($"{Ford} (Complete)", Replies);
        await visit.Answer(Ford);
        // The second half of a double click hands nothing in.
        visit.Game.Presses = async (_, click) =>
        {
            await click();
            await visit.Game.Seconds(0.2);
            await click();
        };
        // Continue leads to the Conclude page, and the second click comes 0.2 seconds later on
        // whatever is there by then.
        await visit.ClickBelowTheTalk("Continue");
        // Back to single clicks, or the Complete below would be pressed twice as well.
        visit.Game.Presses = null;
        await visit.ClickBelowTheTalk("Complete");
        // The one error comes from the deliberate Complete without a chosen reward. Had the double
        // click reached that button too, there would be two and Single would fail.
        Assert.Equal(("Conclude", "You must select an item reward before completing this Quest."), (Page, Assert.Single(errors)));

        var choices = Visit.Talk.questConcludePanel.rewards!.chooseRewards;
        await visit.Game.Click(choices[0]);
        await visit.Game.Click(choices[1]);
        // Choosing the second reward takes the mark off the first, so one choice is left to hand
        // in.
        Assert.Equal([false, true], choices.Take(2).Select(cell => cell.selectedMark!.Active));
        await visit.ClickBelowTheTalk("Complete");
        Assert.False(Visit.Talk.IsOpen);
        Assert.Contains(visit.Inventory.CarriedItems, item => item.name == "Knotted Belt");
        Assert.DoesNotContain(visit.Inventory.CarriedItems, item => item.name == "Traveller's Gloves");
    });

    [Fact]
    public void A_change_of_language_draws_the_same_page_again_and_walking_off_ends_the_talk() => OnTheCanvas(async visit =>
    {
        await visit.Accost("Ysme");
        var before = Replies;
        SelvaneEventSystem.DispatchEvent(EVENTS.UPDATE_LANGUAGE, "");
        await visit.Game.Frames(2);
        Assert.Equal(("Talk", true), (Page, Visit.Talk.IsOpen));
        Assert.Equal(before, Replies);

        // The guest is moved in the realm and not by keys, 12 units off, and the client has to
        // close the talk by itself.
        visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(0, 0, -12)));
        await visit.Game.Until(() => !Visit.Talk.IsOpen);
    });

    [Fact]
    public void A_reply_that_costs_something_is_not_taken_by_the_second_half_of_a_double_click() => OnTheCanvas(async visit =>
    {
        const string Lamps = "Why does the town";
        var tollan = await visit.Accost("Tollan");
        await visit.Answer(Lamps);
        var priced = Visit.Talk.interactionOptions[1];
        // The place is taken while the priced row is on screen, because the talk is then started
        // afresh and the row is needed again only after the reply.
        var place = Visitor.PlaceOf(priced);
        await visit.Accost(tollan);
        var said = visit.Overhear(request => request.StartsWith("/dialogueOption", StringComparison.Ordinal));

        await visit.Game.Point(InputKind.PointerMove, place);
        // The reply is chosen by a direct call, so the pointer already rests where the priced row
        // is about to appear.
        Visit.Talk.interactionOptions.First(row => row.RichOptionText!.Text.StartsWith(Lamps, StringComparison.Ordinal)).ActionClicked();
        // The pattern also fails on a null interaction, so the wait ends only once the row really
        // holds a reply with a price. The press follows at once, as the second half of a double
        // click would.
        await visit.Game.Until(() => priced.interaction is { currencyAmmount: > 0 });
        await visit.Game.Point(InputKind.PointerDown, place);
        await visit.Game.Point(InputKind.PointerUp, place);
        await visit.Answered();
        Assert.Empty(said);

        // A click of its own is taken, which shows that the row was guarded for a moment and not
        // disabled. The list fills as requests go out, so the same one is read twice.
        await visit.Game.Click(priced);
        await visit.Answered();
        Assert.Single(said);
    });

    [Fact]
    public void Quick_clicks_on_a_quest_open_its_page_and_press_nothing_there() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Lampwort 6");
        foreach (var quest in (string[])[Ford, "Oil for the Night Watch"])
        {
            await visit.Try($"quest {quest}");
            await visit.Accost("Maive");
            var row = Visit.Talk.interactionOptions.First(row => row.RichOptionText!.Text.StartsWith(quest, StringComparison.Ordinal));
            // The place is worked out once, so the later clicks hit whatever the quest page has
            // put under it.
            await visit.Game.ClickThrice(Visitor.PlaceOf(row));
            await visit.Painted();
            // A stray press on Continue or Cancel could change the page or close the talk. The
            // quest is in the tuple so that a failure names it.
            Assert.Equal((quest, true, "Progress"), (quest, Visit.Talk.IsOpen, Page));
            Visit.Talk.Hide();
            await visit.Painted();
        }
    });

    [Theory]
    [InlineData("Show me your wares", typeof(CanvasMerchantFrame))]
    [InlineData("Mend my gear", typeof(CanvasRepairWindow))]
    [InlineData("Open my vault", typeof(CanvasBank))]
    [InlineData("Auction", typeof(CanvasAuction))]
    public void Each_service_opens_its_window_in_place_of_the_talk(string reply, Type window) => OnTheCanvas(async visit =>
    {
        await visit.Accost("Ysme");
        await visit.Answer(reply);
        // The type is compared exactly, so a window derived from the expected one would not count.
        await visit.Game.Until(() => Scenes.FindComponents<CanvasWindowBase>().Any(one => one.IsOpen && one.GetType() == window));
        Assert.False(Visit.Talk.IsOpen);
    });

    [Fact]
    public void An_offer_that_the_journal_has_asked_for_is_left_to_it_once() => OnTheCanvas(async visit =>
    {
        await visit.Accost("Maive");
        CanvasDialoguePanel.SuppressNextQuestOffer = true;
        await visit.Game.Click(Visit.Talk.interactionOptions[0]);
        await visit.Painted();
        // The flag is static and is used up by the one offer it holds back. The next offer event
        // therefore opens the page again.
        Assert.Equal((false, false), (Visit.Talk.IsOpen, CanvasDialoguePanel.SuppressNextQuestOffer));

        SelvaneEventSystem.DispatchEvent(EVENTS.QUEST_OFFERED_UPDATE, "");
        await visit.Game.Frames(2);
        Assert.Equal(("Offer", true), (Page, Visit.Talk.IsOpen));
    });

    /// <summary>
    /// These titles come out just as they were sent: with a tag at the end, with nothing but the
    /// tag, and with a bold mark that is never closed.
    /// </summary>
    [Theory]
    [InlineData("Oil (Repeatable)", "Oil (Repeatable)")]
    [InlineData("Oil (Complete)", "Oil (Complete)")]
    [InlineData("(Complete)", "(Complete)")]
    [InlineData("<b>Oil", "<b>Oil")]
    public void The_servers_tags_are_worded_anew(string sent, string shown) =>
        Assert.Equal(shown, QuestTerms.TitleOf(new NpcInteractionEntry { interactionTitle = sent }));

    [Fact]
    public void A_popup_asks_or_tells_and_gives_OK_the_keyboard() => OnABareCanvas(async game =>
    {
        var popup = Resources.Load<Template>("canvas/login/popup")!.Make(Scenes.Find("CanvasWindows")).Get<CanvasDialogPopup>()!;
        await game.Frames(2);
        Assert.Same(popup, CanvasDialogPopup.Instance);
        popup.ShowDialogPopup("The lamp is out.", showButton: true);
        await game.Frames(2);
        Assert.Equal(["The lamp is out.", "OK"], TextsOn(popup));
        Assert.Same(popup.okButton!.Object, CanvasFocus.Selected);
        popup.ShowDialogPopup("Wait.", showButton: false);
        // The labels are read without waiting for a frame, so text and buttons must change within
        // the call itself.
        Assert.Equal(["Wait."], TextsOn(popup));
        popup.ShowDialogOptionPopup("Delete: Ann?");
        Assert.Equal(["Delete: Ann?", "No", "Yes"], TextsOn(popup));
    });
}
