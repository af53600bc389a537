/*
 * Shows one visual and plays one sound at a socket of the target. Begin checks for a target first
 * and, without one, only logs a warning and ends the effect; otherwise RunWhenDue leads to Run.
 * Run looks the target up again, because it may have gone in the meantime, and hands the visual
 * and the sound to Copies.
 */
namespace Selvane;

/// <summary>Light and sound where the target is struck. With a duration of 0 or less it lasts until it is cancelled.</summary>
public sealed class CoordHitEffect : CharacterEffect
{
    const string Tag = "[CoordHitEffect]";

    public string hitSlot = "Armor";
    public float hitSlotAdditionalY;
    public Vector3 hitPositionOffset, hitScale = Vector3.One;
    public bool hitSetParent, hitLookAtCamera;

    // The first of the three that is set is shown.
    public Template? hitObject, hitParticle;
    public ContentReference hitDownloadable;

    /// <summary>One of them is drawn.</summary>
    public List<SoundClip> hitSound = [];
    public bool hitSoundClip3D = true, hitLinear = true;
    public float hitSoundVolume = 1;
    public int hitMaxDistance = 30;
    public string hitMixerGroupName = "SFX";

    protected override void Begin()
    {
        if (Target is not null)
        {
            RunWhenDue();
            return;
        }
        Log.Warning(Order.Has("targetOID") ? $"{Tag} Target node not found" : $"{Tag} Missing targetOID in props");
        EndAfter(duration);
    }

    protected override void Run()
    {
        var socket = Target?.Socket(hitSlot);
        // Without a socket there is nothing to show, so the end is set even for a duration of 0 or
        // less. With a socket, such a duration sets no end here.
        if (duration > 0 || socket is null) EndAfter(duration);
        if (socket is null) return;
        ShowHit(socket);

        var clip = Chance.Pick(hitSound);
        var recipe = new SoundRecipe(hitSoundClip3D, hitSoundVolume, hitMaxDistance, hitLinear, hitMixerGroupName);
        // With a duration of 3 the sound is given 3 seconds, whatever the clip's length; with 0 it
        // is given the clip's own length.
        Copies.Sound("HitSound", clip, recipe, EffectPlace.At(socket, hitSetParent), duration > 0 ? duration : clip?.Length);
    }

    void ShowHit(SceneObject socket)
    {
        var offset = hitPositionOffset + Vector3.Up * hitSlotAdditionalY;
        var place = EffectPlace.At(socket, hitSetParent, offset).FacingCamera(hitLookAtCamera) with { Scale = hitScale };
        if ((hitObject ?? hitParticle) is { } template) Copies.Place(template, place, duration);
        else Copies.Load(hitDownloadable, place, duration > 0 ? duration : null, failed: Report);

        static void Report(Exception error) => Log.Error($"{Tag} Failed to load Downloadable: {error.Message}");
    }
}
