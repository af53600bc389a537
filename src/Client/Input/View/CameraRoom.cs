namespace Selvane;

/// <summary>How far a camera can stand back.</summary>
static class CameraRoom
{
    /// <summary>The room that a camera needs around itself, in metres.</summary>
    const float Radius = 0.25f;

    /// <summary>The distance that it wants, or that of the first obstacle on the way there.</summary>
    public static float FindAcceptableCameraPosition(Vector3 followed, Vector3 back, float distance, int obstacles)
    {
        if (distance <= 0 || !Physics.Sphere(followed, Radius, back, out var hit, distance, obstacles, triggers: false)) return distance;
        SelvaneLogger.LogTraceMessage($"Camera ray hit object with distance: {hit.Distance}");
        return MathF.Min(distance, hit.Distance);
    }
}
