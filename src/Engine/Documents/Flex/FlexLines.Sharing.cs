namespace Diya;

readonly partial struct FlexLines
{
    /// <summary>Lets the children of a line grow into the room that is left, or shrink when there is too little.</summary>
    void Share(int start, int end, float length, float wanted)
    {
        var grows = length > wanted;
        var open = 0;
        for (var i = start; i < end; i++)
        {
            if (!children[i].IsInFlow) continue;
            ref var item = ref children[i].Flex;
            if (length < wanted)
                item.Min = MathF.Max(item.Min,
                    MathF.Min(item.Main, main.IsAcross ? NarrowestWidth(children[i]) : GivesWay(children[i]) ? 0 : item.Main));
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

    /// <summary>
    /// In a column only what scrolls or is cut off gives way, or what has a smallest height of 0. Texts and buttons are never squeezed over
    /// one another.
    /// </summary>
    static bool GivesWay(Element element)
    {
        if (element.Now.Overflow == Overflow.Hidden || element.Now.MinHeight == Length.Zero) return true;
        var inside = element.Inner;
        for (var i = 0; i < inside.Count; i++)
            if (inside[i].IsInFlow && GivesWay(inside[i])) return true;
        return false;
    }

    /// <summary>
    /// In a row texts wrap, but their words are not cut, unless the element cuts off its content anyway or has a smallest width of 0.
    /// </summary>
    static float NarrowestWidth(Element element)
    {
        var look = element.Now;
        if (look.Overflow == Overflow.Hidden || look.MinWidth == Length.Zero) return 0;
        float inside = element.NarrowestContent, row = 0;
        var children = element.Inner;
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
}
