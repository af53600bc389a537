/*
 * Find picks the two keys around a time, and both readers blend the values at those keys by the
 * share it returns. Key times are fractions of the period, so they must rise, and the values need
 * one entry per key.
 */
namespace Qel;

/// <summary>Reads the curves of a stage, which repeat with their period. False means that no two keys enclose the time.</summary>
public static class OndaraFxCurve
{
    public static bool EvalFloat(float[]? times, float[] values, float t, float period, out float v)
    {
        var found = Find(times, t, period, out var key, out var share);
        v = found ? Maths.LerpUnclamped(values[key], values[key + 1], share) : 0;
        return found;
    }

    public static bool EvalColor(float[]? times, Colour[] colors, float t, float period, out Colour c)
    {
        var found = Find(times, t, period, out var key, out var share);
        c = found ? Colour.LerpUnclamped(colors[key], colors[key + 1], share) : Colour.White;
        return found;
    }

    static bool Find(float[]? times, float t, float period, out int key, out float share)
    {
        key = 0;
        share = 0;
        if (times is null || period <= 0) return false;
        // Wraps the time into one period: with a period of 2, 5 becomes 1 and -0.5 becomes 1.5.
        t = Math.Clamp(t - MathF.Floor(t / period) * period, 0, period);
        for (; key < times.Length - 1; key++)
        {
            var (from, to) = (times[key] * period, times[key + 1] * period);
            // The end is excluded, so two keys at one time are passed over and the division below
            // never meets zero.
            if (!(from <= t && t < to)) continue;
            share = (t - from) / (to - from);
            return true;
        }
        return false;
    }
}
