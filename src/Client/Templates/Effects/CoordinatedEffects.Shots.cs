using Selvane;

namespace Qel;

// What flies or runs from the caster to the target.
static partial class CoordinatedEffects
{
    /// <summary>It leaves when the string does; its delay counts only for an archer who is not seen to shoot.</summary>
    [Template(Folder + "ASURA/_ArrowShootProjectile")]
    static void Arrow(SceneObject root)
    {
        var arrow = Shot<CoordProjectileEffect>(root, "Arrow", "ArrowHit", "arrowHit", speed: 26);
        (arrow.casterSlot, arrow.activationDelay) = ("LeftHand", 0.8f);
    }

    [Template(Folder + "01_MantraProjectile"), Template("Content/NewCoord/VedAze/01_MantraProjectile")]
    static void Bolt(SceneObject root) => Shot<CoordProjectileEffect>(root, "Bolt", "BoltHit", "boltHit", speed: 14).activationDelay = 1.3f;

    [Template(Folder + "Volley")]
    static void Volley(SceneObject root)
    {
        var bolts = Shot<OptimizedCoordProjectile>(root, "SpiritBolt", "ArrowHit", "boltHit", speed: 14);
        (bolts.activationDelay, bolts.repeatProjectile, bolts.repeatDelay, bolts.projectileScale) = (0.3f, 3, 0.15f, Vector3.One * 0.8f);
    }

    [Template(Folder + "ThrownWeapon")]
    static void ThrownWeapon(SceneObject root)
    {
        var weapon = Shot<CoordProjectileEffect>(root, null, "ArrowHit", "cut", speed: 16);
        // Steel alone would be lost in the night, so a light flies with it.
        var light = root.Add<CoordProjectileEffect>(effect => effect.projectileObject = Art("Whirl"));
        foreach (var part in (CoordProjectileEffect[])[weapon, light])
        {
            (part.casterSlot, part.targetSlot, part.speed) = (weapon.casterSlot, weapon.targetSlot, weapon.speed);
            (part.activationDelay, part.ObjectReturnToCaster, part.rotateObject, part.rotateSpeed) = (0.3f, true, true, 1300);
        }
        // The hand stays empty for the way back too.
        (weapon.projectileWeaponObject, weapon.hideWeapon, weapon.hideTime) = (true, true, 0.4f);
    }

    /// <summary>Thrown at a place on the ground.</summary>
    [Template(Folder + "Fireball")]
    static void Fireball(SceneObject root) => Shot<CoordProjectile3DEffect>(root, "Bolt", "BoltHit", "boltHit", speed: 14);

    [Template(Folder + "Spikes")]
    static void Spikes(SceneObject root) => root.Add<CoordSpawnEffect>(line =>
    {
        (line.activationDelay, line.spawnJump, line.TimeSpawn) = (0.3f, 0.9f, 0.03f);
        (line.spawnObject, line.spawnSound) = (Art("Spike"), Sounds("spike")[0]);
        (line.hitSlot, line.hitParticle, line.hitSound) = (Breast, Art("ArrowHit"), Sounds("hit2")[0]);
    });

    static T Shot<T>(SceneObject root, string? flies, string strikes, string sound, float speed) where T : ProjectileEffect, new() =>
        root.Add<T>(shot =>
        {
            (shot.casterSlot, shot.targetSlot, shot.hitSlot, shot.speed) = ("RightHand", Performer.Root, Breast, speed);
            (shot.projectileObject, shot.hitObject, shot.duration) = (flies is null ? null : Art(flies), Art(strikes), 0.9f);
            (shot.hitSound, shot.hitMaxDistance) = (Sounds(sound), 40);
        });
}
