namespace Qel;

/// <summary>One of the places for a bag, and what lies in it.</summary>
public sealed class InvBag
{
    public int id;
    public string name = "";
    public Picture? icon;
    /// <summary>Null for an empty cell.</summary>
    public InvItem?[] slots = [];
    /// <summary>False for a place that holds no bag.</summary>
    public bool active;
    /// <summary>The item that the bag is; null for the one that everybody has.</summary>
    public InvItem? bagItem;

    public int SlotCount => slots.Length;
    public int UsedCount => slots.Count(static item => item is not null);
}
