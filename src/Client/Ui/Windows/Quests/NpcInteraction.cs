namespace Selvane;

/// <summary>What the player does with the people of the world: talk, trade, have things mended.</summary>
[Service]
public sealed partial class NpcInteraction : Component
{
    /// <summary>The share of an item's price that its complete repair costs.</summary>
    public float repairRate = 0.5f;

    public static NpcInteraction? Instance { get; private set; }

    protected override void OnStarted() => Instance ??= this;

    public void GetInteractionOptionsForNpc(long npcOid) => NetworkAPI.SendTargetedCommand(npcOid, "/getNpcInteractions");

    /// <summary>Sells without asking the player.</summary>
    public void SellItemToMerchant(OID itemOid, int count) =>
        NetworkAPI.SendRequest("inventory.SELL_ITEM", new() { ["sellType"] = "", ["itemOid"] = itemOid, ["count"] = count });
}
