using Qel;

namespace Selvane;

/// <summary>Sets an element in motion when its group appears, whoever shows it.</summary>
public sealed class CanvasGroupAnimatedElementBridge : Component
{
    /// <summary>Those beside it, when not set.</summary>
    public CanvasGroup? canvasGroup;
    public CanvasMotion? animatedElement;

    /// <summary>The opacity above which it counts as shown.</summary>
    public float showThreshold = 0.01f;
    /// <summary>For what is still to be seen when its own group has faded.</summary>
    public bool playHideOnZero;

    bool isShown;

    bool IsVisible => canvasGroup.Live() is { } group && group.Opacity > showThreshold;

    protected override void OnCreated()
    {
        canvasGroup ??= Get<CanvasGroup>();
        animatedElement ??= Get<CanvasMotion>();
        isShown = IsVisible;
    }

    // After everybody who may have shown it in this frame, so that it is never seen in its place first.
    protected override void OnLateFrame()
    {
        if (IsVisible == isShown) return;
        isShown = !isShown;
        if (CalmMotion.IsOn || animatedElement.Live() is not { } element) return;
        if (isShown) element.MoveIn();
        else if (playHideOnZero) element.MoveOut();
    }
}
