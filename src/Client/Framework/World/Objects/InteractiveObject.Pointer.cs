namespace Selvane;

// Under the pointer it lights up, and a click or a short right click uses it.
public sealed partial class InteractiveObject : IPointerTarget
{
    /// <summary>In seconds; a longer right click turns the view.</summary>
    const float ShortClick = 0.5f;
    /// <summary>From further off the pointer's picture is dimmed; in metres.</summary>
    const float PointerReach = 4;

    public Texture? cursorIcon;
    public bool highlight = true;
    public Colour highlightColour = new(0, 1, 1);
    /// <summary>It stays lit when the pointer leaves.</summary>
    public bool selected;

    bool mouseOver;
    double timeClick;

    /// <summary>The pointer picks targets now, and does not use things.</summary>
    internal static bool IsAiming =>
        SelvaneSettings.Instance is { isMenuBarOpened: false } settings && !settings.isWindowOpened()
        && (ClientAPI.GetInputController()?.ControllerSettings is { softTargetMode: true }
            || Camera.Main?.Get<VySoftTargeting>() is { softTargetMode: true });

    public void Highlight()
    {
        if (highlight) Highlighting.Show(Object, highlightColour);
    }

    public void ResetHighlight()
    {
        if (highlight) Highlighting.Show(Object, null);
    }

    // Not by its own name: the cursor sends a notice of the same one.
    void IPointerTarget.OnPointerOver()
    {
        if (active && !mouseOver)
        {
            SelvaneCursor.Instance?.SetMouseOverObject(Node, cursorIcon, PointerReach);
            Highlight();
        }
        mouseOver = true;
    }

    public void OnPointerLeft()
    {
        mouseOver = false;
        if (Get<SelvaneNode>() is { } node) SelvaneCursor.Instance?.ClearMouseOverObject(node);
        if (!selected) ResetHighlight();
    }

    public void OnPointerPressed()
    {
        if (!IsAiming) WorldUse.Press(Object, Use);
    }

    protected override void OnFrame()
    {
        if (!mouseOver || SelvaneCursor.PointsAtUI) return;
        if (Input.WasPressed(Key.Mouse1)) timeClick = Clock.Time + ShortClick;
        if (Input.WasReleased(Key.Mouse1) && timeClick > Clock.Time) Use();
    }

    protected override void OnDisabled() => OnPointerLeft();

    /// <summary>An altar or a waygate has ways of its own.</summary>
    void Use() => WorldUse.Of(Object)?.Use();
}
