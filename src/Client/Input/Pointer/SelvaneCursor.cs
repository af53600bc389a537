using Qel;

namespace Selvane;

/// <summary>
/// The pointer in the world. It tells objects when it comes, goes and presses (the notices OnPointerOver, OnPointerExit and OnPointerDown),
/// shows what a click would do, and does it. An object with ways of its own claims it, and gets the clicks instead.
/// </summary>
public sealed partial class SelvaneCursor : ListeningComponent
{
    /// <summary>Below every window, so that those close first.</summary>
    const float EscapeOrder = float.MinValue;

    /// <summary>The layers of things that can be pointed at, or that hide them.</summary>
    public int layerMask;
    /// <summary>The layer of names and texts that stand in the world.</summary>
    public string layerForTexts = "Ignore Raycast";
    /// <summary>How far beyond the player the pointer reaches, in metres.</summary>
    public float raycastMaxDistance = 10;
    /// <summary>Within so many metres, what can be used keeps other actions from happening.</summary>
    public float actionBlockMaxDistance = 5;
    public ItemPickupButton itemPickupButton = ItemPickupButton.Right;

    SceneObject? mouseOver;
    bool cameraRotating;

    public static SelvaneCursor? Instance { get => field.Live(); private set; }

    /// <summary>Whether a click would be a window's; also in a scene without a cursor.</summary>
    public static bool PointsAtUI => IsOverUI(Controls.ScreenPoint);

    static SelvaneInputSystemManager Controls => SelvaneInputSystemManager.Instance;

    // Mouse buttons: 0 is the left one.
    public int ActivateButton { get; set; }
    public int PickupButton { get; set; } = 1;
    /// <summary>While set, no click is meant for the world.</summary>
    public bool CanvasIconBeingDragged { get; set; }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.INVENTORY_UPDATE, DropVanishedItem);
        wiring.Escape(EscapeOrder, ClearTarget);
    }

    protected override void OnStarted()
    {
        Instance?.DestroyNow();
        Instance = this;
        Cursor.Visible = true;
        if (itemPickupButton == ItemPickupButton.Left) (ActivateButton, PickupButton) = (1, 0);
    }

    protected override void OnDestroyed()
    {
        Cursor.Visible = true;
        if (Instance is null || Instance == this) Cursor.Show(null);
    }

    protected override void OnFrame()
    {
        FollowClaimRange();
        FindPointed();
        var node = mouseOver?.Get<SelvaneNode>();
        var isForTheWorld = !IsMouseOverUI() && !WorldClicks.AreTaken;
        if (isForTheWorld && Controls.ClickWasPressed) mouseOver?.Send("OnPointerDown");
        // The desktop mode has pictures and clicks of its own.
        if (QelDesktopMode.On) return;
        UseOnArrival();
        _UpdateContextCursor(node);
        isForTheWorld &= !isOverObject();
        // Also a press on a window: it may have closed by the time of the release.
        if (Controls.ClickWasPressed) OnRightClick(down: true, isForTheWorld ? node : null);
        if (isForTheWorld && Controls.ClickWasReleased && Input.HasFocus && !Input.FingerStrays) OnRightClick(down: false, node);
    }

    static bool ClearTarget()
    {
        if (QelSafeClient.Target is null) return false;
        ClientAPI.ClearTarget();
        return true;
    }

    void FindPointed()
    {
        mouseOver = mouseOver.Live();
        if (Camera.Main is not { } camera || QelSafeClient.Player is not { } player) return;
        var reach = Vector3.Distance(camera.Object.Position, player.Position) + raycastMaxDistance;
        var pointed = WorldPress.Mean(reach, layerMask)?.Object;
        if (pointed == mouseOver) return;
        mouseOver?.Send("OnPointerExit");
        mouseOver = pointed;
        pointed?.Send("OnPointerOver");
    }

    public bool IsMouseOverUI() => PointsAtUI;

    /// <param name="screenPoint">In pixels from the bottom left.</param>
    public bool IsMouseOverUI(Vector2 screenPoint) => IsOverUI(screenPoint) || Router.Pick(screenPoint) is CanvasBox;

    static bool IsOverUI(Vector2 point) =>
        Router.HasPointer(Input.LeadingFinger?.Pointer ?? 0) || QelUIPointer.IsOverUI(point) || SelvaneUiSystem.IsMouseOverFrame();

    /// <summary>False at the very edge of the screen.</summary>
    public bool MouseScreenCheck() =>
        Controls.ScreenPoint is { X: not 0, Y: not 0 } point && point.X < Screen.Width - 1 && point.Y < Screen.Height - 1;

    public void SetCameraRotating(bool rotates) => cameraRotating = rotates;
    public bool IsCameraRotating() => cameraRotating;

    public bool isOverInteractiveObject() => IsCloseOver<InteractiveObject>();
    public bool isOverResourceNode() => IsCloseOver<ResourceNode>();

    bool IsCloseOver<T>() where T : Component =>
        mouseOver.Live() is { } pointed && pointed.GetInChildren<T>() is not null
        && QelSafeClient.Player is { } player && Vector3.Distance(pointed.Position, player.Position) <= actionBlockMaxDistance;
}
