namespace Qel;

/// <summary>Carries a staged effect to a target, straight or homing. It always arrives, whatever becomes of the target.</summary>
public sealed class OndaraFxProjectile : Component
{
    public const float HomerSpeedUnits = 100, MapCellUnits = 10;
    /// <summary>How far above their positions it leaves its source and meets its target.</summary>
    public const float HeightUnits = 12;
    /// <summary>In each step, one part in so many of a homing flight's direction is new.</summary>
    public const float VectorCorrection = 5;

    const float StraightSpeedUnits = 225, LingerSeconds = 0.4f;

    public static float HomerHitCells = 2;

    public SceneObject? target;
    /// <summary>Where it goes without a target.</summary>
    public Vector3 targetPoint;
    public bool homing = true;
    /// <summary>It has arrived once it is near the target, and leaves nothing behind.</summary>
    public bool pursuit;
    public float normalSpeedUnits = StraightSpeedUnits, unitScale = 0.1f;
    /// <summary>In metres.</summary>
    public float arriveDistance = 0.35f;
    public float maxSeconds = 4;
    public Action? onArrive;

    Vector3 heading, source;
    float flown, distanceUnits;
    OndaraFxEffect? effect;

    public bool Arrived { get; set; }

    public static float NormalSpeedFor(bool piercing) => piercing ? 300 : StraightSpeedUnits;
    public static float OvershootUnits(bool piercing) => piercing ? 100 : 20;

    /// <summary>Without a template it flies unseen.</summary>
    public static OndaraFxProjectile Launch(Template? template, Vector3 from, SceneObject? target, Vector3 fallbackPoint, float unitScale,
        bool homing, bool pursuit = false, string? name = null, float normalSpeedUnits = StraightSpeedUnits)
    {
        var bolt = new SceneObject(name ?? "FX_follow").Add<OndaraFxProjectile>();
        bolt.target = target;
        bolt.targetPoint = fallbackPoint;
        bolt.homing = homing;
        bolt.pursuit = pursuit;
        bolt.normalSpeedUnits = normalSpeedUnits;
        bolt.unitScale = unitScale;
        bolt.SetOut(from);
        if (template.Live() is { } look) bolt.Carry(look);
        return bolt;
    }

    /// <summary>X points along the flight and Z level across it.</summary>
    public static Quaternion LaunchRotation(Vector3 dir)
    {
        if (dir.SquaredLength < 1e-8f) return Quaternion.Identity;
        var x = dir.Normalised;
        var across = Vector3.Cross(Vector3.Up, x);
        var z = across.SquaredLength < 1e-8f ? Vector3.Right : across.Normalised;
        return Quaternion.Look(z, Vector3.Cross(z, x));
    }

    /// <summary>The point that it aims at.</summary>
    public Vector3 TargetW() => Lifted(target.Live()?.Position ?? targetPoint);

    Vector3 Lifted(Vector3 place) => place + Vector3.Up * (HeightUnits * unitScale);

    void SetOut(Vector3 from)
    {
        source = Lifted(from);
        var way = TargetW() - source;
        Object.SetPlace(source, LaunchRotation(way));
        distanceUnits = way.Length / unitScale;
        if (!homing) return;
        heading = pursuit ? Vector3.Up * Chance.Range(0f, 2f) : new(2 - Chance.Range(0f, 4f), Chance.Range(0f, 2f), 2 - Chance.Range(0f, 4f));
    }

    void Carry(Template look)
    {
        var copy = look.Make(Object);
        copy.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
        effect = copy.Get<OndaraFxEffect>();
        if (effect is null) return;
        effect.autoDestroy = false;
        effect.unitScale = unitScale;
        effect.Play(Object, loopOverride: true);
    }

    protected override void OnFrame() => Step(Clock.Step);

    public void Step(float dt)
    {
        if (Arrived) return;
        flown += dt;
        var aim = TargetW();
        var isThere = homing ? Home(aim, dt) : FlyStraight(aim);
        if (isThere || HasCaughtUp || Vector3.Distance(aim, Object.Position) <= arriveDistance || flown >= maxSeconds) Finish();
    }

    bool HasCaughtUp =>
        pursuit && target.Live() is { } quarry && Vector3.Distance(quarry.Position, Object.Position) < HomerHitCells * MapCellUnits * unitScale;

    /// <summary>True when the step has led through the aim: in a long frame it would otherwise jump over it, and circle back.</summary>
    bool Home(Vector3 aim, float dt)
    {
        var toAim = aim - Object.Position;
        heading = (toAim.Normalised + heading * (VectorCorrection - 1)) / VectorCorrection;
        var step = heading * (dt * HomerSpeedUnits * unitScale);
        var share = step.SquaredLength > 0 ? Maths.Clamp01(Vector3.Dot(toAim, step) / step.SquaredLength) : 1;
        var meets = Vector3.Distance(step * share, toAim) <= arriveDistance;
        Object.Position += meets ? step * share : step;
        return meets;
    }

    bool FlyStraight(Vector3 aim)
    {
        var share = distanceUnits > 0.001f ? Maths.Clamp01(flown * normalSpeedUnits / distanceUnits) : 1;
        Object.Position = Vector3.Lerp(source, aim, share);
        return share >= 1;
    }

    public void Finish()
    {
        if (Arrived) return;
        Arrived = true;
        effect.Live()?.Stop(immediate: pursuit);
        Object.DestroyAfter(LingerSeconds);
        onArrive?.Invoke();
    }
}
