/*
 * Checks what the quest journal keeps and how it copes with bad input. Progress has to outlive a
 * restart and a change of character, a hand-in that fails must cost nothing, and a catalogue that
 * cannot be read must leave an empty book in a game that still runs. The state is read from
 * QelQuestBook, whose saved form is JSON in Preferences under a key of the current character.
 */
using Qel;
using State = Qel.QelQuestBook.State;

namespace Tests.QuestBook;

public class JournalTests
{
    const string Reeds = "Something in the Reeds", Washing = "Washing Day";

    /// <summary>
    /// The second script runs after the restart. Nothing waits after the last two kills, so they
    /// count only if saved as they happen. The successor of the finished quest is followed first,
    /// as it began before Washing Day.
    /// </summary>
    [Fact]
    public void A_restart_loses_nothing_not_even_the_last_kill() => Visit.AcrossARestart(async visit =>
    {
        QelQuestBook.Accept(Visit.Quest(Reeds));
        await visit.Fell("Mire", 3);
        await visit.PressTrackerVerb(Reeds);
        QelQuestBook.Accept(Visit.Quest(Washing));
        await visit.Fell("Mire", 2);
    }, async visit =>
    {
        await visit.Game.Until(() => visit.Tracker.Find($"qt_row_{Visit.Quest(Washing).id}") is not null);
        Assert.Equal((State.Done, 2), (QelQuestBook.StateOf(Visit.Quest(Reeds)), QelQuestBook.Progress(Visit.Quest(Washing), 0)));
        Assert.Equal([Visit.Quest("What Burns in the Wet").id, Visit.Quest(Washing).id], QelQuestBook.Tracked);
    });

    /// <summary>
    /// The order wants 4 of a stack of 9, and with full bags the rest has no place to go. The quest
    /// must stay Ready with its herbs untouched.
    /// </summary>
    [Fact]
    public void A_stack_that_cannot_be_split_is_not_handed_in() => Visit.ToTheWorld(async visit =>
    {
        var order = Visit.Quest("A Sprig for Every Sill");
        QelQuestBook.Accept(order);
        var herbs = await visit.Receive("Lampwort", 9);
        await visit.Try("fill");
        var held = QelQuestBook.BagCount(herbs.templateId);
        await visit.PressTrackerVerb(order.title);
        await visit.Answered();
        Assert.Equal((State.Ready, held), (QelQuestBook.StateOf(order), QelQuestBook.BagCount(herbs.templateId)));
    });

    [Fact]
    public void The_story_does_not_point_back_at_the_step_of_other_tribes() => Visit.ToTheWorld(async visit =>
    {
        var story = QelQuestBook.Line(QelQuestBook.MainLine);
        var name = visit.Guest.Name;
        var key = QelQuestBook.Key!;
        var last = story[^1];
        var done = story.Where(step => step != last && QelQuestBook.TribeOk(step)).Select(step => step.id).ToList();
        // Two entries are left undone: the last step and the one that belongs to other tribes.
        Assert.Equal(story.Count - 2, done.Count);

        // The save is written while another character is in play, so that the first one's journal
        // reads it afresh on return and does not write over it. The key is taken beforehand, since
        // it follows the character.
        await visit.ChangeCharacter("Second");
        Preferences.Set(key, $$"""{"done":[{{string.Join(',', done)}}]}""");
        await visit.ChangeCharacter(name, returns: true);
        Assert.Equal((last, State.Locked), (QelQuestBook.Current(QelQuestBook.MainLine), QelQuestBook.StateOf(last)));
    });

    /// <summary>
    /// The texts are broken JSON, a null root, null lists and null entries within lists. They are
    /// put in place before the visit begins, because the catalogue is read at the start; the kill
    /// and the opened book then prove that neither trips over the missing lines.
    /// </summary>
    [Theory]
    [InlineData("""{"quests":[{"id":""")]
    [InlineData("null")]
    [InlineData("""{"lines":null,"quests":null}""")]
    [InlineData("""{"lines":[null],"quests":[null,{"id":1,"line":null,"after":null,"objectives":[null]}]}""")]
    public void A_broken_catalogue_leaves_an_empty_book_and_the_game_goes_on(string text) => Game.Play(async game =>
    {
        game.Expect("the catalogue did not parse");
        Resources.Add(QelQuestBook.CataloguePath, text);
        var visit = await Visit.Begin(game);
        await visit.Fell("Mire");
        await visit.OpenBook();
        Assert.True(QelChronicleWindow.IsOpen);
        Assert.Empty(QelQuestBook.Line(QelQuestBook.MainLine));
        await visit.End();
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });
}
