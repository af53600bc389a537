/*
 * Judges a laid-out tree and appends one line for each defect to the caller's list. AuditTree
 * first narrows the tree to its visible elements, then runs the text and box checks on each and
 * puts a short description of the element in front. Elements off the panel are appended after
 * these. The checks only read the tree, so their order affects nothing but the order of the lines.
 */
using static System.FormattableString;

namespace Qel;

// What counts as a defect.
public sealed partial class QelWindowAudit
{
    const float FontFloor = 22, TapFloor = 96, SpillSlack = 1.5f;
    const int LongestText = 34, TrimmedText = 31;

    public static void Audit(QelWindowView view, List<string> defects) => AuditTree(view.Root, defects);

    public static void AuditTree(Element root, List<string> defects)
    {
        // Without a sized root the measurements below it mean little, so this one defect stands
        // for them all.
        if (root.Place is not { Width: > 0, Height: > 0 })
        {
            defects.Add("root has no layout — the panel did not lay it out");
            return;
        }
        // Descendants lacks the root itself, hence Prepend. The array keeps the visibility test
        // from running again for the second pass.
        var visible = root.Descendants.Prepend(root).Where(IsVisible).ToArray();
        foreach (var element in visible)
            defects.AddRange(DefectsOfText(element).Concat(DefectsOfBox(element)).Select(defect => $"{Describe(element)}: {Invariant(defect)}"));
        defects.AddRange(visible.Where(LiesOffThePanel).Select(static element => $"{Describe(element)}: lies off the top-left of the panel"));
    }

    static IEnumerable<FormattableString> DefectsOfText(Element element)
    {
        if (element is not Label label) yield break;
        var w = label.Place.Width;
        var h = label.Place.Height;
        var font = label.Resolved.FontSize;
        if (font is > 0 and < FontFloor) yield return $"font-size {font:0.#} is under the {FontFloor} floor";
        if (label.Text.Length == 0) yield break;
        if (h > 0 && h < font) yield return $"height {h:0.#} is shorter than its {font:0.#}px line box — the text is clipped";
        // Text with normal white space can wrap, so its width is not judged. One pixel is
        // tolerated: a box of 100 passes a need of 101.
        if (w > 0 && label.Resolved.WhiteSpace != WhiteSpace.Normal && label.MeasureText().X is var needs && needs > w + 1)
            yield return $"\"{Trim(label.Text)}\" needs {needs:0}px but has {w:0}px — it is ellipsised or clipped";
    }

    static IEnumerable<FormattableString> DefectsOfBox(Element element)
    {
        var place = element.Place;
        var style = element.Resolved;
        if (element is Button && !element.Classes.Has("qel-dock__btn") && place.Height is > 0 and < TapFloor)
            yield return $"control height {place.Height:0.#} (authored {style.Height:0.#}, min {style.MinHeight}) is under the {TapFloor} floor";
        // This exit comes after the button check, so scroll parts are spared only the spill test.
        if (element.Parent is not { Place.Width: > 0 and var room } || IsScrollContent(element)) yield break;
        // Only the right edge counts: x 10 and width 100 in a room of 105 spill by 5.
        if (place.X + place.Width - room is > SpillSlack and var spill) yield return $"spills its parent by {spill:0.#}px horizontally";
    }

    static bool LiesOffThePanel(Element element) =>
        element.PanelArea is { Width: > 0 } area && (area.X + area.Width < -1 || area.Y + area.Height < -1);

    /// <summary>
    /// One hidden ancestor hides everything below it. A modal scrim counts as hidden until it
    /// carries the ModalShown class.
    /// </summary>
    static bool IsVisible(Element element) => !element.SelfAndAncestors.Any(static one =>
        one.Resolved.Display == Display.None
        || one.Classes.Has(QelWindowView.Folded)
        || one.Classes.Has("qel-modalscrim") && !one.Classes.Has(QelWindowView.ModalShown));

    static bool IsScrollContent(Element element) => element is Scroller || element.Classes.Has("scroll-view__content");

    /// <summary>
    /// The first match wins, from the most telling to the least: name, label text, first class,
    /// type.
    /// </summary>
    static string Describe(Element element) => element switch
    {
        { Name: not "" } => element.Name,
        Label { Text: not "" } label => $"Label(\"{Trim(label.Text)}\")",
        { Classes: [var first, ..] } => $".{first}",
        _ => element.GetType().Name,
    };

    /// <summary>
    /// A text of 34 characters stays whole, while one of 35 is cut to 31 and an ellipsis.
    /// </summary>
    static string Trim(string text) => text.Length > LongestText ? $"{text[..TrimmedText]}…" : text;
}
