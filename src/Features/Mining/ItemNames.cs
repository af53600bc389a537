using Selvane;

namespace Qel;

/// <summary>The names of items in receipts and notices.</summary>
static class ItemNames
{
    /// <summary>Empty for an item that the client has no definition of.</summary>
    public static string Of(int tid) => (tid > 0 ? SelvanePrefabManager.Instance?.LoadItem(tid)?.name : null) ?? "";

    public static string OrNumber(int tid) => Of(tid) is { Length: > 0 } name ? name : $"item {tid}";

    /// <summary>"+3 Rough Jade", in the player's language, since lists are told of them.</summary>
    public static string Gained((int tid, int count) item) => $"+{item.count} {QelLocalize.T(OrNumber(item.tid))}";
}
