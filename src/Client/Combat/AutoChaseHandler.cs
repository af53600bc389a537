namespace Selvane;

/// <summary>Sits on the camera, and knows whether the player is being led to a target that is out of reach.</summary>
public sealed partial class AutoChaseHandler : Component
{
    public bool isChasing { get; private set; }
}
