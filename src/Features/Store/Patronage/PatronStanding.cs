using static Qel.QelPatronState;

namespace Qel;

/// <summary>The player's patronage as every page of its window asks for it.</summary>
static class PatronStanding
{
    public const int Unknown = -1;

    public static int Standing => Answered ? HeldTier : Unknown;

    /// <summary>Passes in the bags.</summary>
    public static int PassesOf(int tier) => tier == Vvip ? HeldVvip : HeldVip;

    public static int Other(int tier) => tier == Vip ? Vvip : Vip;

    public static string TierName(int tier) => QelPatronTag.Word(tier);
}
