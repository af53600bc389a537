using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The sockets of gear and the gems that go into them.</summary>
public static class GemSockets
{
    public static bool Socketable(Item? item) => Sockets(item).Count > 0 || AltarItems.HasEffectType(item, "Sockets");
    public static bool IsGem(Item? item) => item?.sockettype is { Length: > 0 };

    /// <summary>Type after type as the item lists them, each in the order of its ids.</summary>
    public static List<QelForgeWindow.Socket> Sockets(Item? item) =>
    [
        .. from type in item?.socketSlots ?? []
           from slot in type.Value.OrderBy(slot => slot.Key)
           select new QelForgeWindow.Socket(type.Key, slot.Key, slot.Value),
    ];

    /// <param name="type">Null for all.</param>
    public static int Filled(Item? item, string? type = null) => Sockets(item).Count(one => one.gem >= 1 && (type ?? one.type) == one.type);

    /// <param name="type">Null for all.</param>
    public static int OpenOf(Item? item, string? type = null) => Sockets(item).Count(one => one.gem < 1 && (type ?? one.type) == one.type);

    /// <summary>"III" for "(III) Ruby".</summary>
    public static string GemTierWord(string name) => name.StartsWith('(') && name.IndexOf(')') is > 1 and var end ? name[1..end] : "";
}
