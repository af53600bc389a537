namespace Selvane;

/// <summary>A smooth way through all points.</summary>
public sealed class PathSpline : SelvanePathInterpolator
{
    /// <summary>How far ahead on a stretch the direction is taken, as a share of it.</summary>
    const float directionTimeOffset = 0.01f;

    /// <summary>When each point is reached, in seconds from the start.</summary>
    float[] timeVector = [];

    public PathSpline(long oid, long serverStartTime, float speed, string terrainString, List<Vector3> path)
        : base(oid, speed, terrainString, path) =>
        Recalculate(StartTime, speed, terrainString);

    public override void Recalculate(double startTime, float speed, string terrainString)
    {
        // The curve between two points needs one more before them and one behind.
        path = [path[0], .. path, path[^1], path[^1]];
        timeVector = new float[path.Count];
        for (var i = 1; i < path.Count && speed > 0; i++) timeVector[i] = timeVector[i - 1] + Vector3.Distance(path[i - 1], path[i]) / speed;
        TotalTime = timeVector[^1];
    }

    public override PathLocAndDir? Interpolate(double time)
    {
        var walked = MathF.Max((float)(time - StartTime), 0);
        if (!(walked < TotalTime)) return null;
        var at = 1;
        while (timeVector[at + 1] <= walked) at++;
        var share = (walked - timeVector[at]) / (timeVector[at + 1] - timeVector[at]);
        var location = PlaceOn(at, share);
        var direction = (PlaceOn(at, share + directionTimeOffset) - location).Flat.Normalised * Speed;
        if (IsOnTerrain(at) || IsOnTerrain(at + 1)) location.Y = 0;
        return new(location, direction, Speed * (TotalTime - walked));
    }

    bool IsOnTerrain(int point) => point < TerrainString.Length && TerrainString[point] == 'T';

    /// <summary>The Catmull-Rom curve from a point to the next.</summary>
    Vector3 PlaceOn(int point, float share) =>
        path[point - 1] * (((2 - share) * share - 1) * share / 2)
        + path[point] * (((3 * share - 5) * share * share + 2) / 2)
        + path[point + 1] * (((-3 * share + 4) * share + 1) * share / 2)
        + path[point + 2] * ((share - 1) * share * share / 2);

    public override string ToString() => $"[PathSpline oid = {Oid}; speed = {Speed}; timeVector = {timeVector}; path = {StringPath}]";
}
