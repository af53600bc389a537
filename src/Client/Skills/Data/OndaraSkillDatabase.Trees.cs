namespace Qel;

// Finding one's way in the trees of the classes.
public sealed partial class OndaraSkillDatabase
{
    public ClassTree? Tree(string code) => TreeFrom(code, ondaraParam: false);

    public ClassTree? TreeFrom(string code, bool ondaraParam) => (ondaraParam ? classTreesParam : classTrees).Find(tree => tree.code == code);

    /// <summary>The node of the class that is named, else that of any class.</summary>
    public ClassTreeNode? NodeFor(int pcSkillId, string? classCode = null)
    {
        return FirstIn(classTrees.Where(tree => tree.code == classCode)) ?? FirstIn(classTrees);

        ClassTreeNode? FirstIn(IEnumerable<ClassTree> trees) =>
            trees.SelectMany(tree => tree.AllNodes()).FirstOrDefault(node => node.pcSkillId == pcSkillId);
    }

    /// <summary>Each once, in the order of the tree.</summary>
    public List<OndaraSkillDef> TreeSkills(string code)
    {
        var bound = Tree(code)?.AllNodes().Where(node => node.HasBinding) ?? [];
        return [.. bound.Select(node => node.pcSkillId).Distinct().Select(Get).OfType<OndaraSkillDef>()];
    }
}
