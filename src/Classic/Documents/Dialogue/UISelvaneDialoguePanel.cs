using Qel;

namespace Selvane;

/// <summary>
/// A talk with one of the people of the world: what he says with the replies to it, or a quest that he offers or takes back.
/// It opens by itself when the server answers.
/// </summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneDialoguePanel : UISelvaneWindowBase, IDialogueDoor
{
    const float ReplyHeight = 100;

    readonly Conversation talk;

    Element m_dialogueContentPanel = null!, questOfferPanel = null!, questProgressPanel = null!, questConcludePanel = null!;
    ListView m_dialogueOptionList = null!;
    Button[] buttons = [];
    UISelvaneQuestOffer s_questOfferPanel = null!;
    UISelvaneQuestProgress s_questProgressPanel = null!;
    UISelvaneQuestConclude s_questConcludePanel = null!;

    public UISelvaneDialoguePanel() : base("framework/dialogue")
    {
        // It leaves the view of whoever speaks, and makes room for a merchant's wares.
        showOnCenter = false;
        talk = new(Show, Paint, Hide);
    }

    public override void Show()
    {
        base.Show();
        Paint();
    }

    public override void Hide()
    {
        talk.End();
        base.Hide();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        m_dialogueContentPanel = window.Need("dialogue-panel");
        m_dialogueOptionList = window.Need<ListView>("dialogue-option-list");
        m_dialogueOptionList.Selection = ListSelection.None;
        m_dialogueOptionList.MakeRow = MakeReply;
        m_dialogueOptionList.RowHeight = ReplyHeight;
        m_dialogueOptionList.RowHeightsVary = true;
        m_dialogueOptionList.BindRow = (row, index) => ((UISelvaneDialogueOptionEntry)row.UserData!).SetData(talk.Replies[index]);

        s_questOfferPanel = new(questOfferPanel = window.Need("quest-offer-panel"));
        s_questProgressPanel = new(questProgressPanel = window.Need("quest-progress-panel"));
        s_questConcludePanel = new(questConcludePanel = window.Need("quest-conclude-panel"));

        buttons = [window.Need<Button>("button-1"), window.Need<Button>("button-2"), window.Need<Button>("button-3")];
        foreach (var (place, button) in buttons.Index()) Wiring.Click(button, () => talk.Buttons.ElementAtOrDefault(place)?.Press());
        // Return takes a quest on, or hands it in.
        Wiring.Return(DocumentUi.Hud, () => talk.Page != TalkPage.Words && buttons[0].TakeReturn());
        talk.Listen(Wiring);
        return true;
    }

    static Element MakeReply()
    {
        var row = Layout.Need("framework/dialogue-option").Create();
        var reply = new UISelvaneDialogueOptionEntry();
        reply.SetElement(row);
        row.UserData = reply;
        return row;
    }

    void Paint()
    {
        uiWindowTitle?.Plain = Conversation.Partner;
        m_dialogueContentPanel.Displayed = talk.Page == TalkPage.Words;
        questOfferPanel.Displayed = talk.Page == TalkPage.Offer;
        questProgressPanel.Displayed = talk.Page == TalkPage.Progress;
        questConcludePanel.Displayed = talk.Page == TalkPage.Conclusion;
        uiWindow?.Classes.Set("fq-talk--quest", talk.Page is TalkPage.Offer or TalkPage.Conclusion);
        PaintPage();

        var shown = talk.Buttons;
        foreach (var (place, button) in buttons.Index())
        {
            button.Displayed = place < shown.Count;
            if (place >= shown.Count) continue;
            (button.Text, button.Enabled) = (shown[place].Caption, shown[place].IsEnabled);
            button.Meaning = shown[place].Press;
        }
        // What a quest asks for shines; the end of a talk does not.
        buttons[0].Classes.Set("k-b--go", talk.Page != TalkPage.Words);
    }

    void PaintPage()
    {
        if (talk.Page == TalkPage.Words)
        {
            var line = m_dialogueContentPanel.Need<Label>("dialogue-text");
            line.Text = Conversation.Line;
            line.Displayed = Conversation.Line.Length > 0;
            m_dialogueOptionList.Items = talk.Replies.ToArray();
        }
        // A quest that is no longer there leaves what stands.
        if (talk.Quest is not { } quest) return;
        if (talk.Page == TalkPage.Offer) s_questOfferPanel.UpdateQuestOfferDetails(quest);
        else if (talk.Page == TalkPage.Progress) s_questProgressPanel.UpdateQuestProgressDetails(quest);
        else s_questConcludePanel.UpdateQuestConcludeDetails(quest, talk.ItemChosen);
    }
}
