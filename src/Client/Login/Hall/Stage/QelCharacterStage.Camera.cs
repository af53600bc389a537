namespace Qel;

/// <summary>How the view of all pedestals is found.</summary>
public enum OverviewMode
{
    Authored = 0,
    SolveToFitAll = 1,
}

// Where the camera wants to be, and how it gets there.
public sealed partial class QelCharacterStage
{
    /// <summary>The main camera when it is not set.</summary>
    public Camera? stageCamera;
    /// <summary>The flight with which the scene opens; that of the stage's camera when it is not set.</summary>
    public CameraIntroMoveWithFade? introCamera;
    /// <summary>How quickly the camera approaches its target, per second.</summary>
    public float cameraLerpRate = 4.5f;

    public OverviewMode overviewMode;
    public Vector3 authoredOverviewPosition = new(-12.85f, 17.84f, 341.05f), authoredOverviewEuler = new(-0.416f, -0.032f, -0.056f);
    /// <summary>The margin around the pedestals when they are fitted into the view, as a share of their spread.</summary>
    public float overviewPadding = 0.18f;
    /// <summary>How near and how far the fitted view may stand; 0 for as far as it takes.</summary>
    public float minOverviewDistance = 24, maxOverviewDistance;
    /// <summary>For a camera whose own is of no use.</summary>
    public float assumedAspect = 16f / 9;

    Vector3 overviewPosition, desiredCameraPosition;
    Quaternion overviewRotation = Quaternion.Identity, desiredCameraRotation = Quaternion.Identity;
    bool overviewSolved, cameraControlActive;

    public Camera? ActiveCamera => stageCamera.Live() ?? Camera.Main;
    public bool IntroLanded => introCamera.Live()?.IntroFinished ?? true;
    public Vector3 OverviewPosition => overviewPosition;

    /// <summary>Flies to the focused pedestal again, after its framing was changed.</summary>
    public void RefocusCurrent()
    {
        if (focused.Live() is { } anchor) SetCameraTarget(anchor.FocusCameraPosition, anchor.FocusCameraRotation, instant: false);
    }

    public void SetCameraTarget(Vector3 position, Quaternion rotation, bool instant)
    {
        desiredCameraPosition = position;
        desiredCameraRotation = rotation;
        cameraControlActive = true;
        if (instant) stageCamera.Live()?.Object.SetPlace(position, rotation);
    }

    public void SolveOverviewPose()
    {
        if (overviewMode == OverviewMode.Authored)
        {
            overviewPosition = authoredOverviewPosition;
            overviewRotation = Quaternion.FromAngles(authoredOverviewEuler);
            overviewSolved = true;
            return;
        }
        var pedestals = FindAnchors();
        overviewSolved = pedestals.Count > 0 && stageCamera.Exists();
        if (overviewSolved) FitOverview(pedestals, stageCamera!);
    }

    /// <summary>Stands on the side that the characters face, and backs off until the widest and the tallest spread both fit.</summary>
    void FitOverview(List<QelCharacterStageAnchor> pedestals, Camera camera)
    {
        var facings = pedestals.Aggregate(Vector3.Zero, (sum, pedestal) => sum + pedestal.Facing);
        var front = facings.SquaredLength < 0.0001f ? pedestals[0].Facing : facings.Normalised;
        var right = Quaternion.Look(-front) * Vector3.Right;
        var middle = pedestals.Aggregate(Vector3.Zero, (sum, pedestal) => sum + pedestal.Object.Position) / pedestals.Count;
        var offsets = pedestals.ConvertAll(pedestal => pedestal.Object.Position - middle);
        var halfFigure = MathF.Max(0, pedestals.Max(pedestal => pedestal.characterHeight)) / 2;

        var margin = 1 + overviewPadding;
        var halfWidth = offsets.Max(offset => MathF.Abs(Vector3.Dot(right, offset))) * margin;
        var halfHeight = halfFigure + offsets.Max(offset => MathF.Abs(offset.Y));
        var depth = MathF.Max(0, offsets.Max(offset => -Vector3.Dot(front, offset)));

        var opening = MathF.Tan(camera.FieldOfView * Maths.Radians / 2);
        var aspect = camera.Aspect >= 0.1f ? camera.Aspect : assumedAspect;
        var byWidth = halfWidth * margin / MathF.Max(opening * aspect, 0.0001f);
        var byHeight = halfHeight * margin / MathF.Max(opening, 0.0001f);
        var distance = MathF.Max(depth + MathF.Max(byWidth, byHeight), minOverviewDistance);
        if (maxOverviewDistance > 0) distance = MathF.Min(distance, maxOverviewDistance);

        overviewPosition = middle + Vector3.Up * halfFigure + front * distance;
        overviewRotation = Quaternion.Look(-front);
        Note($"Overview solved: pos={overviewPosition} distance={distance:F1} halfWidth={halfWidth:F1} (width-bound={byWidth >= byHeight})");
    }

    /// <summary>The opening flight ends exactly where the stage takes over.</summary>
    void RetargetIntroCamera()
    {
        if (overviewSolved && introCamera.Live() is { } intro)
            (intro.targetPosition, intro.targetRotation) = (overviewPosition, overviewRotation.Angles);
    }

    /// <summary>Moves the camera to the overview of all pedestals. Where none can be found, it stays where it is.</summary>
    void FrameOverview()
    {
        if (!overviewSolved) SolveOverviewPose();
        if (overviewSolved) SetCameraTarget(overviewPosition, overviewRotation, instant: false);
    }

    void DriveCamera()
    {
        if (!cameraControlActive || !IntroLanded || stageCamera.Live()?.Object is not { } camera) return;
        introCamera.Live()?.Enabled = false;
        var share = 1 - MathF.Exp(-MathF.Max(cameraLerpRate, 0.01f) * Clock.Step);
        camera.SetPlace(Vector3.Lerp(camera.Position, desiredCameraPosition, share), Quaternion.Slerp(camera.Rotation, desiredCameraRotation, share));
    }
}
