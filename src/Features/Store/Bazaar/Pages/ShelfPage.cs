/*
 * Paints a store page: the chips that narrow or change it, then its cards in sections. A home chip
 * stores its group in WareShelves and turns to the same page again, while a Dovoz chip turns to a
 * tab of its own. PaintGrid builds the cards and notes each countdown label in clocks, and
 * TickClocks rewrites those labels between paintings. The clocks therefore belong to the grid that
 * was painted last.
 */
using static Qel.KitElements;
using static Qel.StarterOffers;
using static Qel.WareTexts;
using static Qel.WareWells;
using CatalogProduct = Qel.QelBazaarWindow.CatalogProduct;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>A shelf of cards, below the chips that narrow it to one group.</summary>
/// <param name="turn">To another tab, or to the top of this one.</param>
sealed class ShelfPage(WareShelves shelves, WareCards cards, Action<int> turn, Action<StoreWare> buy, Action<StoreWare> look)
{
    /// <summary>The chip that leads to the page of the skin pass.</summary>
    public const string SkinChip = "SKIN PASS";

    /// <summary>The countdowns on the page, each with its end.</summary>
    readonly Dictionary<Label, long> clocks = [];

    /// <summary>
    /// The Dovoz tabs follow one another from SDovoz in the order of QelDovozShop.Categories, so
    /// the category at place 2 has the tab SDovoz + 2.
    /// </summary>
    static int DovozTab(int category) => QelBazaarWindow.SDovoz + category;

    public void PaintHomeChips(Element host, int page)
    {
        var groups = WareGroups.GroupsOf(page);
        // With fewer than two groups there is nothing to narrow.
        if (groups.Length < 2) return;
        // The pass's own chip goes when its season ends, and would leave the tab narrowed to nothing.
        if (shelves.ChipOf(page) == SkinChip && SkinPack is null) shelves.Narrow(page, "");
        // Counted before narrowing, so the numbers on the chips stay the same whichever is chosen.
        // ALL also counts wares whose group is not among the page's, so it can be more than the
        // other chips together.
        var all = shelves.SortAndNarrow(page, shelves.OnHomeShelf(page), narrow: false);
        var counts = all.CountBy(WareGroups.GroupOfWare).Where(count => groups.Contains(count.Key));
        host.Add(Group("bzh__chips",
        [
            GroupChip("ALL", QelNum.N(all.Count), ""),
            page == QelBazaarWindow.SWardrobe && SkinPack is not null ? GroupChip(SkinChip, "NEW", SkinChip).With("bzk__chip") : null,
            .. counts.Select(count => GroupChip(count.Key, QelNum.N(count.Value), count.Key)),
        ]));

        Button GroupChip(string title, string sub, string group) => BazaarRail.Chip(title, sub, shelves.ChipOf(page) == group, () =>
        {
            shelves.Narrow(page, group);
            turn(page);
        });
    }

    public void PaintDovozChips(Element host, int page) => host.Add(Group("bzh__chips", QelDovozShop.Categories.Select((category, place) =>
    {
        var its = DovozTab(place);
        return BazaarRail.Chip(category, QelNum.N(shelves.OnShelf(its).Count), its == page, () => turn(its));
    })));

    /// <summary>Returns why there is nothing on it, if so.</summary>
    public string? PaintGrid(Element host, int page)
    {
        // Must come before the cards are made, as they fill it. Labels of the grid before would
        // otherwise be kept and go on being rewritten.
        clocks.Clear();
        // GroupBy keeps the order in which the kinds first appear, so the order of the shelf
        // decides that of the sections. A single kind gets no caption.
        var sections = shelves.OnShelf(page).GroupBy(WareGroups.Kind).ToArray();
        foreach (var section in sections)
        {
            if (sections.Length > 1) host.Add(CaptionRow(section.Key, section.Count()).With("bz__caprow--first", section == sections[0]));
            foreach (var ware in section) host.Add(WareCard(ware));
        }
        // On a Dovoz tab, Heard tells a shelf that is empty from one whose wares have not come
        // yet.
        return sections.Length > 0 ? null
            : page < QelBazaarWindow.SDovoz ? "Nothing on this shelf yet."
            : QelDovozShop.Heard ? "Nothing on this shelf yet. More arrives soon."
            : "Opening the Dovoz shop...";
    }

    public void TickClocks()
    {
        foreach (var (label, endsAt) in clocks) label.Text = Left(endsAt, longForm: false);
    }

    Element WareCard(StoreWare ware) => cards.Selectable(ware, Group("bz__card k-card",
        Well(ware, ""),
        Badge(Words("", "bz__badge bz__badge--card"), BadgeOf(ware.src)),
        WareLooks.HasLook(ware) ? Verb("3D", "bzv__pill", Ticking(() => look(ware))) : null,
        Words(ware.src.name, "bz__name"),
        Scarcity(ware.src),
        Group("bzz__cfoot",
            Group("bz__prices", Discount(ware.src), Words(PriceOf(ware), "bz__price")),
            Spacer(),
            Verb("BUY", "rw-cta rw-sm bzz__buy", () => buy(ware)))));

    /// <summary>
    /// One line at most, and time goes before stock: a product that counts down with 3 left shows
    /// only the countdown.
    /// </summary>
    Label? Scarcity(CatalogProduct product) =>
        WareCatalogue.Counts(product) ? CountDown(Words("", "bz__ends rw-keep"), product.endsAt)
        : product.stockLeft > 0 ? Words($"{product.stockLeft} LEFT", "bz__ends")
        : null;

    Label CountDown(Label label, long endsAt)
    {
        // Noted for the ticks to come and filled at once, so the card is not blank until the first
        // of them.
        clocks[label] = endsAt;
        label.Text = Left(endsAt, longForm: false);
        return label;
    }

    /// <summary>
    /// The old price shows for every product on sale, but the percentage is left out when it comes
    /// to 0 or less.
    /// </summary>
    static Element? Discount(CatalogProduct product) => !IsOnSale(product) ? null : Group("bz__was",
        Group("bz__cardold", Words(OldPriceOf(product), "bz__old"), Group("bz__oldline")),
        Pct(product) is > 0 and var off ? Words($"-{off}%", "bz__pct") : null);
}
