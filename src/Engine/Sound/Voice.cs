namespace Diya;

/// <summary>One sound as it plays. The game sets where it should be, the mixing thread takes it there without a crack.</summary>
sealed class Voice(SoundClip clip)
{
    public readonly SoundClip Clip = clip;
    /// <summary>How loud a one-shot is beside its source.</summary>
    public float Strength = 1;
    public bool IsLooping, IsPaused, IsStopping;
    public double Delay;
    /// <summary>Samples of the clip for one of the output.</summary>
    public double Speed = 1;
    public float Left, Right;

    float left, right;
    bool started;

    /// <summary>In samples of each channel.</summary>
    public double Position;
    public bool IsOver { get; private set; }
    /// <summary>It has no samples, and only takes its time.</summary>
    public bool IsUnheard;

    /// <summary>Adds the next samples to a mix of two channels.</summary>
    public void Mix(Span<float> into, int rate)
    {
        if (IsOver) return;
        if (IsStopping && !started) IsOver = true;
        else if (IsUnheard) Pass(into.Length / 2.0 / rate);
        else if (Clip.Samples is { } samples) Play(samples, into, rate);
    }

    void Play(ReadOnlySpan<short> samples, Span<float> into, int rate)
    {
        if (samples.Length < Clip.Channels)
        {
            IsOver = true;
            return;
        }
        if (IsPaused && left == 0 && right == 0) return;
        into = into[(2 * Wait(into.Length / 2, rate))..];
        if (into.IsEmpty) return;
        var (toLeft, toRight) = IsPaused || IsStopping ? (0, 0) : (Left, Right);
        // A sound begins with its own attack.
        if (!started)
        {
            started = true;
            left = toLeft;
            right = toRight;
        }
        if (!Add(samples, into, Speed * Clip.Rate / rate, toLeft, toRight)) return;
        (left, right) = (toLeft, toRight);
        IsOver = IsStopping;
    }

    /// <summary>How many of the next samples pass before it begins.</summary>
    int Wait(int most, int rate)
    {
        if (Delay <= 0) return 0;
        var waited = (int)Math.Min(most, Delay * rate);
        Delay = waited < most ? 0 : Delay - most / (double)rate;
        return waited;
    }

    /// <summary>The loudness changes evenly on the way. False when the clip has ended.</summary>
    bool Add(ReadOnlySpan<short> samples, Span<float> into, double step, float toLeft, float toRight)
    {
        const float Scale = 1f / 32768;
        var frames = into.Length / 2;
        var length = samples.Length / Clip.Channels;
        var isStereo = Clip.Channels == 2;
        float stepLeft = (toLeft - left) / frames, stepRight = (toRight - right) / frames;
        for (var frame = 0; frame < frames; frame++)
        {
            var at = (int)Position;
            var next = at + 1 < length ? at + 1 : IsLooping ? 0 : at;
            var share = (float)(Position - at);
            if (isStereo)
            {
                into[frame * 2] += (samples[at * 2] + (samples[next * 2] - samples[at * 2]) * share) * Scale * left;
                into[frame * 2 + 1] += (samples[at * 2 + 1] + (samples[next * 2 + 1] - samples[at * 2 + 1]) * share) * Scale * right;
            }
            else
            {
                var value = (samples[at] + (samples[next] - samples[at]) * share) * Scale;
                into[frame * 2] += value * left;
                into[frame * 2 + 1] += value * right;
            }
            left += stepLeft;
            right += stepRight;
            if (!Advance(step, length)) return false;
        }
        return true;
    }

    void Pass(double seconds)
    {
        if (IsPaused) return;
        var waited = Math.Clamp(Delay, 0, seconds);
        Delay -= waited;
        Advance((seconds - waited) * Speed * Clip.Rate, (double)Clip.Length * Clip.Rate);
    }

    /// <summary>Goes on by so many samples, and from an end to the other when it repeats. False when it is over.</summary>
    bool Advance(double by, double length)
    {
        Position += by;
        if (Position >= 0 && Position < length) return true;
        if (IsLooping && length > 0) Position = (Position % length + length) % length;
        else IsOver = true;
        return !IsOver;
    }
}
