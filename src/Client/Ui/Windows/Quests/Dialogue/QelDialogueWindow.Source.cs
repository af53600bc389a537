using Selvane;

namespace Qel;

// All that the card shows and sends goes through its source.
public sealed partial class QelDialogueWindow
{
    /// <summary>One reply of the present face.</summary>
    /// <param name="index">Its place in the list that it came from.</param>
    /// <param name="type">The server's word for its kind.</param>
    /// <param name="title">As it was sent, perhaps with "(Complete)" or "(Repeatable)".</param>
    /// <param name="currency">Of its price; 0 and below for none.</param>
    /// <param name="itemId">The template of an item that it is about; 0 for none.</param>
    public sealed record Option(int index, string type, string title, int currency = -1, long amount = 0, int itemId = 0);

    /// <summary>For a missing thing it gives an empty text, a 0 or null.</summary>
    public interface ISource
    {
        bool WorldReady { get; }
        long NpcOid { get; }
        string NpcName { get; }
        string Subtitle { get; }
        string Line { get; }
        string Audio { get; }

        List<Option> Interactions();
        List<Option> DialogueActions();
        void Take(bool fromDialogue, int index);
        void RequestOptions(long npcOid);

        QuestLogEntry? Offered();
        QuestLogEntry? Progress();
        QuestLogEntry? LogEntry(OID? questId);
        void Accept();
        void Decline();
        /// <summary>False, and nothing is sent, while a reward is still to be chosen.</summary>
        bool Complete();

        /// <summary>In metres; -1 when one of the two is not there.</summary>
        float Distance();
        float MaxDistance { get; }

        Picture? Portrait();
        string Cost(int currency, long amount);
        Picture? CurrencyIcon(int currency);
        Picture? ExpIcon { get; }
        Colour QualityColor(int quality);
        SelvaneInventoryItem? Item(int templateId);
        void PlayAudio(string clip);
    }

    public sealed class SelvaneSource : ISource
    {
        public static SelvaneObjectNode? Node => People?.Npc;

        static NpcInteraction? People => NpcInteraction.Instance;

        public bool WorldReady => IsWorldReady && QelSafeClient.HasPlayer;
        public long NpcOid => People?.NpcId?.ToLong() ?? 0;
        public string Subtitle => People?.Dialogue?.title ?? "";
        public string Line => People?.Dialogue?.text ?? "";
        public string Audio => People?.Dialogue?.audioClip ?? "";
        public float MaxDistance => People?.npcMaxDistance ?? NpcInteraction.UsualMaxDistance;
        public Picture? ExpIcon => SelvaneSettings.Instance?.expIcon;

        public string NpcName => Node is not { } node ? ""
            : node.Properties.GetValueOrDefault("displayName").Is(out string? name) && name.Length > 0 ? name
            : node.Name ?? "";

        public List<Option> Interactions() => OptionsOf(People?.InteractionOptions);
        public List<Option> DialogueActions() => OptionsOf(People?.Dialogue?.actions);

        public void Take(bool fromDialogue, int index)
        {
            if (!fromDialogue) People?.InteractionOptions.ElementAtOrDefault(index)?.StartInteraction();
            else if (People?.Dialogue is { } page && page.actions.ElementAtOrDefault(index) is { } action) page.PerformDialogueAction(action);
        }

        public void RequestOptions(long npcOid)
        {
            if (npcOid != 0) People?.GetInteractionOptionsForNpc(npcOid);
        }

        public QuestLogEntry? Offered() => Quests.Instance?.GetQuestOfferedInfo(0);
        public QuestLogEntry? Progress() => Quests.Instance?.GetQuestProgressInfo(0);
        public QuestLogEntry? LogEntry(OID? questId) => Quests.Instance?.FindInLog(questId);
        public void Accept() => Quests.Instance?.AcceptQuest(0);
        public void Decline() => Quests.Instance?.DeclineQuest(0);
        public bool Complete() => Quests.Instance?.CompleteQuest() ?? false;

        public float Distance() => Node is { } node && QelSafeClient.Player is { } player
            ? Vector3.Distance(node.SceneObject.Live()?.Position ?? node.Position, player.Position)
            : -1;

        public Picture? Portrait() => PortraitManager.Instance?.LoadPortrait(Node?.SceneObject.Live()?.Get<SelvaneNode>());
        public string Cost(int currency, long amount) => Inventory.Instance?.GetCostString(currency, amount) ?? QelNum.N(amount);
        public Picture? CurrencyIcon(int currency) => Inventory.Instance?.GetCurrency(currency)?.Icon;
        public Colour QualityColor(int quality) => SelvaneSettings.Instance?.ItemQualityColor(quality) ?? Colour.White;
        public SelvaneInventoryItem? Item(int templateId) => templateId > 0 ? Inventory.Instance?.GetItemByTemplateID(templateId) : null;
        public void PlayAudio(string clip) => People?.PlayVoice(clip);

        static List<Option> OptionsOf(IEnumerable<NpcInteractionEntry>? entries) =>
        [
            .. entries?.Select((one, i) => new Option(i, one.interactionType, one.interactionTitle, one.currency, one.currencyAmmount, one.itemId))
                ?? [],
        ];
    }
}
