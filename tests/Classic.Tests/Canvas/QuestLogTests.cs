/*
 * Follows quests through the log, the journal and the cards on the screen, from the offer to being
 * followed, handed in or given up. Take starts quests by command, while the journal tests go
 * through the page's own buttons, whose meaning changes with the state of the quest. Rows,
 * Followed and Page look up the canvas at each use, so they show its state at that moment. The
 * tests let the canvas be painted before they read it. Two theories at the end check wording,
 * tallies and the light of the cards without a canvas.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The quests that a player has: in the log, in the journal and followed on the screen.</summary>
public class QuestLogTests
{
    /// <summary>
    /// The quest that the journal opens on, as 1-1, when the player has none.
    /// </summary>
    const string Ford = "A Light for the Ford";

    /// <summary>
    /// Each use makes a new array, so an index means the row standing there now and not the one
    /// from an earlier use.
    /// </summary>
    static CanvasQuestListEntry[] Rows => [.. Scenes.FindComponents<CanvasQuestListEntry>()];
    static string[] Followed => [.. Scenes.FindComponents<CanvasQuestPreviewCard>().Select(card => card.titleLabel!.Text)];
    static CanvasQuestJournalDetail Page => Find<CanvasQuestJournalDetail>();

    /// <summary>
    /// Quests are taken in the given order, on which the tests' expected order of rows and cards
    /// rests. The canvas is painted once, after the last.
    /// </summary>
    static async Task Take(Visit visit, params string[] quests)
    {
        foreach (var quest in quests) await visit.Try($"quest {quest}");
        await visit.Painted();
    }

    [Fact]
    public void Four_quests_can_be_followed_and_one_too_many_springs_back() => OnTheCanvas(async visit =>
    {
        await visit.Try("level 20");
        // Five are taken for four places, so that the last toggle has something to run up against.
        await Take(visit, Ford, "Oil for the Night Watch", "The Steward's Count", "Warden of the Shore", "Lionheart");
        var errors = new List<string?>();
        using var wiring = new Wiring();
        // Disposing of the wiring ends this subscription with the test, so the list gathers errors
        // from this test alone.
        wiring.Event(EVENTS.ERROR_MESSAGE, update => errors.Add(update.eventArgs?[0]));

        await visit.Game.Press(Key.L);
        await visit.Painted();
        foreach (var row in Rows) await visit.Game.Click(row.questSelectedToggle!);
        await visit.Game.Frames(2);
        // The fifth toggle is clicked like the others but has to go back off, and the limit is
        // told exactly once.
        Assert.Equal([true, true, true, true, false], Rows.Select(row => row.questSelectedToggle!.IsOn));
        Assert.Equal("Quests you can follow at once: 4", Assert.Single(errors));
        Assert.Equal([Ford, "Oil for the Night Watch", "The Steward's Count", "Warden of the Shore"], Followed);

        // What is done goes to the end, and what is given up leaves the screen.
        await visit.Receive("Lampwort", 3);
        await visit.Painted();
        // Three Lampwort fulfil the second quest, and its card moves behind those still open.
        Assert.Equal("Oil for the Night Watch (Complete)", Followed[^1]);
        // The log keeps its own order: the third row is still The Steward's Count, although the
        // cards have been rearranged.
        await visit.Game.Click(Rows[2]);
        await visit.Game.Click(Named("Abandon"));
        await visit.Agree();
        await visit.Painted();
        Assert.Equal([Ford, "Warden of the Shore", "Oil for the Night Watch (Complete)"], Followed);
    });

    [Fact]
    public void A_quest_is_taken_from_the_journal_followed_and_given_up() => OnTheCanvas(async visit =>
    {
        await visit.PressTool("JournalPanel");
        Assert.Equal(("1-1  |  " + Ford, "Accept Quest"), (Page.titleLabel!.Text, Page.acceptButtonLabel!.Text));
        // A click at the same place then takes the offer, and the next one gives the quest up.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Page.acceptButton!));
        await visit.Painted();
        // Three quick clicks must go no further than the offer: no quest is in the log, and no
        // question about giving it up stands open.
        Assert.Equal((0, false), (Quests.Instance!.questLogEntries.Count, Qel.QelOverlay.IsAsking));
        // The talk's window leaves this offer to the journal.
        Assert.False(Visit.Talk.IsOpen);
        // The way to whoever gives it comes back into the place of the button that declines it.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Page.cancelButton!));
        Assert.True(CanvasQuestJournalPanel.Instance!.IsOpen);
        // Taking a quest needs two clicks with a painting in between: one fetches the offer, the
        // next accepts it.
        await visit.Game.Click(Page.acceptButton!);
        await visit.Painted();
        await visit.Game.Click(Page.acceptButton!);
        await visit.Painted();
        Assert.Equal(Ford, Assert.Single(Quests.Instance!.questLogEntries).Title);

        await visit.Game.Click(Page.trackingToggle!);
        await visit.Game.Frames(2);
        Assert.Equal([Ford], Followed);
        // With the quest taken, the button that declined the offer now gives the quest up, and it
        // asks first.
        await visit.Game.Click(Page.cancelButton!);
        await visit.Agree();
        await visit.Painted();
        Assert.Empty(Quests.Instance.questLogEntries);
        // A quest given up is on offer again.
        Assert.Equal("Accept Quest", Page.acceptButtonLabel.Text);
    });

    [Fact]
    public void What_the_journal_does_not_name_is_in_its_last_tab_and_can_be_handed_in_there() => OnTheCanvas(async visit =>
    {
        await Take(visit, "Warden of the Shore");
        await visit.Try("quest done");
        await visit.PressTool("JournalPanel");
        Assert.Equal(("Warden of the Shore", "Turn In"), (Page.titleLabel!.Text, Page.acceptButtonLabel!.Text));
        await visit.Game.Click(Page.acceptButton!);
        await visit.Painted();
        Assert.Equal("Completed", Page.acceptButtonLabel.Text);
        Assert.Single(Quests.Instance!.questHistoryLogEntries);
    });

    [Fact]
    public void An_offer_that_never_comes_does_not_swallow_the_next_one() => OnTheCanvas(async visit =>
    {
        await visit.PressTool("JournalPanel");
        // The quest begins in the realm before the journal asks for it, so the click that follows
        // gets no offer. A journal still waiting would claim the offer that Ysme makes later, and
        // her talk window would stay without it.
        visit.InRealm(world => world.Get<Realm.Quests>().Begin(visit.Guest, Ford));
        await visit.Game.Click(Page.acceptButton!);
        await visit.Painted();
        CanvasQuestJournalPanel.Instance!.Hide();
        await visit.Accost("Ysme");
        await visit.Answer("The Steward's Count");
        Assert.True(Visit.Talk.questOfferPanel.IsActive);
    });

    [Fact]
    public void An_offer_in_the_journal_ends_with_the_next_one_from_somebody_else() => OnTheCanvas(async visit =>
    {
        await visit.PressTool("JournalPanel");
        await visit.Game.Click(Page.acceptButton!);
        await visit.Painted();
        // The button to decline is the sign that an offer stands open in the journal; after Ysme's
        // offer it must be gone.
        Assert.True(Page.cancelButton!.IsActive);
        CanvasQuestJournalPanel.Instance!.Hide();
        await visit.Accost("Ysme");
        await visit.Answer("The Steward's Count");
        Visit.Talk.Hide();
        await visit.PressTool("JournalPanel");
        Assert.Equal((false, "Accept Quest"), (Page.cancelButton.IsActive, Page.acceptButtonLabel!.Text));
    });

    /// <summary>
    /// A name followed by "slain" is turned round, and a space is put before the colon. A tally is
    /// complete when both numbers agree and are above zero: 10/10 and 5/5 are, 3/10 and 0/0 are
    /// not. With no words before the tally nothing is shown.
    /// </summary>
    [Theory]
    [InlineData("Wolf slain: 3/10", "slain Wolf : 3/10", false)]
    [InlineData("Wolves driven off: 10/10", "Wolves driven off : 10/10", true)]
    [InlineData("Wolves driven off (5/5)", "Wolves driven off (5/5)", true)]
    [InlineData("Wolves driven off (0/0)", "Wolves driven off (0/0)", false)]
    [InlineData(": 0/0", "", false)]
    public void Objectives_are_worded_and_their_tallies_read(string sent, string shown, bool isDone) =>
        Assert.Equal((shown, isDone), (QuestTerms.ObjectiveOf(sent), CanvasQuestPreviewCard.IsObjectiveComplete(sent)));

    /// <summary>
    /// Edge n is brightest, at 1, when the phase equals n, and rests at 0.1 when it is a step or
    /// more away. Halfway between two edges both have 0.55, and at 3.5 these are the last and the
    /// first, so the round closes. Rounding to three places keeps float error out of the
    /// comparison.
    /// </summary>
    [Theory]
    [InlineData(0f, 1f, 0.1f, 0.1f, 0.1f)]
    [InlineData(0.5f, 0.55f, 0.55f, 0.1f, 0.1f)]
    [InlineData(3.5f, 0.55f, 0.1f, 0.1f, 0.55f)]
    public void The_light_runs_clockwise(float phase, params float[] edges) =>
        Assert.Equal(edges, Enumerable.Range(0, 4).Select(edge => MathF.Round(CanvasQuestPreviewCard.EdgePulse(phase, edge), 3)));
}
