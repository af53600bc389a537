namespace Qel;

/// <summary>
/// The books of an A* search over numbered nodes: what each one costs, whence it was reached, and which is the most promising.
/// Stamps stand in for clearing, so that a search costs only what it visits.
/// </summary>
sealed class Frontier
{
    const int None = -1;

    readonly List<(float Score, int Node)> heap = new(256);
    (ushort Stamp, float Cost, int Parent)[] visits = [];
    ushort stamp;

    public void Begin(int nodeCount, int start)
    {
        if (visits.Length < nodeCount) Array.Resize(ref visits, nodeCount);
        if (++stamp == 0)
        {
            Array.Clear(visits);
            stamp = 1;
        }
        visits[start] = (stamp, 0, None);
        heap.Clear();
        heap.Add((0, start));
    }

    /// <summary>Notes a step to a node, unless a way there is known that is no dearer. A node may wait more than once.</summary>
    public void Offer(int from, int node, float stepCost, float estimateToGoal)
    {
        var cost = visits[from].Cost + stepCost;
        if (visits[node].Stamp == stamp && cost >= visits[node].Cost) return;
        visits[node] = (stamp, cost, from);
        heap.Add((cost + estimateToGoal, node));
        for (var at = heap.Count - 1; at > 0 && heap[at].Score < heap[(at - 1) / 2].Score; at = (at - 1) / 2) Swap(at, (at - 1) / 2);
    }

    public bool TryTakeBest(out int node)
    {
        node = heap.Count > 0 ? heap[0].Node : None;
        if (node == None) return false;
        heap[0] = heap[^1];
        heap.RemoveAt(heap.Count - 1);
        for (var at = 0; BestOfFamily(at) is var best && best != at; at = best) Swap(at, best);
        return true;
    }

    /// <summary>Replaces what the list holds by the nodes from the start to one that was reached.</summary>
    public void Trace(int reached, List<int> way)
    {
        way.Clear();
        for (var node = reached; node != None; node = visits[node].Parent) way.Add(node);
        way.Reverse();
    }

    int BestOfFamily(int parent)
    {
        var best = parent;
        for (var child = 2 * parent + 1; child <= 2 * parent + 2 && child < heap.Count; child++)
            if (heap[child].Score < heap[best].Score) best = child;
        return best;
    }

    void Swap(int one, int other) => (heap[one], heap[other]) = (heap[other], heap[one]);
}
