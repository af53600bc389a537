/// <summary>Controls that the pointer cannot reach whole: beyond the screen's edge, or below another one.</summary>
static class ControlFlaws
{
    /// <summary>In pixels: what rounding and a shared border account for.</summary>
    const float Slack = 2;

    public static IEnumerable<Finding> In(Shown[] all)
    {
        var controls = all.Where(shown => IsControl(shown.Element) && !shown.Area.IsEmpty && !IsBackdrop(shown)).ToArray();
        foreach (var control in controls)
        {
            if (!control.ScreenArea.Grown(SlackOf(control)).Holds(control.Area))
                yield return new(Flaw.OffScreen, control.Element, "lies outside the screen");
        }
        // They come in the order in which they are drawn.
        foreach (var (place, upper) in controls.Index())
        {
            foreach (var lower in controls.Take(place))
                if (Covers(upper, lower)) yield return new(Flaw.Overlap, upper.Element, "covers", lower.Element);
        }
    }

    public static bool IsControl(Element element) =>
        !element.IgnoresPointer && element is Button or Toggle or TextField or DropDown or SliderOf<float> or SliderOf<int> or Dial;

    /// <summary>What takes the clicks beside a window lies below everything on purpose.</summary>
    public static bool IsBackdrop(Shown shown) => shown.Area.Width > shown.ScreenArea.Width / 2 && shown.Area.Height > shown.ScreenArea.Height / 2;

    static float SlackOf(Shown shown) => Slack / shown.Element.Panel!.PixelsPerUnit;

    static bool Covers(Shown upper, Shown lower)
    {
        if (upper.Window != lower.Window || lower.Element.Holds(upper.Element)) return false;
        var shared = Rect.Intersect(upper.Area, lower.Area);
        if (MathF.Min(shared.Width, shared.Height) <= SlackOf(upper) || OnlyCornersMeet(shared, upper.Area, lower.Area)) return false;
        return !IsOnALayerAbove(upper.Element, lower.Element);
    }

    /// <summary>As those of round buttons do, which stand close in an arc.</summary>
    static bool OnlyCornersMeet(Rect shared, Rect one, Rect other) =>
        shared.Width < MathF.Min(one.Width, other.Width) / 2 && shared.Height < MathF.Min(one.Height, other.Height) / 2
        && Vector2.Distance(one.Centre, other.Centre) > (MathF.Max(one.Width, one.Height) + MathF.Max(other.Width, other.Height)) / 2;

    /// <summary>A card, a menu or a veil floats above the window and has a ground of its own: what is on it is meant to hide the rest.</summary>
    static bool IsOnALayerAbove(Element upper, Element lower)
    {
        var (floats, hasGround) = (false, false);
        for (var at = upper.Parent!; !at.Holds(lower); at = at.Parent!)
        {
            floats |= at.Resolved.Position == Placement.Absolute;
            hasGround |= at.Resolved.BackgroundColour.A > 0 || at.Resolved.BackgroundImage is not null;
        }
        return floats && hasGround;
    }
}
