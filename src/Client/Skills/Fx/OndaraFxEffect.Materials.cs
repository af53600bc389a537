/*
 * Builds materials on demand and keeps them by texture, additive flag and kind, so that callers
 * asking for the same three share one material, and a change to it shows for all of them. Polish
 * writes the current settings into a material as it is made; a setting changed later reaches
 * existing ones through ApplyPolishToMaterials. Both paths take their blend factors from
 * ModelPair. The quads are also made on first use, and again once destroyed.
 */
namespace Qel;

// The materials and the two quads that all effects share for the whole run.
public sealed partial class OndaraFxEffect
{
    public enum MatKind { Particle, Plane, Model }

    const int One = 1, SourceAlpha = 5, OneMinusSourceAlpha = 10;

    static readonly Dictionary<(int Texture, bool Additive, MatKind Kind), Material> materials = [];
    static Mesh? quad, quadUpright;

    public static Material GetMaterial(Texture? texture, bool additive, MatKind kind = MatKind.Particle)
    {
        // Comes before the lookup, so that the texture is marked even when its material is already
        // known.
        KeepFullResolution(texture);
        var key = (texture?.Id ?? 0, additive, kind);
        // A destroyed material counts as missing, and the new one takes over its key.
        if (materials.GetValueOrDefault(key).Live() is { } known) return known;

        var name = $"fx_{texture?.Name ?? "none"}_{(additive ? "add" : "alpha")}";
        var material = new Material("OFX/FX") { Name = name, Tint = Colour.White, Queue = 3000 };
        if (texture is not null) material.MainTexture = texture;
        material.Set("_Premul", 0);
        material.Set("_SoftDistance", 0.35f);
        material.Set("_NearFade", 0.6f);
        Polish(material, additive, kind);
        return materials[key] = material;
    }

    /// <summary>
    /// Only sets the mark: switching FxIgnoreMipmapLimit off later does not clear it.
    /// </summary>
    public static void KeepFullResolution(Texture? texture)
    {
        if (FxIgnoreMipmapLimit) texture?.KeepsFullSize = true;
    }

    public static void ApplyPolishToMaterials()
    {
        foreach (var ((_, additive, kind), material) in materials)
            if (material.Exists()) Polish(material, additive, kind);
    }

    static void Polish(Material material, bool additive, MatKind kind)
    {
        var (soften, distort, fresnel) = kind switch
        {
            MatKind.Particle => (PolishSoften, 0f, 0f),
            MatKind.Plane => (PolishSoftenPlane, PolishDistortPlane, 0),
            _ => (0, PolishDistortModel, PolishFresnel),
        };
        // ModelBlend matters only for models that are not additive: Premultiplied gives (1, 10),
        // while Over falls through to (5, 10), as planes and particles do.
        ModelPair(kind, additive, out var source, out var destination);
        material.Set("_SrcBlend", source);
        material.Set("_DstBlend", destination);
        material.Set("_Intensity", additive ? PolishIntensityAdditive : PolishIntensityAlpha);
        material.Set("_Soften", soften);
        material.Set("_Distort", distort);
        material.Set("_Fresnel", fresnel);
        material.Set("_FogOn", EffectFog ? 1 : 0);
        material.Set("_UvScroll", new Vector4(UvScrollPerSec.X, UvScrollPerSec.Y, 0, 0));
        material.Set("_UvTile", new Vector4(UvTiling.X, UvTiling.Y, 0, 0));
        material.SetKeyword("_OFX_SOFT", SoftParticles && HasDepthTexture());
    }

    /// <summary>The factors by which a stage is blended with what lies behind it.</summary>
    public static void ModelPair(MatKind kind, bool additive, out int src, out int dst) => (src, dst) = (kind, ModelBlend) switch
    {
        _ when additive => (One, One),
        (MatKind.Model, ModelBlendMode.Additive) => (One, One),
        (MatKind.Model, ModelBlendMode.Premultiplied) => (One, OneMinusSourceAlpha),
        _ => (SourceAlpha, OneMinusSourceAlpha),
    };

    public static Mesh Quad() => quad.Live() ?? (quad = MakeQuad("OndaraFxQuad", bottom: 1, top: 0));
    public static Mesh QuadUpright() => quadUpright.Live() ?? (quadUpright = MakeQuad("OndaraFxQuadUpright", bottom: 0, top: 1));

    /// <summary>
    /// The corner at (-0.5, -0.5) gets the UV (0, 1) in Quad but (0, 0) in QuadUpright, so the two
    /// show a texture upside down to each other.
    /// </summary>
    static Mesh MakeQuad(string name, float bottom, float top) => new(name)
    {
        Positions = [new(-0.5f, -0.5f), new(0.5f, -0.5f), new(0.5f, 0.5f), new(-0.5f, 0.5f)],
        Uv = [new(0, bottom), new(1, bottom), new(1, top), new(0, top)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };
}
