using System.Buffers.Binary;

namespace Diya;

/// <summary>A recorded or computed sound of one or two channels.</summary>
public sealed class SoundClip : EngineObject
{
    readonly Func<short[]>? make;
    Task<short[]>? making;
    volatile short[]? samples;

    /// <summary>A finished sound: samples of all channels in turn.</summary>
    public SoundClip(string name, short[] samples, int channels = 1, int rate = 48000)
        : this(name, channels, rate, samples.Length / channels / (float)rate) =>
        this.samples = samples;

    /// <summary>A sound that is computed on another thread when it is first needed; its length is known before.</summary>
    public SoundClip(string name, float length, int channels, int rate, Func<short[]> make) : this(name, channels, rate, length) => this.make = make;

    SoundClip(string name, int channels, int rate, float length)
    {
        if (channels is not (1 or 2) || rate <= 0)
            throw new ArgumentException($"A sound has one or two channels and a rate, not {channels} and {rate}.");
        Name = name;
        Channels = channels;
        Rate = rate;
        Length = length;
    }

    public override string Name { get; set; }
    public int Channels { get; }
    /// <summary>Samples a second of each channel.</summary>
    public int Rate { get; }
    /// <summary>In seconds.</summary>
    public float Length { get; }
    public bool IsLoaded => samples is not null;

    /// <summary>Starts to make the sound, so that it is ready when it is played.</summary>
    public Task Load()
    {
        if (IsLoaded) return Task.CompletedTask;
        return making ??= Task.Run(() => samples = make!());
    }

    /// <summary>Null until the sound is loaded.</summary>
    internal short[]? Samples => samples;

    /// <summary>The same sound, which can be renamed and destroyed by itself.</summary>
    public SoundClip Copy() => samples is { } made ? new(Name, made, Channels, Rate) : new(Name, Length, Channels, Rate, make!);

    protected override void OnRelease() => samples = [];

    /// <summary>Reads a WAV file of 16-bit samples or floats; null when it is none.</summary>
    public static SoundClip? Decode(string name, ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8)) return null;
        int kind = 0, channels = 0, rate = 0, bits = 0;
        for (var rest = file[12..]; rest.Length >= 8;)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            var content = rest[8..(int)Math.Min(8L + length, rest.Length)];
            if (rest[..4].SequenceEqual("fmt "u8) && content.Length >= 16)
            {
                kind = BinaryPrimitives.ReadUInt16LittleEndian(content);
                channels = BinaryPrimitives.ReadUInt16LittleEndian(content[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(content[4..]);
                bits = BinaryPrimitives.ReadUInt16LittleEndian(content[14..]);
            }
            else if (rest[..4].SequenceEqual("data"u8))
            {
                if (channels is not (1 or 2) || rate is < 1000 or > 400_000) return null;
                return ReadSamples(content, kind, bits) is { } samples ? new(name, samples, channels, rate) : null;
            }
            // Pieces are padded to an even length.
            rest = rest[(int)Math.Min(8L + length + (length & 1), rest.Length)..];
        }
        return null;
    }

    static short[]? ReadSamples(ReadOnlySpan<byte> content, int kind, int bits)
    {
        const int Pcm = 1, Floats = 3;
        short[] samples;
        if (kind == Pcm && bits == 16)
        {
            samples = new short[content.Length / 2];
            for (var i = 0; i < samples.Length; i++) samples[i] = BinaryPrimitives.ReadInt16LittleEndian(content[(i * 2)..]);
            return samples;
        }
        if (kind != Floats || bits != 32) return null;
        samples = new short[content.Length / 4];
        for (var i = 0; i < samples.Length; i++) samples[i] = ToSample(BinaryPrimitives.ReadSingleLittleEndian(content[(i * 4)..]));
        return samples;
    }

    /// <summary>From -1 to 1 to a stored sample.</summary>
    public static short ToSample(float value) => (short)(Math.Clamp(value, -1, 1) * short.MaxValue);
}
