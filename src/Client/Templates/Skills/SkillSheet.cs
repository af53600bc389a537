namespace Qel;

/// <summary>Fills in the record of a skill from the few things in which skills differ.</summary>
sealed class SkillSheet
{
    const int ApplyMs = 700, StatusMs = 6000;
    const int RightHand = 2, Breast = 4;

    readonly string element;

    /// <param name="element">The word by which the names of its effects ask for their colours.</param>
    public SkillSheet(int id, string name, int type, string element, SkillGesture gesture, int readyMs = 100, int castMs = 0)
    {
        this.element = element;
        Skill = new()
        {
            pcSkillId = id,
            name = name,
            active = true,
            maxLevel = 1,
            skillType = type,
            skillTypeName = TypeName(type),
            table = type == SkillTypes.LastingState ? OndaraSkillDef.StateTable : "PCSkill",
            anims = gesture.Sets(),
            sounds = [Cry("man", "cry"), Cry("woman", "cryHigh")],
            levels = [new() { level = 1, reqLevel = 1, readyMs = readyMs, castMs = castMs, applyMs = ApplyMs, allowedTarget = SkillLevel.Enemy }],
        };
    }

    public OndaraSkillDef Skill { get; }

    SkillLevel Level => Skill.levels[0];

    public static Template? Effect(string name) => Resources.Load<Template>(StagedEffects.Folder + name);

    public static SoundClip? Sound(string name) => Resources.Load<SoundClip>("Sounds/" + name);

    /// <param name="recipe">The ending of the effect's name.</param>
    /// <param name="where">In place of where effects of that stage usually are.</param>
    public SkillSheet Shows(string stage, string recipe, int? where = null)
    {
        var name = $"{element}_{recipe}";
        var id = Skill.pcSkillId * 10 + Skill.fx.Count;
        var place = where ?? UsualPlace(stage);
        Skill.fx.Add(new() { stage = stage, fxId = id, fxName = name, where = place, prefab = name, prefabAsset = Effect(name) });
        return this;
    }

    /// <summary>A friendly skill plays on its caster, whoever else it is for.</summary>
    public SkillSheet For(int allowedTarget)
    {
        Level.allowedTarget = allowedTarget;
        return this;
    }

    public SkillSheet Reaches(int range)
    {
        Level.range = range;
        return this;
    }

    /// <summary>The status that follows where no server says so.</summary>
    public SkillSheet Leaves(int status)
    {
        Level.effects.Add(new() { id = status, durationMs = StatusMs });
        return this;
    }

    static SkillSound Cry(string who, string sound) => new() { who = who, clip = sound, clipAsset = Sound(sound) };

    static int UsualPlace(string stage) => stage switch
    {
        SkillStages.Ready => RightHand,
        SkillStages.Follow => SkillFx.InWorld,
        SkillStages.Impact => SkillFx.OnTarget + Breast,
        _ => 0,
    };

    static string TypeName(int type) => type switch
    {
        SkillTypes.Strike => "strike",
        SkillTypes.Bolt => "bolt",
        SkillTypes.HomingBolt => "homing bolt",
        SkillTypes.Piercing => "piercing",
        SkillTypes.LastingState => "state",
        _ => "spell",
    };
}
