using static Qel.QelMineNet;

namespace Qel;

/// <summary>Auto-mining's search for the nearest vein, which passes over those that could not be reached.</summary>
sealed class VeinSearch
{
    const float AutoRange = 95;

    /// <summary>The veins that are passed over, and until when.</summary>
    readonly Dictionary<int, double> autoSkip = [];

    public void Skip(int node, float seconds) => autoSkip[node] = Clock.UnscaledTime + seconds;

    public void StartAfresh() => autoSkip.Clear();

    public NodeDef? NearestVein(Vector3 pos)
    {
        if (QelMineLibrary.Loaded is null) return null;
        var nearest = (NodeDef?)null;
        var least = AutoRange;
        var here = ChamberAt(pos);
        foreach (var (id, state) in States)
        {
            if (state.st != StLive || Nodes.GetValueOrDefault(id) is not { IsShard: false, IsGather: false } vein) continue;
            if (!InArea(vein, here) || MathF.Abs(vein.pos.Y - pos.Y) > QelMineWorld.AutoFloorGap) continue;
            if (autoSkip.GetValueOrDefault(id) > Clock.UnscaledTime) continue;
            if ((vein.pos - pos).Flat.Length is var distance && distance < least) (nearest, least) = (vein, distance);
        }
        return nearest;
    }
}
