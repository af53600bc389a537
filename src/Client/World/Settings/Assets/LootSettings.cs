using System.Text.Json.Serialization;

namespace Selvane;

/// <summary>How items lie on the ground; lengths in metres, times in seconds.</summary>
public sealed class GroundLootManagerSettings
{
    public Template? itemUiPrefab;
    public Layout? uiElementItemPrefab;
    public float distanceToDespawn = 10, distanceMaxSpawn = 10;
    public float secondsToCheckSpawn = 0.5f;
    public float gridSize = 0.5f, spawnOverTheTerrain = 0.2f;
    /// <summary>Layers 0, 20, 26 and 30.</summary>
    [JsonConverter(typeof(LayerNames))]
    public int groundLayer = 1141899265;
    public float groundMaxRayDistance = 5;
    public float secondsToCheckLabels = 0.2f;
    public bool useCoroutineToCheckLabels = true;
}

public sealed class LootParticleSettings
{
    /// <summary>Shown on whatever can be looted.</summary>
    public Template? lootParticle;
}
