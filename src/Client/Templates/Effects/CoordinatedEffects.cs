using Selvane;

namespace Qel;

/// <summary>The effects that the server can start by name. Here: gestures, and what is shown on whom they are for.</summary>
static partial class CoordinatedEffects
{
    public const string Folder = "Content/CoordinatedEffects/";

    /// <summary>The socket in the middle of a body, which people and creatures both have.</summary>
    const string Breast = "Din";

    /// <summary>One plain blow: people swing what they hold, creatures make the next of their attacks.</summary>
    [Template(Folder + "Swing")]
    static void Swing(SceneObject root)
    {
        root.Add<CoordAnimationV2>(swing => (swing.animationName, swing.lookAtTarget, swing.duration) = ("Attack1", true, 0.45f));
        root.Add<CoordAnimation>(attack => (attack.animationName, attack.animationLength) = ("attack_normal", 1));
    }

    /// <summary>A courtesy and an insult, by turns.</summary>
    [Template(Folder + "Taunt")]
    static void Taunt(SceneObject root)
    {
        root.Add<CoordAnimationSwitcher>(taunt => (taunt.animationParameters, taunt.lookAtTarget) = (["Bow", "Provoke"], true));
        root.Add<CoordMobSoundEffect>(cry => cry.soundEvent = MobSoundEvent.Aggro);
    }

    /// <summary>Light gathers in both hands.</summary>
    [Template(Folder + "Invocation")]
    static void Invocation(SceneObject root) => root.Add<CoordAnimationV2>(cast =>
    {
        (cast.lookAtTarget, cast.soundClips) = (true, Sounds("magic", "magic2", "magic3"));
        foreach (var hand in (string[])["RightHand", "LeftHand"])
            cast.particleSlots.Add(new() { slotName = hand, fallbackPrefab = Art("SpiritBolt"), delay = 0.3f, duration = 1.1f });
    });

    [Template(Folder + "Blessing")]
    static void Blessing(SceneObject root) => root.Add<CoordParticleEffect>(effect =>
    {
        (effect.particleObject, effect.target, effect.duration) = (Art("Blessing"), CoordinatedEffectTarget.Target, 2.5f);
        ForEveryGender(effect, "heal");
    });

    [Template(Folder + "Sparks")]
    static void Sparks(SceneObject root) => root.Add<OptimizedCoordParticleEffect>(effect =>
        (effect.regularVFX, effect.target, effect.duration) = (Art("Sparks"), CoordinatedEffectTarget.Target, 1));

    [Template(Folder + "Hit")]
    static void Hit(SceneObject root) => root.Add<CoordHitEffect>(hit =>
        (hit.hitObject, hit.hitSlot, hit.hitSound, hit.duration) = (Art("ArrowHit"), Breast, Sounds("hit", "hit2", "hit3"), 0.8f));

    /// <summary>From level 100 on, a blessing is of gold.</summary>
    [Template(Folder + "Grace")]
    static void Grace(SceneObject root) => root.Add<CoordParticleEffectSwitcher>(switcher =>
    {
        switcher.normalEffectPrefab = Resources.Load<Template>(Folder + "Blessing");
        switcher.prestigeEffectPrefab = new("Golden Grace", golden => golden.Add<CoordParticleEffect>(effect =>
            (effect.particleObject, effect.target, effect.duration) = (Art("LevelUp"), CoordinatedEffectTarget.Target, 2.5f)));
    });

    static Template? Art(string name) => Resources.Load<Template>("Effects/" + name);

    static List<SoundClip> Sounds(params string[] names) => [.. Life.Sounds(names)];

    static void ForEveryGender(SocketEffect effect, params string[] sounds) =>
        (effect.genderIds, effect.genderClips, effect.maxDistance) = ([0], [new() { soundClip = [.. Sounds(sounds)] }], 30);
}
