/*
 * Fills the stall's shelf and the chips that filter it by kind. Chips, search and sort button only
 * change state and ask for a paint. PaintChips works out which kinds to offer and may reset the
 * chosen one, and PaintShelf then filters and sorts the wares by that choice. The order of the
 * chips is remembered nowhere but in the chip list itself, which PaintChips reads before it
 * replaces it.
 */
namespace Qel;

// The tiles, narrowed by a chip and a search, by price or by name.
public sealed partial class QelStallWindow
{
    const float HoldMs = 420, HoverMs = 260;
    /// <summary>
    /// Includes the ALL chip, so at most four kinds get one.
    /// </summary>
    const int MaxChips = 5;

    static readonly float[] NameSizes = [22, 20];

    readonly CardReader reader = new(HoldMs, HoverMs);

    /// <summary>The kind that is shown; empty for all.</summary>
    string chip = "";
    bool cheapestFirst = true;
    KeyedList<string, string> chips = null!;
    KeyedList<long, StallWare> shelf = null!;

    void BuildShelf(Wiring wiring)
    {
        chips = new(Piece("st_chips"), "trading/chip", kind => kind, (row, kind) =>
        {
            row.Name = $"st_chip_{(kind.Length > 0 ? kind.Replace(' ', '_') : "all")}";
            row.Classes.Set("k-chip--on", kind == chip);
            row.Find<Label>()!.Text = kind.Length > 0 ? RichText.Escape(kind) : "ALL";
        })
        { SelectedClass = null, Clicked = (kind, _) => PickChip(kind) };
        shelf = new(Piece("st_shelf"), MakeTile, ware => ware.itemOid, ShowTile)
        {
            SelectedClass = null, Empty = Piece("st_empty"), Clicked = (ware, _) => Pick(ware),
        };
        wiring.On<ValueChange<string>>(Piece("st_search"), _ => PaintSoon());
        wiring.TapOnce(Piece("st_sort"), () =>
        {
            cheapestFirst = !cheapestFirst;
            PaintSoon();
        });
    }

    void ResetShelf()
    {
        selOid = 0;
        qty = 1;
        chip = "";
        // Emptying the list also forgets the old order, so the next stall's kinds are ranked by
        // their counts alone.
        chips.Show([]);
        // Set silently, so that the clearing does not set off the handler that asks for a paint on
        // each change.
        Piece<TextField>("st_search").SetSilently("");
        Piece<ScrollView>("st_scroll").Offset = default;
    }

    void PickChip(string kind)
    {
        chip = kind;
        QelUIAudio.Tick();
        PaintSoon();
    }

    void PaintChips()
    {
        // A purchase changes how many there are of each, but moves no chip.
        List<string> present = [.. chips.Items];
        // Chips on show have places 0 to 4, so a new kind, with 5, sorts behind them all.
        int PlaceOf(string kind) => present.IndexOf(kind) is >= 0 and var place ? place : MaxChips;
        // With ALL, SWORD and POTION on show, a new RING comes third among the kinds even if it
        // has the most wares. Counts decide only between kinds that share a place, which are the
        // new ones.
        string[] kinds =
        [
            .. wares.CountBy(ware => ware.Kind).OrderBy(kind => PlaceOf(kind.Key)).ThenByDescending(kind => kind.Value)
                .Take(MaxChips - 1).Select(kind => kind.Key),
        ];
        // If the chosen kind has no chip any more, the filter goes back to all. PaintShelf reads
        // this value, so it has to run afterwards.
        if (!kinds.Contains(chip)) chip = "";
        // With fewer than two kinds a chip would narrow nothing, so none are shown.
        chips.Show(kinds.Length < 2 ? [] : kinds.Prepend(""));
    }

    void PaintShelf()
    {
        var search = Piece<TextField>("st_search").Value.Trim();
        // An empty search matches every name. When sorting by name the first key is 0 for all
        // wares, so the name alone decides; when sorting by price the name settles ties.
        shelf.Show(wares
            .Where(ware => (chip.Length == 0 || ware.Kind == chip) && ware.ShownName.Contains(search, StringComparison.OrdinalIgnoreCase))
            .OrderBy(ware => cheapestFirst ? ware.cost : 0).ThenBy(ware => ware.ShownName, StringComparer.OrdinalIgnoreCase));

        var shown = shelf.Items.Count;
        Set("st_sort_t", cheapestFirst ? "CHEAPEST" : "A TO Z");
        Set("st_empty", wares.Count > 0 ? "Nothing on this stall matches that." : boughtOut ? AllSold : NothingHere);
        // Three matches among 12 wares read "3 OF 12"; without a filter in effect only the total
        // is given.
        Set("st_shelfn", wares.Count == 0 ? "" : shown == wares.Count ? InWords.Counted(shown, "WARE") : $"{shown} OF {wares.Count}");
    }

    Element MakeTile()
    {
        var tile = new WareTile(NameSizes, cutsName: true);
        reader.Read(tile, () => QelTooltip.ShowItem(tile.Item, tile));
        return tile;
    }

    void ShowTile(Element row, StallWare ware)
    {
        var tile = (WareTile)row;
        // Judged by the price of one piece, not by the whole stack.
        var isAffordable = preview is not null || View.CurrencyAmount(ware.currencyId) >= ware.cost;
        tile.Name = $"st_w_{ware.itemOid}";
        tile.Classes.Set("ware--in", ware.itemOid == selOid);
        tile.Classes.Set("ware--out", !ware.IsAvailable);
        tile.Classes.Set("ware--poor", ware.IsAvailable && !isAffordable);
        tile.ShowWare(ware.item, ware.ShownName, ware.icon);
        tile.ShowPrice(View, ware.currencyId, ware.currencyId, N(ware.cost));
        tile.EnchantLevel = ware.enchantLevel;
        tile.Count = ware.count > 1 ? N(ware.count) : "";
        // The first match wins, so a sold or bound ware never says that the player is short.
        tile.Status = ware.count < 1 ? "SOLD" : ware.bound ? "SOULBOUND" : isAffordable ? StockOf(ware) : "YOU ARE SHORT";
    }

    static string StockOf(StallWare ware) => ware.count > 1 ? $"{N(ware.count)} ON THE STALL" : "ONE ONLY";
}
