namespace Qel;

/// <summary>Where the player can walk in one world: a square grid over the ground, with a bit and perhaps a height for each cell.</summary>
public sealed class OndaraWalkGrid
{
    /// <summary>Cells along each side.</summary>
    public int gridN = 1024;
    /// <summary>The lower corner. Its Y is the ground's height wherever no other is known.</summary>
    public Vector3 worldOrigin = new(-337, 10.83f, -356.9f);
    public float worldSize = 1228.8f;
    /// <summary>Row by row, the lowest bit of each byte first.</summary>
    public byte[]? walkBits;
    /// <summary>In steps of <see cref="heightStep"/> above <see cref="heightOffset"/>.</summary>
    public byte[]? heightsQ;
    public float heightStep = 0.5f;
    public float heightOffset = -10;
    /// <summary>The most that a walk climbs or drops from one cell to the next.</summary>
    public float maxStepHeight = 1.5f;

    byte[]? _erodedBits;
    int _maxStepQ = -1;

    public float CellSize => worldSize / Math.Max(1, gridN);
    public bool HasHeights => heightsQ?.Length == gridN * gridN;
    /// <summary>There is a bit for every cell.</summary>
    public bool IsWhole => gridN > 0 && walkBits?.Length * 8L >= (long)gridN * gridN;

    public bool Holds(GridCell cell) => (uint)cell.X < (uint)gridN && (uint)cell.Z < (uint)gridN;

    public GridCell WorldToCell(Vector3 point) =>
        new((int)MathF.Floor((point.X - worldOrigin.X) / CellSize), (int)MathF.Floor((point.Z - worldOrigin.Z) / CellSize));

    /// <summary>The cell's centre, on the ground.</summary>
    public Vector3 CellToWorld(GridCell cell) =>
        new(worldOrigin.X + (cell.X + 0.5f) * CellSize, HeightWorld(cell), worldOrigin.Z + (cell.Z + 0.5f) * CellSize);

    public float HeightWorld(GridCell cell) => HasHeights && Holds(cell) ? heightOffset + heightStep * heightsQ![IndexOf(cell)] : worldOrigin.Y;

    public bool IsWalkable(GridCell cell) => IsSet(walkBits, cell);

    /// <summary>Walkable, and so are all eight neighbours. <see cref="EnsureEroded"/> must have run.</summary>
    public bool IsWalkableEroded(GridCell cell) => IsSet(_erodedBits, cell);

    public bool IsWalkable(GridCell cell, bool eroded) => IsSet(eroded ? _erodedBits : walkBits, cell);

    public void EnsureEroded()
    {
        if (_erodedBits is not null || walkBits is null) return;
        _erodedBits = new byte[walkBits.Length];
        for (var z = 0; z < gridN; z++)
            for (var x = 0; x < gridN; x++)
                if (IsWalkable(new(x, z)) && IsOpenTowards(new(x, z), GridCell.Around, walkBits)) Set(_erodedBits, new(x, z));
    }

    /// <summary>Both cells must lie inside the grid.</summary>
    public bool StepTooTall(GridCell a, GridCell b)
    {
        if (!HasHeights) return false;
        if (_maxStepQ < 0) _maxStepQ = (int)MathF.Round(maxStepHeight / MathF.Max(heightStep, 0.01f));
        return Math.Abs(heightsQ![IndexOf(a)] - heightsQ[IndexOf(b)]) > _maxStepQ;
    }

    /// <summary>Searches ring by ring, in each the southern and northern rows before the two sides.</summary>
    public bool TryNearestWalkable(GridCell cell, int maxRadius, out GridCell found, bool eroded)
    {
        var nearest = Try(0, 0);
        for (var ring = 1; ring <= maxRadius && nearest is null; ring++)
        {
            for (var x = -ring; x <= ring; x++) nearest ??= Try(x, -ring) ?? Try(x, ring);
            for (var z = 1 - ring; z < ring; z++) nearest ??= Try(-ring, z) ?? Try(ring, z);
        }
        found = nearest ?? cell;
        return nearest is not null;

        GridCell? Try(int x, int z) => cell + new GridCell(x, z) is var tried && IsWalkable(tried, eroded) ? tried : null;
    }

    /// <summary>Whether a straight walk stays on walkable cells, cuts no corner and takes no step that is too tall.</summary>
    public bool LineOfSight(GridCell a, GridCell b, bool eroded = false) => Sees(a, b, eroded ? _erodedBits : walkBits, []);

    /// <summary>Reads a cell's bit from anything that is laid out as <see cref="walkBits"/>.</summary>
    internal bool IsSet(byte[]? bits, GridCell cell)
    {
        var index = IndexOf(cell);
        return Holds(cell) && index >> 3 < bits?.Length && (bits![index >> 3] & 1 << (index & 7)) != 0;
    }

    internal void Set(byte[] bits, GridCell cell) => bits[IndexOf(cell) >> 3] |= (byte)(1 << (IndexOf(cell) & 7));

    internal int IndexOf(GridCell cell) => cell.X + cell.Z * gridN;

    bool Sees(GridCell a, GridCell b, byte[]? bits, ReadOnlySpan<GridCell> shoulders)
    {
        if (!IsSet(bits, a) || !IsOpenTowards(a, shoulders, bits)) return false;
        foreach (var step in new CellWalk(a, b))
        {
            if (step.IsDiagonal && !(IsSet(bits, step.BesideInX) && IsSet(bits, step.BesideInZ))) return false;
            if (!IsSet(bits, step.To) || !IsOpenTowards(step.To, shoulders, bits) || StepTooTall(step.From, step.To)) return false;
        }
        return true;
    }

    bool IsOpenTowards(GridCell cell, ReadOnlySpan<GridCell> ways, byte[]? bits)
    {
        foreach (var way in ways)
            if (!IsSet(bits, cell + way)) return false;
        return true;
    }
}
