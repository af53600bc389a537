/*
 * Fills the side sheet with the selected ware: its picture, contents, facts, price and whether it
 * can be bought. BuildSheet wires the buttons once, and PaintSheet runs again on each repaint,
 * reading the selection anew and handing parts of the work to PaintUrgency, FactsOf and
 * PaintTerms. PlaceSheet deals only with the layout, laying the sheet over the page when the
 * window is narrow.
 */
using static Qel.KitElements;

namespace Qel;

// The product sheet: all that there is to know of the selected ware before anything is paid.
public sealed partial class QelBazaarWindow
{
    /// <summary>
    /// The selection at the last paint, which tells a new ware from a repaint of the same one.
    /// </summary>
    int sheetShows = NoSelection;

    void BuildSheet(Wiring wiring)
    {
        wiring.Tap(Piece("bz_sheet_x"), Deselect);
        // The ware is looked up at the press, since the selection changes long after the wiring is
        // done.
        wiring.Tap(Piece("bzv_sheetgo"), () => OpenLook(Selected()));
        wiring.Click(Piece("bz_sheet_go"), () => AskBuy(Selected()));
    }

    void PlaceSheet()
    {
        // A width of 0 does not count as narrow, so a root that has no size yet gets the wide
        // layout.
        var isNarrow = Root.Box.Width is > 0 and < SheetOverBelow;
        Piece("bz_sheet").Classes.Set("bz__sheet--over", isNarrow);
        Card!.Classes.Set("rw--narrow", isNarrow);
    }

    void PaintSheet()
    {
        var ware = Selected();
        Piece("bz_sheet").Classes.Set("bz__sheet--on", ware is not null);
        // A reply that repaints the same ware leaves the reader where they are.
        if (sheetShows != sel) Piece<ScrollView>("bz_sheet_scroll").Offset = default;
        sheetShows = sel;
        // Without a ware the sheet is only switched off; its old texts stay in place until the
        // next selection.
        if (ware is null) return;

        Badge(Piece<Label>("bz_sheet_badge"), BadgeOf(ware.src));
        ItemPlate.ShowRarity(Piece("bz_sheet_well"), ware.item);
        SetBg(Piece("bz_sheet_ico"), () => IconOf(ware));
        SetPlain("bz_sheet_kind", KindLine(ware));
        SetPlain("bz_sheet_name", ware.src.name ?? "");
        SetPlain("bz_sheet_blurb", BlurbOf(ware));
        Show("bzv_sheetgo", HasLook(ware));
        PaintUrgency(ware.src);
        Piece("bz_sheet_inside").Refill(ware.src.contents?.Select(ContentRow) ?? []);
        Piece("bz_sheet_facts").Refill(
            FactsOf(ware).Select(static fact => Group("bz__fact", Words(fact.Key, "bz__factk"), Words(fact.Value, "bz__factv"))));
        PaintTerms(ware);
    }

    void PaintUrgency(CatalogProduct product)
    {
        // The time left goes before the stock, so a ware with both shows only the time here; its
        // stock still appears among the facts. The product's own urgency text is added above the
        // line, never shown alone: "Hurry" with 3 in stock gives "Hurry" and then "Only 3 left".
        var line = Counts(product) ? Left(product.endsAt, longForm: true) : product.stockLeft > 0 ? $"Only {product.stockLeft} left" : null;
        Piece("bz_sheet_ends").Classes.Set("bz__sheetends--on", line is not null);
        if (line is not null) SetPlain("bz_sheet_ends", string.IsNullOrEmpty(product.urgency) ? line : $"{product.urgency}\n{line}");
    }

    static Element? ContentRow(CatalogContent? content)
    {
        // A content without a name gets no row.
        if (content is not { name.Length: > 0 }) return null;
        var item = Src.Item(content.sku);
        // A quantity of 0 or less is shown as x1.
        var row = Group("bz__in", Well(item, 1, "bz__inwell"), Words(content.name, "bz__inn"), Words($"x{N(Math.Max(1, content.qty))}", "bz__inq"));
        return WithItemCard(row, item);
    }

    static IEnumerable<(string Key, string Value)> FactsOf(Ware ware)
    {
        var product = ware.src;
        yield return ("PAY", ware.dovoz > 0 ? "Dovoz, straight to your bag"
            : QelShopCheckout.Practice ? "Make-believe" : "In game: PayPal, card, GCash or Maya");
        yield return ("ARRIVES", ware.dovoz > 0 ? "In your bag" : "In your in-game mail");
        yield return ("CATEGORY", Kind(ware));
        // The cast makes the subtraction run in long, so it can't overflow an int. From 500 down
        // to 400 the saving is 100.
        if (IsOnSale(product)) yield return ("YOU SAVE", $"{Php((long)product.oldPhp - product.php)}  ({Pct(product)}% off)");
        if (product.stockLeft > 0) yield return ("STOCK", $"{product.stockLeft} left");
        if (ware.Qty > 1) yield return ("AMOUNT", $"x{N(ware.Qty)}");
        if (product.badge2 is { Length: > 0 } note) yield return ("NOTE", note);
    }

    void PaintTerms(Ware ware)
    {
        Set("bz_sheet_price", PriceOf(ware));
        Set("bz_sheet_old", OldPriceOf(ware.src));
        Show("bz_sheet_old_line", IsOnSale(ware.src));

        // The web shop's gate and its terms have nothing to do with what costs Dovoz.
        var (isSold, note) = ware.dovoz > 0 ? (true, "") : CanWeb(ware, out var why) ? (true, PayTerms) : (false, why);
        // This changes only the look of the button. A press still reaches AskBuy, and the note
        // gives the reason that CanWeb returned.
        Piece("bz_sheet_go").Classes.Set("bz__b--off", !isSold);
        Set("bz_sheet_note", note);
    }
}
