namespace Selvane;

/// <summary>The framework's two volumes, 0 to 1, and the music that plays.</summary>
public static class SoundSystem
{
    const string MusicKey = "music_volume", SoundKey = "sound_volume";
    const float DefaultVolume = 0.5f;

    static SoundSource? music;

    public static float MusicVolume { get; private set; }
    public static float SoundEffectVolume { get; private set; }

    public static void LoadSoundSettings() => (MusicVolume, SoundEffectVolume) = (Stored(MusicKey), Stored(SoundKey));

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
        if (!Preferences.Has(key)) Preferences.Set(key, DefaultVolume);
        return Preferences.GetFloat(key);
    }
}
