/*
 * Builds the effects that push, pull or carry somebody, or shake the camera. Each template adds
 * the component for the movement and then calls Raise for the dust or wind that goes with it, at
 * the caster or the target.
 */
using Selvane;

namespace Qel;

// What moves somebody, or the ground.
static partial class CoordinatedEffects
{
    [Template(Folder + "Push")]
    static void Push(SceneObject root)
    {
        root.Add<CoordKnockback>(push => (push.knockbackDistance, push.lockRotation) = (4, 1));
        // Raise has no parameter for parentSlot, so it is set on the effect that it returns. Only
        // this effect has the sound; the dust at the target stays silent, so that one push is
        // heard once.
        Raise(root, "Gust", CoordinatedEffectTarget.Caster, "gust").parentSlot = false;
        Raise(root, "Dust", CoordinatedEffectTarget.Target);
    }

    [Template(Folder + "Pull")]
    static void Pull(SceneObject root)
    {
        root.Add<CoordKnockback>(pull =>
        {
            pull.pullToCaster = true;
            pull.pullStopDistance = 2;
            pull.knockbackDuration = 0.4f;
        });
        Raise(root, "Dust", CoordinatedEffectTarget.Target, "gust");
    }

    [Template(Folder + "Dash")]
    static void Dash(SceneObject root)
    {
        root.Add<CoordLockMove>(dash =>
        {
            // At a steady 15 for 0.4 seconds this covers 6 units. Both locks last as long as the
            // movement, so change the three times together.
            dash.moveCharacter = true;
            dash.moveSpeed = 15;
            dash.duringTime = 0.4f;
            dash.lockMove = 0.4f;
            dash.lockRotation = 0.4f;
        });
        Raise(root, "Dust", CoordinatedEffectTarget.Caster, "gust");
    }

    [Template(Folder + "Dodge")]
    static void Dodge(SceneObject root)
    {
        root.Add<CoordLockMove>(dodge =>
        {
            dodge.dodgeCharacter = true;
            // Shorter than a dash: 11 for 0.35 seconds makes 3.85 units. No lock on rotation is
            // set here.
            dodge.moveSpeed = 11;
            dodge.duringTime = 0.35f;
            dodge.lockMove = 0.35f;
        });
        Raise(root, "Dust", CoordinatedEffectTarget.Caster, "jump");
    }

    [Template(Folder + "Quake")]
    static void Quake(SceneObject root)
    {
        root.Add<SelvaneShakeCamera>(shake =>
        {
            shake.activationDelay = 0.05f;
            shake.activationDuration = 0.3f;
            shake.ShakePower = new(0.03f, 0.1f, 0);
        });
        Raise(root, "Gust", CoordinatedEffectTarget.Caster, "fall").parentSlot = false;
    }

    /// <summary>Dust or wind at somebody's feet.</summary>
    static CoordParticleEffect Raise(SceneObject root, string art, CoordinatedEffectTarget at, string? sound = null) =>
        root.Add<CoordParticleEffect>(effect =>
        {
            effect.particle = Art(art);
            effect.target = at;
            // Without a sound the clips, the gender and the hearing distance are all left as the
            // component has them.
            if (sound is not null) ForEveryGender(effect, sound);
        });
}
