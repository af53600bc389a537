namespace Selvane;

// The list at the left: chapters that can be folded, and the quests of those that are open.
public sealed partial class CanvasQuestJournalPanel
{
    public SceneObject chapterListContainer = null!;
    public CanvasButton chapterPrefab = null!;
    public CanvasQuestJournalEntry rowPrefab = null!;
    public CanvasLabel? emptyStateLabel;
    public string activeQuestsTabName = "Active Quests";

    // Used again at each paint, so that no click meets a row that has just gone.
    readonly List<CanvasButton> headers = [];
    readonly List<CanvasQuestJournalEntry> rows = [];
    /// <summary>The open chapters by their places, for all tabs at once.</summary>
    readonly HashSet<int> expandedChapters = [0];
    QuestCategory activeQuestsCategory = new();

    public void ToggleChapter(int chapterIndex)
    {
        if (!expandedChapters.Remove(chapterIndex)) expandedChapters.Add(chapterIndex);
        Draw();
    }

    /// <summary>Gathers the quests that the player has, or has finished, and that no other tab names.</summary>
    public void RebuildActiveQuestsCategory()
    {
        var named = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var quest in Config?.Quests ?? [])
        {
            named.Add(quest.displayName);
            if (QuestRecords.TitleOf(quest.questID) is { } title) named.Add(title);
        }
        var taken = Gather("In Progress", Quests.Instance?.questLogEntries);
        activeQuestsCategory = new() { categoryName = activeQuestsTabName, chapters = [taken] };
        if (Gather("Completed", Quests.Instance?.questHistoryLogEntries) is { quests.Count: > 0 } done) activeQuestsCategory.chapters.Add(done);

        QuestChapter Gather(string name, List<QuestLogEntry>? records) => new()
        {
            chapterName = name,
            quests =
            [
                .. from record in records ?? []
                   where record.Title.Length > 0 && named.Add(record.Title)
                   select new QuestEntry { displayName = record.Title },
            ],
        };
    }

    void BuildChapterList(QuestCategory category)
    {
        var (headersUsed, rowsUsed) = (0, 0);
        foreach (var (place, chapter) in category.chapters.Index())
        {
            var isExpanded = expandedChapters.Contains(place);
            Fill(Next(headers, headersUsed++, chapterPrefab), chapter, isExpanded, () => ToggleChapter(place));
            foreach (var quest in isExpanded ? chapter.quests.Where(static quest => quest.IsVisibleNow()) : [])
                Next(rows, rowsUsed++, rowPrefab).SetEntry(quest, quest.IsSameQuest(selectedEntry), () => SelectQuest(quest));
        }
        foreach (var header in headers.Skip(headersUsed)) header.Object.Active = false;
        foreach (var row in rows.Skip(rowsUsed)) row.Object.Active = false;
        emptyStateLabel?.Text = category.chapters.Count > 0 ? "" : "No chapters in this category.";
    }

    /// <summary>The next cell of its kind, as the last of the list.</summary>
    T Next<T>(List<T> cells, int place, T prefab) where T : Component
    {
        if (place == cells.Count) cells.Add(prefab.Object.Copy(chapterListContainer).Get<T>()!);
        cells[place].Object.Active = true;
        cells[place].Object.Index = int.MaxValue;
        return cells[place];
    }

    static void Fill(CanvasButton header, QuestChapter chapter, bool isExpanded, Action toggle)
    {
        header.Object.FindFirst("ChapterName")?.Get<CanvasLabel>()?.Text = chapter.chapterName;
        var banner = header.Object.FindFirst("ChapterBanner")?.Get<CanvasPicture>();
        banner?.Object.Active = chapter.chapterBanner is not null;
        banner?.Picture = chapter.chapterBanner ?? Picture.None;
        header.Object.FindFirst("ExpandArrow")?.LocalRotation = Quaternion.FromAngles(0, 0, isExpanded ? 180 : 0);
        header.RemoveListeners();
        header.Clicked += toggle;
    }
}
