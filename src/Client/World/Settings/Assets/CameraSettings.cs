/*
 * Carries the camera values of a scene as plain data. CameraScenesSettings.GetSceneInfo picks one
 * whole object: the scene's own, else the shared default, else the one loaded from Resources.
 * Nothing is merged field by field, so a value that a scene's own object leaves unset keeps the
 * initialiser below and not the shared default's value.
 */
using System.Text.Json.Serialization;

namespace Selvane;

/// <summary>How a scene's camera sees, and how it follows the player.</summary>
public sealed class CameraSettings
{
    public CameraClear clearFlags = CameraClear.Sky;
    public Colour background;
    public bool orthographic;
    public float orthographicSize = 5;
    /// <summary>
    /// In degrees, matching the lens below: 50 mm before a sensor 24 mm high sees 2 * atan(12 / 50)
    /// = 26.99 from top to bottom.
    /// </summary>
    public float fieldOfView = 26.99f;

    // A lens as photographers set it: millimetres, seconds and f-numbers.
    public bool physicalCamera;
    public int iso = 200;
    public float shutterSpeed = 0.005f, aperture = 16, focusDistance = 10, focalLength = 50;
    public int bladeCount = 5;
    public Vector2 curvature = new(2, 11);
    public float barrelClipping = 0.25f, anamorphism;
    public Vector2 sensorSize = new(36, 24), lensShift;

    /// <summary>
    /// In shares of the target and not in pixels: from 0, 0 with width and height 1 it covers the
    /// whole target.
    /// </summary>
    public Rect normalizedViewPortRect = new(0, 0, 1, 1);
    public float nearClipPlane = 0.25f, farClipPlane = 20000;
    public float depth;
    [JsonConverter(typeof(LayerNames))]
    public int cullingMask;
    /// <summary>3 stands for shading after everything was drawn.</summary>
    public int renderingPath = 3;
    public RenderTarget? targetTexture;
    public int targetDisplay;
    /// <summary>3 for both.</summary>
    public float targetEye = 3;
    public bool hdr = true, allowMSAA = true, allowDynamicResolution = true, forceIntoRT = true, occlusionCulling = true;
    public float stereoConvergence = 10, stereoSeparation = 0.022f;

    /// <summary>The layers that push the camera towards the player.</summary>
    [JsonConverter(typeof(LayerNames))]
    public int obstacleLayers;

    public bool allowZoom;
    /// <summary>
    /// Both points have the value 1, so the curve is flat until a designer shapes it.
    /// </summary>
    public Curve zoomChange = Curve.Linear((0, 1), (1, 1));
    public float zoomSpeed = 5;
    public Curve zoomSpeedModification = Curve.Linear((0, 1), (1, 1));
    /// <summary>
    /// These give back what is put in, 0.5 for 0.5, so each axis runs evenly between its two ends.
    /// </summary>
    public Curve zoomPositionX = Curve.Linear((0, 0), (1, 1)), zoomPositionY = Curve.Linear((0, 0), (1, 1)),
        zoomPositionZ = Curve.Linear((0, 0), (1, 1));
    public float zoomCameraDist = 5, cameraMaxDist = 20, cameraMinDist;

    public bool allowRotateYaw, allowChangePitch;
    public float maxPitch = 45, minPitch = -45, idealPitch = 40;
    public float maxYaw = -180, minYaw = 180, idealYaw = 20;

    public float height = 8;
    public bool cameraFirstPerson, mouseLookLocked;
    public bool blockFollowMouseWhenWindowOpened = true;
    public float headHeightAbovePlayerOrigin = 1.8f;
    public Vector3 cameraTargetCenterOffset;
    public bool cameraFollowMouse;
}
