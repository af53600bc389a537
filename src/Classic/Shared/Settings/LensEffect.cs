/*
 * Switches picture effects on and off and sets how edges are smoothed, by writing to the video
 * settings and then having SelvaneSettings apply them. The private constructor keeps the effects
 * to a fixed set, each with a pair of delegates that reach its own flag. Values are not cached
 * here, so a read gives what the settings hold at that moment. SelvaneSettings.Instance must exist
 * before a value is read or set, though not for the effects themselves to be made.
 */
namespace Selvane;

/// <summary>An effect over the finished picture, which can be switched off.</summary>
public sealed class LensEffect
{
    /// <summary>
    /// The place of a caption is the number that Smoothness carries, so 0 is "None" and 3 is
    /// "Temporal"; reordering them would change what a stored number means.
    /// </summary>
    static readonly string[] smoothness = ["None", "Fast Approximate", "Subpixel Morphological", "Temporal"];

    public static readonly LensEffect
        AmbientOcclusion = new("AmbientOcclusion", static video => video.ambientOcclusion, static (video, on) => video.ambientOcclusion = on),
        DepthOfField = new("DepthOfField", static video => video.depthOfField, static (video, on) => video.depthOfField = on),
        Bloom = new("Bloom", static video => video.bloom, static (video, on) => video.bloom = on),
        Vignette = new("Vignette", static video => video.vignette, static (video, on) => video.vignette = on),
        ChromaticAberration = new("ChromaticAberration", static video => video.chromaticAberration, static (video, on) => video.chromaticAberration = on),
        MotionBlur = new("MotionBlur", static video => video.motionBlur, static (video, on) => video.motionBlur = on),
        AutoExposure = new("AutoExpose", static video => video.autoExposure, static (video, on) => video.autoExposure = on),
        ColorGrading = new("ColorGrading", static video => video.colorGrading, static (video, on) => video.colorGrading = on),
        Dithering = new("Dithering", static video => video.dithering, static (video, on) => video.dithering = on),
        Reflections = new("ScreenSpaceReflection", static video => video.screenSpaceReflections, static (video, on) => video.screenSpaceReflections = on),
        ContactShadows = new("ScreenSpaceShadows", static video => video.screenSpaceShadows, static (video, on) => video.screenSpaceShadows = on),
        LightShafts = new("VolumetricCamera", static video => video.volumetricCamera, static (video, on) => video.volumetricCamera = on),
        Fog = new("VolumetricFog", static video => video.volumetricFog, static (video, on) => video.volumetricFog = on);

    /// <summary>
    /// Static fields are initialised in the order of the text, so this list must stay below the
    /// effects; above them it would be filled with nulls. A new effect has to be added here by
    /// hand.
    /// </summary>
    public static readonly IReadOnlyList<LensEffect> All =
    [
        AmbientOcclusion, DepthOfField, Bloom, Vignette, ChromaticAberration, MotionBlur, AutoExposure, ColorGrading, Dithering, Reflections,
        ContactShadows, LightShafts, Fog,
    ];

    readonly Func<SelvaneVideoSettings, bool> read;
    readonly Action<SelvaneVideoSettings, bool> write;

    LensEffect(string name, Func<SelvaneVideoSettings, bool> read, Action<SelvaneVideoSettings, bool> write)
    {
        Name = name;
        this.read = read;
        this.write = write;
    }

    public string Name { get; }

    public bool IsOn
    {
        get => read(Video);
        set
        {
            write(Video, value);
            SelvaneSettings.Instance!.ApplyCamEffect();
        }
    }

    /// <summary>How the edges of things are smoothed: from not at all to the most costly way.</summary>
    public static IEnumerable<string> SmoothnessCaptions => smoothness.Select(Translations.Say);

    public static int Smoothness
    {
        get => Video.antialiasing;
        set
        {
            // The number is stored as given, without a range check, and both fields are written
            // before the two calls that apply them.
            Video.antialiasing = value;
            Video.hasOwnAntialiasing = true;
            SelvaneSettings.Instance!.ApplyCamEffect();
            SelvaneSettings.Instance.ApplyCustomQuality();
        }
    }

    static SelvaneVideoSettings Video => SelvaneSettings.Instance!.GetVideoSettings();
}
