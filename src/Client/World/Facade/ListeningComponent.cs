namespace Selvane;

/// <summary>A service or a piece of the HUD that listens to replies and events exactly while it is enabled.</summary>
public abstract class ListeningComponent : Component
{
    readonly Wiring listening = new();

    /// <summary>Called each time it is enabled. What is wired here ends when it is disabled or destroyed.</summary>
    protected abstract void Listen(Wiring wiring);

    protected override void OnEnabled() => Listen(listening);
    protected override void OnDisabled() => listening.Dispose();
}
