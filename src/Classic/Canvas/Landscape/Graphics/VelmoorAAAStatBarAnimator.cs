namespace Qel;

/// <summary>
/// Brings a bar to life whose value something else writes: the bright part runs after the value, what was lost trails behind, and the edge
/// between them glows and flashes at each blow.
/// </summary>
public sealed class VelmoorAAAStatBarAnimator : CanvasPart
{
    /// <summary>Below it the bar counts as empty, and has no edge.</summary>
    const float Empty = 0.002f;

    /// <summary>Its fill amount is the value.</summary>
    public CanvasPicture? valueSource;
    public CanvasPicture? mainFill, delayedFill;
    public CanvasBox? edgeGlow;
    public CanvasGroup? edgeGlowGroup;

    // In whole bars a second.
    public float damageFillSpeed = 5.8f, healFillSpeed = 2.8f, trailingFillSpeed = 0.58f;
    /// <summary>In seconds: for so long what was lost stays in sight.</summary>
    public float damageHoldTime = 0.22f, healHoldTime = 0.08f;
    public float idleGlowAlpha = 0.66f, impactGlowBoost = 0.34f, impactGlowDuration = 0.32f;
    public float idlePulseAmount = 0.08f, idlePulseSpeed = 5.2f;

    float displayedValue, trailingValue, lastTarget, holdTimer, impactTimer;

    public float Impact01() => impactGlowDuration > 0 ? Maths.Clamp01(impactTimer / impactGlowDuration) : 0;

    protected override void OnEnabled()
    {
        lastTarget = displayedValue = trailingValue = (valueSource ?? mainFill)?.FillAmount ?? 1;
        holdTimer = 0;
        impactTimer = 0;
        Show();
    }

    protected override void OnLateFrame()
    {
        if (valueSource is null || mainFill is null || delayedFill is null) return;
        var (target, step) = (valueSource.FillAmount, Clock.UnscaledStep);
        if (target != lastTarget) Follow(target);
        displayedValue = Maths.MoveTowards(displayedValue, target, step * (target < displayedValue ? damageFillSpeed : healFillSpeed));
        if (holdTimer > 0) holdTimer -= step;
        else trailingValue = Maths.MoveTowards(trailingValue, displayedValue, step * trailingFillSpeed);
        trailingValue = MathF.Max(trailingValue, displayedValue);
        impactTimer = MathF.Max(impactTimer - step, 0);
        Show();
    }

    void Follow(float target)
    {
        var isLoss = target < lastTarget;
        holdTimer = isLoss ? damageHoldTime : healHoldTime;
        impactTimer = impactGlowDuration;
        trailingValue = MathF.Max(trailingValue, isLoss ? displayedValue : target);
        lastTarget = target;
    }

    void Show()
    {
        mainFill?.FillAmount = displayedValue;
        delayedFill?.FillAmount = trailingValue;
        if (edgeGlow.Live() is not { } edge || edgeGlowGroup.Live() is not { } light) return;
        edge.LowerAnchor = edge.LowerAnchor with { X = displayedValue };
        edge.UpperAnchor = edge.UpperAnchor with { X = displayedValue };
        edge.AnchoredPosition = Vector2.Zero;
        var impact = Impact01();
        edge.Object.LocalScale = new(1 + 0.18f * impact, 1 + 0.08f * impact, 1);
        light.Opacity = displayedValue <= Empty ? 0
            : idleGlowAlpha + idlePulseAmount * MathF.Sin((float)Clock.UnscaledTime * idlePulseSpeed) + impactGlowBoost * impact;
    }
}
