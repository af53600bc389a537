/// <summary>
/// Whatever floats keeps clear of the rest. On the screen it makes itself known by the class "qel-floats", which the plate bears that the
/// player sees: not a layer around it that is larger than what shows. In the world each <see cref="WorldText"/> counts by itself, and what
/// bears the class "qel-in-world".
/// </summary>
static class Collisions
{
    const string Mark = "qel-floats", InWorld = "qel-in-world";
    /// <summary>In pixels: what rounding, a shadow and a rim account for, and a name that follows somebody who runs.</summary>
    const float Slack = 5;
    /// <summary>What is fainter has stepped back.</summary>
    const float Faintest = 0.35f;
    /// <summary>In shares of a line's height: a line is higher than its letters.</summary>
    const float BlankAbove = 0.22f;

    /// <param name="Area">In pixels from the top left.</param>
    sealed record Afloat(Rect Area, Suspect Suspect, Element? Element);

    public static IEnumerable<Finding> In(Shown[] all)
    {
        Afloat[] floating = [.. OnScreen(all), .. InTheWorld()];
        var needed = BeforeVeils(all).Where(static shown => !IsAfloat(shown.Element) && !shown.Element.IsCovered).Select(static shown => (shown.Element, Area: NeededBy(shown)))
            .Where(static entry => !entry.Area.IsEmpty && OpacityOf(entry.Element) >= Faintest).ToArray();
        foreach (var (place, one) in floating.Index())
        {
            foreach (var other in floating.Take(place))
                if (!AreOne(one, other) && Meet(one.Area, other.Area)) yield return new(Flaw.Collision, one.Suspect, "floats into", other.Suspect);
            foreach (var (element, area) in needed)
                if (Meet(one.Area, area)) yield return new(Flaw.Collision, one.Suspect, "lies on", element);
        }
    }

    /// <summary>Leaves out what lies behind a veil: nobody reads or presses it while the question in front of it is open.</summary>
    static IEnumerable<Shown> BeforeVeils(Shown[] all)
    {
        Rect veil = default;
        // The first panel is in front, and in each the last element.
        foreach (var panel in all.GroupBy(static shown => shown.Element.Panel).Select(static panel => panel.ToArray()))
        {
            var last = veil.IsEmpty ? Array.FindLastIndex(panel, IsVeil) : panel.Length;
            if (last >= 0 && veil.IsEmpty) veil = panel[last].Pixels;
            foreach (var (place, shown) in panel.Index())
                if (place > last || !veil.Holds(shown.Pixels)) yield return shown;
        }
    }

    /// <summary>On a wide screen it may end with the page.</summary>
    static bool IsVeil(Shown shown) => !shown.Element.IgnoresPointer && ControlFlaws.IsBackdrop(shown) && !shown.Element.Classes.Has("win")
        && shown.Element.Resolved.BackgroundColour.A * OpacityOf(shown.Element) >= Faintest;

    static IEnumerable<Afloat> OnScreen(Shown[] all) =>
        from shown in all
        where !shown.Area.IsEmpty && (shown.Element.Classes.Has(Mark) || shown.Element.Classes.Has(InWorld))
        where OpacityOf(shown.Element) >= Faintest
        select new Afloat(shown.Pixels, shown.Element, shown.Element);

    static IEnumerable<Afloat> InTheWorld()
    {
        if (Camera.Main is not { } camera) yield break;
        foreach (var text in Scenes.FindComponents<WorldText>())
        {
            if (!text.IsActive || text.Colour.A * text.Opacity < Faintest || text.TextSize is not { X: > 0 } size) continue;
            var place = text.Object.Position;
            var seen = camera.WorldToScreen(place);
            // What stands behind a wall is not seen.
            if (seen.Z <= camera.Near || Physics.Ray(camera.Object.Position, place - camera.Object.Position, out _,
                Vector3.Distance(place, camera.Object.Position), 1 << Layers.Default, triggers: false)) continue;
            size *= text.Object.Scale.Y * (camera.WorldToScreen(place + camera.Object.Up).Y - seen.Y);
            var column = (int)text.Anchor % 3;
            var row = (int)text.Anchor / 3;
            var area = new Rect(seen.X - size.X * column / 2, Screen.Height - seen.Y - size.Y * row / 2, size.X, size.Y);
            var blank = BlankAbove * text.Size * 0.1f * size.Y / text.TextSize.Y;
            area = Rect.Intersect(new(area.X, area.Y + blank, area.Width, area.Height - 2 * blank), new(0, 0, Screen.Width, Screen.Height));
            if (area.IsEmpty) continue;
            var words = RichText.Strip(text.Text).ReplaceLineEndings(" / ");
            yield return new(area, new(text, text.Name, $"{TextFlaws.Quote(words)} of \"{text.Object.Path}\"", text.Object.Path.Split('/')), null);
        }
    }

    /// <summary>Where a text has its letters and a control its face, in pixels; empty for all that may be covered.</summary>
    static Rect NeededBy(Shown shown) => shown.Element switch
    {
        TextElement { ShownText: var text } label when !string.IsNullOrWhiteSpace(text) =>
            shown.InPixels(Rect.Intersect(label.ToPanelArea(TextFlaws.LettersOf(label)), shown.View)),
        var element when ControlFlaws.IsControl(element) && !ControlFlaws.IsBackdrop(shown) && HasFace(element) => shown.Pixels,
        _ => default,
    };

    /// <summary>An empty slot takes things that are laid on it, and shows nothing.</summary>
    static bool HasFace(Element element) => element is { IsShown: true, Resolved: { Opacity: >= Faintest, Visibility: Visibility.Visible } look }
        && (look.BackgroundImage is not null || look.BackgroundColour.A >= Faintest || element.InnerChildren.Any(HasFace));

    static float OpacityOf(Element element) => element.SelfAndAncestors.Aggregate(1f, static (opacity, at) => opacity * at.Resolved.Opacity);

    /// <summary>Numbers find room among themselves, and then rise on with those they belong to, who may run into each other.</summary>
    static bool AreOne(Afloat one, Afloat other) => one.Element is { } element && other.Element is { } another
        && (element.Holds(another) || another.Holds(element) || element.Classes.Has(InWorld) && another.Classes.Has(InWorld));

    static bool IsAfloat(Element element) => element.SelfAndAncestors.Any(static at => at.Classes.Has(Mark) || at.Classes.Has(InWorld) || at.Classes.Has("hint"));

    static bool Meet(in Rect one, in Rect other) => Rect.Intersect(one, other) is { Width: > Slack, Height: > Slack };
}
