using static Qel.KitElements;
using static Qel.QelBazaarWindow;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>All that the store has, by its tabs. The catalogue and the chosen groups outlive a closing.</summary>
sealed class WareShelves
{
    /// <summary>The group that each home tab is narrowed to.</summary>
    readonly Dictionary<int, string> homeChip = [];

    List<StoreWare> wares = [], dovozWares = [];
    bool catalogParsed;

    public List<StoreWare> Featured { get; private set; } = [];

    /// <summary>Once for the window's life: an offer that runs out later only says so, and the web shop's price is what counts.</summary>
    public void LoadCatalog(string? catalogJson)
    {
        if (catalogParsed) return;
        catalogParsed = true;
        var json = Either(catalogJson, Resources.Load<string>(CatalogResource));
        wares = [.. WareCatalogue.ReadProducts(json, NowSec()).Select(static product => WareCatalogue.WareOf(product))];
        Featured =
        [
            .. wares.Where(static ware => ware.src.featured),
            .. wares.Where(static ware => ware.src is { featured: false, badge.Length: > 0 }),
        ];
    }

    public void BuildDovoz() => dovozWares =
        QelDovozShop.Enabled ? [.. QelDovozShop.Shelf.Where(static line => line is { item: > 0, cost: > 0 }).Select(DovozWare)] : [];

    static StoreWare DovozWare(QelDovozShop.Line line)
    {
        var product = WareCatalogue.ProductFor(line.item, WareWells.NameOf(line.item), blurb: null);
        product.shelf = "DOVOZ";
        product.cats = [line.cat];
        return WareCatalogue.WareOf(product, line.cost);
    }

    /// <summary>The catalogue's ware that is this item.</summary>
    public StoreWare? Selling(int item) => wares.Find(ware => ware.src.sku == item);

    /// <summary>The catalogue's ware that has this item in it.</summary>
    public StoreWare? Holding(int item) => wares.Find(ware => ware.src.contents?.Any(content => content?.sku == item) is true);

    /// <summary>Dovoz wares and made-up passes both bear the negated id of their item, so the tab tells which is meant.</summary>
    public StoreWare? Find(int page, int product) =>
        page >= SDovoz
            ? OnShelf(page).Find(ware => ware.src.id == product)
            : wares.Find(ware => ware.src.id == product) ?? PassWare(-product);

    /// <summary>The catalogue's ware for a pass, else one that is made up; null for an item that is no pass.</summary>
    public StoreWare? PassWare(int item) => Selling(item) ?? PassWares.MakeUp(item);

    /// <summary>The price that the checkout will ask, which need not be the pack's own.</summary>
    public string PassPrice(QelStarterPacks.Pack pack) => WareTexts.Php(PassWare(pack.passItem)?.src.php ?? pack.price);

    public string ChipOf(int page) => homeChip.GetValueOrDefault(page, "");

    /// <param name="group">Empty for all.</param>
    public void Narrow(int page, string group) => homeChip[page] = group;

    public List<StoreWare> OnHomeShelf(int page)
    {
        var listed = wares.Where(ware => WareGroups.HomeTabOf(ware.src) == page);
        if (page != SEssentials || !StarterOffers.StarterShown) return [.. listed];
        return [.. new[] { CraftPassII, CraftPassI }.Select(PassWare).OfType<StoreWare>().Union(listed)];
    }

    /// <summary>The wares of a tab, in its order.</summary>
    public List<StoreWare> OnShelf(int page) => page switch
    {
        SFeat => Featured,
        >= SDovoz => dovozWares.FindAll(ware => ware.kind == Capitals(QelDovozShop.Categories.ElementAtOrDefault(page - SDovoz))),
        _ when WareGroups.IsHomeTab(page) => SortAndNarrow(page, OnHomeShelf(page), narrow: true),
        _ => wares.FindAll(ware => WareGroups.ShelfOf(ware) == page),
    };

    public List<StoreWare> SortAndNarrow(int page, List<StoreWare> list, bool narrow)
    {
        var groups = WareGroups.GroupsOf(page);
        var chosen = narrow ? ChipOf(page) : "";
        return
        [
            .. from ware in list
               let filed = WareGroups.GroupOfWare(ware)
               where chosen.Length == 0 || filed == chosen
               orderby Array.IndexOf(groups, filed) is >= 0 and var place ? place : groups.Length
               select ware,
        ];
    }
}
