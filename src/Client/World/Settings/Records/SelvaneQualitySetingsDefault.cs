namespace Selvane;

/// <summary>What a quality level consists of.</summary>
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
    public int shadowCascades;
    /// <summary>Bones that move a vertex; 0 for as many as the model has.</summary>
    public int blendWeights;
    public int verticalSync = 1;
    public float lodBias = 2;
    public int particleRaycastBudget = 4096;
}
