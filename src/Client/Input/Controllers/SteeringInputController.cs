using Qel;

namespace Selvane;

/// <summary>The base of controllers whose player runs where a stick or the keys point, seen from a camera that the player turns.</summary>
public abstract partial class SteeringInputController : SelvaneInputController
{
    /// <summary>The buttons on the screen that start and end an auto-run; one of them shows at a time.</summary>
    public SceneObject? autoRunON, autoRunOFF;
    /// <summary>How fast the pointer turns the view, and the wheel zooms it; below 0, the wheel brings it closer when turned away.</summary>
    public float MouseVelocity = 0.035f, MouseWheelVelocity = -1;

    /// <summary>Held since a press on the world.</summary>
    protected bool leftButtonDown, rightButtonDown;
    protected bool mouseOverUI;
    /// <summary>The player is choosing a key for an action, and presses mean nothing else.</summary>
    protected bool _keyChange;
    protected bool noMove;

    Leadership? runLead;

    private protected readonly CameraShake shake = new();
    private protected readonly Pinch pinch = new();
    private protected readonly BodyOutOfView bodyOutOfView = new();

    bool holdsPointer;

    public override bool StandsStill => noMove;

    /// <summary>Where the player looks, in degrees from 0 to 360.</summary>
    public float PlayerYaw
    {
        get => Maths.Repeat(Target?.Angles.Y ?? 0, 360);
        set => Target?.Angles = Target.Angles with { Y = value };
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.MOUSE_SENSITIVE, TakeSensitivity);
        wiring.Event("CHANGE_KEY", change => _keyChange = change.eventArgs is ["T", ..]);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ClientAPI.InputControllerActivated(this);
        TakeSensitivity();
    }

    protected override void OnFocus(bool focused)
    {
        if (!focused) movement.Release();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        leftButtonDown = rightButtonDown = ClientAPI.mouseLook = false;
        HoldPointer(false);
        bodyOutOfView.Show();
    }

    void TakeSensitivity()
    {
        if (SelvaneSettings.Instance?.GetGeneralSettings() is not { } settings) return;
        MouseVelocity = settings.sensitivityMouse;
        MouseWheelVelocity = settings.sensitivityWheelMouse;
    }

    public override void AutoRunON()
    {
        // A run that a key has begun is ended by the button, too.
        if (movement.Autorun) ToggleRunByKey();
        else SetAutoRun(true);
    }

    public override void AutoRunOFF() => SetAutoRun(false);

    void SetAutoRun(bool runs)
    {
        if (runs) runLead = Feet.Take(Leader.AutoRun, _ => SetAutoRun(false));
        else Feet.Leave(runLead);
        autoRun = runs;
        autoRunOFF.Live()?.Active = runs;
        autoRunON.Live()?.Active = !runs;
        SelvaneEventSystem.DispatchIfHeard("AUTO_RUN", runs ? "Y" : "N");
    }

    /// <summary>Holds the player in place until further notice.</summary>
    [Notice]
    public void NoMove(bool stands) => noMove = stands;

    /// <summary>Lets the camera tremble by so many metres along each of its axes.</summary>
    [Notice]
    public void Shake(Vector3 power) => shake.forcePower = -power;

    /// <summary>Whether the mouse turns the view without a button being held.</summary>
    public abstract bool IsMouseLook();

    /// <summary>Turns the view by a movement of the mouse.</summary>
    public abstract void ApplyMouseToCamera(float x, float y);

    /// <summary>Positive when fingers part or the wheel turns away from the player.</summary>
    public float GetZoomValue() => Controls.TouchCount > 0 ? pinch.Step : Controls.Scroll;

    private protected void TrackButtons()
    {
        mouseOverUI = SelvaneCursor.PointsAtUI;
        var isForTheWorld = !mouseOverUI && !_keyChange;
        leftButtonDown = Controls.Clicked && (leftButtonDown || isForTheWorld && Controls.ClickWasPressed);
        rightButtonDown = Controls.RightClicked && (rightButtonDown || isForTheWorld && Controls.RightClickWasPressed);
    }

    /// <summary>Tells the cursor whether the player looks around, and turns the view while the right button is held.</summary>
    private protected void FollowMouse()
    {
        var turns = rightButtonDown && !CameraGrabbed && Controls.TouchCount == 0;
        // The desktop mode hides the pointer itself.
        HoldPointer(turns && !QelDesktopMode.On);
        if (CameraGrabbed) return;
        if (mouseOverUI) SelvaneLogger.LogTraceMessage("Mouse over UI");
        if (!IsMouseLook()) ClientAPI.mouseLook = leftButtonDown || rightButtonDown;
        // What the pointer did on its way to the press turns nothing.
        if (turns && !Controls.RightClickWasPressed) ApplyMouseToCamera(Controls.PointerDelta.X, Controls.PointerDelta.Y);
    }

    void HoldPointer(bool holds)
    {
        if (holds != holdsPointer) Cursor.IsStill = holdsPointer = holds;
    }

    /// <summary>Whether the view is the mouse's now: by the right button, or by a setting that open windows may suspend.</summary>
    private protected bool MouseSteers(bool followsMouse, bool windowsBlock)
    {
        var isBlocked = windowsBlock && SelvaneSettings.Instance is { } windows && (windows.isMenuBarOpened || windows.isWindowOpened());
        return rightButtonDown || followsMouse && !isBlocked;
    }

    /// <summary>The pitch after the mouse went up by so much, in degrees.</summary>
    private protected float PitchAfter(float pitch, float y)
    {
        var isInverted = SelvaneSettings.Instance?.GetGeneralSettings().invertMouse ?? false;
        var after = pitch + (isInverted ? -y : y) * MouseVelocity * -100;
        if (after < 0) after += 360;
        SelvaneLogger.LogTraceMessage($"Camera pitch: {pitch} and new pitch: {after}");
        return after;
    }
}
