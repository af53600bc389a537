namespace Selvane;

/// <summary>The lines in which players can advance.</summary>
[Service(130)]
public sealed partial class Skills : Component
{
    readonly Dictionary<int, Skill> skills = [];

    public static Skills? Instance { get; private set; }

    /// <summary>All skills by id.</summary>
    public Dictionary<int, Skill> SkillsList => skills;

    /// <summary>Those that the player has, by id.</summary>
    public Dictionary<int, Skill> PlayerSkills { get; } = [];

    /// <summary>0 for a skill that the player does not have.</summary>
    public int GetPlayerSkillLevel(int skillID) => PlayerSkills.GetValueOrDefault(skillID)?.currentLevel ?? 0;
    public int GetPlayerSkillLevel(string name) => PlayerSkills.Values.FirstOrDefault(skill => skill.skillname == name)?.currentLevel ?? 0;

    /// <summary>A skill by its id; null for one that the game does not know.</summary>
    public Skill? GetSkillByID(int id)
    {
        if (!skills.TryGetValue(id, out var skill) && SelvanePrefabManager.Instance?.LoadSkill(id) is { } defined) skills[id] = skill = defined;
        return skill;
    }

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        SelvaneEventSystem.RegisterEvent(EVENTS.LOAD_PREFAB, this);
    }

    protected override void OnDestroyed() => SelvaneEventSystem.UnregisterEvent(EVENTS.LOAD_PREFAB, this);

    [Notice]
    public void OnEvent(SelvaneEventData news)
    {
        if (news.eventType == EVENTS.LOAD_PREFAB) LoadDefinitions();
    }
}
