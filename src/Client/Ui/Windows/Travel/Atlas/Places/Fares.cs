using Selvane;
using static Qel.FareTexts;

namespace Qel;

/// <summary>The player's means to pay a journey. A count is null while there is no inventory to ask.</summary>
static class Fares
{
    public const int VeridaCurrencyId = CurrencyIds.Verida;

    /// <summary>Options that the player cannot tell apart, such as a pass and its bound twin, as one.</summary>
    public sealed record DisplayOption(PortalTravelOption Option, int? Held);

    /// <summary>The item that the player has picked for an entry, by <see cref="PrefKey"/> and base name.</summary>
    public static Dictionary<string, string> Preferred { get; private set; } = [];

    /// <summary>Answers in the inventory's place.</summary>
    public static Func<int, int>? ProbeItemCount { get; set; }

    public static Inventory? Bags => SelvanePrefabManager.Instance is null ? null : Inventory.Instance;

    public static int? ItemCount(int item) => item < 1 ? null : ProbeItemCount?.Invoke(item) ?? Bags?.GetCountOfItem(item);
    public static long? Purse() => Bags?.GetCurrency(VeridaCurrencyId)?.Current;

    public static int FeeFor(PortalEntry? e) => e is { requiredCurrencyID: >= 1 } ? Math.Max(0, e.requiredCurrencyAmount) : 0;

    public static bool HasOptions(PortalEntry entry) => entry.Fares.Any();
    public static bool Holds(PortalTravelOption option) => ItemCount(option.itemId) >= option.Needed;
    static bool AllHeld(PortalEntry entry) => entry.Fares.All(Holds);
    public static bool AnyOptionHeld(PortalEntry entry) => entry.allRequired ? AllHeld(entry) : entry.Fares.Any(Holds);

    /// <summary>How many pieces of a set the player carries.</summary>
    public static int? PiecesHeld(PortalEntry entry) => CountAll(entry.Fares) is null ? null : entry.Fares.Count(Holds);

    public static int? HeldOfBase(PortalEntry entry, PortalTravelOption option) =>
        entry.allRequired ? ItemCount(option.itemId) : CountAll(entry.Fares.Where(other => BaseNameOf(other) == BaseNameOf(option)));

    /// <summary>With its twins among all fares: a bound pass opens the gates that any other does.</summary>
    public static int? CountWithTwins(int item, IEnumerable<PortalTravelOption> fares)
    {
        var kinds = fares.DistinctBy(static fare => fare.itemId).ToList();
        return kinds.Find(fare => fare.itemId == item) is { } own ? CountAll(kinds.Where(fare => BaseNameOf(fare) == BaseNameOf(own))) : ItemCount(item);
    }

    static int? CountAll(IEnumerable<PortalTravelOption> options) =>
        options.Aggregate((int?)null, static (sum, option) => ItemCount(option.itemId) is { } count ? count + (sum ?? 0) : sum);

    public static IEnumerable<DisplayOption> DisplayOptions(PortalEntry entry) =>
        from option in entry.Fares
        group option by entry.allRequired ? $"#{option.itemId}" : BaseNameOf(option) into alike
        select new DisplayOption(alike.First(), CountAll(alike));

    public static string PrefKey(PortalEntry entry) => entry.internalName ?? entry.displayName ?? "";

    public static bool IsPicked(PortalEntry entry, PortalTravelOption option) =>
        !entry.allRequired && Preferred.GetValueOrDefault(PrefKey(entry)) is { Length: > 0 } pick && pick == BaseNameOf(option);

    /// <summary>
    /// The fare that a journey will be paid with. Of those held: the player's pick, else one that is kept, else one that is used up.
    /// </summary>
    public static PortalTravelOption? ChooseOption(PortalEntry entry)
    {
        var held = entry.allRequired ? [] : entry.Fares.Where(Holds).ToList();
        return held.Find(option => IsPicked(entry, option))
            ?? held.Find(static option => !option.consumed)
            ?? held.FirstOrDefault()
            ?? entry.Fares.FirstOrDefault();
    }
}
