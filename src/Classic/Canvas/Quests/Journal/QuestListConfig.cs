namespace Selvane;

/// <summary>The quests that the journal lists whether the player has them or not. A category is a tab, and its chapters can be folded.</summary>
public sealed class QuestListConfig
{
    public List<QuestCategory> categories = [];

    public IEnumerable<QuestEntry> Quests => categories.SelectMany(static tab => tab.chapters).SelectMany(static chapter => chapter.quests);

    public QuestEntry? FindQuestByID(int questID) => questID == 0 ? null : Quests.FirstOrDefault(quest => quest.questID == questID);
}

public sealed class QuestCategory
{
    public string categoryName = "Category";
    public Picture? tabIcon;
    public List<QuestChapter> chapters = [];
}

public sealed class QuestChapter
{
    public string chapterName = "Chapter";
    public Picture? chapterBanner;
    public List<QuestEntry> quests = [];
}

public sealed class QuestEntry
{
    public string displayName = "Quest";
    /// <summary>Such as "1-2", for the second step of the first chapter.</summary>
    public string shortCode = "";
    public Picture? icon, thumbnail;
    /// <summary>For a quest of which the server's log tells neither.</summary>
    public string description = "", objective = "";
    /// <summary>The giver, by the name that he has on the map; empty where there is nobody to walk to.</summary>
    public string giver = "";

    /// <summary>Its number among the server's quests; 0 for one that the journal has only met in the player's log.</summary>
    public int questID;

    // The server has the last word on both.
    public int minLevel = 1, prerequisiteQuestID;

    // What accepting it costs, as the server has it.
    public int requiredCurrencyID, requiredCurrencyAmount, requiredItemID, requiredItemCount = 1;
    public Picture? requiredCurrencyIcon, requiredItemIcon;

    /// <summary>The thing in the world that takes the player there at once; 0 for none.</summary>
    public int instantMovePortalID;
    public string instantMoveCostLabel = "";

    /// <summary>It is listed only while this event runs.</summary>
    public string globalEventName = "";

    public bool IsVisibleNow() => string.IsNullOrEmpty(globalEventName)
        || SelvaneGlobalEvents.Instance?.List.Exists(now => now.name.Equals(globalEventName, StringComparison.OrdinalIgnoreCase)) is true;
}
