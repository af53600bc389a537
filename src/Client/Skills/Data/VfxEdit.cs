namespace Qel;

/// <summary>The game's own staged effects, or the framework's effect files.</summary>
public enum VfxLibrary { OndaraParam, Selvane, Both }

public enum VfxEditMode { Keep, Mute, Replace, Alongside }

public enum VfxReviewStatus { Unreviewed, NeedsWork, Confirmed }

/// <summary>Changes one emitter, projectile or sound of an effect file.</summary>
public sealed class VfxPlacementEdit
{
    /// <summary>As <see cref="OndaraVfxEdits.EmitterKey"/> and its like make them.</summary>
    public string key = "";
    public VfxEditMode mode;
    public Template? prefab;
    public SoundClip? sound;
    public bool overrideSocket;
    /// <summary>"Target" moves the effect onto the target.</summary>
    public string socket = "Root";
    public bool overrideTiming;
    public float delay, duration;
    public bool loop;
    /// <summary>Added to the element's own, in metres and degrees.</summary>
    public Vector3 offset, rotation;
    public float scale = 1;
    public string note = "";

    /// <summary>A template alone changes nothing: the mode says what it is for.</summary>
    public bool IsActive => mode != VfxEditMode.Keep || sound is not null || overrideSocket || overrideTiming
        || Corrections.Shifts(offset) || Corrections.Shifts(rotation) || Corrections.Scales(scale);
}

/// <summary>One more effect at a stage of a skill.</summary>
public sealed class VfxAddition
{
    public int pcSkillId;
    public string skillName = "";
    public VfxLibrary library = VfxLibrary.Both;
    public bool enabled = true;
    public string stage = SkillStages.Activate;
    public float delay, duration;
    public bool loop;
    public string socket = "Root";
    public bool onTarget, parentToSocket = true;
    public Template? prefab;
    public SoundClip? sound;
    public Vector3 offset, rotation;
    public float scale = 1;
    public string note = "";

    public bool AppliesTo(bool selvaneActive) =>
        enabled && prefab is not null && (library == VfxLibrary.Both || library == VfxLibrary.Selvane == selvaneActive);
}

public sealed class VfxReview
{
    public int pcSkillId;
    public string skillName = "";
    public VfxReviewStatus status;
    public string note = "", reviewedUtc = "";
}
