namespace Selvane;

/// <summary>
/// Grades the colours of a camera's picture, lets what is bright bloom, and darkens the corners. Particles keep their brightness: a second
/// camera draws them over the graded picture, and so also through walls.
/// </summary>
[Needs(typeof(Camera))]
public sealed class SimplePostFX : Component
{
    const string EffectsLayer = "VFX_Particles", EffectsCameraName = "VFXCamera";
    const int BrightPass = 0, AcrossPass = 1, UpPass = 2, ComposePass = 3;

    /// <summary>-1 to 1.</summary>
    public float brightness, saturation, vibrance;
    /// <summary>0.5 to 2.</summary>
    public float contrast = 1;

    public bool bloom = true;
    public float bloomIntensity = 1, bloomThreshold = 0.7f;
    /// <summary>How often the bloom is spread, 1 to 4.</summary>
    public int bloomIterations = 3;

    public bool vignette = true;
    public float vignetteIntensity = 0.3f;
    public Colour vignetteColor = Colour.Black;

    Camera lens = null!;
    Camera? effectsCamera;
    Material? material;
    Texture? black;

    protected override void OnEnabled()
    {
        lens = Get<Camera>()!;
        if (Shader.Find("Internal/SimplePostFX") is not { } shader)
        {
            Log.Error("SimplePostFX shader not found!", this);
            return;
        }
        material = new(shader);
        black = Texture.FromPixels(1, 1, [0, 0, 0, 255]);
        effectsCamera = Object.FindFirst(EffectsCameraName)?.Get<Camera>() ?? MakeEffectsCamera();
        lens.ImagePass += Grade;
        Camera.AboutToDraw += FollowLens;
    }

    protected override void OnDisabled()
    {
        lens.ImagePass -= Grade;
        Camera.AboutToDraw -= FollowLens;
        material?.Destroy();
        black?.Destroy();
        material = null;
        black = null;
    }

    Camera? MakeEffectsCamera()
    {
        var effects = Layers.Mask(EffectsLayer);
        if (effects == 0) return null;
        var camera = new SceneObject(EffectsCameraName, Object).Add<Camera>();
        camera.CopyFrom(lens);
        camera.Order = lens.Order + 1;
        camera.Mask = effects;
        camera.Clear = CameraClear.Depth;
        camera.Target = lens.Target;
        lens.Mask &= ~effects;
        Log.Info("VFX Camera created! VFX will now be immune to brightness darkening.");
        return camera;
    }

    /// <summary>Or effects would stand beside their places after a zoom.</summary>
    void FollowLens(Camera drawing)
    {
        if (drawing != lens || effectsCamera.Live() is not { } camera) return;
        camera.FieldOfView = lens.FieldOfView;
        camera.IsOrthographic = lens.IsOrthographic;
        camera.OrthographicSize = lens.OrthographicSize;
        camera.Near = lens.Near;
        camera.Far = lens.Far;
        camera.Viewport = lens.Viewport;
    }

    void Grade(RenderTarget source, RenderTarget destination)
    {
        SetParameters(material!);
        var bloomed = bloom && bloomIterations >= 1 ? Bloom(source) : null;
        material!.Set("_BloomTex", bloomed ?? black);
        destination.Fill(source, material, ComposePass);
        bloomed?.GiveBack();
    }

    void SetParameters(Material effect)
    {
        effect.Set("_Brightness", brightness);
        effect.Set("_Contrast", contrast);
        effect.Set("_Saturation", saturation);
        effect.Set("_Vibrance", vibrance);
        effect.Set("_BloomIntensity", bloomIntensity);
        effect.Set("_BloomThreshold", bloomThreshold);
        effect.Set("_VignetteIntensity", vignette ? vignetteIntensity : 0);
        effect.Set("_VignetteColor", vignetteColor);
    }

    /// <summary>The bright parts, spread out, in a borrowed picture of a quarter of the width and height.</summary>
    RenderTarget Bloom(RenderTarget source)
    {
        var (width, height) = (Math.Max(1, source.Width / 4), Math.Max(1, source.Height / 4));
        var (bright, between) = (RenderTarget.Borrow(width, height), RenderTarget.Borrow(width, height));
        bright.Fill(source, material, BrightPass);
        for (var i = 0; i < bloomIterations; i++)
        {
            between.Fill(bright, material, AcrossPass);
            bright.Fill(between, material, UpPass);
        }
        between.GiveBack();
        return bright;
    }
}
