namespace Selvane;

// What can be set one by one. The record keeps the places in the lists.
public sealed partial class UIGraphicSettings
{
    static readonly string[] shadowTerms = ["Disable", "HardOnly", "All"];
    static readonly string[] distanceTerms = ["VeryLow", "Low", "Medium", "High", "VeryHigh"];
    static readonly string[] fourTerms = ["Low", "Medium", "High", "VeryHigh"];
    static readonly string[] sixTerms = [.. distanceTerms, "UltraHigh"];
    static readonly string[] antialiasingTerms = ["None", "Fast Approximate", "Subpixel Morphological", "Temporal"];

    public CanvasDropDown? shadowsDropdown, shadowDistanceDropdown, shadowResolutionDropdown, lodBiasDropdown, particleRaycastBudgetDropdown;
    public CanvasDropDown? masterTextureLimitDropdown, antialiasingDropdown;
    public CanvasToggle? verticalSyncToggle, softParticlesToggle;

    public CanvasToggle? ambiertOcclusionsToggle, depthOfFieldToggle, vignetteToggle, bloomToggle, chromaticAberrationToggle, motionBlurToggle;
    public CanvasToggle? autoExposureToggle, colorGradingToggle, ditheringToggle, screenSpaceReflectionsToggle, screenSpaceToggle;
    public CanvasToggle? volumetricCameraToggle, volumetricFogToggle;

    (CanvasToggle? Toggle, Func<SelvaneVideoSettings, bool> IsOn)[] Effects =>
    [
        (ambiertOcclusionsToggle, static video => video.ambientOcclusion), (depthOfFieldToggle, static video => video.depthOfField),
        (vignetteToggle, static video => video.vignette), (bloomToggle, static video => video.bloom),
        (chromaticAberrationToggle, static video => video.chromaticAberration), (motionBlurToggle, static video => video.motionBlur),
        (autoExposureToggle, static video => video.autoExposure), (colorGradingToggle, static video => video.colorGrading),
        (ditheringToggle, static video => video.dithering), (screenSpaceReflectionsToggle, static video => video.screenSpaceReflections),
        (screenSpaceToggle, static video => video.screenSpaceShadows), (volumetricCameraToggle, static video => video.volumetricCamera),
        (volumetricFogToggle, static video => video.volumetricFog),
    ];

    public void ChangeShadows(int place) => Change(video => video.shadows = place);
    public void ChangeShadowsDist(int place) => Change(video => video.shadowDistance = place);
    public void ChangeShadowsRez(int place) => Change(video => video.shadowResolution = place);
    public void ChangeSync(bool isOn) => Change(video => video.verticalSync = isOn ? 1 : 0);
    public void ChangeLodbias(int place) => Change(video => video.lodBias = place);
    public void ChangeBudget(int place) => Change(video => video.particleRaycastBudget = place);
    public void ChangeTexture(int place) => Change(video => video.masterTextureLimit = place);
    public void ChangeSoftParticels(bool isOn) => Change(video => video.softParticles = isOn);

    /// <summary>For all effects on the picture. One that the page lacks stays as it is.</summary>
    public void ChangeEffects()
    {
        var video = Video;
        video.ambientOcclusion = ambiertOcclusionsToggle?.IsOn ?? video.ambientOcclusion;
        video.depthOfField = depthOfFieldToggle?.IsOn ?? video.depthOfField;
        video.vignette = vignetteToggle?.IsOn ?? video.vignette;
        video.bloom = bloomToggle?.IsOn ?? video.bloom;
        video.chromaticAberration = chromaticAberrationToggle?.IsOn ?? video.chromaticAberration;
        video.motionBlur = motionBlurToggle?.IsOn ?? video.motionBlur;
        video.autoExposure = autoExposureToggle?.IsOn ?? video.autoExposure;
        video.colorGrading = colorGradingToggle?.IsOn ?? video.colorGrading;
        video.dithering = ditheringToggle?.IsOn ?? video.dithering;
        video.screenSpaceReflections = screenSpaceReflectionsToggle?.IsOn ?? video.screenSpaceReflections;
        video.screenSpaceShadows = screenSpaceToggle?.IsOn ?? video.screenSpaceShadows;
        video.volumetricCamera = volumetricCameraToggle?.IsOn ?? video.volumetricCamera;
        video.volumetricFog = volumetricFogToggle?.IsOn ?? video.volumetricFog;
        video.antialiasing = antialiasingDropdown?.Value ?? video.antialiasing;
        Settings.ApplyCamEffect();
    }

    /// <summary>The other options stay what the level has made them.</summary>
    void Change(Action<SelvaneVideoSettings> set)
    {
        if (!Video.customSettings) Settings.ReadBackQuality();
        set(Video);
        Video.customSettings = true;
        Settings.ApplyCustomQuality();
        qualitySelect?.SetSilently(Quality.Levels.Count);
    }

    void ShowOptions()
    {
        // The record may still hold what was set before the level was chosen.
        if (!Video.customSettings) Settings.ReadBackQuality();
        ShowChoice(shadowsDropdown, shadowTerms, Video.shadows);
        ShowChoice(shadowDistanceDropdown, distanceTerms, Video.shadowDistance);
        ShowChoice(shadowResolutionDropdown, fourTerms, Video.shadowResolution);
        ShowChoice(lodBiasDropdown, sixTerms, Video.lodBias);
        ShowChoice(particleRaycastBudgetDropdown, sixTerms, Video.particleRaycastBudget);
        ShowChoice(masterTextureLimitDropdown, fourTerms, Video.masterTextureLimit);
        verticalSyncToggle?.SetSilently(Video.verticalSync == 1);
        softParticlesToggle?.SetSilently(Video.softParticles);
    }
}
