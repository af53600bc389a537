namespace Selvane;

/// <summary>Something that the player walks to and uses, when it is clicked.</summary>
public sealed class ClickToMoveTargetableObject : Component
{
    /// <summary>In metres.</summary>
    public float distanceToStopAt = 3;
    /// <summary>What carries the resource node or the crafting station.</summary>
    public SceneObject? activateTarget;
}
