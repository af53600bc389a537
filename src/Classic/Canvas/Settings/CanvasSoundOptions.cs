using System.Globalization;

namespace Selvane;

/// <summary>The two volumes of the older windows: of music, and of all else.</summary>
public sealed class CanvasSoundOptions : CanvasWindowBase
{
    public CanvasSlider mobSoundSlider = null!, musicSlider = null!;
    public CanvasLabel? mobSoundLevelText, musicLevelText;

    public void SetMobSoundVolume(float volume)
    {
        SoundSystem.SoundEffectVolume = volume;
        SoundSystem.SaveSoundSettings();
        ShowLevels();
    }

    public void SetMusicVolume(float volume)
    {
        SoundSystem.MusicVolume = volume;
        SoundSystem.SaveSoundSettings();
        ShowLevels();
    }

    protected override void Listen(Wiring wiring) { }

    protected override void OnStarted()
    {
        SoundSystem.LoadSoundSettings();
        mobSoundSlider.SetSilently(SoundSystem.SoundEffectVolume);
        musicSlider.SetSilently(SoundSystem.MusicVolume);
        ShowLevels();
    }

    void ShowLevels()
    {
        mobSoundLevelText?.Text = Percent(SoundSystem.SoundEffectVolume);
        musicLevelText?.Text = Percent(SoundSystem.MusicVolume);
    }

    static string Percent(float volume) => string.Create(CultureInfo.InvariantCulture, $"{volume * 100:0.##}%");
}
