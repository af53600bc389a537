/*
 * Carries a merchant's row through the bargain of Ware: IsThere looks the row up again while the
 * question stands, and Trade sends the purchase.
 */
namespace Selvane;

/// <summary>A ware of one of the world's merchants.</summary>
public sealed record MerchantWare(MerchantItem Row) : Ware
{
    /// <summary>
    /// Only a found definition is kept; after a null the next read asks the inventory again.
    /// </summary>
    public override SelvaneInventoryItem? Item => field ??= Inventory.Instance?.GetItemByTemplateID(Row.itemID);
    public override int Stock => Row.count;
    public override long Cost => Row.cost;
    public override int Currency => Row.purchaseCurrency;

    /// <summary>Merchants sell much that uses an ability without teaching it.</summary>
    public override bool IsTaught => Item is { } item && item.name.Contains("TeachAbility", StringComparison.Ordinal)
        && item.EffectsOf("UseAbility") is [var use, ..] && HasLearnt(use);

    /// <summary>
    /// The count is not compared, so a sinking stock leaves the question standing, but a changed
    /// price ends it.
    /// </summary>
    protected override bool IsThere => NpcInteraction.Instance?.MerchantItems.Exists(
        row => (row.itemID, row.cost, row.purchaseCurrency) == (Row.itemID, Row.cost, Row.purchaseCurrency)) is true;

    public override bool Trade(int count) => NpcInteraction.Instance!.PurchaseItemFromMerchant(Row.itemID, count);
}
