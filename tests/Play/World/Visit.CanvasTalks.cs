using Selvane;

namespace Tests;

// Speaking to the people of the world on the canvas.
public sealed partial class Visit
{
    public static CanvasDialoguePanel Talk => Find<CanvasDialoguePanel>();

    /// <summary>Calls somebody to the player, and begins the talk with a click on him.</summary>
    public async Task<SelvaneObjectNode> Accost(string name)
    {
        var npc = await Summon(name, new(1.2f, 0, 2));
        await Settle();
        await Accost(npc);
        return npc;
    }

    public async Task Accost(SelvaneObjectNode npc)
    {
        await ClickAt(OnScreen(npc));
        await Game.Until(() => Talk.IsOpen, what: $"{npc.Name} answers");
        await Painted();
    }

    /// <summary>Clicks the reply whose words begin so, where the list is scrolled to it.</summary>
    public async Task Answer(string words)
    {
        CanvasDialogueOption[] rows = [.. Talk.interactionOptions.Where(row => row.IsActive)];
        var place = Array.FindIndex(rows, row => row.RichOptionText!.Text.StartsWith(words, StringComparison.Ordinal));
        rows[place].GetInParents<CanvasScrollView>()!.VerticalPosition = 1 - place / Math.Max(1f, rows.Length - 1);
        await Game.Frames();
        await Game.Click(rows[place]);
        await Painted();
    }

    /// <summary>Clicks a button below the talk.</summary>
    public async Task ClickBelowTheTalk(string caption)
    {
        await Game.Click(Talk.bottomBarButtons.First(button => button.IsActive && Says(button.RichButtonText!.Text, caption)));
        await Painted();
    }

    /// <summary>Opens a window by its button on the tool bar, or by its line in the menu there.</summary>
    public async Task PressTool(string window)
    {
        CanvasToolBarButton? Tool() => Scenes.FindComponents<CanvasToolBarButton>().SingleOrDefault(one => one.window == window);
        if (Tool() is null)
        {
            await Game.Click(Scenes.Find("Quillmere Toolbar")!.FindFirst("Other windows")!.Box!);
            await Game.Frames(2);
        }
        await Game.Click(Tool()!);
        await Painted();
    }

    /// <summary>Turns the journal to a tab and clicks a quest there, whose chapter it opens first.</summary>
    public async Task PickFromTheJournal(string tab, string chapter, string quest)
    {
        var journal = CanvasQuestJournalPanel.Instance!.Object;
        await Game.Click(Reading(tab));
        if (journal.GetAllInChildren<CanvasQuestJournalEntry>().All(row => row.Entry!.displayName != quest)) await Game.Click(Reading(chapter));
        await Game.Frames(2);
        await Game.Click(journal.GetAllInChildren<CanvasQuestJournalEntry>().Single(row => row.Entry!.displayName == quest));
        await Painted();

        CanvasLabel Reading(string text) => journal.GetAllInChildren<CanvasLabel>().First(label => Says(label.Text, text));
    }
}
