using System.Globalization;

namespace Realm;

/// <summary>
/// The auction house: offers and orders that meet by price. What is due to somebody waits as a lot of its own until it is collected.
/// </summary>
[Feature]
public sealed partial class Auctions : Feature
{
    /// <summary>The owner of the traders' lots, who is nobody.</summary>
    const long Trader = 0;
    const int MostPieces = 10_000;

    /// <summary>Clients name them in small letters.</summary>
    enum Stage { Selling, Buying, Bought, Sold, Expired }

    /// <param name="Sample">What each piece is like.</param>
    /// <param name="Price">Of one piece.</param>
    sealed record Lot(int Id, long Owner, Item Sample, long Price, bool IsOrder, DateTime Ends)
    {
        public Stage Stage { get; set; }
        public int Count { get; set; }
    }

    [Saved("auctions")]
    sealed record House
    {
        public List<Lot> Lots { get; init; } = [];
    }

    public Auctions(World world) : base(world)
    {
        longestList = Data.Int("groups of a search");
        World.Every(60, () => Expire(lot => lot.Ends <= Clock.Calendar));
    }

    List<Lot> Lots => World.State<House>().Lots;
    Definition Currency => Ledger.Currency(Data.Text("currency"));

    /// <summary>"1520_E2_S77_S77" is the template 1520, enchanted to level 2, with two of the template 77 in its sockets.</summary>
    static string GroupOf(Item item)
    {
        var gems = (item.Gems ?? []).Where(static gem => gem.BackAt is null).Select(static gem => gem.Template).Order();
        return $"{item.Template}{(item.Level > 0 ? $"_E{item.Level}" : "")}{string.Concat(gems.Select(static gem => $"_S{gem}"))}";
    }

    static bool IsOpen(Lot lot) => lot.Stage is Stage.Selling or Stage.Buying;

    /// <summary>The offers or the orders of a group, the best first, without somebody's own.</summary>
    IEnumerable<Lot> Book(string group, Stage side, Player? without = null) =>
        Lots.Where(lot => lot.Stage == side && GroupOf(lot.Sample) == group && lot.Owner != without?.Id)
            .OrderBy(lot => side == Stage.Selling ? lot.Price : -lot.Price);

    [Replies("auction")]
    static IEnumerable<NpcReply> Welcome(Player player) => [new("Auction", "Auction", () => player.Tell("auction_house_start", []))];

    [Request("auction.createSell")]
    void Offer(Player player, Properties request)
    {
        if (TermsOf(player, request) is not var (price, count)) return;
        var item = player.Belongings.Find(request.Find<Oid>("item_oid").Value);
        var refusal =
            item is not { Spot.Area: Area.Bags, IsBound: false } || !Ledger.DefinitionOf(item).Flag("sellable", true) ? "That cannot be auctioned."
            : HasTooMany(player) ? "AuctionOwnLimit"
            : null;
        if (refusal is not null) Deny(player, refusal);
        else if (Pay(player, FeeOf(price * count), Taking(player, item!, count)))
        {
            var offer = List(player.Id, item!, price, count, Stage.Selling);
            foreach (var order in Book(GroupOf(item!), Stage.Buying, without: player).TakeWhile(order => order.Price >= price).ToArray())
                Match(offer, order, order.Price);
            AwaitTraders(offer);
        }
        ListOwn(player, Stage.Selling);
    }

    /// <summary>A deal that takes so many of an item: from the named stack first, then from its like. Too few fail it.</summary>
    Deal Taking(Player player, Item item, int count)
    {
        var deal = Ledger.Deal();
        foreach (var stack in player.Belongings.In(Area.Bags).Where(item.StacksWith).OrderBy(stack => stack != item).TakeWhile(_ => count > 0))
        {
            deal.Take(player, stack.Id, Math.Min(count, stack.Count));
            count -= Math.Min(count, stack.Count);
        }
        return count > 0 ? deal.Take(player, item.Id, int.MaxValue) : deal;
    }

    /// <summary>The cheapest first, each at its own price; all or nothing.</summary>
    [Request("auction.buy")]
    void Buy(Player player, Properties request)
    {
        if (TermsOf(player, request) is not var (price, count)) return;
        var offers = Book(request.Need<string>("groupId"), Stage.Selling, without: player).TakeWhile(offer => offer.Price <= price).ToArray();
        var cost = 0L;
        var lacking = count;
        foreach (var offer in offers) (cost, lacking) = (cost + offer.Price * Math.Min(lacking, offer.Count), Math.Max(0, lacking - offer.Count));

        if (lacking > 0) Deny(player, "There are not so many at that price.");
        else if (Pay(player, cost, Ledger.Deal()))
        {
            var order = List(player.Id, offers[0].Sample, price, count, Stage.Buying);
            foreach (var offer in offers) Match(offer, order, offer.Price);
            // Or a buyer would look for it in the bags.
            player.Tell("announcement", new() { ["AnnouncementText"] = "Bought. It waits for you among your transactions." });
        }
        SearchAgain(player);
    }

    [Request("auction.order")]
    void Order(Player player, Properties request)
    {
        if (TermsOf(player, request) is not var (price, count)) return;
        var group = request.Need<string>("groupId");
        if (Lots.Find(lot => GroupOf(lot.Sample) == group) is not { } like) Deny(player, "The house does not deal in that.");
        else if (HasTooMany(player)) Deny(player, "AuctionOwnLimit");
        else if (Pay(player, price * count, Ledger.Deal())) AwaitTraders(List(player.Id, like.Sample, price, count, Stage.Buying));
        SearchAgain(player);
    }

    [Request("auction.cancel")]
    void Cancel(Player player, Properties request)
    {
        var id = request.Need<int>("auctionId");
        if (Lots.Find(lot => lot.Id == id && lot.Owner == player.Id && IsOpen(lot)) is { } lot) HandOver(player, lot);
        ListOwn(player, StageOf(request));
    }

    [Request("auction.takeAll")]
    void Collect(Player player, Properties request)
    {
        var stage = StageOf(request);
        foreach (var lot in Lots.FindAll(lot => lot.Owner == player.Id && lot.Stage == stage && !IsOpen(lot))) HandOver(player, lot);
        ListOwn(player, stage);
    }

    /// <summary>A lot stays when there is no room for it.</summary>
    void HandOver(Player player, Lot lot)
    {
        var worth = lot.Price * lot.Count;
        var deal = lot switch
        {
            { Stage: Stage.Sold } => Ledger.Deal().Give(player, Currency.Name, worth - Share(worth, "percent of a sale")),
            { IsOrder: true, Stage: not Stage.Bought } => Ledger.Deal().Give(player, Currency.Name, worth),
            _ => Ledger.Deal().Give(player, lot.Sample, lot.Count),
        };
        if (deal.CloseOrTell(player)) Lots.Remove(lot);
    }

    Lot List(long owner, Item sample, long price, int count, Stage stage)
    {
        var isOrder = stage is Stage.Buying or Stage.Bought;
        var ends = Clock.Calendar.AddDays(Data.Int("days"));
        var lot = new Lot((int)World.NextId(), owner, sample with { Id = 0, Spot = default }, price, isOrder, ends) { Stage = stage, Count = count };
        Lots.Add(lot);
        return lot;
    }

    /// <summary>Trades between an offer and an order: as many as both can. The buyer has paid already.</summary>
    void Match(Lot offer, Lot order, long price)
    {
        var count = Math.Min(offer.Count, order.Count);
        if (count == 0) return;
        (offer.Count, order.Count) = (offer.Count - count, order.Count - count);
        if (offer.Owner != Trader) List(offer.Owner, offer.Sample, price, count, Stage.Sold);
        if (order.Owner != Trader) List(order.Owner, offer.Sample, price, count, Stage.Bought);
        Lots.RemoveAll(lot => lot.Count == 0);
    }

    void Expire(Predicate<Lot> isDue)
    {
        foreach (var lot in Lots.Where(lot => IsOpen(lot) && lot.Owner != Trader && isDue(lot))) lot.Stage = Stage.Expired;
    }

    bool HasTooMany(Player player) => Lots.Count(lot => lot.Owner == player.Id && IsOpen(lot)) >= Data.Int("own lots");

    /// <summary>The house's share, as clients reckon it, in single precision.</summary>
    long Share(long worth, string percent) => (long)Math.Ceiling((double)(Data.Float(percent) * worth) / 100);

    long FeeOf(long worth) => Data.Long("fee") + Share(worth, "percent of an offer");

    bool Pay(Player player, long amount, Deal deal)
    {
        if (deal.Take(player, Currency.Name, amount).Close())
        {
            World.Raise(new Spent(player, Currency.Name, amount));
            return true;
        }
        Deny(player, deal.Hindrance == Hindrance.TooLittleMoney ? "NotEnoughCurrency" : "You do not have so many of that.");
        return false;
    }

    /// <summary>Null, and the player is told, when they make no sense.</summary>
    (long Price, int Count)? TermsOf(Player player, Properties request)
    {
        var price = request.Need<Properties>("buyout").Find<long>(Currency.Id.ToString(CultureInfo.InvariantCulture));
        var count = request.Need<int>("item_count");
        if (count is > 0 and <= MostPieces && price > 0 && price <= Ledger.MostOf(Currency) / count) return (price, count);
        Deny(player, "Name a count and a price that a purse can hold.");
        return null;
    }

    static void Deny(Player player, string why) => player.Tell("error_message", new() { ["ErrorText"] = why });

    /// <summary>The stage whose flag is true.</summary>
    static Stage StageOf(Properties request) => Array.Find(Enum.GetValues<Stage>(), stage => request.Find<bool>($"{stage}".ToLowerInvariant()));
}
