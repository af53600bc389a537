/*
 * Gives the children of one line their final places, from the Flex.Main and Flex.Cross already
 * noted on them. PlaceLine first adds up what the line leaves free, then walks it again with a
 * running position, asking Across for the place in the line's depth and Shift for the child's own
 * offset. Spread turns the free room into a start and a distance, but only when no auto margin
 * claims that room.
 */
namespace Diya;

readonly partial struct FlexLines
{
    void PlaceLine(int start, int end, int count, float length, float depth, float lineDepth, in Edges edges)
    {
        var free = length;
        var autoMargins = 0;
        for (var i = start; i < end; i++)
        {
            if (!children[i].IsInFlow) continue;
            var look = children[i].Now;
            free -= children[i].Flex.Main + main.Margins(look, inner.X);
            if (main.MarginStart(look).IsAuto) autoMargins++;
            if (main.MarginEnd(look).IsAuto) autoMargins++;
        }
        free -= gap * (count - 1);
        // When the children are too long, auto margins get 0 and the line runs over. With 60 free
        // and two auto margins, each gets 30.
        var autoMargin = autoMargins > 0 ? MathF.Max(0, free) / autoMargins : 0;
        // With 60 free, no gap and three children, SpaceBetween gives (0, 30), SpaceAround (10,
        // 20) and SpaceEvenly (15, 15).
        var (at, between) = autoMargins > 0 ? (0, gap) : Spread(free, count);
        for (var i = start; i < end; i++)
        {
            var child = children[i];
            if (!child.IsInFlow) continue;
            var look = child.Now;
            // A reversed line begins at its end, and so does each of its children.
            var (first, last) = reversed ? (main.MarginEnd(look), main.MarginStart(look)) : (main.MarginStart(look), main.MarginEnd(look));
            at += first.IsAuto ? autoMargin : Axis.Margin(first, inner.X);
            // Must come before Across, which reads Flex.Cross. The pattern matches not a number,
            // which == never would.
            if (Stretches(look) && cross.Size(look).Of(crossSize) is float.NaN)
                child.Flex.Cross = cross.Clamp(look, MathF.Max(0, lineDepth - cross.Margins(look, inner.X)), crossSize);
            // Mirrored when reversed: in a length of 300, a child of 100 at 0 lands at 200.
            var along = reversed ? length - at - child.Flex.Main : at;
            var across = depth + Across(child, lineDepth);
            var corner = Axis.Join(main, along, across) + new Vector2(edges.Left + Shift(look, new(true)), edges.Top + Shift(look, new(false)));
            var size = Axis.Join(main, child.Flex.Main, child.Flex.Cross);
            at += child.Flex.Main + between + (last.IsAuto ? autoMargin : Axis.Margin(last, inner.X));
            FlexLayout.Place(child, new(corner.X, corner.Y, size.X, size.Y), inner.X);
        }
    }

    /// <summary>Where the first child starts and how far one stands from the next.</summary>
    (float First, float Between) Spread(float free, int count) => style.Justify switch
    {
        Justify.Center => (free / 2, gap),
        Justify.FlexEnd => (free, gap),
        Justify.SpaceBetween when count > 1 && free > 0 => (0, gap + free / (count - 1)),
        Justify.SpaceAround when free > 0 => (free / count / 2, gap + free / count),
        Justify.SpaceEvenly when free > 0 => (free / (count + 1), gap + free / (count + 1)),
        _ => (0, gap),
    };

    float Across(Element child, float lineDepth)
    {
        var look = child.Now;
        Length start = cross.MarginStart(look), end = cross.MarginEnd(look);
        var free = lineDepth - child.Flex.Cross - cross.Margins(look, inner.X);
        var align = look.AlignSelf == Align.Auto ? style.AlignItems : look.AlignSelf;
        var share = (start.IsAuto, end.IsAuto) switch
        {
            (true, true) => 0.5f,
            (true, false) => 1,
            (false, true) => 0,
            _ => align switch { Align.Center => 0.5f, Align.FlexEnd => 1, _ => 0 },
        };
        // Auto margins count 0 here and in the free room, so the share alone moves the child: 40
        // centred in a depth of 100 starts at 30.
        return free * share + Axis.Margin(start, inner.X);
    }

    /// <summary>How far left, top, right and bottom move a child from the place it has among the others.</summary>
    float Shift(StyleData child, Axis axis)
    {
        // Moves only this child's corner, not the running position, so its neighbours stay. The
        // start edge wins over the end one, which pushes the other way.
        var whole = axis.Of(inner);
        if (axis.Start(child).Of(whole) is var start && !float.IsNaN(start)) return start;
        return axis.End(child).Of(whole) is var end && !float.IsNaN(end) ? -end : 0;
    }
}
