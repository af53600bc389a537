namespace Selvane;

/// <summary>Has a list begin at its top each time that its panel appears.</summary>
public sealed class ScrollRectCanvasGroupFixer : Component
{
    /// <summary>The one beside it and the first view below it, when not set.</summary>
    public CanvasGroup? canvasGroup;
    public CanvasScrollView? scrollRect;

    public float showThreshold = 0.01f;
    /// <summary>In seconds: until then the rows have come.</summary>
    public float resetDelay = 0.1f;

    Routine? reset;
    bool wasShown;

    protected override void OnCreated()
    {
        canvasGroup ??= Get<CanvasGroup>();
        scrollRect ??= GetInChildren<CanvasScrollView>(inactive: true);
    }

    protected override void OnEnabled() => ScrollUp();
    protected override void OnDisabled() => reset?.Stop();

    protected override void OnFrame()
    {
        if (canvasGroup.Live() is not { } group) return;
        var isShown = group.Opacity > showThreshold;
        if (isShown && !wasShown) ScrollUp();
        wasShown = isShown;
    }

    void ScrollUp()
    {
        reset?.Stop();
        reset = After(resetDelay, () => scrollRect.Live()?.VerticalPosition = 1);
        wasShown = true;
    }
}
