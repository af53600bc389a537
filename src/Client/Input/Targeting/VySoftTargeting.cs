using Qel;

namespace Selvane;

/// <summary>The target key and the crosshair for a camera whose controller has neither. It follows the active controller's settings.</summary>
public sealed class VySoftTargeting : Component
{
    public Key tabTargetKey = Key.Tab;
    public SceneObject? crosshair;
    /// <summary>Whether a crosshair is made when the scene has given none.</summary>
    public bool showCrosshair = true;
    /// <summary>The layers that do not block the sight.</summary>
    public int mask;
    /// <summary>Area abilities are aimed along the view, not with the pointer.</summary>
    public bool softTargetMode;
    /// <summary>Looking at something that is no creature clears the target.</summary>
    public bool LoseLock;

    /// <summary>The controller whose camera looks over the shoulder while the player aims: so far aside, and within these distances.</summary>
    public Selvane3rdPersonInput? S3PI;
    public Vector3 cameraOffset;
    public float minZoomInDistance = 1, maxZoomInDistance = 10;

    readonly TabCycle tab = new();
    readonly Crosshair aiming = new();
    Vector3 oldOffset;
    float oldMinDistance, oldMaxDistance;

    static ControllerSettings? Settings => ClientAPI.GetInputController()?.ControllerSettings;

    /// <summary>Remembers how the controller's camera stands while nobody aims.</summary>
    public void Initiate()
    {
        if (S3PI is not { } view) return;
        oldOffset = view.cameraTargetCenterOffset;
        oldMinDistance = view.cameraMinDist;
        oldMaxDistance = view.cameraMaxDist;
    }

    protected override void OnStarted()
    {
        if (crosshair is null && showCrosshair) crosshair = Crosshair.Make(Object);
    }

    protected override void OnFrame()
    {
        if (Settings is not { } settings) return;
        if (SelvaneInputSystemManager.Instance.SelectTargetWasPressed(tabTargetKey) && !ClientAPI.UIHasFocus()) TabTarget();
        if (S3PI.Live() is not { } view) return;
        (view.cameraTargetCenterOffset, view.cameraMinDist, view.cameraMaxDist) = settings.softTargetMode && !view.cameraFirstPerson
            ? (oldOffset + cameraOffset, minZoomInDistance, maxZoomInDistance)
            : (oldOffset, oldMinDistance, oldMaxDistance);
    }

    public void TabTarget()
    {
        Log.Info("Running tab target");
        if (Settings is { } settings) tab.Next(Foes.All(settings, autoPlay: false), settings);
    }

    protected override void OnLateFrame()
    {
        if (QelSafeClient.Player?.SceneObject is not { } body || Settings is not { } settings) return;
        aiming.SetTarget(body);
        aiming.Show(crosshair, settings);
        if (!Crosshair.Selects(settings)) return;
        var aim = new Crosshair.Aim(Object, settings.maxTargetDistance, ~(mask | 1 << Layers.IgnoreRays), LoseLock);
        var isSettled = (aiming.Ahead(aim, settings) ?? aiming.Around(aim, settings)) is { } hit && aiming.UpdateTarget(hit, aim);
        if (!isSettled && settings.LoseLock) aiming.Lose();
    }
}
