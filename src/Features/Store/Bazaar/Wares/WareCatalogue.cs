using System.Text.Json;
using static Qel.KitElements;
using CatalogDoc = Qel.QelBazaarWindow.CatalogDoc;
using CatalogProduct = Qel.QelBazaarWindow.CatalogProduct;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>Reads the catalogue's text into the products that are on offer, and makes wares of them.</summary>
static class WareCatalogue
{
    /// <summary>
    /// The products that are on offer at a time. Of two with one id the first stays: the id is what a player selects and buys.
    /// </summary>
    public static List<CatalogProduct> ReadProducts(string json, long now)
    {
        if (json.Length == 0)
        {
            Log.Warning("[Qel Bazaar] no catalogue: neither catalogJson nor Resources/QelBazaarCatalog.json");
            return [];
        }
        try
        {
            var products = (Json.Read<CatalogDoc>(json)?.products ?? []).OfType<CatalogProduct>().ToList();
            foreach (var sale in products.Where(product => HasEnded(product) && product.php < product.oldPhp)) EndSale(sale);
            return [.. products.Where(IsOffered).DistinctBy(static product => product.id)];
        }
        catch (JsonException failure)
        {
            Log.Warning("[Qel Bazaar] the catalogue did not parse", failure);
            return [];
        }

        bool IsOffered(CatalogProduct product) => product is { sku: > 0, name.Length: > 0 } && !HasEnded(product);
        bool HasEnded(CatalogProduct product) => Counts(product) && now >= product.endsAt;
    }

    /// <summary>Whether it has a countdown.</summary>
    public static bool Counts(CatalogProduct product) => product is { limited: true, endsAt: > 0 };

    static void EndSale(CatalogProduct product)
    {
        product.limited = false;
        product.php = product.oldPhp;
        product.oldPhp = 0;
        product.urgency = "";
        if (Capitals(product.badge) == "SALE") product.badge = "";
    }

    public static StoreWare WareOf(CatalogProduct product, long dovoz = 0) => new()
    {
        src = product,
        dovoz = dovoz,
        item = QelBazaarWindow.Src.Item(product.sku),
        kind = Capitals(Either(product.cats?.FirstOrDefault(), product.shelf)),
    };

    /// <summary>The product that the store makes up for an item which the catalogue does not list.</summary>
    public static CatalogProduct ProductFor(int item, string name, string? blurb) =>
        new() { id = -item, sku = item, name = name, blurb = blurb };
}
