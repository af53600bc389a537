namespace Selvane;

public enum AnisotropicMode { Disable, Enable, ForceEnable }

public enum SkinWeights { None = 0, OneBone = 1, TwoBones = 2, FourBones = 4, Unlimited = 255 }

public enum AAMode { Off, FXAA, SMAA, TAA }

public enum VfxQualityTier { Low, Medium, High }

/// <summary>A named bundle of graphics settings; each is a file in content/settings/QualityPresets.</summary>
public sealed class QualityPreset
{
    /// <summary>How pictures are drawn. What is null is left to the player's quality level.</summary>
    public sealed class Pipeline
    {
        /// <summary>For each pixel: 1, 2, 4 or 8.</summary>
        public int? samples;
        /// <summary>How sharp slanting textures are unless <see cref="anisotropic"/> forbids it, 1 to 16.</summary>
        public int anisotropy = 8;
        /// <summary>Whether bloom and the other effects are laid over the picture at all.</summary>
        public bool? imagePasses;
        public int lightLimit = 4;
        public Shadows? shadows;
        public bool? softParticles;
    }

    /// <summary>The shadows of sun and moon.</summary>
    public sealed class Shadows
    {
        public ShadowQuality edges = ShadowQuality.Soft;
        /// <summary>In metres.</summary>
        public float distance = 150;
        /// <summary>Texels along the side of each of the slices into which the distance is cut, 1 to 4.</summary>
        public int resolution = 1024, slices = 4;
    }

    /// <summary>Shown in the lists; a preset is found and remembered by it.</summary>
    public string displayName = "High";
    /// <summary>The lowest comes first, and is what a new player starts with.</summary>
    public int sortOrder = 2;
    /// <summary>Null keeps the one in force.</summary>
    public Pipeline? pipelineAsset;
    /// <summary>How often the size of textures is halved, 0 to 3.</summary>
    public int textureMipmapLimit;
    public AnisotropicMode anisotropic = AnisotropicMode.Enable;
    public int particleRaycastBudget = 256;
    public SkinWeights skinWeights = SkinWeights.FourBones;
    public bool realtimeReflectionProbes;
    /// <summary>Above 0 frames wait for the display.</summary>
    public int vSyncCount;

    // These only record what the pipeline is meant to hold.
    public bool bloom = true, vignette = true, colorGrading = true, autoExposure = true, softParticles = true;
    public bool depthOfField, motionBlur;
    public AAMode antiAliasing = AAMode.FXAA;

    /// <summary>For effects that leave out detail; they learn it from <see cref="QualityPresetApplier.Changed"/>.</summary>
    public VfxQualityTier vfxQuality = VfxQualityTier.High;
}
