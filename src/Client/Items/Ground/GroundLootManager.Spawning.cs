namespace Selvane;

// Drops appear as the player comes near, a few at a time, and go when the player is far.
public sealed partial class GroundLootManager
{
    /// <summary>In metres: drops are seen at least this far, whatever the settings say.</summary>
    public const float QelDrawRadius = 40;
    public const int QelSpawnsPerTick = 4;
    /// <summary>In seconds: how long a drop waits for its definition.</summary>
    public const float QelNullTemplateGrace = 3;
    public const string QelFallbackPrefab = "Content/GroundItemDisplay/Ondara/Drop_Collect_01";

    /// <summary>In metres, so that drops do not come and go while the player walks along the edge.</summary>
    const float LingersFor = 5;
    /// <summary>In metres above a cell.</summary>
    const float GroundIsSoughtFrom = 2;

    readonly LandingGrid itemsLocation = new();
    readonly Dictionary<long, double> _nullSince = [];

    public void RangeTick()
    {
        if (items.Count == 0 || SelvaneClient.Instance is null || SelvanePrefabManager.Instance is not { } definitions) return;
        var centre = ClientAPI.GetPlayerObject()?.SceneObject.Live()?.Position ?? Vector3.Zero;
        var spawnRadius = MathF.Max(settings.distanceMaxSpawn, QelDrawRadius);
        var despawnRadius = MathF.Max(settings.distanceToDespawn, QelDrawRadius + LingersFor);
        var spawned = 0;
        foreach (var item in items.Values)
        {
            var distance = Vector3.Distance(item.loc, centre);
            // A display may also have gone with its scene.
            if (distance > despawnRadius || itemsSpawned.GetValueOrDefault(item.id) is { Destroyed: true }) Withdraw(item.id)?.Object.Destroy();
            if (!(distance < spawnRadius) || itemsSpawned.ContainsKey(item.id) || spawned >= QelSpawnsPerTick) continue;
            var definition = definitions.GetItemTemplateByID(item.templateId);
            if (definition is null && WaitsForDefinition(item)) continue;
            Spawn(item, definition?.groundPrefab is { Length: > 0 } path ? path : QelFallbackPrefab);
            spawned++;
        }
    }

    bool WaitsForDefinition(GroundItem item)
    {
        _nullSince.TryAdd(item.id, Clock.UnscaledTime);
        return Clock.UnscaledTime - _nullSince[item.id] < QelNullTemplateGrace;
    }

    /// <summary>Frees a drop's cell and forgets its display, which is given back if it still exists.</summary>
    GroundItemDisplay? Withdraw(long id)
    {
        itemsLocation.Release(id);
        return itemsSpawned.Remove(id, out var display) ? display.Live() : null;
    }

    void Spawn(GroundItem item, string path)
    {
        var inCells = item.loc / settings.gridSize;
        var cell = itemsLocation.Take(item.id, new((int)inCells.X, (int)inCells.Y, (int)inCells.Z));
        var landing = GroundAt(cell) + Vector3.Up * settings.spawnOverTheTerrain;
        var display = LoadTemplate(path).Make(landing, Quaternion.Identity).GetOrAdd<GroundItemDisplay>();
        itemsSpawned[item.id] = display;
        AddLabel(display);
        display.Setup(item.id, item.templateId, item.stack, "", item.loc, landing, cell.X, cell.Level, cell.Z);
    }

    Vector3 GroundAt(LandingCell cell)
    {
        var place = new Vector3(cell.X, cell.Level, cell.Z) * settings.gridSize;
        var above = place + Vector3.Up * GroundIsSoughtFrom;
        return Physics.Ray(above, Vector3.Down, out var hit, settings.groundMaxRayDistance, settings.groundLayer, triggers: false)
            ? hit.Point
            : place;
    }

    /// <summary>The path is only looked up, so it cannot lead out of the game's resources. What is not found can still be picked up.</summary>
    static Template LoadTemplate(string path)
    {
        if (Resources.Load<Template>(path) is { } template) return template;
        SelvaneLogger.LogError(Resources.KindAt(path) is { } kind
            ? $"Failed to load prefab: {path} object not Game Object Type  {kind.Name}. Different files in resources can't have same name"
            : $"item prefab is null model: {path}");
        return Resources.Load<Template>(QelFallbackPrefab)!;
    }
}
