namespace Selvane;

/// <summary>A projectile that flies to a point, as fast as its ability says.</summary>
public sealed class CoordProjectile3DEffect : ProjectileEffect
{
    /// <summary>Homed on in place of the point, where a template sets it.</summary>
    public SceneObject? targetTransform;

    protected override string NoAppearance => "SelvaneMobAppearance is null";

    protected override void Begin()
    {
        var ability = SelvanePrefabManager.Instance?.GetAbilityPrefabData().FirstOrDefault(known => known.id == Order.Int("abilityID", -1));
        if (ability is { speed: > 0 }) speed = ability.speed;
        base.Begin();
    }

    protected override ProjectileAim? FindAim()
    {
        if (targetTransform.Live() is { } socket) return new(socket, Vector3.Zero);
        return AimAtClaim() ?? (Order["dpoint"].Is(out Vector3 point) && point.IsFinite ? new ProjectileAim(null, point) : null);
    }
}
