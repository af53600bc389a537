/*
 * Gives the window tests a player in the sample's world and short ways to read and work the notes
 * window. Play builds the Desk and opens the notes unless told otherwise; the static members then
 * read whichever window is the current instance.
 */
using Qel;
using Sample;

namespace Tests.Windows;

/// <summary>A player in the world of the sample, with the notes before them.</summary>
sealed class Desk(Visit visit)
{
    public Visit Visit => visit;
    public Game Game => visit.Game;

    public static NotesWindow Notepad => NotesWindow.Instance!;
    public static IReadOnlyList<Element> Rows => Notepad.Need("list").Children;
    public static string[] Titles => [.. Rows.Select(row => row.Need<Label>("title").Text)];
    public static bool IsAsking => Notepad.Root.FindByClass("k-question") is { Displayed: true };
    public static string? Said => Notepad.Root.FindByClass("win__toast--on")?.Find<Label>()!.Text;

    public static void Play(Func<Desk, Task> body, bool opens = true, string? ui = null, bool touch = false) => Visit.ToTheWorld(async visit =>
    {
        var desk = new Desk(visit);
        if (opens) await desk.Open();
        await body(desk);
    }, new() { Ui = ui, Touch = touch, With = typeof(NotesWindow), Prepare = world => world.Get<Notebook>() });

    public async Task Open()
    {
        Door<INotesDoor>.Window!.Open();
        await Settle();
    }

    public async Task Settle()
    {
        // Answers come first and the pause after them, so that the window has time to show what
        // they brought.
        await visit.Answered();
        await Game.Seconds(0.6);
    }

    public async Task Click(string name)
    {
        await Game.Click(Notepad.Need(name));
        await Settle();
    }

    /// <summary>
    /// Leaves the question standing: the row has to be selected before "finish" can ask about it.
    /// </summary>
    public async Task AskAbout(int row)
    {
        await Game.Click(Rows[row]);
        await Click("finish");
    }
}
