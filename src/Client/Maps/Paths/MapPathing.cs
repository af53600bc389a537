namespace Qel;

/// <summary>The ways of a map: its walk grid and mesh, the follower of journeys and the router of chases.</summary>
public sealed class MapPathing : Component
{
    static readonly Dictionary<string, OndaraWalkGrid> baked = [];

    public MapDescription? map;
    public Task<WalkMesh?>? begun;

    /// <summary>Cuts the mesh beside the frame, before the scene stands. It gives null where the grid has yet to be baked.</summary>
    public static Task<WalkMesh?> Begin(MapDescription map)
    {
        var known = baked.GetValueOrDefault(map.Scene);
        return Task.Run(() =>
        {
            if ((known ?? WalkGridShelf.Read(map)) is not { } grid) return null;
            grid.EnsureEroded();
            return new WalkMesh(grid);
        });
    }

    /// <summary>Begins only here, since all colliders of the scene have to stand.</summary>
    protected override void OnStarted()
    {
        if (map is null) return;
        var mesh = begun?.GetAwaiter().GetResult() ?? new(WalkGridShelf.Fetch(map));
        var grid = baked[map.Scene] = mesh.Grid;
        var onGrid = Add<OndaraPathfinder>(solver => solver.grid = grid);
        var onMesh = Add<OndaraNavmeshPathfinder>(solver => solver.Navmesh = mesh);
        var mover = Add<OndaraSelvaneMover>();
        Add<OndaraPathFollower>(follower =>
        {
            follower.pathfinder = onGrid;
            follower.solverOverride = map.WalksOnGrid ? null : onMesh;
            follower.moverBehaviour = mover;
        });
        Add<OndaraChaseRouter>(router => router.solverBehaviour = onMesh);
        Add<QelJourneyPlanner>(planner => planner.mesh = onMesh.Navmesh);
        Add<OndaraMapSelvaneBridge>();
        // The first route of a run takes ten times as long as later ones. Behind the loading screen nobody minds.
        onMesh.FindPathImmediate(map.Places.Values.First(), map.Places.Values.ElementAt(map.Places.Count / 2), []);
    }
}
