using Selvane;

namespace Qel;

/// <summary>Plays a character's steps, each a little higher or lower, as loud as the player has set footsteps. They come from no place.</summary>
public sealed class FootstepController : Component
{
    public SoundClip[] footstepSounds = [];
    public MixerGroup? footstepMixerGroup;
    /// <summary>Looked for when no group is set.</summary>
    public string autoFindGroupName = "Footsteps";
    public float volume = 0.7f, pitchMin = 0.9f, pitchMax = 1.1f;

    SoundSource? source;

    protected override void OnCreated()
    {
        var group = footstepMixerGroup ?? SelvaneSettings.Instance?.masterMixer?.Find(autoFindGroupName);
        if (group is null)
            Log.Warning("[FootstepController] No Footsteps mixer group resolved — sounds will play but the panel's Footsteps slider"
                + " won't affect them. Set the mixer's footsteps group, or create the settings earlier.");
        source = Object.Child("FootstepAudio").GetOrAdd<SoundSource>();
        source.PlaysAtStart = false;
        source.Spatial = 0;
        source.Group = group;
    }

    public void PlayFootstep()
    {
        if (footstepSounds.Length > 0) PlayClip(footstepSounds[Chance.Range(0, footstepSounds.Length)], 1);
    }

    public void PlayClip(SoundClip? clip, float vol)
    {
        if (clip is null || source.Live() is not { } feet) return;
        feet.Pitch = Chance.Range(pitchMin, pitchMax);
        feet.PlayOnce(clip, volume * vol);
    }
}
