namespace Selvane;

/// <summary>Six volumes, in decibels.</summary>
public sealed class UIMusicSettings : ListeningComponent
{
    public CanvasSlider? masterVol, musicVol, sfxVol, uiVol, ambientVol, footstepsVol;

    protected override void Listen(Wiring wiring)
    {
        Follow(wiring, masterVol, AudioChannel.Master);
        Follow(wiring, musicVol, AudioChannel.Music);
        Follow(wiring, sfxVol, AudioChannel.Sfx);
        Follow(wiring, uiVol, AudioChannel.Ui);
        Follow(wiring, ambientVol, AudioChannel.Ambient);
        Follow(wiring, footstepsVol, AudioChannel.Footsteps);
    }

    static void Follow(Wiring wiring, CanvasSlider? slider, AudioChannel channel)
    {
        if (slider is null) return;
        (slider.Low, slider.High) = (Mixer.Silence, 0);
        slider.SetSilently(channel.Level);
        slider.Changed += Set;
        wiring.AtEnd(() => slider.Changed -= Set);

        void Set(float level) => channel.Level = level;
    }
}
