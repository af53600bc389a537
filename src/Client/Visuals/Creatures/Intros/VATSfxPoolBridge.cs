using Selvane;

namespace Qel;

/// <summary>Plays a sound at a creature. The camera listens, but is to hear what the player would.</summary>
public static class VATSfxPoolBridge
{
    /// <summary>In metres.</summary>
    const float HeardWithin = 60;

    public static void Play(SoundClip? clip, Vector3 mobPos, MixerGroup? group)
    {
        var place = Camera.Main is { } camera && QelSafeClient.Player is { } player ? camera.Object.Position + (mobPos - player.Position) : mobPos;
        VATSfxPool.Play(clip, place, 1, HeardWithin, group);
    }
}
