using Selvane;

namespace Qel;

// The preset has the last word on the picture, and low-RAM mode over the preset.
public sealed partial class QelPerfGuards
{
    /// <summary>More would double the distances at which a software renderer draws bodies in full.</summary>
    const float SoftwareLodBias = 1;

    public static bool PresetAfterQualitySwitch = true;
    public static float LodBiasLow = 1, LodBiasMedium = 1.5f, LodBiasHigh = 2, LodBiasUltra = 2, LodBiasDefault = 2;

    /// <summary>Whether low-RAM mode also lowers what the preset has set.</summary>
    public static bool LowTier = true;
    public static int LowTierMaxExtraLights = 1;
    public static float LowTierLodBias = 1;

    static bool IsLowTier => LowTier && LowRamMode;

    static float LodBiasFor(string presetName) => presetName switch
    {
        "Low" => LodBiasLow,
        "Medium" => LodBiasMedium,
        "High" => LodBiasHigh,
        "Ultra" => LodBiasUltra,
        _ => LodBiasDefault,
    };

    void OnQualityApplied()
    {
        if (PresetAfterQualitySwitch) QualityPresetApplier.Instance.Apply(QualityPresetApplier.Instance.Current, persist: false);
        KeepLodBias();
        ApplyLowRam();
        // An effect that was just switched on shows at once.
        postEffects.LookAgain();
        nextRound = 0;
    }

    static void KeepLodBias()
    {
        if (!PresetAfterQualitySwitch || QualityPresetApplier.Instance.Current is not { } preset) return;
        if (SelvaneSettings.Instance?.GetVideoSettings() is { customSettings: true }) return;
        var bias = LodBiasFor(preset.displayName);
        if (IsLowTier) bias = MathF.Min(bias, LowTierLodBias);
        Quality.DetailBias = Quality.IsSoftware ? MathF.Min(bias, SoftwareLodBias) : bias;
    }

    static void ApplyLowTier()
    {
        if (!IsLowTier) return;
        Quality.SkinWeights = (int)SkinWeights.TwoBones;
        Quality.Anisotropy = 1;
        Quality.DetailBias = MathF.Min(Quality.DetailBias, LowTierLodBias);
        Quality.LightLimit = Math.Min(Quality.LightLimit, LowTierMaxExtraLights);
    }
}
