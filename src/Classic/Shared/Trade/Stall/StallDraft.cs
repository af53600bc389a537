namespace Selvane;

/// <summary>A stall as it is being set up: its wares, what its keeper wants, and what is being priced.</summary>
public sealed class StallDraft
{
    readonly List<ShopItem> sells = [], wants = [];
    int slots;

    /// <summary>Null while nothing is.</summary>
    public ShopItem? Priced { get; private set; }

    /// <summary>Whether what is being priced is wanted, and not sold.</summary>
    public bool PricesAWish => Priced is { itemOID: null };

    /// <summary>The term of the reason why an item cannot be a ware; null when it can.</summary>
    public static string? Objection(SelvaneInventoryItem item) =>
        item.isBound ? "You can't trade soulbound item" : item.sellable && item.auctionHouse ? null : "You can't trade item";

    /// <param name="slots">For wares and wishes together.</param>
    public void Begin(int slots)
    {
        this.slots = slots;
        Priced = null;
        sells.Clear();
        wants.Clear();
    }

    public ShopItem? Line(bool wanted, int row) => Rows(wanted).Find(line => line.pos == row);

    /// <summary>
    /// A row that holds something stays in sight, however many are taken by the other list. A free one is there while there is a slot for it.
    /// </summary>
    public bool HasRow(bool wanted, int row) =>
        Line(wanted, row) is not null || sells.Count + wants.Count < slots && row < slots - Rows(!wanted).Count;

    /// <summary>Puts an item on a row, in place of whatever was there.</summary>
    public void Price(SelvaneInventoryItem item, bool wanted, int row)
    {
        Clear(wanted, row);
        Priced = new() { item = item, itemID = item.templateId, itemOID = wanted ? null : item.itemId, count = item.count, pos = row };
    }

    /// <summary>A ware is sold as the stack that it is. Of a wish there are as many as one stack holds.</summary>
    public int Quantity(long typed) =>
        Priced is not { } line ? 1 : PricesAWish ? (int)Math.Clamp(typed, 1, Math.Max(1, line.item.stackLimit)) : line.count;

    public static long Total(long price, int quantity) => long.CreateSaturating((Int128)price * quantity);

    /// <summary>The term of the reason why it cannot be saved so; null when it was.</summary>
    public string? Save(int currency, long price, long quantity)
    {
        if (Priced is not { } line) return null;
        if (price <= 0) return "Price can't be zero";
        line.count = Quantity(quantity);
        line.purchaseCurrency = currency;
        line.cost = price;
        Rows(PricesAWish).Add(line);
        Priced = null;
        return null;
    }

    public void Clear(bool wanted, int row)
    {
        Rows(wanted).RemoveAll(line => line.pos == row);
        if (Priced?.pos == row && PricesAWish == wanted) Priced = null;
    }

    /// <summary>The term of what has to be done before it can open.</summary>
    public string Missing => Priced is null ? "Shop cant be empty" : "Set the price first.";

    /// <summary>The request to open it; null while there is nothing in it, or while something lies there that has no price yet.</summary>
    public Dictionary<string, EncodedValue>? Open(string sign)
    {
        if (sells.Count + wants.Count == 0 || Priced is not null) return null;
        Dictionary<string, EncodedValue> request = new() { ["message"] = sign };
        foreach (var (n, line) in sells.Index())
        {
            request[$"sitemOid{n}"] = line.itemOID;
            request[$"sitemCurr{n}"] = line.purchaseCurrency;
            request[$"sitemCost{n}"] = line.cost;
        }
        request["sellNum"] = sells.Count;
        foreach (var (n, line) in wants.Index())
        {
            request[$"bitemId{n}"] = line.itemID;
            request[$"bitemCount{n}"] = line.count;
            request[$"bitemCurr{n}"] = line.purchaseCurrency;
            request[$"bitemCost{n}"] = line.cost;
        }
        request["buyNum"] = wants.Count;
        return request;
    }

    List<ShopItem> Rows(bool wanted) => wanted ? wants : sells;
}
