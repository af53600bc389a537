namespace Selvane;

/// <summary>The mean frame rate of each interval.</summary>
public sealed class FrameRateSample
{
    float timeleft, accum;
    int frames;

    /// <summary>Once in each frame. Null until an interval is over.</summary>
    /// <param name="updateInterval">In seconds.</param>
    public float? Next(float updateInterval)
    {
        if (Clock.Step <= 0) return null;
        timeleft -= Clock.Step;
        accum += 1 / Clock.Step;
        frames += 1;
        if (timeleft > 0) return null;
        var mean = accum / frames;
        timeleft = updateInterval;
        accum = 0;
        frames = 0;
        return mean;
    }
}
