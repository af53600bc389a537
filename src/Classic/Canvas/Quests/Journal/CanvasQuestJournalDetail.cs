/*
 * Shows one quest of the journal, or a message in its place, and offers at most two actions.
 * ShowQuest and ShowOfferState both start with Draw, which stores the quest, fills the texts and
 * hides the optional parts; ShowNeeds and ShowCost then bring back those that apply, so Draw has
 * to come first. Offer stores what the two buttons do, and Accept and Cancel run whatever was
 * stored last. ShowProcessing swaps the content for a note.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The page of the journal's selected quest: what the player knows of it, and the one thing that he can do about it.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasQuestJournalDetail : CanvasPart
{
    const float Gray = 0.55f, AnswerSeconds = 3;

    /// <summary>All but the note that stands here while there is no quest to show.</summary>
    public SceneObject content = null!;
    public SceneObject? emptyStatePanel;
    public CanvasLabel? emptyStateText;

    public CanvasLabel? titleLabel, levelRequirementLabel, prerequisiteInfoLabel;
    public CanvasLabel? descriptionLabel, objectivesHeaderLabel, objectiveSummaryLabel;
    public List<CanvasLabel> objectiveLineLabels = [];
    public CanvasQuestRewards? rewards;
    public CanvasLabel? rewardHeaderLabel;

    /// <summary>Lets the player follow a quest that he has in hand.</summary>
    public CanvasToggle? trackingToggle;

    public CanvasButton? acceptButton, cancelButton, instantMoveButton, walkMoveButton;
    public CanvasLabel? acceptButtonLabel, cancelButtonLabel, instantMoveCostLabel, acceptCostAmount;
    public SceneObject? acceptCostContainer;
    public CanvasPicture? acceptCostIcon;

    /// <summary>
    /// The quest on the page. currentLiveEntry is null where the player has no record of it. Both
    /// keep their values while a message covers the page.
    /// </summary>
    QuestEntry? currentEntry;
    QuestLogEntry? currentLiveEntry;
    /// <summary>
    /// What the two buttons do now; Offer replaces both together.
    /// </summary>
    Action? accept, cancel;

    public void ShowEmpty() => ShowProcessing("Select a quest to view its details.");

    public void ShowProcessing(string message)
    {
        emptyStateText?.Text = message;
        emptyStatePanel?.Active = true;
        content.Active = false;
        // A finished quest may have left the page dimmed, and the message should not inherit that.
        Get<CanvasGroup>()!.Opacity = 1;
    }

    public void ShowQuest(QuestEntry entry, Action<QuestEntry> acceptCallback, Action<QuestLogEntry> abandonCallback)
    {
        var status = entry.Status;
        var live = entry.Record;
        Draw(entry, live, isDone: status == QuestStatus.Completed);
        switch (status)
        {
            case QuestStatus.Completed:
                Offer("Completed", null);
                break;
            case QuestStatus.InProgress:
                // Relies on a quest in progress having a record; the abandon callback does not
                // take null.
                Offer(null, null, "Abandon", () => abandonCallback(live!));
                break;
            // Which reward it shall be, the giver asks face to face.
            case QuestStatus.ReadyToTurnIn when Quests.QuestHasRewardChoice(live):
                // A verb without an action leaves the button in view but not pressable, so it
                // serves as a notice.
                Offer("Turn in at the quest NPC", null);
                break;
            case QuestStatus.ReadyToTurnIn:
                Offer("Turn In", () =>
                {
                    Quests.Instance!.TurnInFromJournal(live);
                    // Takes the action away at once, so a second press cannot hand the quest in
                    // again while the answer is awaited.
                    Offer("Turn In", null);
                    // One that is still here by then was refused, as for want of room in the bags.
                    After(AnswerSeconds, () =>
                    {
                        // Draws again only if this quest is still on the page. ShowProcessing does
                        // not clear currentLiveEntry, so content.Active has to be tested as well.
                        if (currentLiveEntry == live && content.Active) ShowQuest(entry, acceptCallback, abandonCallback);
                    });
                });
                break;
            default:
                ShowNeeds(entry);
                Offer(status == QuestStatus.LevelLocked ? "Level too low" : "Accept Quest",
                    status == QuestStatus.Available ? () => acceptCallback(entry) : null);
                break;
        }
    }

    public void ShowOfferState(QuestEntry entry, QuestLogEntry offered, Action acceptOfferCallback, Action cancelOfferCallback)
    {
        Draw(entry, offered, isDone: false);
        // Draw shows the toggle for any unfinished quest with a record, but an offer is not yet in
        // the player's hands, so it is hidden again.
        trackingToggle?.Object.Active = false;
        ShowCost(entry);
        Offer("Accept Quest", acceptOfferCallback, "Cancel", cancelOfferCallback);
    }

    // For the buttons.
    public void Accept()
    {
        // The same place then takes the offer, hands the quest in or gives it up.
        Router.CountOnce();
        accept?.Invoke();
    }

    /// <summary>The ways to whoever gives the quest come back into its place.</summary>
    public void Cancel()
    {
        Router.CountOnce();
        cancel?.Invoke();
    }

    /// <summary>
    /// The toggle ends up on only if following was asked for and Track returned true; a refused
    /// request sets it back to off.
    /// </summary>
    public void Track(bool follow) => trackingToggle?.SetSilently(Quests.Track(currentLiveEntry, follow) && follow);

    public void InstantMove()
    {
        // A portal ID of zero or less means that there is no quick way, and nothing is sent.
        if (currentEntry is not { instantMovePortalID: > 0 and var portal }) return;
        if (NetworkAPI.SendRequest("sv.INTERACT_WITH_OBJECT", new() { ["objectID"] = portal, ["state"] = "active" }))
            GetInParents<CanvasWindowBase>()?.Hide();
    }

    /// <summary>Walks to whoever gives the quest, with a pin on the map.</summary>
    public void WalkMove()
    {
        // Both the giver and the map must be found before the window is hidden; otherwise the
        // press changes nothing.
        if (Giver is not { } giver || Scenes.FindComponent<OndaraMinimap>(inactive: true) is not { } map) return;
        GetInParents<CanvasWindowBase>()?.Hide();
        map.SetPin(giver);
        map.ConfirmDestination();
    }

    /// <summary>Null for one who is on another map.</summary>
    Destination? Giver => currentEntry is { giver: { Length: > 0 } name } && Journeys.Follower is not null && QelSafeClient.Player is { } player
        ? Destinations.Of(QelWayfinderWindow.Tab.People, player.Position).Find(person => person.Name == name)
        : null;

    /// <summary>Draws a quest. Without a record, all that is known of it is its name.</summary>
    void Draw(QuestEntry entry, QuestLogEntry? live, bool isDone)
    {
        // Set before anything else is worked out, since Giver reads currentEntry when ShowNeeds
        // runs later.
        currentEntry = entry;
        currentLiveEntry = live;
        emptyStatePanel?.Active = false;
        content.Active = true;
        Get<CanvasGroup>()!.Opacity = isDone ? Gray : 1;
        titleLabel?.Plain = BuildTitleText(entry);
        trackingToggle?.Object.Active = live is not null && !isDone;
        trackingToggle?.SetSilently(Quests.IsTracked(live));

        // For a quest that is not done, the empty first text makes FirstOf pass on to the
        // description. A finished quest without a CompleteText falls back the same way.
        Write(descriptionLabel, live is null ? null : FirstOf(isDone ? live.CompleteText : "", live.Description, entry.description));
        Write(objectiveSummaryLabel, live is null || isDone ? null : FirstOf(live.Objective, entry.objective));
        objectivesHeaderLabel?.Object.Active = live is not null && !isDone;
        var grades = live?.gradeInfo ?? [];
        // A grade beyond the list is held to the last one: with two grades, a GradeReached of 3
        // gives place 1. A finished quest gets null, and so no objective lines.
        var reached = isDone ? null : grades.ElementAtOrDefault(Math.Clamp(live?.GradeReached ?? 0, 0, Math.Max(0, grades.Count - 1)));
        objectiveLineLabels.ShowLines([.. reached?.objectives?.Select(QuestTerms.AsSent) ?? []]);
        // No choose callback is given, so rewards can be seen here but not picked.
        rewards?.Show(QuestGains.Of(live));
        rewardHeaderLabel?.Text = isDone ? "Rewards Received" : "Rewards";

        // These stay hidden unless ShowNeeds or ShowCost turns them on after Draw.
        levelRequirementLabel?.Object.Active = false;
        prerequisiteInfoLabel?.Object.Active = false;
        acceptCostContainer?.Active = false;
        instantMoveButton?.Object.Active = false;
        walkMoveButton?.Object.Active = false;
    }

    /// <summary>The golden button is off without an action, and the quiet one is not there.</summary>
    void Offer(string? verb, Action? accept, string wayOut = "", Action? cancel = null)
    {
        // Both are overwritten even with null, so that no button keeps the action of the quest
        // shown before.
        this.accept = accept;
        this.cancel = cancel;
        acceptButton?.Object.Active = verb is not null;
        acceptButton?.Interactable = accept is not null;
        acceptButtonLabel?.Text = verb ?? "";
        cancelButton?.Object.Active = cancel is not null;
        cancelButtonLabel?.Text = wayOut;
    }

    /// <summary>
    /// Runs for available quests as well as locked ones, so the fee and the ways to the giver are
    /// seen before accepting. A minLevel of 1 or less counts as no requirement.
    /// </summary>
    void ShowNeeds(QuestEntry entry)
    {
        levelRequirementLabel?.Object.Active = entry.minLevel > 1;
        levelRequirementLabel?.Text = string.Create(CultureInfo.InvariantCulture, $"Required Level: {entry.minLevel}");
        prerequisiteInfoLabel?.Object.Active = entry.prerequisiteQuestID > 0;
        prerequisiteInfoLabel?.Text = $"Prerequisite: {NameOf(entry.prerequisiteQuestID)}";
        ShowCost(entry);
        instantMoveButton?.Object.Active = entry.instantMovePortalID > 0;
        instantMoveCostLabel?.Text = entry.instantMoveCostLabel;
        walkMoveButton?.Object.Active = Giver is not null;
    }

    void ShowCost(QuestEntry entry)
    {
        var inventory = Inventory.Instance;
        // Money needs both an ID and an amount, and goes before an item: an entry that has both
        // shows only the money.
        var costsMoney = entry is { requiredCurrencyID: > 0, requiredCurrencyAmount: > 0 };
        acceptCostContainer?.Active = costsMoney || entry.requiredItemID > 0;
        // A single item shows no number, while three show "x3".
        acceptCostAmount?.Text = costsMoney ? $"{entry.requiredCurrencyAmount:N0}"
            : entry.requiredItemCount > 1 ? $"x{entry.requiredItemCount}"
            : "";
        // The entry's own icon comes first, then the one the inventory knows for that ID, then an
        // empty picture.
        acceptCostIcon?.Picture = costsMoney
            ? entry.requiredCurrencyIcon ?? inventory?.GetCurrency(entry.requiredCurrencyID)?.Icon ?? Picture.None
            : entry.requiredItemIcon ?? inventory?.GetItemByTemplateID(entry.requiredItemID)?.Icon ?? Picture.None;
    }

    static string BuildTitleText(QuestEntry entry) =>
        (entry.shortCode.Length > 0 ? $"{entry.shortCode}  |  " : "") + QuestTerms.Say(entry.displayName);

    /// <summary>
    /// Tries the journal's configuration, then the player's records. If neither knows the quest, 12
    /// becomes "Quest #12".
    /// </summary>
    static string NameOf(int questID) =>
        CanvasQuestJournalPanel.Instance?.Config?.FindQuestByID(questID)?.displayName ?? QuestRecords.TitleOf(questID) ?? $"Quest #{questID}";

    /// <summary>
    /// Empty texts count as missing, but the texts themselves must not be null, since Length is
    /// read from each.
    /// </summary>
    static string? FirstOf(params ReadOnlySpan<string> texts)
    {
        foreach (var text in texts)
            if (text.Length > 0) return text;
        return null;
    }

    static void Write(CanvasLabel? label, string? text)
    {
        // A label without text is hidden, not left as an empty line.
        label?.Object.Active = !string.IsNullOrEmpty(text);
        label?.Text = QuestTerms.Say(text);
    }
}
