/*
 * Fills one row from a world's entry and hands that entry back to the list when the row is
 * selected. Each redraw passes through SetServerDetails, which also stores the entry and the list
 * that ServerSelected needs; before the first one, a selection does nothing.
 */
namespace Selvane;

/// <summary>A world in the list.</summary>
public sealed class CanvasServerListEntry : CanvasPart
{
    public CanvasLabel? serverName, RichServerName, serverType, RichServerType, serverLoad, RichServerLoad;
    public CanvasLabel? serverPopulation, RichServerPopulation, serverQueue, RichServerQueue;
    public CanvasPicture? serverPopulationImage;
    public CanvasPicture? selectedMark;
    public Picture? serverPopulationLow, serverPopulationMedium, serverPopulationHigh;

    WorldServerEntry? entry;
    CanvasServerList? serverList;

    public void SetServerDetails(WorldServerEntry entry, CanvasServerList serverList)
    {
        this.entry = entry;
        this.serverList = serverList;
        var listed = new ListedWorld(entry);
        (serverName, RichServerName).WritePlain(listed.Caption);
        (serverType, RichServerType).Write("");
        (serverLoad, RichServerLoad).Write(listed.Load);
        (serverQueue, RichServerQueue).Write($"{entry.Queue}");
        (serverPopulation, RichServerPopulation).Write($"{entry.Population}");
        Get<CanvasButton>()!.Interactable = listed.CanBeChosen;
        selectedMark?.Enabled = serverList.selectedEntry?.Name == entry.Name;
        serverPopulationImage?.Enabled = listed.IsOpen;
        // A load of 0.9 is high and exactly 0.8 still medium. At 0.5 another world is medium,
        // being above 0.49, while the current one is low, as it has to exceed 0.5.
        serverPopulationImage?.Picture = entry.Load > 0.8f ? serverPopulationHigh
            // One's own world has to be a little fuller to be told so.
            : entry.Load > (listed.IsCurrent ? 0.5f : 0.49f) ? serverPopulationMedium
            : serverPopulationLow;
    }

    public void ServerSelected()
    {
        if (entry is not null) serverList?.SelectEntry(entry);
    }
}
