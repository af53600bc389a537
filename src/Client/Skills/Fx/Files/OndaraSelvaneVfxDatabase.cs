namespace Qel;

/// <summary>The effect file that plays at one stage of a skill.</summary>
public sealed class SelvaneBind
{
    public string stage = "", coordName = "", path = "";
}

public sealed class SelvaneSkillVfx
{
    public int pcSkillId, abilityId;
    public string skillName = "", className = "", abilityName = "";
    public List<SelvaneBind> binds = [];
}

/// <summary>The second library with which a skill can be dressed: the framework's effect files, by skill and stage.</summary>
public sealed class OndaraSelvaneVfxDatabase
{
    public const string Path = "Skills/OndaraSelvaneVfxDatabase";

    static OndaraSelvaneVfxDatabase? loaded;

    public string about = "";
    public List<SelvaneCoord> coords = [];
    public List<SelvaneSkillVfx> skills = [];

    Dictionary<string, SelvaneCoord>? byPath;
    Dictionary<int, SelvaneSkillVfx>? bySkill;

    public static OndaraSelvaneVfxDatabase? Instance => loaded ??= Resources.Load<OndaraSelvaneVfxDatabase>(Path);

    /// <summary>Of two with one path, the later holds.</summary>
    public SelvaneCoord? Coord(string? path)
    {
        byPath ??= coords.Where(coord => !string.IsNullOrEmpty(coord?.path)).GroupBy(coord => coord.path)
            .ToDictionary(same => same.Key, same => same.Last());
        return path is null ? null : byPath.GetValueOrDefault(path);
    }

    /// <summary>Of two for one skill, the first holds.</summary>
    public SelvaneSkillVfx? Skill(int pcSkillId)
    {
        bySkill ??= skills.Where(skill => skill is { pcSkillId: not 0 }).DistinctBy(skill => skill.pcSkillId).ToDictionary(skill => skill.pcSkillId);
        return bySkill.GetValueOrDefault(pcSkillId);
    }

    /// <summary>Whether any file of the skill has something to show.</summary>
    public bool Has(int pcSkillId) => Skill(pcSkillId)?.binds.Exists(bind => Coord(bind.path) is { IsEmpty: false }) ?? false;

    public void Binds(int pcSkillId, string stage, List<SelvaneBind> into)
    {
        into.Clear();
        if (Skill(pcSkillId) is { } skill) into.AddRange(skill.binds.Where(bind => stage.Equals(bind.stage, StringComparison.OrdinalIgnoreCase)));
    }
}
