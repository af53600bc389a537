namespace Diya;

public enum SoundFalloff
{
    /// <summary>Down to nothing at the largest distance.</summary>
    Linear,
    /// <summary>Half as loud at twice the smallest distance, as in nature.</summary>
    Logarithmic,
}

/// <summary>A place that sounds come from: one clip that is played, paused and stopped, and any number of one-shots over it.</summary>
public sealed class SoundSource : Component
{
    // How much of a sound from the side the far ear misses.
    const float Separation = 0.8f;

    readonly List<Voice> shots = [];
    Voice? main;
    bool paused;

    public SoundClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;
    public bool IsLooping { get; set; }
    public bool IsMuted { get; set; }
    public bool PlaysAtStart { get; set; }
    /// <summary>Goes on while all other sounds are paused.</summary>
    public bool IgnoresPause { get; set; }
    /// <summary>How much the place matters: 0 is the same everywhere, 1 comes wholly from where the source is.</summary>
    public float Spatial { get; set; }
    /// <summary>Nearer than this it grows no louder.</summary>
    public float SmallestDistance { get; set; } = 1;
    public float LargestDistance { get; set; } = 500;
    public SoundFalloff Falloff { get; set; } = SoundFalloff.Logarithmic;
    /// <summary>Null goes straight to the output.</summary>
    public MixerGroup? Group { get; set; }

    /// <summary>The clip or a one-shot is under way and not paused.</summary>
    public bool IsPlaying => main is { IsOver: false, IsStopping: false, IsPaused: false } || shots.Exists(static shot => !shot.IsOver);

    /// <summary>Where the clip stands, in seconds.</summary>
    public float Time
    {
        get => main is { IsOver: false } voice ? (float)(voice.Position / voice.Clip.Rate) : 0;
        set
        {
            if (main is not { } voice) return;
            lock (Sound.Gate) voice.Position = Math.Clamp(value, 0, voice.Clip.Length) * voice.Clip.Rate;
        }
    }

    /// <summary>Plays the clip from its start, after a delay in seconds.</summary>
    public void Play(float delay = 0)
    {
        Stop();
        paused = false;
        if (Clip.Live() is { } clip && IsActive) Begin(main = new(clip) { Delay = delay });
    }

    /// <summary>Plays a clip once, over whatever plays.</summary>
    public void PlayOnce(SoundClip? clip, float volume = 1)
    {
        if (clip.Live() is null || !IsActive) return;
        shots.RemoveAll(static shot => shot.IsOver);
        var shot = new Voice(clip!) { Strength = volume };
        shots.Add(shot);
        Begin(shot);
    }

    public void Pause() => SetPaused(true);
    public void Resume() => SetPaused(false);

    public void Stop()
    {
        if (main is null) return;
        lock (Sound.Gate) main.IsStopping = true;
        main = null;
    }

    protected internal override void OnEnabled()
    {
        Sound.Add(this);
        if (PlaysAtStart) Play();
    }

    protected internal override void OnDisabled()
    {
        Stop();
        lock (Sound.Gate)
            foreach (var shot in shots) shot.IsStopping = true;
        shots.Clear();
        Sound.Remove(this);
    }

    void Begin(Voice voice)
    {
        Aim(voice, SoundListener.Ears);
        Sound.Start(voice);
    }

    void SetPaused(bool paused)
    {
        this.paused = paused;
        if (main is null) return;
        lock (Sound.Gate) main.IsPaused = paused;
    }

    /// <summary>Brings the voices to where the source is now. Called under the mixer's lock.</summary>
    internal void Update(SceneObject? ears)
    {
        if (main is { IsOver: true }) main = null;
        if (main is not null) Aim(main, ears);
        if (shots.Count == 0) return;
        shots.RemoveAll(static shot => shot.IsOver);
        foreach (var shot in shots) Aim(shot, ears);
    }

    void Aim(Voice voice, SceneObject? ears)
    {
        voice.Speed = Pitch;
        voice.IsLooping = voice == main && IsLooping;
        voice.IsPaused = voice == main && paused || Sound.IsPaused && !IgnoresPause;
        var strength = IsMuted ? 0 : MathF.Max(0, Volume) * voice.Strength * (Group?.Gain ?? 1);
        var side = 0f;
        if (Spatial > 0 && ears is not null)
        {
            var way = ears.LocalDirection(Object.Position - ears.Position);
            var distance = way.Length;
            strength *= Maths.Lerp(1, Weaken(distance), Spatial);
            // Close by, a sound is all around.
            if (distance > 1e-3f) side = way.X / distance * Separation * Spatial * Maths.Clamp01(distance / MathF.Max(0.01f, SmallestDistance));
        }
        (voice.Left, voice.Right) = (strength * MathF.Sqrt(1 - side), strength * MathF.Sqrt(1 + side));
    }

    float Weaken(float distance)
    {
        float near = MathF.Max(0.01f, SmallestDistance), far = MathF.Max(near, LargestDistance);
        if (distance <= near) return 1;
        return Falloff == SoundFalloff.Linear ? 1 - Maths.InverseLerp(near, far, distance) : near / MathF.Min(distance, far);
    }
}
