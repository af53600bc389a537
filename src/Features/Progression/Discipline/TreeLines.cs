/*
 * Strokes the links from prerequisites to the nodes that need them. Draw pairs the nodes and picks
 * a pen by their state, Way routes each pair along one or three straight stretches, and Segment
 * strokes a stretch with gaps at other nodes. Positions come from the layout given, which must be
 * fitted to the same viewport as the node elements or the lines miss them.
 */
namespace Qel;

/// <summary>Draws what leads to each skill of a tree. A line keeps clear of names, and is broken where it would cross a third node.</summary>
sealed class TreeLines(Brush brush, TreeLayout layout)
{
    const float LineWidth = 3, LineGap = 5, LabelPx = 40, LineClear = 6;

    sealed record Pen(Colour Colour, float Dash, float Gap);

    /// <summary>
    /// The endless dash makes the loop in Piece run once, for one unbroken stroke.
    /// </summary>
    static readonly Pen LineGold = new(new(0.79f, 0.66f, 0.42f), float.MaxValue, 0);
    static readonly Pen LineDot = new(new(0.79f, 0.66f, 0.42f, 0.6f), 6, 9);
    static readonly Pen LineDash = new(new(0.55f, 0.52f, 0.47f, 0.6f), 16, 12);

    public void Draw()
    {
        var links = from node in layout.Nodes
                    from prereq in node.Prereqs
                    let before = Array.FindLast(layout.Nodes, other => other.SkillId == prereq.Skill)
                    where before is not null
                    let pen = node.IsLocked ? LineDash : node.IsMet(prereq) ? LineGold : LineDot
                    // Links share stretches, on which gold must lie on top.
                    orderby pen == LineGold
                    select (before, node, pen);
        foreach (var (before, node, pen) in links)
        {
            var way = Way(layout.Centre(before), layout.Centre(node));
            foreach (var (start, end) in way.Zip(way.Skip(1))) Segment(start, end, pen, layout.Nodes.Except([before, node]));
        }
    }

    Vector2[] Way(Vector2 a, Vector2 b)
    {
        var half = layout.NodePx / 2 + LineGap;
        if (MathF.Abs(a.Y - b.Y) < 1)
        {
            var inward = new Vector2(b.X > a.X ? half : -half, 0);
            return [a + inward, b - inward];
        }
        // A name hangs below its node, so the end on that side stands off by LabelPx more. With
        // nodes of 150 and rows 221 apart, a line down runs from a.Y + 120 to a.Y + 141.
        var (start, end) = b.Y > a.Y ? (a.Y + half + LabelPx, b.Y - half) : (a.Y - half, b.Y + half + LabelPx);
        var middle = (start + end) / 2;
        return MathF.Abs(a.X - b.X) < 1
            ? [new(a.X, start), new(b.X, end)]
            : [new(a.X, start), new(a.X, middle), new(b.X, middle), new(b.X, end)];
    }

    void Segment(Vector2 p, Vector2 q, Pen pen, IEnumerable<SkillNode> others)
    {
        var isUpright = MathF.Abs(p.X - q.X) < 0.5f;
        var (reached, last) = (MathF.Min(Along(p), Along(q)), MathF.Max(Along(p), Along(q)));
        var reach = Vector2.One * (layout.NodePx / 2 + LineClear);
        // Blocks that begin past the end are left out, or the piece before them would overshoot
        // it.
        var blocks = from node in others
                     let low = layout.Centre(node) - reach
                     let high = layout.Centre(node) + reach + new Vector2(0, LabelPx)
                     where Across(p) >= Across(low) && Across(p) <= Across(high) && Along(low) <= last
                     orderby Along(low)
                     select (Along(low), Along(high));
        foreach (var (start, end) in blocks)
        {
            Piece(reached, start);
            // Blocks may overlap or lie before the start, so this must not go back. On a stretch
            // from 0 to 300, a block from 100 to 250 leaves 0 to 100 and 250 to 300.
            reached = MathF.Max(reached, end);
        }
        Piece(reached, last);

        float Along(Vector2 point) => isUpright ? point.Y : point.X;
        float Across(Vector2 point) => isUpright ? point.X : point.Y;
        Vector2 At(float place) => isUpright ? new(p.X, place) : new(place, p.Y);

        void Piece(float start, float end)
        {
            // Overlapping blocks give negative lengths, which end here too.
            if (end - start < 1) return;
            brush.BeginPath();
            for (var dash = start; dash < end; dash += pen.Dash + pen.Gap)
            {
                brush.MoveTo(At(dash));
                brush.LineTo(At(MathF.Min(end, dash + pen.Dash)));
            }
            brush.Stroke(LineWidth, pen.Colour);
        }
    }
}
