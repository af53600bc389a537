/// <summary>An element that the player sees, in the units of its panel.</summary>
/// <param name="Window">The topmost element of its document.</param>
/// <param name="View">What the elements around it leave to be seen now.</param>
/// <param name="Reach">The same, with all that scrolling can bring into view.</param>
sealed record Shown(Element Element, Element Window, Rect View, Rect Reach)
{
    const float Faintest = 0.05f, Far = 1e6f;

    static readonly Rect everywhere = new(-Far, -Far, 2 * Far, 2 * Far);

    public Rect Area => Rect.Intersect(Element.PanelArea, View);

    /// <summary>In pixels from the top left, where panels of every scale can be compared.</summary>
    public Rect Pixels => InPixels(Area);

    public Rect ScreenArea => new(0, 0, Screen.Width / Element.Panel!.PixelsPerUnit, Screen.Height / Element.Panel.PixelsPerUnit);

    public Rect InPixels(Rect inPanel)
    {
        var scale = Element.Panel!.PixelsPerUnit;
        return new(inPanel.X * scale, inPanel.Y * scale, inPanel.Width * scale, inPanel.Height * scale);
    }

    public static IEnumerable<Shown> OnTheScreen() =>
        from panel in Panel.TopDown
        where panel.Target is null
        from window in panel.Root.InnerChildren
        from shown in Below(new(window, window, everywhere, everywhere), opacity: panel.Root.Resolved.Opacity)
        select shown;

    static IEnumerable<Shown> Below(Shown outer, float opacity)
    {
        var element = outer.Element;
        opacity *= element.Resolved.Opacity;
        if (!element.IsShown || opacity < Faintest) yield break;
        var shown = element.Resolved.Overflow == Overflow.Visible ? outer : outer.Clipped();
        if (element.Resolved.Visibility != Visibility.Hidden) yield return shown;
        foreach (var child in element.InnerChildren)
            foreach (var inner in Below(shown with { Element = child }, opacity)) yield return inner;
    }

    Shown Clipped()
    {
        var reach = Rect.Intersect(Reach, Element.PanelArea);
        if ((Element as ScrollView ?? Element.Parent as ScrollView) is { } scrolling)
        {
            if (scrolling.Axes != ScrollAxes.Vertical) (reach.X, reach.Width) = (everywhere.X, everywhere.Width);
            if (scrolling.Axes != ScrollAxes.Horizontal) (reach.Y, reach.Height) = (everywhere.Y, everywhere.Height);
        }
        return this with { View = Area, Reach = reach };
    }
}
