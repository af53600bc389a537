using System.Globalization;

namespace Selvane;

/// <summary>One trade with the auction house while the player settles price and quantity. A window that closes its board forgets the deal.</summary>
public sealed class AuctionDeal
{
    readonly (string Group, long Item) asked;
    readonly string group;
    readonly bool isSale;

    /// <summary>As the player has set them. The quote may differ, but comes back to them as soon as it can.</summary>
    long price;
    int quantity;

    AuctionDeal(Auction entry, bool isSale)
    {
        Item = entry.item;
        group = entry.groupId;
        this.isSale = isSale;
        Inventory.Instance!.ConvertCurrencyToBaseCurrency(House.GetCurrencyType, 0, out var coin, out _);
        Coin = coin;
        price = InCoin(Item.currencyType, Item.cost);
        quantity = isSale ? Limit : 1;
        Quote = Reckon();
        asked = isSale ? ("", Item.itemId?.ToLong() ?? 0) : (group, 0);
        House.GetAuctionsForGroup(asked.Group, asked.Item);
    }

    public SelvaneInventoryItem Item { get; }

    /// <summary>The smallest coin of the house's currency, in which all amounts are counted.</summary>
    public int Coin { get; }

    /// <summary>All coins in which a price can be named, the largest first.</summary>
    public IEnumerable<Currency> Coins => PriceCoins.Of(Coin);

    public AuctionQuote Quote { get; private set; }

    /// <summary>Whether anything can be agreed, which has to wait for the prices of others.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The others' offers and orders, in the server's order; the quote has a mark for each.</summary>
    public AuctionCountPrice[] Offers { get; private set; } = [];
    public AuctionCountPrice[] Orders { get; private set; } = [];

    /// <summary>The house's fee for listing; null for a buyer.</summary>
    public long? Fee => isSale ? House.CalcCost(Quote.Total) : null;

    /// <summary>The house's share once the goods are sold; null for a buyer.</summary>
    public long? Share => isSale ? House.CalcEndCost(Quote.Total) : null;

    /// <summary>Whether the purse has what is to be paid now.</summary>
    public bool IsAffordable => Inventory.Instance!.DoesPlayerHaveEnoughCurrency([(Coin, Fee ?? Quote.Total)]);

    /// <summary>The term of what the player agrees to.</summary>
    public string Verb => (isSale, Quote.IsInstant) switch
    {
        (true, true) => "Sell Instant",
        (true, false) => "List Sell",
        (false, true) => "Buy Instant",
        (false, false) => "Place Order",
    };

    static SelvaneAuction House => SelvaneAuction.Instance!;

    /// <summary>The largest number of pieces: at most a stack at a time.</summary>
    int Limit => isSale ? Math.Min(Math.Max(Item.stackLimit, 1), Math.Max(AuctionGoods.Held(Item), 1)) : Math.Max(Item.stackLimit, 1);

    /// <param name="found">What a search has found.</param>
    public static AuctionDeal ToBuy(Auction found) => new(found, isSale: false);

    /// <param name="goods">One of <see cref="AuctionGoods.InBags"/>.</param>
    public static AuctionDeal ToSell(Auction goods) => new(goods, isSale: true);

    /// <summary>Amounts that no purse can hold become the largest that it can.</summary>
    public void SetPrice(long wanted)
    {
        price = Math.Min(wanted, MostOfPurse);
        Quote = Reckon();
    }

    /// <summary>Takes the typed quantity; anything but a number counts as one piece.</summary>
    public void SetQuantity(string typed) =>
        SetQuantity(long.TryParse(typed, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? int.CreateSaturating(number) : 1);

    public void SetQuantity(int wanted)
    {
        quantity = wanted;
        Quote = Reckon();
    }

    /// <summary>To be told of each list of prices; false for one that answers another deal. The first puts the best price into this one.</summary>
    public bool TakePrices()
    {
        if (House.GroupTold != asked) return false;
        Offers = [.. House.AuctionsForGroupSell.Values];
        Orders = [.. House.AuctionsForGroupOrder.Values];
        if (!IsReady)
        {
            var theirs = Steps(isSale ? Orders : Offers).Where(static step => step.IsReal).Select(static step => step.Price).DefaultIfEmpty(price);
            price = isSale ? theirs.Max() : theirs.Min();
            // The total changes under the pointer: a double click is not to pay what nobody has read yet.
            Router.CountOnce();
        }
        IsReady = true;
        Quote = Reckon();
        return true;
    }

    /// <summary>Sends just what the quote says.</summary>
    /// <param name="byCoin">The price is sent as the player reads it, with an amount for each coin, and not as one sum.</param>
    public void Agree(bool byCoin)
    {
        var perPiece = (byCoin ? Inventory.Instance!.GetConvertedCurrencyValues(Coin, Quote.Price, allFromGroup: true) : [(Coin, Quote.Price)])
            .ToDictionary(static part => part.Id.ToString(CultureInfo.InvariantCulture), static part => (EncodedValue)part.Amount);
        if (isSale) House.CreateAuction(Item, perPiece, Quote.Quantity, group);
        else if (Quote.IsInstant) House.BuyAuction(group, perPiece, Quote.Quantity);
        else House.OrderAuction(group, perPiece, Quote.Quantity);
    }

    AuctionQuote Reckon()
    {
        var (offers, orders) = (Steps(Offers), Steps(Orders));
        return isSale ? AuctionQuote.ToSell(price, quantity, offers, orders, Limit) : AuctionQuote.ToBuy(price, quantity, offers, orders, Limit);
    }

    static PriceStep[] Steps(IEnumerable<AuctionCountPrice> lines) =>
        [.. lines.Select(line => new PriceStep(InCoin(line.currency, line.price), line.count))];

    static long InCoin(int currency, long amount)
    {
        Inventory.Instance!.ConvertCurrencyToBaseCurrency(currency, amount, out _, out var inBase);
        return inBase;
    }

    /// <summary>As much of the largest coin as can be had.</summary>
    long MostOfPurse => Coins.FirstOrDefault() is { } largest ? InCoin(largest.id, largest.max) : long.MaxValue;
}
