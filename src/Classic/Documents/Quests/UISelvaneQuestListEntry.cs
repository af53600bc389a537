namespace Selvane;

/// <summary>A quest of the log. Its tick lets the player follow it on the screen.</summary>
public sealed class UISelvaneQuestListEntry
{
    readonly Label questTitleText;
    readonly Toggle questSelectedToggle;
    readonly Element background;

    QuestLogEntry? entry;
    int questPos;

    /// <param name="select">Called with the place of the row that is clicked.</param>
    public UISelvaneQuestListEntry(Element root, Action<int> select)
    {
        Root = root;
        root.UserData = this;
        questTitleText = root.Need<Label>("label");
        questSelectedToggle = root.Need<Toggle>("toggle");
        background = root.Need("background");
        background.On<Click>(_ => select(questPos));
        questSelectedToggle.On<ValueChange<bool>>(change => ClickQuestListToggle(change.Value));
    }

    public Element Root { get; }

    public void SetQuestEntryDetails(QuestLogEntry quest, int pos, bool canBeFollowed, bool isSelected)
    {
        entry = quest;
        questPos = pos;
        questTitleText.Text = QuestTerms.TitleOf(quest);
        background.Classes.Set("quest-selected", isSelected);
        questSelectedToggle.Displayed = canBeFollowed;
        questSelectedToggle.SetSilently(Quests.IsTracked(quest));
    }

    /// <summary>Follows the quest, or ends that. One too many springs back.</summary>
    void ClickQuestListToggle(bool follow)
    {
        if (!Quests.Track(entry, follow)) questSelectedToggle.SetSilently(false);
    }
}
