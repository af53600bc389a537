using Qel;

namespace Selvane;

/// <summary>The player's dealings with the people of the world: talk, trade, repairs.</summary>
public sealed partial class NpcInteraction : SoleService<NpcInteraction>
{
    /// <summary>The kinds of dealings. Each can be with another person.</summary>
    public enum Dealing { Talk, Wares, Repair }

    /// <summary>The people that the player deals with, and their last offers.</summary>
    sealed class Dealings
    {
        /// <summary>The person for each kind of dealing.</summary>
        public readonly Dictionary<Dealing, OID?> with = [];
        public Dealing last;
        public List<NpcInteractionEntry> interactionOptions = [];
        public List<MerchantItem> merchantItems = [];
        public Dialogue? dialogue;

        public int unansweredPurchases;
        public double lastPurchaseAt;
        public bool waresWereAskedFor = true;

        public bool AwaitsPurchase => unansweredPurchases > 0 && NetworkAPI.MayBeUnderWay(lastPurchaseAt);
    }

    public const float UsualMaxDistance = 5;

    /// <summary>The share of an item's price that its complete repair costs.</summary>
    public float repairRate = 0.5f;
    /// <summary>In metres; beyond it the talk ends.</summary>
    public float npcMaxDistance = UsualMaxDistance;

    readonly PerCharacter<Dealings> dealings = new();

    /// <summary>The one with whom the player talks.</summary>
    public OID? NpcId { get => With(Dealing.Talk); set => dealings.Value.with[Dealing.Talk] = value; }
    /// <summary>The merchant of the <see cref="MerchantItems"/>: a word with somebody else leaves the wares where they were.</summary>
    public OID? MerchantId => With(Dealing.Wares);
    public List<NpcInteractionEntry> InteractionOptions => dealings.Value.interactionOptions;
    public List<MerchantItem> MerchantItems => dealings.Value.merchantItems;
    public Dialogue? Dialogue => dealings.Value.dialogue;

    /// <summary>
    /// False for a list that came with a purchase, since the shelf has changed: it does not bring back a window that was closed meanwhile.
    /// </summary>
    public static bool WaresWereAskedFor => Instance?.dealings.Value.waresWereAskedFor is not false;

    /// <summary>Whether somebody mends the player's gear, and not he himself.</summary>
    public static bool IsAtSmith => Instance?.With(Dealing.Repair) is not null;

    /// <summary>Null while the player talks with nobody, or with somebody who is no longer there.</summary>
    public SelvaneObjectNode? Npc => NodeOf(NpcId);
    public SelvaneObjectNode? Merchant => NodeOf(MerchantId);

    /// <summary>A talk begins as far as 6 metres away, and would end at once with the usual distance.</summary>
    [Service]
    static void AddTo(SceneObject services) => services.Add<NpcInteraction>(service => service.npcMaxDistance = 8);

    /// <summary>A stall has a counter in place of words.</summary>
    public void GetInteractionOptionsForNpc(long npcOid)
    {
        if (ClientAPI.GetObjectNode(npcOid)?.SceneObject?.Get<SelvaneNode>() is { } thing && thing.CheckBooleanProperty("playerShop"))
            SelvanePlayerShop.Look(thing);
        else
        {
            HandWork.BeginAtWindow();
            NetworkAPI.OpenByCommand(npcOid, "/getNpcInteractions");
        }
    }

    /// <summary>Whether <see cref="EVENTS.CLOSE_NPC_DIALOGUE"/> ends that, too. One that names nothing ends all.</summary>
    public static bool Ends(SelvaneEventData end, Dealing what) =>
        end.eventArgs is not [{ Length: > 0 } named, ..] || named.Contains($"{what}", StringComparison.Ordinal);

    /// <summary>Makes somebody the one with whom the player talks. What another had offered is forgotten.</summary>
    public void TurnTo(OID? npc)
    {
        if (NpcId != npc) InteractionOptions.Clear();
        NpcId = npc;
    }

    /// <summary>Lets the one whom the player deals with say a recorded line.</summary>
    public void PlayVoice(string? clip)
    {
        if (string.IsNullOrEmpty(clip) || Npc is not { } npc || npc.SceneObject.Live() is not { } body) return;
        SelvaneNpcAudioManager.Instance?.PlayAudio(clip, body, npc.Oid);
    }

    protected override void OnFrame()
    {
        var mine = dealings.Value;
        if (QelSafeClient.Player is not { } player || mine.with.Count == 0) return;
        var left = mine.with.Where(dealing => NodeOf(dealing.Value)?.SceneObject.Live() is { } body
            && Vector3.Distance(player.Position, body.Position) > npcMaxDistance).Select(static dealing => dealing.Key).ToArray();
        if (left.Length == 0) return;
        foreach (var dealing in left) mine.with.Remove(dealing);
        End(left);
    }

    OID? With(Dealing dealing) => dealings.Value.with.GetValueOrDefault(dealing);

    static SelvaneObjectNode? NodeOf(OID? id) => id is not null && QelSafeClient.HasPlayer ? ClientAPI.GetObjectNode(id.ToLong()) : null;

    static void End(params Dealing[] what) => Raise(EVENTS.CLOSE_NPC_DIALOGUE, string.Join(' ', what));

    static void Raise(string name, string argument = "") => SelvaneEventSystem.DispatchEvent(name, argument);
}
