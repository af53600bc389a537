namespace Selvane;

/// <summary>Shows a hint over its button for a while when that is clicked.</summary>
public sealed class TooltipButton : Component
{
    public string message = "";
    /// <summary>From the button's pivot, in units of its canvas.</summary>
    public Vector2 offset = new(0, 50);
    /// <summary>In seconds; 0 leaves it there until somebody hides it.</summary>
    public float displayTime = 2;

    CanvasButton? button;
    Routine? shown;

    public void ShowTooltip()
    {
        shown?.Stop();
        CanvasQuickTooltip.Show(message, Object.Position + (Vector3)offset * (button.Live()?.Box.Canvas?.Scale ?? 1));
        if (displayTime > 0) shown = After(displayTime, HideTooltip);
    }

    public void HideTooltip()
    {
        shown = null;
        CanvasQuickTooltip.Hide();
    }

    protected override void OnStarted()
    {
        button = Get<CanvasButton>();
        button?.Clicked += ShowTooltip;
    }

    protected override void OnDisabled()
    {
        if (shown is not null) HideTooltip();
    }

    protected override void OnDestroyed() => button?.Clicked -= ShowTooltip;
}
