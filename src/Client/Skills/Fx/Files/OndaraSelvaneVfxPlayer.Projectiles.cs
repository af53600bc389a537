/*
 * Flies a bolt from a caster socket to the target, once or several times, and shows an impact
 * where it ends. PlayProjectile settles the look, Shoot spaces the shots within one routine, and
 * Fly moves a single bolt frame by frame while keeping ProjectileEta up to date.
 */
namespace Qel;

// What flies from the caster to the target.
public sealed partial class OndaraSelvaneVfxPlayer
{
    const float UsualSpeed = 15, ImpactSeconds = 4;

    void PlayProjectile(SelvaneProjectile projectile, VfxPlacementEdit? edit, List<SceneObject> made)
    {
        // A projectile with only an impact still flies, unseen, so that the impact comes at the
        // right time.
        if (edit?.mode == VfxEditMode.Mute || (projectile.prefab ?? projectile.hit ?? edit?.prefab) is null) return;
        var look = edit is { prefab: { } other, mode: not VfxEditMode.Alongside } ? other : projectile.prefab;
        StartRoutine(Shoot(projectile, look, OrOne(edit?.scale ?? 1), made));
    }

    /// <summary>Each later shot waits from the landing of the one before, and longer each time.</summary>
    IEnumerator<Wait?> Shoot(SelvaneProjectile projectile, Template? look, float size, List<SceneObject> made)
    {
        for (var shot = 0; shot < Math.Max(projectile.repeat, 1); shot++)
        {
            // With a delay of 0.5, a repeatDelay of 0.2 and three shots, the waits are 0.5, 0.2
            // and 0.4 seconds.
            var wait = shot == 0 ? projectile.delay : projectile.repeatDelay * shot;
            if (wait > 0) yield return Capped(wait);
            foreach (var frame in Fly(projectile, look, size, made)) yield return frame;
        }
    }

    IEnumerable<Wait?> Fly(SelvaneProjectile projectile, Template? look, float size, List<SceneObject> made)
    {
        var lift = Vector3.Up * projectile.hitY;
        var start = CasterSocket(projectile.startSlot).Position + Vector3.Up * projectile.startY;
        var end = ((TargetSocket(projectile.hitSlot) ?? targetRoot.Live())?.Position ?? impactPoint) + lift;
        // Start and end closer than about 0.03 give no usable direction to look in, so the bolt
        // then points the player's way.
        var way = (end - start).SquaredLength > 0.001f ? end - start : Object.Forward;
        var bolt = look is null ? null : Make(look, "SLV_proj_", start, Quaternion.Look(way), own => own * size, loops: true);
        if (bolt is not null) made.Add(bolt);

        var speed = projectile.speed > 0 ? projectile.speed : UsualSpeed;
        // Fixed at the start: 30 metres at speed 15 take 2 seconds. A moving target bends the
        // course but does not change this time.
        var seconds = MathF.Min(Vector3.Distance(start, end) / speed, maxLifetime);
        // The maximum keeps the latest landing when several bolts are in the air.
        ProjectileEta = Math.Max(ProjectileEta, Clock.Time + seconds);
        for (var flown = 0f; flown < seconds; flown += Clock.Step)
        {
            if (bolt.Live() is { } flying)
            {
                // If the target socket is gone, the sum is null and the bolt keeps its last known
                // end.
                end = TargetSocket(projectile.hitSlot)?.Position + lift ?? end;
                flying.Position = Vector3.MoveTowards(flying.Position, end, speed * Clock.Step);
                if (projectile.rotate > 0) flying.LocalRotation *= Quaternion.About(Vector3.Up, projectile.rotate * Clock.Step);
            }
            yield return Wait.NextFrame;
        }

        // From here Kill with the caller's list no longer reaches the bolt, which may linger for
        // its destroyDelay; StopAll still does.
        if (bolt is not null) made.Remove(bolt);
        bolt.Live()?.DestroyAfter(Math.Clamp(projectile.destroyDelay, 0, maxLifetime));
        if (projectile.hit is { } hit) Make(hit, "SLV_hit_", end, Quaternion.Identity, static own => own, loops: false).DestroyAfter(ImpactSeconds);
    }
}
