/*
 * Shows the quest journal as tabs, a chapter list and a detail view. Tabs are made once in
 * OnCreated, one for each of the Categories, and a tab that turns on leads to SelectTab. News from
 * the server only raises pendingRefresh; OnFrame then calls Refresh while the window is open,
 * which rebuilds the player's own quests, picks a new selection if the old one has gone, and ends
 * in Draw. Selection, offer and tab index are shared state, so whatever changes them calls Draw
 * afterwards.
 */
namespace Selvane;

/// <summary>
/// The quests of the world by chapters, with what the player knows of the selected one. Those that are open can be taken from here,
/// and those in hand given up or handed in.
/// </summary>
public sealed partial class CanvasQuestJournalPanel : CanvasWindowBase
{
    static readonly string[] news =
    [
        EVENTS.QUEST_LOG_UPDATE, EVENTS.QUEST_PROGRESS_UPDATE, "QUEST_HISTORY_LOG_UPDATE", EVENTS.GLOABL_EVENTS_UPDATE, EVENTS.UPDATE_LANGUAGE,
    ];

    public string fallbackConfigPath = "Settings/QuestListConfig";
    public SceneObject tabBarContainer = null!;
    public CanvasToggle tabPrefab = null!;
    public CanvasQuestJournalDetail detailView = null!;

    readonly List<CanvasToggle> tabs = [];
    int selectedCategoryIndex;
    /// <summary>
    /// Null while nothing is selected, for which Draw shows the empty detail view.
    /// </summary>
    QuestEntry? selectedEntry;
    // A burst of news costs one paint, and none while the journal is closed.
    bool pendingRefresh;

    public static CanvasQuestJournalPanel? Instance { get => field.Live(); private set; }

    public QuestListConfig? Config { get; private set; }

    /// <summary>The tabs: those of the configuration, then the player's other quests.</summary>
    List<QuestCategory> Categories => [.. Config?.categories ?? [], activeQuestsCategory];

    public void SelectTab(int index)
    {
        selectedCategoryIndex = index;
        // The selection and the offer belong to the tab that is left. If they stayed, the detail
        // view would show a quest from another list.
        selectedEntry = null;
        offered = null;
        Draw();
    }

    public void SelectQuest(QuestEntry quest)
    {
        selectedEntry = quest;
        offered = null;
        Draw();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events(news, () => pendingRefresh = true);
        // An offer is handled as it arrives and does not wait for the next frame as the news above
        // does.
        wiring.Event(EVENTS.QUEST_OFFERED_UPDATE, HandleQuestOfferedInline);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
        Config = Resources.Load<QuestListConfig>(fallbackConfigPath);
        // Must come after the configuration is loaded and before the tabs are made from
        // Categories.
        RebuildActiveQuestsCategory();
        foreach (var (place, category) in Categories.Index()) tabs.Add(MakeTab(place, category));
    }

    protected override void Shown() => Refresh();
    protected override void Hidden() => ForgetRequest();

    protected override void OnFrame()
    {
        base.OnFrame();
        if (pendingRefresh && IsOpen) Refresh();
    }

    CanvasToggle MakeTab(int place, QuestCategory category)
    {
        var tab = tabPrefab.Object.Copy(tabBarContainer).Get<CanvasToggle>()!;
        tab.Object.FindFirst("caption")?.Get<CanvasLabel>()?.Text = category.categoryName;
        var icon = tab.Object.FindFirst("icon")?.Get<CanvasPicture>();
        icon?.Object.Active = category.tabIcon is not null;
        icon?.Picture = category.tabIcon ?? Picture.None;
        tab.Changed += isOn =>
        {
            if (isOn) SelectTab(place);
        };
        return tab;
    }

    void Refresh()
    {
        pendingRefresh = false;
        RebuildActiveQuestsCategory();
        // The selection is sought by IsSameQuest and not by reference, so an entry that was
        // rebuilt still counts: by number if both have one, else by displayName.
        if (!Categories.Exists(tab => tab.chapters.Exists(chapter => chapter.quests.Exists(quest => quest.IsSameQuest(selectedEntry)))))
            AutoSelectFirstInProgressQuest();
        Draw();
    }

    /// <summary>Opens on what the player is about, or else on the first quest that he could take.</summary>
    void AutoSelectFirstInProgressQuest()
    {
        selectedEntry = null;
        offered = null;
        var all = from tab in Categories.Index()
                  from chapter in tab.Item.chapters.Index()
                  from quest in chapter.Item.quests
                  where quest.IsVisibleNow()
                  select (Tab: tab.Index, Chapter: chapter.Index, Quest: quest, quest.Status);
        // Keeps Available, InProgress and ReadyToTurnIn, the first three values of the enum. False
        // sorts before true, so a quest in hand in the third tab wins over an available one in the
        // first; equals stay in journal order.
        var picks = all.Where(static one => one.Status <= QuestStatus.ReadyToTurnIn).OrderBy(static one => one.Status == QuestStatus.Available);
        // With no pick, the tab stays as it is, chapter 0 is unfolded and the selection is null.
        var pick = picks.FirstOrDefault((selectedCategoryIndex, 0, null!, default));
        tabs[pick.Tab].IsOn = true;
        expandedChapters.Add(pick.Chapter);
        // Set after the tab is turned on, because the tab's handler calls SelectTab, which clears
        // the selection.
        selectedEntry = pick.Quest;
    }

    void Draw()
    {
        BuildChapterList(Categories[selectedCategoryIndex]);
        if (selectedEntry is null) detailView.ShowEmpty();
        else if (offered is not null) detailView.ShowOfferState(selectedEntry, offered, AcceptOffer, DeclineOffer);
        else detailView.ShowQuest(selectedEntry, OnAcceptQuest, OnAbandonQuest);
    }
}
