namespace Selvane;

/// <summary>Something that the player walks to and uses, when it is clicked.</summary>
public sealed class ClickToMoveTargetableObject : Component
{
    /// <summary>In metres.</summary>
    public float distanceToStopAt = 3;
    /// <summary>The object with the resource node or the crafting station.</summary>
    public SceneObject? activateTarget;

    /// <summary>Whether a click leads the player to what it hits. Whoever runs by stick or keys meanwhile is led nowhere.</summary>
    public static bool ClicksLead => ClientAPI.GetInputController() switch
    {
        ClickToMoveInputController => true,
        SelvaneUniversalInput { ControllerSettings.allowClickMovement: true } input => !input.IsMoving || Qel.Feet.AreLedBy(Qel.Leader.AutoRun),
        _ => false,
    };

    /// <summary>
    /// Whether letting go will use this object, at once or after a walk. The press itself must then do nothing: it would use the object twice,
    /// or complain of the distance that the player is about to walk.
    /// </summary>
    public static bool WaitsForRelease(SceneObject thing) =>
        ClicksLead && (ClientAPI.GetInputController() is ClickToMoveInputController || thing.Get<ClickToMoveTargetableObject>() is not null);
}
