/*
 * Keeps a row of icons in step with the list in SelvaneGlobalEvents, repainting on its update
 * event.
 */
namespace Selvane;

/// <summary>The events that are under way everywhere, an icon for each.</summary>
public sealed class CanvasGlobalEventList : ListeningComponent
{
    readonly List<CanvasGlobalEventEntry> cells = [];

    public CanvasGlobalEventEntry cellPrefab = null!;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GLOABL_EVENTS_UPDATE, Refresh);
        // Only the pictures are fetched again here; the cells and their events stay as they are.
        wiring.Event(EVENTS.GLOABL_EVENTS_ICON, () => cells.ForEach(static cell => cell.loadIcon()));
        // Shows events that were already known before this began to listen.
        Refresh();
    }

    void Refresh()
    {
        var events = SelvaneGlobalEvents.Instance?.List ?? [];
        cells.Fit(Object, cellPrefab, events.Count);
        foreach (var (cell, worldEvent) in cells.Zip(events)) cell.UpdateDisplay(worldEvent);
    }
}
