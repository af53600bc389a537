/*
 * Fills a sheet whose elements already exist with the details of one ware, finding each by its
 * name. PaintSheet is the way in: a ware is remembered in shown and painted, and null hides the
 * sheet. TickClock repaints only the urgency line of the remembered ware, so a countdown can move
 * on without the rest being rebuilt.
 */
using static Qel.KitElements;
using static Qel.WareTexts;
using static Qel.WareWells;
using CatalogContent = Qel.QelBazaarWindow.CatalogContent;
using CatalogProduct = Qel.QelBazaarWindow.CatalogProduct;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>The product sheet: all that there is to know of the selected ware before anything is paid.</summary>
sealed class ProductSheet
{
    readonly Element sheet;
    StoreWare? shown;

    public ProductSheet(Wiring wiring, Element sheet, Action deselect, Action<StoreWare?> look, Action<StoreWare?> buy)
    {
        this.sheet = sheet;
        wiring.Tap(sheet.Need("bz_sheet_x"), deselect);
        // This handler and the one for buying read the field when pressed, not when wired, so they
        // act on the ware painted last. They pass on null if there is none.
        wiring.Tap(sheet.Need("bzv_sheetgo"), () => look(shown));
        wiring.Click(sheet.Need("bz_sheet_go"), () => buy(shown));
    }

    /// <param name="ware">Null puts the sheet away.</param>
    /// <param name="refusal">Why the web shop may not be offered; null when it may, and for what costs Dovoz.</param>
    public void PaintSheet(StoreWare? ware, string? refusal)
    {
        sheet.Classes.Set("bz__sheet--on", ware is not null);
        // A reply that repaints the same ware leaves the reader where they are.
        if (shown?.src.id != ware?.src.id) sheet.Need<ScrollView>("bz_sheet_scroll").Offset = default;
        // Set only after the comparison above, which needs the ware from before. It is set for
        // null as well, which stops TickClock from painting a sheet that was put away.
        shown = ware;
        if (ware is null) return;

        Badge(sheet.Need<Label>("bz_sheet_badge"), BadgeOf(ware.src));
        ItemPlate.ShowRarity(sheet.Need("bz_sheet_well"), ware.item);
        SetBg(sheet.Need("bz_sheet_ico"), () => IconOf(ware));
        sheet.SetPlain("bz_sheet_kind", KindLine(ware));
        sheet.SetPlain("bz_sheet_name", ware.src.name ?? "");
        sheet.SetPlain("bz_sheet_blurb", BlurbOf(ware));
        sheet.Need("bzv_sheetgo").Displayed = WareLooks.HasLook(ware);
        PaintUrgency(ware.src);
        // Refilled even when there are no contents, or the rows of the ware before would stay.
        sheet.Need("bz_sheet_inside").Refill(ware.src.contents?.Select(ContentRow) ?? []);
        sheet.Need("bz_sheet_facts").Refill(
            FactsOf(ware).Select(static fact => Group("bz__fact", Words(fact.Key, "bz__factk"), Words(fact.Value, "bz__factv"))));

        sheet.Need<Label>("bz_sheet_price").Text = PriceOf(ware);
        sheet.Need<Label>("bz_sheet_old").Text = OldPriceOf(ware.src);
        sheet.Need("bz_sheet_old_line").Displayed = IsOnSale(ware.src);
        sheet.Need("bz_sheet_go").Classes.Set("bz__b--off", refusal is not null);
        // A refusal goes before all else. Without one, the note is empty for a ware that costs
        // Dovoz and gives the pay terms for the others.
        sheet.Need<Label>("bz_sheet_note").Text = refusal ?? (ware.dovoz > 0 ? "" : PayTerms);
    }

    public void TickClock()
    {
        if (shown is not null) PaintUrgency(shown.src);
    }

    void PaintUrgency(CatalogProduct product)
    {
        // A countdown goes before the stock: a product that has both, with 3 left, shows only its
        // time here, and the stock among the facts. The product's own urgency words stand above
        // the line and don't appear without one.
        var line = WareCatalogue.Counts(product) ? Left(product.endsAt, longForm: true)
            : product.stockLeft > 0 ? $"Only {product.stockLeft} left"
            : null;
        sheet.Need("bz_sheet_ends").Classes.Set("bz__sheetends--on", line is not null);
        if (line is not null) sheet.SetPlain("bz_sheet_ends", string.IsNullOrEmpty(product.urgency) ? line : $"{product.urgency}\n{line}");
    }

    static Element? ContentRow(CatalogContent? content)
    {
        if (content is not { name.Length: > 0 }) return null;
        var item = QelBazaarWindow.Src.Item(content.sku);
        // A count of 0 or less is shown as x1, since an entry that is listed stands for at least
        // one.
        var count = $"x{QelNum.N(Math.Max(1, content.qty))}";
        // Money has no sku.
        var well = content.name == "Dovoz"
            ? Plate(null, "bz__well bz__inwell", static () => CoinOf(QelStarterPacks.CURRENCY_DOVOZ), null)
            : Well(item, 1, "bz__inwell");
        return WithItemCard(Group("bz__in", well, Words(content.name, "bz__inn"), Words(count, "bz__inq")), item);
    }

    /// <summary>
    /// The first three facts are there for every ware. The others come only when they have
    /// something to tell, so a stock of 0 or an amount of 1 gives no row.
    /// </summary>
    static IEnumerable<(string Key, string Value)> FactsOf(StoreWare ware)
    {
        var product = ware.src;
        yield return ("PAY", ware.dovoz > 0 ? "Dovoz, straight to your bag"
            : QelShopCheckout.Practice ? "Make-believe" : "In game: PayPal, card, GCash or Maya");
        yield return ("ARRIVES", ware.dovoz > 0 ? "In your bag" : "In your in-game mail");
        yield return ("CATEGORY", WareGroups.Kind(ware));
        // Widened before the subtraction, so the difference is worked out as a long: 500 before
        // and 350 now gives 150 saved.
        if (IsOnSale(product)) yield return ("YOU SAVE", $"{Php((long)product.oldPhp - product.php)}  ({Pct(product)}% off)");
        if (product.stockLeft > 0) yield return ("STOCK", $"{product.stockLeft} left");
        if (ware.Qty > 1) yield return ("AMOUNT", $"x{QelNum.N(ware.Qty)}");
        if (product.badge2 is { Length: > 0 } note) yield return ("NOTE", note);
    }
}
