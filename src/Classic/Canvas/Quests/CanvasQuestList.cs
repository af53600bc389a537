namespace Selvane;

/// <summary>The quests in hand, and those that are done, with all that is known of the selected one.</summary>
[Needs(typeof(CanvasListWindow))]
public sealed class CanvasQuestList : VyList<CanvasQuestListEntry>
{
    const int None = -1;

    public CanvasGroup questDetailsPanel = null!;
    public CanvasScrollView? questDetailScroll;
    public CanvasLabel? questTitle, RichQuestTitle, questObjective, RichQuestObjective, questDescription, RichQuestDescription;
    public List<CanvasLabel> objectiveTexts = [], RichObjectiveTexts = [];
    public CanvasQuestRewards? rewards;
    public CanvasButton? abandonButton, localizeButton;

    readonly Wiring wiring = new();

    CanvasListWindow Window => Get<CanvasListWindow>()!;

    /// <summary>Shows those that are done. Either tab forgets what was selected.</summary>
    public bool History
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            QuestExitClicked();
        }
    }

    List<QuestLogEntry> Listed => (History ? Quests.Instance?.QuestHistoryLogEntries : Quests.Instance?.QuestLogEntries) ?? [];
    QuestLogEntry? Selected => History ? Quests.Instance?.GetSelectedQuestHistoryLogEntry() : Quests.Instance?.GetSelectedQuestLogEntry();

    public void Toggle() => Window.Toggle();

    /// <summary>Closes the details.</summary>
    public void QuestExitClicked() => Select(None);

    public void LocalizeTargets()
    {
        if (Quests.Instance?.GetSelectedQuestLogEntry() is { } quest) Quests.Instance.ClickedQuest(quest);
    }

    public void AbandonQuest()
    {
        if (Quests.Instance?.GetSelectedQuestLogEntry() is { } quest) Quests.Instance.AskToAbandon(this, quest);
    }

    public override int NumberOfCells() => Listed.Count;

    public override void UpdateCell(int index, CanvasQuestListEntry cell) =>
        cell.SetQuestEntryDetails(Listed[index], index, this, Listed[index] == Selected);

    internal void Select(int pos)
    {
        if (Quests.Instance is not { } quests) return;
        quests.QuestLogEntrySelected(History ? None : pos);
        quests.QuestHistoryLogEntrySelected(History ? pos : None);
        questDetailScroll?.VerticalPosition = 1;
        Draw();
    }

    protected override void OnCreated()
    {
        Window.Opening += Draw;
        Window.Closed += QuestExitClicked;
    }

    protected override void OnEnabled() =>
        wiring.Events([EVENTS.QUEST_LOG_UPDATE, EVENTS.QUEST_LOG_LIST_UPDATE, EVENTS.UPDATE_LANGUAGE, EVENTS.QUEST_ITEM_UPDATE], Draw);

    protected override void OnDisabled() => wiring.Dispose();

    protected override void OnFrame()
    {
        if (SelvaneInputSystemManager.Instance.QuestWasPressed && !ClientAPI.UIHasFocus()) Toggle();
    }

    void Draw()
    {
        if (!Window.IsOpen) return;
        Refresh();
        questDetailsPanel.Shown = Selected is not null;
        if (Selected is { } quest) SetQuestDetails(quest);
    }

    void SetQuestDetails(QuestLogEntry quest)
    {
        abandonButton?.Object.Active = !History;
        localizeButton?.Object.Active = !History;
        (questTitle, RichQuestTitle).WritePlain(QuestTerms.Say(quest.Title));
        (questObjective, RichQuestObjective).Write(QuestTerms.Say(quest.Objective));
        (questDescription, RichQuestDescription).Write(QuestTerms.Say(quest.Description));
        var grade = quest.gradeInfo.FirstOrDefault();
        string[] lines = [.. grade?.objectives?.Select(line => QuestTerms.ObjectiveOf(line, withProgress: !History)) ?? []];
        objectiveTexts.ShowLines(lines);
        RichObjectiveTexts.ShowLines(lines);
        rewards?.Show(History ? null : grade);
    }
}
