namespace Selvane;

/// <summary>A homing projectile whose visuals are shifted and scaled by the effect, so that one template serves many abilities.</summary>
public sealed class OptimizedCoordProjectile : ProjectileEffect
{
    public Vector3 projectilePositionOffset, projectileScale = Vector3.One;
    /// <summary>The offset counts only for a hit that is forced to its socket.</summary>
    public Vector3 hitPositionOffset, hitScale = Vector3.One;

    protected override string NoAppearance => "SelvaneMobAppearance null";

    protected override EffectPlace PlaceOfWeapon(SceneObject carrier) => base.PlaceOfWeapon(carrier) with { Scale = projectileScale };

    protected override EffectPlace PlaceOfVisual(SceneObject carrier)
    {
        var offset = useDownloadableProjectile ? Vector3.Zero : projectilePositionOffset + Vector3.Up * casterSlotAdditionalY;
        return EffectPlace.At(carrier, attached: true, offset) with { Scale = projectileScale };
    }

    protected override EffectPlace PlaceOfHit(SceneObject socket, SceneObject carrier)
    {
        var place = base.PlaceOfHit(socket, carrier) with { Rotation = Quaternion.Identity, Scale = hitScale };
        return forceToHitSlot ? place with { Position = place.Position + hitPositionOffset } : place;
    }
}
