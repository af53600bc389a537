namespace Selvane;

/// <summary>Tells whoever listens in a scene that the player is to go to the target. It outlives the scene.</summary>
public sealed class CustomEventManager : Component
{
    public static CustomEventManager? Instance { get => field.Live(); private set; }

    public event Action? OnMovePlayerToTarget;

    public void TriggerMovePlayerToTarget() => OnMovePlayerToTarget?.Invoke();

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Keep();
    }
}
