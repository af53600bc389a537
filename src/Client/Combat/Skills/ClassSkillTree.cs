namespace Selvane;

/// <summary>How the skills of one class are arranged for the player to choose from.</summary>
public sealed class ClassSkillTree
{
    /// <summary>Matched against the player's "aspect".</summary>
    public int classId;
    public string className = "";
    public List<SkillTreeTab> tabs = [];

    /// <summary>The trees of all classes, each ending with the tabs that every class has.</summary>
    public static ClassSkillTree[] LoadAll() => Resources.Load<ClassSkillTrees>("Settings/ClassSkillTrees") is not { } all ? [] :
    [
        .. from tree in all.trees
           select new ClassSkillTree { classId = tree.classId, className = tree.className, tabs = [.. tree.tabs, .. all.commonTabs] },
    ];
}

public sealed class ClassSkillTrees
{
    public List<ClassSkillTree> trees = [];
    public List<SkillTreeTab> commonTabs = [];
}

public sealed class SkillTreeTab
{
    public string tabName = "";
    public List<SkillTreeNodeData> nodes = [];
}

public sealed class SkillTreeNodeData
{
    public int skillId;
    /// <summary>X is kept as it stands; Y only chooses the row, the largest on top.</summary>
    public Vector2 position;
    public List<int> prereqSkillIds = [];
    /// <summary>May be shorter than <see cref="prereqSkillIds"/>.</summary>
    public List<int> prereqLevels = [];
}
