namespace Selvane;

/// <summary>Tells which spawn an object in the world stands for.</summary>
public sealed class SpawnMarker : Component
{
    public int MarkerID { get; set; } = -1;
}
