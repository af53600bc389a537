/*
 * Builds one button for each tab of a skill tree and keeps its badge, dot and highlight up to
 * date. Build names the buttons by tab index and Paint finds them by those names, so a Build with
 * the same tabs must come first.
 */
namespace Qel;

/// <summary>The rail of disciplines.</summary>
/// <param name="show">A discipline was pressed, the one that shows or another.</param>
sealed class DisciplineRail(Element rail, Action<int> show)
{
    public void Build(SkillTree tree)
    {
        rail.Clear();
        foreach (var (i, discipline) in tree.Tabs.Index())
        {
            var tab = (Button)Layout.Need("discipline/tab").CreateOne();
            tab.Name = $"dc_d_{i}";
            tab.Need<Label>("title").Plain = QelLocalize.T(discipline.Name);
            tab.Clicked += () => show(i);
            rail.Add(tab);
        }
        QelRailFx.Attach(rail);
    }

    public void Paint(SkillTree tree, int disc)
    {
        foreach (var (i, (_, nodes)) in tree.Tabs.Index())
        {
            var tab = rail.Need($"dc_d_{i}");
            var learned = nodes.Count(static node => node.Rank > 0);
            // A skill that has a rank is Learned rather than Available, so the dot tells only of
            // new skills that can be paid for.
            var invites = nodes.Any(static node => node.State == NodeState.Available && node.Points >= node.Cost);
            tab.Classes.Set("rw-ri--on", i == disc);
            tab.Need<Label>("badge").Plain = $"{learned}";
            tab.Need("badge").Classes.Set("dc__tab-n--on", learned > 0);
            tab.Need("dot").Classes.Set("dc__tab-dot--on", invites);
        }
    }
}
