namespace Selvane;

/// <summary>Something in the world that can be harvested.</summary>
public sealed partial class ResourceNode : Component
{
    /// <summary>Pointer and walk may both ask in the same moment; in seconds.</summary>
    const float SameInteraction = 0.05f;

    public int id = -1;
    /// <summary>In metres.</summary>
    public float interactionDistance = 4;

    double lastInteraction = double.NegativeInfinity;

    public void HarvestResource()
    {
        if (Clock.Time - lastInteraction < SameInteraction) return;
        lastInteraction = Clock.Time;
        if (AutoChaseHandler.DistanceTo(Object) > interactionDistance)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("You are too far away from the object to use it"));
            return;
        }
        Crafting.Instance?.HarvestResource(id);
        SelvaneLogger.LogInfoMessage("Sending harvest resource");
    }
}
