namespace Selvane;

/// <summary>The client's model of one object of the shared world.</summary>
public partial class SelvaneObjectNode(long oid, string name, ObjectNodeType objType, SelvaneWorldManager worldManager)
{
    public long Oid { get; } = oid;
    public ObjectNodeType ObjectType { get; } = objType;
    public Dictionary<string, EncodedValue> Properties { get; } = [];
    protected SelvaneWorldManager WorldManager { get; } = worldManager;

    /// <summary>Shows the object in the scene.</summary>
    public virtual SceneObject? SceneObject { get; set; } = new(name);
    public string Name => SceneObject.Live()?.Name ?? "";
}
