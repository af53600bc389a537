namespace Selvane;

/// <summary>The grounds on which a piece can be set.</summary>
public enum BuildObjectPlacementType
{
    Terrain,
    Floor,
    TerrainOrFloor,
    Wall,
    Ceiling,
}
