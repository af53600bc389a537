namespace Selvane;

/// <summary>The quests that the player follows, in as many cards as the layout has.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasQuestLogPrevList : ListeningComponent
{
    public List<CanvasQuestLogPrev> questPrevList = [];

    public void Refresh()
    {
        var followed = Quests.Instance?.GetSelectedListQuestLog() ?? [];
        foreach (var (place, card) in questPrevList.Index()) card.SetQuestPrev(followed.ElementAtOrDefault(place));
        Get<CanvasGroup>()!.Shown = followed.Count > 0;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.QUEST_LOG_LIST_UPDATE, EVENTS.QUEST_LOG_UPDATE, EVENTS.UPDATE_LANGUAGE], Refresh);
        Refresh();
    }
}
