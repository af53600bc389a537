/*
 * Shows or hides map zones by their distance from the main camera. OnStarted collects the zones
 * and logs them; after that OnFrame measures at intervals and hands Show a test that decides for
 * each zone. Zones added later are unknown until RefreshZones is called. Disabling the component
 * shows them all again, so none stays hidden without anyone to bring it back.
 */
namespace Qel;

/// <summary>Hides the zones below it that are far from the camera. No played map has it: those sort their things into cells.</summary>
public sealed class MapCullingManager : Component
{
    const string Tag = "[MapCulling]";

    /// <summary>In metres beyond a zone's edge, along the ground.</summary>
    public float cullDistance = 50;
    /// <summary>In seconds.</summary>
    public float updateInterval = 0.25f;

    List<MapCullingZone> zones = [];
    double nextUpdate;

    public int VisibleZoneCount { get; private set; }
    public int TotalZoneCount => zones.Count;

    public void SetCullDistance(float distance) => cullDistance = distance;
    public void RefreshZones() => zones = Object.GetAllInChildren<MapCullingZone>(inactive: true);
    public void ShowAllZones() => Show(static _ => true);

    protected override void OnStarted()
    {
        RefreshZones();
        var eye = Camera.Main?.Object;
        Log.Info($"{Tag} {zones.Count} zones, {zones.Sum(static zone => zone.RendererCount)} renderers, "
            + $"cullDistance={cullDistance}, target={eye?.Name ?? "NULL (will retry)"}");
        // Without a camera yet, the distances logged below are measured from the world's origin.
        var from = eye?.Position ?? Vector3.Zero;
        Log.Info($"{Tag} Camera at: ({from.X:F0}, {from.Y:F0}, {from.Z:F0})");
        foreach (var (i, zone) in zones.Index())
            Log.Info($"{Tag} Zone[{i}] '{zone.Name}' bounds=({zone.boundsMin.X:F0},{zone.boundsMin.Z:F0})-({zone.boundsMax.X:F0},{zone.boundsMax.Z:F0}) "
                + $"edgeDist={MathF.Sqrt(zone.DistanceSqrToPoint(from)):F0} renderers={zone.RendererCount}");
    }

    protected override void OnFrame()
    {
        // The next time is set only once a camera is there, so until then each frame tries again.
        if (zones.Count == 0 || Clock.Time < nextUpdate || Camera.Main is not { } camera) return;
        nextUpdate = Clock.Time + updateInterval;
        var eye = camera.Object.Position;
        // Both sides are squared, which spares a root: at 50 m the limit is 2500, and a zone 40 m
        // off, at 1600, shows.
        Show(zone => zone.DistanceSqrToPoint(eye) <= cullDistance * cullDistance);
    }

    protected override void OnDisabled() => ShowAllZones();

    void Show(Func<MapCullingZone, bool> isNear)
    {
        // Destroyed zones leave the list first, so that SetVisible is not called on them.
        zones.RemoveAll(static zone => zone.Destroyed);
        foreach (var zone in zones) zone.SetVisible(isNear(zone));
        VisibleZoneCount = zones.Count(static zone => zone.IsVisible);
    }
}
