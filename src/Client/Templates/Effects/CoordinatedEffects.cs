using Selvane;

namespace Qel;

/// <summary>The effects that the server can start by name.</summary>
static class CoordinatedEffects
{
    [Template("Content/CoordinatedEffects/Blessing")]
    static void Blessing(SceneObject root) => root.Add<CoordParticleEffect>(effect =>
        (effect.particleObject, effect.target, effect.duration) = (Resources.Load<Template>("Effects/Blessing"), CoordinatedEffectTarget.Target, 2.5f));

    [Template("Content/CoordinatedEffects/Sparks")]
    static void Sparks(SceneObject root) => root.Add<CoordParticleEffect>(effect =>
        (effect.particleObject, effect.target, effect.duration) = (Resources.Load<Template>("Effects/Sparks"), CoordinatedEffectTarget.Target, 1));

    [Template("Content/CoordinatedEffects/Dodge")]
    static void Dodge(SceneObject root) => root.Add<CoordDodge>(effect => effect.duration = 0.35f);

    [Template("Content/CoordinatedEffects/Swing")]
    static void Swing(SceneObject root) => root.Add<CoordSwing>(effect => effect.duration = 1);
}
