namespace Selvane;

/// <summary>The quests that the player follows, in view while he plays. Those that are done go to the end.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasQuestPreviewPanel : ListeningComponent
{
    public SceneObject cardContainer = null!;
    public CanvasQuestPreviewCard cardPrefab = null!;
    /// <summary>The cards with the next step of each quest, and those with all its objectives.</summary>
    public SceneObject? inShort, inFull;

    readonly List<CanvasQuestPreviewCard> cards = [];
    OID? lastProgressed;
    // A burst of news costs one paint.
    bool refreshDirty, progressChanged;

    public void Refresh()
    {
        var followed = Quests.Instance?.GetSelectedListQuestLog() ?? [];
        if (progressChanged && !followed.Exists(IsOnTop)) lastProgressed = followed.Find(static quest => !quest.Complete)?.QuestId;
        refreshDirty = false;
        progressChanged = false;

        QuestLogEntry[] ordered = [.. followed.OrderBy(quest => quest.Complete ? 2 : IsOnTop(quest) ? 0 : 1)];
        while (cards.Count < ordered.Length) cards.Add(cardPrefab.Object.Copy(cardContainer).Get<CanvasQuestPreviewCard>()!);
        foreach (var (place, card) in cards.Index()) card.SetQuest(ordered.ElementAtOrDefault(place), isFirst: place == 0);
        Get<CanvasGroup>()!.Shown = ordered.Length > 0;
    }

    public void ShowInFull(bool all)
    {
        inShort?.Active = !all;
        inFull?.Active = all;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.QUEST_LOG_LIST_UPDATE, EVENTS.QUEST_LOG_UPDATE, EVENTS.UPDATE_LANGUAGE], () => refreshDirty = true);
        wiring.Event(EVENTS.QUEST_PROGRESS_UPDATE, () => refreshDirty = progressChanged = true);
        Refresh();
    }

    protected override void OnLateFrame()
    {
        if (refreshDirty) Refresh();
    }

    bool IsOnTop(QuestLogEntry quest) => !quest.Complete && lastProgressed is not null && quest.QuestId == lastProgressed;
}
