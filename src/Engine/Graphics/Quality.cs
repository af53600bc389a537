namespace Diya;

/// <summary>How sun and moon throw shadows. The soft dark below a body's feet is always there.</summary>
public enum ShadowQuality { Off, Hard, Soft }

/// <summary>How much the picture may cost. Without a graphics processor it starts modest.</summary>
public static class Quality
{
    /// <summary>The levels that a player can choose from; the game sets what each means.</summary>
    public static IReadOnlyList<string> Levels { get; } = ["Very Low", "Low", "Medium", "High", "Very High", "Ultra"];

    /// <summary>The chosen one's place among the <see cref="Levels"/>.</summary>
    public static int Level
    {
        get;
        set
        {
            var before = field;
            field = Math.Clamp(value, 0, Levels.Count - 1);
            if (field != before) LevelChanged?.Invoke(before, field);
        }
    }

    /// <summary>Tells the old and the new level.</summary>
    public static event Action<int, int>? LevelChanged;

    /// <summary>How often the size of textures is halved, 0 to 3.</summary>
    public static int TextureLimit { get; set; }
    /// <summary>Sharpness of slanting textures, 1 to 16.</summary>
    public static float Anisotropy { get; set; }
    /// <summary>Above 1, things keep their finer shapes farther away.</summary>
    public static float DetailBias { get; set; }
    /// <summary>The 3D picture's size as a share of the screen's; the UI stays sharp.</summary>
    public static float RenderScale { get; set; }
    /// <summary>Samples for each pixel, which smooth edges: 1, 2, 4 or 8.</summary>
    public static int Samples { get; set; }
    public static bool VerticalSync { get;
        set { field = value; if (Window.IsOpen) Window.SetVerticalSync(value && Engine.Options.SteppedBy is null); } }
    /// <summary>Frames a second at most; 0 for as many as there can be.</summary>
    public static int FrameCap { get; set; }

    /// <summary>Whether the pictures of cameras pass through <see cref="Camera.ImagePass"/>; too dear without a graphics processor.</summary>
    public static bool ImagePasses { get; set; }

    /// <summary>How many bones a vertex follows, 1 to 4.</summary>
    public static int SkinWeights { get; set; }
    /// <summary>How many points and spots of light touch one thing, up to 4.</summary>
    public static int LightLimit { get; set; }
    public static ShadowQuality Shadows { get; set; }
    /// <summary>Up to where there are shadows, in metres.</summary>
    public static float ShadowDistance { get; set; }
    /// <summary>Texels along the side of each slice.</summary>
    public static int ShadowResolution { get; set; }
    /// <summary>Into how many parts the shadows are cut by distance, near ones finer than far ones: 1 to 4.</summary>
    public static int ShadowSlices { get; set; }
    /// <summary>Whether smoke and light melt into what they meet, in place of ending in a line.</summary>
    public static bool SoftParticles { get; set; }
    /// <summary>Whether water mirrors the world sharply, with people far away and small things.</summary>
    public static bool FineMirrors { get; set; }
    public static int ParticleRayBudget { get; set; }
    /// <summary>The share of grass and small stones that is drawn: 1 for all that grows.</summary>
    public static float GrassDensity { get; set; }

    /// <summary>The machine draws without a graphics processor.</summary>
    public static bool IsSoftware => Gpu.IsReady && Gpu.IsSoftware;

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        var modest = IsSoftware;
        LevelChanged = null;
        Level = modest ? 0 : 2;
        TextureLimit = 0;
        Anisotropy = modest ? 1 : 8;
        DetailBias = RenderScale = GrassDensity = 1;
        Samples = modest ? 1 : 4;
        VerticalSync = !modest && Engine.Options.SteppedBy is null;
        FrameCap = 60;
        SkinWeights = 4;
        LightLimit = 4;
        Shadows = ShadowQuality.Off;
        ShadowDistance = 60;
        ShadowResolution = 1024;
        ShadowSlices = 2;
        ImagePasses = !modest;
        SoftParticles = FineMirrors = false;
        ParticleRayBudget = 16;
    }
}
