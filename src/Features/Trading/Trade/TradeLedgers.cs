/*
 * Draws two lists, what the player gives and what comes back, with a verdict on value and bag
 * room. Paint turns the offers and coins of TradeTable into entries, and PaintLedger shows them
 * and returns their worth. The difference of the two sums makes the verdict, and the items shown
 * in get are counted against the free slots. Paint keeps no totals between calls.
 */
using Selvane;
using static Qel.QelNum;
using static Qel.Reckoning;
using static Qel.TradeFacts;

namespace Qel;

/// <summary>Lists in plain words what each side gives, what it is worth, and whether there is room for it.</summary>
sealed class TradeLedgers
{
    /// <summary>An item, or without one a sum of money.</summary>
    /// <param name="Value">In the main currency; other currencies have no rate, and count as nothing.</param>
    sealed record Entry(string Key, SelvaneInventoryItem? Item, string Name, string Amount, long Value);

    readonly NamedParts parts;
    readonly TradeTable table;
    readonly KeyedList<string, Entry> give, get;

    public TradeLedgers(Element root, TradeTable table)
    {
        // Ledger looks up its list in parts, so this must be set before give and get are made.
        parts = new(root);
        this.table = table;
        give = Ledger("vt_give");
        get = Ledger("vt_get");
    }

    KeyedList<string, Entry> Ledger(string name) => new(parts[name], "trading/ledger-row", entry => entry.Key, static (row, entry) =>
    {
        row.Classes.Set("gv--coin", entry.Item is null);
        // CoinEntries drops sums of zero, so a coin row with no value is one in another currency.
        row.Classes.Set("gv--other", entry is { Item: null, Value: 0 });
        ItemPlate.Show(row.Need("plate"), entry.Item);
        row.Need<Label>("name").Plain = entry.Name;
        row.Need<Label>("kind").Text = entry.Item is { } item ? RichText.Escape(KindOf(item)) : "COIN";
        row.Need<Label>("count").Plain = entry.Amount;
    })
    { SelectedClass = null };

    /// <summary>
    /// The slot is numbered before empty ones are dropped, so items in slots 0 and 2 keep the keys
    /// "slot 0" and "slot 2", and two like stacks do not share a key.
    /// </summary>
    static IEnumerable<Entry> ItemEntries(IEnumerable<SelvaneInventoryItem?> offer) => offer
        .Select((item, slot) => item is null ? null : new Entry($"slot {slot}", item, item.EnchantedName, $"x{item.Units}", VendorValue(item)))
        .OfType<Entry>();

    /// <summary>
    /// Units are compared as text with MainUnit, which is in capitals, so callers must pass
    /// capitals too. Rows are numbered after the filter: of the sums 0 and 50, the 50 gets "coin
    /// 0".
    /// </summary>
    IEnumerable<Entry> CoinEntries(params IEnumerable<(string Unit, long Amount)> sums) => sums.Where(sum => sum.Amount > 0)
        .Select((sum, row) => new Entry($"coin {row}", null, sum.Unit, N(sum.Amount), sum.Unit == table.MainUnit ? sum.Amount : 0));

    public void Paint()
    {
        Entry[] theirCoin = [.. CoinEntries(table.TheirCoin.Select(money => (money.name.ToUpperInvariant(), money.amount)))];
        var given = PaintLedger("give", give, [.. ItemEntries(table.MyOffer), .. CoinEntries((table.MainUnit, table.MyCoinBase))]);
        // Receiving 500 for 300 gives 500 - 300 = 200, a gain; the reverse gives -200, shown as
        // "down about 200".
        var gain = Plus(PaintLedger("get", get, [.. ItemEntries(table.TheirOffer), .. theirCoin]), -given);
        // Reads what PaintLedger has just shown in get, so it must follow that call.
        var coming = get.Items.Count(entry => entry.Item is not null);
        // Slots that the player's own items leave are counted as free: 1 empty and 2 offered make
        // room for 3.
        var free = table.RoomForTheirs;

        parts.Set("vt_net_a", gain switch
        {
            0 => "Even on vendor value",
            > 0 => $"You are up about {N(gain)} on vendor value",
            _ => $"You are down about {N(-gain)} on vendor value",
        });
        parts.Set("vt_net_b", coming == 0 ? "Nothing coming back yet"
            : free < coming ? $"Only {InWords.Counted(free, "free bag slot")} — not enough room"
            : $"{InWords.Counted(free, "free bag slot")}, enough room");
        parts.Mark("vt_net_b", "band__room--none", free < coming);
        // Adds up the main currency alone. The note below goes by the number of rows, so coin in
        // another currency counts as an offer though this total is 0.
        parts.Set("vt_them_coin", N(theirCoin.Select(entry => entry.Value).Total()));
        parts.SetPlain("vt_them_note", theirCoin.Length > 0
            ? $"{table.Partner} can change this until both locks close."
            : $"{table.Partner} is offering no coin. They can add some until both locks close.");
    }

    /// <summary>Gives the worth of all.</summary>
    long PaintLedger(string way, KeyedList<string, Entry> ledger, Entry[] entries)
    {
        var worth = entries.Select(entry => entry.Value).Total();
        ledger.Show(entries);
        // Counts filled slots, not units, and leaves coins out: a stack of 20 is one item.
        parts.Set($"vt_{way}_c", InWords.Counted(entries.Count(entry => entry.Item is not null), "ITEM"));
        parts.Set($"vt_{way}_v", N(worth));
        return worth;
    }
}
