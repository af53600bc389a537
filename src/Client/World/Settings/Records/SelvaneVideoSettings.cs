namespace Selvane;

public sealed class SelvaneVideoSettings
{
    /// <summary>Shows the frame rate.</summary>
    public bool fps;
    /// <summary>The quality level, by its number.</summary>
    public int quality = 5;
    /// <summary>
    /// Sets the values from here to <see cref="softParticles"/> over those of the level. Numbers outside of their range leave the level's.
    /// </summary>
    public bool customSettings;
    /// <summary>0 none, 1 hard ones, 2 soft ones too.</summary>
    public int shadows = 2;
    /// <summary>0 to 4, from 50 to 500 metres.</summary>
    public int shadowDistance = 150;
    /// <summary>0 to 3.</summary>
    public int shadowResolution = 1;
    public int verticalSync = 1;
    /// <summary>0 to 5, from a third of the distance at which shapes get simpler to twice of it.</summary>
    public int lodBias = 2;
    /// <summary>0 to 5.</summary>
    public int particleRaycastBudget = 4096;
    /// <summary>How fine textures are: 3 shows them at their full size.</summary>
    public int masterTextureLimit;
    public bool softParticles = true;

    // Effects that a camera may have.
    public bool occlusionEffect = true;
    public bool screenSpaceShadows = true;
    public bool volumetricFog = true;
    public bool volumetricCamera = true;
    /// <summary>Smooth edges: 0 none to 3.</summary>
    public int antialiasing;
    /// <summary>The player has chosen that by itself, and no preset changes it.</summary>
    public bool hasOwnAntialiasing;

    // Effects on the finished picture.
    public bool depthOfField = true;
    public bool vignette = true;
    public bool chromaticAberration = true;
    public bool motionBlur = true;
    public bool bloom = true;
    public bool screenSpaceReflections = true;
    public bool dithering = true;
    public bool colorGrading = true;
    public bool autoExposure = true;
    public bool ambientOcclusion = true;
    public bool depthBlur = true;
    /// <summary>How densely grass and the like stand, 1 as designed.</summary>
    public float detailObjectDensity = 1;
}
