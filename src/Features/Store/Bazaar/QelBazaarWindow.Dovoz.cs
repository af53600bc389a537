/*
 * Turns the lines of the Dovoz shop into wares, and paints their rail entry, category chips and
 * purse. Tabs from SDovoz on stand for its categories, in their order. A changed shelf rebuilds
 * the wares before the page is repainted.
 */
using static Qel.KitElements;

namespace Qel;

// The purse, and the shelves of what it can buy.
public sealed partial class QelBazaarWindow
{
    List<Ware> dovozWares = [];
    /// <summary>The category that the rail leads back to.</summary>
    int dovozShelf;

    void ListenToDovozShop(Wiring wiring)
    {
        QelDovozShop.ShelfChanged += OnDovozShelf;
        // The event is static and would otherwise keep calling a window that has ended.
        wiring.AtEnd(() => QelDovozShop.ShelfChanged -= OnDovozShelf);
    }

    void OnDovozShelf()
    {
        if (!IsOpen) return;
        BuildDovoz();
        // Only a player who has not chosen anything yet is taken to the featured page.
        if (!tabTouched) (tab, sel) = (SFeat, NoSelection);
        PaintSoon();
    }

    /// <summary>
    /// A line without a cost is dropped, since a ware with dovoz 0 would be sold through the web
    /// shop.
    /// </summary>
    void BuildDovoz() => dovozWares =
        QelDovozShop.Enabled ? [.. QelDovozShop.Shelf.Where(static line => line is { item: > 0, cost: > 0 }).Select(DovozWare)] : [];

    static Ware DovozWare(QelDovozShop.Line line)
    {
        var product = ProductFor(line.item, NameOf(line.item), blurb: null);
        product.shelf = "DOVOZ";
        product.cats = [line.cat];
        return WareOf(product, line.cost);
    }

    static IEnumerable<int> DovozTabs => Enumerable.Range(SDovoz, QelDovozShop.Categories.Length);

    RailEntry DovozEntry()
    {
        var total = QelDovozShop.Heard ? N(DovozTabs.Sum(page => OnShelf(page).Count)) : "...";
        return new("DOVOZ SHOP", total, tab >= SDovoz, () => GoTo(SDovoz + dovozShelf));
    }

    void PaintDovozChips()
    {
        // DovozEntry leads back here. With three categories, a tab five past SDovoz gives 2.
        dovozShelf = Math.Min(tab - SDovoz, QelDovozShop.Categories.Length - 1);
        gridHost.Add(Group("bzh__chips",
            DovozTabs.Select(page => Chip(QelDovozShop.Categories[page - SDovoz], N(OnShelf(page).Count), page == tab, () => GoTo(page)))));
    }

    void PaintPurse()
    {
        Set("bz_purse_v", N(Src.Currency(DovozId)));
        SetBg(Piece("bz_purse_ico"), static () => LateIcon.Usable(Src.CurrencyIcon(DovozId)));
    }
}
