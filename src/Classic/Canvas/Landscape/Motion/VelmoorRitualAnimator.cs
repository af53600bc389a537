namespace Qel;

/// <summary>A ground that lives: rings turn for ever, and a light breathes.</summary>
public sealed class VelmoorRitualAnimator : CanvasPart
{
    public List<CanvasBox> clockwiseRings = [], counterClockwiseRings = [];
    public List<CanvasGraphic> pulseGraphics = [];
    /// <summary>In degrees a second.</summary>
    public float rotationSpeed = 14;
    /// <summary>In radians a second.</summary>
    public float pulseSpeed = 1.8f;
    public float pulseMinimumAlpha = 0.28f;

    GlowingGraphics? lights;

    protected override void OnEnabled() => lights ??= new(pulseGraphics);

    protected override void OnFrame()
    {
        RingTurner.Turn(clockwiseRings, counterClockwiseRings, Clock.UnscaledStep * rotationSpeed);
        lights!.Shine((MathF.Sin((float)Clock.UnscaledTime * pulseSpeed) + 1) / 2, pulseMinimumAlpha);
    }
}
