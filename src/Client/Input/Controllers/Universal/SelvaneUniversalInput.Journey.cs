using Qel;

namespace Selvane;

// The view on a journey, when the player is led along a route and may run towards the camera.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>For so many seconds the view is the player's, after the start and whenever he has looked around.</summary>
    const float LeavesView = 1.5f;
    /// <summary>A route winds by so many degrees without the view swaying along.</summary>
    const float RouteWinds = 15;
    // In shares of what is left, and in degrees at most, a second.
    const float SwingRate = 1.5f, FastestSwing = 80;

    double leftAloneSince;
    float yawLeft;

    bool MaySwing => View.allowRotateYaw && !CameraGrabbed && !CalmMotion.IsOn && SelvaneSettings.Instance?.GetGeneralSettings().freeCamera is not true;

    /// <summary>Swings gently behind the runner, so that he sees where he runs.</summary>
    void FollowJourney()
    {
        if (rightButtonDown || CameraYaw != yawLeft || Journeys.Follower is not { IsTravelling: true }) leftAloneSince = Clock.Time;
        else if (Clock.Time - leftAloneSince > LeavesView && MaySwing) SwingBehindRunner();
        yawLeft = CameraYaw;
    }

    void SwingBehindRunner()
    {
        var gap = Maths.DeltaAngle(CameraYaw, PlayerYaw);
        var swing = (gap - Math.Clamp(gap, -RouteWinds, RouteWinds)) * Maths.Approach(SwingRate, Clock.Step);
        var most = FastestSwing * Clock.Step;
        if (swing != 0) CameraYaw += Math.Clamp(swing, -most, most);
    }
}
