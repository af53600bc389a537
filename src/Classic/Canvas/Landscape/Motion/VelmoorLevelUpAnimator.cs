using System.Globalization;

namespace Qel;

/// <summary>The banner of a new level: it fades in, its emblem springs up, its lines grow, and the number counts up from the last level.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class VelmoorLevelUpAnimator : CanvasPart
{
    /// <summary>The share of the time after which the emblem is largest.</summary>
    const float Spring = 0.55f;

    public SceneObject? emblem;
    public CanvasBox? leftLine, rightLine;
    public CanvasLabel? levelText;
    public CanvasGraphic? glow;
    public int level = 45;
    public bool playOnEnable = true;
    public float duration = 1.15f;

    Routine? sequence;
    float leftWidth, rightWidth;

    public void Play(int newLevel)
    {
        level = Math.Max(newLevel, 1);
        sequence?.Stop();
        sequence = StartRoutine(Reveal());
    }

    /// <summary>Shows the banner as it is after a share of the time.</summary>
    public void Apply(float t)
    {
        Get<CanvasGroup>()!.Opacity = Smooth(2.4f * t);
        emblem?.LocalScale = Vector3.One * (t < Spring ? 0.35f + 0.77f * Smooth(t / Spring) : 1.12f - 0.12f * Smooth((t - Spring) / (1 - Spring)));
        var grown = Smooth((t - 0.15f) / 0.72f);
        leftLine?.Width = grown * leftWidth;
        rightLine?.Width = grown * rightWidth;
        levelText?.Plain = MathF.Round(Maths.Lerp(Math.Max(level - 1, 1), level, Maths.Clamp01(t))).ToString(CultureInfo.InvariantCulture);
        glow?.Colour = glow.Colour.WithAlpha(0.2f + 0.65f * MathF.Sin(t * MathF.PI));
    }

    protected override void OnCreated()
    {
        leftWidth = leftLine?.Width ?? 0;
        rightWidth = rightLine?.Width ?? 0;
    }

    protected override void OnEnabled()
    {
        if (playOnEnable) Play(level);
        else Apply(1);
    }

    protected override void OnDisabled() => sequence?.Stop();

    static float Smooth(float x) => Maths.SmoothStep(0, 1, x);

    IEnumerable<Wait?> Reveal()
    {
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Clock.UnscaledStep;
            Apply(Maths.Clamp01(elapsed / duration));
            yield return null;
        }
        Apply(1);
    }
}
