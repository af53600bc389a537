namespace Selvane;

/// <summary>One row of a merchant's list.</summary>
public sealed class MerchantItem
{
    /// <summary>The item's template.</summary>
    public int itemID;
    /// <summary>As it is listed, the stock, with -1 for no end; as it is bought, how many.</summary>
    public int count;
    public long cost;
    public int purchaseCurrency;

    internal static MerchantItem Read(ReplyReader reply, int row) => new()
    {
        itemID = reply.Need<int>($"item_{row}ID"),
        count = reply.Need<int>($"item_{row}Count"),
        cost = reply.Need<long>($"item_{row}Cost"),
        purchaseCurrency = reply.Need<int>($"item_{row}Currency"),
    };
}
