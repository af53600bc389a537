/*
 * Handles the picture options that are set one at a time, and the lens effects. A changed control
 * goes through one of the two Change overloads, which store the value and then show the quality
 * level again, since a single option can alter which level counts as chosen. ShowOptions is the
 * way back: updParam calls it to fill the controls silently from what is stored. Effects pairs
 * toggles with lens effects, and both reading and writing run over that one table.
 */
namespace Selvane;

// What can be set one by one.
public sealed partial class UIGraphicSettings
{
    public CanvasDropDown? shadowsDropdown, shadowDistanceDropdown, shadowResolutionDropdown, lodBiasDropdown, particleRaycastBudgetDropdown;
    public CanvasDropDown? masterTextureLimitDropdown, antialiasingDropdown;
    public CanvasToggle? verticalSyncToggle, softParticlesToggle;

    public CanvasToggle? ambiertOcclusionsToggle, depthOfFieldToggle, vignetteToggle, bloomToggle, chromaticAberrationToggle, motionBlurToggle;
    public CanvasToggle? autoExposureToggle, colorGradingToggle, ditheringToggle, screenSpaceReflectionsToggle, screenSpaceToggle;
    public CanvasToggle? volumetricCameraToggle, volumetricFogToggle;

    (CanvasToggle? Toggle, LensEffect Effect)[] Effects =>
    [
        (ambiertOcclusionsToggle, LensEffect.AmbientOcclusion), (depthOfFieldToggle, LensEffect.DepthOfField),
        (vignetteToggle, LensEffect.Vignette), (bloomToggle, LensEffect.Bloom),
        (chromaticAberrationToggle, LensEffect.ChromaticAberration), (motionBlurToggle, LensEffect.MotionBlur),
        (autoExposureToggle, LensEffect.AutoExposure), (colorGradingToggle, LensEffect.ColorGrading),
        (ditheringToggle, LensEffect.Dithering), (screenSpaceReflectionsToggle, LensEffect.Reflections),
        (screenSpaceToggle, LensEffect.ContactShadows), (volumetricCameraToggle, LensEffect.LightShafts),
        (volumetricFogToggle, LensEffect.Fog),
    ];

    /// <summary>
    /// The step is a place among the option's captions, the same number that ShowOption selects.
    /// </summary>
    public void ChangeShadows(int step) => Change(PictureOption.Shadows, step);
    public void ChangeShadowsDist(int step) => Change(PictureOption.ShadowDistance, step);
    public void ChangeShadowsRez(int step) => Change(PictureOption.ShadowResolution, step);
    public void ChangeLodbias(int step) => Change(PictureOption.Shapes, step);
    public void ChangeBudget(int step) => Change(PictureOption.ParticleRays, step);
    public void ChangeTexture(int step) => Change(PictureOption.Textures, step);
    /// <summary>
    /// Kept as a number: on is 1, off is 0. ShowOptions shows exactly 1 as on, so a stored 2 would
    /// appear as off.
    /// </summary>
    public void ChangeSync(bool isOn) => Change(video => video.verticalSync = isOn ? 1 : 0);
    public void ChangeSoftParticels(bool isOn) => Change(video => video.softParticles = isOn);

    /// <summary>For all effects on the picture. One that the page lacks stays as it is.</summary>
    public void ChangeEffects()
    {
        // Compares first, so that one click among the thirteen toggles sets one effect and leaves
        // the others untouched.
        foreach (var (toggle, effect) in Effects)
            if (toggle is not null && toggle.IsOn != effect.IsOn) effect.IsOn = toggle.IsOn;
        if (antialiasingDropdown is not null && antialiasingDropdown.Value != LensEffect.Smoothness)
            LensEffect.Smoothness = antialiasingDropdown.Value;
    }

    void Change(PictureOption option, int step)
    {
        option.Choose(step);
        // The changed control already has its new value, so the quality list alone is shown again.
        ShowQuality();
    }

    void Change(Action<SelvaneVideoSettings> set)
    {
        PictureQuality.Change(set);
        ShowQuality();
    }

    void ShowOptions()
    {
        // Runs before any option is read, so that the controls show what it leaves behind.
        PictureQuality.FollowTheLevel();
        ShowOption(shadowsDropdown, PictureOption.Shadows);
        ShowOption(shadowDistanceDropdown, PictureOption.ShadowDistance);
        ShowOption(shadowResolutionDropdown, PictureOption.ShadowResolution);
        ShowOption(lodBiasDropdown, PictureOption.Shapes);
        ShowOption(particleRaycastBudgetDropdown, PictureOption.ParticleRays);
        ShowOption(masterTextureLimitDropdown, PictureOption.Textures);
        verticalSyncToggle?.SetSilently(Video.verticalSync == 1);
        softParticlesToggle?.SetSilently(Video.softParticles);
    }

    static void ShowOption(CanvasDropDown? list, PictureOption option)
    {
        // Captions come before the step, which is a place among them. Without a list neither line
        // does anything, and the captions are not even read.
        list?.Options = [.. option.Captions];
        list?.SetSilently(option.Step);
    }
}
