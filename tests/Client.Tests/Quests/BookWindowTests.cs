/*
 * Plays the quest book, the tracker and the journal as a player would, in a running client joined
 * to a realm. A test hands Visit.ToTheWorld an async script; the script acts through the tracker,
 * the book window or QelQuestBook itself, waits for frames, seconds or the realm's answer, and
 * then compares label texts with the static state of QelQuestBook. Quests are found by title, so
 * the titles, the order of the lines and the amounts a quest asks for are fixed data here. The
 * waits belong to the scripts: an assertion that comes before them may read the state from before
 * the action.
 */
using Qel;
using Selvane;
using State = Qel.QelQuestBook.State;

namespace Tests.QuestBook;

public class BookWindowTests
{
    const string Reeds = "Something in the Reeds", Wet = "What Burns in the Wet";

    static State StateOf(string title) => QelQuestBook.StateOf(Visit.Quest(title));

    /// <summary>
    /// One button serves the whole quest: the first press accepts it, the second sets off towards
    /// the objective, and after three kills the same button hands it in. The presses must therefore
    /// come in this order, with the label read between them to prove which meaning the button had.
    /// </summary>
    [Fact]
    public void The_tracker_takes_a_newcomer_through_the_first_step() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld");
        await visit.PressTrackerVerb(Reeds);
        await visit.PressTrackerVerb(Reeds);
        Assert.StartsWith("WALKING TO MIRE  ·  ", visit.Tracker.Need<Label>("qt_say").Text);
        // The walk is really made, so arrival is polled for up to 60 seconds, and anywhere within
        // 20 units of the first objective counts.
        await visit.Game.Until(() => Vector3.Distance(visit.Player.Position, Visit.Quest(Reeds).objectives[0].where.Position) < 20, seconds: 60);

        await visit.Fell("Mire", 3);
        Assert.Equal("READY TO HAND IN  ·  SOMETHING IN THE REEDS", visit.Tracker.Need<Label>("qt_say").Text);
        await visit.PressTrackerVerb(Reeds);
        // Handing in the first quest also starts the next one: nothing here accepts it, yet it
        // must already be Active.
        Assert.Equal((State.Done, State.Active), (StateOf(Reeds), StateOf(Wet)));

        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.TrackerRow(Wet).FindByClass("qte__t")!);
        Assert.Equal(Wet, visit.BookText("qs_title"));
    });

    /// <summary>
    /// Guards against surplus clicks. Accepting turns the same button into the one that sets off,
    /// so a hasty second or third click could start a walk that nobody asked for.
    /// </summary>
    [Fact]
    public void Quick_presses_on_the_tracker_take_a_quest_or_hand_it_in_and_do_not_set_off() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld");
        await Press();
        Assert.Equal(State.Active, StateOf(Reeds));
        await visit.Fell("Mire", 3);
        await Press();
        Assert.Equal((State.Done, State.Active), (StateOf(Reeds), StateOf(Wet)));

        // Waits for the row, because it appears only some time after arrival or a change. The
        // button's place is worked out once, before the clicks, so the three land on one point
        // even if the row changes under them. The destination that stays null proves that no click
        // was taken for setting off.
        async Task Press()
        {
            await visit.Game.Until(() => visit.Tracker.Find($"qt_row_{Visit.Quest(Reeds).id}") is { IsShown: true });
            await visit.Game.Seconds(0.5);
            await visit.Game.ClickThrice(Visitor.PlaceOf(visit.TrackerRow(Reeds).Need("qt_verb")));
            await visit.Game.Seconds(0.5);
            Assert.Null(Qel.Journeys.Destination);
        }
    });

    /// <summary>
    /// Checks two limits, eight quests in hand and three followed. Accepting follows the quests
    /// while there is room, so orders 0, 1 and 2 are followed at first; following orders[4] drops
    /// orders[0] and leaves 1, 2 and 4.
    /// </summary>
    [Fact]
    public void A_ninth_quest_is_refused_until_one_is_abandoned_and_a_fourth_followed_drops_the_oldest() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 12");
        var orders = QelQuestBook.Line("apva.zurorud");
        foreach (var order in orders.Take(8)) QelQuestBook.Accept(order);
        await visit.OpenBook();
        Assert.Equal(("YOUR JOURNAL IS FULL  (8)", false), (visit.BookText("qs_do_t"), visit.Book.Need("qs_do").Enabled));

        await visit.ClickInBook("qs_tab_apva");
        await visit.TurnTo(orders[4].title);
        await visit.ClickInBook("qs_track");
        Assert.Equal([orders[1].id, orders[2].id, orders[4].id], QelQuestBook.Tracked);
        // Abandoning asks a question first, and only the agreement frees the place. The count then
        // falls from 8 to 7 and the button, disabled until now, offers ACCEPT again.
        await visit.ClickInBook("qs_abandon");
        await visit.Agree();
        await visit.Game.Seconds(0.5);
        Assert.Equal(("7 / 8", "ACCEPT"), (visit.BookText("qs_journal"), visit.BookText("qs_do_t")));

        // orders[5] is among the first eight and still in hand, so this double-click has nothing
        // to accept; it comes between so that orders[4] is then double-clicked from another
        // quest's page. That second one must accept the abandoned quest again, which fills the
        // journal back to eight.
        await visit.DoubleClick(visit.Book.Need($"qs_row_{orders[5].id}"));
        await visit.DoubleClick(visit.Book.Need($"qs_row_{orders[4].id}"));
        Assert.Equal(State.Active, QelQuestBook.StateOf(orders[4]));
    });

    /// <summary>
    /// Three outcomes of one button. Walking closes the book, a map without pathing keeps it open
    /// with the reason, and a target on another map closes it in favour of the atlas. Only the
    /// middle case has mayWalk false, which is why !mayWalk serves as the expected IsOpen.
    /// </summary>
    [Theory]
    [InlineData("Washing Day", true, QelQuestNav.Result.Walking, "WALKING TO MIRE")]
    [InlineData("Washing Day", false, QelQuestNav.Result.NoPathing, "AUTO-WALK IS NOT AVAILABLE ON THIS MAP")]
    [InlineData("A Flame for the Mountain", true, QelQuestNav.Result.OtherMap, "LAMPWORT IS HUNTED IN SHAMBALA  ·  TRAVEL THERE FIRST")]
    public void Go_closes_the_book_only_when_it_leads_somewhere(string title, bool mayWalk, QelQuestNav.Result result, string said) =>
        Visit.ToTheWorld(async visit =>
        {
            await visit.Try("level 5");
            await visit.SetOut();
            // This static switch alone tells the first two cases apart, as both use the same
            // quest, and it has to be set before the button is clicked.
            QelTuning.PathOn = mayWalk;
            QelQuestBook.Accept(Visit.Quest(title));
            QelChronicleWindow.OpenQuest(Visit.Quest(title).id);
            await visit.Game.Seconds(0.7);
            await visit.ClickInBook("qs_go");
            Assert.Equal((result, !mayWalk), (QelQuestNav.Last, QelChronicleWindow.IsOpen));
            var leadsToTheAtlas = result == QelQuestNav.Result.OtherMap;
            Assert.Equal(leadsToTheAtlas, QelAtlasWindow.IsOpen);
            // The words are looked for in the atlas when it has opened and in the book otherwise.
            // In the walking case the book is already closed, but its elements are still there to
            // be searched.
            var texts = (leadsToTheAtlas ? visit.Atlas : visit.Book).Descendants.OfType<TextElement>();
            Assert.Contains(texts, text => text.Text.StartsWith(said, StringComparison.Ordinal));
            if (!leadsToTheAtlas) return;
            // Escape must lead back to the book that the atlas replaced, not out of both windows.
            await visit.Game.Press(Key.Escape);
            Assert.Equal((false, true), (QelAtlasWindow.IsOpen, QelChronicleWindow.IsOpen));
        });

    /// <summary>
    /// The Oath and the Debt are two entries of the line that share step 8, so the step after them
    /// is 9 and not 10. Numbering by position in the list would break this.
    /// </summary>
    [Theory]
    [InlineData("The Oath in the Court", 8), InlineData("The Debt in the Court", 8), InlineData("The Mother of Mires", 9)]
    public void What_two_tribes_do_at_one_point_is_one_step_of_the_story(string title, int step) => Visit.ToTheWorld(async visit =>
    {
        QelChronicleWindow.OpenQuest(Visit.Quest(title).id);
        await visit.Game.Seconds(0.7);
        Assert.Contains($"STEP {step} OF 9", visit.BookText("qs_sub"));
    });

    /// <summary>
    /// Six herbs are shared out in the order of acceptance: the first order takes the 4 it needs
    /// and the second gets the 2 left over. Accepting them the other way round would change both
    /// numbers.
    /// </summary>
    [Fact]
    public void Two_orders_that_want_the_same_do_not_count_it_twice() => Visit.ToTheWorld(async visit =>
    {
        var (sills, nets) = (Visit.Quest("A Sprig for Every Sill"), Visit.Quest("Nets and What Is in Them"));
        await visit.Try("level 5");
        QelQuestBook.Accept(sills);
        QelQuestBook.Accept(nets);
        await visit.Receive("Lampwort", 6);
        Assert.Equal((4, 2), (QelQuestBook.Progress(sills, 0), QelQuestBook.Progress(nets, 1)));
        QelQuestBook.HandIn(sills);
        await visit.Answered();
        // The four herbs leave the bags with the hand-in, and the second order must still stand at
        // 2. It would jump if their share were released while the herbs still counted as carried.
        Assert.Equal(2, QelQuestBook.Progress(nets, 1));
    });

    /// <summary>
    /// A kill of a Mire advances Washing Day and so refreshes the open book. That refresh must keep
    /// the scroll offset as well as the search field's text and focus.
    /// </summary>
    [Fact]
    public void A_kill_moves_neither_the_list_nor_the_search() => Visit.ToTheWorld(async visit =>
    {
        QelQuestBook.Accept(Visit.Quest("Washing Day"));
        await visit.OpenBook();
        await visit.ClickInBook("qs_tab_apva");
        await visit.ClickInBook("qs_search");
        await visit.Game.Type("E");
        // The filtered list gets three frames to settle before it is scrolled, so that the offset
        // of 400 is put to the test by the kill and not by the typing.
        await visit.Game.Frames(3);
        var list = visit.Book.Need<ScrollView>("qs_rows");
        list.Offset = new(0, 400);
        await visit.Fell("Mire");
        Assert.Equal(400, list.Offset.Y);

        // The field is not clicked again, so these letters reach it only if it kept its focus and
        // its "E". Together they make "Erry", which matches inside "Ferryman" whatever the case of
        // the letters.
        await visit.Game.Type("rry");
        await visit.Game.Frames(3);
        Assert.Equal(("0 / 1", "The Ferryman's Hat"), (visit.BookText("qs_list_n"), visit.BookText("qs_title")));
    });

    /// <summary>
    /// The book moves on by itself some time after a hand-in. A page turned by the player within
    /// that time must cancel the move, so the turn comes straight after the click and the check 1.5
    /// seconds later.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void After_a_quest_the_book_turns_to_the_next_unless_the_player_turns_it(bool turnsItself) => Visit.ToTheWorld(async visit =>
    {
        const string Sills = "A Sprig for Every Sill", Hat = "The Ferryman's Hat";
        QelQuestBook.Accept(Visit.Quest(Sills));
        await visit.Receive("Lampwort", 4);
        QelChronicleWindow.OpenQuest(Visit.Quest(Sills).id);
        await visit.Game.Seconds(0.7);
        await visit.ClickInBook("qs_do");
        if (!turnsItself) await visit.TurnTo(Hat);
        await visit.Game.Seconds(1.5);
        var next = QelQuestBook.Current("apva.zurorud")!.title;
        // Were the Hat the next quest of the line, both cases would end on the same page and prove
        // nothing.
        Assert.NotEqual(Hat, next);
        Assert.Equal(turnsItself ? next : Hat, visit.BookText("qs_title"));
    });

    /// <summary>
    /// In the journal tab the finished quest drops out and another takes its page at once, so a
    /// stamp still being shown would mark the wrong quest. Nine herbs less the four handed in leave
    /// five, which proves that the hand-in went through.
    /// </summary>
    [Fact]
    public void In_the_journal_the_stamp_does_not_fall_on_the_next_quest() => Visit.ToTheWorld(async visit =>
    {
        QelQuestBook.Accept(Visit.Quest("A Sprig for Every Sill"));
        QelQuestBook.Accept(Visit.Quest("The Ferryman's Hat"));
        var herbs = await visit.Receive("Lampwort", 9);
        await visit.OpenBook();
        await visit.ClickInBook("qs_tab_journal");
        await visit.ClickInBook("qs_do");
        await visit.Answered();
        Assert.Equal(("The Ferryman's Hat", 5), (visit.BookText("qs_title"), QelQuestBook.BagCount(herbs.templateId)));
        Assert.Null(visit.Book.FindByClass("cq__stamp--on"));
    });

    /// <summary>
    /// Covers the two ways a villager's quest can end. The Ford asks for a choice of reward, so the
    /// book can only send the player back to Maive; the Oil has none, so the tracker hands it in on
    /// the spot.
    /// </summary>
    [Fact]
    public void What_a_villager_gives_is_followed_and_stands_in_the_journal_until_it_is_finished_and_when_it_is_taken_again() => Visit.ToTheWorld(async visit =>
    {
        const string Oil = "Oil for the Night Watch", Ford = "A Light for the Ford";
        var maive = await visit.Address("Maive");
        await Take(Ford);
        await visit.Game.Until(() => visit.Tracker.Find($"qt_row_{Visit.Quest(Ford).id}") is { IsShown: true });
        await visit.OpenBook();
        await visit.ClickInBook("qs_tab_journal");
        Assert.Equal((Ford, "IN PROGRESS  ·  0%"), (visit.BookText("qs_title"), visit.BookText("qs_do_t")));

        // It ends with a choice, for which the player has to go back.
        await visit.Try("quest done");
        await visit.Answered();
        // The book redraws after the answer has come, so two frames pass before its button is
        // read.
        await visit.Game.Frames(2);
        Assert.Equal("GO BACK TO MAIVE", visit.BookText("qs_do_t"));
        await visit.Game.Press(Key.Escape);

        // The second round starts from a quest that is already Done, and it must be offered, taken
        // and finished just as in the first.
        for (var time = 0; time < 2; time++)
        {
            await visit.TalkTo(maive);
            await Take(Oil);
            Assert.True(QelQuestBook.IsInHand(Visit.Quest(Oil)));
            await visit.Receive("Lampwort", 3);
            await visit.Answered();
            await visit.PressTrackerVerb(Oil);
            await visit.Answered();
            Assert.Equal(State.Done, StateOf(Oil));
        }

        // Needs an open conversation that lists the quest. It returns only when the realm has
        // answered, so the caller can rely on the quest being in hand.
        async Task Take(string quest)
        {
            await visit.Reply(quest);
            await visit.ClickInDialogue("dlg_b1");
            await visit.Answered();
        }
    });

    /// <summary>
    /// A title quest stays hidden until the realm gives it, and its progress comes from there: two
    /// kills of five read as 40%. Handing it in is a request that may be refused, so the book may
    /// celebrate and stop following only after the realm agrees.
    /// </summary>
    [Fact]
    public void A_title_quest_runs_on_the_realm_and_is_handed_in_from_the_book() => Visit.ToTheWorld(async visit =>
    {
        var title = Visit.Quest("Warden of the Shore");
        Assert.False(QelTitleQuestLine.Shown(title));
        await visit.Try($"quest {title.title}");
        await visit.Fell("Mire", 2);
        await visit.Answered();
        QelChronicleWindow.OpenQuest(title.id);
        await visit.Game.Seconds(0.7);
        Assert.Equal("IN PROGRESS  ·  40%", visit.BookText("qs_do_t"));

        await visit.ClickInBook("qs_track");
        await visit.Try("quest done");
        // Full bags refuse the reward, which is no end.
        await visit.Try("fill");
        await visit.ClickInBook("qs_do");
        await visit.Answered();
        Assert.False(IsCelebrated());
        Assert.Equal([title.id], QelQuestBook.Tracked);
        // Removes one item straight from the realm's ledger to free a place in the bags, so that
        // the next attempt differs from the refused one only in that.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, visit.Guest.Belongings.Items.First(static item => item.Spot.Area == Realm.Area.Bags).Id).Close());

        // An error that comes meanwhile need not be about the quest.
        visit.Guest.Asks += request =>
        {
            if (request.Contains("TURNIN_QUEST")) visit.Guest.Tell("error_message", new() { ["ErrorText"] = "Too far away" });
        };
        await visit.ClickInBook("qs_do");
        await visit.Answered();
        Assert.Equal(State.Done, QelQuestBook.StateOf(title));
        Assert.True(IsCelebrated());
        Assert.Empty(QelQuestBook.Tracked);

        bool IsCelebrated() => visit.Book.FindAll<TextElement>().Exists(static text => text.Text.StartsWith("QUEST COMPLETE", StringComparison.Ordinal));
    });
}
