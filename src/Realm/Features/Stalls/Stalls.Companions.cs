namespace Realm;

// Companions who keep a stall, and who buy at one.
public sealed partial class Stalls
{
    /// <summary>Opens a stall with the wares of the feature's file, where the companion stands.</summary>
    [Practice("as stall")]
    void Keep(Companion companion)
    {
        foreach (var old in StallsOf(companion).ToArray()) Close(old);
        var sample = Data.Part("a companion's stall");
        var wares = sample.Parts("wares").Select(entry => Stock(companion, entry)).OfType<Ware>().ToArray();
        if (companion.Instance.IsPrivate || Open(companion, sample.Text("sign"), new(Data.Int("most hours"), PlainSkin, 0), wares) is null)
            throw new Refusal($"{companion.Name} cannot open a stall here.");
    }

    Ware? Stock(Companion companion, Definition entry) =>
        World.Get<Companions>().Procure(companion, entry) is { } item ? new(item.Id, Ledger.Currency("Verida").Id, entry.Long("price")) : null;

    /// <summary>Walks up to the nearest stall that is not its own and buys the first ware, with money made for it.</summary>
    [Practice("as buy")]
    void Shop(Player player, Companion companion)
    {
        var stall = Standing.Where(stall => stall.Owner != companion.Id && BoxOf(stall)?.Instance == player.Instance)
            .MinBy(stall => (stall.Place - player.Place).Length) ?? throw new Refusal("There is no stall here to buy at.");
        var (ware, item) = Counter(stall).First();
        if (!IsAt(companion, stall)) World.TakeTo(companion, player.Instance, stall.Place + new Place(1, 0, 1));
        Ledger.Deal().Give(companion, World.Book.Find("currencies", ware.Currency)!.Name, ware.Price * item.Count).Close();
        companion.Ask("sv.PLAYER_SHOP_BUY", new() { ["shop"] = new Oid(stall.Id), ["ItemOid"] = new Oid(item.Id), ["ItemCount"] = item.Count });
    }
}
