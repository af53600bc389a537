/*
 * Holds the values for placing, selecting and removing buildings as plain data. The three layer
 * fields are bit masks that start at 0, which holds no layer, so each has to be set before it can
 * match anything.
 */
using System.Text.Json.Serialization;

namespace Selvane;

/// <summary>How players build on their land; lengths in metres, times in seconds.</summary>
public sealed class WorldBuilderSettings
{
    public float deselectDistance = 6;
    public bool showInConstructMaterialsFromBackpack;
    public bool itemsForUpgradeMustBeInserted = true;
    /// <summary>
    /// The 5 belongs to the second field alone; the first starts at 0.
    /// </summary>
    public float claimObjectDestroyDelay, claimObjectDestroyDependentDelay = 5;
    public Template? objectTimerPrefab, objectHealthPrefab;

    public bool snap = true;
    public float snapGap = 0.5f;
    /// <summary>In degrees.</summary>
    public float rotationAmount = 90;
    public int mouseWheelBuildMode;
    public float verticalMovementAmount = 0.5f, baseOverTerrainThreshold = 1;
    [JsonConverter(typeof(LayerNames))]
    public int collisionPlacementLayer;
    [JsonConverter(typeof(LayerNames))]
    public int objectSelectLayers;
    public Template? placementCoordEffect;

    public int BuildingSupport;
    [JsonConverter(typeof(LayerNames))]
    public int FreeLayers;
    public Material? DefaultPreviewMaterial;
    public List<Template> Pieces = [];
}
