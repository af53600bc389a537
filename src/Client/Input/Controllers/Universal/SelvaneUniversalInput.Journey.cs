using Qel;

namespace Selvane;

// The view on a journey, when the player is led along a route and may run towards the camera, and in a fight, when the foe may get behind it.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>For so many seconds the view is the player's, after the start and whenever he has looked around.</summary>
    const float LeavesView = 1.5f;
    /// <summary>A route winds by so many degrees without the view swaying along.</summary>
    const float RouteWinds = 15;
    /// <summary>So many degrees from the middle a foe is still seen, and does not come between the player and the camera.</summary>
    const float SeenBeside = 45;
    // In shares of what is left, and in degrees at most, a second.
    const float SwingRate = 1.5f, FastestSwing = 80;

    double leftAloneSince;
    float yawLeft;

    bool MaySwing => View.allowRotateYaw && !CameraGrabbed && !CalmMotion.IsOn && SelvaneSettings.Instance?.GetGeneralSettings().freeCamera is not true;

    /// <summary>Swings gently behind the runner, so that he sees where he runs, and round to a foe who has got out of view.</summary>
    void FollowJourney()
    {
        (float Yaw, float Leeway)? way = Journeys.Follower is { IsTravelling: true } ? (PlayerYaw, RouteWinds) : WayToFoe();
        if (rightButtonDown || CameraYaw != yawLeft || way is null) leftAloneSince = Clock.Time;
        else if (Clock.Time - leftAloneSince > LeavesView && MaySwing) SwingTo(way.Value.Yaw, way.Value.Leeway);
        yawLeft = CameraYaw;
    }

    /// <summary>Null unless the player stands and strikes: while he steers, the view must not turn under him.</summary>
    static (float Yaw, float Leeway)? WayToFoe()
    {
        if (QelSafeClient.Player is not { SceneObject: { } body } player || player.Direction != Vector3.Zero) return null;
        if (!player.CheckBooleanProperty("aaActive") || QelSafeClient.Target?.SceneObject is not { } foe) return null;
        var way = (foe.Position - body.Position).Flat;
        return way == Vector3.Zero ? null : (Quaternion.Look(way).Angles.Y, SeenBeside);
    }

    void SwingTo(float yaw, float leeway)
    {
        var gap = Maths.DeltaAngle(CameraYaw, yaw);
        var swing = (gap - Math.Clamp(gap, -leeway, leeway)) * Maths.Approach(SwingRate, Clock.Step);
        var most = FastestSwing * Clock.Step;
        if (swing != 0) CameraYaw += Math.Clamp(swing, -most, most);
    }
}
