/*
 * Fills each living spawn point at the start and at every call of SpawnAll, from one of two
 * sources. Content that the bundles know is fetched through the base class and arrives later;
 * otherwise the direct template is copied at once. The base class keeps the fetched copies and
 * this one the direct ones, so Clear has to empty both.
 */
namespace Qel;

/// <summary>Puts a fire, or any other ornament, on each of its points.</summary>
public sealed class DownloadableFireSpawner : LoginSpawner
{
    public ContentReference firePrefab;

    /// <summary>Stands in where the downloadable content has no such fire.</summary>
    public Template? directPrefab;

    public List<SceneObject> spawnPoints = [];

    /// <summary>Each spawn point itself, when not set.</summary>
    public SceneObject? parent;

    readonly List<SceneObject> directInstances = [];

    public static bool HasLocation(string? key) => !string.IsNullOrEmpty(key) && Bundles.Has<Template>(key);

    public void SpawnAll()
    {
        Clear();
        if (spawnPoints.Count == 0) return;
        // Checked only as the loops below run, so a destroyed point in the list is passed over.
        var points = spawnPoints.Where(point => point.Exists());
        if (HasLocation(firePrefab.Key))
        {
            foreach (var point in points) Fetch(firePrefab, point, parent, $"[DownloadableFireSpawner] Failed to spawn fire at {point.Name}.");
        }
        else if (directPrefab is null)
        {
            Log.Warning("[DownloadableFireSpawner] The fire has no place in the downloadable content, and no direct template is set.", this);
        }
        else
        {
            foreach (var point in points)
            {
                directInstances.Add(directPrefab.Make(parent ?? point));
                Place(directInstances[^1], point);
            }
        }
    }

    public override void Clear()
    {
        base.Clear();
        // A fire hangs below its point or parent and may have gone with it.
        foreach (var fire in directInstances) fire.Live()?.Destroy();
        directInstances.Clear();
    }

    protected override void OnStarted() => SpawnAll();
}
