namespace Selvane;

/// <summary>Called where a sound is wanted at a place. Silent by itself.</summary>
public sealed class SelvaneAudioPlay : Component
{
    public void PlayAudioClip(SoundClip? clip, Vector3 position) { }
}
