using Qel;

namespace Selvane;

/// <summary>
/// A talk with one of the people of the world: what he says with the replies to it, or a quest that he offers or takes back.
/// It opens by itself when the server answers.
/// </summary>
public sealed class CanvasDialoguePanel : CanvasWindowBase, IDialogueDoor
{
    /// <summary>Set by the journal, which shows the offer that it has asked for itself.</summary>
    public static bool SuppressNextQuestOffer;

    public SceneObject dialogueContentPanel = null!;
    public CanvasLabel? dialogueText, RichDialogueText, windowTitle;
    public List<CanvasDialogueOption> interactionOptions = [];
    public List<CanvasDialogueBarButton> bottomBarButtons = [];
    public CanvasQuestOffer questOfferPanel = null!;
    public CanvasQuestProgress questProgressPanel = null!;
    public CanvasQuestConclude questConcludePanel = null!;

    readonly Conversation talk;

    public CanvasDialoguePanel() => talk = new(Turn, Paint, Hide);

    protected override void Listen(Wiring wiring) => talk.Listen(wiring);
    protected override void Shown() => Paint();

    protected override void Hidden()
    {
        talk.End();
        Paint();
    }

    void Turn()
    {
        if (talk.Page != TalkPage.Offer || !SuppressNextQuestOffer
            || CanvasQuestJournalPanel.Instance?.Awaits(Quests.Instance?.GetQuestOfferedInfo(0)) is false)
        {
            Show();
            return;
        }
        SuppressNextQuestOffer = false;
        talk.End();
        Hide();
    }

    void Paint()
    {
        titleBar?.SetPanelTitle(Conversation.Partner);
        windowTitle?.Plain = Conversation.Partner.ToUpperInvariant();
        dialogueContentPanel.Active = talk.Page == TalkPage.Words;
        if (dialogueContentPanel.Active) PaintWords();
        PaintQuest(questOfferPanel, TalkPage.Offer);
        PaintQuest(questProgressPanel, TalkPage.Progress);
        PaintQuest(questConcludePanel, TalkPage.Conclusion);
        PaintButtons(talk.Buttons);
    }

    void PaintWords()
    {
        (dialogueText, RichDialogueText).Write(Conversation.Line);
        foreach (var (place, row) in interactionOptions.Index())
        {
            row.Object.Active = place < talk.Replies.Count;
            if (place < talk.Replies.Count) row.SetNpcInteraction(talk.Replies[place]);
        }
    }

    /// <summary>The last one shines. It takes on a quest or hands it in, and what leads back stands before it.</summary>
    void PaintButtons(IReadOnlyList<TalkButton> shown)
    {
        foreach (var (place, button) in bottomBarButtons.Index())
        {
            var said = shown.ElementAtOrDefault(talk.Page == TalkPage.Words ? place : bottomBarButtons.Count - 1 - place);
            button.Object.Active = said is not null;
            if (said is null) continue;
            button.SetButtonFunction(said.Press, said.Caption);
            button.Get<CanvasButton>()?.Interactable = said.IsEnabled;
        }
    }

    /// <summary>Shows a quest; one that is no longer there leaves the page as it is.</summary>
    void PaintQuest(CanvasQuestPanel panel, TalkPage page)
    {
        panel.Object.Active = talk.Page == page;
        if (talk.Page == page && talk.Quest is { } quest) panel.Show(quest, talk.ItemChosen);
    }
}
