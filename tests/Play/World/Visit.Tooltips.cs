using Selvane;

namespace Tests;

// Items as the client knows them, for what tooltips say of them.
public sealed partial class Visit
{
    static long lastItemId = 9_000_000;

    /// <summary>A new piece of one of the realm's items, in no bag.</summary>
    public static SelvaneInventoryItem Piece(string name, Action<SelvaneInventoryItem>? change = null)
    {
        var item = Inventory.Instance!.LoadItemPrefabData(name) ?? throw new ArgumentException($"The realm has no item \"{name}\".");
        item.itemId = OID.fromLong(++lastItemId);
        change?.Invoke(item);
        return item;
    }

    /// <summary>Lets the client believe that the player wears these and nothing else.</summary>
    public static void Believe(params SelvaneInventoryItem[] worn)
    {
        var equipped = Inventory.Instance!.equippedItems;
        equipped.Clear();
        foreach (var item in worn) equipped[equipped.Count] = item;
    }
}
