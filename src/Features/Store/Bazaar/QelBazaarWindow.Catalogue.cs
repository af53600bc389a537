using System.Globalization;
using System.Text.Json;
using Selvane;
using static Qel.KitElements;

namespace Qel;

// From the catalogue's text to wares, and the table of what they look like.
public sealed partial class QelBazaarWindow
{
    const string LooksResource = "QelShopLooks";

    static Dictionary<int, Look>? looks;

    /// <summary>Takes the place of the built-in catalogue when it is set before the first opening.</summary>
    public string? catalogJson;

    List<Ware> wares = [], featured = [];
    bool catalogParsed;

    /// <summary>The server's time where it is known, since a device's clock can be set to anything.</summary>
    public static long NowSec() => QelServerClock.NowOrDeviceMs / 1000;

    /// <summary>Once for the window's life: an offer that runs out later only says so, and the web shop's price is what counts.</summary>
    void LoadCatalog()
    {
        if (catalogParsed) return;
        catalogParsed = true;
        wares = [.. ReadProducts(Either(catalogJson, Resources.Load<string>(CatalogResource)), NowSec()).Select(product => WareOf(product))];
        featured = [.. wares.Where(ware => ware.src.featured), .. wares.Where(ware => ware.src is { featured: false, badge.Length: > 0 })];
    }

    /// <summary>The products that are on offer at a time. Of two with one id the first stays: the id is what a player selects and buys.</summary>
    internal static List<CatalogProduct> ReadProducts(string json, long now)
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
            return [.. products.Where(product => product is { sku: > 0, name.Length: > 0 } && !HasEnded(product)).DistinctBy(product => product.id)];
        }
        catch (JsonException failure)
        {
            Log.Warning("[Qel Bazaar] the catalogue did not parse", failure);
            return [];
        }

        bool HasEnded(CatalogProduct product) => Counts(product) && now >= product.endsAt;
    }

    /// <summary>Whether it has a countdown.</summary>
    static bool Counts(CatalogProduct product) => product is { limited: true, endsAt: > 0 };

    static void EndSale(CatalogProduct product)
    {
        product.limited = false;
        product.php = product.oldPhp;
        product.oldPhp = 0;
        product.urgency = "";
        if (Capitals(product.badge) == "SALE") product.badge = "";
    }

    static Ware WareOf(CatalogProduct product, long dovoz = 0) => new()
    {
        src = product, dovoz = dovoz, item = Src.Item(product.sku), kind = Capitals(Either(product.cats?.FirstOrDefault(), product.shelf)),
    };

    /// <summary>The product that the store makes up for an item which the catalogue does not list.</summary>
    static CatalogProduct ProductFor(int item, string name, string? blurb) => new() { id = -item, sku = item, name = name, blurb = blurb };

    /// <summary>Null while the icon has not arrived; it is then asked for again the next time.</summary>
    static Picture? IconOf(Ware ware) => ware.icon ??= IconOf(ware.item ??= Src.Item(ware.src.sku));

    static Picture? IconOf(SelvaneInventoryItem? item) => item is null ? null : LateIcon.Usable(Src.ItemIcon(item));

    static string NameOf(int item) => Src.Item(item)?.name ?? $"#{item}";

    public static Look? LookOf(int sku) => sku < 1 ? null : (looks ??= ReadLooks(Resources.Load<string>(LooksResource) ?? "")).GetValueOrDefault(sku);

    static bool HasLook(Ware ware) => ware.dovoz < 1 && LookOf(ware.src.sku) is not null;

    internal static Dictionary<int, Look> ReadLooks(string text)
    {
        var table = new Dictionary<int, Look>();
        // Comments and empty lines do not begin with a number.
        foreach (var line in text.Split('\n'))
        {
            if (line.Split('|', StringSplitOptions.TrimEntries) is [var first, var kind, { Length: > 0 } path, ..]
                && int.TryParse(first, CultureInfo.InvariantCulture, out var sku)) table[sku] = new(kind, path);
        }
        return table;
    }
}
