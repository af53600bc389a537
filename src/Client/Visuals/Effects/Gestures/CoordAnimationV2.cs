/*
 * Plays a casting gesture on the caster and starts what goes with it: a turn to the target,
 * particles, a sound and the hiding of weapons. Begin leaves the start to RunWhenDue, and Run then
 * sets everything going at once, so no part waits for another. Particle slots run as routines of
 * their own and the sound through delayed calls; both ask for Caster anew each time, since it may
 * be gone by then.
 */
namespace Selvane;

/// <summary>
/// The caster's gesture, with any number of particles at its sockets. Its times are the template's alone;
/// with a duration of 0 or less it lasts until it is cancelled.
/// </summary>
public sealed class CoordAnimationV2 : CharacterEffect
{
    public GestureParameter animationType = GestureParameter.Trigger;
    public string animationName = "SkillCast", animatorCastingSpeedParamName = "castingMod";
    public bool lookAtTarget;
    public bool hideWeapons;
    public float hideTime;

    public List<CoordParticleSlot> particleSlots = [];

    /// <summary>One of them is drawn each time.</summary>
    public List<SoundClip> soundClips = [];
    public bool loopSound;
    public float soundDelay, soundRepeatTime;
    public bool soundClip3D = true, linearRolloff = true;
    public float soundVolume = 1;
    public int soundMaxDistance = 50;
    public string soundMixerGroupName = "SFX";

    protected override void Begin() => RunWhenDue();

    protected override void Run()
    {
        if (duration > 0) EndAfter(duration);
        if (Caster is not { } caster) return;
        if (lookAtTarget && Target is { } faced) Face(caster, faced.Body.Position);
        if (animationName.Length > 0) Animate(caster);
        foreach (var slot in particleSlots) StartRoutine(Show(slot));
        if (soundClips.Count > 0) AfterDelay(soundDelay, PlaySound);
        if (hideWeapons) caster.Appearance?.HideWeapon(hideTime);
    }

    void Face(Performer caster, Vector3 place)
    {
        // The driver takes a length for the turn, held at 0 or more, so a duration of -1 is passed
        // as 0.
        if (caster.Driver is { } driver) driver.FaceTarget(place, MathF.Max(0, duration));
        else caster.Face(place);
    }

    /// <summary>People have a driver in place of an animator, and that takes triggers only.</summary>
    void Animate(Performer caster)
    {
        var animator = caster.Body.GetInChildren<Animator>();
        var hasDriver = caster.Driver is not null;
        if (animator is null && !hasDriver) return;
        if (animatorCastingSpeedParamName.Length > 0) animator?.SetFloat(animatorCastingSpeedParamName, castingMod);

        var isTrigger = animationType == GestureParameter.Trigger;
        // Only a trigger goes through the controller. The other kinds are set on the animator
        // itself, where the 1 means true for a flag, so a body with a driver but no animator gets
        // nothing from them.
        var controller = isTrigger ? caster.Controller : null;
        if (controller is null) animator?.Set(animationType, animationName, 1);
        else controller.PlayAnimationTrigger(animationName, animatorCastingSpeedParamName, castingMod);

        if (!isTrigger || !caster.IsPlayer) return;
        var road = controller is null ? "SetTrigger" : "PlayAnimationTrigger";
        Log.Info($"[ATK] swing coord '{Name}' trigger='{animationName}' via {road} driver={hasDriver}");
    }

    IEnumerable<Wait?> Show(CoordParticleSlot slot)
    {
        // The delay counts in each round, not just the first: with a delay of 0.5 and a repeatTime
        // of 2, the particles show at 0.5, 3 and 5.5 seconds.
        while (true)
        {
            yield return Wait.Seconds(slot.delay);
            if (Caster is not { } caster) yield break;
            slot.Show(Copies, caster.Socket(slot.slotName));
            if (!slot.Repeats) yield break;
            yield return Wait.Seconds(slot.repeatTime);
        }
    }

    void PlaySound()
    {
        if (Caster is not { } caster) return;
        var clip = Chance.Pick(soundClips);
        var recipe = new SoundRecipe(soundClip3D, soundVolume, soundMaxDistance, linearRolloff, soundMixerGroupName);
        Copies.Sound("CoordSound", clip, recipe, EffectPlace.At(caster.Body, attached: false), clip?.Length);
        // The wait runs from the start of this clip and leaves out soundDelay. Each repeat draws a
        // clip again.
        if (loopSound && soundRepeatTime > 0) After(soundRepeatTime, PlaySound);
    }
}
