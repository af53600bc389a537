using Selvane;

namespace Qel;

// What the almanac asks of the rest of the game.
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
}
