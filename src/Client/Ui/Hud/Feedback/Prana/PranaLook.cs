/*
 * Clones one carrier material into a separate one for each kind of light, and loads the launch
 * sound. Load is the way in: without the carrier it logs a warning and returns null, and
 * QelPranaTrail then flies no orbs. Otherwise that class keeps the one instance and passes it to
 * each PranaOrb it creates.
 */
namespace Qel;

/// <summary>The materials and the sound that all orbs of prana share.</summary>
sealed class PranaLook(Material carrier)
{
    const float GlowIntensity = 1.5f, CoreIntensity = 2.4f;
    const int RenderOrder = 3000;

    public Material Glow { get; } = Make(carrier, Art("Alare3"), "glow", GlowIntensity);
    public Material Core { get; } = Make(carrier, Art("Alare3"), "core", CoreIntensity);
    public Material Spiky { get; } = Make(carrier, Art("SpikystarBW"), "spiky", 1.2f);
    public Material Star { get; } = Make(carrier, Art("StarGreen"), "star", 1.1f);
    public Material Dust { get; } = Make(carrier, Art("Flare5Green"), "dust", 1.3f);
    public Material Ribbon { get; } = Make(carrier, BandTexture(), "ribbon", 1.25f);
    public SoundClip? Whoosh { get; } = Resources.Load<SoundClip>("QelFx/Map_S_2310028");

    public static PranaLook? Load()
    {
        if (Resources.Load<Material>("QelFx/qel_prana_add") is { } carrier) return new(carrier);
        Log.Warning("[Qel Prana] Resources/QelFx/qel_prana_add missing — trail off.");
        return null;
    }

    static Texture? Art(string name) => Resources.Load<Texture>($"QelFx/{name}");

    static Material Make(Material carrier, Texture? texture, string tag, float intensity)
    {
        var material = new Material(carrier) { Name = $"prana_{tag}", Queue = RenderOrder };
        // A texture that was not found leaves the main texture as it was copied from the carrier.
        if (texture is not null) material.MainTexture = texture;
        material.Set("_FogOn", 0);
        material.Set("_Intensity", intensity);
        return material;
    }

    /// <summary>A soft band with a bright thin line along its middle.</summary>
    static Texture BandTexture()
    {
        // Two bells are added into the alpha. In the middle both are 1, which gives 0.55 + 0.45 =
        // 1; at a distance of 0.5 the thin one is practically gone and the wide one leaves about
        // 0.014, so the band has no hard edge.
        var band = Noise.Bake(32, static (_, across) => Colour.White.WithAlpha(0.55f * Bell(across, 0.26f) + 0.45f * Bell(across, 0.07f)));
        band.Name = "prana_band";
        band.Wrap = TextureWrap.Clamp;
        band.Filter = TextureFilter.Linear;
        return band;

        static float Bell(float across, float width) => MathF.Exp(-MathF.Pow((across - 0.5f) / width, 2));
    }
}
