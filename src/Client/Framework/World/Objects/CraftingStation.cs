namespace Selvane;

/// <summary>A place in the world at which things are made.</summary>
public sealed partial class CraftingStation : Component
{
    public string stationType = "";

    public void ActivateCraftingStation()
    {
        Crafting.Instance?.Station = this;
        SelvaneEventSystem.DispatchEvent("CRAFTING_START");
    }
}
