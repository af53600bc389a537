namespace Diya;

/// <summary>A point of a <see cref="Curve"/>, with the slopes at which the curve arrives and leaves.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A value over time through keys with tangents. Before the first and after the last key it stays level.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public IReadOnlyList<CurveKey> Keys { get; } = [.. keys.OrderBy(key => key.Time)];

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    /// <summary>Straight lines through the points.</summary>
    public static Curve Linear(params (float Time, float Value)[] points)
    {
        var sorted = points.OrderBy(point => point.Time).ToArray();
        float Slope(int from) => from < 0 || from + 1 >= sorted.Length ? 0
            : (sorted[from + 1].Value - sorted[from].Value) / MathF.Max(1e-6f, sorted[from + 1].Time - sorted[from].Time);
        return new([.. sorted.Select((point, i) => new CurveKey(point.Time, point.Value, Slope(i - 1), Slope(i)))]);
    }

    /// <summary>Through the points without a kink: at each it runs as steeply as the line between its neighbours.</summary>
    public static Curve Smooth(params (float Time, float Value)[] points)
    {
        var sorted = points.OrderBy(point => point.Time).ToArray();
        return new([.. sorted.Select((point, i) =>
        {
            var (before, after) = (sorted[Math.Max(i - 1, 0)], sorted[Math.Min(i + 1, sorted.Length - 1)]);
            var slope = (after.Value - before.Value) / MathF.Max(1e-6f, after.Time - before.Time);
            return new CurveKey(point.Time, point.Value, slope, slope);
        })]);
    }

    /// <summary>Starts and ends level.</summary>
    public static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue) =>
        new(new(startTime, startValue), new(endTime, endValue));

    public float At(float time)
    {
        if (Keys.Count == 0) return 0;
        if (time <= Keys[0].Time) return Keys[0].Value;
        for (var i = 1; i < Keys.Count; i++)
        {
            var next = Keys[i];
            if (time >= next.Time) continue;
            var last = Keys[i - 1];
            var length = next.Time - last.Time;
            float t = (time - last.Time) / length, t2 = t * t, t3 = t2 * t;
            return (2 * t3 - 3 * t2 + 1) * last.Value + (t3 - 2 * t2 + t) * last.Out * length
                + (3 * t2 - 2 * t3) * next.Value + (t3 - t2) * next.In * length;
        }
        return Keys[^1].Value;
    }
}

/// <summary>Colours and strengths over 0 to 1, each with keys of its own.</summary>
public sealed class Gradient((float At, Colour Colour)[] colours, (float At, float Alpha)[]? alphas = null)
{
    public IReadOnlyList<(float At, Colour Colour)> Colours { get; } = [.. colours.OrderBy(key => key.At)];
    public IReadOnlyList<(float At, float Alpha)> Alphas { get; } = [.. (alphas ?? []).OrderBy(key => key.At)];

    public Colour At(float at)
    {
        var colour = Blend(Colours, at, key => key.At, (a, b, share) => Colour.Lerp(a.Colour, b.Colour, share), Colour.White);
        return Alphas.Count == 0 ? colour
            : colour.WithAlpha(Blend(Alphas, at, key => key.At, (a, b, share) => Maths.Lerp(a.Alpha, b.Alpha, share), 1f));
    }

    static TValue Blend<TKey, TValue>(IReadOnlyList<TKey> keys, float at, Func<TKey, float> place, Func<TKey, TKey, float, TValue> mix, TValue none)
    {
        if (keys.Count == 0) return none;
        var next = 0;
        while (next < keys.Count && place(keys[next]) < at) next++;
        if (next == 0) return mix(keys[0], keys[0], 0);
        if (next == keys.Count) return mix(keys[^1], keys[^1], 0);
        return mix(keys[next - 1], keys[next], Maths.InverseLerp(place(keys[next - 1]), place(keys[next]), at));
    }
}
