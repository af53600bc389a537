namespace Selvane;

/// <summary>The sound tab of the framework's settings window: six sliders that set the volumes in decibels.</summary>
public sealed class UISelvaneMusicSettings
{
    /// <summary>While the window that hosts it is still being put together, a change is none of the player's.</summary>
    const double SettlingSeconds = 0.3;

    static readonly (string Slider, AudioChannel Channel)[] Sliders =
    [
        ("MasterVolume", AudioChannel.Master), ("MusicVolume", AudioChannel.Music), ("SFXVolume", AudioChannel.Sfx),
        ("UIVolume", AudioChannel.Ui), ("AmbientVolume", AudioChannel.Ambient), ("FootstepsVolume", AudioChannel.Footsteps),
    ];

    double startTime;

    /// <summary>A slider that the tab lacks is left out.</summary>
    public void Setup(Wiring wiring, Element tabSounds)
    {
        startTime = Clock.Time + SettlingSeconds;
        foreach (var (name, channel) in Sliders)
        {
            if (tabSounds.Find<Slider>(name) is not { } slider) continue;
            (slider.Low, slider.High) = (Mixer.Silence, 0);
            slider.SetSilently(channel.Level);
            wiring.On<ValueChange<float>>(slider, change =>
            {
                if (Clock.Time > startTime) channel.Level = change.Value;
            });
        }
    }
}
