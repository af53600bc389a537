namespace Qel;

/// <summary>The moments of a skill at which something can be shown.</summary>
public static class SkillStages
{
    public const string Ready = "ready", Cast = "cast", Activate = "activate", Follow = "follow", Impact = "impact", State = "state";
}

/// <summary>An effect with its place and its sound.</summary>
public abstract class SkillFx
{
    /// <summary>Added to a socket in <see cref="where"/> for an effect on the target, and for one that is free in the world.</summary>
    public const int OnTarget = 100, InWorld = 200;

    public int fxId;
    public string fxName = "";
    /// <summary>The hundreds tell the side, the rest the socket.</summary>
    public int where;
    public string prefab = "", label = "";
    /// <summary>In seconds.</summary>
    public float life;
    public int soundId;
    public string sound = "";
    /// <summary>Seconds from the start of the effect to its sound.</summary>
    public float soundStart;
    public Template? prefabAsset;
    public SoundClip? soundClip;

    public int Socket => where % OnTarget;
    public bool OnOpponent => where is >= OnTarget and < InWorld;
    public bool IsBullet => where >= InWorld;
}

/// <summary>Takes the place of a stage's effect for a band of levels.</summary>
public sealed class SkillFxVariant : SkillFx
{
    /// <summary>The band, 0 being the lowest.</summary>
    public int offset;
}

/// <summary>A skill's effect at one of the <see cref="SkillStages"/>.</summary>
public sealed class SkillFxStage : SkillFx
{
    public string stage = "", whereName = "";
    public int priority;
    public List<SkillFxVariant> variants = [];

    public SkillFxVariant? ForLevel(int level) => ForLevel(level, clientExact: false, out _);

    /// <summary>An impact grows with every second level, all else at levels 6 and 9.</summary>
    /// <param name="clientExact">Whether a band that is missing gives nothing rather than the lowest.</param>
    public SkillFxVariant? ForLevel(int level, bool clientExact, out int wantedOffset)
    {
        var band = wantedOffset = stage == SkillStages.Impact ? (level - 1) / 2 : level switch { < 6 => 0, < 9 => 1, _ => 2 };
        return variants.Find(variant => variant.offset == band) ?? (clientExact ? null : variants.FindLast(variant => variant.offset == 0));
    }
}
