namespace Qel;

/// <summary>Lets a panel fade, grow and slide in when it is shown, and back out when it is hidden.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class VelmoorWindowAnimator : CanvasPart
{
    /// <summary>The box that grows and slides; the element itself when not set.</summary>
    public CanvasBox? animatedPanel;
    public bool playOnEnable = true, disableAfterHide = true;
    public float duration = 0.24f, hiddenScale = 0.94f;
    public Vector2 hiddenOffset = new(0, -24);

    Vector2 shownPosition;
    Routine? motion;
    /// <summary>The panel stands where a hiding has left it, which is not its place.</summary>
    bool isAway;

    CanvasGroup Group => Get<CanvasGroup>()!;
    CanvasBox Panel => animatedPanel.Live() ?? Box;

    public void Show()
    {
        Object.Active = true;
        Play(Group.Opacity, 1);
    }

    public void Hide()
    {
        if (Object.ActiveInTree) Play(Group.Opacity, 0);
    }

    public void ShowImmediateThenAnimate() => Play(0, 1);

    /// <summary>From 0, hidden, to 1.</summary>
    public void SetVisual(float visibility)
    {
        Group.Opacity = visibility;
        var away = 1 - Maths.Clamp01(visibility);
        Panel.Object.LocalScale = Vector3.One * Maths.Lerp(1, hiddenScale, away);
        Panel.AnchoredPosition = shownPosition + hiddenOffset * away;
    }

    protected override void OnEnabled()
    {
        if (!isAway) shownPosition = Panel.AnchoredPosition;
        isAway = false;
        if (playOnEnable) ShowImmediateThenAnimate();
        else SetVisual(1);
    }

    protected override void OnDisabled()
    {
        motion?.Stop();
        // Whoever switches it off half-way must not find it moved.
        if (!isAway) SetVisual(1);
    }

    void Play(float from, float to)
    {
        motion?.Stop();
        if (IsActive) motion = StartRoutine(Animate(from, to));
    }

    IEnumerable<Wait?> Animate(float from, float to)
    {
        var isHiding = to == 0;
        Group.BlocksPointer = !isHiding;
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Clock.UnscaledStep;
            SetVisual(Maths.Lerp(from, to, Easing.OutCubic(Maths.Clamp01(elapsed / duration))));
            yield return null;
        }
        SetVisual(to);
        Group.Interactable = !isHiding;
        if (!isHiding || !disableAfterHide) yield break;
        isAway = true;
        Object.Active = false;
    }
}
