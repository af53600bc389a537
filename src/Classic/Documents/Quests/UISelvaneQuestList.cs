/*
 * Draws the quest log as a list beside the details of one quest. QuestLogPages holds the state:
 * which tab is open, which quests are listed and which one is selected. Clicks and tab changes
 * alter that state first and then call Paint, which derives the whole window from it. News from
 * the log leads to Paint as well. UISelvaneQuestOffer fills the details.
 */
using Qel;

namespace Selvane;

/// <summary>The quests in hand, and those that are done, with all that is known of the selected one.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneQuestList() : UISelvaneWindowBase("framework/quests")
{
    const float RowHeight = 96;

    readonly QuestLogPages log = new();

    UIButtonToggleGroup menu = null!;
    ListView questList = null!;
    Element questDetailsPanel = null!;
    Button abandonButton = null!;
    UISelvaneQuestOffer s_questOfferPanel = null!;

    public override string MenuBarButton => "toolbar-quests";
    public bool History => log.History;

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.QuestWasPressed;

    /// <summary>Closes the details.</summary>
    public void QuestExitClicked()
    {
        log.Deselect();
        Paint();
    }

    public void AbandonQuest() => log.Abandon(this);

    public override void Show()
    {
        // Paint returns at once while the window is not visible, so the base has to show it first.
        base.Show();
        Paint();
    }

    /// <summary>Clears the selection, so that the list always opens without one.</summary>
    public override void Hide()
    {
        log.Deselect();
        base.Hide();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow?.Need("inner-panel") is not { } panel) return false;
        menu = panel.Need<UIButtonToggleGroup>("menu");
        menu.OnItemIndexChanged += TopMenuChange;
        Wiring.AtEnd(() => menu.OnItemIndexChanged -= TopMenuChange);
        // Set without notice, because TopMenuChange would otherwise run while the list and the
        // details are still unassigned.
        menu.Set(log.History ? 1 : 0, notify: false);

        questList = panel.Need<ListView>("list");
        // The list keeps no selection of its own; the log holds it, and each row is marked when it
        // is bound.
        questList.Selection = ListSelection.None;
        questList.RowHeight = RowHeight;
        questList.MakeRow = () => new UISelvaneQuestListEntry(Layout.Need("framework/quest-row").CreateOne(), Select).Root;
        questList.BindRow = (row, index) =>
        {
            var quest = (QuestLogEntry)questList.Items[index]!;
            var entry = (UISelvaneQuestListEntry)row.UserData!;
            // The index is handed back to Select when the row is clicked, so it must be the
            // quest's place in log.Listed, from which Items was copied.
            entry.SetQuestEntryDetails(quest, index, canBeFollowed: !log.History, isSelected: quest == log.Selected);
        };

        questDetailsPanel = panel.Need("quest-preview");
        s_questOfferPanel = new(questDetailsPanel);
        abandonButton = questDetailsPanel.Need<Button>("abandon-button");
        Wiring.Click(questDetailsPanel.Need<Button>("Window-close-button"), QuestExitClicked);
        Wiring.Click(abandonButton, AbandonQuest);
        Wiring.Events(QuestLogPages.News, Paint);
        return true;
    }

    void TopMenuChange(int tab) => TurnTo(isHistory: tab == 1);

    void TurnTo(bool isHistory)
    {
        log.History = isHistory;
        // Keeps the menu in step without raising its event, which would lead back into this
        // method.
        menu.Set(isHistory ? 1 : 0, notify: false);
        Paint();
    }

    void Select(int pos)
    {
        log.Select(pos);
        // The page starts at its top again instead of where the last quest was scrolled to.
        questDetailsPanel.Need<ScrollView>("page").Offset = default;
        Paint();
    }

    void Paint()
    {
        // News that comes while the window is closed needs no painting, since Show paints anew.
        if (!IsVisible) return;
        questList.Items = log.Listed.ToArray();
        Need("no-quests").Displayed = log.Listed.Count == 0;
        Need("follow-hint").Displayed = log is { History: false, Listed.Count: > 0 };
        questDetailsPanel.Displayed = log.Selected is not null;
        // Asks for a choice where there is something to choose: three quests and none selected
        // show it, while an empty list shows "no-quests" alone.
        Need("no-choice").Displayed = log.Selected is null && log.Listed.Count > 0;
        abandonButton.Style.Visibility = log.History ? Visibility.Hidden : Visibility.Visible;
        // For the history tab the flag is true, and the offer page then cuts the rewards down to
        // the experience.
        if (log.Selected is { } quest) s_questOfferPanel.UpdateQuestOfferDetails(quest, log.History);
    }
}
