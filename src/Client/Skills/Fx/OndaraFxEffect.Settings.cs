namespace Qel;

// One value for all effects of the client.
public sealed partial class OndaraFxEffect
{
    public enum ParticleSpinMode { WorldEuler, EmitterAxes }
    public enum UprightMode { Off, WingsOnly, All }
    public enum GlowMode { Off, Listed, AdditiveTextures, SkillEffects }
    public enum ModelBlendMode { Over, Premultiplied, Additive }
    public enum PlaneFixScope { Off, PlayerEffects, All }

    public const string OndaraWingSocketName = "OFX_Socket_Wing";

    /// <summary>The camera that effects face and measure distances from; the main one when this is null.</summary>
    public static Camera? RenderCamera;
    /// <summary>Silences all effects that are not <see cref="playerOwned"/>.</summary>
    public static bool AmbientMuted;
    public static int SoundStagesStarted;
    /// <summary>Seconds until a bone that was missed is looked for again.</summary>
    public static float MissRetry = 1;
    public static UprightMode UprightSprites = UprightMode.All;
    /// <summary>Colour curves run this many times as fast.</summary>
    public static float ColorCycles = 1;

    // Particles
    public static float ParticleDensity = 1, SkillParticleIntensity = 1.3f;
    public static ParticleSpinMode ParticleSpin = ParticleSpinMode.EmitterAxes;
    public static bool DrawLightStagesAsQuads;

    // Planes. The lift is in metres.
    public static PlaneFixScope DecalFullWidth = PlaneFixScope.PlayerEffects, PlanePremultipliedAlpha = PlaneFixScope.PlayerEffects;
    public static float DecalLift = 0.1f, PlaneAlphaGain = 1.5f;

    // Where wings sit
    public static bool OndaraWingSocket = true, WingFollowsSocket = true;
    public static Vector3 OndaraWingLocalUnits = new(-2, 0, 0), OndaraWingSocketLocalEuler = new(0, 0, -90);
    public static float OndaraWingPitchDeg = 7.3f, OndaraWingPitchTrimDeg;

    // How wings shine
    public static bool WingAuraTrails = true, WingGlow = true;
    public static float WingGlowIntensity = 1.6f, WingSaturation = 1.25f, WingPulse = 0.18f, WingPulsePeriod = 2.8f;
    public static float WingRim = 1.2f, WingRimPower = 2.2f, WingShimmer = 0.004f, WingShimmerSpeed = 0.8f;

    // How the models of skills shine
    public static GlowMode SkillGlow = GlowMode.SkillEffects;
    public static float SkillGlowIntensity = 1.5f, SkillGlowSaturation = 1.2f, SkillGlowDimGainMax = 2;

    // Materials
    public static bool EffectFog = true, FxIgnoreMipmapLimit = true;
    public static ModelBlendMode ModelBlend = ModelBlendMode.Premultiplied;
    public static Vector2 UvScrollPerSec, UvTiling = Vector2.One;
    public static float PolishSoften, PolishSoftenPlane, PolishDistortPlane, PolishDistortModel, PolishFresnel;
    public static float PolishIntensityAdditive = 1, PolishIntensityAlpha = 1;

    /// <summary>Changes nothing for as long as the engine draws in gamma space.</summary>
    public static bool LinearParticleColors = true;
    public static bool SoftParticles = true;

    static MixerGroup? sfxGroup;

    public static Camera? Cam => RenderCamera.Live() ?? Camera.Main;
    public static bool HasDepthTexture() => true;

    public static MixerGroup? SfxGroup() => sfxGroup ??= Selvane.SelvaneSettings.Instance?.masterMixer?.Find("SFX");
}
