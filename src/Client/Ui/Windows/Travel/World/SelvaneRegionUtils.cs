using Qel;

namespace Selvane;

/// <summary>Answers in what kind of region a place lies: by the map's own zones first, then by the markers in the scene.</summary>
public static class SelvaneRegionUtils
{
    /// <summary>In seconds of game time.</summary>
    const float CacheLifetime = 2;
    /// <summary>In metres: so near to a collider, a point is within it.</summary>
    const float Touching = 0.01f;

    static readonly List<Collider> colliders = [];
    static SelvaneRegion[]? sanctuaryCache, pvpCache;
    static double sanctuaryCacheExpiry, pvpCacheExpiry;

    public static bool IsLocalPlayerInSanctuary() => QelSafeClient.Player?.SceneObject is { } player && IsPositionInSanctuary(player.Position);

    public static bool IsCurrentTargetInSanctuary() => QelSafeClient.Target?.SceneObject is { } foe && IsPositionInSanctuary(foe.Position);

    /// <summary>Whether a place is in a sanctuary, where nobody is attacked.</summary>
    public static bool IsPositionInSanctuary(Vector3 position) => OndaraZoneProbe.IsSafe(position) || AnyHolds(GetSanctuaryCache(), position);

    /// <summary>Whether players may fight each other at a place.</summary>
    public static bool IsPositionInPvP(Vector3 position) => QelPvpZones.At(position) is not null || AnyHolds(GetPvpCache(), position);

    /// <summary>Metres to the safe area, below 0 inside it. Only a zone field can tell; marked regions play no part.</summary>
    public static float SanctuaryDistance(Vector3 position) =>
        OndaraZoneProbe.ActiveField?.SignedDistanceToSafe(position) ?? float.PositiveInfinity;

    public static bool IsPositionInRegion(Vector3 position, SelvaneRegion region)
    {
        region.Object.Collect(colliders, inactive: false);
        var isWithin = false;
        foreach (var collider in colliders) isWithin = isWithin || Holds(collider, position);
        colliders.Clear();
        return isWithin;
    }

    public static SelvaneRegion[] GetSanctuaryCache() => Fresh(ref sanctuaryCache, ref sanctuaryCacheExpiry, SelvaneRegionType.Sanctuary);

    public static SelvaneRegion[] GetPvpCache() => Fresh(ref pvpCache, ref pvpCacheExpiry, SelvaneRegionType.PvP);

    public static SelvaneRegion[] BuildRegionCache(SelvaneRegionType type) =>
        [.. Scenes.FindComponents<SelvaneRegion>().Where(region => region.regionType == type)];

    static SelvaneRegion[] Fresh(ref SelvaneRegion[]? cache, ref double expiry, SelvaneRegionType type)
    {
        if (cache is not null && Clock.Time < expiry) return cache;
        expiry = Clock.Time + CacheLifetime;
        return cache = BuildRegionCache(type);
    }

    static bool AnyHolds(SelvaneRegion[] regions, Vector3 position)
    {
        foreach (var region in regions)
            if (region.Exists() && IsPositionInRegion(position, region)) return true;
        return false;
    }

    /// <summary>The box around it is asked first, since that costs next to nothing.</summary>
    static bool Holds(Collider collider, Vector3 position) =>
        collider.Enabled && collider.Bounds.SquaredDistance(position) < Touching * Touching
        && (collider.ClosestPoint(position) - position).Length < Touching;
}
