/*
 * Plays a looping ambience while the cover is closed and a single sting as it lifts. BeginShow
 * starts the loop, OnFrame steps its volume, and Hide stops it.
 */
using Selvane;

namespace Qel;

// What is heard behind the cover, and as it lifts.
public sealed partial class QelSceneLoaderUI
{
    /// <summary>Of the whole volume, in a second.</summary>
    const float Swell = 0.5f, Ebb = 1.5f;

    public SoundClip? ambience, finishSting;
    public float ambienceVolume = 0.472f, finishVolume = 0.5f;

    SoundSource? ambienceSource, stingSource;

    void StartAmbience()
    {
        // A loop already playing goes on, so a cover kept for the next scene does not restart it.
        if (ambience is null || ambienceSource is { IsPlaying: true }) return;
        ambienceSource ??= AddSource("Ambient");
        ambienceSource.Clip = ambience;
        ambienceSource.IsLooping = true;
        ambienceSource.Volume = 0;
        ambienceSource.Play();
    }

    /// <summary>
    /// With the defaults, the swell to 0.472 takes about 0.94 s and the ebb about 0.31 s.
    /// </summary>
    void StepAudio(float step) => ambienceSource?.Volume = IsWorldUiBlocked
        ? Maths.MoveTowards(ambienceSource.Volume, ambienceVolume, Swell * step)
        : Maths.MoveTowards(ambienceSource.Volume, 0, Ebb * step);

    void StopAmbience() => ambienceSource?.Stop();

    void PlaySting()
    {
        // Has a source of its own, so that StopAmbience does not cut it off.
        if (finishSting is not null) (stingSource ??= AddSource("UI")).PlayOnce(finishSting, finishVolume);
    }

    SoundSource AddSource(string group) => Add<SoundSource>(source =>
    {
        source.PlaysAtStart = false;
        source.Spatial = 0;
        source.Group = SelvaneSettings.Instance?.masterMixer?.Find(group);
    });
}
