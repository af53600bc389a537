namespace Selvane;

public enum MovementState { NORMAL = 1, FLYING = 2, SWIMMING = 3 }

/// <summary>An object that moves by itself: a creature, or another player.</summary>
public class SelvaneMobNode : SelvaneObjectNode
{
    /// <summary>
    /// Farther off than this the object jumps to where the server has it; nearer than <see cref="LeastBlend"/> it may, since nobody sees
    /// it.
    /// </summary>
    const float MostBlend = 5, LeastBlend = 0.1f;

    long lastDirTimestamp = -1;
    Vector3 lastDirection;

    public SelvaneMobNode(long oid, string name, SelvaneWorldManager worldManager, ObjectNodeType objType = ObjectNodeType.Npc)
        : base(oid, name, objType, worldManager) =>
        Targetable = true;

    /// <summary>Whether corrections leave the height of creatures alone, which stand on the client's own ground.</summary>
    public static bool QelSyncXZOnly { get; set; } = true;
    /// <summary>Whether controllers move objects along their paths.</summary>
    public static bool useMoveMobNodeForPathInterpolator = true;

    public event EventHandler? DirectionChange;

    /// <summary>Where the object was when the server or the controller last said where it goes.</summary>
    public Vector3 LastPosition { get; private set; }

    public virtual MovementState MovementState => MovementState.NORMAL;

    /// <summary>False while the server holds the object in place.</summary>
    public bool CanMove() => !CheckBooleanProperty("world.nomove");
    public bool CanTurn() => !CheckBooleanProperty("world.noturn");

    protected bool IsPlayer => this is SelvanePlayer;

    /// <summary>Where the object goes, in metres a second.</summary>
    public Vector3 LastDirection
    {
        get => lastDirection;
        set
        {
            if (lastDirection != value)
            {
                lastDirection = value;
                OnDirectionChange();
            }
            if (!IsPlayer && MobController is { } controller) controller.LastDirection = lastDirection;
        }
    }

    /// <summary>Setting it counts as news from now.</summary>
    public virtual Vector3 Direction
    {
        get => LastDirection;
        set
        {
            lastDirTimestamp = SelvaneTimeTool.CurrentTime;
            LastPosition = Position;
            LastDirection = value;
            SelvaneLogger.LogDebugMessage($"Set dir timestamp to : {lastDirTimestamp}");
        }
    }

    /// <summary>The path that the object follows.</summary>
    public SelvanePathInterpolator? Interpolator
    {
        get;
        set
        {
            field = value;
            if (MobController is { } controller) controller.PathInterpolator = value;
        }
    }

    /// <summary>It goes on with what the node did before it had a body.</summary>
    public override SelvaneMobController? MobController
    {
        get => base.MobController;
        set
        {
            base.MobController = value;
            if (value is null || IsPlayer) return;
            value.LastDirection = LastDirection;
            value.PathInterpolator = Interpolator;
        }
    }

    public virtual void OnDirectionChange() => DirectionChange?.Invoke(this, EventArgs.Empty);

    /// <summary>
    /// Takes over where the server has the object and which way it goes. A small difference is left to the controller to work off.
    /// </summary>
    public override void SetDirLoc(long timestamp, Vector3 direction, Vector3 position)
    {
        SelvaneLogger.LogDebugMessage($"SetDirLoc for {this}, direction {direction} of length {direction.Length}");
        if (lastDirTimestamp >= timestamp)
        {
            SelvaneLogger.LogDebugMessage($"Ignoring dirloc,since timestamps are too close {timestamp} {lastDirTimestamp}");
            return;
        }
        lastDirTimestamp = timestamp;
        LastDirection = direction;
        var offset = position - Position;
        if (MobController is not { } controller)
        {
            SetLoc(timestamp, position);
        }
        else if (offset.Length is > MostBlend or < LeastBlend)
        {
            SetLoc(timestamp, position);
            // What was left of an earlier difference would lead away from here.
            controller.SyncOffset = Vector3.Zero;
        }
        else
        {
            controller.SyncOffset = QelSyncXZOnly && ObjectType != ObjectNodeType.User ? offset.Flat : offset;
            controller.SyncOffsetExpiration = (float)Clock.Time + 1;
        }
        LastPosition = position;
    }

    internal override void Appear(SelvaneWorldManager.ObjectStub stub)
    {
        lastDirTimestamp = -1;
        Interpolator = null;
        LastDirection = stub.direction;
        base.Appear(stub);
    }

    public override void Tick(float seconds)
    {
        if (SceneObject is null)
        {
            SelvaneLogger.LogDebugMessage($"The mob {Oid} has no scene object");
            return;
        }
        // Who waits for a body walks on without one.
        if (MobController is null && Interpolator?.Interpolate(Clock.Time) is { } place) Position = place.Location;
        base.Tick(seconds);
    }

    public void StartJump()
    {
        if (MobController is { } controller) controller.LastJumpButtonTime = (float)Clock.Time;
    }
}
