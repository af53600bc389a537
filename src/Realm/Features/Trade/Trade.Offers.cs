using System.Globalization;

namespace Realm;

// What lies on the table. Any change of it takes back what was accepted before.
public sealed partial class Trade
{
    const string OfferRequest = "sv.TRADE_OFFER_REQ";
    const int Slots = 6;

    [Request(OfferRequest)]
    void Offer(Player player, Properties request)
    {
        var partner = request.Find<Oid>("partnerOid").Value;
        if (request.Need<bool>("cancelled")) Cancel(player, partner);
        // An offer may cross the end of its trade on the way.
        else if (sides.TryGetValue(player, out var side) && side.Other.Player.Id == partner) Consider(side, request);
    }

    void Consider(Side side, Properties request)
    {
        var items = ItemsOf(side.Player, request.Need<List<object?>>("offerItems"));
        var money = MoneyOf(side.Player, request.Need<Properties>("offerCurrencies"));
        if (items is null || money is null) side.Player.Report("error_event", items is null ? "InvalidItem" : "InvalidTradeCurrency");
        else
        {
            Lay(side, items, money);
            // Also of an offer that has just changed: who accepts knows what he gives himself.
            side.HasAccepted = request.Need<bool>("accepted") && KnowsTheOffer(side.Other, request);
        }
        Show(side);
        if (side.HasAccepted && side.Other.HasAccepted) Seal(side);
    }

    /// <summary>An acceptance may cross a change on the way, and was then for other goods. Who names no revision is taken at their word.</summary>
    static bool KnowsTheOffer(Side partner, Properties request) => (request.Find<int?>("partnerRevision") ?? partner.Revision) == partner.Revision;

    /// <summary>Whether that is another offer than before.</summary>
    static bool Lay(Side side, Item?[] items, (Definition, int)[] money)
    {
        if (items.OfType<Item>().SequenceEqual(side.Items.OfType<Item>()) && money.SequenceEqual(side.Money))
        {
            side.Items = items;
            return false;
        }
        side.Items = items;
        side.Money = money;
        side.HasAccepted = false;
        side.Other.HasAccepted = false;
        side.Revision++;
        return true;
    }

    /// <summary>Null when one of them cannot be given, or is named twice.</summary>
    static Item?[]? ItemsOf(Player player, List<object?> slots)
    {
        long[] ids = [.. slots.Take(Slots).Select(slot => (slot as Oid?)?.Value ?? 0)];
        Item?[] items = [.. ids.Select(id => Tradable(player, id))];
        return items.OfType<Item>().Distinct().Count() == ids.Count(id => id != 0) ? items : null;
    }

    /// <summary>An item as it is offered, without its place: tidying the bags changes no offer.</summary>
    static Item? Tradable(Player player, long id) =>
        player.Belongings.Find(id) is { Spot.Area: Area.Bags, IsBound: false } item ? item with { Spot = default } : null;

    /// <summary>Null when it is more than the player has.</summary>
    (Definition, int)[]? MoneyOf(Player player, Properties offered)
    {
        List<(Definition, int)> money = [];
        foreach (var currency in World.Book["currencies"])
        {
            var amount = offered.Find<int>(KeyOf(currency));
            if (amount < 0 || amount > Ledger.Count(player, currency.Name)) return null;
            if (amount > 0) money.Add((currency, amount));
        }
        return [.. money];
    }

    static string KeyOf(Definition currency) => currency.Id.ToString(CultureInfo.InvariantCulture);

    /// <summary>An offered stack may be split, drunk or thrown away meanwhile.</summary>
    [On]
    void FollowTheBags(Dealt deal)
    {
        if (World.FindPlayer(deal.Character.Id) is not { } player || !sides.TryGetValue(player, out var side)) return;
        if (Lay(side, [.. side.Items.Select(item => Tradable(player, item?.Id ?? 0))], side.Money)) Show(side);
    }

    void Show(Side side)
    {
        foreach (var reader in (Side[])[side, side.Other])
        {
            reader.Player.Tell(Updated, new()
            {
                ["offer1"] = Entries(reader), ["currencyOffer1"] = Amounts(reader.Money), ["accepted1"] = reader.HasAccepted,
                ["offer2"] = Entries(reader.Other), ["currencyOffer2"] = Amounts(reader.Other.Money), ["accepted2"] = reader.Other.HasAccepted,
                ["revision2"] = reader.Other.Revision,
            });
        }
    }

    List<object?> Entries(Side side) => [.. side.Items.Select(Entry)];

    List<object?> Entry(Item? item)
    {
        if (item is null) return [null, -1, 0];
        var definition = Ledger.DefinitionOf(item);
        return
        [
            new Oid(item.Id), item.Template, item.Count, item.Level,
            definition.Int("quality", 1), definition.Int("score"), Ledger.SocketsOf(item), Ledger.InFull(item),
        ];
    }

    static Properties Amounts((Definition Currency, int Amount)[] money) =>
        new(money.ToDictionary(sum => KeyOf(sum.Currency), object? (sum) => sum.Amount));
}
