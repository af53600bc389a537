/*
 * Turns an occasion in a character's life into one cry at its body. Death comes in through a watch
 * on the node's "deadstate", which ObjectNodeReady sets up, jumps through the DidJump notice, and
 * other occasions through direct calls. These ways meet in PlaySoundEvent, which draws a clip and
 * hangs a short-lived sound object on the character.
 */
namespace Selvane;

/// <summary>The occasions on which a character is heard.</summary>
public enum MobSoundEvent { Response, Death, Aggro, Attack, Jump }

/// <summary>A character's voice. It cries out by itself when it dies or jumps; all other occasions are told to it.</summary>
public class MobSoundSet : Component
{
    public SoundClip[] responseSound = [], responseSoundFemale = [];
    public SoundClip[] deathSound = [], deathSoundFemale = [];
    public SoundClip[] aggroSound = [], aggroSoundFemale = [];
    public SoundClip[] attackSound = [], attackSoundFemale = [];
    public SoundClip[] jumpSound = [], jumpSoundFemale = [];
    public string mixerGroupName = "SFX";
    /// <summary>Where the voice has faded out, in metres.</summary>
    public int maxDistance = 100;

    PropertyWatch? watch;

    SelvaneNode? Node => Get<SelvaneNode>() ?? Object.Parent?.Get<SelvaneNode>();

    [Notice]
    public void ObjectNodeReady()
    {
        // The former watch is ended first, since a repeated notice would otherwise drop it with
        // nobody left to end it.
        watch?.End();
        watch = Node is { } node ? new(node) : null;
        watch?.On("deadstate", HandleDeadState);
    }

    protected override void OnDestroyed() => watch?.End();

    void HandleDeadState(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        // A change to false passes through here too and stays silent.
        if (sender.CheckBooleanProperty("deadstate")) PlaySoundEvent(MobSoundEvent.Death);
    }

    [Notice]
    public void DidJump() => PlaySoundEvent(MobSoundEvent.Jump);

    public virtual void PlaySoundEvent(MobSoundEvent soundEvent)
    {
        var appearance = Get<SelvaneMobAppearance>() ?? Object.Parent?.Get<SelvaneMobAppearance>();
        if (appearance is null || Node is not { } node) return;
        var (usual, female) = ClipsFor(soundEvent);
        // With three usual clips and no female ones, a female character draws from those three.
        var clips = female.Length > 0 && node.FindProperty("gender") == "Female" ? female : usual;
        if (clips.Length == 0) return;
        var clip = clips[Chance.Range(0, clips.Length)];
        // A fresh object for each cry, so that a new one does not take the source from one still
        // sounding.
        var voice = new SceneObject("Voice", appearance.GetSocketTransform("Root"));
        voice.Add<SoundSource>(source =>
        {
            source.Clip = clip;
            source.PlaysAtStart = true;
            source.Spatial = 1;
            source.Falloff = SoundFalloff.Linear;
            source.LargestDistance = maxDistance;
            source.Group = SelvaneSettings.Instance?.masterMixer?.Find(mixerGroupName);
        });
        // A clip of length 2.5 gives 3.5, so the object outlasts its sound and then goes.
        voice.DestroyAfter(clip.Length + 1);
    }

    (SoundClip[] Usual, SoundClip[] Female) ClipsFor(MobSoundEvent soundEvent) => soundEvent switch
    {
        MobSoundEvent.Response => (responseSound, responseSoundFemale),
        MobSoundEvent.Death => (deathSound, deathSoundFemale),
        MobSoundEvent.Aggro => (aggroSound, aggroSoundFemale),
        MobSoundEvent.Attack => (attackSound, attackSoundFemale),
        MobSoundEvent.Jump => (jumpSound, jumpSoundFemale),
        _ => ([], []),
    };
}
