using Qel;

namespace Selvane;

/// <summary>
/// The game's own way to play, with stick, fingers, keys and mouse: the player runs where the stick points or walks where a click leads,
/// and the camera orbits on two pivots. Other features lead the player through it, with <see cref="AutoPathMoveTo"/>.
/// </summary>
public sealed partial class SelvaneUniversalInput : SteeringInputController
{
    /// <summary>The camera's parents: the outer one turns it, the inner one tilts it.</summary>
    public SceneObject HorizontalPivot = null!, VerticalPivot = null!;
    public SceneObject? CanvasCrosshair;

    AutoChaseHandler autoChaseHandler = null!;
    AutoPlayHandler autoPlayHandler = null!;

    public SelvaneUniversalInput() => clickWalk = new(RequestAttack);

    // Both stand from the start on.
    CameraSettings View => CameraSettings!;
    ControllerSettings Rules => ControllerSettings!;

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        wiring.Event(EVENTS.PLAYER_TELEPORTED, LetGoOfWhoIsFar);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        snapCameraNextFrame = true;
        Scenes.SceneLoaded += SnapCamera;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Scenes.SceneLoaded -= SnapCamera;
        Cursor.Confined = false;
    }

    protected override void OnStarted()
    {
        HorizontalPivot ??= Object;
        VerticalPivot ??= Object;
        base.OnStarted();
        if (CanvasCrosshair is null && Rules.showCrosshair) CanvasCrosshair = Crosshair.Make(Object);
        else Crosshair.Announce(shown: false);
        cameraDist = View.cameraFirstPerson ? 0 : View.zoomCameraDist;
        autoChaseHandler = Object.GetOrAdd<AutoChaseHandler>();
        Object.GetOrAdd<AutoAttackController>();
        Object.GetOrAdd<AutoConsumableHandler>();
        autoPlayHandler = Object.GetOrAdd<AutoPlayHandler>();
        Object.GetOrAdd<QelBlindVeil>();
        Object.GetOrAdd<QelStealthView>();
        if (Engine.Options.Screen != ScreenKind.None) Object.GetOrAdd<QelOndaraFxPrewarm>();
    }

    protected override void OnFrame()
    {
        TrackButtons();
        if (ClientAPI.UIHasFocus() || _keyChange) return;
        if (Controls.SelectTargetWasPressed(Rules.tabTargetKey)) TabTarget();
        if (Input.WasPressed(Key.R)) UIButton_Attack();
    }

    protected override void OnLateFrame() => FollowCrosshair();

    public void CancelAutoPlayOnManualInput()
    {
        if (autoPlayHandler.IsAutoPlaying) autoPlayHandler.StopAutoPlay();
    }
}
