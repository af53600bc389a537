/*
 * Stages the cast without steering it. StartUnstuckFx sets off three strands: a gesture after a
 * delay, a light run by the routine Shine, and a sound. The fields keep a handle on each, through
 * which StopUnstuckFx breaks them off; undisturbed, light and sound remove themselves. Gesture and
 * Shine may act late, so both check that the cast is still running before they show anything.
 */
using Selvane;

namespace Qel;

// What is seen and heard of the cast: a light around the character, a sound, and towards the end a bow.
public sealed partial class UnstuckCast
{
    /// <summary>
    /// In seconds: the least life of the light, and the margin after the end of the sound.
    /// </summary>
    const float Shortest = 0.1f;

    /// <summary>
    /// With 3 of the cast's 5 seconds gone, the gesture falls into the last two; a delay longer
    /// than the cast drops it.
    /// </summary>
    public float unstuckAnimationDelay = 3;
    public string unstuckAnimationTrigger = "Pustika";

    /// <summary>One of them is played.</summary>
    public string[] unstuckSounds = ["Sounds/altarRite"];
    public bool unstuckSound3D = true;
    public float unstuckSoundVolume = 1, unstuckSoundMaxDistance = 100;
    public string unstuckMixerGroup = "SFX";

    public string unstuckVfx = "Fx/HOLY_CST";
    public Vector3 unstuckVfxOffset, unstuckVfxScale = Vector3.One * 0.5f;
    public bool unstuckVfxParentToPlayer = true;
    public float unstuckVfxDelay, unstuckVfxDuration = 5;

    Routine? gesturing, shining;
    SceneObject? sound, effect;

    void StartUnstuckFx()
    {
        // The fields hold one handle of each kind, so the remains of an earlier show must go
        // before they are overwritten.
        StopUnstuckFx();
        gesturing = After(Math.Max(0, unstuckAnimationDelay), Gesture);
        shining = StartRoutine(Shine());
        PlaySound();
    }

    void StopUnstuckFx()
    {
        gesturing?.Stop();
        shining?.Stop();
        sound.Live()?.Destroy();
        // Stopping Shine also skips its own clean-up, so the effect has to be destroyed here.
        effect.Live()?.Destroy();
    }

    void Gesture()
    {
        if (State == Unstuck.Casting && unstuckAnimationTrigger.Length > 0)
            PlayerObject?.Get<SelvaneMobController>()?.PlayAnimationTrigger(unstuckAnimationTrigger, "", 1);
    }

    IEnumerable<Wait?> Shine()
    {
        if (unstuckVfx.Length == 0 || Resources.Load<Template>(unstuckVfx) is not { } template) yield break;
        if (unstuckVfxDelay > 0) yield return Wait.Seconds(unstuckVfxDelay);
        if (State != Unstuck.Casting || PlayerObject is not { } body) yield break;

        // The offset is turned with the body, so it counts along the character's directions, not
        // the world's.
        effect = template.Make(body.Position + body.Rotation * unstuckVfxOffset, body.Rotation, unstuckVfxParentToPlayer ? body : null);
        effect.LocalScale = unstuckVfxScale;
        if (effect.Get<OndaraFxEffect>() is { } staged)
        {
            // Its stages have a scale of their own.
            staged.muteSound = true;
            staged.playerOwned = true;
            staged.unitScale *= unstuckVfxScale.X;
            staged.Play(effect);
        }
        yield return Wait.Seconds(Math.Max(Shortest, unstuckVfxDuration));
        effect.Live()?.Destroy();
    }

    void PlaySound()
    {
        if (unstuckSounds.Length == 0 || PlayerObject is not { } body) return;
        if (Resources.Load<SoundClip>(Chance.Pick(unstuckSounds)) is not { } clip) return;
        // The timer below keeps this local, so it removes the sound of this call even if the field
        // holds a later one by then.
        var voice = sound = new SceneObject("QelUnstuck_Sound", body);
        voice.Add<SoundSource>(source =>
        {
            source.Clip = clip;
            source.Volume = unstuckSoundVolume;
            source.Spatial = unstuckSound3D ? 1 : 0;
            source.LargestDistance = unstuckSoundMaxDistance;
            source.Falloff = SoundFalloff.Linear;
            source.Group = SelvaneSettings.Instance?.masterMixer?.Find(unstuckMixerGroup);
        }).Play();
        After(clip.Length + Shortest, () => voice.Live()?.Destroy());
    }
}
