namespace Qel;

public enum FxSide { Auto, Caster, Target }

/// <summary>Corrects the effect of one stage of a skill.</summary>
public sealed class FxSlot
{
    public FxSide side;
    public Template? prefab;
    public bool mute;
    public SoundClip? sound;
    public float scale = 1;
    public Vector3 offset;
    /// <summary>Empty keeps the stage's own.</summary>
    public string socket = "";
    public bool overrideLoop, loop;

    public bool IsSet => prefab is not null || mute || sound is not null || side != FxSide.Auto || socket.Length > 0 || overrideLoop
        || Corrections.Shifts(offset) || Corrections.Scales(scale);
}

/// <summary>The authors' corrections to one skill, made by hand.</summary>
public sealed class SkillOverride
{
    public int pcSkillId;
    public string skillName = "", note = "";
    public FxSlot ready = new(), cast = new(), activate = new(), follow = new(), impact = new(), state = new();
    public Clip? readyClip, castClip, atvClip;
    /// <summary>The character keeps its stance while it gets ready.</summary>
    public bool noReadyClip;
    /// <summary>Where the activate clip starts, and the longest that the ready clip may take.</summary>
    public float atvStartSec, readyMaxSec;
    /// <summary>In metres a second.</summary>
    public float projectileSpeed;
    /// <summary>Below 0 the skill keeps its own.</summary>
    public int readyMs = -1, castMs = -1, applyMs = -1;

    public static int Gate(int parsed, int over) => over < 0 ? parsed : over;

    public FxSlot? Slot(string stage) => stage switch
    {
        SkillStages.Ready => ready,
        SkillStages.Cast => cast,
        SkillStages.Activate => activate,
        SkillStages.Follow => follow,
        SkillStages.Impact => impact,
        SkillStages.State => state,
        _ => null,
    };

    /// <summary>A slot in which nothing is changed is as good as none.</summary>
    public FxSlot? SetSlot(string stage) => Slot(stage) is { IsSet: true } slot ? slot : null;
}

/// <summary>Tells a value that somebody has changed from the rounding of one that was stored.</summary>
static class Corrections
{
    public static bool Shifts(Vector3 by) => by.SquaredLength >= 1e-10f;

    public static bool Scales(float by) => MathF.Abs(by - 1) >= 1e-6f * MathF.Max(MathF.Abs(by), 1);
}
