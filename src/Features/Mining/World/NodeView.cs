namespace Qel;

/// <summary>A node as it stands in the scene.</summary>
/// <param name="kind">"vein" (also for a shard), "herb" or "tree".</param>
sealed class NodeView(SceneObject go, string kind, Vector3 center)
{
    public SceneObject Go => go;
    public string Kind => kind;
    /// <summary>The place of its sounds and effects.</summary>
    public Vector3 Center => center;

    /// <summary>The form in which it was built. When its state says otherwise, it is built anew.</summary>
    public (string Fam, string Fam2, int Var) Look { get; set; }

    /// <summary>A knock that begins during another must not take the tilt for the rest.</summary>
    public Quaternion Rest { get; } = go.Rotation;
    public Routine? Knocking { get; set; }

    /// <summary>A tree's crown with fruit, and without.</summary>
    public SceneObject? Fruit { get; init; }
    public SceneObject? Leaf { get; init; }
    public bool HasFruit { get; set; }

    public bool IsHidden => go is not { Destroyed: false, Active: true };
}
