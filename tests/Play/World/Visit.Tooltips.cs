using Qel;
using Selvane;

namespace Tests;

// The cards of items, and items as the client knows them, for what the cards say of them.
public sealed partial class Visit
{
    static long lastItemId = 9_000_000;

    /// <summary>The card at the pointer, be it shown or not.</summary>
    public static Element Card => Cards[0];

    /// <summary>The card of the worn item beside it.</summary>
    public static Element WornCard => Cards[1];

    static List<Element> Cards => QelTooltip.Instance!.Get<Document>()!.Root!.FindAllByClass("qel-tt__card");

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
