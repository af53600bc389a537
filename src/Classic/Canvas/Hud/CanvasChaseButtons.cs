using Qel;

namespace Selvane;

/// <summary>Sends the player to the target, and ends that walk.</summary>
public sealed class CanvasChaseButtons : CanvasPart
{
    public SceneObject startautochase = null!, stopautochase = null!;

    static MovementKiller? Walk => QelSafeClient.Player?.SceneObject?.Get<MovementKiller>();

    // Each of the two buttons takes the place of the other, where the second click of a double one would take back the first.
    public void Start()
    {
        Router.CountOnce();
        Walk?.MovePlayerToTarget();
    }

    public void Stop()
    {
        Router.CountOnce();
        Walk?.StopPlayerMovement();
    }

    protected override void OnFrame()
    {
        var walks = Walk is { isMovingToTarget: true };
        startautochase.Active = !walks && QelSafeClient.Target is not null;
        stopautochase.Active = walks;
    }
}
