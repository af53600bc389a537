using Qel;

namespace Selvane;

// Where the camera stands: behind the player on its two pivots, out of walls, above ground and water.
public sealed partial class SelvaneUniversalInput
{
    // What the camera needs around itself, and below itself; in metres.
    const float CameraRadius = 0.35f, AboveTerrain = 0.5f, AboveFloor = 0.4f;
    // In shares of what is left, a second: quickly out of a wall, gently back, and softly up a step.
    const float ComingIn = 20, GoingOut = 2.5f, Climbing = 10;
    /// <summary>So many seconds it stays in, lest it pump along a row of pillars.</summary>
    const float StaysIn = 0.45f;
    /// <summary>Less than this is no reason to move; in metres.</summary>
    const float Slack = 0.05f;
    /// <summary>How far the view may lag above or below the player; in metres.</summary>
    const float MostLag = 0.4f;
    /// <summary>In metres: a player who is set down so far away has another place before him.</summary>
    const float Elsewhere = 25;

    /// <summary>While set, the camera stays at <see cref="cameraPosition"/>.</summary>
    public bool cameraFree;
    public Vector3 cameraPosition;

    bool snapCameraNextFrame = true, hasTakenItsPlace;
    /// <summary>How far away the camera is now, in metres.</summary>
    float len;
    /// <summary>How much higher than its way leads it stands now, and where that is; in metres.</summary>
    float step, height;
    double cameraOutHoldUntil;

    /// <summary>Turns the view to where the way leads on, instead of keeping it as it was in the last map.</summary>
    void SnapCamera(Scene scene, SceneMode mode)
    {
        snapCameraNextFrame = true;
        if (mode == SceneMode.Single) hasTakenItsPlace = false;
    }

    public override void RunCameraUpdate()
    {
        if (Target is not { } body) return;
        // Where somebody arrives, the old direction would show the wall behind a gate.
        if (!hasTakenItsPlace) TakePlaceBehindPlayer();
        UpdateCamera();
        SelvaneLogger.LogTraceMessage($"Camera rotation1 :{Object.Rotation}");
        if (CameraGrabbed) bodyOutOfView.Show();
        else Place(body);
        SelvaneLogger.LogTraceMessage($"Camera rotation2 :{Object.Rotation}");
    }

    void TakePlaceBehindPlayer()
    {
        hasTakenItsPlace = true;
        CameraPitch = View.idealPitch;
        CameraYaw = PlayerYaw;
        if (HorizontalPivot != Object) Object.SetLocalPlace(Vector3.Back * cameraDist, Quaternion.Identity);
    }

    void Place(SceneObject body)
    {
        var lookAt = MovePivotTo(body);
        var foe = RoomOfOpponent(lookAt);
        EaseGiantTo(foe, lookAt);
        if (cameraFree)
        {
            Object.Position = cameraPosition;
            cameraDist = Vector3.Distance(body.Position, cameraPosition);
        }
        else if (!View.cameraFirstPerson)
        {
            Orbit(lookAt);
        }
        snapCameraNextFrame = false;
        if (Get<Camera>() is { } camera)
        {
            camera.Subject = View.cameraFirstPerson ? null : lookAt;
            camera.SecondSubject = foe?.Centre;
        }
        bodyOutOfView.Follow(QelSafeClient.Player?.SceneObject, Vector3.Distance(Object.Position, lookAt));
    }

    /// <summary>A body takes stairs in jerks; the view follows softly, but never lets it out of sight.</summary>
    Vector3 MovePivotTo(SceneObject body)
    {
        var head = body.Position + body.Rotation * (Vector3.Up * View.headHeightAbovePlayerOrigin) + View.cameraTargetCenterOffset;
        var lag = snapCameraNextFrame ? 0 : (HorizontalPivot.Position.Y - head.Y) * (1 - Maths.Approach(Climbing, Clock.Step));
        return HorizontalPivot.Position = head + Vector3.Up * Math.Clamp(lag, -MostLag, MostLag);
    }

    void Orbit(Vector3 lookAt)
    {
        var distance = View.allowZoom ? cameraDist : View.zoomCameraDist;
        var ratio = distance / View.cameraMaxDist;
        var aside = View.zoomPositionX.At(ratio);
        var above = View.zoomPositionY.At(ratio);
        var behind = View.zoomPositionZ.At(ratio) * distance;
        var offset = new Vector3(-aside, above, -behind).Normalised;
        distance = MathF.Min(distance + StepsBack * giant, View.cameraMaxDist);
        EaseLengthTo(FreeLength(lookAt, VerticalPivot.Rotation * offset, distance));
        var place = lookAt + VerticalPivot.Rotation * (offset * len + shake.Step());
        place.Y = MathF.Max(place.Y, FloorUnder(place, lookAt));
        place.Y += StepOnto(place, lookAt);
        height = place.Y;
        var towards = place == lookAt ? VerticalPivot.Rotation : Quaternion.Look(lookAt - place, VerticalPivot.Up);
        Object.SetPlace(place, towards * Quaternion.About(Vector3.Right, -LooksUp * giant));
        KeepUpright();
    }

    float FreeLength(Vector3 lookAt, Vector3 way, float distance)
    {
        if (QelDesktopMode.On) return distance;
        if (!Physics.Sphere(lookAt, CameraRadius, way, out var hit, distance, View.obstacleLayers, triggers: false)) return distance;
        SelvaneLogger.LogTraceMessage($"Camera ray hit object with distance: {hit.Distance}");
        return hit.Distance;
    }

    void EaseLengthTo(float wanted)
    {
        var gap = wanted - len;
        if (snapCameraNextFrame)
        {
            len = wanted;
        }
        else if (gap < -Slack)
        {
            len += gap * Maths.Approach(ComingIn, Clock.Step);
            cameraOutHoldUntil = Clock.Time + StaysIn;
        }
        else if (gap > Slack && Clock.Time >= cameraOutHoldUntil)
        {
            len += gap * Maths.Approach(GoingOut, Clock.Step);
        }
    }

    /// <summary>The lowest that the camera may stand there.</summary>
    float FloorUnder(Vector3 place, Vector3 lookAt)
    {
        var floor = GroundCollider.At(place)?.HeightAt(place) + AboveTerrain ?? float.NegativeInfinity;
        if (Water.LevelAt(place) is { } level && lookAt.Y > level) floor = MathF.Max(floor, level + AboveFloor);
        return floor;
    }

    /// <summary>How much higher it stands for a roof or a terrace that it would sink into. Nothing pulls it in there, and it comes from the side.</summary>
    float StepOnto(Vector3 place, Vector3 lookAt)
    {
        if (!QelDesktopMode.On) return 0;
        var above = place with { Y = MathF.Max(place.Y, lookAt.Y) + 0.5f };
        var isOverSomething = Physics.Ray(above, Vector3.Down, out var hit, above.Y - place.Y + 3, View.obstacleLayers, triggers: false);
        var wanted = isOverSomething ? MathF.Max(0, hit.Point.Y + AboveFloor - place.Y) : 0;
        // A view that is being tilted comes from above, and must not dip below the floor.
        var from = wanted > step ? Math.Clamp(height - place.Y, step, wanted) : step;
        return step = snapCameraNextFrame ? wanted : from + (wanted - from) * Maths.Approach(Climbing, Clock.Step);
    }

    /// <summary>Pivot and camera together look straight down at most.</summary>
    void KeepUpright()
    {
        var own = Object.LocalAngles.X;
        if (View.allowChangePitch && Maths.DeltaAngle(0, CameraPitch + own) > 90) CameraPitch = 90 - own;
    }
}
