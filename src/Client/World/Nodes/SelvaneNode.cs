namespace Selvane;

/// <summary>
/// Sits on the scene object of every object of the world and knows its node. Scene objects may set properties of their own here, which
/// answer before the server's.
/// </summary>
public sealed class SelvaneNode : Component
{
    readonly Dictionary<string, EncodedValue> localProps = [];
    SelvaneObjectNode? node;

    /// <summary>0 without a node.</summary>
    public long Oid => node?.Oid ?? 0;
    public SceneObject SceneObject => Object;
    public Vector3 Position => node?.Position ?? Object.Position;
    public bool IsPlayer() => node is SelvanePlayer player && player == SelvaneClient.Instance?.WorldManager.Player;

    /// <summary>Links the node, and tells everything on and below the scene object.</summary>
    public void SetNodeData(SelvaneObjectNode node)
    {
        this.node = node;
        Object.Broadcast("ObjectNodeReady");
    }

    public void AddLocalProperty(string name, EncodedValue value) => localProps[name] = value;
    public void RemoveLocalProperty(string name) => localProps.Remove(name);

    public bool PropertyExists(string name) => localProps.ContainsKey(name) || node?.PropertyExists(name) is true;
    public EncodedValue GetProperty(string name) => localProps.TryGetValue(name, out var value) ? value : node?.GetProperty(name) ?? default;

    /// <summary>The value of a property that may well be missing; then none, without a warning.</summary>
    public EncodedValue FindProperty(string name) => PropertyExists(name) ? GetProperty(name) : default;

    /// <summary>The server's word counts here, as long as there is a node.</summary>
    public bool CheckBooleanProperty(string name) =>
        node?.CheckBooleanProperty(name) ?? (localProps.TryGetValue(name, out var value) && value.Is(out bool flag) && flag);

    public void RegisterObjectPropertyChangeHandler(string name, PropertyChangeEventHandler handler) =>
        node?.RegisterPropertyChangeHandler(name, handler);
    public void RemoveObjectPropertyChangeHandler(string name, PropertyChangeEventHandler handler) =>
        node?.RemovePropertyChangeHandler(name, handler);

    public void SetMobController(SelvaneMobController controller) => node?.MobController = controller;

    /// <summary>Puts another model in place of this one. The link moves to a new component there.</summary>
    public void ReplaceSceneObject(SceneObject replacement) => node?.SceneObject = replacement;

    [Notice]
    public void despawn() { }
}
