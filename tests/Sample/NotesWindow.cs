/*
 * Shows the errands on two tabs that share one page, filtered by whether they are done. Finishing
 * goes from the page's button through a question to a request, and ends when the updated list
 * shows the errand as done.
 */
using Qel;
using Selvane;

namespace Sample;

/// <summary>The character's errands, open and done.</summary>
[StandsIn(Setups.Game)]
public sealed class NotesWindow()
    : GameWindow<NotesWindow>("notes", order: 33640, suppressor: "notes", hold: "QEL.Notes", key: Key.Comma), INotesDoor
{
    const int OpenTab = 0, DoneTab = 1;

    readonly InFlight<int> finishing = new(seconds: 10);
    TabStrip tabs = null!;
    NotesPage page = null!;

    protected override void Listen(Wiring wiring) => wiring.Event(Notes.Updated, () =>
    {
        // Any list that has the awaited errand as done counts as the answer.
        if (finishing.LandIf(id => Notes.All.Any(note => note.Id == id && note.IsDone))) Say("Struck from the list.");
        PaintSoon();
    });

    protected override void Build(Wiring wiring)
    {
        // Without a card of its own, a window asks on the overlay.
        QuestionCard = QuestionCard.AddTo(wiring, Root);
        tabs = new(wiring, PaintSoon, Need("open"), Need("done"));
        page = new(wiring, Root, PaintSoon, AskToFinish);
        finishing.Changed += PaintSoon;
    }

    protected override void Opened(Wiring wiring)
    {
        tabs.Select(OpenTab);
        Notes.Ask();
    }

    protected override void Paint() => page.Paint(Notes.All.Where(note => note.IsDone == (tabs.Index == DoneTab)), finishing.IsBusy);

    /// <summary>
    /// Notes are records and compare by value, so the question survives a reloaded list but not a
    /// change to its errand.
    /// </summary>
    void AskToFinish(Note note) => new Question
    {
        Title = "Is it done?",
        Message = $"“{RichText.Escape(note.Text)}” will be struck from the list.",
        Verb = "Finish",
        WayOut = "Not yet",
        Still = () => Notes.All.Contains(note),
        Yes = () => Finish(note),
    }.Put(this);

    void Finish(Note note)
    {
        // Sends only if Begin accepts the id. If no answer lands in 10 seconds, the player is told
        // so.
        if (finishing.Begin(note.Id, silent: () => Say("No answer yet."))) Notes.Finish(note);
    }
}
