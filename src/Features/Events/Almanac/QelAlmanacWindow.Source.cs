using Selvane;
using static Qel.QelEventFeed;

namespace Qel;

// What the almanac asks of the rest of the game, and what it answers to others about an event.
public sealed partial class QelAlmanacWindow
{
    internal sealed class SelvaneSource
    {
        public bool WorldReady => IsWorldReady;
        public IReadOnlyList<GlobalEvent> Events => SelvaneGlobalEvents.Instance?.List ?? [];
        /// <summary>Of a global event.</summary>
        public Picture? Icon(int id) => SelvanePrefabManager.Instance?.GetGlobalEventIconByID(id);
        public Picture? CurrencyIcon(int id) => SelvanePrefabManager.Instance?.GetCurrencyIconByID(id);
        public Picture? ItemIcon(int id) => SelvanePrefabManager.Instance?.GetItemIconByID(id);
        /// <summary>Null for what the definitions do not know, or not yet.</summary>
        public ItemPrefabData? Item(int id) => SelvanePrefabManager.Instance?.GetItemTemplateByID(id);
        /// <summary>How many are in the bags.</summary>
        public int Have(int item) => Inventory.Instance?.GetCountOfItem(item) ?? 0;
    }

    internal static readonly SelvaneSource Src = new();

    public static string DoorKind(Ev one) => EventDoors.DoorKind(one);
    public static string DoorArg(Ev one) => EventDoors.DoorArg(one);
    public static string DoorLabel(Ev one) => EventDoors.DoorLabel(one);
    public static bool DoorUsable(Ev one) => EventDoors.DoorUsable(one);
    public static bool UrlAllowed(string url) => EventDoors.UrlAllowed(url);
    public static bool IsPass(Ev one) => EventDoors.IsPass(one);
    public static string GiftCode(Ev one) => EventDoors.GiftCode(one);

    public static string Short(long n) => AlmanacTexts.Short(n);
    public static string SpanMin(int minutes) => AlmanacTexts.SpanMin(minutes);
    public static (string Chip, string Count) FeedStatus(Ev one) => AlmanacTexts.FeedStatus(one);
    public static string FeedLine(Ev one) => AlmanacTexts.FeedLine(one);
    public static string HourLine(Ev one) => AlmanacTexts.HourLine(one);
    public static (string Chip, string Count) Status(QelAlmanac.Entry entry) => AlmanacTexts.Status(entry);

    public static int ShopPrice(int sku) => ShopPage.ShopPrice(sku);
}
