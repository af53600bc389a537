namespace Qel;

// How cells become nodes, nodes are joined, and what is joined gets its number.
public sealed partial class WalkMesh
{
    const int BlockSide = 8;

    int lastArea;

    /// <summary>Makes the nodes anew in every block that a range of cells touches.</summary>
    /// <param name="areaOf">The area that a cell had so far, 0 for none yet, or null when it is not to be walked on.</param>
    void CutBlocks(GridCell first, GridCell last, Func<GridCell, int?> areaOf)
    {
        var firstNew = nodes.Count;
        HashSet<WalkNode> bordering = [];
        for (var z = Math.Max(0, first.Z) / BlockSide * BlockSide; z <= Math.Min(last.Z, grid.gridN - 1); z += BlockSide)
            for (var x = Math.Max(0, first.X) / BlockSide * BlockSide; x <= Math.Min(last.X, grid.gridN - 1); x += BlockSide)
                CutBlock(new(x, z), areaOf, bordering);
        foreach (var node in bordering.Concat(nodes.Skip(firstNew)).Where(node => node.Walkable)) Join(node);
        NumberAreas();
    }

    void CutBlock(GridCell corner, Func<GridCell, int?> areaOf, HashSet<WalkNode> bordering)
    {
        Span<int?> uncut = stackalloc int?[BlockSide * BlockSide];
        for (var index = 0; index < uncut.Length; index++)
        {
            var cell = corner + InBlock(index);
            uncut[index] = areaOf(cell);
            if (NodeAt(cell) is not { } old) continue;
            if (old.Walkable) bordering.UnionWith(old.Portals.Select(portal => portal.To));
            old.Walkable = false;
            nodeOfCell[grid.IndexOf(cell)] = null;
        }
        for (var index = 0; index < uncut.Length; index++)
            if (uncut[index] is not null) CutRectangle(corner, index, uncut);
    }

    /// <summary>Cuts out a rectangle: as wide as it can be, and then as deep.</summary>
    void CutRectangle(GridCell corner, int start, Span<int?> uncut)
    {
        var first = corner + InBlock(start);
        var width = 1;
        var depth = 1;
        while (start % BlockSide + width < BlockSide && RowFits(corner, start, width + 1, uncut)) width++;
        while (start / BlockSide + depth < BlockSide && RowFits(corner, start + depth * BlockSide, width, uncut)
            && CanStepBack(first + new GridCell(0, depth), width)) depth++;

        var last = first + new GridCell(width - 1, depth - 1);
        var node = new WalkNode(nodes.Count, first, last, (grid.CellToWorld(first) + grid.CellToWorld(last)) / 2) { Area = uncut[start]!.Value };
        nodes.Add(node);
        for (var row = 0; row < depth; row++)
        {
            uncut.Slice(start + row * BlockSide, width).Clear();
            Array.Fill(nodeOfCell, node, grid.IndexOf(first + new GridCell(0, row)), width);
        }
    }

    bool RowFits(GridCell corner, int start, int width, Span<int?> uncut)
    {
        for (var index = start; index < start + width; index++)
            if (uncut[index] is null || index > start && grid.StepTooTall(corner + InBlock(index - 1), corner + InBlock(index))) return false;
        return true;
    }

    bool CanStepBack(GridCell rowStart, int width)
    {
        for (var x = 0; x < width; x++)
            if (grid.StepTooTall(rowStart + new GridCell(x, 0), rowStart + new GridCell(x, -1))) return false;
        return true;
    }

    static GridCell InBlock(int index) => new(index % BlockSide, index / BlockSide);

    /// <summary>Goes round the node clockwise, so that each edge runs from the left to the right of one who leaves by it.</summary>
    void Join(WalkNode node)
    {
        var (first, last) = (node.First, node.Last);
        var (width, depth) = (last.X - first.X + 1, last.Z - first.Z + 1);
        node.Portals.Clear();
        JoinEdge(node, new(first.X, last.Z), leftCorner: new(0, 1), along: new(1, 0), width);
        JoinEdge(node, last, leftCorner: new(1, 1), along: new(0, -1), depth);
        JoinEdge(node, new(last.X, first.Z), leftCorner: new(1, 0), along: new(-1, 0), width);
        JoinEdge(node, first, leftCorner: new(0, 0), along: new(0, 1), depth);
    }

    void JoinEdge(WalkNode node, GridCell cell, GridCell leftCorner, GridCell along, int length)
    {
        var outwards = new GridCell(-along.Z, along.X);
        WalkNode? before = null;
        for (var done = 0; done < length; done++, cell += along)
        {
            var beyond = NodeAt(cell + outwards) is { } next && !grid.StepTooTall(cell, cell + outwards) ? next : null;
            if (beyond is not null && beyond != before) node.Portals.Add(new(beyond, Corner(cell + leftCorner), default));
            if (beyond is not null) node.Portals[^1] = node.Portals[^1] with { Right = Corner(cell + leftCorner + along) };
            before = beyond;
        }
    }

    /// <summary>The place of a corner. Its height is the same from whichever side it is asked for, since a funnel compares corners.</summary>
    Vector3 Corner(GridCell corner)
    {
        var height = float.MinValue;
        foreach (var offset in (ReadOnlySpan<GridCell>)[new(0, 0), new(-1, 0), new(0, -1), new(-1, -1)])
            if (grid.IsWalkable(corner + offset)) height = MathF.Max(height, grid.HeightWorld(corner + offset));
        return FlatCorner(corner) with { Y = height };
    }

    /// <summary>Gives each area its number. When one falls apart, its largest piece keeps it.</summary>
    void NumberAreas()
    {
        var seen = new bool[nodes.Count];
        HashSet<int> taken = [0];
        var pieces = nodes.Where(node => node.Walkable && !seen[node.Number]).Select(node => Flood(node, seen)).ToList();
        foreach (var piece in pieces.OrderByDescending(piece => piece.Count))
        {
            var area = taken.Add(piece[0].Area) ? piece[0].Area : ++lastArea;
            foreach (var node in piece) node.Area = area;
        }
    }

    static List<WalkNode> Flood(WalkNode start, bool[] seen)
    {
        List<WalkNode> piece = [start];
        seen[start.Number] = true;
        for (var index = 0; index < piece.Count; index++)
            foreach (var portal in piece[index].Portals)
            {
                if (!seen[portal.To.Number]) piece.Add(portal.To);
                seen[portal.To.Number] = true;
            }
        return piece;
    }
}
