using Qel;

namespace Selvane;

/// <summary>A character that takes part in an effect, with the body that it has at this moment.</summary>
public sealed record Performer(SelvaneObjectNode Node, SceneObject Body)
{
    public const string Root = "Root";

    /// <summary>Null for somebody who is unknown, has left, or has no body yet.</summary>
    public static Performer? Of(OID? oid) =>
        ClientAPI.WorldManager.GetObjectNode(oid) is { } node && node.SceneObject.Live() is { } body ? new(node, body) : null;

    public bool IsPlayer => Node is SelvanePlayer;
    public SelvaneMobAppearance? Appearance => Body.Get<SelvaneMobAppearance>();
    public SelvaneMobController? Controller => Body.Get<SelvaneMobController>();
    public SelvaneClipMixerDriver? Driver => Body.GetInChildren<SelvaneClipMixerDriver>();
    public SceneObject? Mount => Controller?.Mount.Live();

    /// <summary>The object to move or turn, for the character to be: the mount, or the body.</summary>
    public SceneObject Carrier => Mount ?? Body;

    /// <summary>Of the capsule that moves the body, in metres.</summary>
    public float Height => Body.Get<Mover>()?.Height ?? 0;
    public float Radius => Body.Get<Mover>()?.Radius ?? 0;

    public int Gender => Node.PropertyExists("genderId") ? Node.GetProperty("genderId").ToInt(-1) : -1;

    /// <summary>The body itself where it has no such socket.</summary>
    public SceneObject Socket(string name) => Appearance?.GetSocketTransform(name) ?? Body;

    /// <summary>Turns at once, and only about the upright axis.</summary>
    public void Face(Vector3 place)
    {
        var way = (place - Carrier.Position).Flat;
        if (way == Vector3.Zero) return;
        // An earlier turn that still goes on would take this one back.
        Node.StopTurning();
        Carrier.Rotation = Quaternion.Look(way);
    }
}
