using Qel;

namespace Selvane;

// Taking a quest without its giver, and giving one up.
public sealed partial class CanvasQuestJournalPanel
{
    const float PatienceSeconds = 10;
    /// <summary>After which a quest that is not in the log has been refused, as for want of its fee.</summary>
    const float AnswerSeconds = 3;

    /// <summary>The quest whose offer the journal has asked for.</summary>
    readonly InFlight<QuestEntry> asked = new(PatienceSeconds);
    QuestEntry? lastAsked;
    QuestLogEntry? offered;

    void OnAcceptQuest(QuestEntry entry)
    {
        if (entry.questID < 1)
        {
            Log.Warning($"[QuestJournal] The quest \"{entry.displayName}\" has no questID in its configuration.");
            Refuse("This quest isn't available right now.");
        }
        else if (QelSafeClient.Player?.CheckBooleanProperty("casting") is true) Refuse("You cannot perform that action while casting.");
        // A server that has nothing to offer says so in the chat, and the next offer is somebody else's.
        else if (asked.Begin(entry, silent: ForgetRequest))
        {
            lastAsked = entry;
            CanvasDialoguePanel.SuppressNextQuestOffer = true;
            NetworkAPI.SendRequest("sv.QUEST_OFFER_REQUEST", new() { ["questID"] = entry.questID });
        }
    }

    void OnAbandonQuest(QuestLogEntry live) => Quests.Instance!.AskToAbandon(this, live);

    /// <summary>
    /// An offer that the journal has not asked for belongs to the talk with its giver. Since only the latest can be accepted, it ends the
    /// journal's own.
    /// </summary>
    void HandleQuestOfferedInline()
    {
        QuestEntry? entry = null;
        var isMine = Awaits(Quests.Instance?.GetQuestOfferedInfo(0)) && asked.Land(out entry);
        if (isMine) selectedEntry = entry;
        offered = isMine ? Quests.Instance?.GetQuestOfferedInfo(0) : null;
        pendingRefresh = true;
    }

    /// <summary>Whether an offer is the one that the journal has asked for. The server may have refused that, and this is a villager's.</summary>
    public bool Awaits(QuestLogEntry? offer) => offer is not null && lastAsked?.Describes(offer) is not false;

    void AcceptOffer()
    {
        Quests.Instance!.AcceptQuest(0);
        offered = null;
        detailView.ShowProcessing("Accepting quest...");
        After(AnswerSeconds, () => pendingRefresh = true);
    }

    void DeclineOffer()
    {
        Quests.Instance!.DeclineQuest(0);
        offered = null;
        Draw();
    }

    void ForgetRequest()
    {
        if (asked.Land()) CanvasDialoguePanel.SuppressNextQuestOffer = false;
    }

    static void Refuse(string reason) => SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, reason);
}
