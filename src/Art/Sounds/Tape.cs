namespace Diya.Art.Sounds;

/// <summary>
/// A stretch of two-channel sound to lay voices on. On a looping one whatever runs past the end goes on at the start, so that the loop has
/// no seam.
/// </summary>
sealed class Tape(float seconds, bool loops = false)
{
    public const int Rate = 32000;
    readonly int length = (int)(seconds * Rate);
    readonly float[] left = new float[(int)(seconds * Rate)], right = new float[(int)(seconds * Rate)];

    /// <summary>Lays a voice down from a moment on, from -1 far left to 1 far right.</summary>
    public Tape Add(float[] voice, double at = 0, float gain = 1, float side = 0)
    {
        var start = (int)(at * Rate);
        float toLeft = gain * MathF.Sqrt((1 - side) / 2), toRight = gain * MathF.Sqrt((1 + side) / 2);
        for (var i = 0; i < voice.Length; i++)
        {
            var place = start + i;
            if (place >= length)
            {
                if (!loops) break;
                place %= length;
            }
            left[place] += voice[i] * toLeft;
            right[place] += voice[i] * toRight;
        }
        return this;
    }

    /// <summary>Adds the answer of a room: a small share of a large room makes a hall, a large share of a small one a box.</summary>
    public Tape Echo(float share, float size = 1, float damping = 0.35f)
    {
        // Eight walls throw the sound to one another. Each moves a little, so that no single note rings out of the rest.
        const float Sway = 9;
        float[] ways = [1031, 1327, 1523, 1871, 2053, 2381, 2713, 3011];
        var walls = ways.Select(way => new float[(int)(way * size) + 2 * (int)Sway + 2]).ToArray();
        var keep = ways.Select(way => MathF.Pow(0.001f, way / (1.6f * Rate))).ToArray();
        float[] heard = new float[8], soft = new float[8], wetLeft = new float[length], wetRight = new float[length];
        // A loop is heard once before, so that the room is already full at its start.
        for (var pass = loops ? 0 : 1; pass < 2; pass++)
        {
            for (var i = 0; i < length; i++)
            {
                var sum = 0f;
                for (var wall = 0; wall < 8; wall++)
                {
                    var line = walls[wall];
                    // Whole swings in a loop, so that it closes.
                    var swings = MathF.Round((0.35f + wall * 0.09f) * seconds) + 1;
                    var back = ways[wall] * size + Sway * Swing(swings * i / length + wall * 0.13f);
                    var whole = (int)back;
                    var at = (i + pass * length - whole) % line.Length;
                    if (at < 0) at += line.Length;
                    var before = at == 0 ? line.Length - 1 : at - 1;
                    var value = line[at] + (line[before] - line[at]) * (back - whole);
                    soft[wall] = value * (1 - damping) + soft[wall] * damping;
                    sum += heard[wall] = soft[wall] * keep[wall];
                }
                for (var wall = 0; wall < 8; wall++)
                    walls[wall][(i + pass * length) % walls[wall].Length] = (wall % 2 == 0 ? left[i] : right[i]) + heard[wall] - sum * 0.25f;
                wetLeft[i] = heard[0] - heard[2] + heard[4] - heard[6];
                wetRight[i] = heard[1] - heard[3] + heard[5] - heard[7];
            }
        }
        for (var i = 0; i < length; i++)
        {
            left[i] = left[i] * (1 - share * 0.4f) + wetLeft[i] * share * 0.45f;
            right[i] = right[i] * (1 - share * 0.4f) + wetRight[i] * share * 0.45f;
        }
        return this;
    }

    /// <summary>A smooth way up and down between -1 and 1, far cheaper than a sine.</summary>
    static float Swing(float turns)
    {
        var share = MathF.Abs((turns - MathF.Floor(turns)) * 2 - 1);
        return share * share * (3 - 2 * share) * 2 - 1;
    }

    /// <summary>The finished samples, as strong as wished at their loudest.</summary>
    public short[] Finish(float peak, bool stereo)
    {
        if (!loops) FadeOut();
        var loudest = 1e-6f;
        for (var i = 0; i < length; i++)
            loudest = MathF.Max(loudest, stereo ? MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])) : MathF.Abs(left[i] + right[i]) / 2);
        var gain = peak / loudest;
        var samples = new short[stereo ? length * 2 : length];
        for (var i = 0; i < length; i++)
        {
            if (stereo) (samples[i * 2], samples[i * 2 + 1]) = (SoundClip.ToSample(left[i] * gain), SoundClip.ToSample(right[i] * gain));
            else samples[i] = SoundClip.ToSample((left[i] + right[i]) / 2 * gain);
        }
        return samples;
    }

    void FadeOut()
    {
        var fade = Math.Min(length, Rate / 30);
        for (var i = 0; i < fade; i++)
        {
            left[length - 1 - i] *= i / (float)fade;
            right[length - 1 - i] *= i / (float)fade;
        }
    }
}
