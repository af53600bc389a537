/*
 * Sorts registered effects by the layer of their object into three lists, each in order of
 * arrival, and works out afresh after a change which of them may be seen. Registrars call Register
 * and Unregister, which lead to Reevaluate; that drops destroyed entries but only hides living
 * ones, so a hidden effect can return.
 */
namespace Selvane;

/// <summary>
/// Keeps a character from being buried under what lasts on it. A special shield hides shields, and any shield hides wings;
/// of shields of one rank only the newest shows. An effect's layer tells its rank.
/// </summary>
public sealed class CoordEffectPriorityManager : Component
{
    public const string LAYER_WINGS = "VFXWings", LAYER_SHIELD = "VFXShield", LAYER_SPECIAL_SHIELD = "VFXSpecialShield";
    const string Tag = "[CoordEffectPriorityManager]";

    readonly int layerWings = Layers.Number(LAYER_WINGS), layerShield = Layers.Number(LAYER_SHIELD);
    readonly int layerSpecialShield = Layers.Number(LAYER_SPECIAL_SHIELD);
    readonly List<CoordEffectPriorityRegistrar> wingsEffects = [], shieldEffects = [], specialShieldEffects = [];

    /// <summary>
    /// The order must match that of the layer numbers in Register, where the index of the layer
    /// picks the list.
    /// </summary>
    List<CoordEffectPriorityRegistrar>[] Tiers => [wingsEffects, shieldEffects, specialShieldEffects];

    protected override void OnCreated()
    {
        if (layerWings < 0 || layerShield < 0 || layerSpecialShield < 0)
            Log.Error($"{Tag} Missing VFX layers! Wings={layerWings} Shield={layerShield} SpecialShield={layerSpecialShield}.");
    }

    public void Register(CoordEffectPriorityRegistrar registrar)
    {
        var layer = registrar.Object.Layer;
        // An unknown layer gives index -1, for which ElementAtOrDefault yields null.
        if (Tiers.ElementAtOrDefault(Array.IndexOf([layerWings, layerShield, layerSpecialShield], layer)) is not { } tier)
        {
            Log.Warning($"{Tag} '{registrar.Name}' has unrecognized VFX layer ({layer}). Ignoring.");
            return;
        }
        if (!tier.Contains(registrar)) tier.Add(registrar);
        Reevaluate();
    }

    public void Unregister(CoordEffectPriorityRegistrar registrar)
    {
        foreach (var tier in Tiers) tier.Remove(registrar);
        Reevaluate();
    }

    public void Reevaluate()
    {
        foreach (var tier in Tiers) tier.RemoveAll(static registrar => registrar.Destroyed);
        // With shields A and B and special shield S, only S shows; when S goes B shows, and after
        // B, A. Wings return once no shield is left.
        var shown = specialShieldEffects.LastOrDefault() ?? shieldEffects.LastOrDefault();
        foreach (var wings in wingsEffects) wings.SetVisualsEnabled(shown is null);
        foreach (var shield in shieldEffects.Concat(specialShieldEffects)) shield.SetVisualsEnabled(shield == shown);
    }
}
