/*
 * Tells whether the player, the target or any position lies in a sanctuary. The zone probe is
 * asked first, and the regions marked in the scene only if it does not call the place safe. Their
 * list is kept for a short time, as searching the scene for each question would be costly.
 */
namespace Selvane;

/// <summary>Answers in what kind of region a place lies.</summary>
public static partial class SelvaneRegionUtils
{
    const float CacheLifetime = 2;

    static SelvaneRegion[] sanctuaryCache = [];
    static double sanctuaryCacheExpiry;

    /// <summary>
    /// Without a player object the answer is no.
    /// </summary>
    public static bool IsLocalPlayerInSanctuary() => ClientAPI.GetPlayerObject()?.SceneObject is { } player && IsPositionInSanctuary(player.Position);

    public static bool IsCurrentTargetInSanctuary() => Qel.QelSafeClient.Target?.SceneObject is { } foe && IsPositionInSanctuary(foe.Position);

    /// <summary>Nobody is attacked in a sanctuary.</summary>
    public static bool IsPositionInSanctuary(Vector3 position)
    {
        if (Qel.OndaraZoneProbe.IsSafe(position)) return true;
        // A region can be destroyed while the list still holds it.
        foreach (var region in GetSanctuaryCache())
            if (region.Exists() && IsPositionInRegion(position, region)) return true;
        return false;
    }

    /// <summary>Metres to the safe area, below 0 inside it. Only a zone field can tell; marked regions play no part.</summary>
    public static float SanctuaryDistance(Vector3 position) =>
        Qel.OndaraZoneProbe.ActiveField?.SignedDistanceToSafe(position) ?? float.PositiveInfinity;

    /// <summary>
    /// The bounds are only a box around the collider, and a corner of it may lie outside the shape.
    /// So the closest point must also be less than 0.01 away. Disabled colliders do not count, and
    /// a region without colliders contains nothing.
    /// </summary>
    public static bool IsPositionInRegion(Vector3 position, SelvaneRegion region)
    {
        const float touching = 0.01f;
        return region.Object.GetAllInChildren<Collider>().Exists(collider =>
            collider.Enabled && collider.Bounds.Contains(position) && (collider.ClosestPoint(position) - position).Length < touching);
    }

    static SelvaneRegion[] GetSanctuaryCache()
    {
        // An empty list is kept as well, so a region that has just appeared may go unnoticed for
        // up to 2 s.
        if (Clock.Time < sanctuaryCacheExpiry) return sanctuaryCache;
        sanctuaryCacheExpiry = Clock.Time + CacheLifetime;
        return sanctuaryCache = [.. Scenes.FindComponents<SelvaneRegion>().Where(region => region.regionType == SelvaneRegionType.Sanctuary)];
    }
}
