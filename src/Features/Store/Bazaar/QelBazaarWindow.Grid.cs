using static Qel.KitElements;

namespace Qel;

// A shelf of cards, and which of them is selected.
public sealed partial class QelBazaarWindow
{
    /// <summary>The cards and tiles on the page, by the id of their product.</summary>
    readonly Dictionary<int, Element> cardOf = [];
    /// <summary>Their wares, in the order of the page.</summary>
    readonly List<Ware> shown = [];

    void PaintGrid()
    {
        var sections = OnShelf(tab).GroupBy(Kind).ToArray();
        if (sections.Length == 0) SayEmpty(WhyShelfIsEmpty);
        foreach (var section in sections)
        {
            if (sections.Length > 1) gridHost.Add(CaptionRow(section.Key, section.Count()).With("bz__caprow--first", section == sections[0]));
            foreach (var ware in section) gridHost.Add(WareCard(ware));
        }
    }

    string WhyShelfIsEmpty =>
        tab < SDovoz ? "Nothing on this shelf yet."
        : QelDovozShop.Heard ? "Nothing on this shelf yet. More arrives soon."
        : "Opening the Dovoz shop...";

    Element WareCard(Ware ware) => Selectable(ware, Group("bz__card k-card",
        Well(ware, ""),
        Badge(Words("", "bz__badge bz__badge--card"), BadgeOf(ware.src)),
        HasLook(ware) ? LookPill(ware) : null,
        Words(ware.src.name, "bz__name"),
        Scarcity(ware.src),
        Group("bzz__cfoot",
            Group("bz__prices", Discount(ware.src), Words(PriceOf(ware), "bz__price")),
            Spacer(),
            Verb("BUY", "rw-cta rw-sm bzz__buy", () => AskBuy(ware)))));

    Label? Scarcity(CatalogProduct product) =>
        Counts(product) ? CountDown(Words("", "bz__ends rw-keep"), product.endsAt)
        : product.stockLeft > 0 ? Words($"{product.stockLeft} LEFT", "bz__ends")
        : null;

    static Element? Discount(CatalogProduct product) => !IsOnSale(product) ? null : Group("bz__was",
        Group("bz__cardold", Words(OldPriceOf(product), "bz__old"), Group("bz__oldline")),
        Pct(product) is > 0 and var off ? Words($"-{off}%", "bz__pct") : null);

    Element Selectable(Ware ware, Element card)
    {
        card.Name = ware.src.name ?? "";
        cardOf[ware.src.id] = card;
        shown.Add(ware);
        return card.With("bz__card--on", ware.src.id == sel).OnClick(Ticking(() => Select(ware)));
    }

    /// <summary>Selecting the selected ware lets go of it.</summary>
    void Select(Ware? ware)
    {
        if (ware is not null) Mark(ware.src.id == sel ? NoSelection : ware.src.id);
    }

    void Deselect() => Mark(NoSelection);

    void Mark(int product)
    {
        sel = product;
        tabTouched = true;
        foreach (var (id, card) in cardOf) card.Classes.Set("bz__card--on", id == sel);
        PaintSheet();
    }

    /// <summary>Dovoz wares and made-up passes both bear the negated id of their item, so the tab tells which is meant.</summary>
    public Ware? Selected() =>
        sel == NoSelection ? null
        : tab >= SDovoz ? OnShelf(tab).Find(ware => ware.src.id == sel)
        : wares.Find(ware => ware.src.id == sel) ?? PassWare(-sel);
}
