/*
 * Works out the rectangle of one absolute child and hands it to FlexLayout.Place, which goes on
 * into the child. The size comes first: Given takes it from the style or the edges, and
 * FlexLayout.Measure fills in what stays open. Start needs that size to find the corner, and Along
 * or Beside decide where a child without edges goes. Not a number stands for "not given"
 * throughout.
 */
namespace Diya;

/// <summary>Places a child that stands aside from the others: by its distances from the edges inside its parent's border.</summary>
static class AbsoluteLayout
{
    /// <summary>
    /// parentSize includes the parent's border: it is taken off for the sizes and the shares, and
    /// its left and top are added again to the corner.
    /// </summary>
    public static void Place(Element child, StyleData parent, Vector2 parentSize)
    {
        var look = child.Now;
        var width = parentSize.X - parent.BorderLeft - parent.BorderRight;
        var height = parentSize.Y - parent.BorderTop - parent.BorderBottom;
        Axis across = new(true), down = new(false);
        float givenWidth = Given(look, across, width, width), givenHeight = Given(look, down, height, width);
        if (float.IsNaN(givenWidth) || float.IsNaN(givenHeight))
        {
            var limit = MathF.Min(MathF.Max(0, width - across.Margins(look, width)), across.Max(look, width));
            var free = float.IsNaN(givenWidth);
            var measured = FlexLayout.Measure(child, new(free ? limit : givenWidth, givenHeight, free, width));
            if (free) givenWidth = across.Clamp(look, measured.X, width);
            if (float.IsNaN(givenHeight)) givenHeight = down.Clamp(look, measured.Y, height);
        }
        var row = parent.Direction is FlexDirection.Row or FlexDirection.RowReverse;
        var x = Start(look, across, width, width, givenWidth, row ? Along(parent) : Beside(parent, look));
        var y = Start(look, down, height, width, givenHeight, row ? Beside(parent, look) : Along(parent));
        FlexLayout.Place(child, new(parent.BorderLeft + x, parent.BorderTop + y, givenWidth, givenHeight), width);
    }

    /// <summary>The size as given, or as two opposite edges leave it; else not a number.</summary>
    static float Given(StyleData look, Axis axis, float whole, float parentWidth)
    {
        var size = axis.Size(look).Of(whole);
        // One missing edge makes the whole sum not a number, and MathF.Max passes that on, so that
        // Place knows it must measure. With 200 inside, edges of 10 and 30 and no margins, 160
        // remain.
        if (float.IsNaN(size)) size = MathF.Max(0, whole - axis.Start(look).Of(whole) - axis.End(look).Of(whole) - axis.Margins(look, parentWidth));
        return float.IsNaN(size) ? size : axis.Clamp(look, size, whole);
    }

    static float Start(StyleData look, Axis axis, float whole, float parentWidth, float size, float otherwise)
    {
        float before = Axis.Margin(axis.MarginStart(look), parentWidth), after = Axis.Margin(axis.MarginEnd(look), parentWidth);
        float start = axis.Start(look).Of(whole), end = axis.End(look).Of(whole);
        var hasStart = !float.IsNaN(start);
        // Two auto margins halve what is left: 200 inside, edges of 10 and 30 and a size of 100
        // give 10 + 60 / 2 = 40.
        if (hasStart && !float.IsNaN(end) && axis.MarginStart(look).IsAuto && axis.MarginEnd(look).IsAuto)
            return start + (whole - start - end - size) / 2;
        // With both edges given, the start one decides.
        if (hasStart) return start + before;
        if (!float.IsNaN(end)) return whole - end - after - size;
        return before + (whole - size - before - after) * otherwise;
    }

    // Without edges it stands where it would stand as the only child.

    static float Along(StyleData parent) => parent.Justify switch
    {
        Justify.Center or Justify.SpaceAround or Justify.SpaceEvenly => 0.5f,
        Justify.FlexEnd => 1,
        _ => 0,
    };

    static float Beside(StyleData parent, StyleData look) => (look.AlignSelf == Align.Auto ? parent.AlignItems : look.AlignSelf) switch
    {
        Align.Center => 0.5f,
        Align.FlexEnd => 1,
        _ => 0,
    };
}
