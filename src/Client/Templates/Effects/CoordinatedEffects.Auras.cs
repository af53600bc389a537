using Selvane;
using static Selvane.CoordEffectPriorityManager;

namespace Qel;

// What lasts on somebody for as long as the server says, and gives way to what ranks higher.
static partial class CoordinatedEffects
{
    [Template(Folder + "Wings")]
    static void Wings(SceneObject root) => Aura(root, "Wings", LAYER_WINGS).slot = "Wings";

    /// <summary>Wings that give way to a patron's wing skin, as they do under this name.</summary>
    [Template(Folder + "PermaWings")]
    static void PermaWings(SceneObject root) => Wings(root);

    [Template(Folder + "Shield")]
    static void Shield(SceneObject root) => Aura(root, "Shield", LAYER_SHIELD, shieldName: "ward");

    [Template(Folder + "SpecialShield")]
    static void SpecialShield(SceneObject root) => Aura(root, "SpecialShield", LAYER_SPECIAL_SHIELD, shieldName: "aegis");

    static CoordParticleEffect Aura(SceneObject root, string art, string layer, string? shieldName = null) => root.Add<CoordParticleEffect>(effect =>
    {
        effect.target = CoordinatedEffectTarget.Target;
        effect.duration = 6;
        ForEveryGender(effect, "ward");
        effect.particleObject = new(art, aura =>
        {
            Art(art)?.Fill(aura);
            aura.Layer = Layers.Number(layer);
            aura.Add<CoordEffectPriorityRegistrar>();
            if (shieldName is not null) aura.Add<ShieldEndListener>(listener => listener.shieldName = shieldName);
        });
    });
}
