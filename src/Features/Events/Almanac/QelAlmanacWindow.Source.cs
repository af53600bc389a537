using Selvane;

namespace Qel;

// What the almanac asks of the rest of the game.
public sealed partial class QelAlmanacWindow
{
    public interface ISource
    {
        bool WorldReady { get; }
        IReadOnlyList<GlobalEvent> Events { get; }
        /// <summary>Of a global event.</summary>
        Picture? Icon(int id);
        Picture? CurrencyIcon(int id);
        Picture? ItemIcon(int id);
        /// <summary>Null for what the definitions do not know, or not yet.</summary>
        ItemPrefabData? Item(int id);
        /// <summary>How many are in the bags.</summary>
        int Have(int item);
    }

    sealed class SelvaneSource : ISource
    {
        public bool WorldReady => IsWorldReady;
        public IReadOnlyList<GlobalEvent> Events => SelvaneGlobalEvents.Instance?.List ?? [];
        public Picture? Icon(int id) => SelvanePrefabManager.Instance?.GetGlobalEventIconByID(id);
        public Picture? CurrencyIcon(int id) => SelvanePrefabManager.Instance?.GetCurrencyIconByID(id);
        public Picture? ItemIcon(int id) => SelvanePrefabManager.Instance?.GetItemIconByID(id);
        public ItemPrefabData? Item(int id) => SelvanePrefabManager.Instance?.GetItemTemplateByID(id);
        public int Have(int item) => Inventory.Instance?.GetCountOfItem(item) ?? 0;
    }

    static readonly SelvaneSource live = new();

    /// <summary>Takes the game's place.</summary>
    public static ISource? MockSource { get; set; }

    internal static ISource Src => MockSource ?? live;
}
