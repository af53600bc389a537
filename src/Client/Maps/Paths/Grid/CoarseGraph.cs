using static System.Numerics.BitOperations;

namespace Qel;

/// <summary>
/// A walk grid seen from afar: it is cut into blocks, and each stretch of a block that hangs together is one node.
/// A search over these tells which blocks a route passes.
/// </summary>
sealed class CoarseGraph
{
    public const int NoNode = -1;
    /// <summary>Cells along a block's side: all its cells are the bits of one 64-bit mask.</summary>
    public const int CoarseFactor = 8;
    public const int CardinalCost = 10;
    const int MaxComps = 4;

    readonly OndaraWalkGrid grid;
    readonly int _cn;
    readonly ulong[] _compMask;
    readonly byte[] _nodeRep;
    /// <summary>Where each node's neighbours begin in <see cref="_adjList"/>; one entry more ends those of the last.</summary>
    readonly int[] _adjOff;
    readonly int[] _adjList;
    readonly Frontier frontier = new();
    readonly Queue<int> _reachQueue = [];
    int[]? _reachGen;
    int _reachStamp;

    public CoarseGraph(OndaraWalkGrid grid)
    {
        this.grid = grid;
        _cn = grid.gridN / CoarseFactor;
        var nodes = _cn * _cn * MaxComps;
        _compMask = new ulong[nodes];
        _nodeRep = new byte[nodes];
        _adjOff = new int[nodes + 1];
        for (var block = 0; block < _cn * _cn; block++) Split(block);
        var links = LinkBlocks();
        for (var node = 0; node < nodes; node++) _adjOff[node + 1] = _adjOff[node] + (links[node]?.Count ?? 0);
        _adjList = [.. links.SelectMany(neighbours => neighbours ?? [])];
    }

    /// <summary>A cell that is not walkable has none, nor has one beyond the last whole block.</summary>
    public int NodeOf(GridCell cell)
    {
        if ((uint)cell.X >= _cn * CoarseFactor || (uint)cell.Z >= _cn * CoarseFactor) return NoNode;
        var first = (cell.X / CoarseFactor + _cn * (cell.Z / CoarseFactor)) * MaxComps;
        for (var node = first; node < first + MaxComps; node++)
            if ((_compMask[node] & BitOf(cell)) != 0) return node;
        return NoNode;
    }

    /// <summary>The node's cell that lies nearest to the middle of its block.</summary>
    public GridCell RepCell(int node) => CornerOf(node / MaxComps) + Local(_nodeRep[node]);

    /// <summary>Fills the path with at least two nodes: within a single node it names that one twice.</summary>
    public bool CoarseSolve(GridCell from, GridCell to, HashSet<int> banned, List<int> path)
    {
        path.Clear();
        var (start, goal) = (NodeOf(from), NodeOf(to));
        if (start == NoNode || goal == NoNode) return false;
        frontier.Begin(_compMask.Length, start);
        while (frontier.TryTakeBest(out var node))
        {
            if (node == goal)
            {
                frontier.Trace(goal, path);
                if (start == goal) path.Add(goal);
                return true;
            }
            foreach (var next in NeighboursOf(node))
                if (!banned.Contains(next)) frontier.Offer(node, next, CardinalCost, NodeHeuristic(next, goal));
        }
        return false;
    }

    /// <summary>Finds all that is joined to a node, for <see cref="WasReached"/> to tell.</summary>
    public void FloodReach(int sink)
    {
        _reachGen ??= new int[_compMask.Length];
        _reachGen[sink] = ++_reachStamp;
        _reachQueue.Enqueue(sink);
        while (_reachQueue.TryDequeue(out var node))
            foreach (var next in NeighboursOf(node))
            {
                if (_reachGen[next] != _reachStamp) _reachQueue.Enqueue(next);
                _reachGen[next] = _reachStamp;
            }
    }

    public bool WasReached(GridCell cell) => NodeOf(cell) is var node and not NoNode && _reachGen?[node] == _reachStamp;

    ReadOnlySpan<int> NeighboursOf(int node) => _adjList.AsSpan(_adjOff[node].._adjOff[node + 1]);

    int NodeHeuristic(int node, int goal) => CornerOf(node / MaxComps).RingsTo(CornerOf(goal / MaxComps)) / CoarseFactor * CardinalCost;

    GridCell CornerOf(int block) => new(block % _cn * CoarseFactor, block / _cn * CoarseFactor);

    static GridCell Local(int index) => new(index % CoarseFactor, index / CoarseFactor);

    static ulong BitOf(GridCell cell) => 1UL << cell.X % CoarseFactor + CoarseFactor * (cell.Z % CoarseFactor);

    /// <summary>The last node of a block takes all that is left, joined or not.</summary>
    void Split(int block)
    {
        var corner = CornerOf(block);
        var left = 0UL;
        for (var index = 0; index < CoarseFactor * CoarseFactor; index++)
            if (grid.IsWalkable(corner + Local(index))) left |= 1UL << index;
        for (var comp = 0; left != 0; comp++)
        {
            var mask = comp < MaxComps - 1 ? FloodFromFirst(corner, left) : left;
            _compMask[block * MaxComps + comp] = mask;
            _nodeRep[block * MaxComps + comp] = RepNearCentre(mask);
            left &= ~mask;
        }
    }

    ulong FloodFromFirst(GridCell corner, ulong cells)
    {
        var taken = 1UL << TrailingZeroCount(cells);
        for (var waiting = taken; waiting != 0;)
        {
            var here = Local(TrailingZeroCount(waiting));
            waiting &= ~BitOf(here);
            foreach (var side in GridCell.Sides)
            {
                var next = here + side;
                if (next is not { X: >= 0 and < CoarseFactor, Z: >= 0 and < CoarseFactor }) continue;
                if ((cells & ~taken & BitOf(next)) == 0 || grid.StepTooTall(corner + here, corner + next)) continue;
                taken |= BitOf(next);
                waiting |= BitOf(next);
            }
        }
        return taken;
    }

    static byte RepNearCentre(ulong mask)
    {
        const int Middle = 3;
        var (best, least) = (0, int.MaxValue);
        for (; mask != 0; mask &= mask - 1)
        {
            var index = TrailingZeroCount(mask);
            var (x, z) = Local(index) + new GridCell(-Middle, -Middle);
            if (x * x + z * z < least) (best, least) = (index, x * x + z * z);
        }
        return (byte)best;
    }

    /// <summary>Across shared edges only, never across corners.</summary>
    List<int>?[] LinkBlocks()
    {
        const int Last = CoarseFactor - 1;
        var links = new List<int>?[_compMask.Length];
        for (var block = 0; block < _cn * _cn; block++)
        {
            for (var z = 0; z < CoarseFactor; z++) LinkOnce(CornerOf(block) + new GridCell(Last, z), new(1, 0));
            for (var x = 0; x < CoarseFactor; x++) LinkOnce(CornerOf(block) + new GridCell(x, Last), new(0, 1));
        }
        return links;

        void LinkOnce(GridCell edge, GridCell outwards)
        {
            var (inner, outer) = (NodeOf(edge), NodeOf(edge + outwards));
            if (inner == NoNode || outer == NoNode || grid.StepTooTall(edge, edge + outwards)) return;
            if (links[inner]?.Contains(outer) == true) return;
            (links[inner] ??= []).Add(outer);
            (links[outer] ??= []).Add(inner);
        }
    }
}
