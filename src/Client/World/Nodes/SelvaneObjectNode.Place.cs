namespace Selvane;

public partial class SelvaneObjectNode
{
    long lastLocTimestamp = -1;
    (long Server, long Local)? lastMove;
    Quaternion orientation = Quaternion.Identity;
    bool turn;
    float turnTime;

    public event EventHandler? PositionChange;
    public event EventHandler? OrientationChange;

    /// <summary>Where the object is in the world.</summary>
    public virtual Vector3 Position
    {
        get => GetControllingTransform()?.Position ?? Vector3.Zero;
        set
        {
            if (!value.IsFinite || GetControllingTransform() is not { } moved || moved.Position == value) return;
            SelvaneLogger.LogDebugMessage($"Set Position for {Name} from {moved.Position} to {value}\n{Log.CallStack()}");
            moved.Position = value;
            OnPositionChange();
        }
    }

    public virtual Quaternion Orientation
    {
        get => GetControllingTransform()?.Rotation ?? Quaternion.Identity;
        set
        {
            if (GetControllingTransform() is not { } turned || turned.Rotation == value) return;
            turned.Rotation = value;
            OnOrientationChange();
        }
    }

    public virtual void OnPositionChange() => PositionChange?.Invoke(this, EventArgs.Empty);
    public virtual void OnOrientationChange() => OrientationChange?.Invoke(this, EventArgs.Empty);

    /// <summary>Takes the place where the object has just been announced. What it did before, when it was in sight earlier, is over.</summary>
    internal virtual void Appear(SelvaneWorldManager.ObjectStub stub)
    {
        if (SceneObject is null) sceneObject = new(stub.name);
        lastLocTimestamp = -1;
        lastMove = null;
        turn = false;
        Position = stub.position;
        Orientation = stub.rotation;
    }

    /// <summary>
    /// When a move of this object took place. The local clock ticks coarsely and can give two of the server's times the same value;
    /// the later move must not pass for a repeat of the earlier.
    /// </summary>
    internal long TimeOf(TimestampedMessage move)
    {
        if (move.ServerTimestamp <= lastMove?.Server) return move.Timestamp;
        lastMove = (move.ServerTimestamp, Math.Max(move.Timestamp, lastMove?.Local + 1 ?? move.Timestamp));
        return lastMove.Value.Local;
    }

    /// <summary>Takes a location over when it is newer than the last.</summary>
    public void SetLoc(long timestamp, Vector3 position)
    {
        if (timestamp <= lastLocTimestamp)
        {
            Log.Warning($"The location of {this} at {timestamp} is not newer than that at {lastLocTimestamp}: {Log.CallStack()}");
            return;
        }
        lastLocTimestamp = timestamp;
        Position = position;
    }

    /// <summary>Takes a location over, and the direction of what moves by itself.</summary>
    public virtual void SetDirLoc(long timestamp, Vector3 direction, Vector3 position) => SetLoc(timestamp, position);

    /// <summary>Turns smoothly from now on.</summary>
    public virtual void SetOrientation(Quaternion towards)
    {
        orientation = towards;
        turnTime = 0;
        turn = true;
    }

    public void StopTurning() => turn = false;

    /// <summary>Turns the object a step further, to where it is to face. Called once a frame.</summary>
    public virtual void Tick(float seconds)
    {
        if (!turn) return;
        var smoothRotation = SelvaneClient.Instance?.smoothRotation ?? 10;
        if (!Orientation.Equals(orientation))
        {
            var next = Quaternion.Slerp(Orientation, orientation, smoothRotation * seconds);
            // The last steps would be too small to count.
            Orientation = next == Orientation ? orientation : next;
        }
        turnTime += seconds / smoothRotation;
        if (turnTime > 1) turn = false;
    }

    /// <summary>Called once a frame after everything has moved.</summary>
    public virtual void LateTick(float seconds) { }
}
