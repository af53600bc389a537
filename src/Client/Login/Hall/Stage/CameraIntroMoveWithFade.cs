namespace Qel;

/// <summary>
/// Opens a menu's scene: waits a moment, then flies the camera from where it was put to its target.
/// After that it can glide nearer and back.
/// </summary>
public sealed class CameraIntroMoveWithFade : Component
{
    /// <summary>How near a glide must come to its goal to end.</summary>
    const float Arrived = 0.05f;

    /// <summary>Where the flight ends; the rotations are angles in degrees.</summary>
    public Vector3 targetPosition = new(0, 1, -5), targetRotation = new(10, 180, 0);
    public Vector3 zoomPosition = new(0, 1.5f, -2), zoomRotation = new(10, 180, 0);
    /// <summary>In seconds.</summary>
    public float moveDuration = 3, moveStartDelay = 2;
    public Curve easeCurve = Curve.EaseInOut(0, 0, 1, 1);
    /// <summary>How quickly a glide approaches its goal, per second.</summary>
    public float zoomSpeed = 5;

    Vector3 startPos;
    Quaternion startRot;
    float elapsed;
    bool introFinished, isZoomingIn, isZoomingOut;

    public bool IntroFinished => introFinished;
    public float IntroProgress => introFinished || moveDuration <= 0 ? 1 : Maths.Clamp01((elapsed - moveStartDelay) / moveDuration);

    public void ZoomIn()
    {
        if (introFinished) (isZoomingIn, isZoomingOut) = (true, false);
    }

    public void ResetZoom()
    {
        if (introFinished) (isZoomingIn, isZoomingOut) = (false, true);
    }

    protected override void OnStarted()
    {
        startPos = Object.Position;
        startRot = Object.Rotation;
    }

    protected override void OnFrame()
    {
        if (!introFinished) Fly();
        else if (isZoomingIn) isZoomingIn = !GlideTo(zoomPosition, zoomRotation);
        else if (isZoomingOut) isZoomingOut = !GlideTo(targetPosition, targetRotation);
    }

    void Fly()
    {
        elapsed += Clock.Step;
        if (elapsed < moveStartDelay) return;
        Approach(startPos, startRot, targetPosition, targetRotation, easeCurve.At(IntroProgress));
        introFinished = IntroProgress >= 1;
    }

    /// <summary>True when the camera is there.</summary>
    bool GlideTo(Vector3 position, Vector3 angles)
    {
        Approach(Object.Position, Object.Rotation, position, angles, Clock.Step * zoomSpeed);
        return Vector3.Distance(Object.Position, position) < Arrived;
    }

    void Approach(Vector3 from, Quaternion fromRotation, Vector3 to, Vector3 toAngles, float share) =>
        Object.SetPlace(Vector3.Lerp(from, to, Maths.Clamp01(share)), Quaternion.Slerp(fromRotation, Quaternion.FromAngles(toAngles), share));
}
