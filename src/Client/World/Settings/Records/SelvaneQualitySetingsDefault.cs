namespace Selvane;

/// <summary>One quality level, with all that it sets.</summary>
public sealed class SelvaneQualitySetingsDefault
{
    public string name = "";
    public int pixelLightCount = 3;
    /// <summary>How often the size of textures is halved.</summary>
    public int masterTextureLimit;
    /// <summary>0 none, 1 where a texture asks for it, 2 everywhere.</summary>
    public int anisotropicFiltering = 2;
    public bool softParticles;
    public bool realtimeReflectionProbes;
    public bool billboardsFaceCameraPosition;
    public int shadows;
    public int shadowResolution;
    /// <summary>In metres.</summary>
    public float shadowDistance;
    /// <summary>How often the distance is cut, near parts getting finer shadows than far ones: 1 to 4.</summary>
    public int shadowCascades = 2;
    /// <summary>Bones that move a vertex; 0 for as many as the model has.</summary>
    public int blendWeights;
    public int verticalSync = 1;
    public float lodBias = 2;
    public int particleRaycastBudget = 4096;
    /// <summary>Whether bloom and the other effects are laid over the picture at all.</summary>
    public bool imagePasses = true;

    public void Apply()
    {
        Quality.LightLimit = pixelLightCount;
        Quality.TextureLimit = masterTextureLimit;
        Quality.Anisotropy = anisotropicFiltering switch { 0 => 1, 1 => 4, _ => 8 };
        Quality.SoftParticles = softParticles;
        Quality.FineMirrors = realtimeReflectionProbes;
        Quality.Shadows = ShadowsOf(shadows) ?? Quality.Shadows;
        Quality.ShadowResolution = ShadowResolutionOf(shadowResolution) ?? Quality.ShadowResolution;
        Quality.ShadowDistance = shadowDistance;
        Quality.ShadowSlices = shadowCascades;
        Quality.SkinWeights = blendWeights is 0 ? 4 : blendWeights;
        Quality.VerticalSync = verticalSync > 0;
        Quality.DetailBias = lodBias;
        Quality.ParticleRayBudget = particleRaycastBudget;
        Quality.ImagePasses = imagePasses;
    }

    internal static ShadowQuality? ShadowsOf(int mode) =>
        mode switch { 0 => ShadowQuality.Off, 1 => ShadowQuality.Hard, 2 => ShadowQuality.Soft, _ => null };

    /// <summary>From low to very high.</summary>
    internal static int? ShadowResolutionOf(int step) => step switch { 0 => 512, 1 => 1024, 2 => 1536, 3 => 2048, _ => null };
    internal static int? StepOfShadowResolution(int texels) => texels switch { 512 => 0, 1024 => 1, 1536 => 2, 2048 => 3, _ => null };
}
