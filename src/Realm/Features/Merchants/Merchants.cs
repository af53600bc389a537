/*
 * Runs the shops: shelves are read from data at start, shown to a player as a numbered list, and
 * sold from through deals with the ledger. A limited ware counts down when bought and gets the
 * same count back after a delay, so the shelves are state shared by all players and by every
 * merchant who uses the same shop. Selling to a merchant goes the other way and leaves the shelves
 * alone. Both directions need a merchant within earshot.
 */
namespace Realm;

/// <summary>People who sell their wares, buy what players carry for a share of its price, and mend what is worn.</summary>
[Feature]
public sealed partial class Merchants : Feature
{
    const string Role = "merchant", UsualCurrency = "Verida";
    /// <summary>
    /// Marks stock that is neither checked nor counted down; it is also the default for a ware that
    /// names no stock.
    /// </summary>
    const int Endless = -1;

    sealed class Ware(Definition item, Definition currency, long price, int stock)
    {
        public Definition Item => item;
        public Definition Currency => currency;
        public long Price => price;
        public int Left { get; set; } = stock;
    }

    /// <summary>By the name of who sells them.</summary>
    readonly Dictionary<string, Ware[]> shelves;

    /// <summary>The names of all who have wares.</summary>
    public string[] Shops => [.. shelves.Keys];

    public Merchants(World world) : base(world)
    {
        // Two shops of one name make ToDictionary throw, so the realm fails at start and not at
        // the first sale.
        shelves = Data.Parts("shops").ToDictionary(shop => shop.Name, shop => shop.Parts("wares").Select(Read).ToArray());
        repairRate = ReadRepairRate();
    }

    Ware Read(Definition entry)
    {
        var item = World.Book.Find("items", entry.Link("name", "items"))!;
        // The shop's own price wins over the item's. One below 1 is refused as a fault in the
        // data, so nothing on a shelf is free.
        var price = entry.Long("price", item.Long("price"));
        if (price < 1) throw entry.Fault("has no price");
        return new(item, Ledger.Currency(entry.Text("currency", UsualCurrency)), price, entry.Int("stock", Endless));
    }

    /// <summary>
    /// A posting may name another shop, so several merchants can share one shelf and its stock.
    /// Someone without a shop gets an empty array, never null.
    /// </summary>
    Ware[] WaresOf(Creature merchant) => shelves.GetValueOrDefault(merchant.Posting?.Shop ?? merchant.Name, []);

    [On]
    static void HangSign(Spawned spawned)
    {
        if (spawned.Creature.Roles.Contains(Role)) spawned.Creature.Set("itemstosell", true);
    }

    [Replies(Role)]
    IEnumerable<NpcReply> OfferWares(Player player, Creature npc) => [new("Merchant", "Show me your wares", () => List(player, npc))];

    /// <summary>
    /// The client gets flat keys, numbered from 0 up to numItems - 1. An endless ware shows a count
    /// of -1.
    /// </summary>
    void List(Player player, Creature merchant)
    {
        var wares = WaresOf(merchant);
        var list = new Properties { ["npcOid"] = new Oid(merchant.Id), ["numItems"] = wares.Length };
        foreach (var (row, ware) in wares.Index())
        {
            list[$"item_{row}ID"] = ware.Item.Id;
            list[$"item_{row}Count"] = ware.Left;
            list[$"item_{row}Cost"] = ware.Price;
            list[$"item_{row}Currency"] = ware.Currency.Id;
        }
        player.Tell("MerchantList", list);
    }

    /// <summary>Answered exactly once, whatever goes wrong: a window waits for it before it buys the next line.</summary>
    [Command("/purchaseItem")]
    void Sell(Player player, Target target, int template, int count)
    {
        // The target is looked up in the player's own instance and must be near; otherwise
        // merchant is null, and the answer is "no_item" without a fresh list.
        var merchant = player.Instance.Find(target.Id) is Creature npc && npc.IsNear(player, Npcs.Earshot) ? npc : null;
        var ware = merchant is null ? null : Array.Find(WaresOf(merchant), ware => ware.Item.Id == template);
        // && binds tighter than ||, so only limited wares are held against their stock. With 3
        // left, asking for 4 gives "no_item".
        var result = ware is null || count < 1 || ware.Left != Endless && count > ware.Left ? "no_item" : Sell(player, merchant!, ware, count);
        // Somebody else may have bought the last ones since the shelf was shown.
        if (result == "no_item" && merchant is not null) List(player, merchant);
        player.Tell("item_purchase_result", new() { ["result"] = result, ["currency"] = ware?.Currency.Name ?? "" });
    }

    /// <summary>
    /// Money and goods change hands in one deal. Stock is touched only after it closes, so a buyer
    /// who lacks money or room takes nothing off the shelf.
    /// </summary>
    string Sell(Player player, Creature merchant, Ware ware, int count)
    {
        var deal = Ledger.Deal().Take(player, ware.Currency.Name, ware.Price * count).Give(player, ware.Item.Name, count);
        if (!deal.Close()) return deal.Hindrance == Hindrance.TooLittleMoney ? "insufficient_funds" : "insufficient_space";
        World.Raise(new Spent(player, ware.Currency.Name, ware.Price * count));
        if (ware.Left != Endless)
        {
            ware.Left -= count;
            // Each sale returns its own count. From a stock of 10, sales of 3 and 2 leave 5, and
            // two separate timers bring back 3 and 2, so the shelf never rises above its start.
            World.After(Data.Float("seconds until the shelf is filled"), () => ware.Left += count);
            List(player, merchant);
        }
        return "success";
    }

    [Request("inventory.SELL_ITEM")]
    void Buy(Player player, Properties request)
    {
        // Any merchant nearby will do, since the request names only the item and the price does
        // not depend on who buys.
        if (!player.Instance.Things.OfType<Creature>().Any(person => person.Roles.Contains(Role) && person.IsNear(player, Npcs.Earshot)))
            throw new Refusal("There is no merchant here.");
        // Only what lies in the bags can be sold; a worn item has to be taken off first.
        if (player.Belongings.Find(request.Need<Oid>("itemOid").Value) is not { Spot.Area: Area.Bags } item)
            throw new Refusal("That is not there any more.");
        var ware = Ledger.DefinitionOf(item);
        var count = request.Need<int>("count");
        var each = PriceOf(item);
        // PriceOf gives 0 for what merchants refuse. A count below 1 must stop here too, before it
        // reaches the deal.
        if (each == 0 || count < 1)
        {
            player.Report("error_event", "CannotSellItem");
            return;
        }
        // Payment is in the currency the item's definition names, Verida if it names none.
        Ledger.Deal().Take(player, item.Id, count).Give(player, ware.Text("currency", UsualCurrency), each * count).CloseOrTell(player);
    }

    /// <summary>What one piece costs in the cheapest shop; null where no shop sells it for Verida.</summary>
    public long? LowestPriceOf(Item item) => shelves.Values.SelectMany(static wares => wares)
        .Where(ware => ware.Item.Id == item.Template && ware.Currency.Name == UsualCurrency).Min(static ware => (long?)ware.Price);

    /// <summary>The merchants' price for one piece; 0 when they do not take it.</summary>
    public long PriceOf(Item item)
    {
        // At a price of 10 and a factor of 0.25 the result is 2, because Math.Round takes 2.5 to
        // the even number. A price of 1 would round to 0 and is lifted to 1, since 0 means
        // refused.
        var ware = Ledger.DefinitionOf(item);
        var isTaken = !item.IsBound && ware.Flag("sellable", true) && ware.Long("price") > 0;
        return isTaken ? Math.Max((long)Math.Round(ware.Long("price") * (double)Ledger.SellFactor), 1) : 0;
    }
}
