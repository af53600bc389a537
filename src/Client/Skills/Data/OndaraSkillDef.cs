namespace Qel;

/// <summary>The kinds of skill that are cast in a way of their own, by their <see cref="OndaraSkillDef.skillType"/>.</summary>
public static class SkillTypes
{
    public const int Strike = 1, Spell = 2, Bolt = 3, HomingBolt = 5, Piercing = 6, LastingState = 23, Stateless = 24;
}

/// <summary>One skill: its times at each level, its effects, voices and clips.</summary>
public sealed class OndaraSkillDef
{
    /// <summary>The <see cref="table"/> of skills that put somebody into a state.</summary>
    public const string StateTable = "PCSkillActive";

    public int pcSkillId;
    public string name = "", nameKo = "", desc = "", descKo = "";
    public string generation = "", typeCode = "", icon = "";
    public int iconId, tribeMask;
    public List<string> tribes = [], classes = [];
    public string classTag = "", classSource = "", levelSource = "";
    public int k51FieldDiffs, reqClassCode, reqTrimurti, maxLevel, serverType;
    /// <summary>False for passive skills, which are never cast.</summary>
    public bool active;
    public int clientSkillId;
    public string table = "";
    public int skillType;
    public string skillTypeName = "";
    public int isWeaponBack;
    public List<SkillFxStage> fx = [];
    public List<SkillSound> sounds = [];
    public List<SkillAnimSet> anims = [];
    public List<SkillLevel> levels = [];
    public Sprite? iconSprite;

    public int ReqLevel => levels.Count > 0 ? levels[0].reqLevel : 0;
    public bool IsState => table == StateTable;
    public bool HasFollowObject => skillType is SkillTypes.Bolt or SkillTypes.HomingBolt;
    public bool IsPiercing => skillType == SkillTypes.Piercing;

    /// <summary>The nearest that there is; where the numbers have gaps, the place in the list counts.</summary>
    public SkillLevel? Level(int level)
    {
        if (levels.Count == 0) return null;
        var wanted = Math.Clamp(level, 1, levels.Count);
        return levels.Find(known => known.level == wanted) ?? levels[wanted - 1];
    }

    public SkillFxStage? Fx(string stage) => fx.Find(known => known.stage == stage);
}

public sealed class SkillSound
{
    /// <summary>"man" or "woman".</summary>
    public string who = "";
    public string clip = "";
    public int id;
    public SoundClip? clipAsset;
}

/// <summary>The clips of a skill for one sex and one column of weapons.</summary>
public sealed class SkillAnimSet
{
    public const string Man = "MAN", Woman = "WOM";

    /// <summary>Such as "WOM_2H_AXE".</summary>
    public string set = "";
    public string ready = "", cast = "", atv = "";
    public string readyTab = "", atvTab = "";
    public Clip? readyClip, castClip, atvClip;

    public bool IsUsable => readyClip is not null || atvClip is not null;
}
