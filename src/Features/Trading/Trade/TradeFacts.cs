using Selvane;

namespace Qel;

/// <summary>Kind and worth of an item on the table.</summary>
static class TradeFacts
{
    public static long VendorValue(SelvaneInventoryItem item) => Reckoning.Times(item.SellPrice.Amount, item.Units);

    /// <summary>"RARE  ·  WEAPON".</summary>
    public static string KindOf(SelvaneInventoryItem item, string subType = "")
    {
        string[] words = [SelvaneSettings.Instance?.qualityNames.GetValueOrDefault(item.quality) ?? "", item.itemType, subType];
        return InWords.Joined("  ·  ", words).ToUpperInvariant();
    }
}
