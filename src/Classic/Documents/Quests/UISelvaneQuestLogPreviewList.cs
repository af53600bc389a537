/*
 * Keeps the followed quests on the screen. Build shows the document and then adds this component,
 * whose Listen creates the keyed list and wires Refresh to changes of the log and the language.
 * Each Refresh reads the followed quests again.
 */
using Qel;

namespace Selvane;

/// <summary>The quests that the player follows, in view while he plays.</summary>
public sealed class UISelvaneQuestLogPreviewList : ListeningComponent
{
    public int maxNumberDisplayElements = 5;

    KeyedList<OID, QuestLogEntry> m_questPrevList = null!;

    public Document? uiDocument => field ??= Get<Document>();

    protected override void Listen(Wiring wiring)
    {
        m_questPrevList = new(uiDocument!.Root!.Need("quest-preview-container"), MakeRow, static quest => quest.QuestId!,
            static (row, quest) => ((UISelvaneQuestLogPreviewEntry)row.UserData!).SetQuestPrev(quest))
        {
            SelectedClass = null,
        };
        wiring.Events([EVENTS.QUEST_LOG_LIST_UPDATE, EVENTS.QUEST_LOG_UPDATE, EVENTS.UPDATE_LANGUAGE], Refresh);
        // The events tell of later changes, so the first state has to be fetched here.
        Refresh();
    }

    void Refresh()
    {
        // Without a Quests instance the list is empty, and the whole document is then hidden
        // below.
        m_questPrevList.Show((Quests.Instance?.GetSelectedListQuestLog() ?? []).Take(maxNumberDisplayElements));
        uiDocument!.Root!.Displayed = m_questPrevList.Items.Count > 0;
    }

    static Element MakeRow() => new UISelvaneQuestLogPreviewEntry(Layout.Need("framework/followed-quest").CreateOne()).m_root;

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/followed-quests", DocumentUi.Hud);
        owner.Add<UISelvaneQuestLogPreviewList>();
    }
}
