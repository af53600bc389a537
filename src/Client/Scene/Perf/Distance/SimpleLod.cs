namespace Qel;

/// <summary>Hides its object with all that plays on it beyond a distance, and shows it again on the way back.</summary>
public abstract class SimpleLod(float distance) : Component
{
    /// <summary>In metres.</summary>
    public float lodDistance = distance, hysteresis = 5;
    /// <summary>In seconds.</summary>
    public float checkInterval = 0.5f;

    Concealment? parts;
    double nextCheck;

    protected bool IsLow => parts is { IsHidden: true };

    /// <summary>Where it hides, and where it comes back.</summary>
    protected virtual (float Hide, float Show) Borders => (lodDistance, lodDistance - hysteresis);
    /// <summary>Whether colliders go with the looks, as only houses want it.</summary>
    protected virtual bool WithColliders => false;

    /// <summary>How far away whoever looks is; null while there is nobody, or nothing to be said.</summary>
    protected abstract float? Distance();

    // Those that came together are not all looked at in one frame.
    protected override void OnStarted() => nextCheck = Clock.Time + checkInterval * (Id % 8) / 8;

    protected override void OnFrame()
    {
        if (Clock.Time < nextCheck) return;
        nextCheck = Clock.Time + checkInterval;
        if (Distance() is not { } away) return;
        parts ??= new(Object, WithColliders);
        parts.Hide(away > (IsLow ? MathF.Max(0, Borders.Show) : Borders.Hide));
    }

    protected override void OnDisabled() => parts?.Hide(false);
}

/// <summary>For small effects that stand somewhere: torches, fires, mist. Never for what is to be seen from afar.</summary>
public sealed class VFXSimpleLOD() : SimpleLod(80)
{
    protected override float? Distance() => Camera.Main is { } camera ? (camera.Object.Position - Object.Position).Flat.Length : null;
}

/// <summary>For creatures. No played scene has it: a foe would vanish in plain view.</summary>
public sealed class MobSimpleLOD() : SimpleLod(50)
{
    /// <summary>In degrees between two looks. While the view turns faster, nothing changes.</summary>
    public float rotationSensitivity = 0.5f;

    Vector3? facing;

    protected override (float Hide, float Show) Borders => (lodDistance + hysteresis, lodDistance - hysteresis);

    protected override float? Distance()
    {
        if (Camera.Main?.Object is not { } eye) return null;
        var turned = Vector3.Angle(facing ?? eye.Forward, eye.Forward);
        facing = eye.Forward;
        return turned > rotationSensitivity ? null : Vector3.Distance(eye.Position, Object.Position);
    }
}

/// <summary>For houses, by their distance from the player. No played scene has it: walls would let travellers through.</summary>
public sealed class BuildingSimpleLOD : SimpleLod
{
    SceneObject? player;

    public BuildingSimpleLOD() : base(60)
    {
        hysteresis = 0;
        checkInterval = 0;
    }

    protected override bool WithColliders => true;

    protected override void OnCreated() => player = Scenes.FindTagged("Player");

    protected override float? Distance() => player.Live() is { } near ? Vector3.Distance(near.Position, Object.Position) : null;
}
