/*
 * Walks an element tree depth first and turns each geometric fault into one line of text, all of
 * which go out as a single log entry. Run lets each label through once, Walk recurses and
 * collects, and FindingsOf yields the faults of one element, which Walk formats with the invariant
 * culture. The checks compare laid-out sizes, so the tree must have been through layout before Run
 * is called.
 */
using System.Diagnostics;
using static System.FormattableString;

namespace Qel;

/// <summary>An aid for whoever writes a layout: finds squashed texts, controls too low for a finger, spills and collapsed boxes.</summary>
public static class QelLayoutAudit
{
    /// <summary>
    /// Nothing also lowers the tap floor to 95.5: a height of 95.4 is reported as 95, while 95.5,
    /// which would print as 96, passes.
    /// </summary>
    const float TapFloor = 96, Slack = 1.5f, Nothing = 0.5f;
    const int Deepest = 64, PathLength = 12, ScrollerDepth = 8, TextLength = 28;

    static readonly HashSet<string> audited = [];

    /// <summary>Logs what is wrong below an element, once for each label. Builds for players have no calls to this.</summary>
    [Conditional("DEBUG")]
    public static void Run(Element? root, string label)
    {
        // Null is tested first, so a missing root does not use up its label. After that a label
        // stays silent until Reset, even if its layout changes.
        if (root is null || !audited.Add(label)) return;
        List<string> findings = [];
        Walk(root, findings, 0);
        if (findings.Count == 0) Log.Info($"[LayoutAudit] {label}: clean — 0 findings.");
        else Log.Warning(string.Join("\n   ", [$"[LayoutAudit] {label}: {findings.Count} finding(s)", .. findings]));
    }

    [OnLoad(StartStep.GameParts)]
    public static void Reset() => audited.Clear();

    public static void Walk(Element element, List<string> findings, int depth)
    {
        // A hidden element ends the walk for its whole subtree.
        if (depth > Deepest || element.Resolved.Display == Display.None) return;
        findings.AddRange(FindingsOf(element).Select(Invariant));
        foreach (var child in element.InnerChildren) Walk(child, findings, depth + 1);
    }

    static IEnumerable<FormattableString> FindingsOf(Element element)
    {
        var (w, h) = (element.Place.Width, element.Place.Height);
        var hasSize = w > 0 && h > 0;
        var flows = element.Resolved.Position != Placement.Absolute;
        if (hasSize && element is TextElement { Text: not "" } text)
        {
            // The text is measured against the box's own width. With the slack, a box 40 high
            // passes a need of 41 and reports 42.
            var needs = text.MeasureText(w);
            if (needs.Y > h + Slack) yield return $"text-squashed  {Path(element)}  box {w:F0}x{h:F0} needs {needs.Y:F0}h  \"{Trim(text.Text)}\"";
            if (needs.X > w + Slack && element.Style.WhiteSpace == WhiteSpace.Nowrap)
                yield return $"text-clipped   {Path(element)}  box {w:F0}w needs {needs.X:F0}w  \"{Trim(text.Text)}\"";
        }
        // A height of zero is left to the collapsed check below.
        if (h is > 0 and < TapFloor - Nothing && IsInteractive(element) && !InScroller(element))
            yield return $"below-tap-floor {Path(element)}  height {h:F0} < {TapFloor:F0}";
        // Absolute elements may leave their parent on purpose, and scrolled content is expected to
        // be larger than its host, so neither is judged.
        if (hasSize && flows && element.Parent is { Place: { Width: > 0, Height: > 0 } room } parent && !IsScrollHost(parent))
        {
            var (x, y) = (element.Place.X, element.Place.Y);
            if (x + w > room.Width + Slack || y + h > room.Height + Slack || x < -Slack || y < -Slack)
                yield return $"spills-parent  {Path(element)}  rect {x:F0},{y:F0} {w:F0}x{h:F0} in {room.Width:F0}x{room.Height:F0}";
        }
        if (flows && element.InnerChildren.Count is > 0 and var children && (w <= Nothing || h <= Nothing))
            yield return $"collapsed      {Path(element)}  {w:F0}x{h:F0} with {children} child(ren)";
    }

    /// <summary>
    /// Takes the nearest twelve elements, then reverses them so that the outermost comes first, as
    /// in #Frame/Button.
    /// </summary>
    static string Path(Element element) => string.Join('/',
        element.SelfAndAncestors.Take(PathLength).Reverse().Select(static one => one.Name.Length > 0 ? $"#{one.Name}" : one.GetType().Name));

    static string Trim(string text)
    {
        // Line breaks would split a finding over several log lines.
        var line = text.ReplaceLineEndings(" ");
        return line.Length > TextLength ? $"{line[..TextLength]}…" : line;
    }

    static bool IsInteractive(Element element) => element is Button or Toggle or DropDown or Slider or IntegerSlider or TextField;

    static bool InScroller(Element element) => element.SelfAndAncestors.Take(ScrollerDepth).Any(static one => one is Scroller);

    static bool IsScrollHost(Element element) =>
        element is ScrollView || element.Classes.Has("scroll-view__viewport") || element.Classes.Has("scroll-view__content");
}
