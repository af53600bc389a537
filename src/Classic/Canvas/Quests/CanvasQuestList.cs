/*
 * Draws the quest log from a QuestLogPages, which holds the listed quests, the selected one and
 * whether the finished ones are shown. Input changes that log first and then calls Draw, which
 * refreshes the rows and fills the details. The rows call back into Select with their position.
 * Draw also runs on quest news while the component is enabled, and when the window opens.
 */
namespace Selvane;

/// <summary>The quests in hand, and those that are done, with all that is known of the selected one.</summary>
[Needs(typeof(CanvasListWindow))]
public sealed class CanvasQuestList : VyList<CanvasQuestListEntry>
{
    public CanvasGroup questDetailsPanel = null!;
    public CanvasScrollView? questDetailScroll;
    public CanvasLabel? questTitle, RichQuestTitle, questObjective, RichQuestObjective, questDescription, RichQuestDescription;
    public List<CanvasLabel> objectiveTexts = [], RichObjectiveTexts = [];
    public CanvasQuestRewards? rewards;
    public CanvasButton? abandonButton, localizeButton;
    public SceneObject? emptyNote;

    readonly QuestLogPages log = new();
    readonly Wiring wiring = new();

    CanvasListWindow Window => Get<CanvasListWindow>()!;

    /// <summary>Shows those that are done.</summary>
    public bool History
    {
        get => log.History;
        set
        {
            log.History = value;
            ShowFromTheTop();
        }
    }

    public void Toggle() => Window.Toggle();

    /// <summary>Closes the details.</summary>
    public void QuestExitClicked()
    {
        log.Deselect();
        Draw();
    }

    public void AbandonQuest() => log.Abandon(this);

    public override int NumberOfCells() => log.Listed.Count;

    public override void UpdateCell(int index, CanvasQuestListEntry cell) =>
        cell.SetQuestEntryDetails(log.Listed[index], index, this, log.Listed[index] == log.Selected);

    internal void Select(int pos)
    {
        log.Select(pos);
        ShowFromTheTop();
    }

    protected override void OnCreated()
    {
        Window.Opening += Draw;
        // Closing the window also drops the selection, so it opens again without details.
        Window.Closed += QuestExitClicked;
    }

    protected override void OnEnabled() => wiring.Events(QuestLogPages.News, Draw);

    /// <summary>
    /// Ends the subscriptions made in OnEnabled, which would otherwise be doubled at the next
    /// enabling.
    /// </summary>
    protected override void OnDisabled() => wiring.Dispose();

    protected override void OnFrame()
    {
        // The key is ignored while the interface has the focus, as when the player is typing.
        if (SelvaneInputSystemManager.Instance.QuestWasPressed && !ClientAPI.UIHasFocus()) Toggle();
    }

    void ShowFromTheTop()
    {
        // 1 is the top of the scroll view. News calls Draw directly, so an update does not move
        // the text the player is reading.
        questDetailScroll?.VerticalPosition = 1;
        Draw();
    }

    void Draw()
    {
        // Nothing is drawn while closed; changes in that time show up because Opening draws
        // afresh.
        if (!Window.IsOpen) return;
        Refresh();
        emptyNote?.Active = log.Listed.Count == 0;
        questDetailsPanel.Shown = log.Selected is not null;
        if (log.Selected is { } quest) SetQuestDetails(quest);
    }

    void SetQuestDetails(QuestLogEntry quest)
    {
        // Finished quests offer neither button, and below they show no progress and no rewards.
        abandonButton?.Object.Active = !History;
        localizeButton?.Object.Active = !History;
        (questTitle, RichQuestTitle).WritePlain(QuestTerms.Say(quest.Title));
        (questObjective, RichQuestObjective).Write(QuestTerms.Say(quest.Objective));
        (questDescription, RichQuestDescription).Write(QuestTerms.Say(quest.Description));
        var lines = QuestLogPages.Objectives(quest, withProgress: !History);
        objectiveTexts.ShowLines(lines);
        RichObjectiveTexts.ShowLines(lines);
        rewards?.Show(History ? QuestGains.None : QuestGains.Of(quest));
    }
}
