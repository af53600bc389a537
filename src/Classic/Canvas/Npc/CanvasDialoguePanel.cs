/*
 * Shows one page of an NPC talk at a time: the talk itself, a quest offer, quest progress or quest
 * conclusion. Server events wired in Listen choose the page, and other code can call the public
 * Show methods too. A page begins with Turn, which opens the window, clears the button bar and
 * leaves that page alone active; then the page is filled and Bind gives the bar buttons their
 * work. Turn has to come before Bind, or it would hide the buttons just bound.
 */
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

    /// <summary>
    /// What WriteTalk last drew from, kept so that a change of language can redraw the talk whether
    /// it came from ShowOptions or ShowChat.
    /// </summary>
    IReadOnlyList<NpcInteractionEntry> replies = [];

    static NpcInteraction? People => NpcInteraction.Instance;

    public void ShowOptions() => Talk(People?.InteractionOptions ?? []);

    public void ShowChat()
    {
        // Played here and not in WriteTalk, so a redraw for a new language does not start the
        // voice again.
        People?.PlayVoice(People.Dialogue?.audioClip);
        Talk(People?.Dialogue?.actions ?? []);
    }

    /// <summary>Back from a quest to what else there is to say.</summary>
    public void ShowQuestList()
    {
        // The pattern also fails when there is no NpcInteraction at all, and then the window
        // closes.
        if (People is { InteractionOptions.Count: > 0 }) ShowOptions();
        else Hide();
    }

    public void ShowConcludeQuestPanel()
    {
        Turn(questConcludePanel.Object);
        questConcludePanel.UpdateQuestConcludeDetails();
        Bind(0, "Complete", questConcludePanel.CompleteQuest);
        Bind(1, "Cancel", questProgressPanel.Cancel);
    }

    /// <summary>
    /// Only hides them: a button keeps its old function until the next Bind.
    /// </summary>
    public void HideButtonBars()
    {
        foreach (var button in bottomBarButtons) button.Object.Active = false;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.NPC_INTERACTIONS_UPDATE, ShowOptions);
        wiring.Event(EVENTS.DIALOGUE_UPDATE, ShowChat);
        wiring.Event(EVENTS.QUEST_OFFERED_UPDATE, ShowOffer);
        wiring.Event(EVENTS.QUEST_PROGRESS_UPDATE, ShowProgress);
        wiring.Events([EVENTS.CLOSE_NPC_DIALOGUE, EVENTS.MERCHANT_UI_OPENED], Hide);
        // The quests' panels draw themselves again.
        wiring.Event(EVENTS.UPDATE_LANGUAGE, () =>
        {
            if (IsOpen) WriteTitle();
            if (IsOpen && dialogueContentPanel.Active) WriteTalk();
        });
    }

    protected override void Shown() => WriteTitle();
    /// <summary>
    /// A null page matches no panel and skips Show, so closing clears the pages without opening the
    /// window again.
    /// </summary>
    protected override void Hidden() => Turn(null);

    void Talk(IReadOnlyList<NpcInteractionEntry> replies)
    {
        this.replies = replies;
        Turn(dialogueContentPanel);
        WriteTalk();
        Bind(0, "Close", Hide);
    }

    void ShowOffer()
    {
        // The flag is good for one offer: it is cleared here, so the next offer is shown as usual.
        if (SuppressNextQuestOffer)
        {
            SuppressNextQuestOffer = false;
            Hide();
            return;
        }
        Turn(questOfferPanel.Object);
        questOfferPanel.UpdateQuestOfferDetails();
        Bind(0, "Accept", questOfferPanel.AcceptQuest);
        Bind(1, "Decline", questOfferPanel.DeclineQuest);
    }

    void ShowProgress()
    {
        Turn(questProgressPanel.Object);
        questProgressPanel.UpdateQuestProgressDetails();
        // Continue is visible in any case, but can be pressed only when the first quest in
        // progress is complete; without Quests it stays disabled.
        Bind(0, "Continue", questProgressPanel.Continue, Quests.Instance?.GetQuestProgressInfo(0) is { Complete: true });
        Bind(1, "Cancel", questProgressPanel.Cancel);
    }

    /// <summary>Of the talk and the quests' panels one is active; none when the window closes.</summary>
    void Turn(SceneObject? page)
    {
        if (page is not null) Show();
        HideButtonBars();
        dialogueContentPanel.Active = page == dialogueContentPanel;
        foreach (var panel in (ReadOnlySpan<CanvasQuestPanel>)[questOfferPanel, questProgressPanel, questConcludePanel])
            panel.Object.Active = page == panel.Object;
    }

    void WriteTitle()
    {
        var name = People?.Npc is { } npc ? Portrayed.TranslatedNameOf(npc) : "";
        titleBar?.SetPanelTitle(name);
        windowTitle?.Plain = name.ToUpperInvariant();
    }

    void WriteTalk()
    {
        (dialogueText, RichDialogueText).Write(QuestTerms.Say(People?.Dialogue?.text));
        // The rows are fixed and reused: with five rows and three replies, the last two are
        // hidden. Replies beyond the last row are not shown.
        foreach (var (place, row) in interactionOptions.Index())
        {
            row.Object.Active = place < replies.Count;
            if (place < replies.Count) row.SetNpcInteraction(replies[place]);
        }
    }

    void Bind(int place, string text, DialogueButtonFunction function, bool isEnabled = true)
    {
        // A layout with fewer buttons simply goes without the later actions.
        if (place >= bottomBarButtons.Count) return;
        var button = bottomBarButtons[place];
        button.Object.Active = true;
        button.SetButtonFunction(function, text);
        // Set on each Bind, because the same button may have been disabled by the progress page
        // before.
        button.Get<CanvasButton>()?.Interactable = isEnabled;
    }
}
