/*
 * Holds one host element per discipline in a scroll view, with a button for each skill node and
 * the link lines painted on the host. Build makes the elements and must have seen a tree before
 * Paint is given it, since Paint looks its nodes up in the shared map. LayoutTree places
 * everything after a build and whenever the viewport changes, while Paint shows the chosen
 * discipline and the state of its nodes. Taps go to the skill hand, and long presses open a card.
 */
using static Qel.QelDisciplineWindow;

namespace Qel;

/// <summary>The trees of the disciplines, of which one shows at a time.</summary>
sealed class TreePane
{
    readonly CardReader reader = new(holdMs: 450, hoverMs: null);
    readonly List<(Element Host, Discipline Discipline)> hosts = [];
    readonly Dictionary<SkillNode, Element> nodes = [];
    readonly Label empty;
    readonly ScrollView scroll;
    readonly ISource src;
    readonly BarPlacement bar;
    readonly SkillHand hand;

    public TreePane(Wiring wiring, Element canvas, ISource src, BarPlacement bar, SkillHand hand)
    {
        empty = canvas.Need<Label>("dc_tree_empty");
        scroll = canvas.Need<ScrollView>("dc_scroll");
        this.src = src;
        this.bar = bar;
        this.hand = hand;
        scroll.Axes = ScrollAxes.Both;
        QelDragScroll.EnableHorizontal(scroll);
        QelDragScroll.Enable(scroll);
        wiring.On<GeometryChange>(scroll.Viewport, _ => LayoutTree());
    }

    public void ScrollToTop() => scroll.Offset = default;

    /// <summary>Puts away the card of a long press.</summary>
    public void Close() => reader.Close();

    /// <summary>
    /// Replaces all elements, so the old hosts leave the scroll view before the lists that know
    /// them are emptied. Which host shows, and how its nodes look, is up to the next Paint.
    /// </summary>
    public void Build(SkillTree tree)
    {
        foreach (var (host, _) in hosts) host.RemoveFromParent();
        hosts.Clear();
        nodes.Clear();
        foreach (var (i, discipline) in tree.Tabs.Index())
        {
            var host = new Element { Name = $"dc_tree_{i}", Classes = { "dc__tree" }, IgnoresPointer = true };
            // The layout is fitted anew at each painting, so the lines follow the viewport as it
            // is then.
            host.AddPaintStep(brush => new TreeLines(brush, Fit(discipline)).Draw());
            foreach (var node in discipline.Nodes) host.Add(nodes[node] = MakeNode(node));
            hosts.Add((host, discipline));
            scroll.Content.Add(host);
        }
        LayoutTree();
    }

    Element MakeNode(SkillNode node)
    {
        var element = Layout.Need("discipline/node").CreateOne();
        element.Name = $"dc_n_{node.SkillId}";
        element.Need<Label>("name").Plain = QelLocalize.T(node.Name);
        LateIcon.Show(element.Need("icon"), () => node.Template.Icon);

        // A hold of 450 ms opens the card. The click handler asks IsTap so that such a press does
        // not also count as a tap.
        reader.Read(element, () => QelTooltip.ShowAbility(node.FirstAbility, element));
        ((Button)element).Clicked += () =>
        {
            if (reader.IsTap()) hand.TapNode(node);
        };
        return element;
    }

    /// <summary>
    /// A viewport of zero size still gives a usable layout, because the scale is clamped to its
    /// minimum; the next geometry change corrects it.
    /// </summary>
    TreeLayout Fit(Discipline discipline) => new(discipline.Nodes, scroll.Viewport.Box.Size);

    /// <summary>
    /// Hidden hosts are placed too, so a change of discipline needs no new layout.
    /// </summary>
    void LayoutTree()
    {
        foreach (var (host, discipline) in hosts)
        {
            var layout = Fit(discipline);
            (host.Style.Width, host.Style.Height) = (layout.Size.X, layout.Size.Y);
            host.Style.MarginLeft = layout.Margin.X;
            host.Style.MarginTop = layout.Margin.Y;
            foreach (var node in discipline.Nodes)
            {
                var style = nodes[node].Style;
                // Centre gives the middle of a node, but the style wants its top left corner.
                var corner = layout.Centre(node) - Vector2.One * layout.NodePx / 2;
                style.Left = corner.X;
                style.Top = corner.Y;
                style.Width = layout.NodePx;
                style.Height = layout.NodePx;
            }
            host.Repaint();
        }
    }

    public void Paint(SkillTree tree, int disc)
    {
        // An index outside the tabs gives null: no host shows, and the empty label does.
        var shown = tree.Tabs.ElementAtOrDefault(disc);
        foreach (var (i, (host, _)) in hosts.Index())
        {
            host.Displayed = i == disc;
            // The pens of the lines depend on which nodes are locked and which prerequisites are
            // met, so the lines are redrawn with the state.
            host.Repaint();
        }
        empty.Displayed = shown is not { Nodes.Length: > 0 };
        empty.Text = !src.SkillsReady ? "Waiting for character data..."
            : shown is null ? "No skill tree is authored for this class yet."
            : "This discipline has no nodes authored yet.";
        foreach (var node in shown?.Nodes ?? []) PaintNode(node, nodes[node]);
    }

    void PaintNode(SkillNode node, Element element)
    {
        element.Classes.Set("dc-nd--locked", node.IsLocked);
        element.Classes.Set("dc-nd--learned", node.Rank > 0);
        element.Classes.Set("dc-nd--ready", node.Objection is null);
        element.Classes.Set("dc-nd--on", node == hand.Sel);
        element.Classes.Set("dc-nd--armed", node == hand.Sel && hand.ArmedAbility is not null);
        element.Need("onbar").Displayed = bar.SlotOf(node) is not null;

        // The card tells the rank of the chosen one.
        var rank = element.Need<Label>("rank");
        // A rank of 2 with no known maximum reads "2 / ?".
        rank.Plain = node.Rank > 0 ? $"{node.Rank} / {node.Max?.ToString() ?? "?"}" : SkillWording.Dash;
        rank.Displayed = node != hand.Sel && (node.Rank > 0 || node.IsLocked);
    }
}
