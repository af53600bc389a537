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
        root.Add<CoordAnimationV2>(swing =>
        {
            swing.animationName = "Attack1";
            swing.lookAtTarget = true;
            swing.duration = 0.45f;
        });
        root.Add<CoordAnimation>(attack =>
        {
            attack.animationName = "attack_normal";
            attack.animationLength = 1;
        });
    }

    /// <summary>A courtesy and an insult, by turns.</summary>
    [Template(Folder + "Taunt")]
    static void Taunt(SceneObject root)
    {
        root.Add<CoordAnimationSwitcher>(taunt =>
        {
            taunt.animationParameters = ["Bow", "Provoke"];
            taunt.lookAtTarget = true;
        });
        root.Add<CoordMobSoundEffect>(cry => cry.soundEvent = MobSoundEvent.Aggro);
    }

    /// <summary>Light gathers in both hands.</summary>
    [Template(Folder + "Invocation")]
    static void Invocation(SceneObject root) => root.Add<CoordAnimationV2>(cast =>
    {
        cast.lookAtTarget = true;
        cast.soundClips = Sounds("magic", "magic2", "magic3");
        foreach (var hand in (string[])["RightHand", "LeftHand"])
            cast.particleSlots.Add(new() { slotName = hand, fallbackPrefab = Art("SpiritBolt"), delay = 0.3f, duration = 1.1f });
    });

    [Template(Folder + "Blessing")]
    static void Blessing(SceneObject root) => root.Add<CoordParticleEffect>(effect =>
    {
        effect.particleObject = Art("Blessing");
        effect.target = CoordinatedEffectTarget.Target;
        effect.duration = 2.5f;
        ForEveryGender(effect, "heal");
    });

    [Template(Folder + "Sparks")]
    static void Sparks(SceneObject root) => root.Add<OptimizedCoordParticleEffect>(effect =>
    {
        effect.regularVFX = Art("Sparks");
        effect.target = CoordinatedEffectTarget.Target;
        effect.duration = 1;
    });

    [Template(Folder + "Hit")]
    static void Hit(SceneObject root) => root.Add<CoordHitEffect>(hit =>
    {
        hit.hitObject = Art("ArrowHit");
        hit.hitSlot = Breast;
        hit.hitSound = Sounds("hit", "hit2", "hit3");
        hit.duration = 0.8f;
    });

    /// <summary>A blessing, which is of gold from level 100 on.</summary>
    [Template(Folder + "Grace")]
    static void Grace(SceneObject root) => root.Add<CoordParticleEffectSwitcher>(switcher =>
    {
        switcher.normalEffectPrefab = Resources.Load<Template>(Folder + "Blessing");
        switcher.prestigeEffectPrefab = new("Golden Grace", golden => golden.Add<CoordParticleEffect>(effect =>
        {
            effect.particleObject = Art("LevelUp");
            effect.target = CoordinatedEffectTarget.Target;
            effect.duration = 2.5f;
        }));
    });

    static Template? Art(string name) => Resources.Load<Template>("Effects/" + name);

    static List<SoundClip> Sounds(params string[] names) => [.. Life.Sounds(names)];

    static void ForEveryGender(SocketEffect effect, params string[] sounds)
    {
        effect.genderIds = [0];
        effect.genderClips = [new() { soundClip = [.. Sounds(sounds)] }];
        effect.maxDistance = 30;
    }
}
