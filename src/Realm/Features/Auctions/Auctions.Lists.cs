/*
 * Answers the auction house's requests for lists, reading the shared lots without changing them. A
 * search gathers the open lots into groups of like items, filters and sorts these, and sends one
 * row for each, up to a limit. ListPrices breaks one group down by price, and ListOwn shows a
 * player's lots of one stage. Each search is remembered, so that SearchAgain can refresh the
 * player's list after a purchase or an order.
 */
using System.Runtime.CompilerServices;

namespace Realm;

// What the house shows: searches, the prices of a group, and a player's own lots.
public sealed partial class Auctions
{
    /// <summary>By the names that searches have for them, the keys of an item's definition.</summary>
    static readonly (string Category, string Key)[] categories = [("Type", "type"), ("SubType", "kind"), ("Slot", "slot")];

    /// <param name="Best">The lowest offer; without offers the highest order.</param>
    sealed record Group(string Id, Definition Item, Lot Best, int Offered, int Ordered);

    /// <summary>
    /// The table holds its players weakly, so a search is forgotten with its player and needs no
    /// clearing.
    /// </summary>
    readonly ConditionalWeakTable<Player, Properties> lastSearches = [];

    /// <summary>A search finds no more groups.</summary>
    int longestList;

    /// <summary>
    /// Built anew at each reading, so ListPrices can add its rows to the result.
    /// </summary>
    Properties Terms => new()
    {
        ["sPriceVal"] = Data.Long("fee"), ["SPricePerc"] = Data.Float("percent of an offer"),
        ["cPriceVal"] = 0L, ["cPricePerc"] = Data.Float("percent of a sale"),
        ["currency"] = Currency.Id, ["auctionLimit"] = longestList, ["auctionOwnLimit"] = Data.Int("own lots"),
    };

    [Request("auction.list")]
    void Open(Player player) => player.Tell("AuctionList", Terms);

    [Request("auction.search")]
    void Search(Player player, Properties search)
    {
        lastSearches.AddOrUpdate(player, search);
        // The cut comes after the sorting, so the rows that remain are the first in the order
        // asked for.
        var found = Sorted(Groups().Where(group => Fits(group.Item, search) && Suits(group.Item, search)), search).Take(longestList).ToArray();
        var list = new Properties(Terms) { ["numItems"] = found.Length };
        foreach (var (row, group) in found.Index())
        {
            AddLot(list, row, group.Best, group.Offered);
            list.AddRow($"auction_{row}", new() { ["GroupId"] = group.Id, ["CountsSell"] = group.Offered, ["CountsOrder"] = group.Ordered });
        }
        player.Tell("AuctionListUpdate", list);
    }

    /// <summary>
    /// A player who has not searched yet gets an empty search, which sets no limits and sorts by
    /// name.
    /// </summary>
    void SearchAgain(Player player) => Search(player, lastSearches.GetOrCreateValue(player));

    /// <summary>
    /// The key for the best lot puts offers first, since false sorts before true, and negates the
    /// price of orders. Offers at 50 and 40 with an order at 45 give the offer at 40; orders at 30
    /// and 35 alone give the one at 35. A side without lots sums to 0.
    /// </summary>
    IEnumerable<Group> Groups() =>
        from lot in Lots
        where IsOpen(lot) && Ledger.FindDefinition(lot.Sample) is not null
        group lot by GroupOf(lot.Sample) into lots
        let best = lots.MinBy(lot => (lot.IsOrder, lot.IsOrder ? -lot.Price : lot.Price))!
        let pieces = lots.ToLookup(lot => lot.IsOrder, lot => lot.Count)
        select new Group(lots.Key, Ledger.DefinitionOf(best.Sample), best, pieces[false].Sum(), pieces[true].Sum());

    /// <summary>
    /// Whether a search finds an item. One empty name means all items, no name none. No quality means all, and "Any" is no category.
    /// </summary>
    static bool Fits(Definition item, Properties search)
    {
        // A search without the list counts as one empty name. Names must match whole: "Sword" does
        // not find "Long Sword".
        var names = search.Find<List<object?>>("searchText") ?? [""];
        var qualities = search.Find<List<object?>>("searchQuality2") ?? [];
        var level = item.Int("level", 1);
        var highest = search.Find<int>("searchLevelMax");
        bool IsIn((string Category, string Key) kind) =>
            search.Find<Properties>("searchCatDic")?.Find<string>(kind.Category) is not { Length: > 0 } wanted
            || wanted == "Any" || wanted == item.Text(kind.Key);

        // Qualities are compared as text, so a number and its string are equal here. A highest
        // level of 0 or less sets no limit, and every category that is named must match.
        return (names.Contains("") || names.Contains(item.Name))
            && (qualities.Count == 0 || qualities.Exists(quality => $"{quality}" == $"{item.Int("quality", 1)}"))
            && level >= search.Find<int>("searchLevelMin") && (highest <= 0 || level <= highest)
            && categories.All(IsIn);
    }

    /// <summary>Each class fights with weapons like its first one. All else is for everybody.</summary>
    bool Suits(Definition item, Properties search)
    {
        bool IsMeant(string key, Definition one) => search.Find<string>(key) is null or "" or "Any" || search.Find<string>(key) == one.Name;
        // Shields pass like things that are no weapons. Any other weapon needs at least one
        // lineage of the class and race asked for whose class starts with that kind; with neither
        // given, all lineages count.
        return item.Text("type") != "Weapon" || item.Text("kind") == "Shield" || Lineage.AllIn(World.Book)
            .Where(born => IsMeant("searchClass", born.Class) && IsMeant("searchRace", born.Race))
            .Any(born => World.Book.Find("items", born.Class.Text("weapon"))?.Text("kind") == item.Text("kind"));
    }

    static IEnumerable<Group> Sorted(IEnumerable<Group> groups, Properties search)
    {
        var byName = groups.OrderBy(group => group.Item.Name, StringComparer.Ordinal);
        var rising =
            search.Find<bool>("sortPrice") ? byName.OrderBy(group => group.Best.Price)
            : search.Find<bool>("sortCount") ? byName.OrderBy(group => group.Offered)
            : byName;
        // OrderBy is stable, so equal prices or counts stay in the order of names. Reversing turns
        // that too: A at 5, B and C at 3 rise as B, C, A and fall as A, C, B. Without "sortAsc"
        // the order rises.
        return search.Find<bool?>("sortAsc") is false ? rising.Reverse() : rising;
    }

    /// <summary>The group is named, or is that of one of the player's items.</summary>
    [Request("auction.getAuctionForGroup")]
    void ListPrices(Player player, Properties request)
    {
        var group = player.Belongings.Find(request.Find<long>("itemOid")) is { } item ? GroupOf(item) : request.Need<string>("groupId");
        var list = Terms;
        foreach (var (side, word) in new[] { (Stage.Selling, "Sell"), (Stage.Buying, "Order") })
        {
            // Book sorts the best first and GroupBy keeps that order, so offers rise in price and
            // orders fall. Offers of 3 and 5 pieces at 40 become one line of 8. The player's own
            // lots are left out, as nobody trades with himself.
            var lines = Book(group, side, without: player).GroupBy(lot => lot.Price, lot => lot.Count).ToArray();
            list[$"numItems{word}"] = lines.Length;
            foreach (var (row, line) in lines.Index())
                list.AddRow($"auction{word}_{row}", new() { ["Price"] = line.Key, ["Count"] = line.Sum(), ["Currency"] = Currency.Id });
        }
        player.Tell("AuctionListForGorupUpdate", list);
    }

    /// <summary>
    /// StageOf falls back to Selling, the enum's first value, when no flag is set.
    /// </summary>
    [Request("auction.ownerList")]
    void ListOwn(Player player, Properties request) => ListOwn(player, StageOf(request));

    void ListOwn(Player player, Stage stage)
    {
        // Lots whose item has no definition any more are passed over, for they could not be
        // described; they stay in the house.
        var own = Lots.FindAll(lot => lot.Owner == player.Id && lot.Stage == stage && Ledger.FindDefinition(lot.Sample) is not null);
        var list = new Properties(Terms) { ["numItems"] = own.Count };
        foreach (var (row, lot) in own.Index()) AddLot(list, row, lot, lot.Count);
        player.Tell("AuctionOwnerListUpdate", list);
    }

    void AddLot(Properties list, int row, Lot lot, int count)
    {
        // The sample's own id was cleared when the lot was made, so the lot's id stands in for it.
        // The count is the caller's, because a search shows the pieces of a whole group, not those
        // of its best lot.
        list.AddRow($"item_{row}", Ledger.Describe(lot.Sample with { Id = lot.Id, Count = count }));
        list.AddRow($"auction_{row}", new()
        {
            ["Id"] = lot.Id, ["Buyout"] = lot.Price, ["Currency"] = Currency.Id, ["Mode"] = Flag(lot.IsOrder),
            ["ExpirateDate"] = Clock.ForClient(lot.Ends).ToUnixTimeMilliseconds(),
        });
    }
}
