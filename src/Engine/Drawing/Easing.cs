/*
 * Maps a share of elapsed time to a share of progress, through curves that callers hold as
 * delegates or look up by style sheet name. A few base curves are formulas or Béziers; Mirrored
 * and Joined derive the others from them. Static fields initialise from top to bottom, so a curve
 * must stand above those built from it and above the name table, or they would capture null.
 */
namespace Diya;

/// <summary>How a value gets from its start (0) to its end (1) over time.</summary>
public static class Easing
{
    public delegate float Curve(float share);

    public static readonly Curve Linear = t => t;
    public static readonly Curve Ease = Bezier(0.25f, 0.1f, 0.25f, 1);
    public static readonly Curve In = Bezier(0.42f, 0, 1, 1);
    public static readonly Curve Out = Bezier(0, 0, 0.58f, 1);
    public static readonly Curve InOut = Bezier(0.42f, 0, 0.58f, 1);
    public static readonly Curve InSine = t => 1 - MathF.Cos(t * MathF.PI / 2);
    public static readonly Curve OutSine = t => MathF.Sin(t * MathF.PI / 2);
    public static readonly Curve InOutSine = t => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static readonly Curve InCubic = t => t * t * t;
    public static readonly Curve OutCubic = Mirrored(InCubic);
    public static readonly Curve InOutCubic = Joined(InCubic);
    /// <summary>Swings a little back first.</summary>
    public static readonly Curve InBack = t => t * t * (2.70158f * t - 1.70158f);
    /// <summary>Swings a little past the end and comes back.</summary>
    public static readonly Curve OutBack = Mirrored(InBack);
    public static readonly Curve InOutBack = Joined(InBack);
    /// <summary>
    /// Four parabolas of equal steepness, each touching 1 where it meets the next. The assignment
    /// inside the product shifts t before the second factor reads it, so that factor is squared:
    /// 0.5 becomes about -0.045, giving 0.016 + 0.75 = 0.766.
    /// </summary>
    public static readonly Curve OutBounce = t =>
    {
        const float Steep = 7.5625f, Width = 2.75f;
        if (t < 1 / Width) return Steep * t * t;
        if (t < 2 / Width) return Steep * (t -= 1.5f / Width) * t + 0.75f;
        if (t < 2.5f / Width) return Steep * (t -= 2.25f / Width) * t + 0.9375f;
        return Steep * (t -= 2.625f / Width) * t + 0.984375f;
    };
    public static readonly Curve InBounce = Mirrored(OutBounce);
    /// <summary>
    /// The formula gives about 1.0005 at 1, so the ends are returned as they are.
    /// </summary>
    public static readonly Curve OutElastic = t => t is 0 or 1 ? t : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3) + 1;
    public static readonly Curve InElastic = Mirrored(OutElastic);

    static readonly Dictionary<string, Curve> named = new()
    {
        ["linear"] = Linear, ["ease"] = Ease, ["ease-in"] = In, ["ease-out"] = Out, ["ease-in-out"] = InOut,
        ["ease-in-sine"] = InSine, ["ease-out-sine"] = OutSine, ["ease-in-out-sine"] = InOutSine,
        ["ease-in-cubic"] = InCubic, ["ease-out-cubic"] = OutCubic, ["ease-in-out-cubic"] = InOutCubic,
        ["ease-in-back"] = InBack, ["ease-out-back"] = OutBack, ["ease-in-out-back"] = InOutBack,
        ["ease-in-bounce"] = InBounce, ["ease-out-bounce"] = OutBounce,
        ["ease-in-elastic"] = InElastic, ["ease-out-elastic"] = OutElastic,
    };

    /// <summary>A curve by its name in style sheets; null when there is none.</summary>
    public static Curve? Named(string name) => named.GetValueOrDefault(name);

    /// <summary>A curve through two handles, as <c>cubic-bezier()</c> in style sheets.</summary>
    public static Curve Bezier(float x1, float y1, float x2, float y2) => share =>
    {
        if (share is <= 0 or >= 1) return Math.Clamp(share, 0, 1);
        float low = 0, high = 1, t = share;
        // Halving finds the place on the curve whatever its slope; 16 steps are finer than any screen.
        for (var i = 0; i < 16; i++)
        {
            // Halving needs x to rise steadily with t, which holds while x1 and x2 lie within 0 to
            // 1.
            if (Along(x1, x2, t) < share) low = t;
            else high = t;
            t = (low + high) / 2;
        }
        return Along(y1, y2, t);
    };

    /// <summary>
    /// One coordinate of a cubic Bézier whose ends are fixed at 0 and 1, so the term for the start
    /// drops out.
    /// </summary>
    static float Along(float first, float second, float t) => 3 * (1 - t) * (1 - t) * t * first + 3 * (1 - t) * t * t * second + t * t * t;
    static Curve Mirrored(Curve curve) => t => 1 - curve(1 - t);
    /// <summary>
    /// Runs the curve at double speed and half height, then its mirror image: InCubic at 0.75 gives
    /// 1 - 0.125 / 2 = 0.9375.
    /// </summary>
    static Curve Joined(Curve start) => t => t < 0.5f ? start(2 * t) / 2 : 1 - start(2 - 2 * t) / 2;
}
