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
        if (IsStopping && !started)
        {
            IsOver = true;
            return;
        }
        if (IsUnheard)
        {
            Pass(into.Length / 2.0 / rate);
            return;
        }
        if (Clip.Samples is not { } samples) return;
        var frames = into.Length / 2;
        var length = samples.Length / Clip.Channels;
        if (length == 0)
        {
            IsOver = true;
            return;
        }
        if (IsPaused && left == 0 && right == 0) return;
        var first = 0;
        if (Delay > 0)
        {
            first = (int)Math.Min(frames, Delay * rate);
            Delay = first < frames ? 0 : Delay - frames / (double)rate;
            if (first == frames) return;
        }
        var quiet = IsPaused || IsStopping;
        float toLeft = quiet ? 0 : Left, toRight = quiet ? 0 : Right;
        if (!started)
        {
            started = true;
            // A sound begins with its own attack.
            (left, right) = (toLeft, toRight);
        }
        float stepLeft = (toLeft - left) / (frames - first), stepRight = (toRight - right) / (frames - first);
        var step = Speed * Clip.Rate / rate;
        var stereo = Clip.Channels == 2;
        for (var frame = first; frame < frames; frame++)
        {
            var at = (int)Position;
            var next = at + 1 < length ? at + 1 : IsLooping ? 0 : at;
            var share = (float)(Position - at);
            const float Scale = 1f / 32768;
            if (stereo)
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
            Position += step;
            if (Position >= 0 && Position < length) continue;
            if (!IsLooping)
            {
                IsOver = true;
                return;
            }
            Position = (Position % length + length) % length;
        }
        (left, right) = (toLeft, toRight);
        IsOver = IsStopping;
    }

    void Pass(double seconds)
    {
        if (IsPaused) return;
        var waited = Math.Clamp(Delay, 0, seconds);
        Delay -= waited;
        Position += (seconds - waited) * Speed * Clip.Rate;
        var length = (double)Clip.Length * Clip.Rate;
        if (Position >= 0 && Position < length) return;
        if (IsLooping && length > 0) Position = (Position % length + length) % length;
        else IsOver = true;
    }
}
