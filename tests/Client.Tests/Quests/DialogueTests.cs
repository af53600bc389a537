/*
 * Covers the card on which a villager talks, from its text helpers to whole conversations. The
 * helpers are tested on plain strings, while the other tests open the card by speaking to a
 * summoned villager or by a message, take replies by click or key, and compare the card with the
 * quest log, the chat and the realm's ledger. The card, its bust and the tooltip are static and
 * shared, so several tests check that they go away together or in the right order. A reply has to
 * come to rest before the next step, since its outcome arrives from the realm.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;
using static Qel.QelDialogueWindow;

namespace Tests.People;

public class DialogueTests
{
    const string Ford = "A Light for the Ford";
    const int OilForTheWatch = 18001;

    /// <summary>
    /// The two differ when something else suppresses the card: it is then not shown, yet comes back
    /// without being opened anew. IsShown needs the window's Instance to exist.
    /// </summary>
    static bool IsOpen => QelDialogueWindow.IsOpen;
    static bool IsShown => QelDialogueWindow.Instance!.IsShown;

    /// <summary>
    /// Counts in the realm's own ledger, on the realm's terms through World.Do, so a client that
    /// merely shows a wrong amount cannot satisfy the test.
    /// </summary>
    static long Owned(Visit visit, string name) => GameServers.OwnRealm!.World.Do(world => world.Ledger.Count(visit.Guest, name));

    /// <summary>
    /// The split is made at the last colon, and only if exactly two numbers around a slash follow
    /// it and a name stands before it. "Act II: Wolves:  6 / 5 " thus keeps its first colon, loses
    /// the stray spaces and is done because 6 reaches 5. A trailing "(Complete)" means done without
    /// a count.
    /// </summary>
    [Theory]
    [InlineData("Wolves slain: 3/5", "Wolves slain", "3 / 5", false)]
    [InlineData("Act II: Wolves:  6 / 5 ", "Act II: Wolves", "6 / 5", true)]
    [InlineData("Find the ford (Complete)", "Find the ford", "", true)]
    [InlineData(": 3/5", ": 3/5", "", false)]
    [InlineData("Choose: left/right", "Choose: left/right", "", false)]
    [InlineData("Wolves: 1/2/3", "Wolves: 1/2/3", "", false)]
    public void An_objective_is_split_only_at_a_count(string line, string name, string value, bool done) =>
        Assert.Equal((name, value, done), ParseObjective(line));

    /// <summary>
    /// The bracketed tag is cut from the title and joined to the word for the interaction type.
    /// Where neither has anything to say, as in the last case, the badge is an empty string.
    /// </summary>
    [Theory]
    [InlineData("Quest", "Oil (Repeatable)", "New quest · Repeatable")]
    [InlineData("QuestPregerss", "Oil (Complete)", "Turn-in · Complete")]
    [InlineData("progress_quest", "Oil", "In progress")]
    [InlineData("quest", "Oil", "")]
    public void The_tags_of_a_title_become_its_badge(string type, string title, string badge) => Game.Play(_ =>
    {
        Assert.Equal(("Oil", badge), SplitTitle(new(0, type, title)));
        return Task.CompletedTask;
    });

    /// <summary>
    /// The number counts UTF-16 units, and the cut moves forward when it would fall inside
    /// something. Four units into "A &lt;b&gt;lamp&lt;/b&gt;" lie within the tag, so it is shown
    /// whole; two units into the third text's fire sign would halve a surrogate pair, so both
    /// halves are shown. A bare "&lt;" is no tag and moves nothing.
    /// </summary>
    [Theory]
    [InlineData("Hello", 2, "He", "llo")]
    [InlineData("A <b>lamp</b>", 4, "A <b>", "lamp</b>")]
    [InlineData("1 < 2 always", 4, "1 < ", "2 always")]
    [InlineData("a🔥b", 2, "a🔥", "b")]
    public void The_typing_never_cuts_a_tag_or_a_character(string line, int typed, string shown, string faint) =>
        Assert.Equal($"{shown}<color=#3C382FAA>{faint}</color>", TypedLine.PartlyTyped(line, typed));

    /// <summary>
    /// Follows one quest through refusal, acceptance, a visit too early and the hand-in. The same
    /// two buttons mean different things on each page, so the order of the steps decides what a
    /// click does.
    /// </summary>
    [Fact]
    public void A_quest_is_declined_accepted_and_handed_in_for_the_chosen_reward() => Visit.ToTheWorld(async visit =>
    {
        var maive = await visit.Address("Maive");
        await visit.Reply(Ford);
        await visit.ClickInDialogue("dlg_b2");
        Assert.Empty(Quests.Instance!.questLogEntries);
        await visit.Reply(Ford);
        await visit.ClickInDialogue("dlg_b1");
        Assert.False(IsOpen);
        Assert.True(maive.CheckBooleanProperty("questinprogress"));

        await visit.TalkTo(maive);
        await visit.Reply(Ford);
        Assert.Equal(("In progress", false), (visit.DialogueText("dlg_q_eye"), visit.Dialogue.Need("dlg_b1").Enabled));

        await visit.Try("quest done");
        // Goes back to the list and opens the quest again, so that the page is the one for a
        // finished quest.
        await visit.ClickInDialogue("dlg_b2");
        await visit.Reply(Ford);
        await visit.ClickInDialogue("dlg_b1");
        await visit.ClickInDialogue("dlg_b1");
        Assert.Equal("Choose one reward before you complete this quest.", visit.DialogueText("dlg_note"));

        await visit.ClickInDialogue("dlg_pick_1");
        // With an item's card open, Escape closes only that and leaves the conversation. The next
        // Escape would be for the dialogue.
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (QelTooltip.Visible, IsOpen));

        // An item's card covers neither the other choice nor the button.
        await visit.ClickInDialogue("dlg_pick_0");
        await visit.ClickInDialogue("dlg_pick_1");
        Assert.True(QelTooltip.Visible);
        await visit.ClickInDialogue("dlg_b1");
        // Only the second reward was picked last, so one belt arrives, and the earlier pick of the
        // first must have been replaced.
        Assert.Equal((1, 120, 0, 2), (Owned(visit, "Knotted Belt"), Owned(visit, "Verida"), Owned(visit, "Lampwort"), visit.Stat("level")));
        Assert.Contains($"Quest Complete: {Ford}  —  Rewards: 5x Small Amrita, 250 EXP", visit.ChatLines);
        Assert.Equal(Ford, Assert.Single(Quests.Instance.questHistoryLogEntries).Title);
    });

    /// <summary>
    /// The first clicks come from out of reach, so the player has to walk before the card opens.
    /// Walking away again must close it, stop the bust and forget the villager.
    /// </summary>
    [Fact]
    public void A_click_from_afar_walks_there_and_the_card_stays_until_the_player_leaves() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var tollan = await visit.Summon("Tollan", new(0.8f, 0, 11));
        await visit.Game.Seconds(0.5);
        await visit.ClickAt(Visit.OnScreen(tollan));
        await visit.Game.Seconds(0.5);
        await visit.ClickAt(Visit.OnScreen(tollan));
        await visit.Game.Until(() => IsOpen);
        // A card closed by distance could open on arrival and vanish at once, hence the further
        // second before the check.
        await visit.Game.Seconds(1);
        Assert.True(IsOpen && QelNpcLiveBust.Live);

        await visit.Game.Hold(Key.S, 2.5);
        Assert.False(IsOpen || QelNpcLiveBust.Live);
        Assert.Null(NpcInteraction.Instance!.NpcId);
    });

    /// <summary>
    /// The number keys serve both replies and abilities. The reply closes the card at once, and the
    /// same press must not then fall through to the ability bar.
    /// </summary>
    [Fact]
    public void A_key_that_takes_a_reply_casts_nothing_even_when_the_card_closes() => Visit.ToTheWorld(async visit =>
    {
        await visit.Address("Barro");
        // Gives the ability a target, without which a missing cast would prove nothing.
        SelvaneTarget.TargetByOID((await visit.Summon("Practice dummy", new(-1, 0, 1))).Oid);
        // The realm's thread writes it.
        ConcurrentQueue<string> asked = [];
        visit.Guest.Asks += asked.Enqueue;
        await visit.Game.Press(Key.Alpha1);
        await visit.DialogueAtRest();
        Assert.False(IsOpen);
        Assert.NotEmpty(NpcInteraction.Instance!.MerchantItems);
        Assert.DoesNotContain("/ability", asked);

        await visit.Game.Press(Key.Escape);
        await visit.DialogueAtRest();
        // The counter-check: with no card open the same key does cast, so the silence before was
        // the card's doing.
        await visit.Game.Press(Key.Alpha1);
        await visit.Game.Until(() => asked.Contains("/ability"));
    });

    /// <summary>
    /// The second reply costs 25 Verida. Pressed while the card is hidden, and again under a
    /// question, it must take nothing and Escape must not close the card; pressed once more with
    /// the card in front, the same keys bring 100 down to 75 and close it.
    /// </summary>
    [Fact]
    public void Keys_pay_for_nothing_while_the_card_is_hidden_or_lies_under_a_question() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("give Verida 100");
        await visit.Address("Tollan");
        await visit.Game.Press(Key.Keypad1);
        await visit.DialogueAtRest();

        QelHudSystem.Instance!.SetSuppressor("another window", true);
        Assert.False(IsShown);
        await PressTwoAndEscape();
        QelHudSystem.Instance.SetSuppressor("another window", false);
        QelOverlay.Confirm("Really?", _ => { });
        await visit.Game.Seconds(0.5);
        await PressTwoAndEscape();
        await visit.Decline();
        Assert.Equal((true, 100), (IsShown, Owned(visit, "Verida")));

        await PressTwoAndEscape();
        Assert.Equal((false, 75), (IsOpen, Owned(visit, "Verida")));

        async Task PressTwoAndEscape()
        {
            await visit.Game.Press(Key.Alpha2);
            await visit.DialogueAtRest();
            await visit.Game.Press(Key.Escape);
            await visit.DialogueAtRest();
        }
    });

    /// <summary>
    /// The player has no Verida, so the realm refuses the second reply. The mark of a sent reply
    /// must then go, or the card would seem to wait for an answer.
    /// </summary>
    [Fact]
    public void A_reply_that_cannot_be_paid_leaves_the_others_to_be_taken() => Visit.ToTheWorld(async visit =>
    {
        await visit.Address("Tollan");
        await visit.Reply("Why does");
        await visit.Reply("Light one");
        Assert.True(IsOpen);
        Assert.Null(visit.Dialogue.FindByClass("rep--sent"));
    });

    /// <summary>
    /// The offer is asked for by message with no villager addressed, so there is no list to return
    /// to and either button has to close the card. Accepting logs one quest, declining none.
    /// </summary>
    [Theory]
    [InlineData("dlg_b1", 1)]
    [InlineData("dlg_b2", 0)]
    public void An_offer_asked_for_from_afar_closes_with_either_answer(string button, int logged) => Visit.ToTheWorld(async visit =>
    {
        // The definitions must be loaded before the request, as the offer is built on them.
        await visit.Game.Until(() => Src.WorldReady && Quests.Instance!.questdataloaded);
        NetworkAPI.SendRequest("sv.QUEST_OFFER_REQUEST", new() { ["questID"] = OilForTheWatch });
        await visit.Game.Until(() => IsOpen);
        await visit.DialogueAtRest();
        await visit.ClickInDialogue(button);
        Assert.Equal((false, logged), (IsOpen, Quests.Instance!.questLogEntries.Count));
    });

    [Fact]
    public void A_journey_takes_the_card_away_with_its_bust_and_the_card_of_its_reward() => Visit.ToTheWorld(async visit =>
    {
        await visit.Address("Maive");
        await visit.Reply(Ford);
        await visit.Game.Click(visit.Dialogue.FindByClass("rw")!);
        await visit.Game.Until(() => QelTooltip.Visible);

        await visit.GoTo("Qel_MainWorld");
        Assert.Equal((false, false, false), (IsOpen, QelNpcLiveBust.Live, QelTooltip.Visible));
    });

    /// <summary>
    /// Polls until the head has moved by more than 0.002 units; a frozen pose would run into the
    /// time limit.
    /// </summary>
    [Fact]
    public void The_bust_of_somebody_who_stands_still_breathes() => Visit.ToTheWorld(async visit =>
    {
        await visit.Address("Maive");
        var head = Scenes.Find("~QelNpcBust")!.GetInChildren<Skeleton>()![BodyBone.Head]!;
        var before = head.Position;
        await visit.Game.Until(() => Vector3.Distance(before, head.Position) > 0.002f);
    });

    /// <summary>
    /// The message promises nine million replies but holds one. It has to be rejected before
    /// anything of it is applied; the foreign npcOid would otherwise send later replies to the
    /// wrong speaker, which the reply at the end would reveal.
    /// </summary>
    [Fact]
    public void A_broken_list_leaves_the_card_as_it_was() => Visit.ToTheWorld(async visit =>
    {
        var maive = await visit.Address("Maive");
        var before = visit.Replies;
        Dictionary<string, EncodedValue> millions = new()
        {
            ["npcOid"] = new OID(maive.Oid + 1), ["numInteractions"] = 9_000_000, ["dialogue_text"] = "",
            ["interactionType_0"] = "Quest", ["interactionTitle_0"] = "Half a list", ["interactionID_0"] = 1,
        };
        Assert.Throws<InvalidDataException>(() => NetworkAPI.ExtensionHandlers["npc_interactions"].Single()(millions));
        await visit.DialogueAtRest();
        Assert.Equal(before, visit.Replies);

        await visit.Reply(Ford);
        Assert.Equal(Ford, visit.DialogueText("dlg_q_name"));
    });

    /// <summary>
    /// With the villager gone there is no bust and no distance to show, but the text stays readable
    /// and a farewell must still close the card.
    /// </summary>
    [Fact]
    public void The_card_outlives_a_speaker_who_vanishes() => Visit.ToTheWorld(async visit =>
    {
        await visit.Dismiss(await visit.Address("Maive"));
        await visit.Game.Until(() => NpcInteraction.Instance!.Npc is null);
        await visit.DialogueAtRest();
        Assert.Equal((true, false, ""), (IsOpen, QelNpcLiveBust.Live, visit.DialogueText("dlg_dist")));
        await visit.Reply("Goodbye");
        Assert.False(IsOpen);
    });
}
