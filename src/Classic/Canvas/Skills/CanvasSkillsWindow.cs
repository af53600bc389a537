namespace Selvane;

/// <summary>The player's skills, or the talents: a page for those with abilities, and one for the crafts.</summary>
public sealed class CanvasSkillsWindow : CanvasWindowBase
{
    public bool talents, onlyShowClassSkills, onlyShowKnownSkills;
    /// <summary>The type of skills on the page of those with abilities; below 0 for any. All other types are learnt by doing.</summary>
    public int defaultSkillType = 1;
    public CanvasSkillDetails details = null!;
    public CanvasSkillButton cellPrefab = null!;
    public CanvasCraftSkillSlot? craftPrefab;
    /// <summary>They hold the cells of the pages.</summary>
    public SceneObject grid = null!;
    public SceneObject? craftSlots;

    readonly List<CanvasSkillButton> cells = [];
    readonly List<CanvasCraftSkillSlot> crafts = [];
    /// <summary>The selected skill by its id, since the list changes.</summary>
    int selectedSkill = -1;

    protected override bool KeyWasPressed => !talents && SelvaneInputSystemManager.Instance.SkillsWasPressed;

    /// <summary>For the button.</summary>
    public void IncreaseSkill()
    {
        if (selectedSkill >= 0) details.Raise(selectedSkill);
    }

    public void UpdateSkills()
    {
        if (!IsOpen) return;
        var skills = SkillBook.List(onlyShowKnownSkills, onlyShowClassSkills);
        var activeSkills = skills.FindAll(skill => skill.talent == talents && (defaultSkillType < 0 || skill.type == defaultSkillType));
        var selected = SkillBook.Choose(activeSkills, selectedSkill);
        selectedSkill = selected?.id ?? -1;

        Fill(cells, cellPrefab, grid, activeSkills, (cell, skill) => cell.SetSkillData(skill, skill == selected, SelectSkill));
        if (craftPrefab is not null)
            Fill(crafts, craftPrefab, craftSlots, skills.FindAll(skill => skill.type != defaultSkillType), static (slot, skill) =>
                slot.UpdateDisplay(skill));
        details.Show(selected, selected is null ? null : SkillBook.Cost(selected));
    }

    protected override void Listen(Wiring wiring) => wiring.Events(SkillBook.News, UpdateSkills);
    protected override void Shown() => UpdateSkills();

    void SelectSkill(Skill skill)
    {
        selectedSkill = skill.id;
        UpdateSkills();
    }

    /// <summary>Keeps the cells that are there.</summary>
    internal static void Fill<T>(List<T> cells, T template, SceneObject? parent, List<Skill> skills, Action<T, Skill> show) where T : CanvasPart
    {
        while (cells.Count < skills.Count) cells.Add(template.Object.Copy(parent).Get<T>()!);
        foreach (var (place, cell) in cells.Index())
        {
            cell.Object.Active = place < skills.Count;
            if (cell.Object.Active) show(cell, skills[place]);
        }
    }
}
