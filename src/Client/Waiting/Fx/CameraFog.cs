namespace Selvane;

/// <summary>Passes a camera's finished picture through a shader. Without one the picture stays as it is.</summary>
[Needs(typeof(Camera))]
public abstract class CameraFog(string shaderName) : Component
{
    /// <summary>The one of that name, when not set.</summary>
    public Shader? fogShader;

    Camera lens = null!;

    public Material? fogMaterial { get; private set; }

    protected abstract void SetParameters(Material fog, Camera lens);

    protected override void OnEnabled()
    {
        lens = Get<Camera>()!;
        fogShader ??= Shader.Find(shaderName);
        if (fogShader is null) return;
        fogMaterial = new(fogShader);
        lens.ImagePass += Pass;
    }

    protected override void OnDisabled()
    {
        lens.ImagePass -= Pass;
        fogMaterial?.Destroy();
        fogMaterial = null;
    }

    void Pass(RenderTarget source, RenderTarget destination)
    {
        SetParameters(fogMaterial!, lens);
        destination.Fill(source, fogMaterial);
    }
}
