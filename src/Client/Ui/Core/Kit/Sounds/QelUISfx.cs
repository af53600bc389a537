using Selvane;

namespace Qel;

/// <summary>A scene's own voice for the three commonest cues. It follows the player's volume for the interface.</summary>
public sealed class QelUISfx : Component
{
    public SoundClip? tick, confirm, open;
    public float volume = 0.85f;

    SoundSource? src;

    protected override void OnCreated()
    {
        src = Object.GetOrAdd<SoundSource>();
        (src.PlaysAtStart, src.Spatial) = (false, 0);
    }

    public void Tick() => Play(tick);
    public void Confirm() => Play(confirm);
    public void Open() => Play(open);

    void Play(SoundClip? clip)
    {
        if (clip is null || src.Live() is not { } source) return;
        source.Group ??= SelvaneSettings.Instance?.masterMixer?.Find("UI");
        source.PlayOnce(clip, volume);
    }
}
