/*
 * Moves a creature at constant speed along straight stretches. Recalculate swaps the first planned
 * point for the node's real position, scales the speed and sums the time; Interpolate then turns a
 * moment into a place on that path. The base class sets StartTime before either runs, and Apply
 * replaces the path and recalculates.
 */
namespace Selvane;

/// <summary>A straight way from point to point. It begins where the creature really is, and who is behind walks faster.</summary>
public sealed class PathLinear : SelvanePathInterpolator
{
    const float FarOff = 15, LeastRatio = 0.75f, MostRatio = 2.1f;
    const float Lift = 0.5f, HighestLift = 150;

    readonly SelvaneMobNode node;

    public PathLinear(long oid, SelvaneMobNode node, long serverStartTime, float speed, string terrainString, List<Vector3> path)
        : base(oid, speed, terrainString, path)
    {
        // Must come before Recalculate, which reads the node's position.
        this.node = node;
        Recalculate(StartTime, speed, terrainString);
    }

    public override void Recalculate(double startTime, float speed, string terrainString)
    {
        if (ClientAPI.Instance?.mobOidDebug is > 0 and var watched && watched == Oid)
            Log.Warning($"The mob {Oid} at {node.Position} gets the path {StringPath} with the speed {speed} on \"{terrainString}\" from {startTime} on");
        // With ResyncMobs on, a node over 15 metres off, height ignored, is set at the path's
        // start instead of walking there.
        if (path.Count > 0 && SelvaneClient.Instance is { ResyncMobs: true } && (node.Position - path[0]).Flat.Length > FarOff)
            node.Position = AboveGround(path[0]);
        // Needs the planned first point, so it must run before the path is replaced below.
        Speed = speed * Ratio();

        var here = node.Position;
        // Leaves at least two points, which LookAt(path[1]) relies on; an empty path becomes a
        // stand of zero length.
        path = path.Count switch
        {
            0 => [here, here],
            1 => [here, path[0]],
            _ => [here, .. path[1..]],
        };
        LookAt(path[1]);
        // Stays zero without speed, so Interpolate returns null at once.
        TotalTime = 0;
        // Who has no speed stands.
        if (!(Speed > 0)) return;
        for (var i = 1; i < path.Count; i++) TotalTime += Vector3.Distance(path[i - 1], path[i]) / Speed;
    }

    /// <summary>A place to stand near a point whose height the server may not know.</summary>
    Vector3 AboveGround(Vector3 point)
    {
        point.Y = MathF.Max(point.Y, node.Position.Y);
        if (node.MobController is not { groundLayers: > 0 and var ground }) return point;
        // Probes downwards from ever higher, in half-metre steps, since a ray begun beneath the
        // ground may miss it. The result is the probe's start, not the spot it hit.
        for (var lift = Vector3.Zero; lift.Y <= HighestLift; lift.Y += Lift)
            if (Physics.Ray(point + lift, Vector3.Down, out _, layers: ground)) return point + lift;
        return point;
    }

    float Ratio()
    {
        // With 12 metres to go instead of 10 the ratio is 1.2, so the first stretch takes the
        // planned time; 30 instead of 10 is held at 2.1.
        if (path.Count < 2) return 1;
        var really = Vector3.Distance(node.Position, path[1]);
        var planned = Vector3.Distance(path[0], path[1]);
        return planned > 0 ? Math.Clamp(really / planned, LeastRatio, MostRatio) : 1;
    }

    void LookAt(Vector3 point)
    {
        if (node.SceneObject is not { } shown) return;
        var way = (point - shown.Position).Flat;
        // A nearer point gives no dependable direction, so the old facing stays.
        if (way.Length > 0.1f) node.SetOrientation(Quaternion.Look(way));
    }

    public override PathLocAndDir? Interpolate(double time)
    {
        var walked = MathF.Max((float)(time - StartTime), 0);
        if (!(walked < TotalTime)) return null;
        var passed = 0f;
        for (var i = 1; i < path.Count; i++)
        {
            var (from, to) = (path[i - 1], path[i]);
            var length = Vector3.Distance(from, to);
            var duration = length / Speed;
            // Stretches of 10 and 6 metres at speed 2 take 5 and 3 seconds. After 6 seconds the
            // first is skipped, and the share of the second is 1/3: 2 metres in, 4 left.
            if (walked > passed + duration)
            {
                passed += duration;
                continue;
            }
            LookAt(to);
            var share = duration > 0 ? (walked - passed) / duration : 0;
            return new(from + (to - from) * share, (to - from).Normalised * Speed, Speed * (TotalTime - walked));
        }
        return new(path[^1], Vector3.Zero, 0);
    }

    public override string ToString() => $"[PathLinear oid = {Oid}; speed = {Speed}; path = {StringPath}]";
}
