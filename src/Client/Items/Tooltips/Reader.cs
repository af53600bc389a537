using Qel;

namespace Selvane;

/// <summary>The player who reads a tooltip, as far as its requirements ask.</summary>
static class Reader
{
    /// <summary>0 for a property that the player does not have.</summary>
    public static int Number(string property) => QelSafeClient.OfPlayer(property).Is(out int number) ? number : 0;

    /// <summary>Servers name the one kind of weapon, or list that of each hand.</summary>
    public static bool Wields(string kind) =>
        QelSafeClient.OfPlayer("weaponType") is var wielded && (wielded == kind || WeaponTypes.In(wielded).Contains(kind));
}
