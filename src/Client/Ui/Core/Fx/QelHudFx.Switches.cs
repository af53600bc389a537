namespace Qel;

// How all effects look, for the HUD to set.
public static partial class QelHudFx
{
    /// <summary>Seal rings may use an element that the style sheets draw, in place of their painted glow.</summary>
    public static bool MaterialGlow { get; set; } = true;

    public const string GlowClass = "seal-glow";

    /// <summary>A factor on the radius of seal rings.</summary>
    public static float RimFrac { get; set; } = 1;

    /// <summary>The margin of a styled glow around its host, as a share of the host's width.</summary>
    public static float GlowPad { get; set; } = 0.14f;

    /// <summary>Sheens follow the rounded shape of their host by themselves.</summary>
    public static bool SheenSelfBound { get; set; } = true;

    public static bool LinearNight { get; set; }

    /// <summary>It is night whatever the sun does.</summary>
    public static bool LinearNightForce { get; set; }

    /// <summary>0 by day, 1 by night.</summary>
    public static float LinearNightAmount { get; set; } = 1;

    /// <summary>A rim that fills and numerals such as "1:05", in place of a sweeping hand and "2m".</summary>
    public static bool QuietSweep { get; set; } = true;

    /// <summary>Cooldowns in timer mode show the timer seal in place of the plain veil.</summary>
    public static bool OndaraTimer { get; set; } = true;

    public static bool OndaraTimerNumerals { get; set; } = true;

    /// <summary>The timer seal is eaten away like a pie. Otherwise it shrinks, in <see cref="OndaraTimerSteps"/> steps.</summary>
    public static bool OndaraRadial { get; set; } = true;

    public static int OndaraTimerSteps { get; set; } = 16;
}
