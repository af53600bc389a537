namespace Selvane;

/// <summary>A line of a player's shop: something that it sells, or that its owner wants to buy.</summary>
public sealed class ShopItem
{
    /// <summary>The item's template.</summary>
    public int itemID;
    /// <summary>The item of a line that is sold; a wanted one has none.</summary>
    public OID? itemOID;
    public required SelvaneInventoryItem item;
    public int count;
    /// <summary>The number that the player means to sell to a wanted line.</summary>
    public int sellCount;
    /// <summary>For one piece.</summary>
    public long cost;
    public int purchaseCurrency;
    /// <summary>Its row in a window; -1 while it has none.</summary>
    public int pos = -1;
}
