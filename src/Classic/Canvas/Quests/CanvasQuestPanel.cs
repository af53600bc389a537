namespace Selvane;

/// <summary>What the dialogue window shows of a quest at one point of the talk.</summary>
public abstract class CanvasQuestPanel : ListeningComponent
{
    protected const int None = -1;

    public CanvasDialoguePanel? dialoguePanel;
    public CanvasLabel? questTitle, RichQuestTitle;

    /// <summary>The place of the quest among those that are offered, or taken back; -1 while there is nothing to show.</summary>
    public int questPos = None;

    /// <summary>Draws the quest at a place. One that is no longer there leaves what stands.</summary>
    protected void Show(int pos)
    {
        questPos = pos;
        if (QuestAt(pos) is not { } quest) return;
        (questTitle, RichQuestTitle).WritePlain(QuestTerms.Say(quest.Title));
        Draw(quest);
    }

    protected abstract QuestLogEntry? QuestAt(int pos);
    protected abstract void Draw(QuestLogEntry quest);

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.UPDATE_LANGUAGE, Redraw);

    protected void Redraw()
    {
        if (questPos != None) Show(questPos);
    }

    /// <summary>The talk about this quest is over, and the window closes.</summary>
    protected void Leave()
    {
        dialoguePanel?.Hide();
        questPos = None;
    }
}
