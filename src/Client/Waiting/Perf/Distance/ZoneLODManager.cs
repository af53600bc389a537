/*
 * Measures at intervals how far the eye is from each cached zone, and conceals or reveals the
 * zone's three categories by their own limits. OnStarted reads the zones through CacheZones; after
 * that OnFrame works on the cached array, whole or in slices. A child added directly to a zone
 * later is left out until CacheZones or Refresh runs again. Disabling the component shows
 * everything.
 */
namespace Qel;

/// <summary>
/// Hides what the zones of a map hold, kind by kind: undergrowth first, then trees, houses last, and with these two their colliders.
/// A zone is an object "Zone_…" not far below it. No played map has it: travellers would walk through walls.
/// </summary>
public sealed class ZoneLODManager : Component
{
    const int SearchDepth = 3;

    sealed record ZoneData(Bounds Bounds, Category Buildings, Category Trees, Category Vegetation);

    sealed class Category(IEnumerable<SceneObject> things, bool withColliders)
    {
        readonly Concealment[] parts = [.. things.Select(thing => new Concealment(thing, withColliders))];

        public bool IsVisible { get; private set; } = true;

        public void Show(bool visible)
        {
            IsVisible = visible;
            foreach (var part in parts) part.Hide(!visible);
        }
    }

    /// <summary>In metres beyond a zone's edge, along the ground.</summary>
    public float vegetationDistance = 60, treeDistance = 120, buildingDistance = 200;
    /// <summary>In seconds.</summary>
    public float updateInterval = 0.2f;
    /// <summary>How many are looked at in one update; 0 for all.</summary>
    public int zonesPerFrame;
    /// <summary>The main camera, when not set.</summary>
    public SceneObject? cullTarget;
    public bool logOnStart;

    ZoneData[] zones = [];
    double nextUpdate;
    /// <summary>
    /// Index of the zone at which the next slice begins, kept between updates.
    /// </summary>
    int next;

    public int TotalZones => zones.Length;
    public int VisibleBuildingZones => zones.Count(static zone => zone.Buildings.IsVisible);
    public int VisibleTreeZones => zones.Count(static zone => zone.Trees.IsVisible);
    public int VisibleVegetationZones => zones.Count(static zone => zone.Vegetation.IsVisible);

    public void SetDistances(float veg, float tree, float building)
    {
        vegetationDistance = veg;
        treeDistance = tree;
        buildingDistance = building;
    }

    public void CacheZones()
    {
        // Goes through the old parts while they are still held, so that the new categories start
        // from shown things, as their IsVisible says.
        ShowAll();
        zones = [.. Find(Object, SearchDepth).Select(Read)];
    }

    public void Refresh() => CacheZones();

    public void ShowAll()
    {
        // A squared distance of 0 is within each limit, because the limits are squared too.
        foreach (var zone in zones) Show(zone, 0);
    }

    protected override void OnStarted()
    {
        CacheZones();
        if (logOnStart)
            Log.Info($"[ZoneLOD] {zones.Length} zones | Veg<{vegetationDistance}  Tree<{treeDistance}  Bldg<{buildingDistance}  interval={updateInterval}s");
    }

    protected override void OnFrame()
    {
        if (zones.Length == 0 || Clock.Time < nextUpdate || (cullTarget.Live() ?? Camera.Main?.Object) is not { } eye) return;
        nextUpdate = Clock.Time + updateInterval;
        // With 10 zones and zonesPerFrame 4, the updates take zones 0 to 3, 4 to 7, then 8 and 9,
        // and begin again at 0.
        var (first, count) = zonesPerFrame <= 0 || zonesPerFrame >= zones.Length ? (0, zones.Length) : (next, zonesPerFrame);
        // The eye is lifted to the height of the zone's middle, so only the way along the ground
        // counts.
        for (next = first; next < Math.Min(first + count, zones.Length); next++)
            Show(zones[next], zones[next].Bounds.SquaredDistance(eye.Position with { Y = zones[next].Bounds.Centre.Y }));
        if (next >= zones.Length) next = 0;
    }

    protected override void OnDisabled() => ShowAll();

    void Show(ZoneData zone, float squaredDistance)
    {
        zone.Vegetation.Show(squaredDistance <= vegetationDistance * vegetationDistance);
        zone.Trees.Show(squaredDistance <= treeDistance * treeDistance);
        zone.Buildings.Show(squaredDistance <= buildingDistance * buildingDistance);
    }

    /// <summary>
    /// Does not search inside a zone it has found, so a zone nested in another is not listed.
    /// </summary>
    static IEnumerable<SceneObject> Find(SceneObject below, int depth) => depth == 0 ? []
        : below.Children.SelectMany(child => child.Name.StartsWith("Zone_", StringComparison.Ordinal) ? [child] : Find(child, depth - 1));

    static ZoneData Read(SceneObject zone)
    {
        // A child goes to the first kind whose name it contains; one that matches none gets the
        // key null and is left alone.
        var kinds = zone.Children.ToLookup(static child => Array.Find(kindNames, kind => child.Name.Contains(kind, StringComparison.Ordinal)));
        // Aggregate would throw on an empty sequence, so a zone without renderers counts as a
        // point at its position.
        var bounds = zone.GetAllInChildren<Renderer>(inactive: true).Select(static renderer => renderer.Bounds)
            .DefaultIfEmpty(new(zone.Position, Vector3.Zero)).Aggregate(static (all, one) => all.Including(one));
        return new(bounds, new(kinds[kindNames[0]], true), new(kinds[kindNames[1]], true), new(kinds[kindNames[2]], false));
    }

    /// <summary>
    /// Read picks these by index, so their order must stay in step with it.
    /// </summary>
    static readonly string[] kindNames = ["Buildings_Z", "Trees_Z", "Vegetation_Z"];
}
