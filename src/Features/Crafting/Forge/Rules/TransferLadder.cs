/*
 * Decides which items may pass their upgrade to another and how many of them it takes.
 * TransferTier turns a template id into a tier from 0 to 4, Needed looks up a pair of tiers in a
 * table, and DonorFits adds the tests of class and level. The tier number is the index into both
 * TierWords and TransferNeeded, so a change to the tiers must be made in all three places.
 */
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The five tiers among which upgrades move: sideways or upwards, never down. The lowest can only give.</summary>
public static class TransferLadder
{
    public static IReadOnlyList<string> TierWords { get; } = ["Donor", "88", "98", "Ridez Crystal", "Highest"];

    /// <summary>The number of donors that a transfer needs, by their tier, then by that of the receiver.</summary>
    static readonly int[][] TransferNeeded =
    [
        [0, 1, 2, 3, 4],
        [0, 1, 2, 2, 3],
        [0, 0, 1, 2, 2],
        [0, 0, 0, 1, 2],
        [0, 0, 0, 0, 1],
    ];

    /// <summary>-1 for what is not on the ladder.</summary>
    public static int TierOf(Item? item) => TransferTier(item?.templateId ?? 0);

    /// <summary>
    /// Tier -1, like any other index outside the list, reads "no".
    /// </summary>
    public static string TierWord(int tier) => TierWords.ElementAtOrDefault(tier) ?? "no";

    /// <summary>How many donors it takes; 0 when they cannot give.</summary>
    public static int Needed(int donorTier, int receiverTier) =>
        TransferNeeded.ElementAtOrDefault(donorTier)?.ElementAtOrDefault(receiverTier) ?? 0;

    public static bool DonorFits(Item donor, Item? receiver, int receiverTier)
    {
        // A tier of -1 finds no row or column and so needs 0, which ends here. So does a null
        // receiver, whose class is "" while a donor's never is.
        if (Needed(TierOf(donor), receiverTier) <= 0 || AltarItems.ClassOf(donor) != AltarItems.ClassOf(receiver)) return false;
        // Higher donors are already out, as the table holds 0 for them. A lower one must have
        // reached +15; one of the same tier need only be above the receiver, so +8 can give to +7,
        // but +0 can never give.
        return TierOf(donor) < receiverTier
            ? donor.enchantLeval >= AltarOdds.TopRung
            : donor.enchantLeval > Math.Max(0, receiver?.enchantLeval ?? 0);
    }

    /// <summary>
    /// The ranges include both ends, and ids do not rise with the tier: 502749 is tier 1 while
    /// 502750 is tier 4. An unlisted id, and the 0 that TierOf passes for no item, gives -1.
    /// </summary>
    static int TransferTier(int templateId) => templateId switch
    {
        501374 or 501386 or 501470 or 501498 or 501598 or 501615 or 501633 or 501651 or 501669 or 501731 or 501734
            or (>= 501739 and <= 501740) or 501747 or 501756 or 501765 or 501771 or 501841 or (>= 502302 and <= 502303)
            or (>= 506236 and <= 506239) or (>= 506253 and <= 506255) or (>= 506478 and <= 506482) or (>= 506488 and <= 506491)
            or (>= 506496 and <= 506499) or (>= 506505 and <= 506508) => 0,
        502749 or 503281 or (>= 503330 and <= 503333) or (>= 503363 and <= 503365) or (>= 503506 and <= 503516)
            or (>= 503526 and <= 503541) or (>= 506459 and <= 506462) => 1,
        505210 or 505226 or 505240 or 505252 or 505272 or 505287 or 505304 or 505328 or 505344 or 505357 or 505373
            or (>= 506222 and <= 506225) or (>= 506362 and <= 506365) or (>= 506382 and <= 506383) or (>= 506397 and <= 506400)
            or (>= 506413 and <= 506416) or (>= 506427 and <= 506428) or 506477 or 506487 or 506495 or 506504 => 2,
        (>= 506240 and <= 506248) or (>= 506434 and <= 506453) => 3,
        502750 or (>= 503619 and <= 503632) or 506327 or (>= 506367 and <= 506370) or (>= 506384 and <= 506387)
            or (>= 506401 and <= 506403) or (>= 506417 and <= 506420) or (>= 506423 and <= 506425) or (>= 506429 and <= 506432)
            or 506476 => 4,
        _ => -1,
    };
}
