/*
 * Sells a fixed shelf, read once from the data, for Dovoz. A client asks for the list and then
 * buys by item, count and the price it was shown; Sell checks all three and Deliver closes the
 * deal and reports the result. Prices changed for practice are saved apart from the shelf and go
 * before its own.
 */
namespace Realm;

/// <summary>The shelf of items that cost Dovoz. What finds no room in the bags comes by mail.</summary>
[Feature]
public sealed class DovozShop : Feature
{
    const string Subtype = "sv.QEL_SHOP", Money = "Dovoz";
    const int MostAtOnce = 99;

    [Saved("dovoz shop")]
    sealed record Prices
    {
        /// <summary>Those that were changed for practice, by item.</summary>
        public Dictionary<int, long> Changed { get; init; } = [];
        /// <summary>
        /// Sent with the list and raised by each change of price, so that two lists can be told
        /// apart.
        /// </summary>
        public int Version { get; set; } = 1;
    }

    sealed record Ware(int Item, string Name, long Price, string Category);

    readonly Ware[] shelf;

    public DovozShop(World world) : base(world) =>
        shelf = [.. Data.Parts("shelf")
            .Select(static line => new Ware(line.Link("name", "items"), line.Name, line.Long("price"), line.Text("under")))];

    long PriceOf(Ware ware) => World.State<Prices>().Changed.GetValueOrDefault(ware.Item, ware.Price);

    [Request(Subtype, "verb", "list")]
    void ShowShelf(Player player)
    {
        var list = new Properties { ["enabled"] = 1, ["n"] = shelf.Length, ["ver"] = World.State<Prices>().Version };
        foreach (var (i, ware) in shelf.Index())
        {
            list[$"item{i}"] = ware.Item;
            list[$"cost{i}"] = PriceOf(ware);
            list[$"cat{i}"] = ware.Category;
        }
        player.Tell("qelShop.list", list);
    }

    [Request(Subtype, "verb", "buy")]
    void Sell(Player player, Properties request)
    {
        // The order is item, count, price. The count is narrowed to int only after its range is
        // checked.
        var item = request.Number(0);
        var count = request.Number(1);
        var price = request.Number(2);
        void Refuse(string reason) => player.Tell("qelShop.result", new() { ["ok"] = 0, ["reason"] = reason, ["item"] = (int)item });

        if (Array.Find(shelf, ware => ware.Item == item) is not { } ware) Refuse("not_sold");
        else if (count is < 1 or > MostAtOnce) Refuse("count");
        else if (price != PriceOf(ware))
        {
            // The new list follows at once, so the player can buy again at the price that now
            // holds.
            Refuse("price_changed");
            ShowShelf(player);
        }
        else if (Deliver(player, ware, (int)count) is not Hindrance.None and var hindrance)
        {
            Refuse(hindrance == Hindrance.TooLittleMoney ? "funds" : "failed");
        }
    }

    Hindrance Deliver(Player player, Ware ware, int count)
    {
        var total = PriceOf(ware) * count;
        // Counted before the deal so that the mailed part can be worked out after it: if 10 are
        // bought and the count rises by 6, then 4 went by mail.
        var before = Ledger.Count(player, ware.Name);
        var deal = Ledger.Deal().Take(player, Money, total).Give(player, ware.Name, count).OrByMail(WebShop.Parcel);
        // Nothing is told here on failure; Sell turns the hindrance into the reason for the
        // client.
        if (!deal.Close()) return deal.Hindrance;
        var mailed = count - (int)(Ledger.Count(player, ware.Name) - before);
        player.Tell("qelShop.result", new()
        {
            ["ok"] = 1, ["reason"] = "", ["item"] = ware.Item, ["count"] = count, ["paid"] = total, ["mailed"] = mailed,
        });
        World.Raise(new Spent(player, Money, total));
        return Hindrance.None;
    }

    /// <summary>Nobody is told: whoever buys at the old price finds out.</summary>
    [Practice("price")]
    void ChangePrice(Player player, int price, string item)
    {
        var ware = Array.Find(shelf, ware => ware.Name.Equals(item, StringComparison.OrdinalIgnoreCase))
            ?? throw new Refusal($"The Dovoz shop sells {string.Join(", ", shelf.Select(static ware => ware.Name))}.");
        var prices = World.State<Prices>();
        // A price of 0 or less becomes 1, so nothing on the shelf is free.
        prices.Changed[ware.Item] = Math.Max(1, price);
        prices.Version++;
        player.Inform($"{ware.Name} now costs {PriceOf(ware)} Dovoz.");
    }
}
