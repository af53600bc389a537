/*
 * Lays out the skill tree of the player's class and keeps it current. Opening the window fetches
 * the tree, names the tabs and selects the first. Choosing a tab or a skill, and news about skills
 * or abilities, lead to Redraw, which builds the page from activeTree, activeTabIndex and
 * selectedSkillId. It places lines and cells and hands the chosen skill to details, through which
 * IncreaseSkill raises it.
 */
namespace Selvane;

/// <summary>The skills of the player's class as a tree, a page for each of its tabs, and beside it the one that is chosen.</summary>
public sealed class CanvasClassSkillsPanel : CanvasWindowBase
{
    static readonly string[] news = [EVENTS.SKILL_UPDATE, EVENTS.SKILL_ICON_UPDATE, EVENTS.ABILITY_UPDATE];

    readonly List<CanvasSkillButton> spawnedNodes = [];
    readonly List<CanvasPicture> spawnedLines = [];

    public CanvasSkillDetails details = null!;
    public List<CanvasToggle> tabButtons = [];
    /// <summary>Where the tree stands, around its middle. Lines lie below the cells.</summary>
    public SceneObject tree = null!, lines = null!;
    public CanvasSkillButton nodePrefab = null!;
    public CanvasPicture linePrefab = null!;
    /// <summary>The distance from one row of the tree to the next.</summary>
    public float rowHeight = 150;
    public float nodeSize = 72, connectionThickness = 5;

    ClassSkillTree? activeTree;
    /// <summary>
    /// A selectedSkillId of 0 means that no skill is chosen.
    /// </summary>
    int activeTabIndex, selectedSkillId;

    public IEnumerable<CanvasSkillButton> Nodes => spawnedNodes.Where(static node => node.Object.Active);

    public void IncreaseSkill()
    {
        if (selectedSkillId > 0) details.Raise(selectedSkillId);
    }

    public void SelectTab(int index)
    {
        // An index without a tab, negative ones included, leaves the page as it is.
        if (activeTree?.tabs.ElementAtOrDefault(index) is null) return;
        activeTabIndex = index;
        // Silent, because the toggle's Changed event would call SelectTab again.
        tabButtons.ElementAtOrDefault(index)?.SetSilently(true);
        Redraw();
    }

    protected override void Listen(Wiring wiring) => wiring.Events(news, Redraw);

    protected override void OnStarted()
    {
        foreach (var (index, tab) in tabButtons.Index())
        {
            tab.Changed += isOn =>
            {
                // A tab that goes off also reports a change, and must not select itself by it.
                if (isOn) SelectTab(index);
            };
        }
    }

    protected override void Shown()
    {
        activeTree = TreeOfClass.OfThePlayer();
        if (activeTree is { className.Length: > 0 }) titleBar?.SetPanelTitle(activeTree.className);
        foreach (var (index, tab) in tabButtons.Index())
        {
            var shown = activeTree?.tabs.ElementAtOrDefault(index);
            tab.Object.Active = shown is not null;
            tab.GetInChildren<CanvasLabel>(inactive: true)?.Text = shown?.tabName ?? "";
        }
        SelectTab(0);
    }

    void Redraw()
    {
        // News that arrives while the window is closed is dropped; Shown fetches the tree again on
        // opening.
        if (!IsOpen || activeTree?.tabs.ElementAtOrDefault(activeTabIndex) is not { } tab) return;
        // A skill without a definition has a place in the tree all the same: lines lead past it.
        var nodes = tab.nodes.ConvertAll(node => (Node: node, Skill: Skills.Instance?.GetSkillByID(node.skillId)))
            .FindAll(static node => node.Skill is not null);
        // A choice that is not on this tab passes to its first skill, or to 0 when there is none.
        if (!nodes.Exists(node => node.Node.skillId == selectedSkillId)) selectedSkillId = nodes.FirstOrDefault().Node?.skillId ?? 0;

        // Halfway between the lowest and highest row, so rows 0 to 4 give 2. Nodes without a
        // definition count too, which keeps cells and lines on the same middle. Min would throw on
        // an empty tab, hence the 0.
        var middle = tab.nodes.Count == 0 ? 0 : (tab.nodes.Min(static node => node.position.Y) + tab.nodes.Max(static node => node.position.Y)) / 2;
        DrawLines(tab, middle);
        spawnedNodes.Fit(tree, nodePrefab, nodes.Count);
        // Zip stops at the last node, so cells beyond it are not touched.
        foreach (var (cell, (node, skill)) in spawnedNodes.Zip(nodes))
        {
            cell.Box.AnchoredPosition = PlaceOf(node, middle);
            cell.SetSkillData(skill!, node.skillId == selectedSkillId, Select);
            cell.SetLockedState(TreeOfClass.Hindrance(node));
        }
        var selected = Skills.Instance?.GetSkillByID(selectedSkillId);
        details.Show(selected, selected is null ? null : SkillBook.Cost(selected));
    }

    void Select(Skill skill)
    {
        selectedSkillId = skill.id;
        Redraw();
    }

    void DrawLines(SkillTreeTab tab, float middle)
    {
        // Collects the pieces of the way from each prerequisite to its node. A prerequisite that
        // is not on this tab draws nothing.
        var ways = (from node in tab.nodes
                    from need in node.prereqSkillIds
                    let before = tab.nodes.Find(other => other.skillId == need)
                    where before is not null
                    from line in TreeOfClass.Way(PlaceOf(before, middle), PlaceOf(node, middle), nodeSize)
                    select line).ToArray();
        spawnedLines.Fit(lines, linePrefab, ways.Length);
        foreach (var (line, (from, to)) in spawnedLines.Zip(ways))
        {
            line.Box.AnchoredPosition = (from + to) / 2;
            // Pieces have to run level or upright, since the box spans both differences. From (0,
            // 0) to (0, 150) at thickness 5 it measures 5 by 155, and the extra length lets pieces
            // overlap at corners.
            line.Box.Size = new(MathF.Abs(from.X - to.X) + connectionThickness, MathF.Abs(from.Y - to.Y) + connectionThickness);
        }
    }

    /// <summary>
    /// Rows are scaled and columns are not: with middle 2 and rowHeight 150, row 3 stands at 150
    /// and row 1 at -150.
    /// </summary>
    Vector2 PlaceOf(SkillTreeNodeData node, float middle) => new(node.position.X, (node.position.Y - middle) * rowHeight);
}
