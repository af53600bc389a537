namespace Qel;

/// <summary>Whether anybody would see an effect that started now.</summary>
public static class Sight
{
    static bool isQuitting;

    public static bool IsLoading => SceneCover.IsShown;

    /// <summary>There is a player, no loading screen covers the world, and the world is not just being taken down.</summary>
    public static bool InWorld => QelSafeClient.HasPlayer && !IsLoading && Scenes.Active.IsLoaded && !isQuitting;

    /// <summary>False without a camera.</summary>
    public static bool IsNear(Vector3 point, float range) => SquaredDistance(point) <= range * range;

    /// <summary>From the camera; endless without one.</summary>
    public static float SquaredDistance(Vector3 point) =>
        OndaraFxEffect.Cam is { } camera ? (camera.Object.Position - point).SquaredLength : float.PositiveInfinity;

    [OnLoad(StartStep.BeforeFirstScene)]
    static void HookQuit() => Engine.Quitting += static () => isQuitting = true;
}
