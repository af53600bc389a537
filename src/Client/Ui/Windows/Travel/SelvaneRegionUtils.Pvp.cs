/*
 * Tells whether a position lies where players may fight: QelPvpZones is asked first, then the PvP
 * regions marked in the scene, whose list is searched anew at most once in 2 s.
 */
using Qel;

namespace Selvane;

// Where players may fight each other.
public static partial class SelvaneRegionUtils
{
    static SelvaneRegion[] pvpCache = [];
    static double pvpCacheExpiry;

    public static bool IsPositionInPvP(Vector3 position)
    {
        if (QelPvpZones.At(position) is not null) return true;
        // The list may be older than a scene change, so regions that have gone are skipped.
        foreach (var region in GetPvpCache())
            if (region.Exists() && IsPositionInRegion(position, region)) return true;
        return false;
    }

    static SelvaneRegion[] GetPvpCache()
    {
        if (Clock.Time < pvpCacheExpiry) return pvpCache;
        pvpCacheExpiry = Clock.Time + CacheLifetime;
        return pvpCache = [.. Scenes.FindComponents<SelvaneRegion>().Where(region => region.regionType == SelvaneRegionType.PvP)];
    }
}
