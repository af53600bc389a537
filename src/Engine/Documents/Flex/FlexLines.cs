namespace Diya;

/// <summary>The children of one element that follow one another, in one line or several.</summary>
readonly partial struct FlexLines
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
        mainSize = main.Of(inner);
        crossSize = cross.Of(inner);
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
            if (start > 0) depth += lineGap;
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
        if (float.IsNaN(size) && hasCross && style.Wrap == FlexWrap.Nowrap && Stretches(child))
            size = MathF.Max(0, crossSize - cross.Margins(child, inner.X));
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
        var width = new Axis(true);
        var room = float.IsNaN(inner.X) || main.IsAcross && child.Shrink == 0
            ? float.PositiveInfinity
            : MathF.Max(0, inner.X - width.Margins(child, inner.X));
        var limit = MathF.Min(room, width.Max(child, inner.X));
        return new(float.IsPositiveInfinity(limit) ? float.NaN : limit, size.Y, !float.IsPositiveInfinity(limit), inner.X);
    }

    /// <summary>Where the line ends that starts at a child, and how long it would like to be.</summary>
    int LineEnd(int start, out float wanted, out int count)
    {
        wanted = 0;
        count = 0;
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

    /// <summary>How deep the children of a line are, and so the line.</summary>
    float FindCross(int start, int end)
    {
        var deepest = 0f;
        for (var i = start; i < end; i++)
        {
            var child = children[i];
            if (!child.IsInFlow) continue;
            var size = GivenCross(child.Now);
            if (float.IsNaN(size))
                size = cross.Clamp(child.Now, cross.Of(FlexLayout.Measure(child, RoomFor(child.Now, child.Flex.Main, float.NaN))), crossSize);
            child.Flex.Cross = size;
            deepest = MathF.Max(deepest, size + cross.Margins(child.Now, inner.X));
        }
        return deepest;
    }
}
