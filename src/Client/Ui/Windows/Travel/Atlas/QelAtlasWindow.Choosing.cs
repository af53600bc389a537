namespace Qel;

// How other windows turn the atlas to a place. None of these opens it.
public sealed partial class QelAtlasWindow
{
    /// <summary>Turns to a region or a battleground, by its name.</summary>
    public void ShowPlace(string name)
    {
        var battleground = Array.FindIndex(PvpCategories, one => one.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (battleground < 0)
        {
            SelectRegion(name, -1);
            return;
        }
        tab = TabPvp;
        pvpSel = battleground;
        RefreshTab();
    }

    /// <param name="dest">Its row in the region's list; -1 for none.</param>
    public void SelectRegion(string name, int dest)
    {
        BuildCatalog();
        search?.SetSilently("");
        tab = TabMaps;
        regionSel = Math.Max(0, Array.IndexOf(regionNames, name));
        scrollToPick = true;
        ListDestinations();
        destSel = dest;
        RefreshTab();
    }
}
