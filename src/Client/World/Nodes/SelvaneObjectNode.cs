namespace Selvane;

/// <summary>The client's model of one object of the shared world: what the server says of it, and the scene object that shows it.</summary>
public partial class SelvaneObjectNode
{
    SceneObject? sceneObject;
    SceneObject? parent;
    SelvaneMobController? mobController;

    /// <summary>Makes a node with an empty scene object of its name, which stands in until there is a model.</summary>
    public SelvaneObjectNode(long oid, string name, ObjectNodeType objType, SelvaneWorldManager worldManager)
    {
        Oid = oid;
        ObjectType = objType;
        WorldManager = worldManager;
        sceneObject = new(name);
    }

    public long Oid { get; }
    public ObjectNodeType ObjectType { get; }
    protected SelvaneWorldManager WorldManager { get; }

    /// <summary>The scene object's name; empty when there is none.</summary>
    public string Name => SceneObject?.Name ?? "";

    public bool Targetable { get; set; }
    public bool FollowTerrain { get; set; }
    public bool CanBeRotated { get; set; } = true;

    /// <summary>Whether the world manager made the scene object from the object's model.</summary>
    public bool CreatedGo { get; internal set; }

    /// <summary>The server's message about the model from which the scene object was made.</summary>
    internal ModelInfoMessage? Looks { get; set; }

    /// <summary>Moves the scene object. It is told whether it moves the local player.</summary>
    public virtual SelvaneMobController? MobController
    {
        get => mobController.Live();
        set
        {
            mobController = value;
            value?.isPlayer = Oid == WorldManager.PlayerId;
        }
    }

    /// <summary>Shows the object. A new one replaces the old and is linked to this node.</summary>
    public virtual SceneObject? SceneObject
    {
        get => sceneObject.Live();
        set
        {
            ReplaceSceneObject(value);
            Link();
        }
    }

    /// <summary>The carrier of the object, such as a mount; then its place is the object's.</summary>
    public virtual SceneObject? Parent
    {
        get => parent.Live();
        set
        {
            if (SceneObject is { } shown)
            {
                if (value is not null) shown.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
                else if (Parent is { } left) shown.SetLocalPlace(left.Position, left.Rotation);
            }
            parent = value;
        }
    }

    /// <summary>The scene object that moves the node: a mount, or its own body.</summary>
    public SceneObject? GetControllingTransform() => Parent ?? SceneObject;

    internal void ForgetBody()
    {
        sceneObject = parent = null;
        CreatedGo = false;
    }

    private protected void ReplaceSceneObject(SceneObject? next)
    {
        if (SceneObject is { } old && old != next)
        {
            old.Destroy();
            // What carried that one goes with it, sooner or later. The next gets on by itself.
            parent = null;
        }
        sceneObject = next;
    }

    private protected void Link()
    {
        if (SceneObject is not { } shown) return;
        shown.Get<SelvaneNode>()?.DestroyNow();
        shown.Add<SelvaneNode>().SetNodeData(this);
        WorldManager.ShowOnNewBody(this);
    }

    public override string ToString() => $"{Name} ({Oid})";
}
