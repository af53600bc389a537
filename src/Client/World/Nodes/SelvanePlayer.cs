namespace Selvane;

/// <summary>The player's own object. It notes what the server has to be told of its movement.</summary>
public sealed class SelvanePlayer : SelvaneMobNode
{
    /// <summary>A movement that the server may not know yet. The time is that of the framework's clock, in milliseconds.</summary>
    public readonly record struct DirUpdate(bool dirty, double timestamp, Vector3 direction, Vector3 position);

    public readonly record struct OrientationUpdate(bool dirty, Quaternion orientation);

    Vector3 direction;

    public SelvanePlayer(long oid, string name, SelvaneWorldManager worldManager) : base(oid, name, worldManager, ObjectNodeType.User)
    {
        Targetable = false;
        SelvaneLogger.LogInfoMessage("Created player object");
    }

    public DirUpdate dirUpdate;
    public OrientationUpdate orientUpdate = new(false, Quaternion.Identity);

    // When the player's movement was last sent, in seconds: the first two of game time, the others of real time.
    internal float lastDirSent, lastOrientSent, lastUpdateSent = (float)Clock.RealTime, lastUpdateMovmentSent;
    internal long updateCount;

    /// <summary>When the server last said where the player is, in seconds of game time.</summary>
    public float lastCorrection { get; internal set; }

    public override Vector3 Direction
    {
        get => direction;
        set
        {
            if (value != direction) SetDirection(value, Position, SelvaneTimeTool.CurrentTime);
        }
    }

    /// <summary>Notes where the player goes, and from where, for the server.</summary>
    public void SetDirection(Vector3 towards, Vector3 position, double now)
    {
        if (towards != direction || position != dirUpdate.position) dirUpdate = new(true, now, towards, position);
        OnDirectionChange();
        direction = towards;
    }

    public override void SetDirLoc(long timestamp, Vector3 direction, Vector3 position)
    {
        base.SetDirLoc(timestamp, direction, position);
        dirUpdate = dirUpdate with { dirty = false, direction = direction, position = position };
    }

    internal override void Appear(SelvaneWorldManager.ObjectStub stub)
    {
        base.Appear(stub);
        dirUpdate = dirUpdate with { dirty = false, direction = stub.direction, position = stub.position };
        orientUpdate = new(false, stub.rotation);
    }

    public override Quaternion Orientation
    {
        get => base.Orientation;
        set
        {
            if (value != orientUpdate.orientation) orientUpdate = new(true, value);
            base.Orientation = value;
        }
    }

    /// <summary>The player's body outlives scene loads.</summary>
    public override SceneObject? SceneObject
    {
        get => base.SceneObject;
        set
        {
            ReplaceSceneObject(value);
            FollowWithInput();
            value?.Keep();
            Link();
        }
    }

    /// <summary>Lets the body run as fast as the server says.</summary>
    internal void TakeRunSpeed()
    {
        const string Stat = "movement_speed";
        if (!PropertyExists(Stat) || MobController is not { } controller) return;
        var speed = GetPropertyStatWithPrecision(Stat);
        // Only the stat's definition tells whether 500 means as many metres a second, or five.
        var isUnscaled = SelvanePrefabManager.Instance?.AwaitsStat(Stat) is true;
        controller.RunSpeed = isUnscaled ? MathF.Min(speed, SelvaneMobController.UsualRunSpeed) : speed;
    }

    public override SceneObject? Parent
    {
        get => base.Parent;
        set
        {
            base.Parent = value;
            FollowWithInput();
        }
    }

    void FollowWithInput()
    {
        if (WorldManager.ActiveInputController is { } input) input.Target = GetControllingTransform();
    }
}
