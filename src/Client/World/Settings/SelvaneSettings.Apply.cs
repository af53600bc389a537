namespace Selvane;

// Brings the settings to the sound, the picture and the language.
public sealed partial class SelvaneSettings
{
    static readonly float[] shadowDistances = [50, 100, 150, 300, 500];
    static readonly float[] lodBiases = [0.3f, 0.4f, 0.7f, 1, 1.5f, 2];
    static readonly int[] rayBudgets = [4, 16, 64, 256, 1024, 2048];

    List<PostVolume> postProcessVolumes = [], postProcessPipelineVolumes = [];

    /// <summary>The groups of sounds, whose volumes the player sets.</summary>
    public Mixer? masterMixer = Mixer.Main;

    /// <summary>The record has been written over the picture's quality; whoever has the last word on it speaks now.</summary>
    public static event Action? QualityApplied;

    /// <summary>The effects over a scene's finished picture. A new list is switched at once as the player likes it.</summary>
    public List<PostVolume> PostProcessVolumes
    {
        get => postProcessVolumes;
        set
        {
            postProcessVolumes = value;
            ApplyCamEffect();
        }
    }

    public List<PostVolume> PostProcessPipelineVolumes
    {
        get => postProcessPipelineVolumes;
        set
        {
            postProcessPipelineVolumes = value;
            ApplyCamEffect();
        }
    }

    public void applySettings()
    {
        ApplyVolumes();
        ApplyQuality();
        ApplyCamEffect();
    }

    void ApplyVolumes()
    {
        foreach (var channel in AudioChannel.All) masterMixer?.SetVolume(channel.MixerParam, channel.LevelOf(settings.audioSettings));
    }

    void ApplyQuality()
    {
        Quality.Level = settings.videoSettings.quality;
        ApplyLevel();
        ApplyCustomQuality();
    }

    /// <summary>Puts the player's quality level in force. A preset may have more to say.</summary>
    public void ApplyLevel()
    {
        _defaultQualitySettings.ElementAtOrDefault(settings.videoSettings.quality)?.Apply();
        ApplySamples();
    }

    /// <summary>The values that the player has set one by one, which hold over the level and over the preset.</summary>
    public void ApplyCustomQuality()
    {
        var video = settings.videoSettings;
        if (video.customSettings || video.hasOwnAntialiasing) ApplySamples();
        if (!video.customSettings) return;
        if (SelvaneQualitySetingsDefault.ShadowsOf(video.shadows) is { } shadows) Quality.Shadows = shadows;
        if (video.shadowDistance >= 0 && video.shadowDistance < shadowDistances.Length)
            Quality.ShadowDistance = shadowDistances[video.shadowDistance];
        if (SelvaneQualitySetingsDefault.ShadowResolutionOf(video.shadowResolution) is { } resolution) Quality.ShadowResolution = resolution;
        Quality.VerticalSync = video.verticalSync > 0;
        if (video.lodBias >= 0 && video.lodBias < lodBiases.Length) Quality.DetailBias = lodBiases[video.lodBias];
        if (video.particleRaycastBudget >= 0 && video.particleRaycastBudget < rayBudgets.Length)
            Quality.ParticleRayBudget = rayBudgets[video.particleRaycastBudget];
        if (video.masterTextureLimit is >= 0 and <= 3) Quality.TextureLimit = 3 - video.masterTextureLimit;
        Quality.SoftParticles = video.softParticles;
    }

    /// <summary>
    /// Sets the steps of the record to what the level consists of, for the player to change it from there. What lies on no step stays.
    /// </summary>
    public void ReadBackQuality()
    {
        var video = settings.videoSettings;
        video.shadows = (int)Quality.Shadows;
        video.shadowDistance = Array.IndexOf(shadowDistances, Quality.ShadowDistance) is >= 0 and var distance
            ? distance
            : shadowDistances.Length - 1;
        video.shadowResolution = SelvaneQualitySetingsDefault.StepOfShadowResolution(Quality.ShadowResolution) ?? video.shadowResolution;
        video.verticalSync = Quality.VerticalSync ? 1 : 0;
        if (Array.IndexOf(lodBiases, Quality.DetailBias) is >= 0 and var bias) video.lodBias = bias;
        if (Array.FindLastIndex(rayBudgets, budget => budget <= Quality.ParticleRayBudget) is >= 0 and var rays) video.particleRaycastBudget = rays;
        video.masterTextureLimit = 3 - Quality.TextureLimit;
        video.softParticles = Quality.SoftParticles;
    }

    /// <summary>Chooses a quality level, which takes the place of all that was set one by one.</summary>
    public void ChooseLevel(int level)
    {
        settings.videoSettings.customSettings = false;
        settings.videoSettings.quality = level;
        ApplyQuality();
        ApplyCamEffect();
    }

    /// <summary>Switches the effects on the picture, the smoothing of edges, the language and the density of grass.</summary>
    public void ApplyCamEffect()
    {
        var video = settings.videoSettings;
        foreach (var effect in postProcessVolumes.Concat(postProcessPipelineVolumes)
            .Where(volume => volume.Exists()).SelectMany(volume => volume.Effects))
            effect.Enabled = IsWanted(effect.Name, video) ?? effect.Enabled;
        ApplySamples();
        Quality.GrassDensity = video.detailObjectDensity;
        if (settings.generalSettings.language is { } language) Translations.Current = language;
        QualityApplied?.Invoke();
    }

    void ApplySamples()
    {
        if (settings.videoSettings.antialiasing is >= 0 and <= 3 and var step) Quality.Samples = 1 << step;
    }

    static bool? IsWanted(string effect, SelvaneVideoSettings video) => effect switch
    {
        "Bloom" => video.bloom,
        "DepthOfField" => video.depthOfField,
        "Vignette" => video.vignette,
        "AmbientOcclusion" => video.ambientOcclusion,
        "AutoExposure" => video.autoExposure,
        "ChromaticAberration" => video.chromaticAberration,
        "ColorGrading" => video.colorGrading,
        "Dithering" => video.dithering,
        "MotionBlur" => video.motionBlur,
        "ScreenSpaceReflections" => video.screenSpaceReflections,
        _ => null,
    };
}
