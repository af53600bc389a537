using Qel;

namespace Selvane;

// The quests that the player follows on the screen, which the settings store.
public sealed partial class Quests
{
    /// <summary>The ids of those that this character follows.</summary>
    static List<long>? Tracked
    {
        get
        {
            if (SelvaneSettings.Instance?.GetQuestListSelected() is not { } lists) return null;
            return lists.TryGetValue(QelSafeClient.PlayerOid, out var list) ? list : lists[QelSafeClient.PlayerOid] = [];
        }
    }

    public static bool IsTracked(QuestLogEntry? quest) => quest?.QuestId is { } id && Tracked?.Contains(id.ToLong()) is true;

    /// <summary>Follows a quest, or no longer. False for one too many, which the player is told.</summary>
    public static bool Track(QuestLogEntry? quest, bool follow)
    {
        if (quest?.QuestId is not { } id || Tracked is not { } tracked || follow == IsTracked(quest)) return true;
        var limit = SelvaneSettings.Instance!.GetQuestPrevLimit;
        if (follow && tracked.Count >= limit)
        {
            Raise(EVENTS.ERROR_MESSAGE, $"{Translations.Say("QuestPrevLimit")} {limit}");
            return false;
        }
        if (follow) tracked.Add(id.ToLong());
        else tracked.Remove(id.ToLong());
        Raise(EVENTS.QUEST_LOG_LIST_UPDATE);
        return true;
    }

    /// <summary>Whether a quest that is under way asks for an item. The server tells in words alone what it is to be, as "River Hide: 2/5".</summary>
    public bool AsksFor(string? item) => !string.IsNullOrEmpty(item) && questLogEntries.Exists(quest =>
        !quest.Complete && quest.gradeInfo.Exists(grade => grade.objectives?.Exists(line => line.StartsWith(item, StringComparison.Ordinal)) is true));

    /// <summary>The quests of the log that the player follows.</summary>
    public List<QuestLogEntry> GetSelectedListQuestLog() => questLogEntries.FindAll(IsTracked);

    /// <summary>Stops following what is no longer in the log.</summary>
    public void UpdateQuestListSelected() => Tracked?.RemoveAll(id => FindInLog(OID.fromLong(id)) is null);
}
