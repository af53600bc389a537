namespace Selvane;

/// <summary>A place in which something is worn.</summary>
public sealed class ItemSlot
{
    public string name = "";
    /// <summary>The types of item that it takes, such as "Weapon".</summary>
    public string[] type = [];

    public override string ToString() => $"[ItemSlot: name:{name} types:{string.Join(';', type)}]";
}

/// <summary>Slots that an item can name together, such as both rings.</summary>
public sealed class ItemGroupSlot
{
    public string name = "";
    public List<ItemSlot> slots = [];
    /// <summary>An item takes up all of them, not just one.</summary>
    public bool all;

    public override string ToString() => $"[ItemGroupSlot: name:{name} slots:{slots.Count}]";
}
