using Qel;

namespace Selvane;

/// <summary>What the player does with the people of the world: talk, trade, have things mended.</summary>
public sealed partial class NpcInteraction : SoleService<NpcInteraction>
{
    /// <summary>Whom the player deals with, and what was last offered.</summary>
    sealed class Dealings
    {
        public OID? npc;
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

    public OID? NpcId { get => dealings.Value.npc; set => dealings.Value.npc = value; }
    public List<NpcInteractionEntry> InteractionOptions => dealings.Value.interactionOptions;
    public List<MerchantItem> MerchantItems => dealings.Value.merchantItems;
    public Dialogue? Dialogue => dealings.Value.dialogue;

    /// <summary>
    /// False for a list that came with a purchase, since the shelf has changed: it does not bring back a window that was closed meanwhile.
    /// </summary>
    public static bool WaresWereAskedFor => Instance?.dealings.Value.waresWereAskedFor is not false;

    /// <summary>Null while the player deals with nobody, or with somebody who is no longer there.</summary>
    public SelvaneObjectNode? Npc => NpcId is { } id && QelSafeClient.HasPlayer ? ClientAPI.GetObjectNode(id.ToLong()) : null;

    /// <summary>A talk begins as far as 6 metres away, and would end at once with the usual distance.</summary>
    [Service]
    static void AddTo(SceneObject services) => services.Add<NpcInteraction>(service => service.npcMaxDistance = 8);

    public void GetInteractionOptionsForNpc(long npcOid) => NetworkAPI.OpenByCommand(npcOid, "/getNpcInteractions");

    /// <summary>Makes somebody the one whom the player deals with. What another had offered is forgotten.</summary>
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
        if (Npc?.SceneObject.Live() is not { } body || QelSafeClient.Player is not { } player) return;
        if (Vector3.Distance(player.Position, body.Position) <= npcMaxDistance) return;
        NpcId = null;
        Raise(EVENTS.CLOSE_NPC_DIALOGUE);
    }

    static void Raise(string name, string argument = "") => SelvaneEventSystem.DispatchEvent(name, argument);
}
