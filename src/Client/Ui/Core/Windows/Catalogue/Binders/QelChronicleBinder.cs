/*
 * Shows the tracked quests as rows and the selected one in the title, status and objective list.
 * Refresh rebuilds all of it from Quests, while OnSelected only updates the details. The quest log
 * keeps a selection of its own, which SelectInLog brings in line with the row before anything acts
 * on it.
 */
using Selvane;

namespace Qel;

/// <summary>The quests of the log that the player tracks, and the objectives of the selected one.</summary>
public sealed class QelChronicleBinder() : QelSelectionBinder<QuestLogEntry>("QuestList", "q")
{
    const string Objectives = "QuestObjectives";

    public override string WindowId => QelWindowCatalog.Chronicle;

    protected override string[] Events => ["QUEST_LOG_UPDATE", "QUEST_PROGRESS_UPDATE", "QUEST_LOG_LIST_UPDATE", "QUEST_OFFERED_UPDATE"];

    protected override OID? IdOf(QuestLogEntry quest) => quest.QuestId;

    protected override void Refresh()
    {
        if (View is not { } view || Quests.Instance is not { } quests) return;
        // Take must precede the reads of Shown and Selected below.
        Take(quests.GetSelectedListQuestLog());
        if (Shown.Count == 0) SayWhyEmpty("The chronicle is empty.", "SPEAK TO SOMEONE WHO HAS A STORY");
        else FillRows();
        if (Selected is { } quest) ShowQuest(view, quest);
        else ShowNoQuest(view);
    }

    /// <summary>
    /// The second line prefers the progress and falls back to the objective while there is no
    /// progress text.
    /// </summary>
    protected override QelRowData RowOf(QuestLogEntry quest, int index) => new()
    {
        Title = quest.Title,
        Sub = quest.ProgressText is "" ? quest.Objective : quest.ProgressText,
        Chip = quest.Complete ? "READY" : null,
        ChipKind = quest.Complete ? "solid" : null,
        Tall = true,
        Selected = quest == Selected,
    };

    protected override void OnSelected()
    {
        if (View is not { } view || Selected is not { } quest) return;
        // Keeps the log's own selection in step with the clicked row.
        SelectInLog(quest);
        ShowQuest(view, quest);
    }

    protected override void OnAction(string verb)
    {
        switch (verb)
        {
            case "abandon":
                Abandon();
                // Redraws at once from what the log then holds, without waiting for an update
                // event.
                Refresh();
                break;
            case "track" when Selected is { } quest:
                View?.SetStatus(Tracking(quest));
                break;
            case "path":
                Pending(verb, "the objective's world position — the quest log carries text only");
                break;
        }
    }

    void Abandon()
    {
        if (Selected is not { } quest) return;
        // AbandonQuest takes no argument and so depends on the log's selection. Without this step
        // it could act on a different quest.
        SelectInLog(quest);
        Quests.Instance?.AbandonQuest();
    }

    /// <summary>The log also holds what is not tracked, so a row's place is not the quest's place there.</summary>
    static void SelectInLog(QuestLogEntry quest)
    {
        // The index comes from the full log: a quest in the first row that is fourth in
        // questLogEntries is passed as 3.
        if (Quests.Instance is { } quests) quests.QuestLogEntrySelected(quests.questLogEntries.IndexOf(quest));
    }

    static void ShowQuest(QelWindowView view, QuestLogEntry quest)
    {
        view.SetTitle(quest.Title);
        view.SetSubtitle(quest.Objective is "" ? quest.Description : quest.Objective);
        view.SetStatus(quest.Complete ? "Ready to turn in" : Tracking(quest));
        // GradeReached picks the grade whose objectives are shown. An index out of range, or a
        // grade without objectives, gives an empty list.
        var lines = quest.gradeInfo.ElementAtOrDefault(quest.GradeReached)?.objectives ?? [];
        // A quest without listed objectives still shows its summary as a single line.
        if (lines is [] && quest.Objective is not "") lines = [quest.Objective];
        // Keys follow the position, o0, o1 and so on, so they are unique within the list.
        view.FillList(Objectives, lines.Select(static (line, index) => new QelRowData { Key = $"o{index}", Title = line }));
    }

    static void ShowNoQuest(QelWindowView view)
    {
        view.SetTitle("Chronicle");
        view.SetSubtitle("No chapter open");
        view.SetStatus("Tracking nothing");
        view.SetBlank(Objectives, null);
    }

    static string Tracking(QuestLogEntry quest) => $"Tracking: {quest.Title}";
}
