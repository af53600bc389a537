namespace Selvane;

/// <summary>A line of things that runs from the caster to the target, spikes or flames, and strikes when it is there.</summary>
public sealed class CoordSpawnEffect : CharacterEffect
{
    /// <summary>The reach of a sound for which none is set, in metres.</summary>
    const float UsualReach = 500;

    public bool hideWeapon;
    public float hideTime;

    /// <summary>Metres and seconds from one thing to the next.</summary>
    public float spawnJump = 1.2f, TimeSpawn = 0.01f;
    /// <summary>Otherwise the line goes where the caster looks.</summary>
    public bool spawnTargetDirection = true;
    public string targetSlot = "";

    public Template? spawnObject, spawnParticle;
    /// <summary>In seconds; with 0 or less the things stay.</summary>
    public float spawnLifeTime = 1;
    public SoundClip? spawnSound;
    public bool soundClip3D = true;
    public float soundVolume = 1;

    public string hitSlot = "";
    /// <summary>One of them is drawn.</summary>
    public Template[] hitObject = [];
    public Template? hitParticle;
    public bool hitSetParent;
    /// <summary>A trigger for the target.</summary>
    public string hitAnimation = "";
    public SoundClip? hitSound;
    public bool hitSoundClip3D = true;
    public float hitSoundVolume = 1;

    /// <summary>Nothing: a thing that has risen from the ground sinks back in its own time.</summary>
    public override void CancelCoordEffect() { }

    protected override void Begin()
    {
        ReadCastingMod();
        RunWhenDue();
    }

    protected override void Run()
    {
        if (Caster is not { } caster || Target is not { } victim)
        {
            EndAfter(duration);
            return;
        }
        if (hideWeapon) caster.Appearance?.HideWeapon(hideTime);
        StartRoutine(LayLine(caster.Socket(Performer.Root), victim.Socket(targetSlot)));
    }

    IEnumerable<Wait?> LayLine(SceneObject from, SceneObject to)
    {
        var count = spawnJump > 0 ? MathF.Max(1, MathF.Ceiling(Vector3.Distance(from.Position, to.Position) / spawnJump)) : 1;
        yield return Wait.NextFrame;
        for (var step = 1; step <= count && from.Exists() && to.Exists(); step++)
        {
            if (step == count) PlayHit();
            if (TimeSpawn <= 0) break;
            var way = spawnTargetDirection ? (to.Position - from.Position).Normalised : from.Forward;
            Spawn(from.Position + way * (spawnJump * step));
            if (step < count) yield return Wait.Seconds(TimeSpawn);
        }
        EndAfter(duration);
    }

    void Spawn(Vector3 position)
    {
        if (spawnObject?.Make(position, Object.Rotation) is not { } thing) return;
        if (spawnLifeTime > 0) thing.DestroyAfter(spawnLifeTime);
        EffectPlace.At(thing, attached: true).Make(spawnParticle);
        RecipeOf(soundClip3D, soundVolume).PlayOn(thing, spawnSound);
    }

    void PlayHit()
    {
        if (Target is not { } victim) return;
        var place = EffectPlace.At(victim.Socket(hitSlot), hitSetParent);
        Copies.Place(Chance.Pick(hitObject), place, duration);
        Copies.Place(hitParticle, place, duration);
        Copies.Sound("Sound", hitSound, RecipeOf(hitSoundClip3D, hitSoundVolume), place, duration);
        if (hitAnimation.Length > 0) victim.Controller?.PlayAnimationTrigger(hitAnimation, "", 1);
    }

    static SoundRecipe RecipeOf(bool isSpatial, float volume) =>
        new(isSpatial, SoundSystem.SoundEffectVolume * volume, UsualReach, IsLinear: false, Group: null);
}
