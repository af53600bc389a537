namespace Selvane;

/// <summary>The properties of a node that one component listens to, so that it can let go of all of them at once.</summary>
public sealed class PropertyWatch(SelvaneNode node)
{
    readonly List<(string Name, PropertyChangeEventHandler Handler)> handlers = [];

    /// <summary>Calls the handler whenever the property changes.</summary>
    public void On(string name, PropertyChangeEventHandler handler)
    {
        handlers.Add((name, handler));
        node.RegisterObjectPropertyChangeHandler(name, handler);
    }

    /// <summary>Hands over the property's value now, if it has one, and at every change.</summary>
    public void Follow(string name, Action<EncodedValue> take)
    {
        On(name, (_, _) => take(node.GetProperty(name)));
        if (node.PropertyExists(name)) take(node.GetProperty(name));
    }

    public void End()
    {
        foreach (var (name, handler) in handlers) node.RemoveObjectPropertyChangeHandler(name, handler);
        handlers.Clear();
    }
}
