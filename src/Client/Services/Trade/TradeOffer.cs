using System.Globalization;

namespace Selvane;

/// <summary>One side of a trade, as the server tells it.</summary>
/// <param name="Slots">
/// For each slot: the item's id, its template and the count, then perhaps enchantment, quality, gear score, sockets and what
/// <see cref="ShownItem"/> reads. Nothing for an empty one.
/// </param>
sealed record TradeOffer(EncodedValue[][] Slots, (int Currency, int Amount)[] Money, bool IsAccepted)
{
    /// <summary>Every value that tells this offer from another.</summary>
    public EncodedValue[] Terms =>
        [.. Slots.SelectMany(slot => slot), .. Money.SelectMany(money => (EncodedValue[])[money.Currency, money.Amount])];

    /// <summary>Slots that the reply leaves out are empty; those beyond the count are passed over.</summary>
    public static TradeOffer Read(ReplyReader reply, int side, int slotCount)
    {
        var (itemsKey, moneyKey) = ($"offer{side}", $"currencyOffer{side}");
        var entries = ListIn(reply[itemsKey], itemsKey);
        return new(
            [.. Enumerable.Range(0, slotCount).Select(slot => slot < entries.Length ? ReadEntry(entries[slot], itemsKey) : [])],
            [.. reply.Need<Dictionary<string, EncodedValue>>(moneyKey).Select(money => ReadMoney(money.Key, money.Value, moneyKey))],
            reply.Need<bool>($"accepted{side}"));
    }

    /// <summary>The player's own items. One that has left the bags leaves its slot empty.</summary>
    public List<SelvaneInventoryItem?> CarriedItems() => [.. Slots.Select(Carried)];

    /// <summary>The partner's items. One without a definition leaves its slot empty.</summary>
    public List<SelvaneInventoryItem?> NewItems() => [.. Slots.Select(Make)];

    public List<CurrencyDisplay> MoneyToShow() =>
        [.. Money.Select(money => Inventory.Instance?.GenerateCurrencyDisplay(money.Currency, money.Amount)).OfType<CurrencyDisplay>()];

    static SelvaneInventoryItem? Carried(EncodedValue[] entry)
    {
        if (entry is not [var id, _, var count, ..] || !id.Is(out OID? itemId)) return null;
        var item = Inventory.Instance?.GetInventoryItem(itemId);
        item?.count = (int)count;
        return item;
    }

    static SelvaneInventoryItem? Make(EncodedValue[] entry)
    {
        if (entry is not [_, var template, var count, .. var more] || ItemEntries.Make((int)template) is not { } item) return null;
        item.count = (int)count;
        // How worn it is, nobody tells.
        item.maxDurability = 0;
        if (more is [var level, var quality, var score, ..])
        {
            item.enchantLeval = level.ToInt();
            item.quality = quality.ToInt();
            item.gear_score = score.ToInt();
        }
        if (more is [_, _, _, var sockets, ..]) item.SetSocketsFromTradeString(sockets.ToString());
        if (more is [_, _, _, _, var shown, ..]) ShownItem.Add(item, shown.ToString().Split(';').Skip(1));
        return item;
    }

    static EncodedValue[] ReadEntry(EncodedValue value, string key) =>
        ListIn(value, key) is [_, var template, var count, ..] entry && template.Is(out int _) && count.Is(out int _)
            ? entry
            : throw new InvalidDataException($"\"{key}\" holds an entry without template and count.");

    static (int, int) ReadMoney(string currency, EncodedValue amount, string key) =>
        int.TryParse(currency, CultureInfo.InvariantCulture, out var id) && amount.Is(out int sum)
            ? (id, sum)
            : throw new InvalidDataException($"\"{key}\" holds something that is no amount of a currency.");

    static EncodedValue[] ListIn(EncodedValue value, string key) =>
        value.Boxed is IEnumerable<EncodedValue> list ? [.. list] : throw new InvalidDataException($"It holds no list \"{key}\".");
}
