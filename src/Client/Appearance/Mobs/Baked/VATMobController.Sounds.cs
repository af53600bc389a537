namespace Selvane;

// What is heard of the creature. There are many of them, so they share their sources and are silent beyond a few steps.
public sealed partial class VATMobController
{
    static (Vector3 Player, Vector3 Camera)? ear;
    static int earFrame = -1;

    public SoundClip[] walkSounds = [], hitSounds = [], idleSounds = [];
    public MixerGroup? sfxGroup;
    public float footstepInterval = 0.45f, footstepVolume = 0.6f;
    public float idleVolume = 0.7f, idleSoundChance = 0.35f;
    // In metres from the player.
    public float footstepAudibleDistance = 16, idleAudibleDistance = 12, soundAudibleDistance = 18;

    float sinceFootstep;

    /// <summary>Where the player and the camera are, read once a frame for all creatures; null while either is missing.</summary>
    static (Vector3 Player, Vector3 Camera)? Ear
    {
        get
        {
            if (earFrame == Clock.Frame) return ear;
            earFrame = Clock.Frame;
            var player = SelvaneClient.Instance?.WorldManager.Player?.SceneObject;
            return ear = player is not null && Camera.Main is { } camera ? (player.Position, camera.Object.Position) : null;
        }
    }

    /// <summary>Blows and death are heard with their clips instead.</summary>
    public override void PlaySoundEvent(MobSoundEvent soundEvent) => PlayPooled(soundEvent switch
    {
        MobSoundEvent.Response => responseSound,
        MobSoundEvent.Aggro => aggroSound,
        MobSoundEvent.Jump => jumpSound,
        _ => [],
    }, 1, maxDistance);

    void Foot(float seconds)
    {
        sinceFootstep += seconds;
        if (sinceFootstep < footstepInterval) return;
        sinceFootstep = 0;
        PlayPooled(walkSounds, footstepVolume, footstepAudibleDistance);
    }

    void PlayPooled(SoundClip[] clips, float volume, float distance)
    {
        if (clips.Length == 0 || Ear is not var (player, camera)) return;
        var offset = Object.Position - player;
        // The camera listens, but is to hear what the player would.
        if (offset.Length <= distance) VATSfxPool.Play(clips[Chance.Range(0, clips.Length)], camera + offset, volume, distance, sfxGroup);
    }
}
