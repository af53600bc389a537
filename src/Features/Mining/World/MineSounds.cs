/*
 * Plays clips at places in the world through a ring of eight sources, each made on first use as a
 * child of the host's object and then reused in turn.
 */
using Selvane;

namespace Qel;

/// <summary>The sounds of mining, each at its place. So many can be heard at once.</summary>
sealed class MineSounds(Component host)
{
    const float SfxMaxDistance = 40;

    readonly SoundSource?[] pool = new SoundSource?[8];
    int poolNext;

    public void PlayAt(SoundClip? clip, Vector3 position, float volume)
    {
        if (clip is null) return;
        var source = pool[poolNext] ??= MakeSource(poolNext);
        // After slot 7 comes slot 0, so a ninth sound takes over the first one's source.
        poolNext = (poolNext + 1) % pool.Length;
        source.Group ??= SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        source.Object.Position = position;
        source.PlayOnce(clip, volume);
    }

    SoundSource MakeSource(int slot) => host.Object.Child($"QEL Mine SFX {slot}").Add<SoundSource>(static source =>
    {
        source.Spatial = 1;
        source.Falloff = SoundFalloff.Linear;
        source.SmallestDistance = 2;
        source.LargestDistance = SfxMaxDistance;
    });
}
