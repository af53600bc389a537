using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Diya;

/// <summary>
/// Everything that is heard, mixed by ourselves into two channels at 48 kHz. Without a device, or when frames are stepped, the same happens unheard.
/// </summary>
public static unsafe class Sound
{
    public const int Rate = 48000;
    // The loudest moment of the mix; what would go beyond pulls the whole mix down for a while.
    const float Ceiling = 0.97f, ReleasePerSecond = 0.7f;

    internal delegate void Listening(ReadOnlySpan<float> samples);

    static readonly Lock gate = new();
    static readonly List<Voice> voices = [];
    static readonly List<SoundSource> sources = [];
    static float[] mix = new float[4096];
    static float pull = 1;
    static SDL_AudioStream* stream;

    /// <summary>Pauses everything but the sources that say otherwise.</summary>
    public static bool IsPaused { get; set; }

    /// <summary>Hears what is mixed while no device does.</summary>
    internal static Listening? Heard { get; set; }

    internal static Lock Gate => gate;

    internal static void Start(Voice voice)
    {
        // What nobody hears is not made: a piece of music takes seconds to compute.
        voice.IsUnheard = stream is null && Heard is null && !voice.Clip.IsLoaded;
        if (!voice.IsUnheard) _ = voice.Clip.Load();
        lock (gate) voices.Add(voice);
    }

    internal static void Add(SoundSource source) => sources.Add(source);
    internal static void Remove(SoundSource source) => sources.Remove(source);

    /// <summary>Fills a piece of two channels with what comes next.</summary>
    internal static void Mix(Span<float> into)
    {
        into.Clear();
        lock (gate)
        {
            foreach (var voice in voices) voice.Mix(into, Rate);
            voices.RemoveAll(static voice => voice.IsOver);
        }
        var peak = 0f;
        foreach (var sample in into) peak = MathF.Max(peak, MathF.Abs(sample));
        var from = pull;
        pull = MathF.Min(MathF.Min(1, pull + ReleasePerSecond * into.Length / 2 / Rate), peak > Ceiling ? Ceiling / peak : 1);
        if (from == 1 && pull == 1) return;
        var frames = into.Length / 2;
        for (var frame = 0; frame < frames; frame++)
        {
            // The way down is short, so that the first loud wave is not cut.
            var gain = pull < from ? Maths.Lerp(from, pull, frame / 64f) : Maths.Lerp(from, pull, frame / (float)frames);
            into[frame * 2] = Math.Clamp(into[frame * 2] * gain, -1, 1);
            into[frame * 2 + 1] = Math.Clamp(into[frame * 2 + 1] * gain, -1, 1);
        }
    }

    static void Update()
    {
        Mixer.Main.Update();
        if (sources.Count > 0)
        {
            var ears = SoundListener.Ears;
            lock (gate)
                foreach (var source in sources) source.Update(ears);
        }
        if (stream is null && (voices.Count > 0 || Heard is not null)) PassUnheard();
    }

    static void PassUnheard()
    {
        var frames = (int)(Math.Min(Clock.UnscaledStep, 1) * Rate);
        var piece = Room(frames * 2);
        Mix(piece);
        Heard?.Invoke(piece);
    }

    static Span<float> Room(int length)
    {
        if (mix.Length < length) mix = new float[length];
        return mix.AsSpan(0, length);
    }

    static void Open()
    {
        if (Engine.Options.Screen != ScreenKind.Window || Clock.SteppedBy is not null) return;
        var wanted = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &wanted, &Fill, 0);
        if (stream is null) Log.Info($"There is no sound device ({SDL_GetError()}); the game plays on in silence.");
        else SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>The device's thread wants more.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int wanted, int total)
    {
        try
        {
            for (; wanted > 0; wanted -= 4096 * sizeof(float))
            {
                var piece = Room(Math.Min(4096, (wanted / sizeof(float) + 1) & ~1));
                Mix(piece);
                fixed (float* samples = piece) SDL_PutAudioStreamData(stream, (nint)samples, piece.Length * sizeof(float));
            }
        }
        catch (Exception exception)
        {
            // Nothing may pass into the system's thread.
            Log.Error("The sounds could not be mixed", exception);
        }
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        IsPaused = false;
        Heard = null;
        pull = 1;
        Open();
        Engine.Each(FrameStep.Sound, Update);
        Engine.AtStop(static () =>
        {
            if (stream is not null)
            {
                SDL_DestroyAudioStream(stream);
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
                stream = null;
            }
            voices.Clear();
            sources.Clear();
        });
    }
}
