using Selvane;

namespace Qel;

// What flies or runs from the caster to the target.
static partial class CoordinatedEffects
{
    /// <summary>An arrow. It leaves when the string does; its delay counts only for an archer who is not seen to shoot.</summary>
    [Template(Folder + "ASURA/_ArrowShootProjectile")]
    static void Arrow(SceneObject root)
    {
        var arrow = Shot<CoordProjectileEffect>(root, "Arrow", "ArrowHit", "arrowHit", speed: 26);
        arrow.casterSlot = "LeftHand";
        arrow.activationDelay = 0.8f;
    }

    [Template(Folder + "01_MantraProjectile"), Template("Content/NewCoord/VedAze/01_MantraProjectile")]
    static void Bolt(SceneObject root) => Shot<CoordProjectileEffect>(root, "Bolt", "BoltHit", "boltHit", speed: 14).activationDelay = 1.3f;

    [Template(Folder + "Volley")]
    static void Volley(SceneObject root)
    {
        var bolts = Shot<OptimizedCoordProjectile>(root, "SpiritBolt", "ArrowHit", "boltHit", speed: 14);
        bolts.activationDelay = 0.3f;
        bolts.repeatProjectile = 3;
        bolts.repeatDelay = 0.15f;
        bolts.projectileScale = Vector3.One * 0.8f;
    }

    [Template(Folder + "ThrownWeapon")]
    static void ThrownWeapon(SceneObject root)
    {
        var weapon = Shot<CoordProjectileEffect>(root, null, "ArrowHit", "cut", speed: 16);
        // Steel alone would be lost in the night, so a light flies with it.
        var light = root.Add<CoordProjectileEffect>(effect => effect.projectileObject = Art("Whirl"));
        foreach (var part in (CoordProjectileEffect[])[weapon, light])
        {
            part.casterSlot = weapon.casterSlot;
            part.targetSlot = weapon.targetSlot;
            part.speed = weapon.speed;
            part.activationDelay = 0.3f;
            part.ObjectReturnToCaster = true;
            part.rotateObject = true;
            part.rotateSpeed = 1300;
        }
        // The hand stays empty for the way back too.
        weapon.projectileWeaponObject = true;
        weapon.hideWeapon = true;
        weapon.hideTime = 0.4f;
    }

    /// <summary>Thrown at a place on the ground.</summary>
    [Template(Folder + "Fireball")]
    static void Fireball(SceneObject root) => Shot<CoordProjectile3DEffect>(root, "Bolt", "BoltHit", "boltHit", speed: 14);

    [Template(Folder + "Spikes")]
    static void Spikes(SceneObject root) => root.Add<CoordSpawnEffect>(line =>
    {
        line.activationDelay = 0.3f;
        line.spawnJump = 0.9f;
        line.TimeSpawn = 0.03f;
        line.spawnObject = Art("Spike");
        line.spawnSound = Sounds("spike")[0];
        line.hitSlot = Breast;
        line.hitParticle = Art("ArrowHit");
        line.hitSound = Sounds("hit2")[0];
    });

    static T Shot<T>(SceneObject root, string? flies, string strikes, string sound, float speed) where T : ProjectileEffect, new() =>
        root.Add<T>(shot =>
        {
            shot.casterSlot = "RightHand";
            shot.targetSlot = Performer.Root;
            shot.hitSlot = Breast;
            shot.speed = speed;
            shot.projectileObject = flies is null ? null : Art(flies);
            shot.hitObject = Art(strikes);
            shot.duration = 0.9f;
            shot.hitSound = Sounds(sound);
            shot.hitMaxDistance = 40;
        });
}
