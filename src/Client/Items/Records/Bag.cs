namespace Selvane;

/// <summary>One of the player's bags, or one of the bank's.</summary>
public sealed class Bag
{
    /// <summary>Its place among the bags.</summary>
    public int slotNum;
    public int id;
    /// <summary>False for a place that holds no bag.</summary>
    public bool isActive;
    /// <summary>The item that the bag is; null for the one that everybody has.</summary>
    public SelvaneInventoryItem? itemTemplate;
    public string name = "";
    public Picture? icon;
    public int numSlots;
    /// <summary>By slot; an empty slot has no entry.</summary>
    public readonly Dictionary<int, SelvaneInventoryItem> items = [];
}
