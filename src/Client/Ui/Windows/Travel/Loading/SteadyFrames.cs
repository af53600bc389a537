namespace Qel;

/// <summary>Tells when frames have stopped hitching. The yardstick is the median of the last ones, so a slow machine can be steady too.</summary>
sealed class SteadyFrames(int frames, float seconds)
{
    /// <summary>Seconds by which a frame must be late at least, however quick the others are.</summary>
    const float SmallestHitch = 0.034f;

    readonly float[] ring = new float[Math.Clamp(frames, 3, 32)];
    int noted, run;
    float runSeconds;

    public bool IsSteady => run >= ring.Length && runSeconds >= seconds;

    /// <summary>Takes the length of a frame, and says whether they are steady now.</summary>
    public bool Note(float step)
    {
        (run, runSeconds) = IsHitch(step) ? (0, 0) : (run + 1, runSeconds + step);
        ring[noted++ % ring.Length] = step;
        return IsSteady;
    }

    bool IsHitch(float step)
    {
        var count = Math.Min(noted, ring.Length);
        if (count <= 2) return false;
        Span<float> sorted = stackalloc float[count];
        ring.AsSpan(0, count).CopyTo(sorted);
        sorted.Sort();
        var median = sorted[count / 2];
        return step > MathF.Max(2 * median, median + SmallestHitch);
    }
}
