namespace Qel;

/// <summary>The rail beside the settings: a button leads to its section, and the section that is being read lights its button.</summary>
sealed class SettingsSpine
{
    /// <summary>In layout units: the air above a head that was jumped to, and how near to the list's edges a head counts as read.</summary>
    const float AboveHead = 6, TopBand = 48, BottomBand = 60, Tolerance = 2;

    readonly ScrollView scroll;
    readonly List<Button> buttons;
    readonly List<Element> heads;

    /// <summary>The last sections cannot be scrolled to the top, so a chosen one stays lit until the list is moved.</summary>
    (int Index, float Offset)? pinned;

    public SettingsSpine(Wiring wiring, Element spine, ScrollView scroll)
    {
        this.scroll = scroll;
        buttons = spine.FindAll<Button>("sp");
        heads = scroll.FindAllByClass("cx__head");
        foreach (var (index, button) in buttons.Index()) wiring.Tap(button, () => JumpTo(index));
        wiring.On<ValueChange<float>>(scroll.VerticalScroller, _ => Light(SectionInView()));
        QelRailFx.Attach(spine);
        Light(0);
    }

    public void ScrollTo(Element element)
    {
        if (heads.IndexOf(element) is >= 0 and var index) JumpTo(index);
        else scroll.ScrollTo(element);
    }

    void JumpTo(int index)
    {
        var offset = Math.Clamp(heads[index].Place.Y - AboveHead, 0, MathF.Max(0, scroll.LargestOffset.Y));
        pinned = (index, offset);
        scroll.Offset = scroll.Offset with { Y = offset };
        Light(index);
    }

    int SectionInView()
    {
        var (offset, end) = (scroll.Offset.Y, scroll.LargestOffset.Y);
        if (pinned is { } pin && MathF.Abs(offset - pin.Offset) <= Tolerance) return pin.Index;
        pinned = null;
        var isAtTheEnd = end > 0 && offset >= end - Tolerance;
        var reach = isAtTheEnd ? MathF.Max(TopBand, scroll.Viewport.Place.Height - BottomBand) : TopBand;
        return Math.Max(0, heads.FindLastIndex(head => head.Place.Y - offset <= reach));
    }

    void Light(int lit)
    {
        foreach (var (index, button) in buttons.Index())
        {
            button.Classes.Set("sp--on", index == lit);
            button.Classes.Set("rw-ri--on", index == lit);
        }
    }
}
