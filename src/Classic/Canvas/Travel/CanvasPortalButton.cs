using Qel;

namespace Selvane;

/// <summary>One destination, with a lock while it is barred.</summary>
public sealed class CanvasPortalButton : CanvasPart
{
    public CanvasLabel? nameLabel, levelRangeLabel;
    public SceneObject? lockedOverlay;
    public CanvasPicture? selectedIndicator;

    QelAtlasWindow.Place? place;
    CanvasPortalPanel? panel;

    public void SetEntry(QelAtlasWindow.Place place, bool selected, CanvasPortalPanel panel)
    {
        this.place = place;
        this.panel = panel;
        nameLabel?.Text = place.entry.displayName;
        levelRangeLabel?.Text = LevelRange(place.entry.minLevel, place.entry.maxLevel);
        lockedOverlay?.Active = !QelAtlasWindow.EntryOpen(place.entry, out _);
        selectedIndicator?.Enabled = selected;
    }

    /// <summary>"Lv 10 - Lv 40" or "Ridez 21+"; nothing for a place that is open to all.</summary>
    public static string LevelRange(int min, int max) => max > 0 ? $"{QelLevel.Text(min)} - {QelLevel.Text(max)}"
        : min > 1 ? $"{QelLevel.Text(min)}+"
        : "";

    public void HandleRowClicked()
    {
        if (place is not null) panel?.OnRowSelected(place);
    }
}
