using static Qel.CoarseGraph;

namespace Qel;

/// <summary>Finds the way from cell to cell for one stretch of a route, inside a window that bounds the work.</summary>
sealed class FineSearch(OndaraWalkGrid grid, LearnedObstructions learned)
{
    const int FineWindowCap = 160, DiagonalCost = 14;
    /// <summary>So many rings round the start ignore what was learned, or a player who stands in it could never leave.</summary>
    const int LeaveRings = 2;

    readonly Frontier frontier = new();
    readonly List<int> traced = [];
    int _wx0, _wz0, _ww, _wh;

    /// <summary>Continues a path from its last cell to the goal. It stays as it is when there is no way.</summary>
    public bool FineSolve(List<GridCell> path, GridCell goal, int margin, bool eroded)
    {
        var start = path[^1];
        (_wx0, _ww) = Between(start.X, goal.X, margin);
        (_wz0, _wh) = Between(start.Z, goal.Z, margin);
        if (_ww > FineWindowCap || _wh > FineWindowCap)
        {
            (_wx0, _ww) = Capped(start.X, goal.X, _ww);
            (_wz0, _wh) = Capped(start.Z, goal.Z, _wh);
        }
        if (!InWindow(start) || !InWindow(goal) || !Search(start, goal, eroded)) return false;
        frontier.Trace(NumberOf(goal), traced);
        for (var index = 1; index < traced.Count; index++) path.Add(CellOf(traced[index]));
        return true;
    }

    bool Search(GridCell start, GridCell goal, bool eroded)
    {
        frontier.Begin(FineWindowCap * FineWindowCap, NumberOf(start));
        while (frontier.TryTakeBest(out var number))
        {
            var here = CellOf(number);
            if (here == goal) return true;
            foreach (var way in GridCell.Around)
            {
                var step = new CellStep(here, here + way);
                if (!CanTake(step, eroded) || learned.Blocks(step.To) && step.To.RingsTo(start) > LeaveRings) continue;
                frontier.Offer(number, NumberOf(step.To), step.IsDiagonal ? DiagonalCost : CardinalCost, Octile(step.To, goal));
            }
        }
        return false;
    }

    bool CanTake(CellStep step, bool eroded) =>
        InWindow(step.To) && grid.IsWalkable(step.To, eroded) && !grid.StepTooTall(step.From, step.To)
        && (!step.IsDiagonal || grid.IsWalkable(step.BesideInX, eroded) && grid.IsWalkable(step.BesideInZ, eroded));

    static int Octile(GridCell a, GridCell b)
    {
        var (x, z) = (Math.Abs(a.X - b.X), Math.Abs(a.Z - b.Z));
        return DiagonalCost * Math.Min(x, z) + CardinalCost * Math.Abs(x - z);
    }

    (int First, int Count) Between(int a, int b, int margin)
    {
        var first = Math.Max(0, Math.Min(a, b) - margin);
        return (first, Math.Min(grid.gridN - 1, Math.Max(a, b) + margin) - first + 1);
    }

    (int First, int Count) Capped(int a, int b, int wanted)
    {
        var count = Math.Min(wanted, FineWindowCap);
        return (Math.Clamp((a + b) / 2 - count / 2, 0, grid.gridN - count), count);
    }

    bool InWindow(GridCell cell) => (uint)(cell.X - _wx0) < _ww && (uint)(cell.Z - _wz0) < _wh;

    int NumberOf(GridCell cell) => cell.X - _wx0 + _ww * (cell.Z - _wz0);

    GridCell CellOf(int number) => new(_wx0 + number % _ww, _wz0 + number / _ww);
}
