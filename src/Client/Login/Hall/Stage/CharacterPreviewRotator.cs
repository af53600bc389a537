namespace Qel;

/// <summary>Lets the player turn a preview by dragging anywhere, and can spin it slowly while nobody does.</summary>
public sealed class CharacterPreviewRotator : Component
{
    /// <summary>The object that is turned: its own when none is set.</summary>
    public SceneObject? target;
    /// <summary>Degrees for each pixel.</summary>
    public float dragSensitivity = 0.4f;
    /// <summary>How quickly the preview follows, per second; 0 for at once.</summary>
    public float smoothness = 12;
    /// <summary>Degrees a second; 0 for no spin.</summary>
    public float autoRotateSpeed;
    /// <summary>Seconds after the last drag.</summary>
    public float autoRotateResumeDelay = 1.5f;
    public bool suppressWhenOverUI = true;

    Quaternion baseRotation;
    float targetYaw, currentYaw;
    bool wasPressed;
    Vector2 lastPointerPos;
    double lastDragTime = -999;

    SceneObject Turned => target.Live() ?? Object;

    /// <summary>The place of the first finger, else of the mouse; null while neither is down.</summary>
    static Vector2? PressedAt => Input.Touches is [var finger, ..]
        ? finger.IsDown ? finger.Position : null
        : Input.IsHeld(Key.Mouse0) ? Input.Pointer : null;

    protected override void OnStarted() => baseRotation = Turned.Rotation;

    protected override void OnFrame()
    {
        HandleInput();
        if (wasPressed) lastDragTime = Clock.Time;
        else if (autoRotateSpeed > 0 && Clock.Time - lastDragTime >= autoRotateResumeDelay) targetYaw += autoRotateSpeed * Clock.Step;

        var share = 1 - MathF.Exp(-smoothness * Clock.Step);
        currentYaw = smoothness > 0 ? currentYaw + Maths.DeltaAngle(currentYaw, targetYaw) * share : targetYaw;
        Turned.Rotation = baseRotation * Quaternion.About(Vector3.Up, currentYaw);
    }

    void HandleInput()
    {
        if (PressedAt is not { } pointer)
        {
            wasPressed = false;
            return;
        }
        if (wasPressed) targetYaw -= (pointer.X - lastPointerPos.X) * dragSensitivity;
        else wasPressed = !suppressWhenOverUI || Router.Pick(pointer) is null;
        lastPointerPos = pointer;
    }
}
