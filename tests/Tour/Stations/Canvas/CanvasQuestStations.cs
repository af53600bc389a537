using Qel;
using Selvane;

static class CanvasQuestStations
{
    const string Ford = "A Light for the Ford";

    [Station(40, Ui = "canvas")]
    static async Task A_talk_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Accost("Ysme");
        await tour.Save("canvas-talk");
        Visit.Talk.Hide();

        await visit.Try("give Verida 100");
        await visit.Accost("Tollan");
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
        await visit.Accost(maive);
        await visit.Answer(Ford);
        await tour.Save("canvas-quest-in-progress");
        await visit.ClickBelowTheTalk("Cancel");

        await visit.Try("quest done");
        await visit.Accost(maive);
        await visit.Answer(Ford);
        await visit.ClickBelowTheTalk("Continue");
        await tour.Save("canvas-quest-conclude");
    }
}
