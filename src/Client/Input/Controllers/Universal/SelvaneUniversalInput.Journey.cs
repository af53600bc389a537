using Qel;

namespace Selvane;

// The view on a journey, when the player is led along a route and may run towards the camera, and in a fight, when the foe may get behind it.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>For so many seconds the view is the player's, after the start and whenever he has looked around.</summary>
    const float LeavesView = 1.5f;
    /// <summary>So soon after his own steps it turns to his foe, in seconds: in a boss's way nobody sees what it is about to do.</summary>
    const float FindsFoeAfter = 0.3f;
    /// <summary>So many degrees from the middle a foe is still seen, and does not come between the player and the camera.</summary>
    const float SeenBeside = 45;
    /// <summary>The rate at which the view nears its goal, for <see cref="Maths.Approach"/>.</summary>
    const float SwingRate = 1.5f;
    /// <summary>Metres to a foe behind whom a view past walls and trees would open half the place.</summary>
    const float OpensViewWithin = 14;

    /// <summary>Where the view is wanted, and how it gets there.</summary>
    /// <param name="Leeway">It comes no nearer than this, in degrees.</param>
    /// <param name="After">Seconds that the player has to leave it alone.</param>
    /// <param name="Fastest">In degrees a second.</param>
    readonly record struct Swing(float Yaw, float Leeway, float After, float Fastest);

    double wantedSince, lookedAroundAt;
    float yawLeft;

    bool MaySwing => View.allowRotateYaw && !CameraGrabbed && !CalmMotion.IsOn && SelvaneSettings.Instance?.GetGeneralSettings().freeCamera is not true;

    /// <summary>Swings gently behind the runner, so that he sees where he runs, and round to a foe who has got out of view.</summary>
    void FollowJourney()
    {
        // A route winds by some degrees without the view swaying along.
        Swing? swing = Journeys.Follower is { IsTravelling: true } ? new(PlayerYaw, Leeway: 15, LeavesView, Fastest: 80) : SwingToFoe();
        if (rightButtonDown || CameraYaw != yawLeft) lookedAroundAt = Clock.Time;
        if (swing is not { } wanted) wantedSince = Clock.Time;
        else if (Clock.Time - wantedSince > wanted.After && Clock.Time - lookedAroundAt > LeavesView && MaySwing) Turn(wanted);
        yawLeft = CameraYaw;
    }

    /// <summary>Null while the player steers: the view must not turn under him.</summary>
    Swing? SwingToFoe()
    {
        if (QelSafeClient.Player is not { SceneObject: { } body } player || Opponent is not { } foe) return null;
        if (player.Direction != Vector3.Zero && Get<AutoChaseHandler>() is not { isChasing: true }) return null;
        var way = (foe.Position - body.Position).Flat;
        return way == Vector3.Zero ? null : new(Quaternion.Look(way).Angles.Y, SeenBeside, FindsFoeAfter, Fastest: 180);
    }

    /// <summary>The player's foe in a fight. Between two blows and in a cast it is the same one.</summary>
    static SceneObject? Opponent =>
        QelSafeClient.Player?.CheckBooleanProperty("combatstate") is true && Foes.ReasonToSpare(QelSafeClient.Target, byHand: true) is null
            ? QelSafeClient.Target!.SceneObject : null;

    /// <summary>What a foe close by takes up: nothing large is to hide his middle.</summary>
    static Bounds? RoomOfOpponent(Vector3 from) =>
        Opponent is { } foe && Vector3.Distance(foe.Position, from) < OpensViewWithin ? foe.Get<Mover>()?.Bounds ?? new(foe.Position, Vector3.Zero) : null;

    void Turn(Swing swing)
    {
        var gap = Maths.DeltaAngle(CameraYaw, swing.Yaw);
        var turn = (gap - Math.Clamp(gap, -swing.Leeway, swing.Leeway)) * Maths.Approach(SwingRate, Clock.Step);
        var most = swing.Fastest * Clock.Step;
        if (turn != 0) CameraYaw += Math.Clamp(turn, -most, most);
    }
}
