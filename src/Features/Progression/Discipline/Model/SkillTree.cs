/*
 * Joins the authored tabs of the player's class with the catalogue of skills and puts the tabs in
 * the order in which they are shown. Load is the way in: it picks the class's tree, makes a node
 * for each skill that the catalogue knows, then moves two tabs. The nodes read the player's state
 * from the source when asked, so a loaded tree need not be rebuilt when a rank changes.
 */
using Selvane;
using static Qel.QelDisciplineWindow;

namespace Qel;

/// <summary>One tab of the tree.</summary>
sealed record Discipline(string Name, SkillNode[] Nodes)
{
    public bool IsGod => Name == "God";

    /// <summary>A rank counts one, whatever it cost.</summary>
    public int Spent => Nodes.Sum(static node => node.Rank);
}

/// <summary>The disciplines of one class, joined with the catalogue of skills.</summary>
sealed class SkillTree
{
    const string Tag = "[QEL Skills]";

    readonly List<Discipline> tabs = [];

    /// <summary>The class that it was loaded for; null for a tree that waits for the catalogue.</summary>
    public int? Aspect { get; private init; }
    public string ClassName { get; private init; } = "";
    public IReadOnlyList<Discipline> Tabs => tabs;
    public IEnumerable<SkillNode> Nodes => tabs.SelectMany(static tab => tab.Nodes);

    public static SkillTree Load(ISource src, IEnumerable<ClassSkillTree> trees)
    {
        var authored = trees.FirstOrDefault(tree => tree.classId == src.Aspect);
        // Stays null only while the skills are not ready, which tells a tree that must be loaded
        // again from a class that has no tree.
        var loaded = new SkillTree { Aspect = src.SkillsReady ? src.Aspect : null, ClassName = authored?.className ?? "" };
        if (authored is null || !src.SkillsReady)
        {
            Log.Info($"{Tag} no tree for aspect {src.Aspect} {(authored is null ? "(no ClassSkillTree matches)" : "(Skills not ready)")}");
            return loaded;
        }
        foreach (var tab in authored.tabs) loaded.tabs.Add(new(tab.tabName, [.. loaded.NodesOf(src, tab)]));
        loaded.PutBefore("Physical", static name => name == "Defense");
        loaded.PutBefore("Flame", static name => name.StartsWith("Blizzard", StringComparison.Ordinal));
        // A skill may stand in several tabs and is counted once.
        var count = loaded.Nodes.DistinctBy(static node => node.SkillId).Count();
        Log.Info($"{Tag} tree {authored.className}: {loaded.tabs.Count} tabs, {count} nodes");
        return loaded;
    }

    public SkillNode? NodeOfAbility(Activatable? entry) => Nodes.FirstOrDefault(node => node.Grants(entry));

    IEnumerable<SkillNode> NodesOf(ISource src, SkillTreeTab tab)
    {
        foreach (var node in tab.nodes)
        {
            if (src.Template(node.skillId) is { } skill) yield return new(src, skill, node);
            else Log.Warning($"{Tag} skill {node.skillId} in {ClassName}/{tab.tabName} is not in the catalogue -- node skipped");
        }
    }

    void PutBefore(string name, Func<string, bool> isFollower)
    {
        var (from, to) = (tabs.FindIndex(tab => tab.Name == name), tabs.FindIndex(tab => isFollower(tab.Name)));
        // A missing tab has the index -1, so this also leaves the order alone when the name is not
        // found.
        if (to < 0 || from < to) return;
        tabs.Insert(to, tabs[from]);
        // The insertion has pushed the old entry one place down: with from 3 and to 1, the copy
        // goes to 1 and the old entry is now at 4.
        tabs.RemoveAt(from + 1);
    }
}
