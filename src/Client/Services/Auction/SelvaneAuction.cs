namespace Selvane;

/// <summary>The auction house: the lists that it has last shown the player, and its fees.</summary>
[Service]
public sealed partial class SelvaneAuction : SoleService<SelvaneAuction>
{
    sealed class Books
    {
        public OrderedDictionary<string, Auction> auctions = [];
        public OrderedDictionary<int, Auction> ownAuctions = [];
        public OrderedDictionary<long, AuctionCountPrice> auctionsForGroupSell = [], auctionsForGroupOrder = [];
        public readonly Queue<((string Group, long Item) What, double At)> groupsAsked = [];
        public (string Group, long Item) groupTold = ("", 0);
        public readonly Queue<double> listsAsked = [];
    }

    /// <summary>The argument of <see cref="EVENTS.AUCTION_OPEN"/> that answers <see cref="GetAuctionList"/>, and is not the server's own wish.</summary>
    public const string OnRequest = "on request";

    /// <summary>An answer that takes longer will never come, and must not be taken for the next one's.</summary>
    const float LongestAnswer = 10;

    readonly PerCharacter<Books> books = new();
    int currecnyType = 3, createLmit = 10, auctionsLimit = 100;
    long costStartValue;
    float costStartPer;

    /// <summary>The groups that the last search has found, in the server's order.</summary>
    public IReadOnlyDictionary<string, Auction> Auctions => books.Value.auctions;
    public IReadOnlyDictionary<int, Auction> OwnAuctions => books.Value.ownAuctions;
    /// <summary>The offers of the group that was last asked for, by price, the best first.</summary>
    public IReadOnlyDictionary<long, AuctionCountPrice> AuctionsForGroupSell => books.Value.auctionsForGroupSell;
    public IReadOnlyDictionary<long, AuctionCountPrice> AuctionsForGroupOrder => books.Value.auctionsForGroupOrder;
    /// <summary>
    /// The group and item of the prices that are known now, as <see cref="GetAuctionsForGroup"/> had asked for them: the prices do not say so
    /// themselves.
    /// </summary>
    public (string Group, long Item) GroupTold => books.Value.groupTold;
    /// <summary>The currency of the fees.</summary>
    public int GetCurrencyType => currecnyType;
    /// <summary>A search finds no more groups than this.</summary>
    public int AuctionsLimit => auctionsLimit;
    /// <summary>The fee of a sale: a sum, and a percentage.</summary>
    public long costEndValue { get; private set; }
    public float costEndPer { get; private set; }

    /// <summary>The fee for listing goods of this worth.</summary>
    public long CalcCost(long price) => Fee(price, costStartPer, costStartValue);

    /// <summary>The house's share of so large a sale.</summary>
    public long CalcEndCost(long price) => Fee(price, costEndPer, costEndValue);

    /// <summary>For a window that closes: the next one begins with nothing.</summary>
    public void Forget()
    {
        var mine = books.Value;
        mine.auctions = [];
        mine.ownAuctions = [];
        mine.auctionsForGroupSell = [];
        mine.auctionsForGroupOrder = [];
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("AuctionOwnerListUpdate", HandleAuctionOwnerListUpdate);
        wiring.Reply("AuctionList", HandleAuctionList);
        wiring.Reply("AuctionListUpdate", HandleAuctionListUpdate);
        wiring.Reply("AuctionListForGorupUpdate", HandleAuctionListForGroupUpdate);
    }

    /// <summary>The house opens also when its terms cannot be read.</summary>
    void HandleAuctionList(ReplyReader reply)
    {
        var mine = books.Value;
        mine.auctions = [];
        BrokenReply.Survives("SelvaneAuction.HandleAuctionList Exception ", () => TakeFeesAndLimits(reply));
        while (mine.listsAsked.TryPeek(out var at) && at < Clock.UnscaledTime - LongestAnswer) mine.listsAsked.Dequeue();
        SelvaneEventSystem.DispatchEvent(EVENTS.AUCTION_OPEN, [mine.listsAsked.TryDequeue(out _) ? OnRequest : null]);
    }

    /// <summary>An item without a definition, or a group that comes again, costs only its own row.</summary>
    void HandleAuctionListUpdate(ReplyReader reply)
    {
        int[] rows = [];
        BrokenReply.Survives("SelvaneAuction.HandleAuctionListUpdate | Exception ", () =>
        {
            TakeFeesAndLimits(reply);
            rows = [.. reply.NeedRows("numItems")];
        });
        OrderedDictionary<string, Auction> found = [];
        int? priceless = null;
        foreach (var row in rows)
        {
            if (ReadAuction(reply, row) is not { } group) continue;
            group.id = reply.Optional($"auction_{row}Id", 0);
            group.groupId = reply.Optional($"auction_{row}GroupId", "");
            group.countSell = reply.Need<int>($"auction_{row}CountsSell");
            group.countOrder = reply.Need<int>($"auction_{row}CountsOrder");
            if (!reply[$"auction_{row}Buyout"].Is(out group.buyout)) priceless = row;
            found.TryAdd(group.groupId, group);
        }
        if (priceless is not null)
            SelvaneLogger.LogError($"SelvaneAuction.HandleAuctionListUpdate || Exception It holds no price \"auction_{priceless}Buyout\".");
        books.Value.auctions = found;
        Announce(EVENTS.AUCTION_LIST_UPDATE);
    }

    void HandleAuctionOwnerListUpdate(ReplyReader reply) => BrokenReply.Survives("SelvaneAuction.HandleAuctionOwnerListUpdate Exeption ", () =>
    {
        TakeFees(reply);
        OrderedDictionary<int, Auction> own = [];
        foreach (var row in reply.NeedRows("numItems"))
        {
            if (ReadAuction(reply, row) is not { } auction) continue;
            auction.id = reply.Need<int>($"auction_{row}Id");
            auction.mode = reply.Need<int>($"auction_{row}Mode");
            auction.buyout = reply.Need<long>($"auction_{row}Buyout");
            own.TryAdd(auction.id, auction);
        }
        books.Value.ownAuctions = own;
        Announce(EVENTS.AUCTION_OWN_LIST_UPDATE);
    });

    /// <summary>The prices of the group before are gone in any case: they must not be taken for this one's.</summary>
    void HandleAuctionListForGroupUpdate(ReplyReader reply)
    {
        var mine = books.Value;
        mine.auctionsForGroupSell = [];
        mine.auctionsForGroupOrder = [];
        while (mine.groupsAsked.Count > 1 && mine.groupsAsked.Peek().At < Clock.UnscaledTime - LongestAnswer) mine.groupsAsked.Dequeue();
        if (mine.groupsAsked.TryDequeue(out var asked)) mine.groupTold = asked.What;
        TakeFees(reply);
        mine.auctionsForGroupSell = ReadPrices(reply, "numItemsSell", "auctionSell_");
        mine.auctionsForGroupOrder = ReadPrices(reply, "numItemsOrder", "auctionOrder_");
        Announce(EVENTS.AUCTION_LIST_FOR_GROUP_UPDATE);
    }

    static long Fee(long price, float percent, long value) => (long)Math.Ceiling((double)(percent * price) / 100) + value;

    void TakeFees(ReplyReader reply)
    {
        costStartValue = reply.Need<long>("sPriceVal");
        costStartPer = reply.Need<float>("SPricePerc");
        costEndValue = reply.Need<long>("cPriceVal");
        costEndPer = reply.Need<float>("cPricePerc");
        currecnyType = reply.Need<int>("currency");
    }

    void TakeFeesAndLimits(ReplyReader reply)
    {
        TakeFees(reply);
        auctionsLimit = reply.Need<int>("auctionLimit");
        createLmit = reply.Need<int>("auctionOwnLimit");
    }

    /// <summary>Reads the part of a row that both lists have; null when its item is not defined.</summary>
    static Auction? ReadAuction(ReplyReader reply, int row)
    {
        if (!reply.Has($"auction_{row}ExpirateDate")) throw new InvalidDataException($"It holds no \"auction_{row}ExpirateDate\".");
        var entry = new DefinitionRow(reply.Values, $"item_{row}");
        if (ItemEntries.Offered(entry) is not { } item) return null;
        item.setCount = entry.Int("NumOfSet");
        return new() { item = item, currency = reply.Need<int>($"auction_{row}Currency") };
    }

    static OrderedDictionary<long, AuctionCountPrice> ReadPrices(ReplyReader reply, string countKey, string prefix)
    {
        OrderedDictionary<long, AuctionCountPrice> lines = [];
        foreach (var row in reply.NeedRows(countKey))
        {
            var line = new AuctionCountPrice
            {
                count = reply.Need<int>($"{prefix}{row}Count"),
                price = reply.Need<long>($"{prefix}{row}Price"),
                currency = reply.Need<int>($"{prefix}{row}Currency"),
            };
            if (!lines.TryAdd(line.price, line)) throw new InvalidDataException($"\"{prefix}{row}Price\" comes for the second time.");
        }
        return lines;
    }
}
