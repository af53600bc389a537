/*
 * Carries a skill's definition from the server's row to the game. Read fills it from the row, the
 * manager's skills table keeps it by id, and Make turns it into the Skill that LoadSkill and
 * LoadAllSkill hand out. The picture stays out of both steps: it is found later through iconPath.
 */
namespace Selvane;

public sealed class SkillPrefabData : IPictured
{
    public int id { get; set; }
    public string skillname { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    /// <summary>
    /// Null and empty differ: null makes DropIncomplete remove the skill, while empty means that it
    /// needs no icon, so none is asked for.
    /// </summary>
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    /// <summary>The character class that the skill belongs to.</summary>
    public int mainAspect { get; set; } = -1;
    public int type { get; set; } = -1;
    public int oppositeAspect { get; set; } = -1;
    public bool mainAspectOnly { get; set; }
    public int parentSkill { get; set; } = -1;
    public int parentSkillLevelReq { get; set; } = -1;
    public int playerLevelReq { get; set; } = 1;
    public int pcost { get; set; }
    public bool talent { get; set; }
    /// <summary>The abilities that the skill brings.</summary>
    public List<int> abilities { get; set; } = [];
    /// <summary>The level of the skill at which each of <see cref="abilities"/> comes.</summary>
    public List<int> abilityLevelReqs { get; set; } = [];
    public long date { get; set; }

    /// <summary>
    /// The two ability lists come from separate keys and belong together by position, so neither
    /// may be sorted or filtered alone.
    /// </summary>
    public static SkillPrefabData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        skillname = row.Text("name"),
        mainAspect = row.Int("mAsp"),
        iconPath = row.TextOrNone("icon"),
        oppositeAspect = row.Int("opose"),
        mainAspectOnly = row.Flag("mAspO"),
        parentSkill = row.Int("pskill"),
        parentSkillLevelReq = row.Int("pskilllevreq"),
        playerLevelReq = row.Int("plylevreq"),
        pcost = row.Int("pcost"),
        talent = row.Flag("talent"),
        type = row.Int("type"),
        abilities = row.Ids("abilites"),
        abilityLevelReqs = row.Ids("abilitesLev"),
        date = row.Long("date"),
    };

    /// <summary>
    /// The new Skill is given this definition's own lists. Changing them there would change the
    /// definition too, and with it what is saved at the end.
    /// </summary>
    public Skill Make() => new()
    {
        id = id,
        skillname = skillname,
        mainAspect = mainAspect,
        type = type,
        oppositeAspect = oppositeAspect,
        mainAspectOnly = mainAspectOnly,
        parentSkill = parentSkill,
        parentSkillLevelReq = parentSkillLevelReq,
        playerLevelReq = playerLevelReq,
        pcost = pcost,
        talent = talent,
        abilities = abilities,
        abilityLevelReqs = abilityLevelReqs,
    };
}
