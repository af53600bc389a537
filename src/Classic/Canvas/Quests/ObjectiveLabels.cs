namespace Selvane;

/// <summary>A layout has a fixed number of labels for objectives. What it has no label for is not shown.</summary>
static class ObjectiveLabels
{
    public static void ShowLines(this List<CanvasLabel> labels, IReadOnlyList<string> lines)
    {
        foreach (var (place, label) in labels.Index())
        {
            label.Object.Active = place < lines.Count;
            label.Text = lines.ElementAtOrDefault(place) ?? "";
        }
    }
}
