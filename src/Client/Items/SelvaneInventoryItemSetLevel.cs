namespace Selvane;

/// <summary>What an item set gives once so many of its parts are worn.</summary>
public sealed class SelvaneInventoryItemSetLevel
{
    public int DamageValue { get; set; }
    public int DamageValuePercentage { get; set; }
    public int NumerOfParts { get; set; }
    public List<string> itemStatName { get; set; } = [];
    /// <summary>What is added to each stat of <see cref="itemStatName"/>.</summary>
    public List<int> itemStatValues { get; set; } = [];
    public List<int> itemStatValuesPercentage { get; set; } = [];
    public List<int> itemEffects { get; set; } = [];
    public List<int> itemAbilities { get; set; } = [];
}
