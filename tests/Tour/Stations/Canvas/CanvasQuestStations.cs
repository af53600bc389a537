/*
 * Follows quests through the canvas windows: talking to people, accepting, concluding, the quest
 * log and the journal. Visit carries the conversations, and the stations save a picture at each
 * stage. Each station enters the world anew and accepts the quests it needs itself.
 */
using Selvane;

static class CanvasQuestStations
{
    /// <summary>
    /// The title serves both as an answer in the talk and as an entry in the journal, so it must
    /// match the quest's name exactly.
    /// </summary>
    const string Ford = "A Light for the Ford";

    [Station(40, Ui = "canvas")]
    static async Task A_talk_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Accost("Ysme");
        await tour.Save("canvas-talk");
        // The first talk is put away, so that the next one starts with a closed window.
        Visit.Talk.Hide();

        await visit.Try("give Verida 100");
        await visit.Accost("Tollan");
        // The answer is read from the first option on screen, so the station does not depend on
        // its wording, only on there being one.
        await visit.Answer(Visit.Talk.interactionOptions[0].RichOptionText!.Text);
        await tour.Save("canvas-talk-page");
    }

    [Station(41, Ui = "canvas")]
    static async Task A_quest_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var maive = await visit.Accost("Maive");
        await visit.Answer(Ford);
        await tour.Save("canvas-quest-offer");
        await visit.ClickBelowTheTalk("Accept");
        // Uses the Maive found by the first Accost. With the quest accepted, the same answer now
        // leads to its progress page.
        await visit.Accost(maive);
        await visit.Answer(Ford);
        await tour.Save("canvas-quest-in-progress");
        await visit.ClickBelowTheTalk("Cancel");

        // The quest must be fulfilled before Maive is asked again, or there would be no "Continue"
        // to click.
        await visit.Try("quest done");
        await visit.Accost(maive);
        await visit.Answer(Ford);
        await visit.ClickBelowTheTalk("Continue");
        await tour.Save("canvas-quest-conclude");
    }

    [Station(42, Ui = "canvas")]
    static async Task The_canvas_quest_log(Tour tour)
    {
        var visit = await tour.EnterWorld();
        foreach (var (giver, quest) in ((string, string)[])[("Maive", Ford), ("Ysme", "The Steward's Count")])
        {
            await visit.Accost(giver);
            await visit.Answer(quest);
            await visit.ClickBelowTheTalk("Accept");
        }
        await visit.Receive("Lampwort", 3);
        await tour.Press(Key.L);
        await visit.Painted();
        await tour.Save("canvas-quests");
        await tour.Click(Scenes.FindComponent<CanvasQuestListEntry>()!);
        await visit.Painted();
        await tour.Save("canvas-quest-details");

        // Closes the log that L opened, so that the click reaches the preview panel.
        Scenes.FindComponent<CanvasQuestList>()!.Toggle();
        await tour.Click(Scenes.FindComponent<CanvasQuestPreviewPanel>()!.Object.FindFirst("all objectives")!.Box!);
        await tour.Seconds(0.5);
        await tour.Save("canvas-quests-followed");
    }

    [Station(43, Ui = "canvas")]
    static async Task The_canvas_journal(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("event Thousand Lamps");
        await visit.Accost("Maive");
        // One quest is taken before the journal opens, so the journal does not start out without
        // any.
        await visit.Answer("Oil");
        await visit.ClickBelowTheTalk("Accept");
        await visit.PressTool("JournalPanel");
        await tour.Save("canvas-journal");

        await visit.PickFromTheJournal("The Village", "The Dark Ford", Ford);
        await tour.Save("canvas-journal-open");
        // The first "Accept" only brings up the offer; the second, below, takes the quest, and
        // then "Follow" can be found.
        await tour.Click(Stand("Accept"));
        await visit.Painted();
        await tour.Save("canvas-journal-offer");
        await tour.Click(Stand("Accept"));
        await visit.Painted();
        await tour.Click(Stand("Follow"));
        await visit.Painted();
        await tour.Save("canvas-journal-in-hand");
    }

    /// <summary>
    /// Finds the button anew at each call, within the detail pane only, so an equal name elsewhere
    /// is not hit.
    /// </summary>
    static CanvasBox Stand(string name) => Scenes.FindComponent<CanvasQuestJournalDetail>()!.Object.FindFirst(name)!.Box!;
}
