namespace Selvane;

/// <summary>Making things from others, and harvesting them.</summary>
[Service]
public sealed partial class Crafting : ListeningComponent
{
    /// <summary>Cells on each side of the grid in which things are put together.</summary>
    public int gridSize = 3;
    /// <summary>How far the player can be from what is skinned, in metres.</summary>
    public float SkinningDistance = 6;

    public static Crafting? Instance { get; private set; }

    /// <summary>Where the player works, and what was harvested last.</summary>
    public CraftingStation? Station { get; set; }
    public int CurrentResourceNode { get; private set; } = -1;

    protected override void OnStarted() => Instance ??= this;

    public void HarvestResource(int resourceID)
    {
        NetworkAPI.SendRequest("crafting.HARVEST_RESOURCE", new() { ["resourceID"] = resourceID });
        CurrentResourceNode = resourceID;
    }
}
