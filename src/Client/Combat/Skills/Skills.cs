/*
 * Keeps the skill definitions and the player's progress apart and joins them in ShowProgress. A
 * "skills" reply replaces the progress, and a definitions reply replaces the skills dictionary;
 * either may come first. HandleSkillUpdate joins them at once if definitions are loaded, and
 * otherwise requests them and leaves the ranks waiting in Progress until HandleSkillsPrefabData
 * does the joining. Listeners learn of the result by SKILL_ICON_UPDATE and SKILL_UPDATE.
 */
using static System.FormattableString;

namespace Selvane;

/// <summary>The lines in which players can advance, and how far the player has come in them.</summary>
[Service(ServiceStep.Skills)]
public sealed partial class Skills : ListeningComponent
{
    const int Craft = 0;

    /// <summary>
    /// One skill as the server reports it, kept raw so that it can be joined again whenever the
    /// definitions change.
    /// </summary>
    readonly record struct Rank(int Skill, int Points, int Level, int MaximumLevel, int Exp, int ExpMax);

    /// <summary>The character's skills and points, as the server last told them.</summary>
    sealed class Progress
    {
        public int SkillPoints, TotalSkillPoints, TalentPoints, TotalTalentPoints, SkillPointCost;
        /// <summary>Null until it has said anything.</summary>
        public Rank[]? Ranks;
        /// <summary>
        /// Clones of the definitions with the player's numbers filled in, made by ShowProgress from
        /// Ranks.
        /// </summary>
        public readonly Dictionary<int, Skill> Skills = [];
    }

    readonly Dictionary<int, Skill> skills = [];
    readonly PerCharacter<Progress> progress = new();

    public static Skills? Instance { get; private set; }

    /// <summary>All skills by id.</summary>
    public Dictionary<int, Skill> SkillsList => skills;

    /// <summary>The skills that the player has, by id.</summary>
    public Dictionary<int, Skill> PlayerSkills => progress.Value.Skills;

    public int CurrentSkillPoints => progress.Value.SkillPoints;
    public int TotalSkillPoints => progress.Value.TotalSkillPoints;
    public int CurrentTalentPoints => progress.Value.TalentPoints;

    /// <summary>0 for a skill that the player does not have.</summary>
    public int GetPlayerSkillLevel(int skillID) => PlayerSkills.GetValueOrDefault(skillID)?.currentLevel ?? 0;
    /// <summary>
    /// Matches the exact name, case included; the first match counts, and none gives 0.
    /// </summary>
    public int GetPlayerSkillLevel(string name) => PlayerSkills.Values.FirstOrDefault(skill => skill.skillname == name)?.currentLevel ?? 0;

    /// <summary>A skill by its id; null for one that the game does not know.</summary>
    public Skill? GetSkillByID(int id)
    {
        // A definition found by LoadSkill is kept for later calls. An unknown id is not
        // remembered, so it is looked up again each time.
        if (!skills.TryGetValue(id, out var skill) && SelvanePrefabManager.Instance?.LoadSkill(id) is { } defined) skills[id] = skill = defined;
        return skill;
    }

    /// <summary>
    /// Searches the definitions, not the player's skills, so it also finds a skill that the player
    /// lacks; null when none lists the ability.
    /// </summary>
    public Skill? GetSkillOfAbility(int abilityID) => skills.Values.FirstOrDefault(skill => skill.abilities.Contains(abilityID));

    /// <summary>
    /// Makes a new list at each call, so changing it leaves PlayerSkills as it was.
    /// </summary>
    public List<Skill> GetAllKnownCraftSkills() => [.. PlayerSkills.Values.Where(static skill => skill.type == Craft)];
    public List<int> GetAllKnownCraftSkillsID() => GetAllKnownCraftSkills().ConvertAll(static skill => skill.id);
    public List<int> GetAllCraftSkillsID() => [.. from skill in skills.Values where skill.type == Craft select skill.id];

    /// <summary>False while an earlier point may still be spent.</summary>
    public bool IncreaseSkill(int skillID) => NetworkAPI.SendTargetedCommand(ClientAPI.GetPlayerOid(), Invariant($"/skillIncrease {skillID}"));
    public void DecreaseSkill(int skillID) => NetworkAPI.SendTargetedCommand(ClientAPI.GetPlayerOid(), Invariant($"/skillDecrease {skillID}"));
    public void PurchaseSkillPoint() => NetworkAPI.SendRequest("combat.PURCHASE_SKILL_POINT");

    protected override void Listen(Wiring wiring)
    {
        // The first instance to get here claims Instance; any other returns before it wires
        // anything, so replies are not handled twice.
        if ((Instance ??= this) != this) return;
        wiring.Event(EVENTS.LOAD_PREFAB, LoadDefinitions);
        wiring.Reply("skills", HandleSkillUpdate);
        wiring.Reply("SkillsPrefabData", reply => HandleSkillsPrefabData(reply.Values));
        wiring.Reply("SkillIcon", reply => HandleSkillIcon(reply.Values));
    }

    void HandleSkillUpdate(ReplyReader reply)
    {
        // Replaces the whole progress, so PlayerSkills is empty from here until ShowProgress has
        // run. While definitions are missing, that lasts until they arrive.
        progress.Value = new()
        {
            SkillPoints = reply.Need<int>("skillPoints"), TotalSkillPoints = reply.Need<int>("totalSkillPoints"),
            TalentPoints = reply.Need<int>("talentPoints"), TotalTalentPoints = reply.Need<int>("totalTalentPoints"),
            SkillPointCost = reply.Need<int>("skillPointCost"),
            Ranks = [.. reply.NeedRows("numSkills").Select(n => ReadRank(reply, $"skill{n}"))],
        };
        if (skilldataloaded)
        {
            ShowProgress();
            return;
        }
        // The ranks are already stored above, so the definitions reply can show them without
        // another "skills" message.
        Definitions.LoadSkillsPrefabData();
        SelvaneLogger.LogDebugMessage("HandleSkillUpdate skilldata not loaded add queue");
    }

    /// <summary>
    /// The row is a key prefix: "skill2" reads "skill2ID", "skill2Current", "skill2Level" and so
    /// on.
    /// </summary>
    static Rank ReadRank(ReplyReader reply, string row) => new(
        reply.Need<int>($"{row}ID"), reply.Int($"{row}Current"), reply.Int($"{row}Level"), reply.Int($"{row}Max"),
        reply.Int($"{row}Xp"), reply.Int($"{row}XpMax"));

    /// <summary>Joins the newest ranks with the newest definitions, whichever came last.</summary>
    void ShowProgress()
    {
        // Null means that no "skills" reply has come, and nothing is announced. An empty array
        // does go on: it empties PlayerSkills and tells the listeners.
        if (progress.Value.Ranks is not { } ranks) return;
        PlayerSkills.Clear();
        foreach (var rank in ranks)
        {
            // Works on a clone, because the numbers written below belong to the player: a rank of
            // level 3 must not change the level of the entry in SkillsList. A rank without a
            // definition is logged and left out, and the others still count.
            if (skills.GetValueOrDefault(rank.Skill)?.Clone() is not { } skill)
            {
                Log.Warning($"Skill {rank.Skill} does not exist");
                continue;
            }
            (_, skill.currentPoints, skill.currentLevel, skill.maximumLevel, skill.exp, skill.expMax) = rank;
            // Should an id come twice, the later rank wins.
            PlayerSkills[skill.id] = skill;
        }
        // Sent after the loop, so that listeners find PlayerSkills complete.
        SelvaneEventSystem.DispatchEvent(EVENTS.SKILL_ICON_UPDATE, "");
        SelvaneEventSystem.DispatchEvent(EVENTS.SKILL_UPDATE, "");
    }
}
