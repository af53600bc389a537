/*
 * Plays through the sample's notes window as a player would: select a row, press "finish", answer
 * the question and read what is said. The sample starts with four unfinished notes. Some tests
 * change the notebook directly in the realm or lose its answer, to see that the window follows the
 * realm's data and does not stay stuck.
 */
using Qel;
using Sample;
using static Tests.Windows.Desk;

namespace Tests.Windows;

public class NotesTests
{
    [Fact]
    public void A_note_that_is_finished_moves_to_the_other_tab() => Desk.Play(async desk =>
    {
        var first = Rows[0];
        var second = Titles[1];
        await desk.AskAbout(1);
        await desk.Click("question_yes");
        // The first row must be the same element as before, so new data updates the rows that
        // remain and does not rebuild the list.
        Assert.Equal((3, first, "Struck from the list."), (Rows.Count, Rows[0], Said));
        Assert.False(Notepad.Need("finish").Enabled);
        await desk.Click("done");
        Assert.Equal([second], Titles);
    });

    [Fact]
    public void A_press_that_spans_new_data_still_selects_its_row() => Desk.Play(async desk =>
    {
        var row = Rows[2];
        var at = row.Panel!.ToScreen(row.PanelArea.Centre);
        await desk.Game.Point(InputKind.PointerDown, at);
        // New data arrives between press and release. The press counts only if the element under
        // the pointer outlives it.
        Notes.Ask();
        await desk.Settle();
        await desk.Game.Point(InputKind.PointerUp, at);
        Assert.Contains("qel-row--selected", Rows[2].Classes);
    });

    [Fact]
    public void A_question_goes_unanswered_when_what_it_named_has_changed() => Desk.Play(async desk =>
    {
        await desk.AskAbout(0);
        Assert.True(IsAsking);
        // The note is finished in the realm, past the window, so the question loses its subject
        // and goes without a word being said.
        desk.Visit.InRealm(_ => Notebook.Finish(desk.Visit.Guest, new() { ["id"] = 0 }));
        await desk.Settle();
        Assert.Equal((false, 3, null), (IsAsking, Rows.Count, Said));
    });

    [Fact]
    public void An_errand_that_nobody_gave_cannot_be_struck() => Desk.Play(async desk =>
    {
        desk.Visit.InRealm(_ => Assert.Throws<Realm.Refusal>(() => Notebook.Finish(desk.Visit.Guest, new() { ["id"] = 4 })));
        await desk.Settle();
        Assert.Equal(4, Rows.Count);
    });

    [Fact]
    public void One_Escape_takes_the_question_and_the_next_the_window() => Desk.Play(async desk =>
    {
        await desk.AskAbout(0);
        // The question lies over the window and takes the first Escape for itself.
        await desk.Game.Press(Key.Escape);
        Assert.Equal((false, true), (IsAsking, NotesWindow.IsOpen));
        await desk.Game.Press(Key.Escape);
        Assert.False(GameWindow.AnyOpen);
    });

    [Fact]
    public void A_lost_answer_frees_the_button_after_its_time() => Desk.Play(async desk =>
    {
        await desk.AskAbout(0);
        // The answer to the next request is lost, so only the window's own time limit can free the
        // button.
        await desk.Visit.Try("drop");
        await desk.Click("question_yes");
        Assert.False(Notepad.Need("finish").Enabled);
        await desk.Game.Until(() => Said == "No answer yet.");
        await desk.Game.Frames();
        Assert.True(Notepad.Need("finish").Enabled);
    });

    [Fact]
    public void A_double_click_answers_only_the_question_that_was_read() => Desk.Play(async desk =>
    {
        var accepted = new List<string>();
        // The second question waits behind the first. Three quick clicks on the same button must
        // answer "sell" and not run on into "destroy".
        foreach (var what in new[] { "sell", "destroy" }) Question.Put(Notepad, what, yes: () => accepted.Add(what));
        await desk.Settle();
        var yes = Notepad.Need("question_yes");
        await desk.Game.ClickThrice(Visitor.PlaceOf(yes));
        Assert.Equal(["sell"], accepted);

        yes.Send(UiEvent.Take<Submit>());
        Assert.Equal(["sell", "destroy"], accepted);
    });
}
