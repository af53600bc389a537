using System.Globalization;

namespace Selvane;

/// <summary>Puts the player's quality preset in force before anything is drawn, and another one when a window asks for it.</summary>
public sealed class QualityPresetApplier : Component
{
    /// <summary>Comes with the preset's name, and its tier of effects by name and by number.</summary>
    public const string Changed = "QUALITY_PRESET_CHANGED";

    const string Folder = "Settings/QualityPresets", Key = "QualityPresetName";
    const int LeastRayBudget = 8;

    static QualityPresetApplier? instance;

    QualityPreset.Pipeline pipeline = new();

    public static QualityPresetApplier Instance => instance.Live() ?? new SceneObject("[QualityPresetApplier]").Add<QualityPresetApplier>();

    /// <summary>In their sort order.</summary>
    public IReadOnlyList<QualityPreset> Presets => field ??= LoadPresets();

    /// <summary>The one applied last, stored or not.</summary>
    public QualityPreset? Current { get; private set; }

    public string CurrentName => Current?.displayName ?? "";

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Bootstrap() => _ = Instance;

    protected override void OnCreated()
    {
        if (instance.Exists())
        {
            Object.Destroy();
            return;
        }
        instance = this;
        Object.Keep();
        ApplySaved();
    }

    public void ApplySaved() => Apply(Named(Preferences.GetText(Key)) ?? Presets.FirstOrDefault(), persist: false);

    public void ApplyByName(string presetName, bool persist)
    {
        var preset = Named(presetName);
        if (preset is null) Log.Warning($"[QualityPresetApplier] No preset named '{presetName}' — applied first.");
        Apply(preset ?? Presets.FirstOrDefault(), persist);
    }

    public void Apply(QualityPreset? preset, bool persist)
    {
        if (preset is null) return;
        Current = preset;
        if (persist) SelvaneSettings.Instance?.GetVideoSettings().hasOwnAntialiasing = false;
        pipeline = preset.pipelineAsset ?? pipeline;
        // It may leave something to the player's level, which an earlier preset has changed.
        SelvaneSettings.Instance?.ApplyLevel();
        SetQuality(preset);
        // What the player has set value by value stays in force.
        SelvaneSettings.Instance?.ApplyCustomQuality();
        if (persist)
        {
            Preferences.Set(Key, preset.displayName);
            Preferences.Save();
        }
        var tier = preset.vfxQuality;
        SelvaneEventSystem.DispatchIfHeard(Changed, preset.displayName, tier.ToString(), ((int)tier).ToString(CultureInfo.InvariantCulture));
    }

    void SetQuality(QualityPreset preset)
    {
        Quality.Samples = pipeline.samples ?? Quality.Samples;
        Quality.ImagePasses = pipeline.imagePasses ?? Quality.ImagePasses;
        Quality.SoftParticles = pipeline.softParticles ?? Quality.SoftParticles;
        if (pipeline.shadows is { } shadows)
        {
            Quality.Shadows = shadows.edges;
            Quality.ShadowDistance = shadows.distance;
            Quality.ShadowResolution = shadows.resolution;
            Quality.ShadowSlices = shadows.slices;
        }
        // Without a graphics processor no frame is so early that it could wait.
        Quality.VerticalSync = !Quality.IsSoftware && preset.vSyncCount > 0;

        Quality.LightLimit = pipeline.lightLimit;
        Quality.TextureLimit = Math.Clamp(preset.textureMipmapLimit, 0, 3);
        Quality.Anisotropy = preset.anisotropic == AnisotropicMode.Disable ? 1 : pipeline.anisotropy;
        Quality.ParticleRayBudget = Math.Max(preset.particleRaycastBudget, LeastRayBudget);
        Quality.SkinWeights = Math.Clamp((int)preset.skinWeights, 1, 4);
        Quality.FineMirrors = preset.realtimeReflectionProbes;
    }

    QualityPreset? Named(string name) => Presets.FirstOrDefault(preset => preset.displayName == name);

    static QualityPreset[] LoadPresets()
    {
        QualityPreset[] presets = [.. Resources.LoadAll<QualityPreset>(Folder).OrderBy(preset => preset.sortOrder)];
        if (presets.Length == 0) Log.Warning("[QualityPresetApplier] No presets found in content/settings/QualityPresets.");
        return presets;
    }
}
