namespace Selvane;

public delegate void BindingActionResult();

/// <summary>
/// The one place where the game asks what the player does with keys, pointer and fingers. Bindings are looked up at each question,
/// so a changed key works at once. It answers also while the player writes: whoever must not act then asks for the UI's focus.
/// </summary>
[Service]
public sealed partial class SelvaneInputSystemManager : Component
{
    static SelvaneInputSystemManager? m_instance;

    /// <summary>There always is one.</summary>
    public static SelvaneInputSystemManager Instance => m_instance = m_instance.Live()
        ?? Scenes.FindComponent<SelvaneInputSystemManager>()
        ?? new SceneObject(typeof(SelvaneInputSystemManager).FullName!).Add<SelvaneInputSystemManager>();

    protected override void OnStarted() => m_instance = m_instance.Live() ?? this;

    public Vector2 MoveVectorRaw => new(Input.Axis("Horizontal"), Input.Axis("Vertical"));
    /// <summary>In pixels from the bottom left.</summary>
    public Vector3 ScreenPoint => Input.Pointer;
    public Vector3 PointerDelta => new(Input.Axis("Mouse X"), Input.Axis("Mouse Y"), 0);
    /// <summary>0.1 for each notch away from the player.</summary>
    public float Scroll => Input.Axis("Mouse ScrollWheel");

    public bool Submit => Input.IsHeld(Key.Return);
    public bool SubmitWasPressed => Input.WasPressed(Key.Return);
    public bool SubmitWasReleased => Input.WasReleased(Key.Return);

    public bool Cancel => Input.IsHeld(Key.Escape);
    public bool CancelWasPressed => Input.WasPressed(Key.Escape);
    public bool CancelWasReleased => Input.WasReleased(Key.Escape);

    public bool Clicked => Input.IsHeld(Key.Mouse0);
    public bool ClickWasPressed => Input.WasPressed(Key.Mouse0);
    public bool ClickWasReleased => Input.WasReleased(Key.Mouse0);

    public bool RightClicked => Input.IsHeld(Key.Mouse1);
    public bool RightClickWasPressed => Input.WasPressed(Key.Mouse1);
    public bool RightClickWasReleased => Input.WasReleased(Key.Mouse1);

    public bool Shift => (Input.Modifiers & Modifiers.Shift) != 0;
    public bool Alt => (Input.Modifiers & Modifiers.Alt) != 0;

    public bool SelectTargetWasPressed(Key key) => Input.WasPressed(key);
    public bool ButtonWasPressed(Key key, string action) => Input.WasPressed(key);
    public bool ButtonWasReleased(Key key, string action) => Input.WasReleased(key);
    public bool SceneLoaderWasPressed => Input.AnyWasPressed;

    public int TouchCount => Input.Touches.Count;
    public bool TouchBegun(int index) => Input.Touches[index].Phase == TouchPhase.Began;
    public bool TouchMoved(int index) => Input.Touches[index].Phase == TouchPhase.Moved;
    public bool TouchEnded(int index) => Input.Touches[index].Phase == TouchPhase.Ended;
    public bool TouchCanceled(int index) => Input.Touches[index].Phase == TouchPhase.Cancelled;
    public Vector2 TouchPosition(int index) => Input.Touches[index].Position;
    public int TouchId(int index) => Input.Touches[index].Pointer;

    // Keys are bound in the settings and sticks write virtual axes, so the windows and sticks that call these need nothing done.
    public string GetButtonBinging(string action, bool alternative) => "";
    public void SetButtonBinging(string action, BindingActionResult onCancel, BindingActionResult onSuccess, bool alternative) { }
    public void Init() { }
    public void RegisterVirtualJoystick() { }
    public void UnregisterVirtualJoystick() { }
    public void SetValueVirtualJoystick(float x, float y) { }
}
