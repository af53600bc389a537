namespace Qel;

// How other windows turn the atlas to a place, and what they may know of it. None of these opens it.
public sealed partial class QelAtlasWindow
{
    public bool LobbyOpen => dungeons is { LobbyOpen: true };
    public bool BoardOpen => dungeons is { BoardOpen: true };

    /// <summary>The places in the middle pane of the maps.</summary>
    public IReadOnlyList<Place> Listed => maps?.Listed ?? [];

    /// <summary>The path that the player has last chosen in a dungeon, whose key is the server's.</summary>
    public static int ChosenPath(string key) => Instance?.dungeons?.ChosenPath(key) ?? 0;

    /// <summary>Turns to a region or a battleground, by its name.</summary>
    public void ShowPlace(string name)
    {
        var battleground = Array.FindIndex(PlaceRules.PvpCategories, one => one.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (battleground < 0)
        {
            SelectRegion(name, -1);
            return;
        }
        BuildOnce();
        tab = TabPvp;
        battlegrounds!.Select(battleground);
        PaintSoon();
    }

    /// <param name="dest">Its row in the region's list; -1 for none.</param>
    public void SelectRegion(string name, int dest)
    {
        BuildOnce();
        places.Read();
        tab = TabMaps;
        maps!.SelectRegion(name, dest);
        PaintSoon();
    }
}
