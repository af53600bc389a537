/*
 * Stores the volumes that AudioChannel reads and writes by reference, so each level must stay a
 * writable field.
 */
namespace Selvane;

/// <summary>The player's volumes, in decibels.</summary>
public sealed class SelvaneAudioSettings
{
    /// <summary>
    /// 0 is full volume, 100 percent; -1.9382 is 100 * 10^(-1.9382 / 20) = 80 percent.
    /// </summary>
    public const float DefaultMaster = 0, DefaultSfx = 0, DefaultMusic = -1.9382f, DefaultUi = 0, DefaultAmbient = 0, DefaultFootsteps = 0;

    public float masterLevel = DefaultMaster;
    public float sfxLevel = DefaultSfx;
    public float musicLevel = DefaultMusic;
    public float uiLevel = DefaultUi;
    public float ambientLevel = DefaultAmbient;
    public float footstepsLevel = DefaultFootsteps;
}
