namespace Diya;

// Where an object is. Values below the parent are stored; values in the world are worked out when asked for.
public sealed partial class SceneObject
{
    Vector3 localPosition;
    Vector3 localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    Matrix toWorld = Matrix.Identity;
    Quaternion rotation = Quaternion.Identity;
    bool moved = true;
    static SceneObject? lost;

    /// <summary>Raised at the first change of the place in the world since somebody last asked for it.</summary>
    internal event Action? Moved;

    /// <summary>Counts up whenever the place in the world may have changed.</summary>
    public int PlaceVersion { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition.Equals(value) || !Accepts(value)) return;
            localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set => SetLocalPlace(localPosition, value);
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale.Equals(value) || !Accepts(value)) return;
            localScale = value;
            MarkMoved();
        }
    }

    public Vector3 LocalAngles { get => localRotation.Angles; set => LocalRotation = Quaternion.FromAngles(value); }

    public Vector3 Position
    {
        get => ToWorld.Position;
        set => LocalPosition = parent is null ? value : parent.ToWorld.Inverse.Point(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Settle();
            return rotation;
        }
        set => LocalRotation = parent is null ? value : parent.Rotation.Inverse * value;
    }

    public Vector3 Angles { get => Rotation.Angles; set => Rotation = Quaternion.FromAngles(value); }

    /// <summary>The product of all scales down to this object.</summary>
    public Vector3 Scale
    {
        get => parent is null ? localScale : Vector3.Scale(parent.Scale, localScale);
        set
        {
            var above = parent?.Scale ?? Vector3.One;
            static float Share(float value, float of) => of == 0 ? value : value / of;
            LocalScale = new(Share(value.X, above.X), Share(value.Y, above.Y), Share(value.Z, above.Z));
        }
    }

    /// <summary>Set to nothing, it stays as it is.</summary>
    public Vector3 Forward
    {
        get => Rotation * Vector3.Forward;
        set
        {
            if (value.Normalised != Vector3.Zero) Rotation = Quaternion.Look(value);
        }
    }

    public Vector3 Up => Rotation * Vector3.Up;
    public Vector3 Right => Rotation * Vector3.Right;

    /// <summary>Takes points of this object into the world.</summary>
    public Matrix ToWorld
    {
        get
        {
            Settle();
            return toWorld;
        }
    }

    public Vector3 WorldPoint(Vector3 local) => ToWorld.Point(local);
    public Vector3 LocalPoint(Vector3 world) => ToWorld.Inverse.Point(world);
    public Vector3 WorldDirection(Vector3 local) => Rotation * local;
    public Vector3 LocalDirection(Vector3 world) => Rotation.Inverse * world;

    public void SetPlace(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void SetLocalPlace(Vector3 position, Quaternion rotation)
    {
        // Whatever comes in, nothing is ever bent by a rotation that also stretches.
        if (MathF.Abs(Quaternion.Dot(rotation, rotation) - 1) > 1e-5f) rotation = rotation.Normalised;
        if (localPosition.Equals(position) && localRotation.Equals(rotation) || !Accepts(position) || !Accepts(rotation)) return;
        localPosition = position;
        localRotation = rotation;
        MarkMoved();
    }

    /// <summary>Refuses a value that is no number: it would spread to everything near, so the object stays as it is and is named, once.</summary>
    bool Accepts(Vector3 value)
    {
        if (value.IsFinite) return true;
        if (lost != this) Log.Error($"\"{Path}\" was to go where no place is; asked by {Log.CallStack()}.", this);
        lost = this;
        return false;
    }

    bool Accepts(Quaternion turn) => Accepts(new Vector3(turn.X, turn.Y, turn.Z + turn.W));

    public void LookAt(Vector3 point) => Forward = point - Position;

    /// <summary>Turns about an axis of the world, through the object's own place.</summary>
    public void Turn(Vector3 axis, float degrees) => Rotation = Quaternion.About(axis, degrees) * Rotation;

    void Settle()
    {
        if (!moved) return;
        moved = false;
        var own = Matrix.From(localPosition, localRotation, localScale);
        toWorld = parent is null ? own : parent.ToWorld * own;
        rotation = parent is null ? localRotation : parent.Rotation * localRotation;
    }

    void MarkMoved()
    {
        PlaceVersion++;
        // Below an unsettled object everything is marked already, unless it was asked for since, which settled this one too.
        if (moved) return;
        moved = true;
        Moved?.Invoke();
        foreach (var child in children) child.MarkMoved();
    }
}
