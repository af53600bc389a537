/*
 * Polls the scene's regions at intervals and logs a line whenever the player's being inside one
 * differs from the last check. OnFrame finds the player, filters the regions by type and hands
 * each to Check, which keeps the last state in wasInside. A heartbeat now and then tells that the
 * logger runs and what it sees, even while there is no player.
 */
using Qel;

namespace Selvane;

/// <summary>For those who build maps: put into a scene, it logs which marked regions the player enters and leaves. No played scene has it.</summary>
public sealed class RegionEntryDebugLogger : Component
{
    /// <summary>
    /// Lower bound for checkInterval: 0 or a negative value still leaves 0.05 seconds between
    /// checks.
    /// </summary>
    const float ShortestInterval = 0.05f;

    /// <summary>In seconds.</summary>
    public float checkInterval = 0.2f, heartbeatInterval = 3;
    /// <summary>Empty for all.</summary>
    public List<SelvaneRegionType> typeFilter = [];
    public bool logPosition = true, heartbeat = true;

    /// <summary>
    /// A region that is missing here counts as outside, so starting within one logs ENTER and
    /// starting outside logs nothing.
    /// </summary>
    readonly Dictionary<SelvaneRegion, bool> wasInside = [];
    double nextCheck, nextHeartbeat;

    protected override void OnStarted() =>
        Say($"Logger ACTIVE on '{Object.Name}'. Watching {(typeFilter.Count == 0 ? "ALL region types" : string.Join(',', typeFilter))}.");

    protected override void OnFrame()
    {
        if (Clock.Time < nextCheck) return;
        nextCheck = Clock.Time + MathF.Max(checkInterval, ShortestInterval);
        if (QelSafeClient.Player?.SceneObject is not { Position: var position })
        {
            // The remembered states are left as they are, so once the player is back only
            // differences from them are logged.
            if (TakeHeartbeat()) Say("heartbeat: local player not ready yet (GetPlayerObject null).");
            return;
        }
        var all = Scenes.FindComponents<SelvaneRegion>();
        var watched = all.FindAll(region => typeFilter.Count == 0 || typeFilter.Contains(region.regionType));
        if (TakeHeartbeat())
            Say($"heartbeat: {all.Count} SelvaneRegion(s) in scene, {watched.Count} match filter. playerPos={PointText.Of(position)}. "
                + DescribeClosest(watched, position));
        foreach (var region in watched) Check(region, position);
    }

    static void Say(string line) => Log.Warning("[RegionDebug] " + line);

    /// <summary>
    /// Answering true also sets the time of the next heartbeat, so call it only where the line is
    /// then written. As it is asked only during a check, heartbeats come no closer together than
    /// checks.
    /// </summary>
    bool TakeHeartbeat()
    {
        if (!heartbeat || Clock.Time < nextHeartbeat) return false;
        nextHeartbeat = Clock.Time + heartbeatInterval;
        return true;
    }

    static string DescribeClosest(List<SelvaneRegion> regions, Vector3 position)
    {
        // Measured to the object's position, not to the edge of its colliders, so the player can
        // be inside a large region and still many metres away.
        float Away(SelvaneRegion region) => Vector3.Distance(region.Object.Position, position);
        if (regions.MinBy(Away) is not { } closest) return "no matching regions found.";
        return $"Closest: '{closest.Object.Name}' (id={closest.id}, type={closest.regionType}) at {Away(closest):F1}m, "
            + $"insideCollider={SelvaneRegionUtils.IsPositionInRegion(position, closest)}, "
            + $"colliderCount={closest.Object.GetAllInChildren<Collider>().Count}";
    }

    void Check(SelvaneRegion region, Vector3 position)
    {
        var isInside = SelvaneRegionUtils.IsPositionInRegion(position, region);
        if (isInside == wasInside.GetValueOrDefault(region)) return;
        wasInside[region] = isInside;
        var which = $"'{region.Object.Name}' id={region.id} type={region.regionType}";
        var where = logPosition ? $"  playerPos={PointText.Of(position)}" : "";
        Say(isInside ? $"ENTER  {which} actionID={region.actionID}{where}" : $"EXIT   {which}{where}");
    }
}
