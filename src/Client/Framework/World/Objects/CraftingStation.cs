namespace Selvane;

/// <summary>A place in the world at which things are made.</summary>
public sealed partial class CraftingStation : Component
{
    public string stationType = "";

    public void ActivateCraftingStation()
    {
        if (Crafting.Instance is { } crafting) (crafting.Station, crafting.StationType) = (this, stationType);
        SelvaneEventSystem.DispatchEvent("CRAFTING_START");
    }
}
