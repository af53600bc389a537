namespace Diya;

/// <summary>The children of one element that follow one another, in one line or several.</summary>
readonly struct FlexLines
{
    readonly StyleData style;
    readonly List<Element> children;
    readonly Axis main, cross;
    readonly bool reversed;
    // The room inside the element; a free side is not a number.
    readonly Vector2 inner;
    readonly float mainSize, crossSize, gap, lineGap;
    readonly bool hasMain, hasCross;

    public FlexLines(StyleData style, List<Element> children, in Room room)
    {
        this.style = style;
        this.children = children;
        main = new(style.Direction is FlexDirection.Row or FlexDirection.RowReverse);
        cross = main.Other;
        reversed = style.Direction is FlexDirection.RowReverse or FlexDirection.ColumnReverse;
        inner = new(room.Width, room.Height);
        (mainSize, crossSize) = (main.Of(inner), cross.Of(inner));
        (hasMain, hasCross) = main.IsAcross ? (room.HasWidth, room.HasHeight) : (room.HasHeight, room.HasWidth);
        gap = Axis.Margin(main.Gap(style), inner.X);
        lineGap = Axis.Margin(cross.Gap(style), inner.X);
    }

    /// <summary>The size of all lines together; with <paramref name="place"/> the children also get their places.</summary>
    public Vector2 Solve(bool place, in Edges edges)
    {
        for (var i = 0; i < children.Count; i++)
            if (children[i].IsInFlow) FindBasis(children[i]);

        float longest = 0, depth = 0;
        for (var start = 0; start < children.Count;)
        {
            var end = LineEnd(start, out var wanted, out var count);
            if (count == 0) break;
            var length = hasMain ? mainSize : float.IsNaN(mainSize) ? wanted : MathF.Min(wanted, mainSize);
            Share(start, end, length, wanted);
            var lineDepth = FindCross(start, end);
            // A single line is as deep as the element itself.
            if (hasCross && style.Wrap == FlexWrap.Nowrap) lineDepth = crossSize;
            if (depth > 0) depth += lineGap;
            if (place) PlaceLine(start, end, count, length, depth, lineDepth, edges);
            depth += lineDepth;
            longest = MathF.Max(longest, MathF.Min(wanted, length));
            start = end;
        }
        return Axis.Join(main, longest, depth);
    }

    bool Stretches(StyleData child) =>
        (child.AlignSelf == Align.Auto ? style.AlignItems : child.AlignSelf) is Align.Stretch or Align.Auto
        && !cross.MarginStart(child).IsAuto && !cross.MarginEnd(child).IsAuto;

    /// <summary>The size across that a child has before anything is measured; not a number when there is none.</summary>
    float GivenCross(StyleData child)
    {
        var size = cross.Size(child).Of(crossSize);
        if (float.IsNaN(size) && hasCross && style.Wrap == FlexWrap.Nowrap && Stretches(child)) size = MathF.Max(0, crossSize - cross.Margins(child, inner.X));
        return float.IsNaN(size) ? size : cross.Clamp(child, size, crossSize);
    }

    /// <summary>How long a child would like to be before the line's room is shared out.</summary>
    void FindBasis(Element child)
    {
        ref var item = ref child.Flex;
        var look = child.Now;
        (item.Min, item.Max) = (main.Min(look, mainSize), main.Max(look, mainSize));
        item.Basis = look.Basis.Of(mainSize);
        if (float.IsNaN(item.Basis)) item.Basis = main.Size(look).Of(mainSize);
        if (float.IsNaN(item.Basis)) item.Basis = main.Of(FlexLayout.Measure(child, RoomFor(look, float.NaN, GivenCross(look))));
        item.Main = MathF.Max(item.Min, MathF.Min(item.Basis, item.Max));
    }

    Room RoomFor(StyleData child, float along, float across)
    {
        var size = Axis.Join(main, along, across);
        if (!float.IsNaN(size.X)) return new(size.X, size.Y, false, inner.X);
        // A width that is up to the child still ends at the element's edge, unless it lies in a row and will not shrink, and at its own limit.
        var limit = MathF.Min(float.IsNaN(inner.X) || main.IsAcross && child.Shrink == 0 ? float.PositiveInfinity : MathF.Max(0, inner.X - new Axis(true).Margins(child, inner.X)), new Axis(true).Max(child, inner.X));
        return new(float.IsPositiveInfinity(limit) ? float.NaN : limit, size.Y, !float.IsPositiveInfinity(limit), inner.X);
    }

    /// <summary>Where the line ends that starts at a child, and how long it would like to be.</summary>
    int LineEnd(int start, out float wanted, out int count)
    {
        (wanted, count) = (0, 0);
        for (var i = start; i < children.Count; i++)
        {
            if (!children[i].IsInFlow) continue;
            var size = children[i].Flex.Main + main.Margins(children[i].Now, inner.X) + (count > 0 ? gap : 0);
            // A thousandth of tolerance, because thirds of a width do not add up to it.
            if (count > 0 && style.Wrap == FlexWrap.Wrap && wanted + size > mainSize + 0.001f) return i;
            wanted += size;
            count++;
        }
        return children.Count;
    }

    /// <summary>Lets the children of a line grow into the room that is left, or shrink when there is too little.</summary>
    void Share(int start, int end, float length, float wanted)
    {
        var grows = length > wanted;
        var open = 0;
        for (var i = start; i < end; i++)
        {
            if (!children[i].IsInFlow) continue;
            ref var item = ref children[i].Flex;
            if (length < wanted) item.Min = MathF.Max(item.Min, MathF.Min(item.Main, main.IsAcross ? NarrowestWidth(children[i]) : GivesWay(children[i]) ? 0 : item.Main));
            item.Settled = length == wanted || Eagerness(children[i], grows) == 0 || (grows ? item.Basis > item.Main : item.Basis < item.Main);
            if (!item.Settled) open++;
        }
        // Whoever meets a limit keeps to it, and the others share what that leaves, again and again.
        while (open > 0)
        {
            float left = length, eagerness = 0, factors = 0;
            var count = 0;
            for (var i = start; i < end; i++)
            {
                if (!children[i].IsInFlow) continue;
                ref var item = ref children[i].Flex;
                left -= (item.Settled ? item.Main : item.Basis) + main.Margins(children[i].Now, inner.X) + (count++ > 0 ? gap : 0);
                if (item.Settled) continue;
                eagerness += Eagerness(children[i], grows);
                factors += grows ? children[i].Now.Grow : children[i].Now.Shrink;
            }
            // Factors that add up to less than 1 take only that share of the room.
            if (factors < 1) left *= factors;
            var excess = 0f;
            for (var i = start; i < end; i++)
            {
                if (!children[i].IsInFlow || children[i].Flex.Settled) continue;
                ref var item = ref children[i].Flex;
                var size = item.Basis + (eagerness > 0 ? left * Eagerness(children[i], grows) / eagerness : 0);
                item.Main = MathF.Max(item.Min, MathF.Min(size, item.Max));
                excess += item.Main - size;
            }
            var before = open;
            for (var i = start; i < end; i++)
            {
                if (!children[i].IsInFlow || children[i].Flex.Settled) continue;
                ref var item = ref children[i].Flex;
                item.Settled = excess == 0 || (excess > 0 ? item.Main == item.Min : item.Main == item.Max);
                if (item.Settled) open--;
            }
            if (open == before) break;
        }
    }

    /// <summary>In a column only what scrolls or is cut off gives way, or what has a smallest height of 0. Texts and buttons are never squeezed over one another.</summary>
    static bool GivesWay(Element element)
    {
        if (element.Now.Overflow == Overflow.Hidden || element.Now.MinHeight == Length.Zero) return true;
        var inside = element.InnerChildren;
        for (var i = 0; i < inside.Count; i++)
            if (inside[i].IsInFlow && GivesWay(inside[i])) return true;
        return false;
    }

    /// <summary>In a row texts wrap, but their words are not cut, unless the element cuts off its content anyway or has a smallest width of 0.</summary>
    static float NarrowestWidth(Element element)
    {
        var look = element.Now;
        if (look.Overflow == Overflow.Hidden || look.MinWidth == Length.Zero) return 0;
        float inside = element.NarrowestContent, row = 0;
        var children = element.InnerChildren;
        for (var i = 0; i < children.Count; i++)
        {
            if (!children[i].IsInFlow) continue;
            var child = NarrowestWidth(children[i]);
            inside = MathF.Max(inside, child);
            row += child;
        }
        if (look.Direction is FlexDirection.Row or FlexDirection.RowReverse && look.Wrap == FlexWrap.Nowrap) inside = MathF.Max(inside, row);
        return inside > 0 ? inside + Edges.Of(look, 0).Across : 0;
    }

    static float Eagerness(Element child, bool grows) => grows ? child.Now.Grow : child.Now.Shrink * child.Flex.Basis;

    /// <summary>How deep the children of a line are, and so the line.</summary>
    float FindCross(int start, int end)
    {
        var deepest = 0f;
        for (var i = start; i < end; i++)
        {
            var child = children[i];
            if (!child.IsInFlow) continue;
            var size = GivenCross(child.Now);
            if (float.IsNaN(size)) size = cross.Clamp(child.Now, cross.Of(FlexLayout.Measure(child, RoomFor(child.Now, child.Flex.Main, float.NaN))), crossSize);
            child.Flex.Cross = size;
            deepest = MathF.Max(deepest, size + cross.Margins(child.Now, inner.X));
        }
        return deepest;
    }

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
        var autoMargin = autoMargins > 0 ? MathF.Max(0, free) / autoMargins : 0;
        var (at, between) = autoMargins > 0 ? (0, gap) : Spread(free, count);
        for (var i = start; i < end; i++)
        {
            var child = children[i];
            if (!child.IsInFlow) continue;
            var look = child.Now;
            at += main.MarginStart(look).IsAuto ? autoMargin : Axis.Margin(main.MarginStart(look), inner.X);
            if (Stretches(look) && cross.Size(look).Of(crossSize) is float.NaN)
                child.Flex.Cross = cross.Clamp(look, MathF.Max(0, lineDepth - cross.Margins(look, inner.X)), crossSize);
            var along = reversed ? length - at - child.Flex.Main : at;
            var across = depth + Across(child, lineDepth);
            var corner = Axis.Join(main, along, across) + new Vector2(edges.Left + Shift(look, new(true)), edges.Top + Shift(look, new(false)));
            var size = Axis.Join(main, child.Flex.Main, child.Flex.Cross);
            at += child.Flex.Main + between + (main.MarginEnd(look).IsAuto ? autoMargin : Axis.Margin(main.MarginEnd(look), inner.X));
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
        return free * share + Axis.Margin(start, inner.X);
    }

    /// <summary>How far left, top, right and bottom move a child from the place it has among the others.</summary>
    float Shift(StyleData child, Axis axis)
    {
        var whole = axis.Of(inner);
        if (axis.Start(child).Of(whole) is var start && !float.IsNaN(start)) return start;
        return axis.End(child).Of(whole) is var end && !float.IsNaN(end) ? -end : 0;
    }
}
