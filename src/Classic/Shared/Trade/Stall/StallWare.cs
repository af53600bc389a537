/*
 * Puts one line of a stall through the bargain of Ware, in either direction. A line without an
 * itemOID is a wish that the player can fill; any other is a stack bought whole. That test picks
 * the verb, the limit, the check in IsThere and the fields of the request.
 */
namespace Selvane;

/// <summary>A line of another player's stall: a stack that is sold as a whole, or something that its keeper wants to buy.</summary>
public sealed record StallWare(ShopItem Line) : Ware
{
    /// <summary>
    /// Read once at creation, so IsThere fails as soon as another stall is open.
    /// </summary>
    readonly OID? stall = SelvanePlayerShop.Instance?.Shop;

    public override SelvaneInventoryItem Item => Line.item;
    public override int Stock => Line.count;
    public override long Cost => Line.cost;
    public override int Currency => Line.purchaseCurrency;
    public override bool IsWanted => Line.itemOID is null;
    public override int Most => IsWanted ? Inventory.Instance?.GetCountOfItem(Line.itemID) ?? 0 : Line.count;

    public override bool IsTaught => Item.EffectsOf("UseAbility") is [var use, ..] ? HasLearnt(use)
        : Item.EffectsOf("Blueprint") is [var plan, ..] && LearntRecipes.Ids.Contains(plan.Number);

    protected override (string One, string Several) Verbs => IsWanted ? ("Sell", "Sell") : base.Verbs;

    /// <summary>
    /// A stack must keep its count, being sold whole; a wish may change its own.
    /// </summary>
    protected override bool IsThere => SelvanePlayerShop.Instance is { } shops && shops.Shop == stall
        && (IsWanted ? shops.PlayerShopBuyItems : shops.PlayerShopSellItems).Any(line =>
            (line.itemOID, line.itemID, line.cost, line.purchaseCurrency) == (Line.itemOID, Line.itemID, Line.cost, Line.purchaseCurrency)
            && (IsWanted || line.count == Line.count));

    public override void Ask(Component window, int count, Func<bool> still)
    {
        if (!IsWanted) base.Ask(window, Line.count, still);
        else if (Most > 0) base.Ask(window, count, still);
    }

    /// <summary>
    /// A wish is named by ItemId with a count, a stack by ItemOid alone, with -1 in both number
    /// fields.
    /// </summary>
    public override bool Trade(int count) => NetworkAPI.SendRequest("sv.PLAYER_SHOP_BUY", new()
    {
        ["shop"] = stall,
        ["ItemId"] = IsWanted ? Line.itemID : -1,
        ["ItemOid"] = Line.itemOID,
        ["ItemCount"] = IsWanted ? count : -1,
    });
}
