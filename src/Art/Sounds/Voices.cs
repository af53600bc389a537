namespace Diya.Art.Sounds;

/// <summary>The instruments: each gives one note or noise as samples.</summary>
static class Voices
{
    const int Rate = Tape.Rate;

    static float[] Make(float seconds, Func<int, float, float> sample)
    {
        var voice = new float[(int)(seconds * Rate)];
        for (var i = 0; i < voice.Length; i++) voice[i] = sample(i, i / (float)Rate);
        return voice;
    }

    /// <summary>
    /// Something struck that rings: each partial has its place above the note, its strength, and the time in which it fades to a third.
    /// </summary>
    public static float[] Struck(float note, float seconds, params ReadOnlySpan<(float Ratio, float Strength, float Fade)> partials)
    {
        var voice = new float[(int)(seconds * Rate)];
        foreach (var (ratio, strength, fade) in partials)
        {
            var turn = note * ratio * MathF.Tau / Rate;
            if (turn >= MathF.PI) continue;
            // A ringing pair of numbers costs less than a sine for each sample.
            double keep = Math.Exp(-1.0 / (fade * Rate)), pull = 2 * keep * Math.Cos(turn), last = 0, now = strength * Math.Sin(turn);
            for (var i = 0; i < voice.Length; i++)
            {
                voice[i] += (float)now;
                (last, now) = (now, pull * now - keep * keep * last);
            }
        }
        return Soften(voice, 0.0015f);
    }

    public static float[] Bell(float note, float seconds = 2.5f) => Struck(note, seconds,
        (0.5f, 0.25f, seconds * 0.45f), (1, 1, seconds * 0.35f), (1.003f, 0.5f, seconds * 0.3f), (2.01f, 0.45f, seconds * 0.2f),
        (3.02f, 0.2f, seconds * 0.12f), (4.18f, 0.12f, seconds * 0.06f));

    /// <summary>A small wooden or metal tongue over a box: warm and short.</summary>
    public static float[] Tongue(float note, float seconds = 0.6f) =>
        Struck(note, seconds, (1, 1, seconds * 0.22f), (2, 0.18f, seconds * 0.12f), (5.42f, 0.12f, 0.018f), (8.9f, 0.05f, 0.008f));

    /// <summary>A hammered string: a short noise that runs round and round and loses its edges.</summary>
    public static float[] String(float note, float seconds = 3, float brightness = 0.5f, int seed = 1)
    {
        var random = new Random(seed + (int)(note * 16));
        // Smoothing delays by half a sample; what is left beside whole samples is delayed by an all-pass.
        var period = Rate / note - 0.5f;
        var line = new float[(int)(period - 0.2f)];
        var rest = period - line.Length;
        var bend = (1 - rest) / (1 + rest);
        var smooth = 0f;
        for (var i = 0; i < line.Length; i++)
        {
            smooth += (random.NextSingle() * 2 - 1 - smooth) * (0.15f + 0.6f * brightness);
            line[i] = smooth;
        }
        var middle = line.Average();
        for (var i = 0; i < line.Length; i++) line[i] -= middle;
        var keep = MathF.Pow(0.001f, 1 / (note * seconds));
        float last = 0, came = 0, went = 0;
        return Soften(Make(seconds, (i, _) =>
        {
            ref var cell = ref line[i % line.Length];
            var value = cell;
            var soft = (value + last) * 0.5f * keep;
            last = value;
            went = bend * soft + came - bend * went;
            came = soft;
            cell = went;
            return value;
        }), 0.002f);
    }

    /// <summary>A long breathy note that swells and fades, with a little trembling once it stands.</summary>
    public static float[] Flute(float note, float seconds, float slideFrom = 0, int seed = 1)
    {
        var random = new Random(seed);
        float turn = 0, breath = 0;
        var from = slideFrom > 0 ? slideFrom : note;
        return Make(seconds, (_, time) =>
        {
            var slide = Maths.SmoothStep(0, 1, time / 0.12f);
            var trembling = 1 + 0.006f * MathF.Sin(time * 5.2f * MathF.Tau) * Maths.SmoothStep(0, 1, (time - 0.35f) / 0.5f);
            turn += (from + (note - from) * slide) * trembling / Rate;
            turn -= MathF.Floor(turn);
            breath += (random.NextSingle() * 2 - 1 - breath) * 0.25f;
            var swell = Maths.SmoothStep(0, 1, time / 0.09f) * Maths.SmoothStep(0, 1, (seconds - time) / MathF.Min(0.35f, seconds * 0.5f));
            var wave = MathF.Sin(turn * MathF.Tau) + 0.28f * MathF.Sin(turn * 2 * MathF.Tau + 0.4f) + 0.08f * MathF.Sin(turn * 3 * MathF.Tau);
            return (wave * 0.7f + breath * 0.09f) * swell;
        });
    }

    /// <summary>A soft chord tone of several strings that are not quite in tune.</summary>
    public static float[] Pad(float note, float seconds, float rise = 1.6f)
    {
        float[] tuning = [0.9965f, 1, 1.0031f];
        return Make(seconds, (_, time) =>
        {
            var value = 0f;
            foreach (var tune in tuning)
            {
                var turn = time * note * tune * MathF.Tau;
                value += MathF.Sin(turn) + 0.3f * MathF.Sin(turn * 2) + 0.1f * MathF.Sin(turn * 3);
            }
            return value / 3 * Maths.SmoothStep(0, 1, time / rise) * Maths.SmoothStep(0, 1, (seconds - time) / rise);
        });
    }

    /// <summary>A hand drum: a skin whose tone falls as it is struck.</summary>
    public static float[] Drum(float note, float seconds = 0.5f, float fall = 0.35f)
    {
        var turn = 0f;
        return Soften(Make(seconds, (_, time) =>
        {
            turn += note * (1 + fall * MathF.Exp(-time * 30)) / Rate;
            return MathF.Sin(turn * MathF.Tau) * MathF.Exp(-time * 7 / seconds);
        }), 0.001f);
    }

    /// <summary>
    /// Air, gravel or water: noise around a pitch that may move, under a shape of strength. Narrow noise whistles, wide noise rushes.
    /// </summary>
    public static float[] Noise(float seconds, Func<float, float> pitch, Func<float, float> strength, float width = 0.7f, int seed = 1)
    {
        var random = new Random(seed);
        float low = 0, band = 0;
        return Make(seconds, (_, time) =>
        {
            var share = time / seconds;
            var step = 2 * MathF.Sin(MathF.PI * MathF.Min(0.16f, pitch(share) / Rate));
            low += step * band;
            band += step * (random.NextSingle() * 2 - 1 - low - width * band);
            return band * strength(share);
        });
    }

    /// <summary>A sine that glides: drops, chirps.</summary>
    public static float[] Glide(float from, float to, float seconds, float fade = 5)
    {
        var turn = 0f;
        return Soften(Make(seconds, (_, time) =>
        {
            turn += from * MathF.Pow(to / from, time / seconds) / Rate;
            return MathF.Sin(turn * MathF.Tau) * MathF.Exp(-time * fade / seconds);
        }), 0.003f);
    }

    /// <summary>Quick to come, slow to go, as most touched things sound.</summary>
    public static Func<float, float> Burst(float attack = 0.02f, float fade = 5) => share => MathF.Min(1, share / attack) * MathF.Exp(-share * fade);

    public static Func<float, float> Swell(float top = 0.4f) =>
        share => share < top ? Maths.SmoothStep(0, 1, share / top) : Maths.SmoothStep(0, 1, (1 - share) / (1 - top));

    static float[] Soften(float[] voice, float seconds)
    {
        var length = Math.Min(voice.Length, (int)(seconds * Rate));
        for (var i = 0; i < length; i++) voice[i] *= i / (float)length;
        return voice;
    }
}
