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
        (this.place, this.panel) = (place, panel);
        nameLabel?.Text = place.entry.displayName;
        levelRangeLabel?.Text = QelAtlasWindow.LevelBand(place.entry);
        lockedOverlay?.Active = !QelAtlasWindow.EntryOpen(place.entry, out _);
        selectedIndicator?.Enabled = selected;
    }

    public void HandleRowClicked()
    {
        if (place is not null) panel?.OnRowSelected(place);
    }
}
