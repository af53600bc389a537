/*
 * Keeps the two volumes in memory and gives them to sources as they start. A new music volume
 * reaches the current source at once, while an effect takes its volume only when PlaySound starts
 * it. Changes go to the preferences through SaveSoundSettings alone.
 */
namespace Selvane;

/// <summary>The framework's two volumes, 0 to 1, and the music that plays.</summary>
public static class SoundSystem
{
    const string MusicKey = "music_volume", SoundKey = "sound_volume";
    const float DefaultVolume = 0.5f;

    static SoundSource? music;
    static float musicVolume;

    public static float MusicVolume
    {
        get => musicVolume;
        set
        {
            if (value == musicVolume) return;
            musicVolume = value;
            music.Live()?.Volume = value;
            SelvaneEventSystem.DispatchIfHeard("MUSIC_VOLUME_ADJUSTED", "", "");
        }
    }

    public static float SoundEffectVolume { get; set; }

    public static void LoadSoundSettings()
    {
        // Written past the property's setter, so loading neither touches the current source nor
        // dispatches MUSIC_VOLUME_ADJUSTED.
        musicVolume = Stored(MusicKey);
        SoundEffectVolume = Stored(SoundKey);
    }

    public static void SaveSoundSettings()
    {
        Preferences.Set(MusicKey, musicVolume);
        Preferences.Set(SoundKey, SoundEffectVolume);
    }

    public static void PlaySound(SoundSource? source)
    {
        source?.Volume = SoundEffectVolume;
        source?.Play();
    }

    /// <summary>Takes the place of the music before; without a source there is silence.</summary>
    public static void PlayMusic(SoundSource? source)
    {
        music.Live()?.Stop();
        if (source is null) return;
        music = source;
        source.Volume = MusicVolume;
        source.Play();
    }

    static float Stored(string key)
    {
        // A missing key is first stored as 0.5, so the read below finds a value.
        if (!Preferences.Has(key)) Preferences.Set(key, DefaultVolume);
        return Preferences.GetFloat(key);
    }
}
