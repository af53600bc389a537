/*
 * Builds one host element for each discipline, with a button for each node, and shows only the
 * host at disc. BuildTrees fills hosts and nodes, LayoutTree places the elements whenever the
 * viewport changes, and PaintTree sets their classes and ranks. Layout and painting look nodes up
 * in the dictionary directly, so BuildTrees must have run for the current tree first.
 */
namespace Qel;

// The trees of the disciplines, of which one shows at a time, and what the pointer does to their nodes.
public sealed partial class QelDisciplineWindow
{
    readonly CardReader reader = new(holdMs: 450, hoverMs: null);
    readonly List<(Element Host, Discipline Discipline)> hosts = [];
    readonly Dictionary<SkillNode, Element> nodes = [];

    ScrollView Scroll => Need<ScrollView>("dc_scroll");

    void WireTree(Wiring wiring)
    {
        Scroll.Axes = ScrollAxes.Both;
        QelDragScroll.EnableHorizontal(Scroll);
        QelDragScroll.Enable(Scroll);
        wiring.On<GeometryChange>(Scroll.Viewport, _ => LayoutTree());
    }

    void BuildTrees()
    {
        // The old hosts leave the scroll content before the list is cleared, since the list is the
        // way to reach them.
        foreach (var (host, _) in hosts) host.RemoveFromParent();
        hosts.Clear();
        nodes.Clear();
        foreach (var (i, discipline) in tree.Tabs.Index())
        {
            var host = new Element { Name = $"dc_tree_{i}", Classes = { "dc__tree" }, IgnoresPointer = true };
            // The layout is worked out again at each repaint, so the lines follow the viewport
            // just as the nodes do.
            host.AddPaintStep(brush => new TreeLines(brush, Fit(discipline)).Draw());
            foreach (var node in discipline.Nodes) host.Add(nodes[node] = MakeNode(node));
            hosts.Add((host, discipline));
            Scroll.Content.Add(host);
        }
        LayoutTree();
    }

    Element MakeNode(SkillNode node)
    {
        var element = Piece("node");
        element.Name = $"dc_n_{node.SkillId}";
        element.Need<Label>("name").Plain = QelLocalize.T(node.Name);
        LateIcon.Show(element.Need("icon"), () => node.Template.Icon);

        // The reader watches the press for the tooltip, and the click below reaches TapNode only
        // if the reader calls it a tap.
        reader.Read(element, () => QelTooltip.ShowAbility(node.FirstAbility, element));
        ((Button)element).Clicked += () =>
        {
            if (reader.IsTap()) TapNode(node);
        };
        return element;
    }

    TreeLayout Fit(Discipline discipline) => new(discipline.Nodes, Scroll.Viewport.Box.Size);

    void LayoutTree()
    {
        foreach (var (host, discipline) in hosts)
        {
            // Hidden trees are laid out too, so changing the discipline needs only a paint.
            var layout = Fit(discipline);
            (host.Style.Width, host.Style.Height) = (layout.Size.X, layout.Size.Y);
            host.Style.MarginLeft = layout.Margin.X;
            host.Style.MarginTop = layout.Margin.Y;
            foreach (var node in discipline.Nodes)
            {
                var style = nodes[node].Style;
                // The layout gives centres, while the style wants the upper left corner: a centre
                // of (100, 60) with nodes of 40 gives (80, 40).
                var corner = layout.Centre(node) - Vector2.One * layout.NodePx / 2;
                style.Left = corner.X;
                style.Top = corner.Y;
                style.Width = layout.NodePx;
                style.Height = layout.NodePx;
            }
            host.Repaint();
        }
    }

    void PaintTree()
    {
        foreach (var (i, (host, _)) in hosts.Index())
        {
            host.Displayed = i == disc;
            host.Repaint();
        }
        Need("dc_tree_empty").Displayed = Disc is not { Nodes.Length: > 0 };
        // The wider cause comes first: no skill data, then no discipline, then a discipline
        // without nodes.
        Set("dc_tree_empty", !src.SkillsReady ? "Waiting for character data..."
            : Disc is null ? "No skill tree is authored for this class yet."
            : "This discipline has no nodes authored yet.");
        // Only the open discipline is painted; nodes of the others keep their old classes until
        // theirs is shown.
        foreach (var node in Disc?.Nodes ?? []) PaintNode(node, nodes[node]);
    }

    void PaintNode(SkillNode node, Element element)
    {
        element.Classes.Set("dc-nd--locked", node.IsLocked);
        element.Classes.Set("dc-nd--learned", node.Rank > 0);
        element.Classes.Set("dc-nd--ready", node.Objection is null);
        element.Classes.Set("dc-nd--on", node == sel);
        element.Classes.Set("dc-nd--armed", node == sel && armedAbility is not null);
        element.Need("onbar").Displayed = bar.SlotOf(node) is not null;

        // The card tells the rank of the chosen one.
        var rank = element.Need<Label>("rank");
        // Rank 2 with no known maximum reads "2 / ?", and rank 0 is a dash.
        rank.Plain = node.Rank > 0 ? $"{node.Rank} / {node.Max?.ToString() ?? "?"}" : SkillWording.Dash;
        // An unlearned node that is not locked shows no rank at all.
        rank.Displayed = node != sel && (node.Rank > 0 || node.IsLocked);
    }
}
