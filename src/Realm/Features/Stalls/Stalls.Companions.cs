namespace Realm;

// Companions who keep a stall, and who buy at one.
public sealed partial class Stalls
{
    Definition Sample => Data.Part("a companion's stall");

    protected override void Inhabit() => Restock();

    [On]
    void Restock(DayBegan day)
    {
        if (IsInhabited) Restock();
    }

    void Restock()
    {
        if (World.FindPlayer(Sample.Text("keeper")) is Companion keeper && World.Home.Map.Places.ContainsKey(Sample.Text("at")))
            Keep(keeper, new(World.Home.Map.Scene, World.Home.Map.PlaceOf(Sample), Turn.Facing(Sample.Float("facing"))));
    }

    [Practice("as stall")]
    void KeepOnTheSpot(Companion companion)
    {
        if (companion.Instance.IsPrivate) throw new Refusal($"{companion.Name} cannot open a stall here.");
        Keep(companion, site: null);
    }

    /// <summary>In place of any that it has.</summary>
    void Keep(Companion companion, Whereabouts? site)
    {
        foreach (var old in StallsOf(companion).ToArray()) Close(old);
        var wares = Sample.Parts("wares").Select(entry => Stock(companion, entry)).OfType<Ware>().ToArray();
        var verida = Ledger.Currency("Verida");
        Wish[] wishes =
        [
            .. from entry in Sample.Parts("wishes")
               select new Wish(Ledger.Make(entry.Name).Template, verida.Id, entry.Long("price")) { Count = entry.Int("count") },
        ];
        Ledger.Deal().Give(companion, verida.Name, wishes.Sum(static wish => wish.Price * wish.Count)).Close();
        if (wares.Length > 0) Open(companion, Sample.Text("sign"), new(Data.Int("most hours"), PlainSkin, 0), wares, wishes, site);
    }

    Ware? Stock(Companion companion, Definition entry) =>
        World.Get<Companions>().Procure(companion, entry) is { } item ? new(item.Id, Ledger.Currency("Verida").Id, entry.Long("price")) : null;

    /// <summary>
    /// In the inhabited realm somebody buys one ware of the players', whatever map the stall is on. It leaves the world: the buyers' bags would
    /// fill up.
    /// </summary>
    void SendABuyer()
    {
        if (!IsInhabited) return;
        var bargains = (
            from stall in Standing
            let owner = World.Accounts.FindCharacter(stall.Owner)
            where owner is not null && !World.Get<Companions>().IsOfTheWorld(owner)
            from line in Counter(stall)
            where IsBargain(line.Ware, line.Item)
            select (stall, owner, line.Ware, line.Item)).ToArray();
        var buyers = World.Players.OfType<Companion>().Where(static companion => companion is { Follows: null, Instance.IsPrivate: false }).ToArray();
        if (bargains.Length == 0 || buyers.Length == 0) return;
        var (where, seller, ware, item) = bargains[World.Dice.Between(0, bargains.Length - 1)];
        var buyer = buyers[World.Dice.Between(0, buyers.Length - 1)];
        var deal = Ledger.Deal().Take(seller, item.Id, lyingIn: Area.Escrow).Give(seller, "Verida", ware.Price * item.Count);
        if (deal.Close()) TellOfSale(where, buyer, item, item.Count);
    }

    /// <summary>Cheaper than elsewhere, but not by half: that lies there for a friend.</summary>
    bool IsBargain(Ware ware, Item item) =>
        ware.Currency == Ledger.Currency("Verida").Id && Ledger.FindDefinition(item)?.Flag("sellable", true) is true
        && World.Get<Auctions>().CostOf(item) is var cost && ware.Price < cost && ware.Price * 2 >= cost;

    /// <summary>Walks up to the nearest stall that is not its own and buys the first ware, with money made for it.</summary>
    [Practice("as buy")]
    void Shop(Player player, Companion companion)
    {
        var stall = Standing.Where(stall => stall.Owner != companion.Id && BoxOf(stall)?.Instance == player.Instance && Counter(stall).Any())
            .MinBy(stall => (stall.Place - player.Place).Length) ?? throw new Refusal("There is no stall here to buy at.");
        var (ware, item) = Counter(stall).First();
        if (!IsAt(companion, stall)) World.TakeTo(companion, player.Instance, stall.Place + new Place(1, 0, 1));
        Ledger.Deal().Give(companion, World.Book.Find("currencies", ware.Currency)!.Name, ware.Price * item.Count).Close();
        companion.Ask("sv.PLAYER_SHOP_BUY", new() { ["shop"] = new Oid(stall.Id), ["ItemOid"] = new Oid(item.Id), ["ItemCount"] = item.Count });
    }
}
