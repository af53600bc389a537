using Selvane;

namespace Qel;

public sealed partial class QelGatherWindow
{
    /// <summary>All that the window reads and asks.</summary>
    public interface ISource
    {
        /// <summary>0 when there is no player.</summary>
        long PlayerOid { get; }
        /// <summary>Below 1 when there is none.</summary>
        int CurrentNode { get; }
        IReadOnlyList<ResourceItem> Loot { get; }

        string QualityName(int quality);
        Colour QualityColour(int quality);

        void LootResource(SelvaneInventoryItem item);
    }

    static readonly SelvaneSource live = new();

    /// <summary>Feeds the window in place of the crafting service.</summary>
    public static ISource? MockSource { get; set; }

    static ISource Src => MockSource ?? live;

    protected override bool HasMockSource => MockSource is not null;

    sealed class SelvaneSource : QualitySource, ISource
    {
        static Crafting? Service => IsWorldReady ? Crafting.Instance : null;

        public long PlayerOid => QelSafeClient.PlayerOid;
        public int CurrentNode => Service?.CurrentResourceNode ?? -1;
        public IReadOnlyList<ResourceItem> Loot => Service?.ResourceLoot ?? [];

        public void LootResource(SelvaneInventoryItem item) => Service?.LootResource(item);
    }
}
