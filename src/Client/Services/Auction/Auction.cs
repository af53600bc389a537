namespace Selvane;

/// <summary>A group of like items that a search has found, or one of the player's own auctions.</summary>
public sealed class Auction
{
    public int id;
    public string groupId = "";
    public required SelvaneInventoryItem item;
    /// <summary>The price of one piece.</summary>
    public long buyout;
    public int currency;
    /// <summary>How many of the group are offered, and how many are ordered.</summary>
    public int countSell, countOrder;
    /// <summary>A search also finds what somebody would buy, and nobody sells.</summary>
    public bool IsOnlyWanted => countSell == 0 && countOrder > 0;
    /// <summary>The kind of the player's own: 0 is an offer, anything else an order.</summary>
    public int mode;
    /// <summary>Left to the windows: the service does not fill them.</summary>
    public string expirateDate = "";
    public Picture? icon;
    public int count;
}

/// <summary>How many of a group are offered, or ordered, at one price.</summary>
public sealed class AuctionCountPrice
{
    public long price;
    public int count, currency;
    /// <summary>Left to the windows.</summary>
    public int selected;
}
