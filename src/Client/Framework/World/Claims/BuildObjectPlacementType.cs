namespace Selvane;

/// <summary>What a piece can be set on.</summary>
public enum BuildObjectPlacementType
{
    Terrain,
    Floor,
    TerrainOrFloor,
    Wall,
    Ceiling,
}
