using System.Text.RegularExpressions;
using Selvane;
using static Qel.QelDisciplineWindow;

namespace Qel;

enum NodeState { Maxed, Available, Learned, PrereqLocked, LevelLocked }

/// <summary>A skill in its place in the tree, and how the player stands with it right now.</summary>
sealed partial class SkillNode(ISource src, Skill tpl, SkillTreeNodeData data)
{
    const int FirstGodSkill = 5500, LastGodSkill = 5523;

    public int SkillId => data.skillId;
    public Skill Template => tpl;
    public Vector2 Position => data.position;
    public string Name => SkillWording.Loc(tpl.skillname);

    public (int Skill, int Level)[] Prereqs { get; } =
        [.. data.prereqSkillIds.Select((id, i) => (id, Math.Max(1, data.prereqLevels.ElementAtOrDefault(i))))];

    public bool IsGod => SkillId is >= FirstGodSkill and <= LastGodSkill;
    public int Rank => RankIn(SkillId);

    /// <summary>The highest rank, which only the player's own record tells.</summary>
    public int? Max => src.Learned(SkillId) is { maximumLevel: > 0 and var highest } ? highest : null;

    public int Cost => IsGod ? 1 : Math.Max(1, (src.Learned(SkillId) ?? tpl).pcost);

    /// <summary>The points left to pay for it.</summary>
    public int Points => IsGod ? src.GodSkillPoints : src.SkillPoints;

    public NodeState State =>
        Rank >= Max ? NodeState.Maxed
        : src.Level < tpl.playerLevelReq ? NodeState.LevelLocked
        : !Prereqs.All(IsMet) ? NodeState.PrereqLocked
        : Rank > 0 ? NodeState.Learned
        : NodeState.Available;

    public bool IsLocked => State is NodeState.PrereqLocked or NodeState.LevelLocked;

    public SelvaneAbility? FirstAbility => Abilities.FirstOrDefault();
    public bool IsPassive => tpl.abilities.Count > 0 && Abilities.All(static ability => ability.passive);
    public int CurrentRankIndex => tpl.CurrentRankIndex(id => src.PlayerAbility(id) is not null);

    /// <summary>The ability of the rank that is reached, when it can be cast.</summary>
    public SelvaneAbility? Current => CurrentRankIndex is >= 0 and var index ? Castable(tpl.abilities[index]) : null;

    /// <summary>The ability for the bar: the rank that is reached, else any other that can be cast.</summary>
    public SelvaneAbility? Placeable => Current ?? tpl.abilities.Select(Castable).OfType<SelvaneAbility>().FirstOrDefault();

    /// <summary>The character level that the next rank needs; 0 when none is known. Servers tell it only at the head of its tooltip.</summary>
    public int NextRankReq => Rank < 1 || Rank >= Max ? 0 : tpl.abilities.Zip(tpl.abilityLevelReqs)
        .Where(ability => ability.Second == Rank + 1)
        .Select(ability => RankLevelRx.Match(src.Ability(ability.First)?.tooltip ?? "").Groups[1].Value)
        .Select(static digits => digits.AsInt() ?? 0)
        .DefaultIfEmpty()
        .Max();

    public bool IsRankLocked => NextRankReq > src.Level;

    /// <summary>Why no further rank can be learned now; null when one can.</summary>
    public string? Objection => State switch
    {
        NodeState.LevelLocked => $"Reach {SkillWording.LevelWord(tpl.playerLevelReq)} to learn this.",
        NodeState.PrereqLocked => "Learn the required skills first.",
        NodeState.Maxed => "Every rank is learned.",
        _ when IsRankLocked => $"Rank {Rank + 1} requires {SkillWording.LevelWord(NextRankReq)}.",
        _ when Points >= Cost => null,
        _ => IsGod ? "No God Skill Points. A new caste rank grants one." : "No skill points left. Levels grant them.",
    };

    [GeneratedRegex(@"^\s*(?:<[^>]+>\s*)*\(Level\s*(\d+)\)")]
    static partial Regex RankLevelRx { get; }

    IEnumerable<SelvaneAbility> Abilities => tpl.abilities.Select(src.Ability).OfType<SelvaneAbility>();

    public bool IsMet((int Skill, int Level) prereq) => RankIn(prereq.Skill) >= prereq.Level;

    /// <summary>Whether an entry of the bar is one of its ranks.</summary>
    public bool Grants(Activatable? entry) => entry is SelvaneAbility ability && tpl.abilities.Contains(ability.id);

    /// <summary>Asks for one more rank. The answer comes as a change of the player's skills.</summary>
    public bool SendIncrease() => IsGod ? src.IncreaseGod(SkillId) : src.Increase(SkillId);

    int RankIn(int skill) => src.Learned(skill)?.currentLevel ?? 0;

    SelvaneAbility? Castable(int id) => src.PlayerAbility(id) is { passive: false } ability ? ability : null;
}
