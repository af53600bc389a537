namespace Selvane;

// What the player asks of the house. Prices are those of one piece: amounts by their currency's id, in decimal.
public sealed partial class SelvaneAuction
{
    const string ItemTerm = "Items/";

    public void GetAuctionList()
    {
        books.Value.listsAsked.Enqueue(Clock.UnscaledTime);
        Ask("auction.list", []);
    }

    public void SearchAuction(
        bool sortCount, bool sortName, bool sortPrice, string searchQuality, string searchRace, string searchClass,
        int searchLevelMin, int searchLevelMax, string searchCatType, string searchCat, string searchText,
        IEnumerable<EncodedValue> searchQualityList, bool asc, Dictionary<string, EncodedValue> searchCatDic) => Ask("auction.search", new()
    {
        ["sortCount"] = sortCount,
        ["sortName"] = sortName,
        ["sortPrice"] = sortPrice,
        ["searchQuality"] = searchQuality,
        ["searchQuality2"] = new LinkedList<EncodedValue>(searchQualityList),
        ["searchCatDic"] = searchCatDic,
        ["searchRace"] = searchRace,
        ["searchClass"] = searchClass,
        ["searchLevelMin"] = searchLevelMin,
        ["searchLevelMax"] = searchLevelMax,
        ["searchCatType"] = searchCatType,
        ["searchCat"] = searchCat,
        ["searchText"] = new LinkedList<EncodedValue>(NamesWith(searchText).Select(name => (EncodedValue)name)),
        ["sortAsc"] = asc,
    });

    /// <summary>Either a group with the item 0, or no group and one of the player's items, to find a price for it.</summary>
    public void GetAuctionsForGroup(string groupId, long itemOid)
    {
        books.Value.groupsAsked.Enqueue(((groupId, itemOid), Clock.UnscaledTime));
        Ask("auction.getAuctionForGroup", new() { ["groupId"] = groupId, ["itemOid"] = itemOid });
    }

    public void CreateAuction(SelvaneInventoryItem item, Dictionary<string, EncodedValue> currencies, int count, string itemGroupId) =>
        Ask("auction.createSell", new()
        {
            ["startbid"] = 0, ["buyout"] = currencies, ["item_oid"] = item.itemId, ["item_count"] = count, ["itemgroup"] = itemGroupId,
            ["auctioneer_oid"] = default,
        });

    public void BuyAuction(string itemGroupId, Dictionary<string, EncodedValue> currencies, int count) =>
        Bid("auction.buy", itemGroupId, currencies, count);

    /// <summary>Leaves an order at that price, for whoever will sell.</summary>
    public void OrderAuction(string itemGroupId, Dictionary<string, EncodedValue> currencies, int count) =>
        Bid("auction.order", itemGroupId, currencies, count);

    public void CancelAuction(Auction auction, bool selling, bool buying) =>
        Ask("auction.cancel", new() { ["auctionId"] = auction.id, ["selling"] = selling, ["buying"] = buying });

    /// <summary>Asks for the player's auctions of these kinds. Those shown until then are of other kinds, so they go at once.</summary>
    public void GetOwnAuctionList(bool buying, bool selling, bool bought, bool sold, bool expired)
    {
        books.Value.ownAuctions = [];
        Ask("auction.ownerList", Kinds(buying, selling, bought, sold, expired));
    }

    /// <summary>Collects what is due from the auctions of these kinds.</summary>
    public void TakeReward(bool buying, bool selling, bool bought, bool sold, bool expired) =>
        Ask("auction.takeAll", Kinds(buying, selling, bought, sold, expired));

    static Dictionary<string, EncodedValue> Kinds(bool buying, bool selling, bool bought, bool sold, bool expired) =>
        new() { ["buying"] = buying, ["selling"] = selling, ["bought"] = bought, ["sold"] = sold, ["expired"] = expired };

    static void Bid(string request, string group, Dictionary<string, EncodedValue> price, int count) =>
        Ask(request, new() { ["startbid"] = 0, ["buyout"] = price, ["groupId"] = group, ["item_count"] = count, ["auctioneer_oid"] = default });

    static void Ask(string request, Dictionary<string, EncodedValue> values) => NetworkAPI.SendRequest(request, values);

    /// <summary>
    /// The server knows items by their own names only, so it is sent those whose term or translation holds the text. One empty name means all.
    /// An item that no language has a term for is called by its own name, and found by it.
    /// </summary>
    static IEnumerable<string> NamesWith(string text)
    {
        if (text.Length == 0) return [""];
        var translated = Translations.Terms.Select(entry => entry.Term).Where(term => term.StartsWith(ItemTerm, StringComparison.Ordinal));
        var defined = SelvanePrefabManager.Instance?.GetItemPrefabData().Select(item => item.name).OfType<string>() ?? [];
        return translated.Select(term => term[ItemTerm.Length..]).Union(defined).Where(name =>
            (ItemTerm + name).ToLowerInvariant().Contains(text, StringComparison.Ordinal)
            || SelvaneInventoryItem.Translate(name).Contains(text, StringComparison.OrdinalIgnoreCase));
    }
}
