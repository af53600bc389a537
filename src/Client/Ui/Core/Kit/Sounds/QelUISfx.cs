using Selvane;

namespace Qel;

/// <summary>A scene's own voice for the three commonest cues. It follows the player's volume for the interface.</summary>
public sealed class QelUISfx : Component
{
    public SoundClip? tick, confirm, open;
    public float volume = 0.85f;

    SoundSource? src;

    /// <summary>Every press and every opening asks for it, and hardly a scene has one: too often to search the world.</summary>
    internal static QelUISfx? Newest { get; private set; }

    protected override void OnCreated()
    {
        Newest = this;
        src = Object.GetOrAdd<SoundSource>();
        src.PlaysAtStart = false;
        src.Spatial = 0;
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
