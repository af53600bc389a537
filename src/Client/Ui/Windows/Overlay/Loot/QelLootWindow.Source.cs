/*
 * Defines what can be read and asked about a corpse's loot, with a live version over the inventory
 * and a mock that may replace it. Src is worked out at each use, so setting or clearing MockSource
 * takes effect on the next read. Until the world is ready the live version returns empty lists and
 * names, and its requests send nothing.
 */
using Selvane;

namespace Qel;

public sealed partial class QelLootWindow
{
    /// <summary>All that the window reads and asks.</summary>
    public interface ISource
    {
        IReadOnlyList<SelvaneInventoryItem> Items { get; }
        IReadOnlyList<(int Id, int Amount)> Currencies { get; }

        string CurrencyName(int id);
        Picture? CurrencyIcon(int id);
        string QualityName(int quality);
        Colour QualityColour(int quality);

        void LootItem(SelvaneInventoryItem item);
        void LootCurrency(int id);
        void LootAll();
        /// <summary>Forgets the lists, so that an icon that comes late opens nothing.</summary>
        void Clear();
    }

    static readonly SelvaneSource live = new();

    /// <summary>Feeds the window in place of the inventory.</summary>
    public static ISource? MockSource { get; set; }

    static ISource Src => MockSource ?? live;

    protected override bool HasMockSource => MockSource is not null;

    sealed class SelvaneSource : QualitySource, ISource
    {
        static Inventory? Bags => IsWorldReady ? Inventory.Instance : null;

        /// <summary>
        /// Sorted by the dictionary's key, so the order does not hang on how entries were added,
        /// and copied, so a later Clear leaves a list already handed out intact.
        /// </summary>
        public IReadOnlyList<SelvaneInventoryItem> Items => [.. Bags?.loot.OrderBy(static drop => drop.Key).Select(static drop => drop.Value) ?? []];
        public IReadOnlyList<(int Id, int Amount)> Currencies => [.. Bags?.lootCurr.Select(static money => (money.Key, money.Value)) ?? []];

        public string CurrencyName(int id) => Bags?.GetCurrency(id)?.name ?? "";
        public Picture? CurrencyIcon(int id) => Bags?.GetCurrency(id)?.Icon;

        public void LootItem(SelvaneInventoryItem item) => Command($"/lootItem {item.itemId}");
        public void LootCurrency(int id) => Command($"/lootItem {id}");
        public void LootAll() => Command("/lootAll");

        public void Clear()
        {
            Bags?.loot.Clear();
            Bags?.lootCurr.Clear();
        }

        static void Command(string line)
        {
            // Requests are text commands aimed at the loot target; without a target nothing is
            // sent.
            if (Bags?.lootTarget is { } target) NetworkAPI.SendTargetedCommand(target.data, line);
        }
    }
}
