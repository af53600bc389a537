using static Qel.QelHudFx;

namespace Qel;

/// <summary>A faint glow that is right by day glares before a dark world, so faint light is dimmed as the sun goes down.</summary>
static class FxNight
{
    /// <summary>How much of the way between day and night is gone in a second.</summary>
    const float DuskSpeed = 0.25f;

    /// <summary>From this alpha on, light is not dimmed.</summary>
    const float Strong = 0.6f;

    /// <summary>Brings <see cref="LinearNightAmount"/> nearer to what the sun says.</summary>
    public static void FollowTheSun(float step)
    {
        if (!LinearNight) return;
        var day = !LinearNightForce && Light.Sun is { } sun ? Maths.Clamp01(sun.Intensity) * Maths.Clamp01(-1.6f * sun.Object.Forward.Y) : 0;
        LinearNightAmount = Maths.MoveTowards(LinearNightAmount, 1 - day, DuskSpeed * step);
    }

    /// <summary>An alpha for this hour: by night the faintest are halved.</summary>
    public static float NightAlpha(float alpha) =>
        !LinearNight || alpha >= Strong ? alpha : Maths.Lerp(alpha, alpha * Maths.SmoothStep(0.5f, 1, alpha / Strong), LinearNightAmount);

    /// <summary>The alpha of a band before a ground of some brightness: by night no more than it would add in linear light.</summary>
    public static float NightBandAlpha(float aGamma, float bg)
    {
        if (!LinearNight || aGamma <= 0) return aGamma;
        var linear = (Decode(aGamma * 0.85f * 0.66f + bg) - Decode(bg)) / 0.45676702f;
        return Maths.Lerp(aGamma, MathF.Min(aGamma, linear), LinearNightAmount);
    }

    static float Decode(float gamma) => gamma <= 0.04045f ? gamma / 12.92f : MathF.Pow((gamma + 0.055f) / 1.055f, 2.4f);
}
