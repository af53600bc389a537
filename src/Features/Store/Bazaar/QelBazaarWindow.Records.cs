using Selvane;
using static Qel.KitElements;

namespace Qel;

// What the rest of the game knows the store by: the catalogue's records, its one road to the game, and what it says of its wares.
public sealed partial class QelBazaarWindow
{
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
        /// <summary>Its price now and before. It is on sale while the first is below the second.</summary>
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
        /// <summary>Its price in Dovoz when that is 1 or more; else the ware is sold by the web shop.</summary>
        public long dovoz;

        public int Qty => src.contents is [{ } only] ? Math.Max(1, only.qty) : 1;
    }

    /// <summary>An item's look on the stage: "mount", "pet", "weapon", "wings" and so on, and the path of the model.</summary>
    public sealed record Look(string kind, string path);

    public interface ISource
    {
        bool WorldReady { get; }
        string PlayerName { get; }
        /// <summary>-1 while it is not known.</summary>
        int Level { get; }
        long Currency(int id);
        Picture? CurrencyIcon(int id);
        SelvaneInventoryItem? Item(int templateId);
        Picture? ItemIcon(SelvaneInventoryItem? item);
        IReadOnlyList<MailEntry>? Mails { get; }
        void OpenUrl(string url);
    }

    public class SelvaneSource : ISource
    {
        public virtual bool WorldReady => GameWindow.IsWorldReady;
        public virtual string PlayerName => QelSafeClient.Player?.Name ?? "";
        public virtual int Level => QelSafeClient.Stat(QelSafeClient.Player, "level") is >= 1 and var level ? level : -1;
        public virtual IReadOnlyList<MailEntry>? Mails => Mailing.Instance?.MailList;

        public virtual long Currency(int id) => Inventory.Instance?.GetCurrency(id)?.current ?? 0;
        public virtual Picture? CurrencyIcon(int id) => Inventory.Instance?.GetCurrency(id)?.Icon;
        public virtual SelvaneInventoryItem? Item(int templateId) =>
            templateId > 0 ? SelvanePrefabManager.Instance?.LoadItem(templateId) : null;
        public virtual Picture? ItemIcon(SelvaneInventoryItem? item) => item?.Icon;
        public virtual void OpenUrl(string url) => Browser.Open(url);
    }

    static readonly SelvaneSource live = new();

    public static ISource? MockSource { get; set; }

    internal static ISource Src => MockSource ?? live;

    public const string CatalogResource = "QelBazaarCatalog";
    public const int EventPassSku = 508720;
    public const int CraftPassI = QelStarterPacks.CraftPassI, CraftPassII = QelStarterPacks.CraftPassII, SkinPassItem = 508877;

    const int PackWithGear = 3;

    /// <summary>Takes the place of the built-in catalogue when it is set before the first opening.</summary>
    public string? catalogJson;

    /// <summary>Gifts and rewards to claim, weapons to choose, and passes to use.</summary>
    public static int StarterWaiting => StarterOffers.StarterWaiting;
    public static bool StarterShown => StarterOffers.StarterShown;

    /// <summary>The server's time where it is known, since a device's clock can be set to anything.</summary>
    public static long NowSec() => QelServerClock.NowOrDeviceMs / 1000;

    public static Look? LookOf(int sku) => WareLooks.LookOf(sku);
    public static string? GroupOf(CatalogProduct product) => WareGroups.GroupOf(product);
    public static int TabOfGroup(string? group) => WareGroups.TabOfGroup(group);
    public static int HomeTabOf(CatalogProduct product) => WareGroups.HomeTabOf(product);
    public static bool IsPassSku(int item) => PassWares.IsPassSku(item);
    public static string SeasonWord(QelStarterPacks.Pack pack) => StarterOffers.SeasonWord(pack);
    public static string Php(long amount) => WareTexts.Php(amount);
    public static string DovozPrice(long amount) => WareTexts.DovozPrice(amount);
    public static int Pct(CatalogProduct product) => WareTexts.Pct(product);
    public static string Inside(CatalogProduct product, int max) => WareTexts.Inside(product, max);
    public static string BadgeClass(string? word) => WareTexts.BadgeClass(word);
    public static string Left(long endsAt, bool longForm) => WareTexts.Left(endsAt, longForm);

    /// <summary>The wares of a tab, in its order.</summary>
    public List<Ware> OnShelf(int page) => shelves.OnShelf(page);

    public Ware? HeroWare() => hero.HeroWare();

    internal Ware? PassWare(int item) => shelves.PassWare(item);

    public void DebugHome(int page) => GoTo(page);

    public void DebugShelf(string name) =>
        GoTo(Capitals(name).Trim() is var title && title == "MY PURCHASES" ? SOrders : Math.Max(SFeat, WareGroups.Shelves.IndexOf(title)));

    public void DebugBuy(int place) => AskBuy(cards.Shown.ElementAtOrDefault(place));

    public void DebugLook(int sku) => look.OpenLook(shelves.Selling(sku));

    public void DebugStarter(int level, bool picker)
    {
        QelStarterPacks.Mock(level, active1: true, held3: 1);
        this.picker.ClosePicker();
        GoTo(SStarter);
        if (picker) this.picker.OpenPicker(PackWithGear);
    }
}
