/*
 * Orders the listed skills by required level and deals them into three grids by the id lists set
 * on the window. Skill news, opening the window and a click on a cell all lead to UpdateSkills.
 * That settles the selection first, then fills the grids and at last the details, since the later
 * steps depend on the selection.
 */
using Qel;

namespace Selvane;

/// <summary>All skills at once in three groups, by the levels that they ask for.</summary>
public sealed class CanvasSkillsWindow_Custom : CanvasWindowBase
{
    public bool onlyShowClassSkills, onlyShowKnownSkills;
    public CanvasSkillDetails details = null!;
    public CanvasSkillButton skillButtonPrefab = null!;
    public SceneObject activeSkillsGrid = null!, supportSkillsGrid = null!, passiveSkillsGrid = null!;
    /// <summary>Shown only over a group that has skills.</summary>
    public SceneObject? activeHeaderRich, supportHeaderRich, passiveHeaderRich;
    public List<int> activeSkillIDs = [], supportSkillIDs = [], passiveSkillIDs = [];

    readonly List<CanvasSkillButton>[] spawnedButtons = [[], [], []];
    int selectedSkill = -1;

    public void IncreaseSkill()
    {
        if (selectedSkill >= 0) details.Raise(selectedSkill);
    }

    public void UpdateSkills()
    {
        if (!IsOpen) return;
        List<Skill> allSkills = [.. SkillBook.List(onlyShowKnownSkills, onlyShowClassSkills).OrderBy(skill => skill.playerLevelReq)];
        // A choice that is still listed is kept, whichever group it is in. Otherwise the first
        // active skill in level order is taken: of those asking for 5, 1 and 3, the one asking for
        // 1. With none, the id becomes -1 and IncreaseSkill does nothing.
        var selected = allSkills.Find(skill => skill.id == selectedSkill) ?? allSkills.Find(skill => activeSkillIDs.Contains(skill.id));
        selectedSkill = selected?.id ?? -1;
        // A skill whose id is in none of the three lists gets no cell, though it was in allSkills.
        PopulateGrid(0, activeSkillsGrid, activeHeaderRich, allSkills.FindAll(skill => activeSkillIDs.Contains(skill.id)));
        PopulateGrid(1, supportSkillsGrid, supportHeaderRich, allSkills.FindAll(skill => supportSkillIDs.Contains(skill.id)));
        PopulateGrid(2, passiveSkillsGrid, passiveHeaderRich, allSkills.FindAll(skill => passiveSkillIDs.Contains(skill.id)));
        // When this cost is null, the details show no cost and use SkillBook.Cost to decide
        // whether the button works.
        details.Show(selected, SkillBook.Learnt(selected)?.pcost);
    }

    protected override void Listen(Wiring wiring) => wiring.Events(SkillBook.News, UpdateSkills);
    protected override void Shown() => UpdateSkills();

    void PopulateGrid(int group, SceneObject parent, SceneObject? header, List<Skill> skills)
    {
        // At least 1, so a skill that asks for level 1 is open even while the stat reads 0.
        var level = Math.Max(1, QelSafeClient.Stat(QelSafeClient.Player, "level"));
        header?.Active = skills.Count > 0;
        CanvasSkillsWindow.Fill(spawnedButtons[group], skillButtonPrefab, parent, skills, (button, skill) =>
        {
            button.SetSkillData(skill, isSelected: skill.id == selectedSkill, SelectSkill);
            // Must follow SetSkillData, which clears the lock.
            button.SetLockedState(skill.playerLevelReq > level ? $"Requires Level {skill.playerLevelReq}" : null);
        });
    }

    void SelectSkill(Skill skill)
    {
        selectedSkill = skill.id;
        UpdateSkills();
    }
}
