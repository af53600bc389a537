using static Qel.QelMineNet;

namespace Qel;

/// <summary>The nodes that can be worked from where the player stands.</summary>
static class NodesInReach
{
    const float PromptInset = 0.4f, FloorGap = 2.5f;

    /// <summary>The distance from which a node is offered: a little less than the server allows.</summary>
    public static float PromptReach => Reach + Slack - PromptInset;

    /// <summary>The id of the nearest; 0 for none.</summary>
    public static int FindReach(Vector3 pos)
    {
        var nearest = 0;
        var least = float.MaxValue;
        var reach = MathF.Max(1, PromptReach);
        foreach (var (id, state) in States)
        {
            if (state.st != StLive || !Nodes.TryGetValue(id, out var node)) continue;
            if (!IsOffered(node) || MathF.Abs(node.pos.Y - pos.Y) > FloorGap) continue;
            if ((node.pos - pos).Flat.Length is var distance && distance <= reach && distance < least) (nearest, least) = (id, distance);
        }
        return nearest;
    }

    /// <summary>Whether a node may be offered: none is that cannot be seen yet.</summary>
    static bool IsOffered(NodeDef node) =>
        node.IsGather ? QelGatherLibrary.Loaded is not null && GatherOn
        : QelMineLibrary.Loaded is not null && (!node.IsShard || Trial <= 0 && Shards < ShardNeed);
}
