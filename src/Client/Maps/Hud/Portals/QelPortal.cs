using Selvane;

namespace Qel;

/// <summary>A place from which routes lead elsewhere. The server checks level and purse, and takes the fee.</summary>
public sealed class QelPortal : Component
{
    public sealed class Route
    {
        /// <summary>The number by which the server knows it.</summary>
        public int objectId;
        public string destName = "";
        /// <summary>The scene, as <see cref="MapOf"/> names it.</summary>
        public string destMap = "";
        public int destInstance;
        public int fee, minLevel;
        /// <summary>Zero when it is not known.</summary>
        public Vector3 landing;
        /// <summary>Above 0 within a dungeon, whose own service then carries the player.</summary>
        public int dungeonPortalId;
        public int dungeonRouteIdx;

        public bool IsLockedAt(int level) => minLevel > 0 && level < minLevel;
        public bool LeadsTo(string scene) => destMap.Equals(MapOf(scene), StringComparison.OrdinalIgnoreCase);
    }

    const string ScenePrefix = "QEL_";

    // What the operator's server does otherwise than the scenes say, by the ids of routes.
    static readonly Dictionary<int, int> RouteLevelFix = new() { [104002] = 50 };
    static readonly HashSet<int> RouteOff = [108401];

    static readonly List<QelPortal> all = [];

    public int areaId;
    public string portalName = "";
    /// <summary>From how far it can be used, in metres.</summary>
    public float radius = 14;
    public List<Route> routes = [];

    public static IReadOnlyList<QelPortal> All => all;

    /// <summary>"Vedid" for the scene "Qel_Vedid".</summary>
    public static string MapOf(string scene) =>
        scene.StartsWith(ScenePrefix, StringComparison.OrdinalIgnoreCase) ? scene[ScenePrefix.Length..] : scene;

    public float DistanceTo(Vector3 point) => Vector3.Distance(Object.Position, point);

    public void Go(Route route)
    {
        if (!QelSafeClient.HasPlayer) return;
        GateAttempt.Note(needs: null);
        if (route.dungeonPortalId > 0) QelDungeonClient.UsePortal(route.dungeonPortalId, route.dungeonRouteIdx);
        else NetworkAPI.SendRequest("sv.INTERACT_WITH_OBJECT", new() { ["profileID"] = route.objectId, ["state"] = "active" });
    }

    protected override void OnCreated()
    {
        if (routes.RemoveAll(static route => RouteOff.Contains(route.objectId)) > 0 && routes.Count == 0)
        {
            Object.Active = false;
            return;
        }
        foreach (var route in routes) route.minLevel = RouteLevelFix.GetValueOrDefault(route.objectId, route.minLevel);
        InteractiveObject.Offer(Object, InteractiveObject.InstancePortal, routes.FirstOrDefault()?.objectId, radius, "Portal: " + portalName);
    }

    protected override void OnEnabled() => all.Add(this);
    protected override void OnDisabled() => all.Remove(this);

    [OnLoad(StartStep.GameParts)]
    static void Reset() => all.Clear();
}
