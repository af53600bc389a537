namespace Qel;

// How other windows turn the atlas to a place. None of these opens it.
public sealed partial class QelAtlasWindow
{
    /// <summary>Turns to a region or a battleground, by its name.</summary>
    public void ShowPlace(string name)
    {
        var battleground = Array.FindIndex(PvpCategories, one => one.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (battleground >= 0) DebugPvp(battleground);
        else DebugSelectRegion(name, -1);
    }

    /// <param name="dest">Its row in the region's list; -1 for none.</param>
    public void DebugSelect(int region, int dest)
    {
        BuildCatalog();
        search?.SetSilently("");
        (tab, regionSel, scrollToPick) = (TabMaps, region, true);
        ListDestinations();
        destSel = dest;
        RefreshTab();
    }

    public void DebugSelectRegion(string name, int dest)
    {
        BuildCatalog();
        DebugSelect(Math.Max(0, Array.IndexOf(regionNames, name)), dest);
    }

    /// <param name="t">-1 keeps the tier that was chosen before.</param>
    public void DebugDungeon(int d, int t)
    {
        (tab, dgSel) = (TabDungeons, d);
        if (t >= 0 && QelDungeonCatalog.All.ElementAtOrDefault(d) is { } dungeon) tierSel[dungeon.id] = t;
        RefreshTab();
    }

    public void DebugPvp(int i)
    {
        (tab, pvpSel) = (TabPvp, i);
        RefreshTab();
    }
}
