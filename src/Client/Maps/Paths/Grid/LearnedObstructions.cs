namespace Qel;

/// <summary>The cells that the grid calls walkable, but where the player's body got stuck. They are never forgotten.</summary>
sealed class LearnedObstructions(OndaraWalkGrid grid)
{
    byte[]? _learnedBlocked;

    public bool Blocks(GridCell cell) => _learnedBlocked is not null && grid.IsSet(_learnedBlocked, cell);

    /// <summary>Answers how many cells of the grid the disc covers.</summary>
    public int Learn(Vector3 point, float radius)
    {
        _learnedBlocked ??= new byte[grid.walkBits!.Length];
        var centre = grid.WorldToCell(point);
        var reach = Math.Max(1, (int)MathF.Ceiling(radius / grid.CellSize));
        var marked = 0;
        for (var z = -reach; z <= reach; z++)
            for (var x = -reach; x <= reach; x++)
            {
                var cell = centre + new GridCell(x, z);
                if (x * x + z * z > reach * reach || !grid.Holds(cell)) continue;
                grid.Set(_learnedBlocked, cell);
                marked++;
            }
        return marked;
    }

    public bool LieBetween(GridCell a, GridCell b)
    {
        if (_learnedBlocked is null) return false;
        foreach (var step in new CellWalk(a, b))
            if (Blocks(step.To) || step.IsDiagonal && (Blocks(step.BesideInX) || Blocks(step.BesideInZ))) return true;
        return Blocks(a);
    }
}
