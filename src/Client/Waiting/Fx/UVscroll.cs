namespace Selvane;

/// <summary>Lets the texture of one of the materials beside it run past.</summary>
public sealed class UVscroll : Component
{
    static readonly ShaderProperty place = "_MainTex_ST";

    public int materialId;
    /// <summary>In whole textures a second.</summary>
    public float scrollSpeedX = 0.5f, scrollSpeedY = 0.5f;

    Renderer? rend;

    protected override void OnStarted() => rend = Get<Renderer>();

    protected override void OnFrame()
    {
        if (rend.Live() is not { } surface || surface.Materials.ElementAtOrDefault(materialId) is not { } material) return;
        var (x, y) = (Clock.Time * scrollSpeedX % 1, Clock.Time * scrollSpeedY % 1);
        surface.OverridesOf(materialId).Set(place, material.Vector(place) with { Z = (float)x, W = (float)y });
    }
}
