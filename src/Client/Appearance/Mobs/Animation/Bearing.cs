namespace Selvane;

/// <summary>Which way a body goes against where it looks, as animators want it: in eighths of a turn, below 0 to the right.</summary>
static class Bearing
{
    /// <summary>Below this speed, in metres a second, a body goes nowhere.</summary>
    public const float StandsBelow = 0.1f;

    public static float Of(Vector3 forward, Vector3 movement)
    {
        var way = movement.Flat.Normalised;
        var ahead = Vector3.Dot(forward, way);
        var right = forward.Z * way.X - forward.X * way.Z;
        var side = right >= 0 ? -1 : 1;
        if (MathF.Abs(right) < 0.28f) return ahead < -0.3f ? -180 * side : 0;
        return side * (ahead > 0.3f ? 45 : ahead >= -0.3f ? 90 : 135);
    }
}
