/*
 * Finishes a note with the keyboard and mouse alone. The notebook is prepared in the world before
 * the visitor enters, the comma key opens the window, and every click waits for the answer before
 * the next.
 */
using Sample;

/// <summary>The sample window, played as a player would.</summary>
static class NotesStations
{
    [Station(With = typeof(NotesWindow))]
    static async Task A_note_is_finished(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = world => world.Get<Notebook>() });
        await tour.Press(Key.Comma);
        await Settle();
        var window = NotesWindow.Instance!;
        // The second entry is taken, so the list must hold at least two.
        await tour.Click(window.Need("list").Children[1]);
        await tour.Save("windows/notes");

        await Click("finish");
        await tour.Save("windows/notes-question");

        await Click("question_yes");
        await Click("done");
        await tour.Save("windows/notes-done");

        async Task Click(string name)
        {
            await tour.Click(window.Need(name));
            await Settle();
        }

        async Task Settle()
        {
            await visit.Answered();
            await tour.Seconds(0.5);
        }
    }
}
