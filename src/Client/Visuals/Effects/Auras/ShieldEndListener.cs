/*
 * Looks each frame for a SelvaneNode among its parents until one is found, then watches that
 * node's shield property and destroys its own object when a change leaves the property false.
 */
namespace Selvane;

/// <summary>Takes a shield away as soon as the server says that it is spent.</summary>
public sealed class ShieldEndListener : Component
{
    public string shieldName = "";

    PropertyWatch? watch;

    string Property => "shield_" + shieldName;

    public void ShieldHandler(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        if (!sender.CheckBooleanProperty(Property)) Object.Destroy();
    }

    protected override void OnStarted() => Listen();

    protected override void OnFrame() => Listen();

    protected override void OnDestroyed() => watch?.End();

    void Listen()
    {
        if (watch is not null || GetInParents<SelvaneNode>() is not { } node) return;
        // The property's name is taken once for the watch, so shieldName must be set before this.
        watch = new(node);
        watch.On(Property, ShieldHandler);
    }
}
