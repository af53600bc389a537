using static Selvane.ProjectileObject;

namespace Selvane;

/// <summary>
/// The flight that all projectiles share: one or a series leave the caster, home on their aim, strike, and may come back.
/// The effect ends when the last of them has done so, or was lost. All times are seconds.
/// </summary>
public abstract partial class ProjectileEffect : CharacterEffect
{
    /// <summary>So much longer than its way should take, a projectile follows an aim that flees.</summary>
    const float Pursuit = 1;

    /// <summary>More than one leave only with a delay between them.</summary>
    public int repeatProjectile = 1;
    public float repeatDelay;
    /// <summary>How long a projectile stays after it has arrived.</summary>
    public float projectileDestroyDelay;

    public string casterSlot = "", targetSlot = "";
    /// <summary>In metres a second.</summary>
    public float speed = 15;
    public bool ObjectReturnToCaster;
    /// <summary>Spins by so many degrees a second, instead of pointing at its aim.</summary>
    public bool rotateObject;
    public float rotateSpeed = 20;

    readonly List<ProjectileObject> projectiles = [];
    int repeated;
    double? nextProjectileStart;

    /// <summary>The log's line about a caster that has no appearance.</summary>
    protected abstract string NoAppearance { get; }

    protected override void Begin()
    {
        ReadCastingMod();
        RunWhenDue();
    }

    /// <summary>One launch.</summary>
    protected override void Run()
    {
        nextProjectileStart = ++repeated < repeatProjectile && repeatDelay > 0 ? Clock.Time + repeatDelay : null;
        var caster = Caster;
        if (caster is { Appearance: null }) Log.Error(NoAppearance, this);
        if (caster?.Appearance is null || FindAim() is not { } aim)
        {
            nextProjectileStart = null;
            Object.Destroy();
            return;
        }
        var carrier = new SceneObject(Name) { Position = caster.Socket(casterSlot).Position };
        var flight = Vector3.Distance(carrier.Position, aim.Point) / MathF.Max(0.1f, speed);
        Copies.Tie(carrier, (ObjectReturnToCaster ? 2 * flight : flight) + Pursuit + MathF.Max(0, projectileDestroyDelay));
        Dress(carrier, caster, flight);

        var projectile = new ProjectileObject(carrier, aim);
        // It must not be seen to point the wrong way before its first step.
        projectile.Fly(step: 0, rotateObject ? 0 : null);
        projectiles.Add(projectile);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Clock.Time > nextProjectileStart) Run();
        for (var i = 0; i < projectiles.Count; i++)
            if (!Fly(projectiles[i])) projectiles.RemoveAt(i--);
    }

    protected override void BreakOff()
    {
        nextProjectileStart = null;
        projectiles.Clear();
        base.BreakOff();
    }

    /// <summary>A piece of a claim before a character; null when there is neither.</summary>
    protected virtual ProjectileAim? FindAim()
    {
        if (AimAtClaim() is { } piece) return piece;
        if (Target is not { Appearance: not null } victim) return null;
        var socket = victim.Socket(targetSlot);
        // Nobody shoots at feet.
        return new(socket, socket == victim.Socket(Performer.Root) ? Vector3.Up * (victim.Height / 2) : Vector3.Zero);
    }

    protected ProjectileAim? AimAtClaim() => ClaimPiece.NamedIn(Order) is { } piece ? new(piece, Vector3.Up * hitSlotAdditionalY) : null;

    /// <summary>A projectile has struck, or never will.</summary>
    protected virtual void OnLanded() { }

    /// <summary>False when nothing is left of it to move.</summary>
    bool Fly(ProjectileObject projectile)
    {
        if (projectile.IsLost)
        {
            OnLanded();
            Finish(projectile);
            return false;
        }
        var isThere = projectile.Fly(speed * Clock.Step, rotateObject ? rotateSpeed * Clock.Step : null);
        if (isThere && projectile.On == Leg.Out) Strike(projectile);
        else if (isThere) Finish(projectile);
        return true;
    }

    void Strike(ProjectileObject projectile)
    {
        OnLanded();
        PlayHit(projectile.Carrier);
        if (ObjectReturnToCaster && Caster is { } caster) (projectile.On, projectile.Aim) = (Leg.Back, new(caster.Socket(casterSlot), default));
        else Finish(projectile);
    }

    void Finish(ProjectileObject projectile)
    {
        if (projectile.On == Leg.Done) return;
        projectile.On = Leg.Done;
        projectile.Carrier.Live()?.DestroyAfter(projectileDestroyDelay);
        if (nextProjectileStart is null && projectiles.TrueForAll(static other => other.On == Leg.Done)) EndAfter(duration);
    }
}
