namespace Selvane;

/// <summary>One visual at one socket, and one sound. A cancel lets a visual of the game's own templates play to its end.</summary>
public sealed class OptimizedCoordParticleEffect : CharacterEffect
{
    public string targetSlot = Performer.Root;
    public bool ignoreOverrideLength;

    public Template? regularVFX;
    public bool useDownloadable;
    public ContentReference downloadableVFX;
    /// <summary>In the socket's axes for what hangs on it, otherwise in the world's.</summary>
    public Vector3 positionOffset;
    public Vector3 scale = Vector3.One;
    public bool parentToSlot = true;
    /// <summary>Turns to the other party.</summary>
    public bool lookAtTarget;

    /// <summary>One of them is drawn.</summary>
    public List<SoundClip> soundClips = [];
    public bool soundClip3D = true;
    public float soundVolume = 1, maxDistance = 100;
    public string mixerGroupName = "SFX";

    public override void CancelCoordEffect() => BreakOff();

    protected override void Begin()
    {
        TakeCasterForMissingTarget();
        if (!ignoreOverrideLength) ReadLength();
        RunWhenDue();
    }

    protected override void Run()
    {
        EndAfter(duration);
        if (GetTargetSlot() is not { } slot)
        {
            Log.Warning($"Could not find slot '{targetSlot}' on target");
            return;
        }
        var offset = parentToSlot ? slot.WorldPoint(positionOffset) - slot.Position : positionOffset;
        var place = EffectPlace.At(slot, parentToSlot, offset) with { Scale = scale, Faces = lookAtTarget ? OtherParty?.Body : null };
        if (useDownloadable && downloadableVFX.Key is not null) Copies.Load(downloadableVFX, place, duration);
        else place.Make(regularVFX)?.DestroyAfter(duration);

        var recipe = new SoundRecipe(soundClip3D, soundVolume, maxDistance, IsLinear: true, mixerGroupName);
        Copies.Sound("VFX_Sound", Chance.Pick(soundClips), recipe, EffectPlace.At(slot, attached: true), duration);
    }

    SceneObject? GetTargetSlot()
    {
        if (Subject is not { } subject) return null;
        if (subject.Appearance is null) Log.Warning("Missing SelvaneMobAppearance component");
        return subject.Appearance?.GetSocketTransform(targetSlot);
    }
}
