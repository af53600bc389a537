/*
 * Plays single sounds at a place through a fixed ring of sources, which Play builds on first need
 * and Take hands out in turn from `next`.
 */
namespace Selvane;

/// <summary>The few sound sources that all creatures and their effects share. When all are busy, the next in turn is cut off.</summary>
public static class VATSfxPool
{
    public const int SIZE = 24;

    static SoundSource[] sources = [];
    static int next;

    public static void Play(SoundClip? clip, Vector3 position, float volume, float maxDistance, MixerGroup? group)
    {
        if (clip is null) return;
        // True for the empty array at the start and for a destroyed first source, which stands for
        // all since they share one parent.
        if (sources is not [{ Destroyed: false }, ..]) Build();
        var source = Take();
        source.Object.Position = position;
        source.LargestDistance = maxDistance;
        source.Group = group;
        source.PlayOnce(clip, volume);
    }

    static SoundSource Take()
    {
        // With next at 22 and sources 22 and 23 busy, skipped ends at 2, so source 0 is taken and
        // next becomes 1. If all are busy, skipped reaches SIZE and the remainder leads back to
        // next itself.
        var skipped = 0;
        while (skipped < SIZE && sources[(next + skipped) % SIZE].IsPlaying) skipped++;
        var source = sources[(next + skipped) % SIZE];
        next = (next + skipped + 1) % SIZE;
        source.Stop();
        return source;
    }

    static void Build()
    {
        var pool = new SceneObject("VAT_SfxPool");
        pool.Keep();
        sources = [.. Enumerable.Range(0, SIZE).Select(i => new SceneObject($"sfx{i}", pool).Add<SoundSource>(static source =>
        {
            source.Spatial = 1;
            source.Falloff = SoundFalloff.Linear;
            source.PlaysAtStart = false;
        }))];
        next = 0;
    }
}
