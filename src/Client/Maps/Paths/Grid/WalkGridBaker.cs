namespace Qel;

/// <summary>
/// Finds out where the player can walk among the colliders of the loaded scene. It spreads over the ground from places that are known
/// to be open, and so passes under arches and never lands on a roof.
/// </summary>
public sealed class WalkGridBaker
{
    const float CellSide = 1.2f, HeightStep = 0.25f, Lowest = -8;
    const float BodyHeight = 1.8f, BodyStep = 0.3f, Pace = 0.2f;
    /// <summary>The upward part of the normal of the steepest ground that is walked, a little flatter than what the body manages.</summary>
    const float Steepest = 0.74f;

    /// <summary>The ground in a cell's middle, and how much it rises from there to the next cell in X and in Z.</summary>
    readonly record struct Floor(float Height, float RiseX, float RiseZ)
    {
        public float RiseTowards(GridCell side) => RiseX * side.X + RiseZ * side.Z;
    }

    readonly OndaraWalkGrid grid;
    readonly Floor?[] floors;
    readonly bool[] closed;
    readonly Queue<GridCell> waiting = [];
    readonly List<Collider> touched = [];

    WalkGridBaker(Vector3 origin, float side)
    {
        grid = Blank(origin, side);
        floors = new Floor?[grid.gridN * grid.gridN];
        closed = new bool[grid.gridN * grid.gridN];
    }

    /// <summary>The grid of a map of this size, with no cell walkable yet.</summary>
    public static OndaraWalkGrid Blank(Vector3 origin, float side)
    {
        var cells = (int)MathF.Round(side / CellSide);
        return new()
        {
            gridN = cells,
            worldOrigin = origin,
            worldSize = side,
            heightStep = HeightStep,
            heightOffset = origin.Y + Lowest,
            walkBits = new byte[(cells * cells + 7) / 8],
            heightsQ = new byte[cells * cells],
        };
    }

    public static OndaraWalkGrid Bake(Vector3 origin, float side, IEnumerable<Vector3> openPlaces)
    {
        var baker = new WalkGridBaker(origin, side);
        Physics.Sync();
        foreach (var place in openPlaces) baker.Sow(place);
        baker.Spread();
        return baker.Write();
    }

    /// <summary>The cells round a place are tried too, since a well or an arch may stand on the very spot.</summary>
    void Sow(Vector3 place)
    {
        foreach (var way in GridCell.Around)
            if (grid.WorldToCell(place) + way is var cell && IsUntried(cell) && FloorNear(cell, place.Y) is { } floor) Enter(cell, floor);
    }

    void Spread()
    {
        while (waiting.TryDequeue(out var cell))
        {
            var here = floors[grid.IndexOf(cell)]!.Value;
            foreach (var side in GridCell.Sides)
            {
                var next = cell + side;
                if (IsUntried(next) && FloorNear(next, here.Height) is { } floor && LeadsTo(floor, side)) Enter(next, floor);
                // Both sides of a low ledge were reached, each by its own way. The grid would take it for a slope.
                else if (grid.Holds(next) && floors[grid.IndexOf(next)] is { } known && !LeadsTo(known, side)) closed[grid.IndexOf(cell)] = true;
            }

            bool LeadsTo(Floor floor, GridCell side) =>
                Meet(here, floor, side) || StepByStep(cell, here.Height, side, CellSide) is { } end && MathF.Abs(end - floor.Height) <= BodyStep;
        }
    }

    bool IsUntried(GridCell cell) => grid.Holds(cell) && floors[grid.IndexOf(cell)] is null && !closed[grid.IndexOf(cell)];

    void Enter(GridCell cell, Floor floor)
    {
        closed[grid.IndexOf(cell)] = !HasRoom(cell, floor);
        if (closed[grid.IndexOf(cell)]) return;
        floors[grid.IndexOf(cell)] = floor;
        waiting.Enqueue(cell);
    }

    Floor? FloorNear(GridCell cell, float height) =>
        Physics.Ray(grid.CellToWorld(cell) with { Y = height + BodyHeight }, Vector3.Down, out var hit, 2 * BodyHeight, triggers: false)
        && hit.Normal is { Y: >= Steepest } normal
            ? new(hit.Point.Y, -normal.X / normal.Y * CellSide, -normal.Z / normal.Y * CellSide)
            : null;

    /// <summary>Whether their slopes and one step account for the difference in height.</summary>
    static bool Meet(Floor from, Floor to, GridCell side)
    {
        var climb = to.Height - from.Height;
        var one = from.RiseTowards(side);
        var other = to.RiseTowards(side);
        return climb >= MathF.Min(one, other) - BodyStep && climb <= MathF.Max(one, other) + BodyStep;
    }

    /// <summary>The height reached by short paces from a cell's middle, or null at a ledge. Stairs show no slope, but pass this.</summary>
    float? StepByStep(GridCell cell, float height, GridCell side, float distance)
    {
        for (var gone = Pace; gone < distance + Pace / 2; gone += Pace)
        {
            var above = grid.CellToWorld(cell) with { Y = height + BodyHeight } + new Vector3(side.X, 0, side.Z) * gone;
            if (!Physics.Ray(above, Vector3.Down, out var hit, BodyHeight + BodyStep, triggers: false)) return null;
            if (hit.Point.Y > height + BodyStep || hit.Collider is GroundCollider && hit.Normal.Y < Steepest) return null;
            height = hit.Point.Y;
        }
        return height;
    }

    bool HasRoom(GridCell cell, Floor floor) =>
        IsEmptyAbove(cell, floor, (MathF.Abs(floor.RiseX) + MathF.Abs(floor.RiseZ)) / 2)
        || RiseOfStairs(cell, floor) is { } rise && IsEmptyAbove(cell, floor, rise);

    float? RiseOfStairs(GridCell cell, Floor floor)
    {
        var highest = floor.Height;
        foreach (var side in GridCell.Sides)
        {
            if (StepByStep(cell, floor.Height, side, CellSide / 2) is not { } edge) return null;
            highest = MathF.Max(highest, edge);
        }
        return highest - floor.Height;
    }

    /// <param name="rise">How far the cell's ground rises above its middle.</param>
    bool IsEmptyAbove(GridCell cell, Floor floor, float rise)
    {
        var shins = BodyStep + 0.1f + rise;
        var centre = grid.CellToWorld(cell) with { Y = floor.Height + (shins + BodyHeight) / 2 };
        touched.Clear();
        Physics.InBox(centre, new(CellSide, BodyHeight - shins, CellSide), Quaternion.Identity, touched, triggers: false);
        return touched.TrueForAll(static collider => collider is GroundCollider or Mover);
    }

    OndaraWalkGrid Write()
    {
        for (var index = 0; index < floors.Length; index++)
        {
            if (closed[index] || floors[index] is not { } floor) continue;
            grid.Set(grid.walkBits!, new(index % grid.gridN, index / grid.gridN));
            grid.heightsQ![index] = byte.CreateSaturating(MathF.Round((floor.Height - grid.heightOffset) / HeightStep));
        }
        return grid;
    }
}
