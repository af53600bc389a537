using Selvane;

namespace Qel;

// How far the objectives have come. Kills are counted in the journal; items are read from the bags each time.
public static partial class QelQuestBook
{
    public static int Progress(QuestDef? q, int objective)
    {
        if (q is null || objective < 0 || objective >= q.objectives.Count) return 0;
        if (QelTitleQuestLine.Is(q)) return QelTitleQuestLine.Progress(q, objective);
        var o = q.objectives[objective];
        if (IsDone(q.id)) return o.count;
        if (o.IsKill || o.IsVirtualDrop) return Math.Min(o.count, Journal.killCount.GetValueOrDefault(KillKey(q.id, objective)));
        return IsActive(q.id) ? Share(o) : 0;
    }

    /// <summary>
    /// Nothing can be handed in twice. What the server counts for its quests is theirs. The rest goes to those that it finishes, the smallest
    /// first, and what is left then to the one that was taken first.
    /// </summary>
    static int Share(QuestObjective wish)
    {
        var served =
            from other in Catalogue.quests
            where QelTitleQuestLine.Is(other) && IsInHand(other)
            from goal in other.objectives.Index()
            where !goal.Item.IsKill && goal.Item.item == wish.item
            select (long)QelTitleQuestLine.Progress(other, goal.Index);
        var left = BagCount(wish.item) - served.Sum();
        var wishes = ActiveIds.Select(Get).OfType<QuestDef>().SelectMany(other => other.objectives).Where(o => !o.IsKill && o.item == wish.item).ToList();
        var finished = new HashSet<QuestObjective>();
        foreach (var other in wishes.OrderBy(static other => other.count).TakeWhile(other => other.count <= left))
        {
            left -= other.count;
            finished.Add(other);
        }
        if (finished.Contains(wish)) return wish.count;
        var earlier = wishes.TakeWhile(other => other != wish).Where(other => !finished.Contains(other)).Sum(static other => (long)other.count);
        return (int)Math.Clamp(left - earlier, 0, wish.count);
    }

    public static bool Complete(QuestDef? q) => q is not null && FirstUnmet(q) < 0;

    /// <summary>The place of the first objective that is not met; -1 when all are.</summary>
    public static int FirstUnmet(QuestDef q)
    {
        for (var objective = 0; objective < q.objectives.Count; objective++)
            if (Progress(q, objective) < q.objectives[objective].count) return objective;
        return -1;
    }

    /// <summary>Whether a quest in hand asks for more of an item than the player carries.</summary>
    public static bool Lacks(int templateId) => templateId > 0 && ActiveIds.Select(Get).OfType<QuestDef>()
        .Any(q => q.objectives.Index().Any(goal => goal.Item.item == templateId && Progress(q, goal.Index) < goal.Item.count));

    /// <summary>The progress over all objectives of a quest, from 0 to 1.</summary>
    public static float Fraction(QuestDef? q)
    {
        if (q is null || q.objectives.Count == 0) return 0;
        var (have, need) = (0f, 0f);
        foreach (var (place, o) in q.objectives.Index()) (have, need) = (have + Progress(q, place), need + Math.Max(1, o.count));
        return Maths.Clamp01(have / need);
    }

    /// <summary>How many lie in the bags. Worn ones, and those in the vault, do not count.</summary>
    public static int BagCount(int templateId) => templateId > 0 ? (int)Math.Min(StacksOf(templateId).Sum(Held), int.MaxValue) : 0;

    public static void BagsChanged() => Changed?.Invoke();

    /// <summary>One death counts for one kill objective of each quest in hand, and for everything that the creature is said to drop.</summary>
    public static void ReportKillByName(string? mobName)
    {
        var counted = false;
        var killCountedFor = new HashSet<QuestDef>();
        foreach (var (quest, objective) in Indexed.byKillName[NameKey(mobName)])
        {
            var isKill = quest.objectives[objective].IsKill;
            if (!IsActive(quest.id) || (isKill && killCountedFor.Contains(quest)) || !Credit(quest, objective)) continue;
            counted = true;
            if (isKill) killCountedFor.Add(quest);
        }
        if (!counted) return;
        Persist(now: false);
        Changed?.Invoke();
    }

    /// <summary>False when the objective is full already.</summary>
    public static bool Credit(QuestDef q, int objective)
    {
        var key = KillKey(q.id, objective);
        var count = Journal.killCount.GetValueOrDefault(key);
        if (count >= q.objectives[objective].count) return false;
        Journal.killCount[key] = count + 1;
        Progressed?.Invoke(q, objective);
        return true;
    }

    static IEnumerable<SelvaneInventoryItem> StacksOf(int templateId) =>
        Inventory.Instance?.CarriedItems.Where(stack => stack.templateId == templateId) ?? [];

    static long Held(SelvaneInventoryItem stack) => Math.Max(1, stack.count);
}
