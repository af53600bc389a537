namespace Selvane;

/// <summary>One of the six volumes that the player sets. The record keeps decibels; most windows show percent.</summary>
public sealed class AudioChannel
{
    /// <summary>The event after each change: several windows may show the same volume.</summary>
    public const string Changed = "AUDIO_LEVEL_UPDATE";

    delegate ref float LevelIn(SelvaneAudioSettings record);

    const float Inaudible = 0.01f;

    readonly LevelIn level;

    AudioChannel(string name, string mixerParam, float seededPercent, LevelIn level)
    {
        Name = name;
        MixerParam = mixerParam;
        SeededPercent = seededPercent;
        this.level = level;
    }

    public static AudioChannel Master { get; } = new("master", "masterVol", 100, static record => ref record.masterLevel);
    public static AudioChannel Music { get; } = new("music", "musicVol", 75, static record => ref record.musicLevel);
    public static AudioChannel Sfx { get; } = new("sfx", "sfxVol", 90, static record => ref record.sfxLevel);
    public static AudioChannel Ui { get; } = new("ui", "uiVol", 85, static record => ref record.uiLevel);
    public static AudioChannel Ambient { get; } = new("ambient", "AmbientVol", 70, static record => ref record.ambientLevel);
    public static AudioChannel Footsteps { get; } = new("footsteps", "FootstepsVol", 70, static record => ref record.footstepsLevel);

    public static IReadOnlyList<AudioChannel> All { get; } = [Master, Music, Sfx, Ui, Ambient, Footsteps];

    /// <summary>The channel's name in the settings windows, whose sliders are named after it.</summary>
    public string Name { get; }
    public string MixerParam { get; }
    /// <summary>Its volume on a new device.</summary>
    public float SeededPercent { get; }

    /// <summary>In decibels. A new one is heard at once, and stored with the record.</summary>
    public float Level
    {
        get => SelvaneSettings.Instance is { } settings ? LevelOf(settings.GetAudioSettings()) : Mixer.Silence;
        set
        {
            if (SelvaneSettings.Instance is not { } settings) return;
            level(settings.GetAudioSettings()) = value;
            settings.masterMixer?.SetVolume(MixerParam, value);
            // What plays past the mixer's groups goes with them.
            (SoundSystem.MusicVolume, SoundSystem.SoundEffectVolume) = (Music.Percent / 100, Sfx.Percent / 100);
            SoundSystem.SaveSoundSettings();
            SelvaneEventSystem.DispatchIfHeard(Changed);
        }
    }

    public float Percent
    {
        get => DbToPercent(Level);
        set => Level = PercentToDb(value);
    }

    public float LevelOf(SelvaneAudioSettings record) => level(record);

    public static float PercentToDb(float percent) => percent > Inaudible ? 20 * MathF.Log10(MathF.Min(percent, 100) / 100) : Mixer.Silence;

    public static float DbToPercent(float decibels) => decibels > Mixer.Silence + 0.001f ? 100 * Mixer.ToGain(MathF.Min(decibels, 0)) : 0;
}
