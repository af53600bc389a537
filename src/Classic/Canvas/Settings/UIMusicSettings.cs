/*
 * Ties six sliders to their audio channels through VolumeSlider.Follow, which shows the channel's
 * percent, writes changes back and unhooks itself with the wiring; a missing slider is skipped.
 */
namespace Selvane;

/// <summary>All six volumes.</summary>
public sealed class UIMusicSettings : ListeningComponent
{
    public CanvasSlider? masterVol, musicVol, sfxVol, uiVol, ambientVol, footstepsVol;

    protected override void Listen(Wiring wiring)
    {
        masterVol?.Follow(wiring, AudioChannel.Master);
        musicVol?.Follow(wiring, AudioChannel.Music);
        sfxVol?.Follow(wiring, AudioChannel.Sfx);
        uiVol?.Follow(wiring, AudioChannel.Ui);
        ambientVol?.Follow(wiring, AudioChannel.Ambient);
        footstepsVol?.Follow(wiring, AudioChannel.Footsteps);
    }
}
