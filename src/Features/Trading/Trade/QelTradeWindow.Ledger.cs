/*
 * Draws up both sides of the trade as lists of items and coin, and weighs them on vendor value.
 * PaintLedgers makes the entries from Src, PaintLedger shows one side and returns its worth, and
 * the difference is put into words. It also tells whether the coming items fit in the bags.
 * BuildLedgers must have made the two lists first.
 */
using Selvane;
using static Qel.Reckoning;

namespace Qel;

// What changes hands, in plain words.
public sealed partial class QelTradeWindow
{
    /// <summary>An item, or without one a sum of money.</summary>
    /// <param name="Value">In the main currency; other currencies have no rate, and count as nothing.</param>
    sealed record Entry(string Key, SelvaneInventoryItem? Item, string Name, string Amount, long Value);

    KeyedList<string, Entry> give = null!, get = null!;

    static long VendorValue(SelvaneInventoryItem item) => Times(item.SellPrice.Amount, item.Units);

    /// <summary>"RARE  ·  WEAPON".</summary>
    static string KindOf(SelvaneInventoryItem item, string subType = "")
    {
        // Without settings, or a name for this quality, the first word is empty.
        string[] words = [SelvaneSettings.Instance?.qualityNames.GetValueOrDefault(item.quality) ?? "", item.itemType, subType];
        return InWords.Joined("  ·  ", words).ToUpperInvariant();
    }

    /// <summary>
    /// The slot is numbered before empty ones are dropped, so an item keeps its key when another
    /// leaves: slots 0 and 2 stay "slot 0" and "slot 2".
    /// </summary>
    static IEnumerable<Entry> ItemEntries(IEnumerable<SelvaneInventoryItem?> offer) => offer
        .Select((item, slot) => item is null ? null : new Entry($"slot {slot}", item, item.EnchantedName, $"x{item.Units}", VendorValue(item)))
        .OfType<Entry>();

    /// <summary>
    /// Sums of zero make no row. Units are compared with MainUnit, which is in capitals, so callers
    /// must pass capitals too or the money counts as nothing.
    /// </summary>
    static IEnumerable<Entry> CoinEntries(params IEnumerable<(string Unit, long Amount)> sums) => sums.Where(sum => sum.Amount > 0)
        .Select((sum, row) => new Entry($"coin {row}", null, sum.Unit, N(sum.Amount), sum.Unit == MainUnit ? sum.Amount : 0));

    /// <summary>What is given leaves its place to what comes.</summary>
    static int RoomForTheirs => Src.FreeBagSlots + Src.MyOffer.Count(static item => item is not null);

    void BuildLedgers()
    {
        give = Ledger("vt_give");
        get = Ledger("vt_get");
    }

    KeyedList<string, Entry> Ledger(string name) => new(Piece(name), "trading/ledger-row", entry => entry.Key, (row, entry) =>
    {
        row.Classes.Set("gv--coin", entry.Item is null);
        // CoinEntries lets no zero sums through, so a coin worth 0 here is one in another
        // currency.
        row.Classes.Set("gv--other", entry is { Item: null, Value: 0 });
        ItemPlate.Show(row.Need("plate"), entry.Item);
        row.Need<Label>("name").Plain = entry.Name;
        row.Need<Label>("kind").Text = entry.Item is { } item ? RichText.Escape(KindOf(item)) : "COIN";
        row.Need<Label>("count").Plain = entry.Amount;
    })
    { SelectedClass = null };

    void PaintLedgers()
    {
        // Made once, for the list, the total and the note below.
        Entry[] theirCoin = [.. CoinEntries(Src.TheirCoin.Select(money => (money.name.ToUpperInvariant(), money.amount)))];
        var given = PaintLedger("give", give, [.. ItemEntries(Src.MyOffer), .. CoinEntries((MainUnit, Src.MyCoinBase))]);
        // What comes less what goes: giving 300 and getting 500 is a gain of 200.
        var gain = Plus(PaintLedger("get", get, [.. ItemEntries(Src.TheirOffer), .. theirCoin]), -given);
        // Reads the list that the line above has just filled, and leaves coin out, as it takes no
        // slot here.
        var coming = get.Items.Count(entry => entry.Item is not null);
        var free = RoomForTheirs;

        Set("vt_net_a", gain switch
        {
            0 => "Even on vendor value",
            > 0 => $"You are up about {N(gain)} on vendor value",
            _ => $"You are down about {N(-gain)} on vendor value",
        });
        // With 2 free slots and 1 item offered there is room for 3, so 4 coming items are too
        // many.
        Set("vt_net_b", coming == 0 ? "Nothing coming back yet"
            : free < coming ? $"Only {InWords.Counted(free, "free bag slot")} — not enough room"
            : $"{InWords.Counted(free, "free bag slot")}, enough room");
        Piece("vt_net_b").Classes.Set("band__room--none", free < coming);
        // Other currencies have a value of 0, so this is their offer in the main currency alone.
        Set("vt_them_coin", N(theirCoin.Select(entry => entry.Value).Total()));
        SetPlain("vt_them_note", theirCoin.Length > 0
            ? $"{Partner} can change this until both locks close."
            : $"{Partner} is offering no coin. They can add some until both locks close.");
    }

    /// <summary>Gives the worth of all.</summary>
    long PaintLedger(string way, KeyedList<string, Entry> ledger, Entry[] entries)
    {
        var worth = entries.Select(entry => entry.Value).Total();
        ledger.Show(entries);
        Set($"vt_{way}_c", InWords.Counted(entries.Count(entry => entry.Item is not null), "ITEM"));
        Set($"vt_{way}_v", N(worth));
        return worth;
    }
}
