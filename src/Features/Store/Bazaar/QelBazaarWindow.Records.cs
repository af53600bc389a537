using Selvane;

namespace Qel;

// The web shop's catalogue as its file has it, and what the store makes of it.
public sealed partial class QelBazaarWindow
{
    public const string CatalogResource = "QelBazaarCatalog";

    public sealed class CatalogDoc
    {
        public string? generated, source, currency;
        public string[]? shelves;
        public CatalogProduct?[]? products;
    }

    public sealed class CatalogProduct
    {
        /// <summary>Products that the store makes up itself have the negated id of their item.</summary>
        public int id;
        public string? name;
        /// <summary>The item that is delivered.</summary>
        public int sku;
        /// <summary>It is on sale while the price is below the old one.</summary>
        public int php, oldPhp;
        public string? shelf;
        public string?[]? cats;
        public bool featured;
        public string? badge, badge2;
        public bool limited;
        /// <summary>In seconds since 1970; 0 for never.</summary>
        public long endsAt;
        public string? urgency;
        public int stockLeft;
        public CatalogContent?[]? contents;
        public string? url, blurb;
        public int order;
    }

    /// <summary>One thing in a product. Without a sku it has neither icon nor card.</summary>
    public sealed class CatalogContent
    {
        public string? name;
        public int qty, sku;
    }

    /// <summary>One entry on the shelves.</summary>
    public sealed class Ware
    {
        public required CatalogProduct src;
        public SelvaneInventoryItem? item;
        public Picture? icon;
        /// <summary>Its category, in capitals.</summary>
        public string kind = "";
        /// <summary>Its price when it is 1 or more; else the ware is sold by the web shop.</summary>
        public long dovoz;

        public int Qty => src.contents is [{ } only] ? Math.Max(1, only.qty) : 1;
    }

    /// <summary>What the stage shows for an item: "mount", "pet", "weapon", "wings" and so on, and the path of the model.</summary>
    public sealed record Look(string kind, string path);
}
