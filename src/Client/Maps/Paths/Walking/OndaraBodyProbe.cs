namespace Qel;

/// <summary>Feels ahead of the player's body for walls.</summary>
public static class OndaraBodyProbe
{
    /// <summary>It starts so far above the feet, and so far behind them that a wall is met even by one who leans on it.</summary>
    public const float Height = 0.9f, Backoff = 0.4f;

    static readonly Hit[] hits = new Hit[32];

    /// <summary>The normal is level. Slopes are no walls, and neither are characters.</summary>
    public static bool WallBetween(Vector3 from, Vector3 to, float radius, float maxRange, out Vector3 normal, out Vector3 point)
    {
        normal = point = Vector3.Zero;
        var way = (to - from).Flat;
        if (way.Length < 0.05f) return false;
        var start = from + Vector3.Up * Height - way.Normalised * Backoff;
        var count = Physics.SphereAll(start, radius, way.Normalised, hits, MathF.Min(way.Length, maxRange) + Backoff, triggers: false);
        if (FirstAhead(hits.AsSpan(0, count)) is not { Collider: not Mover } hit || !IsWall(hit.Normal)) return false;
        normal = hit.Normal.Flat.Normalised;
        point = hit.Point;
        return true;
    }

    internal static bool IsWall(Vector3 normal) => MathF.Abs(normal.Y) <= 0.6f && normal.Flat.SquaredLength >= 0.01f;

    /// <summary>The first thing in the way. Those that the probe starts inside of, as the body itself, are none.</summary>
    static Hit? FirstAhead(ReadOnlySpan<Hit> met)
    {
        foreach (var hit in met)
            if (hit.Distance > 0) return hit;
        return null;
    }
}
