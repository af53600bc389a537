namespace Qel;

/// <summary>Every quest that the book knows, as content/quests/qel_quests.json has them.</summary>
public sealed class QuestCatalogue
{
    public int version;
    /// <summary>In the order in which the book lists them.</summary>
    public List<QuestLine> lines = [];
    public List<QuestDef> quests = [];
}

/// <summary>The main story, or the orders of one region.</summary>
public sealed class QuestLine
{
    public string id = "", kind = "", title = "", blurb = "";
    public int[] maps = [];
    /// <summary>How many orders it has; 0 while it is still being written.</summary>
    public int count;
    public List<QuestChapter> chapters = [];

    public bool IsMain => kind == QelQuestBook.MainLine;
}

/// <summary>An act of the main story.</summary>
public sealed class QuestChapter
{
    public string id = "", region = "", title = "";
    public int first, count, minLevel, maxLevel;
}

public sealed class QuestDef
{
    public int id;
    /// <summary>The server's id of a title quest.</summary>
    public int dbId;
    public int order, level;
    public string line = "", kind = "", chapter = "", variant = "";
    public string title = "", giver = "", desc = "", objectiveText = "", progressText = "", completionText = "";
    /// <summary>The races and classes that may take it, with "/" between them; empty for everybody.</summary>
    public string tribe = "";
    /// <summary>The quests of which any one unlocks this when it is done.</summary>
    public int[] after = [];
    public List<QuestObjective> objectives = [];
    public QuestRewards rewards = new();
    public bool boss;

    public bool IsMain => kind == QelQuestBook.MainLine;
}

public sealed class QuestObjective
{
    /// <summary>"kill", "task", or anything else for an item to collect.</summary>
    public string kind = "";
    /// <summary>The creature, the item, or the words of the task. Kills are counted by this name.</summary>
    public string name = "";
    public int count, mob, item;
    public int[] mobs = [];
    /// <summary>The name of a portrait of <see cref="QelMobFaces"/>.</summary>
    public string face = "";
    /// <summary>The creatures that drop the item.</summary>
    public string[] from = [];
    public QuestWhere where = new();
    public string how = "";

    public bool IsKill => kind == "kill";
    public bool IsTask => kind == "task";
    public bool IsCrafted => how.Equals("craft", StringComparison.OrdinalIgnoreCase);
    /// <summary>Whether its item never lies in the bags: each death of a creature that has it counts as one.</summary>
    public bool IsVirtualDrop => !IsKill && item == 0 && from.Length > 0;
    public bool HasWhere => where.map != 0;
}

public sealed class QuestWhere
{
    /// <summary>0 for a place that is not charted.</summary>
    public int map;
    public int n;
    public string scene = "";
    public float x, y, z;

    public Vector3 Position => new(x, y, z);
}

/// <summary>The book only shows these; it grants nothing.</summary>
public sealed class QuestRewards
{
    public long exp, verida;
    public List<QuestRewardItem> items = [];
}

public sealed class QuestRewardItem
{
    public int item, count;
    public string name = "";
}
