using Selvane;

namespace Qel;

// Who is a patron: 0 for nobody, 1 for VIP, 2 for VVIP.
public static partial class QelPatronState
{
    const int HighestTier = 2;

    public static int HeldTier => TierOf(QelSafeClient.Player);

    public static int TierOf(SelvaneObjectNode? node) => Math.Clamp(QelSafeClient.Stat(node, "qelPatron"), 0, HighestTier);
}
