namespace Qel;

/// <summary>Leads to where a mission of the pass is done.</summary>
public static class QelPassMissionGo
{
    const int DungeonsTab = 1, PvpTab = 2;

    /// <summary>Whether there is a way to missions of this kind.</summary>
    public static bool Leads(string kind) => RoadTo(kind) is not null;

    public static void Go(string kind) => RoadTo(kind)?.Invoke();

    static Action? RoadTo(string kind) => kind.Trim().ToUpperInvariant() switch
    {
        "MINE" => static () => WalkOrShow("vein", "veins"),
        "GATHER" => static () => WalkOrShow("herb", "herbs"),
        "VEDID" => static () => QelAtlasWindow.OpenTab(PvpTab),
        "DUNGEON" => static () => QelAtlasWindow.OpenTab(DungeonsTab),
        _ => null,
    };

    /// <summary>Walks to the nearest of a kind. Where none grows near by, the page tells which places have some.</summary>
    static void WalkOrShow(string node, string page)
    {
        if (QelMinimap.WalkToNearest(node)) GameWindow.ClearTheView();
        else Door<IResourcesDoor>.Window?.OpenOn(page);
    }
}
