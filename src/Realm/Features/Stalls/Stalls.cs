/*
 * Keeps stalls from opening to closing, with their wares and wish money held in an escrow named
 * after each stall. A request to start spends a permit through Open, which closes one ledger deal
 * before the stall joins the saved list and SetUp shows it. Looking and buying find the stall by
 * its id and read what is left through Counter, which matches the listed wares with what the
 * escrow holds. Close gives everything back before it removes the stall; among its callers are the
 * owner's request, a sale that empties the counter and the timer for overdue stalls.
 */
using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Stalls that stand in the world and sell for their owners, present or not. The wares wait in escrow.</summary>
[Feature]
public sealed partial class Stalls : Feature
{
    /// <summary>In metres.</summary>
    const float Reach = 10;
    /// <summary>
    /// In characters. Open cuts a longer sign down to this instead of refusing it.
    /// </summary>
    const int LongestSign = 60;

    /// <param name="Price">Of one piece.</param>
    sealed record Ware(long Item, int Currency, long Price);

    /// <param name="Ends">By the calendar.</param>
    sealed record Stall(long Id, long Owner, string Sign, string Skin, string Scene, Place Place, Turn Turn, DateTime Ends, List<Ware> Wares)
    {
        /// <summary>
        /// The escrow holds price times count for each of these. A wish for 5 at 20 holds 100; once
        /// 2 are bought, 40 is released and the remaining 3 account for the 60 that Close must give
        /// back.
        /// </summary>
        public List<Wish> Wishes { get; init; } = [];
        /// <summary>The owner is the stall, and it ends when they leave.</summary>
        public bool IsInPerson { get; init; }
        /// <summary>
        /// Built from the id alone, so it is the same after a restart. A different format would cut
        /// saved stalls off from what they hold.
        /// </summary>
        public string Escrow => $"stall {Id}";
    }

    [Saved("stalls")]
    sealed record Market
    {
        public List<Stall> Stalls { get; init; } = [];
    }

    /// <summary>The stall that somebody has looked at last: to hear of the end of any other would empty the one on the screen.</summary>
    readonly ConditionalWeakTable<Player, Stall> viewed = [];

    public Stalls(World world) : base(world)
    {
        // Saved stalls are only records, so their boxes and badges have to be put into the world
        // again.
        foreach (var stall in Standing) SetUp(stall);
        World.Every(60, CloseTheOverdue);
        World.Every(60, SendABuyer);
    }

    /// <summary>
    /// The live list, which Close shrinks: loop over a copy when closing stalls.
    /// </summary>
    List<Stall> Standing => World.State<Market>().Stalls;

    IEnumerable<Stall> StallsOf(Character owner) => Standing.Where(stall => stall.Owner == owner.Id);

    /// <summary>
    /// What a buyer has to stand near: the owner in person, or else the box that bears the stall's
    /// id. Null when that is not in the world, and then IsAt is false.
    /// </summary>
    Thing? BoxOf(Stall stall) => stall.IsInPerson ? World.FindPlayer(stall.Owner) : World.PublicInstance(stall.Scene)?.Find(stall.Id);

    [On]
    void Greet(Entered entry)
    {
        TellTerms(entry.Player);
        ListStalls(entry.Player);
    }

    [Request("sv.START_SHOP")]
    void Start(Player player, Properties request)
    {
        var keeper = player.State<Keeper>();
        var permit = keeper.InHand ?? keeper.Permit ?? throw new Refusal("Ask the market for a stall first.");
        // A permit with an item is for a stall in person, and Open takes that item. Wares use up
        // the slots first: with 6 slots and 4 wares, at most 2 wishes are read.
        var slots = permit.Item == 0 ? SlotsOf(player) : Data.Int("slots in person");
        Ware[] wares = [.. Enumerable.Range(0, Math.Clamp(request.Need<int>("sellNum"), 0, slots)).Select(row => new Ware(
            request.Need<Oid>($"sitemOid{row}").Value, request.Need<int>($"sitemCurr{row}"), request.Need<long>($"sitemCost{row}")))];
        Wish[] wishes = ReadWishes(request, slots - wares.Length);

        // Open comes last because it moves goods and money. It relies on IsSensible having passed
        // for each wish: the currency is then known, and price times count stays within the most
        // that the currency allows.
        if (player.Instance.IsPrivate) player.Report("error_event", "PlayerShopWrongInstanceType");
        else if (StallsOf(player).Count() >= TierOf(player).Int("stalls")) player.Report("error_event", "PlayerShopLimit");
        else if (!AreClear(wishes)) throw new Denial("Your stall can want a thing at one price only.");
        else if (wares.Length + wishes.Length == 0 || !wares.All(ware => IsPriced(ware.Currency, ware.Price)) || !wishes.All(IsSensible)
            || Open(player, request.Need<string>("message"), permit, wares, wishes) is not { } stall)
            player.Report("error_event", "InvalidItem");
        else
        {
            // A permit is used up only once the stall stands, so a refused start can be tried
            // again with it.
            if (permit == keeper.InHand) keeper.InHand = null;
            else keeper.Permit = null;
            ListStalls(player);
            // Whoever stands behind the counter needs no look at it.
            if (!stall.IsInPerson) ShowWares(player, stall);
        }
    }

    bool IsPriced(int currency, long price) =>
        World.Book.Find("currencies", currency) is { } known && price > 0 && price <= Ledger.MostOf(known);

    /// <summary>Null when one of the wares is not the owner's to sell, or the money for the wishes is not there.</summary>
    /// <param name="site">Before the owner, if none is named.</param>
    Stall? Open(Player owner, string sign, Permit permit, Ware[] wares, Wish[] wishes, Whereabouts? site = null)
    {
        const float Ahead = 1.2f;
        site ??= new(owner.Instance.Map.Scene, owner.Place + owner.Turn.Forward * Ahead, owner.Turn);
        // The id is drawn before the deal because the escrow is named after it. If the deal fails,
        // that id stays unused.
        var stall = new Stall(
            World.NextId(), owner.Id, sign[..Math.Min(sign.Length, LongestSign)], permit.Skin,
            site.Scene, site.Place, site.Turn, Clock.Calendar.AddHours(permit.Hours), [.. wares])
        {
            Wishes = [.. wishes], IsInPerson = permit.Item != 0,
        };
        // Wares, wish money and the permit's item share one deal, so a single Close decides on
        // them together, and the stall is listed only after it succeeds.
        var deal = wares.Aggregate(Ledger.Deal(), (deal, ware) => deal.Hold(owner, stall.Escrow, ware.Item));
        foreach (var wish in wishes) deal.Hold(owner, stall.Escrow, CurrencyOf(wish), wish.Price * wish.Count);
        if (permit.Item != 0) deal.Take(owner, permit.Item, 1);
        if (!deal.Close()) return null;
        Standing.Add(stall);
        SetUp(stall);
        return stall;
    }

    void SetUp(Stall stall)
    {
        if (stall.IsInPerson)
        {
            World.FindPlayer(stall.Owner)?.Set(Badge(stall));
            return;
        }
        var name = $"{World.Accounts.FindCharacter(stall.Owner)?.Name}'s Stall";
        // The classic skin has two boxes, and a stall keeps the one that its id has drawn.
        var look = stall.Skin == "classic" && stall.Id % 2 == 1 ? "general" : stall.Skin;
        // The box takes the stall's id as its own, which leads from the box back to the stall in
        // BoxOf and Look. The display name is added here and not in Badge, since Badge is also set
        // on owners in person, who keep their own name.
        World.PublicInstance(stall.Scene)?.Add(new(stall.Id, name, ThingKind.Npc, Data.Text("model") + look)
        {
            Place = stall.Place,
            Turn = stall.Turn,
            Properties = new(Badge(stall)) { ["displayName"] = name },
        });
    }

    /// <summary>
    /// Close resets these same three keys on an owner in person, so a key added here needs its
    /// reset there.
    /// </summary>
    static Properties Badge(Stall stall) => new() { ["playerShop"] = true, ["plyShopId"] = new Oid(stall.Id), ["shopTitle"] = stall.Sign };

    /// <summary>Owners may look from anywhere.</summary>
    [Request("inventory.openPlayerShop")]
    void Look(Player player, Properties request)
    {
        var id = request.Find<Oid?>("shop")?.Value ?? request.Find<long>("shop");
        if (Standing.Find(stall => stall.Id == id) is not { } stall) TellClosed(player, id);
        else if (stall.Owner == player.Id || IsAt(player, stall)) ShowWares(player, stall);
        else player.Report("error_event", "TooFarAway");
    }

    [On]
    void Look(Addressed notice)
    {
        // The notice names a thing and not a stall. For a stall in person that thing is the owner,
        // so the owner's id is compared.
        if (Standing.Find(stall => notice.Thing.Id == (stall.IsInPerson ? stall.Owner : stall.Id)) is { } stall) ShowWares(notice.Player, stall);
    }

    bool IsAt(Player player, Stall stall) => BoxOf(stall)?.IsNear(player, Reach) is true;

    /// <summary>Sells to a buyer, who alone is shown the counter afterwards: to anybody else that would open a window.</summary>
    [Request("sv.PLAYER_SHOP_BUY")]
    void Buy(Player player, Properties request)
    {
        var id = request.Need<Oid>("shop").Value;
        if (Standing.Find(stall => stall.Id == id) is not { } stall) TellClosed(player, id);
        else if (stall.Owner == player.Id) player.Report("error_event", "OwnerCantBuySell");
        else if (!IsAt(player, stall)) player.Report("error_event", "TooFarAway");
        else
        {
            var count = request.Need<int>("ItemCount");
            // An ItemOid other than 0 picks a ware to buy from the stall. Without one, the player
            // is selling to the stall and ItemId names the template.
            if (request.Find<Oid?>("ItemOid") is { Value: not 0 } ware) Sell(stall, player, ware.Value, count);
            else Fulfil(stall, player, request.Need<int>("ItemId"), count);
            // The deal may have closed the stall, and Close has then told its viewers; showing it
            // again would undo that.
            if (Standing.Contains(stall)) ShowWares(player, stall);
        }
    }

    /// <param name="count">-1 for the whole stack.</param>
    void Sell(Stall stall, Player buyer, long itemId, int count)
    {
        // Without a match both halves are null, so the item may be read only where the ware is
        // known to be there.
        var (ware, item) = Counter(stall).FirstOrDefault(line => line.Item.Id == itemId);
        if (ware is not null && count == -1) count = item.Count;
        if (ware is null || count > item.Count)
        {
            // The denial leaves Buy before it shows the counter, so the fresh list has to be sent
            // first.
            ShowWares(buyer, stall);
            throw new Denial(ware is null ? "Someone was quicker: that ware is gone." : "Someone was quicker: fewer are left.");
        }
        if (count < 1)
        {
            buyer.Report("error_event", "InvalidItem");
            return;
        }
        // Counter yields nothing for a missing owner, so a ware that was found proves that there
        // is one.
        var owner = World.Accounts.FindCharacter(stall.Owner)!;
        var currency = World.Book.Find("currencies", ware.Currency)!.Name;
        // Payment and ware go in one deal: 3 pieces at 50 cost 150, and neither side moves without
        // the other.
        var deal = Ledger.Deal().Pay(buyer, owner, currency, ware.Price * count).Hand(owner, buyer, item.Id, count, Area.Escrow);
        if (!deal.CloseOrTell(buyer)) return;
        World.Raise(new Spent(buyer, currency, ware.Price * count));
        TellOfSale(stall, buyer, item, count);
    }

    void TellOfSale(Stall stall, Player buyer, Item item, int count)
    {
        World.FindPlayer(stall.Owner)?.Inform($"{buyer.Name} has bought {count} × {Ledger.DefinitionOf(item).Name} at your stall.");
        CloseIfDone(stall);
    }

    /// <summary>A box of the office goes with its last ware.</summary>
    void CloseIfDone(Stall stall)
    {
        // A box closes with its last ware even if wishes remain. A stall in person with no wares
        // stays until its last wish is met.
        if (!Counter(stall).Any() && !(stall.IsInPerson && stall.Wishes.Count > 0)) Close(stall);
    }

    [Request("sv.STOP_SHOP")]
    void Stop(Player player, Properties request)
    {
        var id = request.Find<Oid?>("shop")?.Value ?? request.Find<long>("shop");
        // Only the player's own stalls are searched, so the id of another's gets just the list.
        // Close sends that list itself to an owner who is present.
        if (StallsOf(player).FirstOrDefault(stall => stall.Id == id) is { } stall) Close(stall);
        else ListStalls(player);
    }

    void CloseTheOverdue()
    {
        // FindAll makes a new list, which lets Close remove from Standing during the loop. A stall
        // in person is also due when its owner is not in the world.
        foreach (var stall in Standing.FindAll(stall => stall.Ends <= Clock.Calendar || World.Accounts.FindCharacter(stall.Owner) is null
            || stall.IsInPerson && BoxOf(stall) is null))
            Close(stall);
    }

    void Close(Stall stall)
    {
        if (World.Accounts.FindCharacter(stall.Owner) is { } owner)
        {
            var deal = Counter(stall).Aggregate(Ledger.Deal(), (deal, line) => deal.Fetch(owner, line.Item.Id, Area.Escrow));
            foreach (var wish in stall.Wishes) deal.Release(owner, stall.Escrow, CurrencyOf(wish), wish.Price * wish.Count, owner);
            // If the goods cannot be given back the stall stays as it is, since removing it would
            // leave them in an escrow without a stall. An overdue one is tried again on the next
            // round.
            if (!deal.OrByMail(new("The Market", "From your stall", "Your bags had no room for this.")).Close()) return;
        }
        // Removed before ListStalls runs, so that the owner's new list no longer has it.
        Standing.Remove(stall);
        stall.Wishes.Clear();
        if (stall.IsInPerson) World.FindPlayer(stall.Owner)?.Set(new() { ["playerShop"] = false, ["plyShopId"] = new Oid(0), ["shopTitle"] = "" });
        else if (BoxOf(stall) is { } box) box.Instance!.Remove(box);
        if (World.FindPlayer(stall.Owner) is { } present) ListStalls(present);
        foreach (var player in World.Players.Where(player => player.Id != stall.Owner && viewed.TryGetValue(player, out var last) && last == stall))
            TellClosed(player, stall.Id);
    }

    /// <summary>The wares that are left.</summary>
    IEnumerable<(Ware Ware, Item Item)> Counter(Stall stall)
    {
        // Wares keeps its sold lines; they drop out here because their items are no longer in this
        // escrow. A stack sold in part remains, with the item's current count.
        var held = World.Accounts.FindCharacter(stall.Owner)?.Belongings.Items.Where(item => item.Spot == Spot.InEscrow(stall.Escrow));
        return stall.Wares.Join(held ?? [], ware => ware.Item, item => item.Id, (ware, item) => (ware, item));
    }

    void ListStalls(Player owner)
    {
        var own = StallsOf(owner).ToArray();
        var list = new Properties { ["num"] = own.Length };
        foreach (var (row, stall) in own.Index()) (list[$"sOid{row}"], list[$"sMsg{row}"]) = (new Oid(stall.Id), stall.Sign);
        owner.Tell("list_player_shop", list);
    }

    void ShowWares(Player player, Stall stall)
    {
        // Close reads this to find whose screen shows the stall.
        viewed.AddOrUpdate(player, stall);
        var lines = Counter(stall).ToArray();
        var list = new Properties { ["shop"] = stall.Id, ["numItems"] = lines.Length + stall.Wishes.Count };
        foreach (var (row, (ware, item)) in lines.Index())
        {
            list.AddRow($"item_{row}", new(Ledger.Describe(item))
            {
                ["sell"] = true, ["price"] = ware.Price, ["Currency"] = ware.Currency, ["Oid"] = new Oid(item.Id),
            });
        }
        foreach (var (row, wish) in stall.Wishes.Index())
        {
            // Wishes continue the numbering of the wares: after 3 wares, item_0 to item_2, the
            // first wish is item_3. They carry a template in place of an Oid, as no item exists
            // yet.
            list.AddRow($"item_{lines.Length + row}", new()
            {
                ["sell"] = false, ["TemplateID"] = wish.Template, ["Count"] = wish.Count, ["price"] = wish.Price, ["Currency"] = wish.Currency,
            });
        }
        player.Tell("PlyShopItems", list);
    }

    /// <summary>
    /// An empty list under the stall's id is how a client learns that it is closed.
    /// </summary>
    static void TellClosed(Player player, long stall) => player.Tell("PlyShopItems", new() { ["shop"] = stall, ["numItems"] = 0 });
}
