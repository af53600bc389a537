using Qel;

namespace Sample;

/// <summary>
/// The page of errands, which both tabs share: what is listed, and the button that strikes the selected one. It knows its own elements and
/// tells what was pressed; asking and sending are the window's.
/// </summary>
sealed class NotesPage
{
    readonly KeyedList<int, Note> rows;
    readonly Button finish;

    /// <param name="repaint">Another errand was selected.</param>
    /// <param name="finished">The player says of the selected one that it is done.</param>
    public NotesPage(Wiring wiring, Element page, Action repaint, Action<Note> finished)
    {
        rows = new(page.Need("list"), "kit/row", note => note.Id, Bind) { Picked = repaint, Empty = page.Need("empty") };
        finish = page.Need<Button>("finish");
        wiring.Tap(finish, () =>
        {
            if (rows.Selected is { } note) finished(note);
        });
    }

    public void Paint(IEnumerable<Note> notes, bool isBusy)
    {
        rows.Show(notes);
        finish.Enabled = rows.Selected is { IsDone: false } && !isBusy;
    }

    static void Bind(Element row, Note note)
    {
        row.Need<Icon>("icon").Source = note.IsDone ? "icon/CheckDecagram" : "icon/Scroll";
        row.Need<Label>("title").Plain = note.Text;
        row.Need<Label>("sub").Plain = note.Sender;
    }
}
