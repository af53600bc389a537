/*
 * OnFrame watches the bar's fill; a change becomes the new target, moves the glow there and shows
 * it. currentFillAmount then eases towards that target and is never drawn: it only decides how
 * long the glow stays. PulseGlow separately brightens a glow that is already visible.
 */
namespace Selvane;

/// <summary>Marks where a bar goes whenever it changes, until an eased value has caught up.</summary>
public sealed class CanvasEdgeGlow : Component
{
    const float Enough = 0.001f, PulseSeconds = 0.5f;

    public CanvasPicture? mainFillBar, edgeGlowImage;
    public Colour glowColor = new(0.376f, 0.647f, 0.98f);
    public float glowIntensity = 2.5f, animationSpeed = 0.8f;

    float currentFillAmount, targetFillAmount;
    bool isAnimating;
    Routine? pulse;

    public void ShowEdgeGlow()
    {
        edgeGlowImage.Live()?.Object.Active = true;
        PositionEdgeGlow(targetFillAmount);
    }

    public void PositionEdgeGlow(float fillPercent)
    {
        if (mainFillBar.Live()?.Box is not { } bar || edgeGlowImage.Live()?.Box is not { } glow) return;
        // Measured from the bar's middle: on a bar 200 wide, a fill of 0.75 gives 50 and a fill of
        // 0.25 gives -50.
        glow.AnchoredPosition = new(bar.Width * (fillPercent - 0.5f), glow.AnchoredPosition.Y);
    }

    public void PulseGlow()
    {
        // A second pulse at the same time would take the brightened colour for the glow's own and
        // leave it too bright.
        if (pulse is { IsRunning: true } || edgeGlowImage.Live() is not { IsActive: true } glow) return;
        pulse = StartRoutine(Pulse(glow));
    }

    protected override void OnStarted()
    {
        // Both start at the present fill, so the first frame sees no change.
        currentFillAmount = targetFillAmount = mainFillBar?.FillAmount ?? 0;
        if (edgeGlowImage.Live() is not { } glow) return;
        glow.Object.Active = false;
        glow.Colour = glowColor * glowIntensity;
    }

    protected override void OnFrame()
    {
        if (mainFillBar.Live() is not { } bar) return;
        if (MathF.Abs(bar.FillAmount - targetFillAmount) > Enough)
        {
            targetFillAmount = bar.FillAmount;
            isAnimating = true;
            ShowEdgeGlow();
        }
        if (!isAnimating) return;
        // Closes a share of the remaining gap, 1.6% for a step of 0.02 s at speed 0.8, so bigger
        // changes glow longer.
        currentFillAmount = Maths.Lerp(currentFillAmount, targetFillAmount, Clock.Step * animationSpeed);
        if (MathF.Abs(targetFillAmount - currentFillAmount) >= Enough) return;
        currentFillAmount = targetFillAmount;
        isAnimating = false;
        edgeGlowImage.Live()?.Object.Active = false;
    }

    static IEnumerable<Wait?> Pulse(CanvasPicture glow)
    {
        var own = glow.Colour;
        try
        {
            for (var elapsed = Clock.Step; elapsed < PulseSeconds; elapsed += Clock.Step)
            {
                // The factor climbs from 1 to 1.5 at 0.25 s and falls back towards 1 at 0.5 s.
                glow.Colour = own * (1 + 0.5f * Maths.PingPong(2 * elapsed / PulseSeconds, 1));
                yield return null;
            }
        }
        finally
        {
            glow.Colour = own;
        }
    }
}
