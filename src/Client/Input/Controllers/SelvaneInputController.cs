namespace Selvane;

/// <summary>
/// Through what the player moves and sees. It sits on the camera, and the one that started last is the active one: the player's body
/// asks it for the way before each step, and has it place the camera after all steps of the frame.
/// </summary>
public abstract class SelvaneInputController : ListeningComponent
{
    /// <summary>In degrees, whatever a scene's settings say.</summary>
    const float FieldOfView = 55;

    /// <summary>The way that the keys ask for in this frame: Z ahead, X to the right.</summary>
    protected Vector3 playerAccel;

    public CameraSettings? CameraSettings { get; protected set; }
    public ControllerSettings? ControllerSettings { get; protected set; }

    /// <summary>The object that it turns and that its camera follows: the player's body, or what that rides.</summary>
    public SceneObject? Target { get => field.Live(); set; }

    /// <summary>While set, somebody else places the camera.</summary>
    public bool CameraGrabbed { get; set; }
    /// <summary>Set while the wheel turns a building that is being placed.</summary>
    public bool MouseWheelDisabled { get; set; }
    /// <summary>Set while the player aims.</summary>
    public bool ZoomActive { get; set; }
    /// <summary>Set by the player's body while it is locked in place.</summary>
    public bool BlockMovement { get; set; }
    public bool autoRun { get; protected set; }
    /// <summary>Somebody holds the player in place, as an open menu does.</summary>
    public virtual bool StandsStill => false;

    public bool IsMoving => playerAccel != Vector3.Zero;

    /// <summary>Whether a player who stands in a fight turns to the target unasked, as one does who steers by clicks alone.</summary>
    public virtual bool FacesTargetInCombat => false;

    private protected static SelvaneInputSystemManager Controls => SelvaneInputSystemManager.Instance;

    protected override void Listen(Wiring wiring) { }

    protected override void OnStarted()
    {
        if (CameraSettings is null) LoadSettings();
    }

    /// <summary>Takes the settings of the active scene, and gives them to the camera.</summary>
    public virtual void LoadSettings()
    {
        var all = Resources.Load<CameraScenesSettings>("Settings/CameraScenesSettings") ?? new();
        var scene = all.GetSceneInfo(Scenes.Active.Name);
        CameraSettings = scene.CameraSettings ?? new();
        ControllerSettings = scene.ControllerSettings ?? new();
        if (Get<Camera>() is { } camera) Apply(CameraSettings, camera);
    }

    // The settings also describe a lens, stereo eyes and ways of rendering, which our cameras do not have.
    static void Apply(CameraSettings settings, Camera camera)
    {
        camera.Clear = settings.clearFlags;
        camera.Background = settings.background;
        camera.Viewport = settings.normalizedViewPortRect;
        camera.Near = settings.nearClipPlane;
        camera.Far = settings.farClipPlane;
        camera.FieldOfView = FieldOfView;
        camera.IsOrthographic = settings.orthographic;
        camera.OrthographicSize = settings.orthographicSize;
        camera.Order = settings.depth;
        camera.Mask = settings.cullingMask & Layers.World;
        camera.Target = settings.targetTexture;
    }

    public virtual void AutoRunON() { }
    public virtual void AutoRunOFF() { }

    /// <summary>The server has set the player down so many metres from where he stood.</summary>
    public virtual void OnSetDown(float distance) { }

    /// <summary>Where the player wants to go in this frame, in the world; zero for standing.</summary>
    public abstract Vector3 GetPlayerMovement();

    /// <summary>Places the camera, after everything has moved.</summary>
    public abstract void RunCameraUpdate();
}
