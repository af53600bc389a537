namespace Qel;

/// <summary>A step from a cell to one of its eight neighbours.</summary>
readonly record struct CellStep(GridCell From, GridCell To)
{
    public bool IsDiagonal => From.X != To.X && From.Z != To.Z;
    /// <summary>The two cells whose corners a diagonal step brushes.</summary>
    public GridCell BesideInX => new(To.X, From.Z);
    public GridCell BesideInZ => new(From.X, To.Z);
}

/// <summary>The steps of a straight walk: along one axis at a time, and diagonal only where it meets a corner exactly.</summary>
struct CellWalk(GridCell from, GridCell to)
{
    readonly int across = Math.Abs(to.X - from.X), along = Math.Abs(to.Z - from.Z);
    int error = Math.Abs(to.X - from.X) - Math.Abs(to.Z - from.Z);

    public CellStep Current { get; private set; } = new(from, from);

    public readonly CellWalk GetEnumerator() => this;

    public bool MoveNext()
    {
        var here = Current.To;
        if (here == to) return false;
        var atCorner = error == 0 && across != 0 && along != 0;
        var inX = 2 * error > -along;
        var inZ = atCorner || !inX;
        error += (inZ ? across : 0) - (inX ? along : 0);
        Current = new(here, here + new GridCell(inX ? Math.Sign(to.X - here.X) : 0, inZ ? Math.Sign(to.Z - here.Z) : 0));
        return true;
    }
}
