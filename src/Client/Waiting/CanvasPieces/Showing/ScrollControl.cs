namespace Selvane;

/// <summary>Moves a scroll bar a step at a time, for two buttons.</summary>
public sealed class ScrollControl : Component
{
    public CanvasScrollBar? scrollbar;
    /// <summary>In shares of the way.</summary>
    public float scrollStep = 0.1f;

    public void ScrollUp() => scrollbar.Live()?.Value += scrollStep;
    public void ScrollDown() => scrollbar.Live()?.Value -= scrollStep;
}
