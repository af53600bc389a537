namespace Selvane;

/// <summary>The name over an item on the ground, on a canvas. It shows for a while once the item has landed, and whenever Alt is held.</summary>
public sealed class GroundItemDisplayCanvas : CanvasPart, IHoverable, IClickable, IMayLeaveScreen
{
    public CanvasPicture? background;
    public Colour backgroundDefaultColor, backgroundSelectedColor;
    public CanvasLabel? text;
    public GroundItemDisplay? groundItemDisplay;

    /// <summary>In seconds.</summary>
    public float displayTime = 5;

    double showTime;

    public void Show() => Enable(true);
    public void Hide() => Enable(false);
    public void OnPointerEnter(CanvasPointer pointer) => background?.Colour = backgroundSelectedColor;
    public void OnPointerExit(CanvasPointer pointer) => background?.Colour = backgroundDefaultColor;
    public void OnPointerClick(CanvasPointer pointer)
    {
        if (groundItemDisplay.Live() is { } drop) GroundLootManager.Instance?.Fetch(drop);
    }

    protected override void OnEnabled()
    {
        background?.Colour = backgroundDefaultColor;
        showTime = Clock.Time;
        Show();
    }

    protected override void OnFrame()
    {
        if (SelvaneInputSystemManager.Instance.Alt) showTime = Clock.Time;
        Enable(Clock.Time < showTime + displayTime && groundItemDisplay.Exists());
    }

    void Enable(bool isShown)
    {
        background?.Enabled = isShown;
        text?.Enabled = isShown;
    }
}
