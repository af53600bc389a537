namespace Selvane;

/// <summary>Through what the player moves and sees. One at a time is the active one.</summary>
public abstract class SelvaneInputController : Component
{
    /// <summary>What it turns and what its camera follows.</summary>
    public SceneObject? Target { get; set; }
}
