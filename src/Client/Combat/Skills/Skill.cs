namespace Selvane;

/// <summary>A line in which players advance, and which gives them abilities.</summary>
public sealed partial class Skill
{
    public int id;
    public string skillname = "";
    /// <summary>The class that the skill belongs to.</summary>
    public int mainAspect = -1;
    public int type = -1;
    public int oppositeAspect = -1;
    public bool mainAspectOnly;
    public int parentSkill = -1;
    public int parentSkillLevelReq = -1;
    public int playerLevelReq = 1;
    public List<int> abilities = [];
    /// <summary>The level of the skill at which each of <see cref="abilities"/> comes.</summary>
    public List<int> abilityLevelReqs = [];
    public int pcost;
    public bool talent;

    // How far the player has come in it.
    public int currentPoints, currentLevel, maximumLevel, exp, expMax;

    public Picture? Icon => SelvanePrefabManager.Instance?.GetSkillIconByID(id) ?? SelvaneSettings.Instance?.defaultItemIcon;

    /// <summary>The place in <see cref="abilities"/> of the highest rank that is owned; 0 when none is, and -1 when there are none.</summary>
    public int CurrentRankIndex(Func<int, bool> owned) => abilities.Count == 0 ? -1
        : Enumerable.Range(0, abilities.Count).Where(rank => owned(abilities[rank])).DefaultIfEmpty()
            .MaxBy(rank => rank < abilityLevelReqs.Count ? abilityLevelReqs[rank] : rank + 1);

    /// <summary>A copy in which the player has come nowhere. It shares the two lists.</summary>
    public Skill Clone()
    {
        var copy = (Skill)MemberwiseClone();
        copy.currentPoints = 0;
        copy.currentLevel = 0;
        copy.maximumLevel = 0;
        copy.exp = 0;
        copy.expMax = 0;
        return copy;
    }
}
