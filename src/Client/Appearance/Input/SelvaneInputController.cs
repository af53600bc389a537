namespace Selvane;

/// <summary>Through what the player moves and sees. One at a time is the active one.</summary>
public abstract class SelvaneInputController : Component
{
    /// <summary>What it turns and what its camera follows.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>Set by the player's body while it is locked in place.</summary>
    public bool BlockMovement { get; set; }

    /// <summary>How the player walks in this scene.</summary>
    public ControllerSettings? ControllerSettings { get; protected set; }

    /// <summary>Whether a player who stands in a fight turns to the target unasked, as one does who steers by clicks alone.</summary>
    public virtual bool FacesTargetInCombat => false;

    /// <summary>Where the player wants to go in this frame, in the world; the length is a share of the full speed.</summary>
    public abstract Vector3 GetPlayerMovement();

    /// <summary>Places the camera, after everything has moved.</summary>
    public abstract void RunCameraUpdate();
}
