using Qel;

namespace Selvane;

/// <summary>Which skills the older windows list, and what they say of one.</summary>
public static class SkillBook
{
    /// <summary>The events that change the skills or their looks.</summary>
    public static readonly string[] News = [EVENTS.ABILITY_UPDATE, EVENTS.SKILL_UPDATE, EVENTS.SKILL_ICON_UPDATE];

    static int Aspect => QelSafeClient.Stat(QelSafeClient.Player, "aspect");

    /// <summary>Null for one that the player has not learnt.</summary>
    public static Skill? Learnt(Skill? skill) => skill is null ? null : Skills.Instance?.PlayerSkills.GetValueOrDefault(skill.id);

    /// <summary>The skills that are open to the player's class; none before the class is known.</summary>
    public static List<Skill> List(bool onlyKnown, bool onlyOfClass)
    {
        if (Skills.Instance is not { } skills || QelSafeClient.Player?.PropertyExists("aspect") is not true) return [];
        var all = onlyKnown ? skills.PlayerSkills.Values : skills.SkillsList.Values;
        var classes = TreeOfClass.ClassesBySkill();
        return [.. all.Where(skill => skill.mainAspect == Aspect || !onlyOfClass && !skill.mainAspectOnly && IsOpen(skill))];

        // One that stands in the trees of other classes alone can never be learnt.
        bool IsOpen(Skill skill) => Learnt(skill) is not null || !classes.Contains(skill.id) || classes[skill.id].Contains(Aspect);
    }

    /// <summary>The one with an id; the first that the player has learnt when it is not listed.</summary>
    public static Skill? Choose(List<Skill> skills, int id) =>
        skills.Find(skill => skill.id == id) ?? skills.Find(static skill => Learnt(skill) is not null) ?? skills.FirstOrDefault();

    /// <summary>The name that players read.</summary>
    public static string NameOf(Skill skill) => Word(skill.skillname);

    /// <summary>The name of a skill or an ability, or what is told of it. Without a translation it stays as it is.</summary>
    public static string Word(string term) => Translations.Find($"Ability/{term}") ?? term;

    /// <summary>The level of its skill at which an ability comes; null for one that no skill gives.</summary>
    public static int? LevelFor(int ability)
    {
        if (Skills.Instance?.GetSkillOfAbility(ability) is not { } skill) return null;
        var place = skill.abilities.IndexOf(ability);
        return place < skill.abilityLevelReqs.Count ? skill.abilityLevelReqs[place] : null;
    }

    public static string Level(Skill? skill, bool withMost) => Learnt(skill) is not { } own ? "-"
        : withMost ? $"{own.currentLevel}/{own.maximumLevel}"
        : $"{own.currentLevel}";

    /// <summary>How far it has come: by experience, or by levels where there is none. Null for one that was not learnt.</summary>
    public static (int Now, int Most)? Progress(Skill? skill) => Learnt(skill) is not { } own ? null
        : own.expMax != 0 || own.exp != 0 ? (own.exp, own.expMax)
        : (own.currentLevel, own.maximumLevel);

    public static bool IsMastered(Skill? skill) => Learnt(skill) is { } own && own.currentLevel >= own.maximumLevel;

    /// <summary>The points for its next level. Skills of the opposite class cost twice as much.</summary>
    public static int Cost(Skill skill) => (Learnt(skill) ?? skill).pcost * (skill.oppositeAspect == Aspect ? 2 : 1);
}
