/// <summary>
/// Whatever floats keeps clear of the rest. On the screen it makes itself known by the class "qel-floats", which the plate bears that the
/// player sees: not a layer around it that is larger than what shows.
/// </summary>
static class Collisions
{
    const string Mark = "qel-floats";
    /// <summary>In pixels: what rounding, a shadow and a rim account for.</summary>
    const float Slack = 3;

    public static IEnumerable<Finding> In(Shown[] all)
    {
        var floating = Array.FindAll(all, static shown => shown.Element.Classes.Has(Mark) && !shown.Area.IsEmpty);
        foreach (var (place, one) in floating.Index())
        {
            foreach (var other in floating.Take(place))
                if (!AreOne(one, other) && Meet(one.Pixels, other.Pixels)) yield return new(Flaw.Collision, one.Element, "floats into", other.Element);
            foreach (var other in all)
                if (!IsAfloat(other.Element) && Meet(one.Pixels, NeededBy(other))) yield return new(Flaw.Collision, one.Element, "lies on", other.Element);
        }
    }

    /// <summary>Where a text has its letters and a control its face, in pixels; empty for all that may be covered.</summary>
    static Rect NeededBy(Shown shown) => shown.Element switch
    {
        TextElement { ShownText: var text } label when !string.IsNullOrWhiteSpace(text) =>
            shown.InPixels(Rect.Intersect(label.ToPanelArea(TextFlaws.LettersOf(label)), shown.View)),
        var element when ControlFlaws.IsControl(element) && !ControlFlaws.IsBackdrop(shown) => shown.Pixels,
        _ => default,
    };

    static bool AreOne(Shown one, Shown other) => one.Element.Holds(other.Element) || other.Element.Holds(one.Element);

    static bool IsAfloat(Element element) => element.SelfAndAncestors.Any(static at => at.Classes.Has(Mark) || at.Classes.Has("qel-in-world") || at.Classes.Has("hint"));

    static bool Meet(in Rect one, in Rect other) => Rect.Intersect(one, other) is { Width: > Slack, Height: > Slack };
}
