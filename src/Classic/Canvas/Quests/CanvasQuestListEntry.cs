namespace Selvane;

/// <summary>One quest of the log. Its toggle lets the player follow it on the screen.</summary>
public sealed class CanvasQuestListEntry : CanvasPart
{
    public CanvasLabel? questTitleText, questTitleTextRich;
    public CanvasToggle? questSelectedToggle;
    /// <summary>Marks the selected row.</summary>
    public CanvasPicture? select;

    QuestLogEntry? entry;
    int questPos;
    CanvasQuestList? questList;

    public void SetQuestEntryDetails(QuestLogEntry entry, int pos, CanvasQuestList list, bool selected)
    {
        this.entry = entry;
        questPos = pos;
        questList = list;
        (questTitleText, questTitleTextRich).WritePlain(QuestTerms.TitleOf(entry));
        select?.Enabled = selected;
        questSelectedToggle?.Object.Active = !list.History;
        questSelectedToggle?.SetSilently(Quests.IsTracked(entry));
    }

    public void QuestEntryClicked() => questList?.Select(questPos);

    /// <summary>Follows the quest, or ends that. One too many springs back.</summary>
    public void ClickQuestListToogle(bool follow)
    {
        if (!Quests.Track(entry, follow)) questSelectedToggle?.SetSilently(false);
    }
}
